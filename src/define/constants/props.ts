import { GRID_TYPE, PROP_SUBTYPE } from '../enum/item';
import { ROLE_BASE_ID } from '../enum/roleCounter';

/** Props that screens know by their ids. */
export const GAME_PROP_ID = {
  SYSTEM_GIFT_ID: '0x20000002',
  COIN_PROPS_ID: '0x00000001',
  MONEY_PROPS_ID: '0x00000002',
  EXP_PROPS_ID: '0x00000006',
  CHEESE_PROPS_ID: '0x00000007',
  VIP_PROPS_ID: '0x00000008',
  INSURANCE_PROPS_ID: '0x00000009',
  /** The currency of the magic tower. */
  PRESTIGE: '0x13320010',
  /** Pays for a new name of the guild. */
  GUILD_NAME: '0x13110031',
  ROLE_CHANGE_NAME: '0x13110030',
  LOUDSPEAKER: '0x13110010',
  WISH_PROP: '0x12502232',
  HAPPY_PROP: '0x12502231',
  /** One more card in the hand. */
  BATTLE_SLOT: '0x13110020',
  /** Gifts of coins and of diamonds, which the plus buttons of the currency bar sell. */
  BUY_COIN: '0x20001032',
  BUY_INSURANCE: '0x20000332',
  /** The tokens of `GroupExchangeForm` and of battles in a team. */
  GROUP_PROP: '0x12502203',
  BROKEN_GOLD: '0x12502109',
};

/** What the figure of a role wears if it has no equipment. */
export const PLAYER_BASE_EQUIP_ID = {
  BOY: '0x14600210',
  GIRL: '0x14600220',
  MAIN_WEAPON: '0x14110100',
};

/** The props that keep a card's talents for another 30 days or for ever, and the stars that open its two talents. */
export const CARD_FRESH_INFO = {
  freshPropsID: '0x12310010',
  foreverPropsID: '0x12310020',
  firstRandAttrCardLevel: 7,
  secondRandAttrCardLevel: 11,
};

/** The same two props, as the screen offers them. */
export const CARD_FRESH_PROP_LIST = ['0x12310010', '0x12310020'];

/** The crystals that improve gems; 1 for the bound kind. */
export const DIST_PEBBLE_ID_BIND: Record<string, number> = { '0x12700010': 1, '0x12700020': 0 };

/**
 * Props that stand for a counter of the role, and can be used from the bag. All but 0x0000000a and 0x0000000b have the
 * number of their counter as their id.
 */
export const DIST_CURRENCY_PROP: Record<string, { baseId: number; name: string }> = {
  '0x00000001': { baseId: ROLE_BASE_ID.COIN, name: '金币' },
  '0x00000002': { baseId: ROLE_BASE_ID.MONEY, name: '元宝' },
  '0x00000006': { baseId: ROLE_BASE_ID.EXP, name: '经验' },
  '0x00000008': { baseId: ROLE_BASE_ID.VIP, name: 'VIP积分' },
  '0x00000009': { baseId: ROLE_BASE_ID.INSURANCE, name: '钻石' },
  '0x0000000a': { baseId: ROLE_BASE_ID.RECHARGE_POINT, name: '积分' },
  '0x0000000b': { baseId: ROLE_BASE_ID.STUDY, name: '学分' },
  '0x0000001e': { baseId: ROLE_BASE_ID.PVP_POINT, name: 'PVP点' },
  '0x00000089': { baseId: ROLE_BASE_ID.PASS_VITALITY, name: '通关体力值' },
  '0x000000b9': { baseId: ROLE_BASE_ID.GUILD_COIN, name: '公会币' },
  '0x0000007d': { baseId: ROLE_BASE_ID.DAILY_VOLCANO_COUNT, name: '雪顶火山通关次数' },
  '0x0000007e': { baseId: ROLE_BASE_ID.DAILY_SNOW_COUNT, name: '雪山城堡通关次数' },
  '0x0000007f': { baseId: ROLE_BASE_ID.DAILY_DESERT_COUNT, name: '沙漠风暴通关次数' },
  '0x00000080': { baseId: ROLE_BASE_ID.DAILY_SKY_COUNT, name: '天空之城通关次数' },
  '0x00000093': { baseId: ROLE_BASE_ID.DAILY_FUSION_COUNT, name: '浮空岛通关次数' },
};

/** Currencies that a treasure may cost. */
export const DIST_OPEN_CURRENCY_PROP: Record<string, { baseId: number; name: string }> = {
  '0x00000001': { baseId: ROLE_BASE_ID.COIN, name: '金币' },
  '0x00000002': { baseId: ROLE_BASE_ID.MONEY, name: '元宝' },
  '0x00000009': { baseId: ROLE_BASE_ID.INSURANCE, name: '钻石' },
  '0x0000001e': { baseId: ROLE_BASE_ID.PVP_POINT, name: 'PVP点' },
  '0x000000b9': { baseId: ROLE_BASE_ID.GUILD_COIN, name: '公会币' },
};

interface GridProp {
  gridType: number;
  addCount: number;
  propID: string;
  maxCount: number;
  initCount: number;
}

