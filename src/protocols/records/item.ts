/*
 * Declares the records for what a player can hold or receive: props, equipment, collections,
 * recipes and prizes. `AwardItemData` repeats the fields of props, cards and equipment in one flat
 * record, so that a single list can mix all kinds of awards.
 */
import { f, num, opt, record, text, type ValueOf } from '../schema';

/** A prop and its number. `dataType` is only set in records that are made for item cells. */
export const PropData = record(opt('uin', num), f('propsId', num), f('propsCount', num), opt('dataType', num));
export type PropData = ValueOf<typeof PropData>;

/**
 * Each `attrIdN` belongs to the `attrValueN` with the same number, so the two have to be read and
 * written as a pair.
 */
export const EquipData = record(
  f('uin', num),
  f('uniqueId', text),
  f('itemId', num),
  f('bind', num),
  f('gem0', num),
  f('gem1', num),
  f('gem2', num),
  f('attrId1', num),
  f('attrValue1', num),
  f('attrId2', num),
  f('attrValue2', num),
  f('attrId3', num),
  f('attrValue3', num),
  f('status', num),
  f('expiredTime', num),
  opt('dataType', num),
);
export type EquipData = ValueOf<typeof EquipData>;

/**
 * Something that the player receives. `dataType` tells whether it is a prop, a card, equipment or a counter's value.
 */
export const AwardItemData = record(
  f('dataType', num),
  opt('uin', num),
  opt('propsId', num),
  opt('propsCount', num),
  opt('uniqueId', text),
  opt('cardId', num),
  opt('level', num),
  opt('foreverName', text),
  opt('bind', num),
  opt('tradeCount', num),
  opt('setTradeFlag', num),
  opt('randAttr1', num),
  opt('randAttr2', num),
  opt('randAttr3', num),
  opt('randAttr4', num),
  opt('randAttrTime', num),
  opt('expiredTime', num),
  opt('itemId', num),
  opt('gem0', num),
  opt('gem1', num),
  opt('gem2', num),
  opt('attrId1', num),
  opt('attrValue1', num),
  opt('attrId2', num),
  opt('attrValue2', num),
  opt('attrId3', num),
  opt('attrValue3', num),
  opt('status', num),
  opt('baseId', num),
  opt('value', num),
  opt('type', num),
);
/**
 * Only `dataType` is required, and the derived type doesn't narrow on it: after a check of
 * `dataType`, the fields of that kind are still optional to the compiler. `uniqueId`, `bind` and
 * `expiredTime` serve both cards and equipment, so their presence alone doesn't tell the kind.
 */
export type AwardItemData = ValueOf<typeof AwardItemData>;

export const CollectData = record(f('collectId', num), f('collectType', num));
export type CollectData = ValueOf<typeof CollectData>;

export const CookeryData = record(f('cookeryId', num), f('cookeryLevel', num));
export type CookeryData = ValueOf<typeof CookeryData>;

/** One prize on the lucky wheel. */
export const HappyAwardData = record(
  f('awardType', num),
  f('awardIndex', num),
  f('awardStatus', num),
  f('weight', num),
);
export type HappyAwardData = ValueOf<typeof HappyAwardData>;

/**
 * `propID` is text here, whereas `propsId` in `PropData` is a number, so convert one before
 * comparing them.
 */
export const WishPropData = record(f('propType', text), f('propID', text), f('propCount', num));
export type WishPropData = ValueOf<typeof WishPropData>;
