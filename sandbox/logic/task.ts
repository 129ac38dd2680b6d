import { analysesTaskConfig } from '../../src/config/analysesTaskConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { GAME_CODE, TASK_DEFINE, TASK_STATUS } from '../../src/define';
import type { AwardItemData, TaskData } from '../../src/protocols/records';
import type { Player } from '../Player';
import { serve } from '../serve';

const { SUCCESS, TASK_NOT_EXIST, TASK_HAS_AWARDED, TASK_NOT_COMPLETE } = GAME_CODE;
const { TASK_BIT_COUNT } = TASK_DEFINE;

serve('logic/task/GetTaskByUin', ({ uin }, player) => ({
  code: SUCCESS,
  arrTaskDatas: Object.values(player.world.accounts.findPlayer(uin)?.tasks ?? {}),
}));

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
  const task = Object.hasOwn(player.tasks, taskId) && player.tasks[taskId];
  if (!task) return TASK_NOT_EXIST;
  if (analysesTaskConfig.checkTaskAwardStatus(player.taskAwards, taskId) === TASK_STATUS.AWARDED)
    return TASK_HAS_AWARDED;
  return task.complete ? SUCCESS : TASK_NOT_COMPLETE;
}

function takeAward(player: Player, taskId: number): AwardItemData[] {
  const awardIndex = Math.floor(taskId / TASK_BIT_COUNT) + 1;
  const awardValue = (player.taskAwards[awardIndex] ?? 0) | (1 << (taskId % TASK_BIT_COUNT));
  player.taskAwards[awardIndex] = awardValue;
  player.push('logic/notify/NotifyUpdateTaskAwardData', {
    taskAwardData: { uin: player.uin, awardIndex, awardValue },
  });
  return player.award(analysesTaskConfig.getTaskAwardInfoById(taskId) ?? []);
}

/** The parameters of a task's script that what happened must fit; 0 in the script fits everything. */
type Facts = Record<string, number | string>;

/** Brings on all tasks that count such an event. */
export function countTasks(player: Player, scriptName: string, facts: Facts, amount = 1): void {
  const changed = Object.values(player.tasks).filter((task) => {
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
    .filter(({ taskId }) => !player.tasks[taskId])
    .map(({ taskId }) => ({ uin: player.uin, taskId, taskProgress: 0, complete: 0 }));
  for (const task of opened) player.tasks[task.taskId] = task;
  pushTasks(player, opened);
}

function pushTasks(player: Player, arrTaskDataList: TaskData[]): void {
  if (!arrTaskDataList.length) return;
  player.push('logic/notify/NotifyUpdateTaskDataList', { arrTaskDataList, deleteTaskId: 0 });
}

/** Ids stand in scripts as numbers or as texts. */
const numberOf = (id: number | string) => (typeof id === 'string' ? MathUtil.hex2int(id) : id);
const sameID = (a: number | string, b: number | string) => a === b || numberOf(a) === numberOf(b);
