import type { GIFT_CONTENT_TYPE } from '../../define';

/** A prop and its number, used in awards, prices and recipes. */
export interface AwardPropInfo {
  propID: string;
  propCount: number;
}

/** Costs or chances, by COST_TYPE or ROLE_BASE_ID. */
export type CurrencyMap = Record<number, number>;

export interface PropInfo {
  propID: string;
  propName: string;
  /** May contain "%d", which screens replace by a number. */
  propDesc: string;
  propType: number;
  /** MATERIAL_SUBTYPE, EQUIP_SUB_TYPE or PROP_SUBTYPE, by the prop's type. */
  subType: number;
  icon: string;
  /** The quality, which decides the frame around the icon; 0 or missing for no frame. */
  grade?: number;
  trade: number;
  sellCount?: number;
  sellId?: string;
}

export interface PropTypeLabel {
  propType: number;
  value: number;
  label: string;
  children: { propType: number; value: number; label: string }[];
}

interface ContentWeight {
  /** The weight in the draw, only in chests. */
  probability?: number;
}

export interface CurrencyContent extends ContentWeight {
  giftContentType: GIFT_CONTENT_TYPE.CURRENCY;
  baseId: number;
  value: number;
}

export interface PropContent extends ContentWeight {
  giftContentType: GIFT_CONTENT_TYPE.PROP;
  propID: string;
  propCount: number;
}

export interface CardContent extends ContentWeight {
  giftContentType: GIFT_CONTENT_TYPE.CARD;
  modelID: string;
  star: number;
  bind: number;
  /** How long the card lasts, in seconds; 0 means for ever. */
  expiredTime: number;
  randAttrId: number;
  randAttrLevel: number;
}

export interface EquipContent extends ContentWeight {
  giftContentType: GIFT_CONTENT_TYPE.EQUIP;
  equipID: string;
  bind: number;
  /** How long the equipment lasts, in seconds; 0 or missing means for ever. */
  expiredTime?: number;
}

export type GiftContent = CurrencyContent | PropContent | CardContent | EquipContent;

export interface GiftInfo {
  giftID: string;
  giftName: string;
  operator: number;
  arrGiftContentList: GiftContent[];
}

export interface ChestInfo {
  chestID: string;
  chestName: string;
  keyPropsID?: string;
  keyPropsCount: number;
  digCount: number;
  arrGiftContentList: GiftContent[];
}

export interface SpiceInfo {
  propID: string;
  propCount: number;
  /** The star level of a card that is made with this spice. */
  level: number;
  bind: number;
  distCostCurrency: CurrencyMap;
}

export interface AssistantInfo {
  level: number;
  /** The chance of an upgrade is multiplied by this. */
  ratio: number;
  distCostCurrency: CurrencyMap;
  bind: number;
}

export interface MaterialExchange {
  costPropID: string;
  costCount: number;
  propID: string;
  propName: string;
  maxCount: number;
}
