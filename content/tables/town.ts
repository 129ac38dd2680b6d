/** Where things stand in the town. */
import type { TownSceneAsset, TownSceneAssetItem } from '../../src/config/records/scene';
import { SCENE_ASSET_TYPE, TOWN_SCENE_TYPE } from '../../src/define/client';
import type { FeatureTables } from './feature';

interface Standing {
  assetName: string;
  x: number;
  /** The name of a townsperson, which also stands on a board. */
  name?: string;
  /** The name of anything else, for the layout tool. */
  house?: string;
}

/**
 * Houses and townspeople, from the left. The town knows by these ids what a tap on them opens. Each takes the taps
 * within 150 to either side. Where everybody arrives, the buttons at the screen's edge lie over the first 110.
 */
export const TOWN_HOUSES = {
  shop: { assetName: '0x60000011', x: 280, house: '茶壶商城' },
  chief: { assetName: '0x60000007', x: 570, name: '村长' },
  gate: { assetName: '0x60000012', x: 880, house: '灶城大门' },
  golem: { assetName: '0x60000001', x: 1200, name: '哈林' },
  compose: { assetName: '0x60000002', x: 1480, house: '合成屋' },
  fireGirl: { assetName: '0x60000008', x: 1760, name: '火女' },
  guild: { assetName: '0x60000009', x: 2040, house: '食神公会' },
  market: { assetName: '0x60000004', x: 2340, house: '交易场' },
  marry: { assetName: '0x60000010', x: 2660, house: '结婚礼堂' },
  pets: { assetName: '0x60000005', x: 2980, house: '宠物窝' },
  witch: { assetName: '0x60000003', x: 3270, name: '魔女' },
  tower: { assetName: '0x60000006', x: 3540, house: '魔塔' },
  volcano: { assetName: '0x60000000', x: 3880, house: '雪顶火山' },
  snowCastle: { assetName: '0x61000000', x: 4270, house: '雪山城堡' },
} satisfies Record<string, Standing>;

const standing: Standing[] = Object.values(TOWN_HOUSES);
export const TOWNSPEOPLE = standing.flatMap(({ name, ...place }) => (name ? [{ name, ...place }] : []));
export const nameBoardOf = (assetName: string) => `name_${assetName}`;

const CELL = 40;
const SIZE = { width: 4480, height: 720 };
/** People walk between these heights; houses stand on the far side. */
export const STREET = { bottom: 80, top: 240 };
const PERSON = { scale: 0.8, nameAbove: 205 };

type Item = Omit<TownSceneAssetItem, 'id' | 'sceneMapType'>;
const figure = ({ assetName, x, name, house }: Standing): Item => ({
  assetName,
  label: name ?? house,
  assetType: SCENE_ASSET_TYPE.SPINE,
  x,
  y: STREET.top + (name ? -4 : 2),
  scale: name ? PERSON.scale : 1,
});
const nameBoard = ({ assetName, x, name }: Standing): Item => ({
  assetName: nameBoardOf(assetName),
  label: `${name}的名牌`,
  assetType: SCENE_ASSET_TYPE.PNG,
  x,
  y: STREET.top + PERSON.nameAbove,
  scale: 1,
});
const obstacles = [...standing.map(figure), ...TOWNSPEOPLE.map(nameBoard)].map((item, i) => ({
  id: i + 1,
  sceneMapType: TOWN_SCENE_TYPE.OBSTACLE,
  ...item,
}));

const COLUMNS = SIZE.width / CELL;
/** Where people can walk. The road ends before the town does, so that nobody walks half out of sight. */
const isRoad = (row: number, column: number) =>
  row * CELL >= STREET.bottom && row * CELL < STREET.top && column > 0 && column < COLUMNS - 1;

export const town: TownSceneAsset = {
  sceneMapId: 3,
  ...SIZE,
  sliceWidth: 448,
  sliceHeight: 240,
  nodeWidth: CELL,
  nodeHeight: CELL,
  arrRoadDataList: Array.from({ length: SIZE.height / CELL }, (_, row) =>
    Array.from({ length: COLUMNS }, (_, column) => (isRoad(row, column) ? 0 : 1)),
  ),
  assets: { [TOWN_SCENE_TYPE.OBSTACLE]: obstacles },
};

export default { resources: { [`config/game/town/${town.sceneMapId}`]: town } } satisfies FeatureTables;
