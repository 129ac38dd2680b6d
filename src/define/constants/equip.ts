/*
 * Lookup tables for equipment, gems and role skills, most of them plain objects read by an enum
 * value or a small number. The gem texts and the forged attributes are built by small helper
 * functions while the module loads, so each helper has to stand above the list that calls it. The
 * gem rows start as a list and are then keyed by their type. Nothing is frozen or copied: whoever
 * changes an entry changes it for every importer. A key that a table lacks reads as undefined,
 * although the Record type does not say so.
 */
import { CARD_RAND_ATTR as ATTR } from '../enum/card';
import { EQUIP_ATTR_TYPE, EQUIP_POS_TYPE, GEM_SKILL_TYPE } from '../enum/item';
import { ROLE_SKILL_ID } from '../enum/roleCounter';
import { MODEL_ACTION_FRAME } from './game';

/**
 * The attributes of a row are written twice, as names for people and as ids for code. Neither is
 * derived from the other, so a new attribute has to go into both.
 */
interface EquipAttrList {
  /**
   * 0 for the main weapon, 2 for the sub weapon and 1 in the other six rows, so a search for 1
   * cannot tell a ring from a wing.
   */
  pos: number;
  name: string;
  /**
   * Names joined by plain commas, in the same order as the ids below. They are spelled as in
   * ARR_EQUIP_ATTR_PROBABILITY_LIST, for example 精准 for EQUIP_ATTACK.
   */
  desc: string;
  /**
   * Members of CARD_RAND_ATTR. The name tables of this module are keyed by EQUIP_ATTR_TYPE, a
   * separate enum, so do not take an id of one for a key of the other. No id occurs twice in a
   * row.
   */
  arrEquipAttrIdList: number[];
}

/** The attributes that equipment can have, by its position. Use the key and not the field `pos`, which is mostly 1. */
export const DIST_MAKE_EQUIP_ATTR_ID_LIST: Record<number, EquipAttrList> = {
  [EQUIP_POS_TYPE.MAIN_WEAPON]: {
    pos: 0,
    name: '主武器随机属性',
    desc: '健体,怪力,薪火',
    arrEquipAttrIdList: [ATTR.EQUIP_VITALITY, ATTR.EQUIP_STRENGTH, ATTR.EQUIP_FIRE],
  },
  [EQUIP_POS_TYPE.COSTUME]: {
    pos: 1,
    name: '套装随机属性',
    desc: '强状,点金,老兵,幸运,狼形,鹰目,冰拥',
    arrEquipAttrIdList: [
      ATTR.EQUIP_HP,
      ATTR.EQUIP_COIN,
      ATTR.EQUIP_EXP,
      ATTR.EQUIP_DROP,
      ATTR.EQUIP_HIDE,
      ATTR.EQUIP_SEE,
      ATTR.EQUIP_HOLY,
    ],
  },
  [EQUIP_POS_TYPE.SUB_WEAPON]: {
    pos: 2,
    name: '副武器随机属性',
    desc: '强状,精准,老兵,薪火,冰拥,健体',
    arrEquipAttrIdList: [
      ATTR.EQUIP_HP,
      ATTR.EQUIP_ATTACK,
      ATTR.EQUIP_EXP,
      ATTR.EQUIP_FIRE,
      ATTR.EQUIP_HOLY,
      ATTR.EQUIP_VITALITY,
    ],
  },
  [EQUIP_POS_TYPE.WING]: {
    pos: 1,
    name: '翅膀随机属性',
    desc: '精准,薪火,狼形,鹰目,羽触',
    arrEquipAttrIdList: [ATTR.EQUIP_ATTACK, ATTR.EQUIP_FIRE, ATTR.EQUIP_HIDE, ATTR.EQUIP_SEE, ATTR.EQUIP_RELIVE],
  },
  [EQUIP_POS_TYPE.SUPER_WEAPON]: {
    pos: 1,
    name: '超级武器随机属性',
    desc: '健体,怪力,薪火',
    arrEquipAttrIdList: [ATTR.EQUIP_VITALITY, ATTR.EQUIP_STRENGTH, ATTR.EQUIP_FIRE],
  },
  [EQUIP_POS_TYPE.NECKLACE]: {
    pos: 1,
    name: '项链随机属性',
    desc: '幸运,狼形,鹰目,冰拥,羽触',
    arrEquipAttrIdList: [ATTR.EQUIP_DROP, ATTR.EQUIP_HIDE, ATTR.EQUIP_SEE, ATTR.EQUIP_HOLY, ATTR.EQUIP_RELIVE],
  },
  [EQUIP_POS_TYPE.BADGE]: {
    pos: 1,
    name: '徽章随机属性',
    desc: '强状,精准,点金,老兵,幸运',
    arrEquipAttrIdList: [ATTR.EQUIP_HP, ATTR.EQUIP_ATTACK, ATTR.EQUIP_COIN, ATTR.EQUIP_EXP, ATTR.EQUIP_DROP],
  },
  [EQUIP_POS_TYPE.RING]: {
    pos: 1,
    name: '戒指随机属性',
    desc: '强状,精准,点金,薪火,羽触,怪力',
    arrEquipAttrIdList: [
      ATTR.EQUIP_HP,
      ATTR.EQUIP_ATTACK,
      ATTR.EQUIP_COIN,
      ATTR.EQUIP_FIRE,
      ATTR.EQUIP_RELIVE,
      ATTR.EQUIP_STRENGTH,
    ],
  },
};

