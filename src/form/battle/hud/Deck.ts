import { playTap, setShown, show } from '../../../components/base';
import { ScrollList } from '../../../components/list';
import { analysesConfig } from '../../../config/analysesConfig';
import { MathUtil } from '../../../core/mathUtil';
import { battleServerData } from '../../../data/battleServerData';
import { cardServerData } from '../../../data/cardServerData';
import { lockedSlot, padList } from '../../../data/items';
import { MAP_TYPE } from '../../../define';
import { SELECT_STATUS } from '../../../define/client';
import { fetchIfPossible } from '../../../dialog/fetchFor';
import { slideTips } from '../../../dialog/slideTips';
import { isValid, type Node, tween } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { BattleCardInfo, CardData } from '../../../protocols/records';
import { buyBattleSlot } from '../../bag/buyCells';
import { autoOpenGift } from '../../bag/opening';
import { CARD_SELECT_STATUS_TYPE, CardGrid } from '../../base/CardGrid';
import { cardCapacity, familyOf } from '../../base/cardChoices';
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

const DEALT_WITHIN_SECONDS = 0.2;
/** The server's count for a card that may be placed as often as the fire allows. */
const UNCOUNTED = -1;

/** The cards that the player takes into the battle, and the card bag from which he chooses them. */
export class Deck {
  /** How many slots the player may fill. */
  private battleGridCount = 10;
  /** The player's cards when the bag was filled. */
  private known: CardData[] = [];
  /** The picture of a card that is flying from the bag to its slot. */
  private selectCardGridNode: Node | null = null;

  constructor(private readonly hud: BattleForm) {}

  private get cardBagScrollViewList(): ScrollList {
    return this.hud.cardBagScrollViewNode.getComponent(ScrollList)!;
  }

  /** The player's own cards in the slots, without those that he has found during the battle. */
  getBattleMenuCardDataList(): CardData[] {
    return this.hud.slots.arrBattleMenuCardGridList
      .flatMap((cell) => cardIn(cell) ?? [])
      .filter((card) => !isDroppedCard(card));
  }

  /** The deck as the server wants it. */
  getBattleCardInfoList(): BattleCardInfo[] {
    const isCounted = this.hud.mapInfo.mapType === MAP_TYPE.CHALLENGE;
    const counted = isCounted ? cardServerData.getBattleSelectCardDataList() : [];
    return this.getBattleMenuCardDataList().map(({ uniqueId, cardId, level }) => {
      const cardCount = counted.find((entry) => entry.uniqueId === uniqueId)?.cardCount ?? UNCOUNTED;
      return { uniqueId, cardId, star: level, cardCount };
    });
  }

  /** Fills the slots with the deck that is proposed for this map, and opens the bag. */
  async open(): Promise<void> {
    const { mapInfo, slots, teamId } = this.hud;
    slots.initMenuCardGrid((cell) => this.onClickCardMenuGridEvent(cell));
    if (hasCardBag(mapInfo)) this.fillBag();
    await this.initMenuCardData();
    // A four-player stage is started by its scene, unless an editor tries it out alone.
    if (mapInfo.mapType !== MAP_TYPE.FOUR_PASS || teamId === 0) this.battleCardBagAction(true);
  }

  /** While the player chooses, he may buy a slot or get cards. */
  refresh(): void {
    const { battleStart, mapInfo } = this.hud;
    if (!battleStart.isChoosing) return;
    const deck = this.getBattleMenuCardDataList();
    this.updateMenuCardData(hasCardBag(mapInfo) ? this.withNewCards(deck) : deck);
  }

  /**
   * Lists new cards in the bag. Those that the map recommends join the deck, and a better copy of a chosen card takes
   * its place.
   */
  private withNewCards(deck: CardData[]): CardData[] {
    const cards = getBattleCardList();
    const isIn = (list: readonly CardData[], { uniqueId }: CardData) => list.some((card) => card.uniqueId === uniqueId);
    if (cards.every((card) => isIn(this.known, card))) return deck;
    const offered = cards.filter((card) => isIn(deck, card) || !isIn(this.known, card));
    this.known = cards;
    this.cardBagScrollViewList.replaceListData(entriesOf(cards, cardCapacity()).entries);
    const copyOf = (card: CardData) => cards.find(({ cardId }) => familyOf(card).includes(MathUtil.dec2hex(cardId)));
    return lastDeck(
      offered,
      deck.flatMap((card) => copyOf(card)?.uniqueId ?? []),
      this.hud.mapInfo,
    );
  }

  /** When the battle begins again, the slots lose the cards that were found, and all marks of the last try. */
  resetMenuCardStatus(): void {
    this.updateMenuCardData(this.getBattleMenuCardDataList());
  }

  // ---------------------------------------------------------------- the bag

  /** Opens or closes the bag. Maps without a bag have a start button of their own instead. */
  battleCardBagAction(isOpen: boolean): void {
    const { hud } = this;
    if (hasCardBag(hud.mapInfo)) {
      // There may be a card in them that the player needs for this stage. Their list would hold up an automatic run.
      if (isOpen) void autoOpenGift(() => isValid(hud) && hud.battleStart.isChoosing && !battleServerData.autoRun);
      setShown(isOpen, hud.battleCardBagNode);
    } else if (isOpen) show(hud.beginBattleBtn, hud.leaveBattleBtn);
  }

