/*
 * Checks how AnalysesConfig takes in tables, either all at once from a compressed file or one by
 * one in a refresh, and how it hands them to the card, chapter and other readers. `pack` must run
 * before the load, as it sets the source from which the hub reads; a refresh gets its own fetching
 * function instead. The hub is new for each test, but the readers are shared. Errors go to a
 * silenced `console.error`, whose calls show what was reported.
 */
import { deflate } from 'pako';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { AnalysesConfig } from '../../src/config/analysesConfig';
import { CONFIG_TABLES } from '../../src/config/configTables';
import { PROP_FROM_TYPE as FROM } from '../../src/define';

let hub: AnalysesConfig;
/**
 * Takes text and not an object, so that broken JSON can be packed too.
 */
const pack = (text: string) => {
  hub.source = { loadJson: async () => null, loadBytes: async () => deflate(text) };
};

beforeEach(() => {
  hub = new AnalysesConfig();
  // The readers keep what an earlier test has loaded.
  for (const name of ['shopInfos', 'activityInfos', 'equipDecompose', 'starAwardInfos']) hub.analysesJson(name, {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

test('no file key is part of another, so a file named by its key fills one field', () => {
  const keys = Object.values(CONFIG_TABLES).flatMap((fields) => Object.values(fields));
  // Collects the longer key of each overlapping pair, so a failure names the keys at fault. If one
  // key contained another, a file named by the longer one would match both fields.
  expect(keys.flatMap((key) => keys.filter((other) => other !== key && other.includes(key)))).toEqual([]);
});

test('the packed files reach their readers, without the test chapter', async () => {
  // Chapter 0 is the test chapter: it is packed along with chapter 1 and must not be listed
  // afterwards.
  pack(
    JSON.stringify({ base: { single_card: { a: {} } }, cardInfos: { a: { cardId: 7 } }, chapters: { 0: {}, 1: {} } }),
  );
  expect(await hub.loadWxGameZipAssets()).toBe(true);
  expect(hub.getSingleCardInfo('a')).toEqual({});
  expect(analysesCardConfig.getCardInfoByID('a')).toMatchObject({ cardId: 7 });
  expect(Object.keys(analysesChapterConfig.getChapterInfos())).toEqual(['1']);
});

const steps = (propID: string) => [{ arrAwardPropInfoList: [{ propID, propCount: 1 }] }];
const price = { costType: 2, costValue: 5 };

// Each case mixes a row with a gap and a sound row that offers p. The place in the log is the path
// through the table: 3/0 is the first entry of row 3, and 1/1/0 goes one level deeper.
test.each<[file: string, bad: object, good: object, told: string]>([
  ['shopInfos', { 2: null }, { 3: [{ propID: 'p', costCurrency: price }] }, 'row 2 has no content, left out'],
  [
    'shopInfos',
    {},
    { 3: [{ propID: 'q' }, { propID: 'p', costCurrency: price }] },
    'row 3/0 has no costCurrency, left out',
  ],
  [
    'activityInfos',
    { 8: { activityId: 7 } },
    { 9: { arrActivityAwardInfoList: steps('p') } },
    'row 8 has no arrActivity',
  ],
  ['starAwardInfos', { 1: { 1: [null] } }, { 2: { 1: [{ propID: 'p' }] } }, 'row 1/1/0 has no content, left out'],
])('a gap in %s: %j costs no other row, and is logged with its place', async (file, bad, good, told) => {
  pack(JSON.stringify({ [file]: { ...bad, ...good } }));
  expect(await hub.loadWxGameZipAssets()).toBe(true);
  expect(hub.getPropFromInfoByID('p')).toHaveLength(1);
  // The shop entry for q has no price and is left out whole, so q has no source, while p in the
  // same row keeps its own.
  expect(hub.getPropFromInfoByID('q')).toEqual([]);
  // The gaps of a file are gathered into a single message, so a second call would fail here.
  expect(console.error).toHaveBeenCalledExactlyOnceWith(expect.stringContaining(`Gaps in ${file}`));
  expect(console.error).toHaveBeenCalledWith(expect.stringContaining(told));
});

test.each([[null], ['none']])(
  'a file that holds %j instead of a table is reported, and the others are there',
  async (table) => {
    pack(JSON.stringify({ chapters: table, mapImages: [{ mapModelID: 'm', mapModelName: 'M' }] }));
    // One unusable table does not make the load fail: the result is still true, and the map images
    // behind it are read.
    expect(await hub.loadWxGameZipAssets()).toBe(true);
    expect(console.error).toHaveBeenCalledOnce();
    expect(analysesChapterConfig.getMapImageList()).toHaveLength(1);
  },
);

// '{' cannot be parsed. 'null' is valid JSON but holds no tables, so it has to be refused after
// parsing. In both cases the load as a whole reports false.
test.each([['{'], ['null']])('packed files that read "%s" are reported', async (text) => {
  pack(text);
  expect(await hub.loadWxGameZipAssets()).toBe(false);
  expect(console.error).toHaveBeenCalled();
});

test('a refresh takes over what arrives whole and asks again for the rest', async () => {
  const model = 'game/battle/cards/0x11120040.json';
  const strange = 'game/battle/cards/0x11120050.json';
  // These are the versions the hub already has. `same` is offered with an equal version and is not
  // fetched; the others are newer or unknown.
  hub.setJsonFileUniqueIDs({ same: 1, 'a/cardInfos.json': 1, 'a/base.json': 1 });
  const files: Record<string, string | null> = {
    'a/cardInfos.json': '{ broken',
    'a/base.json': '{"single_card":{"c":1}}',
    lost: null,
    [model]: '{"modelID":"0x11120040"}',
    [strange]: '{"modelID":"0x11120099"}',
  };
  const asked: string[] = [];
  await hub.refreshFiles(
    { same: 1, 'a/cardInfos.json': 2, 'a/base.json': 2, lost: 2, [model]: 2, [strange]: 2 },
    async (name) => {
      asked.push(name);
      const jsonData = files[name];
      return jsonData ? { jsonFile: name, jsonData } : null;
    },
  );
  expect(asked).toEqual(Object.keys(files));
  // What broke or did not arrive still counts as outdated and is asked for at the next refresh.
  // The model file whose content names another id is not asked for again, and its data is not
  // stored under that other id.
  expect(hub.compareFileMd5(hub.distJsonFileUniqueIDs)).toEqual(['a/cardInfos.json', 'lost']);
  expect(analysesCardConfig.getModelData('0x11120040')).toBeDefined();
  expect(analysesCardConfig.getModelData('0x11120099')).toBeUndefined();
  expect(hub.distBaseConfig).toEqual({});
});

test('a table whose file begins with an invisible mark is read', async () => {
  // JSON.parse throws on a leading byte order mark, so the text can be read only once the mark is
  // cut off.
  await hub.refreshFiles({ base: 2 }, async (jsonFile) => ({ jsonFile, jsonData: '\uFEFF{"single_card":{"a":1}}' }));
  expect(hub.getSingleCardInfo('a')).toBe(1);
});

test.each(['town/3.json', 'config/game/town/3.json'])(
  'a refresh takes over the town as "%s", which only tells where its houses stand, and keeps the streets',
  async (name) => {
    // These fields do not occur in the arriving file and must survive it. The width does occur and
    // changes from 4480 to 4000, and the house's `pos` is flattened into x and y.
    const streets = { height: 720, sliceWidth: 448, sliceHeight: 240, nodeWidth: 40, arrRoadDataList: [[1], [0]] };
    hub.distTownSceneAssets = { 3: { sceneMapId: 3, width: 4480, nodeHeight: 40, assets: {}, ...streets } };
    const house = { assetName: '0x60000012', assetType: 2, sceneMapType: 2, scale: 1, status: 1 };
    const town = { sceneMapId: 3, width: 4000, assets: { 2: [{ ...house, pos: { x: 880, y: 242, z: 0 } }] } };
    await hub.refreshFiles({ [name]: 2 }, async (jsonFile) => ({ jsonFile, jsonData: JSON.stringify(town) }));
    expect(hub.getTownSceneAssetById(3)).toMatchObject({
      ...streets,
      width: 4000,
      assets: { 2: [{ x: 880, y: 242 }] },
    });
  },
);

test('the sources of a prop: one for each place, the first of equal keys', async () => {
  // Map 10101 lists this drop twice and yields one source. Its group f has no drop list and yields
  // none, and neither does map 10102, where the group's type 2 does not match the drop's type 1.
  const drop = { battleDropType: 1, propID: 'p' };
  pack(
    JSON.stringify({
      starAwardInfos: { 1: { 1: [{ propID: 'p' }] } },
      battleDropInfos: {
        10101: { e: { battleDropType: 1, arrBattleDropDataList: [drop, drop] }, f: { battleDropType: 1 } },
        10102: { e: { battleDropType: 2, arrBattleDropDataList: [drop] } },
      },
      shopInfos: { 3: [{ propID: 'p', costCurrency: price }] },
      activityInfos: { 9: { activityId: 7, activityIndex: 2, title: 'T', arrActivityAwardInfoList: steps('p') } },
      awardInfos: { 3: { awardType: 3, awardTitle: 'A', arrAwardVerifyInfoList: steps('p') } },
    }),
  );
  expect(await hub.loadWxGameZipAssets()).toBe(true);
  // The value tells where to go: a form path, the map id, the shop's row key, or activity id and
  // index joined as '7-2'. The row in `awardInfos` offers p as well but adds no fifth source.
  expect(hub.getPropFromInfoByID('p').map(({ fromType, value }) => ({ fromType, value }))).toEqual([
    { fromType: FROM.STAR, value: 'prefabs/form/award/StarAwardForm' },
    { fromType: FROM.PASS, value: '10101' },
    { fromType: FROM.SHOP, value: '3' },
    { fromType: FROM.ACTIVITY, value: '7-2' },
  ]);
  expect(hub.getPropFromInfoByID('q')).toEqual([]);
});
