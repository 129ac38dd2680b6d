import { TimeUtil } from '../core/timeUtil';
import { ACTIVITY_AWARD_RECEIVE_STATUS, ACTIVITY_RESET_TYPE, WAR_ORDER_AWARD_VERIFY_TYPE } from '../define';
import type { WarOrderAwardData } from '../protocols/records';
import { dealActivityAwardDesc, dealAwardDesc, dealWarOrderAwardDesc, replaceAwardDesc } from './awardDesc';
import { CONFIG_TABLES, fillTables } from './configTables';
import type {
  ActivityAwardInfo,
  ActivityInfo,
  FourPassBattleInfo,
  FullGroupBuyActivityInfo,
  SeaGodRule,
  TreasureActivityInfo,
  TreasureAwardInfo,
  WarOrderAwardInfo,
  WarOrderInfo,
} from './records/activity';

export interface ActivityWindow {
  /** In seconds; 0 for an activity that doesn't repeat, whose period comes from the server. */
  beginTime: number;
  endTime: number;
}

const { RECEIVE_AWARD, NOT_FINISHED, RECEIVED } = ACTIVITY_AWARD_RECEIVE_STATUS;

/** For each type of reset, the day, week, month or quarter that contains a given time. */
const WINDOWS: Partial<Record<number, (now: number) => ActivityWindow>> = {
  [ACTIVITY_RESET_TYPE.DAILY]: (now) => ({
    beginTime: TimeUtil.systemZeroTime(0, now),
    endTime: TimeUtil.systemZeroTime(1, now),
  }),
  [ACTIVITY_RESET_TYPE.WEEKLY]: (now) => {
    const monday = TimeUtil.getWeeklyMondayTimestamp(now);
    return { beginTime: monday, endTime: TimeUtil.systemTime(7, monday) };
  },
  [ACTIVITY_RESET_TYPE.MONTH]: (now) => ({
    beginTime: TimeUtil.getMonthFirstTime(now),
    endTime: TimeUtil.getMonthEndTime(now),
  }),
  [ACTIVITY_RESET_TYPE.QUARTER]: (now) => ({
    beginTime: TimeUtil.getSeasonFirstTime(now),
    endTime: TimeUtil.getSeasonLastTime(now),
  }),
};

/**
 * Tables of activities and their award steps, sea-god maps, four-player battles, war orders, draws and group purchases.
 */
export class AnalysesActivityConfig {
  distActivityInfos: Record<number, ActivityInfo> = {};
  distSeaGodRules: Record<number, SeaGodRule> = {};
  /** By weekday, from Monday 1 to Sunday 7. */
  distFourPassBattleInfos: Record<number, FourPassBattleInfo> = {};
  distWarOrderInfos: Record<number, WarOrderInfo> = {};
  distTreasureActivityInfos: Record<number, TreasureActivityInfo> = {};
  distFullGroupBuyActivityInfos: Record<number, FullGroupBuyActivityInfo> = {};

  readonly replaceAwardDesc = replaceAwardDesc;
  readonly dealActivityAwardDesc = dealActivityAwardDesc;
  readonly dealAwardDesc = dealAwardDesc;
  readonly dealWarOrderAwardDesc = dealWarOrderAwardDesc;

  initActivityConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.activity, fileName, table);
    if (fileName.includes(CONFIG_TABLES.activity.distActivityInfos)) this.markAwards();
  }

  getActivityInfos(): Record<number, ActivityInfo> {
    return this.distActivityInfos;
  }

  getActivityInfoById(uniqueId: number): ActivityInfo | undefined {
    return this.distActivityInfos[uniqueId];
  }

  getActivityInfoByActivityIndex(activityId: number, activityIndex: number): ActivityInfo | null {
    return this.getActivityInfoByActivityId(activityId).find((info) => info.activityIndex === activityIndex) ?? null;
  }

  getActivityInfoByActivityId(activityId: number): ActivityInfo[] {
    return Object.values(this.distActivityInfos).filter((info) => info.activityId === activityId);
  }

  getActivityInfoByAwardIndex(uniqueId: number, awardIndex: number): ActivityAwardInfo | null {
    const awards = this.distActivityInfos[uniqueId]?.arrActivityAwardInfoList;
    return awards?.find((award) => award.awardIndex === awardIndex) ?? null;
  }

  /** Spare: the first activity that gives the prop as an award. Negative counts are prices, not awards. */
  getActivityPropFrom(propID: string): ActivityInfo | null {
    const gives = ({ arrAwardPropInfoList }: ActivityAwardInfo) =>
      arrAwardPropInfoList.some((prop) => prop.propID === propID && !(prop.propCount < 0));
    return Object.values(this.distActivityInfos).find((info) => info.arrActivityAwardInfoList.some(gives)) ?? null;
  }

  getSeaGodRuleById(mapId: number): SeaGodRule | undefined {
    return this.distSeaGodRules[mapId];
  }

  getFourPassBattleInfoByWeek(weekday: number): FourPassBattleInfo | undefined {
    return this.distFourPassBattleInfos[weekday];
  }

  getFourPassBattleInfoByMapId(mapId: number): FourPassBattleInfo | null {
    return Object.values(this.distFourPassBattleInfos).find((info) => info.mapId === mapId) ?? null;
  }

  getWarOrderInfoByUid(uniqueId: number): WarOrderInfo | undefined {
    return this.distWarOrderInfos[uniqueId];
  }

  getWarOrderAwardByIndex(uniqueId: number, awardIndex: number): WarOrderAwardInfo | null {
    const awards = this.distWarOrderInfos[uniqueId]?.arrWarOrderAwardInfoList;
    return awards?.find((award) => award.awardIndex === awardIndex) ?? null;
  }

  getTreasureActivityInfoByUid(uniqueId: number): TreasureActivityInfo | undefined {
    return this.distTreasureActivityInfos[uniqueId];
  }

  getTreasureAwardPropFrom(propID: string): TreasureAwardInfo | null {
    const awards = Object.values(this.distTreasureActivityInfos).flatMap((info) => info.arrTreasureAwardInfoList);
    return awards.find((award) => award.propID === propID) ?? null;
  }

  getFullGroupBuyActivityInfoByUid(uniqueId: number): FullGroupBuyActivityInfo | undefined {
    return this.distFullGroupBuyActivityInfos[uniqueId];
  }

  /** The current period of a repeating activity. `now` is the server's time in seconds. */
  getActivityTime(info: Pick<ActivityInfo, 'activityResetType'> | null | undefined, now: number): ActivityWindow {
    return WINDOWS[info?.activityResetType ?? 0]?.(now) ?? { beginTime: 0, endTime: TimeUtil.systemTime(1, now) };
  }

  /** Whether a war-order step has an award to claim. The paid award only counts after the player has bought it. */
  checkWarOrderAwardStatus(
    progress: Pick<WarOrderAwardData, 'value' | 'freeAwardStatus' | 'awardStatus' | 'rechargeValue'>,
    step: Pick<WarOrderAwardInfo, 'verifyAwardValues' | 'rechargeValue'>,
  ): ACTIVITY_AWARD_RECEIVE_STATUS {
    const { VITALITY, EXP, UPGRADE_COUNT } = WAR_ORDER_AWARD_VERIFY_TYPE;
    const needed = [VITALITY, EXP, UPGRADE_COUNT].map((type) => step.verifyAwardValues[type] ?? 0);
    if (needed.some((value) => value > 0 && progress.value < value)) return NOT_FINISHED;
    if (progress.freeAwardStatus !== RECEIVED) return RECEIVE_AWARD;
    return this.isStepBought(progress, step) && progress.awardStatus !== RECEIVED ? RECEIVE_AWARD : RECEIVED;
  }

  /** Who has paid an earlier price keeps what he has bought when the operator changes it. */
  isStepBought(
    progress: Pick<WarOrderAwardData, 'rechargeValue'>,
    step: Pick<WarOrderAwardInfo, 'rechargeValue'>,
  ): boolean {
    return progress.rechargeValue > 0 || progress.rechargeValue === step.rechargeValue;
  }

  /** Copies the activity's ids into its award steps, which are checked on their own. */
  private markAwards(): void {
    for (const { arrActivityAwardInfoList, ...activity } of Object.values(this.distActivityInfos)) {
      const { uniqueId, awardDesc, activityId, activityIndex } = activity;
      for (const step of arrActivityAwardInfoList)
        Object.assign(step, { uniqueId, awardDesc, activityId, activityIndex });
    }
  }
}

export const analysesActivityConfig = new AnalysesActivityConfig();
