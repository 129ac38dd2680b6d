/** Every touch that no button keeps comes here first. Those on cards choose and drag; the others are the scene's. */
import { hide, show } from '../../../components/base';
import { analysesConfig } from '../../../config/analysesConfig';
import { EventListener } from '../../../core/EventListener';
import { BATTLE_CODE, MAP_TYPE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { BATTLE_CLICK_SELECT_TYPE, SELECT_STATUS } from '../../../define/constant';
import { input, type NodeTouchEvent, type Point, type ScreenTouchEvent, type TouchPoint } from '../../../engine';
import { BattleEntityView, previewEntity } from '../../../scene/battle/view';
import { CardGrid } from '../../base/CardGrid';
import { slideTips } from '../../tips/slideTips';
import type { BattleForm } from '../BattleForm';
import { isPlaying } from './controls';
import { guideAfterChoosingCard } from './guideHooks';
import { resetMenuSelectCardStatus } from './hand';
import { offerToSendAgain, showResultAgain } from './result';
import { cardIn } from './slots';

export function onBattleTouchStart(form: BattleForm, event: NodeTouchEvent): void {
  const { target, touch } = event;
  const cell = target.getComponent(CardGrid);
  if (form.unsentResult) offerToSendAgain(form, form.unsentResult);
  else if (form.battleGameResultData) showResultAgain(form);
  else if (isBesideDrag(form, touch)) pickUpAt(form, touch);
  else if (cell) {
    form.cardFinger.comeDown(touch, true);
    if (isPlaying(form)) onTouchStartCardGrid(form, cell);
    addSelectEntityView(form, form.node.toLocal(touch));
  } else if (target !== form.battlePlayerNode) {
    form.cardFinger.comeDown(touch, false);
    EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_START_EVENT, event);
  }
}

export function onBattleTouchMove(form: BattleForm, event: NodeTouchEvent): void {
  if (!isPlaying(form)) return;
  const { battleEntityView, cardFinger } = form;
  const { touch } = event;
  if (isBesideDrag(form, touch)) {
    pickUpAt(form, touch);
    return;
  }
  if (form.selectBattleCardData && cardFinger.move(touch)) {
    if (battleEntityView) battleEntityView.node.position = form.node.toLocal(touch);
    show(battleEntityView);
  }
  EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_MOVE_EVENT, event);
}

/** The end of a drag places its card. After a tap the card stays chosen for the next touch on the field. */
export function onBattleTouchEnd(form: BattleForm, event: NodeTouchEvent): void {
  const isDragged = form.moveBattleCardData && form.cardFinger.has(event.touch);
  if (isDragged && form.selectBattleCardData) EventListener.emit(BATTLE_EVENT.BATTLE_TOUCH_END_EVENT, event);
}

/**
 * A touch that is let go outside of its cell counts as cancelled, and so does every drag to the field. When the system
 * has taken the finger away, the card stays chosen.
 */
export function onBattleTouchCancel(form: BattleForm, event: NodeTouchEvent): void {
  if (form.takesDrags && !event.touch.isLost) onBattleTouchEnd(form, event);
  else if (form.cardFinger.has(event.touch)) hide(form.battleEntityView);
}

/** The pointer picks up what it passes over, but not through a window that lies over the battle. */
export function onBattleMouseMove(form: BattleForm, { touch }: ScreenTouchEvent): void {
  const under = input.hit(touch);
  if (under && form.node.isAncestorOf(under) && isPlaying(form)) pickUpAt(form, touch);
}

const isBesideDrag = (form: BattleForm, touch: TouchPoint) =>
  form.selectBattleCardData !== null && form.cardFinger.isKeptFrom(touch);

const pickUpAt = (form: BattleForm, point: Point) =>
  EventListener.emit(BATTLE_EVENT.BATTLE_MOUSE_MOVE_EVENT, form.node.toLocal(point));

/** Chooses the card, or lets go of it when it was chosen already. */
function onTouchStartCardGrid(form: BattleForm, cell: CardGrid): void {
  if (!cardIn(cell) || !form.arrBattleMenuCardGridList.includes(cell)) return;
  if (form.mapInfo.mapType === MAP_TYPE.CHALLENGE && cell.getSurplusCount() <= 0) {
    slideTips.addTips(analysesConfig.getLabelById(`battle_code_${BATTLE_CODE.CARD_CD_NOT_ENOUGH}`));
    return;
  }
  if (!cell.isCanUseCard()) return;
  const wasChosen = cell.selectStatus === SELECT_STATUS.SELECT;
  resetMenuSelectCardStatus(form);
  if (!wasChosen) {
    form.selectBattleCardData = structuredClone(cell.getBattleCardData() ?? null);
    cell.updateItemStatus(cell.itemData, SELECT_STATUS.SELECT);
    guideAfterChoosingCard(form);
  }
  const { CARD } = BATTLE_CLICK_SELECT_TYPE;
  EventListener.emit(BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT, CARD, SELECT_STATUS.SELECT, form.selectBattleCardData);
}

function addSelectEntityView(form: BattleForm, point: Point): void {
  const card = form.selectBattleCardData;
  hide(form.battleEntityView);
  if (!card) return;
  form.battleEntityView ??= BattleEntityView.create();
  form.node.addChild(form.battleEntityView.node);
  if (previewEntity(form.battleEntityView, card, point)) show(form.battleEntityView);
}
