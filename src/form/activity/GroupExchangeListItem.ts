/*
 * Decides what buying an offer in the group shop leads to. Ordinary offers become a plain cost
 * deal; single exchanges are checked for their id, their items and the player's level first, and
 * then get a question that names both sides of the trade.
 */
import { propNameOf } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { ACTIVITY_AWARD_VERIFY_TYPE, ACTIVITY_EXCHANGE_TYPE } from '../../define';
import { baseTips } from '../../dialog/messageBox';
import { slideTips } from '../../dialog/slideTips';
import { register } from '../../engine';
import { priceInProps } from '../base/price';
import { costDeal, faulty, type Offer, OfferCell, unwrap } from './OfferCell';

export class GroupExchangeListItem extends OfferCell {
  protected verb = '兑换';
  protected override namesCost = true;

  protected dealOf({ entry, cost, goods }: Offer) {
    if (entry.activityExchangeType !== ACTIVITY_EXCHANGE_TYPE.SINGLE_EXCHANGE)
      return cost ? costDeal(cost, this.verb) : faulty();
    if (!entry.uniqueId) return slideTips.addTips('配置错误');
    if (!cost || !goods) return faulty();
    // An entry without a level condition gets 0 and so is open to players of any level.
    const level = entry.verifyAwardValues[ACTIVITY_AWARD_VERIFY_TYPE.ROLE_LEVEL] ?? 0;
    // The required level itself is enough: with 30 required, level 29 is refused and level 30
    // passes.
    if (roleServerData.getCurrentRoleLevel() < level) return void baseTips.openView(`角色等级达到${level}可兑换`);
    // Writes both sides in the same form, the name followed by "x" and the count, with the cost
    // first.
    const [taken, given] = [cost, goods].map(({ propsId, propsCount }) => `${propNameOf(propsId)}x${propsCount}`);
    return { question: `消耗${taken}兑换 ${given}`, price: priceInProps(cost), receive: unwrap };
  }
}
register('GroupExchangeListItem', GroupExchangeListItem);
