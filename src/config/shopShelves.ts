/** Sorts the shop's goods onto shelves, the sub-tabs of each of its tabs. */
import { MODEL_TYPE, PROP_SUBTYPE, PROP_TYPE, SHOP_TYPE_INDEX } from '../define';
import { analysesCardConfig } from './analysesCardConfig';
import { analysesConfig } from './analysesConfig';
import { analysesGameConfig } from './analysesGameConfig';
import { analysesPropConfig } from './analysesPropConfig';
import type { ShopPropInfo } from './records/game';

type Filter = Record<number, unknown>;

const includes = (list: unknown, value: unknown) => Array.isArray(list) && list.includes(value);

function firstContent(propID: string) {
  const prop = analysesPropConfig.getPropInfoByID(propID);
  const isBag = prop?.propType === PROP_TYPE.PROP && prop.subType === PROP_SUBTYPE.GIFT_BAG;
  return isBag ? analysesPropConfig.getGiftInfoByID(propID)?.arrGiftContentList[0] : undefined;
}

/**
 * Whether goods that ask for a level stand on the shelf of this one. Operators also sell goods for levels that have no shelf:
 * these stand on the next lower one.
 */
export function isOnShelf(asked: number, shelf: unknown, tab: string, filterKey: number): boolean {
  const shelves = (analysesConfig.getFormMenuLabelByType(tab) ?? [])
    .flatMap(({ arrSubMenuLabelList = [] }) => arrSubMenuLabelList)
    .flatMap(({ distMenuVerifyType }) => Number(distMenuVerifyType?.[filterKey]) || []);
  const lower = shelves.filter((level) => level <= asked);
  return shelf === (lower.length ? Math.max(...lower) : Math.min(...shelves));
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
    // The type 0 is for goods that hold no card.
    return card ? card.baseType === wanted || includes(wanted, card.baseType) : wanted === 0;
  },
  [SHOP_TYPE_INDEX.EQUIP]({ propID }, filter) {
    const content = firstContent(propID);
    const model = content && 'equipID' in content && analysesCardConfig.getModelInfoByID(content.equipID);
    return model ? includes(filter[SHOP_TYPE_INDEX.EQUIP], model.pos) : false;
  },
  [SHOP_TYPE_INDEX.MOUTH_CARD]: ({ level = 0 }, { [SHOP_TYPE_INDEX.MOUTH_CARD]: shelf }) =>
    isOnShelf(level, shelf, 'shop', SHOP_TYPE_INDEX.MOUTH_CARD),
};

export const goodsOf = (shopType: number, filter: Filter): ShopPropInfo[] =>
  (analysesGameConfig.getShopPropInfosByType(shopType) ?? []).filter((goods) => FILTERS[shopType]?.(goods, filter));
