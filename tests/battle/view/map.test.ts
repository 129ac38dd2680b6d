/*
 * Checks the cell grid and the background picture of the battle view. Each test gets a fresh
 * session and a fresh grid, held in the two variables below. The grid tests register a made-up map
 * in the chapter config, have the grid load it and read the resulting nodes; the picture tests
 * work on views of their own.
 */
import { beforeEach, expect, it } from 'vitest';
import { THINGS } from '../../../content/cast';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import type { MapGridInfo, MoveGridInfo } from '../../../src/config/records/chapter';
import { loader } from '../../../src/core/loader';
import { guideData } from '../../../src/data/guide';
import { MAP_GRID_STATUS } from '../../../src/define';
import { BattleMapView, GRID_MODE, MapGridView, MiniMapView } from '../../../src/scene/battle/view';
import { openAs, type Session } from '../../play/openAs';
import { battleNode } from './field';

let session: Session;
let grid: MapGridView;

beforeEach(async () => {
  session = await openAs();
  grid = battleNode().addComponent(MapGridView);
});

const mapOf = (mapId: number) => analysesChapterConfig.getMapInfoById(mapId)!;

/**
 * Map and enemy info must both be in the config before loadMapGrid, which gets no more than the
 * id. The id stays the same, so a second call replaces the first map and loads it into the same
 * grid.
 */
function load(mapRowCount: number, mapColumnCount: number, arrMapGridInfoList: MapGridInfo[] = []): void {
  const mapId = 7;
  analysesChapterConfig.updateMapInfo({ ...mapOf(10101), mapId, mapRowCount, mapColumnCount, chapterId: 999 });
  analysesChapterConfig.setMapEnemyInfo(mapId, {
    mapId,
    arrMapGridInfoList,
    arrEnemyGroupList: [],
    arrShowEnemyIDList: [],
  });
  grid.loadMapGrid(mapId);
}

/** The first and last lit row and column, and how many cells are lit. */
function lit(): number[] {
  const cells = Object.values(grid.distMapGridNodes).filter((cell) => cell.mapGridStatusNode?.activeInHierarchy);
  // No values give no pair, so a dark grid yields [0] and not two empty ranges before the count.
  const span = (values: number[]) => (values.length ? [Math.min(...values), Math.max(...values)] : []);
  return [...span(cells.map(({ row }) => row)), ...span(cells.map(({ column }) => column)), cells.length];
}

it('lays out the cells of the map loaded last, the nearest on top, and none for a size without a place', () => {
  // Inactive nodes are filtered out: the 7 by 10 map needs 70 cells, the 5 by 13 map after it just
  // 65. Cells lie 70 apart, so the first at (417, 147) is 12 columns and 4 rows from the last at
  // (-423, -133). Later children are drawn over earlier ones, which puts the lower left cell on
  // top.
  const shown = () => grid.battleMapGridNode!.children.filter(({ active }) => active).map(({ x, y }) => [x, y]);
  load(7, 10);
  load(5, 13);
  expect({ count: shown().length, first: shown()[0], last: shown().at(-1) }).toEqual({
    count: 65,
    first: [417, 147],
    last: [-423, -133],
  });
  grid.updateBeginnerGuideData();
  expect(guideData.distGuideNodeDataList['GRID-2-3']).toMatchObject({
    worldPos: { x: 587, y: 367 },
    contentSize: { width: 70 },
  });
  load(2, 2);
  expect(shown()).toEqual([]);
});

