/*
 * Takes the map editor's scene from the way in, through loading maps and playing test battles, to
 * the way out. Tests steer it by taps on the screen or by the events to which the scene listens,
 * and then look at the scene, the open screens, the calls to the hall and the map that is
 * remembered for the next entry. A test battle runs in the same scene as the editing, so several
 * tests check that it leaves nothing behind. The last ones look at how waves, bosses and cells are
 * drawn.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { FOOD_IDS, MOUSE_IDS, THINGS } from '../../../content/cast';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import type { MapGridInfo, SingleEnemy } from '../../../src/config/records/chapter';
import { AudioMgr } from '../../../src/core/AudioMgr';
import { EventListener } from '../../../src/core/EventListener';
import type { Events } from '../../../src/core/events';
import { formMgr } from '../../../src/core/formMgr';
import { battleServerData } from '../../../src/data/battleServerData';
import { roleServerData } from '../../../src/data/roleServerData';
import {
  BATTLE_STATE,
  ENEMY_GROUP_TYPE,
  GAME_CODE,
  MAP_GRID_STATUS,
  MAP_TYPE,
  SCENE_BATTLE_TYPE,
} from '../../../src/define';
import { BATTLE_EVENT } from '../../../src/define/battle';
import { EDITOR_FORM_EVENT, FORM_EVENT, FormPath, ROLE_TEMP_DATA_ID } from '../../../src/define/client';
import { Node } from '../../../src/engine';
import { tap } from '../../../src/engine/headless';
import { http } from '../../../src/net/HttpUtil';
import { logicClient } from '../../../src/net/LogicClient';
import { EditorContainerView } from '../../../src/scene/battle/editor/views';
import type { Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { editing, inEditor, shownModels } from './fixture';

const { DEAL_EDITOR_WAVE_ENEMY, DEAL_EDITOR_BOSS_ENEMY, DEAL_MAP_GRID_MODEL_DATA, CLEAN_ENEMY_VIEW } =
  EDITOR_FORM_EVENT;
const { EDITOR_LOAD_MAP_INFO, EDITOR_UPDATE_MAP_INFO } = EDITOR_FORM_EVENT;
const { ENEMY, BOSS } = ENEMY_GROUP_TYPE;
const FOOD = Object.values(FOOD_IDS)[0]!;

/**
 * The defaults describe one ordinary mouse without delay; the extra fields come last and override
 * them.
 */
const entry = (enemyID: string, more: Partial<SingleEnemy> = {}): SingleEnemy => ({
  singleEnemyIndex: 0,
  enemyID,
  count: 1,
  delay: 0,
  type: ENEMY,
  out: 0,
  level: 0,
  arrRandEnemyIDList: [],
  ...more,
});
/**
 * The level of 3 is what the drawn figure later shows as its star.
 */
const cell = (column: number, row: number, modelID: string): MapGridInfo => ({
  column,
  row,
  mapGridType: MAP_GRID_STATUS.LAND,
  mapObstacleAi: 0,
  modelLevel: { modelID, level: 3 },
});
/**
 * The id is kept as a text, so it has to be compared with '10102' and not with the number.
 */
const lastMap = () => roleServerData.distRoleTempDataList[ROLE_TEMP_DATA_ID.EDIT_MAP_ID];

/**
 * The emit returns before work that its listeners have merely begun is done, so a short wait
 * follows before a test looks at the result.
 */
function send<Name extends keyof Events>(me: Session, event: Name, ...args: Events[Name]): Promise<void> {
  EventListener.emit(event, ...args);
  return me.wait(0.2);
}

/**
 * The fresh owner lets the listener be removed without touching others of the same event. The
 * removal is registered at once and so happens after a failed test too.
 */
function heard(event: keyof Events) {
  const [listener, owner] = [vi.fn(), {}];
  EventListener.on(event, listener, owner);
  onTestFinished(() => EventListener.targetOff(owner));
  return listener;
}

async function startTest(me: Session): Promise<void> {
  await me.tap('测试地图');
  await me.until(() => me.findAll('startBattleBtn').length);
  await me.wait(1);
  await me.tap('startBattleBtn');
}

