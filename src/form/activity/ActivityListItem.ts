/*
 * Shows one entry of an activity as an award row whose single button claims, buys, pays, recharges
 * or exchanges. `refreshItem` works out the current step from the entry, stores it in `step` and
 * draws it. A tap runs whatever `step` holds at that moment, so the button and its effect change
 * together.
 */
import { onTap } from '../../components/base';
import { isDoubleTap } from '../../components/base/taps';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { counted, describeEntry, limitOf, progressOf, statusOf, takenCount } from '../../data/activityEntries';
import { awardRecords } from '../../data/items';
import {
  ACTIVITY_EXCHANGE_TYPE,
  ACTIVITY_ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
} from '../../define';
import { register } from '../../engine';
import { type AwardLook, AwardRow } from '../base/rows/AwardRow';
import { buyEntry, claimEntry, exchangeEntry, exchangeOf, payForEntry, rechargeForEntry } from './entryActions';

/**
 * Entries of these activities can be bought again until their limit is reached, and their button
 * ignores double taps.
 */
const FOR_REAL_MONEY = [ACTIVITY_ID.RECHARGE_RMB, ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB];
const FOR_ONE_RECHARGE = [ACTIVITY_ID.SINGLE_RECHARGE, ACTIVITY_ID.OPEN_SINGLE_RECHARGE];

/** How the row's one button looks, and what it does. */
type Step = Pick<AwardLook, 'state' | 'action' | 'isSealed'> & { act?(): unknown };

/** One entry of an activity: an award to claim, to buy or to pay for, or an exchange. */
export class ActivityListItem extends AwardRow<ActivityAwardInfo> {
  /**
   * Null before the first drawing and for entries of an unhandled exchange type. A tap then does
   * nothing.
   */
  private step: Step | null = null;

  override onEnable(): void {
    // The handler reads `step` when the tap comes, so it needn't be set again for each entry.
    onTap(this.actionBtn, () => this.onClickAction());
  }

  override updateItem(entry: ActivityAwardInfo, index: number): unknown {
    if (!entry) return;
    super.updateItem(entry, index);
    return this.refreshItem(entry);
  }

  /**
   * Tries an exchange first, then an award. An entry that is neither gets a row without goods or
   * action. `itemData` is set here because `onClickAction` needs the activity's id from it.
   */
  override refreshItem(entry: ActivityAwardInfo): Promise<void> {
    this.itemData = entry;
    const text = describeEntry(entry);
    const exchange = exchangeOf(entry);
    if (exchange) {
      const act = () => exchangeEntry(this.actionBtn, entry);
      this.step = { state: 'offer', action: counted('兑换', entry), act };
      // `exchange` is spread last, so its fields replace those of the same name.
      return this.showAward({ ...this.step, text, ...exchange });
    }
    if (entry.activityExchangeType !== ACTIVITY_EXCHANGE_TYPE.AWARD) {
      this.step = null;
      return this.showAward({ state: 'unmet', text, action: '', goods: [] });
    }
    this.step = this.stepOf(entry);
    const goods = awardRecords(entry.arrAwardPropInfoList);
    return this.showAward({ ...this.step, text, progress: this.progressOf(entry), goods });
  }

  /** The same button claims an award and then sells the next one, so a double tap could pay real money by mistake. */
  private onClickAction(): unknown {
    const isPaidFor = FOR_REAL_MONEY.includes(this.itemData?.activityId ?? 0);
    return isPaidFor && isDoubleTap(this.node) ? undefined : this.step?.act?.();
  }

  /**
   * This method and the next two wrap imported functions so that a subclass can replace them.
   * `stepOf` and `refreshItem` must therefore call them through `this`.
   */
  protected statusOf(entry: ActivityAwardInfo): STATUS {
    return statusOf(entry);
  }

  protected progressOf(entry: ActivityAwardInfo): AwardLook['progress'] {
    return progressOf(entry);
  }

  protected caption(verb: string, entry: ActivityAwardInfo): string {
    return counted(verb, entry);
  }

  /**
   * The order of the cases matters. An award that can be taken now comes before any new payment,
   * and the real money case comes before "done", because a received entry may be for sale again.
   */
  private stepOf(entry: ActivityAwardInfo): Step {
    const { activityId = 0, verifyAwardValues: values } = entry;
    const status = this.statusOf(entry);
    // An entry without a cost type counts as free, so it is claimed rather than bought.
    const costs = (values[KEY.COST_TYPE] ?? 0) > 0;
    const action = this.caption(costs ? '购买' : '领取', entry);
    if (status === STATUS.RECEIVE_AWARD) {
      const take = costs ? buyEntry : claimEntry;
      return { state: costs ? 'offer' : 'ready', action, act: () => take(this.actionBtn, entry) };
    }
    const isReceived = status === STATUS.RECEIVED;
    // A limit of 0 becomes Infinity here, so such an entry never sells out. With a limit of 3, a
    // received entry is still offered after 1 purchase, but after 3 it falls through to "done".
    if (FOR_REAL_MONEY.includes(activityId) && !(isReceived && takenCount(entry) >= (limitOf(entry) || Infinity))) {
      // A price of 6 gives "6元购买". Without a price only the verb remains.
      const price = values[KEY.PAY_RMB] ? `${values[KEY.PAY_RMB]}元` : '';
      const act = () => payForEntry(entry);
      return { state: 'offer', action: `${price}购买`, isSealed: isReceived, act };
    }
    if (isReceived) return { state: 'done', action };
    // Here a limit of 0 offers nothing, as no count is below 0. With a limit of 2 and 1 taken, the
    // recharge is offered.
    if (FOR_ONE_RECHARGE.includes(activityId) && takenCount(entry) < limitOf(entry)) {
      return { state: 'offer', action: `充值${values[KEY.PAY_MONEY]}`, act: () => rechargeForEntry(entry) };
    }
    // There is no `act`, so a tap has no effect.
    return { state: 'unmet', action };
  }
}
register('ActivityListItem', ActivityListItem);
