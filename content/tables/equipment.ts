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
} from '../../src/config/records/equip';
import { COST_TYPE, EQUIP_ATTR_TYPE, EQUIP_POS_TYPE, GEM_SKILL_TYPE, GUN_SKILL, ROLE_BASE_ID } from '../../src/define';
import { THINGS, TRINKETS } from '../cast';
import { type FeatureTables, numbered } from './feature';
import { PROPS } from './propIDs';

const { blowpipe, iceBlowpipe, boyApron, girlApron, winterCoat } = THINGS;
const { wings, ring } = TRINKETS;
const GUNS = [blowpipe, iceBlowpipe, THINGS.javelin].map(({ modelID }) => ({ modelID }));

interface Gem {
  id: string;
  name: string;
  type: GEM_SKILL_TYPE;
  skill: string;
  /**
   * Strength by level; what lasts a while counts in thirtieths of a second.
   * Then the seconds until it can be used again, 0 for what always works.
   */
  values: number[];
  cd: number;
}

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

const equipGems: Record<string, EquipGem> = Object.fromEntries(
  GEMS.map(({ id, name, type, skill }) => [
    id,
    { gemID: id, gemName: name, gemSkillType: type, skillName: skill, arrInlayEquipList: GUNS },
  ]),
);

/** The last digit of a gem's id is its level. */
const gemLevels: Record<string, GemLevel> = Object.fromEntries(
  GEMS.flatMap(({ id, values, cd }) =>
    values.map((value, i) => [id.slice(0, -1) + (i + 1), { baseGemID: id, level: i + 1, value, cd }]),
  ),
);

const coins = (value: number) => ({ [ROLE_BASE_ID.COIN]: value });

const gemUpgrade: Record<number, GemUpgrade> = {
  1: { distCurrencyCost: coins(2000), arrUpgradeGemPropList: [{ propID: PROPS.thimble, propCount: 5 }] },
  2: { distCurrencyCost: coins(6000), arrUpgradeGemPropList: [{ propID: PROPS.thimble, propCount: 15 }] },
};

const gemDecompose: Record<number, DecomposeInfo> = Object.fromEntries(
  [1, 2, 3].map((level) => [
    level,
    { type: COST_TYPE.COIN, cost: 500 * level, arrDecomposeProps: [{ propID: PROPS.thimble, propCount: 3 * level }] },
  ]),
);

const equipOpenSlot: EquipOpenSlot[] = [0, 1, 2].map((index) => ({
  id: index + 1,
  index,
  type: COST_TYPE.PROP,
  propID: PROPS.thimble,
  count: 2 + index * 4,
  cost: 0,
}));

const equipDetachGem: EquipDetachGem[] = [
  { id: 1, type: COST_TYPE.PROP, propID: PROPS.thimble, count: 2, cost: 0 },
  { id: 2, type: COST_TYPE.INSURANCE, propID: '', count: 0, cost: 20 },
];

const [HEALTH, ATTACK, COINS] = [201, 202, 203];
const attribute = (attrType: EQUIP_ATTR_TYPE, name: string, desc: string, values: number[]): EquipRandAttr => ({
  attrType,
  name,
  desc,
  arrAttrLevelList: values.map((value1, i) => ({ attrLevel: i + 1, value1, value2: 0 })),
});
const equipRandAttrs: Record<number, EquipRandAttr> = {
  [ATTACK]: attribute(EQUIP_ATTR_TYPE.ATTACK, '手劲', '主武器攻击增加$1', [5, 10, 20]),
  [HEALTH]: attribute(EQUIP_ATTR_TYPE.HP, '扎实', '人物生命增加$1', [50, 100, 200]),
  [COINS]: attribute(EQUIP_ATTR_TYPE.COIN, '财气', '通关金币增加$1%', [2, 5, 10]),
};

const equipFixedAttrs: Record<string, EquipFixedAttr[]> = {
  [boyApron.modelID]: [{ attrId: HEALTH, attrLevel: 1 }],
  [girlApron.modelID]: [{ attrId: HEALTH, attrLevel: 1 }],
  [winterCoat.modelID]: [{ attrId: HEALTH, attrLevel: 3 }],
  [wings.modelID]: [
    { attrId: HEALTH, attrLevel: 2 },
    { attrId: COINS, attrLevel: 1 },
  ],
  [ring.modelID]: [{ attrId: COINS, attrLevel: 2 }],
  [iceBlowpipe.modelID]: [{ attrId: ATTACK, attrLevel: 2 }],
};

const equipDecompose: Record<string, DecomposeInfo> = {
  [iceBlowpipe.modelID]: {
    type: COST_TYPE.COIN,
    cost: 1000,
    arrDecomposeProps: [{ propID: PROPS.thimble, propCount: 10 }],
  },
};

const equipExchanges: Record<string, EquipExchange> = {
  [ring.modelID]: { equipID: ring.modelID, propID: PROPS.thimble, propCount: 8, propName: '瘪了的顶针' },
};

const makeEquipRules: Record<string, MakeEquipRule> = {
  [iceBlowpipe.modelID]: {
    pos: EQUIP_POS_TYPE.MAIN_WEAPON,
    probability: 60,
    distCostCurrency: coins(5000),
    arrMaterialInfoList: [
      { propID: PROPS.thimble, propCount: 10 },
      { propID: PROPS.flour, propCount: 20 },
    ],
  },
};

export default {
  equipGems,
  gemLevels,
  gemUpgrade,
  gemDecompose,
  equipOpenSlot,
  equipDetachGem,
  equipRandAttrs,
  equipFixedAttrs,
  equipDecompose,
  equipExchanges,
  makeEquipRules,
  labels: {
    ...numbered('equip_grid_desc_', {
      0: '主武器：出征时替你打头阵',
      1: '时装：衣服就是盔甲',
      2: '副武器：多一只手帮忙',
      3: '翅膀：站得高看得远',
      4: '超级武器：守在灶台最前面',
      5: '项链：戴着它手气更好',
      6: '徽章：完成成就后获得',
      7: '戒指：灶火自己飞到手里',
      8: '称号：名字上面那一行',
    }),
  },
} satisfies FeatureTables;
