import { type ActivityWindow, analysesActivityConfig } from '../config/analysesActivityConfig';
import { analysesAwardConfig } from '../config/analysesAwardConfig';
import { analysesCardConfig } from '../config/analysesCardConfig';
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import { analysesConfig } from '../config/analysesConfig';
import { analysesCookeryConfig } from '../config/analysesCookeryConfig';
import { analysesPropConfig } from '../config/analysesPropConfig';
import { analysesRoleConfig } from '../config/analysesRoleConfig';
import { analysesTaskConfig } from '../config/analysesTaskConfig';
import { stepsOf } from '../config/fusionGrowth';
import type { ActivityAwardInfo, ActivityInfo, WarOrderAwardInfo } from '../config/records/activity';
import type { AwardVerifyInfo } from '../config/records/award';
import type { TrainInfo } from '../config/records/card';
import type { AwardPropInfo } from '../config/records/prop';
import type { MenuLabelInfo } from '../config/records/scene';
import { MathUtil } from '../core/mathUtil';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { DAY, monthDayOf } from '../core/timeUtil';
import {
  ACTIVITY_AWARD_RECEIVE_STATUS,
  ACTIVITY_AWARD_VERIFY_TYPE,
  ACTIVITY_ID,
  ACTIVITY_TAB_TYPE,
  ACTIVITY_VERIFY_TYPE,
  AWARD_STATUS,
  AWARD_TYPE,
  AWARD_VERIFY_TYPE,
  CARD_COOKERY_MAX_LEVEL,
  DIST_GUILD_BUILDING_NAME,
  DIST_MONTH_CARD_LEVEL,
  GIFT_OPERATOR,
  GODDESS_MAX_ACTIVITY_INDEX,
  MAP_TYPE,
  PROP_SUBTYPE,
  PROP_TYPE,
  ROLE_BASE_ID,
  TASK_STATUS,
  TASK_TYPE,
} from '../define';
import {
  ACTIVITY_INDEX,
  BAG_MENU_INDEX,
  COMPOSE_TYPE,
  GODDESS_TAB,
  GUILD_MENU_INDEX,
  MONTH_CARD_TAB,
  RECALL,
  TRAIN_MENU_INDEX,
} from '../define/client';
import type { CardData, GameActivityData } from '../protocols/records';
import { accountServerData } from './accountServerData';
import { summedTime } from './activityEntries';
import { activityServerData } from './activityServerData';
import { serverPeriod } from './billTimes';
import { canRaiseCardLevel } from './cardLevels';
import { cardServerData } from './cardServerData';
import { gameServerData } from './gameServerData';
import { guildTaskLevel } from './guildLevels';
import { guildServerData } from './guildServerData';
import { isListedToday } from './hubActivities';
import { ownedCount } from './ownedCount';
import { heldProps } from './propServerData';
import { roleServerData, roleValue, vipLevel } from './roleServerData';
import { taskServerData } from './taskServerData';
import { isFinalReady, warOrders } from './warOrders';

// Each `…Dots` function returns the places of one screen that need a red dot. Missing data count as "nothing to do".

/** How long after a role was created its login awards give red dots. Their button stays a day longer. */
const LOGIN_DOTS_SECONDS = 10 * DAY;
const DAILY_PRIVILEGES = 3;

const COLLECTIONS = [
  AWARD_TYPE.TOTAL_COLLECT,
  AWARD_TYPE.CARD_COLLECT,
  AWARD_TYPE.ENEMY_COLLECT,
  AWARD_TYPE.EQUIP_COLLECT,
  AWARD_TYPE.GEM_COLLECT,
  AWARD_TYPE.STORY_COLLECT,
  AWARD_TYPE.ATTR_COLLECT,
];

export const GUILD_BUILDINGS = Object.keys(DIST_GUILD_BUILDING_NAME).map(Number);

/** Tabs of the activity screen where nothing can be claimed. */
const QUIET_TABS: number[] = [
  ACTIVITY_TAB_TYPE.NOTICE,
  ACTIVITY_TAB_TYPE.ACTIVITY_EXCHANGE,
  ACTIVITY_TAB_TYPE.GAME_EXCHANGE,
  ACTIVITY_TAB_TYPE.CDK_EXCHANGE,
  ACTIVITY_TAB_TYPE.MAINTENANCE,
];

