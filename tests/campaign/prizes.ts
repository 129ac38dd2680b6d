/** Takes everything that costs a player nothing, by the rules by which the client offers it to him. */
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { analysesAwardConfig } from '../../src/config/analysesAwardConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import { analysesTaskConfig } from '../../src/config/analysesTaskConfig';
import type { ActivityAwardInfo, ActivityInfo } from '../../src/config/records/activity';
import type { ChestInfo } from '../../src/config/records/prop';
import { MathUtil } from '../../src/core/mathUtil';
import { statusOf } from '../../src/data/activityEntries';
import { activityServerData } from '../../src/data/activityServerData';
import { guideData } from '../../src/data/guide';
import { heldCount } from '../../src/data/items';
import { heldProps } from '../../src/data/propServerData';
import { hasActivityAward } from '../../src/data/redDotChecks';
import { roleServerData, roleValue } from '../../src/data/roleServerData';
import { hasLoginAward } from '../../src/data/runningActivities';
import { taskServerData } from '../../src/data/taskServerData';
import {
  ACTIVITY_AWARD_RECEIVE_STATUS,
  ACTIVITY_ID,
  AWARD_TYPE,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  ROLE_BASE_ID,
  TASK_STATUS,
  TASK_TYPE,
} from '../../src/define';
import { FormPath } from '../../src/define/client';
import { startDayOf } from '../../src/form/award/LoginAwardListItem';
import { stateOf } from '../../src/form/award/StarAwardListItem';
import { CURRENCY_KEYS, keyNameOf } from '../../src/form/bag/opening';
import { fetchCollection } from '../../src/form/base/collection';
import { isTaken, type Milestone, milestonesOf } from '../../src/form/base/rows/MilestoneRow';
import { activeSteps, isStepClaimable } from '../../src/form/task/activePoints';
import { isClaimable, singleScriptOf, taskRows } from '../../src/form/task/tasks';
import { logicClient } from '../../src/net/LogicClient';
import type { CallResult } from '../../src/net/rpc/frames';
import type { Session } from '../play/Session';
import { act } from './act';

/**
 * The `code` is all that `act` needs to tell a success from a refusal.
 */
type Reply = Promise<CallResult<{ code: number }>>;
/**
 * A claim is a call not yet made. Calling the API at once would send all requests of a row
 * together, whereas `takePrizes` waits for each before it sends the next.
 */
type Claim = () => Reply;

const each = <T>(prizes: readonly T[], claim: (prize: T) => Reply): Claim[] => prizes.map((one) => () => claim(one));

const { RECEIVE_AWARD } = ACTIVITY_AWARD_RECEIVE_STATUS;
const TASKS = [TASK_TYPE.ACTIVE, TASK_TYPE.DEVELOP, TASK_TYPE.WEEKLY];
const COLLECTIONS = [
  ...[AWARD_TYPE.TOTAL_COLLECT, AWARD_TYPE.CARD_COLLECT, AWARD_TYPE.ENEMY_COLLECT, AWARD_TYPE.EQUIP_COLLECT],
  ...[AWARD_TYPE.GEM_COLLECT, AWARD_TYPE.STORY_COLLECT, AWARD_TYPE.ATTR_COLLECT],
];

/**
 * A status above 0 yields no claim, so the award isn't asked for a second time.
 */
const daily = (): Claim[] =>
  roleValue(ROLE_BASE_ID.DAILY_VIP_AWARD_STATUS) > 0 ? [] : [() => logicClient.ApiRequestGetDailyVipAward()];

/**
 * All finished tasks go into one request. With none finished there is no request at all, rather
 * than one with an empty list.
 */
function tasks(): Claim[] {
  const done = TASKS.flatMap(taskRows).filter((task) => singleScriptOf(task) && isClaimable(task));
  return done.length ? [() => logicClient.ApiRequestGetTaskAwardList(done.map(({ taskId }) => taskId))] : [];
}

/**
 * Shared by the activity points and the collections, whose steps are both claimed by award type
 * and index.
 */
const steps = (reached: readonly Pick<Milestone, 'awardType' | 'awardIndex'>[]): Claim[] =>
  each(reached, ({ awardType, awardIndex }) => logicClient.ApiRequestGetAward(awardType, awardIndex));

const activePoints = (): Claim[] => steps(activeSteps().filter(isStepClaimable));

function stars(): Claim[] {
  // The table is nested two levels deep, with lists of awards at the bottom; both levels are
  // flattened into one list.
  const chapters = Object.values(analysesAwardConfig.getStarAwardInfos()).flatMap((byChapter) =>
    Object.values(byChapter).flat(),
  );
  const claimable = chapters.filter((award) => stateOf(award) === 'ready');
  return each(claimable, ({ mapType, chapterId, awardIndex }) =>
    logicClient.ApiRequestGetStarAward(mapType, chapterId, awardIndex),
  );
}