test('only an editor sees the way in, and it leads to the map that he edited last', async () => {
  expect((await inTown('demo')).me.texts()).not.toContain('编辑器');

  const { me } = await inTown('editor');
  await me.tap('编辑器');
  // On the first visit nothing is remembered, and the bare map opens. After 10103 has been picked,
  // the second visit must open that one.
  expect((await editing(me)).mapId).toBe(10100);
  await me.tap('mapChapterNode');
  await me.tap(`${analysesChapterConfig.getMapInfoById(10103)!.mapName}10103`);
  await editing(me);
  await me.tap('退出');
  await me.until(() => me.screens().includes('TownForm'));
  await me.wait(1);
  await me.tap('编辑器');
  expect((await editing(me)).mapId).toBe(10103);
  expect(me.faults()).toEqual([]);
});

test('the bare map, which no chapter lists, is found again', async () => {
  const { me, scene } = await inEditor(10103);
  await me.tap('mapChapterNode');
  const { scrollMapList: list } = formMgr.getComponentByUid(FormPath.EDITOR_FORM)!;
  // The bare map is the last entry, so the list is moved to its end before the tap.
  list.updateListData(list.arrItemGridDatas, list.arrItemGridDatas.length - 1);
  await me.wait(0.5);
  await me.tap('试验灶台10100');
  await me.until(() => scene.mapId === 10100 && scene.isEditing);
});

test('a map whose tune is missing is played in silence, also after a pause', async () => {
  const { me, scene } = await inEditor(10102);
  // No tune has this number. Starting the battle and resuming it after the pause must both cope
  // with that, without an error and without some other music.
  await me.finish(http.ApiSaveMapInfo({ ...scene.mapInfo, mapMusicID: 99 }));
  await startTest(me);
  await me.until(() => scene.isPlaying);
  await me.wait(1);
  scene.pauseBattle();
  scene.pauseStartBattle();
  expect({
    isPlaying: scene.isPlaying,
    hasMusic: AudioMgr.instance().musicSource!.playing,
    faults: me.faults(),
  }).toEqual({ isPlaying: true, hasMusic: false, faults: [] });
});

test('a test battle is played, reported and left, twice, and keeps its speed to itself', async () => {
  const { me, scene } = await inEditor(10102);
  // The second round shows whether the first has left the scene fit for another battle. The speed
  // is set in the first round and not again.
  for (const round of [1, 2]) {
    await startTest(me);
    await me.until(() => scene.isPlaying);
    expect(me.screens()).not.toContain('EditorForm');
    if (round === 1) scene.updateSpeedValue(3);
    await me.wait(2);
    scene.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
    await me.until(() => me.texts().includes('返回'));
    const { battleGameOverData: report } = me.line.calls('logic/battle/SendBattleGameOver').at(-1)!;
    // Both rounds report a speed of 2, so the second battle keeps what was set in the first. The
    // time may differ from 4.6 by less than half a second.
    expect(report).toMatchObject({ mapId: 10102, speedValue: 2, time: expect.closeTo(4.6, 0) });
    await me.wait(3);
    await me.tap('返回');
    // Leaving the result must bring back the very same scene, not a new one built for the map.
    expect(await editing(me)).toBe(scene);
  }
  // The speed chosen in a test must not become the player's own setting, which stays at 1.
  expect(battleServerData.getBattleSpeedValue()).toBe(1);
  // The waves were asked for once, when the map was loaded; neither test battle asks the hall
  // again.
  expect(me.line.calls('hall/map/GetMapEnemyInfo')).toEqual([{ mapId: 10102 }]);
  expect(me.faults()).toEqual([]);
});

/**
 * Wins a test battle and stops at its result, with the buttons ready to be tapped.
 */
async function wonTest(mapId = 10102) {
  const { me, scene } = await inEditor(mapId);
  await startTest(me);
  await me.until(() => scene.isPlaying);
  // Like a slow device, on which each frame lasts as long as three.
  for (let frame = 0; frame < 120; frame++) scene.update(1 / 20);
  scene.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.texts().includes('返回'));
  await me.wait(3);
  return { me, scene };
}

test("a test's result goes by the battle's clock, and leads to no other stage", async () => {
  const { me, scene } = await wonTest();
  const { time } = me.line.calls('logic/battle/SendBattleGameOver').at(-1)!.battleGameOverData;
  // The 120 updates of a twentieth of a second add six seconds to the battle in hardly any real
  // time. The reported time must follow the battle's frames, at 60 to a second, and not the clock
  // on the wall.
  expect(time).toBeCloseTo(scene.battle.battleGameFrames / 60, 1);
  expect(me.texts()).toContain('再战');
  expect(me.texts()).not.toContain('下一关');
});

