/**
 * Kinds of activities. Activities of the same kind differ by their `activityIndex`; ACTIVITY_INDEX names some. Kinds
 * from 200 on are for the first days of a new server group.
 */
export enum ACTIVITY_ID {
  NONE = 0,
  FIXED = 1,
  DAILY = 2,
  SINGLE_RECHARGE = 3,
  TOTAL_RECHARGE = 4,
  CONSUME = 5,
  RECHARGE_RMB = 6,
  FIRST_RECHARGE_RMB = 7,
  DAILY_FIRST_RECHARGE_RMB = 8,
  MONTH_CARD_RMB = 9,
  EXCHANGE = 10,
  WAR_ORDER = 11,
  DAILY_RECHARGE = 14,
  DAILY_ONLINE = 16,
  DAILY_PASS = 17,
  DAILY_PVP = 18,
  DAILY_FOUR = 19,
  DAILY_TEAM = 20,
  DAILY_ACTIVE = 21,
  GEM_UPGRADE = 22,
  DAILY_CONSUME = 23,
  HAPPY_EXCHANGE = 24,
  DAILY_PROP_EXCHANGE = 25,
  SHOP_CONSUME = 26,
  HAPPY_AWARD_CONSUME = 27,
  CARD_UPGRADE_CONSUME = 28,
  CONTINUOUS_DAILY_RECHARGE = 29,
  ELITE = 30,
  YEAR_BOOS = 41,
  RED_BAG = 42,
  TREASURE = 43,
  SEASON_DUN = 44,
  SEASON_END = 45,
  GUILD_TEAM_RANK = 46,
  GUILD_BOSS_RANK = 47,
  GUILD_BOSS_ROLE_RANK = 48,
  PASS_MAP = 49,
  LOVE_RANK = 54,
  CHAPTER_RANK = 55,
  SIGN = 56,
  LOGIN = 57,
  GUILD_SEASON_RANK = 58,
  GUILD_MEMBER_RANK = 59,
  SEA_GOD = 60,
  FOUR_PASS_RANK = 61,
  GODDESS = 62,
  GUILD_BUILD = 63,
  GUILD_TOTAL_RECHARGE = 64,
  GUILD_ROLE_RECHARGE = 65,
  CHALLENGE_RANK = 66,
  WEEKLY = 67,
  CARD_UPGRADE = 68,
  RECALL_ROLE = 69,
  CARD_TRANSLATE = 70,
  CARD_TRANSLATE_CONSUME = 71,
  HISTORY_COST_MONEY = 72,
  HISTORY_COST_PROPS = 73,
  HISTORY_COST_COUPON = 74,
  MONTH_DOUBLE_RECHARGE = 75,
  WEEKLY_LOVE_AWARD = 76,
  GROUP_PROP_EXCHANGE = 77,
  PASS_RANK = 78,
  OPEN_SUPER_DISCOUNT = 200,
  OPEN_SINGLE_RECHARGE = 201,
  OPEN_TOTAL_RECHARGE = 202,
  OPEN_TOTAL_CONSUME = 203,
  /** The lucky cat and its stop-watch. */
  OPEN_LUCKY_CAR = 204,
  OPEN_DAILY_UPGRADE_RANK = 205,
  OPEN_TRANSLATE_RANK = 206,
  OPEN_LIMIT_TIME = 207,
  OPEN_LOGIN = 208,
  OPEN_DAILY_VITALITY = 209,
  OPEN_DAILY_LEVEL_EXP = 210,
}

/** Tabs of the activity screen. */
export enum ACTIVITY_TAB_TYPE {
  NONE = -1,
  NOTICE = 0,
  ACTIVITY_WELFARE = 1,
  ACTIVITY_EXCHANGE = 2,
  ACTIVITY_LIMITED_TIME = 3,
  CONSUME = 4,
  GAME_EXCHANGE = 5,
  DAILY_WELFARE = 6,
  CONTINUOUS_DAILY_RECHARGE = 7,
  RECHARGE_RMB = 8,
  CDK_EXCHANGE = 9,
  MAINTENANCE = 10,
}

