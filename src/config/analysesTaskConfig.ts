import { ROLE_BASE_ID, TASK_DEFINE, TASK_STATUS, TASK_TYPE, TASK_VERIFY_TYPE } from '../define';
import type { RoleSkillData, TaskData } from '../protocols/records';
import { analysesRoleConfig } from './analysesRoleConfig';
import { CONFIG_TABLES, fillTables } from './configTables';
import type { AwardPropInfo } from './records/prop';
import type { RoleSkillTask } from './records/role';
import type { AchieveTaskInfo, TaskInfo, TaskScript } from './records/task';
import { checkSeaGodScript } from './seaGodRules';
import { formateTaskDesc } from './taskDesc';
import { TASK_SCRIPT_KINDS } from './taskScripts';

/** The role's counters by ROLE_BASE_ID. */
type RoleBaseValues = Record<number, number>;
/** One bit for each task whose award is taken, in groups of 30 tasks; the groups count from 1. */
type AwardWords = Record<number, number>;
type SkillProgress = Pick<RoleSkillData, 'skillProgress1' | 'skillProgress2' | 'skillProgress3'>;

const { LEVEL, CHAPTER_ID, CHAPTER_INDEX, GUILD_TASK_LEVEL } = TASK_VERIFY_TYPE;
const ROLE_GATES = [LEVEL, CHAPTER_ID, CHAPTER_INDEX];
const ALL_GATES = [...ROLE_GATES, GUILD_TASK_LEVEL];

const hasBit = (bits: number, bit: number) => (bits & (1 << bit)) !== 0;

/** Tables of tasks and achievements, with their conditions and awards. An achievement consists of several tasks. */
export class AnalysesTaskConfig {
  /** By task type, then by task. */
  distTaskTypeInfos: Record<number, Record<number, TaskInfo>> = {};
  distAchieveTaskInfos: Record<number, AchieveTaskInfo[]> = {};
  distTaskScripts: Record<number, TaskScript | TaskScript[]> = {};
  distTaskAwardInfos: Record<number, AwardPropInfo[]> = {};

  readonly formateTaskDesc = formateTaskDesc;
  readonly checkSeaGodScript = checkSeaGodScript;

  initTaskConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.task, fileName, table);
  }

  getAcceptTaskByType(taskType: number): Record<number, TaskInfo> | undefined {
    return this.distTaskTypeInfos[taskType];
  }

  getTaskInfoById(taskId: number): TaskInfo | null {
    return Object.values(this.distTaskTypeInfos).find((tasks) => tasks[taskId])?.[taskId] ?? null;
  }

  getTaskScriptById(taskId: number): TaskScript | TaskScript[] | undefined {
    return this.distTaskScripts[taskId];
  }

  getTaskAwardInfoById(taskId: number): AwardPropInfo[] | undefined {
    return this.distTaskAwardInfos[taskId];
  }

  getAchieveTaskInfoByLevel(achieveType: number, achieveLevel: number): AchieveTaskInfo | null {
    return this.distAchieveTaskInfos[achieveType]?.find((info) => info.achieveLevel === achieveLevel) ?? null;
  }

  getAchieveTaskInfoById(achieveId: number): AchieveTaskInfo | null {
    const infos = Object.values(this.distAchieveTaskInfos).flat();
    return infos.find((info) => info.achieveId === achieveId) ?? null;
  }

  /** The tasks of a type that are open to the role, finished or not. */
  getAcceptTaskAwardByType(taskType: number, roleBaseValues: RoleBaseValues, guildLevel = 0): TaskInfo[] {
    const reached = reachedGates(roleBaseValues, guildLevel);
    return Object.values(this.distTaskTypeInfos[taskType] ?? {}).filter(
      (task) => task.taskType === TASK_TYPE.ACTIVE || isOpen(task, reached, ALL_GATES),
    );
  }

  /** The open tasks of a script type whose awards are not taken yet, including tasks of the next achievements. */
  getAcceptTaskByScriptType(
    scriptType: number,
    roleBaseValues: RoleBaseValues,
    awardWords: AwardWords,
    achieveBits: number,
    guildLevel = 0,
  ): TaskInfo[] {
    const reached = reachedGates(roleBaseValues, guildLevel);
    const tasks = this.plainTasks().filter(
      (task) =>
        isOpen(task, reached, ALL_GATES) && this.checkTaskAwardStatus(awardWords, task.taskId) !== TASK_STATUS.AWARDED,
    );
    const achieveTasks = this.firstAchieveTasks((info) => !hasBit(achieveBits, info.achieveId));
    return [...tasks, ...achieveTasks.filter((task) => isOpen(task, reached, ROLE_GATES))].filter(
      (task) => task.taskScriptType === scriptType,
    );
  }

  /** The task records that a new role starts with, by task id. */
  getInitTaskData(uin: number): Record<number, TaskData> {
    const isFree = (task: TaskInfo) => ROLE_GATES.every((gate) => (task.distVerifyTaskValues[gate] ?? 0) <= 0);
    const tasks = [
      ...this.plainTasks().filter((task) => task.taskType === TASK_TYPE.ACTIVE || isFree(task)),
      ...this.firstAchieveTasks().filter(isFree),
    ];
    return Object.fromEntries(tasks.map(({ taskId }) => [taskId, { uin, taskId, taskProgress: 0, complete: 0 }]));
  }

  checkTaskAwardStatus(awardWords: AwardWords, taskId: number): TASK_STATUS {
    return this.checkGuildTaskAwardStatus(awardWords[Math.floor(taskId / TASK_DEFINE.TASK_BIT_COUNT) + 1] ?? 0, taskId);
  }

  checkGuildTaskAwardStatus(word: number, taskId: number): TASK_STATUS {
    return hasBit(word, taskId % TASK_DEFINE.TASK_BIT_COUNT) ? TASK_STATUS.AWARDED : TASK_STATUS.ACCEPT;
  }

  /** The number that a script's progress has to reach, for the skills of roles; 0 for scripts without a `target`. */
  getTaskCompleteCount(script: TaskScript): number {
    const target = TASK_SCRIPT_KINDS[script.taskScriptName]?.target;
    return target ? Number(script[target]) || 0 : 0;
  }

  checkSkillProgressFull(roleSkillTask: Pick<RoleSkillTask, 'arrTaskScript'>, roleSkill: SkillProgress): boolean {
    const progress = [roleSkill.skillProgress1, roleSkill.skillProgress2, roleSkill.skillProgress3];
    return roleSkillTask.arrTaskScript.every((script, i) => this.getTaskCompleteCount(script) <= (progress[i] ?? 0));
  }

  getTaskTypeInfos(): Record<number, Record<number, TaskInfo>> {
    return this.distTaskTypeInfos;
  }

  /** All tasks that do not belong to achievements. */
  private plainTasks(): TaskInfo[] {
    const types = Object.entries(this.distTaskTypeInfos).filter(([type]) => Number(type) !== TASK_TYPE.ACHIEVE);
    return types.flatMap(([, tasks]) => Object.values(tasks));
  }

  /** In each group of achievements, the tasks of the first achievement for which `isWanted` is true. */
  private firstAchieveTasks(isWanted = (_info: AchieveTaskInfo) => true): TaskInfo[] {
    const taskIds = Object.values(this.distAchieveTaskInfos).flatMap((infos) => infos.find(isWanted)?.arrTaskIds ?? []);
    return taskIds.flatMap((taskId) => this.distTaskTypeInfos[TASK_TYPE.ACHIEVE]?.[taskId] ?? []);
  }

  // ---------------------------------------------------------------- spare

  /** How many tasks of a type have their awards taken, at most `cap`. Type 0 means all types. */
  getCompleteTaskCountByType(taskType: number, awardWords: AwardWords, cap: number): number {
    const types =
      taskType === TASK_TYPE.NONE ? Object.values(this.distTaskTypeInfos) : [this.distTaskTypeInfos[taskType]];
    const awarded = types
      .flatMap((tasks) => Object.values(tasks ?? {}))
      .filter((task) => this.checkTaskAwardStatus(awardWords, task.taskId) === TASK_STATUS.AWARDED);
    return Math.min(cap, awarded.length);
  }

  /** Fills a new script with the initial values for its name. */
  initTaskScript(script: TaskScript): void {
    const kind = TASK_SCRIPT_KINDS[script.taskScriptName];
    if (kind) Object.assign(script, { taskScriptType: kind.type, scriptDesc: kind.desc }, kind.values);
  }

  /** Converts parameters that the editor holds as text into numbers. */
  formatTaskScriptValue(script: TaskScript): void {
    for (const [parameter, initial] of Object.entries(TASK_SCRIPT_KINDS[script.taskScriptName]?.values ?? {})) {
      if (typeof initial === 'number' && script[parameter] !== undefined) script[parameter] = Number(script[parameter]);
    }
  }

  formateTaskListDesc(scripts: TaskScript[]): { taskScriptName: string; taskDesc: string }[] {
    return scripts.map((script) => ({ taskScriptName: script.taskScriptName, taskDesc: formateTaskDesc(script) }));
  }

  getTaskScriptInfos(): Record<number, TaskScript | TaskScript[]> {
    return this.distTaskScripts;
  }

  getTaskAwardInfos(): Record<number, AwardPropInfo[]> {
    return this.distTaskAwardInfos;
  }

  updateTaskInfo(taskInfo: TaskInfo): void {
    this.distTaskTypeInfos[taskInfo.taskType] ??= {};
    this.distTaskTypeInfos[taskInfo.taskType]![taskInfo.taskId] = taskInfo;
  }

  updateTaskScript(taskId: number, script: TaskScript | TaskScript[]): void {
    this.distTaskScripts[taskId] = script;
  }

  updateTaskAwardInfoList(taskId: number, awards: AwardPropInfo[]): void {
    this.distTaskAwardInfos[taskId] = awards;
  }

  deleteTaskInfo(taskType: number, taskId: number): void {
    delete this.distTaskTypeInfos[taskType]?.[taskId];
  }

  deleteTaskScript(taskId: number): void {
    delete this.distTaskScripts[taskId];
  }

  deleteTaskAwardInfoList(taskId: number): void {
    delete this.distTaskAwardInfos[taskId];
  }

  /** Does nothing: only the server changes a task's status. */
  updateTaskStatus(): void {}
}

/** The role's values for the conditions that open tasks. */
function reachedGates(values: RoleBaseValues, guildLevel: number): Partial<Record<TASK_VERIFY_TYPE, number>> {
  const exp = values[ROLE_BASE_ID.EXP];
  return {
    [LEVEL]: exp === undefined ? undefined : analysesRoleConfig.getRoleLevel(exp).level,
    [CHAPTER_ID]: values[ROLE_BASE_ID.COPY_CHAPTER],
    [CHAPTER_INDEX]: values[ROLE_BASE_ID.COPY_CHAPTER_INDEX],
    [GUILD_TASK_LEVEL]: guildLevel,
  };
}

/** Whether the role meets all these conditions of a task. A value that the role does not have meets none. */
const isOpen = (task: TaskInfo, reached: ReturnType<typeof reachedGates>, gates: TASK_VERIFY_TYPE[]) =>
  gates.every((gate) => (task.distVerifyTaskValues[gate] ?? 0) <= (reached[gate] ?? Number.NaN));

export const analysesTaskConfig = new AnalysesTaskConfig();
