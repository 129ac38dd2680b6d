/**
 * Every feature button of the town, in the order in which they stand. The prefab and the screen both read this table.
 */
import type { Place } from '../../core/formMgr';
import { accountServerData } from '../../data/accountServerData';
import { activityServerData as activities } from '../../data/activityServerData';
import { guideData } from '../../data/guide';
import { roleLevel, roleServerData } from '../../data/roleServerData';
import { hasLoginAward, isFusionSeason, isRunning } from '../../data/runningActivities';
import { ACTIVITY_ID, AWARD_TYPE, ROLE_BASE_ID } from '../../define';
import { ACTIVITY_INDEX, COMPOSE_TYPE, FormPath, GODDESS_TAB, ROLE_TAB, TREASURE_TYPE } from '../../define/client';
import { host } from '../../hosts';
import * as rule from './buttonRules';

/** Groups whose buttons only show after a tap on the button that unfolds them. */
export type FoldOut = 'daily' | 'modes';
export type ButtonGroup = 'bottom' | 'left' | 'top' | FoldOut;

export interface TownButton {
  group: ButtonGroup;
  text: string;
  /** The screen that the button opens, with its arguments. */
  place: Place | null;
  /** Path of the screen. It is also the key of the feature in the unlock table and among the red dots. */
  path: string;
  /** Name of the button's picture. Default: the picture in the unlock table. */
  icon?: string;
  /** Shows the red dots of the screen: 'own' on this button, 'urgent' also on the one that unfolds this group. */
  dot?: 'own' | 'urgent';
  /** Whether the button is shown. Default: the unlock table decides. */
  isShown?(): boolean;
  /** Called at a tap, in place of opening the screen. */
  tap?(): unknown;
}

const ISLANDS_LEVEL = 10;

export const button = (
  group: ButtonGroup,
  text: string,
  place: Place | null,
  more: Partial<TownButton> = {},
): TownButton => ({ group, text, place, path: place?.[0] ?? FormPath.NONE, ...more });

const hasLevel = () => roleLevel() >= 1;
const hasIslands = () => roleLevel() >= ISLANDS_LEVEL && isFusionSeason();
const isNewGroup = () => activities.getOpenGroupActivityDataList(accountServerData.getOpenGroupDay()).length > 0;
const hasExchange = () => activities.getGameActivityDataByActivityId(ACTIVITY_ID.GROUP_PROP_EXCHANGE).length > 0;
const hasWarOrder = () =>
  activities.getWarOrderAwardDataList().length + activities.getWarOrderOpenDataList().length > 0;
const hasDraw = (type: TREASURE_TYPE) => activities.getTreasureAwardOpenData(type) !== undefined;
const hasStrategyDraw = () => rule.IS_STRATEGY_HALL && hasDraw(TREASURE_TYPE.STRATEGY);
const hasStrategyVote = () => rule.IS_STRATEGY_HALL && isRunning(ACTIVITY_ID.DAILY, ACTIVITY_INDEX.DAILY.PASS);
const hasSideBarAward = () =>
  !!host.hasSideBarAward && !roleServerData.getRoleBaseValueById(ROLE_BASE_ID.DOU_YIN_AWARD);
const hasUserCenter = () => host.showUserCenter !== undefined;

