/** The conditions for buying goods in the shop, and the purchase itself. */
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { propNameOf } from '../../data/items';
import { SHOP_TYPE_INDEX, SHOP_VERIFY_TYPE } from '../../define';
import { askToPay } from '../../dialog/ask';
import { type ClaimReply, claiming } from '../../dialog/claim';
import { type Call, type RequestRules, request } from '../../dialog/request';
import type { Button } from '../../engine';
import { priceInWords } from '../base/price';

export function cardShopTerms(): string {
  const levels = (analysesGameConfig.getShopPropInfosByType(SHOP_TYPE_INDEX.MOUTH_CARD) ?? []).map(
    (goods) => goods.distVerifyType[SHOP_VERIFY_TYPE.VIP] ?? 0,
  );
  return `需要拥有周卡,月卡,季卡,年卡,其中一种且vip等级达到${Math.max(0, ...levels)}级玩家可购买`;
}

interface Deal<R extends ClaimReply> extends Pick<RequestRules<R>, 'lookAgain'> {
  propID: string;
  costType: number;
  /** Only if it is paid in props. */
  costPropID?: string;
  cost(): number;
  send(): Call<R>;
}

/** Asks the player, buys, and shows what he has bought. Does nothing for a prop that is missing in the tables. */
export function offerGoods<R extends ClaimReply>(button: Button, deal: Deal<R>): void {
  const { propID, costType, costPropID, cost, send, lookAgain } = deal;
  const [name, asked] = [propNameOf(propID), cost()];
  if (!name) return;
  const rules = claiming<R>({ title: '购买成功', as: 'toast', lookAgain });
  // A discount may have ended since the question was asked: then the player is asked again, with the new price.
  const buy = () => (cost() > asked ? offerGoods(button, deal) : void request(button, send, rules));
  const price = { costType, costValue: asked, costPropID };
  void askToPay(`购买${name}花费${priceInWords(price)}`, price, buy);
}
