/*
 * Tests the lookups behind guilds, love levels, shops, matches, awards and cookery, mostly at the
 * borders where one level gives way to the next. Each test fills a new reader with a tiny table
 * and queries it, so no state passes between tests. The ladders do not agree on whether reaching a
 * threshold is enough, and several searches depend on list order.
 */
import { expect, it } from 'vitest';
import { AnalysesAwardConfig } from '../../src/config/analysesAwardConfig';
import { AnalysesCookeryConfig } from '../../src/config/analysesCookeryConfig';
import { AnalysesGameConfig } from '../../src/config/analysesGameConfig';
import { AnalysesGuildConfig } from '../../src/config/analysesGuildConfig';
import { AnalysesMatchConfig } from '../../src/config/analysesMatchConfig';

/**
 * Each cost pays for one step and is not a running total, so levels(100, 200) is completed at 300.
 * The cost stands under both propCount and contribution, which lets one row shape serve all the
 * ladders.
 */
const levels = (...costs: number[]) =>
  costs.map((cost, i) => ({ level: i + 1, propCount: cost, contribution: cost, ratio: 1, propID: '0x1' }));

// A building moves up as soon as the cost is reached, a member and the guild only once it is
// exceeded: 100 leaves [0, 2] for the building but [100, 1] for the member. The remainder counts
// within the current step, 299 - 100 = 199. Past the last step there is no level entry and the
// remainder is 0.
it.each([
  // amount; for a building and for a member: [what is left for the next level, level]; the guild's level
  [0, [0, 1], [0, 1], 1],
  [99, [99, 1], [99, 1], 1],
  [100, [0, 2], [100, 1], 1],
  [101, [1, 2], [1, 2], 2],
  [299, [199, 2], [199, 2], 2],
  [300, [0, undefined], [200, 2], 2],
  [301, [0, undefined], [0, undefined], undefined],
])('climbs the guild ladders with %i', (amount, building, member, guild) => {
  const config = new AnalysesGuildConfig();
  config.initGuildConfig('guildBuildingLevelUp', { 1: levels(100, 200) });
  config.initGuildConfig('contributionLevelUp', levels(100, 200));
  config.initGuildConfig('guildContributionLevel', levels(100, 200));
  const built = config.getGuildBuildingLevelUp(1, amount);
  const given = config.getContributionLevelUp(amount);
  expect([built.currentPropCount, built.guildBuildingLevelUp?.level]).toEqual(building);
  expect([given.currentContribution, given.contributionLevelUp?.level]).toEqual(member);
  expect(config.getGuildContributionLevel(amount)?.level).toBe(guild);
});

// The closing time still belongs to the window, so 13:00 shows boss 1. At 22:00 nothing more
// follows that day, and the last boss stays.
it.each([
  ['10:00', 1],
  ['12:30', 1],
  ['13:00', 1],
  ['15:00', 2],
  ['22:00', 2],
])('shows the guild boss that is on or comes next at %s', (time, uniqueId) => {
  const config = new AnalysesGuildConfig();
  const boss = { minLevel: 1, maxLevel: 5 };
  // Boss 9 is on at all the tested times but starts at guild level 6, so level 5 must not see it.
  config.initGuildConfig('guildBattleBoss', [
    { ...boss, uniqueId: 9, minLevel: 6, startData: '00:00:00', endData: '23:59:59' },
    { ...boss, uniqueId: 1, startData: '12:00:00', endData: '13:00:00' },
    { ...boss, uniqueId: 2, startData: '20:00:00', endData: '21:00:00' },
  ]);
  // A date and time without a zone is read as local time; dividing turns milliseconds into the
  // seconds passed to the reader.
  const now = new Date(`2024-05-19T${time}:00`).getTime() / 1000;
  expect(config.getGuildBossInfoByLevel(5, now)?.uniqueId).toBe(uniqueId);
  expect(config.getGuildBossInfoByLevel(0, now)).toBeNull();
});

it('finds the love level reached and the next, which is the same at the top', () => {
  const config = new AnalysesGameConfig();
  config.initGameConfig(
    'loveLevel',
    [50, 100, 300].map((lovePoint, i) => ({ loveLevel: i, lovePoint })),
  );
  // Below the first 50 points even the next level is not found.
  const found = [49, 99, 300].map((points) => [
    config.getLoveLevelInfoByPoint(points)?.lovePoint,
    config.getNextLoveLevelInfoByPoint(points)?.lovePoint,
  ]);
  expect(found).toEqual([
    [undefined, undefined],
    [50, 100],
    [300, 300],
  ]);
});

