/**
 * How a model behaves in battle: `ARR_CARD_BATTLE_TYPE_DATA` describes each. Enemies are below 100; each hundred begins
 * a family of cards.
 */
export enum BATTLE_CARD_TYPE {
  NONE = 0,
  ENEMY = 1,
  BOSS = 2,
  OTHER = 3,
  PRODUCTION = 100,
  SHOOTING_TYPE = 200,
  PASSIVE_TYPE = 300,
  DEFENSIVE_TYPE = 400,
  THROWING_TYPE = 500,
  BOMB_TYPE = 600,
  AUXILIARY_TYPE = 700,
  SPECIAL_EFFECT_TYPE = 800,
  PRODUCTION_FIRE = 101,
  SHOOTING_COMMON = 201,
  SHOOTING_ICE = 202,
  SHOOTING_LINE3 = 203,
  SHOOTING_LEFT_RIGHT = 204,
  SHOOTING_UP_DOWNRIGHT = 205,
  SHOOTING_AIR = 206,
  SHOOTING_TRACKING = 207,
  SHOOTING_LINE4 = 208,
  SHOOTING_ICE_STAFF = 209,
  SPECIAL_SHOOTING_LINE3 = 210,
  SPECIAL_SHOOTING_LINE = 211,
  SPECIAL_SHOOTING_COMMON = 212,
  SHOOTING_EIGHT_DIRECTION = 213,
  PASSIVE_ONCLOSE = 301,
  DEFENSIVE_BREAD = 401,
  DEFENSIVE_SHIELD = 402,
  THROWING_COMMON = 501,
  THROWING_TO_SLOW = 502,
  BOMBING_PREPARE = 601,
  BOMBING_TO_CLOSE = 602,
  STEEL_WIRE_BALL = 603,
  LINEAR_BOMB = 604,
  ARIES_BOMB = 605,
  RANGE_BOMB = 606,
  COLUMN_BOMB = 608,
  CROSS_BOMB = 609,
  ICE_BOMB = 610,
  IN_WATER = 701,
  BRAZIER = 702,
  ON_SKY = 703,
  IN_FIRE = 704,
  USE_COFFER = 705,
  CLEAR_ICE = 706,
  SPECIAL_CLEAN_CD = 801,
  SPECIAL_CLEAR_SMOG = 802,
  SPECIAL_REMOVE_HOLE = 803,
  SPECIAL_REMOVE_MOUSE_BREAD = 804,
  SPECIAL_REBOUND_BULLET = 805,
  SPECIAL_LIGHT = 806,
  SPECIAL_SHOCK_MOUSE = 807,
  SPECIAL_DEFEND_AIR = 808,
}

/** What a card's stars improve, as `ARR_UPGRADE_TYPE_DATA` tells players. The real effect is its CARD_STAR_TYPE. */
export enum CARD_UPGRADE_TYPE {
  NONE = 0,
  ATTACK_POWER = 1,
  COOLING_SPEED = 2,
  STRENGTH = 3,
  PRODUCTION_SPEED = 4,
  ATTACK_SPEED = 5,
  HURT_PERCENT = 6,
  CONTINUED_HURT = 7,
  ATTACK_READY_TIME = 8,
  ATTACK_FREQUENCY = 9,
  BLOW_AWAY_TIME = 10,
  SMOG_ATTACK = 11,
  HURT_PERCENT_STRENGTH = 12,
  MUNCH_TIME = 13,
}

/** When and where a card may be used, as bits. */
export enum CARD_CONDITION_TYPE {
  NONE = 0,
  DAY = 1 << 0,
  NIGHT = 1 << 1,
  WATER = 1 << 2,
  SKY = 1 << 3,
  WOODEN = 1 << 5,
}

/**
 * Which attributes a card can have: below 100 they are drawn at random from those of its class; each type from 101 on
 * has fixed ones, and is for a single card.
 */
