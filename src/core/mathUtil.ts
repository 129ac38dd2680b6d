/** "0x" and eight lower-case hex digits: the text form of a model id. 0 names no model. */
const dec2hex = (id: number, width = 8) => (id ? `0x${id.toString(16).padStart(width, '0')}` : '0x00000000');

/** The number of a model id, with or without "0x". */
const hex2int = (text: string) => Number.parseInt(text.replace('0x', ''), 16);

/** Name of a star badge: the DECIMAL digits of the star level behind "0x". */
const getStarLevelID = (level: number) => `0x${String(level).padStart(8, '0')}`;

// ---------------------------------------------------------------- amounts

const TEN_THOUSAND = 10_000;
const HUNDRED_MILLION = 100_000_000;

/** 9999, 1w, 9999w, 1U: "w" is ten thousand and "U" a hundred million. Rounds down. */
const formatMoney = (amount: number) => {
  if (amount >= HUNDRED_MILLION) return `${Math.floor(amount / HUNDRED_MILLION)}U`;
  if (amount >= TEN_THOUSAND) return `${Math.floor(amount / TEN_THOUSAND)}w`;
  return String(Math.floor(amount));
};

/** Rounded to so many decimals, without zeros at the end. */
const toFixedStr = (value: number, digits: number) => String(Number(value.toFixed(digits)));

/** Above 100,000 in tens of thousands, which are rounded down although decimals are shown: "12.0w". */
const toFixedWan = (value: number, digits = 1) =>
  value > 100_000 ? `${Math.floor(value / TEN_THOUSAND).toFixed(digits)}w` : toFixedStr(value, digits);

// ---------------------------------------------------------------- texts

const widthOf = (unit: string) => (unit > '\u00ff' ? 2 : 1);

/** Cuts a text to a width in Latin letters; a Chinese character takes two. The last character may exceed the width. */
const substring = (text: string, width: number) => {
  let left = width;
  let end = 0;
  while (left > 0 && end < text.length) left -= widthOf(text[end++]!);
  return text.slice(0, end);
};

/** UTF-8, with one character for each byte. Halves of surrogate pairs are written separately, as the servers do it. */
const utf8Encode = (text: string) =>
  text.replaceAll('\r\n', '\n').replace(/[\u0080-\uffff]/g, (unit) => {
    const code = unit.charCodeAt(0);
    const last = 0x80 | (code & 0x3f);
    return code < 0x800
      ? String.fromCharCode(0xc0 | (code >> 6), last)
      : String.fromCharCode(0xe0 | (code >> 12), 0x80 | ((code >> 6) & 0x3f), last);
  });

const isValidChinesePhoneNumber = (text: string) => /^1[3-9]\d{9}$/.test(text);

// ---------------------------------------------------------------- random values

/** A whole number between the bounds, which are included. */
export const getRandomInt = (min: number, max: number): number => Math.floor(Math.random() * (max + 1 - min) + min);

/** undefined if the list is empty. */
export const getRandomItemFromArray = <T>(list: ArrayLike<T>): T | undefined => list[getRandomInt(0, list.length - 1)];
/** For a list that is never empty. */
const randomArray = <T>(list: ArrayLike<T>) => getRandomItemFromArray(list)!;

const randomText = (alphabet: ArrayLike<string>, length: number) =>
  Array.from({ length }, () => randomArray(alphabet)).join('');

const DIGITS_AND_LETTERS = '0123456789abcdefghijklmnopqrstuvwxyz';
const generateUniqueID = () => randomText(DIGITS_AND_LETTERS, 12);

// ---------------------------------------------------------------- packed values

/** Two counters that a server packs into one number: the first signed, the second from 0 to 65535. */
const splitFrom32bit = (packed: number) => ({ num1: packed >> 16, num2: packed & 0xffff });

// ---------------------------------------------------------------- spare

const toFixed = (value: number, digits: number) => value.toFixed(digits);
const toPercentStr = (ratio: number, digits: number) => `${toFixedStr(ratio * 100, digits)}%`;

/** A random number between two bounds, which may come in any order. */
const limit = (one: number, other: number) => Math.min(one, other) + Math.random() * Math.abs(other - one);
const limitInteger = (one: number, other: number) => Math.round(limit(one, other));

const generateBillNo = (prefix: string) => `${prefix}_${randomText(DIGITS_AND_LETTERS, 12)}`;

const DIGITS = '0123456789';
const MOBILE_PREFIXES = ['130', '131', '132', '133', '135', '137', '138', '170', '187', '189'];
const mobileNum = () => randomArray(MOBILE_PREFIXES) + randomText(DIGITS, 8);

/** Without characters that are easily confused, such as 0 and o. */
const CODE_LETTERS = '123456789abcdefghjkmnpqrstuvwxyz';
const generateUniqueCdk = (length: number) => randomText(CODE_LETTERS, length);

/** All codes differ. With a `count` above the number of possible codes this would never end. */
const generateUniqueCdkList = (count: number, length: number) => {
  const codes = new Set<string>();
  while (codes.size < count) codes.add(generateUniqueCdk(length));
  return [...codes];
};

const getCirclePoint = (radius: number) => {
  const angle = Math.random() * 2 * Math.PI;
  return { x: radius * Math.cos(angle), y: radius * Math.sin(angle) };
};

const getAngle = (radians: number) => (radians * 180) / Math.PI;
const getRadian = (degrees: number) => (degrees / 180) * Math.PI;
/** The direction from the first point to the second, in radians. */
const getRadian2 = (x1: number, y1: number, x2: number, y2: number) => Math.atan2(y2 - y1, x2 - x1);
const getDistance = (x1: number, y1: number, x2: number, y2: number) => Math.hypot(x2 - x1, y2 - y1);
const lengthSqr = ({ x, y, z = 0 }: { x: number; y: number; z?: number }) => x * x + y * y + z * z;

/** The next larger multiple of `step`, even if the value is one itself: 6 and 3 give 9. */
const getNextMultiple = (value: number, step: number) => value + (step - (value % step));

/** factor × (a x^power + b x + c), from the parameters a, b, c, power and factor. */
const getFinalValueBasedOnParams = (x: number, params: readonly number[], roundUp = false) => {
  if (params.length < 5) return 0;
  const [a, b, c, power, factor] = params as [number, number, number, number, number];
  const value = factor * (a * x ** power + b * x + c);
  return roundUp ? Math.ceil(value) : value;
};

/** What `splitFrom32bit` takes apart. */
const combineTo32bit = (high: number, low: number) => (high << 16) | low;
const int2bit = (value: number, width = 32) => value.toString(2).padStart(width, '0');
/** Reads a DECIMAL number, whatever the name says. */
const bit2int = (text: string) => Number.parseInt(text, 10);

export const MathUtil = {
  dec2hex,
  hex2int,
  getStarLevelID,
  formatMoney,
  toFixedStr,
  toFixedWan,
  substring,
  utf8Encode,
  isValidChinesePhoneNumber,
  randomArray,
  generateUniqueID,
  splitFrom32bit,

  // Spare
  toFixed,
  toPercentStr,
  limit,
  limitInteger,
  generateBillNo,
  mobileNum,
  generateUniqueCdk,
  generateUniqueCdkList,
  getCirclePoint,
  getAngle,
  getRadian,
  getRadian2,
  getDistance,
  lengthSqr,
  getNextMultiple,
  getFinalValueBasedOnParams,
  combineTo32bit,
  int2bit,
  bit2int,
};
