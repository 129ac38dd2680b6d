/** Gems, and the attributes of what players wear. */
import type {
  DecomposeInfo,
  EquipDetachGem,
  EquipExchange,
  EquipFixedAttr,
  EquipGem,
  EquipOpenSlot,
  EquipRandAttr,
  GemLevel,
  GemUpgrade,
  MakeEquipRule,
  TrainEquipRule,
} from '../../src/config/records/equip';
import type { PropInfo } from '../../src/config/records/prop';
import {
  COST_TYPE,
  EQUIP_ATTR_TYPE,
  EQUIP_POS_TYPE,
  GEM_SKILL_TYPE,
  GUN_SKILL,
  PROP_SUBTYPE,
  ROLE_BASE_ID,
} from '../../src/define';
import { BADGES, THINGS, TRINKETS } from '../cast';
import { type FeatureTables, numbered } from './feature';
import { PROPS } from './propIDs';
import { boundProp } from './tokens';

const { blowpipe, iceBlowpipe, boyApron, girlApron, winterCoat, potLid, kettle } = THINGS;
const { wings, ring, necklace, title } = TRINKETS;

/** The client knows the two crystals by these ids. */
export const TOOLS = { boundCrystal: '0x12700010', crystal: '0x12700020', awl: '0x12710010', tongs: '0x12720010' };

/**
 * Gives back a one-entry record keyed by the prop's id, so that several calls can be spread into
 * one table.
 */
const tool = (propID: string, subType: PROP_SUBTYPE, propName: string, propDesc: string): Record<string, PropInfo> => ({
  [propID]: boundProp(propID, propName, propDesc, 2, subType),
});
/**
 * Two tools with the same id would overwrite each other here without a word. mergeTables throws
 * only when two features claim one key, and by then this object has already been built.
 */
const propInfos = {
  ...tool(TOOLS.boundCrystal, PROP_SUBTYPE.CRYSTAL, '绑定水晶', '强化宝石时先用它。'),
  ...tool(TOOLS.crystal, PROP_SUBTYPE.CRYSTAL, '水晶', '像冰糖一样透亮，能强化宝石。分解装备和宝石可以得到。'),
  ...tool(TOOLS.awl, PROP_SUBTYPE.DRILL, '开槽锥', '给武器钻一个宝石槽。'),
  ...tool(TOOLS.tongs, PROP_SUBTYPE.SCREWDRIVER, '宝石夹', '把嵌好的宝石完整地夹出来。'),
};

/**
 * One entry becomes one row in equipGems and one row in gemLevels for each of its values.
 */
interface Gem {
  /**
   * The key of the gem's row and the baseGemID of its levels. gemAtLevel replaces the last
   * character, so two ids that differ only there would claim the same level rows.
   */
  id: string;
  name: string;
  type: GEM_SKILL_TYPE;
  skill: string;
  /** The gem's strength at each level. Durations are in logic frames, 15 a second. */
  values: number[];
  /** Seconds until the gem can be used again; 0 for a gem that always works. */
  cd: number;
}

/**
 * The number of values decides how many levels a gem has. A fourth value would also need a step in
 * gemUpgrade and a row in gemDecompose, which stop at 2 and 3. Levels must stay below 10, because
 * gemAtLevel swaps a single character. As an example of the durations, 240, 300 and 360 frames are
 * 16, 20 and 24 seconds.
 */
const GEMS: Gem[] = [
  {
    id: GUN_SKILL.FIRE_BULLET,
    name: '燎原宝石',
    type: GEM_SKILL_TYPE.CONTINUOUS_COOLING_TIME,
    skill: '燎原',
    values: [240, 300, 360],
    cd: 60,
  },
  {
    id: GUN_SKILL.UP_STAR,
    name: '摘星宝石',
    type: GEM_SKILL_TYPE.CONTINUOUS_COOLING_TIME,
    skill: '摘星',
    values: [300, 450, 600],
    cd: 50,
  },
  {
    id: GUN_SKILL.ATTACK_ADD_PERCENT,
    name: '大力宝石',
    type: GEM_SKILL_TYPE.ATTACK_POWER_BONUS,
    skill: '大力',
    values: [5, 8, 12],
    cd: 0,
  },
  {
    id: GUN_SKILL.CAT,
    name: '灶猫宝石',
    type: GEM_SKILL_TYPE.SIGHT_MEOW_AND_COOL_TIME,
    skill: '灶台猫',
    values: [1, 2, 3],
    cd: 90,
  },
];

