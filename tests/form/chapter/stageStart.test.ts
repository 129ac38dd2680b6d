/*
 * Tests the window from which a stage is started: the way into a battle, the reasons for a
 * refusal, what it tells about a stage, its podium, drops and recommended cards. Many tests open
 * it directly with a record from mapOf, while hearBattles collects the requests to begin a battle.
 * The replies with the ranking and the sweep are lost or delayed on purpose, to show that the
 * window doesn't depend on them.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { NEW_ROLE } from '../../../sandbox/demoAccounts';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { analysesPropConfig } from '../../../src/config/analysesPropConfig';
import type { MapInfo } from '../../../src/config/records/chapter';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { DATA_TYPE, PROP_SUBTYPE, ROLE_BASE_ID, SCENE_BATTLE_TYPE } from '../../../src/define';
import { FORM_EVENT, FormPath } from '../../../src/define/client';
import { possibleDrops, recommendedCards } from '../../../src/form/chapter/briefing';
import { openAs, type Session } from '../../play/openAs';
import { after } from '../../play/progress';
import { inTown } from '../../town/fixture';
import { onMap, pointOf } from './fixture';

const RANKS = 'logic/map/GetMapWeeklyRankList';
const SWEEP = 'logic/battle/GetBattleAutoAwardDataList';

/**
 * Spreads the record into a new object, so a test can replace fields without changing the shared
 * table. The copy is shallow: nested lists still belong to the table.
 */
const mapOf = (mapId: number, more: Partial<MapInfo> = {}) => ({
  ...analysesChapterConfig.getMapInfoById(mapId)!,
  ...more,
});
const open = (me: Session, map: MapInfo) => me.finish(formMgr.openFormPath(FormPath.MAP_START_FORM, map));

/**
 * Returns the live list of calls, which goes on growing, so it has to be fetched before the tap
 * and can be read after it. The listener is its own owner here, and is removed with the same pair
 * when the test ends.
 */
function hearBattles() {
  const heard = vi.fn();
  EventListener.on(FORM_EVENT.ADD_BATTLE_SCENE, heard, heard);
  onTestFinished(() => EventListener.off(FORM_EVENT.ADD_BATTLE_SCENE, heard, heard));
  return heard.mock.calls;
}

test('from the town over the map into the battle, with double taps all the way', async () => {
  const { me, town } = await inTown('demo', after(1, 9));
  const battles = hearBattles();
  await me.tap('chapterBtn');
  await me.until(() => me.screens().includes('ChapterForm'));
  // Both taps are started before either is awaited, so the second one can arrive while the first
  // is still opening the window.
  await Promise.all([me.tap(pointOf(me, 10110)), me.tap(pointOf(me, 10110))]);
  // One mark in the whole tree, and on the tapped point: the second tap has added none.
  expect(me.findAll('SelectStatus').map(({ parent }) => parent)).toEqual([pointOf(me, 10110)]);
  const start = me.find('startBattleBtn');
  await Promise.all([me.tap(start), me.tap(start)]);
  await me.until(() => town.battleBaseScene && me.screens().includes('BattleForm'));
  // One entry for two taps on the start button, so the battle was requested once.
  expect(battles).toEqual([[SCENE_BATTLE_TYPE.SINGLE, 10110]]);
  expect(me.screens()).not.toContain('ChapterForm');
  expect(me.faults()).toEqual([]);
});

// The stages cost 5, so 5 is just enough and 4 is not. For a locked stage the lock is named even
// when the vitality is 0, so it takes precedence. A null stands for a start: one battle is heard
// and the window is gone.
test.each([
  [10110, 5, null],
  [10110, 4, '通关体力不足'],
  [10201, 99, '传菜口未解锁,需要依次通关前面关卡'],
  [10201, 0, '传菜口未解锁,需要依次通关前面关卡'],
  [10211, 99, '噩梦·传菜口未解锁,需要依次通关前面关卡'],
])('stage %i with a vitality of %i is refused with %s', async (mapId, vitality, refusal) => {
  const { me, form } = await onMap();
  const { mapType, chapterId } = analysesChapterConfig.getMapInfoById(mapId)!;
  // The map was opened at the first base chapter. Points of other chapters, such as 10201, can't
  // be found until the form has switched to theirs.
  form.initChapterMapData(mapType, chapterId);
  me.player.setValues({ [ROLE_BASE_ID.PASS_VITALITY]: vitality });
  await me.wait();
  const battles = hearBattles();
  await me.tap(pointOf(me, mapId));
  expect(me.texts('costVitalityLabel')).toEqual([`5/${vitality}`]);
  await me.tap('开始游戏');
  expect(battles).toHaveLength(refusal ? 0 : 1);
  expect(me.screens().includes('MapStartForm')).toBe(refusal !== null);
  if (refusal) expect(me.texts()).toContain(refusal);
});

// The star list [1, 75, 2] reads as 75 seconds, shown as 01:15, and 2 cards. An empty list must
// give zeros instead of a fault, and a chapter without a race gives a message about its
// configuration.
test.each<[string, number, Partial<MapInfo>, string[], string[]]>([
  ['a new stage', 10110, {}, ['首次通关奖励'], ['三星通关条件', '自动战斗']],
  ['a new one without prizes', 10110, { arrFirstPassPropList: [] }, ['三星通关条件'], ['首次通关奖励']],
  ['one with two stars', 10103, { arrStarList: [1, 75, 2] }, ['最小通关时间:01:15', '最小损卡数量:2张'], ['自动战斗']],
  ['one with three', 10101, { arrStarList: [] }, ['最小通关时间:00:00', '最小损卡数量:0张', '自动战斗', '[1-20]'], []],
  ['one without a race', 10101, { chapterId: 9 }, ['配置出错'], ['排行奖励等级限制']],
])('%s tells its own things', async (_name, mapId, more, shown, hidden) => {
  const me = await openAs('demo', after(1, 9));
  await open(me, mapOf(mapId, more));
  // Filtering both lists by what is on the screen and comparing with the first checks two things
  // at once: everything in `shown` is there, and nothing in `hidden` is.
  expect([...shown, ...hidden].filter((text) => me.texts().includes(text))).toEqual(shown);
  expect(me.faults()).toEqual([]);
});

