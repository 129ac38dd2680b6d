import { CONFIG_TABLES, fillTables } from './configTables';
import type { MatchCardInfo, PvpLevelInfo } from './records/match';

export class AnalysesMatchConfig {
  distPvpLevelInfos: Record<number, PvpLevelInfo> = {};
  distSeasonScores: unknown = [];
  distSeasonStars: unknown = {};
  arrMatchCardInfoList: MatchCardInfo[] = [];

  initMatchConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.match, fileName, table);
  }
}

export const analysesMatchConfig = new AnalysesMatchConfig();
