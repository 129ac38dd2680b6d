/** Where things stand in the town and on the chapter map. */
import type {
  ChapterSceneAsset,
  SceneMapAsset,
  TownSceneAsset,
  TownSceneAssetItem,
} from '../../src/config/records/scene';
import { CHAPTER_ID } from '../../src/define';
import { SCENE_ASSET_TYPE, SCENE_MAP_TYPE, TOWN_SCENE_TYPE } from '../../src/define/constant';
import type { FeatureTables } from './feature';

/** Houses and townspeople, from the left. The town knows by these ids what a tap on them opens. */
export const TOWN_HOUSES = {
  chief: { assetName: '0x60000007', name: '村长', x: 640 },
  golem: { assetName: '0x60000001', name: '哈林', x: 940 },
  compose: { assetName: '0x60000002', name: '卡牌酱坊', x: 1280, scale: 1.2 },
  fireGirl: { assetName: '0x60000008', name: '火女', x: 1560 },
  guild: { assetName: '0x60000009', name: '食神公会', x: 1880, scale: 1.2 },
  market: { assetName: '0x60000004', name: '调料市集', x: 2280, scale: 1.2 },
  witch: { assetName: '0x60000003', name: '魔女', x: 2620 },
  tower: { assetName: '0x60000006', name: '魔塔', x: 2960, scale: 1.2 },
  pets: { assetName: '0x60000005', name: '宠物窝', x: 3320, scale: 1.2 },
  volcano: { assetName: '0x60000000', name: '雪顶火山', x: 3680 },
} satisfies Record<string, { assetName: string; name: string; x: number; scale?: number }>;

const CELL = 40;
const SIZE = { width: 4096, height: 1536 };
/** The street: people walk between these heights, houses stand on its far side. */
export const STREET = { bottom: 80, top: 320 };

const isRoad = (row: number) => row * CELL >= STREET.bottom && row * CELL < STREET.top;
const columns = Math.ceil(SIZE.width / CELL);
const standing: { assetName: string; x: number; scale?: number }[] = Object.values(TOWN_HOUSES);
const houses = standing.map(
  ({ assetName, x, scale = 1 }, i): TownSceneAssetItem => ({
    id: i + 1,
    assetName,
    assetType: SCENE_ASSET_TYPE.SPINE,
    sceneMapType: TOWN_SCENE_TYPE.OBSTACLE,
    x,
    y: STREET.top + 10,
    scale,
  }),
);

export const town: TownSceneAsset = {
  sceneMapId: 3,
  ...SIZE,
  sliceWidth: 512,
  sliceHeight: 512,
  nodeWidth: CELL,
  nodeHeight: CELL,
  arrRoadDataList: Array.from({ length: Math.ceil(SIZE.height / CELL) }, (_, row) =>
    new Array(columns).fill(isRoad(row) ? 0 : 1),
  ),
  assets: { [TOWN_SCENE_TYPE.OBSTACLE]: houses },
};

/** Every chapter takes one screen of the strip. */
const CHAPTER_WIDTH = 1280;
const chapterPicture = (chapterId: number): ChapterSceneAsset => ({
  sceneMapType: SCENE_MAP_TYPE.MIDDLE,
  assetType: SCENE_ASSET_TYPE.PNG,
  assetName: `chapter_${chapterId}`,
  pos: { x: (chapterId - 0.5) * CHAPTER_WIDTH, y: 360 },
});
const chapterStrip: SceneMapAsset = {
  sceneMapId: 1,
  width: CHAPTER_WIDTH,
  height: 720,
  assets: { [CHAPTER_ID.COCOA_CITY]: [chapterPicture(CHAPTER_ID.COCOA_CITY)] },
};

export default {
  resources: { 'config/game/town/3': town, 'config/game/scene/1': chapterStrip },
} satisfies FeatureTables;
