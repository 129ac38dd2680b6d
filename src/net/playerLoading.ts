import { type ActivityWindow, analysesActivityConfig } from '../config/analysesActivityConfig';
import type { ActivityInfo } from '../config/records/activity';
import { AudioMgr } from '../core/AudioMgr';
import { EventListener } from '../core/EventListener';
import { news } from '../core/news';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { DAY, TimeUtil } from '../core/timeUtil';
import { accountServerData } from '../data/accountServerData';
import { periodOf } from '../data/activityEntries';
import { activityServerData } from '../data/activityServerData';
import { baseData } from '../data/baseData';
import { battleServerData } from '../data/battleServerData';
import { cardServerData } from '../data/cardServerData';
import { gameServerData } from '../data/gameServerData';
import { guildServerData } from '../data/guildServerData';
import { propServerData } from '../data/propServerData';
import { roleServerData, roleValue } from '../data/roleServerData';
import { ACTIVITY_ID, DIST_MONTH_CARD_LEVEL, ACTIVITY_AWARD_VERIFY_TYPE as KEY, MATCH_TYPE } from '../define';
import { SERVER_NOTIFY_CLIENT_FROM } from '../define/client';
import type { SetupData } from '../protocols/records';
import type { Errand } from './Errands';
import type { LogicClient } from './LogicClient';
import { succeeded } from './success';

/** Conditions of award steps that depend on payments: the client needs bills to check them. */
const ASK_FOR_PAYMENT = [
  ...[KEY.PAY_MONEY, KEY.PAY_RMB, KEY.DAILY_PAY_RMB, KEY.MONTH_CARD_RMB],
  ...[KEY.TOTAL_RECHARGE, KEY.CONTINUOUS_RECHARGE_DAY, KEY.CONSUME_MONEY],
];

/** Requests after a login, in this order, once the server has sent the role's lists. */
const ROLE_STEPS: Errand[] = [
  loadSettings,
  (client) =>
    client.load('logic/collect/GetCollectDataList', { uin: roleServerData.getCurrentUin() }, (reply) =>
      activityServerData.setCollectData(reply.arrCollectDataList),
    ),
  loadTempData,
  (client) =>
    client.load('logic/game/GetSelectCardUidList', { matchType: MATCH_TYPE.SINGLE_MATCH }, (reply) =>
      cardServerData.updateMatchSelectCardUidList(reply.arrSelectCardUidList),
    ),
  loadTimeLimits,
  loadPrivileges,
  loadRecalls,
  loadCardLevels,
  loadWarOrders,
  loadTreasures,
  remindOfDay,
  loadSystemPrivileges,
  loadRankAwards,
];

/** Fetches all lists of the role again, with its guild. */
const loadRole: Errand = (client) => client.reloadRole();

/** Requests at the start of each day, for data that change with the day, week or month without a message. */
export const EACH_DAY: Errand[] = [
  remindOfDay,
  loadRole,
  loadTimeLimits,
  loadPrivileges,
  loadRecalls,
  loadWarOrders,
  loadTreasures,
  loadSystemPrivileges,
  loadRankAwards,
  loadBills,
  // A change of `news.days` makes screens show the new day. While other requests fail, this one counts as failed too,
  // so that it is repeated after them.
  async ({ connected, errands }) => {
    if (connected) news.days += 1;
    return connected && !errands.isBehind;
  },
];

/** Requests after a reconnect, for data whose changes the server announces only once. */
export const TOLD_ONCE: Errand[] = [
  loadRole,
  loadMapResults,
  loadTimeLimits,
  loadPrivileges,
  loadSystemPrivileges,
  loadFriends,
  loadCardLevels,
  loadWarOrders,
  loadTreasures,
  loadBills,
  loadRankAwards,
  loadRecalls,
  // The market's window fetches the shop. Who hasn't opened it yet misses nothing.
  async (client) => !gameServerData.getPersonalShopData() || loadOwnShop(client),
  // Their screens fetch the cards of these modes. Who hasn't opened them yet misses nothing.
  async (client) => !cardServerData.arrGoddessCardDataList.length || loadGoddessCards(client),
  async (client) => !cardServerData.arrFusionCardDataList.length || loadFusionCards(client),
];

export function loadRoleRest(client: LogicClient): Promise<void> {
  return client.errands.catchUp(...ROLE_STEPS);
}

/** Requests that the town needs. Resolves when the player's map results have been requested; friends may come later. */
export async function loadForTown(client: LogicClient): Promise<void> {
  await client.errands.run(loadMapResults);
  void client.errands.run(loadFriends);
}

/** Map results may arrive after the town is shown, so an event is sent for them. */
function loadMapResults(client: LogicClient): Promise<boolean> {
  return client.load('logic/map/GetMapDataByUin', { uin: roleServerData.getCurrentUin() }, ({ distMapDatas }) => {
    battleServerData.setMapData(distMapDatas);
    baseData.updateChapterStarCount();
    EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_MAP_DATA);
  });
}

