/*
 * Builds the row with the shared layout for log rows.
 */
import { logRowPrefab } from '../base/rows/look';
import { TradeLogListItem } from './TradeLogListItem';

export default logRowPrefab(TradeLogListItem, 590, 2);
