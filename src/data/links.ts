/** Tables that say which screen, and which of its tabs, belongs to a task or to a source of props. */
import { analysesActivityConfig } from '../config/analysesActivityConfig';
import type { Place, ScreenArgs, ScreenPath } from '../core/formMgr';
import {
  AWARD_TYPE,
  ACTIVITY_ID as ID,
  MAP_TYPE,
  SHOP_TYPE_INDEX,
  TASK_SCRIPT_TYPE,
  ACTIVITY_VERIFY_TYPE as VERIFY,
} from '../define';
import {
  BAG_MENU_INDEX,
  COMPOSE_TYPE,
  FormPath,
  GODDESS_TAB,
  GUILD_ACTIVITY_TAB,
  GUILD_MENU_INDEX,
  ACTIVITY_INDEX as INDEX,
  MONTH_CARD_TAB,
  RECALL,
  RECALL_TEAM_TAB,
  RECHARGE_TAB,
  ROLE_TAB,
  TASK_AWARD_TAB,
  TRADE_TAB,
} from '../define/client';

const GUILD_SHOP_TAB = 2;

/** The tab that the screen opens with. Screens without tabs ignore the number. */
type Tab<P extends ScreenPath> = ScreenArgs<P> extends [] ? number : Exclude<ScreenArgs<P>[0], undefined>;
type Link<Field extends string> = { [P in ScreenPath]: { formPath: P } & Record<Field, Tab<P>> }[ScreenPath];

/** Makes a `Place` from a path that is only known as text. The compiler cannot check its tab here. */
export const placeAt = (formPath: string, ...tab: unknown[]) => [formPath, ...tab] as unknown as Place;

/** The screen where the player can do a task, by the task's script type. */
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

/** The screen of each shop. Shops without `place` have no screen in the client. */
export const ARR_FROM_SHOP_LIST: readonly { shopTypeIndex: SHOP_TYPE_INDEX; name: string; place?: Place }[] = [
  { shopTypeIndex: SHOP_TYPE_INDEX.PRESTIGE, name: '威望商城', place: [FormPath.MAGIC_TOWER_FORM] },
  {
    shopTypeIndex: SHOP_TYPE_INDEX.GUILD,
    name: '公会商城',
    place: [FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_INFO, GUILD_SHOP_TAB],
  },
  { shopTypeIndex: SHOP_TYPE_INDEX.PROP, name: '道具商城', place: [FormPath.SHOP_FROM, SHOP_TYPE_INDEX.PROP] },
  { shopTypeIndex: SHOP_TYPE_INDEX.CARD, name: '防御卡商城', place: [FormPath.SHOP_FROM, SHOP_TYPE_INDEX.CARD] },
  { shopTypeIndex: SHOP_TYPE_INDEX.EQUIP, name: '武器商城', place: [FormPath.SHOP_FROM, SHOP_TYPE_INDEX.EQUIP] },
  { shopTypeIndex: SHOP_TYPE_INDEX.ACADEMIC, name: '学分商城' },
  { shopTypeIndex: SHOP_TYPE_INDEX.QUICK, name: '快捷购买' },
  { shopTypeIndex: SHOP_TYPE_INDEX.EXCHANGE, name: '碎片兑换' },
  { shopTypeIndex: SHOP_TYPE_INDEX.HAPPY_POINT, name: '欢乐积分兑换', place: [FormPath.HAPPY_AWARD_FORM] },
  { shopTypeIndex: SHOP_TYPE_INDEX.HONOR, name: '荣誉商城', place: [FormPath.SINGLE_MATCH_FORM] },
  { shopTypeIndex: SHOP_TYPE_INDEX.LOVE, name: '爱情商店', place: [FormPath.MARRY_FORM] },
  { shopTypeIndex: SHOP_TYPE_INDEX.REFRESH, name: '刷新商城' },
  {
    shopTypeIndex: SHOP_TYPE_INDEX.MOUTH_CARD,
    name: '月卡商店',
    place: [FormPath.SHOP_FROM, SHOP_TYPE_INDEX.MOUTH_CARD],
  },
];

