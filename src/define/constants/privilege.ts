/*
 * Describes the timed privileges that props give to a player, and builds the lists that screens
 * offer and display. Most props stand once in privilegeProps; DIST_PRIVILEGE_PROP indexes them by
 * id, and firstProps cuts the daily and the system list out of them by kind. The results share the
 * same info objects, so changing one at run time changes it everywhere. All this runs while the
 * module loads, so the helpers must stay above the lists that call them. DIST_SPEED_PROP and
 * DIST_DOUBLE_PROP repeat ids and durations by hand and have to be edited along with
 * privilegeProps.
 */
import { ROLE_BASE_ID, ROLE_PRIVILEGE_TYPE } from '../enum/roleCounter';

/**
 * One prop and the privilege it gives. Several props can share a kind and differ in strength or
 * duration, so the prop id identifies an entry and the kind does not.
 */
interface PrivilegeInfo {
  /** Seconds that the privilege lasts. */
  privilegeTime: number;
  /**
   * A value of ROLE_PRIVILEGE_TYPE, which also decides how `value` is to be read. It is typed as a
   * plain number, so the compiler does not catch a number from elsewhere.
   */
  privilegeType: number;
  /**
   * Hexadecimal id kept as text, and the key in DIST_PRIVILEGE_PROP. Lookups need exactly this
   * spelling: the number 0x12800101 used as a key becomes '310378753' and finds nothing.
   */
  propID: string;
  /** Depending on the type: a factor, a factor below 1 for prices, or percentage points. */
  value: number;
}

/**
 * Builds one entry, so that the table below fits one prop on each line. The parameters come in
 * another order than the fields, and three of the four are numbers, so swapping duration and value
 * would still compile. For example, 7200 and 0.9 for a shop discount mean two hours in which a
 * price of 100 becomes 90. The parentheses around the braces are needed, or they would be read as
 * a function body.
 */
const privilege = (privilegeType: number, propID: string, privilegeTime: number, value: number): PrivilegeInfo => ({
  privilegeTime,
  privilegeType,
  propID,
  value,
});

/**
 * The order within a kind matters, because firstProps takes entries from the front. The shop
 * discounts run from 0.9 to 0.5, so the daily list, which asks for three, gets 0.9, 0.8 and 0.7,
 * while the system list asks for five and gets them all. An entry put in front of 0.9 would push
 * 0.7 out of the daily choice. Append stronger props at the end of their kind, and raise the
 * counts below if they should appear. Ids must be unique, since in DIST_PRIVILEGE_PROP a later
 * duplicate replaces the earlier one.
 */
const privilegeProps = [
  privilege(ROLE_PRIVILEGE_TYPE.DOUBLE_DROP, '0x13120210', 3600, 2),
  privilege(ROLE_PRIVILEGE_TYPE.DOUBLE_DROP, '0x13120220', 7200, 2),
  privilege(ROLE_PRIVILEGE_TYPE.DOUBLE_EXP, '0x13120010', 3600, 2),
  privilege(ROLE_PRIVILEGE_TYPE.BATTLE_SPEED, '0x12310051', 3600, 3),
  privilege(ROLE_PRIVILEGE_TYPE.BATTLE_SPEED, '0x12310152', 3600, 5),
  privilege(ROLE_PRIVILEGE_TYPE.BATTLE_SPEED, '0x12310153', 3600, 7),
  privilege(ROLE_PRIVILEGE_TYPE.BATTLE_SPEED, '0x12310154', 3600, 9),
  privilege(ROLE_PRIVILEGE_TYPE.BATTLE_COIN, '0x12800101', 7200, 1),
  privilege(ROLE_PRIVILEGE_TYPE.BATTLE_COIN, '0x12800102', 7200, 2),
  privilege(ROLE_PRIVILEGE_TYPE.BATTLE_COIN, '0x12800103', 7200, 3),
  privilege(ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT, '0x12800201', 7200, 0.9),
  privilege(ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT, '0x12800202', 7200, 0.8),
  privilege(ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT, '0x12800203', 7200, 0.7),
  privilege(ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT, '0x12800204', 7200, 0.6),
  privilege(ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT, '0x12800205', 7200, 0.5),
  privilege(ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT, '0x12800301', 7200, 0.9),
  privilege(ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT, '0x12800302', 7200, 0.8),
  privilege(ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT, '0x12800303', 7200, 0.7),
  privilege(ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT, '0x12800304', 7200, 0.6),
  privilege(ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT, '0x12800305', 7200, 0.5),
  privilege(ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO, '0x12800401', 7200, 5),
  privilege(ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO, '0x12800402', 7200, 6),
  privilege(ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO, '0x12800403', 7200, 7),
  privilege(ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO, '0x12800404', 7200, 8),
  privilege(ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO, '0x12800405', 7200, 9),
  privilege(ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO, '0x12800501', 7200, 5),
  privilege(ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO, '0x12800502', 7200, 6),
  privilege(ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO, '0x12800503', 7200, 7),
  privilege(ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO, '0x12800504', 7200, 8),
  privilege(ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO, '0x12800505', 7200, 9),
  privilege(ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT, '0x12800601', 7200, 0.9),
  privilege(ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT, '0x12800602', 7200, 0.8),
  privilege(ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT, '0x12800603', 7200, 0.7),
  privilege(ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT, '0x12800604', 7200, 0.6),
  privilege(ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT, '0x12800605', 7200, 0.5),
];

