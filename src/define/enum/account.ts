/** What is special about a server group. Most kinds are for testers. */
export enum ACCOUNT_WHITE {
  /** A group for everybody. */
  NONE = 0,
  /** Also shows activities that are still being tested. */
  WHITE = 1,
  /** Offers the map editor. */
  EDITOR = 2,
  EDITOR_MAP = 3,
  /** Gives what is bought without a payment. */
  RECHARGE = 4,
  /** Lets nobody in before its opening time. */
  WHITE_TEST = 5,
}

/** What a call with a phone number asks for. */
export enum PHONE_BINDING {
  BIND = 1,
  UNBIND = 2,
}

/** Spare: the market uses COST_TYPE. The numbers are those of ROLE_BASE_ID. */
export enum ROLE_CURRENCY_TYPE {
  COIN = 1,
  MONEY = 2,
  EXP = 6,
  CHEESE = 7,
  VIP = 8,
  INSURANCE = 9,
  ACADEMIC = 10,
  LESSON = 11,
  PVP = 30,
}

/** What a cost is paid in. Currencies have the same number as in ROLE_BASE_ID. */
export enum COST_TYPE {
  COIN = 1,
  /** Ingots, which players buy for real money. */
  MONEY = 2,
  PROP = 3,
  CARD = 4,
  EQUIP = 5,
  CHEESE = 7,
  /** Diamonds. */
  INSURANCE = 9,
  ACADEMIC = 10,
  HAPPY_POINT = 13,
  HONOR = 14,
  GUILD_COIN = 185,
}

/** Whether a role's figure is a boy or a girl ("gender"): its `sirdarId`. */
export enum ROLE_GANDER_TYPE {
  BOY = 1,
  GIRL = 2,
}

/** Spare: the state of a server group. */
export enum GAME_GROUP_STATUS {
  IDLE = 1,
  BUSY = 2,
  RECOMMEND = 3,
  EXAMINE = 4,
  WHITE = 5,
}

/** Spare. */
export enum ACCOUNT_TYPE {
  PLAYER = 0,
  ROBOT = 1,
}

/** Spare. */
export enum SERVER_STATUS {
  OPENED = 1,
  CLOSING = 2,
  CLOSED = 0,
}

/** Spare: the state of a payment. */
export enum RECHARGE_MONEY_VEXA_STATUS {
  ERROR = 1,
  SUCCESS = 2,
  FAILED = 3,
}

/** Punishment of a role. */
export enum PUNISH_METHOD_TYPE {
  NONE = 0,
  /** The player can play, but not chat. */
  PROHIBITION = 1,
  ACCOUNT_BANNED = 5,
}

/** Spare: why a role was punished. */
export enum PUNISH_ORIGIN_TYPE {
  NONE = 0,
  SYSTEM = 1,
  SEND_CHAT_NOT_SPEAKER = 2,
  SPEECH_VIOLATION = 3,
  ADMIN = 4,
}

/** Kind of a purchase, sent with every purchase request. */
export enum RECHARGE_TYPE {
  /** Ingots. */
  MONEY = 1,
  /** An activity's award, which is bought directly. */
  RMB = 2,
  /** A month card. */
  MONTH = 3,
}

/** Spare: the client's own numbers for month cards (DIST_MONTH_CARD_LEVEL) are one lower. */
export enum MONTH_CARD_LEVEL_TYPE {
  WEEKLY = 3,
  MONTH = 4,
  SEASON = 5,
  YEAR = 6,
}

/** Spare: what a server has done to a stored record. */
export enum DATA_OPT_STATUS {
  NONE = 0,
  ADD = 1,
  UPDATE = 2,
  DELETE = 3,
  ERROR = 4,
  DELTA = 5,
}

/** Spare: what administrators can give to players, or take from them. */
export enum WELFARE_APPLY_TYPE {
  BASE = 1,
  CARD = 2,
  PROPS = 3,
  EQUIP = 4,
  RECHARGE = 5,
  MAIL = 6,
  DELETE_CARD = 7,
  DELETE_EQUIP = 8,
  UPDATE_CARD = 9,
}

/** Spare: what ingots were spent for. */
export enum CONSUME_TYPE {
  SHOP = 1,
  HAPPY = 2,
  UPGRADE = 3,
  TRANSFER = 4,
  ACTIVITY = 5,
  WISH = 6,
  RESET = 7,
  TRAIN = 8,
  COOKERY = 9,
  EQUIP = 10,
}
