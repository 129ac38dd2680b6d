// Nothing uses this yet: the panel is kept for buy orders, to which no menu leads.

import { register } from '../../engine';
import { TradeGoodsListItem } from './TradeGoodsListItem';

/** It searches and buys as the goods list does. */
export class AcquisitionGoodsItem extends TradeGoodsListItem {}
register('AcquisitionGoodsItem', AcquisitionGoodsItem);
