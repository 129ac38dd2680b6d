import { hide, show } from '../../../components/base';
import { EventListener } from '../../../core/EventListener';
import { BATTLE_EVENT } from '../../../define/battle';
import { BATTLE_CLICK_SELECT_TYPE, SELECT_STATUS } from '../../../define/constant';
import type { TouchPoint } from '../../../engine';
import type { BattleCardData } from '../../../protocols/records';
import { BattleEntityView, previewEntity } from '../../../scene/battle/view';
import type { CardGrid } from '../../base/CardGrid';
import type { BattleForm } from '../BattleForm';
import { CardFinger } from '../CardFinger';

/** The card that the player has chosen from the hand, and its figure under the finger that drags it to the field. */
export class Choice {
  /** Null until a card is chosen for the first time. */
  figure: BattleEntityView | null = null;
  readonly finger = new CardFinger();
  private chosen: BattleCardData | null = null;

  constructor(private readonly hud: BattleForm) {}

  /** The next touch on the field places this card. */
  get card(): BattleCardData | null {
    return this.chosen;
  }

  /** Chooses the card in that cell. If it was chosen already, no card is chosen any more. */
  toggle(cell: CardGrid): void {
    const wasChosen = cell.selectStatus === SELECT_STATUS.SELECT;
    this.clear();
    if (!wasChosen) {
      this.chosen = structuredClone(cell.getBattleCardData() ?? null);
      cell.updateItemStatus(cell.itemData, SELECT_STATUS.SELECT);
      this.hud.guide.onCardChosen();
    }
    const { CARD } = BATTLE_CLICK_SELECT_TYPE;
    EventListener.emit(BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT, CARD, SELECT_STATUS.SELECT, this.card);
  }

  clear(): void {
    this.chosen = null;
    hide(this.figure);
    for (const cell of this.hud.slots.cells) cell.resetItemStatus(SELECT_STATUS.UNSELECT);
  }

  /** A card of the hand was placed, or one of its copies has left the field. */
  onCardCount(card: BattleCardData, _onMap: number, isPlaced: boolean): void {
    // The player may be dragging the card while one of its copies on the field is eaten.
    if (!isPlaced) return;
    if (!this.card || this.card.uniqueId === card.uniqueId) this.clear();
  }

  // ---------------------------------------------------------------- dragging

  /** Whether another finger is dragging the card. */
  isKeptFrom(touch: TouchPoint): boolean {
    return this.card !== null && this.finger.isKeptFrom(touch);
  }

  isDraggedBy(touch: TouchPoint): boolean {
    return this.card !== null && this.finger.isDragging && this.finger.has(touch);
  }

  /** Moves the figure along with the finger that has the card. */
  drag(touch: TouchPoint): void {
    if (!this.card || !this.finger.move(touch)) return;
    if (this.figure) this.figure.node.position = this.hud.node.toLocal(touch);
    show(this.figure);
  }

  /** Hides the figure if this finger dragged it. The card stays chosen. */
  hideFigure(touch: TouchPoint): void {
    if (this.finger.has(touch)) hide(this.figure);
  }

  showFigure(touch: TouchPoint): void {
    const { node } = this.hud;
    hide(this.figure);
    if (!this.card) return;
    this.figure ??= BattleEntityView.create();
    node.addChild(this.figure.node);
    if (previewEntity(this.figure, this.card, node.toLocal(touch))) show(this.figure);
  }
}
