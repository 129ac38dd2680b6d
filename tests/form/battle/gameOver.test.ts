/*
 * Opens the result screen of a battle with made-up results and checks its texts, titles, exits and
 * events. A test logs in with openAs, bends the shared client data or config, and only then calls
 * showResult, so that the screen opens on the changed state. Taps on the exits are judged by what
 * heard has collected, by the toasts and by the screens left open. Some cases skip the screen and
 * call the rules behind it directly, such as exitsAfterWin, metConditions, checkBattleBossInfo and
 * advanceAutoRun. The last groups follow the automatic run from stage to stage and the guide that
 * a result sets off.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest';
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
import { roleServerData } from '../../../src/data/roleServerData';
import {
  BATTLE_RESULT_TYPE,
  BATTLE_TYPE,
  MAP_TYPE,
  MATCH_TYPE,
  ROLE_BASE_ID,
  ROLE_PRIVILEGE_TYPE,
} from '../../../src/define';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT, FormPath } from '../../../src/define/client';
import { Skeleton } from '../../../src/engine';
import { winRateText } from '../../../src/form/base/percent';
import { advanceAutoRun, checkBattleBossInfo, exitsAfterWin } from '../../../src/form/battle/result/exits';
import { metConditions, sortedDrops, starConditionsText } from '../../../src/form/battle/result/summary';
import { pretendTeam } from '../../../src/gallery/pretendTeam';
import { logicClient } from '../../../src/net/LogicClient';
import { teamClient } from '../../../src/net/TeamClient';
import type { BattleGameResultData } from '../../../src/protocols/records';
import { openAs, type Session } from '../../play/openAs';
import { after } from '../../play/progress';
import { fromTown, heard } from './fixture';

const { SUCCESS, FAILED, DRAW, ENEMY_ESCAPE, EXCEPTION } = BATTLE_RESULT_TYPE;
const MAP = 10102;
/**
 * The record from before the battle. It is worse than the default result in both respects, 1 star
 * against 2 and 200 seconds against 125.7, and its presence alone makes the stage one that was
 * cleared earlier.
 */
const EARLIER = { mapId: MAP, mapStar: 1, passTime: 200 };
const EXITS = ['离开组队', '返回', '再战', '下一关'];

/**
 * Opens the screen with a plain win on MAP, in which a test overrides just the fields it cares
 * about. The changes are spread last, so they win over the defaults. They don't reach EARLIER,
 * which keeps its own mapId.
 */
function showResult(me: Session, changes: Partial<BattleGameResultData> = {}, isFirstClear = false) {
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
  // A first clear is expressed by the lack of an earlier record, not by a flag in the result.
  const before = isFirstClear ? undefined : EARLIER;
  return me.finish(formMgr.openFormPath(FormPath.BATTLE_GAME_OVER_FORM, result, before));
}

const closeResult = () => formMgr.closeFormPath(FormPath.BATTLE_GAME_OVER_FORM);
/**
 * Filters the texts of the screen, not EXITS, so the order that the tests compare is the one in
 * which the screen yields them.
 */
const exitsOf = (me: Session) => me.texts().filter((text) => EXITS.includes(text));
/**
 * Merges into the client's own values without a message from the server; keys that aren't named
 * keep what the account had. Tests that need an open screen to react to news use
 * me.player.setValues instead.
 */
const setValues = (values: Record<number, number>) => Object.assign(roleServerData.getRoleBaseValues(), values);

// The progress given here decides which ways are offered, so another stage in after could change
// the list below.
test('a defeat shows where the player gets stronger', async () => {
  const me = await openAs('demo', after(1, 4));
  await showResult(me, { resultType: FAILED, passStar: 0 });
  expect(me.texts()).toContain('合成屋强化卡牌星级,训练提升技能,角色强化武器提升战斗力');
  // The training isn't open yet.
  expect(['合成屋', '训练', '角色'].filter((way) => me.texts().includes(way))).toEqual(['合成屋', '角色']);
});

