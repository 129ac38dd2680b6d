import { ACTIVITY_ID, AWARD_TYPE } from '../enum/activity';
import { SHOP_TYPE_INDEX } from '../enum/shop';
import { TASK_SCRIPT_TYPE } from '../enum/task';
import { FormPath } from './formPath';

/** Screen, and its first argument, where a task of each script type is done. */
export const DIST_TASK_SCRIPT_TYPE_FORM: Record<number, { formPath: string; index: number }> = {
  [TASK_SCRIPT_TYPE.UPGRADE]: { formPath: FormPath.COMPOSE_FORM, index: 2 },
  [TASK_SCRIPT_TYPE.COMPOSE]: { formPath: FormPath.COMPOSE_FORM, index: 1 },
  [TASK_SCRIPT_TYPE.SKILL]: { formPath: FormPath.TRAIN_SKILL_FORM, index: 1 },
  [TASK_SCRIPT_TYPE.TRADE]: { formPath: FormPath.TRADE_FORM, index: 2 },
  [TASK_SCRIPT_TYPE.ROLE_INFO]: { formPath: FormPath.ROLE_FORM, index: 0 },
  [TASK_SCRIPT_TYPE.USE_PROPS]: { formPath: FormPath.BAG_FORM, index: 3 },
  [TASK_SCRIPT_TYPE.TEAM]: { formPath: FormPath.TEAM_FORM, index: 0 },
  [TASK_SCRIPT_TYPE.WISH]: { formPath: FormPath.WISH_AWARD_FORM, index: 0 },
  [TASK_SCRIPT_TYPE.SHOP]: { formPath: FormPath.SHOP_FROM, index: 1 },
  [TASK_SCRIPT_TYPE.TEAM_COUNT]: { formPath: FormPath.TEAM_FORM, index: 0 },
  [TASK_SCRIPT_TYPE.FRIEND_COUNT]: { formPath: FormPath.FRIEND_FORM, index: 0 },
  [TASK_SCRIPT_TYPE.MAKE_EQUIP]: { formPath: FormPath.GODDESS_FORM, index: 2 },
  [TASK_SCRIPT_TYPE.EQUIP_SKILL]: { formPath: FormPath.GODDESS_FORM, index: 1 },
  [TASK_SCRIPT_TYPE.TRANSFER]: { formPath: FormPath.COMPOSE_FORM, index: 3 },
  [TASK_SCRIPT_TYPE.UPGRADE_TALENT]: { formPath: FormPath.COMPOSE_FORM, index: 1 },
  [TASK_SCRIPT_TYPE.TRAIN]: { formPath: FormPath.TRAIN_SKILL_FORM, index: 0 },
  [TASK_SCRIPT_TYPE.INLAY_GEM]: { formPath: FormPath.ROLE_FORM, index: 2 },
  [TASK_SCRIPT_TYPE.FUSION_UPGRADE]: { formPath: FormPath.FUSION_MODEL_FORM, index: 0 },
  [TASK_SCRIPT_TYPE.FUSION_TRANSFER]: { formPath: FormPath.FUSION_MODEL_FORM, index: 0 },
};

/** Screen that opens for an item sold in a shop. */
export const ARR_FROM_SHOP_LIST = [
  { shopTypeIndex: SHOP_TYPE_INDEX.PRESTIGE, formPath: FormPath.MAGIC_TOWER_FORM, name: '威望商城', menuIndex: 0 },
  { shopTypeIndex: SHOP_TYPE_INDEX.GUILD, formPath: FormPath.GUILD_FORM, name: '公会商城', menuIndex: 0 },
  { shopTypeIndex: SHOP_TYPE_INDEX.PROP, formPath: FormPath.SHOP_FROM, name: '道具商城', menuIndex: 0 },
  { shopTypeIndex: SHOP_TYPE_INDEX.CARD, formPath: FormPath.SHOP_FROM, name: '防御卡商城', menuIndex: 0 },
  { shopTypeIndex: SHOP_TYPE_INDEX.EQUIP, formPath: FormPath.SHOP_FROM, name: '武器商城', menuIndex: 0 },
  { shopTypeIndex: SHOP_TYPE_INDEX.ACADEMIC, formPath: FormPath.NONE, name: '学分商城', menuIndex: 0 },
  { shopTypeIndex: SHOP_TYPE_INDEX.QUICK, formPath: FormPath.BUY_TIP_FORM, name: '快捷购买', menuIndex: 0 },
  { shopTypeIndex: SHOP_TYPE_INDEX.EXCHANGE, formPath: FormPath.NONE, name: '碎片兑换', menuIndex: 0 },
  {
    shopTypeIndex: SHOP_TYPE_INDEX.HAPPY_POINT,
    formPath: FormPath.HAPPY_AWARD_FORM,
    name: '欢乐积分兑换',
    menuIndex: 0,
  },
  { shopTypeIndex: SHOP_TYPE_INDEX.HONOR, formPath: FormPath.SINGLE_MATCH_FORM, name: '荣誉商城', menuIndex: 0 },
  { shopTypeIndex: SHOP_TYPE_INDEX.LOVE, formPath: FormPath.MARRY_FORM, name: '爱情商店', menuIndex: 0 },
  { shopTypeIndex: SHOP_TYPE_INDEX.REFRESH, formPath: FormPath.NONE, name: '刷新商城', menuIndex: 0 },
  { shopTypeIndex: SHOP_TYPE_INDEX.MOUTH_CARD, formPath: FormPath.SHOP_FROM, name: '月卡商店', menuIndex: 0 },
];

