/*
 * Chooses the way of paying for a past good: by price if the offer is sold, otherwise with the
 * props of its cost.
 */
import { register } from '../../engine';
import { costDeal, faulty, type Offer, OfferCell, priceDeal, unwrap } from './OfferCell';

export class HistoryActivityItem extends OfferCell {
  protected verb = '购买';

  protected dealOf(offer: Offer) {
    const { entry, isSold, price, cost } = offer;
    if (!isSold) return cost ? costDeal(cost, this.verb) : faulty();
    // A priced offer needs a type, a value other than 0 and the entry's id; if one is missing, no
    // deal is made.
    return price.type && price.value && entry.uniqueId ? priceDeal(offer, unwrap) : faulty();
  }
}
register('HistoryActivityItem', HistoryActivityItem);
