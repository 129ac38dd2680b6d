/*
 * Extends the shared offer cell with the old price and accepts payment in money only. `updateItem`
 * fills in the old price, and `dealOf` turns the offer into a deal once `isPriced` has accepted
 * its price.
 */
import type { ActivityAwardInfo } from '../../config/records/activity';
import { ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import { type Label, register } from '../../engine';
import { faulty, type Offer, OfferCell, priceDeal, unwrap } from './OfferCell';

/** An item on sale, with its old price and its new one. */
export class DiscountGrid extends OfferCell {
  fullCostLabel!: Label;

  protected verb = '购买';
  protected override withoutLimit = '购买';

  override updateItem(entry: ActivityAwardInfo, index: number): void {
    super.updateItem(entry, index);
    // An entry without an old price shows 0.
    this.fullCostLabel.text = this.itemData?.verifyAwardValues[KEY.FULL_COST_VALUE] ?? 0;
  }

  protected override isPriced({ type, value }: Offer['price']): boolean {
    // Both parts are needed: a price with a type but a value of 0 doesn't count, and `dealOf` then
    // answers with `faulty()`.
    return type > 0 && value > 0;
  }

  protected dealOf(offer: Offer) {
    return this.isPriced(offer.price) ? priceDeal(offer, unwrap) : faulty();
  }
}
register('DiscountGrid', DiscountGrid);
