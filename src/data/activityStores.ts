/*
 * Holds the player's activity, award and payment records in memory as lists and maps, and looks
 * them up by key. Full lists from the server replace the held ones, while later updates work
 * single records into them by the fields that identify them. Getters hand out the held arrays and
 * records themselves, so a change made by a caller shows everywhere. `ActivityServerData` extends
 * this class and derives sums and award statuses from its fields. Its logout copies the fields of
 * a new instance over the old one, so each field here needs an initial value to be cleared.
 * Privileges are held outside the instance, in `systemPrivileges`.
 */
import { MathUtil } from '../core/mathUtil';
import { ACCOUNT_WHITE, AWARD_TYPE } from '../define';
import { TRANSFER_LIMIT_CARD_ID } from '../define/client';
import type {
  ActivityAwardData,
  AwardData,
  AwardStatus,
  CollectData,
  DailyUpdateData,
  FullGroupBuyData,
  FullGroupBuyOpenData,
  GameActivityData,
  GameConsumeData,
  OpenGroupActivityData,
  RecallRoleData,
  RechargeData,
  RechargeRecord,
  StarAwardStatus,
  SystemPrivilegeData,
  TimeLimitActivityData,
  TreasureAwardData,
  TreasureAwardOpenData,
  WarOrderAwardData,
  WarOrderOpenData,
} from '../protocols/records';
import { appendOnce, mergeInto, replaceOrAppend } from './lists';
import { systemPrivileges } from './systemPrivileges';

/** The value of `open` for activities that only white-listed accounts see. */
const OPEN_FOR_TEST = 3;

/**
 * White-listed accounts get the very array that was passed in, others a new one. With `open`
 * values 1, 3 and 2, another account keeps the records with 1 and 2.
 */
const openFor = <T extends { open: number }>(list: T[], white: number): T[] =>
  white === ACCOUNT_WHITE.WHITE ? list : list.filter((activity) => activity.open !== OPEN_FOR_TEST);

/** What the logic server has sent about activities, awards and payments. */
export class ActivityStores {
  /**
   * A record is identified by `activityId` and `contentIndex`; the latter is what callers call the
   * award index.
   */
  arrActivityAwardDataList: ActivityAwardData[] = [];
  /**
   * Several records can share an `activityId`: they are runs of one activity, told apart by
   * `activityIndex`.
   */
  arrGameActivityDataList: GameActivityData[] = [];
  /**
   * These run by day numbers, `startDay` to `endDay`, not by timestamps like the list above.
   */
  arrOpenGroupActivityDataList: OpenGroupActivityData[] = [];
  /**
   * By `collectId`. A missing key means that the player hasn't collected it.
   */
  distCollectDatas: Record<number, CollectData> = {};
  awardData: AwardData | null = null;
  /** By AWARD_TYPE. */
  distAwardStatusList: Record<number, AwardStatus> = {};
  arrStarAwardStatusList: StarAwardStatus[] = [];
  /** One record for each day. */
  arrRechargeRecordList: RechargeRecord[] = [];
  arrGameConsumeDataList: GameConsumeData[] = [];
  /**
   * The single bills, from which the subclass adds up payments over any span of time. `payRmb` is
   * in hundredths of the price: an offer for 6 is matched by 600.
   */
  arrRechargeDataList: RechargeData[] = [];
  /** The first bill of each price, by price: here for the earlier offer to new customers, below for the present one. */
  distFirstRechargeRmbList: Record<number, RechargeData> = {};
  distFirstPayRmbList: Record<number, RechargeData> = {};
  /** Tags of payments that were started in this client and have no bill yet. */
  arrRechargeMaskDataList: string[] = [];
  /**
   * Null until the server has sent it, so readers need `?.`; progress measured from it then counts
   * as 0.
   */
  dailyUpdateData: DailyUpdateData | null = null;
  /**
   * Counts kept by the server, one for each combination of activity, index and award.
   */
  arrTimeLimitActivityData: TimeLimitActivityData[] = [];
  /** Former players whom this player has invited back to the game. */
  arrRecallRoleDataList: RecallRoleData[] = [];
  /** Set if this player was invited back to the game by another one. */
  recallRoleData: RecallRoleData | null = null;
  arrWarOrderOpenDataList: WarOrderOpenData[] = [];
  arrWarOrderAwardDataList: WarOrderAwardData[] = [];
  arrFullGroupBuyOpenDataList: FullGroupBuyOpenData[] = [];
  arrFullGroupBuyDataList: FullGroupBuyData[] = [];
  arrTreasureAwardOpenDataList: TreasureAwardOpenData[] = [];
  arrTreasureAwardDataList: TreasureAwardData[] = [];

