/**
 * The short way to write activities in a feature's table file. The stand-in switches on whatever stands in the table.
 *
 *     ...activityTables({
 *       id: ACTIVITY_ID.DAILY, index: 4, title: '火山巡逻', desc: '今日通关PASS_MAP_COUNT次', reset: 'DAILY',
 *       entries: [claim({ PASS_MAP_COUNT: 5 }, award('coin', 500)), exchange(3, award('flour', -5), award('key', 1))],
 *     })
 */
import type { ActivityAwardInfo, ActivityInfo } from '../../src/config/records/activity';
import type { AwardPropInfo } from '../../src/config/records/prop';
import {
  ACTIVITY_AWARD_VERIFY_TYPE,
  ACTIVITY_EXCHANGE_TYPE,
  type ACTIVITY_ID,
  ACTIVITY_RESET_TYPE,
  ACTIVITY_VERIFY_TYPE,
} from '../../src/define';

type Named<Enum> = Partial<Record<keyof Enum & string, number>>;

/** `{ ...claim(…), awardIndex }` gives an entry a number that the client knows. */
type EntryRow = Omit<ActivityAwardInfo, 'awardIndex'> & { awardIndex?: number };

export interface ActivityRow {
  id: ACTIVITY_ID;
  index: number;
  title: string;
  /** A line under the title. */
  note?: string;
  /** The text of each entry. Names of conditions in it are replaced by what the entry asks for. */
  desc: string;
  reset?: keyof typeof ACTIVITY_RESET_TYPE;
  values?: Named<typeof ACTIVITY_VERIFY_TYPE>;
  entries: EntryRow[];
}

const byNumber = <Enum>(numbers: Enum, values: Named<Enum>): Record<number, number> =>
  Object.fromEntries(Object.entries(values).map(([name, value]) => [numbers[name as keyof Enum], value]));

/** An entry that can be taken once, or MAX_COUNT times. With COST_TYPE and COST_VALUE it has to be bought. */
export const claim = (conditions: Named<typeof ACTIVITY_AWARD_VERIFY_TYPE>, ...awards: AwardPropInfo[]): EntryRow => ({
  activityExchangeType: ACTIVITY_EXCHANGE_TYPE.AWARD,
  verifyAwardValues: byNumber(ACTIVITY_AWARD_VERIFY_TYPE, { MAX_COUNT: 1, ...conditions }),
  arrAwardPropInfoList: awards,
});

/** An entry that exchanges things. What the player gives has a negative count. A limit of 0 means no limit. */
export function exchange(limit: number, ...offer: AwardPropInfo[]): EntryRow {
  const { SINGLE_EXCHANGE, MULTIPLE_EXCHANGE } = ACTIVITY_EXCHANGE_TYPE;
  const costs = offer.filter(({ propCount }) => propCount < 0);
  return {
    activityExchangeType: costs.length > 1 ? MULTIPLE_EXCHANGE : SINGLE_EXCHANGE,
    verifyAwardValues: { [ACTIVITY_AWARD_VERIFY_TYPE.MAX_COUNT]: limit },
    arrAwardPropInfoList: offer,
  };
}

function activityInfo({ id, index, title, note = '', desc, reset = 'NONE', values = {}, entries }: ActivityRow) {
  return {
    uniqueId: id * 1000 + index,
    activityId: id,
    activityIndex: index,
    title,
    titleDesc: note,
    awardDesc: desc,
    activityResetType: ACTIVITY_RESET_TYPE[reset],
    verifyActivityValues: byNumber(ACTIVITY_VERIFY_TYPE, values),
    // Claims are recorded by the activity's kind alone, so two activities of one kind must not share a number.
    arrActivityAwardInfoList: entries.map((entry, i) => ({ awardIndex: index * 100 + i + 1, ...entry })),
  } satisfies ActivityInfo;
}

export const activityTables = (...rows: ActivityRow[]): { activityInfos: Record<number, ActivityInfo> } => ({
  activityInfos: Object.fromEntries(rows.map(activityInfo).map((info) => [info.uniqueId, info])),
});

/** The entries of a ranking. Each tier names its last place, and begins after the one before. */
export const rankTiers = (...tiers: [lastPlace: number, ...awards: AwardPropInfo[]][]): EntryRow[] =>
  tiers.map(([last, ...awards], i) => claim({ START_RANK: (tiers[i - 1]?.[0] ?? 0) + 1, END_RANK: last }, ...awards));
