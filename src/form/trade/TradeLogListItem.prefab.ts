import { logRowPrefab } from '../base/rows/looks';
import { TradeLogListItem } from './TradeLogListItem';

export default logRowPrefab(TradeLogListItem, 590, 2);