test("a test of a stage that players know leaves its ranking as it is, and the editor's own field there", async () => {
  const { me } = await wonTest();
  // Waits until the finished battle has been handed over; before that, the absence of a call would
  // prove nothing.
  await me.finish(battleServerData.handover);
  expect(me.line.calls('logic/battle/SaveChapterBattleGridDataList')).toEqual([]);
  // The player has a record of this stage, so his absence from the ranking below isn't due to a
  // stage he never knew.
  expect(me.player.maps.get(10102)).toBeDefined();
  const ranks = await me.finish(logicClient.ApiGetMapWeeklyRankList(10102));
  expect(ranks!.map(({ uin }) => uin)).not.toContain(me.player.uin);
});

test.each([
  ['合成屋', 'ComposeForm'],
  ['角色', 'RoleForm'],
  ['训练', 'TrainSkillForm'],
])("%s on a test's result leads there, and the editor comes back to its map", async (button, screen) => {
  const { me } = await wonTest();
  await me.tap(button);
  // Both screens must be there: the town as the ground, and the chosen one opened on it.
  await me.until(() => me.screens().includes(screen) && me.screens().includes('TownForm'));
  await me.wait(1);
  expect(me.texts()).not.toContain('加载配置出错');
  // The remembered map has to outlast the way through the town, because the editor's button opens
  // that one again.
  expect(lastMap()).toBe('10102');
  // The test knows a form by its short name, while the manager wants the full path, which is
  // therefore found by its ending.
  formMgr.closeFormPath([...formMgr.allForms.keys()].find((path) => path.endsWith(`/${screen}`))!);
  await me.tap('编辑器');
  expect((await editing(me)).mapId).toBe(10102);
  expect(me.faults()).toEqual([]);
});

test.each([MAP_TYPE.FOUR_PASS, MAP_TYPE.PVP])('a test of a map of type %i can be started and left', async (mapType) => {
  const { me, scene } = await inEditor(10102);
  await me.finish(http.ApiSaveMapInfo({ ...scene.mapInfo, mapType }));
  await me.finish(http.ApiGetGameConfigUniqueIdList());
  // The first round leaves the preparation screen, and the second starts from it. Waiting for the
  // editing state at the top of each round proves that leaving has led back to the editor.
  for (const way of ['退出战斗', '开始战斗']) {
    await editing(me);
    await me.tap('测试地图');
    await me.until(() => me.screens().includes('BattleForm'));
    await me.wait(1);
    await me.tap(way);
  }
  await me.until(() => scene.isPlaying);
  expect(me.faults()).toEqual([]);
});

test('a stage of the ruins is tested with the team that the author has chosen there', async () => {
  const { me, scene } = await inEditor();
  // Any stage of this type will do, so the first one in the tables is taken instead of a fixed id.
  const ruins = Object.values(analysesChapterConfig.distMapInfos).find((map) => map.mapType === MAP_TYPE.GODDESS_COPY)!;
  await me.finish(scene.loadMapInfo(ruins.mapId));
  await me.tap('测试地图');
  await me.until(() => me.texts().includes('开始战斗'));
  await me.wait(1);
  // The team must already be in the deck here, before the battle has been started.
  expect(scene.hud.deck.getBattleCardInfoList().length).toBeGreaterThan(0);
});

test('a paused test on a foggy map ends without a trace', async () => {
  const { me, scene } = await inEditor();
  const foggy = Object.values(analysesChapterConfig.distMapInfos).find((map) => map.smogLength)!;
  await me.finish(scene.loadMapInfo(foggy.mapId));
  const clouds = () => scene.node.children.filter(({ name }) => name.startsWith('SmogNode'));
  await startTest(me);
  // Clouds must have been there first, or their absence at the end would say nothing.
  await me.until(() => clouds().length);
  scene.pauseBattle();
  // Ended while still paused, so the clean-up can't rely on a further frame of the battle.
  await me.finish(scene.endBattle());
  await editing(me);
  expect(clouds()).toEqual([]);
  expect(scene.battleContainerView.arrBattlePlayerViewList).toEqual([]);
  expect(me.screens()).not.toContain('BattleForm');
});