/** Rankings of new servers that also give an award for reaching an amount in one day. */
const OPEN_RANKS = [
  {
    activityId: ACTIVITY_ID.OPEN_DAILY_VITALITY,
    verifyKey: ACTIVITY_AWARD_VERIFY_TYPE.DAILY_COST_VITALITY,
    baseId: ROLE_BASE_ID.DAILY_COST_VITALITY,
  },
  {
    activityId: ACTIVITY_ID.OPEN_DAILY_LEVEL_EXP,
    verifyKey: ACTIVITY_AWARD_VERIFY_TYPE.DAILY_LEVEL_EXP,
    baseId: ROLE_BASE_ID.DAILY_LEVEL_EXP,
  },
];

const NO_WINDOW: ActivityWindow = { beginTime: 0, endTime: 0 };

const isClaimable = (status: ACTIVITY_AWARD_RECEIVE_STATUS) => status === ACTIVITY_AWARD_RECEIVE_STATUS.RECEIVE_AWARD;
const labels = (formKey: string): MenuLabelInfo[] => analysesConfig.getFormMenuLabelByType(formKey) ?? [];
const holds = (propID: string, count = Number.NaN) => ownedCount(propID) >= count;
const holdsAll = ({ propID, propCount }: AwardPropInfo) => holds(propID, propCount);
const vipInfo = () => analysesRoleConfig.getRoleVipInfoByExp(roleValue(ROLE_BASE_ID.VIP));

/** An award that has a price is an offer, and gives no red dot. */
const isGift = ({ verifyAwardValues: values }: ActivityAwardInfo) => !values[ACTIVITY_AWARD_VERIFY_TYPE.COST_TYPE];

const hasClaimableAward = (activity: ActivityInfo | null | undefined, window = NO_WINDOW) =>
  activity?.arrActivityAwardInfoList.some((award) => {
    const { beginTime, endTime } = summedTime(award, window);
    const status = activityServerData.checkActivityAwardReceiveStatus(award, null, beginTime, endTime);
    return isGift(award) && isClaimable(status);
  }) ?? false;

/** Whether the amount reaches a step of this award that is not taken yet. */
export function hasOpenStep(awardType: AWARD_TYPE, amount: () => number): boolean {
  const steps = analysesAwardConfig.getAwardInfoByType(awardType)?.arrAwardVerifyInfoList ?? [];
  if (steps.length === 0) return false;
  const reached = amount();
  const target = (step: AwardVerifyInfo) => Object.values(step.verifyAwardValues).at(-1) ?? Number.NaN;
  return steps.some(
    (step) => reached >= target(step) && !activityServerData.checkIsGetAward(awardType, step.awardIndex),
  );
}

const hasFinishedTask = (taskType: TASK_TYPE, guildLevel = 0) =>
  analysesTaskConfig
    .getAcceptTaskAwardByType(taskType, roleServerData.getRoleBaseValues(), guildLevel)
    .some(({ taskId }) => taskServerData.checkTaskAwardStatus(taskId) === TASK_STATUS.COMPLETE);

/**
 * A dot for gift bags that can be opened. Bags with only one content are shown as that content, and don't count, unless
 * they should have opened by themselves: their content is still missing then.
 */
export function bagDots(): number[] {
  const isGift = ({ propsId }: { propsId: number }) => {
    const propID = MathUtil.dec2hex(propsId);
    const info = analysesPropConfig.getPropInfoByID(propID);
    const isGiftBag = info?.propType === PROP_TYPE.PROP && info.subType === PROP_SUBTYPE.GIFT_BAG;
    const gift = analysesPropConfig.getGiftInfoByID(propID);
    return isGiftBag && (gift?.arrGiftContentList.length !== 1 || gift.operator === GIFT_OPERATOR.AUTO_OPEN);
  };
  return heldProps().some(isGift) ? [BAG_MENU_INDEX.PROP] : [];
}

export function collectDots(): number[] {
  return COLLECTIONS.filter((type) => hasOpenStep(type, () => activityServerData.getCollectDataByType(type).length));
}

/** A dot for a free training round or a skill book. */
export function trainDots(): number[] {
  const used = activityServerData.getDailyUpdateData()?.trainingGrowCount ?? Number.NaN;
  const isFree = (vipInfo()?.dailyTrainAutoCount ?? 0) > used;
  const hasBook = (info: TrainInfo) => info.arrSkillBookList.some(({ propID }) => holds(propID, 1));
  const pupils = Object.values(analysesCardConfig.getTrainInfos()).flat();
  return isFree || pupils.some(hasBook) ? [TRAIN_MENU_INDEX.SKILL] : [];
}

