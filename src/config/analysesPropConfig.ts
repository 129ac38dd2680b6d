import { MathUtil } from '../core/mathUtil';
import { TimeUtil } from '../core/timeUtil';
import {
  DATA_TYPE,
  DIST_CURRENCY_PROP,
  DIST_GRID_PROP,
  DIST_MONTH_CARD_LEVEL,
  DIST_PRIVILEGE_PROP,
  DIST_SPEED_PROP,
  GIFT_CONTENT_TYPE,
  NullCard,
  NullEquip,
  PROP_TYPE,
} from '../define';
import type { AwardItemData, CardData, EquipData } from '../protocols/records';
import { CONFIG_TABLES, fillTables } from './configTables';
import type {
  AssistantInfo,
  CardContent,
  ChestInfo,
  CurrencyContent,
  EquipContent,
  GiftContent,
  GiftInfo,
  MaterialExchange,
  PropContent,
  PropInfo,
  PropTypeLabel,
  SpiceInfo,
} from './records/prop';

/** How many days a card's new random attributes last. */
export const RAND_ATTR_DAYS = 30;
const USABLE_PROPS = [DIST_PRIVILEGE_PROP, DIST_SPEED_PROP, DIST_GRID_PROP, DIST_CURRENCY_PROP];

/** Tables of props, gifts, chests, spices, upgrade helpers and exchanges. Keys are hexadecimal ids. */
export class AnalysesPropConfig {
  distChestInfos: Record<string, ChestInfo> = {};
  distGiftInfos: Record<string, GiftInfo> = {};
  distPropInfos: Record<string, PropInfo> = {};
  distSpiceInfos: Record<string, SpiceInfo> = {};
  distAssistantInfos: Record<string, AssistantInfo> = {};
  distMaterialExchanges: Record<string, MaterialExchange> = {};
  // From here on, all tables are loaded but not used.
  distUseProps: unknown = {};
  distPropTypes: Record<number, PropTypeLabel> = {};

  initPropConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.prop, fileName, table);
  }

  getPropInfoByID(propID: string): PropInfo | undefined {
    return this.distPropInfos[propID];
  }

  getPropInfos(): Record<string, PropInfo> {
    return this.distPropInfos;
  }

  getPropInfoBySubType(subType: number): PropInfo[] {
    return Object.values(this.distPropInfos).filter(
      (info) => info.propType === PROP_TYPE.PROP && info.subType === subType,
    );
  }

  getGiftInfoByID(giftID: string): GiftInfo | undefined {
    return this.distGiftInfos[giftID];
  }

  getChestInfoByID(chestID: string): ChestInfo | undefined {
    return this.distChestInfos[chestID];
  }

  getSpiceInfoByID(propID: string): SpiceInfo | undefined {
    return this.distSpiceInfos[propID];
  }

  getSpiceInfoList(): SpiceInfo[] {
    return Object.values(this.distSpiceInfos);
  }

  getAssistantInfoByID(propID: string): AssistantInfo | undefined {
    return this.distAssistantInfos[propID];
  }

  getAssistantInfos(): Record<string, AssistantInfo> {
    return this.distAssistantInfos;
  }

  getSpicesAssistantInfo(propID: string): SpiceInfo | AssistantInfo | null {
    return this.distSpiceInfos[propID] ?? this.distAssistantInfos[propID] ?? null;
  }

  getMaterialExchangeByID(exchangeID: string): MaterialExchange | undefined {
    return this.distMaterialExchanges[exchangeID];
  }

  getMaterialExchangeByCostID(costPropID: string): MaterialExchange | null {
    return Object.values(this.distMaterialExchanges).find((exchange) => exchange.costPropID === costPropID) ?? null;
  }

  /** Whether the player can use the prop directly, so that it gets a button for that. */
  checkUsePropInfo(propID: string): boolean {
    return (
      USABLE_PROPS.some((props) => propID in props) ||
      Object.values(DIST_MONTH_CARD_LEVEL).some((card) => card.propID === propID)
    );
  }

  /** The card in a gift that contains only one card. Its `expiredTime` is a duration here, not a date. */
  getGiftCardInfo(giftID: string): CardData | null {
    const content = this.onlyContent(giftID);
    return isCard(content) ? { ...NullCard, ...cardFields(content), expiredTime: content.expiredTime } : null;
  }

  /** As `getGiftCardInfo`, for equipment. */
  getGiftEquipInfo(giftID: string): EquipData | null {
    const content = this.onlyContent(giftID);
    return isEquip(content) ? equipFields(content) : null;
  }

  getGiftCurrencyInfo(giftID: string): CurrencyContent | null {
    const content = this.onlyContent(giftID);
    return isCurrency(content) ? content : null;
  }

  getGiftCardByCardID(modelID: string): GiftInfo | null {
    const holdsCard = (gift: GiftInfo) => {
      const [content, ...others] = gift.arrGiftContentList;
      return others.length === 0 && isCard(content) && content.modelID === modelID;
    };
    return Object.values(this.distGiftInfos).find(holdsCard) ?? null;
  }

  /** The gifts that contain this equipment. A gift that contains it twice is listed twice. */
  getGiftEquipByModelID(equipID: string): GiftInfo[] {
    return Object.values(this.distGiftInfos).flatMap((gift) =>
      gift.arrGiftContentList.filter((content) => isEquip(content) && content.equipID === equipID).map(() => gift),
    );
  }

  /** The equipment that a chest can contain. `expiredTime` is a duration here, not a date. */
  getAutoChestEquipDataList(chestID: string): EquipData[] {
    return (this.distChestInfos[chestID]?.arrGiftContentList ?? []).filter(isEquip).map(equipFields);
  }

  /**
   * What a player gets for opening a gift `times` times. Equal props are added up, and come last, sorted by id.
   * @param uin the owner that is written into the items; any number will do if they are only shown
   */
  dealGiftData(uin: number, gift: GiftInfo, times: number, now: number): AwardItemData[] {
    const items: AwardItemData[] = [];
    const propCounts: Record<number, number> = {};
    for (let pass = 0; pass < times; pass++) {
      for (const content of gift.arrGiftContentList) {
        if (isProp(content)) {
          const propsId = MathUtil.hex2int(content.propID);
          propCounts[propsId] = (propCounts[propsId] ?? 0) + content.propCount;
        } else items.push(...receivedItem(uin, content, now));
      }
    }
    for (const [propsId, propsCount] of Object.entries(propCounts)) {
      items.push({ dataType: DATA_TYPE.PROP, uin, propsId: Number(propsId), propsCount });
    }
    return items;
  }

  /**
   * What one opening gives, with all amounts multiplied, for lists that show several equal gifts at once.
   * @param uin as for `dealGiftData`
   */
  dealClientGiftData(uin: number, gift: GiftInfo, multiplier: number, now: number): AwardItemData[] {
    return gift.arrGiftContentList.flatMap((content) => receivedItem(uin, content, now, multiplier));
  }

  private onlyContent(giftID: string): GiftContent | undefined {
    const contents = this.distGiftInfos[giftID]?.arrGiftContentList;
    return contents?.length === 1 ? contents[0] : undefined;
  }
}

