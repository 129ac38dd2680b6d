/*
 * Checks the rules behind making and upgrading cards as plain functions, without a login or a
 * form. What a player holds is handed in as a function from prop ID to count, so each row of a
 * table sets up its own bag. The tables pin the limits at which a suggestion, a correction or a
 * bound changes, and the last tests cover sums of costs and the wording of chances and times.
 */
import { expect, test } from 'vitest';
import { percent } from '../../../src/form/base/percent';
import { findUpgradeCardData, type Pantry } from '../../../src/form/compose/autoChoice';
import { TYPED } from '../../../src/form/compose/autoSettings';
import { makingBound, makingCosts } from '../../../src/form/compose/makingRules';
import { talentTime } from '../../../src/form/compose/talentTime';
import { automaticCharm, automaticClover, suggestsDiamonds } from '../../../src/form/compose/upgradeRules';

/**
 * An ID that is not listed counts as 0, so a row names just what matters to it.
 */
const holding = (counts: Record<string, number>) => (id: string) => counts[id] ?? 0;
const CHARMS = { protectPropCount: 2, protectPropID: 'free', protectBindID: 'bound' };

// Among several held clovers a bound card of twelve stars gets the last in ID order, wherever it
// stands in the list. The unbound card of five stars passes over 0x12320030 for 0x12320010, and a
// limit of 0 gives none at all.
test.each([
  [12, 1, 0, ['0x123200e0'], null],
  [12, 1, 12, ['0x12320050', '0x12320080', '0x123200a0'], '0x123200a0'],
  [12, 1, 12, ['0x12320050', '0x12320070', '0x12320040'], '0x12320070'],
  [5, 0, 12, ['0x12320030', '0x12320010'], '0x12320010'],
  [1, 0, 12, ['0x12320010'], null],
])('the clover for %i stars, bind %i, up to %i, out of %j', (level, bind, upTo, held, clover) => {
  expect(automaticClover({ level, bind }, upTo, (id) => Number(held.includes(id)))).toBe(clover);
});

// The rule asks for 2 charms, and holding exactly 2 is not enough to suggest them: bound 2 with
// free 3 falls through to the free ones. An unbound card ignores bound charms, and five or eleven
// stars get none with the limit at 10.
test.each([
  [6, 1, { bound: 3, free: 3 }, 'bound'],
  [6, 1, { bound: 2, free: 3 }, 'free'],
  [6, 0, { bound: 9, free: 2 }, null],
  [5, 0, { free: 9 }, null],
  [11, 0, { free: 9 }, null],
])('the charm for %i stars, bind %i, out of %j', (level, bind, held, charm) => {
  expect(automaticCharm({ level, bind }, 10, CHARMS, null, holding(held))).toBe(charm);
});

// The count of upgrades stops the suggestion at 200, so 199 is the last that passes. Five and
// sixteen stars lie outside the range, and an unbound card gets no suggestion.
test.each([
  [6, 1, 199, true],
  [6, 1, 200, false],
  [16, 1, 0, false],
  [5, 1, 0, false],
  [6, 0, 0, false],
])('diamonds for %i stars, bind %i, after %i upgrades: %s', (level, bind, count, isTicked) => {
  expect(suggestsDiamonds({ level, bind }, count)).toBe(isTicked);
});

