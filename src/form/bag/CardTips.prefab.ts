/*
 * Lays out the tip of a card from top to bottom: figure and name, stars, skill, talents, and a row
 * of buttons. The heights are fixed, and the x positions are counted from the edges at -EDGE_X and
 * EDGE_X. Some nodes share a place because CardTips shows only one of them at a time, such as the
 * figure and the cell, or the talent hint and the expiry time.
 */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  heading,
  IN_BAR,
  LEFT,
  label,
  NOTE,
  progressBar,
  RIGHT,
  text,
} from '../../components/kit';
import { prefab } from '../../engine';
import { CardTips } from './CardTips';
import { attrSlots, captioned, EDGE_X, showcase, TIP, WIDTH } from './look';

/**
 * The showcase is 156 wide and begins at the left edge, so text that begins at 172 keeps a gap of
 * 16.
 */
const BESIDE_FIGURE = 172 - EDGE_X;
/**
 * The icon is 38 wide with its centre 19 from the edge, so it begins exactly at the edge; the text
 * at 48 follows after a gap of 10.
 */
const ICON = { sprite: {}, size: [38, 38], at: [19 - EDGE_X, 0] } as const;
const BESIDE_ICON = { ...LEFT, maxWidth: 210, at: [48 - EDGE_X, 0] } as const;
/**
 * With a width of 200 and its centre 102 before the right edge, the bar reaches from 202 to 2
 * before that edge. The skill level, placed 214 before it, therefore stays clear of the bar by 12.
 */
const BAR = { width: 200, at: [EDGE_X - 102, 0] } as const;
const BESIDE_TALENTS = 132 - EDGE_X;

/**
 * The refresh button belongs to skillFreshNode, so it disappears along with the expiry time. Its
 * -66 within the row at -150 gives -216, the same height as the lock button.
 */
export default prefab(CardTips, TIP, (ui) => [
  showcase(ui, { size: [156, 164], at: [78 - EDGE_X, 160] }, [
    ui.node('cardViewNode', { at: [0, -56], scale: 1.2 }),
    ui.node('cardIconNode'),
  ]),
  label(ui, 'cardNameLabel', { ...HEADING, ...LEFT, fontSize: FONT.name, maxWidth: 340, at: [BESIDE_FIGURE, 224] }),
  captioned(ui, '类型:', 'baseTypeLabel', [BESIDE_FIGURE, 188], 120),
  label(ui, 'tradeCountLabel', { ...RIGHT, color: COLOR.chilliDark, maxWidth: 170, at: [EDGE_X, 188] }),
  label(ui, 'transDescLabel', {
    align: 'left',
    anchor: [0, 1],
    wrapWidth: 352,
    lineHeight: 26,
    at: [BESIDE_FIGURE, 164],
  }),

  heading(ui, '强化效果', { width: WIDTH, at: [0, 52] }),
  ui.plain({ at: [0, 14] }, [
    ui.node('upgradeIconNode', ICON),
    label(ui, 'upgradeTypeLabel', BESIDE_ICON),
    progressBar(ui, 'upgradeProgressBar', BAR, [label(ui, 'upgradeStarValueLabel', IN_BAR)]),
  ]),

  heading(ui, '技能栏', { width: WIDTH, at: [0, -26] }),
  ui.plain({ at: [0, -64] }, [
    ui.node('skillIconNode', ICON),
    label(ui, 'cardDescLabel', BESIDE_ICON),
    ui.node('skillNode', {}, [
      label(ui, 'skillTypeLabel', BESIDE_ICON),
      label(ui, 'skillLevelLabel', { ...HEADING, ...RIGHT, at: [EDGE_X - 214, 0] }),
      progressBar(ui, 'skillProgressBar', BAR, [label(ui, 'skillValueLabel', IN_BAR)]),
    ]),
  ]),

  heading(ui, '天赋能力', { width: WIDTH, at: [0, -104] }),
  ui.plain({ at: [0, -150] }, [
    attrSlots(ui, 'baseAttrGridNode', 2, { at: [57 - EDGE_X, 0] }),
    ui.node('attrDescNode', {}, [
      text(ui, '强化卡牌达到7星随机一条天赋,达到11星随机一条天赋', {
        ...NOTE,
        ...LEFT,
        wrapWidth: 284,
        at: [BESIDE_TALENTS, 0],
      }),
    ]),
    ui.node('skillFreshNode', {}, [
      captioned(ui, '天赋:', 'expiredTimeLabel', [BESIDE_TALENTS, 0]),
      button(ui, 'freshCardAttrBtn', { text: '天赋 保鲜', width: 160, at: [EDGE_X - 82, -66] }),
    ]),
    button(ui, 'skillDetailBtn', { text: '说明', kind: 'secondary', look: 's', width: 84, at: [EDGE_X - 44, 0] }),
  ]),
  button(ui, 'lockCardBtn', { textName: 'lockCardLabel', kind: 'secondary', width: 160, at: [82 - EDGE_X, -216] }),
]);
