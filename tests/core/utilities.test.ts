/*
 * Checks the number, time and card helpers, mostly through tables that pair an input with its
 * expected output. The time tests freeze the clock on a Thursday afternoon, since several helpers
 * fall back on the current moment when none is passed. The card tests build small records from
 * NullCard and look at how base values, stars, skills, dishes, random attributes and gems combine.
 * Expected moments are built from local date parts, so the results do not depend on the machine's
 * time zone.
 */
import { afterEach, beforeEach, describe, expect, it, test, vi } from 'vitest';
import type { CardInfo } from '../../src/config/records/card';
import { CommonUtil } from '../../src/core/commonUtil';
import { MathUtil } from '../../src/core/mathUtil';
import { TimeUtil } from '../../src/core/timeUtil';
import { BATTLE_ATTR_ADD_TYPE, CARD_BATTLE_ATTR_TYPE, CARD_STAR_TYPE, MODEL_TYPE, NullCard } from '../../src/define';

// Each row holds a function and its cases. The two money formats differ at their edges:
// formatMoney shortens from 10000 on, while toFixedWan waits until the value exceeds 100000 and
// then drops the rest, so 129999 becomes 12.0w.
test.each([
  [
    MathUtil.formatMoney,
    [
      [9999.9, '9999'],
      [10000, '1w'],
      [99999999, '9999w'],
      [123456789, '1U'],
    ],
  ],
  [
    MathUtil.toFixedWan,
    [
      [100000, '100000'],
      [100001, '10.0w'],
      [129999, '12.0w'],
      [99999.96, '100000'],
      [1234.56, '1234.6'],
    ],
  ],
  [
    MathUtil.dec2hex,
    [
      [0, '0x00000000'],
      [255, '0x000000ff'],
      [286392384, '0x11120040'],
    ],
  ],
  [
    MathUtil.hex2int,
    [
      ['0x11120040', 286392384],
      ['11120040', 286392384],
    ],
  ],
  [MathUtil.getStarLevelID, [[15, '0x00000015']]],
  [
    function first10(text: string) {
      // The limit counts a Chinese character as two. The cut comes after the character that
      // reaches the limit, so the result may be one too wide: 'a' and four characters make 9, and
      // the fifth is still taken, giving 11.
      return MathUtil.substring(text, 10);
    },
    [
      ['abcdef', 'abcdef'],
      ['一二三四五六', '一二三四五'],
      ['a一二三四五六', 'a一二三四五'],
    ],
  ],
  [
    MathUtil.utf8Encode,
    [
      ['a\r\nb', 'a\nb'],
      ['中', '\xe4\xb8\xad'],
    ],
  ],
  [
    MathUtil.isValidChinesePhoneNumber,
    [
      ['13800000000', true],
      ['12800000000', false],
      ['1380000000', false],
      ['138000000000', false],
    ],
  ],
  [
    function nextMultipleOf3(n: number) {
      return MathUtil.getNextMultiple(n, 3);
    },
    [
      [0, 3],
      [6, 9],
      [7, 9],
    ],
  ],
  [
    function combineAndSplit(n: number) {
      return MathUtil.splitFrom32bit(MathUtil.combineTo32bit(n, 345));
    },
    [
      [12, { num1: 12, num2: 345 }],
      [-3, { num1: -3, num2: 345 }],
    ],
  ],
] as [(value: never) => unknown, [input: unknown, output: unknown][]][])(
  '%o turns each input into its output',
  (format, cases) => {
    for (const [input, output] of cases) expect(format(input as never), String(input)).toEqual(output);
  },
);

it('makes codes that differ, within their alphabet', () => {
  const codes = MathUtil.generateUniqueCdkList(32, 1);
  // 32 codes of one character can differ only if each character of the alphabet is used once, so
  // the sorted codes spell it out. It lacks 0, i, l and o.
  expect([...codes].sort().join('')).toBe('123456789abcdefghjkmnpqrstuvwxyz');
  expect(MathUtil.generateUniqueID()).toMatch(/^[\da-z]{12}$/);
});

