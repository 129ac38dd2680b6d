/** What an item cell shows of each kind of record. */
import { picture } from '../../components/kit';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { ShopPropInfo } from '../../config/records/game';
import type { GiftContent, PropInfo } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import type { ItemRecord } from '../../data/items';
import {
  COST_TYPE,
  DATA_TYPE,
  DIST_PEBBLE_ID_BIND,
  EQUIP_POS_TYPE,
  EQUIP_SUB_TYPE,
  GIFT_CONTENT_TYPE,
  ITEM_BIND_STATUS,
  PROP_SUBTYPE,
  PROP_TYPE,
} from '../../define';
import { assets } from '../../engine';
import { gradeOfStar, TOP_GRADE } from './cardParts';
import { foodIcon, mouseIcon } from './modelPictures';

/** A field is missing if the record says nothing about it. */
export interface ItemLook {
  icon?: string;
  count?: number;
  star?: number;
  bind?: number;
  expiredTime?: number;
  wearStatus?: number;
  sockets?: number[];
  probability?: number;
  /** The frame has the colour of this grade. Items with a grade above 0 sparkle. */
  grade?: number;
  /** The grade for the colour of the frame, if it isn't `grade`. */
  frame?: number;
  /** True for a prize that has already been won. */
  isSpent?: boolean;
  /** Whether the item can be opened. The bag marks such items with a red dot. */
  isGift?: boolean;
}

const FIRST_FOOD_ID = 0x10000000;
const WEAPONS = [EQUIP_POS_TYPE.MAIN_WEAPON, EQUIP_POS_TYPE.SUB_WEAPON, EQUIP_POS_TYPE.SUPER_WEAPON];
const GIFTS = [PROP_SUBTYPE.GIFT_BAG, PROP_SUBTYPE.EXPERIENCE_PROPS];

export const propIcon = (name: string | number) => `image/props/${name}`;
const cardIcon = (modelID: string) => (MathUtil.hex2int(modelID) < FIRST_FOOD_ID ? mouseIcon : foodIcon)(modelID);

/** The picture of a price's currency, or of the prop to pay with. */
export function costIcon({ costType, costPropID = '' }: ShopPropInfo['costCurrency']): string {
  if (costType !== COST_TYPE.PROP) return picture(`currency_${costType}`);
  const paid = analysesPropConfig.getPropInfoByID(costPropID);
  return paid ? propIcon(paid.icon) : '';
}

/** The small picture of a prop that pays. An operator may take any: those without one are shown by their large picture. */
export function payIcon(propID: string): string {
  const small = picture(propID);
  return assets.hasFile(small) ? small : costIcon({ costType: COST_TYPE.PROP, costValue: 0, costPropID: propID });
}

/** Among props only spices, assistants and pebbles are ever bound. */
export const bindOfProp = (propID: string): number =>
  analysesPropConfig.getSpicesAssistantInfo(propID)?.bind ?? DIST_PEBBLE_ID_BIND[propID] ?? ITEM_BIND_STATUS.UN_BIND;

const OPEN_SOCKET = 1;

/** The three gem sockets of a weapon: 0 for no socket, 1 for an empty one, higher numbers for a gem. */
export const socketsOf = ({ gem0 = 0, gem1 = 0, gem2 = 0 }: ItemRecord, pos: number | undefined): number[] =>
  pos !== undefined && WEAPONS.includes(pos) ? [gem0, gem1, gem2] : [];

export function itemLook(item: ItemRecord): ItemLook {
  const { propsId = 0, propsCount = 0, probability } = item;
  switch (item.dataType) {
    case DATA_TYPE.PROP:
      return propLook(MathUtil.dec2hex(propsId), propsCount);
    case DATA_TYPE.CARD: {
      const icon = cardIcon(MathUtil.dec2hex(item.cardId ?? 0));
      // When several gifts are opened at once, `foreverName` holds the number of these cards.
      const count = Number(item.foreverName) || 0;
      return { icon, star: item.level, frame: gradeOfStar(item.level), bind: item.bind, count };
    }
    case DATA_TYPE.EQUIP:
      return equipLook(item);
    case DATA_TYPE.ROLE:
      return currencyLook(item.baseId ?? 0, item.value ?? 0);
    case DATA_TYPE.GIFT:
      return { ...contentLook(item as GiftContent), isGift: true };
    case DATA_TYPE.MODEL:
      return { icon: foodIcon(item.modelID ?? '') };
    case DATA_TYPE.HAPPY: {
      const look = propLook(MathUtil.dec2hex(propsId), propsCount, [PROP_SUBTYPE.GIFT_BAG]);
      const isSpent = item.awardStatus === 1;
      // The wheel's `propGrade` only decides whether a prize sparkles. The frame keeps the prize's own colour.
      const frame = isSpent ? 0 : (look.frame ?? look.grade);
      return { ...look, probability, isSpent, frame, grade: isSpent ? 0 : item.propGrade, isGift: false };
    }
    default:
      return {};
  }
}

