import { ScrollListItem } from '../../components/list';
import { type Label, register } from '../../engine';
import type { TradeLogData } from '../../protocols/records';
import { plainWords } from '../base/words';

/** More than the row has room for. */
const LONGEST_TEXT = 200;

export class TradeLogListItem extends ScrollListItem<TradeLogData> {
  logLabel: Label | null = null;

  override updateItem(log: TradeLogData, index = 0): void {
    super.updateItem(log, index);
    this.logLabel!.text = plainWords(log.tradeLog, LONGEST_TEXT);
  }
}
register('TradeLogListItem', TradeLogListItem);
