/** Choosing the deck: the card bag, and the slots that it fills. */
import { hide, setShown, show } from '../../../components/base';
import { analysesConfig } from '../../../config/analysesConfig';
import { AudioMgr } from '../../../core/AudioMgr';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { isDueBack } from '../../../core/timeUtil';
import { cardServerData } from '../../../data/cardServerData';
import { AUDIO_FILE_PATH, MAP_TYPE } from '../../../define';
import { SELECT_STATUS } from '../../../define/constant';
import { isValid, tween } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { BattleCardInfo, CardData } from '../../../protocols/records';
import { CARD_SELECT_STATUS_TYPE, CardGrid } from '../../base/CardGrid';
import { cardCapacity } from '../../base/cardChoices';
import { lockedSlot, padList } from '../../base/items';
import { fetchFor } from '../../tips/fetchFor';
import { slideTips } from '../../tips/slideTips';
import type { BattleForm } from '../BattleForm';
import {
  BAG_COLUMNS,
  bagContents,
  fixedDeckOf,
  getBattleCardList,
  hasCardBag,
  isDroppedCard,
  lastDeck,
  slotCountOf,
} from './deckRules';
import { asCardRecord, cardIn, newCardCell, putInSlot, showSlots } from './slots';

const FLIGHT_SECONDS = 0.2;
/** Of a card that may be placed as often as the fire allows. */
const UNCOUNTED = -1;

// ---------------------------------------------------------------- the deck, for others

/** The player's own cards in the slots. */
export function getBattleMenuCardDataList(form: BattleForm): CardData[] {
  return form.arrBattleMenuCardGridList.flatMap((cell) => cardIn(cell) ?? []).filter((card) => !isDroppedCard(card));
}

/** The deck as the server wants it. */
export function getBattleCardInfoList(form: BattleForm): BattleCardInfo[] {
  const counted = form.mapInfo.mapType === MAP_TYPE.CHALLENGE ? cardServerData.getBattleSelectCardDataList() : [];
  return getBattleMenuCardDataList(form).map(({ uniqueId, cardId, level }) => {
    const cardCount = counted.find((entry) => entry.uniqueId === uniqueId)?.cardCount ?? UNCOUNTED;
    return { uniqueId, cardId, star: level, cardCount };
  });
}

/** Opens or closes the bag. Maps without one have a start button of their own instead. */
export function battleCardBagAction(form: BattleForm, isOpen: boolean): void {
  if (hasCardBag(form.mapInfo)) {
    setShown(isOpen, form.battleCardBagNode);
    // The bag takes its own way out with it, and there is no pause screen before the start.
    if (form.teamId === 0) setShown(!isOpen, form.leaveBattleBtn);
    if (isOpen) hide(form.beginBattleBtn);
  } else if (isOpen) {
    show(form.beginBattleBtn, form.leaveBattleBtn);
    // Until the start, when it tells of drops, this button would open nothing.
    hide(form.battleBagBtn);
  }
}

/** Whoever closes the bag to look at the field still sees how to begin. */
export function closeCardBag(form: BattleForm): void {
  battleCardBagAction(form, false);
  show(form.beginBattleBtn);
}

// ---------------------------------------------------------------- filling

export async function initDeck(form: BattleForm): Promise<void> {
  const { mapInfo } = form;
  initMenuCardGrid(form);
  if (hasCardBag(mapInfo)) fillCardBag(form);
  await initMenuCardData(form);
  // Its scene starts a four-player pass by itself, but for the one that an editor tries out alone.
  if (mapInfo.mapType !== MAP_TYPE.FOUR_PASS || form.teamId === 0) battleCardBagAction(form, true);
}

function initMenuCardGrid(form: BattleForm): void {
  for (const slot of form.battleCardMenuNode.children) {
    const cell = newCardCell();
    cell.addGridEvent(() => onClickCardMenuGridEvent(form, cell));
    hide(cell);
    slot.addChild(cell.node);
    form.arrBattleMenuCardGridList.push(cell);
  }
}