/** Changes a stage, for example its kind. Its chapter still lists it. */
function pretendStage(mapId: number, changes: Partial<MapInfo>): void {
  const map = analysesChapterConfig.getMapInfoById(mapId)!;
  const original = { ...map };
  // This lookup has to come before the change. It goes by chapter and kind, and with the new kind
  // it would search a different list, where the stage isn't found among its old neighbours.
  const points = analysesChapterConfig.getChapterInfoByIdType(map.chapterId, map.mapType);
  // From here on the lookup gives the same list whatever it is asked for. When a second stage of
  // the chapter is changed in the same test, its own lookup is already answered by this mock.
  const listed = vi.spyOn(analysesChapterConfig, 'getChapterInfoByIdType').mockReturnValue(points);
  // Changes the config record in place, so whoever looks the stage up by its id sees the pretended
  // one. That is why the copy above is taken first.
  Object.assign(map, changes);
  // The record is shared by the tests of this module, so a stage left as a tower or a fusion would
  // spoil those that follow.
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
    // The 125.7 seconds are shown as 02:05: two full minutes and 5 seconds, with the fraction
    // dropped. x3 is the count of the flour.
    expect(me.texts()).toEqual(expect.arrayContaining(['02:05', '240', '51', 'x3', '配方材料可在合成屋合成相应卡牌']));
    expect(me.findAll('tick')).toHaveLength(2);
    // Has to be read before any waiting, because half a second later the animation has moved on to
    // the one for the 2 stars of this result.
    expect(stars.playing).toBe('IDLE0');
    await me.wait(0.5);
    expect(stars.playing).toBe('IDLE2');
    await me.tap('starPassTipNode');
    expect(me.texts()).toContain(starConditionsText(analysesChapterConfig.getMapInfoById(MAP)!.arrStarList));
    expect(me.faults()).toEqual([]);
  });

  test('doubled experience is shown as its half, twice', async () => {
    const me = await openAs('demo');
    // The privilege ends 60 seconds from the current system time, so it still holds when the
    // result opens.
    const privilegeTime = systemTimeMgr.systemTime + 60;
    roleServerData.setRolePrivilegeDataList([
      { privilegeType: ROLE_PRIVILEGE_TYPE.DOUBLE_EXP, value: 2, privilegeTime },
    ]);
    await showResult(me);
    // The result carries the total of 51, which already includes the doubling. The screen takes it
    // apart again: 51 / 2 = 25.5, followed by x2.
    expect(me.texts()).toEqual(expect.arrayContaining(['25.5', 'x2']));
    expect(me.findAll('doubleDropNode')).toEqual([]);
  });

  test('precious drops come first, in the order given', async () => {
    await openAs('demo');
    // Flour is given first and yet ends up last, while coin and gift keep their order among
    // themselves. The ids come back as numbers and are turned with dec2hex into the form that
    // PROPS uses.
    const drops = sortedDrops({ [PROPS.flour]: 1, [PROPS.coin]: 1, [PROPS.xiaolongGift]: 1 });
    expect(drops.map(({ propsId }) => MathUtil.dec2hex(propsId))).toEqual([
      PROPS.coin,
      PROPS.xiaolongGift,
      PROPS.flour,
    ]);
  });

  // A result tells the number of stars but not which ones, so they are deduced. The first is met
  // by any win. With 3 stars all are met, even at 300 seconds. With 2, the time decides: 150 is
  // still within the limit of 150, so the third is missing, while at 151 the second is missing and
  // the third must have been met.
  test.each([
    [3, 300, [true, true, true]],
    [2, 150, [true, true, false]],
    [2, 151, [true, false, true]],
    [1, 300, [true, false, false]],
  ])('%i stars after %i of 150 seconds: %j', (passStar, passTime, conditions) => {
    expect(metConditions({ passStar, passTime }, [0, 150, 2])).toEqual(conditions);
  });

  test('the rate of wins and what each star asks for, in words', () => {
    // The two numbers are wins and losses, not wins and battles: 1 / (1 + 2) gives 33.33%. Without
    // any battle the rate is 0% instead of a division by zero.
    expect([winRateText(0, 0), winRateText(1, 2)]).toEqual(['0%', '33.33%']);
    // The limit of 150 seconds reads 02:30, and the 3 after it already numbers the next condition,
    // since the parts are joined without a separator. A fourth entry, here 9, adds nothing, and a
    // missing entry drops its condition.
    expect(starConditionsText([0, 150, 2, 9])).toBe('1.胜利通关2.通关时间小于02:303.损失卡牌不超过2');
    expect(starConditionsText([0])).toBe('1.胜利通关');
  });

  // The news of the level and the result can arrive in either order. Both ways the level must go
  // from 11 to 12 for the client to notice a rise.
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
    // The level is still 12, but the first showing has used up the news, so a second result must
    // not repeat it.
    await showResult(me);
    expect(me.findAll('upRoleLabel')).toEqual([]);
  });

  const { PASS, MATCH } = BATTLE_TYPE;
  // The columns are battle type, result, team, titles, exits, and whether the team is left without
  // a tap. A null means that there is no team, whereas MATCH_TYPE.NONE is a team without a match.
  // An exception shows no title, and an escaped enemy counts as a win.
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
    // Connected before the result opens, because the last check counts the calls that the screen
    // makes to the team server.
    await me.finish(teamClient.connServer());
    if (matchType !== null) pretendTeam().matchType = matchType;
    await showResult(me, { battleType, resultType });
    expect(['winNode', 'loseNode', 'drawNode'].filter((title) => me.findAll(title).length)).toEqual(titles);
    expect(exitsOf(me)).toEqual(exits);
    // Nothing has been tapped so far, so a call here comes from opening the result: Number(true)
    // expects exactly one, Number(false) none.
    expect(me.line.calls('team/battle/LeaveTeam')).toHaveLength(Number(leaves));
  });
});