/** Attribute names of the achievement view. */
export const EQUIP_ATTR_ID_NAME: Record<number, string> = {
  [EQUIP_ATTR_TYPE.COLLECT_FIRE_TIME]: '收集火苗时间',
  [EQUIP_ATTR_TYPE.ATTACK]: '攻击力',
  [EQUIP_ATTR_TYPE.HP]: '生命值',
  [EQUIP_ATTR_TYPE.EXP]: '经验百分比',
  [EQUIP_ATTR_TYPE.DROP]: '物品掉率',
  [EQUIP_ATTR_TYPE.COIN]: '金币百分比',
  [EQUIP_ATTR_TYPE.FIRE]: '基础火苗值',
  [EQUIP_ATTR_TYPE.HIDE]: '隐身',
  [EQUIP_ATTR_TYPE.SEE]: '鹰目',
  [EQUIP_ATTR_TYPE.HOLY]: '冰拥',
  [EQUIP_ATTR_TYPE.RELIVE]: '羽触',
  [EQUIP_ATTR_TYPE.VITALITY]: '健体',
  [EQUIP_ATTR_TYPE.STRENGTH]: '怪力',
};

/**
 * One kind of gem effect. The record holds only wording and a divisor; the numbers come from the
 * table of gem levels and are put into the text later.
 */
interface GemSkill {
  /** What the gem improves. */
  desc: string;
  /**
   * Becomes the key in DIST_GEM_SKILL_TYPE, so it must be unique: of two rows with the same type,
   * Object.fromEntries silently keeps the later one.
   */
  gemSkillType: number;
  /**
   * The table's value is divided by this before it is shown. For times it is the number of frames in a second, which
   * three texts take to be 30. With -30, `gemSkillText` adds it to the result.
   */
  frame: number;
  /** The whole effect, with "%value%" and "%cd%" for the values of the gem's level. */
  skillDesc: string;
}

/**
 * Takes the type first, so that the rows below can be scanned by it. Both texts are strings and
 * both numbers are plain numbers, so the compiler does not notice when two arguments of the same
 * kind are swapped.
 */
const gemSkill = (gemSkillType: number, desc: string, frame: number, skillDesc: string): GemSkill => ({
  desc,
  gemSkillType,
  frame,
  skillDesc,
});

/**
 * A divisor of 1 shows the table's value unchanged; with 30, a value of 15 is shown as 0.5
 * seconds. In "%value%%" the last sign is literal: a value of 5 gives "5%". A row names only the
 * placeholders it needs, so COOLING_TIME has "%cd%" alone. The 30% in the text of
 * TRANSFORMING_FLAMES is fixed wording and does not follow any table. Two rows share the text
 * 增加子弹数量, so `desc` does not identify a skill.
 */
