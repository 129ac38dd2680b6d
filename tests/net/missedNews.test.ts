/** Each message whose data the client keeps is lost once, with the line. After the reconnect the client knows it. */
import { expect, test } from 'vitest';
import { countClaim } from '../../sandbox/logic/activity/claims';
import { markTaken, renewAwards } from '../../sandbox/logic/award';
import { cardLevels } from '../../sandbox/logic/cardLevel';
import { dishesOf } from '../../sandbox/logic/cookery';
import { countToday } from '../../sandbox/logic/daily';
import { contribute, pushBuilding } from '../../sandbox/logic/guild/records';
import { guildOf } from '../../sandbox/logic/guild/state';
import { grantPrivilege } from '../../sandbox/logic/item';
import { countTasks } from '../../sandbox/logic/task';
import { trainByUse } from '../../sandbox/logic/train';
import type { Player } from '../../sandbox/Player';
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { analysesTaskConfig } from '../../src/config/analysesTaskConfig';
import { DAY } from '../../src/core/timeUtil';
import { activityServerData } from '../../src/data/activityServerData';
import { systemPrivileges } from '../../src/data/systemPrivileges';
import { taskServerData } from '../../src/data/taskServerData';
import {
  ACTIVITY_ID,
  AWARD_TYPE,
  DIST_PRIVILEGE_PROP,
  GAME_CODE,
  GUILD_BUILDING_ID,
  MAP_TYPE,
  RECHARGE_TYPE,
  ROLE_BASE_ID,
  TASK_TYPE,
} from '../../src/define';
import { http } from '../../src/net/HttpUtil';
import { logicClient } from '../../src/net/LogicClient';
import type { logicMessages } from '../../src/net/logicMessages';
import { newBattleGameOverData } from '../../src/scene/battle/rules/battleRecord';
import { cached, mistakes } from '../chance/caches';
import { CALM_AFTER } from '../play/faults';
import { openAs, reload } from '../play/openAs';

/**
 * Walks over the entries of logicMessages and drops those whose first element is null. What
 * remains is a union of names, so a message that is added there with data makes CHANGES fail to
 * compile until it gets a row or is listed in one of the two types below.
 */
type Kept = {
  [Name in keyof typeof logicMessages]: (typeof logicMessages)[Name][0] extends null ? never : Name;
}[keyof typeof logicMessages];
/** Whole lists, which the server sends after the login. */
type AtLogin =
  | 'NotifyActivityAwardData'
  | 'NotifyAwardData'
  | 'NotifyAwardStatusList'
  | 'NotifyCardDataList'
  | 'NotifyCookeryDataList'
  | 'NotifyDailyData'
  | 'NotifyEquipDataList'
  | 'NotifyGameActivityDataList'
  | 'NotifyGuildData'
  | 'NotifyOpenGroupActivityDataList'
  | 'NotifyPropDataList'
  | 'NotifyRoleBaseData'
  | 'NotifyRoleSkillData'
  | 'NotifyStarAwardStatusList'
  | 'NotifySystemPrivilegeDataList'
  | 'NotifyTaskAwardList'
  | 'NotifyTaskDataList'
  | 'NotifyTrainSkillList';
/** The stand-in sends none of these, or only what a screen fetches when it opens. */
type Fetched =
  | 'NotifyGameGroupMaintain'
  | 'NotifyLimitTimeActivityData'
  | 'NotifyOpenVerifyCode'
  | 'NotifyUpdateConsumeData'
  | 'NotifyUpdateFusionCardData'
  | 'NotifyUpdateGameActivityData'
  | 'NotifyUpdateGoddessCardData'
  | 'NotifyUpdatePersonalShop';

/**
 * The map whose record is written and pushed for NotifyUpdateMapData.
 */
const FIRST_MAP = 10101;