/** Spare. */
export enum OPEN_ACTIVITY_TAB_TYPE {
  NONE = 0,
  OPEN_SUPER_DISCOUNT = 1,
  OPEN_SINGLE_RECHARGE = 2,
  OPEN_TOTAL_RECHARGE = 3,
  OPEN_TOTAL_CONSUME = 4,
  OPEN_LUCKY_CAR = 5,
  OPEN_DAILY_UPGRADE_RANK = 6,
  OPEN_TRANSLATE_RANK = 7,
  OPEN_LIMIT_TIME = 8,
  OPEN_LOGIN = 9,
  FIRST_RECHARGE_RMB = 10,
  DAILY_FIRST_RECHARGE_RMB = 11,
}

/** Spare: awards have an ACTIVITY_EXCHANGE_TYPE. */
export enum ACTIVITY_AWARD_TYPE {
  NONE = 0,
  AWARD = 1,
  EXCHANGE = 2,
  MULTIPLE_EXCHANGE = 3,
}

/** What an activity's award costs. */
export enum ACTIVITY_EXCHANGE_TYPE {
  /** Nothing: it has to be earned. */
  AWARD = 1,
  /** One kind of props. */
  SINGLE_EXCHANGE = 2,
  /** Several kinds of props. */
  MULTIPLE_EXCHANGE = 3,
}

/** What a whole activity asks for, and whom it is for. */
export enum ACTIVITY_VERIFY_TYPE {
  COIN = 1,
  INSURANCE = 9,
  DURATION = 1000,
  INSURANCE_COUNT = 1001,
  COIN_COUNT = 1002,
  BOSS_COUNT = 1003,
  DAILY_COUNT = 1004,
  LIMIT_LEVEL = 1005,
  BEGIN_WEEK_DAY = 1006,
  END_WEEK_DAY = 1007,
  DELAY = 1008,
  START_DAY = 1009,
  END_DAY = 1010,
  RESET_TYPE = 1011,
  MAX_LEVEL = 1012,
  CHAPTER_ID = 1013,
  MAP_TYPE = 1014,
  CONTRIBUTE = 1015,
  PASS_COUNT = 1016,
  COST_MONEY = 1017,
  MAX_BUY_COUNT = 1018,
  AUTO_FIGHT_COST = 1019,
  MAP_ID = 1020,
}

/**
 * What an activity's award asks for, and a few keys that only describe it. The rules are in `awardRules.ts`.
 * Descriptions contain these names as placeholders.
 */