const gemSkills = [
  gemSkill(GEM_SKILL_TYPE.ADD_BULLETS, '增加子弹数量', 1, '增加%value%条激光,减少冷却时间%cd%秒'),
  gemSkill(GEM_SKILL_TYPE.COOLING_TIME, '冷却时间', 1, '冷却时间%cd%秒'),
  // The table has this time in logic frames of the battle, so it is divided by their number in a second.
  gemSkill(
    GEM_SKILL_TYPE.CONTINUOUS_COOLING_TIME,
    '持续时间,冷却时间',
    MODEL_ACTION_FRAME,
    '持续时间%value%秒,冷却时间%cd%秒',
  ),
  gemSkill(GEM_SKILL_TYPE.ATTACK_POWER_BONUS, '人物攻击力加成', 1, '增加%value%%人物攻击力百分比'),
  gemSkill(GEM_SKILL_TYPE.STAR_AND_COOLING_TIME, '增加星星,冷却时间', 1, '增加%value%个星星,冷却时间%cd%秒'),
  gemSkill(GEM_SKILL_TYPE.SIGHT_MEOW_AND_COOL_TIME, '增加召唤瞄喵,冷却时间', 1, '召唤%value%只喵,冷却时间%cd%秒'),
  gemSkill(GEM_SKILL_TYPE.FLOUR_BAG_AND_COOLING_TIME, '增加面粉袋,冷却时间', 1, '增加%value%排面粉袋,冷却时间%cd%秒'),
  gemSkill(GEM_SKILL_TYPE.INCREASE_FLAMES_PER_SECOND, '每秒增加火苗数量', 1, '每秒增加%value%火苗数量'),
  gemSkill(GEM_SKILL_TYPE.HEALTH_BONUS, '人物生命值加成', 1, '增加%value%%人物生命值百分比'),
  gemSkill(GEM_SKILL_TYPE.ADD_SWIRL_DART, '增加回旋镖数量', 1, '增加%value%个回旋镖数量'),
  gemSkill(GEM_SKILL_TYPE.INCREASE_DAMAGE_POINTS_PER_BOUNCE, '增加每次反弹伤害点', 1, '增加每次反弹%value%伤害点'),
  gemSkill(GEM_SKILL_TYPE.REDUCE_LAG_INTERVALS, '减少迟缓触发间隔', 30, '减少%value%秒迟缓触发间隔'),
  gemSkill(GEM_SKILL_TYPE.INCREASE_CHARACTER_HEALTH, '增加人物生命值', 1, '增加%value%点人物生命值'),
  gemSkill(GEM_SKILL_TYPE.EVERY_PRODUCTION_OF_FLAMES, '每次增加生产火苗数量', 1, '增加每次生产%value%火苗数量'),
  gemSkill(GEM_SKILL_TYPE.SPLASH_DAMAGE, '增加溅射伤害百分比', 1, '增加%value%%的溅射伤害'),
  gemSkill(GEM_SKILL_TYPE.FIXED_TRIGGER_PROBABILITY, '增加定身触发概率百分比', 1, '增加%value%%定身触发概率'),
  gemSkill(GEM_SKILL_TYPE.SUPER_MARTIAL_DAMAGE, '增加超级武器伤害百分比', 1, '增加超级武器%value%%的伤害比'),
  gemSkill(GEM_SKILL_TYPE.SUPER_MARTIAL_ATTACK_INTERVAL, '减少超级武器攻击间隔', -30, '减少超级武器%value%秒攻击间隔'),
  gemSkill(GEM_SKILL_TYPE.TRANSFORMING_FLAMES, '增加转化火苗数量', 1, '30%概率转化%value%火苗数量'),
  gemSkill(GEM_SKILL_TYPE.ATTACK_INTERVAL, '增加攻击间隔', 30, '增加攻击间隔%value%秒'),
  gemSkill(GEM_SKILL_TYPE.NUMBER_OF_SICKLES, '增加镰刀数量', 1, '增加%value%个镰刀数量'),
  gemSkill(GEM_SKILL_TYPE.INCREASE_CARD_DURATION_TIME, '提升卡牌星级持续时间', 1, '提升卡牌星级持续时间%cd%秒'),
  gemSkill(GEM_SKILL_TYPE.ADD_STAR_BULLETS, '增加子弹数量', 1, '增加%value%个数量'),
];

