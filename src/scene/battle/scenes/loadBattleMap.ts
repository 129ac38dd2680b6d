import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { analysesConfig } from '../../../config/analysesConfig';
import type { ModelInfo } from '../../../config/records/card';
import type { MapInfo } from '../../../config/records/chapter';
import { loader } from '../../../core/loader';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { DIST_SPECIAL_MAP_DATA, MODEL_TYPE } from '../../../define';
import { BATTLE_LIMIT_CARD_ID } from '../../../define/client';
import { fixed } from '../../../define/fixed';
import { unansweredText } from '../../../dialog/connection';
import { assets } from '../../../engine';
import { http } from '../../../net/HttpUtil';
import { refusalAsReply, succeeded } from '../../../net/success';
import type { Battle } from '../control/BattleBaseControl';
import { Patience } from './Patience';

// Loads what a battle needs from the hall and from the content pack, and releases it.

type Progress = (finished: number, total: number) => void;

export const NO_BATTLE_DATA = '获取战斗数据出错';
export const NOT_STARTED = '启动战斗数据报错';
export const NO_SUCH_MAP = '战斗地图配置错误';

/** More references than any asset has, so that it is released completely. */
const ALL_REFERENCES = 100;

/** Ends the way into a battle. Its message is for the player. */
export class EntryFailure extends Error {}

export const loadingText = ({ mapName }: MapInfo): string => `正在加载[${mapName}]数据`;

/** Asks the hall for the map's waves and cells, unless the client knows them. */
export async function fetchMapEnemies(mapId: number, patience = new Patience()): Promise<void> {
  if (analysesChapterConfig.getMapEnemyInfoById(mapId)) return;
  const ask = async () => refusalAsReply(await http.ApiGetMapEnemyInfo(mapId));
  const reply = await patience.insist(ask, (answer) => answer.isSucc || answer.err.code === 'TIMEOUT');
  if (!reply.isSucc) throw new EntryFailure(unansweredText(reply.err));
  // A hall need only have the waves that were saved there. The others came with the client, but not those of new maps.
  const packaged = () => analysesConfig.loadPackagedMapEnemies(mapId).catch(() => null);
  const enemies = reply.res.mapEnemyInfo ?? (succeeded(reply) && (await patience.load(packaged)));
  if (!enemies) throw new EntryFailure(NO_SUCH_MAP);
  analysesChapterConfig.setMapEnemyInfo(mapId, enemies);
}

export const preload = (paths: string[], onProgress: Progress | null = null): Promise<void> =>
  assets.preload(paths, onProgress, () => {});

/** Fetches the data of all models that the map brings, side by side. */
export function preloadMapModels(mapId: number, onProgress?: Progress): Promise<void> {
  const modelIDs = Object.keys(analysesBattleConfig.getMapBattleModelIDList(mapId, systemTimeMgr.systemTime));
  const paths = modelIDs.flatMap((modelID) => {
    const info = analysesCardConfig.getModelInfoByID(modelID);
    const folder = info && fixed.distModelResourceDir[info.modelType];
    return folder ? `config/game/battle/${folder}/${modelID}` : [];
  });
  return preload(paths, onProgress);
}

/** Loads the data and art of some models and of all that they create, and returns what the tables say of each. */
export function loadModels(modelIDs: string[]): Promise<ModelInfo[]> {
  return analysesBattleConfig.loaderBattleUseModelResList(Object.fromEntries(modelIDs.map((id) => [id, id])));
}

const FIGHTERS: (MODEL_TYPE | undefined)[] = [MODEL_TYPE.CARD, MODEL_TYPE.ENEMY];

const isFighter = (modelID: string): boolean =>
  FIGHTERS.includes(analysesCardConfig.getModelInfoByID(modelID)?.modelType) && !(modelID in BATTLE_LIMIT_CARD_ID);

/** Fails if the data of one of these models did not load. */
function requireData(modelIDs: string[]): void {
  if (modelIDs.some((modelID) => !analysesCardConfig.getModelData(modelID))) throw new EntryFailure(NO_BATTLE_DATA);
}

/** Makes sure that the map's models are there: without its mice, a stage would be won at once. */
export function checkMap(mapId: number): void {
  const cells = analysesChapterConfig.getMapEnemyInfoById(mapId)!.arrMapGridInfoList;
  const things = cells.map(({ modelLevel }) => modelLevel.modelID);
  requireData([...analysesChapterConfig.getMapEnemyIDList(mapId), ...things.filter(isFighter)]);
}

/**
 * Makes sure that the models of all players' cards are there: a client without one of them would compute another
 * battle. What never fights, or stands in no table, may be missing: a manipulated client may have listed it, and must not
 * win by keeping its opponent out of the battle.
 */
export function checkHands({ distPlayerBattleCardDatas: hands }: Battle): void {
  const modelIDs = [...hands.values()].flatMap((hand) => [...hand.values()].map((card) => card.modelID));
  requireData(modelIDs.filter(isFighter));
}

/** The model that a map's timed effect makes, such as falling ice, if it has one. */
export function specialModelsOf(mapId: number): string[] {
  const special = DIST_SPECIAL_MAP_DATA[mapId];
  return special ? [special.modelID] : [];
}

/** Releases every skeleton that battles have cached. */
export function releaseSkeletons(): void {
  for (const [type, skeletons] of Object.entries(analysesBattleConfig.getSkeletonDatas())) {
    for (const { path } of Object.values(skeletons)) loader.releaseResource(path, ALL_REFERENCES);
    analysesBattleConfig.updateSkeletonDataByType(Number(type));
  }
}
