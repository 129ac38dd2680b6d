import { BinderForm } from '../../components/base';
import { type Label, type Node, register } from '../../engine';
import { propRecord } from '../base/items';
import { showItem } from '../base/PropGrid';
import type { PoolPrize } from './pool';

/** A prize of a treasure's pool, with the copies that are left and its odds. */
export class TreasureGrid extends BinderForm {
  static readonly prefabPath = 'prefabs/form/treasure/TreasureGrid';

  propNode: Node | null = null;
  awardCountLabel: Label | null = null;
  probabilityLabel: Label | null = null;

  updateItem({ propID, propCount, awardCount, probability }: PoolPrize): void {
    showItem(this.propNode!, propRecord(propID, propCount));
    this.awardCountLabel!.text = awardCount === undefined ? '' : `${awardCount}次`;
    this.probabilityLabel!.text = `${probability.toFixed(2)}%`;
  }
}
register('TreasureGrid', TreasureGrid);
