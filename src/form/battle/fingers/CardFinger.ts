import { input, isDrag, type TouchPoint } from '../../../engine';

/** Where a finger has come down that takes the chosen card. */
type Place = 'field' | 'card' | 'chosen card';

/** Remembers which finger has the chosen card. While it drags the card out of the hand, others only pick up fire. */
export class CardFinger {
  /** Whether the finger has dragged the card since it came down. */
  moveBattleCardData = false;
  private touch: TouchPoint | null = null;
  private start: Place = 'field';
  /** For each finger that came down too early: the card under it, if there was one. */
  private readonly early = new WeakMap<TouchPoint, string | undefined>();

  /** The finger takes the chosen card. One on the field leaves it to a finger that still holds it on the hand. */
  comeDown(touch: TouchPoint, start: Place): void {
    if (start === 'field' && this.isFromHand && this.isDown) return;
    this.early.delete(touch);
    this.touch = touch;
    this.start = start;
    this.moveBattleCardData = false;
  }

  /** The finger came down too early to take a card: another one drags, or the card below it can't be played yet. */
  comeEarly(touch: TouchPoint, card?: string): void {
    this.early.set(touch, card);
  }

  /**
   * Whether the finger came early and drags by now, so that it takes the card on which it came down. In a match, another
   * card may have taken that one's place.
   */
  catchesUp(touch: TouchPoint, card?: string): boolean {
    const isSame = this.early.has(touch) && this.early.get(touch) === card;
    return isSame && isDrag(touch.x - touch.startX, touch.y - touch.startY);
  }

  /** @returns whether this finger has the card, which then has to follow it */
  move(touch: TouchPoint): boolean {
    if (!this.has(touch)) return false;
    this.moveBattleCardData ||= isDrag(touch.x - touch.startX, touch.y - touch.startY);
    return true;
  }

  has(touch: TouchPoint): boolean {
    return touch === this.touch;
  }

  /** Whether the finger came down on the card, not on the field. */
  get isFromHand(): boolean {
    return this.start !== 'field';
  }

  /** Whether another finger drags the card out of the hand at this moment. */
  isKeptFrom(touch: TouchPoint): boolean {
    return this.isFromHand && this.moveBattleCardData && this.isDown && !this.has(touch);
  }

  /** Whether this finger, which is being lifted, has only tapped the card that was chosen already. */
  isSecondTap(touch: TouchPoint): boolean {
    return this.start === 'chosen card' && !this.moveBattleCardData && this.has(touch);
  }

  private get isDown(): boolean {
    return this.touch !== null && input.isDown(this.touch);
  }
}
