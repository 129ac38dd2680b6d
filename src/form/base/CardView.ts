import { newestRequest, SkeletonView } from '../../components/base';
import { analysesBattleConfig } from '../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { ModelInfo } from '../../config/records/card';
import { MathUtil } from '../../core/mathUtil';
import { cardRecordOfModel } from '../../data/items';
import { CARD_MAX_LEVEL } from '../../define';
import { DIST_ANIMATION_MODELS } from '../../define/battle';
import { openItemTips } from '../../dialog/itemTips';
import { Component, FrameAnimation, instantiate, Node, register } from '../../engine';
import { Appearance } from './Appearance';
import { figurePath, scenePath } from './figurePaths';

type TapHandler = (view: CardView, card: ReturnType<typeof cardRecordOfModel>) => unknown;

/** The animated figure of a card or another model, with a star badge. Its feet stand on the node's position. */
export class CardView extends Component {
  modelID = '';
  modelStar = 0;
  /** Called when the figure is tapped. Without a handler, a tap opens the card's tip. */
  callBack: TapHandler | null = null;

  private readonly appearance = new Appearance();
  private figure: SkeletonView | null = null;
  private badge: SkeletonView | null = null;
  /** Shown in place of `figure` for models that are animated with single pictures. */
  private animationNode: Node | null = null;

  /** Creates a figure on a new child node of `parent`. */
  static create(parent: Node): CardView {
    const view = new Node('CardView').addComponent(CardView);
    parent.addChild(view.node);
    return view;
  }

  override onLoad(): void {
    this.node.on('touch-end', () => this.onClickItem());
    if (this.node.hasSize) return;
    // Figures have no size of their own, and a node without a size can't be tapped.
    this.node.setSize(80, 90);
    this.node.setAnchor(0.5, 0);
  }

  addGridEvent(handler: TapHandler): void {
    this.callBack = handler;
  }

  removeGridEvent(): void {
    this.callBack = null;
  }

  private onClickItem(): unknown {
    if (!this.modelID) return;
    const card = cardRecordOfModel(this.modelID, this.modelStar);
    return this.callBack ? this.callBack(this, card) : openItemTips(card);
  }

  /** When called again while a figure loads, only the last call counts. A figure that is already shown keeps moving. */
  async updateView(modelID: string, star: number, actionName: string | null = null): Promise<void> {
    const info = this.remember(modelID, star);
    if (!info) return;
    const path = figurePath(info.modelType, info.resourceID);
    this.body.node.setScale(Math.abs(info.scale));
    await this.showModel(info, path, info.resourceID, actionName);
  }

  /** Shows the model with a figure of the town's scenes in place of its own. */
  async updateViewOther(
    modelID: string,
    star: number,
    skeletonName: string,
    actionName: string | null = null,
  ): Promise<void> {
    const info = this.remember(modelID, star);
    if (info) await this.showModel(info, scenePath(skeletonName), skeletonName, actionName);
    else await this.appearance.change('', async () => this.hideFigures());
  }

  async updateEntityStar(star: number): Promise<void> {
    this.modelStar = star;
    this.badge ??= SkeletonView.create(this.node, 'StarNode');
    if (star < 1 || star > CARD_MAX_LEVEL) return this.badge.hide();
    const name = MathUtil.getStarLevelID(star);
    if (await this.badge.load(`spine/star/${name}/root`, name)) this.badge.loop();
  }

  setAnimation(name: string | null): void {
    if (name) this.figure?.play(name, true);
  }

  /** Draws the figure as a sketch, which stands for a card that the player doesn't own yet. */
  setSketched(sketched: boolean): void {
    this.body.sketched = sketched;
  }

  private get body(): SkeletonView {
    this.figure ??= SkeletonView.create(this.node, 'CardView', 0);
    return this.figure;
  }

  private remember(modelID: string, star: number): ModelInfo | undefined {
    this.modelID = modelID;
    this.modelStar = star;
    return analysesCardConfig.getModelInfoByID(modelID);
  }

  private hideFigures(): void {
    newestRequest(this, 'animation');
    this.figure?.hide();
    if (this.animationNode) this.animationNode.active = false;
  }

  private async showModel({ modelID }: ModelInfo, path: string, name: string, action: string | null): Promise<void> {
    const figure = this.appearance.change([modelID, path, action].join(), () => {
      this.hideFigures();
      const scale = DIST_ANIMATION_MODELS[modelID];
      return scale === undefined ? this.showSkeleton(path, name, action) : this.showAnimation(modelID, scale);
    });
    await Promise.all([figure, this.updateEntityStar(this.modelStar)]);
  }

  private async showSkeleton(path: string, name: string, action: string | null): Promise<boolean> {
    return (await this.body.load(path, name)) && this.body.play(action || 'IDLE1', true);
  }

  private async showAnimation(modelID: string, scale: number): Promise<void> {
    const isNewest = newestRequest(this, 'animation');
    await analysesBattleConfig.loadAnimationNodeByID(modelID);
    const template = analysesBattleConfig.getAnimationNodeByID(modelID);
    if (!template || !isNewest()) return;
    if (this.animationNode?.name !== modelID) {
      this.animationNode?.destroy();
      this.animationNode = Object.assign(instantiate(template), { name: modelID, angle: 0 });
      this.node.addChild(this.animationNode, 0);
    }
    this.animationNode.setScale(scale);
    this.animationNode.active = true;
    this.animationNode.findComponent(FrameAnimation)?.play();
  }
}
register('CardView', CardView);
