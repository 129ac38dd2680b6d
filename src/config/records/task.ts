import { byNumber, type Held, key, keyOf, list, needed, num, row, type Shape, text } from '../columns';

export const TaskInfo = row({
  /** Unique among tasks of all types. */
  taskId: key(num),
  taskType: keyOf(num, 0),
  taskName: text,
  taskDesc: text,
  taskScriptType: num,
  /** What the role must have reached for this task to open, by TASK_VERIFY_TYPE. A missing value means no condition. */
  distVerifyTaskValues: byNumber(num),
});
export type TaskInfo = Held<typeof TaskInfo>;

export const AchieveTaskInfo = row({
  /** The achievement's id, and the number of the bit that marks its award as taken. */
  achieveId: needed(num),
  achieveType: keyOf(num, 0),
  achieveLevel: num,
  achieveName: text,
  arrTaskIds: list(num),
  awardID: text,
});
export type AchieveTaskInfo = Held<typeof AchieveTaskInfo>;

const script = row({
  taskScriptName: needed(text),
  taskScriptType: num,
  scriptDesc: text,
});

/** One condition of a task. Its parameters depend on its name. Numbers may be stored as text. */
export interface TaskScript extends Held<typeof script> {
  [parameter: string]: number | string | undefined;
}
export const TaskScript = script as Shape<TaskScript>;

/** A task with a list of conditions belongs to no list of tasks that players see. */
const scripts = list(TaskScript);
export const TaskScripts: Shape<TaskScript | TaskScript[]> = {
  fill: (value, gaps) => (Array.isArray(value) ? scripts : TaskScript).fill(value, gaps),
  standIn: () => undefined,
};
