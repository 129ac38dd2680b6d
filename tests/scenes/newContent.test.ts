/** Cards and mice that an author has just made work in battles too. No battle begins without its mice. */
import { afterEach, expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { analysesBattleConfig } from '../../src/config/analysesBattleConfig';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import { BATTLE_DROP_TYPE, GAME_CODE, MODEL_CAMP } from '../../src/define';
import { SingleCardID } from '../../src/define/client';
import { fixed } from '../../src/define/fixed';
import { loadBosses } from '../../src/form/base/standingFigure';
import { openBattle } from '../../src/gallery/openBattle';
import { http } from '../../src/net/HttpUtil';
import type { Battle } from '../../src/scene/battle/control/BattleBaseControl';
import { checkHands, fetchMapEnemies, loadModels, NO_BATTLE_DATA } from '../../src/scene/battle/scenes/loadBattleMap';
import { openAs, type Session } from '../play/openAs';
import { playing } from './alone';

const MAP = 10102;
const { zongzi } = FOOD_IDS;

afterEach(() => vi.restoreAllMocks());

/**
 * Loads the waves before reading the ids from them. This also leaves the stage in the client's
 * tables, so tests that want it fetched again delete it there.
 */
async function miceOf(me: Session, mapId: number): Promise<string[]> {
  await me.finish(analysesConfig.loadMapEnemyInfoById(mapId));
  return analysesChapterConfig.getMapEnemyIDList(mapId);
}

test('a stage whose only mouse has just been made is fought with it', async () => {
  const me = await openAs('demo');
  const [model] = (await miceOf(me, MAP)) as [string];
  const modelID = '0x1200ff01';
  // The new mouse is a copy of one that works, entered under its own id in each place a battle
  // reads: models, cards, battle data and the waves of the stage.
  const { edits } = me.player.world.content;
  const { modelType, ...info } = analysesCardConfig.getModelInfoByID(model)!;
  const data = await analysesBattleConfig.loadModelData(modelType, model);
  edits.set('modelInfos', { [modelID]: { ...info, modelType, modelID } });
  // Number reads the hexadecimal string, so '0x1200ff01' becomes the card id 302055169.
  edits.set('cardInfos', { [modelID]: { ...analysesCardConfig.getCardInfoByID(model)!, cardId: Number(modelID) } });
  edits.set(`battle/${fixed.distModelResourceDir[modelType]}/${modelID}`, { ...data, modelID });
  const stage = structuredClone(analysesChapterConfig.getMapEnemyInfoById(MAP)!);
  for (const { arrWaveEnemyList } of stage.arrEnemyGroupList)
    for (const { arrSingleEnemyList } of arrWaveEnemyList)
      for (const enemy of arrSingleEnemyList) Object.assign(enemy, { enemyID: modelID, arrRandEnemyIDList: [] });
  // Both the named enemy and its random alternatives were replaced above. With an alternative
  // left, another mouse could come and the check of the first one would depend on chance.
  edits.set(`map/${MAP}`, stage);
  // The client already holds the old stage. Without forgetting it and asking for the list of
  // unique ids again, it could go on with what it had before the edits.
  delete analysesChapterConfig.distMapEnemyInfos[MAP];
  delete analysesCardConfig.distModelDatas[modelID];
  await me.finish(http.ApiGetGameConfigUniqueIdList());

  const { scene, battle } = await playing(MAP, me);
  await me.until(() => battle.lists.arrEnemyCommonModelList.length > 0, 60);
  expect({ modelID: battle.lists.arrEnemyCommonModelList[0]!.modelData.modelID, isPlaying: scene.isPlaying }).toEqual({
    modelID,
    isPlaying: true,
  });
});

test('a stage whose boss was shown on a screen is fought with the waves of the hall, like by who has not seen it', async () => {
  const me = await openAs('demo');
  await miceOf(me, MAP);
  // The emptied grid list makes the hall's version differ from the one that came with the client,
  // so the last comparison can tell which of them is used.
  const changed = { ...analysesChapterConfig.getMapEnemyInfoById(MAP)!, arrMapGridInfoList: [] };
  me.player.world.content.edits.set(`map/${MAP}`, changed);
  delete analysesChapterConfig.distMapEnemyInfos[MAP];
  // Showing the boss comes first and fills the client's table for this stage. The fetch that
  // follows must still bring the hall's waves and not be content with those.
  await me.finish(loadBosses([MAP]));
  await me.finish(fetchMapEnemies(MAP));
  expect(analysesChapterConfig.getMapEnemyInfoById(MAP)).toEqual(changed);
});

test('a stage of which the hall has no waves is fought with those that came with the client', async () => {
  const me = await openAs('demo');
  // The ids are noted before the stage is forgotten, as the measure for what the client falls back
  // on when the hall refuses.
  const mice = await miceOf(me, MAP);
  delete analysesChapterConfig.distMapEnemyInfos[MAP];
  me.line.refuse('hall/map/GetMapEnemyInfo', GAME_CODE.MAP_NOT_EXIST);
  await me.finish(fetchMapEnemies(MAP));
  expect(analysesChapterConfig.getMapEnemyIDList(MAP)).toEqual(mice);
});

test('a stage begins though it lists a mouse that nobody knows, and that never comes', async () => {
  const me = await openAs('demo');
  await miceOf(me, MAP);
  const stage = structuredClone(analysesChapterConfig.getMapEnemyInfoById(MAP)!);
  const { arrWaveEnemyList } = stage.arrEnemyGroupList[0]!;
  // The unknown id is one of the random alternatives of the first enemy. Loading must not fail
  // because of it, though no table describes it.
  arrWaveEnemyList[0]!.arrSingleEnemyList[0]!.arrRandEnemyIDList = ['0x0000ffff'];
  analysesChapterConfig.setMapEnemyInfo(MAP, stage);
  expect((await playing(MAP, me)).scene.isPlaying).toBe(true);
});

test('a stage whose mice do not arrive is not begun', async () => {
  const me = await openAs('demo');
  const [mouse] = await miceOf(me, MAP);
  // The model may have been loaded already, and then no request would be made that could fail.
  delete analysesCardConfig.distModelDatas[mouse!];
  // Taken before the spy is set: calling the property inside the replacement would call the
  // replacement itself, without end.
  const { loadJson } = analysesConfig.source;
  vi.spyOn(analysesConfig.source, 'loadJson').mockImplementation((path) =>
    path.endsWith(mouse!) ? Promise.reject(new Error('lost')) : loadJson(path),
  );
  // Not awaited, since the test looks at the screen instead: the message has to appear and the
  // battle's form must not.
  void openBattle(MAP);
  await me.until(() => me.texts().includes('获取战斗数据出错'));
  expect(me.screens()).not.toContain('BattleForm');
});

test('a battle with others begins only with the data of all their cards, whatever else a manipulated client lists', async () => {
  const me = await openAs('demo');
  const check = () => {
    // One that no table has, one that never fights, and a cell of the map.
    const hand = [zongzi, '0x1111ffff', SingleCardID.SINGLE_ZONG_ZI, '0x50000005'].map((modelID) => [
      modelID,
      { modelID },
    ]);
    checkHands({ distPlayerBattleCardDatas: new Map([[2, new Map(hand as never)]]) } as Partial<Battle> as Battle);
  };
  delete analysesCardConfig.distModelDatas[zongzi];
  // The same hand is checked twice. Without the data of the one real card it is refused; once that
  // is loaded it passes, although the other three ids still have none.
  expect(check).toThrow(NO_BATTLE_DATA);
  await me.finish(loadModels([zongzi]));
  expect(check).not.toThrow();
});

test('a card that only an event drops can be placed', async () => {
  const me = await openAs('demo');
  const drop = { battleDropType: BATTLE_DROP_TYPE.CARD, probability: 10000, modelID: zongzi, star: 1 };
  const mice = await miceOf(me, MAP);
  // Gives the same drop to every mouse of the stage, so the first of them will do below.
  const drops = Object.fromEntries(
    mice.map((id) => [id, { battleDropType: drop.battleDropType, arrBattleDropDataList: [drop] }]),
  );
  const event = { uniqueId: 1, startTime: 0, endTime: 2 ** 40, distActivityMapDropInfos: { [MAP]: drops } };
  analysesChapterConfig.arrActivityMapDropInfoList.push(event);
  // Together with the event, this has to happen before the battle is entered: the card is neither
  // in the hand nor loaded, so the battle must find it through the event and load it.
  delete analysesCardConfig.distModelDatas[zongzi];
  const { battle, put, foodAt } = await playing(MAP, me);
  const mouse = battle.initEntityModel(mice[0]!, { x: 300, y: 0, z: 0 }, 5, 0, MODEL_CAMP.SYSTEM, null)!;
  mouse.isDrop = true;
  // No cards drop on a map that the player has passed with all stars.
  battle.setCurrentMapData(null);
  battle.drops.dropFrom(mouse);
  // The dropped card does not reach the menu at once. The menu knows cards by number, the tables
  // by string, hence the conversion.
  await me.until(() => battle.getBattleCardMenuModelById(Number(zongzi)), 30);
  await put(zongzi, 1, 0);
  expect(foodAt(1, 0)?.modelData.modelID).toBe(zongzi);
});
