import type { ShopPropInfo } from '../../config/records/game';
import { register, type Sprite } from '../../engine';
import { itemGrade } from '../base/itemLook';
import { propRecord } from '../base/items';
import { ShopGrid } from '../base/ShopGrid';

/** By grade. */
const GROUNDS = ['#E9E4DF', '#DAE8CC', '#CCDCEB', '#E0D6EB', '#FCE5C5', '#F1CCC8'];

/** One of so few offers that each gets a card of its own, on a shelf. */
export class BigShopGrid extends ShopGrid {
  groundSprite!: Sprite;

  override updateItem(offer: ShopPropInfo | null, index = 0): void {
    super.updateItem(offer, index);
    if (offer) this.groundSprite.color = GROUNDS[itemGrade(propRecord(offer.propID))]!;
  }
}
register('BigShopGrid', BigShopGrid);
