import { onTap } from '../../components/base';
import { propRecord } from '../../data/items';
import { openItemTips } from '../../dialog/itemTips';
import { register } from '../../engine';
import { ShopGrid } from '../base/ShopGrid';

/** An offer of the couples' shop. A tap anywhere on the cell explains the item. */
export class MarryShopListItem extends ShopGrid {
  override onLoad(): void {
    onTap(this.node, () => this.itemData && openItemTips(propRecord(this.itemData.propID)));
  }
}
register('MarryShopListItem', MarryShopListItem);
