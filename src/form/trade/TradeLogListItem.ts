/*
 * Shows one trade record as a log row: LogRow does the common work, and this class gives it the
 * text.
 */
import { register } from '../../engine';
import type { TradeLogData } from '../../protocols/records';
import { LogRow } from '../base/rows/LogRow';

export class TradeLogListItem extends LogRow<TradeLogData> {
  override updateItem(log: TradeLogData, index = 0): void {
    super.updateItem(log, index);
    this.showLine(log.tradeLog);
  }
}
register('TradeLogListItem', TradeLogListItem);
