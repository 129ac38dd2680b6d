/** Tables that say which screen, and which of its tabs, belongs to a task or to a source of props. */
import type { Place, ScreenArgs, ScreenPath } from '../core/formMgr';
import { AWARD_TYPE, ACTIVITY_ID as ID, MAP_TYPE, SHOP_TYPE_INDEX, TASK_SCRIPT_TYPE } from '../define';
import {
  BAG_MENU_INDEX,
  COMPOSE_TYPE,
  FormPath,
  GODDESS_TAB,
  MONTH_CARD_TAB,
  RECHARGE_TAB,
  ROLE_TAB,
  TRADE_TAB,
} from '../define/client';

/** The tab that the screen opens with. Screens without tabs ignore the number. */
type Tab<P extends ScreenPath> = ScreenArgs<P> extends [] ? number : Exclude<ScreenArgs<P>[0], undefined>;
/**
 * Makes one object type for each screen and joins them into a union, so a path and its tab are
 * checked as a pair. With two independent fields, a tab of the bag could be written next to the
 * path of the compose screen. `Field` names the property that holds the tab: 'index' for tasks,
 * 'menuIndex' for awards. Only the first argument of a screen is covered; a screen that needs more
 * arguments needs a full `Place`.
 */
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
  [TASK_SCRIPT_TYPE.SHOP]: { formPath: FormPath.SHOP_FROM, index: RECHARGE_TAB },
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

/** The screen of each shop. Shops with an empty path have no screen in the client. */
export const ARR_FROM_SHOP_LIST: readonly {
  /**
   * The key by which a shop source is looked up, after its text value has been turned into a
   * number. The search stops at the first match, so a second row for the same shop would never be
   * found. QUICK is answered before this search, because its pop-up also needs the prop.
   */
  shopTypeIndex: SHOP_TYPE_INDEX;
  /**
   * Does not identify a shop by itself: PROP, CARD, EQUIP and MOUTH_CARD all have SHOP_FROM, so
   * the shop's index is needed as well. The '' in the type makes callers rule out the empty path
   * before they can use the value as a `ScreenPath`.
   */
  formPath: ScreenPath | '';
  name: string;
}[] = [
  { shopTypeIndex: SHOP_TYPE_INDEX.PRESTIGE, formPath: FormPath.MAGIC_TOWER_FORM, name: '威望商城' },
  { shopTypeIndex: SHOP_TYPE_INDEX.GUILD, formPath: FormPath.GUILD_FORM, name: '公会商城' },
  { shopTypeIndex: SHOP_TYPE_INDEX.PROP, formPath: FormPath.SHOP_FROM, name: '道具商城' },
  { shopTypeIndex: SHOP_TYPE_INDEX.CARD, formPath: FormPath.SHOP_FROM, name: '防御卡商城' },
  { shopTypeIndex: SHOP_TYPE_INDEX.EQUIP, formPath: FormPath.SHOP_FROM, name: '武器商城' },
  { shopTypeIndex: SHOP_TYPE_INDEX.ACADEMIC, formPath: FormPath.NONE, name: '学分商城' },
  { shopTypeIndex: SHOP_TYPE_INDEX.QUICK, formPath: FormPath.BUY_TIP_FORM, name: '快捷购买' },
  { shopTypeIndex: SHOP_TYPE_INDEX.EXCHANGE, formPath: FormPath.NONE, name: '碎片兑换' },
  { shopTypeIndex: SHOP_TYPE_INDEX.HAPPY_POINT, formPath: FormPath.HAPPY_AWARD_FORM, name: '欢乐积分兑换' },
  { shopTypeIndex: SHOP_TYPE_INDEX.HONOR, formPath: FormPath.SINGLE_MATCH_FORM, name: '荣誉商城' },
  { shopTypeIndex: SHOP_TYPE_INDEX.LOVE, formPath: FormPath.MARRY_FORM, name: '爱情商店' },
  { shopTypeIndex: SHOP_TYPE_INDEX.REFRESH, formPath: FormPath.NONE, name: '刷新商城' },
  { shopTypeIndex: SHOP_TYPE_INDEX.MOUTH_CARD, formPath: FormPath.SHOP_FROM, name: '月卡商店' },
];