export enum ACTIVITY_AWARD_VERIFY_TYPE {
  YEAR_BOOS_MIN_COUNT = 1,
  YEAR_BOOS_MAX_COUNT = 2,
  TREASURE_CHAPTER_ID = 3,
  TREASURE_RAND_CHAPTER_ID = 4,
  TREASURE_DURATION = 5,
  SEASON_LEVEL = 6,
  SEASON_GRADE = 7,
  BOSS_LEVEL = 8,
  BOSS_COUNT = 9,
  MAP_ID = 10,
  WORLD_BOSS_LEVEL = 11,
  START_RANK = 12,
  END_RANK = 13,
  AWARD_INDEX = 14,
  ROLE_LEVEL = 15,
  COST_TYPE = 17,
  ROLE_VIP_LEVEL = 16,
  COST_VALUE = 18,
  /** No condition: how often the award can be taken. */
  MAX_COUNT = 19,
  /** Seconds. */
  ONLINE_TIME = 20,
  PASS_MAP_COUNT = 21,
  PASS_FOUR_COUNT = 22,
  TEAM_COUNT = 23,
  CONSUME_MONEY = 24,
  /** A purchase of ingots for exactly this many yuan. */
  PAY_MONEY = 25,
  /** The price in yuan of the award itself. */
  PAY_RMB = 26,
  CONSUME_PROP_COUNT = 27,
  FULL_COST_VALUE = 28,
  NEED_MONTH_CARD = 29,
  DAY = 30,
  TOTAL_RECHARGE = 31,
  DAILY_ACTIVE = 32,
  PVP_COUNT = 44,
  PASS_ELITE_COUNT = 45,
  CONTRIBUTION = 46,
  TASK_LEVEL = 47,
  BATTLE_LEVEL = 48,
  EXPEDITION_LEVEL = 49,
  TEAM_LEVEL = 50,
  TASK_BUILD_LEVEL = 51,
  BATTLE_BUILD_LEVEL = 52,
  EXPEDITION_BUILD_LEVEL = 53,
  TEAM_BUILD_LEVEL = 54,
  LUCKY_WATCH_TIME = 55,
  GUILD_RECHARGE = 56,
  RECHARGE_LOGIN_DAY = 57,
  FIRST_RECHARGE_RMB = 58,
  DAILY_PAY_RMB = 59,
  MONTH_CARD_RMB = 60,
  MONTH_CARD_LEVEL = 61,
  CONTINUOUS_RECHARGE_DAY = 62,
  DAILY_COST_VITALITY = 63,
  CONSUME_TYPE_MONEY = 64,
  CONSUME_TYPE = 65,
  UPGRADE_CARD_STAR = 66,
  CARD_COUNT = 67,
  UPGRADE_STATUS = 68,
  HOT_LOVE_POINT = 69,
  RECALL_INVITE_COUNT = 70,
  RECALL_RECHARGE_VALUE = 71,
  RECALL_LOGIN_DAY = 72,
  RECALL_TEAM_COUNT = 73,
  RECALL_BIND_TEAM_COUNT = 74,
  HAPPY_POINT = 75,
  FIRST_PAY_RMB = 76,
  DAILY_LEVEL_EXP = 77,
  DAILY_VOTE_COUNT = 78,
  DAILY_VOLCANO_PASS_COUNT = 79,
  DAILY_SNOW_PASS_COUNT = 80,
  DAILY_DESERT_PASS_COUNT = 81,
  DAILY_SKY_PASS_COUNT = 82,
  DAILY_FUSION_PASS_COUNT = 83,
}

/** What a step of an AWARD_TYPE asks for. Descriptions contain these names as placeholders. */
export enum AWARD_VERIFY_TYPE {
  MONTH_CARD_LEVEL = 4,
  TOTAL_RECHARGE = 1,
  DAILY_ACTIVE = 2,
  WEEKLY_ACTIVE = 3,
  PASS_CHALLENGE = 6,
  ROLE_LEVEL = 5,
  PVP_POINT = 11,
  COLLECT_LEVEL = 12,
  COLLECT_CARD_COUNT = 13,
  COLLECT_ENEMY_COUNT = 14,
  COLLECT_EQUIP_COUNT = 15,
  COLLECT_GEM_COUNT = 16,
  COLLECT_HISTORY = 17,
  HOT_LOVE_POINT = 18,
  COLLECT_CARD_ATTR = 19,
  OPEN_ACTIVE = 20,
  PASS_MAGIC = 21,
}

/** How an activity's period repeats. */
export enum ACTIVITY_RESET_TYPE {
  NONE = 0,
  DAILY = 1,
  WEEKLY = 2,
  MONTH = 3,
  QUARTER = 4,
}

/** Whether a one-time award was received. */
export enum AWARD_STATUS {
  /** Still to be taken. */
  AWARD = 0,
  AWARDED = 1,
}

// Spare: the two enums about weekly buffs.

export enum WEEKLY_BUFF_FUNCTION_TYPE {
  function_1 = 1,
  function_2 = 2,
  function_3 = 3,
  function_4 = 4,
  function_5 = 5,
  function_6 = 6,
  function_7 = 7,
  function_8 = 8,
  function_9 = 9,
  function_10 = 10,
  function_11 = 11,
  function_12 = 12,
  function_13 = 13,
  function_14 = 14,
  function_15 = 15,
  function_16 = 16,
  function_17 = 17,
  function_18 = 18,
  function_19 = 19,
  function_20 = 20,
  function_21 = 21,
  function_22 = 22,
  function_23 = 23,
  function_24 = 24,
  function_25 = 25,
}

