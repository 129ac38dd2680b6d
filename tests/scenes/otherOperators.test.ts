/** Battles at operators whose hall or tables lack what ours have. */
import { afterEach, expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import { BATTLE_RESULT_TYPE, GAME_CODE, MAP_TYPE } from '../../src/define';
import { fetchMapEnemies } from '../../src/scene/battle/scenes/loadBattleMap';
import { alterTables, eachRow, type Fields } from '../play/gaps';
import { openAs, type Session } from '../play/openAs';
import { playing } from './alone';

const MAP = 10102;
const WAVES = 'hall/map/GetMapEnemyInfo';
const WITHOUT_MICE = { mapId: MAP, arrShowEnemyIDList: [], arrMapGridInfoList: [], arrEnemyGroupList: [] };

afterEach(() => vi.restoreAllMocks());

test.each<[string, (me: Session) => void]>([
  ['knows no such map', (me) => me.line.refuse(WAVES, GAME_CODE.MAP_NOT_EXIST)],
  ['does not know the call', (me) => me.line.fail(WAVES)],
  ['answers with nothing', (me) => me.line.reply(WAVES, { code: GAME_CODE.SUCCESS })],
  ['names no mice', (me) => me.line.reply(WAVES, { code: GAME_CODE.SUCCESS, mapEnemyInfo: WITHOUT_MICE })],
])("at a hall that %s, maps are fought with the client's own waves, also by a team", async (_, spoil) => {
  const me = await openAs('demo');
  const types = [MAP_TYPE.CHALLENGE, MAP_TYPE.FOUR_PASS, MAP_TYPE.VOLCANO, MAP_TYPE.SNOW, MAP_TYPE.FUSION];
  for (const type of types) {
    const { mapId } = Object.values(analysesChapterConfig.distMapInfos).find(({ mapType }) => mapType === type)!;
    for (const isShared of [false, true]) {
      delete analysesChapterConfig.distMapEnemyInfos[mapId];
      spoil(me);
      await me.finish(fetchMapEnemies(mapId, isShared));
      expect(analysesChapterConfig.getMapEnemyIDList(mapId).length).toBeGreaterThan(0);
    }
  }
  expect(me.faults()).toEqual([]);
});

test('a stage is fought though the tables lack a card that only a skill makes', async () => {
  alterTables((table) => {
    delete table[FOOD_IDS.flourBag];
    return table;
  });
  const { scene } = await playing(MAP, await openAs('demo'));
  expect(scene.isPlaying).toBe(true);
});

/** Loads everything anew without this column: of the table of models, of their battle data, or of all their actions. */
function loseColumn(place: string, column: string): void {
  if (place === 'table')
    alterTables((table, name) => {
      if (name.includes('modelInfos')) eachRow(table, (row) => delete row[column]);
      return table;
    });
  for (const modelID of Object.keys(analysesCardConfig.distModelDatas))
    delete analysesCardConfig.distModelDatas[modelID];
  const { loadJson } = analysesConfig.source;
  vi.spyOn(analysesConfig.source, 'loadJson').mockImplementation(async (path) => {
    const data = structuredClone(await loadJson(path)) as Fields;
    if (!path.includes('/battle/')) return data;
    if (place === 'data') delete data[column];
    if (place === 'actions') for (const action of data.arrActionList as Fields[]) delete action[column];
    return data;
  });
}

test.each([
  ['table', 'modelType'],
  ['data', 'modelID'],
  ['data', 'modelType'],
  ['data', 'layer'],
  ['data', 'arrActionList'],
  ['actions', 'speedXParaValue'],
])('a battle without any defence is lost though the %s of all models lack %s', async (place, column) => {
  loseColumn(place, column);
  const { me, scene } = await playing(MAP, await openAs('demo'));
  await me.tap('speedValueBtn');
  await me.until(() => scene.battleGameResultData, 200);
  expect(scene.battleGameResultData!.resultType).toBe(BATTLE_RESULT_TYPE.FAILED);
});
