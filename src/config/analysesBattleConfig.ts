import { MathUtil } from '../core/mathUtil';
import {
  BATTLE_CARD_TYPE,
  BATTLE_DROP_TYPE,
  CARD_MAX_LEVEL,
  DEFAULT_LOAD_MODEL,
  DEFAULT_LOAD_RES,
  EQUIP_POS_TYPE,
  MODEL_ID,
  MODEL_TYPE,
} from '../define';
import { DIST_ANIMATION_MODELS } from '../define/battle';
import { fixed } from '../define/fixed';
import type { SkeletonData } from '../engine/anim/skeletonData';
import type { Node } from '../engine/core/node';
import type { ModelData } from '../protocols/records';
import { analysesCardConfig } from './analysesCardConfig';
import { analysesChapterConfig } from './analysesChapterConfig';
import { analysesConfig } from './analysesConfig';
import type { ModelInfo } from './records/card';
import type { BattleDropInfo, MapEnemyInfo, SingleEnemy } from './records/chapter';

/** The functions of the client's loader that battles need. For a missing skeleton it logs an error and returns null. */
export interface BattleArtLoader {
  loadEntityModelSpine(resourceID: string, modelType: number): Promise<SkeletonData | null>;
  loadSpineSkeletonData(folder: string, name: string): Promise<SkeletonData | null>;
  /** Creates a node from a prefab. Rejects if the prefab is missing. */
  loadNode(path: string): Promise<Node>;
}

/** Model ids as a set {id: id}. */
type ModelIDs = Record<string, string>;

/** Positions of equipment that is not visible in battles, so that its art is not loaded. */
const UNSEEN_EQUIPS: number[] = [
  EQUIP_POS_TYPE.TITLE,
  EQUIP_POS_TYPE.BADGE,
  EQUIP_POS_TYPE.RING,
  EQUIP_POS_TYPE.NECKLACE,
  EQUIP_POS_TYPE.VIP,
];

const { CARD, ENEMY, BULLET, FIRE, SPECIAL, EQUIP, SKILL, GRID, STAR } = MODEL_TYPE;

/**
 * Models that skills of gems create. They are always loaded: in a team battle, a client without them would calculate
 * another result than the others.
 */
const SKILL_MODELS = [MODEL_ID.MODEL_FOOD_MIANFENDAI];

/** Models that every battle loads, whatever its map. */
const COMMON_MODELS: readonly string[] = [...DEFAULT_LOAD_MODEL, ...SKILL_MODELS];

/** Finds out which models a battle needs, and loads and keeps their data and art. */
export class AnalysesBattleConfig {
  /** Set once when the client starts. */
  loader: BattleArtLoader | null = null;

  /** By model type, then by model id. For star badges, by the badge's id. */
  readonly distSkeletonDatas: Record<number, Record<string, SkeletonData>> = Object.fromEntries(
    [CARD, ENEMY, BULLET, FIRE, SPECIAL, EQUIP, SKILL, GRID, STAR].map((type) => [type, {}]),
  );
  readonly distAnimationNodes: Record<string, Node> = {};
  /** The star badge of cards on the field; views make copies of it. */
  starNode: Node | null = null;

  /** The models on the map and in its waves, and those that every battle needs. */
  preloadBattleAssetIDs(info: MapEnemyInfo): ModelIDs {
    const ids: string[] = [];
    const addEnemy = (enemy: SingleEnemy) => ids.push(...enemy.arrRandEnemyIDList, enemy.enemyID);
    for (const group of info.arrEnemyGroupList) {
      for (const wave of group.arrWaveEnemyList) wave.arrSingleEnemyList.forEach(addEnemy);
      group.arrBossEnemyList.forEach(addEnemy);
    }
    for (const { modelLevel } of info.arrMapGridInfoList) {
      const type = analysesCardConfig.getModelInfoByID(modelLevel.modelID)?.modelType;
      if (type === CARD || type === ENEMY) ids.push(modelLevel.modelID);
    }
    return setOf([...ids, ...COMMON_MODELS]);
  }