/** A dot for each type that has a dish whose next level the player can pay for. */
export function cookeryDots(): number[] {
  return Object.values(analysesCookeryConfig.getCookeryInfos()).flatMap(({ cookeryID, cookeryType }) => {
    const level = gameServerData.getCookeryLevelById(MathUtil.hex2int(cookeryID));
    if (level === undefined || level === CARD_COOKERY_MAX_LEVEL) return [];
    const material = analysesCookeryConfig.getCookeryUpgradeMatByLevel(cookeryID, level + 1);
    return material && holdsAll(material) ? cookeryType : [];
  });
}

export interface ChapterStars {
  /** The player's stars, by map type, then by chapter. */
  distChapterTypeStarCounts: Record<number, Record<number, number>>;
  /** By map type, then by chapter: true if all star awards are taken, so that the chapter can be skipped. */
  distStarAwardStatus: Record<number, Record<number, boolean>>;
}

export function starAwardDots({ distChapterTypeStarCounts, distStarAwardStatus }: ChapterStars): number[] {
  const chapters = analysesChapterConfig.getChapterInfoByType(MAP_TYPE.BASE);
  const dots = new Set<number>();
  for (const [type, doneChapters] of Object.entries(distStarAwardStatus)) {
    const mapType = Number(type);
    const starCounts = distChapterTypeStarCounts[mapType];
    if (!starCounts) continue;
    for (const { chapterId } of chapters) {
      if (doneChapters[chapterId]) continue;
      const awards = analysesAwardConfig.getStarAwardInfoListById(mapType, chapterId);
      const open = awards.filter(
        (award) => !activityServerData.checkAcceptStarAward(award.mapType, award.chapterId, award.awardIndex),
      );
      if (open.some((award) => award.maxCount <= (starCounts[chapterId] ?? 0))) dots.add(mapType);
      if (awards.length > 0 && open.length === 0) doneChapters[chapterId] = true;
    }
  }
  return [...dots];
}

export function loginAwardDots(): number[] {
  const role = roleServerData.getRoleData();
  const days = activityServerData.getDailyUpdateData()?.loginDays;
  if (!role || days === undefined || role.buildTime + LOGIN_DOTS_SECONDS < systemTimeMgr.systemTime) return [];
  const activities = analysesActivityConfig.getActivityInfoByActivityId(ACTIVITY_ID.OPEN_LOGIN);
  const ahead = activities.findIndex((info) => (info.verifyActivityValues[ACTIVITY_VERIFY_TYPE.START_DAY] ?? 0) > days);
  const begun = ahead < 0 ? activities : activities.slice(0, ahead);
  return begun.flatMap((activity, i) => (hasClaimableAward(activity) ? i : []));
}

/** Whether an entry of the activity hub has something to claim now. */
export function hasActivityAward(open: GameActivityData): boolean {
  const now = systemTimeMgr.systemTime;
  const activity = analysesActivityConfig.getActivityInfoById(open.uniqueId);
  if (!activity || activity.activityId === ACTIVITY_ID.EXCHANGE) return false;
  if (!isListedToday(open) || now < open.beginTime || now > open.endTime) return false;
  const window = serverPeriod(activity);
  return hasClaimableAward(activity, window.beginTime && window.endTime ? window : open);
}

/** Whether an activity that has its own screen has something to claim now. */
export function isActivityReady(activityId: ACTIVITY_ID, activityIndex: number): boolean {
  const open = activityServerData.getGameActivityDataByActivityIndex(activityId, activityIndex);
  return open !== undefined && hasActivityAward(open);
}

export function activityDots(): number[] {
  const tabs = labels('activity').map((label) => label.menuIndex);
  return tabs.filter(
    (tab) => !QUIET_TABS.includes(tab) && activityServerData.getGameActivityDataListByType(tab).some(hasActivityAward),
  );
}