// biome-ignore format: one button a line
export const TOWN_BUTTONS = {
  guildNode: button('bottom', '公会', [FormPath.GUILD_FORM], { dot: 'own' }),
  rankNode: button('bottom', '排行榜', [FormPath.RANK_FORM]),
  collectNode: button('bottom', '收集册', [FormPath.COLLECT_FORM, AWARD_TYPE.TOTAL_COLLECT], { dot: 'own' }),
  achieveNode: button('bottom', '成就', [FormPath.ACHIEVE_FORM], { dot: 'own' }),
  cookeryNode: button('bottom', '食神谱', [FormPath.COOKERY_FROM], { dot: 'own', icon: 'bottom/cookery' }),
  trainNode: button('bottom', '训练', [FormPath.TRAIN_SKILL_FORM], { dot: 'own' }),
  shopNode: button('bottom', '商城', [FormPath.SHOP_FROM], { dot: 'own' }),
  composeNode: button('bottom', '合成屋', [FormPath.COMPOSE_FORM, COMPOSE_TYPE.CARD_LEVEL]),
  taskNode: button('bottom', '任务', [FormPath.TASK_FORM], { dot: 'own' }),
  bagNode: button('bottom', '背包', [FormPath.BAG_FORM], { dot: 'own', icon: 'bottom/bag', isShown: hasLevel }),
  roleNode: button('bottom', '角色', [FormPath.ROLE_FORM, ROLE_TAB.WEAR], { icon: 'bottom/role', isShown: hasLevel }),

  bindPhoneButton: button('left', '绑定手机', [FormPath.BIND_PHONE_FROM]),
  friendBtn: button('left', '好友', [FormPath.FRIEND_FORM]),
  mailBtn: button('left', '邮件', [FormPath.MAIL_FORM]),
  setUpBtn: button('left', '设置', [FormPath.SET_UP_FORM], { icon: 'left/setup' }),

  accountCenterNode: button('top', '用户中心', null, { icon: 'top/account', isShown: hasUserCenter, tap: () => host.showUserCenter?.() }),
  douYinAwardNode: button('top', '入口有奖', [FormPath.DOU_YIN_AWARD_FORM], { dot: 'own', icon: 'top/side_bar', isShown: hasSideBarAward }),
  activityPassNode: button('top', '浮空岛', [FormPath.FUSION_FORM], { dot: 'own', icon: 'top/fusion', isShown: hasIslands }),
  groupExchangeNode: button('top', '全服兑换', [FormPath.GROUP_EXCHANGE_FORM], { icon: 'top/exchange', isShown: hasExchange }),
  openGroupRankNode: button('top', '开服排行', [FormPath.OPEN_GROUP_RANK_FORM], { dot: 'own', icon: 'top/opening_rank', isShown: isNewGroup }),
  openGroupNode: button('top', '开服活动', [FormPath.OPEN_GROUP_FORM], { dot: 'own', icon: 'top/opening', isShown: isNewGroup }),
  historyActivityNode: button('top', '返场活动', [FormPath.HISTORY_ACTIVITY_FORM]),
  vipNode: button('top', 'vip成长', [FormPath.VIP_FORM], { dot: 'own' }),
  dailyRechargeNode: button('top', '萌新福利', [FormPath.DAILY_RECHARGE_FROM], { dot: 'own' }),
  firstRechargeNode: button('top', '首充', [FormPath.FIRST_RECHARGE_FROM], { dot: 'own', isShown: rule.hasFirstRecharge, tap: rule.openFirstRecharge }),
  activityNode: button('top', '活动', [FormPath.ACTIVITY_FORM], { dot: 'own', icon: 'top/activity' }),

  strategyVoteNode: button('daily', '攻略投票', [FormPath.STRATEGY_VOTE_FORM], { icon: 'icon/vote', isShown: hasStrategyVote }),
  strategyNode: button('daily', '策略寻宝', [FormPath.TREASURE_FORM, TREASURE_TYPE.STRATEGY], { icon: 'icon/strategy', isShown: hasStrategyDraw }),
  treasureAwardNode: button('daily', '寻宝', [FormPath.TREASURE_FORM, TREASURE_TYPE.PLAIN], { icon: 'icon/treasure', isShown: () => hasDraw(TREASURE_TYPE.PLAIN) }),
  recallNode: button('daily', '老友召回', [FormPath.RECALL_FORM], { icon: 'icon/recall', isShown: rule.hasRecall, tap: rule.openRecall }),
  warOrderNode: button('daily', '战令', [FormPath.WAR_ORDER_FORM], { dot: 'urgent', icon: 'icon/war_order', isShown: hasWarOrder }),
  happyAwardNode: button('daily', '欢乐转盘', [FormPath.HAPPY_AWARD_FORM], { isShown: rule.hasHappyWheel, tap: rule.openHappyWheel }),
  wishAwardNode: button('daily', '许愿池', [FormPath.WISH_AWARD_FORM], { dot: 'own' }),
  rankAwardNode: button('daily', '排行奖励', [FormPath.RANK_AWARD_DATA_FORM], { dot: 'urgent', icon: 'icon/rank_award' }),
  privilegeNode: button('daily', '每日特权', [FormPath.PRIVILEGE_FORM], { dot: 'urgent', icon: 'icon/privilege' }),
  loginAwardNode: button('daily', '登录奖励', [FormPath.LOGIN_AWARD_FORM], { dot: 'urgent', icon: 'icon/login', isShown: hasLoginAward, tap: rule.openLoginAward }),

  seaGodNode: button('modes', '海神魔镜', [FormPath.SEA_GOD_FORM]),
  simpleMatchNode: button('modes', '竞技比赛', [FormPath.SINGLE_MATCH_FORM]),
  fourMatchNode: button('modes', '四人团本', [FormPath.FOUR_MATCH_FORM]),
  goddessNode: button('modes', '女神遗迹', [FormPath.GODDESS_FORM, GODDESS_TAB.RUINS], { dot: 'urgent' }),
  challengeNode: button('modes', '无尽挑战', [FormPath.CHALLENGE_FORM]),
  eliteNode: button('modes', '精英挑战', [FormPath.ELITE_FORM]),
  trailPassNode: button('modes', '食神遗迹', [FormPath.TRIAL_FORM], { icon: 'icon/trial' }),
};

export const townIcon = (name: string) => `texture/form/town/scene/${name}`;

/** The path of the button's picture. Without one the button shows only its text, and the town still loads. */
export function iconOf(name: string, { icon, path }: TownButton): string {
  const found = icon ? townIcon(icon) : guideData.getCheckFormOpenDataByPath(path)?.icon;
  if (!found)
    console.error(`${name} in townButtons.ts needs an "icon", or a row for its screen in src/data/guide/unlocks.ts.`);
  return found ?? '';
}
