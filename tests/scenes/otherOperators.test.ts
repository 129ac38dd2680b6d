/** Battles with an operator's own tables, which lack what ours have. */
import { afterEach, expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import { BATTLE_RESULT_TYPE } from '../../src/define';
import { alterTables, eachRow, type Fields } from '../play/gaps';
import { openAs } from '../play/openAs';
import { playing } from './alone';

const MAP = 10102;

afterEach(() => vi.restoreAllMocks());

test('a stage is fought though the tables lack a card that only a skill makes', async () => {
  // The tables are altered before the session opens, here and in loseColumn, so that the client
  // reads them with the gap.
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
  // Models that are already loaded would keep the column, so they are forgotten and come again
  // through the spy below.
  for (const modelID of Object.keys(analysesCardConfig.distModelDatas))
    delete analysesCardConfig.distModelDatas[modelID];
  const { loadJson } = analysesConfig.source;
  vi.spyOn(analysesConfig.source, 'loadJson').mockImplementation(async (path) => {
    // The column is deleted from a copy, because the source may hand out the same object again.
    const data = structuredClone(await loadJson(path)) as Fields;
    // Other files pass unchanged; the battle data of the models is recognised by its path.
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
  // No food is placed, so the mice have to get through by themselves. If the gap kept them from
  // walking, no result would come and the wait would run out.
  await me.until(() => scene.battleGameResultData, 200);
  expect(scene.battleGameResultData!.resultType).toBe(BATTLE_RESULT_TYPE.FAILED);
});