/** Props that give the player one more place for his things. */
export const DIST_GRID_PROP: Record<string, GridProp> = {
  '0x13c91240': { gridType: GRID_TYPE.CARD, addCount: 1, propID: '0x13c91240', maxCount: 400, initCount: 50 },
  '0x13c90240': { gridType: GRID_TYPE.EQUIPMENT, addCount: 1, propID: '0x13c90240', maxCount: 240, initCount: 30 },
  '0x13c92240': { gridType: GRID_TYPE.MATERIAL, addCount: 1, propID: '0x13c92240', maxCount: 240, initCount: 100 },
  '0x13c92360': { gridType: GRID_TYPE.PROP, addCount: 1, propID: '0x13c92360', maxCount: 240, initCount: 60 },
  '0x13110020': { gridType: GRID_TYPE.BATTLE, addCount: 1, propID: '0x13110020', maxCount: 24, initCount: 6 },
};

/** Gifts that no longer exist and that `propServerData` skips, with the gifts that replaced them. */
export const DIST_DELETE_GIFT_LIST: Record<number, number> = Object.fromEntries([
  [0x20011115, 0x10011115],
  [0x30001115, 0x10011115],
  [0x30001117, 0x20001117],
  [0x30001118, 0x20001118],
  [0x30001119, 0x20001119],
  [0x30001120, 0x20001120],
  [0x30001121, 0x20001121],
  [0x30001122, 0x20001122],
]);

/** Prop subkinds that the bag lists with the materials. */
export const DIST_PROP_SUBTYPE_LIST: Record<number, number> = {
  [PROP_SUBTYPE.SKILL_BOOK]: PROP_SUBTYPE.SKILL_BOOK,
  [PROP_SUBTYPE.SPICE]: PROP_SUBTYPE.SPICE,
  [PROP_SUBTYPE.CLOVER]: PROP_SUBTYPE.CLOVER,
  [PROP_SUBTYPE.GOD_FOOD]: PROP_SUBTYPE.GOD_FOOD,
  [PROP_SUBTYPE.STAMPS]: PROP_SUBTYPE.STAMPS,
  [PROP_SUBTYPE.GODDESS_RELIC_DRAWING]: PROP_SUBTYPE.GODDESS_RELIC_DRAWING,
  [PROP_SUBTYPE.EQUIPMENT_MATERIALS]: PROP_SUBTYPE.EQUIPMENT_MATERIALS,
};

/** The sort order of these subtypes among the materials in the bag. */
export const DIST_MATERIAL_SORT_LIST: Record<number, number> = {
  [PROP_SUBTYPE.CLOVER]: 1,
  [PROP_SUBTYPE.SPICE]: 2,
  [PROP_SUBTYPE.SKILL_BOOK]: 3,
  [PROP_SUBTYPE.GOD_FOOD]: 4,
  [PROP_SUBTYPE.STAMPS]: 5,
  [PROP_SUBTYPE.GODDESS_RELIC_DRAWING]: 6,
  [PROP_SUBTYPE.EQUIPMENT_MATERIALS]: 7,
};

/** The sort order of the subtypes among the props in the bag. */
export const DIST_PROP_SORT_LIST: Record<number, number> = {
  [PROP_SUBTYPE.CURRENCY]: 1,
  [PROP_SUBTYPE.MONTHLY_CARD]: 1,
  [PROP_SUBTYPE.GIFT_BAG]: 2,
  [PROP_SUBTYPE.TREASURE_CHEST]: 3,
  [PROP_SUBTYPE.ACCELERATION_PROPS]: 4,
  [PROP_SUBTYPE.LATTICE_PROPS]: 5,
  [PROP_SUBTYPE.RENAME_CARD]: 6,
  [PROP_SUBTYPE.COMMON_TYPES]: 7,
  [PROP_SUBTYPE.DOUBLE_BURST_CARD]: 8,
  [PROP_SUBTYPE.DOUBLE_EXPERIENCE_CARD]: 9,
  [PROP_SUBTYPE.PRESTIGE]: 10,
  [PROP_SUBTYPE.FRESH_KEEPING_BAG]: 11,
  [PROP_SUBTYPE.TRANSFER]: 13,
};

// ---------------------------------------------------------------- spare

/** From each of the two crystals to the other one. */
export const DIST_PEBBLE_ID_LIST: Record<string, string> = {
  '0x12700020': '0x12700010',
  '0x12700010': '0x12700020',
};

/** Places a card can come from, combined as bits. */
export enum CARD_ORIGIN_TYPE {
  NONE = 0,
  ORIGIN_0 = 1 << 0,
  ORIGIN_1 = 1 << 1,
  ORIGIN_2 = 1 << 2,
  ORIGIN_3 = 1 << 3,
  ORIGIN_4 = 1 << 4,
  ORIGIN_5 = 1 << 5,
  ORIGIN_6 = 1 << 6,
  ORIGIN_7 = 1 << 7,
  ORIGIN_8 = 1 << 8,
  ORIGIN_9 = 1 << 9,
  ORIGIN_10 = 1 << 10,
  ORIGIN_11 = 1 << 11,
  ORIGIN_12 = 1 << 12,
  ORIGIN_13 = 1 << 13,
  ORIGIN_14 = 1 << 14,
  ORIGIN_15 = 1 << 15,
  ORIGIN_16 = 1 << 16,
  ORIGIN_17 = 1 << 17,
  ORIGIN_18 = 1 << 18,
  ORIGIN_19 = 1 << 19,
  ORIGIN_20 = 1 << 20,
  ORIGIN_21 = 1 << 21,
  ORIGIN_22 = 1 << 22,
  ORIGIN_23 = 1 << 23,
  ORIGIN_24 = 1 << 24,
  ORIGIN_25 = 1 << 25,
  ORIGIN_26 = 1 << 26,
  ORIGIN_27 = 1 << 27,
  ORIGIN_28 = 1 << 28,
  ORIGIN_29 = 1 << 29,
  ORIGIN_30 = 1 << 30,
}
