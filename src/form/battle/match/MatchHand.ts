import { playTap } from '../../../components/base';
import { BATTLE_STATE, NullCard } from '../../../define';
import type { Node } from '../../../engine';
import type { BattleCardData } from '../../../protocols/records';
import type { BattleCardMenuModel } from '../../../scene/battle/model/BattleCardMenuModel';
import { CARD_SELECT_STATUS_TYPE, type CardGrid } from '../../base/CardGrid';
import { asCardRecord, newCardCell } from '../hud/Slots';

/** One of the player's two hands, food or mice: a row of cards to play, and the card that comes next. */
export class MatchHand {
  readonly cells: CardGrid[];
  readonly next: CardGrid;

  constructor(row: Node, nextSlot: Node) {
    this.cells = row.children.map(addCell);
    this.next = addCell(nextSlot);
    // Without a listener a tap would open the card's tips.
    for (const cell of this.cells) cell.addGridEvent(() => {});
  }

  deal(models: readonly BattleCardMenuModel[]): void {
    this.cells.forEach((cell, index) => {
      if (models[index]) this.put(cell, models[index]);
    });
    const waiting = models[this.cells.length];
    if (waiting && !this.next.battleCardMenuModel) this.put(this.next, waiting);
  }

  replace(used: BattleCardData, drawn: BattleCardMenuModel): void {
    const cell = this.cells.find((one) => one.getBattleCardData()?.uniqueId === used.uniqueId);
    const waiting = this.next.battleCardMenuModel;
    if (!cell || !waiting) return;
    this.put(cell, waiting);
    this.put(this.next, drawn);
  }

  private put(cell: CardGrid, model: BattleCardMenuModel): void {
    const { uniqueId, cardId, level } = model.battleCardData;
    const record = asCardRecord({ ...NullCard, uniqueId, cardId, level });
    cell.updateItem(record, Math.max(0, this.cells.indexOf(cell)), CARD_SELECT_STATUS_TYPE.BATTLE_TYPE);
    cell.setBattleCardMenuModel(model);
    // A card does not cool down while it waits.
    cell.updateBattleStateData(cell === this.next ? BATTLE_STATE.READY : BATTLE_STATE.PLAYING);
  }
}

function addCell(slot: Node): CardGrid {
  const cell = newCardCell();
  cell.node.name = 'BattleCardGrid';
  cell.node.on('touch-start', playTap);
  slot.addChild(cell.node);
  return cell;
}
