/** Tasks and achievements: which are offered to whom, how they progress, and their awards. */
import { analysesTaskConfig } from '../../src/config/analysesTaskConfig';
import type { AchieveTaskInfo, TaskScript } from '../../src/config/records/task';
import { taskTypeValue } from '../../src/config/taskTypeValue';
import { AWARD_TYPE, GAME_CODE, ROLE_BASE_ID, TASK_DEFINE, TASK_STATUS, TASK_TYPE } from '../../src/define';
import type { AwardItemData, TaskData } from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { afterCalls, onLogin, onSeed, serve } from '../serve';
import { renewAwards } from './award';
import { onNewDay, onNewMonth, onNewWeek } from './daily';
import { type Facts, fits, holdingOf } from './taskScripts';

const { SUCCESS, TASK_NOT_EXIST, TASK_HAS_AWARDED, TASK_NOT_COMPLETE } = GAME_CODE;
const { TASK_BIT_COUNT, TASK_AWARD_GROUP_COUNT } = TASK_DEFINE;
const { TASK_ACTIVE_VALUE, WEEKLY_ACTIVE_VALUE, ACHIEVE_STATUS } = ROLE_BASE_ID;
const { ACTIVE, DEVELOP, WEEKLY, ACHIEVE, FUSION_DAILY, FUSION_ACTIVITY, GUILD_WEEKLY_TASK } = TASK_TYPE;

/** The active points for claiming a task, by its type. */
const POINTS: Record<number, Record<number, number>> = {
  [ACTIVE]: { [TASK_ACTIVE_VALUE]: 30, [WEEKLY_ACTIVE_VALUE]: 30 },
  [WEEKLY]: { [WEEKLY_ACTIVE_VALUE]: 100 },
};

const tasksOf = kept('tasks', (): Record<number, TaskData> => ({}));
/** A bit for each task whose award was taken, by the number of its group. The first group is 1. */
const awardsOf = kept('taskAwards', (): Record<number, number> => ({}));

const ANY_GUILD_LEVEL = Number.POSITIVE_INFINITY;

const groupOf = (taskId: number) => Math.floor(taskId / TASK_BIT_COUNT) + 1;
const bitOf = (taskId: number) => 1 << (taskId % TASK_BIT_COUNT);
const typeOf = (taskId: number) => analysesTaskConfig.getTaskInfoById(taskId)?.taskType ?? TASK_TYPE.NONE;
const isTaken = (player: Player, taskId: number) =>
  analysesTaskConfig.checkTaskAwardStatus(awardsOf(player), taskId) === TASK_STATUS.AWARDED;
const hasBadge = (player: Player, { achieveId }: AchieveTaskInfo) => player.value(ACHIEVE_STATUS) & (1 << achieveId);
/** The next badge of each kind. Badges of one kind are earned one after the other. */
const nextBadges = (player: Player) =>
  Object.values(analysesTaskConfig.distAchieveTaskInfos).flatMap(
    (levels) => levels.find((info) => !hasBadge(player, info)) ?? [],
  );

/** The progress that demo roles start with, by task, and the awards that they have taken. */
// biome-ignore format: a row of numbers
const VETERAN = {
  progress: { 1: 1, 3: 1, 5: 1, 8: 1, 9: 1, 10: 1, 11: 1, 12: 1, 32: 64, 33: 10, 61: 3, 62: 1, 64: 1, 65: 12, 91: 5, 97: 12, 98: 48, 102: 6, 401: 5, 402: 3, 403: 1 },
  taken: [1, 64, 402],
};
/** The task of the fourth chapter, which only one of them has finished. */
const FOURTH_CHAPTER = 13;

onSeed((player, kind) => {
  Object.assign(tasksOf(player), analysesTaskConfig.getInitTaskData(player.uin));
  if (kind === 'fresh') return;
  openTasks(player);
  const progress: Record<number, number> = { ...VETERAN.progress, [FOURTH_CHAPTER]: Number(kind === 'demo') };
  advance(player, (_script, task) => progress[task.taskId]);
  for (const taskId of VETERAN.taken) setTaken(player, taskId, true);
  Object.assign(player.values, { [TASK_ACTIVE_VALUE]: 30, [WEEKLY_ACTIVE_VALUE]: 360 });
});

