/*
 * Takes its whole layout from `searchPanel` and adds nothing to it.
 */
import { prefab } from '../../engine';
import { searchPanel } from './searchLook';
import { TradeGoodsListItem } from './TradeGoodsListItem';

export default prefab(TradeGoodsListItem, {}, searchPanel);
