/** What the entries of activities ask for. */
import type { ActivityWindow } from '../../../src/config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../../src/config/records/activity';
import {
  DAILY_COUNTER_CONDITIONS,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  RECHARGE_TYPE,
  ROLE_BASE_ID,
} from '../../../src/define';
import type { DailyUpdateData } from '../../../src/protocols/records';
import type { Player } from '../../Player';
import { today } from '../daily';
import { hasMonthCard } from '../monthCard';
import { billsWithin } from '../recharge';
import { spentSoFar } from '../spending';

export interface Claim {
  player: Player;
  entry: ActivityAwardInfo;
  window: ActivityWindow;
  /** How often the player has taken the entry before. */
  taken: number;
}

type Condition = (target: number, claim: Claim) => boolean;

const atLeast =
  (measure: (claim: Claim) => number): Condition =>
  (target, claim) =>
    measure(claim) >= target;
const counter = (baseId: number) => atLeast(({ player }) => player.value(baseId));
const doneToday = (field: keyof DailyUpdateData) => atLeast(({ player }) => today(player)[field]);
const bills = ({ player, window }: Claim) => billsWithin(player, window);

function daysRecharged(claim: Claim): number {
  const byDay: Record<string, number> = {};
  for (const { dateTime, payMoney } of bills(claim)) {
    const day = dateTime.slice(0, 10);
    byDay[day] = (byDay[day] ?? 0) + payMoney;
  }
  return Object.values(byDay).filter((paid) => paid >= (claim.entry.verifyAwardValues[KEY.TOTAL_RECHARGE] ?? 0)).length;
}

/** Each claim needs a bill of its own, made out for this very entry. */
function isPaidFor(yuan: number, claim: Claim): boolean {
  const purchase = [RECHARGE_TYPE.RMB, yuan, claim.entry.activityId, claim.entry.awardIndex].join('_');
  const own = bills(claim).filter(({ billTag }) => billTag.split('_').slice(1, 5).join('_') === purchase);
  return yuan === 0 || own.length > claim.taken;
}

/** How each condition is checked. An entry with any other condition can't be taken. */
const CONDITIONS: Partial<Record<number, Condition>> = {
  [KEY.ROLE_LEVEL]: atLeast(({ player }) => player.level),
  [KEY.ROLE_VIP_LEVEL]: atLeast(({ player }) => player.vip),
  // Month cards have the levels from 2 on.
  [KEY.NEED_MONTH_CARD]: (level, { player }) => level <= 1 || hasMonthCard(player, level),
  [KEY.ONLINE_TIME]: doneToday('onlineAwardTime'),
  [KEY.PASS_MAP_COUNT]: doneToday('mapCount'),
  [KEY.PASS_FOUR_COUNT]: doneToday('fourCount'),
  [KEY.TEAM_COUNT]: doneToday('teamCount'),
  [KEY.PVP_COUNT]: doneToday('pvpCount'),
  ...Object.fromEntries(DAILY_COUNTER_CONDITIONS.map(([key, baseId]) => [key, counter(baseId)])),
  [KEY.TOTAL_RECHARGE]: atLeast((claim) => bills(claim).reduce((sum, bill) => sum + bill.payMoney, 0)),
  [KEY.CONTINUOUS_RECHARGE_DAY]: atLeast(daysRecharged),
  [KEY.PAY_MONEY]: (amount, claim) => bills(claim).filter((bill) => bill.payMoney === amount).length > claim.taken,
  [KEY.PAY_RMB]: isPaidFor,
  [KEY.CONSUME_MONEY]: atLeast(({ player, window }) => spentSoFar(player, ROLE_BASE_ID.MONEY, window.beginTime)),
};

/** Keys that describe an entry without being a condition of it. */
const PARAMETERS: number[] = [KEY.MAX_COUNT, KEY.AWARD_INDEX, KEY.COST_TYPE, KEY.COST_VALUE, KEY.FULL_COST_VALUE];

/** Adds a condition that a feature checks with its own data. */
export function condition(key: KEY, isMet: Condition): void {
  CONDITIONS[key] = isMet;
}

export const meetsConditions = (claim: Claim): boolean =>
  Object.entries(claim.entry.verifyAwardValues).every(
    ([key, target]) => PARAMETERS.includes(Number(key)) || CONDITIONS[Number(key)]?.(target, claim),
  );
