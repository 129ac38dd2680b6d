/*
 * Checks which screen `baseData.openPropFrom` opens for each source of a prop, and with which
 * arguments. Nothing is really opened: `openedBy` puts a spy in place of `formMgr.openFormPath`,
 * sets how far the player has come, follows the source and returns what the spy was given. An
 * empty list therefore means that no screen was asked for. The map table is loaded once for all
 * tests, while the player's progress and the spy are undone after each.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { analysesConfig } from '../../src/config/analysesConfig';
import { formMgr } from '../../src/core/formMgr';
import { baseData } from '../../src/data/baseData';
import { resetPlayerData } from '../../src/data/resetPlayerData';
import { roleServerData } from '../../src/data/roleServerData';
import { PROP_FROM_TYPE as FROM, MAP_TYPE, ROLE_BASE_ID } from '../../src/define';
import { FormPath } from '../../src/define/client';
import '../../src/startup/services';

beforeAll(() => {
  // One map of each kind. The table of cases also asks for a map 4, which is missing here, to see
  // that an unknown map opens nothing.
  analysesConfig.analysesJson('mapInfos', {
    1: { mapType: MAP_TYPE.NIGHTMARE, chapterId: 3 },
    2: { mapType: MAP_TYPE.MAGIC_TOWER, chapterId: 0 },
    3: { mapType: MAP_TYPE.ELITE, chapterId: 1 },
  });
});

afterEach(() => {
  resetPlayerData();
  vi.restoreAllMocks();
});

/** What the way from a source opens for a player who has come to the first stage of a chapter. */
async function openedBy(chapter: number, fromType: FROM, value: string): Promise<unknown[]> {
  // Gives null, as the real method does when a screen cannot be opened, so the code under test
  // gets an answer that it has to cope with anyway.
  const open = vi.spyOn(formMgr, 'openFormPath').mockResolvedValue(null);
  roleServerData.updateRoleBaseValue({ [ROLE_BASE_ID.COPY_CHAPTER]: chapter, [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: 1 });
  await baseData.openPropFrom({ fromType, value, name: '', propID: '0x00000010' });
  // Joins the arguments of all calls into one list: a single call with a form, a map type and 3
  // reads as those three values, and a second screen would show up behind them.
  return open.mock.calls.flat();
}

// For a pass the value is a key of the map table. For an activity it is a pair: '8-3' opens its
// own screen with 8 and 3, while '8-9' falls back to the activity form with 1. For shop 7 the
// prop's id comes along, turned from the text '0x00000010' into the number 0x10.
test.each<[FROM, string, unknown[]]>([
  [FROM.PASS, '1', [FormPath.CHAPTER_FORM, MAP_TYPE.NIGHTMARE, 3]],
  [FROM.PASS, '2', [FormPath.MAGIC_TOWER_FORM]],
  [FROM.PASS, '3', []],
  [FROM.PASS, '4', []],
  [FROM.ACTIVITY, '8-3', [FormPath.DAILY_RECHARGE_GIFT_FORM, 8, 3]],
  [FROM.ACTIVITY, '62-0', [FormPath.GODDESS_FORM]],
  [FROM.ACTIVITY, '3-1', [FormPath.ACTIVITY_FORM, 1]],
  [FROM.ACTIVITY, '62-7', [FormPath.GODDESS_FORM]],
  [FROM.ACTIVITY, '8-9', [FormPath.ACTIVITY_FORM, 1]],
  [FROM.ACTIVITY, '10-9', [FormPath.ACTIVITY_FORM, 1]],
  [FROM.SHOP, '2', [FormPath.GUILD_RANK_FORM]],
  [FROM.SHOP, '3', [FormPath.SHOP_FROM]],
  [FROM.SHOP, '6', [FormPath.NONE]],
  [FROM.SHOP, '7', [FormPath.BUY_TIP_FORM, 7, 2, 0x10]],
  [FROM.AWARD, '4', [FormPath.SHOP_FROM, 2]],
  [FROM.AWARD, '12', [FormPath.COLLECT_FORM, 12]],
  [FROM.STAR, '', [FormPath.STAR_AWARD_FORM, 1, 1]],
  [FROM.COMPOSE, '2', [FormPath.COMPOSE_FORM, 2]],
  [FROM.GIFT, FormPath.BAG_FORM, [FormPath.BAG_FORM]],
])('a prop source of type %i, "%s", leads to %j', async (fromType, value, expected) => {
  // Chapter 5 is far enough for the features in the table to be open. The tests below repeat some
  // rows at chapter 1.
  expect(await openedBy(5, fromType, value)).toEqual(expected);
});

test('a beginner finds the features closed that he has not unlocked, but neither stars nor the compose house', async () => {
  // The two cases that open nothing come first, so the third list can hold only the call of its
  // own.
  expect(await openedBy(1, FROM.SHOP, '3')).toEqual([]);
  expect(await openedBy(1, FROM.AWARD, '12')).toEqual([]);
  expect(await openedBy(1, FROM.COMPOSE, '2')).toEqual([FormPath.COMPOSE_FORM, 2]);
});

test('a beginner is led to the hub while the screen of an activity is locked', async () => {
  // The same source leads to the goddess form at chapter 5; here it gives the fallback that
  // unknown activities get as well.
  expect(await openedBy(1, FROM.ACTIVITY, '62-0')).toEqual([FormPath.ACTIVITY_FORM, 1]);
});