/**
 * Kept apart from privilegeProps, so firstProps and DIST_PRIVILEGE_PROP do not see it; the daily
 * and the system list name it directly and share this one object. It lasts one hour.
 */
const autoFire = privilege(ROLE_PRIVILEGE_TYPE.AUTO_COLLECT_FIRE, '0x12320000', 3600, 200);

/**
 * Gives the first `count` props of a kind in table order, without sorting by strength. For
 * BATTLE_SPEED, a count of 3 gives the speeds 3, 5 and 7, and a count of 4 adds 9. If the kind has
 * fewer props, the result is just shorter, and a kind that is not in the table gives an empty
 * array, both without an error. The array is new on each call, but its entries are the objects of
 * privilegeProps themselves.
 */
const firstProps = (privilegeType: number, count: number) =>
  privilegeProps.filter((info) => info.privilegeType === privilegeType).slice(0, count);

/** Props that grant a privilege. */
export const DIST_PRIVILEGE_PROP: Record<string, PrivilegeInfo> = Object.fromEntries(
  privilegeProps.map((info) => [info.propID, info]),
);

/** Privilege kinds with name and description. */
export const ARR_PRIVILEGE_TYPE_LIST = [
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.DOUBLE_DROP,
    privilegeName: '双倍掉落',
    privilegeDesc: '在背包中使用双倍掉落特权道具,战斗中可获得双倍道具奖励',
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.DOUBLE_EXP,
    privilegeName: '双倍经验',
    privilegeDesc: '在背包中使用双倍经验特权道具,战斗中可获得双倍经验奖励',
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.BATTLE_SPEED,
    privilegeName: '战斗加速',
    privilegeDesc: '在背包中使用战斗加速道具,战斗中最高可加速到9倍加速',
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.BATTLE_COIN,
    privilegeName: '通关加成',
    privilegeDesc: '在背包中使用通关金币加成特权道具,战斗结算可获得金币多倍奖励',
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT,
    privilegeName: '商城折扣',
    privilegeDesc: '在背包中使用商城折扣特权道具,商城使用元宝购买物品将获得相应折扣',
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT,
    privilegeName: '威望折扣',
    privilegeDesc: '在背包中使用威望折扣特权道具,威望商城使用威望购买转职凭证将获得相应折扣',
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO,
    privilegeName: '强化加成',
    privilegeDesc: '在背包中使用强化概率加成特权道具,强化卡牌时增加相应的概率',
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO,
    privilegeName: '转职加成',
    privilegeDesc: '在背包中使用转职概率加成特权道具,转职卡牌时增加相应的概率',
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT,
    privilegeName: '制作折扣',
    privilegeDesc: '在背包中使用卡牌制作特权道具,制作卡牌时使用金币将获得相应折扣',
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.AUTO_COLLECT_FIRE,
    privilegeName: '自动火苗',
    privilegeDesc: '在背包中使用自动收集火秒道具,战斗中系统自动收集战斗火苗',
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.LIMIT_WORD,
    privilegeName: '屏蔽聊天',
    privilegeDesc: '这个是特殊的,后台管理系统特殊时期屏蔽聊天和输入字符(改名等)',
  },
];

