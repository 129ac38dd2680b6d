import {
  COLOR,
  column,
  FONT,
  IN_BAR,
  LEFT,
  label,
  onPicture,
  picture,
  plate,
  progressBar,
  RIGHT,
  row,
  stage,
  text,
} from '../../components/kit';
import { Button, type Entry, feature, type LabelOptions, Mask, type NodeOptions, prefab, type Ui } from '../../engine';
import { ChatStrip } from './ChatStrip';
import { DEVELOPER_BUTTONS } from './developerButtons';
import { NewFeatures } from './NewFeatures';
import { RolePanel } from './RolePanel';
import { TownForm } from './TownForm';
import { type ButtonGroup, type FoldOut, iconOf, TOWN_BUTTONS, townIcon } from './townButtons';
import { WalkHint } from './WalkHint';

type TownUi = Ui<TownForm>;

const LIGHT: LabelOptions = { fontSize: FONT.note, color: COLOR.enamel };
const QUIET: LabelOptions = { fontSize: FONT.note, color: COLOR.mint };
const BRIGHT: LabelOptions = { fontSize: FONT.note, bold: true, color: COLOR.yolk };
const PLATE = picture('plate');

/** Captions on a plate, where they need no outline. */
const ON_PLATE: LabelOptions = { ...LIGHT, bold: true, at: [0, 16] };
const LID_HEIGHT = 79;
const LEAST_WIDTH = 70;

/** A button is as wide as its caption, so that the captions of a row are equally far apart: by `gap`. */
function widthOf(caption: string, gap: number): number {
  // A Latin letter is half as wide as a Chinese one.
  const halves = caption.replace(/\p{Script=Han}/gu, '--').length;
  return Math.max(LEAST_WIDTH, (halves * FONT.note) / 2 + gap);
}

/** A button with picture and caption. Its origin is in the middle of its lower edge: the guide measures from there. */
const lid = (ui: TownUi, name: string, width: number, icon: string, caption: LabelOptions, ground: Entry[] = []) =>
  ui.plain({ name, size: [width, LID_HEIGHT], anchor: [0.5, 0], with: [Button] }, [
    ...ground,
    ui.plain({ name: 'icon', sprite: icon, scale: 0.84, at: [0, 51] }),
    ui.text(caption.text!, { at: [0, 14], ...caption }),
  ]);

const buttonsOf = (ui: TownUi, group: ButtonGroup, look = onPicture(FONT.note), gap = 10) =>
  Object.entries(TOWN_BUTTONS)
    .filter(([, button]) => button.group === group)
    .map(([name, button]) =>
      lid(ui, name, widthOf(button.text, gap), iconOf(name, button), { ...look, text: button.text }),
    );

/** A row that grows leftwards from the right edge; its buttons stand on `y`. */
const fromRight = (x: number, y: number) => ({ gap: 0, anchor: [1, 0], at: [x, y] }) as const;

/** A row that can be folded up, so that only the button at its right end is left. */
const foldOut = (ui: TownUi, group: FoldOut, y: number, name: string, icon: string, text: string) =>
  row(ui, { ...fromRight(8, y), sprite: 'image/form/town/row' }, [
    ...buttonsOf(ui, group, ON_PLATE, 18),
    lid(ui, name, 104, townIcon(icon), { ...ON_PLATE, text }, [
      ui.plain({ sprite: 'image/form/town/grip', size: [98, 73], at: [0, LID_HEIGHT / 2] }),
      ui.plain({ name: 'arrow', sprite: 'image/form/town/fold', scale: 0.8, at: [-40, 49] }),
    ]),
  ]);

/** A plate that is as wide as its words. */
const aroundWords = (height: number): NodeOptions => ({
  sprite: PLATE,
  size: [0, height],
  layout: { resize: 'container', padding: { left: 16, right: 16, top: 0, bottom: 0 } },
});

