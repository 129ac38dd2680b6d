import { type ActivityWindow, analysesActivityConfig } from '../config/analysesActivityConfig';
import type { ActivityInfo } from '../config/records/activity';
import { AudioMgr } from '../core/AudioMgr';
import { EventListener } from '../core/EventListener';
import { news } from '../core/news';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { TimeUtil } from '../core/timeUtil';
import { accountServerData } from '../data/accountServerData';
import { activityServerData } from '../data/activityServerData';
import { baseData } from '../data/baseData';
import { battleServerData } from '../data/battleServerData';
import { cardServerData } from '../data/cardServerData';
import { guildServerData } from '../data/guildServerData';
import { roleServerData } from '../data/roleServerData';
import { ACTIVITY_ID, ACTIVITY_AWARD_VERIFY_TYPE as KEY, MATCH_TYPE } from '../define';
import { SERVER_NOTIFY_CLIENT_FROM } from '../define/constant';
import type { GuildData, SetupData } from '../protocols/records';
import type { Errand } from './Errands';
import type { LogicClient } from './LogicClient';
import { succeeded } from './success';

/** What entries ask for that bills and each day's sums answer. */
const ASK_FOR_PAYMENT = [
  ...[KEY.PAY_MONEY, KEY.PAY_RMB, KEY.DAILY_PAY_RMB, KEY.MONTH_CARD_RMB],
  ...[KEY.TOTAL_RECHARGE, KEY.CONTINUOUS_RECHARGE_DAY, KEY.CONSUME_MONEY],
];

/** What the client asks for, one after another, once the server has sent the role's lists. */
const ROLE_STEPS: Errand<LogicClient>[] = [
  loadSettings,
  (client) =>
    client.load('logic/collect/GetCollectDataList', { uin: roleServerData.getCurrentUin() }, (reply) =>
      activityServerData.setCollectData(reply.arrCollectDataList ?? []),
    ),
  (client) =>
    client.load('logic/game/GetRoleTempDataList', {}, ({ distRoleTempDataList = {} }) => {
      roleServerData.distRoleTempDataList = distRoleTempDataList;
    }),
  (client) =>
    client.load('logic/game/GetSelectCardUidList', { matchType: MATCH_TYPE.SINGLE_MATCH }, (reply) =>
      cardServerData.updateMatchSelectCardUidList(reply.arrSelectCardUidList ?? []),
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

/** What a new day, week or month changes though no message need tell it. */
export const EACH_DAY: Errand<LogicClient>[] = [
  remindOfDay,
  loadTimeLimits,
  loadPrivileges,
  loadRecalls,
  loadWarOrders,
  loadTreasures,
  loadSystemPrivileges,
  loadRankAwards,
  loadBills,
  loadGuildMonth,
  // Screens show what there is, and once more when the rest has come.
  async ({ connected, errands }) => {
    if (connected) news.days += 1;
    return connected && !errands.isBehind;
  },
];

/** What a message tells but once, and no message repeats: whoever was without a line may have missed it. */
export const TOLD_ONCE: Errand<LogicClient>[] = [
  loadPrivileges,
  loadFriends,
  loadCardLevels,
  loadWarOrders,
  loadTreasures,
  loadBills,
];

export function loadRoleRest(client: LogicClient): Promise<void> {
  return client.errands.catchUp(...ROLE_STEPS);
}

/** What the town needs besides. Only the results on the maps are waited for. */
export async function loadForTown(client: LogicClient): Promise<void> {
  await client.errands.run(loadMapResults);
  void client.errands.run(loadFriends);
}

/** They may come when the town already stands. */
function loadMapResults(client: LogicClient): Promise<boolean> {
  return client.load('logic/map/GetMapDataByUin', { uin: roleServerData.getCurrentUin() }, ({ distMapDatas = {} }) => {
    battleServerData.setMapData(distMapDatas);
    baseData.updateChapterStarCount();
    EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_MAP_DATA);
  });
}

/** The server looks whether the role's day is over, and sends what is new then. */
async function remindOfDay(client: LogicClient): Promise<boolean> {
  return succeeded(await client.ApiCheckGameDailyData(0, 0));
}

function loadTimeLimits(client: LogicClient): Promise<boolean> {
  return client.load('logic/activity/GetTimeLimitActivityDataByUin', {}, (reply) =>
    activityServerData.setTimeLimitActivityDataList(reply.arrTimeLimitActivityData ?? []),
  );
}

function loadRankAwards(client: LogicClient): Promise<boolean> {
  return client.load('logic/award/GetAllRankAwardDataList', {}, (reply) =>
    roleServerData.setRankAwardDataList(reply.arrRankAwardDataList ?? []),
  );
}

function loadCardLevels(client: LogicClient): Promise<boolean> {
  return client.ApiGetCardLevelDataList();
}

function loadWarOrders(client: LogicClient): Promise<boolean> {
  return client.ApiGetWarOrderOpenDataList();
}

function loadTreasures(client: LogicClient): Promise<boolean> {
  return client.ApiGetTreasureAwardOpenData();
}

function loadPrivileges(client: LogicClient): Promise<boolean> {
  return client.load('logic/role/GetRolePrivilegeDataList', {}, (reply) =>
    roleServerData.setRolePrivilegeDataList(reply.arrRolePrivilegeDataList ?? []),
  );
}

/** The server's list is whole: who is no longer in it is no longer a friend. */
export function loadFriends(client: LogicClient): Promise<boolean> {
  return client.load('logic/friend/GetFriendDataList', { uin: roleServerData.getCurrentUin() }, (reply) => {
    roleServerData.distFriendDatas = {};
    roleServerData.setFriendDataList(reply.arrFriendDataList ?? []);
  });
}

export function loadSystemPrivileges(client: LogicClient): Promise<boolean> {
  return client.load('logic/activity/GetSystemPrivilegeDataList', {}, (reply) =>
    activityServerData.setSystemPrivilegeDataList(reply.arrSystemPrivilegeDataList ?? []),
  );
}

/** Settings are stored as text; one that holds no record counts as none. */
export function settingsOf(text = ''): Partial<SetupData> {
  try {
    const settings: unknown = JSON.parse(text || '{}');
    return typeof settings === 'object' && !Array.isArray(settings) ? (settings ?? {}) : {};
  } catch {
    return {};
  }
}

/** The account's settings, with the volumes that they hold. */
export async function loadSettings(client: LogicClient): Promise<boolean> {
  await client.ApiGetSetupData();
  if (!accountServerData.hasSetupData) return false;
  const { music, sound } = accountServerData.getSetupData();
  Object.assign(AudioMgr.instance(), { musicVolume: music, soundVolume: sound });
  return true;
}

async function loadRecalls(client: LogicClient): Promise<boolean> {
  if (!activityServerData.getGameActivityDataByActivityIndex(ACTIVITY_ID.RECALL_ROLE, 0)) return true;
  const hasOthers = await client.load('logic/recall/GetRecallRoleDataListByUin', {}, (reply) =>
    activityServerData.setRecallRoleDataList(reply.arrRecallRoleDataList ?? []),
  );
  const hasOwn = await client.load('logic/recall/GetRecallRoleDataListById', { accountId: 0 }, (reply) => {
    const own = reply.arrRecallRoleDataList?.find((role) => role.uin === roleServerData.getCurrentUin());
    if (own) activityServerData.setRecallRoleData(own);
  });
  return hasOthers && hasOwn;
}

/** What the guild's members paid during the activity that counts it. A guild that is told before any activity waits. */
export async function loadGuildRecharges(client: LogicClient, { guildId }: GuildData): Promise<boolean> {
  if (!activityServerData.getGameActivityDataList().length) return false;
  const [activity] = activityServerData.getGameActivityDataByActivityId(ACTIVITY_ID.GUILD_TOTAL_RECHARGE);
  if (!activity) return true;
  const info = analysesActivityConfig.getActivityInfoById(activity.uniqueId);
  const { beginTime, endTime } = analysesActivityConfig.getActivityTime(info, systemTimeMgr.systemTime);
  return client.load('logic/guild/GetGuildRechargeDataList', { guildId, beginTime, endTime }, (reply) =>
    guildServerData.updateGuildRechargeDataList(reply.arrGuildRechargeDataList ?? []),
  );
}

/** What each member has given this month. */
async function loadGuildMonth(client: LogicClient): Promise<boolean> {
  const guild = guildServerData.getGuildData();
  if (!guild) return true;
  return client.load('logic/guild/GetGuildMonthRankDataList', { guildId: guild.guildId }, (reply) =>
    guildServerData.updateMonthContributes(reply.arrGuildMemberList ?? []),
  );
}

export async function loadBills(client: LogicClient): Promise<boolean> {
  const window = billWindow();
  const hasBills = await client.load('logic/recharge/GetRechargeRecordListByTime', window, (reply) => {
    activityServerData.setRechargeRecordList(reply.arrRechargeRecordList ?? []);
    activityServerData.setRechargeDataList(reply.arrRechargeDataList ?? []);
    activityServerData.setFirstRechargeRmbData(reply.distFirstRechargeRmbList ?? {});
    activityServerData.setFirstPayRmbData(reply.distFirstPayRmbList ?? {});
  });
  const hasExpenses = await client.load('logic/recharge/GetGameConsumeDataByTime', window, (reply) =>
    activityServerData.setGameConsumeDataList(reply.arrGameConsumeDataList ?? []),
  );
  return hasBills && hasExpenses;
}

/** What the first recharge of each amount brings in a month: this one is never switched on. */
const monthlyDouble = () => analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.MONTH_DOUBLE_RECHARGE, 1);

