/*
 * Lays out the panel that moves a talent between two cards, with the base card and its partner at
 * mirrored offsets. Each quoted name equals a field of CardAttrInherit, which fills the nodes and
 * labels at run time, so a rename has to touch both.
 */
import { LEFT, label, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { BENCH, benchPicture, CAPTION, mainButton, sideButton, workScene } from '../base/workbench';
import { CardAttrInherit } from './CardAttrInherit';
import { helpTool, ingredients, subject, TWIN, talents } from './look';

const STEPS = [
  '1. 先选主卡牌，再选一张同类的传承卡牌',
  '2. 两边各点一条天赋，右边的会换掉左边的',
  '3. 传承卡牌用掉以后，按星级返还材料',
];

/**
 * Mirrors a caption around the middle: -1 is the base card's side, 1 the partner's. A time label
 * and a tip can share one spot because CardAttrInherit.draw leaves one of the two texts empty.
 */
const onEdge = (side: number) => ({ ...CAPTION, at: [side * BENCH.shelf, BENCH.shelfEdge] }) as const;

export default prefab(CardAttrInherit, {}, (ui) => [
  workScene(ui, benchPicture('jars'), '天赋传承'),
  ...subject(ui, 'baseCardNode', 'baseCardNameLabel', '主卡牌', -TWIN),
  ...subject(ui, 'inheritCardNode', 'inheritCardNameLabel', '传承卡牌', TWIN),
  ...talents(ui, 'baseAttrGridNode', -1, '当前属性'),
  ...talents(ui, 'inheritAttrGridNode', 1, '传承属性'),
  label(ui, 'expiredTimeLabel', onEdge(-1)),
  label(ui, 'baseExpiredTipText', onEdge(-1)),
  label(ui, 'inheritExpiredTimeLabel', onEdge(1)),
  label(ui, 'inheritExpiredTipText', onEdge(1)),
  ...ingredients(ui, 'inheritMaterialNode', '返还材料', 4),
  helpTool(ui),
  section(
    ui,
    { size: [548, 136], at: [-106, -276] },
    STEPS.map((step, i) => text(ui, step, { ...LEFT, at: [-250, 38 - 38 * i] })),
  ),
  sideButton(ui, 'cardAttrFreshBtn', '天赋保鲜'),
  mainButton(ui, 'cardAttrInheritBtn', '传承'),
]);
