// Empty records for items of a player. Copy a record before you fill it in.

/** A player's card. */
export const NullCard = {
  uin: 0,
  uniqueId: '',
  cardId: 0,
  level: 0,
  foreverName: '',
  bind: 0,
  tradeCount: 0,
  setTradeFlag: 0,
  randAttr1: 0,
  randAttr2: 0,
  randAttr3: 0,
  randAttr4: 0,
  randAttrTime: 0,
  expiredTime: 0,
};

/** A stack of props. */
export const NullProp = { uin: 0, propsId: 0, propsCount: 0 };

/** An equipment piece. */
export const NullEquip = {
  uin: 0,
  uniqueId: '',
  itemId: 0,
  bind: 0,
  gem0: 0,
  gem1: 0,
  gem2: 0,
  attrId1: 0,
  attrValue1: 0,
  attrId2: 0,
  attrValue2: 0,
  attrId3: 0,
  attrValue3: 0,
  status: 0,
  expiredTime: 0,
};
