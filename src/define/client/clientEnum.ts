/** Layer in which a screen is shown. */
export enum FORM_TYPE {
  EMPTY = 0,
  SCENE_MAP_PLAYER = 1,
  UI_FULL_SCREEN = 10,
  UI_FIXED = 11,
  UI_POP_UP = 12,
  UI_TOP_TIPS = 13,
  UI_LOADING = 14,
  SCENE_LOADING = 15,
}

/** The side of the screen where a button keeps clear of a phone's camera. */
export enum OFFSET_DIRECTION {
  LEFT = 1,
  RIGHT = 2,
  TOP = 3,
}

/** Whether a cell, menu entry or slot is selected. */
export enum SELECT_STATUS {
  UNSELECT = 0,
  SELECT = 1,
}

/** Whether an entry has a red dot, which tells players that there is something to do. */
export enum RED_DOT_TYPE {
  NONE = 0,
  DOT = 1,
}

/** Kind of a message that the client shows in the system message strip. */
export enum CLIENT_MESSAGE_FORM_TYPE {
  AWARD = 1,
  DROP_PROP = 2,
  DROP_BATTLE_CARD = 3,
  ERROR = 4,
}

/** Topics of the help screens: the keys of the table `help`. */
export enum HELP_POP_UP_TYPE {
  GUILD_BUILDING = 1,
  GUILD_HELP = 2,
  FOUR_MATCH = 3,
  CHALLENGE = 4,
  /** The happy wheel. */
  CURRENCY = 5,
  GODDESS = 6,
  MARRY = 7,
  RECALL_ROLE = 8,
  UPGRADE_CARD = 9,
  TRAIN_SKILL = 10,
  COOKERY = 11,
  OPEN_GROUP_RANK = 12,
  COMPOSE_CARD = 13,
  TRANSFER_CARD = 14,
  ATTR_INHERIT_CARD = 15,
  FUSION = 16,
  LEVEL_UP = 17,
}

/** Volume that a slider controls. */
export enum VOLUME_TYPE {
  MUSIC = 1,
  SOUND = 2,
}

/**
 * What is bought; the first argument of the pop-up for purchases (`BUY_TIP_FORM`). All but `TREASURE_PROP` are shops,
 * with their numbers in SHOP_TYPE_INDEX.
 */
export enum BUY_TYPE {
  TREASURE_PROP = 14,
  PRESTIGE = 1,
  GUILD = 2,
  PROP = 3,
  CARD = 4,
  EQUIP = 5,
  ACADEMIC = 6,
  QUICK = 7,
  EXCHANGE = 8,
  HAPPY_POINT = 9,
  HONOR = 10,
  LOVE = 11,
  REFRESH = 12,
  MOUTH_CARD = 13,
}

/** Tabs of the bag screen. */
export enum BAG_MENU_INDEX {
  CARD = 0,
  EQUIP = 1,
  MATERIAL = 2,
  PROP = 3,
}

/** Tabs of the compose screen. */
export enum COMPOSE_TYPE {
  CARD_LEVEL = 0,
  COMPOSE = 1,
  UPGRADE = 2,
  TRANSFER = 3,
  ATTR_INHERIT = 4,
  MOUSE = 5,
}

/** Tabs of the skill training screen. */
export enum TRAIN_MENU_INDEX {
  SKILL = 0,
  COOKERY = 1,
}

/** The shop's tab with ingots. */
export const RECHARGE_TAB = 1;
export const MONTH_CARD_TAB = 2;

/** Main menu entries of the guild screen, counted from 1. */
export enum GUILD_MENU_INDEX {
  GUILD_INFO = 1,
  GUILD_WELFARE = 2,
  GUILD_ACTIVITY = 3,
  GUILD_BUILDING = 4,
  GUILD_HELP = 5,
}

/** The submenu of the guild's activities. */
export enum GUILD_ACTIVITY_TAB {
  TASKS = 0,
  BOSS = 1,
  EXPEDITION = 2,
  TEAM = 3,
}

/** Tabs of the role screen. */
export enum ROLE_TAB {
  ATTRS = 0,
  WEAR = 1,
  GEMS = 2,
  DECOMPOSE = 3,
}

/** Main menu entries of the goddess screen. */
export enum GODDESS_TAB {
  RUINS = 1,
  FORGE = 2,
  REFINE = 3,
  WISHES = 4,
}

/** The different prize draws of the treasure screen. */
export enum TREASURE_TYPE {
  PLAIN = 0,
  STRATEGY = 1,
  HIDDEN = 2,
}

/** Main menu entries of the market. */
export enum TRADE_TAB {
  MARKET = 1,
  OWN_STALL = 2,
  FRIENDS = 3,
}

/** The servers to which a client is connected. */
export enum SERVER_TYPE {
  HALL_SERVER = 'HallServer',
  LOGIC_SERVER = 'LogicServer',
  TEAM_SERVER = 'TeamServer',
  ROOM_SERVER = 'RoomServer',
  COMM_SERVER = 'CommServer',
}