/** The last digit of a gem's id is its level. */
export const gemAtLevel = (baseGemID: string, level: number) => baseGemID.slice(0, -1) + level;

/** Kinds of gems, and the weapons that they fit. */
export function gemTables(gems: readonly Gem[], weapons: readonly { modelID: string }[]) {
  // Every gem row points to this same array, so all gems fit the same weapons, and a change made
  // through one row would show in the others.
  const arrInlayEquipList = weapons.map(({ modelID }) => ({ modelID }));
  const equipGems: Record<string, EquipGem> = {};
  const gemLevels: Record<string, GemLevel> = {};
  for (const { id, name, type, skill, values, cd } of gems) {
    equipGems[id] = { gemID: id, gemName: name, gemSkillType: type, skillName: skill, arrInlayEquipList };
    // Levels count from 1 and the array from 0. The values 5, 8 and 12 become level 1 with 5,
    // level 2 with 8 and level 3 with 12, all with the gem's one cd.
    for (const [i, value] of values.entries())
      gemLevels[gemAtLevel(id, i + 1)] = { baseGemID: id, level: i + 1, value, cd };
  }
  // Callers spread this result into a feature's tables, so both keys have to be the names of
  // tables.
  return { equipGems, gemLevels };
}

/**
 * The result is spread next to COST_TYPE keys in one record. A later key of the same value would
 * replace the coins.
 */
const coins = (value: number) => ({ [ROLE_BASE_ID.COIN]: value });

const crystals = (propCount: number) => [{ propID: TOOLS.crystal, propCount }];

/**
 * Three levels need two steps, so there is no row for level 3. Bringing a gem from level 1 to
 * level 3 takes 5 + 15 = 20 crystals.
 */
const gemUpgrade: Record<number, GemUpgrade> = {
  1: { distCurrencyCost: { ...coins(2000), [COST_TYPE.INSURANCE]: 10 }, arrUpgradeGemPropList: crystals(5) },
  2: { distCurrencyCost: { ...coins(6000), [COST_TYPE.INSURANCE]: 30 }, arrUpgradeGemPropList: crystals(15) },
};

/**
 * A gem of level 3 yields 9 crystals at 300 coins, fewer than the 20 that its upgrades took, so
 * upgrading a gem and taking it apart again gains no crystals.
 */
const gemDecompose: Record<number, DecomposeInfo> = Object.fromEntries(
  [1, 2, 3].map((level) => [
    level,
    { type: COST_TYPE.COIN, cost: 100 * level, arrDecomposeProps: crystals(3 * level) },
  ]),
);

/** The two ways to pay for a step: with the tool, or with ingots. */
const payments = (firstId: number, propID: string, ingots: number): EquipDetachGem[] => [
  { id: firstId, type: COST_TYPE.PROP, propID, count: 1, cost: 0 },
  { id: firstId + 1, type: COST_TYPE.MONEY, propID: PROPS.ingot, count: 0, cost: ingots },
];
/**
 * Each slot takes two ids in a row, hence the factor 2: slot 0 gets 1 and 2, slot 1 gets 3 and 4,
 * slot 2 gets 5 and 6. The price is one awl, or 20, 40 or 60 ingots. The index is added
 * afterwards, since payments knows nothing of slots.
 */
const equipOpenSlot: EquipOpenSlot[] = [0, 1, 2].flatMap((index) =>
  payments(1 + index * 2, TOOLS.awl, 20 * (index + 1)).map((payment) => ({ ...payment, index })),
);
/**
 * The ids may start at 1 again because this is a table of its own.
 */
const equipDetachGem = payments(1, TOOLS.tongs, 10);

/**
 * Only the attributes that equipFixedAttrs refers to have a name; the others stand as plain
 * numbers in equipRandAttrs.
 */