/** The prizes of an activity that cost nothing. */
function gifts({ uniqueId }: Pick<ActivityInfo, 'uniqueId'>): Claim[] {
  const entries = analysesActivityConfig.getActivityInfoById(uniqueId)?.arrActivityAwardInfoList ?? [];
  // An entry is free if it has no cost type and every prop in it has a positive count. A single
  // count of zero or less rules out the whole entry.
  const isFree = ({ verifyAwardValues, arrAwardPropInfoList }: ActivityAwardInfo) =>
    !verifyAwardValues[KEY.COST_TYPE] && arrAwardPropInfoList.every(({ propCount }) => propCount > 0);
  // Being free isn't enough: the entry must also be ready to receive, which leaves out those
  // already taken or not yet reached.
  const claimable = entries.filter((one) => isFree(one) && statusOf(one) === RECEIVE_AWARD);
  return each(claimable, ({ awardIndex }) => logicClient.ApiReceiveGameActivityReward(uniqueId, awardIndex));
}

const activities = (): Claim[] => activityServerData.getGameActivityDataList().filter(hasActivityAward).flatMap(gifts);

function firstDays(): Claim[] {
  // Without daily data the day is 0. On login day 3, activities with start days up to 3 are looked
  // at, and `gifts` then picks what can be claimed in them.
  const day = activityServerData.getDailyUpdateData()?.loginDays ?? 0;
  const all = analysesActivityConfig.getActivityInfoByActivityId(ACTIVITY_ID.OPEN_LOGIN);
  return hasLoginAward() ? all.filter((info) => startDayOf(info) <= day).flatMap(gifts) : [];
}

function badges(): Claim[] {
  // A task without data counts as not done, so its badge waits.
  const isDone = (taskId: number) => taskServerData.getTaskDataById(taskId)?.complete === 1;
  const claimable = Object.values(analysesTaskConfig.distAchieveTaskInfos)
    .flat()
    .filter(({ achieveId }) => roleServerData.checkAchieveStatus(achieveId) === TASK_STATUS.ACCEPT)
    .filter(({ arrTaskIds }) => arrTaskIds.every(isDone));
  return each(claimable, ({ achieveId }) => logicClient.ApiRequestGetAchieveAward(achieveId));
}

const collections = (): Claim[] =>
  COLLECTIONS.flatMap((type) => {
    // With 12 things collected and goals of 5, 10 and 20, the first two milestones are claimed,
    // unless they are taken already.
    const count = activityServerData.getCollectDataByType(type).length;
    return steps(milestonesOf(type).filter((step) => step.goal <= count && !isTaken(step)));
  });

/** Opens gifts, and as many chests as the player has keys for. */
const bag = (): Claim[] =>
  heldProps().flatMap(({ propsId, propsCount }) => {
    // The tables want the hexadecimal ID, the calls the number.
    const propID = MathUtil.dec2hex(propsId);
    // A whole stack of gifts is opened with one call. The bare function is fine here, as `flatMap`
    // keeps a value that isn't an array.
    if (analysesPropConfig.getGiftInfoByID(propID)) return () => logicClient.ApiOpenGift(propsId, propsCount);
    // Anything that is neither gift nor chest has no chest info, gets 0 here and so yields no
    // claim.
    const count = Math.min(propsCount, keysFor(analysesPropConfig.getChestInfoByID(propID)));
    return count > 0 ? () => logicClient.ApiOpenChest(propsId, count) : [];
  });

/** How many chests of a kind the player can open. Chests whose key is a currency would cost him something: none. */
function keysFor(chest: ChestInfo | undefined): number {
  if (!chest || CURRENCY_KEYS.includes(MathUtil.hex2int(chest.keyPropsID ?? ''))) return 0;
  // No key name means that the chest opens without a key. Infinity then leaves the number of
  // chests held as the only limit.
  const isOpen = keyNameOf(chest) === null;
  // A chest may need several keys, and a remainder opens nothing: 7 keys at 2 for each chest open
  // 3, even if the player holds 5 chests.
  return isOpen ? Number.POSITIVE_INFINITY : Math.floor(heldCount(chest.keyPropsID ?? '') / chest.keyPropsCount);
}

/** Prizes, and the screen that has to be open for them. Taking one may make one of a later row available. */
const PLACES: [form: string, claims: () => Claim[]][] = [
  [FormPath.VIP_FORM, daily],
  [FormPath.TASK_FORM, tasks],
  [FormPath.TASK_FORM, activePoints],
  [FormPath.STAR_AWARD_FORM, stars],
  [FormPath.LOGIN_AWARD_FORM, firstDays],
  [FormPath.ACTIVITY_FORM, activities],
  [FormPath.ACHIEVE_FORM, badges],
  [FormPath.COLLECT_FORM, collections],
  [FormPath.BAG_FORM, bag],
];

/**
 * The collection is fetched before the rows run, since `collections` compares its milestones with
 * the counts that the client holds.
 */
export async function takePrizes(me: Session): Promise<void> {
  if (guideData.isFormOpen(FormPath.COLLECT_FORM)) await me.finish(fetchCollection());
  for (const [form, claims] of PLACES) {
    if (!guideData.isFormOpen(form)) continue;
    // The claims of a row are listed when its turn comes, after the earlier rows have been paid
    // out. What a claim makes available in its own or an earlier row waits for the next call of
    // `takePrizes`. The function's name goes into the error message, as in "what badges brings was
    // refused", and such an error ends the round.
    for (const claim of claims()) await act(me, `what ${claims.name} brings`, claim());
  }
}