/** What happens to the player on the server, so that he is sent this message. A new message needs a row too. */
const CHANGES: Record<Exclude<Kept, AtLogin | Fetched>, (player: Player) => unknown> = {
  // The role itself is changed before it is pushed. A push alone would be lost with the line, and
  // the later login would have nothing new to tell. The other rows that push by hand keep to this
  // order too.
  NotifyRoleData(player) {
    player.role.phoneNumber = '13800000000';
    player.push('logic/notify/NotifyRoleData', { roleData: player.role });
  },
  NotifyRolePrivilegeData: (player) =>
    grantPrivilege(player, { ...Object.values(DIST_PRIVILEGE_PROP)[0]!, privilegeTime: DAY }),
  NotifyUpdateActivityAwardData(player) {
    // The first entry of the daily online activity is enough, since any claim that is counted
    // causes the message.
    const [activity] = analysesActivityConfig.getActivityInfoByActivityId(ACTIVITY_ID.DAILY_ONLINE);
    const [entry] = activity!.arrActivityAwardInfoList;
    countClaim(player, entry!);
  },
  NotifyUpdateAwardData(player) {
    player.slots.cardGridCount += 5;
    player.push('logic/notify/NotifyUpdateAwardData', { awardData: player.slots });
  },
  NotifyUpdateAwardStatus(player) {
    // The mark has to be set before the awards are renewed, because the renewal is what tells the
    // client.
    markTaken(player, AWARD_TYPE.TOTAL_RECHARGE, 1);
    renewAwards(player, AWARD_TYPE.TOTAL_RECHARGE);
  },
  NotifyUpdateBaseValue: (player) => player.changeValues({ [ROLE_BASE_ID.COIN]: 5 }),
  NotifyUpdateCardDataList: (player) => player.updateCards([], [[...player.cards.keys()][0]!]),
  NotifyUpdateCardLevelData(player) {
    const cardId = Number(Object.keys(cardLevels(player))[0]);
    // The increment changes the server's own record and yields the new level at once, so the
    // pushed value and the one a later login loads are the same.
    const level = ++cardLevels(player)[cardId]!;
    const { uin } = player;
    player.push('logic/notify/NotifyUpdateCardLevelData', { uin, cardLevelData: { uin, cardId, level } });
  },
  NotifyUpdateCookeryLevel(player) {
    const cookeryId = Number(Object.keys(dishesOf(player))[0]);
    const distUpdateCookeryLevel = { [cookeryId]: ++dishesOf(player)[cookeryId]! };
    player.push('logic/notify/NotifyUpdateCookeryLevel', { distUpdateCookeryLevel });
  },
  NotifyUpdateDailyData: (player) => countToday(player, 'pvpCount'),
  NotifyUpdateEquipDataList: (player) => player.updateEquips([], [[...player.equips.keys()][0]!]),
  NotifyUpdateGuildBuilding(player) {
    const guild = guildOf(player)!;
    // A material that has never been given counts as 0: nothing becomes 7, and 5 becomes 12.
    guild.materials[GUILD_BUILDING_ID.TASK] = 7 + (guild.materials[GUILD_BUILDING_ID.TASK] ?? 0);
    pushBuilding(player.world, guild, GUILD_BUILDING_ID.TASK);
  },
  // The same contribution serves this row and the next. Each row loses a different one of the
  // messages that it causes.
  NotifyUpdateGuildData: (player) => contribute(player, 10),
  NotifyUpdateGuildMember: (player) => contribute(player, 10),
  NotifyUpdateMapData(player) {
    const mapData = { mapId: FIRST_MAP, mapStar: 1, passTime: 1 };
    player.maps.set(FIRST_MAP, mapData);
    player.push('logic/notify/NotifyUpdateMapData', { mapData });
  },
  NotifyUpdatePropDataList(player) {
    // Needs a player with at least two kinds of props, for the first gains 3 and the second loses
    // its whole count. This covers both a changed stack and one that is used up.
    const [[gained], [lost, count]] = [...player.props] as [[number, number], [number, number]];
    player.changeProps(new Map([[gained, 3]]).set(lost, -count));
  },
  // This row and some others go through a call of the client, because there the message follows
  // from a request and not from a change on the server alone.
  NotifyUpdateRechargeRecord: () => http.requestRecharge(6, RECHARGE_TYPE.RMB, ACTIVITY_ID.RECHARGE_RMB, 1),
  NotifyUpdateRoleSkillData: (player) => countTasks(player, 'IsUpgradeCount', {}),
  NotifyUpdateStarAwardStatus: () => logicClient.ApiRequestGetStarAward(MAP_TYPE.BASE, 1, 1),
  NotifyUpdateTaskAwardData() {
    const ids = Object.keys(taskServerData.distTaskDatas).map(Number);
    // Only tasks of the type ACTIVE are asked for. An id without a table entry gives undefined and
    // is left out.
    const isDaily = (taskId: number) => analysesTaskConfig.getTaskInfoById(taskId)?.taskType === TASK_TYPE.ACTIVE;
    return logicClient.ApiRequestGetTaskAwardList(ids.filter(isDaily));
  },
  NotifyUpdateTaskDataList: (player) => countTasks(player, 'IsUpgradeCount', {}),
  NotifyUpdateTrainSkill(player) {
    // A battle record that is empty but for one card, used 3 times, is enough to train it.
    const [card] = player.cards.values();
    trainByUse(player, {
      ...newBattleGameOverData(),
      distUseCardInfos: { 1: { cardId: card!.cardId, useCount: 3, costValue: 0, star: 0 } },
    });
  },
  NotifyUpdateTreasureAwardData: () => logicClient.ApiOpenTreasureAward(2, 1),
  NotifyUpdateWarOrderAwardData: (player) => player.changeValues({ [ROLE_BASE_ID.EXP]: 300 }),
};