onLogin((player) => {
  player.push('logic/notify/NotifyTaskDataList', { arrTaskDataList: Object.values(tasksOf(player)) });
  // Sends all groups, since the client takes the tasks of a missing group for awarded.
  player.push('logic/notify/NotifyTaskAwardList', {
    arrTaskAwardDataList: Array.from({ length: TASK_AWARD_GROUP_COUNT }, (_, i) => awardRecord(player, i + 1)),
  });
});

onNewDay((player) => {
  renew(player, ACTIVE, FUSION_DAILY);
  renewPoints(player, TASK_ACTIVE_VALUE, AWARD_TYPE.DAILY_ACTIVE);
});
onNewWeek((player) => {
  renew(player, WEEKLY, GUILD_WEEKLY_TASK);
  renewPoints(player, WEEKLY_ACTIVE_VALUE, AWARD_TYPE.WEEKLY_ACTIVE);
});
onNewMonth((player) => renew(player, FUSION_ACTIVITY));

// Any call may have changed what tasks ask for, such as the level or the bag.
afterCalls((player) => {
  openTasks(player);
  pushTasks(
    player,
    advance(player, (script) => holdingOf(player, script)),
  );
});

serve('logic/task/GetTaskByUin', ({ uin }, player) => {
  const owner = player.world.accounts.findPlayer(uin);
  return { code: SUCCESS, arrTaskDatas: owner ? Object.values(tasksOf(owner)) : [] };
});

serve('logic/task/GetTaskAward', ({ taskId }, player) => {
  const code = awardCode(player, taskId);
  if (code === SUCCESS) takeAward(player, taskId);
  return code;
});

serve('logic/task/RequestGetTaskAwardList', ({ arrTaskIdList }, player) => {
  const taskIds = [...new Set(arrTaskIdList)];
  const codes = taskIds.map((taskId) => awardCode(player, taskId));
  const ready = taskIds.filter((_, i) => codes[i] === SUCCESS);
  if (!ready.length) return codes[0] ?? TASK_NOT_EXIST;
  return { code: SUCCESS, arrBasePropList: ready.flatMap((taskId) => takeAward(player, taskId)) };
});

serve('logic/award/RequestGetAchieveAward', ({ achieveId }, player) => {
  const info = analysesTaskConfig.getAchieveTaskInfoById(achieveId);
  if (!info) return TASK_NOT_EXIST;
  if (hasBadge(player, info)) return TASK_HAS_AWARDED;
  if (!info.arrTaskIds.every((taskId) => tasksOf(player)[taskId]?.complete)) return TASK_NOT_COMPLETE;
  player.changeValues({ [ACHIEVE_STATUS]: 1 << achieveId });
  return { code: SUCCESS, arrBasePropList: player.award([{ propID: info.awardID, propCount: 1 }]) };
});

const gates: Record<number, ((player: Player, taskId: number) => boolean) | undefined> = {};

/** Only players for whom `isOffered` is true can claim tasks of this type. The tasks progress for everybody. */
export function gateTasks(type: TASK_TYPE, isOffered: (player: Player, taskId: number) => boolean): void {
  gates[type] = isOffered;
}

function awardCode(player: Player, taskId: number): GAME_CODE {
  if (gates[typeOf(taskId)]?.(player, taskId) === false) return TASK_NOT_EXIST;
  if (isTaken(player, taskId)) return TASK_HAS_AWARDED;
  const task = Object.hasOwn(tasksOf(player), taskId) && tasksOf(player)[taskId];
  if (!task || typeOf(taskId) === ACHIEVE) return TASK_NOT_EXIST;
  return task.complete ? SUCCESS : TASK_NOT_COMPLETE;
}

function takeAward(player: Player, taskId: number): AwardItemData[] {
  const taskType = typeOf(taskId);
  setTaken(player, taskId, true);
  // A growth task comes only once, so its record can go. The bit tells that its award was taken.
  if (taskType === DEVELOP) {
    delete tasksOf(player)[taskId];
    player.push('logic/notify/NotifyUpdateTaskDataList', { arrTaskDataList: [], deleteTaskId: taskId });
  }
  player.changeValues({ ...POINTS[taskType], [ROLE_BASE_ID.TASK_COUNT]: 1 });
  countTasks(player, 'IsCompleteTaskCount', { taskType });
  return player.award(analysesTaskConfig.getTaskAwardInfoById(taskId) ?? []);
}