/** A plate at the left edge that can be tapped. */
const strip = (width: number, height: number, y: number): NodeOptions => ({
  sprite: PLATE,
  size: [width, height],
  at: [width / 2, y],
  with: [Button],
});

const rolePanel = (ui: Ui<RolePanel>) =>
  ui.plain({ name: 'roleTopNode', with: [RolePanel], at: [0, 304] }, [
    plate(ui, { size: [270, 88], at: [185, 0] }),
    ui.plain({ sprite: 'image/form/town/head_frame', at: [44, 0] }),
    ui.node('headNode', {
      size: [90, 90],
      scale: 0.8,
      at: [44, 1],
      with: [feature(Mask, { shape: 'ellipse' }), Button],
    }),
    label(ui, 'roleNameLabel', { ...BRIGHT, ...LEFT, color: COLOR.enamel, maxWidth: 146, at: [100, 25] }),
    row(ui, { gap: 0, anchor: [1, 0.5], at: [310, 25] }, [
      text(ui, 'Lv.', BRIGHT),
      label(ui, 'roleLevelLabel', BRIGHT),
    ]),
    progressBar(ui, 'levelProgressBar', { width: 208, at: [203, 0] }, [label(ui, 'levelLabel', IN_BAR)]),
    label(ui, 'guidNameLabel', { ...QUIET, ...LEFT, maxWidth: 120, at: [100, -26] }),
    label(ui, 'uinLabel', { ...QUIET, ...RIGHT, at: [306, -26] }),
  ]);

/**
 * The last lines of the chat. Don't make this strip wider or higher: the lower row of buttons stands beside it, even on
 * a phone with a notch, and the menu stands above it.
 */
const chatStrip = (ui: Ui<ChatStrip>) =>
  ui.plain({ ...strip(424, 76, -352), anchor: [0.5, 0], name: 'townChatNode', with: [ChatStrip, Button] }, [
    ui.button('chatBtn', { sprite: townIcon('left/chat_1'), scale: 0.84, at: [-178, 38] }),
    ui.node('silenceNode', { at: [-144, 38] }, [text(ui, '点这里和大家聊天', { ...QUIET, ...LEFT })]),
    column(ui, { bind: 'hallChatViewNode', gap: 0, at: [30, 38] }, []),
  ]);

/** Stands in the sky, above the notices and the rows that unfold: on the street, it would cover players' names. */
const walkHint = (ui: Ui<WalkHint>) =>
  ui.plain({ ...aroundWords(30), name: 'walkHintNode', anchor: [0, 0.5], at: [334, 298], with: [WalkHint] }, [
    label(ui, 'wordsLabel', BRIGHT),
  ]);

/** The buttons at the left edge. They stand on a plate, since houses pass behind them. */
const sideMenu = (ui: TownUi) => {
  const padding = { left: 0, right: 0, top: 6, bottom: 4 };
  const layout = { kind: 'vertical', spacingY: 8, resize: 'container', padding } as const;
  return ui.plain(
    { sprite: PLATE, size: [100, 0], anchor: [0.5, 0], at: [50, -230], layout },
    buttonsOf(ui, 'left', ON_PLATE),
  );
};

