import { f, num, opt, record, text, type ValueOf } from '../schema';

/**
 * A card that the player owns; `level` is its number of stars. Its two talents have the ids `randAttr1` and `randAttr3`
 * and the levels `randAttr2` and `randAttr4`. `setTradeFlag` is 2 for a card that its owner has locked. `dataType` is
 * only set in copies that are made for item cells.
 */
export const CardData = record(
  f('uin', num),
  f('uniqueId', text),
  f('cardId', num),
  f('level', num),
  f('foreverName', text),
  f('bind', num),
  f('tradeCount', num),
  f('setTradeFlag', num),
  f('randAttr1', num),
  f('randAttr2', num),
  f('randAttr3', num),
  f('randAttr4', num),
  f('randAttrTime', num),
  f('expiredTime', num),
  opt('dataType', num),
);
export type CardData = ValueOf<typeof CardData>;

/** A card for the goddess ruins. `setTradeFlag` holds the number of its slot. */
export const GoddessCardData = CardData;
export type GoddessCardData = ValueOf<typeof GoddessCardData>;

/** The level of a kind of card, which all cards of that kind share. It has nothing to do with their stars. */
export const CardLevelData = record(f('uin', num), f('cardId', num), f('level', num));
export type CardLevelData = ValueOf<typeof CardLevelData>;
