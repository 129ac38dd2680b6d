/*
 * Checks the arithmetic on cards with small tables whose results can be worked out by hand: rates
 * and costs of strengthening and transfer, levels by skill points, random attributes, and the
 * values a held card takes into battle. Each test gets a new AnalysesCardConfig, filled through
 * `fill`, and adds or replaces the tables it needs. Clovers and dishes come from the shared prop
 * and cookery configs, which the card config consults during its calculations. Rule tables are
 * keyed by star level or hexadecimal card id, whereas held cards carry decimal ids.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { AnalysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesCookeryConfig } from '../../src/config/analysesCookeryConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import { COST_TYPE, GAME_CODE, NullCard } from '../../src/define';

/**
 * Table keys are hexadecimal, `cardId` in the rows and on held cards is decimal: 0x10 is 16 and
 * 0x20 is 32.
 */
const CARD = '0x00000010';
const GRADE_2 = '0x00000020';
const { COIN, MONEY, INSURANCE } = COST_TYPE;

let cards: AnalysesCardConfig;
const fill = (tables: Record<string, unknown>) => {
  for (const [name, table] of Object.entries(tables)) cards.initCardConfig(name, table);
};

beforeEach(() => {
  cards = new AnalysesCardConfig();
  // Only the first card has a weight row. A material with cardId 32 is still rated, and the shared
  // `baseCardId` 16 is what links the two. The weights for material levels 0, 1 and 2 are 300, 900
  // and 600.
  fill({
    cardInfos: { [CARD]: { cardId: 16, baseCardId: 16 }, [GRADE_2]: { cardId: 32, baseCardId: 16 } },
    cardUpgradeWeight: { [CARD]: { weightId: 1 } },
    cardUpgradeRule: {
      1: {
        distProbability: { [COIN]: 0, [MONEY]: 500, [INSURANCE]: 0 },
        distCostCurrency: { [COIN]: 1000, [MONEY]: 30, [INSURANCE]: 5 },
        arrWeightLevel: [300, 900, 600].map((probability, level) => ({ level, weightId: 1, probability })),
      },
    },
  });
  analysesPropConfig.initPropConfig('assistantInfos', {
    '0x00000099': { ratio: 1.2, distCostCurrency: { 1: 50, 2: 7 }, bind: 1 },
  });
});

