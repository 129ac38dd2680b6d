/**
 * Some servers begin the day by a job that ends minutes after midnight, or stand in another time zone, and tell nobody.
 * Until then what the player has taken on the day before stays taken, so his role is loaded again until that has ended.
 */
import { systemTimeMgr } from '../core/systemTimeMgr';
import { HOUR, TimeUtil } from '../core/timeUtil';
import { activityServerData } from '../data/activityServerData';
import { roleValue } from '../data/roleServerData';
import { AWARD_TYPE, DAILY_COUNTER_CONDITIONS, ROLE_BASE_ID } from '../define';
import type { Errand } from './Errands';
import type { LogicClient } from './LogicClient';
import { EACH_DAY } from './playerLoading';

/** How long the client waits before it looks again, in milliseconds: each time twice as long, up to the last. */
const WAIT = { first: 5 * 60_000, last: HOUR * 1000 };

/** Counters that grow with what a player does on a day, and begin at 0 on the next. */
const GROWING = [
  ...DAILY_COUNTER_CONDITIONS.map(([, baseId]) => baseId),
  ...[ROLE_BASE_ID.DAILY_VIP_AWARD_STATUS, ROLE_BASE_ID.DAILY_PRIVILEGE_COUNT],
  ...[ROLE_BASE_ID.DAILY_WISH_COUNT, ROLE_BASE_ID.DAILY_HAPPY_COUNT],
];

/** With the awards of month cards, which a player may take without doing anything else. */
export const countedToday = (): number[] => [
  ...GROWING.map(roleValue),
  activityServerData.takenAwards(AWARD_TYPE.MONTH_CARD),
];

/** Also true for who had done nothing on the day before. Some servers begin one counter later than another. */
const hasBegunSince = (before: readonly number[]): boolean => {
  const now = countedToday();
  return before.every((count, i) => count === 0 || now[i]! < count);
};

function lookLater(client: LogicClient, before: readonly number[], wait: number): void {
  client.errands.runLater(
    wait,
    wait,
    () => true,
    async () => {
      await client.refetchRole();
      if (hasBegunSince(before)) await client.errands.run(...EACH_DAY);
      else lookLater(client, before, Math.min(2 * wait, WAIT.last));
      return true;
    },
  );
}

/**
 * Call this with what was counted before midnight, when the new day's data have been requested. A server that was too busy
 * for some of them is asked once more.
 */
export const awaitDay =
  (before: readonly number[]): Errand<LogicClient> =>
  async (client) => {
    if (client.errands.isBehind || !hasBegunSince(before)) lookLater(client, before, WAIT.first);
    return true;
  };

function isSoonAfterMidnight(): boolean {
  const { systemTime } = systemTimeMgr;
  return systemTime - TimeUtil.systemZeroTime(0, systemTime) < HOUR;
}

/** The same after a login. What the server has told soon after midnight may be of the day before. */
export const awaitDayAtLogin: Errand<LogicClient> = async (client) => {
  const told = countedToday();
  return hasBegunSince(told) || !isSoonAfterMidnight() || awaitDay(told)(client);
};
