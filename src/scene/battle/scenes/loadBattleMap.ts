import { analysesBattleConfig, COMMON_MODELS } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { analysesConfig } from '../../../config/analysesConfig';
import type { MapEnemyInfo, MapInfo } from '../../../config/records/chapter';
import { loader } from '../../../core/loader';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { DIST_SPECIAL_MAP_DATA, MODEL_TYPE } from '../../../define';
import { BATTLE_LIMIT_CARD_ID } from '../../../define/client';
import { fixed } from '../../../define/fixed';
import { unansweredText } from '../../../dialog/connection';
import { assets, timers } from '../../../engine';
import { http } from '../../../net/HttpUtil';
import { PATIENCE_MS } from '../../../net/patiently';
import { refusalAsReply } from '../../../net/success';
import type { Battle } from '../control/BattleBaseControl';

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

/**
 * Asks the hall for the map's waves and cells, unless it has told them before. A battle with other players always asks,
 * since it needs the newest ones. If the hall does not answer, the cached ones are used: they are most likely the same. A
 * hall without waves of its own leaves the map to those in the client.
 */
export async function fetchMapEnemies(mapId: number, isShared = false): Promise<void> {
  const isKnown = () => analysesChapterConfig.getMapEnemyInfoById(mapId) !== undefined;
  const { packagedMaps } = analysesChapterConfig;
  if (isKnown() && !packagedMaps.has(mapId) && !isShared) return;
  const reply = refusalAsReply(await http.ApiGetMapEnemyInfo(mapId));
  if (!reply.isSucc && !isKnown()) throw new EntryFailure(unansweredText(reply.err));
  if (reply.isSucc && reply.res.mapEnemyInfo) analysesChapterConfig.setMapEnemyInfo(mapId, reply.res.mapEnemyInfo);
  // Without mice, the stage would be won at once.
  const hasMice = analysesChapterConfig.getMapEnemyIDList(mapId).length > 0;
  if (!hasMice) await analysesConfig.loadMapEnemyInfoById(mapId).catch(() => {});
  if (!isKnown()) throw new EntryFailure(NO_SUCH_MAP);
  if (reply.isSucc) packagedMaps.delete(mapId);
}

/**
 * Asks the hall for the ground of a match, which is the same for both sides. Only who has had the map in the editor knows
 * its cells already: he would play on water, and his opponent on land. So would they after a single lost answer, which is
 * why the hall is asked twice. A late answer no longer changes anything.
 */
export async function fetchMatchGround(mapId: number, tries = 2): Promise<void> {
  const answer = await Promise.race([http.ApiGetMapEnemyInfo(mapId), timers.delay(PATIENCE_MS)]);
  const reply = answer && refusalAsReply(answer);
  if (!reply?.isSucc) return tries > 1 ? fetchMatchGround(mapId, tries - 1) : undefined;
  if (reply.res.mapEnemyInfo) analysesChapterConfig.setMapEnemyInfo(mapId, reply.res.mapEnemyInfo);
  else delete analysesChapterConfig.distMapEnemyInfos[mapId];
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

/**
 * Asks the hall for those of these models that the client lacks. Some halls don't list the data of a new model
 * among their files: they tell it to whoever asks. Each answer may name further models. Returns whether any has come.
 */
async function askForModels(modelIDs: string[], asked = new Set<string>()): Promise<boolean> {
  const missing = analysesBattleConfig.getMissingModelIDs(modelIDs).filter((id) => !asked.has(id));
  const infos = missing.flatMap((id) => analysesCardConfig.getModelInfoByID(id) ?? []);
  const answers = await Promise.all(infos.map((info) => http.ApiGetModelData(info.modelID, info.modelType)));
  const told = answers.filter((data) => data !== null);
  for (const data of told) analysesCardConfig.setModelData(data);
  if (told.length > 0) await askForModels(modelIDs, new Set([...asked, ...missing]));
  return told.length > 0;
}

/** Data and art of some models and of all that they create. */
export async function loadModels(modelIDs: string[]): Promise<void> {
  const load = () =>
    analysesBattleConfig.loaderBattleUseModelResList(Object.fromEntries(modelIDs.map((id) => [id, id])));
  await load();
  if (await askForModels(modelIDs)) await load();
}

/**
 * If the client lacks some of these models, or of those that they create, the game was updated while the player was in
 * it: the tables are fetched again. Fails if a needed model is still missing.
 */
async function complete(modelIDs: () => string[], isNeeded = (_modelID: string) => true): Promise<void> {
  if (analysesBattleConfig.getMissingModelIDs(modelIDs()).length === 0) return;
  await http.ApiGetGameConfigUniqueIdList();
  await loadModels(modelIDs());
  const missing = analysesBattleConfig.getMissingModelIDs(modelIDs());
  if (modelIDs().some((id) => missing.includes(id) && isNeeded(id))) throw new EntryFailure(NO_BATTLE_DATA);
}

/** Models that are listed as replacements of mice. They never come, since nothing replaces a mouse. */
function replacementsIn({ arrEnemyGroupList: groups }: MapEnemyInfo): string[] {
  const waves = groups.flatMap(({ arrWaveEnemyList }) => arrWaveEnemyList);
  const mice = [...waves.flatMap((wave) => wave.arrSingleEnemyList), ...groups.flatMap((one) => one.arrBossEnemyList)];
  const comers = mice.map(({ enemyID }) => enemyID);
  return mice.flatMap(({ arrRandEnemyIDList }) => arrRandEnemyIDList).filter((modelID) => !comers.includes(modelID));
}

/** Common models that stand in no table of this operator. What they do never happens there, such as a gem's skill. */
const unusedModels = () => COMMON_MODELS.filter((modelID) => !analysesCardConfig.getModelInfoByID(modelID));

/**
 * Makes sure that the map's models are there: without its mice, a stage would be won at once. If some are missing, the
 * next attempt asks for the waves again, since the operator may have mended them.
 */
export const completeMap = (mapId: number): Promise<void> =>
  complete(() => {
    const enemies = analysesChapterConfig.getMapEnemyInfoById(mapId)!;
    const things = enemies.arrMapGridInfoList.map(({ modelLevel }) => modelLevel.modelID);
    const unknown = things.filter((modelID) => !analysesCardConfig.getModelInfoByID(modelID));
    const absent = [...replacementsIn(enemies), ...unusedModels()];
    const models = Object.keys(analysesBattleConfig.preloadBattleAssetIDs(enemies));
    return [...models.filter((modelID) => !absent.includes(modelID)), ...unknown];
  }).catch((error: unknown) => {
    delete analysesChapterConfig.distMapEnemyInfos[mapId];
    throw error;
  });

const FIGHTERS: (MODEL_TYPE | undefined)[] = [MODEL_TYPE.CARD, MODEL_TYPE.ENEMY];

const isFighter = (modelID: string): boolean =>
  FIGHTERS.includes(analysesCardConfig.getModelInfoByID(modelID)?.modelType) && !(modelID in BATTLE_LIMIT_CARD_ID);

/**
 * Makes sure that the models of all players' cards are there: a client without one of them would compute another
 * battle. Equipment may be missing, and so may what never fights, or stands in no table: a manipulated client may have
 * listed it, and must not win by keeping its opponent out of the battle.
 */
export const completeHands = ({ distPlayerBattleCardDatas }: Battle): Promise<void> =>
  complete(() => {
    const cards = [...distPlayerBattleCardDatas.values()].flatMap((hand) => [...hand.values()]);
    return cards.filter(({ modelType }) => modelType !== MODEL_TYPE.EQUIP).map(({ modelID }) => modelID);
  }, isFighter);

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