  setActivityAwardDataList(list: ActivityAwardData[]): void {
    this.arrActivityAwardDataList = list;
  }

  /**
   * The pair of keys must stay the same as in `getActivityAwardDataById`, or the lookup could miss
   * what was stored here.
   */
  updateActivityAwardData(activityAwardData: ActivityAwardData): void {
    replaceOrAppend(this.arrActivityAwardDataList, activityAwardData, 'activityId', 'contentIndex');
  }

  /**
   * Undefined if the server has sent no record for the award; `takenCount` turns that into 0.
   */
  getActivityAwardDataById(activityId: number, awardIndex: number): ActivityAwardData | undefined {
    return this.arrActivityAwardDataList.find(
      (award) => award.activityId === activityId && award.contentIndex === awardIndex,
    );
  }

  setGameActivityDataList(list: GameActivityData[], white: number): void {
    this.arrGameActivityDataList = openFor(list, white);
  }

  /**
   * Without `white` nothing is hidden. The filter runs after the new record is in place, so an
   * activity that has just changed to `OPEN_FOR_TEST` disappears for ordinary accounts. For them
   * the field then holds a new array, and one fetched earlier no longer follows the updates.
   */
  updateGameActivityData(gameActivityData: GameActivityData, white: number = ACCOUNT_WHITE.WHITE): void {
    replaceOrAppend(this.arrGameActivityDataList, gameActivityData, 'id');
    this.arrGameActivityDataList = openFor(this.arrGameActivityDataList, white);
  }

  getGameActivityDataList(): GameActivityData[] {
    return this.arrGameActivityDataList;
  }

  getGameActivityDataListByType(activityTabType: number): GameActivityData[] {
    return this.arrGameActivityDataList.filter((activity) => activity.activityTabType === activityTabType);
  }

  /**
   * Returns all runs, past and future ones included; callers choose by time or by `activityIndex`.
   */
  getGameActivityDataByActivityId(activityId: number): GameActivityData[] {
    return this.arrGameActivityDataList.filter((activity) => activity.activityId === activityId);
  }

  /** The record of an activity; undefined while the activity is not open on this server. */
  getGameActivityDataByActivityIndex(activityId: number, activityIndex: number): GameActivityData | undefined {
    return this.getGameActivityDataByActivityId(activityId).find((run) => run.activityIndex === activityIndex);
  }

  setOpenGroupActivityDataList(list: OpenGroupActivityData[], white: number): void {
    this.arrOpenGroupActivityDataList = openFor(list, white);
  }

  /** The new-server activities that run on a day, counted from the server group's opening. */
  getOpenGroupActivityDataList(day: number): OpenGroupActivityData[] {
    // Both ends count: with `startDay` 1 and `endDay` 7, the activity is still listed on day 7 and
    // gone on day 8.
    return this.arrOpenGroupActivityDataList.filter(({ startDay, endDay }) => startDay <= day && day <= endDay);
  }

  /**
   * If several records of the activity cover the day, the first in the server's order wins.
   */
  getOpenGroupActivityDataById(activityId: number, day: number): OpenGroupActivityData | undefined {
    return this.getOpenGroupActivityDataList(day).find((activity) => activity.activityId === activityId);
  }

  setTimeLimitActivityDataList(list: TimeLimitActivityData[]): void {
    this.arrTimeLimitActivityData = list;
  }

  updateTimeLimitActivityData(timeLimitActivityData: TimeLimitActivityData): void {
    replaceOrAppend(this.arrTimeLimitActivityData, timeLimitActivityData, 'activityId', 'activityIndex', 'awardIndex');
  }

