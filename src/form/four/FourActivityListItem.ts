/*
 * Chooses how an offer of the exchange shop is paid: with a currency or with props.
 */
import { register } from '../../engine';
import { costDeal, faulty, type Offer, OfferCell, priceDeal, unwrap } from '../activity/OfferCell';

/** Goods that are bought for a currency, or traded for props. */
export class FourActivityListItem extends OfferCell {
  protected verb = '兑换';
  protected override namesCost = true;
  protected override costIcon = (propID: string) => `image/props/${propID}`;

  protected dealOf(offer: Offer) {
    const { entry, isSold, price, cost } = offer;
    // An offer that isn't sold for a currency needs a cost in props.
    if (!isSold) return cost ? costDeal(cost, this.verb) : faulty();
    // A price of 0 counts as missing, so such an offer ends up as faulty and not as a free one.
    if (!price.type || !price.value || !entry.uniqueId) return faulty();
    return priceDeal(offer, unwrap, this.verb);
  }
}
register('FourActivityListItem', FourActivityListItem);