it('names the first offer of every shop that sells a prop', () => {
  const config = new AnalysesGameConfig();
  const offer = (propIndex: number, propID: string) => ({ propIndex, propID });
  config.initGameConfig('shopInfos', {
    3: [offer(1, '0x2'), offer(2, '0x1'), offer(3, '0x1')],
    4: [offer(1, '0x2')],
    5: [offer(7, '0x1')],
  });
  // Shop 3 sells the prop twice and the earlier offer wins; shop 4 does not sell it and gets no
  // key.
  expect(config.getShopPropFrom('0x1')).toEqual({ 3: offer(2, '0x1'), 5: offer(7, '0x1') });
});

it('reaches a match level only above its points', () => {
  const config = new AnalysesMatchConfig();
  expect({ level: config.getRolePvpLevelByPoint(50), info: config.getRolePvpLevelInfoByPoint(50) }).toEqual({
    level: 1,
    info: undefined,
  });
  config.initMatchConfig('pvpLevelInfos', {
    1: { level: 1, point: 0 },
    2: { level: 2, point: 100 },
    3: { level: 3, point: 300 },
  });
  // Points must exceed a threshold, so 100 still gives 1 and 101 gives 2. Zero exceeds nothing and
  // gives 1 all the same.
  expect([0, 100, 101, 301].map((points) => config.getRolePvpLevelByPoint(points))).toEqual([1, 1, 2, 3]);
});

it('keeps the award kinds when the star awards arrive, and searches groups and steps in order', () => {
  const config = new AnalysesAwardConfig();
  const gives = (awardIndex: number) => ({ awardIndex, arrAwardPropInfoList: [{ propID: '0x1', propCount: 1 }] });
  config.initAwardConfig('awardInfos', { 1: { awardType: 1, arrAwardVerifyInfoList: [gives(4), gives(2)] } });
  config.initAwardConfig('starAwardInfos', { 1: { 1: [{ awardIndex: 1 }] } });
  // List order decides, not the index: 4 stands before 2.
  expect(config.getTotalRechargeGiftFrom('0x1')?.awardIndex).toBe(4);
  expect({
    awardsOfChapter1: config.getStarAwardInfoListById(1, 1).length,
    awardsOfChapter2: config.getStarAwardInfoListById(1, 2),
  }).toEqual({ awardsOfChapter1: 1, awardsOfChapter2: [] });

  const group = (propID: string) => ({ awardType: 2, arrHappyPropInfoList: [{ awardIndex: 1, propID }] });
  // Both groups have awardType 2 and an award with index 1, so the earlier group must answer.
  config.initAwardConfig('happyAwardPropInfoList', [group('0x5'), group('0x6')]);
  expect(config.getHappyAwardPropInfoByIndex(2, 1)?.propID).toBe('0x5');
});

it('tells which dishes touch a card, and nothing beyond their levels', () => {
  const config = new AnalysesCookeryConfig();
  const dish = { attrType: 8, addType: 1, arrAttrCardList: ['0x11'], arrAttrValues: [{ level: 1, add: 500 }] };
  config.initCookeryConfig('cookeryAttrs', { '0xa': dish, '0xb': dish, '0xc': { ...dish, arrAttrCardList: [] } });
  config.initCookeryConfig('cookeryUpgradeRule', { '0xa': { arrUpgradeMaterialList: [{ level: 1, propID: '0x1' }] } });
  // 0xc has an empty card list and therefore stays out.
  expect(config.getCookeryIdByModelID('0x11')).toEqual({ '0xa': '0x11', '0xb': '0x11' });
  expect(config.getCookeryAttrByModelID('0x11', '0xa', 1)).toEqual({ attrType: 8, addType: 1, attrAddValue: 500 });
  // Beyond the last defined level the answer is null, not the value of level 1.
  expect(config.getCookeryAttrByModelID('0x11', '0xa', 2)).toBeNull();
  expect(config.getCookeryUpgradeMatByLevel('0xa', 2)).toBeNull();
});
