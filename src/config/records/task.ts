export interface TaskInfo {
  /** Unique among tasks of all types. */
  taskId: number;
  taskType: number;
  taskName: string;
  taskDesc: string;
  taskScriptType: number;
  /** What the role must have reached for this task to open, by TASK_VERIFY_TYPE. A missing value means no condition. */
  distVerifyTaskValues: Record<number, number>;
}

export interface AchieveTaskInfo {
  /** The achievement's id, and the number of the bit that marks its award as taken. */
  achieveId: number;
  achieveType: number;
  achieveLevel: number;
  achieveName: string;
  arrTaskIds: number[];
  awardID: string;
}

/** One condition of a task. Its parameters depend on its name. Numbers may be stored as text. */
export interface TaskScript {
  taskScriptName: string;
  taskScriptType: number;
  scriptDesc: string;
  [parameter: string]: number | string | undefined;
}
