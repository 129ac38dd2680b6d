/*
 * Shows an activity entry as an offer with its price and purchase count, and buys it on a tap.
 * Display and purchase read the same terms from the entry, so both reject an incomplete price. A
 * purchase goes from the tap through a confirmation to the server request, and the granted props
 * are then handed on to be opened.
 */
import { onTap } from '../../components/base';
import { setGrey, showPrice } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import { analysesConfig } from '../../config/analysesConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { ACTIVITY_AWARD_RECEIVE_STATUS, DIST_COST_TYPE_NAME, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { counted, NO_WINDOW, statusOf } from '../activity/entries';
import { openGifts } from '../activity/entryActions';
import { baseTips } from '../tips/BaseTips';
import { request } from '../tips/request';
import { slideTips } from '../tips/slideTips';
import { awardRecords, propNameOf } from './items';
import { showItem } from './PropGrid';

/**
 * A missing value becomes 0, which counts as a config error for currency and cost.
 */
const termsOf = ({ verifyAwardValues: values }: ActivityAwardInfo) => ({
  currency: values[KEY.COST_TYPE] ?? 0,
  cost: values[KEY.COST_VALUE] ?? 0,
  fullCost: values[KEY.FULL_COST_VALUE] ?? 0,
});

const configError = () => analysesConfig.getLabelById('config_error');

/** A thing on sale. To buy it is to claim an activity's entry, whose price the server takes. */
export class DiscountGrid extends ScrollListItem<ActivityAwardInfo> {
  propNode: Node | null = null;
  propNameLabel: Label | null = null;
  fullCostLabel: Label | null = null;
  costNode: Node | null = null;
  buyBtn: Button | null = null;
  countLabel: Label | null = null;

  override onEnable(): void {
    onTap(this.buyBtn, () => this.onClickActivityAward());
  }

  override updateItem(entry: ActivityAwardInfo, index: number): void {
    super.updateItem(entry, index);
    // Without an entry or a valid index the comparison is false, and the cell keeps its earlier
    // look.
    if (entry?.awardIndex >= 0) this.refreshItem(entry);
  }

  override refreshItem(entry: ActivityAwardInfo): void {
    const { currency, cost, fullCost } = termsOf(entry);
    // Only the first award is shown; if there is none, the item cell is hidden.
    const [good] = awardRecords(entry.arrAwardPropInfoList);
    const isSoldOut = statusOf(entry, NO_WINDOW) === ACTIVITY_AWARD_RECEIVE_STATUS.RECEIVED;
    showItem(this.propNode!, good ?? null);
    this.propNameLabel!.text = good && propNameOf(good.propsId);
    this.fullCostLabel!.text = fullCost;
    if (currency && cost) showPrice(this.costNode, currency, cost);
    else showPrice(this.costNode, '', configError());
    this.countLabel!.text = isSoldOut ? '已购买' : counted('购买', entry);
    setGrey(this.buyBtn, isSoldOut);
  }

  onClickActivityAward(): unknown {
    // Read at the tap, so a reused cell buys the entry it holds now.
    const entry = this.itemData!;
    const { currency, cost } = termsOf(entry);
    // A cost of 0 is refused with a tip, not given away free.
    if (!currency || !cost) return slideTips.addTips(configError());
    // Wrapped in a function, so that opening the dialog sends nothing yet.
    const send = () => logicClient.ApiReceiveGameActivityReward(entry.uniqueId ?? 0, entry.awardIndex);
    return baseTips.openView(
      `花费${cost}${DIST_COST_TYPE_NAME[currency] ?? ''}购买`,
      () => void request(this.buyBtn, send, { spends: true, granted: (res) => openGifts(res.arrBasePropList) }),
      () => {},
    );
  }
}
register('DiscountGrid', DiscountGrid);
