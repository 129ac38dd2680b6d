import { GIFT_CONTENT_TYPE } from '../../define';
import { byNumber, type Held, key, kind, list, needed, num, oneOf, optional, or, row, text } from '../columns';

/** A prop and its number, used in awards, prices and recipes. */
export const AwardPropInfo = row({
  propID: needed(text),
  propCount: or(num, 1),
});
export type AwardPropInfo = Held<typeof AwardPropInfo>;

/** Costs or chances, by COST_TYPE or ROLE_BASE_ID. */
export const CurrencyMap = byNumber(num);
export type CurrencyMap = Held<typeof CurrencyMap>;

export const PropInfo = row({
  propID: key(text),
  propName: text,
  /** May contain "%d", which screens replace by a number. */
  propDesc: text,
  propType: num,
  /** MATERIAL_SUBTYPE, EQUIP_SUB_TYPE or PROP_SUBTYPE, by the prop's type. */
  subType: num,
  icon: or(text, ({ propID }) => String(propID)),
  /** The quality, which decides the frame around the icon; 0 or missing for no frame. */
  grade: optional(num),
  trade: num,
  sellCount: optional(num),
  sellId: optional(text),
});
export type PropInfo = Held<typeof PropInfo>;

export interface PropTypeLabel {
  propType: number;
  value: number;
  label: string;
  children: { propType: number; value: number; label: string }[];
}

const inChests = {
  /** The weight in the draw, only in chests. */
  probability: optional(num),
};

export const CurrencyContent = row({
  ...inChests,
  giftContentType: kind(GIFT_CONTENT_TYPE.CURRENCY),
  baseId: needed(num),
  value: num,
});
export type CurrencyContent = Held<typeof CurrencyContent>;

export const PropContent = row({
  ...inChests,
  giftContentType: kind(GIFT_CONTENT_TYPE.PROP),
  ...AwardPropInfo.columns,
});
export type PropContent = Held<typeof PropContent>;

export const CardContent = row({
  ...inChests,
  giftContentType: kind(GIFT_CONTENT_TYPE.CARD),
  modelID: needed(text),
  star: num,
  bind: num,
  /** How long the card lasts, in seconds; 0 means for ever. */
  expiredTime: num,
  randAttrId: num,
  randAttrLevel: num,
});
export type CardContent = Held<typeof CardContent>;

export const EquipContent = row({
  ...inChests,
  giftContentType: kind(GIFT_CONTENT_TYPE.EQUIP),
  equipID: needed(text),
  bind: num,
  /** How long the equipment lasts, in seconds; 0 or missing means for ever. */
  expiredTime: optional(num),
});
export type EquipContent = Held<typeof EquipContent>;

export const GiftContent = oneOf('giftContentType', {
  [GIFT_CONTENT_TYPE.CURRENCY]: CurrencyContent,
  [GIFT_CONTENT_TYPE.PROP]: PropContent,
  [GIFT_CONTENT_TYPE.CARD]: CardContent,
  [GIFT_CONTENT_TYPE.EQUIP]: EquipContent,
});
export type GiftContent = Held<typeof GiftContent>;

export const GiftInfo = row({
  giftID: key(text),
  giftName: text,
  operator: num,
  arrGiftContentList: list(GiftContent),
});
export type GiftInfo = Held<typeof GiftInfo>;

export const ChestInfo = row({
  chestID: key(text),
  chestName: text,
  keyPropsID: optional(text),
  keyPropsCount: num,
  digCount: or(num, 1),
  arrGiftContentList: list(GiftContent),
});
export type ChestInfo = Held<typeof ChestInfo>;

export const SpiceInfo = row({
  propID: key(text),
  propCount: or(num, 1),
  /** The star level of a card that is made with this spice. */
  level: num,
  bind: num,
  distCostCurrency: CurrencyMap,
});
export type SpiceInfo = Held<typeof SpiceInfo>;

export const AssistantInfo = row({
  level: num,
  /** The chance of an upgrade is multiplied by this. */
  ratio: or(num, 1),
  distCostCurrency: CurrencyMap,
  bind: num,
});
export type AssistantInfo = Held<typeof AssistantInfo>;

export const MaterialExchange = row({
  costPropID: needed(text),
  costCount: needed(num),
  propID: needed(text),
  propName: text,
  /** The most at once; no limit if missing. */
  maxCount: or(num, Number.MAX_SAFE_INTEGER),
});
export type MaterialExchange = Held<typeof MaterialExchange>;
