import { hide, show } from '../../../components/base';
import { ScrollList } from '../../../components/list';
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
import { asCardRecord, cardIn, newCardCell } from './Slots';

const FLIGHT_SECONDS = 0.2;
/** The server's count for a card that may be placed as often as the fire allows. */
const UNCOUNTED = -1;

/** The cards that the player takes into the battle, and the card bag from which he chooses them. */
export class Deck {
  /** How many slots the player may fill. */
  private slotCount = 10;
  /** While the picture of a card flies from the bag to its slot. */
  private isCardFlying = false;

  constructor(private readonly hud: BattleForm) {}

  private get bag(): ScrollList {
    return this.hud.cardBagScrollViewNode.getComponent(ScrollList)!;
  }

  /** The player's own cards in the slots, without those that he has found during the battle. */
  get cards(): CardData[] {
    return this.hud.slots.cells.flatMap((cell) => cardIn(cell) ?? []).filter((card) => !isDroppedCard(card));
  }

  /** The deck as the server wants it. */
  getCardInfoList(): BattleCardInfo[] {
    const isCounted = this.hud.mapInfo.mapType === MAP_TYPE.CHALLENGE;
    const counted = isCounted ? cardServerData.getBattleSelectCardDataList() : [];
    return this.cards.map(({ uniqueId, cardId, level }) => {
      const cardCount = counted.find((entry) => entry.uniqueId === uniqueId)?.cardCount ?? UNCOUNTED;
      return { uniqueId, cardId, star: level, cardCount };
    });
  }

  /** Fills the slots with the deck that is proposed for this map, and opens the bag. */
  async open(): Promise<void> {
    const { mapInfo, slots, teamId } = this.hud;
    slots.addCells((cell) => this.onTapSlot(cell));
    if (hasCardBag(mapInfo)) this.fillBag();
    await this.layFirstDeck();
    // A four-player pass is started by its scene, unless an editor tries it out alone.
    if (mapInfo.mapType !== MAP_TYPE.FOUR_PASS || teamId === 0) this.openBag();
  }

  /** Before the start: shows a slot that was bought meanwhile, and takes out lent cards that are due back. */
  refresh(): void {
    if (this.hud.battleStart.isChoosing)
      this.lay(this.cards.filter((card) => !isDueBack(card, systemTimeMgr.systemTime)));
  }

  /** When the battle begins again, the slots lose the cards that were found, and all marks of the last try. */
  restore(): void {
    const { slots } = this.hud;
    slots.cells.forEach((cell, index) => {
      const card = cardIn(cell);
      if (card) slots.put(index, isDroppedCard(card) ? null : card);
    });
    slots.show(this.slotCount);
  }

  // ---------------------------------------------------------------- the bag

  /** Maps without a bag have a start button of their own instead. */
  openBag(): void {
    const { hud } = this;
    if (hasCardBag(hud.mapInfo)) {
      show(hud.battleCardBagNode);
      hide(hud.beginBattleBtn);
      // The bag has a button of its own for leaving.
      if (hud.teamId === 0) hide(hud.leaveBattleBtn);
    } else {
      show(hud.beginBattleBtn, hud.leaveBattleBtn);
      // This button would open nothing before the start. During the battle it lists what was found.
      hide(hud.battleBagBtn);
    }
  }

  closeBag(): void {
    const { hud } = this;
    if (!hasCardBag(hud.mapInfo)) return;
    hide(hud.battleCardBagNode);
    // Its button for leaving is hidden together with the bag.
    if (hud.teamId === 0) show(hud.leaveBattleBtn);
  }

  /** A player who closes the bag to look at the field still gets a button for the start. */
  lookAtField(): void {
    this.closeBag();
    show(this.hud.beginBattleBtn);
  }

