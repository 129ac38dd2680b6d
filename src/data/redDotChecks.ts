/*
 * Works out which menu entries, tabs or ids need a red dot, from the config tables and the
 * player's current server data. Nothing is kept between calls, except that `starAwardDots` writes
 * into the object its caller passes. Activity awards mostly go through `hasClaimableAward`, which
 * fits the award's times to a window and asks `activityServerData` for the status. Awards with
 * rising amounts go through `hasOpenStep`, and costs in props through `holds`. An empty array
 * means no dot, and several screens with a single place answer `[0]`.
 */
import { analysesActivityConfig } from '../config/analysesActivityConfig';
import { analysesAwardConfig } from '../config/analysesAwardConfig';
import { analysesCardConfig } from '../config/analysesCardConfig';
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import { analysesConfig } from '../config/analysesConfig';
import { analysesCookeryConfig } from '../config/analysesCookeryConfig';
import { analysesPropConfig } from '../config/analysesPropConfig';
import { analysesRoleConfig } from '../config/analysesRoleConfig';
import { analysesTaskConfig } from '../config/analysesTaskConfig';
import { stepsOf } from '../config/fusionGrowth';
import type { ActivityInfo } from '../config/records/activity';
import type { AwardVerifyInfo } from '../config/records/award';
import type { TrainInfo } from '../config/records/card';
import type { AwardPropInfo } from '../config/records/prop';
import type { MenuLabelInfo } from '../config/records/scene';
import type { TaskInfo } from '../config/records/task';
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
  DIST_MONTH_CARD_LEVEL,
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
  TRAIN_MENU_INDEX,
} from '../define/client';
import type { CardData, GameActivityData } from '../protocols/records';
import { accountServerData } from './accountServerData';
import { NO_WINDOW, periodOf, summedTime } from './activityEntries';
import { activityServerData } from './activityServerData';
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
import { claimableSteps, warOrders } from './warOrders';

// Each `…Dots` function returns the places of one screen that need a red dot. Missing data count as "nothing to do".

/** How long after a role was created its login awards give red dots. Their button stays a day longer. */
const LOGIN_DOTS_SECONDS = 10 * DAY;
/**
 * With 0, 1 or 2 privileges counted today there is a dot; from 3 on there is none.
 */
const DAILY_PRIVILEGES = 3;

/**
 * `collectDots` filters this list, so its order is also the order of the dots.
 */
const COLLECTIONS = [
  AWARD_TYPE.TOTAL_COLLECT,
  AWARD_TYPE.CARD_COLLECT,
  AWARD_TYPE.ENEMY_COLLECT,
  AWARD_TYPE.EQUIP_COLLECT,
  AWARD_TYPE.GEM_COLLECT,
  AWARD_TYPE.STORY_COLLECT,
  AWARD_TYPE.ATTR_COLLECT,
];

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

const isClaimable = (status: ACTIVITY_AWARD_RECEIVE_STATUS) => status === ACTIVITY_AWARD_RECEIVE_STATUS.RECEIVE_AWARD;
const labels = (formKey: string): MenuLabelInfo[] => analysesConfig.getFormMenuLabelByType(formKey) ?? [];
/**
 * A missing count becomes NaN, and no comparison with NaN is true. A cost that the tables leave
 * out therefore counts as not held, instead of as free.
 */
const holds = (propID: string, count = Number.NaN) => ownedCount(propID) >= count;
const holdsAll = ({ propID, propCount }: AwardPropInfo) => holds(propID, propCount);
const vipInfo = () => analysesRoleConfig.getRoleVipInfoByExp(roleValue(ROLE_BASE_ID.VIP));

/**
 * A missing activity has nothing to claim. The status check gets null for the map, so awards tied
 * to a map need their own call, as in `goddessDots`.
 */
