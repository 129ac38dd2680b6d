/*
 * Saves game content through the hall's routes and checks what reaches the disk, what a restarted
 * sandbox makes of it, and which requests are refused. Each test has a temporary folder of its
 * own, and `enter` can be called repeatedly on it to play a restart. Whatever `enter` opens is
 * noted in `stop`, which `stopAll` works off in the middle of a test or after it.
 */
import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { town } from '../../content/tables/town';
import '../../sandbox/areas';
import { World } from '../../sandbox/World';
import type { CardStar } from '../../src/config/records/card';
import type { ChapterInfo, MapInfo } from '../../src/config/records/chapter';
import type { ApiRoute, Req } from '../../src/protocols';
import { startSandbox, TestClient } from './client';

const STAGE = 10101;
/**
 * The id is of unknown type so that a test can also pass a path.
 */
const waves = (mapId: unknown) => ({ mapId, arrShowEnemyIDList: [], arrMapGridInfoList: [], arrEnemyGroupList: [] });

let edits: string;
let stop: (() => unknown)[];

beforeEach(() => {
  // The folder 'saved' does not exist yet. Its parent is empty, so anything written there or one
  // level above shows up in the parent.
  edits = join(mkdtempSync(join(tmpdir(), 'edits-')), 'saved');
  stop = [];
});
afterEach(async () => {
  // The sandbox stops first, so it cannot write into a folder that is being removed.
  await stopAll();
  rmSync(join(edits, '..'), { recursive: true });
});

async function stopAll() {
  // `splice` empties the list as it hands it over, so a second call stops nothing twice. The steps
  // run in the order they were added: a client leaves before its sandbox closes.
  for (const step of stop.splice(0)) await step();
}

async function enter(name: string) {
  // An explicit undefined removes the '/nowhere' of `startSandbox`, so the sandbox falls back to
  // its own default content.
  const sandbox = await startSandbox({ content: undefined, edits });
  const client = new TestClient(sandbox.host);
  // Noted before the login, so that a login that fails is cleaned up as well.
  stop.push(() => client.close(), sandbox.close);
  await client.login(name, name);
  const table = async <Row>(jsonFile: string): Promise<Record<string, Row>> =>
    JSON.parse((await client.call('hall/config/LoadGameConfigByJsonFile', { jsonFile })).jsonData!);
  const ids = async () => (await client.call('hall/config/GetGameConfigUniqueIdList', {})).distJsonFileUniqueIDs!;
  return { client, table, ids };
}

it('keeps a new map, last in its chapter, over a restart; and of a table only what was changed', async () => {
  const first = await enter('editor');
  const packed = await first.ids();
  // A copy of an existing stage under an unused id, so all its other fields are valid.
  const mapInfo = { ...(await first.table<MapInfo>('mapInfos.json'))[STAGE]!, mapId: 10199, mapName: '新地图' };
  await first.client.call('hall/map/SaveMapInfo', { mapInfo });
  await first.client.call('hall/map/SaveMapEnemyInfo', { mapEnemyInfo: waves(10199) as never });
  await stopAll();
  // The file holds the new row alone. Rows that came with the content are not copied into it.
  expect(Object.keys(JSON.parse(readFileSync(join(edits, 'mapInfos.json'), 'utf8')))).toEqual(['10199']);

  const { client, table, ids } = await enter('demo');
  // The unique ids tell which tables differ from the first start. The chapters differ too,
  // although no chapter was saved: the new map was added to one.
  const changed = Object.entries(await ids()).filter(([file, id]) => packed[file] !== id);
  expect(changed.map(([file]) => file)).toEqual(['chapters.json', 'mapInfos.json']);
  const points = (await table<ChapterInfo>('chapters.json'))[1]!.distMapTypes[mapInfo.mapType]!;
  expect(points.at(-1)!.mapId).toBe(10199);
  const stored = await client.call('hall/map/GetMapInfoById', { mapId: 10199 });
  // The server sets the index itself, whatever the request says: as the fourth point of a chapter,
  // the map would get index 4.
  expect(stored.mapInfo).toEqual({ ...mapInfo, index: points.length });
  expect((await client.call('hall/map/GetMapEnemyInfo', { mapId: 10199 })).mapEnemyInfo).toEqual(waves(10199));
});

/**
 * A valid star, of which the cases below spoil one thing each.
 */
const star: CardStar = { modelID: '0x11100001', starType: 0, starDesc: '', arrStarValues: [1] };
const file = (jsonFile: string, jsonData: string) =>
  ['hall/config/SaveGameConfigByJsonFile', { jsonFile, jsonData }] as const;
/**
 * Takes the real town and replaces only the fields given.
 */
const layout = (changes: object) =>
  ['hall/map/SaveSceneMapAssets', { sceneMapAsset: { ...town, ...changes } }] as const;
const [house] = Object.values(town.assets).flat();
const card = { modelID: star.modelID, cardId: 1, baseCardId: 1 };

// Each row holds a title, the account, the route and the request. The first request is valid and
// fails only for its account; the others come from an editor, so what they contain must be the
// reason.
it.each<readonly [string, string, ApiRoute, unknown]>([
  ['a player who is no editor', 'demo', 'hall/admin/info/model/SaveCardStar', { cardStar: star }],
  ['a path for an id', 'editor', 'hall/map/SaveMapEnemyInfo', { mapEnemyInfo: waves('../../escaped') }],
  [
    'a model id that is a path',
    'editor',
    'hall/admin/info/model/SaveCardStar',
    { cardStar: { ...star, modelID: '../0x1' } },
  ],
  [
    'a gap among numbers',
    'editor',
    'hall/admin/info/model/SaveCardStar',
    { cardStar: { ...star, arrStarValues: [null] } },
  ],
  ['no record', 'editor', 'hall/map/SaveChapterInfo', { chapterInfo: 7 }],
  ['a path for a file', 'editor', ...file('../cardStars.json', '{}')],
  ['a file that is not edited here', 'editor', ...file('shopInfos.json', '{}')],
  ['a file that is no table', 'editor', ...file('cardStars.json', 'null')],
  [
    'a cost that is no number',
    'editor',
    'hall/admin/info/model/SaveCardInfo',
    { cardInfo: { ...card, fireCost: null } },
  ],
  ['an empty town', 'editor', ...layout({ assets: { 2: [] } })],
  ['endlessly many slices', 'editor', ...layout({ sliceHeight: 0 })],
  ['a path for a house', 'editor', ...layout({ assets: { 2: [{ ...house, assetName: '../x' }] } })],
  ['a cut file', 'editor', ...file('cardStars.json', '{"0x')],
  ['a record under another id', 'editor', ...file('cardStars.json', JSON.stringify({ __other: star }))],
])('refuses %s, and writes nothing', async (_case, name, route, request) => {
  const { client } = await enter(name);
  await expect(client.call(route, request as Req<ApiRoute>)).rejects.toThrow(/不对|不存在|权限/);
  // Looks at the parent folder: neither 'saved' nor a file beside it, such as '../cardStars.json'
  // would make, may exist.
  expect(readdirSync(join(edits, '..'))).toEqual([]);
});

it('does not start over a damaged file, which the next save would replace', async () => {
  const { client } = await enter('editor');
  await client.call('hall/admin/info/model/SaveCardStar', { cardStar: star });
  const path = join(edits, 'cardStars.json');
  expect(existsSync(path)).toBe(true);
  writeFileSync(path, '{"0x');
  // The error must name the damaged file, so that whoever starts the sandbox knows which one to
  // mend.
  expect(() => new World({ edits })).toThrow(path);
});