const leftEdge = (ui: TownUi) => [
  rolePanel(ui.for(RolePanel)),
  ui.node('channelNode', { ...strip(124, 34, 334), at: [390, 334] }, [
    label(ui, 'channelNameLabel', { ...LIGHT, bold: true, maxWidth: 84, at: [-10, 0] }),
    ui.plain({ sprite: picture('arrow_down'), scale: 0.7, at: [44, 0] }),
  ]),
  ui.node('taskGuideNode', strip(320, 64, 221), [
    ui.plain({ sprite: 'image/icon/task', scale: 0.85, at: [-128, 0] }),
    label(ui, 'taskDescLabel', { ...LIGHT, ...LEFT, maxWidth: 250, at: [-98, 13] }),
    label(ui, 'taskAutoLabel', { ...BRIGHT, ...LEFT, fontSize: FONT.note, at: [-98, -13] }),
  ]),
  ui.plain({ ...strip(220, 60, 155), name: 'teamNode' }, [
    ui.plain({ name: 'icon', sprite: townIcon('button/scene_icon_4'), scale: 0.78, at: [-78, 0] }),
    ui.node('teamCreatorNode', {}, [text(ui, '创建队伍', { ...BRIGHT, ...LEFT, at: [-46, 12] })]),
    label(ui, 'teamPassLabel', { ...BRIGHT, ...LEFT, maxWidth: 146, at: [-46, 12] }),
    label(ui, 'teamPassCountLabel', { ...QUIET, ...LEFT, text: '双倍掉落(0/5)', at: [-46, -13] }),
  ]),
  sideMenu(ui),
  chatStrip(ui.for(ChatStrip)),
  walkHint(ui.for(WalkHint)),
];

const guideMiss = (ui: TownUi) =>
  ui.node('guideMissNode', { size: [76, 120], anchor: [0.5, 0], with: [Button] }, [
    ui.plain({ skeleton: { path: 'spine/scenes/0x14d00020/root', play: 'IDLE1' }, scale: [-0.56, 0.56], at: [0, 16] }),
    ui.text('zez', { ...onPicture(FONT.note), at: [0, 12] }),
  ]);

const rightEdge = (ui: TownUi) => [
  // The gap between the first two rows is for the notices that run past.
  row(ui, { ...fromRight(3, 281), bind: 'topNode' }, buttonsOf(ui, 'top')),
  foldOut(ui, 'daily', 168, 'dailyAwardNode', 'toggle/awards', '每日福利'),
  foldOut(ui, 'modes', 85, 'dailyPassNode', 'toggle/modes', '更多玩法'),
  row(ui, { ...fromRight(-118, -352), bind: 'bottomNode' }, [guideMiss(ui), ...buttonsOf(ui, 'bottom')]),
  ui.node('passGuideNode', { ...aroundWords(36), anchor: [1, 0.5], at: [0, -156], with: [Button] }, [
    label(ui, 'passDescLabel', { ...BRIGHT, fontSize: FONT.note }),
  ]),
  ui.button('chapterBtn', { sprite: 'image/form/town/adventure', at: [-54, -286] }, [
    ui.text('出海冒险', { ...onPicture(FONT.value), at: [0, -36] }),
  ]),
  ui.node('fingerNode', { sprite: 'image/form/town/finger', angle: -30, at: [-132, -208] }),
];

const newFeatures = (ui: Ui<NewFeatures>) =>
  stage(ui, { name: 'openFormNode', color: '#1E5A59', size: [560, 184], at: [0, 60], with: [NewFeatures, Button] }, [
    text(ui, '点击收下', { ...BRIGHT, fontSize: FONT.title, at: [0, 58] }),
    row(ui, { bind: 'addFormNode', gap: 12, at: [0, -4] }, []),
    label(ui, 'openFormLabel', { ...LIGHT, color: COLOR.mint, maxWidth: 520, at: [0, -64] }),
  ]);

const developerButtons = (ui: TownUi) =>
  row(
    ui,
    { bind: 'developerNode', active: false, at: [0, 206] },
    Object.entries(DEVELOPER_BUTTONS).map(([name, [caption]]) =>
      plate(ui, { name, size: [104, 36], with: [Button] }, [text(ui, caption, LIGHT)]),
    ),
  );

// The root is no `blocker`: taps between the buttons go to the street.
export default prefab(TownForm, { size: [1600, 720], widget: 'fill' }, (ui) => [
  ui.node('leftEdgeNode', { size: [0, 0], widget: { left: 0 } }, leftEdge(ui)),
  ui.node('rightEdgeNode', { size: [0, 0], widget: { right: 0 } }, rightEdge(ui)),
  newFeatures(ui.for(NewFeatures)),
  developerButtons(ui),
]);