/** Makes the server check whether a new day has begun for the role. */
async function remindOfDay(client: LogicClient): Promise<boolean> {
  return succeeded(await client.ApiCheckGameDailyData(0, 0));
}

function loadTimeLimits(client: LogicClient): Promise<boolean> {
  return client.load('logic/activity/GetTimeLimitActivityDataByUin', {}, (reply) =>
    activityServerData.setTimeLimitActivityDataList(reply.arrTimeLimitActivityData),
  );
}

export function loadRankAwards(client: LogicClient): Promise<boolean> {
  return client.load('logic/award/GetAllRankAwardDataList', {}, (reply) =>
    roleServerData.setRankAwardDataList(reply.arrRankAwardDataList),
  );
}

function loadCardLevels(client: LogicClient): Promise<boolean> {
  return client.ApiGetCardLevelDataList();
}

/** Loads the player's team for the ruins, with the offer from which he picks it. */
export function loadGoddessCards(client: LogicClient): Promise<boolean> {
  return client.load('logic/goddess/GetGoddessCardDataList', {}, ({ arrGoddessCardDataList }) =>
    cardServerData.setGoddessCardDataList(arrGoddessCardDataList),
  );
}

/** Loads the season's own cards for the islands. */
export function loadFusionCards(client: LogicClient): Promise<boolean> {
  return client.load('logic/fusion/GetFusionCardDataList', {}, ({ arrFusionCardDataList }) =>
    cardServerData.setFusionCardDataList(arrFusionCardDataList),
  );
}

function loadWarOrders(client: LogicClient): Promise<boolean> {
  return client.ApiGetWarOrderOpenDataList();
}

function loadTreasures(client: LogicClient): Promise<boolean> {
  return client.ApiGetTreasureAwardOpenData();
}

function loadPrivileges(client: LogicClient): Promise<boolean> {
  return client.load('logic/role/GetRolePrivilegeDataList', {}, (reply) =>
    roleServerData.setRolePrivilegeDataList(reply.arrRolePrivilegeDataList),
  );
}

/**
 * Replaces all friends, since the server's list is complete. Whom the player has added or removed while it was on its
 * way stays so.
 */
export function loadFriends(client: LogicClient, uin = roleServerData.getCurrentUin()): Promise<boolean> {
  const before = { ...roleServerData.distFriendDatas };
  return client.load('logic/friend/GetFriendDataList', { uin }, (reply) => {
    const meanwhile = roleServerData.distFriendDatas;
    roleServerData.distFriendDatas = {};
    roleServerData.setFriendDataList(reply.arrFriendDataList);
    for (const one of Object.keys({ ...before, ...meanwhile }).map(Number)) {
      if (meanwhile[one]?.friendType === before[one]?.friendType) continue;
      if (meanwhile[one]) roleServerData.updateFriendData(meanwhile[one]);
      else roleServerData.deleteFriendData(one);
    }
  });
}

/** Loads the player's own shop, which counts what he sells and buys. Calls `missing` if the server has none for him. */
export function loadOwnShop(client: LogicClient, missing = (): unknown => undefined): Promise<boolean> {
  const roleUin = roleServerData.getCurrentUin();
  return client.load('logic/trade/GetPersonalShopByUin', { roleUin }, ({ personalShop }) =>
    personalShop ? gameServerData.setPersonalShopData(personalShop) : missing(),
  );
}

export function loadSystemPrivileges(client: LogicClient): Promise<boolean> {
  return client.load('logic/activity/GetSystemPrivilegeDataList', {}, (reply) =>
    activityServerData.setSystemPrivilegeDataList(reply.arrSystemPrivilegeDataList),
  );
}

/** Reads settings that are stored as JSON. Anything but an object counts as no settings. */
export function settingsOf(text = ''): Partial<SetupData> {
  try {
    const settings: unknown = JSON.parse(text || '{}');
    return typeof settings === 'object' && !Array.isArray(settings) ? (settings ?? {}) : {};
  } catch {
    return {};
  }
}

/** Loads the account's settings and applies the volumes. */
export async function loadSettings(client: LogicClient): Promise<boolean> {
  await client.ApiGetSetupData();
  if (!accountServerData.hasSetupData) return false;
  const { music, sound } = accountServerData.getSetupData();
  Object.assign(AudioMgr.instance(), { musicVolume: music, soundVolume: sound });
  return true;
}

/** Saves the account's settings, but never over those that have not arrived. */
export async function saveSettings(client: LogicClient, setup = accountServerData.getSetupData()): Promise<boolean> {
  if (!accountServerData.hasSetupData) return true;
  const accountId = accountServerData.getAccountId();
  const request = { accountId, setupData: JSON.stringify(setup) };
  return succeeded(await client.call('logic/game/SaveSetupData', request));
}

/** Loads the texts that the server keeps for the role, once for each login: later the client knows them best. */
export async function loadTempData(client: LogicClient): Promise<boolean> {
  if (roleServerData.hasTempData) return true;
  return client.load('logic/game/GetRoleTempDataList', {}, ({ distRoleTempDataList }) =>
    roleServerData.setTempData(distRoleTempDataList),
  );
}

