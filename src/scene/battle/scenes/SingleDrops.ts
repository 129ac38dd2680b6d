import type { BattleDropData } from '../../../config/records/chapter';
import { formMgr } from '../../../core/formMgr';
import { MathUtil } from '../../../core/mathUtil';
import { BATTLE_DROP_TYPE, GUIDE_BATTLE_STATUS } from '../../../define';
import { FormPath } from '../../../define/client';
import type { BattleDropModel } from '../model/BattleDropModel';
import type { BattleLocalScene } from './BattleLocalScene';
import { addCardToHand, canRefill, refillCard } from './droppedCards';
import type { DropView } from './hud';

const { AWARD, CARD_TYPE } = BATTLE_DROP_TYPE;

/** What a player finds when he fights alone: props, cards for his hand, and equipment. */
export class SingleDrops {
  /** The prize for the first win, once it has dropped: it is shown together with the result. */
  battleAwardDropModel: BattleDropModel | null = null;

  constructor(private readonly scene: BattleLocalScene) {}

  show(drop: BattleDropModel): void {
    const { battle, hud } = this.scene;
    const { battleDropData: data, battleDropCard: card } = drop;
    if (data?.battleDropType === CARD_TYPE && !(card && canRefill(battle, card))) return;
    if (data?.battleDropType === AWARD && battle.checkDropFirstPassProps(data)) this.battleAwardDropModel = drop;
    else hud.drops.addBattleDropView(drop)?.addCallBack((view) => this.pickUp(view));
  }

  pickUp(view: DropView): void {
    const drop = view.battleDropModel;
    // The touch may have begun just before a pause.
    if (!drop || !this.scene.isPlaying) return;
    this.scene.hud.drops.updateDropPropName(drop);
    if (drop.battleDropInfo) void this.offerEquipment(view, drop);
    else if (drop.battleDropCard) this.takeCard(view);
    else this.scene.collectAward(drop);
  }

  takeCard(view: DropView): void {
    const { battle } = this.scene;
    const drop = view.battleDropModel;
    const card = drop?.battleDropCard;
    if (!card) return;
    this.takeAway(view, drop);
    if (drop.battleDropData?.battleDropType === CARD_TYPE) refillCard(battle, card);
    else if (addCardToHand(battle, card)) this.scene.guide?.explainFound(MathUtil.dec2hex(card.cardId));
  }

  /** The mice stand still while the player chooses. */
  private async offerEquipment(view: DropView, drop: BattleDropModel): Promise<void> {
    this.takeAway(view, drop);
    this.scene.battle.hold('choice', GUIDE_BATTLE_STATUS.STOP_ENEMY);
    const choice = await formMgr.openFormPath(FormPath.BATTLE_DROP_EQUIP_FORM, drop.battleDropInfo!);
    if (!choice) this.addBattleDropEquip(null);
  }

  /** Gives the player equipment for this battle; null if he has chosen none. */
  addBattleDropEquip(piece: Pick<BattleDropData, 'modelID'> | null): void {
    const { battle, avatar, uin, battleContainerView } = this.scene;
    battle.hold('choice', GUIDE_BATTLE_STATUS.NONE);
    const modelID = piece?.modelID;
    if (!modelID || !avatar) return;
    this.scene.guide?.explainEquipment(modelID);
    battle.updateBattlePlayerEquip(uin, { modelID });
    battleContainerView.updateBattlePlayerEquip(avatar);
  }

  /** Removes a drop that was picked up, so that it is not given again when its time on the ground is over. */
  private takeAway(view: DropView, drop: BattleDropModel): void {
    view.node.active = false;
    this.scene.battle.pickDropPropModel(drop.uniqueId);
  }
}