export enum RAND_ATTR_TYPE {
  NONE = 0,
  ATTACK_CARD = 1,
  DEFENSE_CARD = 2,
  PRODUCTION_CARD = 3,
  BOMB_CARD = 4,
  ATTR_TYPE_101 = 101,
  ATTR_TYPE_102 = 102,
  ATTR_TYPE_103 = 103,
  ATTR_TYPE_104 = 104,
  ATTR_TYPE_105 = 105,
  ATTR_TYPE_106 = 106,
  ATTR_TYPE_107 = 107,
  ATTR_TYPE_108 = 108,
  ATTR_TYPE_109 = 109,
  ATTR_TYPE_110 = 110,
  ATTR_TYPE_111 = 111,
  ATTR_TYPE_112 = 112,
  ATTR_TYPE_113 = 113,
  ATTR_TYPE_114 = 114,
  ATTR_TYPE_115 = 115,
  ATTR_TYPE_116 = 116,
  ATTR_TYPE_117 = 117,
  ATTR_TYPE_118 = 118,
  ATTR_TYPE_119 = 119,
  ATTR_TYPE_120 = 120,
  ATTR_TYPE_121 = 121,
}

/**
 * The battle attribute that is replaced by the value of the star level. The numbers are those of CARD_BATTLE_ATTR_TYPE.
 */
export enum CARD_STAR_TYPE {
  NONE = 0,
  INCREASE_STRENGTH = 6,
  COOLING_TIME = 3,
  INCREASE_ATTACK = 8,
  PRODUCTION_TIME = 10,
}

/** The battle attribute that a trained skill replaces. The numbers are those of CARD_BATTLE_ATTR_TYPE. */
export enum CARD_SKILL_TYPE {
  NONE = 0,
  COOLING = 3,
  ATTACK_SPEED = 10,
  HIGH_PRODUCTION = 8,
  DELAY_TIME = 10,
  STRONG_ATTACK = 9,
}

/** The class of a card that players see: `ARR_CARD_BASE_TYPE`. */
export enum CARD_BASE_TYPE {
  NONE = 0,
  DEFENSIVE = 1,
  AUXILIARY = 2,
  COLLECTION = 3,
  PRODUCTION = 4,
  EXPLOSIVE_ATTACK = 5,
  COLLISION_ATTACK = 6,
  SPECIAL_ATTACK = 7,
  LINEAR_ATTACK = 8,
  THROW_ATTACK = 9,
}

/** The battle values of a card, which stars, trained skills and dishes change. */
export enum CARD_BATTLE_ATTR_TYPE {
  NONE = 0,
  FIRE_COST = 1,
  /** How much more fire the card costs for each copy on the map. Has nothing to do with upgrades. */
  UP_CARD_COST = 2,
  COOLING_TIME = 3,
  /** Above 0 if the card must cool down before its first use. */
  START_COOL = 4,
  /** In matches, logic frames until the card disappears by itself. */
  REMOVE_TIME = 5,
  HP1 = 6,
  HP2 = 7,
  ATTACK1 = 8,
  ATTACK2 = 9,
  TIME1 = 10,
  TIME2 = 11,
}

/** How a dish changes a battle value. */
export enum BATTLE_ATTR_ADD_TYPE {
  /** Raises it by so many hundredths of a percent. */
  ATTR_ADD_TYPE_1 = 1,
  /** Lowers it by so many hundredths of a percent. */
  ATTR_ADD_TYPE_2 = 2,
  /** Adds the amount. */
  ATTR_ADD_TYPE_3 = 3,
  /** Subtracts the amount. */
  ATTR_ADD_TYPE_4 = 4,
}

/** The kinds of dishes, by what they improve. */
export enum CARD_COOKER_TYPE {
  INCREASE_STRENGTH = 1,
  INCREASE_ATTACK = 2,
  COOLING_TIME = 3,
  INCREASE_PAR = 4,
  ATTACK_SPEED = 5,
}

