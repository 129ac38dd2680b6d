import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import type { MapInfo } from '../../../config/records/chapter';
import { guideData } from '../../../data/guide';
import { BATTLE_CARD_TYPE, MAP_TYPE, MODEL_TYPE } from '../../../define';
import { BATTLE_MAP_GRID_ITEM_WIDTH } from '../../../define/battle';
import { Component, type Node, register } from '../../../engine';
import type { ShownModel } from '../model/EntityModel';
import type { BattleMapData } from '../world/Ground';
import { FOOD_LAYERS } from '../world/MapHash';
import { AttrPopUps } from './AttrPopUps';
import type { BattleEntityView } from './BattleEntityView';
import { BattlePlayerView } from './BattlePlayerView';
import { BattleStarView } from './BattleStarView';
import { restack } from './depth';
import { EntityViewPool } from './EntityViewPool';
import { type BattleClock, Pace } from './glide';
import { addNode } from './nodes';
import { Ranks } from './ranks';

/** Drawn frames until cards may show one more icon, and until figures that have changed rows are sorted again. */
const SLOW_PASS = { first: 5, every: 10 };

/** Layers by row, then by MAP_HASH_LAYER: the place in a cell (bottom, middle, top). */
type RowLayers = Record<number, Node[]>;

export const skeletonOf = ({ modelData }: ShownModel) =>
  analysesBattleConfig.getSkeletonData(modelData.modelType, modelData.modelID);

/**
 * Draws all models on the field. It is a component of the battle's node, and the scene tells it which models come and
 * go. Fixed layers decide what covers what. Within a layer the newest figure is on top; only the mice are sorted by
 * rows.
 */
export class BattleContainerView extends Component {
  /** Updated after the scene, so that each frame already shows what the scene's step has changed. */
  static override updateOrder = 1;

  mapInfo: MapInfo | null = null;
  /** Set by the scene once the battle runs. */
  battleMapData: BattleMapData | null = null;
  /** The battle whose ticks decide how figures glide. Without it, figures are drawn exactly where their models are. */
  clock: BattleClock | null = null;
  /** Above 0, no new bullets and fires are shown, and no stars of cards. */
  bulletStatus = 0;
  /** Drawn frames until the next slow pass. */
  intervalFrame = SLOW_PASS.first;

  // The layers, from back to front.
  gridContainerNode: Node | null = null;
  readonly distCardContainerNodes: RowLayers = {};
  readonly distStarContainerNodes: RowLayers = {};
  readonly distAttrContainerNodes: RowLayers = {};
  battleContainerNode: Node | null = null;
  battleBulletsNode: Node | null = null;

  /** The views of all models except bullets, avatars and the ground. */
  readonly arrBattleEntityViewList: BattleEntityView[] = [];
  readonly arrBulletsEntityViewList: BattleEntityView[] = [];
  readonly arrBattlePlayerViewList: BattlePlayerView[] = [];
  readonly arrBattleStarViewList: BattleStarView[] = [];

  readonly pool = new EntityViewPool();
  private readonly popUps = new AttrPopUps();
  private readonly pace = new Pace();
  private readonly ranks = new Ranks();
  private hasNewcomers = false;
  private readonly layers: Node[] = [];
  /** Views of the ground, by cell and model. Each may be announced twice, and stays as long as the map. */
  private readonly groundViews = new Map<string, BattleEntityView>();

  initBattleContainerData(mapInfo: MapInfo): void {
    if (mapInfo.mapId !== this.mapInfo?.mapId) this.removeGround();
    this.mapInfo = mapInfo;
    this.gridContainerNode ??= this.initBattleNode('GirdContainerNode');
    for (let row = mapInfo.mapRowCount - 1; row >= 0; row--) if (!this.distCardContainerNodes[row]) this.initRow(row);
    this.battleContainerNode ??= this.initBattleNode('BattleContainerNode');
    this.battleBulletsNode ??= this.initBattleNode('BattleBulletsNode');
    this.pool.initBattleEntityViewPool();
  }

  private initRow(row: number): void {
    const kinds = {
      CARD: this.distCardContainerNodes,
      STAR: this.distStarContainerNodes,
      ATTR: this.distAttrContainerNodes,
    };
    for (const hash of [...FOOD_LAYERS].sort()) {
      for (const [kind, layers] of Object.entries(kinds)) {
        layers[row] ??= [];
        layers[row][hash] = this.initBattleNode(`${hash}_${row}_${kind}_NODE`);
      }
    }
  }