/** The grade that gives the frame its colour, from 0 to 5. */
export const frameGrade = ({ grade = 0, frame = grade }: ItemLook) => Math.min(frame, TOP_GRADE);
export const itemGrade = (item: ItemRecord) => frameGrade(itemLook(item));

/** A gift with only one thing in it looks like that thing, and several such gifts like all that is in them. */
function propLook(propID: string, count: number, giftTypes: readonly number[] = GIFTS): ItemLook {
  const info = analysesPropConfig.getPropInfoByID(propID);
  if (!info) return {};
  const look = { icon: propIcon(info.icon), grade: info.grade, count, bind: bindOfProp(propID), star: starOf(info) };
  const isGift = info.propType === PROP_TYPE.PROP && giftTypes.includes(info.subType);
  const contents = isGift ? analysesPropConfig.getGiftInfoByID(propID)?.arrGiftContentList : undefined;
  if (!contents) return look;
  if (contents.length !== 1) return { ...look, isGift };
  const content = contentLook(contents[0]!);
  // Cells that only tell which gift it is have the count 0.
  return { ...look, ...content, count: (content.count ?? 1) * (count || 1), isGift };
}

function starOf({ propID, propType, subType }: PropInfo): number | undefined {
  const isGem = propType === PROP_TYPE.EQUIPMENT && subType === EQUIP_SUB_TYPE.GEM;
  return (isGem ? analysesEquipConfig.getGemLevelByID(propID) : analysesPropConfig.getGiftCardInfo(propID))?.level;
}

function contentLook(content: GiftContent): ItemLook {
  const { probability } = content;
  switch (content.giftContentType) {
    case GIFT_CONTENT_TYPE.CARD: {
      const { modelID, star, expiredTime } = content;
      return { icon: cardIcon(modelID), star, frame: gradeOfStar(star), expiredTime, probability };
    }
    case GIFT_CONTENT_TYPE.EQUIP: {
      const model = analysesCardConfig.getModelInfoByID(content.equipID);
      const looks = model && { icon: propIcon(model.resourceID), frame: finenessOf(content.equipID) };
      return { ...looks, bind: ITEM_BIND_STATUS.UN_BIND, probability };
    }
    case GIFT_CONTENT_TYPE.PROP:
      return { ...propLook(content.propID, content.propCount), probability };
    case GIFT_CONTENT_TYPE.CURRENCY:
      return { ...currencyLook(content.baseId, content.value), probability };
    default:
      return {};
  }
}

function currencyLook(baseId: number, value: number): ItemLook {
  const id = MathUtil.dec2hex(baseId);
  return {
    icon: propIcon(baseId),
    frame: analysesPropConfig.getPropInfoByID(id)?.grade,
    count: analysesPropConfig.getGiftCurrencyInfo(id)?.value ?? value,
    bind: bindOfProp(id),
  };
}

/** Counts the skills and gems of a piece of equipment. This replaces its grade, which the tables don't have. */
function finenessOf(equipID: string, { attrId1, attrId2, attrId3, gem0 = 0, gem1 = 0, gem2 = 0 }: ItemRecord = {}) {
  const own = [attrId1, attrId2, attrId3].filter(Boolean).length;
  const gems = [gem0, gem1, gem2].filter((gem) => gem > OPEN_SOCKET).length;
  return (analysesEquipConfig.getEquipFixedAttrList(equipID)?.length ?? 0) + own + gems;
}

function equipLook(equip: ItemRecord): ItemLook {
  const equipID = MathUtil.dec2hex(equip.itemId ?? 0);
  const model = analysesCardConfig.getModelInfoByID(equipID);
  return {
    icon: model && propIcon(model.resourceID),
    frame: finenessOf(equipID, equip),
    sockets: socketsOf(equip, model?.pos),
    wearStatus: equip.status,
    expiredTime: equip.expiredTime,
  };
}