/** Kinds of training, by the cards that they are for. Each has skill books of its own. */
export enum CARD_TRAIN_TYPE {
  LINE = 1,
  THROW = 2,
  AUXILIARY = 3,
  SPECIAL = 4,
  RARE = 5,
  DIVINE_CARD = 6,
}

/** Spare: a card has its random attributes in `randAttr1` to `randAttr4`, as id, level, id, level. */
export enum CARD_RAND_ATTR_POS {
  ATTR_ID_1 = 1,
  ATTR_LEVEL_1 = 2,
  ATTR_ID_2 = 3,
  ATTR_LEVEL_2 = 4,
}

/** Spare: the privileges are in ROLE_PRIVILEGE_TYPE. */
export enum COMPOSE_PRIV_TYPE {
  DISCOUNT = 1,
  PROBABILITY_ADD = 2,
}

/** Spare: what protects a player's cards when upgrades fail. */
export enum CARD_PROTECT_FORM_TYPE {
  guild_compose_level = 1,
  unlimit_copy_level = 2,
  season_level = 3,
}

/** Spare: whether a card is being trained. A training record has an end time instead. */
export enum TRAIN_SKILL_STATUS {
  UN_TRAIN = 0,
  TRAINING = 1,
}

/** What has a random attribute. */
export enum RAND_ATTR_ITEM_TYPE {
  CARD = 1,
  EQUIP = 2,
}

/**
 * Random attributes: below 200 those of cards (talents), from 200 those of equipment. `randomAttributes.ts` has their
 * rules in battle.
 */
export enum CARD_RAND_ATTR {
  NULL = 0,
  /** The card may cost less fire. */
  COST = 1,
  HIDE = 2,
  /** The card may come back when it is destroyed. */
  RELIEF = 3,
  /** The card may resist ice and poison. */
  BELIEVE = 4,
  /** The card may see those that hide. */
  SEED_HIDE = 5,
  ATTACK_NIGHT = 10,
  ATTACK_ADD = 11,
  BULLET_DOUBLE = 12,
  ATTACK_POISON = 13,
  ATTACK_BANG = 14,
  ATTACK_QUICK = 15,
  ATTACK_SLOW = 16,
  HP_INCREASE = 20,
  /** A hit may make the card invulnerable for a time. */
  HURT_HOLY = 21,
  HURT_DECREASE = 22,
  HURT_BOUNCE = 23,
  HP_RECOVERY = 24,
  HP_DECREASE = 25,
  FIRE_DOUBLE = 30,
  FIRE_DECREASE = 31,
  ATTACK_PER = 32,
  FURY = 33,
  OVERLOAD = 34,
  DEFLAGRATION = 35,
  ICEBOUND = 36,
  ROLLING = 37,
  PHAGOCYTOSIS = 38,
  DEMON = 39,
  ICE_SWORD = 40,
  STRIKE = 41,
  DIVINE = 42,
  EXORCISM = 43,
  BRILLIANT = 44,
  GOU = 45,
  PLAGUE = 46,
  EXTINCTION = 47,
  EQUIP_BEGIN = 200,
  EQUIP_HP = 201,
  EQUIP_ATTACK = 202,
  EQUIP_COIN = 203,
  EQUIP_EXP = 204,
  EQUIP_DROP = 205,
  EQUIP_FIRE = 206,
  EQUIP_HIDE = 207,
  EQUIP_SEE = 208,
  EQUIP_HOLY = 209,
  EQUIP_RELIVE = 210,
  EQUIP_VITALITY = 211,
  EQUIP_STRENGTH = 212,
  EQUIP_AGILITY = 213,
  EQUIP_DEXTERITY = 214,
}

/** Colour state in which a battle model is drawn. */
export enum COLOR_STATUS {
  NORMAL = 0,
  BE_HIT = 1,
  BE_ICED = 2,
  BE_POISONED = 3,
  ICE_BE_HIT = 4,
  POISON_BE_HIT = 5,
  DEAD = 6,
}
