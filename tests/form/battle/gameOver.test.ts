import { describe, expect, onTestFinished, test, vi } from 'vitest';
import { FOOD_IDS, MOUSE_IDS, THINGS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { analysesGuildConfig } from '../../../src/config/analysesGuildConfig';
import type { MapInfo } from '../../../src/config/records/chapter';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { systemTimeMgr } from '../../../src/core/systemTimeMgr';
import { baseData } from '../../../src/data/baseData';
import { battleServerData } from '../../../src/data/battleServerData';
import { CHECK_GUIDE_DATA_STATUS, DIST_GUIDE_MISS_LIST, guideData } from '../../../src/data/guide';
import { guildServerData } from '../../../src/data/guildServerData';
import { propServerData } from '../../../src/data/propServerData';
import { roleServerData } from '../../../src/data/roleServerData';
import {
  BATTLE_RESULT_TYPE,
  BATTLE_STATE,
  BATTLE_TYPE,
  MAP_TYPE,
  MATCH_TYPE,
  ROLE_BASE_ID,
  ROLE_PRIVILEGE_TYPE,
} from '../../../src/define';
import { COMPOSE_TYPE, ENTER_MAIN_SCENE_TYPE, FORM_EVENT, FormPath, ROLE_TAB } from '../../../src/define/client';
import { Skeleton } from '../../../src/engine';
import { winRateText } from '../../../src/form/base/percent';
import {
  advanceAutoRun,
  checkBattleBossInfo,
  checkGuildExpeditionInfo,
  exitsAfterWin,
  mayFightAgain,
} from '../../../src/form/battle/result/exits';
import { metConditions, sortedDrops, starConditionsText } from '../../../src/form/battle/result/summary';
import { todaysMapId } from '../../../src/form/demonic/golems';
import { pretendTeam } from '../../../src/gallery/pretendTeam';
import { logicClient } from '../../../src/net/LogicClient';
import { teamClient } from '../../../src/net/TeamClient';
import type { BattleGameResultData } from '../../../src/protocols/records';
import { enterBattle } from '../../play/battle';
import { openAs, type Session } from '../../play/openAs';
import { after } from '../../play/progress';
import { fromTown, heard } from './fixture';

const { SUCCESS, FAILED, DRAW, ENEMY_ESCAPE, EXCEPTION } = BATTLE_RESULT_TYPE;
const MAP = 10102;
const EARLIER = { mapId: MAP, mapStar: 1, passTime: 200 };
const EXITS = ['离开组队', '返回', '再战', '下一关'];

function showResult(
  me: Session,
  changes: Partial<BattleGameResultData> = {},
  isFirstClear = false,
  ...intruder: [modelID?: string]
) {
  const result = {
    resultType: SUCCESS,
    battleType: BATTLE_TYPE.PASS,
    mapType: MAP_TYPE.BASE,
    mapId: MAP,
    passStar: 2,
    passTime: 125.7,
    coin: 240,
    exp: 51,
    battleScoreRatio: 100,
    distDropPropCount: {},
    honor: 0,
    deltaPoint: 0,
    ...changes,
  };
  const before = isFirstClear ? undefined : EARLIER;
  return me.finish(formMgr.openFormPath(FormPath.BATTLE_GAME_OVER_FORM, result, before, ...intruder));
}

const closeResult = () => formMgr.closeFormPath(FormPath.BATTLE_GAME_OVER_FORM);
const exitsOf = (me: Session) => me.texts().filter((text) => EXITS.includes(text));
const setValues = (values: Record<number, number>) => Object.assign(roleServerData.getRoleBaseValues(), values);

test.each([
  [3, ['角色']],
  [4, ['合成屋', '角色']],
  [9, ['合成屋', '训练', '角色']],
])('after stage 1-%i a defeat advises only what is open: %j', async (stage, ways) => {
  const me = await openAs('demo', after(1, stage));
  await showResult(me, { resultType: FAILED, passStar: 0 });
  expect(['合成屋', '训练', '角色'].filter((way) => me.texts().includes(way))).toEqual(ways);
  expect(
    me
      .texts('failDescLabel')[0]!
      .split(',')
      .map((advice) => ways.findIndex((way) => advice.startsWith(way))),
  ).toEqual(ways.map((_, i) => i));
});

test('whom the guide still leads is advised how to plant, and sent nowhere', async () => {
  const me = await openAs('demo', after(1, 2));
  await showResult(me, { resultType: FAILED, passStar: 0 });
  expect(me.texts('failDescLabel')).toEqual([expect.stringContaining('种')]);
  expect(me.texts()).not.toContain('角色');
});

test.each([
  ['the mouse that got through', 2, /^牙签探子闯过了防线。\n合成屋/],
  ['the hole that let a mouse out', 1, /^老鼠从洞里钻过了防线。.+年糕塞子堵住。\n合成屋/],
])('a defeat names %s', async (_name, row, words) => {
  const me = await openAs('demo');
  const { battle } = await enterBattle(me, 10107);
  await me.tap('startBattleBtn');
  const mice = () => battle.lists.arrEnemyCommonModelList;
  await me.until(() => mice().length);
  Object.assign(mice()[0]!, { row });
  mice()[0]!.position.x = battle.grid.battleMapData.gameOverX - 1;
  await me.until(() => me.screens().includes('BattleGameOverForm'));
  expect(me.texts('failDescLabel')).toEqual([expect.stringMatching(words)]);
});

test.each([
  ['the holes that the marshal digs', 10110, '元帅在阵里挖的洞'],
  ['a hole, before there is a plug', 10103, '洞的左边种上射手'],
  ['a hole in the dark, where shooters see nothing', 10106, '洞的左边种打更椒'],
])('a defeat tells what helps against %s', async (_name, mapId, words) => {
  const me = await openAs('demo');
  const { battle } = await enterBattle(me, mapId);
  await me.tap('startBattleBtn');
  Object.assign(battle, { intruderID: THINGS.hole.modelID });
  battle.setBattleStatus(BATTLE_STATE.FAILURE);
  await me.until(() => me.screens().includes('BattleGameOverForm'));
  expect(me.texts('failDescLabel')).toEqual([expect.stringContaining(words)]);
});

const WAYS = ['合成屋', '训练', '角色'];

test.each([
  ['umbrella', 3, '面粉袋', '每一行都种上攻击卡牌', []],
  ['sock', 5, '打更椒', '合成屋提升卡牌等级', ['合成屋']],
] as const)(
  'a newcomer whom the %s has beaten after stage 1-%i hears of %s',
  async (mouse, stage, help, advice, ways) => {
    const me = await openAs('新人', after(1, stage));
    await showResult(me, { resultType: FAILED, mapId: 10101 + stage }, true, MOUSE_IDS[mouse]);
    const [words = ''] = me.texts('failDescLabel');
    expect(words.split('\n')).toEqual([expect.stringContaining(help), expect.stringContaining(advice)]);
    // The newcomer has one weapon and no gem, so the role screen is not offered.
    expect(WAYS.filter((way) => me.texts().includes(way))).toEqual(ways);
  },
);

test('who lacks a card that the stage is recommended with is told so, in place of how to get stronger', async () => {
  const me = await openAs('demo', (player) => {
    after(2, 3)(player);
    for (const [id, { cardId }] of player.cards) if (cardId === Number(FOOD_IDS.ricecake)) player.cards.delete(id);
  });
  await showResult(me, { resultType: FAILED, mapId: 10204 });
  expect(me.texts('failDescLabel')).toEqual(['这一关用得上年糕塞子，你还没有。商城的“卡牌”里能买到']);
});

test.each([
  ['a spare card', COMPOSE_TYPE.UPGRADE, 2],
  ['one card of a kind', COMPOSE_TYPE.CARD_LEVEL, 1],
])('with %s, the way to the compose house leads to its tab %i', async (_name, tab, count) => {
  const { me, scene } = await fromTown(MAP, 'demo', (player) => {
    player.cards.clear();
    player.updateCards(Array.from({ length: count }, () => player.newCard(Number(FOOD_IDS.xiaolong))));
  });
  scene.battle.setBattleStatus(BATTLE_STATE.FAILURE);
  await me.until(() => me.screens().includes('BattleGameOverForm'));
  await me.tap('合成屋');
  await me.until(() => me.screens().includes('ComposeForm'));
  await me.wait(1);
  expect(formMgr.getComponentByUid(FormPath.COMPOSE_FORM)!.menu.selectIndex).toBe(tab);
});

/** Changes a stage, for example its kind. Its chapter still lists it. */
function pretendStage(mapId: number, changes: Partial<MapInfo>): void {
  const map = analysesChapterConfig.getMapInfoById(mapId)!;
  const original = { ...map };
  const points = analysesChapterConfig.getChapterInfoByIdType(map.chapterId, map.mapType);
  const listed = vi.spyOn(analysesChapterConfig, 'getChapterInfoByIdType').mockReturnValue(points);
  Object.assign(map, changes);
  onTestFinished(() => {
    Object.assign(map, original);
    listed.mockRestore();
  });
}

describe('what a result shows', () => {
  test('the summary of a win, with its stars half a second later', async () => {
    const me = await openAs('demo');
    await showResult(me, { distDropPropCount: { [PROPS.flour]: 3 } });
    const stars = me.find('starSpine').getComponent(Skeleton)!;
    expect(me.texts()).toEqual(expect.arrayContaining(['02:05', '240', '51', 'x3', '配方材料可在合成屋合成相应卡牌']));
    expect(me.findAll('tick')).toHaveLength(2);
    expect(stars.playing).toBe('IDLE0');
    await me.wait(0.5);
    expect(stars.playing).toBe('IDLE2');
    await me.tap('starPassTipNode');
    expect(me.texts()).toContain(starConditionsText(analysesChapterConfig.getMapInfoById(MAP)!.arrStarList));
    expect(me.faults()).toEqual([]);
  });

  test('the way on shows as soon as the server tells that the next stage is open', async () => {
    const me = await openAs('demo', after(1, 4));
    await showResult(me, { mapId: 10105 }, true);
    expect(exitsOf(me)).toEqual(['返回', '再战']);
    const place = me.find('againBattleBtn').worldPosition;
    me.player.push('logic/notify/NotifyUpdateMapData', { mapData: { ...EARLIER, mapId: 10105 } });
    me.player.setValues({ [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: 5 });
    await me.wait();
    expect(exitsOf(me)).toEqual(['返回', '再战', '下一关']);
    // Who taps at that moment hits what he has aimed at.
    expect(me.find('againBattleBtn').worldPosition).toEqual(place);
  });

  test('doubled experience is shown as its half, twice', async () => {
    const me = await openAs('demo');
    const privilegeTime = systemTimeMgr.systemTime + 60;
    roleServerData.setRolePrivilegeDataList([
      { privilegeType: ROLE_PRIVILEGE_TYPE.DOUBLE_EXP, value: 2, privilegeTime },
    ]);
    await showResult(me);
    expect(me.texts()).toEqual(expect.arrayContaining(['25.5', 'x2']));
    expect(me.findAll('doubleDropNode')).toEqual([]);
  });

  test('precious drops come first, in the order given', async () => {
    await openAs('demo');
    const drops = sortedDrops({ [PROPS.flour]: 1, [PROPS.coin]: 1, [PROPS.xiaolongGift]: 1 });
    expect(drops.map(({ propsId }) => MathUtil.dec2hex(propsId))).toEqual([
      PROPS.coin,
      PROPS.xiaolongGift,
      PROPS.flour,
    ]);
  });

  test.each([
    [3, 300, [true, true, true]],
    [2, 150, [true, true, false]],
    [2, 151, [true, false, true]],
    [1, 300, [true, false, false]],
  ])('%i stars after %i of 150 seconds: %j', (passStar, passTime, conditions) => {
    expect(metConditions({ passStar, passTime }, [0, 150, 2])).toEqual(conditions);
  });

  test('the rate of wins and what each star asks for, in words', () => {
    expect([winRateText(0, 0), winRateText(1, 2)]).toEqual(['0%', '33.33%']);
    expect(starConditionsText([0, 150, 2, 9])).toBe('1.胜利通关2.通关时间小于02:303.损失卡牌不超过2');
    expect(starConditionsText([0])).toBe('1.胜利通关');
  });

  test.each(['before', 'after'])('a new level is announced once, when it is told %s the result', async (moment) => {
    const me = await openAs('demo');
    roleServerData.setCurrentRoleLevel(11);
    if (moment === 'before') roleServerData.updateCurrentRoleLevel(12);
    await showResult(me);
    if (moment === 'after') roleServerData.updateCurrentRoleLevel(12);
    await me.wait(1);
    // Any news makes the screen look again.
    me.player.setValues({ [ROLE_BASE_ID.COIN]: 1 });
    await me.wait(0.5);
    expect(me.texts()).toContain('恭喜您角色升级到Lv.12级');
    closeResult();
    await showResult(me);
    expect(me.findAll('upRoleLabel')).toEqual([]);
  });

  const { PASS, MATCH } = BATTLE_TYPE;
  test.each([
    [PASS, SUCCESS, null, ['winNode'], ['返回', '再战', '下一关'], false],
    [PASS, FAILED, null, ['loseNode'], ['返回', '再战'], false],
    [PASS, EXCEPTION, null, [], ['返回', '再战'], false],
    [PASS, SUCCESS, MATCH_TYPE.NONE, ['winNode'], ['离开组队', '返回'], false],
    [PASS, SUCCESS, MATCH_TYPE.FOUR_PASS, ['winNode'], ['返回'], true],
    [MATCH, ENEMY_ESCAPE, MATCH_TYPE.SINGLE_MATCH, ['winNode'], ['返回'], true],
    [MATCH, DRAW, MATCH_TYPE.DOUBLE_MATCH, ['drawNode'], ['离开组队', '返回'], false],
  ])('battle type %i, result %i, team %s: %j, %j', async (battleType, resultType, matchType, titles, exits, leaves) => {
    const me = await openAs('demo');
    await me.finish(teamClient.connServer());
    if (matchType !== null) pretendTeam().matchType = matchType;
    await showResult(me, { battleType, resultType });
    expect(['winNode', 'loseNode', 'drawNode'].filter((title) => me.findAll(title).length)).toEqual(titles);
    expect(exitsOf(me)).toEqual(exits);
    expect(me.line.calls('team/battle/LeaveTeam')).toHaveLength(Number(leaves));
  });
});

describe('the ways on', () => {
  const { COPY_CHAPTER, COPY_CHAPTER_INDEX, SEA_GOD_MAP_ID, DAILY_FUSION_COUNT } = ROLE_BASE_ID;
  const { DAILY_VOLCANO_COUNT, DAILY_SNOW_COUNT } = ROLE_BASE_ID;
  test.each([
    ['a stage before a closed one', {}, { [COPY_CHAPTER]: 1, [COPY_CHAPTER_INDEX]: 1 }, { again: true, next: false }],
    ['the tower', { mapType: MAP_TYPE.MAGIC_TOWER }, {}, { again: true, next: true }],
    ['snow', { mapType: MAP_TYPE.SNOW }, {}, { again: false, next: true }],
    ['a challenge', { mapType: MAP_TYPE.CHALLENGE }, {}, { again: false, next: true }],
    ['an expedition', { mapType: MAP_TYPE.GUILD_EXPEDITION }, {}, { again: false, next: true }],
    ['an elite stage', { mapType: MAP_TYPE.ELITE }, {}, { again: true, next: false }],
    ['the same sea god', { mapType: MAP_TYPE.SEA_GOD }, { [SEA_GOD_MAP_ID]: MAP }, { again: true, next: false }],
    [
      'a new sea god',
      { mapType: MAP_TYPE.SEA_GOD },
      { [SEA_GOD_MAP_ID]: MAP + 1, [ROLE_BASE_ID.SEA_GOD_PASS_COUNT]: 0 },
      { again: false, next: true },
    ],
    ['fusion', { mapType: MAP_TYPE.FUSION }, { [DAILY_FUSION_COUNT]: 1 }, { again: true, next: true }],
    ['the volcano', { mapType: MAP_TYPE.VOLCANO }, { [DAILY_VOLCANO_COUNT]: 1 }, { again: false, next: true }],
    ['the last volcano', { mapType: MAP_TYPE.VOLCANO }, { [DAILY_VOLCANO_COUNT]: 0 }, { again: false, next: false }],
    ['the last snow castle', { mapType: MAP_TYPE.SNOW }, { [DAILY_SNOW_COUNT]: 0 }, { again: false, next: false }],
    ['the last fusion', { mapType: MAP_TYPE.FUSION }, { [DAILY_FUSION_COUNT]: 0 }, { again: false, next: false }],
  ])('after %s', async (_name, map, values, exits) => {
    await openAs('demo');
    setValues(values);
    expect(exitsAfterWin({ ...analysesChapterConfig.getMapInfoById(MAP)!, ...map })).toEqual(exits);
  });

  test.each([
    [MAP_TYPE.VOLCANO, DAILY_VOLCANO_COUNT],
    [MAP_TYPE.SNOW, DAILY_SNOW_COUNT],
    [MAP_TYPE.FUSION, DAILY_FUSION_COUNT],
  ])('a defeat on a map of type %i can be made good as long as there are tickets', async (mapType, tickets) => {
    const me = await openAs('demo');
    pretendStage(MAP, { mapType });
    setValues({ [tickets]: 1 });
    await showResult(me, { mapType, resultType: FAILED });
    expect(exitsOf(me)).toEqual(['返回', '再战']);
    // The server may take the ticket after it has told the result.
    me.player.setValues({ [tickets]: 0 });
    await me.wait(0.5);
    expect(exitsOf(me)).toEqual(['返回']);
  });

  test('an island of a season that has ended during the battle leads only back', async () => {
    await openAs('demo');
    const island = analysesChapterConfig.getMapInfoById(2623104);
    const exits = (lastWon: number) => {
      setValues({ [DAILY_FUSION_COUNT]: 1, [ROLE_BASE_ID.FUSION_PASS_INDEX]: lastWon });
      return { afterWin: exitsAfterWin(island), afterDefeat: mayFightAgain(island) };
    };
    expect([exits(4), exits(0)]).toEqual([
      { afterWin: { again: true, next: true }, afterDefeat: true },
      { afterWin: { again: false, next: false }, afterDefeat: false },
    ]);
  });

  test("yesterday's golem can't be fought again: its stage is closed, and a win would not count", async () => {
    await openAs('demo');
    const golem = analysesChapterConfig.getDemonicPassList()[0]!;
    const today = todaysMapId(golem);
    const yesterday = golem.arrMapIdList.find((mapId) => mapId !== today)!;
    const mayRepeat = (mapId: number) => mayFightAgain(analysesChapterConfig.getMapInfoById(mapId));
    expect([today, yesterday].map(mayRepeat)).toEqual([true, false]);
  });

  test('whose bag has been filled by a battle hears of it before he fights another one', async () => {
    const me = await openAs('demo');
    const restarts = heard(FORM_EVENT.RESTART_BATTLE);
    await showResult(me);
    const bag = vi.spyOn(propServerData, 'getPropBagCount').mockReturnValue(501);
    await me.tap('再战');
    bag.mockRestore();
    expect(me.texts()).toContainEqual(expect.stringContaining('不能超过500个'));
    await me.tap('sureBtn');
    expect({ restarts, screens: me.screens() }).toEqual({ restarts: [], screens: ['BattleGameOverForm'] });
  });

  test('who has lost his last key in an expedition reads so, and keeps the result', async () => {
    const me = await openAs('demo');
    const restarts = heard(FORM_EVENT.RESTART_BATTLE);
    pretendStage(MAP, { mapType: MAP_TYPE.GUILD_EXPEDITION });
    const expedition = { propID: PROPS.flour, propCount: 1e6 };
    vi.spyOn(analysesGuildConfig, 'getGuildExpeditionInfoByMapId').mockReturnValue(expedition as never);
    await showResult(me, { mapType: MAP_TYPE.GUILD_EXPEDITION, resultType: FAILED });
    await me.tap('再战');
    expect({ restarts, toasts: me.toasts }).toEqual({ restarts: [], toasts: ['入场道具不够'] });
  });

  test('a battle from the town is won, and "next" lays out the following stage', async () => {
    const { me, win, readyOn } = await fromTown(MAP);
    await win();
    await me.tap('下一关');
    await readyOn(MAP + 1);
    expect({ screens: me.screens(), faults: me.faults() }).toEqual({ screens: ['BattleForm'], faults: [] });
  });

  test('without vitality there is no next stage, and without a ticket no golem again', async () => {
    const me = await openAs('fresh');
    const [next, again] = [heard(FORM_EVENT.NEXT_BATTLE), heard(FORM_EVENT.RESTART_BATTLE)];
    await showResult(me, { mapId: 40101, mapType: MAP_TYPE.DEMONIC });
    await me.tap('再战');
    expect(me.toasts).toEqual(['道具不足']);
    closeResult();
    setValues({
      [ROLE_BASE_ID.PASS_VITALITY]: 0,
      [ROLE_BASE_ID.COPY_CHAPTER]: 1,
      [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: 2,
    });
    await showResult(me);
    await me.tap('下一关');
    expect(me.texts()).toContainEqual(expect.stringContaining('通关体力不足'));
    expect({ next, again }).toEqual({ next: [], again: [] });
  });

  const BACK = [[ENTER_MAIN_SCENE_TYPE.END_BATTLE, MAP]];
  const STAYS = { next: [], back: [], screens: ['BattleGameOverForm'] };
  const GOES_ON = { next: [[MAP]], back: [], screens: [] };
  const GOES_BACK = { next: [], back: BACK, screens: [] };
  test.each([
    ['nothing to upgrade', 1, false, [], GOES_ON],
    ['an upgrade put off', 1, true, ['sureBtn'], GOES_ON],
    ['an upgrade preferred', 1, true, ['closeBtn'], GOES_BACK],
    ['the day used up meanwhile', 0, true, ['sureBtn'], STAYS],
  ])('the next fusion stage, with %s', async (_name, left, canGrow, taps, outcome) => {
    const me = await openAs('demo');
    const [next, back] = [heard(FORM_EVENT.NEXT_BATTLE), heard(FORM_EVENT.ENTER_MAIN_SCENE)];
    for (const mapId of [MAP, MAP + 1]) pretendStage(mapId, { mapType: MAP_TYPE.FUSION });
    vi.spyOn(baseData, 'dottedPlaces').mockReturnValue(canGrow ? [0] : []);
    setValues({ [DAILY_FUSION_COUNT]: 1 });
    await showResult(me, { mapType: MAP_TYPE.FUSION });
    setValues({ [DAILY_FUSION_COUNT]: left });
    for (const target of ['下一关', ...taps]) await me.tap(target);
    expect({ next, back, screens: me.screens() }).toEqual(outcome);
  });

  test.each([
    [MAP_TYPE.ELITE, { again: [[]], back: [] }],
    [MAP_TYPE.CHALLENGE, { again: [], back: BACK }],
    [MAP_TYPE.FOUR_PASS, { again: [], back: BACK }],
  ])('"again" on a map of type %i', async (mapType, outcome) => {
    const me = await openAs('demo');
    const [again, back] = [heard(FORM_EVENT.RESTART_BATTLE), heard(FORM_EVENT.ENTER_MAIN_SCENE)];
    await showResult(me, { mapType, resultType: FAILED });
    await me.tap('再战');
    expect({ again, back }).toEqual(outcome);
  });

  test.each([
    [2, []],
    [3, [[ENTER_MAIN_SCENE_TYPE.END_BATTLE, 0, FormPath.ROLE_FORM, [], ROLE_TAB.GEMS]]],
  ])('the shortcuts after stage %i of the first chapter', async (stage, events) => {
    const me = await openAs('demo');
    const left = heard(FORM_EVENT.ENTER_MAIN_SCENE);
    setValues({ [ROLE_BASE_ID.COPY_CHAPTER]: 1, [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: stage });
    await showResult(me);
    for (const shortcut of me.findAll('roleBtn')) await me.tap(shortcut);
    expect(left).toEqual(events);
  });

  test('a team that is gone meanwhile can still be left', async () => {
    const me = await openAs('demo');
    const left = heard(FORM_EVENT.ENTER_MAIN_SCENE);
    pretendTeam();
    await showResult(me);
    battleServerData.setTeamData(null);
    await me.tap('离开组队');
    expect({ left, screens: me.screens() }).toEqual({ left: [[ENTER_MAIN_SCENE_TYPE.END_BATTLE, MAP]], screens: [] });
  });

  test.each([
    ['open', {}, 1, ''],
    ['closed', { endData: '0:0:0', startData: '23:59:59' }, 1, '活动不在开放时间'],
    ['too dear', { propCount: 1e6 }, 1, '入场道具不够'],
    ['beaten', {}, 0, '活动不在开放时间'],
  ])("the guild's boss is %s", async (_name, changes, left, desc) => {
    await openAs('demo');
    const boss = { uniqueId: 1, startData: '0:0:0', endData: '24:0:0', propID: PROPS.flour, propCount: 1, ...changes };
    vi.spyOn(logicClient, 'ApiRequestStartGuildBossBattle').mockResolvedValueOnce(boss as never);
    guildServerData.distGuildBossCount[1] = left;
    expect((await checkBattleBossInfo()).desc).toBe(desc);
  });

  test('who was thrown out of the guild while he fought its boss reads that none is left', async () => {
    const me = await openAs('demo');
    me.player.push('logic/notify/NotifyUpdateGuildData', { guildData: null });
    await me.wait();
    const [boss] = analysesGuildConfig.getGuildBattleBossList();
    await showResult(me, { mapType: MAP_TYPE.GUILD_BOSS, mapId: boss!.mapId });
    expect(me.texts('battleDescLabel')[0]).toMatch(/剩余BOSS:x0$/);
  });

  test('the result tells of the boss of this hour, where one map has another boss earlier that day', async () => {
    const me = await openAs('demo');
    const [boss] = analysesGuildConfig.getGuildBattleBossList();
    const row = { ...boss!, minLevel: 0, maxLevel: 99 };
    analysesGuildConfig.arrGuildBattleBossList = [
      { ...row, uniqueId: 31, startData: '08:00:00', endData: '09:00:00' },
      { ...row, uniqueId: 32, startData: '12:00:00', endData: '22:00:00' },
    ];
    guildServerData.distGuildBossCount[32] = 4;
    await showResult(me, { mapType: MAP_TYPE.GUILD_BOSS, mapId: boss!.mapId });
    expect(me.texts('battleDescLabel')[0]).toMatch(/^12:00:00 - 22:00:00 剩余:.+, 剩余BOSS:x4$/);
  });

  test("after the guild's boss the hours and the stock are told, and a refusal leaves the result standing", async () => {
    const me = await openAs('demo');
    const restarts = heard(FORM_EVENT.RESTART_BATTLE);
    const boss = { uniqueId: 1, startData: '12:00:00', endData: '22:00:00', propID: PROPS.flour };
    vi.spyOn(analysesGuildConfig, 'getGuildBossInfoByMapId').mockReturnValueOnce(boss as never);
    vi.spyOn(logicClient, 'ApiRequestStartGuildBossBattle').mockResolvedValueOnce(null as never);
    guildServerData.distGuildBossCount[1] = 4;
    await showResult(me, { mapType: MAP_TYPE.GUILD_BOSS, distDropPropCount: { [PROPS.flour]: 1 } });
    expect(me.texts('battleDescLabel')[0]).toMatch(/^12:00:00 - 22:00:00 剩余:.+x\d+, 剩余BOSS:x4$/);
    await me.tap('再战');
    expect({ restarts, toasts: me.toasts.length, screens: me.screens(), faults: me.faults() }).toEqual({
      restarts: [],
      toasts: 1,
      screens: ['BattleGameOverForm'],
      faults: [],
    });
  });

  test('an expedition goes on only with its price in the bag', async () => {
    const me = await openAs('demo');
    const expedition = { propID: PROPS.flour, propCount: 1e6, arrChapterIdList: [{ chapterId: 1 }] };
    vi.spyOn(analysesGuildConfig, 'getGuildExpeditionInfoByMapId').mockReturnValue(expedition as never);
    await showResult(me, { mapType: MAP_TYPE.GUILD_EXPEDITION });
    expect(me.texts('battleDescLabel')[0]).toMatch(/^剩余:.+x\d+$/);
    await me.tap('下一关');
    expect({ toasts: me.toasts, screens: me.screens() }).toEqual({
      toasts: ['入场道具不够'],
      screens: ['BattleGameOverForm'],
    });
  });

  test('an expedition costs what the level of its building asks, also where a lower level asks less or more', async () => {
    await openAs('demo');
    const price = (propCount: number) => ({ ...analysesGuildConfig.arrGuildExpeditionInfoList[0]!, propCount });
    vi.spyOn(analysesGuildConfig, 'getGuildExpeditionInfoByMapId').mockReturnValue(price(0));
    const atLevel = vi.spyOn(analysesGuildConfig, 'getGuildExpeditionInfoByLevel');
    onTestFinished(() => atLevel.mockRestore());
    const { chapterId } = price(0).arrChapterIdList[0]!;
    const verdictFor = (propCount: number) => {
      atLevel.mockReturnValue(price(propCount));
      return checkGuildExpeditionInfo({ ...analysesChapterConfig.getMapInfoById(MAP)!, chapterId }).desc;
    };
    expect([0, 1e6].map(verdictFor)).toEqual(['', '入场道具不够']);
    vi.spyOn(analysesGuildConfig, 'getGuildExpeditionInfoByMapId').mockReturnValue(price(1e6));
    expect(verdictFor(0)).toBe('');
  });
});

describe('an automatic run', () => {
  test.each([
    ['goes on a second after a win', SUCCESS, false, [[MAP]], MAP + 1],
    ['ends with a defeat', FAILED, false, [], 0],
    ['starts nothing from a closed screen', SUCCESS, true, [], 0],
  ])('%s', async (_name, resultType, leaves, events, runsOn) => {
    const me = await openAs('demo');
    const next = heard(FORM_EVENT.NEXT_BATTLE);
    battleServerData.autoBattleMapId = MAP;
    await showResult(me, { resultType });
    if (leaves) closeResult();
    await me.wait(1.1);
    expect({ next, autoMap: battleServerData.autoBattleMapId }).toEqual({ next: events, autoMap: runsOn });
  });

  test.each([
    ['goes on below the top of the tower', { mapType: MAP_TYPE.MAGIC_TOWER, index: 29 }, MAP + 1],
    ['ends at the top of the tower', { mapType: MAP_TYPE.MAGIC_TOWER, index: 30 }, 0],
    ['ends with the last stage', { chapterId: 10, index: 10 }, 0],
  ])('%s', async (_name, map, runsOn) => {
    await openAs('demo');
    pretendStage(MAP, map);
    const following = analysesChapterConfig.getMapInfoById(MAP + 1)!;
    const next = vi.spyOn(analysesChapterConfig, 'getNextMapInfoByMapId').mockReturnValue(following);
    onTestFinished(() => next.mockRestore());
    battleServerData.autoBattleMapId = MAP;
    expect({ goesOn: advanceAutoRun(true), autoMap: battleServerData.autoBattleMapId }).toEqual({
      goesOn: runsOn !== 0,
      autoMap: runsOn,
    });
  });

  test('for a task is one battle long', async () => {
    await openAs('demo');
    Object.assign(battleServerData, { autoBattleMapId: MAP, autoTaskInfo: {} });
    expect({
      goesOn: advanceAutoRun(true),
      autoMap: battleServerData.autoBattleMapId,
      task: battleServerData.autoTaskInfo,
    }).toEqual({ goesOn: false, autoMap: 0, task: null });
  });
});

describe('the guide', () => {
  test('takes its leave after the first battle, and the server hears of it', async () => {
    const me = await openAs('fresh');
    const show = vi.spyOn(guideData, 'show').mockResolvedValue().mockClear();
    const farewell = DIST_GUIDE_MISS_LIST.at(-1)!;
    setValues({ [ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS]: farewell.guideProgress });
    guideData.nextGuideStep = farewell.guideStep;
    guideData.stateOf(farewell).checkData!.checkDataStatus = CHECK_GUIDE_DATA_STATUS.SYSTEM;
    await showResult(me, { mapId: 10101 });
    expect(show.mock.calls).toEqual([[farewell]]);
    expect(me.line.calls('logic/game/UpdateBeginnerGuideProgress')).toHaveLength(1);
  });

  test.each([true, false])('announces what a stage opens at its first clear only: %s', async (isFirstClear) => {
    const me = await openAs('demo');
    const show = vi.spyOn(guideData, 'show').mockResolvedValue().mockClear();
    setValues({ [ROLE_BASE_ID.COPY_CHAPTER]: 1, [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: 4 });
    await showResult(me, { mapId: 10104 }, isFirstClear);
    expect(show.mock.calls).toEqual(isFirstClear ? [[[expect.objectContaining({ name: '合成屋' })]]] : []);
  });
});
