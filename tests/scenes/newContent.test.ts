/**
 * Cards and mice that are added while the player is in the game work in battles too. No battle begins without its mice.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { analysesBattleConfig } from '../../src/config/analysesBattleConfig';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import { BATTLE_DROP_TYPE, MODEL_CAMP } from '../../src/define';
import { SingleCardID } from '../../src/define/client';
import { fixed } from '../../src/define/fixed';
import { loadBosses } from '../../src/form/base/standingFigure';
import { eliteMapOf } from '../../src/form/elite/eliteStages';
import { openBattle } from '../../src/gallery/openBattle';
import type { BattleCardData } from '../../src/protocols/records';
import type { BattleBaseControl } from '../../src/scene/battle/control/BattleBaseControl';
import { completeHands, fetchMapEnemies, loadModels } from '../../src/scene/battle/scenes/loadBattleMap';
import { openAs, type Session } from '../play/openAs';
import { playing } from './alone';

const MAP = 10102;
const { zongzi } = FOOD_IDS;

afterEach(() => vi.restoreAllMocks());

/** Makes these models new to the client: from now on only the hall knows them. */
function makeNew({ player }: Session, modelIDs: readonly string[]): void {
  const { distModelInfos, distModelDatas } = analysesCardConfig;
  player.world.content.edits.set('modelInfos', Object.fromEntries(modelIDs.map((id) => [id, distModelInfos[id]])));
  for (const id of modelIDs) {
    delete distModelInfos[id];
    delete distModelDatas[id];
  }
}

async function miceOf(me: Session, mapId: number): Promise<string[]> {
  await me.finish(analysesConfig.loadMapEnemyInfoById(mapId));
  return analysesChapterConfig.getMapEnemyIDList(mapId);
}

test.each([
  ['lists its data among the files', true],
  ['only tells its data when asked', false],
])('a stage whose only mouse has just been made is fought with it, where the hall %s', async (_way, isListed) => {
  const me = await openAs('demo');
  const [model] = (await miceOf(me, MAP)) as [string];
  const modelID = '0x1200ff01';
  const { edits } = me.player.world.content;
  const { modelType, ...info } = analysesCardConfig.getModelInfoByID(model)!;
  const data = await analysesBattleConfig.loadModelData(modelType, model);
  edits.set('modelInfos', { [modelID]: { ...info, modelType, modelID } });
  edits.set('cardInfos', { [modelID]: { ...analysesCardConfig.getCardInfoByID(model)!, cardId: Number(modelID) } });
  edits.set(`battle/${fixed.distModelResourceDir[modelType]}/${modelID}`, { ...data, modelID });
  const stage = structuredClone(analysesChapterConfig.getMapEnemyInfoById(MAP)!);
  for (const { arrWaveEnemyList } of stage.arrEnemyGroupList)
    for (const { arrSingleEnemyList } of arrWaveEnemyList)
      for (const enemy of arrSingleEnemyList) Object.assign(enemy, { enemyID: modelID, arrRandEnemyIDList: [] });
  edits.set(`map/${MAP}`, stage);
  delete analysesChapterConfig.distMapEnemyInfos[MAP];
  delete analysesCardConfig.distModelDatas[modelID];
  const { compareFileMd5 } = analysesConfig;
  vi.spyOn(analysesConfig, 'compareFileMd5').mockImplementation((files) =>
    compareFileMd5.call(analysesConfig, files).filter((name) => isListed || !name.includes('battle')),
  );

  const { scene, battle } = await playing(MAP, me);
  await me.until(() => battle.lists.arrEnemyCommonModelList.length > 0, 60);
  expect({ modelID: battle.lists.arrEnemyCommonModelList[0]!.modelData.modelID, isPlaying: scene.isPlaying }).toEqual({
    modelID,
    isPlaying: true,
  });
});

