/** What a player takes for nothing, by the rules by which the client offers it to him. */
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { analysesAwardConfig } from '../../src/config/analysesAwardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import { analysesTaskConfig } from '../../src/config/analysesTaskConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { activityServerData } from '../../src/data/activityServerData';
import { guideData } from '../../src/data/guide';
import { hasActivityAward } from '../../src/data/redDotChecks';
import { roleServerData, roleValue } from '../../src/data/roleServerData';
import { hasLoginAward } from '../../src/data/runningActivities';
import { taskServerData } from '../../src/data/taskServerData';
import {
  ACTIVITY_AWARD_RECEIVE_STATUS,
  ACTIVITY_ID,
  AWARD_TYPE,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  MAP_TYPE,
  ROLE_BASE_ID,
  TASK_STATUS,
  TASK_TYPE,
} from '../../src/define';
import { FormPath } from '../../src/define/constant';
import { statusOf } from '../../src/form/activity/entries';
import { startDayOf } from '../../src/form/award/LoginAwardListItem';
import { stateOf } from '../../src/form/award/StarAwardListItem';
import { heldProps } from '../../src/form/bag/bagTabs';
import { CURRENCY_KEYS } from '../../src/form/bag/opening';
import { fetchCollection } from '../../src/form/base/collection';
import { heldCount } from '../../src/form/base/items';
import { isTaken, milestonesOf } from '../../src/form/base/rows/MilestoneRow';
import { activeSteps, isStepClaimable } from '../../src/form/task/activePoints';
import { isClaimable, singleScriptOf, taskRows } from '../../src/form/task/tasks';
import { logicClient } from '../../src/net/LogicClient';
import type { CallResult } from '../../src/net/rpc/frames';
import type { Session } from '../play/Session';
import { act } from './act';

interface Prize {
  what: string;
  send(): Promise<CallResult<{ code: number }>>;
}

const { RECEIVE_AWARD } = ACTIVITY_AWARD_RECEIVE_STATUS;
const COLLECTIONS = [
  ...[AWARD_TYPE.TOTAL_COLLECT, AWARD_TYPE.CARD_COLLECT, AWARD_TYPE.ENEMY_COLLECT, AWARD_TYPE.EQUIP_COLLECT],
  ...[AWARD_TYPE.GEM_COLLECT, AWARD_TYPE.STORY_COLLECT, AWARD_TYPE.ATTR_COLLECT],
];

function tasks(): Prize[] {
  const rows = [TASK_TYPE.ACTIVE, TASK_TYPE.DEVELOP, TASK_TYPE.WEEKLY].flatMap(taskRows);
  const taskIds = rows.filter((task) => singleScriptOf(task) && isClaimable(task)).map(({ taskId }) => taskId);
  const steps = activeSteps().filter(isStepClaimable);
  return [
    ...(taskIds.length ? [{ what: 'tasks', send: () => logicClient.ApiRequestGetTaskAwardList(taskIds) }] : []),
    ...steps.map(({ awardType, awardIndex }) => ({
      what: 'active points',
      send: () => logicClient.ApiRequestGetAward(awardType, awardIndex),
    })),
  ];
}

const stars = (): Prize[] =>
  [MAP_TYPE.BASE, MAP_TYPE.NIGHTMARE, MAP_TYPE.HELL]
    .flatMap((mapType) =>
      analysesChapterConfig
        .getChapterInfoByType(mapType)
        .flatMap(({ chapterId }) => analysesAwardConfig.getStarAwardInfoListById(mapType, chapterId)),
    )
    .filter((award) => stateOf(award) === 'ready')
    .map(({ mapType, chapterId, awardIndex }) => ({
      what: 'stars',
      send: () => logicClient.ApiRequestGetStarAward(mapType, chapterId, awardIndex),
    }));