/** Screen that opens for an item given as an award. */
export const ARR_FROM_AWARD_LIST = [
  { awardType: AWARD_TYPE.TOTAL_RECHARGE, formPath: FormPath.VIP_FORM, name: '累计充值奖励', menuIndex: 0 },
  { awardType: AWARD_TYPE.DAILY_ACTIVE, formPath: FormPath.TASK_FORM, name: '日活跃奖励', menuIndex: 0 },
  { awardType: AWARD_TYPE.WEEKLY_ACTIVE, formPath: FormPath.TASK_FORM, name: '周活跃奖励', menuIndex: 0 },
  { awardType: AWARD_TYPE.MONTH_CARD, formPath: FormPath.SHOP_FROM, name: '月卡', menuIndex: 4 },
  { awardType: AWARD_TYPE.PASS_MAGIC, formPath: FormPath.MAGIC_TOWER_FORM, name: '魔塔通关', menuIndex: 0 },
  { awardType: AWARD_TYPE.PASS_CHALLENGE, formPath: FormPath.CHALLENGE_FORM, name: '无尽挑战', menuIndex: 0 },
  { awardType: AWARD_TYPE.PVP_POINT, formPath: FormPath.VIP_FORM, name: '厨师等级奖励', menuIndex: 0 },
  { awardType: AWARD_TYPE.TOTAL_COLLECT, formPath: FormPath.COLLECT_FORM, name: '收藏等级奖励', menuIndex: 12 },
  { awardType: AWARD_TYPE.CARD_COLLECT, formPath: FormPath.COLLECT_FORM, name: '美食收集奖励', menuIndex: 13 },
  { awardType: AWARD_TYPE.ENEMY_COLLECT, formPath: FormPath.COLLECT_FORM, name: '老鼠收集奖励', menuIndex: 14 },
  { awardType: AWARD_TYPE.EQUIP_COLLECT, formPath: FormPath.COLLECT_FORM, name: '装备收集奖励', menuIndex: 15 },
  { awardType: AWARD_TYPE.GEM_COLLECT, formPath: FormPath.COLLECT_FORM, name: '宝石收集奖励', menuIndex: 16 },
  { awardType: AWARD_TYPE.STORY_COLLECT, formPath: FormPath.COLLECT_FORM, name: '故事收集奖励', menuIndex: 17 },
  { awardType: AWARD_TYPE.ATTR_COLLECT, formPath: FormPath.COLLECT_FORM, name: '天赋收集奖励', menuIndex: 19 },
  { awardType: AWARD_TYPE.HOT_LOVE_POINT, formPath: FormPath.MARRY_FORM, name: '亲密度奖励', menuIndex: 0 },
];

