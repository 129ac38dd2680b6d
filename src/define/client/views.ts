import { GUN_SKILL, MAP_GRID_STATUS, MAP_TYPE } from '../enum/battle';
import { EQUIP_POS_TYPE } from '../enum/item';

/** Paths of the main scene's nodes. */
export const CANVAS_NODE = {
  CANVAS: 'Canvas',
  MAIN_CAMERA: 'Canvas/MainUICamera',
  SCENE_CAMERA: 'Canvas/SceneCamera',
  GAME_UI: 'Canvas/GameUI',
  MAIN_SCENE: 'Canvas/MainScene',
  PLAYER_SCENE: 'Canvas/PlayerScene',
  BATTLE_SCENE: 'Canvas/BattleScene',
  VIRTUAL_CAMERA: 'VirtualCamera0',
  WEB_VIEW: 'Canvas/WebView',
};

/** The model with which the editor marks each type of cell (MAP_GRID_STATUS). Nothing has the type 2. */
export const DIST_MAP_GRID_ID_TYPE: Record<number, string> = {
  [MAP_GRID_STATUS.LAND]: '0x50000001',
  [MAP_GRID_STATUS.WATER]: '0x50000002',
  2: '0x50000003',
  [MAP_GRID_STATUS.AIR]: '0x50000004',
  [MAP_GRID_STATUS.OBSTACLE]: '0x50000005',
  [MAP_GRID_STATUS.MAGMA]: '0x50000006',
};

/** The banner that names a gem's skill when a player sets it off. */
export const DIST_EQUIP_GEM_EFFECT: Record<string, string> = {
  [GUN_SKILL.CAT]: '0x80000006',
  [GUN_SKILL.FLOUR]: '0x80000007',
  [GUN_SKILL.UP_STAR]: '0x80000008',
  [GUN_SKILL.FIRE_BULLET]: '0x80000009',
  [GUN_SKILL.RAY_LIGHT]: '0x80000010',
  [GUN_SKILL.ICE_MOUNTAIN]: '0x80000011',
  [GUN_SKILL.BOOM]: '0x80000012',
  [GUN_SKILL.HOLY]: '0x80000013',
  [GUN_SKILL.STAR_FIRE]: '0x80000015',
  [GUN_SKILL.WATER]: '0x80000017',
  [GUN_SKILL.GAS]: '0x80000016',
};

/** Colours of the rows of the card transfer description. */
export const TransDescColor = [
  { desc: '1', hexText: '#74553E', hexLabel: '#74553E' },
  { desc: '2', hexText: '#C9824F', hexLabel: '#74553E' },
  { desc: '3', hexText: '#FA21A1', hexLabel: '#74553E' },
  { desc: '4:', hexText: '#FA21A1', hexLabel: '#74553E' },
];

/** Star level that opens each talent slot of a card, with its colours. */
export const RandAttrColor = [
  { desc: '7', limit: '1', hexText: '#C9824F', hexLabel: '#74553E' },
  { desc: '11', limit: '1', hexText: '#C9824F', hexLabel: '#74553E' },
];

/** Equipment attributes that show their level. */
export const ARR_EQUIP_ATTR_DESC_LIST = Array.from({ length: 12 }, (_, index) => ({
  attrId: 201 + index,
  name: '',
  desc: '',
}));

const equipSlot = (pos: number, x: number, y: number) => ({
  icon: `grid_name_${pos}`,
  pos,
  x,
  y,
  name: String(pos),
  desc: String(pos),
});

/** Slots of the equipment wear panel. */
export const ARR_EQUIP_POS_ICON_LIST = [
  equipSlot(EQUIP_POS_TYPE.MAIN_WEAPON, -155, 135),
  equipSlot(EQUIP_POS_TYPE.COSTUME, 155, 135),
  equipSlot(EQUIP_POS_TYPE.SUB_WEAPON, -155, 50),
  equipSlot(EQUIP_POS_TYPE.WING, 155, 50),
  equipSlot(EQUIP_POS_TYPE.SUPER_WEAPON, -155, -35),
  equipSlot(EQUIP_POS_TYPE.NECKLACE, 155, -35),
  equipSlot(EQUIP_POS_TYPE.BADGE, -155, -120),
  equipSlot(EQUIP_POS_TYPE.RING, 155, -120),
  equipSlot(EQUIP_POS_TYPE.TITLE, 0, 160),
];

/** Positions of worn equipment that the role view draws, from back to front. */
export const ROLE_EQUIP_POS_LAYER = [
  { pos: EQUIP_POS_TYPE.WING, layer: 0, desc: '' },
  { pos: EQUIP_POS_TYPE.SUPER_WEAPON, layer: 1, desc: '' },
  { pos: EQUIP_POS_TYPE.COSTUME, layer: 2, desc: '' },
];

/** Positions of worn equipment that tips and purchase previews draw. */
export const BAG_EQUIP_POS_LAYER = [
  { pos: EQUIP_POS_TYPE.WING, layer: 0, desc: '' },
  { pos: EQUIP_POS_TYPE.COSTUME, layer: 1, desc: '' },
  { pos: EQUIP_POS_TYPE.SUB_WEAPON, layer: 2, desc: '' },
  { pos: EQUIP_POS_TYPE.MAIN_WEAPON, layer: 3, desc: '' },
];

/** Positions of worn equipment that are drawn on figures in battle. */
export const BATTLE_EQUIP_POS_LAYER = [
  { pos: EQUIP_POS_TYPE.WING, layer: 0, desc: '1' },
  { pos: EQUIP_POS_TYPE.COSTUME, layer: 1, desc: '1' },
  { pos: EQUIP_POS_TYPE.SUB_WEAPON, layer: 2, desc: '1' },
  { pos: EQUIP_POS_TYPE.MAIN_WEAPON, layer: 3, desc: '1' },
];

/** The map types with chapters, from easy to hard. Their stages open one after another. */
export const CHAPTER_MAP_TYPES: readonly MAP_TYPE[] = [MAP_TYPE.BASE, MAP_TYPE.NIGHTMARE, MAP_TYPE.HELL];

/** Played when a battle is lost. All other sounds with a name are in `AUDIO_FILE_PATH`. */
export const BATTLE_LOST_SOUND = 'sound/game_lost';

/** Highest battle speed. */
export const BATTLE_MAX_SPEED_VALUE = 9;

// ---------------------------------------------------------------- spare

/** Default text colour of the card transfer view. */
export const TRANS_DEFAULT_COLOR = '#ABA199';

/** Positions of worn equipment that are visible in a portrait of the role's head. */
export const HEAD_POS_LAYER = [{ pos: EQUIP_POS_TYPE.COSTUME, layer: 1, desc: '' }];

/** Positions of the player's worn equipment in battle. The view only draws the first. */
export const PLAYER_POS_LAYER = [
  { pos: EQUIP_POS_TYPE.VIP, layer: 0, desc: '' },
  { pos: EQUIP_POS_TYPE.MAIN_WEAPON, layer: 1, desc: '' },
  { pos: EQUIP_POS_TYPE.SUB_WEAPON, layer: 2, desc: '' },
  { pos: EQUIP_POS_TYPE.SUPER_WEAPON, layer: 3, desc: '' },
];

/** Unit vectors of the four directions. */
export const DirectionVec = {
  UP: { x: 0, y: 1, z: 0 },
  DOWN: { x: 0, y: -1, z: 0 },
  LEFT: { x: -1, y: 0, z: 0 },
  RIGHT: { x: 1, y: 0, z: 0 },
};