describe('times', () => {
  // A Thursday.
  const now = new Date(2024, 1, 29, 15, 30);
  const seconds = (...parts: [number, number, number?, number?, number?, number?]) =>
    +new Date(...(parts as [number, number])) / 1000;

  beforeEach(() => {
    vi.useFakeTimers({ now });
  });
  afterEach(() => {
    vi.useRealTimers();
  });

  it('finds the bounds of days, weeks, months and seasons', () => {
    const sunday = seconds(2024, 2, 3, 23, 59);
    // Ends of months and seasons are their last second, one before the next begins. Most values
    // are in seconds, but the current season's `lastTime` and getTargetTimestamp are in
    // milliseconds. One second before the start already counts as day -1, not 0.
    const found = [
      [TimeUtil.systemZeroTime(), seconds(2024, 1, 29)],
      [TimeUtil.systemZeroTime(1, sunday), seconds(2024, 2, 4)],
      [TimeUtil.getWeeklyMondayTimestamp(sunday), seconds(2024, 1, 26)],
      [TimeUtil.getWeeklyMondayTimestamp(seconds(2024, 1, 26)), seconds(2024, 1, 26)],
      [TimeUtil.getNextMondayTime(), seconds(2024, 2, 4)],
      [TimeUtil.getMonthEndTime(seconds(2024, 1, 1)), seconds(2024, 2, 1) - 1],
      [TimeUtil.getLastMonthTime(seconds(2024, 0, 31)), seconds(2023, 11, 1)],
      [TimeUtil.getSeasonFirstTime(seconds(2024, 4, 15)), seconds(2024, 3, 1)],
      [TimeUtil.getSeasonLastTime(seconds(2024, 4, 15)), seconds(2024, 6, 1) - 1],
      [TimeUtil.getCurrentSeasonDate().lastTime, seconds(2024, 3, 1) * 1000 - 1],
      [TimeUtil.getTargetTimestamp(20, 30), +new Date(2024, 1, 29, 20, 30)],
      [TimeUtil.daysBetween(99, 100), -1],
    ];
    expect(found.map(([time]) => time)).toEqual(found.map(([, expected]) => expected));
  });

  it.each([
    { at: now, is: ['isToday', 'isWeek', 'isMonth', 'isSeason'] },
    { at: new Date(2024, 2, 3, 23, 59), is: ['isWeek', 'isSeason'] },
    { at: new Date(2024, 1, 1), is: ['isMonth', 'isSeason'] },
    { at: new Date(2023, 1, 29), is: [] },
    { at: new Date(0), is: [] },
  ])('knows what $at belongs to', ({ at, is }) => {
    const tests = ['isToday', 'isWeek', 'isMonth', 'isSeason'] as const;
    // The same moment is tried as a Date and as a number of seconds, and both must give the same
    // answers.
    for (const moment of [at, at.getTime() / 1000]) expect(tests.filter((name) => TimeUtil[name](moment))).toEqual(is);
  });

  // A text without an offset is read as local time, one with an offset or Z as the moment it
  // names: 19:00:03 at +08:00 is 11:00:03 UTC.
  it.each([
    ['2026-03-04 19:00:03'],
    ['2026-03-04T19:00:03'],
    ['2026-03-04 19:00:03.527'],
    ['2026-03-04 11:00:03+00', 'told'],
    ['2026-03-04 19:00:03.527+08:00', 'told'],
    ['2026-03-04T11:00:03.527Z', 'told'],
  ])('reads the date that a server writes as %s', (text, zone = 'local') => {
    const moment = zone === 'told' ? Date.UTC(2026, 2, 4, 11, 0, 3) : new Date(2026, 2, 4, 19, 0, 3).getTime();
    expect(Math.floor(TimeUtil.getTime(text))).toBe(moment / 1000);
  });

  it('writes durations', () => {
    // Without the flag the seconds are left out, so 59 seconds show as 00:00. In `between`, a gap
    // of exactly 86400 seconds is still written as 24:00:00; one second more switches to a count
    // of days.
    const found = [
      [TimeUtil.formatTimeForSecond(59), '00:00'],
      [TimeUtil.formatTimeForSecond(3725, true), '01:02:05'],
      [TimeUtil.formatTimeForSecond(-5, true), '00:00:00'],
      [TimeUtil.formatTime(3725e3, 'mm:ss'), '02:05'],
      [TimeUtil.formatTime(125 * 3600e3, 'hh:mm:ss'), '125:00:00'],
      [TimeUtil.between(86500, 100), '24:00:00'],
      [TimeUtil.between(86501, 100), '1'],
      [TimeUtil.formatFen(61), '2分'],
      [TimeUtil.formatHourTimeStr('20:30:00'), 73800],
    ];
    expect(found.map(([text]) => text)).toEqual(found.map(([, expected]) => expected));
  });

  it('checks whether now lies between two dates', () => {
    expect(TimeUtil.isNowValid('2024-02-29 15:00:00', '2024-03-01')).toBe(true);
    // The start itself does not count as between, so a range that begins exactly now is not yet
    // valid.
    expect(TimeUtil.isNowValid(now, '2024-03-01')).toBe(false);
    expect(TimeUtil.isNowValid('never', '2024-03-01')).toBe(false);
  });
});

