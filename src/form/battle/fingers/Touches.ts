import { analysesConfig } from '../../../config/analysesConfig';
import { EventListener } from '../../../core/EventListener';
import { BATTLE_CODE, MAP_TYPE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { slideTips } from '../../../dialog/slideTips';
import { input, type NodeTouchEvent, type ScreenTouchEvent, type TouchPoint } from '../../../engine';
import { swept } from '../../../scene/battle/scenes/battleInput';
import { CardGrid } from '../../base/CardGrid';
import { isVeryFirstBattle } from '../hud/GuideHooks';
import { cardIn } from '../hud/Slots';
import type { CardScreen } from './CardScreen';
import type { Choice } from './Choice';

/**
 * What a finger does in a battle, against waves and in a match alike:
 * - A tap on a card chooses it, and the next touch on the field places it. A second tap on the card lets go of it.
 * - A finger can also drag a card to the field. It places the card where it is lifted.
 * - While one finger drags a card out of the hand, others choose and place nothing. A finger that has come down on
 *   another card meanwhile can drag that one afterwards.
 * - All touches beside the cards go to the scene, unless a button takes them.
 */
export class Touches {
  constructor(
    private readonly hud: CardScreen,
    private readonly choice: Choice,
  ) {}

  listen(): void {
    const { node } = this.hud;
    node.takesQuickTaps = true;
    node.on('touch-start', this.onBattleTouchStart, this);
    node.on('touch-move', this.onBattleTouchMove, this);
    node.on('touch-end', this.onBattleTouchEnd, this);
    node.on('touch-cancel', this.onCancel, this);
  }

  private onBattleTouchStart(event: NodeTouchEvent): void {
    const { choice, hud } = this;
    const { target, touch } = event;
    const cell = target.getComponent(CardGrid);
    if (hud.takesTouch(target)) return;
    if (choice.isKeptFrom(touch)) {
      choice.finger.comeEarly(touch, cell?.getBattleCardData()?.uniqueId);
      this.pickUpAt(touch);
    } else if (cell) {
      if (this.checkPlayable(cell)) choice.take(cell, touch);
      else choice.finger.comeEarly(touch, cell.getBattleCardData()?.uniqueId);
    } else {
      // Beside the field, a palm may rest and roll.
      if (hud.battleBaseScene.isOnField(touch)) choice.finger.comeDown(touch, 'field');
      EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_START_EVENT, event);
    }
  }

  /** Whether the player can choose the card in that cell now. If all its uses are spent, he is told so. */
  private checkPlayable(cell: CardGrid): boolean {
    const { handCells, isPlaying, mapInfo } = this.hud;
    if (!isPlaying || !cardIn(cell) || !handCells.includes(cell)) return false;
    const isSpent = mapInfo.mapType === MAP_TYPE.CHALLENGE && cell.getSurplusCount() <= 0;
    if (isSpent) slideTips.addTips(analysesConfig.getLabelById(`battle_code_${BATTLE_CODE.CARD_CD_NOT_ENOUGH}`));
    return !isSpent && cell.isCanUseCard();
  }

  /** While a card is chosen, only the finger that has it shows how far the card would reach. */
  private onBattleTouchMove(event: NodeTouchEvent): void {
    const { choice } = this;
    const { touch } = event;
    if (!this.hud.isPlaying) return;
    this.catchUp(event);
    if (choice.selectBattleCardData && !choice.finger.has(touch)) this.pickUpAt(touch);
    else {
      choice.drag(touch);
      EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_MOVE_EVENT, event);
    }
  }

  /** A finger that came down on a card too early can still drag it, unless the player has chosen another one. */
  private catchUp({ target, touch }: NodeTouchEvent): void {
    const { choice } = this;
    const cell = target.getComponent(CardGrid);
    if (choice.selectBattleCardData || !choice.finger.catchesUp(touch, cell?.getBattleCardData()?.uniqueId)) return;
    // `checkPlayable` alone would tell the player at each move that a card is spent.
    if (cell?.isCanUseCard() && this.checkPlayable(cell)) choice.take(cell, touch);
  }

  /**
   * The end of a drag places the card. After a tap it stays chosen for the next touch on the field, and so it does after
   * a drag that began there: its end is one more touch.
   */
  private onBattleTouchEnd(event: NodeTouchEvent): void {
    const { choice } = this;
    const { touch } = event;
    if (!choice.isDraggedBy(touch)) {
      choice.endTap(touch);
      return;
    }
    const { BATTLE_TOUCH_END_EVENT, BATTLE_TOUCH_START_EVENT } = BATTLE_EVENT;
    this.endDrag(touch);
    if (this.isOverBattle(touch))
      EventListener.emit(choice.finger.isFromHand ? BATTLE_TOUCH_END_EVENT : BATTLE_TOUCH_START_EVENT, event);
  }

  /** The card stays chosen, but the screen shows no longer where it would go. */
  private endDrag(touch: TouchPoint): void {
    this.choice.hideFigure(touch);
    this.hud.battleBaseScene.hideReach();
  }

  /** False where a window lies over the battle: it may have opened under the finger. */
  private isOverBattle(touch: TouchPoint): boolean {
    const under = input.hit(touch);
    return under !== null && this.hud.node.isAncestorOf(under);
  }

  /**
   * Also called for a drag to the field, since a touch that ends outside of the cell where it began counts as
   * cancelled. The drag places its card, unless the system has interrupted the touch, or this is the player's very
   * first battle, which teaches tapping. The card then stays chosen.
   */
  private onCancel(event: NodeTouchEvent): void {
    const { choice, hud } = this;
    const { touch } = event;
    if (touch.isLost || (isVeryFirstBattle(hud.mapInfo) && choice.isDraggedBy(touch))) this.endDrag(touch);
    else this.onBattleTouchEnd(event);
  }

  /** The mouse pointer picks up what it passes over, unless a window lies over the battle there. */
  onBattleMouseMove({ touch }: ScreenTouchEvent): void {
    if (this.hud.isPlaying && this.isOverBattle(touch)) this.pickUpAt(touch);
  }

  private pickUpAt(touch: TouchPoint): void {
    const { node } = this.hud;
    const from = node.toLocal({ x: touch.fromX, y: touch.fromY });
    for (const at of swept(from, node.toLocal(touch))) EventListener.emit(BATTLE_EVENT.BATTLE_MOUSE_MOVE_EVENT, at);
  }
}