/** The first offer is no longer sold, but players who have bought it still get its award on each day. */
export function firstRechargeDots(): number[] {
  const offer = (index: number) =>
    analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.FIRST_RECHARGE_RMB, index);
  const isSecondOpen = roleValue(ROLE_BASE_ID.FIRST_RECHARGE_RMB_STATUS) === 0;
  return hasClaimableAward(offer(1)) || (isSecondOpen && hasClaimableAward(offer(2))) ? [0] : [];
}

/** The table `label` says what the awards of each tab depend on: a purchase of the day, or the total recharge. */
export function dailyRechargeDots(): number[] {
  const { DAILY_PAY_RMB, TOTAL_RECHARGE } = ACTIVITY_AWARD_VERIFY_TYPE;
  const activity = analysesActivityConfig.getActivityInfoByActivityIndex(
    ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
    ACTIVITY_INDEX.DAILY_FIRST_RECHARGE_RMB.ALL_PLAYERS,
  );
  if (!activity) return [];
  const { beginTime, endTime } = serverPeriod(activity);
  const hasDot = ({ distMenuVerifyType = {} }: MenuLabelInfo) =>
    activity.arrActivityAwardInfoList.some((award) => {
      const { [DAILY_PAY_RMB]: payment, [TOTAL_RECHARGE]: total } = award.verifyAwardValues;
      const isPurchase = Boolean(distMenuVerifyType[DAILY_PAY_RMB]) && payment !== undefined;
      const isTotal = Boolean(distMenuVerifyType[TOTAL_RECHARGE]) && total === distMenuVerifyType[TOTAL_RECHARGE];
      return (
        (isPurchase &&
          isClaimable(activityServerData.checkDailyRechargeAwardReceiveStatus(award, beginTime, endTime))) ||
        (isTotal && isClaimable(activityServerData.checkActivityAwardReceiveStatus(award, null, beginTime, endTime)))
      );
    });
  return labels('daily_recharge')
    .filter(hasDot)
    .map((label) => label.menuIndex);
}

/** Dots for the activities of new servers, without the rankings: see `openRankAwardDots`. */
export function openActivityDots(): number[] {
  if (!accountServerData.getCurrentGroup()) return [];
  const day = accountServerData.getOpenGroupDay();
  const tabs = labels('openGroup').map((label) => label.menuIndex);
  return tabs.filter((activityId) => {
    const running = activityServerData.getOpenGroupActivityDataById(activityId, day);
    const activity = running && analysesActivityConfig.getActivityInfoById(running.uniqueId);
    return activity && hasClaimableAward(activity, accountServerData.getOpenGroupWindow(running));
  });
}

export function goddessDots(): number[] {
  for (let index = 0; index < GODDESS_MAX_ACTIVITY_INDEX; index++) {
    const activity = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.GODDESS, index);
    for (const award of activity?.arrActivityAwardInfoList ?? []) {
      const mapId = award.verifyAwardValues[ACTIVITY_AWARD_VERIFY_TYPE.MAP_ID];
      const map = mapId ? analysesChapterConfig.getMapInfoById(mapId) : null;
      if (isClaimable(activityServerData.checkActivityAwardReceiveStatus(award, map))) return [GODDESS_TAB.RUINS];
    }
  }
  return [];
}

/** A dot for today's award, for a missed one that can still be taken, or for a step of the total recharge. */
export function vipDots(): number[] {
  const level = vipLevel();
  const makeUps =
    (analysesRoleConfig.getVipInfoByLevel(level)?.monthLostAwardTimes ?? 0) -
    roleValue(ROLE_BASE_ID.MONTH_LOST_AWARD_COUNT);
  const monthDay = monthDayOf(systemTimeMgr.systemTime);
  const hasMissed =
    makeUps > 0 && roleValue(ROLE_BASE_ID.MONTH_AWARD_COUNT) + 1 < monthDay && monthDay - makeUps - 1 > 0;
  const hasDot =
    roleValue(ROLE_BASE_ID.DAILY_VIP_AWARD_STATUS) <= 0 ||
    hasMissed ||
    hasOpenStep(AWARD_TYPE.TOTAL_RECHARGE, () => roleValue(ROLE_BASE_ID.RECHARGE_POINT));
  return hasDot ? [level] : [];
}

