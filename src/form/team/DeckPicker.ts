import { BaseForm, fillSlots, playTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { emptySlot, type ItemRecord } from '../../data/items';
import type { MATCH_TYPE } from '../../define';
import { SELECT_STATUS } from '../../define/client';
import { onRequest } from '../../dialog/request';
import type { Button, Node } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { CARD_SELECT_STATUS_TYPE, CardGrid } from '../base/CardGrid';
import type { CardEntry } from '../base/cardChoices';

export const BAG_COLUMNS = 4;
const NOT_SAVED = '保存出错';

/** The cards in a group of slots, by place; undefined for an empty slot. */
export type Hand = (CardEntry | undefined)[];

export const cardsIn = (hand: Hand): CardEntry[] => hand.filter((card) => card !== undefined);

/** Shows a card cell in each place of `slots`. A tap on a card calls `onTap`, or else shows the card's tip. */
export function showHand(slots: Node | null, hand: Hand, onTap?: (place: number) => void): Promise<unknown> {
  const cells = slots!.children.map((_, i): ItemRecord => hand[i] ?? emptySlot());
  return fillSlots(slots, CardGrid, cells, {
    onMake: (cell, place) => onTap && cell.addGridEvent(() => onTap(place)),
  });
}

/** The base of pop-ups that put a deck together: a tap moves a card from the bag into a slot, or out of it again. */
export abstract class DeckPicker extends BaseForm {
  closeBtn!: Button;
  saveBattleCardBtn!: Button;
  cardScrollViewNode!: Node;
  cardScrollList!: ScrollList<ItemRecord | null>;

  /** The chosen cards by the node that holds their slots, in the order in which the server saves them. */
  protected readonly hands = new Map<Node, Hand>();

  protected abstract matchType: MATCH_TYPE;
  /** The slots that take this card; null when it may not join the deck. */
  protected abstract slotsFor(card: CardEntry): Node | null;
  /** Called when the server has saved the deck. The pop-up may be closed by then. */
  protected abstract onSaved(uniqueIds: string[]): void;

  protected maySave(_uniqueIds: string[]): boolean {
    return true;
  }

  private get chosenIds(): string[] {
    return [...this.hands.values()].flatMap(cardsIn).map(({ uniqueId }) => uniqueId);
  }

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    let sent: string[] = [];
    const save = () => {
      sent = this.chosenIds;
      return this.maySave(sent) ? logicClient.ApiSaveSelectCardUidList(this.matchType, sent) : undefined;
    };
    onRequest(this.saveBattleCardBtn, save, {
      as: 'toast',
      refusal: NOT_SAVED,
      granted: () => this.onSaved(sent),
      done: () => this.close(),
    });
    // Disabled until the saved deck has arrived: before that, saving would replace it with an empty one.
    this.saveBattleCardBtn.interactable = false;
    this.cardScrollList = await setUpList(this.cardScrollViewNode, CardGrid, {
      colCount: BAG_COLUMNS,
      itemSpaceX: 8,
      itemSpaceY: 8,
      itemDesc: CARD_SELECT_STATUS_TYPE.BATTLE_SELECT_TYPE,
      callBack: (_cell, entry) => this.onClickCardGridEvent(entry),
    });
  }

  protected showScrollListData(cells: ItemRecord[]): void {
    this.cardScrollList.updateListData(cells);
    this.updateCardBagSelectCardStatus();
  }

  protected setHand(slots: Node, hand: Hand): Promise<unknown> {
    this.hands.set(
      slots,
      slots.children.map((_, i) => hand[i]),
    );
    this.updateCardBagSelectCardStatus();
    this.saveBattleCardBtn.interactable = true;
    return showHand(slots, hand, (place) => {
      playTap();
      this.put(slots, place, undefined);
    });
  }

  private put(slots: Node, place: number, card: CardEntry | undefined): void {
    void this.setHand(
      slots,
      this.hands.get(slots)!.map((held, i) => (i === place ? card : held)),
    );
  }

  private onClickCardGridEvent(entry: ItemRecord): void {
    playTap();
    if (!entry.uniqueId || this.chosenIds.includes(entry.uniqueId)) return;
    const card = entry as CardEntry;
    const slots = this.slotsFor(card);
    if (slots) this.put(slots, this.hands.get(slots)!.indexOf(undefined), card);
  }

  private updateCardBagSelectCardStatus(): void {
    const list = this.cardScrollList;
    const { chosenIds } = this;
    list.distSelectItemIdx = {};
    list.arrItemGridDatas.forEach((entry, i) => {
      if (chosenIds.includes(entry?.uniqueId ?? '')) list.distSelectItemIdx[i] = SELECT_STATUS.SELECT;
    });
    list.refreshMultipleGridStatus();
  }
}