export enum WEEKLY_BUFF_TYPE {
  DROP_PROBABILITY = 1,
  ACCOUNT_COIN = 2,
  GAME_DROP = 3,
  DISCOUNT = 4,
  CARD_COMPOSE_COIN = 5,
  CARD_UPGRADE_RATIO = 6,
  CARD_TRANSLATE_RATIO = 7,
  MOUSE_UPGRADE_CHEESE = 8,
  WISHING_DISCOUNT = 9,
  PK_POINT_RATIO = 10,
}

/** Lists of awards that do not belong to an activity. Those with COLLECT are also the tabs of the collection book. */
export enum AWARD_TYPE {
  NONE = 0,
  TOTAL_RECHARGE = 1,
  DAILY_ACTIVE = 2,
  WEEKLY_ACTIVE = 3,
  MONTH_CARD = 4,
  PASS_MAGIC = 5,
  PASS_CHALLENGE = 6,
  PVP_POINT = 11,
  TOTAL_COLLECT = 12,
  CARD_COLLECT = 13,
  ENEMY_COLLECT = 14,
  EQUIP_COLLECT = 15,
  GEM_COLLECT = 16,
  STORY_COLLECT = 17,
  HOT_LOVE_POINT = 18,
  ATTR_COLLECT = 19,
  OPEN_SERVER_ACTIVE = 20,
  /** The later awards of PASS_MAGIC, since one record has room for only so many. */
  PASS_MAGIC_2 = 21,
}

/** Spare. */
export enum AWARD_TYPE_RESET {
  NONE = 0,
  DAILY = 1,
  WEEKLY = 2,
  MONTH = 3,
}

/** Rankings, as they are requested from the server. The sky and fusion rankings share 207. */
export enum ACTIVITY_RANK_TYPE {
  WEEKLY_CHAPTER_PASS = 103,
  OPEN_DAILY_UPGRADE_RANK = 108,
  OPEN_TRANSFER_RANK = 109,
  OPEN_DAILY_VITALITY_RANK = 110,
  OPEN_DAILY_LEVEL_EXP_RANK = 111,
  WEEKLY_FOUR_PASS_RANK = 201,
  MONTH_CHALLENGE_RANK = 202,
  WEEKLY_HOT_POINT_RANK = 203,
  WEEKLY_VOLCANO_RANK = 204,
  WEEKLY_SNOW_RANK = 205,
  WEEKLY_DESERT_RANK = 206,
  WEEKLY_SKY_RANK = 207,
  MONTH_FUSION_RANK = 207,
}

/** The tabs of the screen with the overall rankings. */
export enum TOTAL_RANK_TYPE {
  LEVEL = 1,
  PVP = 2,
  MAGIC = 3,
  CONSUME = 4,
  VIP = 5,
  LOVE = 6,
  UNLIMIT = 7,
}

/** State of an activity or war-order award. */
export enum ACTIVITY_AWARD_RECEIVE_STATUS {
  NOT_FINISHED = 2,
  /** The award can be taken now. */
  RECEIVE_AWARD = 1,
  RECEIVED = 3,
}

/** War orders (战令): ladders of awards, each for one thing that players do. */
export enum WAR_ORDER_TYPE {
  DIAMOND = 1,
  EXP = 2,
  UPGRADE_COUNT = 3,
}

/** Each step of a war order has an award for everybody, and one for those who have paid. */
export enum WAR_ORDER_AWARD_TYPE {
  FREE = 1,
  RECHARGE = 2,
}

/** What a step of a war order asks for. */
export enum WAR_ORDER_AWARD_VERIFY_TYPE {
  VITALITY = 1,
  EXP = 2,
  UPGRADE_COUNT = 3,
  MAX_COUNT = 10,
  CARD_STAR = 4,
}
