import type { ShopPropInfo } from '../../config/records/game';
import { propRecord } from '../../data/items';
import { register, type Sprite } from '../../engine';
import { itemGrade } from '../base/itemLook';
import { ShopGrid } from '../base/ShopGrid';

/** Colours of the ground, by the item's grade. */
const GROUNDS = ['#E9E4DF', '#DAE8CC', '#CCDCEB', '#E0D6EB', '#FCE5C5', '#F1CCC8'];

/** An offer as a large card, for tabs of the shop that sell only a few things. */
export class BigShopGrid extends ShopGrid {
  groundSprite!: Sprite;

  override updateItem(offer: ShopPropInfo | null, index = 0): void {
    super.updateItem(offer, index);
    if (offer) this.groundSprite.color = GROUNDS[itemGrade(propRecord(offer.propID))]!;
  }
}
register('BigShopGrid', BigShopGrid);
