/*
 * Declares the calls that load and save maps, their enemies and scene assets, and that save
 * chapters. Loading takes a numeric id, while saving sends only the whole object, without a
 * separate id. The object types exist only for the compiler.
 */
import type { ChapterInfo, MapEnemyInfo, MapInfo } from '../../config/records/chapter';
import type { TownSceneAsset } from '../../config/records/scene';
import { code } from '../fields';
import { any, api, f, num, opt } from '../schema';

export const map = {
  GetMapEnemyInfo: api(195, [f('mapId', num)], [code, opt('mapEnemyInfo', any<MapEnemyInfo>())]),
  GetMapInfoById: api(196, [f('mapId', num)], [code, opt('mapInfo', any<MapInfo>())]),
  GetSceneMapAssets: api(198, [f('sceneMapId', num)], [code, opt('sceneMapAsset', any<TownSceneAsset>())]),
  SaveChapterInfo: api(200, [f('chapterInfo', any<ChapterInfo>())], [code]),
  SaveMapEnemyInfo: api(201, [f('mapEnemyInfo', any<MapEnemyInfo>())], [code]),
  SaveMapInfo: api(202, [f('mapInfo', any<MapInfo>())], [code]),
  SaveSceneMapAssets: api(203, [f('sceneMapAsset', any<TownSceneAsset>())], [code]),
};