/**
 * The intersection applies to each member of the `Link` union, so path and tab are still checked
 * as a pair. This matters because `placeAt`, which later turns a row into a `Place`, accepts any
 * tab. The row for MONTH_CARD, for example, yields SHOP_FROM with MONTH_CARD_TAB.
 */
type AwardLink = Link<'menuIndex'> & { awardType: AWARD_TYPE; name: string };
/** The collection book has a tab for each of its awards. */
const collected = (awardType: AWARD_TYPE, name: string): AwardLink => ({
  awardType,
  formPath: FormPath.COLLECT_FORM,
  name,
  menuIndex: awardType,
});

/** The screen where each type of award can be claimed. */
export const ARR_FROM_AWARD_LIST: readonly AwardLink[] = [
  { awardType: AWARD_TYPE.TOTAL_RECHARGE, formPath: FormPath.VIP_FORM, name: '累计充值奖励', menuIndex: 0 },
  { awardType: AWARD_TYPE.DAILY_ACTIVE, formPath: FormPath.TASK_FORM, name: '日活跃奖励', menuIndex: 0 },
  { awardType: AWARD_TYPE.WEEKLY_ACTIVE, formPath: FormPath.TASK_FORM, name: '周活跃奖励', menuIndex: 0 },
  { awardType: AWARD_TYPE.MONTH_CARD, formPath: FormPath.SHOP_FROM, name: '月卡', menuIndex: MONTH_CARD_TAB },
  { awardType: AWARD_TYPE.PASS_MAGIC, formPath: FormPath.MAGIC_TOWER_FORM, name: '魔塔通关', menuIndex: 0 },
  { awardType: AWARD_TYPE.PASS_CHALLENGE, formPath: FormPath.CHALLENGE_FORM, name: '无尽挑战', menuIndex: 0 },
  { awardType: AWARD_TYPE.PVP_POINT, formPath: FormPath.SINGLE_MATCH_FORM, name: '厨师等级奖励', menuIndex: 0 },
  collected(AWARD_TYPE.TOTAL_COLLECT, '收藏等级奖励'),
  collected(AWARD_TYPE.CARD_COLLECT, '美食收集奖励'),
  collected(AWARD_TYPE.ENEMY_COLLECT, '老鼠收集奖励'),
  collected(AWARD_TYPE.EQUIP_COLLECT, '装备收集奖励'),
  collected(AWARD_TYPE.GEM_COLLECT, '宝石收集奖励'),
  collected(AWARD_TYPE.STORY_COLLECT, '故事收集奖励'),
  collected(AWARD_TYPE.ATTR_COLLECT, '天赋收集奖励'),
  { awardType: AWARD_TYPE.HOT_LOVE_POINT, formPath: FormPath.MARRY_FORM, name: '亲密度奖励', menuIndex: 0 },
];

/**
 * Holds a whole `Place` instead of a path and one tab, because these screens take different
 * numbers of arguments: GUILD_FORM stands alone, while WEEKLY_PASS_RANK_FORM gets a map type and a
 * number.
 */
interface ActivityLink {
  /**
   * Not unique. DAILY_FIRST_RECHARGE_RMB has six rows and EXCHANGE has two, so a row is found only
   * by this id together with `activityIndex`.
   */
  activityId: ID;
  /**
   * Compared with the number after the dash in a source's value: for a value that ends in '-3',
   * the row with 3 is wanted. Here 0 is a real index and not a sign for a missing one. A value
   * without a dash gives NaN, which equals no index, so it matches no row, not even those with 0.
   */
  activityIndex: number;
  name: string;
  /**
   * Where the screen takes the activity's id and index as arguments, they are written a second
   * time here. Nothing ties the two pairs together, and the compiler accepts a mismatch, so a
   * copied row needs its index changed in both places.
   */
  place: Place;
}
/**
 * The type of the `place` parameter makes the compiler check each array literal in the table as a
 * tuple, the arguments against their screen. Without it, a literal such as [FormPath.GUILD_FORM]
 * would be inferred as an ordinary array.
 */
const link = (activityId: ID, activityIndex: number, name: string, place: Place): ActivityLink => ({
  activityId,
  activityIndex,
  name,
  place,
});