describe('the ways on', () => {
  const { COPY_CHAPTER, COPY_CHAPTER_INDEX, SEA_GOD_MAP_ID, DAILY_FUSION_COUNT } = ROLE_BASE_ID;
  // Each row names changes to the stage, values of the player and the exits expected after a win.
  // A sea god can be fought again while the player's current one is still this map; once it is MAP
  // + 1, only the way on is left. Where tickets are counted, a count of 0 closes both ways.
  test.each([
    ['a stage before a closed one', {}, { [COPY_CHAPTER]: 1, [COPY_CHAPTER_INDEX]: 1 }, { again: true, next: false }],
    ['the tower', { mapType: MAP_TYPE.MAGIC_TOWER }, {}, { again: true, next: true }],
    ['snow', { mapType: MAP_TYPE.SNOW }, {}, { again: false, next: true }],
    ['a challenge', { mapType: MAP_TYPE.CHALLENGE }, {}, { again: true, next: true }],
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
    ['the volcano', { mapType: MAP_TYPE.VOLCANO }, {}, { again: false, next: true }],
    [
      'the last ticket for the volcano',
      { mapType: MAP_TYPE.VOLCANO },
      { [ROLE_BASE_ID.DAILY_VOLCANO_COUNT]: 0 },
      { again: false, next: false },
    ],
    [
      'the last ticket for the snow',
      { mapType: MAP_TYPE.SNOW },
      { [ROLE_BASE_ID.DAILY_SNOW_COUNT]: 0 },
      { again: false, next: false },
    ],
    ['the last fusion', { mapType: MAP_TYPE.FUSION }, { [DAILY_FUSION_COUNT]: 0 }, { again: false, next: false }],
  ])('after %s', async (_name, map, values, exits) => {
    // Logging in fills the values that a row leaves out. The plain volcano row, for instance,
    // relies on the tickets this account has.
    await openAs('demo');
    setValues(values);
    // The spread makes a copy, so unlike pretendStage nothing has to be put back afterwards.
    expect(exitsAfterWin({ ...analysesChapterConfig.getMapInfoById(MAP)!, ...map })).toEqual(exits);
  });

  test('a battle from the town is won, and "next" lays out the following stage', async () => {
    const { me, win, readyOn } = await fromTown(MAP);
    await win();
    await me.tap('下一关');
    // The tap only starts the change. readyOn waits until the town holds a battle on MAP + 1 with
    // its start button there and the loading screen gone.
    await readyOn(MAP + 1);
    expect({ screens: me.screens(), faults: me.faults() }).toEqual({ screens: ['BattleForm'], faults: [] });
  });

  test('without vitality there is no next stage, and without a ticket no golem again', async () => {
    const me = await openAs('fresh');
    // Listeners record only from the moment they are set, so they come before the first result.
    // Both lists have to stay empty through the two refusals.
    const [next, again] = [heard(FORM_EVENT.NEXT_BATTLE), heard(FORM_EVENT.RESTART_BATTLE)];
    await showResult(me, { mapId: 40101, mapType: MAP_TYPE.DEMONIC });
    await me.tap('再战');
    expect(me.toasts).toEqual(['道具不足']);
    closeResult();
    // The progress of chapter 1, stage 2 is needed for the exit to appear at all; with stage 1 the
    // way on would be closed, as in the table above. Only the vitality of 0 is then left to refuse
    // the tap.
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

  // These are lists of calls, each a list of arguments, in the shape that heard returns: one event
  // with two arguments.
  const BACK = [[ENTER_MAIN_SCENE_TYPE.END_BATTLE, MAP]];
  const STAYS = { next: [], back: [], screens: ['BattleGameOverForm'] };
  const GOES_ON = { next: [[MAP]], back: [], screens: [] };
  const GOES_BACK = { next: [], back: BACK, screens: [] };
  // The columns are the tickets left at the moment of the tap, whether something can be upgraded,
  // the buttons tapped after the exit, and the outcome. Confirming the question goes on to the
  // next stage, while closing it leads back to the town.
  test.each([
    ['nothing to upgrade', 1, false, [], GOES_ON],
    ['an upgrade put off', 1, true, ['sureBtn'], GOES_ON],
    ['an upgrade preferred', 1, true, ['closeBtn'], GOES_BACK],
    ['the day used up meanwhile', 0, true, ['sureBtn'], STAYS],
  ])('the next fusion stage, with %s', async (_name, left, canGrow, taps, outcome) => {
    const me = await openAs('demo');
    const [next, back] = [heard(FORM_EVENT.NEXT_BATTLE), heard(FORM_EVENT.ENTER_MAIN_SCENE)];
    // Both the beaten stage and the following one become fusion stages, so the way on stays within
    // the same kind.
    for (const mapId of [MAP, MAP + 1]) pretendStage(mapId, { mapType: MAP_TYPE.FUSION });
    // A place with a dot stands for a possible upgrade. An empty list skips the question, which is
    // why the first row needs no further tap.
    vi.spyOn(baseData, 'dottedPlaces').mockReturnValue(canGrow ? [0] : []);
    setValues({ [DAILY_FUSION_COUNT]: 1 });
    await showResult(me, { mapType: MAP_TYPE.FUSION });
    // Set only after the screen is open. With 0 from the start the exit would be missing, and the
    // check at the tap itself would never be reached.
    setValues({ [DAILY_FUSION_COUNT]: left });
    for (const target of ['下一关', ...taps]) await me.tap(target);
    expect({ next, back, screens: me.screens() }).toEqual(outcome);
  });

  // An inner empty list is one event without arguments. On an elite map the battle restarts in
  // place, while the other two kinds go back to the town with the map they came from.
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

  test('the shortcuts and their caption come with the third stage of the first chapter', async () => {
    const me = await openAs('demo');
    const left = heard(FORM_EVENT.ENTER_MAIN_SCENE);
    setValues({ [ROLE_BASE_ID.COPY_CHAPTER]: 1, [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: 2 });
    await showResult(me);
    expect(['提升战斗力', '角色'].filter((text) => me.texts().includes(text))).toEqual([]);
    // Sent through the player this time, so the screen that is already open has to notice the new
    // progress and add the shortcuts by itself.
    me.player.setValues({ [ROLE_BASE_ID.COPY_CHAPTER]: 1, [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: 3 });
    await me.wait(0.5);
    await me.tap('角色');
    expect(left).toEqual([[ENTER_MAIN_SCENE_TYPE.END_BATTLE, 0, FormPath.ROLE_FORM]]);
  });

  test('a team that is gone meanwhile can still be left', async () => {
    const me = await openAs('demo');
    const left = heard(FORM_EVENT.ENTER_MAIN_SCENE);
    pretendTeam();
    await showResult(me);
    // The team vanishes after the result was laid out, so the button is still there but the data
    // behind it is gone. The tap must still close the screen and lead back.
    battleServerData.setTeamData(null);
    await me.tap('离开组队');
    expect({ left, screens: me.screens() }).toEqual({ left: [[ENTER_MAIN_SCENE_TYPE.END_BATTLE, MAP]], screens: [] });
  });

  // The span from 0:0:0 to 24:0:0 covers the whole day, and the one from 23:59:59 to 0:0:0 is
  // practically empty, so neither depends on the hour of the test. A boss with none left is
  // refused with the same words as a closed one.
  test.each([
    ['open', {}, 1, ''],
    ['closed', { endData: '0:0:0', startData: '23:59:59' }, 1, '活动不在开放时间'],
    ['too dear', { propCount: 1e6 }, 1, '入场道具不够'],
    ['beaten', {}, 0, '活动不在开放时间'],
  ])("the guild's boss is %s", async (_name, changes, left, desc) => {
    await openAs('demo');
    const boss = { uniqueId: 1, startData: '0:0:0', endData: '24:0:0', propID: PROPS.flour, propCount: 1, ...changes };
    vi.spyOn(logicClient, 'ApiRequestStartGuildBossBattle').mockResolvedValueOnce(boss as never);
    // The stock is kept by the uniqueId of the boss, here 1, and not by its map.
    guildServerData.distGuildBossCount[1] = left;
    expect((await checkBattleBossInfo()).desc).toBe(desc);
  });

  test('who was thrown out of the guild while he fought its boss reads that none is left', async () => {
    const me = await openAs('demo');
    // The guild is gone before the result opens, so the count has to fall back to 0 instead of
    // failing on the missing data.
    me.player.push('logic/notify/NotifyUpdateGuildData', { guildData: null });
    await me.wait();
    const [boss] = analysesGuildConfig.getGuildBattleBossList();
    await showResult(me, { mapType: MAP_TYPE.GUILD_BOSS, mapId: boss!.mapId });
    expect(me.texts('battleDescLabel')[0]).toMatch(/剩余BOSS:x0$/);
  });

  test('the result tells of the boss of this hour, where one map has another boss earlier that day', async () => {
    const me = await openAs('demo');
    const [boss] = analysesGuildConfig.getGuildBattleBossList();
    // The wide range of levels keeps both rows eligible, so only the hours can tell them apart.
    const row = { ...boss!, minLevel: 0, maxLevel: 99 };
    analysesGuildConfig.arrGuildBattleBossList = [
      { ...row, uniqueId: 31, startData: '08:00:00', endData: '09:00:00' },
      { ...row, uniqueId: 32, startData: '12:00:00', endData: '22:00:00' },
    ];
    // Only the later row has a stock of 4. The x4 below therefore proves that hours and count both
    // come from row 32, not from the first row with that map.
    guildServerData.distGuildBossCount[32] = 4;
    await showResult(me, { mapType: MAP_TYPE.GUILD_BOSS, mapId: boss!.mapId });
    expect(me.texts('battleDescLabel')[0]).toMatch(/^12:00:00 - 22:00:00 剩余:.+, 剩余BOSS:x4$/);
  });

  test("after the guild's boss the hours and the stock are told, and a refusal leaves the result standing", async () => {
    const me = await openAs('demo');
    const restarts = heard(FORM_EVENT.RESTART_BATTLE);
    const boss = { uniqueId: 1, startData: '12:00:00', endData: '22:00:00', propID: PROPS.flour };
    vi.spyOn(analysesGuildConfig, 'getGuildBossInfoByMapId').mockReturnValueOnce(boss as never);
    // An empty answer stands for the refusal. It must produce one toast and no restart, with the
    // result still open.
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

  // The two results reach the price check by different exits, since a won expedition offers only
  // the way on and not another try.
  test.each([
    [SUCCESS, '下一关'],
    [FAILED, '再战'],
  ])('an expedition with result %i goes on only with its price in the bag', async (resultType, exit) => {
    const me = await openAs('demo');
    // A price of a million flour is far beyond the bag, so the tap is refused before anything is
    // started.
    const expedition = { propID: PROPS.flour, propCount: 1e6, arrChapterIdList: [{ chapterId: 1 }] };
    vi.spyOn(analysesGuildConfig, 'getGuildExpeditionInfoByMapId').mockReturnValue(expedition as never);
    await showResult(me, { mapType: MAP_TYPE.GUILD_EXPEDITION, resultType });
    expect(me.texts('battleDescLabel')[0]).toMatch(/^剩余:.+x\d+$/);
    await me.tap(exit);
    expect({ toasts: me.toasts, screens: me.screens() }).toEqual({
      toasts: ['入场道具不够'],
      screens: ['BattleGameOverForm'],
    });
  });
});

describe('an automatic run', () => {
  // The event names the stage just beaten, while the stored map has already moved on to the next.
  // A stored 0 means that no run is active.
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
    // A little more than the second for which the result is shown. A screen that was closed before
    // then must not start the next battle.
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
    // A following stage is always supplied, so the run can't end merely because none was found.
    // What ends it at index 30 of the tower, or at chapter 10, stage 10, is the rule under test.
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
    // An empty object is enough to mark the run as one for a task. Even after a win it doesn't go
    // on, and both the map and the task are cleared.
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
    // The guide is kept from really showing, and mockClear drops calls that an earlier spy on the
    // same object may have recorded.
    const show = vi.spyOn(guideData, 'show').mockResolvedValue().mockClear();
    const farewell = DIST_GUIDE_MISS_LIST.at(-1)!;
    // Progress, next step and check status are all set to the last entry of the list, so the guide
    // stands right before its farewell when the result opens.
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
    // The nesting reads from outside in: one call, with one argument, which is a list holding one
    // entry. The progress and the stage are the same in both cases, so only the missing earlier
    // record makes the difference.
    expect(show.mock.calls).toEqual(isFirstClear ? [[[expect.objectContaining({ name: '合成屋' })]]] : []);
  });
});
