/*
 * Adapts the shared shop cell to the points exchange: its wording, its currency pictures and what
 * happens after a purchase.
 */
import { picture } from '../../components/kit';
import { analysesConfig } from '../../config/analysesConfig';
import type { ItemRecord } from '../../data/items';
import { showAwards } from '../../dialog/claim';
import { slideTips } from '../../dialog/slideTips';
import { register } from '../../engine';
import { faulty, type Offer, OfferCell, priceDeal } from '../activity/OfferCell';

function receive(goods: ItemRecord[]): void {
  showAwards(goods);
  slideTips.addTips(analysesConfig.getLabelById('buy_success'));
}

export class HappyExchangeGrid extends OfferCell {
  protected verb = '兑换';
  protected override withoutLimit = '兑换';
  /**
   * The price's id is used as a currency number here, so it picks a currency picture and not an
   * item's.
   */
  protected override costIcon = (propID: string) => picture(`currency_${propID}`);

  /**
   * An offer needs both a price type and a price above nothing. If either is missing or 0, it
   * becomes a faulty deal and not a free one.
   */
  protected dealOf(offer: Offer) {
    return offer.price.type && offer.price.value ? priceDeal(offer, receive) : faulty();
  }
}
register('HappyExchangeGrid', HappyExchangeGrid);
