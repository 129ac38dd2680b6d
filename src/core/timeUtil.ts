/**
 * Moments are whole seconds since 1970 and durations are seconds, as the servers send them. Only a few spare functions
 * at the end of `TimeUtil` take or give milliseconds.
 *
 * "Now" is the device's clock here. What the servers decide, such as whether an offer is over, goes by their clock:
 * `systemTimeMgr.systemTime`. Days, weeks and months begin at midnight of the device's time zone.
 */

export const HOUR = 3600;
export const DAY = 24 * HOUR;

type Moment = number | Date;

const getTimestamp = () => Math.floor(Date.now() / 1000);

/** `time` without its fraction (now when it is 0), moved by some days. */
const systemTime = (days = 0, time = 0) => Math.floor(time || getTimestamp()) + days * DAY;

/** The local date of a moment; 0 stands for now. */
const dateOf = (time: number) => new Date(systemTime(0, time) * 1000);

/** Local midnight of a date. Month 12 is the next year's January, day 0 the last of the month before. */
const midnight = (year: number, month: number, day: number) => new Date(year, month, day).getTime() / 1000;

/** Local midnight of the day that holds `time`, moved by some days of 24 hours. */
const systemZeroTime = (days = 0, time = 0) => {
  const date = dateOf(time);
  return midnight(date.getFullYear(), date.getMonth(), date.getDate()) + days * DAY;
};

/** Midnight of the Monday that began the week of `time`. */
const getWeeklyMondayTimestamp = (time = 0) => {
  const date = dateOf(time);
  return midnight(date.getFullYear(), date.getMonth(), date.getDate() - ((date.getDay() + 6) % 7));
};

const monthStart = (time: number, monthsOn: number) => {
  const date = dateOf(time);
  return midnight(date.getFullYear(), date.getMonth() + monthsOn, 1);
};
const getMonthFirstTime = (time: number) => monthStart(time, 0);
/** The month's last second. */
const getMonthEndTime = (time: number) => monthStart(time, 1) - 1;

/** Seasons are calendar quarters. */
const getSeasonFirstTime = (time: number) => monthStart(time, -(dateOf(time).getMonth() % 3));
/** The season's last second. */
const getSeasonLastTime = (time: number) => monthStart(time, 3 - (dateOf(time).getMonth() % 3)) - 1;

/** 1 for Monday to 7 for Sunday. */
export const weekDayOf = (time: number): number => dateOf(time).getDay() || 7;
/** 1 to 31. */
export const monthDayOf = (time: number): number => dateOf(time).getDate();

// ---------------------------------------------------------------- comparing

/** A date as seconds. A moment of 0 becomes 1, because 0 would stand for now. */
const secondsOf = (moment: Moment) => (typeof moment === 'number' ? moment : moment.getTime() / 1000) || 1;

/** Compares two moments: whether they lie in the same day, week or other period. `startOf` gives a period's start. */
const within = (startOf: (time: number) => number) => (one: Moment, other: Moment) =>
  startOf(secondsOf(one)) === startOf(secondsOf(other));

const isSameDay = within((time) => systemZeroTime(0, time));

// ---------------------------------------------------------------- texts

/** A clock time "hours:minutes:seconds" as seconds of the day; 0 for other texts. */
const formatHourTimeStr = (text: string) => {
  if (!text.includes(':')) return 0;
  const [hours = 0, minutes = 0, seconds = 0] = text.split(':').map(Number);
  return hours * HOUR + minutes * 60 + seconds;
};

/** The moment of a local date text. */
const getTime = (text: string) => parse(text).getTime() / 1000;

/** Whole days from one moment to another; a `from` of 0 stands for now. */
const daysBetween = (time: number, from = 0) => Math.floor((time - (from || systemTime())) / DAY);

/** The local date and time of a moment; the empty text for 0. */
export const dateText = (time: number, format?: string): string => formatDate(time * 1000, format);

/** From when to when. */
export const spanText = (
  { beginTime, endTime }: { beginTime: number; endTime: number },
  joint = '-',
  format?: string,
): string => `${dateText(beginTime, format)}${joint}${dateText(endTime, format)}`;

/** The time that is left, as a countdown shows it: zero once it is over. */
const formatTimeForSecond = (seconds: number, withSeconds = false) =>
  formatTime(Math.max(0, seconds) * 1000, withSeconds ? 'hh:mm:ss' : 'hh:mm');

/** A duration below an hour, such as a battle's: "04:59". */
export const minutesAndSeconds = (seconds: number): string => formatTime(seconds * 1000, 'mm:ss');

/** A duration as text: whole days with their unit, or "hh:mm:ss" when it is not more than one day. */
const formatSpan = (seconds: number) =>
  seconds > DAY ? `${Math.floor(seconds / DAY)}天` : formatTimeForSecond(seconds, true);

/** A date, a date's text or milliseconds. */
type DateLike = string | number | Date;

/** Such as "2026-03-04 19:00:03+08", as some servers write it. */
const WITH_ZONE = /^(\S+) ([\d:]+)([+-]\d\d):?(\d\d)?$/;

/**
 * The text of a date as every browser reads it. One with hyphens is not local time everywhere, unless a "T" stands before
 * the hours, but one with slashes is. Some servers also write parts of a second.
 */
function readable(text: string): string {
  const whole = text.replace(/(:\d+)\.\d+/, '$1');
  const [, date, time, hours, minutes = '00'] = WITH_ZONE.exec(whole) ?? [];
  if (hours) return `${date}T${time}${hours}:${minutes}`;
  return /\dT\d/.test(whole) ? whole : whole.replaceAll('-', '/');
}