const hasClaimableAward = (activity: ActivityInfo | null | undefined, window = NO_WINDOW) =>
  activity?.arrActivityAwardInfoList.some((award) => {
    const { beginTime, endTime } = summedTime(award, window);
    return isClaimable(activityServerData.checkActivityAwardReceiveStatus(award, null, beginTime, endTime));
  }) ?? false;

/** Whether the amount reaches a step of this award that is not taken yet. */
export function hasOpenStep(awardType: AWARD_TYPE, amount: () => number): boolean {
  // `amount` is a function so that it is worked out after the empty check, and just once for all
  // steps.
  const steps = analysesAwardConfig.getAwardInfoByType(awardType)?.arrAwardVerifyInfoList ?? [];
  if (steps.length === 0) return false;
  const reached = amount();
  // The target is the last of the step's values. Object.values lists integer keys in rising order,
  // whatever order they were written in. A step without values gets NaN and can't be reached.
  const target = (step: AwardVerifyInfo) => Object.values(step.verifyAwardValues).at(-1) ?? Number.NaN;
  // With an amount of 50 and targets of 30 (taken), 50 and 80, the second step decides: 50 >= 50
  // and it is not taken, so the result is true.
  return steps.some(
    (step) => reached >= target(step) && !activityServerData.checkIsGetAward(awardType, step.awardIndex),
  );
}

const isFinished = ({ taskId }: TaskInfo) => taskServerData.checkTaskAwardStatus(taskId) === TASK_STATUS.COMPLETE;
/**
 * The accepted tasks come as an object keyed by something other than position, hence
 * Object.values. One finished task is enough.
 */
const hasFinishedTask = (taskType: TASK_TYPE) =>
  Object.values(analysesTaskConfig.getAcceptTaskByType(taskType) ?? {}).some(isFinished);

/** A dot for gift bags that can be opened. Bags with only one content are shown as that content, and don't count. */
export function bagDots(): number[] {
  // Held props carry numeric ids, while the tables are keyed by hexadecimal text, so the id is
  // converted before both lookups. A gift bag with no gift row also passes, since undefined is not
  // 1.
  const isGift = ({ propsId }: { propsId: number }) => {
    const propID = MathUtil.dec2hex(propsId);
    const info = analysesPropConfig.getPropInfoByID(propID);
    const isGiftBag = info?.propType === PROP_TYPE.PROP && info.subType === PROP_SUBTYPE.GIFT_BAG;
    return isGiftBag && analysesPropConfig.getGiftInfoByID(propID)?.arrGiftContentList.length !== 1;
  };
  return heldProps().some(isGift) ? [BAG_MENU_INDEX.PROP] : [];
}

/**
 * The amount for a collection is the number of its entries, so it is compared with the step
 * targets as a count.
 */
export function collectDots(): number[] {
  return COLLECTIONS.filter((type) => hasOpenStep(type, () => activityServerData.getCollectDataByType(type).length));
}

/** A dot for a free training round or a skill book. */
export function trainDots(): number[] {
  // Until the daily data have arrived the used count is NaN, which makes `isFree` false and avoids
  // a dot that would vanish later.
  const used = activityServerData.getDailyUpdateData()?.trainingGrowCount ?? Number.NaN;
  const isFree = (vipInfo()?.dailyTrainAutoCount ?? 0) > used;
  // One held book from a pupil's list is enough; the count asked for is 1.
  const hasBook = (info: TrainInfo) => info.arrSkillBookList.some(({ propID }) => holds(propID, 1));
  const pupils = Object.values(analysesCardConfig.getTrainInfos()).flat();
  return isFree || pupils.some(hasBook) ? [TRAIN_MENU_INDEX.SKILL] : [];
}

