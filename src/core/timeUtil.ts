const DAY = 86400;

/** The device clock in whole seconds. */
const getTimestamp = () => Math.floor(Date.now() / 1000);

/** `time` in whole seconds (the device clock when it is 0), moved by some days. */
const systemTime = (days = 0, time = 0) => Math.floor(time || getTimestamp()) + days * DAY;

/** The local date of a time in seconds, the device clock's when it is 0. */
const dateOf = (time: number) => new Date(systemTime(0, time) * 1000);

/** Local midnight of a date, in seconds. Months and days out of range move on to their neighbours. */
const midnight = (year: number, month: number, day: number) => new Date(year, month, day).getTime() / 1000;

/** Local midnight of the day that holds `time`, moved by some days. */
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

/** A clock time "hours:minutes:seconds" as seconds of the day; 0 for other texts. */
const formatHourTimeStr = (text: string) => {
  if (!text.includes(':')) return 0;
  const [hours = 0, minutes = 0, seconds = 0] = text.split(':').map(Number);
  return hours * 3600 + minutes * 60 + seconds;
};

/** The seconds of a local date text. Not every browser reads hyphens as local time. */
const getTime = (text: string) => new Date(text.replaceAll('-', '/')).getTime() / 1000;

/** Whole days from one time to another, from now when it is 0. */
const daysBetween = (time: number, from = 0) => Math.floor((time - (from || systemTime())) / DAY);

/** From Monday 1 to Sunday 7. Takes milliseconds, 0 for now. */
const getWeekDay = (ms = 0) => dateOf(ms / 1000).getDay() || 7;
const getMonthDay = (ms = 0) => dateOf(ms / 1000).getDate();

/** A local date and time in a format. Numbers are milliseconds; nothing gives the empty text. */
const formatDate = (value: string | number | Date, format = 'yyyy-MM-dd hh:mm:ss') => {
  if (!value) return '';
  const date = new Date(typeof value === 'string' ? value.replaceAll('-', '/') : value);
  const digits = (count: number, part: number) => String(part).padStart(count, '0');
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

export const TimeUtil = {
  getTimestamp,
  systemTime,
  systemZeroTime,
  getTime,
  daysBetween,
  getWeekDay,
  getMonthDay,
  formatDate,
  getWeeklyMondayTimestamp,
  getMonthFirstTime,
  getMonthEndTime,
  getSeasonFirstTime,
  getSeasonLastTime,
  formatHourTimeStr,
};
