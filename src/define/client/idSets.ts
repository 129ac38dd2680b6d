/** Names of the special cards. */
export const SingleCardID = {
  PROFESSION_MATERIAL: '0x11110003',
  SINGLE_ZONG_ZI: '0x11110004',
  SINGLE_CAT_A: '0x1111000a',
  SINGLE_CAT_B: '0x1111000b',
  SINGLE_CAT_C: '0x1111000c',
  /** The tower of a match between players, MODEL_PVP_TOWER in battles. */
  PVP_CARD: '0x11000001',
};

// Sets of ids from the tables. Only the keys matter; the values have no meaning.

/** Special cards left out of the collection and of the editor's lists. */
export const TRANSFER_LIMIT_CARD_ID: Record<string, { modelType: number; name: string }> = {
  [SingleCardID.SINGLE_ZONG_ZI]: { modelType: 1, name: '1' },
  [SingleCardID.PVP_CARD]: { modelType: 1, name: '1' },
  [SingleCardID.PROFESSION_MATERIAL]: { modelType: 1, name: '1' },
  [SingleCardID.SINGLE_CAT_A]: { modelType: 1, name: '1' },
  [SingleCardID.SINGLE_CAT_B]: { modelType: 1, name: '1' },
  [SingleCardID.SINGLE_CAT_C]: { modelType: 1, name: '1' },
};

/** Cards left out of composing, upgrading and trading. */
export const UPGRADE_LIMIT_CARD: Record<string, { modelType: number; name: string }> = {
  [SingleCardID.PVP_CARD]: { modelType: 1, name: '1' },
};

/** Cards that cannot be taken into a battle deck. */
export const BATTLE_LIMIT_CARD_ID: Record<string, number> = {
  [SingleCardID.SINGLE_ZONG_ZI]: 1,
  [SingleCardID.PROFESSION_MATERIAL]: 1,
  [SingleCardID.SINGLE_CAT_A]: 1,
  [SingleCardID.SINGLE_CAT_B]: 1,
  [SingleCardID.SINGLE_CAT_C]: 1,
};

/** Gems left out of the collection book. */
export const GUN_GEM_LIMIT_ID: Record<string, string> = {
  '0x14817010': '1',
  '0x14816010': '1',
  '0x14814010': '1',
  '0x14818010': '1',
};

/** Equipment left out of the collection book and of the equipment lists. */
export const EQUIP_LIMIT_ID: Record<string, string> = {
  '0x14d00020': '1',
  '0x14600210': '1',
  '0x14600220': '1',
  '0x14d00d10': '1',
  '0x14d00f10': '1',
  '0x14d00510': '1',
  '0x14d00710': '1',
  '0x14d00b10': '1',
  '0x14d00021': '1',
  '0x14d00e20': '1',
  '0x14d00120': '1',
  '0x14d00620': '1',
  '0x14d00410': '1',
  '0x14d00420': '1',
  '0x14d04710': '1',
  '0x14d04720': '1',
  '0x14d04810': '1',
  '0x14d04820': '1',
  '0x14d04910': '1',
  '0x14d04920': '1',
  '0x14d05010': '1',
  '0x14d05020': '1',
  '0x14d05120': '1',
  '0x14d05220': '1',
  '0x14d05320': '1',
  '0x14d05420': '1',
  '0x14d06120': '1',
  '0x14d06320': '1',
  '0x14d06510': '1',
  '0x14d06610': '1',
  '0x14d06810': '1',
  '0x14d06520': '1',
  '0x14d06620': '1',
  '0x14d06720': '1',
  '0x14d06910': '1',
  '0x14d06920': '1',
  '0x14d01820': '1',
  '0x14e00530': '1',
  '0x14e00731': '1',
  '0x14ff0420': '1',
  '0x14ff0520': '1',
  '0x14ff0620': '1',
  '0x14ff0720': '1',
  '0x14ff0820': '1',
  '0x14ff0920': '1',
  '0x14ff0010': '1',
  '0x14ff0110': '1',
  '0x14ff0310': '1',
  '0x14ff0020': '1',
  '0x14ff0120': '1',
  '0x14ff0320': '1',
  '0x14ff1010': '1',
  '0x14ff1020': '1',
  '0x14d05720': '1',
  '0x14d00520': '1',
  '0x14d00a20': '1',
  '0x14200112': '1',
  '0x14200113': '1',
  '0x14200115': '1',
  '0x14200114': '1',
};

/** Special cards that serve as upgrade material. */
export const UPGRADE_MATERIAL_CARD: Record<string, { modelType: number; name: string }> = {
  [SingleCardID.PROFESSION_MATERIAL]: { modelType: 1, name: '1' },
  [SingleCardID.SINGLE_CAT_A]: { modelType: 1, name: '1' },
  [SingleCardID.SINGLE_CAT_B]: { modelType: 1, name: '1' },
  [SingleCardID.SINGLE_CAT_C]: { modelType: 1, name: '1' },
};