  /** `_begin` and `_end` have no effect: the server itself restarts the count for each period. */
  getLimitTimeActivityData(
    activityId: number,
    activityIndex: number,
    awardIndex: number,
    _begin = 0,
    _end = 0,
  ): TimeLimitActivityData | undefined {
    // All three parts must match. Counts that belong to the activity as a whole are asked for with
    // an `awardIndex` of 0.
    return this.arrTimeLimitActivityData.find(
      (data) =>
        data.activityId === activityId && data.activityIndex === activityIndex && data.awardIndex === awardIndex,
    );
  }

  setAwardData(awardData: AwardData): void {
    this.awardData = awardData;
  }

  getAwardData(): AwardData | null {
    return this.awardData;
  }

  /**
   * The `awardIndex` of these records is the number that `takenAwards` receives as `awardType`,
   * not the place of a bit.
   */
  setAwardStatusList(list: AwardStatus[]): void {
    mergeInto(this.distAwardStatusList, list, 'awardIndex');
  }

  /**
   * The new record replaces the old one with all its bits; they are not combined, so it has to
   * carry the awards taken earlier too.
   */
  updateAwardStatus(awardStatus: AwardStatus): void {
    this.distAwardStatusList[awardStatus.awardIndex] = awardStatus;
  }

  /** The taken awards of a type, one bit for each. */
  takenAwards(awardType: number): number {
    return this.distAwardStatusList[awardType]?.awardStatus ?? 0;
  }

  /** Returns the award's bit: 0 until the award is taken. */
  checkIsGetAward(awardType: number, awardIndex: number): number {
    // With a status of 5, bits 0 and 2 are set: index 2 gives 4, index 1 gives 0. Compare the
    // result with 0, not with 1 or by `> 0`, since bit 31 comes out negative. The index must stay
    // within 0 to 31, because shifts wrap around at 32.
    return this.takenAwards(awardType) & (1 << awardIndex);
  }

  setStarAwardStatusList(list: StarAwardStatus[]): void {
    this.arrStarAwardStatusList = list;
  }

  updateStarAwardStatus(starAwardStatus: StarAwardStatus): void {
    replaceOrAppend(this.arrStarAwardStatusList, starAwardStatus, 'mapType', 'chapterId');
  }

  /** The taken star awards of a chapter, one bit for each. */
  takenStarAwards(mapType: number, chapterId: number): number {
    // Both fields must match, as the same pair identifies the record in `updateStarAwardStatus`. A
    // chapter without a record has no bits set.
    const isMeant = (entry: StarAwardStatus) => entry.mapType === mapType && entry.chapterId === chapterId;
    return this.arrStarAwardStatusList.find(isMeant)?.awardStatus ?? 0;
  }

  /** Returns the award's bit: 0 until the star award is taken. */
  checkAcceptStarAward(mapType: number, chapterId: number, awardIndex: number): number {
    // With a status of 6, index 1 gives 2 and index 0 gives 0. The limits on the index are those
    // of `checkIsGetAward`.
    return this.takenStarAwards(mapType, chapterId) & (1 << awardIndex);
  }

  setDailyUpdateData(dailyUpdateData: DailyUpdateData): void {
    this.dailyUpdateData = dailyUpdateData;
  }

  getDailyUpdateData(): DailyUpdateData | null {
    return this.dailyUpdateData;
  }

  setCollectData(list: CollectData[]): void {
    mergeInto(this.distCollectDatas, list, 'collectId');
  }

  getCollectDataById(collectId: number): CollectData | undefined {
    return this.distCollectDatas[collectId];
  }

  /** Everything collected of a type, or of all types for `TOTAL_COLLECT`; special cards don't count. */
  getCollectDataByType(awardType: number): CollectData[] {
    // `in` looks at the keys of `TRANSFER_LIMIT_CARD_ID`, so a card listed there is left out
    // whatever its value. This applies to `TOTAL_COLLECT` as well.
    return Object.values(this.distCollectDatas).filter(
      ({ collectType, collectId }) =>
        (awardType === AWARD_TYPE.TOTAL_COLLECT || collectType === awardType) &&
        !(MathUtil.dec2hex(collectId) in TRANSFER_LIMIT_CARD_ID),
    );
  }

