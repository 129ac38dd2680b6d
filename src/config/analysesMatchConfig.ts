import { CONFIG_TABLES, fillTables } from './configTables';
import type { MatchCardInfo, PvpLevelInfo } from './records/match';

/** Levels of the matches between players, and the cards allowed in them. */
export class AnalysesMatchConfig {
  distPvpLevelInfos: Record<number, PvpLevelInfo> = {};
  // The client loads the season tables without reading them.
  distSeasonScores: unknown = [];
  distSeasonStars: unknown = {};
  arrMatchCardInfoList: MatchCardInfo[] = [];

  initMatchConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.match, fileName, table);
  }

  /** The highest level whose threshold the points exceed; everyone has level 1. */
  getRolePvpLevelByPoint(points: number): number {
    const reached = Object.values(this.distPvpLevelInfos).filter((info) => info.point < points);
    return Math.max(1, ...reached.map((info) => info.level));
  }

  getRolePvpLevelInfoByPoint(points: number): PvpLevelInfo | undefined {
    return this.distPvpLevelInfos[this.getRolePvpLevelByPoint(points)];
  }

  getRolePvpLevelInfoByLevel(level: number): PvpLevelInfo | undefined {
    return this.distPvpLevelInfos[level];
  }

  getMatchCardInfoListByLevel(level: number): string[] {
    const holds = (info: MatchCardInfo) => info.minLevel <= level && level <= info.maxLevel;
    return this.arrMatchCardInfoList.find(holds)?.arrUseCardList ?? [];
  }
}

export const analysesMatchConfig = new AnalysesMatchConfig();
