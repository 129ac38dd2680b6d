/** Rules for the town's buttons: when some of them are shown, and which screen some open when they are tapped. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { formMgr } from '../../core/formMgr';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { activityServerData } from '../../data/activityServerData';
import { roleLevel, roleServerData } from '../../data/roleServerData';
import { hasLoginAward, isRunning } from '../../data/runningActivities';
import { ACTIVITY_ID, ROLE_BASE_ID, ACTIVITY_AWARD_RECEIVE_STATUS as STATUS } from '../../define';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { HTTP_URL } from '../../env';

/** 7 July 2024, in seconds: since then, the second offer for a first recharge is sold, and no longer the first one. */
const OFFER_CHANGE_TIME = 1720310400;

const HAPPY_WHEEL_LEVEL = 40;

/** Whether this hall server has the strategy draw and its vote: it is a local one, or the one of the mini game. */
export const IS_STRATEGY_HALL = /wx|192|^\//.test(HTTP_URL);

export const hasHappyWheel = () => roleLevel() >= HAPPY_WHEEL_LEVEL;

export const openHappyWheel = () =>
  hasHappyWheel() ? formMgr.openFormPath(FormPath.HAPPY_AWARD_FORM) : baseTips.openView('角色等级达到40级开放欢乐转盘');

export const openLoginAward = () => hasLoginAward() && formMgr.openFormPath(FormPath.LOGIN_AWARD_FORM, 1);

export const hasRecall = () => isRunning(ACTIVITY_ID.RECALL_ROLE, 0);

export const openRecall = () =>
  hasRecall() ? formMgr.openFormPath(FormPath.RECALL_FORM) : baseTips.openView('活动已结束');

// ---------------------------------------------------------------- first recharge

function offerAwards(offer: 1 | 2): STATUS[] {
  const info = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.FIRST_RECHARGE_RMB, offer);
  return info?.arrActivityAwardInfoList.map((award) => activityServerData.checkActivityAwardReceiveStatus(award)) ?? [];
}

/** The first offer is no longer sold, but players who have paid for it still get the awards of all its days. */
const hasFirstOfferAward = () =>
  activityServerData.getFirstRechargeRmbDataList().length > 0 && offerAwards(1).includes(STATUS.RECEIVE_AWARD);

const isLeft = (status: STATUS) => status !== STATUS.RECEIVED;
const hasSecondOffer = () => systemTimeMgr.systemTime > OFFER_CHANGE_TIME && offerAwards(2).some(isLeft);
const hasHiddenTask = () =>
  roleServerData.getRoleBaseValueById(ROLE_BASE_ID.HIDDEN_TASK_TIME) > systemTimeMgr.systemTime;

export const hasFirstRecharge = () => hasFirstOfferAward() || hasSecondOffer() || hasHiddenTask();

export async function openFirstRecharge(): Promise<void> {
  if (hasFirstOfferAward()) await formMgr.openFormPath(FormPath.FIRST_RECHARGE_FROM);
  else if (hasSecondOffer()) await formMgr.openFormPath(FormPath.FIRST_PAY_FROM);
  else if (hasHiddenTask()) await formMgr.openFormPath(FormPath.HIDDEN_ACTIVITY_FORM);
}
