/**
 * What a model is, and where it can be placed, as bits. Battle scripts name one by the number of its bit
 * (`targetAttribute`), so that an attribute which no code reads may still count. `modelAttributes` has the names that the
 * editor shows.
 */
export enum MODEL_ATTRIBUTE {
  NULL = 0,
  MACHINE = 1 << 0,
  BREAD = 1 << 1,
  BIG_BREAD = 1 << 2,
  /** Like AIR and MAGMA, the ground that a card needs, or where a mouse comes. */
  WATER = 1 << 3,
  AIR = 1 << 4,
  HOLE = 1 << 5,
  /** Closes a HOLE, and can only be placed there. */
  PLUG = 1 << 6,
  CAR = 1 << 7,
  /** Makes all cards in the hand ready again. */
  CLEAR_CD = 1 << 8,
  /** Blocks its cell, and bombs don't hurt it. */
  MOUSE_BREAD = 1 << 9,
  /** Wakes cards that sleep. */
  COFFEE = 1 << 10,
  BIG_MOUSE = 1 << 11,
  /** Removes a MOUSE_BREAD, and can only be placed there. */
  EAT_MOUSE_BREAD = 1 << 12,
  /** Part of a larger mouse. */
  PART_SLAVE = 1 << 13,
  /** A bullet that bounces back. */
  SMALL_BULLET = 1 << 14,
  /** Stands only on a plate, and never on land. */
  PUT_ON_DISH = 1 << 15,
  PVP_TOWER = 1 << 16,
  /** Its own side can hit it. */
  ATTACKED_BY_SELF = 1 << 17,
  /** Hits its own side too. */
  ATTACK_WITH_SELF = 1 << 18,
  /** Drives the smog away for a time. */
  FAN = 1 << 19,
  /** Makes what stands in its cell disappear for a time. */
  TIME_SPACE = 1 << 20,
  SMALL_MOUSE = 1 << 21,
  /** Cannot stand on a plate. */
  NOT_BOTTOM = 1 << 22,
  PUT_ALL = 1 << 23,
  /** A bullet that air defence (`onScriptDefenseAir`) shoots down. */
  ATTACK_AIR = 1 << 24,
  /** Is not stunned by an ATTACK_AIR. */
  DEFENSE_AIR = 1 << 25,
  /** Perception ("感知"), not something that hides. */
  SEED_HIDE = 1 << 26,
  /** Hits each target only once in an action. */
  SINGLE_ATTACK = 1 << 27,
  /** A bullet that lives on outside the map. */
  OUT_MAP = 1 << 28,
  MAGMA = 1 << 29,
  /** A bullet that fire turns into another one. */
  REPLACE_ID = 1 << 30,
}

/**
 * In which order models are drawn. ROW layers lie between the rows of the map, GLOBAL ones above all rows.
 * `ARR_MODEL_LAYER_TYPE_DATA` tells what each is for.
 */
export enum MODEL_LAYER_TYPE {
  LAYER_ROW_MOUSE_TOOL_BOTTOM = 0,
  LAYER_ROW_FOOD_BOTTOM = 1,
  LAYER_ROW_FOOD_BG = 2,
  LAYER_ROW_FOOD_MEDIUM = 3,
  LAYER_ROW_FOOD_TOP = 4,
  LAYER_ROW_MOUSE_TOOL_FLOAT = 6,
  LAYER_ROW_MOUSE_COMMON = 7,
  LAYER_ROW_MOUSE_SPECIAL = 8,
  LAYER_GLOBAL_MOUSE_BOSS = 9,
  LAYER_GLOBAL_EFFECT = 4001,
  LAYER_GLOBAL_BULLET = 6001,
  LAYER_GLOBAL_SHOVEL = 8021,
  LAYER_GLOBAL_FIRE = 8031,
  LAYER_GLOBAL_SMOG = 8041,
  LAYER_SKILL_TITLE = 8051,
}

/** The order in which the parts of a model are drawn. CUBE is the frame that shows the editor where it can be hit. */
export enum MODEL_ENTITY_LAYER {
  BG = 0,
  BODY = 1,
  STAR = 2,
  CUBE = 3,
}

/** The side of a model. Only matches have two camps; in other battles cards are DEFAULT and mice SYSTEM. */
export enum MODEL_CAMP {
  /** Belongs to the ground, such as magma. */
  GRID = 5,
  DEFAULT = 98,
  SYSTEM = 99,
  MATCH_OUR_CAMP = 1,
  MATCH_ENEMY_CAMP = 2,
}