/** Dots by task type. The awards for active points have the type NONE. */
export function taskDots(): number[] {
  const hasPoints =
    hasOpenStep(AWARD_TYPE.DAILY_ACTIVE, () => roleValue(ROLE_BASE_ID.TASK_ACTIVE_VALUE)) ||
    hasOpenStep(AWARD_TYPE.WEEKLY_ACTIVE, () => roleValue(ROLE_BASE_ID.WEEKLY_ACTIVE_VALUE));
  const types = [TASK_TYPE.ACTIVE, TASK_TYPE.DEVELOP, TASK_TYPE.WEEKLY].filter((type) => hasFinishedTask(type));
  return hasPoints ? [...types, TASK_TYPE.NONE] : types;
}

export function fusionTaskDots(): number[] {
  return [TASK_TYPE.FUSION_ACTIVITY, TASK_TYPE.FUSION_DAILY].filter((type) => hasFinishedTask(type));
}

export function achieveDots(): number[] {
  const isDone = (taskId: number) =>
    analysesTaskConfig.getTaskInfoById(taskId) !== null && taskServerData.getTaskDataById(taskId)?.complete === 1;
  const hasDot = ({ menuIndex, arrSubMenuLabelList = [] }: MenuLabelInfo) =>
    arrSubMenuLabelList.some(({ subMenuIndex }) => {
      const achievement = analysesTaskConfig.getAchieveTaskInfoByLevel(menuIndex, subMenuIndex);
      const isOpen = achievement && roleServerData.checkAchieveStatus(achievement.achieveId) === TASK_STATUS.ACCEPT;
      return isOpen && achievement.arrTaskIds.every(isDone);
    });
  return labels('achieve')
    .filter(hasDot)
    .map((label) => label.menuIndex);
}

export function hasGuildRechargeAward(activityId: ACTIVITY_ID): boolean {
  const [open] = activityServerData.getGameActivityDataByActivityId(activityId);
  const activity = open && analysesActivityConfig.getActivityInfoById(open.uniqueId);
  return hasClaimableAward(activity, serverPeriod(activity));
}

export function hasFinishedGuildTask(): boolean {
  return hasFinishedTask(TASK_TYPE.GUILD_WEEKLY_TASK, guildTaskLevel());
}

/** Whether there is an award for what the guild or the player has given to this building. */
export function hasBuildingAward(buildingId: number): boolean {
  const open = activityServerData.getGameActivityDataByActivityIndex(ACTIVITY_ID.GUILD_BUILD, buildingId);
  return hasClaimableAward(open && analysesActivityConfig.getActivityInfoById(open.uniqueId));
}

export function guildDots(): number[] {
  if (!guildServerData.getGuildData()) return [];
  const hasWelfare = [ACTIVITY_ID.GUILD_TOTAL_RECHARGE, ACTIVITY_ID.GUILD_ROLE_RECHARGE].some(hasGuildRechargeAward);
  return [
    ...(hasWelfare ? [GUILD_MENU_INDEX.GUILD_WELFARE] : []),
    ...(hasFinishedGuildTask() ? [GUILD_MENU_INDEX.GUILD_ACTIVITY] : []),
    ...(GUILD_BUILDINGS.some(hasBuildingAward) ? [GUILD_MENU_INDEX.GUILD_BUILDING] : []),
  ];
}

/** A dot for a month card that was bought but not started, or for the daily award of a valid one. */
export function shopDots(): number[] {
  const activity = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.MONTH_CARD_RMB, 1);
  if (!activity) return [];
  const hasCard = activity.arrActivityAwardInfoList.some((award) => {
    if (!award.uniqueId) return false;
    const { beginTime, endTime } = serverPeriod(analysesActivityConfig.getActivityInfoById(award.uniqueId));
    return isClaimable(activityServerData.checkMonthCardAwardReceiveStatus(award, beginTime, endTime));
  });
  const isDailyAwardOpen = ({ awardIndex, verifyAwardValues }: AwardVerifyInfo) => {
    const card = DIST_MONTH_CARD_LEVEL[verifyAwardValues[AWARD_VERIFY_TYPE.MONTH_CARD_LEVEL] ?? 0];
    const isRunning = card && roleValue(card.baseId) >= systemTimeMgr.systemTime;
    return isRunning && !activityServerData.checkIsGetAward(AWARD_TYPE.MONTH_CARD, awardIndex);
  };
  const dailyAwards = analysesAwardConfig.getAwardInfoByType(AWARD_TYPE.MONTH_CARD)?.arrAwardVerifyInfoList;
  return hasCard || dailyAwards?.some(isDailyAwardOpen) ? [MONTH_CARD_TAB] : [];
}

