/** Shows single cards and props on a panel. Cells are created when first shown, and hidden while they are empty. */
import { fillSlots } from '../../components/base';
import { analysesCardConfig, type CardAttrValue } from '../../config/analysesCardConfig';
import { MathUtil } from '../../core/mathUtil';
import { cardServerData } from '../../data/cardServerData';
import type { ItemRecord } from '../../data/items';
import { propServerData } from '../../data/propServerData';
import { NullCard } from '../../define';
import type { Node } from '../../engine';
import type { CardData } from '../../protocols/records';
import { AttrGrid } from '../base/AttrGrid';
import { CardGrid } from '../base/CardGrid';
import { type CardEntry, cardEntry } from '../base/cardChoices';
import { type PropGrid, showItem } from '../base/PropGrid';

/** A prop with the count that the player has; null if no prop is given. */
export const heldProp = (propID: string | null | undefined): ItemRecord | null =>
  propID ? propServerData.getPropDataById(MathUtil.hex2int(propID)) : null;

/** The number of a prop, as requests need it; 0 for none. */
export const propNumber = (propID: string | null): number => (propID ? MathUtil.hex2int(propID) : 0);

/** The card in its current state; null if the player doesn't have it any more. */
export function heldCard(uniqueId: string | undefined): CardEntry | null {
  const card = uniqueId && cardServerData.getCardDataByUID(uniqueId);
  return card ? cardEntry(card) : null;
}

/** Shows a card in `holder`. Without `onTap`, a tap opens the card's tip. */
export function showCard(holder: Node | null, item: ItemRecord | null, onTap?: () => unknown): CardGrid {
  const cell = holder!.findComponent(CardGrid) ?? CardGrid.create(holder!);
  cell.addGridEvent(onTap ?? null);
  cell.updateItem(item);
  cell.node.active = item !== null;
  return cell;
}

export function showProp(holder: Node | null, item: ItemRecord | null, onTap?: () => unknown): PropGrid {
  const cell = showItem(holder!, item);
  cell.addGridEvent(onTap ?? null);
  return cell;
}

/** For cells that ignore taps. */
export const noTap = () => {};

export const talentsOf = (card: CardData | null): CardAttrValue[] =>
  analysesCardConfig.getCardAttrValueList(card ?? NullCard);

export const showTalents = (slots: Node | null, card: CardData | null, onTap: (slot: number) => unknown) =>
  fillSlots(slots, AttrGrid, talentsOf(card), {
    onMake: (cell, slot) => cell.addGridEvent(() => onTap(slot)),
  });
