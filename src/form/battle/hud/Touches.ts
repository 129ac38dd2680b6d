import { analysesConfig } from '../../../config/analysesConfig';
import { EventListener } from '../../../core/EventListener';
import { BATTLE_CODE, MAP_TYPE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { input, type NodeTouchEvent, type ScreenTouchEvent, type TouchPoint } from '../../../engine';
import { CardGrid } from '../../base/CardGrid';
import { slideTips } from '../../tips/slideTips';
import type { BattleForm } from '../BattleForm';
import { cardIn } from './Slots';

/** Gets every touch that no button takes. Touches on cards choose and drag them, all others go to the scene. */
export class Touches {
  constructor(private readonly hud: BattleForm) {}

  listen(): void {
    const { node } = this.hud;
    node.on('touch-start', this.onBattleTouchStart, this);
    node.on('touch-move', this.onBattleTouchMove, this);
    node.on('touch-end', this.onBattleTouchEnd, this);
    node.on('touch-cancel', this.onCancel, this);
  }

  private onBattleTouchStart(event: NodeTouchEvent): void {
    const { battlePlayerNode, battleResult, choice, isPlaying } = this.hud;
    const { target, touch } = event;
    const cell = target.getComponent(CardGrid);
    if (battleResult.answerTouch()) return;
    if (choice.isKeptFrom(touch)) this.pickUpAt(touch);
    else if (cell) {
      choice.finger.comeDown(touch, true);
      if (isPlaying) this.onTouchStartCardGrid(cell);
      choice.addSelectEntityView(touch);
    } else if (target !== battlePlayerNode) {
      choice.finger.comeDown(touch, false);
      EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_START_EVENT, event);
    }
  }

  private onTouchStartCardGrid(cell: CardGrid): void {
    const { choice, mapInfo, slots } = this.hud;
    if (!cardIn(cell) || !slots.arrBattleMenuCardGridList.includes(cell)) return;
    if (mapInfo.mapType === MAP_TYPE.CHALLENGE && cell.getSurplusCount() <= 0)
      slideTips.addTips(analysesConfig.getLabelById(`battle_code_${BATTLE_CODE.CARD_CD_NOT_ENOUGH}`));
    else if (cell.isCanUseCard()) choice.toggle(cell);
  }

  private onBattleTouchMove(event: NodeTouchEvent): void {
    const { choice, isPlaying } = this.hud;
    if (!isPlaying) return;
    if (choice.isKeptFrom(event.touch)) this.pickUpAt(event.touch);
    else {
      choice.drag(event.touch);
      EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_MOVE_EVENT, event);
    }
  }

  /** The end of a drag places its card. After a tap the card stays chosen for the next touch on the field. */
  private onBattleTouchEnd(event: NodeTouchEvent): void {
    if (this.hud.choice.isDraggedBy(event.touch)) EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_END_EVENT, event);
  }

  /**
   * Also called for a drag to the field, since a touch that ends outside of the cell where it began counts as
   * cancelled. The drag places its card, unless the system has interrupted the touch, or this is the player's very
   * first battle, which teaches tapping. The card then stays chosen.
   */
  private onCancel(event: NodeTouchEvent): void {
    const { choice, guide } = this.hud;
    if (guide.isVeryFirst || event.touch.isLost) choice.hideFigure(event.touch);
    else this.onBattleTouchEnd(event);
  }

  /** The mouse pointer picks up what it passes over, unless a window lies over the battle there. */
  onBattleMouseMove({ touch }: ScreenTouchEvent): void {
    const { isPlaying, node } = this.hud;
    const under = input.hit(touch);
    if (under && node.isAncestorOf(under) && isPlaying) this.pickUpAt(touch);
  }

  private pickUpAt(touch: TouchPoint): void {
    EventListener.emit(BATTLE_EVENT.BATTLE_MOUSE_MOVE_EVENT, this.hud.node.toLocal(touch));
  }
}
