import { Node, register } from '../../../engine';
import { CardGrid } from '../../base/CardGrid';
import { PrizeGrid } from './PrizeGrid';

/** A prize that is a card, in the wide cell for cards. */
export class CardPrizeGrid extends PrizeGrid {
  protected override makeCell(holder: Node): CardGrid {
    const node = new Node('CardGrid');
    holder.addChild(node);
    return node.addComponent(CardGrid);
  }
}
register('CardPrizeGrid', CardPrizeGrid);