/** The screen where each type of award can be claimed. */
export const ARR_FROM_AWARD_LIST: readonly (Link<'menuIndex'> & { awardType: AWARD_TYPE; name: string })[] = [
  { awardType: AWARD_TYPE.TOTAL_RECHARGE, formPath: FormPath.VIP_FORM, name: '累计充值奖励', menuIndex: 0 },
  { awardType: AWARD_TYPE.DAILY_ACTIVE, formPath: FormPath.TASK_FORM, name: '日活跃奖励', menuIndex: TASK_AWARD_TAB },
  { awardType: AWARD_TYPE.WEEKLY_ACTIVE, formPath: FormPath.TASK_FORM, name: '周活跃奖励', menuIndex: TASK_AWARD_TAB },
  { awardType: AWARD_TYPE.MONTH_CARD, formPath: FormPath.SHOP_FROM, name: '月卡', menuIndex: MONTH_CARD_TAB },
  { awardType: AWARD_TYPE.PASS_MAGIC, formPath: FormPath.MAGIC_TOWER_FORM, name: '魔塔通关', menuIndex: 0 },
  { awardType: AWARD_TYPE.PASS_CHALLENGE, formPath: FormPath.CHALLENGE_FORM, name: '无尽挑战', menuIndex: 0 },
  { awardType: AWARD_TYPE.PVP_POINT, formPath: FormPath.SINGLE_MATCH_FORM, name: '厨师等级奖励', menuIndex: 0 },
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

interface ActivityLink {
  activityId: ID;
  /** Without an index, the row holds for all activities of this id that have no row of their own. */
  activityIndex: number | undefined;
  name: string;
  place(activityIndex: number): Place;
}
const link = (
  activityId: ID,
  activityIndex: number | undefined,
  name: string,
  place: ActivityLink['place'],
): ActivityLink => ({ activityId, activityIndex, name, place });

const ALL = undefined;
const { GUILD_WELFARE, GUILD_ACTIVITY, GUILD_BUILDING } = GUILD_MENU_INDEX;

/** The screens of activities that are not listed in the activity hub. */
// biome-ignore format: one activity a line
export const ARR_FROM_ACTIVITY_LIST: readonly ActivityLink[] = [
  link(ID.DAILY, INDEX.DAILY.VOTE, '每日投票', () => [FormPath.STRATEGY_DAILY_AWARD_FORM]),
  link(ID.DAILY, ALL, '每日通关', (index) => [FormPath.DAILY_ACTIVITY_FORM, ID.DAILY, index]),
  link(ID.FIRST_RECHARGE_RMB, 2, '首充', () => [FormPath.FIRST_PAY_FROM]),
  link(ID.DAILY_FIRST_RECHARGE_RMB, INDEX.DAILY_FIRST_RECHARGE_RMB.ALL_PLAYERS, '每日直购', () => [FormPath.DAILY_RECHARGE_FROM]),
  link(ID.DAILY_FIRST_RECHARGE_RMB, ALL, '每日通关直购', (index) => [FormPath.DAILY_RECHARGE_GIFT_FORM, ID.DAILY_FIRST_RECHARGE_RMB, index]),
  link(ID.MONTH_CARD_RMB, ALL, '月卡', () => [FormPath.SHOP_FROM, MONTH_CARD_TAB]),
  link(ID.MONTH_DOUBLE_RECHARGE, ALL, '每月双倍', () => [FormPath.SHOP_FROM, RECHARGE_TAB]),
  link(ID.EXCHANGE, INDEX.EXCHANGE.FOUR, '碎金兑换', () => [FormPath.FOUR_ACTIVITY_FORM]),
  link(ID.EXCHANGE, INDEX.EXCHANGE.SEA, '海神兑换', () => [FormPath.SEA_ACTIVITY_FORM]),
  link(ID.EXCHANGE, ALL, '兑换', (index) => [FormPath.ACTIVITY_EXCHANGE_FORM, ID.EXCHANGE, index]),
  link(ID.HAPPY_EXCHANGE, ALL, '欢乐积分兑换', () => [FormPath.HAPPY_EXCHANGE_FORM]),
  link(ID.GROUP_PROP_EXCHANGE, ALL, '全服兑换', () => [FormPath.GROUP_EXCHANGE_FORM]),
  link(ID.GUILD_BUILD, ALL, '公会建筑升级奖励', (building) => [FormPath.GUILD_FORM, GUILD_BUILDING, building]),
  link(ID.GUILD_SEASON_RANK, ALL, '公会赛季排名奖励', () => [FormPath.GUILD_FORM, GUILD_WELFARE, 0]),
  link(ID.GUILD_MEMBER_RANK, ALL, '公会成员每月贡献奖励', () => [FormPath.GUILD_FORM, GUILD_WELFARE, 1]),
  link(ID.GUILD_TOTAL_RECHARGE, ALL, '公会累计充值', () => [FormPath.GUILD_FORM, GUILD_WELFARE, 2]),
  link(ID.GUILD_ROLE_RECHARGE, ALL, '公会个人充值', () => [FormPath.GUILD_FORM, GUILD_WELFARE, 3]),
  link(ID.GUILD_TEAM_RANK, ALL, '公会组队排行', () => [FormPath.GUILD_FORM, GUILD_ACTIVITY, GUILD_ACTIVITY_TAB.TEAM]),
  link(ID.GUILD_BOSS_RANK, ALL, '公会boss排行', () => [FormPath.GUILD_FORM, GUILD_ACTIVITY, GUILD_ACTIVITY_TAB.BOSS]),
  link(ID.GUILD_BOSS_ROLE_RANK, ALL, '公会boss个人排行', () => [FormPath.GUILD_FORM, GUILD_ACTIVITY, GUILD_ACTIVITY_TAB.BOSS]),
  link(ID.LOVE_RANK, ALL, '热恋值排行奖励', () => [FormPath.HOT_LOVE_RANK_FORM]),
  link(ID.CHAPTER_RANK, ALL, '章节排行奖励', chapterRanking),
  link(ID.PASS_RANK, INDEX.PASS_RANK.VOTE, '攻略征集排行', (index) => [FormPath.ACTIVITY_RANK_AWARD_FORM, ID.PASS_RANK, index]),
  link(ID.PASS_RANK, ALL, '通关排行', (index) => [FormPath.VOLCANO_RANK_FORM, ID.PASS_RANK, index]),
  link(ID.FOUR_PASS_RANK, ALL, '四人本排行奖励', () => [FormPath.FOUR_RANK_FORM]),
  link(ID.CHALLENGE_RANK, ALL, '无尽排行奖励', () => [FormPath.CHALLENGE_RANK_FORM]),
  link(ID.GODDESS, ALL, '女神遗迹', (ruin) => [FormPath.GODDESS_FORM, GODDESS_TAB.RUINS, ruin]),
  // The other recall activities are only for players who have come back, and have no row.
  ...[RECALL.INVITES, RECALL.INVITEE_RECHARGE].map((goal) => link(ID.RECALL_ROLE, goal, '老友召回', () => [FormPath.RECALL_FORM])),
  link(ID.RECALL_ROLE, RECALL.TEAM, '老友召回', () => [FormPath.RECALL_FORM, undefined, RECALL_TEAM_TAB]),
  link(ID.HISTORY_COST_MONEY, ALL, '返场元宝购买', () => [FormPath.HISTORY_ACTIVITY_FORM, 1]),
  link(ID.HISTORY_COST_PROPS, ALL, '返场消耗道具', () => [FormPath.HISTORY_ACTIVITY_FORM, 2]),
  link(ID.HISTORY_COST_COUPON, ALL, '返场消费券', () => [FormPath.HISTORY_ACTIVITY_FORM, 3]),
  link(ID.OPEN_LOGIN, ALL, '登录奖励', (day) => [FormPath.LOGIN_AWARD_FORM, day]),
  ...[ID.OPEN_SUPER_DISCOUNT, ID.OPEN_LIMIT_TIME, ID.OPEN_SINGLE_RECHARGE, ID.OPEN_TOTAL_RECHARGE, ID.OPEN_TOTAL_CONSUME].map((id) =>
    link(id, ALL, '开服活动', () => [FormPath.OPEN_GROUP_FORM, id])),
  ...[ID.OPEN_DAILY_VITALITY, ID.OPEN_DAILY_LEVEL_EXP, ID.OPEN_DAILY_UPGRADE_RANK, ID.OPEN_TRANSLATE_RANK].map((id) =>
    link(id, ALL, '开服冲榜', () => [FormPath.OPEN_GROUP_RANK_FORM, id])),
];

function chapterRanking(activityIndex: number): Place {
  const race = analysesActivityConfig.getActivityInfoByActivityIndex(ID.CHAPTER_RANK, activityIndex);
  const { [VERIFY.MAP_TYPE]: mapType = MAP_TYPE.BASE, [VERIFY.CHAPTER_ID]: chapterId = 1 } =
    race?.verifyActivityValues ?? {};
  return [FormPath.WEEKLY_PASS_RANK_FORM, mapType, chapterId];
}
