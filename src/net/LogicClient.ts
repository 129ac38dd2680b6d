import { EventListener } from '../core/EventListener';
import { formMgr } from '../core/formMgr';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { TimeUtil } from '../core/timeUtil';
import { accountServerData } from '../data/accountServerData';
import { activityServerData } from '../data/activityServerData';
import { baseData } from '../data/baseData';
import { cardServerData } from '../data/cardServerData';
import { guildServerData } from '../data/guildServerData';
import { resetPlayerData } from '../data/resetPlayerData';
import { roleServerData } from '../data/roleServerData';
import { systemPrivileges } from '../data/systemPrivileges';
import { FORM_EVENT } from '../define/constant';
import { game } from '../engine';
import type {
  BattleCardInfo,
  CardData,
  ChatMessageData,
  FriendData,
  GuildData,
  SetupData,
  SystemPrivilegeData,
} from '../protocols/records';
import { callField, withCalls } from './derivedCalls';
import { Errands } from './Errands';
import { inTurn } from './environment';
import { LogicConnection } from './LogicConnection';
import { logicMessages } from './logicMessages';
import { listenTo } from './messages';
import {
  EACH_DAY,
  loadBills,
  loadFriends,
  loadGuildRecharges,
  loadRoleRest,
  loadSystemPrivileges,
  settingsOf,
  TOLD_ONCE,
} from './playerLoading';
import type { RpcSocketClient } from './rpc/socketClient';
import type { Resumed } from './ServerClient';
import { succeeded } from './success';
import { teamClient } from './TeamClient';

/** In milliseconds. The server's midnight may come a little after this client's, and what no screen shows has time. */
const AFTER_MIDNIGHT = { first: 5000, lastSeen: 30_000, last: 300_000 };
/** The town alone, or a battle, shows little that a new day changes. */
const hasOpenScreen = () => formMgr.popupNode.children.some(({ active }) => active);

/** The logic server: everything that the player does, and the caches that follow its messages. */
export class LogicClient extends withCalls(LogicConnection, 'logic') {
  /** Ends when the client has asked for all that follows the role's lists. */
  roleLoaded: Promise<void> = Promise.resolve();
  /** Those of the latest login. */
  errands: Errands<LogicClient> = new Errands<LogicClient>(this);

  protected currentUin(): number {
    return roleServerData.getCurrentUin();
  }

  protected override listenMessages(connection: RpcSocketClient): void {
    this.errands.end();
    this.errands = new Errands<LogicClient>(this);
    listenTo(connection, 'logic/notify', logicMessages);
    connection.listen('logic/notify/LoadRoleComplete', () => {
      this.roleLoaded = loadRoleRest(this);
      return this.roleLoaded;
    });
    connection.listen(
      'logic/notify/NotifyGuildData',
      ({ guildData }) => guildData && this.errands.run((client) => loadGuildRecharges(client, guildData)),
    );
    // The town stops its own connections; a team would go on for the next player.
    connection.listen('logic/notify/NotifyKickAccount', () => Promise.all([this.stop(true), teamClient.stop(true)]));
  }

  protected override afterResume(resumed: Resumed): void {
    super.afterResume(resumed);
    if (resumed === 'done') void this.errands.catchUp(...(this.currentUin() ? TOLD_ONCE : []));
  }

  beginDay(): void {
    if (!this.currentUin()) return;
    const { first, lastSeen, last } = AFTER_MIDNIGHT;
    const soon = inTurn(first, lastSeen);
    // Who wakes his device in the morning is alone with that.
    const { systemTime } = systemTimeMgr;
    const sinceMidnight = systemTime - TimeUtil.systemZeroTime(0, systemTime);
    const late = Math.max(soon, inTurn(first, last) - sinceMidnight * 1000);
    this.errands.runLater(soon, late, hasOpenScreen, ...EACH_DAY);
  }

  /** Loads the bills and expenses that the running activities count. */
  getRechargeRecordListByTime(): Promise<void> {
    return this.errands.run(loadBills);
  }

  /** Enters a server group. Without a connection nothing is sent, and the result is null. */
  async ApiEntryLogic(token: string, groupId: number, logicGroupId: number) {
    if (!this.connected) return null;
    Object.assign(this, { token, groupId, logicGroupId });
    const channel = accountServerData.getChannel();
    const result = await this.call('logic/EntryLogic', { token, groupId, logicGroupId, robot: 0, channel });
    if (succeeded(result)) resetPlayerData();
    return result;
  }

  ApiLoadRoleGameData(uin: number, isNewRole: number, deviceId: string, isHistoryRole: number) {
    const request = { uin, isNewRole, deviceId, isHistoryRole, lastLoginIp: '0' };
    return this.call('logic/role/LoadRoleGameData', request);
  }

  ApiGetBattlePlayerData(mapId: number, arrBattleCardInfoList: BattleCardInfo[]) {
    const uin = roleServerData.getCurrentUin();
    return this.call('logic/battle/GetBattlePlayerData', { uin, mapId, arrBattleCardInfoList });
  }

  ApiGetMapWeeklyRankList(mapId: number) {
    return callField(this, 'logic/map/GetMapWeeklyRankList', [this.logicGroupId ?? 0, mapId]);
  }

  ApiGetChapterWeeklyRankList(chapterId: number, mapType: number) {
    return callField(this, 'logic/map/GetChapterWeeklyRankList', [this.logicGroupId ?? 0, chapterId, mapType]);
  }