/**
 * Short names for the two ids that rows repeat among the arguments of their screens. This reads
 * the enum as an object at load time, which would not compile for a `const enum`, and it has to
 * come before the table that uses the names.
 */
const { DAILY_FIRST_RECHARGE_RMB, EXCHANGE } = ID;

/** The screens of activities. All others are in the activity hub. */
// biome-ignore format: one activity a line
export const ARR_FROM_ACTIVITY_LIST: readonly ActivityLink[] = [
  link(DAILY_FIRST_RECHARGE_RMB, 1, '每日直购', [FormPath.DAILY_RECHARGE_FROM]),
  link(DAILY_FIRST_RECHARGE_RMB, 3, '每日火山通关直购', [FormPath.DAILY_RECHARGE_GIFT_FORM, DAILY_FIRST_RECHARGE_RMB, 3]),
  link(DAILY_FIRST_RECHARGE_RMB, 4, '每日雪山通关直购', [FormPath.DAILY_RECHARGE_GIFT_FORM, DAILY_FIRST_RECHARGE_RMB, 4]),
  link(DAILY_FIRST_RECHARGE_RMB, 5, '沙漠每日直购', [FormPath.DAILY_RECHARGE_GIFT_FORM, DAILY_FIRST_RECHARGE_RMB, 5]),
  link(DAILY_FIRST_RECHARGE_RMB, 6, '天空之城每日直购', [FormPath.DAILY_RECHARGE_GIFT_FORM, DAILY_FIRST_RECHARGE_RMB, 6]),
  link(DAILY_FIRST_RECHARGE_RMB, 7, '浮空岛每日直购', [FormPath.DAILY_RECHARGE_GIFT_FORM, DAILY_FIRST_RECHARGE_RMB, 7]),
  link(EXCHANGE, 46, '浮空岛赛季兑换', [FormPath.ACTIVITY_EXCHANGE_FORM, EXCHANGE, 46]),
  link(EXCHANGE, 45, '火山兑换', [FormPath.ACTIVITY_EXCHANGE_FORM, EXCHANGE, 45]),
  link(ID.GUILD_BUILD, 1, '公会建筑升级奖励', [FormPath.GUILD_FORM]),
  link(ID.GUILD_TOTAL_RECHARGE, 1, '公会累计充值', [FormPath.GUILD_FORM]),
  link(ID.GUILD_ROLE_RECHARGE, 1, '公会个人充值', [FormPath.GUILD_FORM]),
  link(ID.GUILD_SEASON_RANK, 0, '公会赛季排名奖励', [FormPath.GUILD_FORM]),
  link(ID.GUILD_MEMBER_RANK, 0, '公会成员每月贡献奖励', [FormPath.GUILD_FORM]),
  link(ID.GUILD_TEAM_RANK, 0, '公会组队排行', [FormPath.GUILD_FORM]),
  link(ID.GUILD_BOSS_RANK, 0, '公会boss排行', [FormPath.GUILD_FORM]),
  link(ID.GUILD_BOSS_ROLE_RANK, 1, '公会boss个人排行', [FormPath.GUILD_FORM]),
  link(ID.LOVE_RANK, 0, '热恋值排行奖励', [FormPath.MARRY_FORM]),
  link(ID.CHAPTER_RANK, 1, '章节排行奖励', [FormPath.WEEKLY_PASS_RANK_FORM, MAP_TYPE.BASE, 1]),
  link(ID.FOUR_PASS_RANK, 1, '四人本排行奖励', [FormPath.FOUR_MATCH_FORM]),
  link(ID.GODDESS, 0, '女神遗迹', [FormPath.GODDESS_FORM]),
  link(ID.CHALLENGE_RANK, 1, '无尽排行奖励', [FormPath.CHALLENGE_FORM]),
  link(ID.HISTORY_COST_MONEY, 1, '返场元宝购买', [FormPath.HISTORY_ACTIVITY_FORM]),
  link(ID.HISTORY_COST_PROPS, 1, '返场消耗道具', [FormPath.HISTORY_ACTIVITY_FORM]),
  link(ID.HISTORY_COST_COUPON, 1, '返场消费券', [FormPath.HISTORY_ACTIVITY_FORM]),
];
