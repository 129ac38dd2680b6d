/*
 * Covers the arithmetic behind a role: levels from points, percentages from attribute points, and
 * the totals that skills and equipment add up to. The shared config readers are filled once before
 * the tests, and the totals come from looking up worn items and learnt skills in those tables. The
 * role level test makes its own reader because it first needs one without an experience table.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesEquipConfig } from '../../src/config/analysesEquipConfig';
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import { AnalysesRoleConfig, analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import { EQUIP_ATTR_TYPE, EQUIP_POS_TYPE, NullEquip } from '../../src/define';

const VIP_POINTS = [0, 50, 200, 500, 1000, 2000, 5000, 10000, 20000, 50000, 1e5, 2e5, 5e5, 8e5, 1.1e6, 1.5e6];
const { COLLECT_FIRE_TIME, ATTACK, HP, EXP, ATTACK_POWER_BONUS, HEALTH_BONUS, STRENGTH, VITALITY } = EQUIP_ATTR_TYPE;

/** Equipment with its position and what it gives. */
const EQUIPS = [
  { id: 1, pos: EQUIP_POS_TYPE.RING, defaultAttack1: 0, defaultHp1: 150 },
  { id: 2, pos: EQUIP_POS_TYPE.RING, defaultAttack1: 0, defaultHp1: 120 },
  { id: 3, pos: EQUIP_POS_TYPE.SUB_WEAPON, defaultAttack1: 40, defaultHp1: 40 },
  { id: 4, pos: EQUIP_POS_TYPE.COSTUME, defaultAttack1: 10, defaultHp1: 20 },
  { id: 5, pos: EQUIP_POS_TYPE.BADGE, defaultAttack1: 0, defaultHp1: 0 },
];
const hex = (id: number) => `0x0000000${id}`;
const wear = (id: number, more = {}) => ({ ...NullEquip, itemId: id, ...more });

beforeAll(() => {
  const byID = Object.fromEntries(EQUIPS.map((equip) => [hex(equip.id), equip]));
  analysesCardConfig.initCardConfig('modelInfos', byID);
  analysesCardConfig.initCardConfig('cardInfos', byID);
  const attr = (attrType: number, value1: number) => ({
    attrType,
    arrAttrLevelList: [{ attrLevel: 1, value1, value2: 9 }],
  });
  analysesEquipConfig.initEquipConfig('equipRandAttrs', { 1: attr(VITALITY, 25), 2: attr(ATTACK, 5) });
  // The attribute table has no level 7, so the second entry must add nothing: the sub-weapon case
  // expects 100 + 5 attack.
  analysesEquipConfig.initEquipConfig('equipFixedAttrs', {
    [hex(3)]: [
      { attrId: 2, attrLevel: 1 },
      { attrId: 2, attrLevel: 7 },
    ],
  });
  analysesEquipConfig.initEquipConfig('badgeAttrs', { [hex(5)]: [{ attrType: STRENGTH, attrValue: 60 }] });
  analysesEquipConfig.initEquipConfig('gemLevels', { [hex(9)]: { baseGemID: hex(8), level: 1, value: 30 } });
  analysesEquipConfig.initEquipConfig('equipGems', { [hex(8)]: { gemSkillType: 13 } });
  analysesRoleConfig.initRoleConfig('roleSkillInfos', { 201: { roleSkillType: 16 }, 202: { roleSkillType: 17 } });
  analysesRoleConfig.initRoleConfig('roleSkillTasks', {
    201: [{ level: 1, addValue: 10 }],
    202: [{ level: 1, addValue: 20 }],
  });
  const vips = VIP_POINTS.map((vipExp, level) => {
    // Rounding makes each multiple the double nearest to its two-decimal value, and the
    // percentages expected further down depend on that.
    const multiple = Number((1 + level / 50).toFixed(2));
    return { level, vipExp, passExpMultiple: multiple, passCoinMultiple: multiple, passDropMultiple: multiple };
  });
  analysesRoleConfig.initRoleConfig('vipInfos', { ...vips });
});

test('role level: a threshold still belongs below, the last level is kept beyond it', () => {
  const reader = new AnalysesRoleConfig();
  expect(reader.getRoleLevel(5).level).toBe(0);
  reader.initRoleConfig('experiences', [0, 100, 300, 600]);
  const levels = [0, 1, 100, 101, 300, 600, 601, 99999].map((exp) => reader.getRoleLevel(exp));
  expect(levels.map((entry) => entry.level)).toEqual([0, 1, 1, 2, 2, 3, 3, 3]);
  expect(levels[0]).toEqual({ level: 0, prevExp: 0, nextExp: 100 });
  // The neighbours are those of the level's own entry: level 2 stands at 300, between 100 and 600.
  expect(levels[3]).toEqual({ level: 2, prevExp: 100, nextExp: 600 });
  expect(levels[7]).toEqual({ level: 3, prevExp: 300, nextExp: undefined });
});