const parse = (value: DateLike) => new Date(typeof value === 'string' ? readable(value) : value);

const digits = (count: number, part: number) => String(part).padStart(count, '0');

/** A local date and time in a format; without a value, or for no date, the text is empty. */
const formatDate = (value: DateLike, format = 'yyyy-MM-dd hh:mm:ss') => {
  if (!value) return '';
  const date = parse(value);
  if (Number.isNaN(date.getTime())) return '';
  const texts: Record<string, string> = {
    yyyy: digits(4, date.getFullYear()),
    MM: digits(2, date.getMonth() + 1),
    M: digits(1, date.getMonth() + 1),
    dd: digits(2, date.getDate()),
    d: digits(1, date.getDate()),
    hh: digits(2, date.getHours()),
    mm: digits(2, date.getMinutes()),
    m: digits(1, date.getMinutes()),
    ss: digits(2, date.getSeconds()),
    s: digits(1, date.getSeconds()),
    S: digits(3, date.getMilliseconds()),
  };
  return format.replace(/yyyy|MM?|dd?|hh?|mm?|ss?|S/g, (token) => texts[token] ?? '');
};

/** The parts of a duration; days are counted as hours. */
const formatTimeForMillisecond = (ms: number) => {
  const seconds = Math.floor(ms / 1000);
  return { hour: Math.floor(seconds / HOUR), minute: Math.floor(seconds / 60) % 60, second: seconds % 60 };
};

/** A duration in a format of "hh", "mm" and "ss". */
const formatTime = (ms: number, format = 'hh:mm:ss') => {
  const { hour, minute, second } = formatTimeForMillisecond(ms);
  return format.replace('hh', digits(2, hour)).replace('mm', digits(2, minute)).replace('ss', digits(2, second));
};

// ---------------------------------------------------------------- spare

const getLastMonthTime = (time: number) => monthStart(time, -1);
const getNextMondayTime = () => getWeeklyMondayTimestamp() + 7 * DAY;

/** The moment of today that is this long after midnight. */
const getTargetTimes = (seconds: number) => systemZeroTime() + seconds;

/** Today's date as text, in the form that the browser's language has for dates. */
const getDate = () => new Date(Date.now()).toLocaleDateString();

const isSameWeek = within(getWeeklyMondayTimestamp);
const isSameMouth = within(getMonthFirstTime);
const isSameSeason = (moment: Moment) => within(getSeasonFirstTime)(moment, getTimestamp());

/** Midnight of the week's Monday. */
const weekDate = (date: Moment) => new Date(getWeeklyMondayTimestamp(secondsOf(date)) * 1000);

/** The time until `time`, from now or another moment: as `formatSpan` writes it, but days have no unit. */
const between = (time: number, from = 0) => formatSpan(time - (from || getTimestamp())).replace('天', '');

/** A duration in minutes, rounded up. */
const formatFen = (seconds: number) => `${Math.ceil(seconds / 60)}分`;

/** The season's first and last millisecond. */
const getCurrentSeasonDate = (time = 0) => ({
  firstTime: getSeasonFirstTime(time) * 1000,
  lastTime: getSeasonLastTime(time) * 1000 + 999,
});

/** The beginning of this month, as `getMonthFirstTime` gives it in seconds. */
const getMonthTimestamp = () => getMonthFirstTime(0) * 1000;
/** A clock time of today, as `getTargetTimes` gives it in seconds. */
const getTargetTimestamp = (hours = 0, minutes = 0, seconds = 0) =>
  getTargetTimes(hours * HOUR + minutes * 60 + seconds) * 1000;

const getWeekDay = (ms = 0) => weekDayOf(ms / 1000);
const getMonthDay = (ms = 0) => monthDayOf(ms / 1000);

/** Whether it is now between two dates; false when one of them is not a valid date. */
const isNowValid = (start: DateLike, end: DateLike) =>
  Date.now() > parse(start).getTime() && Date.now() < parse(end).getTime();

export const TimeUtil = {
  getTimestamp,
  systemTime,
  systemZeroTime,
  getTime,
  daysBetween,
  getWeeklyMondayTimestamp,
  getMonthFirstTime,
  getMonthEndTime,
  getSeasonFirstTime,
  getSeasonLastTime,
  isSameDay,
  formatHourTimeStr,
  formatTimeForSecond,
  formatSpan,

  // Spare
  getLastMonthTime,
  getNextMondayTime,
  getTargetTimes,
  getDate,
  isToday: (moment: Moment) => isSameDay(moment, getTimestamp()),
  isWeek: (moment: Moment) => isSameWeek(moment, getTimestamp()),
  isMonth: (moment: Moment) => isSameMouth(moment, getTimestamp()),
  isSeason: isSameSeason,
  isSameWeek,
  isSameMouth,
  isSameSeason,
  weekDate,
  formatFen,
  between,

  // Spare, and in milliseconds: `dateText` and `minutesAndSeconds` write the game's dates and times.
  getCurrentSeasonDate,
  getMonthTimestamp,
  getTargetTimestamp,
  getWeekDay,
  getMonthDay,
  isNowValid,
  formatDate,
  formatTime,
  formatTimeForMillisecond,
  /** The game waits by `timers.delay` of the engine, whose time a test can play. */
  // biome-ignore lint/style/noRestrictedGlobals: the tables' readers use this file, and they run without the engine.
  delay: (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms)),
};
