/** Month cards: how long they run, and how one is bought and begun. */

import type { ActivityAwardInfo } from '../../config/records/activity';
import { EventListener } from '../../core/EventListener';
import { MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { activityServerData } from '../../data/activityServerData';
import { propServerData } from '../../data/propServerData';
import { roleServerData } from '../../data/roleServerData';
import { DIST_MONTH_CARD_LEVEL, ACTIVITY_AWARD_VERIFY_TYPE as KEY, RECHARGE_TYPE } from '../../define';
import { SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../../define/constant';
import { timers } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { Milestone } from '../base/rows/MilestoneRow';
import { purchase } from '../tips/purchase';
import { errorLabel, request } from '../tips/request';

const EARLIEST_USE_MS = 3000;

export const expiryOf = (level: number): number =>
  roleServerData.getRoleBaseValueById(DIST_MONTH_CARD_LEVEL[level]?.baseId ?? 0);

export const isRunning = (level: number): boolean => expiryOf(level) >= systemTimeMgr.systemTime;

/** Of a daily award, whose goal is the level of its card. */
export function dailyState({ goal, awardType, awardIndex }: Milestone): 'open' | 'ready' | 'done' {
  if (!isRunning(goal)) return 'open';
  return activityServerData.checkIsGetAward(awardType, awardIndex) ? 'done' : 'ready';
}

/** Ends the wait for a card, by its prop. A new order takes the place of one that was never answered. */
const awaited = new Map<string, () => void>();

/** The paid card comes as a prop, however late, and is used as soon as the bag holds more than `held`. */
function useOnArrival(propID: string, held: number): void {
  const uin = roleServerData.getCurrentUin();
  const look = () => {
    if (roleServerData.getCurrentUin() !== uin) return stop();
    if (propServerData.getPropCountByID(propID) <= held) return;
    stop();
    void request(null, () => logicClient.ApiRequestUsePropData(MathUtil.hex2int(propID), 1), { lost: errorLabel });
  };
  const cancel = timers.after(EARLIEST_USE_MS, () => {
    EventListener.on(NOTIFY.NOTIFY_UPDATE_PROP_DATA, look, awaited);
    look();
  });
  const stop = () => {
    cancel();
    EventListener.off(NOTIFY.NOTIFY_UPDATE_PROP_DATA, look, awaited);
  };
  awaited.get(propID)?.();
  awaited.set(propID, stop);
}

export async function buyMonthCard({ activityId, awardIndex, verifyAwardValues }: ActivityAwardInfo): Promise<void> {
  const yuan = verifyAwardValues[KEY.MONTH_CARD_RMB] ?? 0;
  const card = Object.values(DIST_MONTH_CARD_LEVEL).find(({ rechargeRmb }) => rechargeRmb === yuan);
  const held = card ? propServerData.getPropCountByID(card.propID) : 0;
  const offer = { yuan, rechargeType: RECHARGE_TYPE.MONTH, activityId, awardIndex };
  const outcome = await purchase(offer, { failedToast: '本次充值已取消' });
  if (card && outcome !== 'failed') useOnArrival(card.propID, held);
}
