import { BinderForm, hide, setPicture, setShown, show } from '../../components/base';
import { analysesBattleConfig } from '../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { MathUtil } from '../../core/mathUtil';
import { BATTLE_DROP_TYPE, CARD_MAX_LEVEL, MODEL_TYPE, PROP_SUBTYPE } from '../../define';
import { type Node, type Point, register, type Skeleton, type Sprite, type Tween, tween } from '../../engine';
import type { CardData } from '../../protocols/records';
import type { BattleDropModel } from '../../scene/battle/model/BattleDropModel';

const IDLE = 'IDLE1';
const GIFT_FIGURE = '0x80000022';
const EQUIP_FIGURE = '0x80000024';
const FLIGHT_SECONDS = 0.5;

/** A prize, a card or a box of equipment that lies on the field. The HUD uses a few of these views again and again. */
export class BattleDropPropView extends BinderForm {
  /** The figure of a card or of equipment. A card's figure stands between the other two nodes. */
  entityNode!: Skeleton;
  cardBottomNode!: Node;
  cardTopNode!: Node;
  starNode!: Sprite;
  /** Holds a prize: a prop's picture, or a gift's figure. */
  propNode!: Node;
  materialNode!: Sprite;
  skeletonNode!: Skeleton;

  battleDropModel: BattleDropModel | null = null;
  private callBack: ((view: BattleDropPropView, drop: BattleDropModel) => unknown) | null = null;
  private flight: Tween | null = null;

  /** Whether a drop lies here and can be picked up. */
  get isLying(): boolean {
    return this.node.active && !this.flight;
  }

  override onLoad(): void {
    this.node.on(
      'touch-end',
      () => this.isLying && this.battleDropModel && this.callBack?.(this, this.battleDropModel),
    );
  }

  /** A flight that went on would hide the next drop that this view shows. */
  override onDisable(): void {
    this.flight?.stop();
    this.flight = null;
  }

  addCallBack(callBack: (view: BattleDropPropView, drop: BattleDropModel) => unknown): void {
    this.callBack = callBack;
  }

  initBattleDropPropData(drop: BattleDropModel): void {
    this.battleDropModel = drop;
    this.callBack = null;
    this.onUpdateMove();
    hide(...this.node.children);
    const { battleDropData: data, battleDropCard: card } = drop;
    if (card) this.showCard(card);
    else if (drop.battleDropInfo) this.showFigure(this.entityNode, MODEL_TYPE.SKILL, EQUIP_FIGURE, 1);
    else if (data?.battleDropType === BATTLE_DROP_TYPE.AWARD) this.showProp(data.propID ?? '');
  }

  onUpdateMove(): void {
    const position = this.battleDropModel?.position;
    if (position) this.node.setPosition(position.x, position.y);
  }

  /** Hides the view when it arrives, and so makes it free for another drop. */
  flyTo({ x, y }: Point): void {
    this.flight = tween(this.node)
      .to(FLIGHT_SECONDS, { x, y }, 'quadInOut')
      .call(() => hide(this))
      .start();
  }

  updateEntityStar(level: number): void {
    const hasStar = level >= 1 && level <= CARD_MAX_LEVEL;
    setShown(hasStar, this.starNode);
    if (hasStar) void setPicture(this.starNode, `image/form/card/${level}`);
  }

  private showCard(card: CardData): void {
    const modelID = MathUtil.dec2hex(card.cardId);
    const data = analysesCardConfig.getModelData(modelID);
    const action = data?.arrActionList.findLast(({ actionID }) => actionID === data.cardActionID);
    this.showFigure(this.entityNode, MODEL_TYPE.CARD, modelID, 0.8 * (data?.scale ?? 1), action?.actionName);
    show(this.cardBottomNode, this.cardTopNode);
    this.updateEntityStar(card.level);
    // The hand shows this same record, and must not mark a found card as bound to the player.
    card.bind = 0;
  }

  private showProp(propID: string): void {
    const prop = analysesPropConfig.getPropInfoByID(propID);
    const isGift = prop?.subType === PROP_SUBTYPE.GIFT_BAG;
    show(this.propNode);
    setShown(!isGift, this.materialNode);
    if (isGift) this.showFigure(this.skeletonNode, MODEL_TYPE.SKILL, GIFT_FIGURE, 1.2);
    else {
      hide(this.skeletonNode);
      void setPicture(this.materialNode, prop ? `image/props/${prop.icon}` : '');
    }
  }

  private showFigure(skeleton: Skeleton, type: MODEL_TYPE, modelID: string, scale: number, animation = IDLE): void {
    skeleton.data = analysesBattleConfig.getSkeletonData(type, modelID) ?? null;
    skeleton.node.setScale(scale);
    skeleton.play(animation, true);
    show(skeleton);
  }
}
register('BattleDropPropView', BattleDropPropView);