// Each result reads first row, last row, first column, last column, count, on 5 rows by 13
// columns. The shovel leaves out column 0, so 5 x 12 = 60 cells; a match lights ten columns,
// counted from the other side when mirrored. The reach of rows -2 to 1 and columns 11 to 15 is
// clipped to 2 x 2 cells.
it.each<[string, (view: MapGridView) => void, number[]]>([
  ['the avatar', (view) => view.showMapGrid(GRID_MODE.AVATAR), [0, 4, 0, 12, 65]],
  ['the shovel', (view) => view.showMapGrid(GRID_MODE.SHOVEL), [0, 4, 1, 12, 60]],
  ['a match', (view) => view.showMapGrid(GRID_MODE.MATCH_CARD), [0, 4, 0, 9, 50]],
  ['a mirrored match', (view) => view.showMapGrid(GRID_MODE.MATCH_CARD, true), [0, 4, 3, 12, 50]],
  ['no mode', (view) => view.showMapGrid(7), [2, 2, 5, 5, 1]],
  ['a reach over the edge', (view) => view.showAttackMapGrid(-2, 1, 11, 15), [0, 1, 11, 12, 4]],
  ['a reach the wrong way round', (view) => view.showAttackMapGrid(3, 1, 0, 12), [0]],
])('lights the cells of %s', (_, light, cells) => {
  load(5, 13);
  // One cell is lit beforehand, at row 2 and column 5. It must go out when another light comes,
  // even an empty one, and stay when the mode is unknown.
  grid.showAttackMapGrid(2, 2, 5, 5);
  light(grid);
  expect(lit()).toEqual(cells);
});

it('puts the icon of a platform beside its cell, under the light, and takes it away with the map', () => {
  const moveGridInfo = { modelID: THINGS.magma.modelID, gridIcon: 'tray', offsetX: 10, offsetY: 20 } as MoveGridInfo;
  load(5, 10);
  // The light is on before the platform arrives, yet the icon is expected as the first child,
  // below the light.
  grid.showMapGrid(GRID_MODE.AVATAR);
  load(5, 10, [
    {
      row: 2,
      column: 3,
      mapGridType: MAP_GRID_STATUS.MOVE,
      mapObstacleAi: 0,
      modelLevel: { modelID: '', level: 0 },
      moveGridInfo,
    },
  ]);
  // getMapGrid takes the column first, so (3, 2) is the cell that was described as row 2, column
  // 3.
  const cell = grid.getMapGrid(3, 2)!;
  expect(cell.node.children.map(({ name, x, y }) => ({ name, x, y }))).toEqual([
    { name: 'mapGridNode', x: 10, y: 20 },
    { name: 'mapGridStatusNode', x: 0, y: 0 },
  ]);
  // The cell object is kept across loads, so its info and the offset of its icon have to be reset.
  load(5, 10);
  expect({ info: cell.mapGridInfo, x: cell.mapGridNode!.x }).toEqual({ info: null, x: 0 });
});

it('fills the screen with the picture of a map, but not in a demonstration, and not without a picture', async () => {
  const tray = mapOf(990214);
  const [battle, demonstration, bare] = [BattleMapView, MiniMapView, BattleMapView].map((type) =>
    battleNode().addComponent(type),
  );
  const loads = [
    battle!.loadMapAssets(tray),
    demonstration!.loadMapAssets(tray),
    bare!.loadMapAssets({ ...tray, mapModelID: 'none' }),
  ];
  await session.finish(Promise.all(loads));
  const { height } = battle!.battleMapImage!;
  // A picture as tall as the 720 of the screen would get scale 1 anyway and prove nothing. A
  // height of 600, for example, asks for 720 / 600 = 1.2. Without a picture the height is 0 and
  // the scale must stay 1.
  expect(height).toBeLessThan(720);
  const nodes = [battle, demonstration, bare].map((view) => view!.node);
  expect(nodes.map(({ height, scaleY }) => ({ height, scaleY }))).toEqual([
    { height, scaleY: 720 / height },
    { height, scaleY: 1 },
    { height: 0, scaleY: 1 },
  ]);
});

it('gives back a picture that comes after the battle was left', async () => {
  const view = battleNode().addComponent(BattleMapView);
  const loading = view.loadMapAssets(mapOf(10101));
  // The view lets go while its load is still pending, so the picture arrives with nobody to use it
  // and must not stay among the loader's resources.
  view.releaseAsset();
  view.node.destroy();
  await session.finish(loading);
  expect([...loader.resources.keys()].filter((path) => path.includes(mapOf(10101).mapModelID))).toEqual([]);
});