/** Where the player comes from when he enters the town. */
export enum ENTER_MAIN_SCENE_TYPE {
  WELCOME = 1,
  /** The chapter map, under which the town was open all the time. */
  CHAPTER = 2,
  END_BATTLE = 3,
  LEAVE_BATTLE = 4,
  END_PVP = 5,
  LEAVE_PVP = 6,
  EDITOR = 7,
  END_BATTLE_GUIDE = 8,
}

/** Maps can only be drawn flat: TWO. */
export enum GAME_DIMENSION {
  TWO = 0,
  THREE = 1,
}

/** Pressed movement directions, combined as bits. */
export enum Direction {
  UP = 1,
  DOWN = 2,
  LEFT = 4,
  RIGHT = 8,
}

/** How far away a piece of the town's scenery is. */
export enum SCENE_MAP_TYPE {
  SKY = 0,
  FAR = 1,
  MIDDLE = 2,
  BUILD = 3,
  NEAR = 4,
}

/** The layers of the town, from back to front. */
export enum TOWN_SCENE_TYPE {
  MAP_IMAGE = 0,
  GROUND = 1,
  OBSTACLE = 2,
  ENTITY = 3,
  PLAYER = 4,
}

/** Whether a piece of the town's scenery is a picture or moves. */
export enum SCENE_ASSET_TYPE {
  PNG = 1,
  SPINE = 2,
}

/** Render layers of the town nodes. */
export enum MAP_PLAYER_LAYER {
  SCENE_MAP = 1,
  OTHER_PLAYER = 2,
  CURRENT_PLAYER = 3,
}

/** What the player holds selected on the battle screen. */
export enum BATTLE_CLICK_SELECT_TYPE {
  NONE = 0,
  CARD = 1,
  PLAYER = 2,
  SHOVEL = 3,
}

/**
 * What the client keeps on the logic server, as texts, so that it is there on the player's next device. EXPIRE_TIME and
 * the two for tests are not in use.
 */
export enum ROLE_TEMP_DATA_ID {
  EXPIRE_TIME = 0,
  /** The chapter that the player has last looked at, and, in MAP_TYPE, how hard it was. */
  CHAPTER_ID = 1,
  /** The map that was last open in the editor. */
  EDIT_MAP_ID = 2,
  MAP_TYPE = 3,
  TEST_RECHARGE_MONEY = 1000,
  TEST_RECHARGE_RMB = 1001,
  /** Settings for automatic upgrades, by AUTO_UPGRADE_VALUE_ID. */
  AUTO_UPGRADE_VALUE = 4,
  /** Settings for automatic upgrades, for each star. */
  AUTO_UPGRADE_INFO = 5,
}

/** Only AUTO_UPGRADE_BIND_VALUE and AUTO_3_STAR_VALUE are in use. */
export enum AUTO_UPGRADE_VALUE_ID {
  AUTO_UPGRADE_BIND_VALUE = 1,
  AUTO_USE_ASSISTANT_VALUE = 2,
  AUTO_MAX_UPGRADE_LEVEL = 3,
  AUTO_MAX_ASSISTANT_LEVEL = 4,
  AUTO_BASE_PROBABILITY = 5,
  AUTO_3_STAR_VALUE = 6,
}

/** Events between the chapter selection screens and their owners. */
export enum CHAPTER_FORM_EVENT {
  CLICK_CHAPTER_COMBO_ITEM = 'onClickChapterComboItem',
  CLICK_MAP_TYPE_COMBO_ITEM = 'onClickMapTypeComboItem',
  CLICK_MAP_POINT_ITEM = 'onClickMapPointItem',
  CLICK_CHAPTER_TEAM_ITEM = 'onClickChapterTeamItem',
  CLICK_FUSION_MAP_ITEM = 'onClickFusionMapItem',
}

/** Whether an editor's window makes something new or changes what is there. */
export enum EDITOR_BATTLE_ENEMY_TYPE {
  ADD = 1,
  EDIT = 2,
}

/** Lists that the editor's item selection screen can show. */
export enum EDITOR_SELECT_ITEM_TYPE {
  CARD_BATTLE_TYPE = 1,
  CARD_UPGRADE_TYPE = 2,
  CARD_CONDITION_TYPE = 3,
  CARD_SKILL_TYPE = 4,
  CARD_originType = 5,
  CARD_BASE_TYPE = 6,
  MODEL_LAYER = 7,
  MODEL_ATTACK_TYPE = 8,
  MODEL_MAP_HASH_LAYER = 9,
  MODEL_ATTACK_COLLISION = 10,
  CARD_STAR_TYPE = 11,
}

// ---------------------------------------------------------------- spare

/** How a scene map image is stored. */
export enum MAP_LOAD_MODEL {
  SINGLE = 0,
  SLICES = 1,
}

/** Age groups of the real-name check, by which the law limits minors. */
export enum ID_CARD_AUTH_STATE {
  NONE = 0,
  UNDER_8 = 1,
  UNDER_15 = 2,
  UNDER_17 = 5,
  YEAR_18 = 4,
}