test('a stage begins though it lists a mouse that nobody knows, and that never comes', async () => {
  const me = await openAs('demo');
  await miceOf(me, MAP);
  const stage = structuredClone(analysesChapterConfig.getMapEnemyInfoById(MAP)!);
  const { arrWaveEnemyList } = stage.arrEnemyGroupList[0]!;
  arrWaveEnemyList[0]!.arrSingleEnemyList[0]!.arrRandEnemyIDList = ['0x0000ffff'];
  analysesChapterConfig.setMapEnemyInfo(MAP, stage);
  expect((await playing(MAP, me)).scene.isPlaying).toBe(true);
});

test('a stage whose mice do not arrive is not begun', async () => {
  const me = await openAs('demo');
  const [mouse] = await miceOf(me, MAP);
  delete analysesCardConfig.distModelDatas[mouse!];
  const { loadJson } = analysesConfig.source;
  vi.spyOn(analysesConfig.source, 'loadJson').mockImplementation((path) =>
    path.endsWith(mouse!) ? Promise.reject(new Error('lost')) : loadJson(path),
  );
  me.line.fail('hall/admin/info/model/GetModelData');
  void openBattle(MAP);
  await me.until(() => me.texts().includes('获取战斗数据出错'));
  expect(me.screens()).not.toContain('BattleForm');
});

test('a stage that the operator has mended can be fought without loading the page again', async () => {
  const me = await openAs('demo');
  await miceOf(me, MAP);
  const whole = analysesChapterConfig.getMapEnemyInfoById(MAP)!;
  const broken = structuredClone(whole);
  broken.arrEnemyGroupList[0]!.arrWaveEnemyList[0]!.arrSingleEnemyList[0]!.enemyID = '0x0000ffff';
  analysesChapterConfig.setMapEnemyInfo(MAP, broken);
  void openBattle(MAP);
  await me.until(() => me.texts().includes('获取战斗数据出错'));
  await me.tap('确定');
  me.player.world.content.edits.set(`map/${MAP}`, whole);
  expect((await playing(MAP, me)).scene.isPlaying).toBe(true);
});

test('a team fights the waves of today, also on a stage that one of them has played before', async () => {
  const me = await openAs('demo');
  await miceOf(me, MAP);
  const changed = { ...analysesChapterConfig.getMapEnemyInfoById(MAP)!, arrMapGridInfoList: [] };
  me.player.world.content.edits.set(`map/${MAP}`, changed);
  await me.finish(fetchMapEnemies(MAP, true));
  expect(analysesChapterConfig.getMapEnemyInfoById(MAP)).toEqual(changed);
  // A client that knows older waves gets into the battle even if this call fails.
  me.line.fail('hall/map/GetMapEnemyInfo');
  await me.finish(fetchMapEnemies(MAP, true));
});

test('who plays a stage again meets the mice that the operator has given it meanwhile', async () => {
  const me = await openAs('demo');
  await me.finish(fetchMapEnemies(MAP));
  const changed = { ...analysesChapterConfig.getMapEnemyInfoById(MAP)!, arrMapGridInfoList: [] };
  me.player.world.content.edits.set(`map/${MAP}`, changed);
  await me.wait(301);
  await me.finish(fetchMapEnemies(MAP));
  expect(analysesChapterConfig.getMapEnemyInfoById(MAP)).toEqual(changed);
});

test('a new mouse that the hall tells only to who asks is fought as the operator has mended it meanwhile', async () => {
  const me = await openAs('demo');
  const [model] = (await miceOf(me, MAP)) as [string];
  const modelID = '0x1200ff02';
  const info = analysesCardConfig.getModelInfoByID(model)!;
  const data = await analysesBattleConfig.loadModelData(info.modelType, model);
  analysesCardConfig.updateModelInfo({ ...info, modelID });
  const { compareFileMd5 } = analysesConfig;
  vi.spyOn(analysesConfig, 'compareFileMd5').mockImplementation((files) =>
    compareFileMd5.call(analysesConfig, files).filter((name) => !name.includes('battle')),
  );
  for (const hitCount of [1, 7]) {
    const file = `battle/${fixed.distModelResourceDir[info.modelType]}/${modelID}`;
    me.player.world.content.edits.set(file, { ...data, modelID, hitCount });
    await me.wait(301);
    await me.finish(loadModels([modelID]));
    expect(analysesCardConfig.getModelData(modelID)?.hitCount).toBe(hitCount);
  }
});