/** The time in which payments count for an activity; none for one whose entries ask for no payment. */
function countingTime(info: ActivityInfo | null | undefined, switchedOn?: ActivityWindow): ActivityWindow[] {
  const asks = info?.arrActivityAwardInfoList.some(({ verifyAwardValues: values }) =>
    ASK_FOR_PAYMENT.some((key) => values[key]),
  );
  const period = analysesActivityConfig.getActivityTime(info, systemTimeMgr.systemTime);
  const window = period.beginTime ? period : switchedOn;
  return asks && window ? [window] : [];
}

/** From midnight of the first day to the last second in which payments count for anything; today at least. */
export function billWindow(): ActivityWindow {
  const now = systemTimeMgr.systemTime;
  const infoOf = ({ uniqueId }: { uniqueId: number }) => analysesActivityConfig.getActivityInfoById(uniqueId);
  const running = activityServerData.getGameActivityDataList().flatMap((game) => countingTime(infoOf(game), game));
  const opening = accountServerData.getCurrentGroup()
    ? activityServerData
        .getOpenGroupActivityDataList(accountServerData.getOpenGroupDay())
        .flatMap((activity) => countingTime(infoOf(activity), accountServerData.getOpenGroupWindow(activity)))
    : [];
  const windows = [{ beginTime: now, endTime: now }, ...running, ...opening, ...countingTime(monthlyDouble())];
  return {
    beginTime: TimeUtil.systemZeroTime(0, Math.min(...windows.map(({ beginTime }) => beginTime))),
    endTime: Math.max(...windows.map(({ endTime }) => endTime)),
  };
}
