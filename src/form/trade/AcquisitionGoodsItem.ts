// Spare: for buy orders, to which no menu leads.

import { register } from '../../engine';
import { TradeGoodsListItem } from './TradeGoodsListItem';

/** The panel of buy orders. For now, it searches and buys in the same way as `TradeGoodsListItem`. */
export class AcquisitionGoodsItem extends TradeGoodsListItem {}
register('AcquisitionGoodsItem', AcquisitionGoodsItem);