  /** Spare: those of the cards that the player has collected. The ids are no unique ids, but those of base cards. */
  getCookeryComposeCardUniqueIds(collectIds: number[]): number[] {
    // Keeps the order of the ids passed in, and an id that is passed twice comes back twice.
    return collectIds.filter((collectId) => this.distCollectDatas[collectId]);
  }

  /**
   * Merges by price: a price that is missing from the new data keeps its bill, and one that is
   * present is overwritten.
   */
  setFirstRechargeRmbData(distFirstRechargeRmbList: Record<number, RechargeData>): void {
    Object.assign(this.distFirstRechargeRmbList, distFirstRechargeRmbList);
  }

  setFirstPayRmbData(distFirstPayRmbList: Record<number, RechargeData>): void {
    Object.assign(this.distFirstPayRmbList, distFirstPayRmbList);
  }

  getFirstRechargeRmbData(amount: number): RechargeData | undefined {
    return this.distFirstRechargeRmbList[amount];
  }

  /**
   * Undefined as long as no bill is held for exactly this price.
   */
  getFirstPayRmbData(amount: number): RechargeData | undefined {
    return this.distFirstPayRmbList[amount];
  }

  /**
   * Whole-number prices come out in ascending order, not in the order in which their bills
   * arrived.
   */
  getFirstRechargeRmbDataList(): RechargeData[] {
    return Object.values(this.distFirstRechargeRmbList);
  }

  setRechargeDataList(list: RechargeData[]): void {
    this.arrRechargeDataList = list;
  }

  getRechargeDataList(): RechargeData[] {
    return this.arrRechargeDataList;
  }

  /**
   * `billTag` identifies a bill. The totals add up every bill in the list, so one that is reported
   * twice must not be stored twice.
   */
  updateRechargeData(rechargeData: RechargeData | null): void {
    if (rechargeData) appendOnce(this.arrRechargeDataList, rechargeData, 'billTag');
  }

  setRechargeRecordList(list: RechargeRecord[]): void {
    this.arrRechargeRecordList = list;
  }

  /**
   * A record holds the sums of its whole day, so a newer one takes the place of that day's record.
   * Kept side by side, both would be added up by `getTotalConsumeMoney`.
   */
  updateRechargeRecordData(rechargeRecord: RechargeRecord | null): void {
    if (rechargeRecord) replaceOrAppend(this.arrRechargeRecordList, rechargeRecord, 'statDate');
  }

  setGameConsumeDataList(list: GameConsumeData[]): void {
    this.arrGameConsumeDataList = list;
  }

  updateGameConsumeData(gameConsumeData: GameConsumeData | null): void {
    if (gameConsumeData) appendOnce(this.arrGameConsumeDataList, gameConsumeData, 'billNo');
  }

  /** Called when the payment's bill has arrived. */
  deleteRechargeMask(billTag: string): void {
    // For an unknown tag `indexOf` gives -1, and `splice(-1, 1)` would remove the last pending
    // payment instead; hence the check.
    const place = this.arrRechargeMaskDataList.indexOf(billTag);
    if (place >= 0) this.arrRechargeMaskDataList.splice(place, 1);
  }

  setRecallRoleDataList(list: RecallRoleData[]): void {
    this.arrRecallRoleDataList = list;
  }

  getRecallRoleDataList(): RecallRoleData[] {
    return this.arrRecallRoleDataList;
  }

  setRecallRoleData(recallRoleData: RecallRoleData): void {
    this.recallRoleData = recallRoleData;
  }

  setWarOrderOpenDataList(list: WarOrderOpenData[]): void {
    this.arrWarOrderOpenDataList = list;
  }

  getWarOrderOpenDataList(): WarOrderOpenData[] {
    return this.arrWarOrderOpenDataList;
  }

  getWarOrderOpenDataByUid(uniqueId: number): WarOrderOpenData | undefined {
    return this.getWarOrderOpenDataList().find((order) => order.uniqueId === uniqueId);
  }

  setWarOrderAwardDataList(list: WarOrderAwardData[]): void {
    this.arrWarOrderAwardDataList = list;
  }

  getWarOrderAwardDataList(): WarOrderAwardData[] {
    return this.arrWarOrderAwardDataList;
  }

  getWarOrderAwardData(uniqueId: number, awardIndex: number): WarOrderAwardData | undefined {
    return this.arrWarOrderAwardDataList.find(
      (award) => award.uniqueId === uniqueId && award.awardIndex === awardIndex,
    );
  }