/** A dot for the type of the first dish whose next level the player can pay for. */
export function cookeryDots(): number[] {
  // The search stops at the first match, so the result has one type at most, even if dishes of
  // other types could be raised too.
  const dish = Object.values(analysesCookeryConfig.getCookeryInfos()).find(({ cookeryID }) => {
    const level = gameServerData.getCookeryLevelById(MathUtil.hex2int(cookeryID));
    // A dish without a known level, or at the top level, is left out before the material lookup. A
    // dish at level 3 is checked against the material for level 4.
    if (level === undefined || level === CARD_COOKERY_MAX_LEVEL) return false;
    const material = analysesCookeryConfig.getCookeryUpgradeMatByLevel(cookeryID, level + 1);
    return material && holdsAll(material);
  });
  return dish ? [dish.cookeryType] : [];
}

export interface ChapterStars {
  /** The player's stars, by map type, then by chapter. */
  distChapterTypeStarCounts: Record<number, Record<number, number>>;
  /** By map type, then by chapter: true if all star awards are taken, so that the chapter can be skipped. */
  distStarAwardStatus: Record<number, Record<number, boolean>>;
}

/**
 * `distStarAwardStatus` is both input and cache: its keys decide which map types are looked at,
 * and finished chapters are marked in it. Pass the same object again to profit from the marks, and
 * reset them if the awards can be taken afresh.
 */
export function starAwardDots({ distChapterTypeStarCounts, distStarAwardStatus }: ChapterStars): number[] {
  // The chapter ids of the base maps serve for the other map types as well; the awards are then
  // looked up by map type and chapter.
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
      // With 20 stars and awards at 10 (taken), 20 and 30, the one at 20 gives the dot. The set
      // keeps a map type from being listed twice when several chapters have an open award.
      if (open.some((award) => award.maxCount <= (starCounts[chapterId] ?? 0))) dots.add(mapType);
      // A chapter without awards is not marked, so it is looked up again next time. Marking it on
      // an empty list would hide awards that turn up later.
      if (awards.length > 0 && open.length === 0) doneChapters[chapterId] = true;
    }
  }
  return [...dots];
}

export function loginAwardDots(): number[] {
  const role = roleServerData.getRoleData();
  const days = activityServerData.getDailyUpdateData()?.loginDays;
  // The limit is inclusive: a dot is still possible at exactly ten days after `buildTime`.
  if (!role || days === undefined || role.buildTime + LOGIN_DOTS_SECONDS < systemTimeMgr.systemTime) return [];
  const activities = analysesActivityConfig.getActivityInfoByActivityId(ACTIVITY_ID.OPEN_LOGIN);
  // This relies on the list being sorted by start day, because everything from the first later
  // entry on is cut off. With start days 1, 2, 3, 4 and 2 login days, `ahead` is 2 and the first
  // two entries stay. If no entry lies ahead, -1 keeps the whole list.
  const ahead = activities.findIndex((info) => (info.verifyActivityValues[ACTIVITY_VERIFY_TYPE.START_DAY] ?? 0) > days);
  const begun = ahead < 0 ? activities : activities.slice(0, ahead);
  // The dots are positions in the list, not activity ids. flatMap drops the empty arrays but keeps
  // position 0, which a filter on truth would lose.
  return begun.flatMap((activity, i) => (hasClaimableAward(activity) ? i : []));
}

/** Whether an entry of the activity hub has something to claim now. */
export function hasActivityAward(open: GameActivityData): boolean {
  const now = systemTimeMgr.systemTime;
  const activity = analysesActivityConfig.getActivityInfoById(open.uniqueId);
  if (!activity || activity.activityId === ACTIVITY_ID.EXCHANGE) return false;
  // Both ends of the period are inclusive, and an end time of 0 means that there is no end.
  if (!isListedToday(open) || now < open.beginTime || (open.endTime && now > open.endTime)) return false;
  // The period of this running entry is passed on, so award times are judged against it and not
  // against the table alone.
  return hasClaimableAward(activity, periodOf(activity, open));
}

export function activityDots(): number[] {
  const tabs = labels('activity').map((label) => label.menuIndex);
  return tabs.filter(
    (tab) => !QUIET_TABS.includes(tab) && activityServerData.getGameActivityDataListByType(tab).some(hasActivityAward),
  );
}

