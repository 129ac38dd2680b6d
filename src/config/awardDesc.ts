import {
  ACTIVITY_AWARD_VERIFY_TYPE,
  AWARD_VERIFY_TYPE,
  DIST_COST_TYPE_NAME,
  DIST_MONTH_CARD_LEVEL,
  WAR_ORDER_AWARD_VERIFY_TYPE,
} from '../define';
import { analysesRoleConfig } from './analysesRoleConfig';
import type { MapInfo } from './records/chapter';

/** The conditions of an award step, by their type. */
type VerifyValues = Record<number, number>;
type MapName = Pick<MapInfo, 'mapName'>;
type Fill = (text: string, value: number, values: VerifyValues, map: MapName | null | undefined) => string;

const ACTIVITY = ACTIVITY_AWARD_VERIFY_TYPE;
const WAR_ORDER = WAR_ORDER_AWARD_VERIFY_TYPE;
const UPGRADE_STATUS_WORDS: Record<number, string> = { 1: '任意强化', 2: '成功' };

/** Replaces the first `token` in the text. Without a value the token stays. */
export const put = (text: string, token: string, value: string | number = token) =>
  text.replace(token, () => String(value));

/** Puts a condition's value into the text. If it is 0, the part of the text between two commas is removed instead. */
export function replaceAwardDesc(text: string, token: string, value: number | string): string {
  if (Number(value) !== 0) return put(text, token, value);
  const clauses = text.split(',');
  const dropped = clauses.findIndex((clause) => clause.includes(token));
  return clauses.filter((_, i) => i !== dropped).join(',');
}

/** For texts that may name the value in two places. */
const twice =
  (token: string): Fill =>
  (text, value) =>
    replaceAwardDesc(replaceAwardDesc(text, token, value), token, value);

/** Conditions of activities whose text is more than the plain number. */
const ACTIVITY_FILLS: Partial<Record<number, Fill>> = {
  [ACTIVITY.MAP_ID]: (text, _value, _values, map) => put(text, 'MAP_ID', map?.mapName),
  [ACTIVITY.START_RANK]: (text, value, values) =>
    replaceAwardDesc(text, values[ACTIVITY.END_RANK] === value ? 'START_RANK-END_RANK' : 'START_RANK', value),
  [ACTIVITY.COST_TYPE]: (text, value) => put(text, 'COST_TYPE', DIST_COST_TYPE_NAME[value]),
  [ACTIVITY.ONLINE_TIME]: (text, value) => replaceAwardDesc(text, 'ONLINE_TIME', Math.floor(value / 60)),
  [ACTIVITY.PAY_MONEY]: twice('PAY_MONEY'),
  [ACTIVITY.FIRST_RECHARGE_RMB]: twice('FIRST_RECHARGE_RMB'),
  [ACTIVITY.FIRST_PAY_RMB]: twice('FIRST_PAY_RMB'),
  [ACTIVITY.NEED_MONTH_CARD]: (text, value) =>
    value === 0
      ? replaceAwardDesc(text, 'NEED_MONTH_CARD', 0)
      : put(text, 'NEED_MONTH_CARD', DIST_MONTH_CARD_LEVEL[value]?.monthLevelName),
  [ACTIVITY.LUCKY_WATCH_TIME]: (text, value) => put(text, 'LUCKY_WATCH_TIME', value.toFixed(2)),
  [ACTIVITY.UPGRADE_STATUS]: (text, value) => put(text, 'UPGRADE_STATUS', UPGRADE_STATUS_WORDS[value]),
};

/** Parameters of activities that are not shown in descriptions. */
const HIDDEN = new Set([
  ACTIVITY.YEAR_BOOS_MIN_COUNT,
  ACTIVITY.YEAR_BOOS_MAX_COUNT,
  ACTIVITY.TREASURE_CHAPTER_ID,
  ACTIVITY.TREASURE_RAND_CHAPTER_ID,
  ACTIVITY.TREASURE_DURATION,
  ACTIVITY.SEASON_LEVEL,
  ACTIVITY.SEASON_GRADE,
  ACTIVITY.BOSS_LEVEL,
  ACTIVITY.BOSS_COUNT,
  ACTIVITY.WORLD_BOSS_LEVEL,
  ACTIVITY.AWARD_INDEX,
  ACTIVITY.CONSUME_PROP_COUNT,
  ACTIVITY.FULL_COST_VALUE,
  ACTIVITY.DAY,
  ACTIVITY.CONSUME_TYPE,
  ACTIVITY.DAILY_LEVEL_EXP,
]);

/** Fills in the conditions by ascending type. The order matters, because one name can be part of another. */
const fillAll = (template: string | undefined, values: VerifyValues, fill: (text: string, type: number) => string) =>
  Object.keys(values).reduce((text, type) => fill(text, Number(type)), template ?? '');

/** Writes the description of an activity's award step. */
export function dealActivityAwardDesc(
  template: string | undefined,
  values: VerifyValues,
  map?: MapName | null,
): string {
  return fillAll(template, values, (text, type) => {
    const [name, value] = [ACTIVITY[type], values[type]!];
    if (!name || HIDDEN.has(type)) return text;
    return ACTIVITY_FILLS[type]?.(text, value, values, map) ?? replaceAwardDesc(text, name, value);
  });
}

/** Writes the description of a step in the award tables. A value of 0 is written as "0", and nothing is removed. */
export function dealAwardDesc(template: string | undefined, values: VerifyValues): string {
  return fillAll(template, values, (text, type) => {
    const [name, value] = [AWARD_VERIFY_TYPE[type], values[type]!];
    if (!name || type === AWARD_VERIFY_TYPE.ROLE_LEVEL || type === AWARD_VERIFY_TYPE.OPEN_ACTIVE) return text;
    const isMonthCard = type === AWARD_VERIFY_TYPE.MONTH_CARD_LEVEL;
    return put(text, name, isMonthCard ? DIST_MONTH_CARD_LEVEL[value]?.monthLevelName : value);
  });
}

/** Writes the description of a war-order step. */
export function dealWarOrderAwardDesc(template: string | undefined, values: VerifyValues): string {
  return fillAll(template, values, (text, type) => {
    const [name, value] = [WAR_ORDER[type], values[type]!];
    const filled = name ? replaceAwardDesc(text, name, value) : text;
    return type === WAR_ORDER.EXP
      ? replaceAwardDesc(filled, 'LEVEL', analysesRoleConfig.getRoleLevelByExp(value))
      : filled;
  });
}
