import { analysesChapterConfig } from '../config/analysesChapterConfig';
import type { MapGridInfo, SingleEnemy } from '../config/records/chapter';
import type { PropFromInfo } from '../config/records/scene';
import { BaseTimer } from '../core/BaseTimer';
import { EventListener } from '../core/EventListener';
import type { Place } from '../core/formMgr';
import { arrLogList } from '../core/gameLog';
import { MAP_TYPE } from '../define';
import { FORM_EVENT, FormPath, GAME_DIMENSION, RED_DOT_TYPE } from '../define/client';
import { activityServerData } from './activityServerData';
import { type AwardRecord, formatAwardRecordData } from './awardRecord';
import { battleServerData } from './battleServerData';
import { sum } from './lists';
import * as find from './redDotChecks';

/** Functions that this file must not import. `src/startup/services.ts` sets them. */
export interface ClientServices {
  /** Leads the player to a screen: see `src/dialog/leadTo.ts`. */
  leadTo(...place: Place): Promise<boolean>;
  /** Leads the player to where he can get a prop: see `src/dialog/openPropFrom.ts`. */
  openPropFrom(source: PropFromInfo): Promise<void>;
  /** Loads the player's bills into `activityServerData`: see `LogicClient`. */
  getRechargeRecordListByTime(): Promise<unknown>;
}

type Dots = Record<number, RED_DOT_TYPE>;
/** A screen's path, the function that finds its red dots, and the screen's entry without any dot. */
type Row = [formPath: string, findDots: () => number[], empty?: Dots];

const CHECK_SECONDS = 3;
const noStarAwardTaken = () => ({ [MAP_TYPE.BASE]: {}, [MAP_TYPE.NIGHTMARE]: {}, [MAP_TYPE.HELL]: {} });

/** Data that many screens share, and the red dots, which show where the player has something to do. */
export class BaseData extends BaseTimer {
  services: ClientServices = {
    leadTo: async () => false,
    openPropFrom: async () => {},
    getRechargeRecordListByTime: async () => null,
  };

  /** The red dots by screen path, then by the place on the screen, such as a tab's number. */
  distRedDotDataList: Record<string, Dots> = {};
  /** The player's stars in each chapter, on all map types except elite. */
  distChapterStarCounts: Record<number, number> = {};
  distChapterTypeStarCounts: Record<number, Record<number, number>> = {};
  distStarAwardStatus: Record<number, Record<number, boolean>> = noStarAwardTaken();

  arrAwardRecordDataList: AwardRecord[] = [];
  /** What has dropped in the current battle. */
  arrBattleDropDataList: AwardRecord[] = [];
  readonly arrLogList = arrLogList;
  /** Whether the client loads changed tables from the hall server when it starts. */
  isUpdateConfig = true;
  DIMENSIONAL = GAME_DIMENSION.TWO;
  /** The server's time stamp of the last account login. */
  timestamps = 0;
  /** In the map editor, the cell with the model that was placed last. The next new entry suggests the same model. */
  mapGridInfoData: MapGridInfo | null = null;
  /** In the map editor, the enemy that was saved last. The next new entry starts with its values. */
  singleEnemy: SingleEnemy | null = null;

  /** Functions that update a screen's red dots, by the screen's path. `checkRedDot` calls them in this order. */
  private readonly checks = new Map<string, () => void>();
  private isLoadingBills = false;

  // All checks, in the order in which `checkRedDot` calls them. Screens use `dottedPlaces` instead.
  readonly checkBagRedDot = this.check([FormPath.BAG_FORM, find.bagDots]);
  readonly checkCollectRedDot = this.check([FormPath.COLLECT_FORM, find.collectDots]);
  readonly checkTrainRedDot = this.check([FormPath.TRAIN_SKILL_FORM, find.trainDots]);
  readonly checkCookeryRedDot = this.check([FormPath.COOKERY_FROM, find.cookeryDots]);
  readonly checkStarAwardRedDot = this.check([FormPath.STAR_AWARD_FORM, () => find.starAwardDots(this)]);
  readonly checkLoginAwardRedDot = this.check([FormPath.LOGIN_AWARD_FORM, find.loginAwardDots]);
  readonly checkActivityRedDot = this.check([FormPath.ACTIVITY_FORM, find.activityDots]);
  readonly checkFirstRechargeRedDot = this.check([FormPath.FIRST_RECHARGE_FROM, find.firstRechargeDots]);
  readonly checkDailyRechargeRedDot = this.check([FormPath.DAILY_RECHARGE_FROM, find.dailyRechargeDots]);
  readonly checkOpenActivityRedDot = this.check([FormPath.OPEN_GROUP_FORM, find.openActivityDots]);
  readonly checkGoddessRedDot = this.check([FormPath.GODDESS_FORM, find.goddessDots]);
  readonly checkVipRedDot = this.check([FormPath.VIP_FORM, find.vipDots]);
  readonly checkTaskRedDot = this.check(
    [FormPath.TASK_FORM, find.taskDots],
    [FormPath.FUSION_TASK_FORM, find.fusionTaskDots],
  );
  readonly checkAchieveDot = this.check([FormPath.ACHIEVE_FORM, find.achieveDots]);
  readonly checkGuildRedDot = this.check([FormPath.GUILD_FORM, find.guildDots]);
  readonly checkShopRedDot = this.check([FormPath.SHOP_FROM, find.shopDots]);
  readonly checkPrivilegeRedDot = this.check([FormPath.PRIVILEGE_FORM, find.privilegeDots]);
  readonly checkWarOrderRedDot = this.check([FormPath.WAR_ORDER_FORM, find.warOrderDots]);
  readonly checkRankAwardDataRedDot = this.check([FormPath.RANK_AWARD_DATA_FORM, find.rankAwardDots]);
  readonly checkWishCoinRedDot = this.check([FormPath.WISH_AWARD_FORM, find.wishDots]);
  readonly checkOpenRankAwardDataRedDot = this.check([FormPath.OPEN_GROUP_RANK_FORM, find.openRankAwardDots]);
  readonly checkFusionDot = this.check([FormPath.FUSION_MODEL_FORM, find.fusionDots, { 0: RED_DOT_TYPE.NONE }]);
  readonly checkCardLevelUpDot = this.check([FormPath.COMPOSE_FORM, find.cardLevelDots]);

