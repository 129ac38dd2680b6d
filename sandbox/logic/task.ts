import { analysesTaskConfig } from '../../src/config/analysesTaskConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { GAME_CODE, TASK_DEFINE, TASK_STATUS } from '../../src/define';
import type { AwardItemData, TaskData } from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { onLogin, onSeed, serve } from '../serve';

const { SUCCESS, TASK_NOT_EXIST, TASK_HAS_AWARDED, TASK_NOT_COMPLETE } = GAME_CODE;
const { TASK_BIT_COUNT, TASK_AWARD_GROUP_COUNT } = TASK_DEFINE;

const tasksOf = kept('tasks', (): Record<number, TaskData> => ({}));
/** Bits of the tasks whose awards were taken, by group from 1. */
const awardsOf = kept('taskAwards', (): Record<number, number> => ({}));

/** Tasks whose awards wait to be taken. */
const DONE = { fresh: 0, demo: 2, demo2: 1 };

onSeed((player, kind) => {
  const tasks = Object.assign(tasksOf(player), analysesTaskConfig.getInitTaskData(player.uin));
  for (const task of Object.values(tasks).slice(0, DONE[kind])) task.complete = 1;
});

onLogin((player) => {
  player.push('logic/notify/NotifyTaskDataList', { arrTaskDataList: Object.values(tasksOf(player)) });
  // Tasks of a group that never comes would read as awarded.
  player.push('logic/notify/NotifyTaskAwardList', {
    arrTaskAwardDataList: Array.from({ length: TASK_AWARD_GROUP_COUNT }, (_, i) => ({
      uin: player.uin,
      awardIndex: i + 1,
      awardValue: awardsOf(player)[i + 1] ?? 0,
    })),
  });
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

function awardCode(player: Player, taskId: number): GAME_CODE {
  const task = Object.hasOwn(tasksOf(player), taskId) && tasksOf(player)[taskId];
  if (!task) return TASK_NOT_EXIST;
  if (analysesTaskConfig.checkTaskAwardStatus(awardsOf(player), taskId) === TASK_STATUS.AWARDED)
    return TASK_HAS_AWARDED;
  return task.complete ? SUCCESS : TASK_NOT_COMPLETE;
}

function takeAward(player: Player, taskId: number): AwardItemData[] {
  const awardIndex = Math.floor(taskId / TASK_BIT_COUNT) + 1;
  const awardValue = (awardsOf(player)[awardIndex] ?? 0) | (1 << (taskId % TASK_BIT_COUNT));
  awardsOf(player)[awardIndex] = awardValue;
  player.push('logic/notify/NotifyUpdateTaskAwardData', {
    taskAwardData: { uin: player.uin, awardIndex, awardValue },
  });
  return player.award(analysesTaskConfig.getTaskAwardInfoById(taskId) ?? []);
}

/** The parameters of a task's script that what happened must fit; 0 in the script fits everything. */
type Facts = Record<string, number | string>;

/** Brings on all tasks that count such an event. */
export function countTasks(player: Player, scriptName: string, facts: Facts, amount = 1): void {
  const changed = Object.values(tasksOf(player)).filter((task) => {
    const script = analysesTaskConfig.getTaskScriptById(task.taskId);
    if (task.complete || !script || Array.isArray(script) || script.taskScriptName !== scriptName) return false;
    const fits = Object.entries(facts).every(([name, fact]) => !Number(script[name]) || sameID(script[name]!, fact));
    const target = analysesTaskConfig.getTaskCompleteCount(script);
    if (!fits || !target) return false;
    task.taskProgress = Math.min(target, task.taskProgress + amount);
    task.complete = Number(task.taskProgress >= target);
    return true;
  });
  pushTasks(player, changed);
}

/** Starts the tasks that the role's progress has opened. */
export function openTasks(player: Player): void {
  const types = Object.keys(analysesTaskConfig.getTaskTypeInfos()).map(Number);
  const offered = types.flatMap((type) => analysesTaskConfig.getAcceptTaskAwardByType(type, player.values));
  const opened = offered
    .filter(({ taskId }) => !tasksOf(player)[taskId])
    .map(({ taskId }) => ({ uin: player.uin, taskId, taskProgress: 0, complete: 0 }));
  for (const task of opened) tasksOf(player)[task.taskId] = task;
  pushTasks(player, opened);
}

function pushTasks(player: Player, arrTaskDataList: TaskData[]): void {
  if (!arrTaskDataList.length) return;
  player.push('logic/notify/NotifyUpdateTaskDataList', { arrTaskDataList, deleteTaskId: 0 });
}

/** Ids stand in scripts as numbers or as texts. */
const numberOf = (id: number | string) => (typeof id === 'string' ? MathUtil.hex2int(id) : id);
const sameID = (a: number | string, b: number | string) => a === b || numberOf(a) === numberOf(b);
