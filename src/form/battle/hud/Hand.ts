import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { EventListener } from '../../../core/EventListener';
import { MathUtil } from '../../../core/mathUtil';
import type { BATTLE_STATE } from '../../../define';
import { CLIENT_MESSAGE_FORM_TYPE, FORM_EVENT } from '../../../define/constant';
import type { CardData } from '../../../protocols/records';
import type { BattleCardMenuModel } from '../../../scene/battle/model/BattleCardMenuModel';
import type { CardGrid } from '../../base/CardGrid';
import type { BattleForm } from '../BattleForm';
import { cardIn } from './Slots';

/** The cards in the slots during a battle: each cools down, costs fire, and may have its uses counted. */
export class Hand {
  constructor(private readonly hud: BattleForm) {}

  /** Connects each card with its model in the simulation. */
  deal(models: readonly BattleCardMenuModel[]): void {
    for (const cell of this.hud.slots.cellsWithCard) {
      const modelID = MathUtil.dec2hex(cardIn(cell)!.cardId);
      const model = models.find(({ battleCardData }) => battleCardData.modelID === modelID);
      if (model) cell.setBattleCardMenuModel(model);
    }
    this.hud.avatar.wake();
  }

  /** From the start on the player sees only the slots that hold a card. */
  hideEmptySlots(): void {
    const { slots, battleState } = this.hud;
    slots.cells.forEach((cell, index) => {
      if (cardIn(cell)) cell.updateBattleStateData(battleState);
      else slots.put(index, null);
    });
    slots.show(0);
  }

  /** Cards show how they cool down only while the battle is played. */
  showState(state: BATTLE_STATE): void {
    for (const cell of this.hud.slots.cellsWithCard) cell.updateBattleStateData(state);
  }

  showFrame(): void {
    for (const cell of this.hud.slots.cellsWithCard) cell.updateBattleGridFrame();
    this.hud.avatar.showFrame();
  }

  /** Shows how often the player can still use that card, where the map counts it. */
  showUsesLeft({ uniqueId }: { uniqueId: string }): void {
    this.cellOf(uniqueId)?.updateSurplusCount();
  }

  /** Adds a card that the player has found, for this battle only. */
  addFoundCard(model: BattleCardMenuModel, card: CardData): void {
    const { slots } = this.hud;
    const { cardId, star } = model.battleCardData;
    const info = analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(cardId));
    if (info) {
      const text = `获取一张${star}星级${info.modelName},${info.modelDesc}, (限本局使用)`;
      EventListener.emit(FORM_EVENT.CLIENT_MESSAGE_INFO, CLIENT_MESSAGE_FORM_TYPE.DROP_BATTLE_CARD, text);
    }
    const index = slots.cells.findIndex((cell) => !cardIn(cell));
    if (index < 0) return;
    slots.put(index, card);
    model.dropCardType = 1;
    slots.cells[index]!.setBattleCardMenuModel(model);
    slots.show(0);
  }

  private cellOf(uniqueId: string): CardGrid | undefined {
    return this.hud.slots.cells.find((cell) => cardIn(cell)?.uniqueId === uniqueId);
  }
}