/** Screen that opens for an item given by an activity. */
export const ARR_FROM_ACTIVITY_LIST = [
  {
    activityId: ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
    activityIndex: 1,
    formPath: FormPath.DAILY_RECHARGE_FROM,
    name: '每日直购',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
    activityIndex: 3,
    formPath: FormPath.DAILY_RECHARGE_GIFT_FORM,
    name: '每日火山通关直购',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
    activityIndex: 4,
    formPath: FormPath.DAILY_RECHARGE_GIFT_FORM,
    name: '每日雪山通关直购',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
    activityIndex: 5,
    formPath: FormPath.DAILY_RECHARGE_GIFT_FORM,
    name: '沙漠每日直购',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
    activityIndex: 6,
    formPath: FormPath.DAILY_RECHARGE_GIFT_FORM,
    name: '天空之城每日直购',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
    activityIndex: 7,
    formPath: FormPath.DAILY_RECHARGE_GIFT_FORM,
    name: '浮空岛每日直购',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.EXCHANGE,
    activityIndex: 46,
    formPath: FormPath.ACTIVITY_EXCHANGE_FORM,
    name: '浮空岛赛季兑换',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.EXCHANGE,
    activityIndex: 45,
    formPath: FormPath.ACTIVITY_EXCHANGE_FORM,
    name: '火山兑换',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.GUILD_BUILD,
    activityIndex: 1,
    formPath: FormPath.GUILD_FORM,
    name: '公会建筑升级奖励',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.GUILD_TOTAL_RECHARGE,
    activityIndex: 1,
    formPath: FormPath.GUILD_FORM,
    name: '公会累计充值',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.GUILD_ROLE_RECHARGE,
    activityIndex: 1,
    formPath: FormPath.GUILD_FORM,
    name: '公会个人充值',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.GUILD_SEASON_RANK,
    activityIndex: 0,
    formPath: FormPath.GUILD_FORM,
    name: '公会赛季排名奖励',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.GUILD_MEMBER_RANK,
    activityIndex: 0,
    formPath: FormPath.GUILD_FORM,
    name: '公会成员每月贡献奖励',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.GUILD_TEAM_RANK,
    activityIndex: 0,
    formPath: FormPath.GUILD_FORM,
    name: '公会组队排行',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.GUILD_BOSS_RANK,
    activityIndex: 0,
    formPath: FormPath.GUILD_FORM,
    name: '公会boss排行',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.GUILD_BOSS_ROLE_RANK,
    activityIndex: 1,
    formPath: FormPath.GUILD_FORM,
    name: '公会boss个人排行',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.LOVE_RANK,
    activityIndex: 0,
    formPath: FormPath.MARRY_FORM,
    name: '热恋值排行奖励',
    menuIndex: 4,
  },
  {
    activityId: ACTIVITY_ID.CHAPTER_RANK,
    activityIndex: 1,
    formPath: FormPath.CHALLENGE_AWARD_FORM,
    name: '章节排行奖励',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.FOUR_PASS_RANK,
    activityIndex: 1,
    formPath: FormPath.FOUR_MATCH_FORM,
    name: '四人本排行奖励',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.GODDESS,
    activityIndex: 0,
    formPath: FormPath.GODDESS_FORM,
    name: '女神遗迹',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.CHALLENGE_RANK,
    activityIndex: 1,
    formPath: FormPath.CHALLENGE_FORM,
    name: '无尽排行奖励',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.HISTORY_COST_MONEY,
    activityIndex: 1,
    formPath: FormPath.HISTORY_ACTIVITY_FORM,
    name: '返场元宝购买',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.HISTORY_COST_PROPS,
    activityIndex: 1,
    formPath: FormPath.HISTORY_ACTIVITY_FORM,
    name: '返场消耗道具',
    menuIndex: 0,
  },
  {
    activityId: ACTIVITY_ID.HISTORY_COST_COUPON,
    activityIndex: 1,
    formPath: FormPath.HISTORY_ACTIVITY_FORM,
    name: '返场消费券',
    menuIndex: 0,
  },
];

/** Agreement links of the welcome and settings screens. */
export const ARR_AGREEMENT_FORM = [
  { agreementName: '《Vexa游戏用户协议》', type: 1, aids: 11 },
  { agreementName: '《Vexa游戏隐私政策》', type: 2, aids: 12 },
  { agreementName: '《儿童隐私保护政策》', type: 2, aids: 10 },
];

/** The same links on the mini-game host, which brings its own texts. */
export const ARR_GAME_PROTOCOL_FORM = [
  { agreementName: '《游戏用户协议》', type: 'protocol', typeName: '用户协议' },
  { agreementName: '《游戏隐私政策》', type: 'privacy', typeName: '隐私政策' },
];

/** Toggles of the settings screen. */
export const ARR_SET_UP_LIMIT_DATA_LIST = [
  { id: '1', desc: '' },
  { id: '2', desc: '' },
  { id: '3', desc: '' },
  { id: '4', desc: '' },
  { id: '5', desc: '' },
  { id: '6', desc: '隐藏所有子弹' },
  { id: '7', desc: '隐藏组队子弹' },
];

/** Filing numbers on the settings screen; the operator enters its own. */
export const ICP_LIST = [{ id: '1', desc: '' }];
