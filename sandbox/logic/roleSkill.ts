/** The skills of a role. The goddess teaches them for finished tasks and props. */
import { analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import { analysesTaskConfig } from '../../src/config/analysesTaskConfig';
import type { TaskScript } from '../../src/config/records/task';
import { MathUtil } from '../../src/core/mathUtil';
import { GAME_CODE, ROLE_SKILL_ID } from '../../src/define';
import type { RoleSkillData } from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { afterCalls, onLogin, onSeed, serve } from '../serve';
import { onCount } from './task';
import { holdingOf } from './taskScripts';

/**
 * The order matters: the field at position i holds the progress of the task script at position i.
 */
const PROGRESS = ['skillProgress1', 'skillProgress2', 'skillProgress3'] as const;
const NO_PROGRESS = { skillProgress1: 0, skillProgress2: 0, skillProgress3: 0 };

export const skillRecords = kept('roleSkills', (): Record<number, RoleSkillData> => ({}));

export const skillsOf = (player: Player): RoleSkillData[] => Object.values(skillRecords(player));

/**
 * A skill not yet learned gets a record at level 0 that isn't stored. It is only kept once `keep`
 * is called with it.
 */
export const skillOf = (player: Player, skillId: number): RoleSkillData =>
  skillRecords(player)[skillId] ?? { uin: player.uin, skillId, skillLevel: 0, ...NO_PROGRESS };
/**
 * Undefined when the skill is at its highest level, by which the level-up knows its limit and
 * `advance` finds no tasks.
 */
const nextOf = ({ skillId, skillLevel }: RoleSkillData) =>
  analysesRoleConfig.getRoleSkillTaskByLevel(skillId, skillLevel + 1);

/** The bonus of a skill at the level that the role has reached. */
export const skillValue = (player: Player, skillId: ROLE_SKILL_ID): number =>
  analysesRoleConfig.getRoleSkillTaskByLevel(skillId, skillOf(player, skillId).skillLevel)?.addValue ?? 0;

onSeed((player, kind) => {
  if (kind === 'demo') keep(player, { ...skillOf(player, ROLE_SKILL_ID.ITEM), skillProgress2: 1 });
});

onLogin((player) => player.push('logic/notify/NotifyRoleSkillData', { arrRoleSkillDataList: skillsOf(player) }));
// Events add to what has been done, whereas the line below compares it with what the player holds.
// Taking the larger value there means that progress doesn't fall when props are used up.
onCount((player, counting) => advance(player, (script, done) => done + counting(script)));
afterCalls((player) => advance(player, (script, done) => Math.max(done, holdingOf(player, script) ?? 0)));

serve('logic/goddess/RoleSkillLevelUp', ({ skillId }, player) => {
  if (!analysesRoleConfig.getRoleSkillById(skillId)) return GAME_CODE.ROLE_SKILL_ID_ERROR;
  const skill = skillOf(player, skillId);
  const next = nextOf(skill);
  if (!next) return GAME_CODE.ROLE_SKILL_LEVEL_UP_TO_LIMIT;
  if (!analysesTaskConfig.checkSkillProgressFull(next, skill)) return GAME_CODE.ROLE_SKILL_PROGRESS_ERROR;
  // Taking the props is the last check, so a level-up refused for another reason costs nothing.
  if (!player.takeProp(MathUtil.hex2int(next.propID), next.propCount)) return GAME_CODE.PROP_NOT_ENOUGH;
  // The progress must go back to 0, since the same fields now stand for the tasks of the following
  // level.
  keep(player, { ...skill, ...NO_PROGRESS, skillLevel: next.level });
  return GAME_CODE.SUCCESS;
});

/** Updates the progress of the tasks for the next level of each skill. `progressOf` gives the new value. */
function advance(player: Player, progressOf: (script: TaskScript, done: number) => number): void {
  for (const { roleSkillId } of Object.values(analysesRoleConfig.distRoleSkillInfos)) {
    const before = skillOf(player, roleSkillId);
    // The changes go into a copy. Otherwise `before` would change as well, and the comparison
    // below would never find a difference.
    const skill = { ...before };
    PROGRESS.forEach((field, i) => {
      const script = nextOf(skill)?.arrTaskScript[i];
      // Progress stops at the task's goal: with 8 of 10 done, an event that counts 5 gives 10, not
      // 13. A position without a script keeps its value.
      if (script)
        skill[field] = Math.min(analysesTaskConfig.getTaskCompleteCount(script), progressOf(script, skill[field]));
    });
    // This runs after calls for every skill, so without the check the client would be sent each
    // unchanged record again and again.
    if (PROGRESS.some((field) => skill[field] !== before[field])) keep(player, skill);
  }
}

/**
 * Changes go through here, so that the stored record and the client's copy stay the same.
 */
function keep(player: Player, roleSkillData: RoleSkillData): void {
  skillRecords(player)[roleSkillData.skillId] = roleSkillData;
  player.push('logic/notify/NotifyUpdateRoleSkillData', { roleSkillData });
}