const [HEALTH, ATTACK, COINS, LUCK, STEALTH, SHELTER] = [201, 202, 203, 205, 207, 209];
/**
 * The place in the list gives the level, while value2 is the same at each level. Stealth with 2,
 * 4, 6 and a value2 of 1 has value1 6 and value2 1 at level 3.
 */
const attribute = (
  attrType: EQUIP_ATTR_TYPE,
  name: string,
  desc: string,
  values: number[],
  value2 = 0,
): EquipRandAttr => ({
  attrType,
  name,
  desc,
  arrAttrLevelList: values.map((value1, i) => ({ attrLevel: i + 1, value1, value2 })),
});
/**
 * Each attribute has three levels, and equipFixedAttrs points at them by id and level. Whoever
 * shortens a list or changes an id has to look there too.
 */
const equipRandAttrs: Record<number, EquipRandAttr> = {
  [HEALTH]: attribute(EQUIP_ATTR_TYPE.HP, '扎实', '人物生命增加$1', [50, 100, 200]),
  [ATTACK]: attribute(EQUIP_ATTR_TYPE.ATTACK, '手劲', '主武器攻击增加$1', [5, 10, 20]),
  [COINS]: attribute(EQUIP_ATTR_TYPE.COIN, '财气', '通关金币增加$1%', [2, 5, 10]),
  204: attribute(EQUIP_ATTR_TYPE.EXP, '老练', '通关经验增加$1%', [2, 5, 10]),
  [LUCK]: attribute(EQUIP_ATTR_TYPE.DROP, '手气', '掉落几率增加$1%', [2, 4, 8]),
  206: attribute(EQUIP_ATTR_TYPE.FIRE, '旺火', '开局火苗增加$1', [10, 25, 50]),
  // The next three attributes have a chance in percent, and then seconds. A player who hid much more often would let
  // the mice pass.
  [STEALTH]: attribute(EQUIP_ATTR_TYPE.HIDE, '猫步', '挨打时有$1%机会藏起来', [2, 4, 6], 1),
  // The dice of a battle always begin alike: a smaller chance would come true each time, or never.
  208: attribute(EQUIP_ATTR_TYPE.SEE, '眼尖', '打得到藏着的老鼠', [100, 100, 100]),
  [SHELTER]: attribute(EQUIP_ATTR_TYPE.HOLY, '灶佑', '挨打时有$1%机会不受伤', [3, 5, 8], 2),
  210: attribute(EQUIP_ATTR_TYPE.HEALTH_BONUS, '回锅', '人物生命提高$1%', [3, 6, 10]),
  211: attribute(EQUIP_ATTR_TYPE.VITALITY, '饭量', '体质增加$1，提高生命加成', [1, 2, 3]),
  212: attribute(EQUIP_ATTR_TYPE.STRENGTH, '颠勺', '力量增加$1，提高攻击加成', [1, 2, 3]),
};

/**
 * These rows hold no amounts, only references into equipRandAttrs: an apron's level 1 means 50
 * health, and the winter coat's level 3 means 200.
 */
const equipFixedAttrs: Record<string, EquipFixedAttr[]> = {
  [boyApron.modelID]: [{ attrId: HEALTH, attrLevel: 1 }],
  [girlApron.modelID]: [{ attrId: HEALTH, attrLevel: 1 }],
  [winterCoat.modelID]: [{ attrId: HEALTH, attrLevel: 3 }],
  [wings.modelID]: [
    { attrId: HEALTH, attrLevel: 2 },
    { attrId: COINS, attrLevel: 1 },
  ],
  [ring.modelID]: [{ attrId: COINS, attrLevel: 2 }],
  [necklace.modelID]: [
    { attrId: LUCK, attrLevel: 2 },
    { attrId: STEALTH, attrLevel: 2 },
  ],
  [potLid.modelID]: [{ attrId: SHELTER, attrLevel: 2 }],
  [iceBlowpipe.modelID]: [{ attrId: ATTACK, attrLevel: 2 }],
};