describe('strengthening', () => {
  const material = (level: number, bind = 0) => ({ cardId: level === 1 ? 32 : 16, level, bind });
  const materials = [material(0), material(1), material(2)];
  // The defaults are neutral: no payment, no clover, a VIP factor of 1 and no additions. The
  // closing 0 is the insurance count.
  const rate = (list: typeof materials, extra = 0, clover = 0, vip = 1, skill = 0, privilege = 0) =>
    cards.calculateUpgradeCardRate({ level: 1 }, list, extra, clover, vip, skill, privilege, 0);

  // Best material 900, plus a third of 300 and of 600, makes 1200. The bonuses are added to one
  // factor, not multiplied in turn: 1 + 0.2 + 0.1 + 0.05 gives 1620, and the privilege of 100
  // makes 1720. Paying money adds 500 to 1200. Without material the rate stays 0 whatever is paid.
  // The cases hold functions because `cards` does not exist until `beforeEach` has run.
  test.each([
    ['the best counts in full, the others by a third', rate.bind(null, [...materials]), 1200],
    ['all bonuses', rate.bind(null, [...materials], 0, 0x99, 1.1, 0.05, 100), 1720],
    ['no material, no bonus', rate.bind(null, [], MONEY, 0x99, 1.1, 0.05, 100), 0],
    ['money adds its rate', rate.bind(null, [...materials], MONEY), 1700],
  ])('%s', (_, run, expected) => {
    const result = run();
    expect(result.code).toBe(GAME_CODE.SUCCESS);
    expect(result.baseProbability).toBeCloseTo(expected, 6);
  });

  test('extra payments and clovers have their price, and bind the card as bound materials do', () => {
    // Keys 1, 2 and 9 are coins, money and insurance. The 1000 coins are due in any case, the 30
    // money because that payment is chosen; insurance was not chosen and stays 0.
    expect(rate([material(0, 0)], MONEY)).toMatchObject({ bind: 0, distDeltaBaseValues: { 1: -1000, 2: -30, 9: 0 } });
    expect(rate([material(0, 1)]).bind).toBe(1);
    expect(rate([material(0)], INSURANCE).bind).toBe(1);
    // All costs of a clover are paid in coins, whatever currency the table names.
    expect(rate([material(0)], 0, 0x99)).toMatchObject({ bind: 1, distDeltaBaseValues: { 1: -1057, 2: 0 } });
  });

  test('the insurance counter sets the price', () => {
    const arrInsuranceCounts = [
      { index: 5, changeInsurance: 120 },
      { index: 10, changeInsurance: 150 },
    ];
    fill({ cardUpgradeInsurance: { 1: { beginInsurance: 100, arrInsuranceCounts } } });
    // A step applies from its index onwards: 0 is still below the first step and costs 100, 5
    // reaches the step of 120, and 12 is past the last one and keeps 150.
    expect([0, 5, 12].map((count) => cards.getUpgradeChangeInsurance(1, count))).toEqual([100, 120, 150]);
    const result = cards.calculateUpgradeCardRate({ level: 1 }, materials, INSURANCE, 0, 1, 0, 0, 5);
    // The counter's price takes the place of the 5 that the upgrade rule names for insurance.
    expect(result.distDeltaBaseValues[INSURANCE]).toBe(-120);
  });

  // A missing rule for the star level gives code 10; a material, clover or currency that cannot be
  // looked up gives 11. In each case the rate is 0, so a caller who reads it without the code sees
  // no chance.
  test.each([
    ['a star level without rule', () => cards.calculateUpgradeCardRate({ level: 9 }, [], 0, 0, 1, 0, 0, 0), 10],
    ['a material without row', () => rate([material(7)]), 11],
    ['an unknown clover', () => rate(materials, 0, 5), 11],
    ['a currency without price', () => rate(materials, COST_TYPE.CHEESE), 11],
  ])('%s is refused', (_, run, code) => {
    expect(run()).toMatchObject({ code, baseProbability: 0 });
  });
});

test('transfer: rate, cost, grade and a card without rule', () => {
  const rule = {
    distCostCurrency: { [COIN]: 200, [MONEY]: 10 },
    distProbability: { [COIN]: 1000, [MONEY]: 300 },
    arrTransCardIDList: [CARD, GRADE_2],
  };
  fill({ cardTransferRule: { [CARD]: rule } });
  const result = cards.calculateTransferCardRate({ cardId: 16 }, MONEY, 1.1, 50, 0.1);
  // The factors work on the base alone: 1000 times 1.1 + 0.1 is 1200, then 300 for the money and
  // 50 for the privilege follow.
  expect(result.baseProbability).toBeCloseTo(1550, 6);
  expect(result.distDeltaBaseValues).toEqual({ [COIN]: -200, [MONEY]: -10 });
  // The second grade stands in the first card's line, but rules are found by the card that begins
  // the transfer, and card 32 has none of its own.
  expect(cards.calculateTransferCardRate({ cardId: 32 }, 0, 1, 0, 0).code).toBe(GAME_CODE.CONFIG_NOT_EXIST);
  // The grade is the position in `arrTransCardIDList`, so GRADE_2 is 1, and a card outside the
  // line counts as 0. Without any rule the two methods differ: the card grade is 0, the battle
  // grade -1.
  expect({
    inLine: cards.getCardTransferGradeByID(CARD, GRADE_2),
    outsideLine: cards.getBattleTransferGradeByID(CARD, 'x'),
  }).toEqual({ inLine: 1, outsideLine: 0 });
  expect({
    cardGrade: cards.getCardTransferGradeByID('x', CARD),
    battleGrade: cards.getBattleTransferGradeByID('x', CARD),
  }).toEqual({ cardGrade: 0, battleGrade: -1 });
});

