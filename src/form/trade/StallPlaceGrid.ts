import { setPicture, setShown } from '../../components/base';
import { SELECT_STATUS } from '../../define/client';
import { type Node, register, type Sprite } from '../../engine';
import type { TradeGoodsData } from '../../protocols/records';
import { TradeGoodsGrid } from './TradeGoodsGrid';

/** Number of pale drawings for free places. They show goods that could stand there. */
const DREAMS = 8;

/** A place on the player's own stall. The first free place is selected, and invites the player to sell something. */
export class StallPlaceGrid extends TradeGoodsGrid {
  inviteNode!: Node;
  freeNode!: Node;
  dreamSprite!: Sprite;

  override updateItem(goods: TradeGoodsData | null, index = 0): void {
    super.updateItem(goods, index);
    void setPicture(this.dreamSprite, `image/form/trade/dream${index % DREAMS}`);
  }

  override updateItemStatus(_goods: TradeGoodsData | null, status: SELECT_STATUS): boolean {
    const isAsking = status === SELECT_STATUS.SELECT;
    setShown(isAsking, this.inviteNode);
    setShown(!isAsking, this.freeNode);
    return isAsking;
  }
}
register('StallPlaceGrid', StallPlaceGrid);
