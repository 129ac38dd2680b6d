import { f, num, opt, record, text, type ValueOf } from '../schema';

/** A card that the player owns. `dataType` is only set in copies that are made for item cells. */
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

export const CardLevelData = record(f('uin', num), f('cardId', num), f('level', num));
export type CardLevelData = ValueOf<typeof CardLevelData>;
