import { CONFIG_TABLES, fillTables } from './configTables';
import type { MatchCardInfo, PvpLevelInfo } from './records/match';

/** Tables of the matches between players: their levels, and the cards that are allowed at each. */
export class AnalysesMatchConfig {
  distPvpLevelInfos: Record<number, PvpLevelInfo> = {};
  // The client loads the season tables but does not use them.
  distSeasonScores: unknown = [];
  distSeasonStars: unknown = {};
  arrMatchCardInfoList: MatchCardInfo[] = [];

  initMatchConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.match, fileName, table);
  }

  /** The highest level whose threshold is below `points`; at least 1. */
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

  /** Spare. */
  getMatchCardInfoListByLevel(level: number): string[] {
    const holds = (info: MatchCardInfo) => info.minLevel <= level && level <= info.maxLevel;
    return this.arrMatchCardInfoList.find(holds)?.arrUseCardList ?? [];
  }
}

export const analysesMatchConfig = new AnalysesMatchConfig();