const isCurrency = (content?: GiftContent): content is CurrencyContent =>
  content?.giftContentType === GIFT_CONTENT_TYPE.CURRENCY;
const isProp = (content?: GiftContent): content is PropContent => content?.giftContentType === GIFT_CONTENT_TYPE.PROP;
const isCard = (content?: GiftContent): content is CardContent => content?.giftContentType === GIFT_CONTENT_TYPE.CARD;
const isEquip = (content?: GiftContent): content is EquipContent =>
  content?.giftContentType === GIFT_CONTENT_TYPE.EQUIP;

const cardFields = (content: CardContent) => ({
  cardId: MathUtil.hex2int(content.modelID),
  level: content.star,
  bind: content.bind,
  randAttr1: content.randAttrId,
  randAttr2: content.randAttrLevel,
});

/** `expiredTime` is still a duration here. */
const equipFields = (content: EquipContent): EquipData => ({
  ...NullEquip,
  itemId: MathUtil.hex2int(content.equipID),
  bind: content.bind,
  expiredTime: content.expiredTime ?? 0,
});

const expiry = (now: number, lifetime = 0) => (lifetime > 0 ? now + lifetime : 0);

/**
 * The record of one gift content as the player gets it; empty for an unknown kind. A card has no count, so the
 * multiplier is stored in `foreverName`, from which item cells show it.
 */
function receivedItem(uin: number, content: GiftContent, now: number, multiplier?: number): AwardItemData[] {
  const times = multiplier ?? 1;
  switch (content.giftContentType) {
    case GIFT_CONTENT_TYPE.CURRENCY:
      return [{ dataType: DATA_TYPE.ROLE, uin, baseId: content.baseId, value: content.value * times, type: 0 }];
    case GIFT_CONTENT_TYPE.PROP:
      return [
        {
          dataType: DATA_TYPE.PROP,
          uin,
          propsId: MathUtil.hex2int(content.propID),
          propsCount: content.propCount * times,
        },
      ];
    case GIFT_CONTENT_TYPE.CARD:
      return [
        {
          ...NullCard,
          ...cardFields(content),
          dataType: DATA_TYPE.CARD,
          uin,
          uniqueId: MathUtil.generateUniqueID(),
          foreverName: multiplier === undefined ? '' : String(multiplier),
          expiredTime: expiry(now, content.expiredTime),
          randAttrTime: TimeUtil.systemTime(RAND_ATTR_DAYS, now),
        },
      ];
    case GIFT_CONTENT_TYPE.EQUIP:
      return [
        {
          ...equipFields(content),
          dataType: DATA_TYPE.EQUIP,
          uin,
          uniqueId: MathUtil.generateUniqueID(),
          expiredTime: expiry(now, content.expiredTime),
        },
      ];
    default:
      return [];
  }
}

export const analysesPropConfig = new AnalysesPropConfig();
