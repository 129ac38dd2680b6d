import { input, isDrag, type TouchPoint } from '../../engine';

/** Remembers which finger holds the chosen card. While it drags the card, the others only pick up fire and drops. */
export class CardFinger {
  /** Whether the finger has dragged the card since it came down. */
  moveBattleCardData = false;
  private touch: TouchPoint | null = null;

  /** A finger on a card takes that card. A finger on the field takes the chosen one, unless another still holds it. */
  comeDown(touch: TouchPoint, isOnCard: boolean): void {
    if (!isOnCard && this.isDown) return;
    this.touch = touch;
    this.moveBattleCardData = false;
  }

  /** @returns whether this finger holds the card, which then has to follow it */
  move(touch: TouchPoint): boolean {
    if (!this.has(touch)) return false;
    this.moveBattleCardData ||= isDrag(touch.x - touch.startX, touch.y - touch.startY);
    return true;
  }

  has(touch: TouchPoint): boolean {
    return touch === this.touch;
  }

  /** Whether another finger drags the card at this moment. */
  isKeptFrom(touch: TouchPoint): boolean {
    return this.moveBattleCardData && this.isDown && !this.has(touch);
  }

  private get isDown(): boolean {
    return this.touch !== null && input.isDown(this.touch);
  }
}