  /** Clears the player's data, and stops the timer until the next player enters the town. */
  resetPlayer(): void {
    this.stopTimer();
    this.distRedDotDataList = {};
    this.distChapterStarCounts = {};
    this.distChapterTypeStarCounts = {};
    this.distStarAwardStatus = noStarAwardTaken();
    this.arrAwardRecordDataList = [];
    this.arrBattleDropDataList = [];
  }

  logout(): void {
    this.resetPlayer();
    this.timestamps = 0;
  }

  startCheckTimer(): void {
    this.startTimer(null, CHECK_SECONDS);
  }

  override updateTimer(): Promise<void> {
    this.checkRedDot();
    return this.getRechargeRecordListByTime();
  }

  checkRedDot(): void {
    for (const check of new Set(this.checks.values())) check();
    const { [FormPath.FUSION_MODEL_FORM]: models, [FormPath.FUSION_TASK_FORM]: tasks } = this.distRedDotDataList;
    const hasDot = [models, tasks].some((dots = {}) => Object.values(dots).includes(RED_DOT_TYPE.DOT));
    this.distRedDotDataList[FormPath.FUSION_FORM] = hasDot ? { 0: RED_DOT_TYPE.DOT } : {};
    EventListener.emit(FORM_EVENT.CHECK_RED_DOT_DATA);
  }

  /** Checks a screen, and returns the places that have a red dot now, such as the numbers of tabs. */
  dottedPlaces(formPath: string): number[] {
    const check = this.checks.get(formPath);
    if (!check) throw new Error(`No check in baseData.ts finds the red dots of ${formPath}.`);
    check();
    const dots = Object.entries(this.distRedDotDataList[formPath]!);
    return dots.flatMap(([place, dot]) => (dot === RED_DOT_TYPE.DOT ? Number(place) : []));
  }

  /** Counts the player's stars again, in all chapters that have maps of this type. */
  updateChapterStarCount(mapType: number = MAP_TYPE.BASE): void {
    this.distChapterStarCounts = {};
    this.distChapterTypeStarCounts = {};
    for (const { chapterId, distMapTypes } of analysesChapterConfig.getChapterInfoByType(mapType)) {
      this.distChapterStarCounts[chapterId] = 0;
      for (const [type, maps] of Object.entries(distMapTypes)) {
        if (Number(type) === MAP_TYPE.ELITE) continue;
        const stars = sum(maps.map(({ mapId }) => battleServerData.getMapStarById(mapId)));
        this.distChapterTypeStarCounts[Number(type)] ??= {};
        this.distChapterTypeStarCounts[Number(type)]![chapterId] = stars;
        this.distChapterStarCounts[chapterId] += stars;
      }
    }
  }

  /** Loads the bills if a payment that was started in this client still has none. */
  async getRechargeRecordListByTime(): Promise<void> {
    if (activityServerData.arrRechargeMaskDataList.length === 0 || this.isLoadingBills) return;
    this.isLoadingBills = true;
    try {
      await this.services.getRechargeRecordListByTime();
    } finally {
      this.isLoadingBills = false;
    }
    for (const { billTag } of activityServerData.getRechargeDataList()) activityServerData.deleteRechargeMask(billTag);
  }

  /** Opens the screen where a prop can be obtained. */
  openPropFrom(source: PropFromInfo): Promise<void> {
    return this.services.openPropFrom(source);
  }

  formatAwardRecordData(record: AwardRecord): string {
    return formatAwardRecordData(record);
  }

  /** Adds a check for these screens. If it fails, only these screens are left without dots. */
  private check(...rows: Row[]): () => void {
    const run = () => {
      for (const [formPath, findDots, empty] of rows) {
        const dots: Dots = { ...empty };
        this.distRedDotDataList[formPath] = dots;
        try {
          for (const place of findDots()) dots[place] = RED_DOT_TYPE.DOT;
        } catch (error) {
          console.error(formPath, error);
        }
      }
    };
    for (const [formPath] of rows) this.checks.set(formPath, run);
    return run;
  }
}

export const baseData = new BaseData();
