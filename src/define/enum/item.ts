/** What an entry in a gift's list of contents gives. */
export enum GIFT_CONTENT_TYPE {
  CURRENCY = 1,
  PROP = 3,
  CARD = 4,
  EQUIP = 5,
}

/** The `subType` of a MATERIAL. */
export enum MATERIAL_SUBTYPE {
  FORMULA = 1,
  MATERIAL = 2,
}

/** What an item is. The `subType` of each kind has an enum of its own. */
export enum PROP_TYPE {
  NONE = 0,
  MATERIAL = 1,
  EQUIPMENT = 2,
  PROP = 3,
}

/** What a player has only so many places for, and can buy more. */
export enum GRID_TYPE {
  CARD = 1,
  EQUIPMENT = 2,
  MATERIAL = 3,
  PROP = 4,
  /** Cards that he takes into a battle. */
  BATTLE = 5,
  TRADE = 6,
}

/** The `subType` of a PROP. `DIST_PROP_SUBTYPE` has the names that players see. */
export enum PROP_SUBTYPE {
  NONE = 0,
  TRANSFER = 1,
  CRYSTAL = 2,
  /** Takes a gem out of equipment. */
  SCREWDRIVER = 3,
  /** Opens a gem slot. */
  DRILL = 4,
  SHOVEL = 5,
  VIP_CARD = 6,
  SKILL_BOOK = 7,
  ARTICLE_COLLECTOR = 8,
  FLAME_COLLECTOR = 9,
  BATTLE_CARD_PACKAGE = 11,
  DOUBLE_BURST_CARD = 13,
  DOUBLE_EXPERIENCE_CARD = 14,
  GIFT_BAG = 15,
  TREASURE_CHEST = 16,
  /** More places in the bag or in the hand (GRID_TYPE). */
  LATTICE_PROPS = 17,
  MAKE_WISH = 18,
  BOSS_PROPS = 19,
  MALL_REFRESH_COIN = 20,
  FRAGMENT = 21,
  GUILD_BUILDING = 22,
  /** Goes into the making of a card, and decides its stars. */
  SPICE = 23,
  /** Raises the chance of an upgrade. */
  CLOVER = 24,
  /** Teaches a dish. */
  GOD_FOOD = 25,
  STAMPS = 26,
  /** Keeps a card's stars when an upgrade fails. */
  PROTECTION = 27,
  RENAME_CARD = 28,
  FRESH_KEEPING_BAG = 29,
  MONTHLY_CARD = 30,
  /** Lends a card for some days. Has nothing to do with experience points. */
  EXPERIENCE_PROPS = 31,
  TALENT_ITEM = 32,
  GODDESS_RELIC_DRAWING = 33,
  EQUIPMENT_MATERIALS = 34,
  TRADE_PROPS = 35,
  ACCELERATION_PROPS = 36,
  COMMON_TYPES = 37,
  SKILL_ITEM_PROPS = 38,
  UNLOCK_PROPS = 39,
  INCREASE_TRADE_PROPS = 40,
  PRESTIGE = 41,
  CURRENCY = 42,
  ESSENCE = 43,
}

/** The `subType` of an EQUIPMENT that cannot be worn itself. */
export enum EQUIP_SUB_TYPE {
  GEM = 1,
  CHIP = 2,
}

/** What happens when a player gets the gift. */
export enum GIFT_OPERATOR {
  NONE = 0,
  AUTO_OPEN = 1,
  OPEN_TIP = 2,
}

/** Spare: kinds of decorations. */
export enum ASSET_PATH_TYPE {
  FLOOR_ASSETS = 1,
  TREE_ASSETS = 2,
  FLOWER_ASSETS = 3,
}

/** Whether an item may be traded. */
export enum TRADE_TYPE {
  NON_TRADABLE = 0,
  TRADABLE = 1,
}

/** What equipment, gems and skills improve in a role; `EQUIP_ATTR_ID_NAME` has the names that players see. */
export enum EQUIP_ATTR_TYPE {
  /** The time until a fire is collected by itself. */
  COLLECT_FIRE_TIME = 0,
  ATTACK = 1,
  HP = 2,
  EXP = 3,
  DROP = 4,
  COIN = 5,
  /** The fire with which a battle begins. */
  FIRE = 6,
  HIDE = 7,
  SEE = 8,
  HOLY = 9,
  RELIVE = 10,
  /** Raises the hit points by a percentage. Not the vitality that stages cost. */
  VITALITY = 11,
  /** Raises the attack by a percentage. */
  STRENGTH = 12,
  AGILITY = 13,
  DEXTERITY = 14,
  ATTACK_POWER_BONUS = 15,
  HEALTH_BONUS = 16,
}