/** What the tip of a gem says, by the type of its skill. */
export const DIST_GEM_SKILL_TYPE: Record<number, GemSkill> = Object.fromEntries(
  gemSkills.map((skill) => [skill.gemSkillType, skill]),
);

/** Role skills by kind, in display order. */
export const DIST_ROLE_SKILL_TYPE_ID: Record<number, number[]> = {
  1: [
    ROLE_SKILL_ID.ITEM,
    ROLE_SKILL_ID.CLOTHES,
    ROLE_SKILL_ID.RINGS,
    ROLE_SKILL_ID.UPGRADE,
    ROLE_SKILL_ID.TRANSFER,
    ROLE_SKILL_ID.TRAIN,
    ROLE_SKILL_ID.TALENT,
    ROLE_SKILL_ID.TRAIN_GRACE,
  ],
  2: [ROLE_SKILL_ID.VITALITY, ROLE_SKILL_ID.STRENGTH],
};

/**
 * Has a name for each of the ten skills in DIST_ROLE_SKILL_TYPE_ID. A skill that is added there
 * needs an entry here too, or its name is undefined.
 */
export const DIST_ROLE_SKILL_ID_NAME: Record<number, string> = {
  [ROLE_SKILL_ID.ITEM]: '武器护佑',
  [ROLE_SKILL_ID.CLOTHES]: '时装护佑',
  [ROLE_SKILL_ID.RINGS]: '戒指恩宠',
  [ROLE_SKILL_ID.UPGRADE]: '强化护佑',
  [ROLE_SKILL_ID.TRANSFER]: '转职护佑',
  [ROLE_SKILL_ID.TRAIN]: '驯养护佑',
  [ROLE_SKILL_ID.TALENT]: '天赋护佑',
  [ROLE_SKILL_ID.TRAIN_GRACE]: '驯养恩宠',
  [ROLE_SKILL_ID.VITALITY]: '体能真言',
  [ROLE_SKILL_ID.STRENGTH]: '力量真言',
};

// ---------------------------------------------------------------- spare

const weightsA = [9000, 1000, 500, 400, 300, 200, 100, 50, 10, 1];
/**
 * Steeper than the other two lists, for attack, vitality and strength. The weights add up to 10051
 * and not to 10000, so divide by the sum: level 1 has 9000 / 10051, about 89.5%, and level 10 has
 * 1 / 10051.
 */
const weightsB = [9000, 500, 300, 100, 50, 40, 30, 20, 10, 1];
/**
 * Flatter at the start: the sum is 11061, so level 1 has about 63.3% and level 2 about 18.1%. From
 * level 4 on the weights equal those of `weightsA`.
 */
const weightsC = [7000, 2000, 1000, 400, 300, 200, 100, 50, 10, 1];

/**
 * Puts the same three level limits into every row, so a change here reaches all twelve attributes.
 * The weights are stored by reference: rows that were given the same list share it, and changing
 * it through one row changes the others. In `desc`, "$1" stands for the attribute's value; only
 * EQUIP_HIDE and EQUIP_HOLY also have "$2", for seconds.
 */
const randomAttr = (attrId: number, name: string, desc: string, arrProbabilityList: number[]) => ({
  attrId,
  name,
  desc,
  maxLevel: 5,
  moneyMaxLevel: 6,
  moneyMinLevel: 2,
  arrProbabilityList,
});

