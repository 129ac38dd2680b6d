/** How a feature writes its tasks: `export default { ...taskTables(TASKS) }`. */
import type { AwardPropInfo } from '../../src/config/records/prop';
import type { TaskInfo, TaskScript } from '../../src/config/records/task';
import { TASK_SCRIPT_KINDS } from '../../src/config/taskScripts';
import { type TASK_SCRIPT_NAME, type TASK_TYPE, TASK_VERIFY_TYPE } from '../../src/define';

export interface Task {
  /** From 1 to 749: each has a bit of its own in the player's record. */
  taskId: number;
  type: TASK_TYPE;
  name: string;
  desc: string;
  script: TaskScript;
  awards: AwardPropInfo[];
  /** What a role must have reached before the task is offered. */
  from?: { level?: number; chapter?: number; guildLevel?: number };
}

export function taskScript(name: TASK_SCRIPT_NAME, values: Record<string, number | string>): TaskScript {
  const kind = TASK_SCRIPT_KINDS[name]!;
  return { taskScriptName: name, taskScriptType: kind.type, scriptDesc: kind.desc, ...kind.values, ...values };
}

const info = ({
  taskId,
  type,
  name,
  desc,
  script,
  from: { level = 0, chapter = 0, guildLevel = 0 } = {},
}: Task): TaskInfo => ({
  taskId,
  taskType: type,
  taskName: name,
  taskDesc: desc,
  taskScriptType: script.taskScriptType,
  distVerifyTaskValues: {
    [TASK_VERIFY_TYPE.LEVEL]: level,
    [TASK_VERIFY_TYPE.CHAPTER_ID]: chapter,
    [TASK_VERIFY_TYPE.GUILD_TASK_LEVEL]: guildLevel,
  },
});

const byId = <T>(tasks: readonly Task[], of: (task: Task) => T): Record<number, T> =>
  Object.fromEntries(tasks.map((task) => [task.taskId, of(task)]));

/** All tasks of a type come from one feature. */
export function taskTables(tasks: readonly Task[]) {
  const ofType = (type: TASK_TYPE) => tasks.filter((task) => task.type === type);
  const taskTypeInfos: Record<number, Record<number, TaskInfo>> = Object.fromEntries(
    tasks.map(({ type }) => [type, byId(ofType(type), info)]),
  );
  return {
    taskTypeInfos,
    taskScripts: byId(tasks, ({ script }) => script),
    taskAwardInfos: byId(tasks, ({ awards }) => awards),
  };
}
