/*
 * Lays out a panel in three bands: who the player is, attack and health with their bonuses, and
 * the equipment skills with four more rates and a button. Captions are fixed texts, while the
 * values are named labels that `RoleAttrs` fills.
 */
import { button, COLOR, fact, HEADING, heading, LEFT, label, RIGHT, text } from '../../components/kit';
import { prefab } from '../../engine';
import { ATTR_SIZE } from '../base/AttrGrid';
import { RoleAttrs } from './RoleAttrs';

/**
 * Leaves (364 - 328) / 2 = 18 free on each side. Half of it, 164, is the edge where the captions
 * begin and the bonuses end.
 */
const width = 328;
const VALUE = { ...HEADING, ...LEFT };
/**
 * Aligned to the right, so percentages of different lengths end at the same edge.
 */
const BONUS = { ...RIGHT, bold: true, color: COLOR.good };

/**
 * The 12 skill places form two rows of 6, which `RoleAttrs` fills in the order of `listedAttrs`.
 */
export default prefab(RoleAttrs, { size: [364, 520] }, (ui) => [
  text(ui, '玩家名字：', { ...LEFT, at: [-164, 232] }),
  label(ui, 'roleNameLabel', { ...VALUE, maxWidth: 150, at: [-52, 232] }),
  ui.node('roleVipLevelNode', { sprite: {}, at: [136, 232] }),
  text(ui, '游戏ID：', { ...LEFT, at: [-164, 203] }),
  label(ui, 'roleUinLabel', { ...VALUE, at: [-52, 203] }),
  text(ui, '等级：', { ...LEFT, at: [-164, 174] }),
  label(ui, 'roleLevelLabel', { ...VALUE, at: [-96, 174] }),
  text(ui, '公会：', { ...LEFT, at: [-26, 174] }),
  label(ui, 'roleGuildNameLabel', { ...VALUE, maxWidth: 122, at: [42, 174] }),

  heading(ui, '属性值', { width, at: [0, 136] }),
  fact(ui, 'roleAttackLabel', { text: '攻击力', icon: 'stage', width: 250, at: [-39, 102] }),
  label(ui, 'roleStrengthAddLabel', { ...BONUS, at: [164, 102] }),
  fact(ui, 'roleHpLabel', { text: '生命值', icon: 'equip', width: 250, at: [-39, 66] }),
  label(ui, 'roleVitalityAddLabel', { ...BONUS, at: [164, 66] }),

  heading(ui, '装备技能', { width, at: [0, 28] }),
  ui.slots('roleEquipAttrNode', 12, { size: ATTR_SIZE, stepX: 56, stepY: 56, columns: 6, at: [0, -46] }),
  fact(ui, 'roleExpAddLabel', { text: '经验加成', width: 146, at: [-91, -128] }),
  fact(ui, 'roleCoinAddLabel', { text: '金币加成', width: 166, at: [81, -128] }),
  fact(ui, 'roleDropAddLabel', { text: '掉落加成', width: 146, at: [-91, -162] }),
  fact(ui, 'roleFireCollectLabel', { text: '火苗收取', width: 166, at: [81, -162] }),
  button(ui, 'equipAttrBtn', { text: '更多详情', kind: 'secondary', width, at: [0, -218] }),
]);