test('the podium shows the fastest first, and a tap on one asks who he is', async () => {
  // The 75.9 seconds are cut to 01:15 and not rounded up to 01:16. The rival's 61 seconds give
  // 01:01 and put him first, and the third place stays empty.
  const me = await openAs('demo', ({ maps }) => maps.set(10510, { mapId: 10510, mapStar: 1, passTime: 75.9 }));
  const { accounts } = me.player.world;
  accounts.addInvented(9500, '快手', NEW_ROLE).maps.set(10510, { mapId: 10510, mapStar: 3, passTime: 61 });
  await open(me, mapOf(10510));
  const places = me.findAll('BattleRankGrid');
  expect(places.map((place) => me.texts(place).at(-1))).toEqual(['时间:01:01', '时间:01:15', '虚位以待']);

  // Replaced so that a tap is recorded without opening a form. The empty place is tapped first and
  // must leave no call, so the list holds just the winner.
  const opened = vi.spyOn(formMgr, 'openFormPath').mockResolvedValue(null);
  onTestFinished(() => opened.mockRestore());
  await me.tap(places[2]!);
  await me.tap(places[0]!);
  expect(opened.mock.calls).toEqual([[FormPath.ROLE_INFO_FORM, 9500]]);
});

test('lost replies hold nothing up, and late ones find the screen closed', async () => {
  const me = await openAs('demo');
  me.line.lose(RANKS);
  me.line.lose(SWEEP);
  await open(me, mapOf(10101));
  expect(me.texts()).toContain('开始游戏');
  // Right after opening, both parts are missing because their replies were lost. They turn up
  // later without the window being opened again.
  expect([me.findAll('虚位以待'), me.findAll('自动战斗')]).toEqual([[], []]);
  await me.until(() => me.findAll('自动战斗').length && me.findAll('BattleRankGrid').length);
  await me.tap('closeBtn');

  // The lost replies may already have left faults, so the late ones are measured against this list
  // and not against an empty one.
  const earlier = me.faults();
  // The delays have to be in place before the window opens and asks. The replies are let go when
  // it has closed, and must then not touch it.
  const releases = [me.line.delay(RANKS), me.line.delay(SWEEP)];
  await open(me, mapOf(10101));
  await me.tap('closeBtn');
  for (const release of releases) release();
  await me.wait();
  expect(me.faults()).toEqual(earlier);
});

test('a stage opens without a question, though the server never names its ranking and its sweep', async () => {
  const me = await openAs('demo');
  me.line.lose(RANKS, 2);
  me.line.lose(SWEEP, 2);
  await open(me, mapOf(10101));
  // With both replies lost twice, the podium settles for empty places, while the sweep stays
  // hidden. The further 5 seconds leave time for a question to pop up, which would show among the
  // screens.
  await me.until(() => me.findAll('虚位以待').length);
  await me.wait(5);
  expect({ screens: me.screens(), sweeps: me.findAll('自动战斗') }).toEqual({ screens: ['MapStartForm'], sweeps: [] });
});

test('drops begin with gift bags, and leave out unknown props and prizes that are won', async () => {
  await openAs('demo');
  const props = Object.entries(analysesPropConfig.getPropInfos());
  // Both props are looked up in the configuration by subtype, so the test holds no ids of its own:
  // a gift bag, and a prop with a lower subtype.
  const [gift] = props.find(([, { subType }]) => subType === PROP_SUBTYPE.GIFT_BAG)!;
  const [other] = props.find(([, { subType }]) => subType > 0 && subType < PROP_SUBTYPE.GIFT_BAG)!;
  const table = vi.spyOn(analysesChapterConfig, 'getMapDropPropIdsByMapId');
  // The gift bag comes last in the table but is expected first in the result. The id in the middle
  // is the unknown one, and must drop out.
  table.mockReturnValue({ [other]: 3, '0x12ffffff': 1, [gift]: 1 });
  onTestFinished(() => table.mockRestore());
  const dropsAt = (mapId: number) =>
    possibleDrops(mapOf(mapId, { arrFirstPassPropList: [{ propID: gift, propCount: 1 }] })).map(({ propsId }) =>
      MathUtil.dec2hex(propsId!),
    );
  // The gift is also the prize for a first pass. At 10510 it is still to be won and is listed
  // once, though it is both drop and prize; at 10101 it is won already and is left out, although
  // the table names it.
  expect(dropsAt(10510)).toEqual([gift, other]);
  expect(dropsAt(10101)).toEqual([other]);
});

// The list is filled up to 12 places: 3 cards leave 9. With 14 cards there is nothing to fill, and
// no card is cut off. A locked place has the id -1.
test.each([
  [3, 9],
  [14, 0],
])('%i recommended cards leave %i locked places', (count, locked) => {
  const cards = recommendedCards(
    mapOf(10101, { arrRecommendCardList: Array(count).fill({ cardID: FOOD_IDS.stove, level: 2 }) }),
  );
  expect(cards.filter(({ dataType, level }) => dataType === DATA_TYPE.CARD && level === 2)).toHaveLength(count);
  expect(cards.filter(({ id }) => id === -1)).toHaveLength(locked);
});
