/** The player's skills in words, for their list and for the details beside it. */
import { setShown } from '../../components/base';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import { analysesTaskConfig } from '../../config/analysesTaskConfig';
import type { RoleSkillInfo } from '../../config/records/role';
import { roleServerData } from '../../data/roleServerData';
import type { TaskLines } from './look';

/**
 * Looks up the player's record of the skill and the task entries of its current level and of the
 * one after it. At level 3, `now` is the entry for 3 and `next` the one for 4; `showTasks` accepts
 * that `next` may be missing.
 */
export function standingOf({ roleSkillId }: RoleSkillInfo) {
  const record = roleServerData.getRoleSkillById(roleSkillId);
  const levelAt = (level: number) => analysesRoleConfig.getRoleSkillTaskByLevel(roleSkillId, level);
  return { record, level: record.skillLevel, now: levelAt(record.skillLevel), next: levelAt(record.skillLevel + 1) };
}

export const nameAt = ({ skillName }: RoleSkillInfo, level: number) => `${skillName}lv.${level}`;

/**
 * Replaces the first `%d` and then the first `%%`; later ones stay as they are. With a value of
 * 15, `+%d%%` becomes `+15%`.
 */
export const effectText = ({ skillEffect }: RoleSkillInfo, value = 0) =>
  skillEffect.replace('%d', String(value)).replace('%%', '%');

/** Shows the two tasks that unlock the skill's next level. */
export function showTasks(lines: TaskLines, skill: RoleSkillInfo): void {
  const { record, next } = standingOf(skill);
  const progress = { 1: record.skillProgress1, 2: record.skillProgress2 };
  for (const line of [1, 2] as const) {
    const task = next?.arrTaskScript[line - 1];
    // This comes before the `continue`, so that a line without a task is switched as well and
    // doesn't keep the previous skill's task on show.
    setShown(task !== undefined, lines[`taskScriptNode${line}`]);
    if (!task) continue;
    lines[`taskDescLabel${line}`]!.text = task.scriptDesc;
    lines[`taskProgressLabel${line}`]!.text = `(${progress[line]}/${analysesTaskConfig.getTaskCompleteCount(task)})`;
  }
}