describe('battle cards', () => {
  const { ATTACK1, HP1 } = CARD_BATTLE_ATTR_TYPE;
  const info = { modelID: '0x11110001', modelType: MODEL_TYPE.CARD, defaultAttack1: 101, defaultHp1: 90 } as CardInfo;
  const { ATTR_ADD_TYPE_1: RAISE, ATTR_ADD_TYPE_2: LOWER, ATTR_ADD_TYPE_3: ADD } = BATTLE_ATTR_ADD_TYPE;

  // For the first two types the value is in ten-thousandths and the type alone decides the
  // direction: 500 on 101 gives 106.05, cut to 106, and -500 gives the same. The third type adds
  // the value as it is, with a missing base counting as 0.
  it.each([
    { base: 101, addType: RAISE, attrAddValue: 500, attack: 106 },
    { base: 101, addType: RAISE, attrAddValue: -500, attack: 106 },
    { base: 101, addType: LOWER, attrAddValue: 500, attack: 95 },
    // Exact arithmetic would give one more.
    { base: 100, addType: RAISE, attrAddValue: 1300, attack: 112 },
    { base: 90, addType: LOWER, attrAddValue: 3000, attack: 62 },
    { base: undefined, addType: ADD, attrAddValue: 20, attack: 20 },
  ])('a dish of type $addType and $attrAddValue makes $attack of $base', ({ base, attack, ...dish }) => {
    const own = { ...info, defaultAttack1: base } as CardInfo;
    // The trailing 7 is added after the dish has been worked out and cut, so the percentage does
    // not touch it.
    const card = CommonUtil.convertBattleCardData(NullCard, own, {}, {}, {}, [{ attrType: ATTACK1, ...dish }], 7);
    expect(card).toMatchObject({ defaultAttack1: attack + 7, defaultAttack2: 0 });
  });

  it('lets a skill win over the star', () => {
    const card = CommonUtil.convertBattleCardData(NullCard, info, { [ATTACK1]: 1, [HP1]: 2 }, { [ATTACK1]: 3 }, {}, []);
    expect(card).toMatchObject({ defaultAttack1: 3, defaultHp1: 2 });
  });

  it('resets the star of a card beyond the highest one, but not that of an enemy', () => {
    const cardStar = { modelID: '', starDesc: '', starType: CARD_STAR_TYPE.INCREASE_ATTACK, arrStarValues: [50] };
    // Writing index 19 leaves holes between the first value and this one. Star 19 therefore has
    // its own value, 500, while a card that is reset falls back to the first, 50.
    cardStar.arrStarValues[19] = 500;
    const at19 = (modelType: MODEL_TYPE) =>
      CommonUtil.convertBattleEntityData('0x1', 19, { ...info, modelType }, cardStar);
    expect(at19(MODEL_TYPE.CARD)).toMatchObject({ star: 0, level: 0, defaultAttack1: 50 });
    expect(at19(MODEL_TYPE.ENEMY)).toMatchObject({ star: 19, defaultAttack1: 500 });
  });

  it('keeps random attributes while they hold, and lets fixed ones win', () => {
    const levels = [1, 2].map((attrLevel) => ({ attrLevel, value1: attrLevel, value2: 0 }));
    const attrs = Object.fromEntries([7, 8].map((attrId) => [attrId, { attrId, arrAttrLevelList: levels }])) as never;
    // The fields form pairs of attribute id and level: 7 at level 1 and 8 at level 1. A
    // randAttrTime of 0 keeps them without limit, while a moment in the past drops them and leaves
    // the fixed rules alone.
    const card = { ...NullCard, randAttr1: 7, randAttr2: 1, randAttr3: 8, randAttr4: 1 };
    const levelsOf = (randAttrTime: number, rules: { attrId: number; attrLevel: number }[]) =>
      Object.entries(CommonUtil.convertCardRandAttr({ ...card, randAttrTime }, rules, attrs)).map(
        ([id, { attrLevel }]) => `${id}:${attrLevel}`,
      );
    expect(levelsOf(0, [])).toEqual(['7:1', '8:1']);
    expect(levelsOf(TimeUtil.getTimestamp() - 1, [{ attrId: 8, attrLevel: 2 }])).toEqual(['8:2']);
    // Attribute 8 takes the fixed level 2 over its random level 1. Attribute 9 has no record in
    // `attrs` and is left out without an error.
    expect(
      levelsOf(0, [
        { attrId: 8, attrLevel: 2 },
        { attrId: 9, attrLevel: 1 },
      ]),
    ).toEqual(['7:1', '8:2']);
  });

  it('takes the gems that are in their slots', () => {
    const gem = { level: 3 } as never;
    // Slot numbers are looked up as eight-digit hex keys, so 255 finds 0x000000ff. The 0 and the 1
    // have no gem under their keys and are skipped.
    expect(CommonUtil.covertEquipGems({ gem0: 0, gem1: 1, gem2: 255 }, { '0x000000ff': gem })).toEqual([gem]);
  });
});

it('signs a call', () => {
  const values = { platformId: 1, uin: 10001, time: 86400, accountId: 5 };
  expect(CommonUtil.generateSignature(values, 'abc')).toBe('1,10001,86400,5,abc');
});
