/*
 * Checks how progress through the chapters opens forms, and how the beginner's guide waits for the
 * player. Progress is put into roleServerData, and guideData answers from it. Both are shared by
 * all tests here, so the player's data is reset after each one.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { formMgr, type Place } from '../../src/core/formMgr';
import {
  CHECK_GUIDE_DATA_TYPE as CHECK,
  CHECK_GUIDE_DATA_STATUS,
  DIST_GUIDE_MISS_LIST,
  GUIDE_STATUE,
  guideData,
  BEGINNER_GUIDE_PROGRESS as PROGRESS,
} from '../../src/data/guide';
import { resetPlayerData } from '../../src/data/resetPlayerData';
import { roleServerData } from '../../src/data/roleServerData';
import { ROLE_BASE_ID } from '../../src/define';
import { FormPath } from '../../src/define/client';
import '../../src/startup/services';

const reach = (chapter: number, index: number) =>
  roleServerData.updateRoleBaseValue({
    [ROLE_BASE_ID.COPY_CHAPTER]: chapter,
    [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: index,
  });

afterEach(() => {
  resetPlayerData();
  vi.restoreAllMocks();
});

// At 1-6 the id 431 is listed twice, so repeated rows are kept. Once the last row has opened, at
// 5-1, there is no next one and the result is undefined.
test.each([
  [0, 0, [], 414],
  [1, 3, [], 401],
  [1, 5, [417], 427],
  [1, 6, [427, 429, 430, 431, 431], 424],
  [1, 9, [403, 404, 416, 505], 402],
  [2, 10, [407, 415], 408],
  [4, 5, [409], 422],
  [5, 1, [422], undefined],
])('stage %i-%i opens the rows %j, and %s comes next', (chapter, index, opened, next) => {
  reach(chapter, index);
  expect(guideData.getCurrentFormOpenData().map(({ id }) => id)).toEqual(opened);
  expect(guideData.getNextFormOpenData()?.id).toBe(next);
});

test.each<[number, number, Place, unknown[] | null]>([
  [1, 3, [FormPath.COMPOSE_FORM, 0], null],
  [1, 4, [FormPath.COMPOSE_FORM, 0], [FormPath.COMPOSE_FORM, 0]],
  [2, 1, [FormPath.ELITE_FORM], [FormPath.ELITE_FORM]],
  [1, 1, [FormPath.BAG_FORM], [FormPath.BAG_FORM]],
  [2, 10, [FormPath.GUILD_FORM, 2], null],
  [3, 1, [FormPath.GUILD_FORM, 2], [FormPath.GUILD_RANK_FORM]],
])('at %i-%i the way to %j leads to %j', async (chapter, index, place, opened) => {
  // The spy stands in for the real opening, so the arguments alone are compared; null in a row
  // means that no form may be opened at all.
  const open = vi.spyOn(formMgr, 'openFormPath').mockResolvedValue(null);
  reach(chapter, index);
  await guideData.checkOpenForm(...place);
  expect(open.mock.calls).toEqual(opened ? [opened] : []);
});

test('a step waits for the player once it is handed over, on the cell that was found; a new login forgets it', () => {
  const plantXiaolong = DIST_GUIDE_MISS_LIST[12]!;
  const begin = () => {
    roleServerData.beginnerGuideProgress = PROGRESS.FIRST_BATTLE_GUIDE;
    guideData.currentMissGuideStep = 12;
  };
  begin();
  // A forced guide at the right step is not enough: until the check's status is USER, no cell is
  // waited for.
  guideData.currentGuideStatus = GUIDE_STATUE.FORCE_GUIDE;
  expect(guideData.waitsForCardAt(10101, 4, 2)).toBe(false);

  // checkOf returns the object that guideData itself reads, so changing it in place plays the part
  // of a cell found in column 3.
  Object.assign(guideData.checkOf(plantXiaolong, CHECK.MAP_GRID)!, {
    checkDataStatus: CHECK_GUIDE_DATA_STATUS.USER,
    column: 3,
  });
  expect([2, 3].map((column) => guideData.waitsForCardAt(10101, 4, column))).toEqual([false, true]);
  expect(guideData.waitsForCardAt(10102, 4, 3)).toBe(false);
  expect(guideData.waitsForCardChoice(10101)).toBe(false);

  resetPlayerData();
  // Progress and step are set again after the reset, so the false below comes from the forgotten
  // check and not from a missing step.
  begin();
  expect(guideData.currentGuideStatus).toBe(GUIDE_STATUE.NONE);
  expect(guideData.waitsForCardAt(10101, 4, 3)).toBe(false);
});

test('a model is explained once, on its own stage and at its own progress', () => {
  const bomb = FOOD_IDS.chestnut;
  // The two calls that don't match come first: they must not use up the explanation, which the
  // third call still gets.
  expect(guideData.takeExplanation(bomb, 10102)).toBeUndefined();
  expect(guideData.takeExplanation(bomb, 10101, PROGRESS.END_GUIDE)).toBeUndefined();
  expect(guideData.takeExplanation(bomb, 10101, PROGRESS.FIRST_BATTLE_GUIDE)?.id).toBe(301);
  expect(guideData.takeExplanation(bomb, 10101)).toBeUndefined();
});