  private fillBag(): void {
    const capacity = cardCapacity();
    if (capacity === undefined) return;
    const { listed, cells, locked, eager } = bagContents(getBattleCardList(), capacity);
    const entries = [...padList(listed, cells), ...Array.from({ length: locked }, lockedSlot)];
    this.bag.init(newCardCell().node, {
      updateInterval: 0.1,
      rowCount: entries.length,
      colCount: BAG_COLUMNS,
      itemSpaceY: 2,
      itemSpaceX: 5,
      delayItemCount: eager,
      itemClassName: 'CardGrid',
      itemDesc: CARD_SELECT_STATUS_TYPE.BATTLE_SELECT_TYPE,
      callBack: (cell: CardGrid) => this.onTapBag(cell),
    });
    this.bag.updateListData(entries);
  }

  /** The cards are the first entries of the bag, so a card has the same index here as there. */
  private get cardsInBag(): CardData[] {
    const entries = this.bag.arrItemGridDatas as Partial<CardData>[];
    return entries.filter((entry): entry is CardData => entry.cardId !== undefined);
  }

  private markBag(): void {
    const { bag } = this;
    const chosen = new Set(this.cards.map(({ uniqueId }) => uniqueId));
    this.cardsInBag.forEach(({ uniqueId }, index) => {
      bag.distSelectItemIdx[index] = chosen.has(uniqueId) ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT;
    });
    bag.refreshMultipleGridStatus();
  }

  // ---------------------------------------------------------------- the slots

  private async layFirstDeck(): Promise<void> {
    const { hud } = this;
    const fixedDeck = fixedDeckOf(hud.mapInfo);
    if (fixedDeck) return this.lay(fixedDeck);
    const savedIds = await fetchFor(hud, () => logicClient.ApiGetBattleRecordCardUniqueIdList(), 'deck');
    if (isValid(hud)) this.lay(lastDeck(this.cardsInBag, savedIds ?? [], hud.mapInfo));
  }

  private lay(deck: readonly CardData[]): void {
    const { mapInfo, slots } = this.hud;
    this.slotCount = slotCountOf(mapInfo, this.slotCount);
    for (const index of slots.cells.keys()) slots.put(index, deck[index] ?? null);
    slots.show(this.slotCount);
    this.markBag();
  }

  /** The cards behind the one that is taken out move up. */
  private takeOut(card: CardData): void {
    this.lay(this.cards.filter(({ uniqueId }) => uniqueId !== card.uniqueId));
  }

  // ---------------------------------------------------------------- taps

  private onTapBag(cell: CardGrid): void {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    const { battleStart, slots } = this.hud;
    const card = cardIn(cell);
    if (!card || !battleStart.isChoosing || this.isCardFlying) return;
    const deck = this.cards;
    if (deck.some(({ uniqueId }) => uniqueId === card.uniqueId)) this.takeOut(card);
    else if (deck.length >= this.slotCount) slideTips.addTips(analysesConfig.getLabelById('battle_grid_full'));
    else {
      // The card is in the deck before its picture arrives, in case the player starts meanwhile.
      this.lay([...deck, card]);
      const slotCell = slots.cells[deck.length];
      if (slotCell) this.flyToSlot(card, cell, slotCell);
    }
  }

  private flyToSlot(card: CardData, from: CardGrid, to: CardGrid): void {
    const { node } = this.hud;
    const copy = CardGrid.create(node);
    copy.updateItem(asCardRecord(card));
    copy.addGridEvent(() => {});
    copy.node.worldPosition = from.node.worldPosition;
    this.isCardFlying = true;
    to.node.opacity = 0;
    const land = () => {
      this.isCardFlying = false;
      to.node.opacity = 255;
      copy.node.destroy();
    };
    tween(copy.node).to(FLIGHT_SECONDS, node.toLocal(to.node.worldPosition), 'sineOut').call(land).start();
  }

  private onTapSlot(cell: CardGrid): void {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    const { battleStart, mapInfo } = this.hud;
    const card = cardIn(cell);
    if (card && battleStart.isChoosing && hasCardBag(mapInfo)) this.takeOut(card);
  }
}