export function privilegeDots(): number[] {
  return roleValue(ROLE_BASE_ID.DAILY_PRIVILEGE_COUNT) < DAILY_PRIVILEGES ? [0] : [];
}

export function warOrderDots(): number[] {
  return warOrders().flatMap(({ uniqueId }) => {
    const steps = analysesActivityConfig.getWarOrderInfoByUid(uniqueId)?.arrWarOrderAwardInfoList;
    const isStepClaimable = (step: WarOrderAwardInfo) => {
      const progress = activityServerData.getWarOrderAwardData(uniqueId, step.awardIndex);
      return progress && isClaimable(analysesActivityConfig.checkWarOrderAwardStatus(progress, step));
    };
    const isFinalWaiting = activityServerData.getWarOrderAwardDataListByUid(uniqueId).some(isFinalReady);
    return isFinalWaiting || steps?.some(isStepClaimable) ? uniqueId : [];
  });
}

export function rankAwardDots(): number[] {
  return roleServerData.getRankAwardDataList().some((award) => award.status === AWARD_STATUS.AWARD) ? [0] : [];
}

/** Dots for a free wish (0) and for ten free wishes at once (1). */
export function wishDots(): number[] {
  if ((vipInfo()?.dailyFreeWishCount ?? 0) <= roleValue(ROLE_BASE_ID.DAILY_FREE_WISH_COUNT)) return [];
  const freeTimes = [ROLE_BASE_ID.FREE_WISH_TIME, ROLE_BASE_ID.FREE_TEN_WISH_TIME];
  return freeTimes.flatMap((baseId, i) => (systemTimeMgr.systemTime > roleValue(baseId) ? i : []));
}

export function openRankAwardDots(): number[] {
  const day = accountServerData.getOpenGroupDay();
  return OPEN_RANKS.flatMap(({ activityId, verifyKey, baseId }) => {
    const running = activityServerData.getOpenGroupActivityDataById(activityId, day);
    const activity = running && analysesActivityConfig.getActivityInfoById(running.uniqueId);
    const award = activity?.arrActivityAwardInfoList.find((step) => (step.verifyAwardValues[verifyKey] ?? 0) > 0);
    if (!activity || !award) return [];
    const isReached = roleValue(baseId) >= award.verifyAwardValues[verifyKey]!;
    return isReached && !activityServerData.isTakenToday(award) ? activity.activityId : [];
  });
}

/**
 * The activities whose awards each tab of the recall event shows, and the one (`window`) whose time holds for them.
 * Some tabs are only for players who came back.
 */
const RECALL_TABS = [
  { tab: 0, window: RECALL.INVITES, activities: [RECALL.INVITES, RECALL.INVITEE_RECHARGE], isForReturning: false },
  { tab: 1, window: RECALL.OWN_RECHARGE, activities: [RECALL.OWN_RECHARGE], isForReturning: true },
  { tab: 2, window: RECALL.INVITES, activities: [RECALL.LOGIN_TASKS, RECALL.TEAM_TASKS], isForReturning: true },
  { tab: 3, window: RECALL.INVITES, activities: [RECALL.TEAM], isForReturning: false },
];

export function recallDots(): number[] {
  const isBack = activityServerData.recallRoleData !== null;
  return RECALL_TABS.flatMap(({ tab, window, activities, isForReturning }) => {
    const open = activityServerData.getGameActivityDataByActivityIndex(ACTIVITY_ID.RECALL_ROLE, window);
    const hasAward = (index: RECALL) =>
      hasClaimableAward(analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.RECALL_ROLE, index), open);
    return open && (isBack || !isForReturning) && activities.some(hasAward) ? tab : [];
  });
}

/** Whether the player has the props for the card's next step. Later steps don't count. */
export function canFusionCardGrow(card: CardData): boolean {
  const [step] = stepsOf(card);
  return step !== undefined && holds(step.propID, Math.max(1, step.propCount));
}

export const fusionDots = (): number[] => (cardServerData.getFusionCardDataList().some(canFusionCardGrow) ? [0] : []);

export function cardLevelDots(): number[] {
  const canRise = Object.values(analysesCardConfig.getCardLevelUpInfos()).some(canRaiseCardLevel);
  return canRise ? [COMPOSE_TYPE.CARD_LEVEL] : [];
}
