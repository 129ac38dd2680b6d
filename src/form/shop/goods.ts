/** Which goods a tab of the shop lists, and how one is bought. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { ShopPropInfo } from '../../config/records/game';
import { MODEL_TYPE, PROP_SUBTYPE, PROP_TYPE, SHOP_TYPE_INDEX, SHOP_VERIFY_TYPE } from '../../define';
import type { Button } from '../../engine';
import { propNameOf } from '../base/items';
import { priceInWords } from '../base/price';
import { askToPay } from '../tips/ask';
import type { ClaimReply } from '../tips/claim';
import { claiming } from '../tips/claim';
import type { Call } from '../tips/request';
import { request } from '../tips/request';

type Filter = Record<number, unknown>;

const includes = (list: unknown, value: unknown) => Array.isArray(list) && list.includes(value);

function firstContent(propID: string) {
  const prop = analysesPropConfig.getPropInfoByID(propID);
  const isBag = prop?.propType === PROP_TYPE.PROP && prop.subType === PROP_SUBTYPE.GIFT_BAG;
  return isBag ? analysesPropConfig.getGiftInfoByID(propID)?.arrGiftContentList[0] : undefined;
}

const FILTERS: Partial<Record<number, (goods: ShopPropInfo, filter: Filter) => boolean>> = {
  [SHOP_TYPE_INDEX.PROP]({ propID }, filter) {
    const prop = analysesPropConfig.getPropInfoByID(propID);
    return prop ? includes(filter[prop.propType], prop.subType) : false;
  },
  [SHOP_TYPE_INDEX.CARD]({ propID }, { [MODEL_TYPE.CARD]: wanted }) {
    const content = firstContent(propID);
    if (!content) return false;
    const card = 'modelID' in content && analysesCardConfig.getCardInfoByID(content.modelID);
    return card ? card.baseType === wanted || includes(wanted, card.baseType) : wanted === 0;
  },
  [SHOP_TYPE_INDEX.EQUIP]({ propID }, filter) {
    const content = firstContent(propID);
    const model = content && 'equipID' in content && analysesCardConfig.getModelInfoByID(content.equipID);
    return model ? includes(filter[SHOP_TYPE_INDEX.EQUIP], model.pos) : false;
  },
  [SHOP_TYPE_INDEX.MOUTH_CARD]: ({ level }, filter) => Boolean(level) && filter[SHOP_TYPE_INDEX.MOUTH_CARD] === level,
};

const stockOf = (shopType: number) => analysesGameConfig.getShopPropInfosByType(shopType) ?? [];

export const goodsOf = (shopType: number, filter: Filter): ShopPropInfo[] =>
  stockOf(shopType).filter((goods) => FILTERS[shopType]?.(goods, filter));

export function cardShopTerms(): string {
  const levels = stockOf(SHOP_TYPE_INDEX.MOUTH_CARD).map((goods) => goods.distVerifyType[SHOP_VERIFY_TYPE.VIP] ?? 0);
  return `需要拥有周卡,月卡,季卡,年卡,其中一种且vip等级达到${Math.max(0, ...levels)}级玩家可购买`;
}

interface Deal<R> {
  propID: string;
  costType: number;
  cost(): number;
  send(): Call<R & ClaimReply>;
  granted?(res: R): unknown;
}

/** Asks, buys, while the button rests, and shows what was bought. Nothing happens for a prop that the table lacks. */
export function offerGoods<R extends ClaimReply>(button: Button, deal: Deal<R>): void {
  const { propID, costType, cost, send, granted } = deal;
  const [name, asked] = [propNameOf(propID), cost()];
  if (!name) return;
  const rules = claiming<R>({ title: '购买成功', as: 'toast', spends: true, granted });
  // A discount may end while the question stands: nobody pays more than he has agreed to.
  const buy = () => (cost() > asked ? offerGoods(button, deal) : void request(button, send, rules));
  const price = { costType, costValue: asked };
  void askToPay(`购买${name}花费${priceInWords(price)}`, price, buy);
}