// Three states are compared: before the change, after the reconnect, and after a fresh login,
// which serves as the truth. The client passes when its state after the reconnect does not differ
// from the fresh one.
test.each(Object.entries(CHANGES))('%s is lost with the line', async (name, change) => {
  const me = await openAs('demo');
  me.player.world.options.isSilent = true;
  // The town asks for the bills when it opens.
  await me.finish(logicClient.getRechargeRecordListByTime());
  // Taken after the bills have arrived; otherwise their arrival would look like a change caused by
  // the row.
  const before = cached();
  let isLost = false;
  // The message is dropped and the line cut in the same step, so the client can learn of the
  // change only through its reconnect.
  me.line.tamper('down', `logic/notify/${name as keyof typeof CHANGES}`, () => {
    isLost = true;
    me.line.cut();
    return null;
  });
  await change(me.player);
  // Some changes are told after the player's next call.
  void logicClient.ApiGetCardLevelDataList();
  // Without this wait, a row that never causes its message would go on without having lost
  // anything.
  await me.until(() => isLost);
  await me.wait(CALM_AFTER);
  // Has to be read before the reload, which fills the same stores anew.
  const known = cached();
  const again = await reload(me, 'demo');
  await again.finish(logicClient.getRechargeRecordListByTime());
  // Guards the check that follows: if a fresh login showed nothing new, that one would pass
  // without proving anything.
  expect(mistakes(before, cached()), 'what has changed, as a new login tells it').not.toEqual([]);
  expect(mistakes(known, cached()), 'what the client still does not know after the reconnect').toEqual([]);
});

// Here no message is lost. The server's lists simply differ after the reconnect, and the client
// can only find out by asking for them again.
test('what only a list tells is asked for again: counts of activities, and privileges for everybody', async () => {
  const me = await openAs('demo');
  const counted = { activityId: 68, activityIndex: 1, awardIndex: 0, activityValue: 3 };
  const [earlier] = systemPrivileges.list;
  // A copy of the first privilege with another value, so that the list differs from the one known
  // since the login.
  const begun = { ...earlier!, privilegeValue: 0.5 };
  // No time passes between the cut and the two prepared replies, so both are in place before the
  // client is back to ask.
  me.line.cut();
  me.line.reply('logic/activity/GetTimeLimitActivityDataByUin', {
    code: GAME_CODE.SUCCESS,
    arrTimeLimitActivityData: [counted],
  });
  me.line.reply('logic/activity/GetSystemPrivilegeDataList', {
    code: GAME_CODE.SUCCESS,
    arrSystemPrivilegeDataList: [begun],
  });
  await me.wait(CALM_AFTER);
  expect(activityServerData.arrTimeLimitActivityData).toEqual([counted]);
  // The whole list is compared: the privileges known before must be replaced, not added to.
  expect(systemPrivileges.list).toEqual([begun]);
});
