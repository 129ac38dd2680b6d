import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { EventListener } from '../../../core/EventListener';
import { MathUtil } from '../../../core/mathUtil';
import type { BATTLE_STATE } from '../../../define';
import { CLIENT_MESSAGE_FORM_TYPE, FORM_EVENT } from '../../../define/client';
import type { BattleCardData, CardData } from '../../../protocols/records';
import type { BattleCardMenuModel } from '../../../scene/battle/model/BattleCardMenuModel';
import type { CardGrid } from '../../base/CardGrid';
import type { BattleForm } from '../BattleForm';
import { cardIn } from './Slots';

/** The cards in the slots during a battle: each cools down, costs fire, and may have its uses counted. */
export class Hand {
  constructor(private readonly hud: BattleForm) {}

  /** Connects each card with its model in the simulation. */
  initBattleCardMenuGrid(models: readonly BattleCardMenuModel[]): void {
    for (const cell of this.hud.slots.cellsWithCard) {
      const modelID = MathUtil.dec2hex(cardIn(cell)!.cardId);
      const model = models.find(({ battleCardData }) => battleCardData.modelID === modelID);
      if (model) cell.setBattleCardMenuModel(model);
    }
    this.hud.avatar.wake();
  }

  /** From the start on the player sees only the slots that hold a card. */
  updateStartBattleCardGrid(): void {
    const { slots, battleState } = this.hud;
    slots.arrBattleMenuCardGridList.forEach((cell, index) => {
      if (cardIn(cell)) cell.updateBattleStateData(battleState);
      else slots.put(index, null);
    });
    slots.show(0);
  }

  /** Cards show how they cool down only while the battle is played. */
  updateCardMenuBattleState(state: BATTLE_STATE): void {
    for (const cell of this.hud.slots.cellsWithCard) cell.updateBattleStateData(state);
  }

  updateBattleCardFrame(): void {
    for (const cell of this.hud.slots.cellsWithCard) cell.updateBattleGridFrame();
    this.hud.avatar.showFrame();
  }

  /** A card was placed, on a map that counts how often the player can use each. */
  battlePutOnCardEvent({ uniqueId }: BattleCardData): void {
    this.hud.choice.resetMenuSelectCardStatus();
    this.cellOf(uniqueId)?.updateSurplusCount();
  }

  /** The player has found another use of a card that he holds. */
  addBattleDropCardType({ uniqueId }: CardData): void {
    this.cellOf(uniqueId)?.updateSurplusCount();
  }

  /** Adds a card that the player has found, for this battle only. */
  addBattleDropCard(model: BattleCardMenuModel, card: CardData): void {
    const { slots } = this.hud;
    const { cardId, star } = model.battleCardData;
    const info = analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(cardId));
    if (info) {
      const text = `获取一张${star}星级${info.modelName},${info.modelDesc}, (限本局使用)`;
      EventListener.emit(FORM_EVENT.CLIENT_MESSAGE_INFO, CLIENT_MESSAGE_FORM_TYPE.DROP_BATTLE_CARD, text);
    }
    const index = slots.arrBattleMenuCardGridList.findIndex((cell) => !cardIn(cell));
    if (index < 0) return;
    slots.put(index, card);
    slots.arrBattleMenuCardGridList[index]!.setBattleCardMenuModel(model);
    slots.show(0);
  }

  /** The card of the same kind that a slot already holds, or null. The `uniqueId` of a found card is its `cardId`. */
  checkBattleDropCardData(found: CardData): CardData | null {
    const cards = this.hud.slots.cellsWithCard.map((cell) => cardIn(cell)!);
    return cards.find((card) => String(card.cardId) === found.uniqueId) ?? null;
  }

  private cellOf(uniqueId: string): CardGrid | undefined {
    return this.hud.slots.arrBattleMenuCardGridList.find((cell) => cardIn(cell)?.uniqueId === uniqueId);
  }
}