export enum MODEL_ROTATION_TYPE {
  NONE = 0,
  ROTATE_90 = 1,
  ROTATE_180 = 2,
  ROTATE_270 = 3,
  ROTATE_45 = 4,
  ROTATE_135 = 5,
  ROTATE_225 = 6,
  ROTATE_315 = 7,
}

/** Animation state of a player in the town, also sent as command type. */
export enum PLAYER_ANI_TYPE {
  IDLE = 1,
  RUN = 2,
  ATTACK = 3,
  DIE = 4,
  REVIVE = 5,
}

/** Models that the battle code names directly. */
export enum MODEL_ID {
  MODEL_FIRE = '0x00030001',
  MODEL_SHOVEL = '0x00040001',
  MODEL_WAVE = '0x00040002',
  MODEL_CAT = '0x00040003',
  MODEL_SLEEP = '0x00040005',
  MODEL_ICE = '0x00040006',
  MODEL_MAGMA = '0x50000006',
  MODEL_MOUSE_BOOM_DIE = '0x00050001',
  MODEL_MOUSE_WATER_DIE = '0x00050009',
  MODEL_PVP_TOWER = '0x11000001',
  MODEL_MOUSE_TOY = '0x00050000',
  MODEL_MOUSE_LADDER = '0x00050002',
  MODEL_FOOD_XIAOHUOLU = '0x11110014',
  MODEL_FOOD_XIAOLONGBAO = '0x11130014',
  MODEL_FOOD_MIANFENDAI = '0x111300d0',
  MODEL_FOOD_XIAOMIANBAO = '0x11140014',
  MODEL_FOOD_JIHANSHABING = '0x113901df',
  MODEL_FOOD_NAINSOOK = '0x11500007',
  MODEL_FOOD_COTTON_CANDY = '0x11370025',
  MODEL_MOUSE_THIEF = '0x0000000e',
  MODEL_PLAYER_MALE = '0x14d00d10',
  MODEL_PLAYER_DEAD_GOD = '0x14e00730',
}

/**
 * Kinds of gems (`baseGemID`). `gemSkills.ts` has those that players set off, `gemPowers.ts` those that act by
 * themselves.
 */
export enum GUN_SKILL {
  STAR_FIRE = '0x14807010',
  ICE_MOUNTAIN = '0x14802010',
  RAY_LIGHT = '0x14801010',
  BOOM = '0x14803010',
  HOLY = '0x14805010',
  GAS = '0x14809010',
  CAT = '0x1480a010',
  FLOUR = '0x1480b010',
  WATER = '0x14808010',
  UP_STAR = '0x1480e010',
  FIRE_BULLET = '0x1480f010',
  ATTACK_ADD_PERCENT = '0x1480d010',
  BACK_FIRE = '0x1480c010',
  BOUNCE_ATTACK = '0x14813010',
  HP = '0x14825010',
  ADD_FIRE = '0x14826010',
  ICE = '0x14815010',
  TRANS_FIRE = '0x14820010',
  SEA_GOD_HP = '0x14810010',
  SEA_GOD_ATTACK = '0x14811010',
  SEA_GOD_COUNT = '0x14812010',
  STAR_RAIN_COUNT = '0x14842010',
  DEAD_GOD_CD = '0x14830010',
  DEAD_GOD_ATTACK = '0x14831010',
  DEAD_GOD_COUNT = '0x14832010',
  AUTO_GUN_ATTACK2 = '0x14819010',
  AUTO_GUN_ATTACK3 = '0x14840010',
  SHOT_VERTIGO = '0x14818010',
  ATTACK = '0x14821010',
  SPEED = '0x14822010',
}

/** What an attack does besides damage. `ARR_MODEL_ATTACK_TYPE_DATA` describes each, `hitReactions.ts` has the rules. */
export enum ATTACK_TYPE {
  NONE = 0,
  FIRE = 1,
  ICE1 = 2,
  BOMB = 3,
  POISON = 4,
  VERTIGO = 5,
  SQUASH = 6,
  AIR = 7,
  LURKER = 8,
  STICK = 9,
  IN_WATER = 10,
  BOUNCE = 11,
  BOSS_ATTACK = 12,
  ICE_VERTIGO = 13,
  HIT_BACK = 14,
  ICE2 = 15,
  BOMB_MACHINE = 16,
  STAR_BOMB = 17,
  VERTICAL_ROTATION = 18,
  ICE_VERTICAL = 19,
}