  /**
   * All models that can appear in a battle on the map, including recommended cards and cards that drop.
   * @param time in seconds; drops of events that have ended by then are left out
   */
  getMapBattleModelIDList(mapId: number, time = 0): ModelIDs {
    const enemies = analysesChapterConfig.getMapEnemyInfoById(mapId);
    const cards = analysesChapterConfig.getMapInfoById(mapId)?.arrRecommendCardList ?? [];
    const drops = analysesChapterConfig.getAllDropInfosByMapId(mapId, time).flatMap(lentBy);
    return {
      ...(enemies && this.preloadBattleAssetIDs(enemies)),
      ...setOf(cards.map((card) => card.cardID)),
      ...setOf(drops.flatMap((drop) => drop.modelID ?? [])),
    };
  }

  /** Loads a model's battle data, if they are not loaded yet. */
  async loadModelData(modelType: number, modelID: string): Promise<ModelData | undefined> {
    const folder = fixed.distModelResourceDir[modelType];
    if (folder && !analysesCardConfig.getModelData(modelID)) {
      // The loader has logged the error. The battle works without the model.
      const data = await analysesConfig.source.loadJson(`config/game/battle/${folder}/${modelID}`).catch(() => null);
      const known = { modelID, modelType };
      if (data) analysesCardConfig.setModelData({ ...known, ...(data as ModelData) });
    }
    return analysesCardConfig.getModelData(modelID);
  }

  /** Loads the battle data of these models and of all models that they create or need, and adds each to `list` once. */
  async loadEntityModelData(ids: ModelIDs, list: ModelInfo[]): Promise<void> {
    const isListed = (id: string) => list.some((info) => info.modelID === id);
    for (const id of Object.keys(ids)) {
      const info = id.includes('0x') ? analysesCardConfig.getModelInfoByID(id) : undefined;
      if (!info || isUnseen(info)) continue;
      const data = await this.loadModelData(info.modelType, id);
      if (!data) continue;

      if (!isListed(id)) list.push(info);
      const created = Object.keys(analysesCardConfig.getModelScriptModelIDs(id)).filter((other) => !isListed(other));
      await this.loadEntityModelData(setOf(created), list);
      const needed = data.needModelID;
      if (needed.includes('0x') && !isListed(needed)) await this.loadEntityModelData({ [needed]: needed }, list);
    }
  }

  /** Loads the art of these models, the star badges, and the art that every battle needs. */
  async loadEntityRes(list: ModelInfo[]): Promise<void> {
    const levels = Array.from({ length: CARD_MAX_LEVEL }, (_, i) => i + 1);
    await Promise.all([...list.map((info) => this.loadArt(info)), ...levels.map((level) => this.loadBadge(level))]);
    this.starNode = await this.art.loadNode('animation/star/star');
    await this.loadDefaultRes(DEFAULT_LOAD_RES);
  }

  async loadDefaultRes(modelIDs: readonly string[]): Promise<void> {
    const infos = modelIDs.flatMap((modelID) => analysesCardConfig.getModelInfoByID(modelID) ?? []);
    await Promise.all(infos.filter(isInUse).map((info) => this.loadSkeleton(info, info)));
  }

  async loaderBattleUseModelResList(ids: ModelIDs): Promise<ModelInfo[]> {
    const list: ModelInfo[] = [];
    await this.loadEntityModelData(ids, list);
    await this.loadEntityRes(list);
    return list;
  }

  async loadModelDataByMapId(mapId: number, time = 0): Promise<void> {
    await this.loaderBattleUseModelResList(this.getMapBattleModelIDList(mapId, time));
  }

  /** Loads the node of a model that is animated with pictures, not with a skeleton. */
  async loadAnimationNodeByID(modelID: string): Promise<void> {
    const info = analysesCardConfig.getModelInfoByID(modelID);
    if (!info || !(isAnimated(modelID) || isAnimated(info.resourceID))) return;
    await this.loadAnimationNode(modelID, `${fixed.distModelResourceDir[info.modelType] ?? ''}/${info.resourceID}`);
  }