/** All that the role screen lists can be taken apart. */
const equipDecompose: Record<string, DecomposeInfo> = Object.fromEntries(
  [
    ...Object.values(THINGS).filter(({ modelType }) => modelType === blowpipe.modelType),
    ...Object.values(TRINKETS),
    ...BADGES,
  ].map(({ modelID }) => [
    modelID,
    { type: COST_TYPE.COIN, cost: 1000, arrDecomposeProps: [{ propID: PROPS.thimble, propCount: 5 }, ...crystals(2)] },
  ]),
);

/**
 * The ring costs 8 thimbles here and gives back 5 when taken apart, so going round in a circle
 * loses thimbles. The name of the prop is written out, not looked up by propID, and has to be kept
 * in step by hand.
 */
const equipExchanges: Record<string, EquipExchange> = {
  [ring.modelID]: { equipID: ring.modelID, propID: PROPS.thimble, propCount: 8, propName: '瘪了的顶针' },
};

/**
 * Both the forging and the training rules are built from this list, so a new piece gets both. The
 * title is left out of training by comparing objects, which means its row must hold the very
 * object from TRINKETS.
 */
const FORGED: [piece: { modelID: string }, pos: EQUIP_POS_TYPE, probability: number][] = [
  [iceBlowpipe, EQUIP_POS_TYPE.MAIN_WEAPON, 60],
  [blowpipe, EQUIP_POS_TYPE.MAIN_WEAPON, 90],
  [winterCoat, EQUIP_POS_TYPE.COSTUME, 60],
  [potLid, EQUIP_POS_TYPE.SUB_WEAPON, 70],
  [wings, EQUIP_POS_TYPE.WING, 50],
  [kettle, EQUIP_POS_TYPE.SUPER_WEAPON, 40],
  [necklace, EQUIP_POS_TYPE.NECKLACE, 70],
  [ring, EQUIP_POS_TYPE.RING, 60],
  [title, EQUIP_POS_TYPE.TITLE, 30],
];
/**
 * Both arguments are plain numbers, so the compiler does not notice when they are swapped:
 * thimbles come first, then flour.
 */
const materials = (thimbles: number, flour: number) => [
  { propID: PROPS.thimble, propCount: thimbles },
  { propID: PROPS.flour, propCount: flour },
];

/**
 * Coins and materials are the same for each piece; only the position and the probability differ. A
 * piece listed twice would keep its last row.
 */
const makeEquipRules: Record<string, MakeEquipRule> = Object.fromEntries(
  FORGED.map(([{ modelID }, pos, probability]) => [
    modelID,
    { pos, probability, distCostCurrency: coins(5000), arrMaterialInfoList: materials(10, 5) },
  ]),
);

/** Titles carry no attributes. */
const trainEquipAttrRules: Record<string, TrainEquipRule> = Object.fromEntries(
  [...FORGED.map(([piece]) => piece).filter((piece) => piece !== title), ...BADGES].map(({ modelID }) => [
    modelID,
    { distCostCurrency: { ...coins(1000), [COST_TYPE.MONEY]: 5 }, arrMaterialInfoList: materials(2, 2) },
  ]),
);

/**
 * With satisfies, the object is checked but keeps its own exact type. mergeTables reads the keys
 * of that type to tell which tables are present, so an annotation as FeatureTables would blur its
 * result.
 */
export default {
  ...gemTables(GEMS, [blowpipe, iceBlowpipe, THINGS.javelin]),
  gemUpgrade,
  gemDecompose,
  equipOpenSlot,
  equipDetachGem,
  equipRandAttrs,
  equipFixedAttrs,
  equipDecompose,
  equipExchanges,
  makeEquipRules,
  trainEquipAttrRules,
  propInfos,
  labels: {
    ...numbered('equip_grid_desc_', {
      0: '主武器：出征时替你打头阵',
      1: '时装：衣服就是盔甲',
      2: '副武器：多一只手帮忙',
      3: '翅膀：站得高看得远',
      4: '超级武器：守在灶台最前面',
      5: '项链：戴着它手气更好',
      6: '徽章：完成成就后获得',
      7: '戒指：火苗自己飞到手里',
      8: '称号：名字上面那一行',
    }),
  },
} satisfies FeatureTables;