test.each([
  ['whose waves are refused', 10103, (me: Session) => me.line.refuse('hall/map/GetMapEnemyInfo')],
  ['that the hall does not know', 19999, () => {}],
])('a map %s leaves scene and toolbar on the one before', async (_name, mapId, spoil) => {
  const { me, scene } = await inEditor(10102);
  // Spoilt after the editor stands on 10102, so this map has loaded properly and is there to
  // return to.
  spoil(me);
  // Both events name the new map, so after the failure the toolbar's label has to go back as well
  // as the scene.
  EventListener.emit(EDITOR_UPDATE_MAP_INFO, mapId);
  await send(me, EDITOR_LOAD_MAP_INFO, mapId);
  await me.tap('确定');
  expect({ mapId: scene.mapId, isEditing: scene.isEditing, lastMap: lastMap() }).toEqual({
    mapId: 10102,
    isEditing: true,
    lastMap: '10102',
  });
  expect(me.texts('mapNameLabel')).toEqual([scene.mapInfo.mapName]);
});

test('of two maps that are asked for, the later stays, however slow the first', async () => {
  const { me, scene } = await inEditor();
  // The answer for 10103 is held until 10104 has been asked for. Arriving late, it must change
  // neither the scene, nor its battle, nor the remembered map.
  const release = me.line.delay('hall/map/GetMapEnemyInfo');
  await send(me, EDITOR_LOAD_MAP_INFO, 10103);
  await send(me, EDITOR_LOAD_MAP_INFO, 10104);
  release();
  await me.until(() => scene.mapId !== 10100 && scene.isEditing);
  expect({ sceneMap: scene.mapId, battleMap: scene.battle.mapId, lastMap: lastMap() }).toEqual({
    sceneMap: 10104,
    battleMap: 10104,
    lastMap: '10104',
  });
});

test.each([GAME_CODE.MAP_NOT_EXIST, GAME_CODE.CONFIG_NOT_EXIST])(
  'a new map opens though the hall has no waves of it, and says so by code %i',
  async (code) => {
    const { me, scene } = await inEditor(10102);
    // With these two codes the hall says that there are no waves, which is normal for a new map:
    // it opens, and no message lies over the editor. Other refusals lead back to the map before.
    me.line.refuse('hall/map/GetMapEnemyInfo', code);
    await me.finish(scene.loadMapInfo(10103));
    expect({ mapId: scene.mapId, screens: me.screens() }).toEqual({ mapId: 10103, screens: ['EditorForm'] });
  },
);

test('a new author gets into the editor also where the tables lack the map on which it opens', async () => {
  const { me } = await inTown('editor');
  const all = analysesChapterConfig.distMapInfos;
  // Copies the table without the bare map; the full table stays untouched and is put back after
  // the test.
  const { 10100: _bare, ...others } = all;
  onTestFinished(() => {
    analysesChapterConfig.distMapInfos = all;
  });
  analysesChapterConfig.distMapInfos = others;
  await me.tap('编辑器');
  await me.until(() => me.screens().includes('EditorForm'));
  // Integer keys are listed in ascending order, so the map taken instead is the one with the
  // lowest id.
  expect(lastMap()).toBe(Object.keys(others)[0]);
});

// A map that is gone is forgotten, so the next entry doesn't run into it again. A lost answer
// proves nothing about the map, so it stays remembered.
test.each([
  ['is gone', 'not there again', () => {}, ''],
  ['the hall does not tell of', 'there again', (me: Session) => me.line.lose('hall/map/GetMapInfoById'), '19999'],
])('an entry on a map that %s leads back to the town, and the next one %s', async (_, _next, spoil, remembered) => {
  const { me } = await inTown('editor');
  roleServerData.distRoleTempDataList[ROLE_TEMP_DATA_ID.EDIT_MAP_ID] = '19999';
  spoil(me);
  // Goes into the scene by the event and not by the button, so that the unknown id is certain to
  // be asked for.
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.EDITOR, 19999);
  await me.until(() => me.screens().includes('BaseTips'));
  await me.wait(0.5);
  await me.tap('确定');
  await me.until(() => me.screens().includes('TownForm'));
  expect(lastMap()).toBe(remembered);
});

