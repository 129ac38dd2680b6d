/** Where things stand on the chapter map, and who takes part in the chapters' weekly races. */
import type { ChapterSceneAsset, SceneMapAsset } from '../../src/config/records/scene';
import { ACTIVITY_ID, CHAPTER_ID, MAP_TYPE } from '../../src/define';
import { SCENE_ASSET_TYPE, SCENE_MAP_TYPE } from '../../src/define/client';
import { type ActivityRow, activityTables, rankTiers } from './activityRows';
import { award } from './awards';
import type { FeatureTables } from './feature';

export const CHAPTER_SIZE = [1280, 720] as const;
const [WIDTH, HEIGHT] = CHAPTER_SIZE;

export type Road = readonly (readonly [x: number, y: number])[];

/** The stages as they are drawn, from the upper left corner. The award buttons lie over the first 170. */
// biome-ignore format: one road a line
export const ROADS: Record<number, Road> = {
  [CHAPTER_ID.COCOA_CITY]: [[232, 376], [356, 462], [232, 588], [420, 646], [566, 474], [756, 452], [890, 652], [1072, 640], [1060, 500], [1190, 430]],
  [CHAPTER_ID.TOAST_CONTINENT]: [[214, 470], [262, 636], [440, 600], [424, 420], [640, 346], [842, 440], [748, 630], [950, 650], [1150, 620], [1090, 466]],
  [CHAPTER_ID.EGG_TART_PLAIN]: [[222, 500], [300, 646], [470, 630], [450, 470], [600, 380], [800, 390], [820, 560], [960, 654], [1140, 630], [1160, 470]],
  [CHAPTER_ID.SUSHI_JUNGLE]: [[224, 440], [380, 380], [450, 520], [330, 648], [560, 654], [700, 540], [860, 648], [1040, 640], [990, 480], [1180, 470]],
  [CHAPTER_ID.MOUNTAIN]: [[220, 520], [330, 650], [520, 640], [470, 490], [650, 470], [790, 620], [980, 650], [1160, 600], [930, 490], [1090, 420]],
};
const CAMPAIGN = Object.keys(ROADS).map(Number);

/** The place of a stage, from the lower left corner. It is (0, 0) in chapters without a picture. */
export function pointOf(chapterId: number, index: number): { x: number; y: number } {
  const [x, y] = ROADS[chapterId]?.[index] ?? [0, HEIGHT];
  return { x, y: HEIGHT - y };
}

const chapterAsset = (chapterId: number): ChapterSceneAsset => ({
  sceneMapType: SCENE_MAP_TYPE.MIDDLE,
  assetType: SCENE_ASSET_TYPE.PNG,
  assetName: `chapter_${chapterId}`,
  pos: { x: (chapterId - 0.5) * WIDTH, y: HEIGHT / 2 },
});
const strip: SceneMapAsset = {
  sceneMapId: 1,
  width: CAMPAIGN.length * WIDTH,
  height: HEIGHT,
  assets: Object.fromEntries(CAMPAIGN.map((chapterId) => [chapterId, [chapterAsset(chapterId)]])),
};

/** How many levels a role gains in a chapter if it wins each stage once. */
const LEVELS_A_CHAPTER = 3;

/** The weekly races. Each is open to all levels at which one first plays there. Harder ones stay open for longer. */
const races = CAMPAIGN.flatMap((chapterId) =>
  [MAP_TYPE.BASE, MAP_TYPE.NIGHTMARE, MAP_TYPE.HELL].map((mapType, hardness): ActivityRow => {
    const lowest = Math.max(1, (chapterId - 1) * LEVELS_A_CHAPTER);
    const highest = 20 + (chapterId - 1 + hardness) * 5;
    return {
      id: ACTIVITY_ID.CHAPTER_RANK,
      index: (chapterId - 1) * 3 + hardness + 1,
      title: '一周竞赛',
      note: '比一比谁守得最快',
      desc: '第START_RANK-END_RANK名',
      reset: 'WEEKLY',
      values: { CHAPTER_ID: chapterId, MAP_TYPE: mapType, LIMIT_LEVEL: lowest, MAX_LEVEL: highest },
      entries: rankTiers(
        [1, award('ingot', 10 * (chapterId + hardness)), award('goldClover', 2)],
        [2, award('goldClover', 1), award('spice', 5)],
        [3, award('clover', 2), award('spice', 3)],
        [10, award('coin', 2000 * chapterId)],
      ),
    };
  }),
);

export default {
  ...activityTables(...races),
  resources: { 'config/game/scene/1': strip },
} satisfies FeatureTables;
