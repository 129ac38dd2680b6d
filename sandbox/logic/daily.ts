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
/** Counters of the role with which a day begins. */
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

/** What a feature does at a player's first moment of a day: before his first call, and within a minute while he is online. */
export function onNewDay(step: (player: Player) => void): void {
  newDaySteps.push(step);
}

const newWeekSteps: typeof newDaySteps = [];
const newMonthSteps: typeof newDaySteps = [];

/** The same for a week. */
export function onNewWeek(step: (player: Player) => void): void {
  newWeekSteps.push(step);
}

/** The same for a month. */
export function onNewMonth(step: (player: Player) => void): void {
  newMonthSteps.push(step);
}

const timeSteps: typeof newDaySteps = [];

/** What comes to a player with time alone: at his login, after a loss, and at least every minute while he is online. */
export function asTimePasses(step: (player: Player) => void): void {
  timeSteps.push(step);
}

/** The day on which he was here last. Looking at another player's is no visit of his. */
export const lastDay = (player: Player): Readonly<DailyUpdateData> => days(player);

/** The record as of now: a new day starts it afresh, and the time online runs on. */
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

// What he does belongs to the day on which he does it.
beforeCalls(today);

export function countToday(player: Player, field: keyof typeof NOTHING_YET, amount = 1): void {
  today(player)[field] += amount;
  player.push('logic/notify/NotifyUpdateDailyData', { dailyUpdateData: today(player) });
}

/** The client does not count the time online by itself. */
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

onLogin((player) => {
  player.push('logic/notify/NotifyDailyData', { dailyUpdateData: today(player) });
  startClock(player);
});

onLeave('logic', (player) => {
  today(player);
  visitOf(player).stopClock?.();
  visitOf(player).stopClock = null;
});

serve('logic/role/CheckGameDailyData', (_request, player) => {
  player.push('logic/notify/NotifyUpdateDailyData', { dailyUpdateData: today(player) });
  return GAME_CODE.SUCCESS;
});