  getWarOrderAwardDataListByUid(uniqueId: number): WarOrderAwardData[] {
    return this.arrWarOrderAwardDataList.filter((award) => award.uniqueId === uniqueId);
  }

  /**
   * Works in the records one by one, so the list may hold just those that changed.
   */
  updateWarOrderAwardData(list: WarOrderAwardData[]): void {
    for (const award of list) replaceOrAppend(this.arrWarOrderAwardDataList, award, 'uniqueId', 'awardIndex');
  }

  /**
   * Despite its name this replaces the whole list: activities missing from the new one are gone.
   */
  updateTreasureAwardOpenData(list: TreasureAwardOpenData[]): void {
    this.arrTreasureAwardOpenDataList = list;
  }

  getTreasureAwardOpenDataList(): TreasureAwardOpenData[] {
    return this.arrTreasureAwardOpenDataList;
  }

  /**
   * Searches by type, not by `uniqueId`; of several activities of one type, the first is returned.
   */
  getTreasureAwardOpenData(activityType: number): TreasureAwardOpenData | undefined {
    return this.getTreasureAwardOpenDataList().find((activity) => activity.activityType === activityType);
  }

  setTreasureAwardDataList(list: TreasureAwardData[]): void {
    this.arrTreasureAwardDataList = list;
  }

  getTreasureAwardDataList(uniqueId: number): TreasureAwardData[] {
    return this.arrTreasureAwardDataList.filter((award) => award.uniqueId === uniqueId);
  }

  updateTreasureAwardDataList(list: TreasureAwardData[]): void {
    for (const award of list) replaceOrAppend(this.arrTreasureAwardDataList, award, 'uniqueId', 'awardIndex');
  }

  setFullGroupBuyOpenDataList(list: FullGroupBuyOpenData[]): void {
    this.arrFullGroupBuyOpenDataList = list;
  }

  getFullGroupBuyOpenDataList(): FullGroupBuyOpenData[] {
    return this.arrFullGroupBuyOpenDataList;
  }

  getFullGroupBuyOpenDataByUid(uniqueId: number): FullGroupBuyOpenData | undefined {
    return this.getFullGroupBuyOpenDataList().find((activity) => activity.uniqueId === uniqueId);
  }

  /**
   * Replaces the counts of all awards of the activity at once and leaves its other fields alone.
   * An activity that isn't in the open list is ignored.
   */
  updateFullGroupBuyOpenCount(uniqueId: number, distAwardIndexCount: Record<number, number>): void {
    const activity = this.getFullGroupBuyOpenDataByUid(uniqueId);
    if (activity) activity.distAwardIndexCount = distAwardIndexCount;
  }

  setFullGroupBuyDataList(list: FullGroupBuyData[]): void {
    this.arrFullGroupBuyDataList = list;
  }

  getFullGroupBuyDataByUid(uniqueId: number, awardIndex: number): FullGroupBuyData | undefined {
    return this.arrFullGroupBuyDataList.find(
      (purchase) => purchase.uniqueId === uniqueId && purchase.awardIndex === awardIndex,
    );
  }

  /**
   * For a known purchase only the count is taken over, as a new total: 2 held and 3 received give
   * 3, not 5. The first purchase of an award is stored as the object that was passed.
   */
  updateFullGroupBuyDataByUid(uniqueId: number, awardIndex: number, purchase: FullGroupBuyData): void {
    const held = this.getFullGroupBuyDataByUid(uniqueId, awardIndex);
    if (held) held.buyCount = purchase.buyCount;
    else this.arrFullGroupBuyDataList.push(purchase);
  }

  /**
   * A getter on the class, not a field, so the copying at logout doesn't reach it; `logout`
   * empties the shared list itself.
   */
  get arrSystemPrivilegeDataList(): SystemPrivilegeData[] {
    return systemPrivileges.list;
  }

  /**
   * Writes to the shared object that `getSystemPrivilegeDataByType` also asks, so both work on the
   * same list.
   */
  setSystemPrivilegeDataList(list: SystemPrivilegeData[]): void {
    systemPrivileges.list = list;
  }
}
