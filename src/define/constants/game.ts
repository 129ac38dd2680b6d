/** Ticks of a battle in a second. */
export const GAME_FRAME = 60;
/** The length of a tick in seconds. */
export const GAME_FRAME_RATE = 1 / GAME_FRAME;

/** Logic frames of a battle in a second: every fourth tick runs one. */
export const MODEL_ACTION_FRAME = 15;
/** The length of a logic frame in seconds. */
export const MODEL_ACTION_RATE = 1 / MODEL_ACTION_FRAME;

/** How near other players must be in the town to be shown. */
export const DISPLAY_PLAYER_VALUE = 1200;

/** Walking speed in the town, in units per frame. */
export const PLAYER_SPEED_X = 10;

/** The width of the town. */
export const PLAYER_VIEW_WIDTH = 11520;

/** The highest star for which there is a badge. Cards have at most CARD_MAX_LEVEL stars. */
export const CARD_MAX_STAR = 21;

/** The highest level to which a card can be upgraded. */
export const CARD_MAX_LEVEL = 18;

/** Highest level of a card's training skill. */
export const CARD_SKILL_MAX_LEVEL = 7;
/** The `trainType` of a skill that was trained beyond its highest level. From then on it expires, at its `endTime`. */
export const TRAINED_PAST_TOP = 7;

/** The highest level of a dish. */
export const CARD_COOKERY_MAX_LEVEL = 15;

/** Floors of the magic tower. */
export const MAGIC_TOWER_MAX_COUNT = 30;

/** The number of stages in each goddess ruin. */
export const GODDESS_MAX_PASS_INDEX = 6;
/** The number of goddess ruins. */
export const GODDESS_MAX_ACTIVITY_INDEX = 3;

/** How often each chosen card can be placed in the endless challenge. */
export const CHALLENGE_INIT_CARD_COUNT = 20;
/** A ranking value of the endless challenge is (stage << 16) + (CHALLENGE_RANK_SECONDS - seconds used). */
export const CHALLENGE_RANK_SECONDS = 1200;
/** The vitality that sweeps may use each day. Month cards add to it. */
export const DAILY_AUTO_VITALITY = 80;
/** The number of stars in a chapter that opens its elite stage. */
export const ELITE_OPEN_STARS = 30;

/** How many wins with three stars open the next sea-god stage. */
export const SEA_GOD_PASS_COUNT = 20;

/** Card slots of the battle card bar. */
export const MAX_BATTLE_GRID_COUNT = 24;

/** The most members that a guild can have. */
export const MAX_GUILD_MEMBER_COUNT = 60;

/** The highest team id of each type of team. */
export const MAX_TEAM_ID = {
  COMMON_TEAM_COUNT: 1000,
  FOUR_PASS_TEAM_COUNT: 3000,
  SINGLE_MATCH_TEAM_COUNT: 6000,
  DOUBLE_MATCH_TIME_COUNT: 8000,
};

/** Sizes of task data: taken awards are stored as bits, in groups of TASK_BIT_COUNT tasks. */
export const TASK_DEFINE = {
  TASK_BIT_COUNT: 30,
  TASK_AWARD_GROUP_COUNT: 25,
  TASK_PROGRESS_COUNT: 256,
  TASK_CHALLENGE_COUNT: 3,
};

export const MAIL_LIMIT = {
  SUBJECT_MAX_LENGTH: 64,
  AFFIX_MAX_COUNT: 6,
  CONTENT_MAX_LENGTH: 256,
  SEND_DAILY_MAIL_MAX_COUNT: 5,
  MAIL_MAX_VALIDITY_DAYy: 7,
};

/** Sounds that the code plays by name. */
export const AUDIO_FILE_PATH = {
  TOWN: 'sound/town_1',
  BATTLE: 'sound/battle/battleId',
  BATTLE_EFFECT: 'sound/effect/effectId',
  BUTTON: 'sound/button_click',
  DOOR_OPEN: 'sound/door_open',
  UPGRADE_SUCCESS: 'sound/upgrade_success',
  UPGRADE_FAIL: 'sound/upgrade_fail',
  COMPOSE_SUCCESS: 'sound/compose_success',
  COMPOSE_FAIL: 'sound/compose_fail',
  UP_LEVEL: 'sound/up_level',
  CHEST: 'sound/tap_chest_01',
  MENU_UP: 'sound/menu_up',
  GAME_OVER: 'sound/game_over',
  BEGINNER: 'sound/beginner/',
};

/** Chat channels. */
export const COMM_CANNEL = {
  HALL: 'hall',
  TEAM: 'team',
  GUILD: 'guild',
  SINGLE: 'single',
  NOTICE: 'notice',
  UPDATE: 'update',
  INVITE: 'invite',
};

/**
 * Fire income, placement columns and length of a player-versus-player match. `addInterval` is in logic frames,
 * `middleFrame` and `gameTime` are in ticks. `mouseVertigoTime` and the `ai…` fields are spare.
 */
export const MATCH_DATA = {
  initialFire: 300,
  addInterval: 15,
  addValue: 20,
  middleFrame: 10800,
  middleAddValue: 40,
  maxFire: 500,
  mouseVertigoTime: 45,
  columnStart: 0,
  columnEnd: 9,
  gameTime: 18000,
  aiSkillFirstTime: 100,
  aiSkillInterval: 600,
  aiCardFirstTime: 40,
  aiCardInterval: 50,
  aiSkillList: '',
  aiCardProbability: 80,
  aiCardDelay: 250,
};

// ---------------------------------------------------------------- spare

export const PLAYER_SPEED_Y = 30;
/** The lowest and the highest place in the town where players can walk. */
export const PLAYER_UP_Y = 220;
export const PLAYER_DOWN_Y = 160;

/** Star and level from which a card is permanent. */
export const CARD_FOREVER_STAR = 13;
export const CARD_FOREVER_LEVEL = 13;

export const JOIN_GUILD_LIMIT_ROLE_LEVEL = 10;
export const CREATE_GUILD_LIMIT_ROLE_LEVEL = 0;
/** How long a guild's chief can stay away, in seconds. */
export const GUILD_IMPEACH_TIME = 7 * 24 * 3600;

/** Connection states of a robot. */
export const ROBOT_STATUS = {
  OFFLINE: 0,
  JOIN: 1,
  CONNECTED: 2,
  ONLINE: 3,
};
