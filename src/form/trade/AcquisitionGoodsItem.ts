import { register } from '../../engine';
import { TradeGoodsListItem } from './TradeGoodsListItem';

/** The panel that is kept for buy orders, and that no menu leads to. It searches and buys as the goods list does. */
export class AcquisitionGoodsItem extends TradeGoodsListItem {}
register('AcquisitionGoodsItem', AcquisitionGoodsItem);
