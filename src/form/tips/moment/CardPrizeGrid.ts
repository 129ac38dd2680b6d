import { Node, register } from '../../../engine';
import { CardGrid } from '../../base/CardGrid';
import { PrizeGrid } from './PrizeGrid';

/** A card in its own wide cell. */
export class CardPrizeGrid extends PrizeGrid {
  protected override makeCell(holder: Node): CardGrid {
    const node = new Node('CardGrid');
    holder.addChild(node);
    return node.addComponent(CardGrid);
  }
}
register('CardPrizeGrid', CardPrizeGrid);