  /**
   * Loads the node of a model that is animated with pictures, or of a sky card: all sky cards are animated with
   * pictures.
   */
  async loadClipsByID(modelID: string): Promise<void> {
    await this.loadAnimationNodeByID(modelID);
    if (isFlying(modelID)) await this.loadAnimationNode(modelID, `cards/${modelID}`);
  }

  getAnimationNodeByID(modelID: string): Node | undefined {
    return this.distAnimationNodes[modelID];
  }

  updateSkeletonData(modelType: number, id: string, skeleton: SkeletonData | null): void {
    if (!skeleton) return;
    this.distSkeletonDatas[modelType] ??= {};
    this.distSkeletonDatas[modelType][id] = skeleton;
  }

  getSkeletonData(modelType: number, id: string): SkeletonData | undefined {
    return this.distSkeletonDatas[modelType]?.[id];
  }

  getSkeletonDatas(): Record<number, Record<string, SkeletonData>> {
    return this.distSkeletonDatas;
  }

  /** Call this when the resources of the type's skeletons have been released. */
  updateSkeletonDataByType(modelType: number): void {
    this.distSkeletonDatas[modelType] = {};
  }

  /** Call this when the editor has changed a model's resource, so that the next battle loads the new one. */
  forgetArt(modelType: number, modelID: string): void {
    delete this.distSkeletonDatas[modelType]?.[modelID];
    delete this.distAnimationNodes[modelID];
  }

  private get art(): BattleArtLoader {
    if (!this.loader) throw new Error('analysesBattleConfig has no loader yet');
    return this.loader;
  }

  private async loadBadge(level: number): Promise<void> {
    const starID = MathUtil.getStarLevelID(level);
    this.updateSkeletonData(STAR, starID, await this.art.loadSpineSkeletonData('spine/star', starID));
  }

  private async loadArt(info: ModelInfo): Promise<void> {
    const data = await this.loadModelData(info.modelType, info.modelID);
    if (!data || !isInUse(info)) return;
    await this.loadClipsByID(info.modelID);
    if (!isAnimated(info.modelID) && !isFlying(info.modelID)) await this.loadSkeleton(info, data);
  }

  /** If this fails, the loader has logged the error, and the battle works without showing the model. */
  private async loadAnimationNode(modelID: string, path: string): Promise<void> {
    if (this.distAnimationNodes[modelID]) return;
    const node = await this.art.loadNode(`animation/${path}`).catch(() => null);
    if (node) this.distAnimationNodes[modelID] = node;
  }

  private async loadSkeleton(
    info: ModelInfo,
    { resourceID, modelType }: Pick<ModelInfo, 'resourceID' | 'modelType'>,
  ): Promise<void> {
    if (this.getSkeletonData(info.modelType, info.modelID)) return;
    const skeleton = await this.art.loadEntityModelSpine(resourceID, modelType);
    this.updateSkeletonData(info.modelType, info.modelID, skeleton);
  }
}

/** Cards and equipment that a mouse drops for use in the same battle. */
const lentBy = ({ battleDropType, arrBattleDropDataList: drops = [] }: BattleDropInfo) =>
  drops.filter(
    ({ battleDropType: type }) =>
      type === BATTLE_DROP_TYPE.CARD || (type === BATTLE_DROP_TYPE.EQUIP && type === battleDropType),
  );

const setOf = (ids: string[]): ModelIDs => Object.fromEntries(ids.map((id) => [id, id]));
const isUnseen = (info: ModelInfo | undefined) => info?.modelType === EQUIP && UNSEEN_EQUIPS.includes(info.pos);
const isInUse = (info: ModelInfo) => (info.status ?? 0) > 0;
const isFlying = (id: string) => analysesCardConfig.getCardInfoByID(id)?.battleCardType === BATTLE_CARD_TYPE.ON_SKY;
const isAnimated = (id: string) => id in DIST_ANIMATION_MODELS;

export const analysesBattleConfig = new AnalysesBattleConfig();
