/** What the player acts with during a battle: the cards in the slots, the avatar's cell and the gems. */
import { binder, hide, setShown } from '../../../components/base';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesPropConfig } from '../../../config/analysesPropConfig';
import { EventListener } from '../../../core/EventListener';
import { MathUtil } from '../../../core/mathUtil';
import { roleServerData } from '../../../data/roleServerData';
import { type BATTLE_STATE, MAP_TYPE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { CLIENT_MESSAGE_FORM_TYPE, FORM_EVENT, SELECT_STATUS } from '../../../define/constant';
import type { BattleCardData, CardData } from '../../../protocols/records';
import type { BattleCardMenuModel } from '../../../scene/battle/model/BattleCardMenuModel';
import type { BattleGemModel } from '../../../scene/battle/model/BattleGemModel';
import { clearSelection } from '../../../scene/battle/scenes/battleInput';
import type { CardGrid } from '../../base/CardGrid';
import { slideTips } from '../../tips/slideTips';
import type { BattleForm } from '../BattleForm';
import { BattleGemGrid } from '../BattleGemGrid';
import { BattlePlayerGrid } from '../BattlePlayerGrid';
import { isDroppedCard } from './deckRules';
import { cardIn, putInSlot, showSlots } from './slots';

/** HUD frames that the avatar rests after a move. */
const MOVE_COOLING = 475;

const cellOf = (form: BattleForm, uniqueId: string): CardGrid | undefined =>
  form.arrBattleMenuCardGridList.find((cell) => cardIn(cell)?.uniqueId === uniqueId);

// ---------------------------------------------------------------- cards

export function initBattleCardMenuGrid(form: BattleForm, models: readonly BattleCardMenuModel[]): void {
  for (const cell of form.arrBattleMenuCardGridList) {
    const card = cardIn(cell);
    const model = card && models.find(({ battleCardData }) => battleCardData.modelID === MathUtil.dec2hex(card.cardId));
    if (model) cell.setBattleCardMenuModel(model);
  }
  form.battlePlayerGrid.setBattleCardData(0, form.battleState);
}

/** From the start on only the slots with cards are seen. */
export function updateStartBattleCardGrid(form: BattleForm): void {
  form.arrBattleMenuCardGridList.forEach((cell, index) => {
    if (cardIn(cell)) cell.updateBattleStateData(form.battleState);
    else putInSlot(form, index, null);
  });
  showSlots(form, 0);
}

export function updateCardMenuBattleState(form: BattleForm, state: BATTLE_STATE): void {
  form.battleState = state;
  for (const cell of form.arrBattleMenuCardGridList) if (cardIn(cell)) cell.updateBattleStateData(state);
}

export function updateBattleCardFrame(form: BattleForm): void {
  for (const cell of form.arrBattleMenuCardGridList) if (cardIn(cell)) cell.updateBattleGridFrame();
  form.battlePlayerGrid.updateBattleGridFrame();
}

/** A card of the hand was placed, or one of its copies has left the field. */
export function updateMenuCardStatus(form: BattleForm, card: BattleCardData, _onMap: number, isPlaced: boolean): void {
  // A copy that is eaten meanwhile must not take the card out of the player's fingers.
  if (!isPlaced) return;
  if (form.selectBattleCardData?.uniqueId === card.uniqueId) form.selectBattleCardData = null;
  if (!form.selectBattleCardData) resetMenuSelectCardStatus(form);
}

export function resetMenuSelectCardStatus(form: BattleForm): void {
  form.selectBattleCardData = null;
  hide(form.battleEntityView);
  for (const cell of form.arrBattleMenuCardGridList) cell.resetItemStatus(SELECT_STATUS.UNSELECT);
}

/** On maps that count the uses of each card. */
export function battlePutOnCardEvent(form: BattleForm, card: BattleCardData): void {
  resetMenuSelectCardStatus(form);
  cellOf(form, card.uniqueId)?.updateSurplusCount();
}

/** The hand becomes the deck again, without the cards that were picked up and without traces of the battle. */
export function resetMenuCardStatus(form: BattleForm): void {
  form.arrBattleMenuCardGridList.forEach((cell, index) => {
    const card = cardIn(cell);
    if (card) putInSlot(form, index, isDroppedCard(card) ? null : card);
  });
  showSlots(form, form.battleGridCount);
  form.battlePlayerGrid.setBattleCardData(0, form.battleState);
  clearSelection();
}

// ---------------------------------------------------------------- cards that mice drop

export function addBattleDropCard(form: BattleForm, model: BattleCardMenuModel, card: CardData): void {
  const { cardId, star } = model.battleCardData;
  const info = analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(cardId));
  if (info) {
    const text = `获取一张${star}星级${info.modelName},${info.modelDesc}, (限本局使用)`;
    EventListener.emit(FORM_EVENT.CLIENT_MESSAGE_INFO, CLIENT_MESSAGE_FORM_TYPE.DROP_BATTLE_CARD, text);
  }
  const index = form.arrBattleMenuCardGridList.findIndex((cell) => !cardIn(cell));
  if (index < 0) return;
  putInSlot(form, index, card);
  model.dropCardType = 1;
  form.arrBattleMenuCardGridList[index]!.setBattleCardMenuModel(model);
  showSlots(form, 0);
}

/** One more use of a card in the hand. */
export function addBattleDropCardType(form: BattleForm, card: CardData): void {
  cellOf(form, card.uniqueId)?.updateSurplusCount();
}

/** The card of the same kind that the hand holds already. */
export function checkBattleDropCardData(form: BattleForm, dropped: CardData): CardData | null {
  return form.arrBattleMenuCardGridList.map(cardIn).find((card) => String(card?.cardId) === dropped.uniqueId) ?? null;
}

// ---------------------------------------------------------------- the avatar and its gems

export function initBattlePlayerGrid(form: BattleForm): void {
  form.battlePlayerGrid = form.battlePlayerNode.getComponent(BattlePlayerGrid)!;
  binder.bindComponent(form.battlePlayerGrid);
  // What he wears is known only once the town has told it.
  const role = roleServerData.getRoleData();
  const plain = role && { name: role.roleName, sirdarId: role.sirdarId, equipIds: [] };
  form.battlePlayerGrid.updateItem(roleServerData.getRoomRoleData() ?? plain);
  if (form.mapInfo.mapType === MAP_TYPE.FUSION) form.battlePlayerGrid.stayAway();
}

export function updateBattlePlayerGridTime(form: BattleForm): void {
  form.battlePlayerGrid.setBattleCardData(MOVE_COOLING, form.battleState);
}

export function resetBattlePlayerGrid(form: BattleForm): void {
  form.battlePlayerGrid.updateItemStatus(SELECT_STATUS.UNSELECT);
}

export function initBattleGemGrid(form: BattleForm, gems: readonly BattleGemModel[]): void {
  setShown(gems.length > 0, form.battleGemGroupNode);
  form.battleGemGroupNode.children.forEach((slot, index) => {
    const gem = gems[index];
    setShown(!!gem, slot);
    if (!gem) return;
    form.arrBattleGemGridList[index] ??= wireGemGrid(slot.findComponent(BattleGemGrid)!);
    form.arrBattleGemGridList[index].updateGemGrid(gem);
  });
}

function wireGemGrid(cell: BattleGemGrid): BattleGemGrid {
  binder.bindComponent(cell);
  cell.addCallBack((gem) => {
    const name = analysesPropConfig.getPropInfoByID(gem.gemID)?.propName;
    if (name) slideTips.addTips(name);
    EventListener.emit(BATTLE_EVENT.CLICK_GEM_GRID, gem);
  });
  return cell;
}
