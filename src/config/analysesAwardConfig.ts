/*
 * Holds the award tables in memory and answers lookups on them. The fields start empty,
 * initAwardConfig passes each table on to fillTables with this instance as the target, and the
 * update methods later replace single entries or whole tables. Getters hand out the stored objects
 * themselves, not copies, so a change made by one caller is seen by all others. A lookup that
 * finds nothing gives undefined, null or an empty list, depending on the method, and does not
 * throw.
 */
import { AWARD_TYPE } from '../define';
import { CONFIG_TABLES, fillTables } from './configTables';
import type {
  AwardInfo,
  AwardVerifyInfo,
  HappyAwardPropInfo,
  HappyPropInfo,
  StarAwardInfo,
  WishAwardInfo,
} from './records/award';
import type { AwardPropInfo } from './records/prop';

/** Tables of awards: general ones with their steps, awards for chapter stars, wishes and the prize wheel. */
export class AnalysesAwardConfig {
  /**
   * Keyed by the entry's own awardType, which updateAwardInfo relies on.
   */
  distAwardInfos: Record<number, AwardInfo> = {};
  distBeginnerGuideAwardInfos: Record<number, AwardPropInfo> = {};
  /** By map type, then by chapter. */
  distStarAwardInfos: Record<number, Record<number, StarAwardInfo[]>> = {};
  distWishAwardInfos: Record<number, WishAwardInfo> = {};
  /** The prizes that the wishing well shows, in order, by wish type. */
  distWishPropTypeInfos: Record<number, string[]> = {};
  /**
   * A list, not a record, so finding a group by its awardType means searching it.
   */
  arrHappyAwardPropInfoList: HappyAwardPropInfo[] = [];
  /** What a draw costs, by the number of the draw. A draw without an entry is free. */
  distHappyCostPropInfo: Record<number, { propCount: number }> = {};
  // From here on, all tables are loaded but not used.
  arrHappyAwardDisplayList: unknown = [];
  arrOnlineAwardInfoList: unknown = [];
  distChapterRankAwardInfos: Record<number, { chapterId: number }> = {};
  /**
   * Stays null until a table or an update sets it. Because the type is unknown, readers must check
   * the shape before using it.
   */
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

  getAwardInfoByType(awardType: number): AwardInfo | undefined {
    return this.distAwardInfos[awardType];
  }

  /**
   * Compares the step's awardIndex field, not its position in the list, so the steps may be stored
   * in any order. An unknown award type and an unknown index both give null.
   */
  getAwardVerifyInfoByIndex(awardType: number, awardIndex: number): AwardVerifyInfo | null {
    const steps = this.distAwardInfos[awardType]?.arrAwardVerifyInfoList;
    return steps?.find((step) => step.awardIndex === awardIndex) ?? null;
  }

  /**
   * The fallback is a new array on each call. Callers can loop over it without a check, but adding
   * to it does not change the table.
   */
  getStarAwardInfoListById(mapType: number, chapterId: number): StarAwardInfo[] {
    return this.distStarAwardInfos[mapType]?.[chapterId] ?? [];
  }

  /** The first step of the total recharge that gives the prop. */
  getTotalRechargeGiftFrom(propID: string): AwardVerifyInfo | null {
    const steps = this.distAwardInfos[AWARD_TYPE.TOTAL_RECHARGE]?.arrAwardVerifyInfoList;
    // One matching prop among a step's awards is enough, and its count is not looked at.
    return steps?.find((step) => step.arrAwardPropInfoList.some((prop) => prop.propID === propID)) ?? null;
  }

  getWishAwardInfos(): Record<number, WishAwardInfo> {
    return this.distWishAwardInfos;
  }

  getWishAwardInfoIndex(wishType: number): WishAwardInfo | undefined {
    return this.distWishAwardInfos[wishType];
  }

  getWishPropTypeByIndex(wishType: number): string[] | undefined {
    return this.distWishPropTypeInfos[wishType];
  }

  getHappyAwardPropInfoList(): HappyAwardPropInfo[] {
    return this.arrHappyAwardPropInfoList;
  }

  getHappyAwardPropInfoByIndex(awardType: number, awardIndex: number): HappyPropInfo | null {
    // Groups that share an awardType are searched as one list. If two groups of type 2 hold the
    // indexes 1 to 3 and 4 to 6, index 5 is found in the second.
    const groups = this.arrHappyAwardPropInfoList.filter((group) => group.awardType === awardType);
    return groups.flatMap((group) => group.arrHappyPropInfoList).find((prop) => prop.awardIndex === awardIndex) ?? null;
  }