function fillCardBag(form: BattleForm): void {
  const capacity = cardCapacity();
  if (capacity === undefined) return;
  const { listed, cells, locked, eager } = bagContents(getBattleCardList(), capacity);
  const entries = [...padList(listed, cells), ...Array.from({ length: locked }, lockedSlot)];
  form.cardBagScrollViewList.init(newCardCell().node, {
    updateInterval: 0.1,
    rowCount: entries.length,
    colCount: BAG_COLUMNS,
    itemSpaceY: 2,
    itemSpaceX: 5,
    delayItemCount: eager,
    itemClassName: 'CardGrid',
    itemDesc: CARD_SELECT_STATUS_TYPE.BATTLE_SELECT_TYPE,
    callBack: (cell: CardGrid) => onClickCardBagGridEvent(form, cell),
  });
  form.cardBagScrollViewList.updateListData(entries);
}

/** They lead the bag's entries, so their places here are their places there. */
const cardsInBag = (form: BattleForm): CardData[] =>
  (form.cardBagScrollViewList.arrItemGridDatas as Partial<CardData>[]).filter(
    (entry): entry is CardData => entry.cardId !== undefined,
  );

/** The deck that the battle is offered with. */
async function initMenuCardData(form: BattleForm): Promise<void> {
  const { mapInfo } = form;
  const fixedDeck = fixedDeckOf(mapInfo);
  if (fixedDeck) return updateMenuCardData(form, fixedDeck);
  const savedIds = await fetchFor(form, () => logicClient.ApiGetBattleRecordCardUniqueIdList(), 'deck');
  if (isValid(form)) updateMenuCardData(form, lastDeck(cardsInBag(form), savedIds ?? [], mapInfo));
}

/** Until the start: a slot that was bought opens, and the deck stays as it was laid, but for loans that are over. */
export function drawSlots(form: BattleForm): void {
  if (form.hasStarted) return;
  updateMenuCardData(
    form,
    getBattleMenuCardDataList(form).filter((card) => !isDueBack(card, systemTimeMgr.systemTime)),
  );
}

function updateMenuCardData(form: BattleForm, deck: readonly CardData[]): void {
  form.battleGridCount = slotCountOf(form.mapInfo, form.battleGridCount);
  for (const index of form.arrBattleMenuCardGridList.keys()) putInSlot(form, index, deck[index] ?? null);
  showSlots(form, form.battleGridCount);
  updateCardBagSelectCardStatus(form);
}

function updateCardBagSelectCardStatus(form: BattleForm): void {
  const list = form.cardBagScrollViewList;
  const chosen = new Set(getBattleMenuCardDataList(form).map(({ uniqueId }) => uniqueId));
  cardsInBag(form).forEach(({ uniqueId }, index) => {
    list.distSelectItemIdx[index] = chosen.has(uniqueId) ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT;
  });
  list.refreshMultipleGridStatus();
}

// ---------------------------------------------------------------- taps

function onClickCardBagGridEvent(form: BattleForm, cell: CardGrid): void {
  AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
  const card = cardIn(cell);
  if (!card || form.hasStarted || form.selectCardGridNode) return;
  const deck = getBattleMenuCardDataList(form);
  if (deck.some(({ uniqueId }) => uniqueId === card.uniqueId)) takeOut(form, card);
  else if (deck.length >= form.battleGridCount) slideTips.addTips(analysesConfig.getLabelById('battle_grid_full'));
  else {
    // Only its picture flies: a start meanwhile has the card already.
    updateMenuCardData(form, [...deck, card]);
    const slotCell = form.arrBattleMenuCardGridList[deck.length];
    if (slotCell) flyToSlot(form, card, cell, slotCell);
  }
}

function flyToSlot(form: BattleForm, card: CardData, from: CardGrid, to: CardGrid): void {
  const copy = CardGrid.create(form.node);
  copy.updateItem(asCardRecord(card));
  copy.addGridEvent(() => {});
  copy.node.worldPosition = from.node.worldPosition;
  form.selectCardGridNode = copy.node;
  to.node.opacity = 0;
  const land = () => {
    form.selectCardGridNode = null;
    to.node.opacity = 255;
    copy.node.destroy();
  };
  tween(copy.node).to(FLIGHT_SECONDS, form.node.toLocal(to.node.worldPosition), 'sineOut').call(land).start();
}

function onClickCardMenuGridEvent(form: BattleForm, cell: CardGrid): void {
  AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
  if (form.hasStarted) return;
  const card = cardIn(cell);
  if (card && hasCardBag(form.mapInfo)) takeOut(form, card);
}

/** The cards behind it move up. */
function takeOut(form: BattleForm, card: CardData): void {
  updateMenuCardData(
    form,
    getBattleMenuCardDataList(form).filter(({ uniqueId }) => uniqueId !== card.uniqueId),
  );
}
