/*
 * Builds the settings popup as two columns of titled sections, centred on x = -280 and x = 280.
 * The slots for volumes and switches are filled by SetupForm when it opens. The lines for contacts
 * and the filing are made here as empty labels, and SetupForm writes into them and hides those
 * left over, so the number of labels built here limits how many lines can appear.
 */
import { COLOR, FONT, HEADING, label, NOTE, POPUP, panel, section, text } from '../../components/kit';
import { type Entry, type LabelOptions, prefab, type Ui } from '../../engine';
import { SetupForm } from './SetupForm';

/**
 * Width of a section. Around the centres -280 and 280 it gives -550 to -10 and 10 to 550, which
 * leaves a gap of 20 between the columns.
 */
const WIDTH = 540;
/**
 * Left edge of a section's content: 20 - 270 = -250, which is 20 inside the section's own edge.
 * Its negative, 250, serves as the right edge.
 */
const LEFT = 20 - WIDTH / 2;
const REMINDER =
  '官方不会索要密码和验证码，也别告诉任何人。请不要在游戏外买卖账号和道具，充值只走游戏内的商店。' +
  '遇到可疑的人，请马上联系客服。';

/** High lines make the links easier to tap. */
const LINK: LabelOptions = { color: COLOR.rim, lineHeight: 48 };
/** The names of the agreements are long: the third stands below the first. */
const AGREEMENTS = [
  [LEFT - 8, 28],
  [LEFT + 248, 28],
  [LEFT - 8, -28],
] as const;
const CONTACT: LabelOptions = { color: COLOR.muted, anchor: [0, 0.5] };

/** A part of the panel with a title. `top` is its upper edge: the panel has room from y = 254 down to y = -264. */
const titled = (ui: Ui<SetupForm>, title: string, x: number, top: number, height: number, rest: Entry[]) =>
  section(ui, { size: [WIDTH, height], at: [x, top - height / 2] }, [
    text(ui, title, { ...HEADING, anchor: [0, 0.5], at: [LEFT, height / 2 - 28] }),
    ...rest,
  ]);

/**
 * In a column, each `top` is the upper section's top less its height and a gap of 12: 254 - 176 -
 * 12 = 66 on the left, 254 - 150 - 12 = 92 on the right. A changed height therefore moves the tops
 * below it. In the contacts, i starts at 1 because place 0 of the grid, at the upper left, belongs
 * to the label in douYinNode: i = 1 stands to its right, i = 2 starts the next row 40 lower.
 */
export default prefab(SetupForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 596], title: '设置', close: 'closeBtn' }, [
    titled(ui, '声音', -280, 254, 176, [
      ui.slots('volumeNode', 2, { size: [500, 60], columns: 1, stepY: 60, at: [0, -16] }),
    ]),
    titled(ui, '组队与显示', -280, 66, 330, [
      ui.slots('limitNode', 7, { size: [244, 60], columns: 2, stepX: 252, stepY: 64, at: [0, -20] }),
    ]),

    titled(ui, '防诈骗提醒', 280, 254, 150, [
      text(ui, REMINDER, {
        lineHeight: 30,
        wrapWidth: 500,
        align: 'left',
        anchor: [0, 1],
        at: [LEFT, 28],
      }),
    ]),
    titled(ui, '联系我们', 280, 92, 172, [
      label(ui, 'customerServiceLabel', {
        ...LINK,
        color: COLOR.muted,
        text: '点击悬浮窗-联系客服',
        anchor: [1, 0.5],
        at: [-LEFT, 58],
      }),
      ui.node('communityNode', { at: [0, 14] }, [
        ui.node('douYinNode', {}, [text(ui, '', { ...CONTACT, at: [LEFT, 0] })]),
        ui.node(
          'groupNode',
          {},
          [1, 2, 3, 4, 5].map((i) => text(ui, '', { ...CONTACT, at: [LEFT + (i % 2) * 256, -40 * Math.floor(i / 2)] })),
        ),
      ]),
    ]),
    titled(ui, '协议与备案', 280, -92, 172, [
      ui.node('icpNode', { size: [300, 48], at: [100, 58] }, [
        text(ui, '', { ...NOTE, anchor: [1, 0.5], at: [150, 0] }),
      ]),
      ui.node(
        'agreementNode',
        { at: [0, -26] },
        AGREEMENTS.map((at) => text(ui, '', { ...LINK, fontSize: FONT.note, anchor: [0, 0.5], at })),
      ),
    ]),
  ]),
);