// Unlike role experience, VIP points equal to a threshold already reach its level, so 50 gives 1.
// At the top, the next level is the top itself.
test.each([
  [0, 0, 1],
  [49, 0, 1],
  [50, 1, 2],
  [9999, 6, 7],
  [10000, 7, 8],
  [1500000, 15, 15],
  [5000000, 15, 15],
])('%i VIP points: level %i, next %i', (points, level, next) => {
  expect({
    level: analysesRoleConfig.getRoleVipLevel(points),
    next: analysesRoleConfig.getRoleNextVipLevel(points),
  }).toEqual({ level, next });
});

test('VIP percentages are cut down in double precision', () => {
  const percents = VIP_POINTS.map((_, level) => analysesRoleConfig.getRoleVipAttrAddition(level)[EXP]);
  // Level 7 gives 13, not 14: in doubles 1.14 - 1 is slightly below 0.14, and the fraction left
  // after multiplying by 100 is dropped.
  expect(percents).toEqual([0, 2, 4, 6, 8, 10, 12, 13, 15, 17, 19, 21, 24, 26, 28, 30]);
});

// The gain per point shrinks: 20 points give 200, the 5 after them add 25, and the 10 beyond 50
// add just 20. Negative points give 0.
test.each([
  [-1, 0],
  [20, 200],
  [25, 225],
  [50, 350],
  [60, 370],
])('%i points give %i percent', (points, percent) => {
  expect(analysesGameConfig.convertAttrPreAddition(points)).toBe(percent);
});

// A percentage applies to base plus equipment: vitality makes (500 + 20) × 3.25 = 1690 HP, and the
// badge 100 × 4.7 = 470 attack. Both rings add HP, 500 + 150 + 120 = 770, though the later one
// alone sets COLLECT_FIRE_TIME. Skill 201 adds its 10 directly as a percentage, while the 20 of
// skill 202 are converted like points and become 200.
test.each([
  ['nothing', [], [], { [COLLECT_FIRE_TIME]: 200, [ATTACK]: 100, [HP]: 500 }],
  [
    '25 points of vitality',
    [],
    [wear(4, { attrId1: 1, attrValue1: 1 })],
    { [HEALTH_BONUS]: 225, [HP]: 1690, [ATTACK]: 110 },
  ],
  ['an attribute of level 0', [], [wear(4, { attrId1: 1 })], { [HEALTH_BONUS]: 0 }],
  ['two rings: the later counts', [], [wear(1), wear(2)], { [COLLECT_FIRE_TIME]: 120, [HP]: 770 }],
  ['a sub-weapon: its attributes alone', [], [wear(3)], { [ATTACK]: 105, [HP]: 500 }],
  ['a badge', [], [wear(5)], { [STRENGTH]: 60, [ATTACK_POWER_BONUS]: 370, [ATTACK]: 470 }],
  ['a gem', [], [wear(5, { gem0: 9, gem2: undefined })], { [HP]: 530 }],
  ['skills: vitality is a percentage', [201, 202], [], { [HEALTH_BONUS]: 10, [HP]: 550, [ATTACK_POWER_BONUS]: 200 }],
])('role totals with %s', (_, skills, equips, expected) => {
  const learnt = skills.map((skillId) => ({ skillId, skillLevel: 1 }));
  expect(analysesGameConfig.getRoleAllAttrAddition(0, learnt as never, equips as never)).toMatchObject(expected);
});

test('the forge draws attributes that differ, and their levels by weight', () => {
  const draw = (values: number[], count: number) => analysesEquipConfig.getRandomUniqueAttrId(values, count).sort();
  expect(draw([4, 4, 5, 6, 6], 3)).toEqual([4, 5, 6]);
  expect(draw([4, 4, 5], 3)).toEqual([4, 5]);
  const random = vi.spyOn(Math, 'random');
  const place = (x: number) => {
    random.mockReturnValue(x);
    return analysesEquipConfig.getRandomAttrIdLevel([10, 0, 30]);
  };
  // The weights add up to 40: 0.249 lands at 9.96, inside the first 10, while 0.25 lands on 10 and
  // passes over level 2, whose weight is zero.
  expect([0, 0.249, 0.25, 0.999].map(place)).toEqual([1, 1, 3, 3]);
  random.mockRestore();
});