/** What a gem does; `DIST_GEM_SKILL_TYPE` describes each. */
export enum GEM_SKILL_TYPE {
  ADD_BULLETS = 1,
  COOLING_TIME = 2,
  CONTINUOUS_COOLING_TIME = 3,
  ATTACK_POWER_BONUS = 4,
  STAR_AND_COOLING_TIME = 5,
  SIGHT_MEOW_AND_COOL_TIME = 6,
  FLOUR_BAG_AND_COOLING_TIME = 7,
  INCREASE_FLAMES_PER_SECOND = 8,
  HEALTH_BONUS = 9,
  ADD_SWIRL_DART = 10,
  INCREASE_DAMAGE_POINTS_PER_BOUNCE = 11,
  REDUCE_LAG_INTERVALS = 12,
  INCREASE_CHARACTER_HEALTH = 13,
  EVERY_PRODUCTION_OF_FLAMES = 14,
  SPLASH_DAMAGE = 15,
  FIXED_TRIGGER_PROBABILITY = 16,
  SUPER_MARTIAL_DAMAGE = 17,
  SUPER_MARTIAL_ATTACK_INTERVAL = 18,
  TRANSFORMING_FLAMES = 19,
  ATTACK_INTERVAL = 20,
  NUMBER_OF_SICKLES = 21,
  INCREASE_CARD_DURATION_TIME = 22,
  ADD_STAR_BULLETS = 23,
  ADD_BASE_ATTACK = 24,
}

/** Whether an item is bound to its owner. */
export enum ITEM_BIND_STATUS {
  UN_BIND = 0,
  BIND_ED = 1,
}

/** Spare: a copy of TRADE_TYPE. */
export enum PROP_TRADE_TYPE {
  UN_TRADE = 0,
  TRADE = 1,
}

/** Which equipment a task wants to be made. */
export enum EQUIP_TYPE {
  ALL = 0,
  WEAPON = 2,
  COSTUME = 3,
}

/** Which attempts at making something a task counts. */
export enum MAKE_EQUIP_STATUS {
  ALL = 0,
  SUCCESS = 1,
  FAILED = 2,
}

/** Where a piece of equipment is worn. */
export enum EQUIP_POS_TYPE {
  NONE = -1,
  MAIN_WEAPON = 0,
  COSTUME = 1,
  SUB_WEAPON = 2,
  WING = 3,
  SUPER_WEAPON = 4,
  NECKLACE = 5,
  BADGE = 6,
  RING = 7,
  TITLE = 8,
  VIP = 10,
}

/** Whether an equipment piece is worn. */
export enum EQUIP_WEAR_STATUS {
  UN_WEAR = 0,
  WEARING = 1,
}

/** Spare: the grade of a skill book. */
export enum SKILL_BOOK_TYPE {
  NONE = 0,
  FIRST = 1,
  MIDDLE = 2,
  HEIGHT = 3,
}

/** Grade of a wish. */
export enum WISH_TYPE {
  NONE = 0,
  GENERAL = 1,
  HIGH = 2,
  DEVOUT = 3,
}

/** The three pools of prizes on the wish screen. */
export enum WISH_AWARD_TYPE {
  COIN = 1,
  PROP = 2,
  SUPPER = 3,
}

/** The kind of record in an item cell. It decides what the cell shows and which tip it opens. */
export enum DATA_TYPE {
  NONE = 0,
  COIN = 1,
  MONEY = 2,
  PROP = 3,
  CARD = 4,
  EQUIP = 5,
  ROLE = 6,
  GIFT = 7,
  MODEL = 8,
  LEVEL_CARD = 9,
  HAPPY = 10,
}

/** Where an item comes from. */
export enum PROP_FROM_TYPE {
  ACTIVITY = 1,
  SHOP = 2,
  PROP = 2,
  /** A stage. */
  PASS = 3,
  AWARD = 4,
  /** The award for the stars of a chapter. */
  STAR = 5,
  COMPOSE = 6,
  /** Any other screen; `value` is its path. */
  GIFT = 7,
}