/** A state of a model that its scripts set and test. Only SLEEP and LIGHT mean something to the battle itself. */
export enum CUSTOM_STATUS {
  NONE = 0,
  ATTACK = 1,
  KNIFE = 2,
  SLEEP = 3,
  LIGHT = 4,
  FIRE = 5,
}

/** Spare: a shorter copy of CUSTOM_STATUS. */
export enum BATTLE_CUSTOM_STATUS {
  NONE = 0,
  ATTACK = 1,
  KNIFE = 2,
  SLEEP = 3,
}

/** The state of a battle, and of the cards and buttons that show it. */
export enum BATTLE_STATE {
  NONE = 'none',
  /** A paused battle. */
  WAIT = 'wait',
  READY = 'ready',
  /** A match that somebody has given up. As an argument of `PAUSE_START_BATTLE`, it lets a paused battle go on. */
  PAUSE = 'pause',
  PLAYING = 'playing',
  SUCCESS = 'success',
  FAILURE = 'failure',
  /** The end of a match. All other battles end in one of the two above. */
  GAME_OVER = 'game_over',
  /** Nothing sets this. */
  DELAY = 'delay',
}

/**
 * In a result, whether the battle was a stage or a match between players. While they run, both are `PASS`, and small
 * demonstrations are `MIN`.
 */
export enum BATTLE_TYPE {
  PASS = 1,
  MATCH = 2,
  MIN = 3,
}

/** Which scene runs a battle: alone, in a team, as a test in the editor, or a match between players. */
export enum SCENE_BATTLE_TYPE {
  SINGLE = 1,
  TEAM = 2,
  EDITOR = 3,
  PVP = 4,
}

/**
 * The result of a battle, as servers are told. Only matches are drawn, or end because a side has left (`…_ESCAPE`).
 * `EXCEPTION` is told of a player who leaves his team.
 */
export enum BATTLE_RESULT_TYPE {
  NONE = 0,
  SUCCESS = 1,
  FAILED = -1,
  DRAW = 2,
  EXCEPTION = 3,
  OUR_ESCAPE = 4,
  ENEMY_ESCAPE = 5,
}

/** What a beaten mouse leaves. */
export enum BATTLE_DROP_TYPE {
  NONE = 0,
  /** A prop that the player keeps. */
  AWARD = 1,
  /** A card for this battle only. */
  CARD = 2,
  /** A random card of a certain type, for this battle only. */
  CARD_TYPE = 3,
  /** Equipment for this battle only, among which the player chooses. */
  EQUIP = 4,
  /** Spare. */
  BATTLE = 5,
}

/** The result of the check whether a card can be paid for with fire. */
export enum BATTLE_FIRE_VALUE_STATUS {
  NONE = 0,
  FIRE_NOT_ENOUGH = 2,
  /** As many copies stand on the map as the card allows. */
  BATTLE_COUNT_ENOUGH = 3,
}

/** What stands still while the guide, or a choice among drops, waits for the player. */
export enum GUIDE_BATTLE_STATUS {
  NONE = 0,
  /** No more waves come. */
  STOP_WAVE = 1,
  /** The whole battle stands still, cards included. */
  STOP_ENEMY = 2,
}

/** Spare: what a server group gives twice for some hours. */
export enum DOUBLE_TYPE {
  ALL = 0,
  EXP = 1,
  DROP = 2,
  LIMIT_WORD = 3,
}

/** The order in which the parts of the battle's map are drawn. */
export enum BATTLE_NODE_LAYER_TYPE {
  BATTLE_MAP_IMAGE = 0,
  BATTLE_MAP_GRID = 5,
  BATTLE_CONTAINER = 10,
}

/**
 * The mode to which a map belongs; `DIST_MAP_TYPE` has the names that players see. 27 is both DESERT and
 * MAP_TYPE_COUNT: `MAP_TYPE[27]` is 'MAP_TYPE_COUNT'.
 */
