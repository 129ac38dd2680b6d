/** The slots at the left edge, which hold the deck before a battle and the hand during it. */
import { setShown } from '../../../components/base';
import { DATA_TYPE } from '../../../define';
import { Node } from '../../../engine';
import type { CardData } from '../../../protocols/records';
import { CARD_SELECT_STATUS_TYPE, CardGrid } from '../../base/CardGrid';
import { CARD_SIZE } from '../../base/cardParts';
import { emptySlot } from '../../base/items';
import type { BattleForm } from '../BattleForm';

/** Unlike the cell's prefab this one blocks no touches: they must reach the HUD, which routes them. */
export function newCardCell(): CardGrid {
  const node = new Node('CardGrid');
  node.setSize(...CARD_SIZE);
  return node.addComponent(CardGrid);
}

export const asCardRecord = (card: CardData) => ({ ...card, dataType: DATA_TYPE.CARD }) as const;

export function cardIn({ itemData }: CardGrid): CardData | null {
  return itemData?.dataType === DATA_TYPE.CARD ? (itemData as CardData) : null;
}

/** Shows a card in that slot, or empties it. */
export function putInSlot(form: BattleForm, index: number, card: CardData | null): void {
  const cell = form.arrBattleMenuCardGridList[index]!;
  cell.releaseBattleModel();
  cell.updateItem(card ? asCardRecord(card) : emptySlot(), index, CARD_SELECT_STATUS_TYPE.BATTLE_TYPE);
  setShown(card !== null, cell);
}

/** Shows the slots that hold a card, and the first `count` in any case. Without any there is no tray. */
export function showSlots(form: BattleForm, count: number): void {
  const isShown = form.arrBattleMenuCardGridList.map((cell, index) => index < count || cardIn(cell) !== null);
  for (const [index, { node }] of form.arrBattleMenuCardGridList.entries()) setShown(isShown[index]!, node.parent);
  setShown(isShown.includes(true), form.battleCardMenuNode);
}