test('a wave stands along the lanes by its delays, or in a hole, and bosses spread over the rows', async () => {
  const { me, scene } = await inEditor();
  const { grid } = scene.battle;
  const cells = analysesChapterConfig.getMapEnemyInfoById(10100)!.arrMapGridInfoList;
  // The hole is added to the cells that the config holds for this map, where the wave's last entry
  // needs it: its mouse comes out of a hole and not along a lane.
  cells.push(cell(7, 3, THINGS.hole.modelID));
  await send(me, DEAL_MAP_GRID_MODEL_DATA, cells);

  const { scout, king } = MOUSE_IDS;
  const wave = [entry(scout, { delay: 100 }), entry(scout, { delay: 60, count: 2 }), entry(scout, { out: 1 })];
  await send(me, DEAL_EDITOR_WAVE_ENEMY, { enemyWaveIndex: 0, duration: 0, arrSingleEnemyList: wave });
  const mice = shownModels(scene);
  // Finds the entry of each mouse by identity, since the entries share the same mouse. The second
  // has a count of 2 and so appears twice.
  expect(mice.map(({ singleEnemy }) => wave.indexOf(singleEnemy!))).toEqual([0, 1, 1, 2]);
  // Delays add up along the wave: the first mouse stands at 100, and the two of the second entry
  // at 100 + 60 = 160. Each may stand up to 15 nearer to the start than its delay says.
  for (const [i, delay] of [100, 160, 160].entries()) {
    const jitter = grid.battleMapData.mapStartX + delay - mice[i]!.position.x;
    expect(jitter >= 0 && jitter <= 15, String(jitter)).toBe(true);
  }
  expect(mice[3]!.position).toEqual(grid.getMapFixedPosition(7, 3));

  // Asked for at once: the cleaning must not overtake the boss, whose art has yet to come.
  EventListener.emit(DEAL_EDITOR_BOSS_ENEMY, [entry(king, { type: BOSS })]);
  // The second request comes while the first is still loading and must take its place, not add to
  // it.
  EventListener.emit(DEAL_EDITOR_BOSS_ENEMY, [entry(king, { type: BOSS, count: 3 })]);
  await send(me, CLEAN_ENEMY_VIEW);
  // Three bosses from the second request, each in a row of its own; the mice of the wave and the
  // single boss asked for first are gone.
  expect(shownModels(scene).map(({ row }) => row)).toEqual([1, 2, 4]);
  expect(me.faults()).toEqual([]);
});

test('a tap tells its cell and the later of two figures there; the dock and the margin tell nothing', async () => {
  const { me, scene, tapCell } = await inEditor();
  const onCell = heard(BATTLE_EVENT.CLICK_MAP_GRID_ITEM);
  // Two figures share the cell 2, 1, and the third cell names no model, so two figures are drawn
  // in all.
  await send(me, DEAL_MAP_GRID_MODEL_DATA, [cell(2, 1, MOUSE_IDS.scout), cell(2, 1, FOOD), cell(3, 1, '')]);
  // With the last argument set, an empty list leaves the figures standing, as the next check
  // shows.
  await send(me, DEAL_MAP_GRID_MODEL_DATA, [], true);
  expect(shownModels(scene).map(({ modelStar }) => modelStar)).toEqual([3, 3]);

  await tapCell(2, 1);
  // A bare cell is told as well, with its view, column and row but without a model.
  await tapCell(9, 4);
  // These two taps fall beside the cells and must add nothing to the two reports expected below.
  for (const x of [100, 400]) tap({ x, y: 150 });
  const told = onCell.mock.calls.map(([model, view, column, row]) => ({
    modelID: model?.modelData.modelID,
    viewRow: view.row,
    column,
    row,
  }));
  // The food was placed after the mouse on the same cell, so it is the one that the tap reports.
  expect(told).toEqual([
    { modelID: FOOD, viewRow: 1, column: 2, row: 1 },
    { modelID: undefined, viewRow: 4, column: 9, row: 4 },
  ]);
});

test('a stage without a battle draws its figures by their order', async () => {
  const { me, scene } = await inEditor();
  await send(me, DEAL_MAP_GRID_MODEL_DATA, [cell(1, 0, FOOD), cell(1, 4, FOOD), cell(1, 2, FOOD)]);
  // The view is put on a bare node with no battle around it, so the order has to come from the
  // figures themselves.
  const stage = new Node().addComponent(EditorContainerView);
  for (const model of shownModels(scene)) stage.addEntityView(model);
  const rows = stage.editorContainerNode!.children.map(({ y }) => scene.battle.grid.rowAt(y));
  // The cells were sent with the rows 0, 4 and 2, yet the figures must lie from row 4 down to row
  // 0.
  expect(rows).toEqual([4, 2, 0]);
});