test('a stage whose boss was shown on its screen is fought with the waves of the hall, not with those in the client', async () => {
  const me = await openAs('demo');
  const { mapId } = eliteMapOf(1)!;
  delete analysesChapterConfig.distMapEnemyInfos[mapId];
  await me.finish(loadBosses([mapId]));
  const changed = { ...analysesChapterConfig.getMapEnemyInfoById(mapId)!, arrMapGridInfoList: [] };
  me.player.world.content.edits.set(`map/${mapId}`, changed);
  await me.finish(fetchMapEnemies(mapId));
  expect(analysesChapterConfig.getMapEnemyInfoById(mapId)).toEqual(changed);
});

test("another player's new card is there before a battle with him", async () => {
  const me = await openAs('demo');
  makeNew(me, [zongzi]);
  // Manipulated clients may send cards that no table has, one that never fights, and a cell of the map. They must not
  // keep others out of the battle.
  const hand = new Map(
    [zongzi, '0x1111ffff', SingleCardID.SINGLE_ZONG_ZI, '0x50000005'].map((modelID) => [
      modelID,
      { modelID, modelType: 1 } as BattleCardData,
    ]),
  );
  const battle = { distPlayerBattleCardDatas: new Map([[2, hand]]) } as Partial<BattleBaseControl>;
  await me.finish(completeHands(battle as BattleBaseControl));
  expect(analysesCardConfig.getModelData(zongzi)).toBeDefined();
});

test('a card whose data only the hall can tell is placed like any other', async () => {
  const me = await openAs('demo');
  const { xiaolong } = FOOD_IDS;
  delete analysesCardConfig.distModelDatas[xiaolong];
  const { loadJson } = analysesConfig.source;
  vi.spyOn(analysesConfig.source, 'loadJson').mockImplementation((path) =>
    path.endsWith(xiaolong) ? Promise.reject(new Error('not in this client')) : loadJson(path),
  );
  const { put, foodAt } = await playing(MAP, me);
  await put(xiaolong, 1, 0);
  expect(foodAt(1, 0)?.modelData.modelID).toBe(xiaolong);
});

test('a card that only an event drops can be placed', async () => {
  const me = await openAs('demo');
  const drop = { battleDropType: BATTLE_DROP_TYPE.CARD, probability: 10000, modelID: zongzi, star: 1 };
  const mice = await miceOf(me, MAP);
  const drops = Object.fromEntries(
    mice.map((id) => [id, { battleDropType: drop.battleDropType, arrBattleDropDataList: [drop] }]),
  );
  const event = { uniqueId: 1, startTime: 0, endTime: 2 ** 40, distActivityMapDropInfos: { [MAP]: drops } };
  analysesChapterConfig.arrActivityMapDropInfoList.push(event);
  delete analysesCardConfig.distModelDatas[zongzi];
  const { battle, put, foodAt } = await playing(MAP, me);
  const mouse = battle.initEntityModel(mice[0]!, { x: 300, y: 0, z: 0 }, 5, 0, MODEL_CAMP.SYSTEM, null)!;
  mouse.isDrop = true;
  // No cards drop on a map that the player has passed with all stars.
  battle.setCurrentMapData(null);
  battle.drops.dropFrom(mouse);
  await me.until(() => battle.getBattleCardMenuModelById(Number(zongzi)), 30);
  await put(zongzi, 1, 0);
  expect(foodAt(1, 0)?.modelData.modelID).toBe(zongzi);
});
