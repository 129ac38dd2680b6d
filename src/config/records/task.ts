export interface TaskInfo {
  /** Unique over all types. */
  taskId: number;
  taskType: number;
  taskName: string;
  taskDesc: string;
  taskScriptType: number;
  /** What the role must have reached, by TASK_VERIFY_TYPE; a missing gate is open. */
  distVerifyTaskValues: Record<number, number>;
}

export interface AchieveTaskInfo {
  /** The bit that marks the achievement as awarded. */
  achieveId: number;
  achieveType: number;
  achieveLevel: number;
  achieveName: string;
  arrTaskIds: number[];
  awardID: string;
}

/** One condition of a task; its name decides which parameters it has. Numbers may be written as texts. */
export interface TaskScript {
  taskScriptName: string;
  taskScriptType: number;
  scriptDesc: string;
  [parameter: string]: number | string | undefined;
}
