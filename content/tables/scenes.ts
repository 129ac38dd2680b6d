/** Where things stand on the chapter map. */
import type { ChapterSceneAsset, SceneMapAsset } from '../../src/config/records/scene';
import { CHAPTER_ID } from '../../src/define';
import { SCENE_ASSET_TYPE, SCENE_MAP_TYPE } from '../../src/define/constant';
import type { FeatureTables } from './feature';

/** Every chapter takes one screen of the strip. */
const CHAPTER_WIDTH = 1280;
/**
 * Puts the picture in the middle of its screen: x is 640 for chapter 1 and 1920 for chapter 2, and
 * 360 is half the height.
 */
const chapterPicture = (chapterId: number): ChapterSceneAsset => ({
  sceneMapType: SCENE_MAP_TYPE.MIDDLE,
  assetType: SCENE_ASSET_TYPE.PNG,
  assetName: `chapter_${chapterId}`,
  pos: { x: (chapterId - 0.5) * CHAPTER_WIDTH, y: 360 },
});
/**
 * One screen wide for one chapter. A picture further along needs a greater width as well.
 */
const chapterStrip: SceneMapAsset = {
  sceneMapId: 1,
  width: CHAPTER_WIDTH,
  height: 720,
  assets: { [CHAPTER_ID.COCOA_CITY]: [chapterPicture(CHAPTER_ID.COCOA_CITY)] },
};

export default {
  resources: { 'config/game/scene/1': chapterStrip },
} satisfies FeatureTables;