/** Loads the players who have come back at the player's invitation. */
export function loadInvitees(client: LogicClient): Promise<boolean> {
  return client.load('logic/recall/GetRecallRoleDataListByUin', {}, (reply) =>
    activityServerData.setRecallRoleDataList(reply.arrRecallRoleDataList),
  );
}

async function loadRecalls(client: LogicClient): Promise<boolean> {
  if (!activityServerData.getGameActivityDataByActivityIndex(ACTIVITY_ID.RECALL_ROLE, 0)) return true;
  const hasInvitees = await loadInvitees(client);
  const hasOwn = await client.load('logic/recall/GetRecallRoleDataListById', { accountId: 0 }, (reply) => {
    const own = reply.arrRecallRoleDataList?.find((role) => role.uin === roleServerData.getCurrentUin());
    if (own) activityServerData.setRecallRoleData(own);
  });
  return hasInvitees && hasOwn;
}

/**
 * Loads what the members of the player's guild have paid during the activity that counts it. Returns false, to be called
 * again later, if the activities have not arrived yet.
 */
export async function loadGuildRecharges(client: LogicClient): Promise<boolean> {
  const guild = guildServerData.getGuildData();
  if (!guild) return true;
  if (!activityServerData.getGameActivityDataList().length) return false;
  const [activity] = activityServerData.getGameActivityDataByActivityId(ACTIVITY_ID.GUILD_TOTAL_RECHARGE);
  if (!activity) return true;
  const info = analysesActivityConfig.getActivityInfoById(activity.uniqueId);
  const { beginTime, endTime } = periodOf(info);
  return client.load('logic/guild/GetGuildRechargeDataList', { guildId: guild.guildId, beginTime, endTime }, (reply) =>
    guildServerData.updateGuildRechargeDataList(reply.arrGuildRechargeDataList),
  );
}

export async function loadBills(client: LogicClient): Promise<boolean> {
  const window = billWindow();
  const hasBills = await client.load('logic/recharge/GetRechargeRecordListByTime', window, (reply) => {
    activityServerData.setRechargeRecordList(reply.arrRechargeRecordList);
    activityServerData.setRechargeDataList(reply.arrRechargeDataList);
    activityServerData.setFirstRechargeRmbData(reply.distFirstRechargeRmbList);
    activityServerData.setFirstPayRmbData(reply.distFirstPayRmbList);
    EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_RECHARGE_DATA, null, null);
  });
  const hasExpenses = await client.load('logic/recharge/GetGameConsumeDataByTime', window, (reply) =>
    activityServerData.setGameConsumeDataList(reply.arrGameConsumeDataList),
  );
  return hasBills && hasExpenses;
}

/** The monthly bonus on the first recharge of each amount. The server's list of activities does not contain it. */
const monthlyDouble = () => analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.MONTH_DOUBLE_RECHARGE, 1);

/** The time in which payments count for an activity; empty if none of its awards depend on payments. */
function countingTime(info: ActivityInfo | null | undefined, switchedOn?: ActivityWindow): ActivityWindow[] {
  const entries = info?.arrActivityAwardInfoList ?? [];
  const asks = entries.some(({ verifyAwardValues: values }) => ASK_FOR_PAYMENT.some((key) => values[key]));
  const period = periodOf(info);
  const window = period.beginTime ? period : switchedOn;
  return asks && window ? [window] : [];
}

/** A month card in the bag may be paid and not begun yet. Its bill is as old as the card lasts at most. */
const restingCards = (now: number): ActivityWindow[] =>
  Object.values(DIST_MONTH_CARD_LEVEL)
    .filter(({ propID, baseId }) => propServerData.getPropCountByID(propID) > 0 && roleValue(baseId) < now)
    .map(({ dayCount }) => ({ beginTime: now - dayCount * DAY, endTime: now }));

/**
 * The time for which bills are needed: all days on which payments count for an open activity or for a month card that has
 * not begun, and today.
 */
export function billWindow(): ActivityWindow {
  const now = systemTimeMgr.systemTime;
  const infoOf = ({ uniqueId }: { uniqueId: number }) => analysesActivityConfig.getActivityInfoById(uniqueId);
  const running = activityServerData.getGameActivityDataList().flatMap((game) => countingTime(infoOf(game), game));
  const opening = accountServerData.getCurrentGroup()
    ? activityServerData
        .getOpenGroupActivityDataList(accountServerData.getOpenGroupDay())
        .flatMap((activity) => countingTime(infoOf(activity), accountServerData.getOpenGroupWindow(activity)))
    : [];
  const windows = [
    { beginTime: now, endTime: now },
    ...running,
    ...opening,
    ...countingTime(monthlyDouble()),
    ...restingCards(now),
  ];
  const begin = Math.min(...windows.map(({ beginTime }) => beginTime));
  return {
    // What has always been on begins at 0, which would stand for today.
    beginTime: begin && TimeUtil.systemZeroTime(0, begin),
    endTime: Math.max(...windows.map(({ endTime }) => endTime)),
  };
}
