import { SkeletonView } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { EQUIP_POS_TYPE, MODEL_TYPE, type PLAYER_ANI_TYPE } from '../../define';
import { BAG_EQUIP_POS_LAYER, ROLE_EQUIP_POS_LAYER } from '../../define/client';
import { Node, type Point, register } from '../../engine';
import { Appearance } from './Appearance';
import { figurePath, scenePath } from './figurePaths';
import { ANIMATION_NAMES, isCostume, positionOf, RoleFigure, wear } from './RoleFigure';

type Layers = readonly { pos: EQUIP_POS_TYPE; layer: number }[];
type TapHandler = (view: RoleView, uin: number, equipIds: number[]) => unknown;

/** A player's whole figure, with one layer for each piece of equipment. Its feet stand on the node's position. */
export class RoleView extends RoleFigure {
  uin = 0;
  /** Ids of all pieces that are shown, including the base costume. */
  arrRoleWearEquipIdList: number[] = [];
  callBack: TapHandler | null = null;
  readonly distEquipNodes = new Map<EQUIP_POS_TYPE, SkeletonView>();

  private appearance = new Appearance();
  private playerEquipNode!: Node;
  private title: SkeletonView | null = null;

  /** Creates a figure on a new child node of `parent`. The `BAG_EQUIP_POS_LAYER` layers include the weapons. */
  static create(parent: Node, layers?: Layers): RoleView {
    const view = new Node('RoleView').addComponent(RoleView);
    view.bindComponent(layers);
    parent.addChild(view.node);
    return view;
  }

  override onLoad(): void {
    this.node.on('touch-end', () => this.callBack?.(this, this.uin, this.arrRoleWearEquipIdList));
  }

  bindComponent(layers: Layers = ROLE_EQUIP_POS_LAYER): void {
    this.playerEquipNode?.destroy();
    this.playerEquipNode = new Node('PlayerEquipNode');
    this.playerEquipNode.setSize(200, 200);
    this.node.addChild(this.playerEquipNode, 0);
    this.distEquipNodes.clear();
    this.appearance = new Appearance();
    for (const { pos, layer } of layers) {
      this.distEquipNodes.set(pos, SkeletonView.create(this.playerEquipNode, `EQUIP_NODE_LAYER${layer}`, layer));
    }
  }

  /**
   * Makes the figure react to taps. Until this is called, the figure has no size, and taps go to what lies behind it.
   */
  addGridEvent(handler: TapHandler): void {
    this.callBack = handler;
    if (this.node.hasSize) return;
    this.node.setSize(140, 200);
    this.node.setAnchor(0.5, 0);
  }

  removeGridEvent(): void {
    this.callBack = null;
  }

  /** `uin` is only handed to `callBack`, so any number will do for a figure that stands for nobody. */
  initRoleEquipData(uin: number, sirdarId: number, equipIds: readonly number[] = []): Promise<void> {
    this.uin = uin;
    this.sirdarId = sirdarId;
    return this.updateRoleWearEquipList(equipIds);
  }

  /** Pieces of an earlier list that are still loading are dropped. If nothing changes, the figure keeps moving. */
  async updateRoleWearEquipList(equipIds: readonly number[]): Promise<void> {
    const worn = equipIds.some(isCostume) ? [...equipIds] : [...equipIds, this.baseCostume];
    this.arrRoleWearEquipIdList = worn;
    await this.appearance.change(worn.join(), async () => {
      for (const layer of this.distEquipNodes.values()) layer.hide();
      return !(await Promise.all(worn.map((id) => this.putOn(id)))).includes(false);
    });
  }

  /** False if the piece can't be loaded. */
  private async putOn(equipId: number): Promise<boolean> {
    const position = positionOf(equipId);
    const layer = this.distEquipNodes.get(position);
    const hasFigure = BAG_EQUIP_POS_LAYER.some(({ pos }) => pos === position);
    if (!layer || !hasFigure) return true;
    if (!(await wear(layer, equipId))) return false;
    // `updateViewOther` may have changed the layer's scale.
    layer.node.setScale(1);
    // All pieces start their animation together, or a weapon would not move in time with the hand that holds it.
    for (const piece of this.distEquipNodes.values()) piece.play('IDLE1', true);
    return true;
  }

  async initRoleTitle(titleModelId: string, { x, y }: Point, scale: number): Promise<void> {
    if (!this.title) {
      this.title = SkeletonView.create(this.node, 'RoleTitleNode');
      this.title.node.setPosition(x, y);
      this.title.node.setScale(scale);
    }
    this.title.hide();
    const info = analysesCardConfig.getModelInfoByID(titleModelId);
    if (info?.pos !== EQUIP_POS_TYPE.TITLE) return;
    if (await this.title.load(figurePath(MODEL_TYPE.SKILL, info.resourceID))) this.title.loop();
  }

  /** Shows a figure of the town's scenes, in the layer where the model `modelID` is worn. */
  async updateViewOther(modelID: string, skeletonName: string, scale: number): Promise<void> {
    const layer = this.distEquipNodes.get(analysesCardConfig.getModelInfoByID(modelID)?.pos ?? EQUIP_POS_TYPE.NONE);
    if (!layer || !(await layer.load(scenePath(skeletonName), modelID))) return;
    this.appearance = new Appearance();
    layer.node.setScale(scale);
    layer.loop();
  }

  setAnimation(animation: PLAYER_ANI_TYPE): void {
    const name = ANIMATION_NAMES[animation];
    for (const [pos, layer] of this.distEquipNodes) if (name && pos !== EQUIP_POS_TYPE.SUPER_WEAPON) layer.loop(name);
  }
}
register('RoleView', RoleView);
