import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapInfo } from '../../../config/records/chapter';
import { loader } from '../../../core/loader';
import { DIST_SPECIAL_MAP_DATA } from '../../../define';
import { fixed } from '../../../define/fixed';
import { assets } from '../../../engine';
import { http } from '../../../net/HttpUtil';

// What a battle needs from the hall and from the content pack, and how it is given back.

type Progress = (finished: number, total: number) => void;

export const NO_BATTLE_DATA = '获取战斗数据出错';
export const NO_SUCH_MAP = '战斗地图配置错误';

/** More references than anybody holds. */
const ALL_REFERENCES = 100;

/** Ends the way into a battle. Its message is for the player. */
export class EntryFailure extends Error {}

export const loadingText = ({ mapName }: MapInfo): string => `正在加载[${mapName}]数据`;

/** Asks the hall for the map's waves and cells, unless they are known. */
export async function fetchMapEnemies(mapId: number): Promise<void> {
  if (analysesChapterConfig.getMapEnemyInfoById(mapId)) return;
  const reply = await http.ApiGetMapEnemyInfo(mapId);
  if (!reply.isSucc) throw new EntryFailure(reply.err.message);
  if (!reply.res.mapEnemyInfo) throw new EntryFailure(NO_SUCH_MAP);
  analysesChapterConfig.setMapEnemyInfo(mapId, reply.res.mapEnemyInfo);
}

export const preload = (paths: string[], onProgress: Progress | null = null): Promise<void> =>
  assets.preload(paths, onProgress, () => {});

/** Fetches the data of all models that the map brings, side by side. */
export function preloadMapModels(mapId: number, onProgress?: Progress): Promise<void> {
  const paths = Object.keys(analysesBattleConfig.getMapBattleModelIDList(mapId)).flatMap((modelID) => {
    const info = analysesCardConfig.getModelInfoByID(modelID);
    const folder = info && fixed.distModelResourceDir[info.modelType];
    return folder ? `config/game/battle/${folder}/${modelID}` : [];
  });
  return preload(paths, onProgress);
}

/** Data and art of some models and of all that they create. */
export async function loadModels(modelIDs: string[]): Promise<void> {
  await analysesBattleConfig.loaderBattleUseModelResList(Object.fromEntries(modelIDs.map((id) => [id, id])));
}

/** The model of the map's weather, if it has any. */
export function specialModelsOf(mapId: number): string[] {
  const special = DIST_SPECIAL_MAP_DATA[mapId];
  return special ? [special.modelID] : [];
}

/** Gives back every skeleton that battles have cached. */
export function releaseSkeletons(): void {
  for (const [type, skeletons] of Object.entries(analysesBattleConfig.getSkeletonDatas())) {
    for (const { path } of Object.values(skeletons)) loader.releaseResource(path, ALL_REFERENCES);
    analysesBattleConfig.updateSkeletonDataByType(Number(type));
  }
}
