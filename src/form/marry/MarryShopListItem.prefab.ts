/*
 * Builds the cell of the couples' shop from the shared shop grid.
 */
import { shopGridPrefab } from '../base/shopLook';
import { MarryShopListItem } from './MarryShopListItem';

export default shopGridPrefab(MarryShopListItem);