  private fillBag(): void {
    this.known = getBattleCardList();
    const { entries, eager } = entriesOf(this.known, cardCapacity());
    this.cardBagScrollViewList.init(newCardCell().node, {
      updateInterval: 0.1,
      rowCount: entries.length,
      colCount: BAG_COLUMNS,
      itemSpaceY: 2,
      itemSpaceX: 5,
      delayItemCount: eager,
      itemClassName: 'CardGrid',
      itemDesc: CARD_SELECT_STATUS_TYPE.BATTLE_SELECT_TYPE,
      callBack: (cell: CardGrid) => this.onClickCardBagGridEvent(cell),
    });
    this.cardBagScrollViewList.updateListData(entries);
  }

  /** The cards are the first entries of the bag, so a card has the same index here as there. */
  private get cardsInBag(): CardData[] {
    const entries = this.cardBagScrollViewList.arrItemGridDatas as Partial<CardData>[];
    return entries.filter((entry): entry is CardData => entry.cardId !== undefined);
  }

  private updateCardBagSelectCardStatus(): void {
    const { cardBagScrollViewList: bag } = this;
    const chosen = new Set(this.getBattleMenuCardDataList().map(({ uniqueId }) => uniqueId));
    this.cardsInBag.forEach(({ uniqueId }, index) => {
      bag.distSelectItemIdx[index] = chosen.has(uniqueId) ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT;
    });
    bag.refreshMultipleGridStatus();
  }

  // ---------------------------------------------------------------- the slots

  /** Fills the slots with the deck that is proposed for this map. */
  private async initMenuCardData(): Promise<void> {
    const { hud } = this;
    const fixedDeck = fixedDeckOf(hud.mapInfo);
    if (fixedDeck) return this.updateMenuCardData(fixedDeck);
    const savedIds = await fetchIfPossible(hud, () => logicClient.ApiGetBattleRecordCardUniqueIdList(), 'deck');
    if (!isValid(hud)) return;
    this.updateMenuCardData(lastDeck(this.cardsInBag, savedIds ?? [], hud.mapInfo));
  }

  /** Puts this deck into the slots, and marks its cards in the bag. */
  private updateMenuCardData(deck: readonly CardData[]): void {
    const { mapInfo, slots } = this.hud;
    this.battleGridCount = slotCountOf(mapInfo);
    for (const index of slots.arrBattleMenuCardGridList.keys()) slots.put(index, deck[index] ?? null);
    if (mapInfo.mapType === MAP_TYPE.GUILD_EXPEDITION) slots.lock(Math.max(this.battleGridCount, deck.length));
    slots.show(this.battleGridCount);
    this.updateCardBagSelectCardStatus();
  }

  /** The cards behind the one that is taken out move up. */
  private takeOut(card: CardData): void {
    this.updateMenuCardData(this.getBattleMenuCardDataList().filter(({ uniqueId }) => uniqueId !== card.uniqueId));
  }

  // ---------------------------------------------------------------- taps

  private onClickCardBagGridEvent(cell: CardGrid): void {
    playTap();
    const { battleStart, slots } = this.hud;
    const card = cardIn(cell);
    if (!card || !battleStart.isChoosing || this.selectCardGridNode) return;
    const deck = this.getBattleMenuCardDataList();
    if (deck.some(({ uniqueId }) => uniqueId === card.uniqueId)) this.takeOut(card);
    else if (deck.length >= this.battleGridCount) slideTips.addTips(analysesConfig.getLabelById('battle_grid_full'));
    else {
      // The card is in the deck before its picture arrives, in case the player starts meanwhile.
      this.updateMenuCardData([...deck, card]);
      const slotCell = slots.arrBattleMenuCardGridList[deck.length];
      if (slotCell) this.flyToSlot(card, cell, slotCell);
    }
  }

  private flyToSlot(card: CardData, from: CardGrid, to: CardGrid): void {
    const { node } = this.hud;
    const copy = CardGrid.create(node);
    copy.updateItem(asCardRecord(card));
    copy.addGridEvent(() => {});
    copy.node.worldPosition = from.node.worldPosition;
    this.selectCardGridNode = copy.node;
    to.node.opacity = 0;
    const land = () => {
      this.selectCardGridNode = null;
      to.node.opacity = 255;
      copy.node.destroy();
    };
    tween(copy.node).to(DEALT_WITHIN_SECONDS, node.toLocal(to.node.worldPosition), 'sineOut').call(land).start();
  }

  private onClickCardMenuGridEvent(cell: CardGrid): void {
    playTap();
    const { battleStart, mapInfo } = this.hud;
    const card = cardIn(cell);
    if (!card) buyBattleSlot();
    else if (battleStart.isChoosing && hasCardBag(mapInfo)) this.takeOut(card);
  }
}

/** What the bag lists. The first `eager` of its cells are made at once. */
function entriesOf(cards: readonly CardData[], capacity: number) {
  const { listed, cells, locked, eager } = bagContents(cards, capacity);
  return { entries: [...padList(listed, cells), ...Array.from({ length: locked }, lockedSlot)], eager };
}