export function firstRechargeDots(): number[] {
  // A dot needs the status to be exactly 0; other values end the check before the table is read.
  if (roleValue(ROLE_BASE_ID.FIRST_RECHARGE_RMB_STATUS) !== 0) return [];
  const offer = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.FIRST_RECHARGE_RMB, 2);
  return hasClaimableAward(offer) ? [0] : [];
}

/** The table `label` says what the awards of each tab depend on: a purchase of the day, or the total recharge. */
export function dailyRechargeDots(): number[] {
  const { DAILY_PAY_RMB, TOTAL_RECHARGE } = ACTIVITY_AWARD_VERIFY_TYPE;
  const activity = analysesActivityConfig.getActivityInfoByActivityIndex(
    ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
    ACTIVITY_INDEX.DAILY_FIRST_RECHARGE_RMB.ALL_PLAYERS,
  );
  if (!activity) return [];
  const { beginTime, endTime } = periodOf(activity);
  // A tab has a dot if one award that belongs to it can be claimed. A label without
  // `distMenuVerifyType` gets an empty object, so no award belongs to it.
  const hasDot = ({ distMenuVerifyType = {} }: MenuLabelInfo) =>
    activity.arrActivityAwardInfoList.some((award) => {
      const { [DAILY_PAY_RMB]: payment, [TOTAL_RECHARGE]: total } = award.verifyAwardValues;
      // For purchases it is enough that the award names a payment. For the total recharge the
      // amounts must be equal: a tab labelled 100 takes awards for 100 and ignores those for 200.
      // The two kinds also use different status checks.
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
  // The menu index of these labels doubles as the activity id, so the returned tabs are activity
  // ids too.
  return tabs.filter((activityId) => {
    const running = activityServerData.getOpenGroupActivityDataById(activityId, day);
    const activity = running && analysesActivityConfig.getActivityInfoById(running.uniqueId);
    // The window comes from the server group's opening and the running entry, because these
    // activities run relative to that opening.
    return activity && hasClaimableAward(activity, accountServerData.getOpenGroupWindow(running));
  });
}

export function goddessDots(): number[] {
  for (let index = 0; index < GODDESS_MAX_ACTIVITY_INDEX; index++) {
    const activity = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.GODDESS, index);
    for (const award of activity?.arrActivityAwardInfoList ?? []) {
      const mapId = award.verifyAwardValues[ACTIVITY_AWARD_VERIFY_TYPE.MAP_ID];
      // An award without a map id is checked with null for the map.
      const map = mapId ? analysesChapterConfig.getMapInfoById(mapId) : null;
      // The first claimable award ends both loops, since the whole search can yield just this one
      // tab.
      if (isClaimable(activityServerData.checkActivityAwardReceiveStatus(award, map))) return [GODDESS_TAB.RUINS];
    }
  }
  return [];
}

/** A dot for today's award, for a missed one that can still be taken, or for a step of the total recharge. */
export function vipDots(): number[] {
  const level = vipLevel();
  // Make-ups left this month: those the VIP level grants less those already used. Without a table
  // row the grant is 0.
  const makeUps =
    (analysesRoleConfig.getVipInfoByLevel(level)?.monthLostAwardTimes ?? 0) -
    roleValue(ROLE_BASE_ID.MONTH_LOST_AWARD_COUNT);
  const monthDay = monthDayOf(systemTimeMgr.systemTime);
  // On day 10 with 5 awards taken and 2 make-ups left, 6 < 10 and 10 - 2 - 1 = 7 > 0, so there is
  // a dot. With 9 taken, 10 < 10 fails: being a single award behind the day does not count.
  const hasMissed =
    makeUps > 0 && roleValue(ROLE_BASE_ID.MONTH_AWARD_COUNT) + 1 < monthDay && monthDay - makeUps - 1 > 0;
  const hasDot =
    roleValue(ROLE_BASE_ID.DAILY_VIP_AWARD_STATUS) <= 0 ||
    hasMissed ||
    hasOpenStep(AWARD_TYPE.TOTAL_RECHARGE, () => roleValue(ROLE_BASE_ID.RECHARGE_POINT));
  // The dot is placed on the player's current VIP level, whichever of the three reasons caused it.
  return hasDot ? [level] : [];
}

export function taskDots(): number[] {
  // The task types themselves serve as the places of the dots, in this order.
  return [TASK_TYPE.ACTIVE, TASK_TYPE.DEVELOP, TASK_TYPE.WEEKLY].filter(hasFinishedTask);
}

export function fusionTaskDots(): number[] {
  return [TASK_TYPE.FUSION_ACTIVITY, TASK_TYPE.FUSION_DAILY].filter(hasFinishedTask);
}

export function achieveDots(): number[] {
  // A task counts as done if the table knows it and the server reports `complete` as 1. A task
  // without server data is not done.
  const isDone = (taskId: number) =>
    analysesTaskConfig.getTaskInfoById(taskId) !== null && taskServerData.getTaskDataById(taskId)?.complete === 1;
  const hasDot = ({ menuIndex, arrSubMenuLabelList = [] }: MenuLabelInfo) =>
    arrSubMenuLabelList.some(({ subMenuIndex }) => {
      const achievement = analysesTaskConfig.getAchieveTaskInfoByLevel(menuIndex, subMenuIndex);
      const isOpen = achievement && roleServerData.checkAchieveStatus(achievement.achieveId) === TASK_STATUS.ACCEPT;
      // The achievement must still be in the accepted state, so one whose state has moved on gives
      // no dot. `every` is true for an empty list, so an open achievement without tasks would
      // count as done.
      return isOpen && achievement.arrTaskIds.every(isDone);
    });
  return labels('achieve')
    .filter(hasDot)
    .map((label) => label.menuIndex);
}

export function hasGuildRechargeAward(activityId: ACTIVITY_ID): boolean {
  // Just the first running entry of this activity is looked at. If there is none, `activity` is
  // undefined and the result is false, but `periodOf` is still called and has to accept undefined.
  const [open] = activityServerData.getGameActivityDataByActivityId(activityId);
  const activity = open && analysesActivityConfig.getActivityInfoById(open.uniqueId);
  return hasClaimableAward(activity, periodOf(activity, open));
}

export function hasFinishedGuildTask(): boolean {
  // The accepted tasks depend on the role's base values and on the guild task level, so both are
  // read anew for each call.
  return analysesTaskConfig
    .getAcceptTaskAwardByType(TASK_TYPE.GUILD_WEEKLY_TASK, roleServerData.getRoleBaseValues(), guildTaskLevel())
    .some(isFinished);
}

export function guildDots(): number[] {
  // Outside a guild the checks below are skipped, whatever recharge or task data remain.
  if (!guildServerData.getGuildData()) return [];
  const hasWelfare = [ACTIVITY_ID.GUILD_TOTAL_RECHARGE, ACTIVITY_ID.GUILD_ROLE_RECHARGE].some(hasGuildRechargeAward);
  return [
    ...(hasWelfare ? [GUILD_MENU_INDEX.GUILD_WELFARE] : []),
    ...(hasFinishedGuildTask() ? [GUILD_MENU_INDEX.GUILD_ACTIVITY] : []),
  ];
}

/** A dot for a month card that was bought but not started, or for the daily award of a valid one. */
export function shopDots(): number[] {
  const activity = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.MONTH_CARD_RMB, 1);
  // Without this activity the daily awards are not checked either.
  if (!activity) return [];
  const hasCard = activity.arrActivityAwardInfoList.some((award) => {
    if (!award.uniqueId) return false;
    // The award's `uniqueId` points to an activity of its own, and it is that activity's period
    // that counts. Awards without one are passed over above.
    const { beginTime, endTime } = periodOf(analysesActivityConfig.getActivityInfoById(award.uniqueId));
    return isClaimable(activityServerData.checkMonthCardAwardReceiveStatus(award, beginTime, endTime));
  });
  const isDailyAwardOpen = ({ awardIndex, verifyAwardValues }: AwardVerifyInfo) => {
    const card = DIST_MONTH_CARD_LEVEL[verifyAwardValues[AWARD_VERIFY_TYPE.MONTH_CARD_LEVEL] ?? 0];
    // The role value under `card.baseId` is the time at which the card runs out, and that very
    // second still counts as valid. A level without an entry in the table gives no dot.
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
  // The dots are the unique ids of the orders, one per order, however many steps can be claimed.
  return warOrders().flatMap(({ uniqueId }) => (claimableSteps(uniqueId).length > 0 ? uniqueId : []));
}

export function rankAwardDots(): number[] {
  return roleServerData.getRankAwardDataList().some((award) => award.status === AWARD_STATUS.AWARD) ? [0] : [];
}

/** Dots for a free wish (0) and for ten free wishes at once (1). */
export function wishDots(): number[] {
  // The daily quota covers both kinds of wish: once it is used up, neither gets a dot, even if its
  // waiting time is over.
  if ((vipInfo()?.dailyFreeWishCount ?? 0) <= roleValue(ROLE_BASE_ID.DAILY_FREE_WISH_COUNT)) return [];
  const freeTimes = [ROLE_BASE_ID.FREE_WISH_TIME, ROLE_BASE_ID.FREE_TEN_WISH_TIME];
  // The role values are the times from which the next free wish is possible. The position in
  // `freeTimes` is the place of the dot, so the order of that list matters.
  return freeTimes.flatMap((baseId, i) => (systemTimeMgr.systemTime > roleValue(baseId) ? i : []));
}

export function openRankAwardDots(): number[] {
  const day = accountServerData.getOpenGroupDay();
  return OPEN_RANKS.flatMap(({ activityId, verifyKey, baseId }) => {
    const running = activityServerData.getOpenGroupActivityDataById(activityId, day);
    const activity = running && analysesActivityConfig.getActivityInfoById(running.uniqueId);
    // The first award that names a positive amount for this ranking is the one for the day; the
    // others are ignored.
    const award = activity?.arrActivityAwardInfoList.find((step) => (step.verifyAwardValues[verifyKey] ?? 0) > 0);
    if (!activity || !award) return [];
    const taken = activityServerData.getActivityAwardDataById(activityId, award.awardIndex)?.awardCount ?? 0;
    // The `||` turns a maximum of 0 into 1 as well as a missing one, so such an award can be taken
    // once. With a maximum of 1 and 1 taken, 1 < 1 fails and nothing is left.
    const isLeft = taken < (award.verifyAwardValues[ACTIVITY_AWARD_VERIFY_TYPE.MAX_COUNT] || 1);
    // The amount can't be undefined here, because the search above accepted just an award with a
    // value over 0.
    return isLeft && roleValue(baseId) >= award.verifyAwardValues[verifyKey]! ? activityId : [];
  });
}

/** Whether the player has the props for one of the steps by which the card grows. */
export const canFusionCardGrow = (card: CardData): boolean =>
  stepsOf(card).some(({ propID, propCount }) => holds(propID, Math.max(1, propCount)));

/**
 * One card that can grow gives the dot; which card it is can be found with `canFusionCardGrow`.
 */
export const fusionDots = (): number[] => (cardServerData.getFusionCardDataList().some(canFusionCardGrow) ? [0] : []);

/**
 * The table rows are tested until one can be raised, and the dot stands for the whole tab, not for
 * a card.
 */
export function cardLevelDots(): number[] {
  const canRise = Object.values(analysesCardConfig.getCardLevelUpInfos()).some(canRaiseCardLevel);
  return canRise ? [COMPOSE_TYPE.CARD_LEVEL] : [];
}
