/** What a buyer must have reached. */
export enum SHOP_VERIFY_TYPE {
  /** Stages of the endless challenge. */
  UNLIMIT_COPY = 1,
  MAGIC_TOWER = 2,
  PVP = 3,
  GUILD = 4,
  /** The level of his month card. */
  MOUTH_CARD = 13,
  VIP = 14,
  LOVE_LEVEL = 15,
}

/** The shops; also the first argument of the call that buys something. */
export enum SHOP_TYPE_INDEX {
  NONE = 0,
  /** The shop of the magic tower. */
  PRESTIGE = 1,
  GUILD = 2,
  PROP = 3,
  CARD = 4,
  EQUIP = 5,
  ACADEMIC = 6,
  /** Goods that a screen offers when they are missing. */
  QUICK = 7,
  EXCHANGE = 8,
  HAPPY_POINT = 9,
  /** The shop of the matches. */
  HONOR = 10,
  /** The shop of couples. */
  LOVE = 11,
  REFRESH = 12,
  /** Goods for players who have a month card. The month cards themselves are sold on another tab. */
  MOUTH_CARD = 13,
  FULL_GROUP_BUY = 14,
}
