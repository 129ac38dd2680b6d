import { input, type TouchPoint } from '../../engine';

/** A touch that goes further than this is a drag; a trembling finger does not. */
const DRAG_DISTANCE = 20;

/** Which finger has the chosen card. While it drags that, all others only pick up what lies on the field. */
export class CardFinger {
  /** Whether it has dragged the card. */
  isDragging = false;
  private touch: TouchPoint | null = null;

  /** A finger takes the card that it comes down on. On the field it takes over one that no other finger holds. */
  comeDown(touch: TouchPoint, isOnCard: boolean): void {
    if (!isOnCard && this.isDown) return;
    this.touch = touch;
    this.isDragging = false;
  }

  /** Whether this finger has the card, which then goes with it. */
  move(touch: TouchPoint): boolean {
    if (!this.has(touch)) return false;
    this.isDragging ||= Math.hypot(touch.x - touch.startX, touch.y - touch.startY) > DRAG_DISTANCE;
    return true;
  }

  has(touch: TouchPoint): boolean {
    return touch === this.touch;
  }

  /** Whether another finger drags the card at this moment. */
  isKeptFrom(touch: TouchPoint): boolean {
    return this.isDragging && this.isDown && !this.has(touch);
  }

  private get isDown(): boolean {
    return this.touch !== null && input.isDown(this.touch);
  }
}