test('skill levels by points', () => {
  // `skillPoint` is the price of one level, not a running total. With prices 10 and 20, 15 points
  // pay for level 1 and leave 5 of the next 20. At the top, where 28 points pay exactly for all
  // seven levels, the bar reads 7 of 7 and not 0.
  const levels = (costs: number[]) => costs.map((skillPoint, i) => ({ level: i + 1, skillPoint }));
  fill({ trainSkillLevels: { a: levels([10, 20]), b: levels([1, 2, 3, 4, 5, 6, 7]), c: levels([10, 50, 5]) } });
  expect(cards.getSkillLevelByPoint('a', 15)).toEqual({ currentLevel: 1, currentPoint: 5, nextPoint: 20 });
  expect(cards.getSkillLevelByPoint('b', 28)).toEqual({ currentLevel: 7, currentPoint: 7, nextPoint: 7 });
  expect(cards.getSkillLevelByPoint('none', 15)).toEqual({ currentLevel: 0, currentPoint: 15, nextPoint: 0 });
  // Level 3 costs 5 and is reached with 20 points, although the 50 for level 2 are not covered: a
  // dear level does not end the search.
  expect(cards.getTrainSkillLevelByPoint('c', 20)?.level).toBe(3);
});

test('random attributes are drawn by weight and only where the star level allows', () => {
  const row = (attrId: number, attrLevel: number, attrPos = 0) => ({ attrPos, attrId, attrLevel, probability: 50 });
  fill({ randAttrRules: { 5: [row(1, 1), row(2, 2), row(3, 1, 2)] } });
  const random = vi.spyOn(Math, 'random');
  // Two rows of weight 50 and the extra 20 make a range of 120. The half puts each draw in the
  // middle of its unit, away from rounding at the borders. Draws 0 to 49 fall to attribute 1 and
  // the rest, with the extra 20, to attribute 2. The row with `attrPos` 2 takes no share.
  const draw = (x: number) => {
    random.mockReturnValue((x + 0.5) / 120);
    return cards.randCardAttr(1, 5, 0, 20)?.attrId;
  };
  expect([49, 50, 119].map(draw)).toEqual([1, 2, 2]);
  expect(cards.randCardAttr(1, 6, 0, 0)).toBeNull();

  cards.distCardInfos[CARD]!.randAttrType = 5;
  random.mockReturnValue(0);
  // A draw of 0 takes the first row. At level 7 the first pair of fields is drawn anew, while the
  // old 9 and 1 in the second pair are cleared.
  const held = { ...NullCard, cardId: 16, level: 7, randAttr3: 9, randAttr4: 1 };
  expect(cards.updateCardRandAttr(held, null)).toMatchObject({
    randAttr1: 1,
    randAttr2: 1,
    randAttr3: 0,
    randAttr4: 0,
  });
  // The passed card itself is changed, and its time is in seconds, more than 29 days ahead. One
  // level lower nothing may be held, so attribute and time are both reset.
  expect(held.randAttrTime).toBeGreaterThan(Date.now() / 1000 + 29 * 86400);
  expect(cards.updateCardRandAttr({ ...held, level: 6 }, null)).toMatchObject({ randAttr1: 0, randAttrTime: 0 });
  // The spy replaces the global `Math.random`, and this file has no hook that would restore it for
  // the tests that follow.
  random.mockRestore();
});

