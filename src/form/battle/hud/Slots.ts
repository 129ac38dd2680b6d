import { setShown, show } from '../../../components/base';
import { emptySlot, lockedSlot } from '../../../data/items';
import { DATA_TYPE } from '../../../define';
import { Node } from '../../../engine';
import type { CardData } from '../../../protocols/records';
import { CARD_SELECT_STATUS_TYPE, CardGrid } from '../../base/CardGrid';
import { CARD_SIZE } from '../../base/cardParts';
import type { HudParts } from './HudParts';

/** The slots at the left edge, which hold the deck before a battle and the hand during it. */
export class Slots {
  /** One cell for each slot, whether that is shown or not. */
  readonly arrBattleMenuCardGridList: CardGrid[] = [];

  constructor(private readonly hud: HudParts) {}

  get cellsWithCard(): CardGrid[] {
    return this.arrBattleMenuCardGridList.filter((cell) => cardIn(cell) !== null);
  }

  /** Adds an empty cell to each slot. */
  initMenuCardGrid(onTap: (cell: CardGrid) => void): void {
    for (const slot of this.hud.battleCardMenuNode.children) {
      const cell = newCardCell();
      cell.addGridEvent(() => onTap(cell));
      setShown(false, cell);
      slot.addChild(cell.node);
      this.arrBattleMenuCardGridList.push(cell);
    }
  }

  /** Shows a card in that slot, or empties it. */
  put(index: number, card: CardData | null): void {
    const cell = this.arrBattleMenuCardGridList[index]!;
    cell.releaseBattleModel();
    cell.updateItem(card ? asCardRecord(card) : emptySlot(), index, CARD_SELECT_STATUS_TYPE.BATTLE_TYPE);
    setShown(card !== null, cell);
  }

  /** Shows a lock in that slot, if there is one: the player can buy it. */
  lock(index: number): void {
    const cell = this.arrBattleMenuCardGridList[index];
    if (!cell) return;
    cell.updateItem(lockedSlot(), index, CARD_SELECT_STATUS_TYPE.BATTLE_TYPE);
    show(cell);
  }

  /** Shows the first `count` slots and all others that hold a card or a lock. Without any, their tray is hidden. */
  show(count: number): void {
    const isShown = this.arrBattleMenuCardGridList.map((cell, index) => index < count || cell.node.active);
    for (const [index, { node }] of this.arrBattleMenuCardGridList.entries()) setShown(isShown[index]!, node.parent);
    setShown(isShown.includes(true), this.hud.battleCardMenuNode);
  }
}

/** A card cell that lets touches through to the HUD. The prefab of `CardGrid` would keep them. */
export function newCardCell(): CardGrid {
  const node = new Node('CardGrid');
  node.setSize(...CARD_SIZE);
  return node.addComponent(CardGrid);
}

export const asCardRecord = (card: CardData) => ({ ...card, dataType: DATA_TYPE.CARD }) as const;

export function cardIn({ itemData }: CardGrid): CardData | null {
  return itemData?.dataType === DATA_TYPE.CARD ? (itemData as CardData) : null;
}
