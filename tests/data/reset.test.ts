/*
 * Checks that resetPlayerData leaves nothing of the previous player in the data objects, while
 * account, server configuration and login survive. The first test collects the caches from the
 * modules in src/data, dirties their fields, resets, and compares each with a newly constructed
 * instance, so a new cache is covered as soon as its module exists. The second treats baseData
 * separately, because a reset clears only part of it and its timestamps wait for logout.
 */
import { expect, test } from 'vitest';
import { accountServerData } from '../../src/data/accountServerData';
import { baseData } from '../../src/data/baseData';
import { battleServerData } from '../../src/data/battleServerData';
import { configServerData } from '../../src/data/configServerData';
import { resetPlayerData } from '../../src/data/resetPlayerData';
import { roleServerData } from '../../src/data/roleServerData';

type Cache = Record<string, unknown>;

const OTHERS = ['baseData', 'playerCaches'];
/** Only constants have names in capitals: every other object may hold a player's data. */
const isCache = (entry: [string, unknown]): entry is [string, Cache] => {
  const [name, value] = entry;
  // Exported classes and functions drop out here, since their typeof is 'function'; baseData has a
  // test of its own below.
  return /[a-z]/.test(name) && typeof value === 'object' && value !== null && !OTHERS.includes(name);
};
const modules = import.meta.glob<Record<string, unknown>>('../../src/data/*.ts', { eager: true });
const caches = Object.values(modules).flatMap((exports) => Object.entries(exports).filter(isCache));
const fresh = (cache: Cache): Cache => new (cache.constructor as new () => Cache)();

/** Puts data of a previous player into every field of a cache. */
function fill(cache: Cache): void {
  for (const [field, value] of Object.entries(cache)) {
    // Maps need their own branch before the plain objects: Object.assign would put a property on
    // the Map and leave it without an entry.
    if (value instanceof Map) value.set('old', 'old');
    else if (Array.isArray(value)) value.push('old');
    else if (typeof value === 'object' && value) Object.assign(value, { old: 'old' });
    else cache[field] = 'old';
  }
}

test('another login finds nothing of the player before, but keeps account and servers', () => {
  const kept: unknown[] = [accountServerData, configServerData];
  // Without this check an empty glob would leave both loops idle and the test green.
  expect(caches.length).toBeGreaterThan(kept.length);
  const chapters = roleServerData.getChapterIndexInfoList();
  const battleQueue = battleServerData.getSynchroBattleDataList();
  for (const [, cache] of caches) fill(cache);

  resetPlayerData();
  for (const [name, cache] of caches) {
    // The kept ones must still differ from a new instance, which proves that the filled data
    // survived.
    if (kept.includes(cache)) expect(cache).not.toEqual(fresh(cache));
    else expect(cache, `"${name}" needs a line in playerCaches of src/data/resetPlayerData.ts`).toEqual(fresh(cache));
  }
  // Screens and battles keep references to these two lists, so they must be emptied and not replaced.
  expect(roleServerData.getChapterIndexInfoList()).toBe(chapters);
  expect(battleServerData.getSynchroBattleDataList()).toBe(battleQueue);
});

test("the shared state forgets the player's awards and stars, not the login", () => {
  baseData.timestamps = 5;
  baseData.distStarAwardStatus[1] = { 1: true };
  baseData.distChapterStarCounts[1] = 30;
  baseData.distRedDotDataList.form = { 0: 1 };
  baseData.arrAwardRecordDataList.push({ awardTime: 1, gridData: { dataType: 0 } });
  resetPlayerData();
  expect(baseData.timestamps).toBe(5);
  expect(baseData).toMatchObject({
    distStarAwardStatus: { 1: {}, 9: {}, 10: {} },
    distChapterStarCounts: {},
    arrAwardRecordDataList: [],
  });
  expect(baseData.distRedDotDataList).toEqual({});
  baseData.logout();
  expect(baseData.timestamps).toBe(0);
});