test('a held card fights with star, skill, dishes and the attributes that still hold', () => {
  const level = (attrId: number) => ({ attrId, arrAttrLevelList: [{ attrLevel: 1, value1: attrId, value2: 0 }] });
  fill({
    cardInfos: { [CARD]: { cardId: 16, baseCardId: 16, defaultHp1: 100, defaultAttack1: 7, randAttrType: 100 } },
    cardStars: { [CARD]: { starType: 6, arrStarValues: [100, 155] } },
    cardSkillAttrs: { [CARD]: { skillType: 8, arrSkillAttrValues: [0, 25] } },
    trainSkillLevels: { [CARD]: [{ level: 1, skillPoint: 10 }] },
    randAttrs: { 1: level(1), 2: level(2) },
    randAttrRules: { 100: [{ attrId: 2, attrLevel: 1 }] },
  });
  // The held dish 1 is at level 2, and its `add` of -1000 raises the value by a tenth. Dish 2 is
  // not among the dishes passed in and has no effect.
  analysesCookeryConfig.initCookeryConfig('cookeryAttrs', {
    '0x00000001': { attrType: 6, addType: 1, arrAttrCardList: [CARD], arrAttrValues: [{ level: 2, add: -1000 }] },
    '0x00000002': { attrType: 6, addType: 4, arrAttrCardList: [CARD], arrAttrValues: [{ level: 1, add: 9 }] },
  });
  const card = { ...NullCard, uniqueId: 'u', cardId: 16, level: 1, randAttr1: 1, randAttr2: 1 };
  // Star 1 selects 155, which replaces the 100 of the card; a tenth makes 170.5, rounded down to
  // 170. The 12 points pay for skill level 1, whose 25 replaces the attack of 7.
  const battle = cards.getLocalBattleCardData(card, { skillPoint: 12 }, { 1: 2 });
  // 155 plus a tenth, rounded down.
  expect(battle).toMatchObject({ uniqueId: 'u', star: 1, level: 0, defaultHp1: 170, defaultAttack1: 25 });
  expect(Object.keys(battle!.distRandAttrs)).toEqual(['1', '2']);
  // Second 1000 is long past, so the card's own attribute 1 lapses. Attribute 2 comes from the
  // rules for `randAttrType` 100 and has no end. Without skill points and dishes the star value
  // 155 and the attack 7 stand.
  const expired = cards.getLocalBattleCardData({ ...card, randAttrTime: 1000 }, null, {});
  expect(Object.keys(expired!.distRandAttrs)).toEqual(['2']);
  expect(expired).toMatchObject({ defaultHp1: 155, defaultAttack1: 7 });
  expect(cards.getBattleCardData(CARD, 1)).toMatchObject({ level: 1, star: 0, defaultHp1: 155 });
  expect(cards.getBattleCardData('x', 1)).toBeNull();
});

test.each([
  [1, 5, '至5'],
  [2, 330, '22秒'],
  [5, 100, '6.67秒'],
  [6, 30, '30%'],
  [11, 4, '4'],
])('star value text of type %i', (type, value, text) => {
  expect(cards.calculationStarValue(type, value)).toBe(text);
});

test('compose rules of a prop end with the one whose recipe it is', () => {
  const rule = (formulaID: string, propID: string) => ({ formulaID, arrMaterialInfoList: [{ propID }] });
  // Rule c repeats formula x and adds no second entry. Rule b, whose formula is the prop itself,
  // comes last even though it stands before c.
  fill({ cardComposeRule: { a: rule('x', 'p'), b: rule('p', 'y'), c: rule('x', 'p') } });
  expect(cards.getComposeRuleByFormula('p')).toEqual([rule('x', 'p'), rule('p', 'y')]);
});

test('lists the models that scripts create, also in their else branches, and wants the data loaded', () => {
  const bind = (arrExecuteList: object[], arrElseExecuteList: object[] = []) => ({
    arrActionList: [{ arrBindScript: [{ arrTouchList: [], arrExecuteList, arrElseExecuteList }] }],
  });
  const bullet = { scriptType: 5, modelID: '0x1' };
  const store = (modelID: string, data: object) => cards.setModelData({ modelID, ...data } as never);
  store('a', bind([], [bullet]));
  store('b', bind([{ scriptType: 11, outModelID: '0x2', inModelID: '0x3' }, { scriptType: 52, talentID: 38 }, bullet]));
  expect(cards.getModelScriptModelIDs('a')).toEqual({ '0x1': '0x1' });
  // The integer key 38 is listed first by the language. The others keep the order in which they
  // were found, with the outgoing model ahead of the incoming one.
  expect(Object.keys(cards.getModelScriptModelIDs('b'))).toEqual(['38', '0x2', '0x3', '0x1']);
  expect(() => cards.getModelScriptModelIDs('c')).toThrow('c数据未加载');
});