/** The privileges of which a player can choose each day. The player then gets one of the props at random. */
export const ARR_DAILY_PRIVILEGE_LIST = [
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT,
    privilegeDesc: '随机商城元宝折扣特权道具',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT, 3),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO,
    privilegeDesc: '随机强化概率加成特权道具',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO, 3),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO,
    privilegeDesc: '随机转职概率加成特权道具',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO, 3),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT,
    privilegeDesc: '随机制作卡牌折扣特权道具',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT, 3),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT,
    privilegeDesc: '随机威望购买折扣特权道具',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT, 3),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.BATTLE_SPEED,
    privilegeDesc: '随机多倍加速卡',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.BATTLE_SPEED, 3),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.BATTLE_COIN,
    privilegeDesc: '随机通关金币加成特权道具',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.BATTLE_COIN, 3),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.DOUBLE_DROP,
    privilegeDesc: '随机道具双爆卡',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.DOUBLE_DROP, 2),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.DOUBLE_EXP,
    privilegeDesc: '双倍经验卡',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.DOUBLE_EXP, 1),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.AUTO_COLLECT_FIRE,
    privilegeDesc: '自动收取火苗',
    arrPrivilegeInfoList: [autoFire],
  },
];

/** Texts of active privileges. VALUE is replaced by the privilege's value. */
export const ARR_SYSTEM_PRIVILEGE_LIST = [
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT,
    privilegeDesc: '商城元宝折扣特权道具VALUE折',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT, 5),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO,
    privilegeDesc: '强化概率加成特权道具(+VALUE%)',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO, 5),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO,
    privilegeDesc: '转职概率加成特权道具(+VALUE%)',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO, 5),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT,
    privilegeDesc: '制作卡牌折扣特权道具(VALUE折)',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT, 5),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT,
    privilegeDesc: '威望购买折扣特权道具(VALUE折)',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT, 5),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.DOUBLE_DROP,
    privilegeDesc: '道具双爆卡',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.DOUBLE_DROP, 1),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.DOUBLE_EXP,
    privilegeDesc: '双倍经验卡',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.DOUBLE_EXP, 1),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.BATTLE_SPEED,
    privilegeDesc: 'VALUE倍加速卡',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.BATTLE_SPEED, 4),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.BATTLE_COIN,
    privilegeDesc: '通关金币加成特权道具(+VALUE倍)',
    arrPrivilegeInfoList: firstProps(ROLE_PRIVILEGE_TYPE.BATTLE_COIN, 3),
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.AUTO_COLLECT_FIRE,
    privilegeDesc: '自动收取火苗',
    arrPrivilegeInfoList: [autoFire],
  },
  {
    privilegeType: ROLE_PRIVILEGE_TYPE.LIMIT_WORD,
    privilegeDesc: '屏蔽聊天',
    // No prop brings this. The id is that of double experience.
    arrPrivilegeInfoList: [privilege(ROLE_PRIVILEGE_TYPE.LIMIT_WORD, '0x13120010', 3600, 100)],
  },
];

/** Battle-speed props, with the counter that holds their end time. `speedTime` is in seconds. */
export const DIST_SPEED_PROP: Record<string, { baseId: number; speedTime: number; speed: number; propID: string }> = {
  '0x12310051': { baseId: ROLE_BASE_ID.BATTLE_SPEED_3, speedTime: 3600, speed: 3, propID: '0x12310051' },
  '0x12310152': { baseId: ROLE_BASE_ID.BATTLE_SPEED_5, speedTime: 3600, speed: 5, propID: '0x12310152' },
  '0x12310153': { baseId: ROLE_BASE_ID.BATTLE_SPEED_7, speedTime: 3600, speed: 7, propID: '0x12310153' },
  '0x12310154': { baseId: ROLE_BASE_ID.BATTLE_SPEED_9, speedTime: 3600, speed: 9, propID: '0x12310154' },
};

/** Spare: props that double drops (1) or experience (2). `doubleTime` is in seconds. */
export const DIST_DOUBLE_PROP: Record<string, { doubleTime: number; doubleType: number; propID: string }> = {
  '0x13120210': { doubleTime: 3600, doubleType: 1, propID: '0x13120210' },
  '0x13120220': { doubleTime: 7200, doubleType: 1, propID: '0x13120220' },
  '0x13120010': { doubleTime: 3600, doubleType: 2, propID: '0x13120010' },
};