  /**
   * Searches the groups of all award types. If several give the prop, the first in table order
   * wins.
   */
  getHappyCardAwardFromByID(propID: string): HappyPropInfo | null {
    const props = this.arrHappyAwardPropInfoList.flatMap((group) => group.arrHappyPropInfoList);
    return props.find((prop) => prop.propID === propID) ?? null;
  }

  /**
   * Undefined stands for a free draw, so check the result before reading propCount.
   */
  getHappyCostPropInfoByCount(count: number): { propCount: number } | undefined {
    return this.distHappyCostPropInfo[count];
  }

  getBeginnerGuideAwardByIndex(index: number): AwardPropInfo | undefined {
    return this.distBeginnerGuideAwardInfos[index];
  }

  // ---------------------------------------------------------------- spare

  getStarAwardInfoByType(mapType: number): Record<number, StarAwardInfo[]> | undefined {
    // Undefined for a map type without an entry, unlike getStarAwardInfoListById, which falls back
    // to an empty list.
    return this.distStarAwardInfos[mapType];
  }

  getHappyAwardDisplayList(): unknown {
    return this.arrHappyAwardDisplayList;
  }

  getOnlineAwardInfoList(): unknown {
    return this.arrOnlineAwardInfoList;
  }

  getChapterRankAwardInfos(): Record<number, { chapterId: number }> {
    return this.distChapterRankAwardInfos;
  }

  getLoveRankAwardInfo(): unknown {
    return this.loveRankAwardInfo;
  }

  getUpgradeRankAwardInfo(): unknown {
    return this.upgradeRankAwardInfo;
  }

  getTransferRankAwardInfo(): unknown {
    return this.transferRankAwardInfo;
  }

  getGoodnessRankAwardInfo(): unknown {
    return this.goodnessRankAwardInfo;
  }

  getGuildRankAwardInfo(): unknown {
    return this.guildRankAwardInfo;
  }

  getGuildMemberAwardInfo(): unknown {
    return this.guildMemberAwardInfo;
  }

  getLuckyCatAwardInfo(): unknown {
    return this.luckyCatAwardInfo;
  }

  getWishingBoxAwardInfo(): unknown {
    return this.wishingBoxAwardInfo;
  }

  /**
   * Replaces the whole entry, including its steps, or adds it if the type is new. Nothing is
   * merged with the old entry.
   */
  updateAwardInfo(info: AwardInfo): void {
    this.distAwardInfos[info.awardType] = info;
  }

  updateStarAwardInfo(mapType: number, chapterId: number, awards: StarAwardInfo[]): void {
    // Creates the level for a new map type first, as the next line would throw without it. Map
    // type 3 and chapter 2 on an empty table give {3: {2: awards}}.
    this.distStarAwardInfos[mapType] ??= {};
    this.distStarAwardInfos[mapType][chapterId] = awards;
  }

  updateWishAwardInfos(info: WishAwardInfo): void {
    this.distWishAwardInfos[info.wishAwardType] = info;
  }

  updateChapterRankAwardInfo(info: { chapterId: number }): void {
    this.distChapterRankAwardInfos[info.chapterId] = info;
  }

  updateHappyAwardInfo(info: HappyAwardPropInfo): void {
    const place = this.arrHappyAwardPropInfoList.findIndex((group) => group.awardType === info.awardType);
    // Unlike the updates of keyed tables, this ignores an unknown type. findIndex then gives -1,
    // and writing there would create a stray property instead of a list element.
    if (place >= 0) this.arrHappyAwardPropInfoList[place] = info;
  }

  updateOnlineAwardInfoList(list: unknown): void {
    this.arrOnlineAwardInfoList = list;
  }

  updateLoveRankAwardInfo(info: unknown): void {
    this.loveRankAwardInfo = info;
  }

  updateUpgradeRankAwardInfo(info: unknown): void {
    this.upgradeRankAwardInfo = info;
  }

  updateTransferRankAwardInfo(info: unknown): void {
    this.transferRankAwardInfo = info;
  }

  updateGoodnessRankAwardInfo(info: unknown): void {
    this.goodnessRankAwardInfo = info;
  }

  updateGuildRankAwardInfo(info: unknown): void {
    this.guildRankAwardInfo = info;
  }

  updateGuildMemberAwardInfo(info: unknown): void {
    this.guildMemberAwardInfo = info;
  }

  updateLuckyCatAwardInfo(info: unknown): void {
    this.luckyCatAwardInfo = info;
  }

  updateWishingBoxAwardInfo(info: unknown): void {
    this.wishingBoxAwardInfo = info;
  }
}

/**
 * The shared instance: tables loaded into it are visible to every module that imports it.
 */
export const analysesAwardConfig = new AnalysesAwardConfig();