function setTaken(player: Player, taskId: number, taken: boolean): void {
  const bits = awardsOf(player)[groupOf(taskId)] ?? 0;
  awardsOf(player)[groupOf(taskId)] = taken ? bits | bitOf(taskId) : bits & ~bitOf(taskId);
  player.push('logic/notify/NotifyUpdateTaskAwardData', { taskAwardData: awardRecord(player, groupOf(taskId)) });
}

const awardRecord = (player: Player, awardIndex: number) => ({
  uin: player.uin,
  awardIndex,
  awardValue: awardsOf(player)[awardIndex] ?? 0,
});

// ---------------------------------------------------------------- progress

/** How much an event adds to a task's script; 0 if the script counts something else. */
export type Counting = (script: TaskScript) => number;
const counters: ((player: Player, counting: Counting) => void)[] = [];

/** Registers a feature that keeps some progress itself. It is called for every event that is counted. */
export function onCount(counter: (player: Player, counting: Counting) => void): void {
  counters.push(counter);
}

/** Counts an event, such as a purchase or a won battle, for all tasks that ask for it. */
export function countTasks(player: Player, scriptName: string, facts: Facts, amount = 1): void {
  const counting: Counting = (script) => (script.taskScriptName === scriptName && fits(script, facts) ? amount : 0);
  pushTasks(
    player,
    advance(player, (script, task) => task.taskProgress + counting(script)),
  );
  for (const counter of counters) counter(player, counting);
}

/**
 * Updates the progress of unfinished tasks, and returns those that have changed. Tasks for a later badge progress too,
 * but are not complete before the earlier badges are earned.
 */
function advance(player: Player, progressOf: (script: TaskScript, task: TaskData) => number | undefined): TaskData[] {
  const due = new Set(nextBadges(player).flatMap(({ arrTaskIds }) => arrTaskIds));
  return Object.values(tasksOf(player)).filter((task) => {
    const script = analysesTaskConfig.getTaskScriptById(task.taskId);
    if (task.complete || !script || Array.isArray(script)) return false;
    const target = taskTypeValue.getTaskScriptValue(script) || analysesTaskConfig.getTaskCompleteCount(script);
    const taskProgress = Math.min(target, progressOf(script, task) ?? task.taskProgress);
    const mayEnd = typeOf(task.taskId) !== ACHIEVE || due.has(task.taskId);
    const complete = Number(mayEnd && taskProgress >= target);
    if (taskProgress === task.taskProgress && complete === task.complete) return false;
    Object.assign(task, { taskProgress, complete });
    return true;
  });
}

/** Starts the tasks that the role's progress has opened, all guild tasks, and those of all achievements. */
function openTasks(player: Player): void {
  const types = Object.keys(analysesTaskConfig.getTaskTypeInfos()).map(Number);
  const offered = types
    .filter((type) => type !== ACHIEVE)
    .flatMap((type) => analysesTaskConfig.getAcceptTaskAwardByType(type, player.values, ANY_GUILD_LEVEL));
  const achievements = Object.values(analysesTaskConfig.distAchieveTaskInfos).flat();
  const opened = [
    ...offered.map(({ taskId }) => taskId),
    ...achievements.flatMap(({ arrTaskIds }) => arrTaskIds),
  ].filter((taskId) => !tasksOf(player)[taskId] && !isTaken(player, taskId));
  begin(player, opened);
}

/** Resets the tasks of these types. */
function renew(player: Player, ...types: TASK_TYPE[]): void {
  const taskIds = Object.keys(tasksOf(player))
    .map(Number)
    .filter((taskId) => types.includes(typeOf(taskId)));
  begin(player, taskIds);
  for (const taskId of taskIds) setTaken(player, taskId, false);
}

/** Resets the active points of a day or a week, and the awards for them. */
function renewPoints(player: Player, points: ROLE_BASE_ID, awards: AWARD_TYPE): void {
  player.setValues({ [points]: 0 });
  renewAwards(player, awards);
}

function begin(player: Player, taskIds: number[]): void {
  const tasks = taskIds.map((taskId) => ({ uin: player.uin, taskId, taskProgress: 0, complete: 0 }));
  for (const task of tasks) tasksOf(player)[task.taskId] = task;
  pushTasks(player, tasks);
}

function pushTasks(player: Player, arrTaskDataList: TaskData[]): void {
  if (!arrTaskDataList.length) return;
  player.push('logic/notify/NotifyUpdateTaskDataList', { arrTaskDataList, deleteTaskId: 0 });
}
