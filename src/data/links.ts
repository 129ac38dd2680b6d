/** The screens to which tasks and the sources of props lead, each with one of its own tabs. */
import type { Place, ScreenArgs, ScreenPath } from '../core/formMgr';
import { ACTIVITY_ID, AWARD_TYPE, SHOP_TYPE_INDEX, TASK_SCRIPT_TYPE } from '../define';
import {
  BAG_MENU_INDEX,
  COMPOSE_TYPE,
  FormPath,
  GODDESS_TAB,
  MONTH_CARD_TAB,
  ROLE_TAB,
  TRADE_TAB,
} from '../define/constant';

/** A screen without tabs takes no notice of the number. */
type Tab<P extends ScreenPath> = ScreenArgs<P> extends [] ? number : Exclude<ScreenArgs<P>[0], undefined>;
type Link<Field extends string> = { [P in ScreenPath]: { formPath: P } & Record<Field, Tab<P>> }[ScreenPath];

/** For rows, whose screens and tabs the compiler has checked in pairs, and for data, which names a screen by a text. */
export const placeAt = (formPath: string, ...tab: unknown[]) => [formPath, ...tab] as unknown as Place;

/** Where a task of each script type is done. */
export const DIST_TASK_SCRIPT_TYPE_FORM: Partial<Record<number, Link<'index'>>> = {
  [TASK_SCRIPT_TYPE.UPGRADE]: { formPath: FormPath.COMPOSE_FORM, index: COMPOSE_TYPE.UPGRADE },
  [TASK_SCRIPT_TYPE.COMPOSE]: { formPath: FormPath.COMPOSE_FORM, index: COMPOSE_TYPE.COMPOSE },
  [TASK_SCRIPT_TYPE.SKILL]: { formPath: FormPath.TRAIN_SKILL_FORM, index: 1 },
  [TASK_SCRIPT_TYPE.TRADE]: { formPath: FormPath.TRADE_FORM, index: TRADE_TAB.OWN_STALL },
  [TASK_SCRIPT_TYPE.ROLE_INFO]: { formPath: FormPath.ROLE_FORM, index: ROLE_TAB.ATTRS },
  [TASK_SCRIPT_TYPE.USE_PROPS]: { formPath: FormPath.BAG_FORM, index: BAG_MENU_INDEX.PROP },
  [TASK_SCRIPT_TYPE.TEAM]: { formPath: FormPath.TEAM_FORM, index: 0 },
  [TASK_SCRIPT_TYPE.WISH]: { formPath: FormPath.WISH_AWARD_FORM, index: 0 },
  [TASK_SCRIPT_TYPE.SHOP]: { formPath: FormPath.SHOP_FROM, index: SHOP_TYPE_INDEX.PROP },
  [TASK_SCRIPT_TYPE.TEAM_COUNT]: { formPath: FormPath.TEAM_FORM, index: 0 },
  [TASK_SCRIPT_TYPE.FRIEND_COUNT]: { formPath: FormPath.FRIEND_FORM, index: 0 },
  [TASK_SCRIPT_TYPE.MAKE_EQUIP]: { formPath: FormPath.GODDESS_FORM, index: GODDESS_TAB.FORGE },
  [TASK_SCRIPT_TYPE.EQUIP_SKILL]: { formPath: FormPath.GODDESS_FORM, index: GODDESS_TAB.RUINS },
  [TASK_SCRIPT_TYPE.TRANSFER]: { formPath: FormPath.COMPOSE_FORM, index: COMPOSE_TYPE.TRANSFER },
  [TASK_SCRIPT_TYPE.UPGRADE_TALENT]: { formPath: FormPath.COMPOSE_FORM, index: COMPOSE_TYPE.COMPOSE },
  [TASK_SCRIPT_TYPE.TRAIN]: { formPath: FormPath.TRAIN_SKILL_FORM, index: 0 },
  [TASK_SCRIPT_TYPE.INLAY_GEM]: { formPath: FormPath.ROLE_FORM, index: ROLE_TAB.GEMS },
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
export const ARR_FROM_AWARD_LIST: readonly (Link<'menuIndex'> & { awardType: AWARD_TYPE; name: string })[] = [
  { awardType: AWARD_TYPE.TOTAL_RECHARGE, formPath: FormPath.VIP_FORM, name: '累计充值奖励', menuIndex: 0 },
  { awardType: AWARD_TYPE.DAILY_ACTIVE, formPath: FormPath.TASK_FORM, name: '日活跃奖励', menuIndex: 0 },
  { awardType: AWARD_TYPE.WEEKLY_ACTIVE, formPath: FormPath.TASK_FORM, name: '周活跃奖励', menuIndex: 0 },
  { awardType: AWARD_TYPE.MONTH_CARD, formPath: FormPath.SHOP_FROM, name: '月卡', menuIndex: MONTH_CARD_TAB },
  { awardType: AWARD_TYPE.PASS_MAGIC, formPath: FormPath.MAGIC_TOWER_FORM, name: '魔塔通关', menuIndex: 0 },
  { awardType: AWARD_TYPE.PASS_CHALLENGE, formPath: FormPath.CHALLENGE_FORM, name: '无尽挑战', menuIndex: 0 },
  { awardType: AWARD_TYPE.PVP_POINT, formPath: FormPath.VIP_FORM, name: '厨师等级奖励', menuIndex: 0 },
  {
    awardType: AWARD_TYPE.TOTAL_COLLECT,
    formPath: FormPath.COLLECT_FORM,
    name: '收藏等级奖励',
    menuIndex: AWARD_TYPE.TOTAL_COLLECT,
  },
  {
    awardType: AWARD_TYPE.CARD_COLLECT,
    formPath: FormPath.COLLECT_FORM,
    name: '美食收集奖励',
    menuIndex: AWARD_TYPE.CARD_COLLECT,
  },
  {
    awardType: AWARD_TYPE.ENEMY_COLLECT,
    formPath: FormPath.COLLECT_FORM,
    name: '老鼠收集奖励',
    menuIndex: AWARD_TYPE.ENEMY_COLLECT,
  },
  {
    awardType: AWARD_TYPE.EQUIP_COLLECT,
    formPath: FormPath.COLLECT_FORM,
    name: '装备收集奖励',
    menuIndex: AWARD_TYPE.EQUIP_COLLECT,
  },
  {
    awardType: AWARD_TYPE.GEM_COLLECT,
    formPath: FormPath.COLLECT_FORM,
    name: '宝石收集奖励',
    menuIndex: AWARD_TYPE.GEM_COLLECT,
  },
  {
    awardType: AWARD_TYPE.STORY_COLLECT,
    formPath: FormPath.COLLECT_FORM,
    name: '故事收集奖励',
    menuIndex: AWARD_TYPE.STORY_COLLECT,
  },
  {
    awardType: AWARD_TYPE.ATTR_COLLECT,
    formPath: FormPath.COLLECT_FORM,
    name: '天赋收集奖励',
    menuIndex: AWARD_TYPE.ATTR_COLLECT,
  },
  { awardType: AWARD_TYPE.HOT_LOVE_POINT, formPath: FormPath.MARRY_FORM, name: '亲密度奖励', menuIndex: 0 },
];

const activitySource = <P extends ScreenPath>(
  activityId: ACTIVITY_ID,
  activityIndex: number,
  formPath: P,
  name: string,
  menuIndex = 0,
) => ({ activityId, activityIndex, formPath, name, menuIndex });

/** Screen that opens for an item given by an activity. */
export const ARR_FROM_ACTIVITY_LIST = [
  activitySource(ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, 1, FormPath.DAILY_RECHARGE_FROM, '每日直购'),
  activitySource(ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, 3, FormPath.DAILY_RECHARGE_GIFT_FORM, '每日火山通关直购'),
  activitySource(ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, 4, FormPath.DAILY_RECHARGE_GIFT_FORM, '每日雪山通关直购'),
  activitySource(ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, 5, FormPath.DAILY_RECHARGE_GIFT_FORM, '沙漠每日直购'),
  activitySource(ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, 6, FormPath.DAILY_RECHARGE_GIFT_FORM, '天空之城每日直购'),
  activitySource(ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, 7, FormPath.DAILY_RECHARGE_GIFT_FORM, '浮空岛每日直购'),
  activitySource(ACTIVITY_ID.EXCHANGE, 46, FormPath.ACTIVITY_EXCHANGE_FORM, '浮空岛赛季兑换'),
  activitySource(ACTIVITY_ID.EXCHANGE, 45, FormPath.ACTIVITY_EXCHANGE_FORM, '火山兑换'),
  activitySource(ACTIVITY_ID.GUILD_BUILD, 1, FormPath.GUILD_FORM, '公会建筑升级奖励'),
  activitySource(ACTIVITY_ID.GUILD_TOTAL_RECHARGE, 1, FormPath.GUILD_FORM, '公会累计充值'),
  activitySource(ACTIVITY_ID.GUILD_ROLE_RECHARGE, 1, FormPath.GUILD_FORM, '公会个人充值'),
  activitySource(ACTIVITY_ID.GUILD_SEASON_RANK, 0, FormPath.GUILD_FORM, '公会赛季排名奖励'),
  activitySource(ACTIVITY_ID.GUILD_MEMBER_RANK, 0, FormPath.GUILD_FORM, '公会成员每月贡献奖励'),
  activitySource(ACTIVITY_ID.GUILD_TEAM_RANK, 0, FormPath.GUILD_FORM, '公会组队排行'),
  activitySource(ACTIVITY_ID.GUILD_BOSS_RANK, 0, FormPath.GUILD_FORM, '公会boss排行'),
  activitySource(ACTIVITY_ID.GUILD_BOSS_ROLE_RANK, 1, FormPath.GUILD_FORM, '公会boss个人排行'),
  activitySource(ACTIVITY_ID.LOVE_RANK, 0, FormPath.MARRY_FORM, '热恋值排行奖励', 4),
  activitySource(ACTIVITY_ID.CHAPTER_RANK, 1, FormPath.CHALLENGE_AWARD_FORM, '章节排行奖励'),
  activitySource(ACTIVITY_ID.FOUR_PASS_RANK, 1, FormPath.FOUR_MATCH_FORM, '四人本排行奖励'),
  activitySource(ACTIVITY_ID.GODDESS, 0, FormPath.GODDESS_FORM, '女神遗迹'),
  activitySource(ACTIVITY_ID.CHALLENGE_RANK, 1, FormPath.CHALLENGE_FORM, '无尽排行奖励'),
  activitySource(ACTIVITY_ID.HISTORY_COST_MONEY, 1, FormPath.HISTORY_ACTIVITY_FORM, '返场元宝购买'),
  activitySource(ACTIVITY_ID.HISTORY_COST_PROPS, 1, FormPath.HISTORY_ACTIVITY_FORM, '返场消耗道具'),
  activitySource(ACTIVITY_ID.HISTORY_COST_COUPON, 1, FormPath.HISTORY_ACTIVITY_FORM, '返场消费券'),
];
