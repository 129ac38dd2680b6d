/** The skills that the goddess teaches. Each level is opened by tasks and paid for with spice. */
import type { RoleSkillInfo, RoleSkillTask } from '../../src/config/records/role';
import type { TaskScript } from '../../src/config/records/task';
import {
  DIST_ROLE_SKILL_ID_NAME,
  ROLE_SKILL_ID as ID,
  MAP_TYPE,
  TASK_SCRIPT_NAME as Name,
  ROLE_SKILL_TYPE as TYPE,
} from '../../src/define';
import type { FeatureTables } from './feature';
import { PROPS } from './propIDs';
import { taskScript } from './taskRows';

/**
 * Makes the task for one level of a skill. The size of the task grows with the level, so one deed
 * serves all levels.
 */
type Deed = (level: number) => TaskScript;

/**
 * Takes the kind of map first and the level later. Level 3 asks for 6 wins.
 */
const wins =
  (mapType: MAP_TYPE, scriptDesc: string): Deed =>
  (level) =>
    taskScript(Name.IsPassMapTypeCount, { mapType, passCount: 2 * level, scriptDesc });
const stages = wins(MAP_TYPE.BASE, '通关普通关卡');
const elites = wins(MAP_TYPE.ELITE, '通关精英关卡');
/**
 * The level itself is the count: 1, 2 and 3 pieces.
 */
const forging: Deed = (makeCount) => taskScript(Name.IsMakeEquipTypeCount, { makeCount, scriptDesc: '打造装备' });
/**
 * Asks for 3, 6 and 9 successful upgrades.
 */
const upgrades: Deed = (level) =>
  taskScript(Name.IsUpgradeCount, { upgradeCount: 3 * level, scriptDesc: '成功强化卡牌' });
const transfers: Deed = (transferCount) =>
  taskScript(Name.IsTransferCount, { transferCount, scriptDesc: '给美食转职' });
/**
 * Counts cards owned, 20, 40 and 60, where the other deeds count things done.
 */
const cards: Deed = (level) => taskScript(Name.IsHaveCardCount, { cardCount: 20 * level, scriptDesc: '拥有卡牌' });
const hunts: Deed = (level) =>
  taskScript(Name.IsKillEnemyCount, { enemyCount: 100 * level, scriptDesc: '在胜仗里赶走老鼠' });

/**
 * Must start at 1, since counts, effect and price are all multiples of the level and would be 0 at
 * level 0.
 */
const LEVELS = [1, 2, 3];

/**
 * Everything after `perLevel` is a deed, and a level asks for all those listed. The effect texts
 * keep their %d, as nothing here fills it in.
 */
const SKILLS: [id: ID, type: TYPE, effect: string, perLevel: number, ...deeds: Deed[]][] = [
  [ID.ITEM, TYPE.WEAPON, '打造武器的成功率提高%d%%', 2, forging, stages],
  [ID.CLOTHES, TYPE.DRESS, '打造时装的成功率提高%d%%', 2, forging],
  [ID.RINGS, TYPE.RING, '打造戒指的成功率提高%d%%', 2, elites, forging],
  [ID.UPGRADE, TYPE.CARD_UPGRADE, '强化卡牌的成功率提高%d%%', 1, upgrades],
  [ID.TRANSFER, TYPE.TRANSFER, '转职的成功率提高%d%%', 1, transfers, upgrades],
  [ID.TRAIN, TYPE.MOUSE_UPGRADE, '出战的卡牌多得%d个训练点', 1, hunts],
  [ID.TALENT, TYPE.CARD_ATTR, '获得高级天赋的机会增加%d', 5, cards, upgrades],
  [ID.TRAIN_GRACE, TYPE.SKILL_BOOK, '训练技能的经验提高%d%%', 2, stages],
  [ID.VITALITY, TYPE.VITALITY, '人物生命提高%d%%', 5, cards],
  [ID.STRENGTH, TYPE.STRENGTH, '人物力量增加%d点', 2, stages, hunts],
];

/**
 * Holds what is the same at all levels. The `!` assumes that each ID has a name in
 * DIST_ROLE_SKILL_ID_NAME; without one, `skillName` would be undefined.
 */
const roleSkillInfos: Record<number, RoleSkillInfo> = Object.fromEntries(
  SKILLS.map(([roleSkillId, roleSkillType, skillEffect]) => [
    roleSkillId,
    { roleSkillId, roleSkillType, skillEffect, skillName: DIST_ROLE_SKILL_ID_NAME[roleSkillId]! },
  ]),
);

/**
 * `addValue` is the total at that level, not the gain over the one before. TALENT at level 3 adds
 * 15, asks for 60 cards and 9 upgrades, and costs 9 spice.
 */
const roleSkillTasks: Record<number, RoleSkillTask[]> = Object.fromEntries(
  SKILLS.map(([id, , , perLevel, ...deeds]) => [
    id,
    LEVELS.map((level) => ({
      level,
      addValue: perLevel * level,
      arrTaskScript: deeds.map((deed) => deed(level)),
      propID: PROPS.spice,
      propCount: 3 * level,
    })),
  ]),
);

export default { roleSkillInfos, roleSkillTasks } satisfies FeatureTables;