/** Of an activity's entries those that are gifts. */
const gifts = (uniqueId: number): Prize[] =>
  (analysesActivityConfig.getActivityInfoById(uniqueId)?.arrActivityAwardInfoList ?? [])
    .filter((entry) => !entry.verifyAwardValues[KEY.COST_TYPE] && statusOf(entry) === RECEIVE_AWARD)
    .map(({ awardIndex }) => ({
      what: `activity ${uniqueId}`,
      send: () => logicClient.ApiReceiveGameActivityReward(uniqueId, awardIndex),
    }));

const activities = (): Prize[] =>
  activityServerData
    .getGameActivityDataList()
    .filter(hasActivityAward)
    .flatMap(({ uniqueId }) => gifts(uniqueId));

const firstDays = (): Prize[] => {
  if (!hasLoginAward()) return [];
  const loginDays = activityServerData.getDailyUpdateData()?.loginDays ?? 0;
  const begun = analysesActivityConfig
    .getActivityInfoByActivityId(ACTIVITY_ID.OPEN_LOGIN)
    .filter((info) => startDayOf(info) <= loginDays);
  return begun.flatMap(({ uniqueId }) => gifts(uniqueId));
};

const vip = (): Prize[] =>
  roleValue(ROLE_BASE_ID.DAILY_VIP_AWARD_STATUS) > 0
    ? []
    : [{ what: 'the award of the day', send: () => logicClient.ApiRequestGetDailyVipAward() }];

const badges = (): Prize[] =>
  Object.values(analysesTaskConfig.distAchieveTaskInfos)
    .flat()
    .filter(({ achieveId }) => roleServerData.checkAchieveStatus(achieveId) === TASK_STATUS.ACCEPT)
    .filter(({ arrTaskIds }) => arrTaskIds.every((id) => taskServerData.getTaskDataById(id)?.complete === 1))
    .map(({ achieveId }) => ({ what: 'a badge', send: () => logicClient.ApiRequestGetAchieveAward(achieveId) }));

const collections = (): Prize[] =>
  COLLECTIONS.flatMap((type) => {
    const count = activityServerData.getCollectDataByType(type).length;
    return milestonesOf(type).filter((step) => step.goal <= count && !isTaken(step));
  }).map(({ awardType, awardIndex }) => ({
    what: 'a collection',
    send: () => logicClient.ApiRequestGetAward(awardType, awardIndex),
  }));

/** Gifts, and chests as far as he has keys. */
const bag = (): Prize[] =>
  heldProps().flatMap(({ propsId, propsCount }) => {
    const propID = MathUtil.dec2hex(propsId);
    if (analysesPropConfig.getGiftInfoByID(propID))
      return [{ what: `gift ${propID}`, send: () => logicClient.ApiOpenGift(propsId, propsCount) }];
    const { keyPropsID = '', keyPropsCount = 0 } = analysesPropConfig.getChestInfoByID(propID) ?? {};
    if (!keyPropsCount || CURRENCY_KEYS.includes(MathUtil.hex2int(keyPropsID))) return [];
    const count = Math.min(propsCount, Math.floor(heldCount(keyPropsID) / keyPropsCount));
    return count ? [{ what: `chest ${propID}`, send: () => logicClient.ApiOpenChest(propsId, count) }] : [];
  });

/** Where prizes wait, by the screen that has to be open for them. */
const PLACES: [form: string, prizes: () => Prize[]][] = [
  [FormPath.VIP_FORM, vip],
  [FormPath.TASK_FORM, tasks],
  [FormPath.STAR_AWARD_FORM, stars],
  [FormPath.LOGIN_AWARD_FORM, firstDays],
  [FormPath.ACTIVITY_FORM, activities],
  [FormPath.ACHIEVE_FORM, badges],
  [FormPath.COLLECT_FORM, collections],
  [FormPath.BAG_FORM, bag],
];

/** One prize may bring on the next. */
export async function takePrizes(me: Session): Promise<void> {
  if (guideData.isFormOpen(FormPath.COLLECT_FORM)) await me.finish(fetchCollection());
  for (const [form, prizes] of PLACES) {
    if (!guideData.isFormOpen(form)) continue;
    for (const { what, send } of prizes()) await act(me, what, send());
  }
}