/** Random attributes of forged equipment, with the weights of their levels 1 to 10. */
export const ARR_EQUIP_ATTR_PROBABILITY_LIST = [
  randomAttr(ATTR.EQUIP_HP, '强状', '增加$1体力', weightsA),
  randomAttr(ATTR.EQUIP_ATTACK, '精准', '增加$1攻击力', weightsB),
  randomAttr(ATTR.EQUIP_COIN, '点金', '通关金币加$1%', weightsC),
  randomAttr(ATTR.EQUIP_EXP, '老兵', '通关经验加$1%', weightsC),
  randomAttr(ATTR.EQUIP_DROP, '幸运', '物品掉率加$1% ', weightsC),
  randomAttr(ATTR.EQUIP_FIRE, '薪火', '基础火苗$1% ', weightsC),
  randomAttr(ATTR.EQUIP_HIDE, '狼形', '被攻击时$1%几率隐身$2秒', weightsA),
  randomAttr(ATTR.EQUIP_SEE, '鹰目', '$1%几率反隐', weightsC),
  randomAttr(ATTR.EQUIP_HOLY, '冰拥', '被攻击时$1%几率无敌$2秒', weightsC),
  randomAttr(ATTR.EQUIP_RELIVE, '羽触', '死亡时$1%几率复活(每场战斗仅限1次)', weightsC),
  randomAttr(ATTR.EQUIP_VITALITY, '健体', '体能+$1 增加hp百分比', weightsB),
  randomAttr(ATTR.EQUIP_STRENGTH, '怪力', '力量+$1 增加攻击力百分比', weightsB),
];

/** Names of all role attributes. */
export const DIST_EQUIP_ATTR_TYPE_LIST: Record<number, string> = {
  [EQUIP_ATTR_TYPE.COLLECT_FIRE_TIME]: '收集火苗时间',
  [EQUIP_ATTR_TYPE.ATTACK]: '攻击力',
  [EQUIP_ATTR_TYPE.HP]: '体力',
  [EQUIP_ATTR_TYPE.EXP]: '经验百分比',
  [EQUIP_ATTR_TYPE.DROP]: '物品掉率',
  [EQUIP_ATTR_TYPE.COIN]: '金币百分比',
  [EQUIP_ATTR_TYPE.FIRE]: '基础火苗值',
  [EQUIP_ATTR_TYPE.HIDE]: '隐身',
  [EQUIP_ATTR_TYPE.SEE]: '鹰目',
  [EQUIP_ATTR_TYPE.HOLY]: '冰拥',
  [EQUIP_ATTR_TYPE.RELIVE]: '羽触',
  [EQUIP_ATTR_TYPE.VITALITY]: '健体',
  [EQUIP_ATTR_TYPE.STRENGTH]: '怪力',
  [EQUIP_ATTR_TYPE.AGILITY]: '风行',
  [EQUIP_ATTR_TYPE.DEXTERITY]: '一闪',
  [EQUIP_ATTR_TYPE.ATTACK_POWER_BONUS]: '攻击力加成',
  [EQUIP_ATTR_TYPE.HEALTH_BONUS]: '生命值加成',
};

/** Weapon kinds that gems fit. */
export const DIST_GUN_TYPE: Record<number, string> = {
  1: '主武器通用',
  2: '星星枪专用',
  3: '双向水枪专用',
  4: '泡泡枪专用',
  5: '猫猫枪专用',
  6: '冰威武枪专用',
  7: '冰勺弩枪专用',
  8: '海神枪专用',
  9: '副武器通用',
  10: '盾牌专用',
  11: '奥利奥盾牌专用',
  12: '回旋炮专用',
  13: '榴弹炮专用',
  14: '超级武器通用',
  15: '死神镰刀',
};

/** Names of the RAND_ATTR_TYPEs. From 101 on, each belongs to one card. */
export const DIST_RAND_ATTR_TYPE: Record<number, string> = {
  1: '攻击卡',
  2: '防御卡',
  3: '生产卡',
  4: '炸弹卡',
  5: '吃货卡',
  6: '老鼠卡',
  101: '神火小笼包专属',
  102: '神火双层小笼包专属',
  103: '神火喷壶专属',
  104: '冰巧克力专属',
  105: '番茄王专属',
  106: '年兽专属',
  107: '煲仔锅专属',
  108: '孙悟坑专属',
  109: '鲜果毛公鼎专属',
  110: '半妖司腾专属',
  111: '雪妖专属',
  112: '黑暗精灵专属',
  113: '鬼火灵专属',
  114: '灵魂猎手专属',
  115: '尸鬼专属',
  116: '白骨先锋专属',
  117: '洛丽塔',
  118: '波波',
  119: '爱丽丝',
  120: '熊猫爱仁',
  121: '至尊元宝',
};
