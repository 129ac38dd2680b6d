/*
 * Exports the prefab that `shopGridPrefab` builds around the `ShopGrid` component.
 */
import { ShopGrid } from './ShopGrid';
import { shopGridPrefab } from './shopLook';

export default shopGridPrefab(ShopGrid);
