/** What a player has done today, and on how many days he has come. */
import { TimeUtil } from '../../src/core/timeUtil';
import { GAME_CODE, ROLE_BASE_ID } from '../../src/define';
import type { DailyUpdateData } from '../../src/protocols/records';
import { kept, live } from '../kept';
import type { Player } from '../Player';
import { beforeCalls, onLeave, onLogin, onSeed, serve } from '../serve';
import type { World } from '../World';

const TELL_EVERY_MS = 60_000;
const NOTHING_YET = { onlineAwardTime: 0, mapCount: 0, fourCount: 0, teamCount: 0, pvpCount: 0, trainingGrowCount: 0 };
/** Counters of the role that start at zero every day. */
const DAILY_COUNTERS = {
  [ROLE_BASE_ID.DAILY_AUTO_VITALITY]: 0,
  [ROLE_BASE_ID.DAILY_COST_VITALITY]: 0,
  [ROLE_BASE_ID.DAILY_LEVEL_EXP]: 0,
  [ROLE_BASE_ID.DAILY_VOTE_COUNT]: 0,
  [ROLE_BASE_ID.DAILY_ELITE_PASS_COUNT]: 0,
  [ROLE_BASE_ID.DAILY_PASS_FOUR_COUNT]: 0,
};
const WEEKLY_COUNTERS = { [ROLE_BASE_ID.WEEKLY_PASS_FOUR_COUNT]: 0 };

const days = kept('daily', ({ world }): DailyUpdateData => ({ ...NOTHING_YET, loginDays: 1, updateTime: world.now() }));
const visitOf = live((_player: Player) => ({ stopClock: null as (() => void) | null }));

export const midnightOf = (world: World) => TimeUtil.systemZeroTime(0, world.now());

const newDaySteps: ((player: Player) => void)[] = [];

/** Runs a step on each new day of a player: before his first call, or soon after midnight if he is online. */
export function onNewDay(step: (player: Player) => void): void {
  newDaySteps.push(step);
}

const newWeekSteps: typeof newDaySteps = [];
const newMonthSteps: typeof newDaySteps = [];

/** Runs a step once a week for each player, as `onNewDay` does once a day. */
export function onNewWeek(step: (player: Player) => void): void {
  newWeekSteps.push(step);
}

/** Runs a step once a month for each player, as `onNewDay` does once a day. */
export function onNewMonth(step: (player: Player) => void): void {
  newMonthSteps.push(step);
}

const timeSteps: typeof newDaySteps = [];

/** Runs a step at each login, after a lost connection, and at least every minute while the player is online. */
export function asTimePasses(step: (player: Player) => void): void {
  timeSteps.push(step);
}

/** The record of the last day on which the player was here. Unlike `today`, reading it does not count as a visit. */
export const lastDay = (player: Player): Readonly<DailyUpdateData> => days(player);

/** The record of today: on a new day its counters start again, and the time online is brought up to date. */
export function today(player: Player): DailyUpdateData {
  const day = days(player);
  const now = player.world.now();
  const midnight = TimeUtil.systemZeroTime(0, now);
  if (day.updateTime < midnight) {
    const isNewWeek = day.updateTime < TimeUtil.getWeeklyMondayTimestamp(now);
    const isNewMonth = day.updateTime < TimeUtil.getMonthFirstTime(now);
    Object.assign(day, NOTHING_YET, { loginDays: day.loginDays + 1, updateTime: midnight });
    player.setValues(DAILY_COUNTERS);
    for (const step of newDaySteps) step(player);
    if (isNewWeek) for (const step of newWeekSteps) step(player);
    if (isNewMonth) for (const step of newMonthSteps) step(player);
  }
  if (visitOf(player).stopClock) day.onlineAwardTime += Math.max(0, now - day.updateTime);
  day.updateTime = now;
  for (const step of timeSteps) step(player);
  return day;
}

// Each call brings the record up to date first, so that what it counts belongs to the right day.
beforeCalls(today);

export function countToday(player: Player, field: keyof typeof NOTHING_YET, amount = 1): void {
  today(player)[field] += amount;
  player.push('logic/notify/NotifyUpdateDailyData', { dailyUpdateData: today(player) });
}

/** Tells the client every minute how long the player is online, since it doesn't count that itself. */
function startClock(player: Player): void {
  const visit = visitOf(player);
  visit.stopClock?.();
  visit.stopClock = player.world.after(TELL_EVERY_MS, () => {
    player.push('logic/notify/NotifyUpdateDailyData', { dailyUpdateData: today(player) });
    startClock(player);
  });
}

onNewWeek((player) => player.setValues(WEEKLY_COUNTERS));

onSeed((player, kind) => {
  if (kind === 'demo') Object.assign(days(player), { loginDays: 2, mapCount: 3, onlineAwardTime: 900 });
});

function endVisit(player: Player): void {
  visitOf(player).stopClock?.();
  visitOf(player).stopClock = null;
}

onLogin((player) => {
  endVisit(player);
  player.push('logic/notify/NotifyDailyData', { dailyUpdateData: today(player) });
  startClock(player);
});

onLeave('logic', (player) => {
  today(player);
  endVisit(player);
});

serve('logic/role/CheckGameDailyData', (_request, player) => {
  player.push('logic/notify/NotifyUpdateDailyData', { dailyUpdateData: today(player) });
  return GAME_CODE.SUCCESS;
});