// Cards are written as "star:cost", with a letter to tell equal ones apart. The choice reads "main card < material".
test.each([
  ['5:150 5:200a 5:200b', {}, false, '5:200b < 5:150'],
  ['5:150 0:1 0:2', { assistantLevel: 2 }, false, '2级四叶草不足'],
  ['5:150 0:1 0:2', { protect: 1 }, false, '保级符不足'],
  ['5:150 0:1 0:2', {}, false, '0:2 < 0:1'],
  ['2:9 2:5 0:7', {}, true, '2:9 < 0:7'],
  ['2:9 2:7 2:5', {}, true, '2:9 < 2:5'],
  ['0:1', {}, true, '0星副卡不足'],
  ['2:9 2:5', {}, false, ''],
])('the automatic choice among %s with %j', (written, fifth, anyBelow3, choice) => {
  // The first character is the star. The whole name is kept, so that 5:200a and 5:200b can be told
  // apart in the result.
  const cards = written.split(' ').map((name) => ({ name, level: Number(name[0]), bind: 0 }));
  const recipe = (star: number, materialLevel: number) => ({
    star,
    materialLevel,
    materialCount: 1,
    assistantLevel: 0,
    protect: 0,
  });
  // One free charm is held and no clover. A row that asks for clover thus fails on it, and one
  // that asks for protection fails because CHARMS needs 2.
  const pantry: Pantry<(typeof cards)[number]> = {
    held: holding({ free: 1 }),
    // parseInt stops at the letter, so 200a and 200b both cost 200.
    fireCost: ({ name }) => Number.parseInt(name.slice(2), 10),
    clover: () => 'clover',
    charmRule: () => CHARMS,
  };
  // The highest star is tried first, and the costlier card becomes the main one. A lone 5:150
  // reports missing clover or charms before its missing material. With neither asked for, the
  // choice moves on to the cards of no stars. The third argument lets a 2-star card take materials
  // the recipe would refuse, here the cheapest of the lowest star.
  const step = findUpgradeCardData(
    cards,
    [recipe(0, 0), recipe(2, 1), { ...recipe(5, 5), ...fifth }],
    anyBelow3,
    pantry,
  );
  expect(typeof step === 'string' ? step : `${step.main.name} < ${step.materials.map(({ name }) => name)}`).toBe(
    choice,
  );
});

// A result is the corrected value, with a message where the player should be told. Too much clover
// falls back to 1, not to the highest level named in the message, and values that are too low for
// a count are raised silently.
test.each([
  ['materialLevel', 1, [3, '最低必须设置3星卡牌']],
  ['materialLevel', 7, [5, '最高必须设置5星卡牌']],
  ['materialCount', 0, [1]],
  ['materialCount', 5, [3, '最高设置3张副卡']],
  ['assistantLevel', 12, [1, '四页草药最多只能设置9级']],
  ['assistantLevel', -3, [0]],
] as const)('%s typed as %i in the row of five stars', (field, typed, result) => {
  expect(TYPED[field](typed, 5)).toEqual(result);
});

// The scarcest thing decides: 12 spices at 5 a card give 2, though 6 flour at 2 a card would give
// 3. With 4 spices, too few for one card, the spice no longer limits and flour does. Negative free
// cells count as 0.
test.each([
  [12, 6, 30, 2],
  [4, 6, 30, 3],
  [4, 5, 30, 2],
  [12, 6, 1, 1],
  [12, 6, -2, 0],
])('with %i spices, %i bags of flour and %i free cells %i cards can be made', (spices, flour, free, bound) => {
  const rule = { formulaID: 'formula', arrMaterialInfoList: [{ propID: 'flour', propCount: 2 }], distCostCurrency: {} };
  const spice = { propID: 'spice', propCount: 5, level: 1, bind: 0, distCostCurrency: {} };
  expect(makingBound(rule, spice, free, holding({ formula: 4, flour, spice: spices }))).toBe(bound);
});

// Currency 2 is 7 + 3 = 10 for each card, so 30 for three. At 0.8 the coins fall from 12346 to
// 9876.8 and are cut to 9876, while currency 2 stays at 100. A discount of 0 means none.
test('making adds up each currency, whatever its sign, and rounds the discount on coins down', () => {
  expect(makingCosts([{ 1: -500, 2: 7 }, { 2: -3 }], 3, 0)).toEqual({ 1: 1500, 2: 30 });
  expect(makingCosts([{ 1: 12346, 2: 100 }], 1, 0.8)).toEqual({ 1: 9876, 2: 100 });
});

// Chances are in hundredths of a percent. Times count whole days, so 30 hours read as one day, and
// 5 hours, less than a day, already read as expired.
test('chances and the times of talents as they read', () => {
  const now = Math.floor(Date.now() / 1000);
  expect([6850, 10000, 1233.3].map(percent)).toEqual(['68.5%', '100%', '12.33%']);
  expect([now + 30 * 3600, now + 5 * 3600, 2147483647].map((time) => talentTime(time, now))).toEqual([
    '[1天]',
    '[过期]',
    '[永久]',
  ]);
});
