import { CONFIG_TABLES, fillTables } from './configTables';
import type { AwardPropInfo } from './records/prop';
import type { AchieveTaskInfo, TaskInfo, TaskScript } from './records/task';

export class AnalysesTaskConfig {
  distTaskTypeInfos: Record<number, Record<number, TaskInfo>> = {};
  distAchieveTaskInfos: Record<number, AchieveTaskInfo[]> = {};
  distTaskScripts: Record<number, TaskScript | TaskScript[]> = {};
  distTaskAwardInfos: Record<number, AwardPropInfo[]> = {};

  initTaskConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.task, fileName, table);
  }
}

export const analysesTaskConfig = new AnalysesTaskConfig();
