/*
 * Builds a hand of battle cards for the editor's test screens. `cardSlots` lays out the empty
 * slots in a look, and `CardRow` later puts one card cell into each child of that node.
 */
import { emptySlot } from '../../../data/items';
import { MAX_BATTLE_GRID_COUNT } from '../../../define';
import type { Bound, Entry, Node, NodeOptions, Ui } from '../../../engine';
import type { CardData } from '../../../protocols/records';
import { CARD_SELECT_STATUS_TYPE, CardGrid } from '../../base/CardGrid';
import { editorPicture } from '../kit';

const SHOWN_SLOTS = 10;

export const cardSlots = <C>(ui: Ui<C>, name: Bound<C, Node>, options: Pick<NodeOptions, 'at' | 'active'>): Entry =>
  ui.slots(name, MAX_BATTLE_GRID_COUNT, {
    size: [136, 84],
    stepX: 148,
    stepY: 96,
    columns: 2,
    sprite: editorPicture('row'),
    ...options,
  });

/** A hand of cards as a battle shows it, in the node of `cardSlots`. */
export class CardRow {
  /**
   * One cell for each slot, in slot order, so an index means the same card, cell and slot.
   */
  readonly arrBattleMenuCardGridList: CardGrid[];
  arrBattleCardDataList: (CardData & { dataType: number })[] = [];

  constructor(slots: Node) {
    this.arrBattleMenuCardGridList = slots.children.map((slot) => CardGrid.create(slot));
    this.show([]);
  }

  show(cards: CardRow['arrBattleCardDataList']): void {
    this.arrBattleCardDataList = cards;
    for (const [index, cell] of this.arrBattleMenuCardGridList.entries()) {
      // Cells past the last card get an empty record, so nothing of an earlier, longer hand
      // remains.
      cell.updateItem(cards[index] ?? emptySlot(), index, CARD_SELECT_STATUS_TYPE.BATTLE_TYPE);
      // With 3 cards, cells 0 to 2 show and slots 0 to 9 stay visible; a card at index 10 or later
      // is hidden with its slot.
      cell.node.active = index < cards.length;
      cell.node.parent!.active = index < SHOWN_SLOTS;
    }
  }
}