  ApiGetBeginnerGuideAward(awardIndex: number) {
    const { beginnerGuideProgress } = roleServerData;
    return this.call('logic/award/GetBeginnerGuideAward', { awardIndex, beginnerGuideProgress });
  }

  ApiGetRoleCardDataListByUin(roleUin: number, level = 5) {
    return callField(this, 'logic/card/GetRoleCardDataListByUin', [roleUin, level]);
  }

  ApiGetRecallRoleDataListById() {
    return callField(this, 'logic/recall/GetRecallRoleDataListById', [0]);
  }

  /** The settings that the account has stored, which the account's cache keeps; an empty record without any. */
  async ApiGetSetupData(): Promise<Partial<SetupData>> {
    const accountId = accountServerData.getAccountId();
    let settings: Partial<SetupData> = {};
    await this.load('logic/game/GetSetupData', { accountId }, ({ setupData }) => {
      settings = settingsOf(setupData);
      accountServerData.setSetupData(settings);
    });
    return settings;
  }

  async ApiSaveSetupData(setup: SetupData): Promise<void> {
    if (!accountServerData.hasSetupData) return;
    const accountId = accountServerData.getAccountId();
    await this.call('logic/game/SaveSetupData', { accountId, setupData: JSON.stringify(setup) });
  }

  async ApiRecordChatData(messageData: ChatMessageData) {
    return this.connected ? this.call('logic/game/RecordChatData', { messageData }) : null;
  }

  async ApiSaveBattleRecordCardUniqueIdList(mapId: number, arrBattleSelectCardDataList: CardData[]) {
    return this.ApiSaveBattleSelectCardDataList(mapId, arrBattleSelectCardDataList);
  }

  /** The founder has his guild at once, also when its message comes later. */
  async ApiCreateGuild(guildData: GuildData) {
    const result = await this.call('logic/guild/CreateGuild', { guildData });
    if (result.isSucc && result.res.guildData) guildServerData.updateGuildData(result.res.guildData);
    return result;
  }

  async ApiGetFriendDataList(uin: number): Promise<FriendData[]> {
    const result = await this.call('logic/friend/GetFriendDataList', { uin });
    const friends = (result.isSucc && result.res.arrFriendDataList) || [];
    roleServerData.setFriendDataList(friends);
    return friends;
  }

  /** Whoever is added is in the cache before the screens hear of it. After a lost reply only the server's list tells. */
  async ApiAddFriendData(roleUin: number, friendType: number, logicGroupId: number) {
    const result = await this.call('logic/friend/AddFriendData', { roleUin, friendType, logicGroupId });
    if (result.isSucc && result.res.friendData) roleServerData.updateFriendData(result.res.friendData);
    else void this.errands.run(loadFriends);
    return result;
  }

  async ApiDeleteFriendData(friendUin: number) {
    const result = await this.call('logic/friend/DeleteFriendData', { friendUin });
    if (succeeded(result)) roleServerData.deleteFriendData(friendUin);
    else void this.errands.run(loadFriends);
    return result;
  }

  ApiUpdateRoleTempDataById(id: number, value: string): Promise<boolean> {
    // The player's choice holds whether or not the reply arrives.
    roleServerData.distRoleTempDataList[id] = value;
    return this.load('logic/game/UpdateRoleTempDataById', { id, value }, () => {});
  }

  ApiGetCardLevelDataList(): Promise<boolean> {
    return this.load('logic/card/GetCardLevelDataList', {}, (reply) =>
      cardServerData.setCardLevelDataList(reply.arrCardLevelDataList ?? []),
    );
  }

  ApiGetWarOrderOpenDataList(): Promise<boolean> {
    return this.load('logic/activity/GetWarOrderOpenDataList', {}, (reply) => {
      activityServerData.setWarOrderOpenDataList(reply.arrWarOrderOpenDataList ?? []);
      activityServerData.setWarOrderAwardDataList(reply.arrWarOrderAwardDataList ?? []);
    });
  }

  async ApiGetSystemPrivilegeDataList(): Promise<SystemPrivilegeData[]> {
    return (await loadSystemPrivileges(this)) ? systemPrivileges.list : [];
  }

  ApiGetFullGroupBuyOpenDataList(): Promise<boolean> {
    return this.load('logic/activity/GetFullGroupBuyOpenDataList', {}, (reply) => {
      activityServerData.setFullGroupBuyDataList(reply.arrFullGroupBuyDataList ?? []);
      activityServerData.setFullGroupBuyOpenDataList(reply.arrFullGroupBuyOpenDataList ?? []);
    });
  }

  ApiGetTreasureAwardOpenData(): Promise<boolean> {
    return this.load('logic/activity/GetTreasureAwardOpenData', {}, (reply) => {
      activityServerData.updateTreasureAwardOpenData(reply.arrTreasureAwardOpenDataList ?? []);
      activityServerData.setTreasureAwardDataList(reply.arrTreasureAwardDataList ?? []);
    });
  }
}

export const logicClient = new LogicClient();
EventListener.on(FORM_EVENT.NEW_DAY, logicClient.beginDay, logicClient);
// The device's date may have been set, which is none of the server's business.
game.on('slept', logicClient.askForTime, logicClient);
baseData.services.getRechargeRecordListByTime = () => logicClient.getRechargeRecordListByTime();
