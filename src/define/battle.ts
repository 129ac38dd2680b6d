import { BATTLE_MAP_ROW_START, MODEL_ID } from './enum/battle';

/** The largest grid of a battle map. Maps that are larger in the tables are cut to this size. */
export const MAP_MAX_ROW_COUNT = 7;
export const MAP_MAX_COLUMN_COUNT = 13;

/** Size of one grid cell in scene units. */
export const BATTLE_MAP_GRID_ITEM_WIDTH = 70;
export const BATTLE_MAP_GRID_ITEM_HEIGHT = 70;

/** The position of the grid's first corner, by the size of the grid ("rows-columns"). */
export const BATTLE_MAP_START: Record<string, { x: number; y: number }> = {
  '5-10': { x: BATTLE_MAP_ROW_START.ROW_5_START_X, y: BATTLE_MAP_ROW_START.ROW_5_START_Y },
  '6-10': { x: BATTLE_MAP_ROW_START.ROW_6_START_X, y: BATTLE_MAP_ROW_START.ROW_6_START_Y },
  '7-10': { x: BATTLE_MAP_ROW_START.ROW_6_START_X, y: BATTLE_MAP_ROW_START.ROW_6_START_Y },
  '6-11': { x: BATTLE_MAP_ROW_START.ROW_6_START_X, y: BATTLE_MAP_ROW_START.ROW_6_START_Y },
  '3-13': { x: BATTLE_MAP_ROW_START.ROW_MATCH_START_X, y: BATTLE_MAP_ROW_START.ROW_3_MATCH_START_Y },
  '4-13': { x: BATTLE_MAP_ROW_START.ROW_MATCH_START_X, y: BATTLE_MAP_ROW_START.ROW_4_MATCH_START_Y },
  '5-13': { x: BATTLE_MAP_ROW_START.ROW_MATCH_START_X, y: BATTLE_MAP_ROW_START.ROW_5_MATCH_START_Y },
  '4-7': { x: -285, y: -140 },
};

/** The column of a model that stands beside the map or belongs to no cell. */
export const MAP_COLUMN_BEFORE_LINE = -1;

/** How many layers a cell has. Each layer can hold one model, such as a plate with a food on it. */
export const MAP_HASH_COUNT = 4;

/** How far the draw orders of two neighbouring rows lie apart. */
export const MAP_ROW_LAYER_COUNT = 200;
/** How far the draw orders of two neighbouring columns lie apart. */
export const MAP_COLUMN_LAYER_COUNT = 15;

/** While a battle has more bullets than this, no new ones are created. */
export const BATTLE_BULLET_MAX_COUNT = 800;

/** The rows in which the map's enemies are shown before the battle, in the order of its enemy list. */
export const RAND_ROW = [2, 3, 4, 1, 2, 3, 4, 1, 2, 3, 4, 1, 2, 3, 4, 1, 0, 5, 0, 5, 0, 5, 0, 5];

/** The column offsets of the enemies that are shown before the battle, in the same order as `RAND_ROW`. */
export const RAND_OFFSETS = [0, 0, 0, 0, 1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3, 0, 0, 1, 1, 2, 2, 3, 3];

/** What may be placed in the first column, where the avatar stands: cotton candy, the shovel and a few other cards. */
export const DIST_BATTLE_PUT_ON_ONE_CARD: Record<string, number> = {
  '0x111911c0': 1,
  '0x111911ce': 1,
  '0x111911cf': 1,
  '0x11370015': 1,
  '0x1137001e': 1,
  '0x1137001f': 1,
  [MODEL_ID.MODEL_FOOD_COTTON_CANDY]: 1,
  [MODEL_ID.MODEL_SHOVEL]: 1,
  '0x113e0025': 1,
};

/** Bullets that one kind of mouse does not notice: BLIND_MODEL in `triggers.ts`. */
export const DIST_SPECIAL_BULLETS: Record<string, number> = {
  '0x00020006': 1,
  '0x00020099': 1,
  '0x00020081': 1,
  '0x00020005': 1,
  '0x00020012': 1,
  '0x00020017': 1,
  '0x00020023': 1,
  '0x00020036': 1,
  '0x00020040': 1,
  '0x00020042': 1,
  '0x00020044': 1,
  '0x00020045': 1,
  '0x00020047': 1,
  '0x00020048': 1,
  '0x00020049': 1,
  '0x00020050': 1,
  '0x00020051': 1,
  '0x00020054': 1,
  '0x00020084': 1,
  '0x00020087': 1,
  '0x00020090': 1,
  '0x00020091': 1,
  '0x00020095': 1,
  '0x00020096': 1,
  '0x00020097': 1,
  '0x00020102': 1,
  '0x00020103': 1,
  '0x00020104': 1,
  '0x00020105': 1,
  '0x00020106': 1,
  '0x00020107': 1,
};

