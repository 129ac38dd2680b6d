import { CONFIG_TABLES, fillTables } from './configTables';
import type { AwardInfo, HappyAwardPropInfo, StarAwardInfo, WishAwardInfo } from './records/award';
import type { AwardPropInfo } from './records/prop';

export class AnalysesAwardConfig {
  distAwardInfos: Record<number, AwardInfo> = {};
  distBeginnerGuideAwardInfos: Record<number, AwardPropInfo> = {};
  /** By map type, then by chapter. */
  distStarAwardInfos: Record<number, Record<number, StarAwardInfo[]>> = {};
  distWishAwardInfos: Record<number, WishAwardInfo> = {};
  distWishPropTypeInfos: Record<number, string[]> = {};
  arrHappyAwardPropInfoList: HappyAwardPropInfo[] = [];
  distHappyCostPropInfo: Record<number, { propCount: number }> = {};
  // The client loads the rest without reading it.
  arrHappyAwardDisplayList: unknown = [];
  arrOnlineAwardInfoList: unknown = [];
  distChapterRankAwardInfos: unknown = {};
  loveRankAwardInfo: unknown = null;
  upgradeRankAwardInfo: unknown = null;
  transferRankAwardInfo: unknown = null;
  goodnessRankAwardInfo: unknown = null;
  guildRankAwardInfo: unknown = null;
  guildMemberAwardInfo: unknown = null;
  luckyCatAwardInfo: unknown = null;
  wishingBoxAwardInfo: unknown = null;

  initAwardConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.award, fileName, table);
  }

  getAwardInfos(): Record<number, AwardInfo> {
    return this.distAwardInfos;
  }

  getStarAwardInfos(): Record<number, Record<number, StarAwardInfo[]>> {
    return this.distStarAwardInfos;
  }
}

export const analysesAwardConfig = new AnalysesAwardConfig();
