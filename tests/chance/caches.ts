import { playerCaches } from '../../src/data/resetPlayerData';
import { ROLE_BASE_ID } from '../../src/define';

/** The guide keeps nothing that a server has told. */
const { guideData, ...CACHES } = playerCaches;

/**
 * Fields that the client sets for itself: what it has shown last, what it is doing and what was chosen there. Clocks go
 * on by themselves.
 */
const OWN = /Time$|^(upVipExp|upRoleLevel|battleType|speedValue|distRoleTempDataList|latestList)$/;
/**
 * No message tells of changes to these fields: the screens that show them fetch them first. The pet depends on the
 * message that came last.
 */
const UNTOLD = /^(arrMatchSelectCardUidList|distCollectDatas|arrGuildRechargeDataList|recallRoleData|petId)$/;
/** Vitality comes back with time, also while the client is away. */
const VITALITY = new RegExp(`^${ROLE_BASE_ID.PASS_VITALITY}$`);

/** A copy with records in place of maps, and without fields that `OWN`, `UNTOLD` or `VITALITY` name. */
function plain(value: unknown): unknown {
  if (value instanceof Map) return plain(Object.fromEntries(value));
  if (Array.isArray(value)) return value.map(plain);
  if (typeof value !== 'object' || value === null) return value;
  const isSure = ([key, inner]: [string, unknown]) =>
    inner !== undefined && typeof inner !== 'function' && ![OWN, UNTOLD, VITALITY].some((names) => names.test(key));
  const entries = Object.entries(value).filter(isSure);
  return Object.fromEntries(entries.map(([key, inner]) => [key, plain(inner)]));
}

/** All that the client knows of its player, as plain data that nothing changes any more. */
export const cached = () => structuredClone(plain(CACHES)) as Record<string, Record<string, unknown>>;

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;
const isEmpty = (value: unknown) => !value || (isRecord(value) && Object.keys(value).length === 0);
const lacking = (from: unknown[], others: unknown[]) => {
  const known = new Set(others.map((other) => JSON.stringify(other)));
  return from.filter((one) => !known.has(JSON.stringify(one)));
};

/** Lists the differences of two values. The order of a list doesn't count. */
function compare(known: unknown, told: unknown, path: string): string[] {
  // A used-up prop may stay with the count 0.
  if (Object.is(known, told) || (told === undefined && isEmpty(known))) return [];
  if (Array.isArray(known) && Array.isArray(told)) {
    const [more, less] = [lacking(known, told), lacking(told, known)];
    return Array.from({ length: Math.max(more.length, less.length) }).flatMap((_, i) =>
      compare(more[i], less[i], `${path}[]`),
    );
  }
  if (isRecord(known) && isRecord(told)) {
    return Object.keys({ ...known, ...told }).flatMap((key) => compare(known[key], told[key], `${path}.${key}`));
  }
  return [`${path} as ${JSON.stringify(known)}, which is ${JSON.stringify(told)}`];
}

/**
 * Where the client's data differs from what a new login has told it. Fields that a login leaves empty don't count:
 * screens fetch them.
 */
export function mistakes(known: ReturnType<typeof cached>, told: ReturnType<typeof cached>): string[] {
  return Object.entries(told).flatMap(([cache, fields]) =>
    Object.entries(fields)
      .filter(([, value]) => !isEmpty(value))
      .flatMap(([field, value]) => compare(known[cache]![field], value, field)),
  );
}