/** Models that are animated with pictures (a prefab), not with a skeleton. Most of them are bullets. */
export const DIST_ANIMATION_MODELS: Record<string, number> = {
  [MODEL_ID.MODEL_FOOD_COTTON_CANDY]: 1,
  [MODEL_ID.MODEL_FIRE]: 1,
  '0x00050049': 1,
  '0x00050048': 1,
  '0x00020001': 1,
  '0x00020002': 1,
  '0x00020003': 1,
  '0x00020004': 1,
  '0x00020005': 1,
  '0x00020006': 1,
  '0x00020007': 1,
  '0x00020008': 1,
  '0x00020009': 1,
  '0x00020010': 1,
  '0x00020011': 1,
  '0x00020012': 1,
  '0x00020016': 1,
  '0x00020024': 1,
  '0x00020025': 1,
  '0x00020027': 1,
  '0x00020028': 1,
  '0x00020029': 1,
  '0x00020033': 1,
  '0x00020034': 1,
  '0x00020035': 1,
  '0x00020036': 1,
  '0x00020039': 1,
  '0x00020040': 1,
  '0x00020041': 1,
  '0x00020042': 1,
  '0x00020043': 1,
  '0x00020044': 1,
  '0x00020046': 1,
  '0x00020047': 1,
  '0x00020085': 1,
  '0x00020096': 1,
  '0x00020101': 1,
  '0x00020052': 1,
  '0x00020053': 1,
  '0x00020054': 1,
  '0x00020071': 1,
  '0x00050050': 1,
  '0x00050054': 1,
  '0x00020119': 1,
  '0x00200121': 1,
};

/** Cotton candy cards. One that has been bitten becomes whole again if another is placed on it. */
export const DIST_COTTON_CARD_LIST: Record<string, number> = {
  [MODEL_ID.MODEL_FOOD_COTTON_CANDY]: 1,
  '0x1137002e': 1,
  '0x1137002f': 1,
};

/** The directions in which the script `onScriptCreateEightBullet` shoots, by the number of bullets. */
export const DIST_BULLETS_DIRECTION: Record<number, number[]> = {
  4: [0, 1, 2, 3],
  6: [0, 1, 2, 3, 4, 5],
  8: [0, 1, 2, 3, 4, 5, 6, 7],
};

/** Events that the battle's simulation, scenes and screens and the map editor send to each other. */
export const BATTLE_EVENT = {
  UPDATE_BATTLE_TIME: 'updateBattleTime',
  BATTLE_CLICK_SELECT_EVENT: 'battleClickSelectEvent',
  BATTLE_TOUCH_START_EVENT: 'battleTouchStartEvent',
  BATTLE_TOUCH_MOVE_EVENT: 'battleTouchMoveEvent',
  BATTLE_MOUSE_MOVE_EVENT: 'battleMouseMoveEvent',
  BATTLE_TOUCH_END_EVENT: 'battleTouchEndEvent',
  BATTLE_PUT_ON_CARD_EVENT: 'battlePutOnCardEvent',
  ADD_ENTITY_VIEW: 'addEntityView',
  ADD_ENTITY_GEM_TITLE: 'addEntityGemTitle',
  ADD_BATTLE_PLAYER_VIEW: 'addBattlePlayerView',
  REMOVE_ENTITY_VIEW: 'removeEntityView',
  REMOVE_ALL_ENTITY_VIEW: 'RemoveAllEntityView',
  CLICK_MAP_GRID_ITEM: 'onClickMapGridItem',
  UPDATE_BATTLE_ENEMY_WAVE: 'updateBattleEnemyWave',
  ADD_BATTLE_DROP_PROP_VIEW: 'addBattleDropPropView',
  REMOVE_BATTLE_DROP_PROP_VIEW: 'removeBattleDropPropView',
  NOTIFY_BATTLE_GAME_RESULT_DATA: 'notifyBattleGameResultData',
  SHOW_GAME_OVER_FORM: 'showGameOverForm',
  CLICK_GEM_GRID: 'onClickGemGrid',
  CLEAR_MENU_CARD_CD_TIME: 'clearMenuCardCdTime',
  BATTLE_TIP_NEXT_GROUP: 'battleTipNextGroup',
  ADD_BATTLE_DROP_CARD: 'addBattleDropCard',
  ADD_BATTLE_DROP_CARD_TYPE: 'addBattleDropCardType',
  ADD_BATTLE_DROP_EQUIP: 'addBattleDropEquip',
  SHOW_DIE_CARD_COUNT: 'showDieCardCount',
  FLY_MATCH_TOWER: 'flyMatchTower',
  BEGINNER_GUIDE_BATTLE_STATUS: 'beginnerGuideBattleStatus',
  PICK_DROP_MODE_VIEW: 'onTouchBattleDropView',
  BATTLE_FLY_NODE: 'battleFlyNode',
} as const;

/** The most stars that a stage gives. */
export const ALL_STARS = 3;
/** The fixed speed of four-player battles; players cannot change it there. */
export const FOUR_PASS_SPEED = 5;

// ---------------------------------------------------------------- spare

/** Draw orders of the parts of the player's character. */
export const MODEL_PLAYER_SUPER_GUN_ORDER = 8;
export const MODEL_PLAYER_BODY_ORDER = 10;
export const MODEL_PLAYER_GUN_ORDER = 15;

/** The most extra parts that an enemy can have; each stands on a neighbouring cell. */
export const SLAVE_MAX_COUNT = 4;