  private initBattleNode(name: string): Node {
    const layer = addNode(this.node, name);
    this.layers.push(layer);
    return layer;
  }

  /** Destroys the layers too, because they may no longer be children of the battle's node. */
  override onDestroy(): void {
    this.removeAllEntityView();
    for (const layer of this.layers) layer.destroy();
    this.pool.destroy();
  }

  // Coming

  addEntityView(model: ShownModel): void {
    const { modelType } = model.modelData;
    const isBullet = modelType === MODEL_TYPE.BULLET;
    if (this.bulletStatus > 0 && (isBullet || modelType === MODEL_TYPE.FIRE)) return;
    if (modelType === MODEL_TYPE.GRID) {
      this.addGround(model);
      return;
    }
    const view = this.viewOf(model);
    (isBullet ? this.arrBulletsEntityViewList : this.arrBattleEntityViewList).push(view);
    const cardLayers = modelType === MODEL_TYPE.CARD && this.distCardContainerNodes[model.row];
    if (cardLayers) {
      const hash = Math.max(0, model.mapHashValue);
      cardLayers[hash]?.addChild(view.node);
      this.addEntityStarModel(this.distStarContainerNodes[model.row]?.[hash], model);
      return;
    }
    this.layerOf(model)?.addChild(view.node);
    this.hasNewcomers ||= !isBullet;
    const isPlayersMouse = modelType === MODEL_TYPE.ENEMY && this.mapInfo?.mapType === MAP_TYPE.PVP;
    if (isPlayersMouse) this.addEntityStarModel(this.battleContainerNode, model);
  }

  addBattlePlayerView(model: ShownModel): void {
    const skeleton = skeletonOf(model);
    const layer = this.layerOf(model);
    if (!skeleton || !layer) return;
    const view = addNode(layer, 'BattlePlayerView').addComponent(BattlePlayerView);
    view.initEntityData(model, skeleton);
    this.arrBattlePlayerViewList.push(view);
  }

  private layerOf({ modelData }: ShownModel): Node | null {
    return modelData.modelType === MODEL_TYPE.BULLET ? this.battleBulletsNode : this.battleContainerNode;
  }

  private viewOf(model: ShownModel): BattleEntityView {
    const view = this.pool.take(model.firstModelID);
    view.aside = this.ranks.standOf(model);
    view.initEntityData(model, skeletonOf(model));
    // The view is hidden if its last model was removed while it was out of play.
    view.node.active = true;
    return view;
  }

  private addGround(model: ShownModel): void {
    const key = `${model.row}-${model.column}-${model.firstModelID}`;
    if (this.groundViews.has(key)) return;
    const view = this.viewOf(model);
    this.groundViews.set(key, view);
    this.gridContainerNode?.addChild(view.node);
  }

  private addEntityStarModel(layer: Node | null | undefined, model: ShownModel): void {
    if (!layer) return;
    const badge = addNode(layer, 'BattleStarView').addComponent(BattleStarView);
    badge.initEntityNode();
    badge.updateEntityAnStar(model);
    badge.updateEntityViewMove();
    this.arrBattleStarViewList.push(badge);
  }

  // Going

  removeEntityView(model: ShownModel): void {
    const view = takeOut(this.arrBattleEntityViewList, model) ?? takeOut(this.arrBulletsEntityViewList, model);
    if (view) {
      // The model may have asked for a sound in its last frame.
      view.playSounds();
      this.pool.giveBack(view);
    }
    takeOut(this.arrBattleStarViewList, model)?.node.destroy();
  }

  /** Removes all figures except the avatars and the ground. Bosses stay too, unless `isWithBosses` is set. */
  removeEntityViewList(isWithBosses = false): void {
    for (const views of [this.arrBattleEntityViewList, this.arrBulletsEntityViewList]) {
      for (const view of views.splice(0)) {
        const isBoss = view.entityModel?.battleCardData?.battleCardType === BATTLE_CARD_TYPE.BOSS;
        if (isBoss && !isWithBosses) views.push(view);
        else this.pool.giveBack(view);
      }
    }
    for (const { node } of this.arrBattleStarViewList.splice(0)) node.destroy();
  }

