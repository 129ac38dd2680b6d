/** What each purchase for real money brings, and the conditions of activities that ask for a purchase. */
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { DAY, TimeUtil } from '../../src/core/timeUtil';
import {
  ACTIVITY_ID,
  AWARD_TYPE,
  AWARD_VERIFY_TYPE,
  DAILY_RECHARGE_RMB_DATA,
  DIST_MONTH_CARD_LEVEL,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  RECHARGE_TYPE,
  ROLE_BASE_ID,
} from '../../src/define';
import { onSeed } from '../serve';
import { countClaim, takenCount } from './activity/claims';
import { type Claim, condition } from './activity/conditions';
import { measure, renewAwards } from './award';
import { onNewDay } from './daily';
import { hasMonthCard } from './monthCard';
import { billsWithin, firstBills, onPaid, orderOf } from './recharge';

const entriesOf = (activityId: ACTIVITY_ID) =>
  analysesActivityConfig.getActivityInfoByActivityIndex(activityId, 1)?.arrActivityAwardInfoList ?? [];

const hasPaid = ({ player, window, entry }: Claim, type: RECHARGE_TYPE, yuan: number, awardIndex = entry.awardIndex) =>
  billsWithin(player, window)
    .map(orderOf)
    .some(
      (order) =>
        order.rechargeType === type &&
        order.yuan === yuan &&
        order.activityId === entry.activityId &&
        order.awardIndex === awardIndex,
    );

// The first recharge of a tier in a month brings its extra at once.
onPaid((player, _order, { payMoney }) => {
  for (const entry of entriesOf(ACTIVITY_ID.MONTH_DOUBLE_RECHARGE)) {
    if (entry.verifyAwardValues[KEY.PAY_MONEY] !== payMoney || takenCount(player, entry) > 0) continue;
    player.award(entry.arrAwardPropInfoList);
    countClaim(player, entry);
  }
});

condition(KEY.FIRST_RECHARGE_RMB, (yuan, { player }) => yuan in firstBills(player).recharges);
condition(KEY.FIRST_PAY_RMB, (yuan, { player }) => yuan in firstBills(player).pays);
condition(KEY.RECHARGE_LOGIN_DAY, (day, { player, entry }) => {
  const bill = firstBills(player).recharges[entry.verifyAwardValues[KEY.FIRST_RECHARGE_RMB] ?? 0];
  return bill !== undefined && player.world.now() >= TimeUtil.systemZeroTime(day - 1, TimeUtil.getTime(bill.dateTime));
});
// The packs of a day can be bought one by one, or all with a single payment.
condition(KEY.DAILY_PAY_RMB, (yuan, claim) => {
  const { dailyPayRmb, awardIndex } = DAILY_RECHARGE_RMB_DATA;
  return (
    yuan === 0 || hasPaid(claim, RECHARGE_TYPE.RMB, yuan) || hasPaid(claim, RECHARGE_TYPE.RMB, dailyPayRmb, awardIndex)
  );
});

// ---------------------------------------------------------------- month cards

// The card comes as a prop, which the client then uses.
onPaid((player, { rechargeType, yuan }) => {
  const card = Object.values(DIST_MONTH_CARD_LEVEL).find(({ rechargeRmb }) => rechargeRmb === yuan);
  if (rechargeType === RECHARGE_TYPE.MONTH && card) player.award([{ propID: card.propID, propCount: 1 }]);
});

condition(KEY.MONTH_CARD_RMB, (yuan, claim) => hasPaid(claim, RECHARGE_TYPE.MONTH, yuan));
// This says which card the entry sells. The player needs none to buy it.
condition(KEY.MONTH_CARD_LEVEL, (level) => level in DIST_MONTH_CARD_LEVEL);
measure(AWARD_VERIFY_TYPE.MONTH_CARD_LEVEL, (player, _awardType, level) => (hasMonthCard(player, level) ? level : 0));

onNewDay((player) => renewAwards(player, AWARD_TYPE.MONTH_CARD));

onSeed((player, kind) => {
  if (kind === 'demo') player.values[ROLE_BASE_ID.MONTH_CARD_WEEKLY] = player.world.now() + 5.5 * DAY;
});
