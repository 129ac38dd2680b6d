// Spare: small functions of all kinds. Those that the game uses are in `mathUtil.ts` and the files beside it.

import type { Node } from '../../engine';
import { PUBLIC_IP_ADDRESS } from '../../env';
import { getRandomInt, getRandomItemFromArray, MathUtil } from '../mathUtil';

// ---------------------------------------------------------------- nodes

/** The position of `node` in the space of `target`. */
export const convert = (target: Node, node: Node) => target.toLocal(node.worldPosition);

/** The distance between two points on the ground; y would be the height. */
export const getTwoPosXZLength = MathUtil.getDistance;
/** The direction from the second point to the first: an angle in radians, from the z axis toward the x axis. */
export const getTwoPosXZRadius = (x1: number, z1: number, x2: number, z2: number) => Math.atan2(x1 - x2, z1 - z2);

const groundOf = (node: Node, isLocal: boolean): [x: number, z: number] => {
  const { x, z } = isLocal ? node.position : node.worldPosition;
  return [x, z];
};
export const getTwoNodeXZLength = (one: Node, other: Node, isLocal = false) =>
  getTwoPosXZLength(...groundOf(one, isLocal), ...groundOf(other, isLocal));
export const getTwoNodeXZRadius = (one: Node, other: Node, isLocal = false) =>
  getTwoPosXZRadius(...groundOf(one, isLocal), ...groundOf(other, isLocal));

// ---------------------------------------------------------------- lists and records

/** The elements of the first list that the second lacks. */
export const difference = <T>(one: readonly T[], other: readonly T[]) =>
  Array.isArray(one) && Array.isArray(other) ? one.filter((item) => other.indexOf(item) < 0) : [];
/** The elements of the first list that the second has too. */
export const filterDifferentValue = <T>(one: readonly T[], other: readonly T[]) =>
  one.filter((item) => other.indexOf(item) >= 0);

/** The elements by their value of `member`; elements without one are left out. */
export const arrayToObject = <T extends object>(list: readonly T[], member: keyof T) =>
  Object.fromEntries(list.filter((item) => item[member]).map((item) => [item[member], item])) as Record<string, T>;
export const objectToArray = <T>(record: Record<string, T>) => Object.values(record);
export const getPropertyCount = (record: object) => Object.keys(record).length;

export const isEmptyObject = (value: unknown) =>
  typeof value === 'object' &&
  value !== null &&
  [Object.prototype, null].includes(Object.getPrototypeOf(value)) &&
  getPropertyCount(value) === 0;

export const getMin = (list: readonly unknown[]) =>
  Array.isArray(list) && list.length ? Math.min(...list.map(Number)) : null;

/** "1#2#3" as numbers. */
export const parseStringData = (text: string, separator = '#') => text.split(separator).map(Number);

// ---------------------------------------------------------------- chance

export { getRandomInt, getRandomItemFromArray };
export const getRandom = (min: number, max: number) => Math.random() * (max - min) + min;
/** Quick, but some orders are more likely than others. */
export const shuffle = <T>(list: readonly T[]) =>
  Array.isArray(list) ? [...(list as T[])].sort(() => 0.5 - Math.random()) : undefined;

/** Up to `count` different whole numbers from 0 to `max`. */
export function getRandomNFromM(max: number, count: number): number[] {
  const drawn = new Set<number>();
  while (drawn.size < count && drawn.size <= max) drawn.add(getRandomInt(0, max));
  return [...drawn];
}

/** An index drawn by weight. If `total` is above the sum of the weights, the result may also be `weights.length`. */
export function getWeightRandIndex(weights: readonly number[], total: number): number {
  let draw = Math.floor(Math.random() * total);
  const index = weights.findIndex((weight) => {
    draw -= weight;
    return draw < 0;
  });
  return index < 0 ? weights.length : index;
}

