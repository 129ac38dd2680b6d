import type { GIFT_CONTENT_TYPE } from '../../define';

/** An amount of one prop, as awards, costs and recipes list it. */
export interface AwardPropInfo {
  propID: string;
  propCount: number;
}

/** Cost or rate by COST_TYPE or ROLE_BASE_ID. */
export type CurrencyMap = Record<number, number>;

export interface PropInfo {
  propID: string;
  propName: string;
  /** May hold a "%d" for the screens to fill. */
  propDesc: string;
  propType: number;
  /** MATERIAL_SUBTYPE, EQUIP_SUB_TYPE or PROP_SUBTYPE, by the prop's type. */
  subType: number;
  icon: string;
  /** Quality frame; 0 or absent for none. */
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
  /** Relative draw weight, in chests alone. */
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
  /** Lifetime in seconds; 0 for none. */
  expiredTime: number;
  randAttrId: number;
  randAttrLevel: number;
}

export interface EquipContent extends ContentWeight {
  giftContentType: GIFT_CONTENT_TYPE.EQUIP;
  equipID: string;
  bind: number;
  /** Lifetime in seconds; 0 or absent for none. */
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
  /** Star of the composed card. */
  level: number;
  bind: number;
  distCostCurrency: CurrencyMap;
}

export interface AssistantInfo {
  level: number;
  /** Multiplies the chance of an upgrade. */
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
