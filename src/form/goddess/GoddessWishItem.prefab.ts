/*
 * Lays out the wish panel: a scrolling list of skills to the left, and to the right the chosen
 * skill's picture, its present and next level side by side, and a section for what comes next.
 * That last section holds three groups in the same space: the tasks, the payment and a seal for a
 * full skill. GoddessWishItem hides them together and then shows at most one, so they may overlap
 * here.
 */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  heading,
  IN_BAR,
  label,
  NOTE,
  picture,
  progressBar,
  scrollBar,
  seal,
  section,
  stage,
  text,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab } from '../../engine';
import { GoddessWishItem } from './GoddessWishItem';
import { goddessPicture, ROOM, taskLines } from './look';

/**
 * Centre of the right column. Its 668 wide stage reaches from -116 to 552, the right edge of the
 * 1104 wide room; the list ends at -342 + 210 = -132, which leaves a gap of 16.
 */
const X = 218;

export default prefab(GoddessWishItem, { size: ROOM }, (ui) => {
  // Builds a level box from its number, which also forms the label names. The boxes are 306 wide
  // at -181 and 181 from X, so 2 * 181 - 306 = 56 stays free between them for the arrow.
  const level = (n: 1 | 2, caption: string, x: number) =>
    section(ui, { size: [306, 108], light: n === 1, at: [X + x, -74] }, [
      text(ui, caption, { ...NOTE, at: [0, 33] }),
      label(ui, `skillNameLabel${n}`, { ...HEADING, maxWidth: 280, at: [0, 4] }),
      label(ui, `skillDescLabel${n}`, { color: n === 1 ? COLOR.text : COLOR.good, maxWidth: 286, at: [0, -28] }),
    ]);
  return [
    ui.scrollList('skillScrollViewNode', {
      size: [420, 540],
      at: [-342, 0],
      bar: scrollBar(213),
      with: [quiet('ledger', '', '经书才翻开头几页')],
    }),
    stage(ui, { size: [668, 282], color: '#3C78B4', focus: [0, 40], at: [X, 129] }, [
      ui.plain({ sprite: goddessPicture('altar') }),
      ui.sprite('skillIconSprite', { at: [0, 58], scale: 1.3 }),
    ]),
    level(1, '当前', -181),
    ui.plain({ sprite: picture('arrow_to'), at: [X, -74] }),
    level(2, '下一级', 181),
    section(ui, { size: [668, 134], at: [X, -203] }, [
      ui.node('taskTipNode', {}, [
        heading(ui, '升级任务', { width: 400, at: [-110, 38] }),
        ...taskLines(ui, { width: 400, fontSize: FONT.body, at: [-110, -2] }),
        button(ui, 'gotoFormBtn', { text: '立即前往', kind: 'secondary', look: 'l', width: 190, at: [218, 0] }),
      ]),
      ui.node('upLevelNode', {}, [
        ui.node('propGridNode', { at: [-272, 0] }),
        progressBar(ui, 'skillProgressBar', { width: 300, at: [-66, 0] }, [label(ui, 'skillValueLabel', IN_BAR)]),
        button(ui, 'upLevelBtn', { text: '升级', look: 'l', width: 190, at: [218, 0] }),
      ]),
      seal(ui, 'fulfilledNode', '已满级', { scale: 1.3 }),
    ]),
  ];
});
