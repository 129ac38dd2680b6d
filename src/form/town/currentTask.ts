/** The task that is shown at the town's left edge, and the battle that a tap on it starts. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesTaskConfig } from '../../config/analysesTaskConfig';
import type { MapInfo } from '../../config/records/chapter';
import type { TaskInfo, TaskScript } from '../../config/records/task';
import { battleServerData } from '../../data/battleServerData';
import { guideData } from '../../data/guide';
import { roleServerData } from '../../data/roleServerData';
import { taskServerData } from '../../data/taskServerData';
import { MAP_TYPE, TASK_SCRIPT_NAME, TASK_SCRIPT_TYPE, TASK_STATUS, TASK_TYPE } from '../../define';
import { leadTo } from '../../dialog/leadTo';
import { onClickEnterChapter } from '../../scene/town/enterChapter';
import { placeOf } from '../task/tasks';

export const isStageTask = (task: TaskInfo) => task.taskScriptType === TASK_SCRIPT_TYPE.PASS;

/** The first unfinished task that a battle fulfils, else the last unfinished one. */
export function currentTask(): TaskInfo | undefined {
  const tasks = analysesTaskConfig
    .getAcceptTaskAwardByType(TASK_TYPE.DEVELOP, roleServerData.getRoleBaseValues())
    .filter(({ taskId }) => taskServerData.checkTaskAwardStatus(taskId) === TASK_STATUS.ACCEPT);
  return tasks.find(isStageTask) ?? tasks.at(-1);
}

const firstMapId = (chapterId = 0, mapType: number = MAP_TYPE.BASE) =>
  analysesChapterConfig.getMapInfoByIndex(mapType, chapterId || roleServerData.getChapterProgress().chapterId, 1)
    ?.mapId;

export function mapIdOfTask({ taskScriptName, mapId, chapterId, mapType }: TaskScript): number | undefined {
  switch (taskScriptName) {
    case TASK_SCRIPT_NAME.IsPassMapCount:
      return Number(mapId);
    case TASK_SCRIPT_NAME.IsCollectFireCount:
      return Number(mapId) || firstMapId();
    case TASK_SCRIPT_NAME.IsKillEnemyCount:
    case TASK_SCRIPT_NAME.IsUseCardCount:
      return firstMapId(Number(chapterId));
    case TASK_SCRIPT_NAME.IsPassMapTypeCount:
      return firstMapId(1, Number(mapType));
    default:
      return firstMapId();
  }
}

/** The stage of a task's automatic battle. Undefined while it is closed, or the player still learns to play. */
function autoStageOf(task: TaskInfo): MapInfo | undefined {
  const script = analysesTaskConfig.getTaskScriptById(task.taskId);
  if (!script || Array.isArray(script) || guideData.isFirstBattleGuide) return;
  const stage = analysesChapterConfig.getMapInfoById(mapIdOfTask(script) ?? 0);
  return stage && battleServerData.checkMapOpenStatus(stage) ? stage : undefined;
}

/**
 * Sets `autoRun`, for which the town's scene starts a battle. If none can begin yet, opens the screen where the player
 * gets on with the task. Tasks without a stage lead nowhere.
 */
export function followCurrentTask(): unknown {
  const task = currentTask();
  if (!task || !isStageTask(task)) return;
  const stage = autoStageOf(task);
  if (!stage) return gotoTaskOpen(task);
  battleServerData.autoRun = { mapId: stage.mapId, task };
}

/** Opens the screen where a task is done. */
function gotoTaskOpen(task: TaskInfo): unknown {
  const place = placeOf(task);
  return place ? leadTo(...place) : onClickEnterChapter();
}
