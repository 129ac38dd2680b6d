import { hide, setShown, show } from '../../../components/base';
import { guideData } from '../../../data/guide';
import { SELECT_STATUS } from '../../../define/client';
import type { TouchPoint } from '../../../engine';
import type { BattleCardData } from '../../../protocols/records';
import { BattleEntityView, previewEntity } from '../../../scene/battle/view';
import type { CardGrid } from '../../base/CardGrid';
import { CardFinger } from './CardFinger';
import type { CardScreen } from './CardScreen';

/** The card that the player has chosen from the hand, and its figure under the finger that drags it to the field. */
export class Choice {
  /** The card's figure under the finger. Null until a card is chosen for the first time. */
  battleEntityView: BattleEntityView | null = null;
  readonly finger = new CardFinger();
  private chosen: BattleCardData | null = null;

  constructor(private readonly hud: CardScreen) {}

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
    if (this.chosen) this.addSelectEntityView(this.chosen, touch);
  }

  /** The second tap on a card lets go of it when it ends: until then it may become a drag. */
  endTap(touch: TouchPoint): void {
    if (!this.chosen || !this.finger.isSecondTap(touch)) return;
    this.resetMenuSelectCardStatus();
    this.hud.reportChoice(null);
  }

  private choose(cell: CardGrid): void {
    this.forget();
    this.chosen = structuredClone(cell.getBattleCardData() ?? null);
    cell.updateItemStatus(cell.itemData, SELECT_STATUS.SELECT);
    this.hud.reportChoice(this.chosen);
  }

  private forget(): void {
    this.chosen = null;
    for (const cell of this.hud.handCells) cell.resetItemStatus(SELECT_STATUS.UNSELECT);
  }

  resetMenuSelectCardStatus(): void {
    this.forget();
    hide(this.battleEntityView);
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
    return this.chosen !== null && this.finger.isKeptFrom(touch);
  }

  isDraggedBy(touch: TouchPoint): boolean {
    return this.chosen !== null && this.finger.moveBattleCardData && this.finger.has(touch);
  }

  /** Moves the figure along with the finger that has the card. */
  drag(touch: TouchPoint): void {
    if (!this.chosen || !this.finger.move(touch)) return;
    if (this.battleEntityView) this.battleEntityView.node.position = this.hud.node.toLocal(touch);
    show(this.battleEntityView);
  }

  /** Hides the figure if this finger dragged it. The card stays chosen. */
  hideFigure(touch: TouchPoint): void {
    if (this.finger.has(touch)) hide(this.battleEntityView);
  }

  /** Makes the figure of the chosen card, under the finger. */
  private addSelectEntityView(card: BattleCardData, touch: TouchPoint): void {
    const { isFigureShownByTap, node } = this.hud;
    const isShown = isFigureShownByTap || this.battleEntityView?.node.active !== false;
    this.battleEntityView ??= BattleEntityView.create();
    node.addChild(this.battleEntityView.node);
    const figure = previewEntity(this.battleEntityView, card, node.toLocal(touch));
    setShown(isShown && figure !== null, this.battleEntityView);
  }
}
