/*
 * Shows one exchange entry and wires its button. `updateItem` binds the entry to the tap and ends
 * in `refreshItem`, which redraws texts and items and can run alone when only the counts have
 * changed.
 */
import { fillSlots, onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { counted, limitOf } from '../../data/activityEntries';
import { propNameOf } from '../../data/items';
import { type Button, type Label, type Node, register } from '../../engine';
import { ExchangeGrid } from '../base/ExchangeGrid';
import { showItem } from '../base/PropGrid';
import { exchangeEntry, exchangeOf } from './entryActions';

/** One exchange, half a list wide: what it takes, what it gives, and how often it was made. */
export class PassExchangeListItem extends ScrollListItem<ActivityAwardInfo> {
  exchangeNode!: Node;
  costGridNode!: Node;
  exchangeAwardNode!: Node;
  awardNameLabel!: Label;
  limitLabel!: Label;
  exchangeActivityAwardBtn!: Button;

  override updateItem(entry: ActivityAwardInfo, index: number): unknown {
    super.updateItem(entry, index);
    const button = this.exchangeActivityAwardBtn;
    // The handler holds on to `entry`, so it must be set again whenever the row gets another one.
    onTap(button, () => exchangeEntry(button, entry));
    return this.refreshItem(entry);
  }

  override refreshItem(entry: ActivityAwardInfo): unknown {
    const exchange = exchangeOf(entry);
    // `exchangeOf` gives undefined for entries that are no exchanges. Their content is hidden and
    // the labels below stay untouched.
    this.exchangeNode.active = exchange !== undefined;
    if (!exchange) return;
    // `exchangeOf` keeps at most one record here, the last. An empty list turns into null, which
    // also blanks the name.
    const [goods = null] = exchange.goods;
    this.limitLabel.text = limitOf(entry) > 0 ? counted('', entry) : '';
    this.awardNameLabel.text = goods ? propNameOf(goods.propsId) : '';
    showItem(this.exchangeAwardNode, goods);
    return fillSlots(this.costGridNode, ExchangeGrid, exchange.costs);
  }
}
register('PassExchangeListItem', PassExchangeListItem);
