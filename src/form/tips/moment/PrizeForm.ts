/*
 * Shows won prizes in one of three ways: a lone prize that `WonCard` takes, up to `FEW` in scaled
 * places, or more than that in a scroll list. `setUp` has to finish before `showItems`, since it
 * sets the cell class and makes the list. Whichever way is chosen, the body nodes of the filled
 * cells end up in `Arrival`, which moves them in.
 */
import { BaseForm, bindPart, fillSlots, setShown } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { MoreBelow } from '../../../components/list/MoreBelow';
import type { ItemRecord } from '../../../data/items';
import type { Button, ComponentClass, Label, Node } from '../../../engine';
import { CARD_SIZE } from '../../base/cardParts';
import { PROP_SIZE } from '../../base/propParts';
import { Arrival } from './Arrival';
import { CardPrizeGrid } from './CardPrizeGrid';
import type { PrizeGrid } from './PrizeGrid';
import { COLUMN_WIDTH, COLUMNS, FEW, placesOf } from './places';
import { WonCard } from './WonCard';

export type ItemClick = (item: ItemRecord) => unknown;

const GAP_Y = 3;
/** The disc of light grows by this for cards, and for more than six prizes. */
const WIDER = 1.42;

/** Base of pop-ups that show prizes: a few of them large in the middle, more of them in a list. Taps open no tips. */
export class PrizeForm extends BaseForm {
  formTitleLabel!: Label;
  closeBtn!: Button;
  lightNode!: Node;
  emptyNode!: Node;
  wonCardNode!: Node;
  placesNode!: Node;
  scrollViewNode!: Node;
  scrollList: ScrollList<ItemRecord> | null = null;
  GridClickFunction: ItemClick | null = null;

  private readonly arrival = new Arrival();
  /**
   * Set once in `setUp`; list and places both make their cells from it, and widths and light
   * depend on it.
   */
  private cell!: ComponentClass<PrizeGrid>;

  protected async setUp(cell: ComponentClass<PrizeGrid>): Promise<void> {
    this.cell = cell;
    this.node.takesQuickTaps = true;
    this.closeWith(this.closeBtn);
    bindPart(this.wonCardNode.getComponent(WonCard)!);
    // The space is what a cell leaves of its column, so columns stand `COLUMN_WIDTH` apart for
    // cards and props alike.
    this.scrollList = await setUpList(this.scrollViewNode, cell, {
      colCount: COLUMNS,
      itemSpaceX: COLUMN_WIDTH - (cell === CardPrizeGrid ? CARD_SIZE : PROP_SIZE)[0],
      itemSpaceY: GAP_Y,
      // Looked up at each tap, so a handler that `showItems` sets later still counts.
      callBack: (_cell, item) => this.GridClickFunction?.(item),
    });
    // Its shade is made for panels: here it would lie across the steam.
    this.scrollViewNode.getComponent(MoreBelow)!.enabled = false;
  }

  /**
   * Without `onClick` the handler of the former prizes is cleared.
   */
  protected showItems(items: readonly ItemRecord[], title: string, onClick?: ItemClick): Promise<void> {
    this.formTitleLabel.text = title;
    this.GridClickFunction = onClick ?? null;
    return this.showAwardPropDataList(items);
  }

  async showAwardPropDataList(items: readonly ItemRecord[]): Promise<void> {
    const card = this.wonCardNode.getComponent(WonCard)!;
    const isCard = card.show(items.length === 1 ? items[0] : undefined);
    const isMany = items.length > FEW;
    // Six props leave the light at 1, seven make it 1.42; cards get 1.42 even for one.
    this.lightNode.setScale(items.length > 6 || this.cell === CardPrizeGrid ? WIDER : 1);
    setShown(items.length === 0, this.emptyNode);
    setShown(!isCard && !isMany, this.placesNode);
    setShown(isMany, this.scrollViewNode);
    // A won card empties the places, so no former prizes stay in them.
    const prizes = isMany ? this.fillList(items) : await this.fillPlaces(isCard ? [] : items);
    this.arrival.bring(isCard ? [card.bodyNode] : prizes.map(({ bodyNode }) => bodyNode));
  }

  private fillList(items: readonly ItemRecord[]): PrizeGrid[] {
    const list = this.scrollList!;
    list.updateListData([...items]);
    // The list may keep inactive nodes from a longer list; these must not be animated.
    return list.arrItemNodeList.filter(({ active }) => active).map((node) => node.getComponent(this.cell)!);
  }

  private async fillPlaces(items: readonly ItemRecord[]): Promise<PrizeGrid[]> {
    const places = placesOf(items.length, this.cell === CardPrizeGrid);
    places.forEach(({ x, y, scale }, i) => {
      const slot = this.placesNode.children[i]!;
      slot.setPosition(x, y);
      slot.setScale(scale);
    });
    const cells = await fillSlots(this.placesNode, this.cell, items, {
      onMake: (cell) => cell.addGridEvent((_cell, item) => this.GridClickFunction?.(item as ItemRecord)),
    });
    // There can be more cells than items, and only the first ones are filled.
    const shown = cells.slice(0, items.length);
    shown.forEach(({ nameNode }, i) => {
      // The slot's scale also applies to the name, so it is divided out: for a name at 1 in a slot
      // at 2, the node gets 0.5.
      const { nameScale, scale } = places[i]!;
      nameNode.setScale(nameScale / scale);
    });
    return shown;
  }
}
