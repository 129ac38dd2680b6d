import { hide, show } from '../../../components/base';
import { EventListener } from '../../../core/EventListener';
import { guideData } from '../../../data/guide';
import { BATTLE_EVENT } from '../../../define/battle';
import { BATTLE_CLICK_SELECT_TYPE, SELECT_STATUS } from '../../../define/client';
import type { TouchPoint } from '../../../engine';
import type { BattleCardData } from '../../../protocols/records';
import { BattleEntityView, previewEntity } from '../../../scene/battle/view';
import type { CardGrid } from '../../base/CardGrid';
import type { BattleForm } from '../BattleForm';
import { CardFinger } from '../CardFinger';

/** The card that the player has chosen from the hand, and its figure under the finger that drags it to the field. */
export class Choice {
  /** The card's figure under the finger. Null until a card is chosen for the first time. */
  battleEntityView: BattleEntityView | null = null;
  readonly finger = new CardFinger();
  private chosen: BattleCardData | null = null;

  constructor(private readonly hud: BattleForm) {}

  /** The next touch on the field places this card. */
  get selectBattleCardData(): BattleCardData | null {
    return this.chosen;
  }

  /**
   * A finger comes down on a card. That chooses it at once, so that the finger can drag it. Where the guide asks for a
   * card that the player has chosen already, the tap doesn't let go of it.
   */
  take(cell: CardGrid, touch: TouchPoint): void {
    const isChosen = cell.selectStatus === SELECT_STATUS.SELECT && !guideData.pointsAt(cell.modelID);
    this.finger.comeDown(touch, isChosen ? 'chosen card' : 'card');
    if (!isChosen) this.choose(cell);
    this.addSelectEntityView(touch);
  }

  /** The second tap on a card lets go of it when it ends: until then it may become a drag. */
  endTap(touch: TouchPoint): void {
    if (this.chosen && this.finger.isSecondTap(touch)) this.choose(null);
  }

  private choose(cell: CardGrid | null): void {
    this.resetMenuSelectCardStatus();
    if (cell) {
      this.chosen = structuredClone(cell.getBattleCardData() ?? null);
      cell.updateItemStatus(cell.itemData, SELECT_STATUS.SELECT);
      this.hud.guide.onCardChosen();
    }
    const { CARD } = BATTLE_CLICK_SELECT_TYPE;
    EventListener.emit(BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT, CARD, SELECT_STATUS.SELECT, this.selectBattleCardData);
  }

  resetMenuSelectCardStatus(): void {
    this.chosen = null;
    hide(this.battleEntityView);
    for (const cell of this.hud.slots.arrBattleMenuCardGridList) cell.resetItemStatus(SELECT_STATUS.UNSELECT);
  }

  /** Called when a card of the hand was placed, or when one of its copies has left the field. */
  updateMenuCardStatus(card: BattleCardData, _onMap: number, isPlaced: boolean): void {
    // The player may be dragging the card while one of its copies on the field is eaten.
    if (!isPlaced) return;
    if (!this.selectBattleCardData || this.selectBattleCardData.uniqueId === card.uniqueId)
      this.resetMenuSelectCardStatus();
  }

  // ---------------------------------------------------------------- dragging

  /** Whether another finger is dragging the card. */
  isKeptFrom(touch: TouchPoint): boolean {
    return this.selectBattleCardData !== null && this.finger.isKeptFrom(touch);
  }

  isDraggedBy(touch: TouchPoint): boolean {
    return this.selectBattleCardData !== null && this.finger.moveBattleCardData && this.finger.has(touch);
  }

  /** Moves the figure along with the finger that has the card. */
  drag(touch: TouchPoint): void {
    if (!this.selectBattleCardData || !this.finger.move(touch)) return;
    if (this.battleEntityView) this.battleEntityView.node.position = this.hud.node.toLocal(touch);
    show(this.battleEntityView);
  }

  /** Hides the figure if this finger dragged it. The card stays chosen. */
  hideFigure(touch: TouchPoint): void {
    if (this.finger.has(touch)) hide(this.battleEntityView);
  }

  /** Shows the figure of the chosen card under the finger. */
  private addSelectEntityView(touch: TouchPoint): void {
    const { node } = this.hud;
    hide(this.battleEntityView);
    if (!this.selectBattleCardData) return;
    this.battleEntityView ??= BattleEntityView.create();
    node.addChild(this.battleEntityView.node);
    if (previewEntity(this.battleEntityView, this.selectBattleCardData, node.toLocal(touch)))
      show(this.battleEntityView);
  }
}
