import { ScrollListItem } from '../../components/list';
import { type Label, register } from '../../engine';
import type { TradeLogData } from '../../protocols/records';

export class TradeLogListItem extends ScrollListItem<TradeLogData> {
  logLabel: Label | null = null;

  override updateItem(log: TradeLogData, index = 0): void {
    super.updateItem(log, index);
    this.logLabel!.text = log.tradeLog;
  }
}
register('TradeLogListItem', TradeLogListItem);