  removeAllEntityView(): void {
    this.removeEntityViewList(true);
    for (const { node } of this.arrBattlePlayerViewList.splice(0)) node.destroy();
  }

  removeGround(): void {
    for (const view of this.groundViews.values()) this.pool.giveBack(view);
    this.groundViews.clear();
  }

  // Changing

  updateBulletStatus(status: number): void {
    if (status === this.bulletStatus) return;
    this.bulletStatus = status;
    for (const layer of Object.values(this.distStarContainerNodes).flat()) layer.active = status === 0;
  }

  /** Shows a card that has turned into another kind. */
  fusionEntityView(model: ShownModel): void {
    const views = this.arrBattleEntityViewList;
    views[indexOf(views, model)]?.initEntityData(model, skeletonOf(model));
  }

  updateBattlePlayerEquip(model: ShownModel): void {
    for (const view of this.arrBattlePlayerViewList) view.isSameBattlePlayerModel(model);
  }

  override update(): void {
    const lag = this.pace.nextLag(this.clock);
    this.updateModelViewWithList(this.arrBattleEntityViewList, lag);
    this.updateModelViewWithList(this.arrBattlePlayerViewList, lag);
    this.updateModelViewWithList(this.arrBulletsEntityViewList, lag);
    for (const badge of this.arrBattleStarViewList) {
      badge.updateEntityViewMove(lag);
      badge.updateEntityAnStar(badge.entityModel!);
    }
    const isSlowPass = --this.intervalFrame < 0;
    if ((isSlowPass || this.hasNewcomers) && this.battleContainerNode) restack(this.battleContainerNode);
    this.hasNewcomers = false;
    if (!isSlowPass) return;
    this.intervalFrame = SLOW_PASS.every;
    this.updateCardIcons();
  }

  private updateCardIcons(): void {
    for (const { entityModel: model } of this.arrBattleEntityViewList) {
      if (model?.modelData.modelType === MODEL_TYPE.CARD) this.updateRandAttrView(model);
    }
  }

  private updateModelViewWithList(views: readonly BattleEntityView[], lag: number): void {
    for (const view of views) {
      view.updateEntityViewMove(lag);
      view.updateEntityViewFrame();
      this.updateRandAttrView(view.entityModel!);
    }
  }

  private updateRandAttrView(model: ShownModel): void {
    if (model.arrRandAttrIdList.length > 0)
      this.popUps.updateRandAttrView(model, this.distAttrContainerNodes[model.row]);
  }

  // Questions

  /** Whether no mouse can be seen any more. A dead one counts until it has disappeared. */
  checkEntityAllDie(): boolean {
    return !this.arrBattleEntityViewList.some((view) => view.entityModel?.modelData.modelType === MODEL_TYPE.ENEMY);
  }

  getBattleEntityViewList(): BattleEntityView[] {
    return this.arrBattleEntityViewList;
  }

  getMapColumnByX(x: number): number {
    if (!this.battleMapData) return 0;
    const distance = x - this.battleMapData.mapStartX;
    return Math.floor(distance / BATTLE_MAP_GRID_ITEM_WIDTH) - (distance < 0 ? 1 : 0);
  }

  /** Tells the guide which model stands in each cell. If there are several, the newest counts. */
  updateBeginnerGuideData(): void {
    const records = guideData.distGuideNodeDataList;
    for (const record of Object.values(records)) if (record) Object.assign(record, { modelType: 0, modelID: '' });
    for (const view of this.arrBattleEntityViewList) {
      const { row, position, modelData } = view.entityModel!;
      const record = records[`GRID-${row}-${this.getMapColumnByX(position.x)}`];
      if (record) Object.assign(record, { modelType: modelData.modelType, modelID: modelData.modelID });
    }
  }
}
register('BattleContainerView', BattleContainerView);

type ModelView = { entityModel: ShownModel | null };

const indexOf = (views: readonly ModelView[], { baseModelUniqueID }: ShownModel): number =>
  views.findIndex(({ entityModel }) => entityModel?.baseModelUniqueID === baseModelUniqueID);

function takeOut<View extends ModelView>(views: View[], model: ShownModel): View | undefined {
  const index = indexOf(views, model);
  return index < 0 ? undefined : views.splice(index, 1)[0];
}