export const simulationUUID = () =>
  [2, 1, 1, 1, 3]
    .map((groups) => Array.from({ length: groups }, () => hex(getRandomInt(0, 0xffff), 4)).join(''))
    .join('-');

// ---------------------------------------------------------------- numbers

const hex = (value: number, length: number) => value.toString(16).padStart(length, '0');

/** Divides by a thousand as long as the value has five digits or more, and adds the unit that stands for this. */
function withUnit(value: number, units: readonly string[]): string {
  let step = 0;
  let left = value;
  for (; left >= 10_000 && step < units.length - 1; step++) left /= 1000;
  return `${Math.floor(left)}${units[step]}`;
}

/** 9999, 10K, 12M: in thousands. Players are shown ten thousands, as `MathUtil.formatMoney` writes them: 9999, 1w. */
export const formatMoney = (value: number) => withUnit(value, ['', ...'KMGTPEZYBNDU']);
/** 500a, 12b; the empty text when the value is too large even for z. */
export const formatValue = (value: number) =>
  withUnit(value, [...'abcdefghijklmnopqrstuvwxyz', '']).replace(/^.*\d$/, '');

export const toFixed = (value: number, decimals = 2) => Number(value.toFixed(decimals));
export const formatNumToFixed = (value: number, decimals = 0) => toFixed(value, decimals);
export const formatTwoDigits = (value: number) => `0${value}`.slice(-2);

/** The minutes between two times in milliseconds, without the full hours. */
export const getOffsetMinutes = (from: number, to: number) => Math.floor(((to - from) % 3_600_000) / 60_000);

// ---------------------------------------------------------------- texts

export const trim = (text: string) => text.trim();

/** The length in Chinese characters; two Latin letters count as one. */
export const getStringLength = (text: string) =>
  Math.ceil(text.split('').reduce((sum, unit) => sum + (unit > '\u00ff' ? 2 : 1), 0) / 2);

const MARK = '[\\u0300-\\u036f\\ufe20-\\ufe2f\\u20d0-\\u20ff]';
const SKIN = '[\\u{1f3fb}-\\u{1f3ff}]';
const SYMBOL = `(?:[\\u{1f1e6}-\\u{1f1ff}]{2}|[^]${MARK}?)[\\ufe0e\\ufe0f]?(?:${MARK}|${SKIN})?`;
/** One character as a reader sees it: with its accents and skin colour, and with all emojis that are joined to it. */
const CHARACTER = new RegExp(`${SKIN}(?=${SKIN})|${SYMBOL}(?:\\u200d${SYMBOL})*`, 'gu');

export const _stringToArray = (text: string): string[] => text.match(CHARACTER) ?? [];

export function formatName(text: string, length = 6): string {
  const characters = _stringToArray(text);
  const most = length || 6;
  return characters.length > most ? `${characters.slice(0, most).join('')}...` : text;
}

/** Writes all characters but letters, digits and "-.@\_" as percent codes; a blank becomes "+". */
export const urlEncode = (value: string | number | null | undefined) =>
  String(value ?? '')
    .replace(/[!-,/:-?[\]^`{-~\u0080-\u{10ffff}]/gu, (character) =>
      Array.from(new TextEncoder().encode(character), (byte) => `%${hex(byte, 2)}`).join(''),
    )
    .replaceAll(' ', '+');

/** Decodes percent codes. A "+" stays as it is and does not become a blank. */
export const urlDecode = (text: string | null | undefined) =>
  (text ?? '').replace(/(?:%[\da-f]{2})+/gi, (run) =>
    new TextDecoder().decode(Uint8Array.from(run.slice(1).split('%'), (byte) => Number.parseInt(byte, 16))),
  );

// ---------------------------------------------------------------- network

/** This device's public address, as a server on the internet sees it. */
export async function getPublicIP(): Promise<string> {
  const response = await fetch(PUBLIC_IP_ADDRESS).catch(() => null);
  if (!response?.ok) return Promise.reject(null);
  return (await response.json()).ip;
}