export enum MAP_TYPE {
  NONE = 0,
  BASE = 1,
  ELITE = 2,
  PVP = 3,
  DEMONIC = 4,
  MAGIC_TOWER = 5,
  GUILD_TEAM = 6,
  GUILD_EXPEDITION = 7,
  SEA_GOD = 8,
  NIGHTMARE = 9,
  HELL = 10,
  GUILD_BOSS = 11,
  FOUR_PASS = 12,
  FOUR_VS_FOUR = 13,
  SCHOOL_EXAM = 14,
  CHALLENGE = 15,
  SEASON = 16,
  YEAR_MONSTER = 17,
  ACTIVITY_COPY = 18,
  WED_COPY = 19,
  COUPLE_COPY = 20,
  GODDESS_COPY = 21,
  ACTIVITY_NEW_COPY = 22,
  HERO_COPY = 23,
  VOLCANO = 24,
  SNOW = 25,
  FUSION = 26,
  DESERT = 27,
  SKY = 28,
  MAP_TYPE_COUNT = 27,
}

/** Chapters that the client names directly. Players read other names, which come from the tables. */
export enum CHAPTER_ID {
  TEST = 0,
  COCOA_CITY = 1,
  TOAST_CONTINENT = 2,
  EGG_TART_PLAIN = 3,
  SUSHI_JUNGLE = 4,
  MOUNTAIN = 5,
  PASSIONATE_BEACH = 6,
  BLUE_DEEP_SEA = 7,
  ISLAND_RUINS = 8,
  TEMPLE = 9,
  SWEET_AIRPORT = 10,
  PVP = 100,
  COIN_DEMONIC = 101,
  EXP_DEMONIC = 102,
  SKILL_DEMONIC = 103,
  DIAMOND_DEMONIC = 104,
  CRYSTAL_DEMONIC = 105,
  SPICE_DEMONIC = 106,
  CLOVER_DEMONIC = 107,
  CERTIFICATE_DEMONIC = 108,
  MAGIC_TOWER = 120,
  GUILD_TEAMING = 130,
  LEMON = 140,
  PINEAPPLE_CITY = 141,
  DARK_PLUM = 142,
  GREEN_APPLE = 143,
  BLACKBERRY_CASTLE = 144,
  DRAGON_FRUIT = 145,
  MANGO = 146,
  PURPLE_GRAPES = 147,
  BEACH = 148,
  SEA_GOD = 160,
  WORLD_MONSTERS = 165,
  FOUR_PASS = 170,
  CHALLENGE = 200,
  ZODIAC = 220,
  ACTIVITY_PASS = 230,
  FUSION = 231,
  WEDDING_HALL = 240,
  NEWCOMER_HALL = 241,
  HERO = 280,
  GODDESS = 250,
  SNOW_VOLCANO = 290,
  SNOW_CASTLE = 300,
}

/** Whether a map is for waves of mice or for a match between players. */
export enum BATTLE_MAP_TYPE {
  COMMON = 1,
  PVP = 2,
}

/** Day or night on the current battle map. */
export enum MAP_DAY_STATUS {
  DAY = 1,
  NIGHT = 2,
}

/** The bits for day and night in a card's `conditionType` (CARD_CONDITION_TYPE). */
export enum MAP_CONDITION_TYPE {
  DAY = 1,
  NIGHT = 2,
}

/** The place in a cell that a model takes. */
export enum MAP_HASH_LAYER {
  LAYER_ALL = -2,
  /** Takes no place, such as mice and bullets. */
  LAYER_NULL = -1,
  FOOD_BOTTOM = 0,
  FOOD_MIDDLE = 1,
  FOOD_TOP = 2,
  MOUSE_TOOL = 3,
}

/** The ground of a cell. */
export enum MAP_GRID_STATUS {
  OUT = -2,
  LAND = 0,
  WATER = 1,
  AIR = 3,
  OBSTACLE = 4,
  MAGMA = 5,
  /** A platform that travels over the map. */
  MOVE = 6,
}

export enum ENEMY_GROUP_TYPE {
  ENEMY = 1,
  BOSS = 2,
}

/** How a mouse enters the map. */
export enum ENEMY_OUT_TYPE {
  USUAL = 0,
  /** Out of a mouse hole. */
  SPECIAL = 1,
}

/** Where the grid's first corner lies, by its number of rows. `BATTLE_MAP_START` also knows the columns. */
export enum BATTLE_MAP_ROW_START {
  ROW_5_START_X = -258,
  ROW_5_START_Y = -218,
  ROW_6_START_X = -258,
  ROW_6_START_Y = -256,
  ROW_MATCH_START_X = -458,
  ROW_3_MATCH_START_Y = -100,
  ROW_4_MATCH_START_Y = -100,
  ROW_5_MATCH_START_Y = -168,
}
