import { EventListener } from '../core/EventListener';
import { formMgr } from '../core/formMgr';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { TimeUtil } from '../core/timeUtil';
import { accountServerData } from '../data/accountServerData';
import { activityServerData } from '../data/activityServerData';
import { cardServerData } from '../data/cardServerData';
import { resetPlayerData } from '../data/resetPlayerData';
import { roleServerData } from '../data/roleServerData';
import { systemPrivileges } from '../data/systemPrivileges';
import { FORM_EVENT, SERVER_NOTIFY_CLIENT_FROM } from '../define/client';
import { game } from '../engine';
import type { ApiRoute, Req } from '../protocols';
import type { Whole } from '../protocols/calls';
import type {
  BattleCardInfo,
  CardData,
  ChatMessageData,
  FriendData,
  SetupData,
  SystemPrivilegeData,
} from '../protocols/records';
import type { Resumed } from './BaseClient';
import { callField, withCalls } from './derivedCalls';
import { type Errand, Errands } from './Errands';
import { netEnvironment, spreadTime } from './environment';
import { LogicConnection } from './LogicConnection';
import { logicMessages } from './logicMessages';
import { Meanwhile, storeChanges } from './Meanwhile';
import { listenTo } from './messages';
import { compareTables } from './newTables';
import { DOOR_PATIENCE_MS, patiently } from './patiently';
import {
  EACH_DAY,
  loadBills,
  loadFriends,
  loadGuildRecharges,
  loadRoleRest,
  loadSystemPrivileges,
  saveSettings,
  settingsOf,
  TOLD_ONCE,
} from './playerLoading';
import { RoleLists } from './RoleLists';
import type { RpcSocketClient } from './rpc/socketClient';
import { refusalAsReply, succeeded } from './success';
import { teamClient } from './TeamClient';

/**
 * When a new day's data are requested, in milliseconds after midnight: between `first` and `lastSeen` if a screen is
 * open, else between `first` and `last`. Never before `first`, since the server's midnight may be a little later.
 */
const AFTER_MIDNIGHT = { first: 5000, lastSeen: 30_000, last: 300_000 };
/** How long the lists of the role may take to come once more, in milliseconds. */
const LISTS_WITHIN_MS = 6000;
/** The town and battles show little that changes with the day. */
const hasOpenScreen = () => formMgr.hasOpenScreen;

/** The client of the logic server, which handles nearly everything that a player does and keeps `src/data/` current. */
export class LogicClient extends withCalls(LogicConnection, 'logic') {
  /** Resolves when everything that is requested after the login has been requested once. Null until the role is loaded. */
  roleLoaded: Promise<void> | null = null;
  /** Requests still to be made for the current login. */
  errands = new Errands(this);
  private readonly meanwhile = new Meanwhile();
  private readonly roleLists = new RoleLists(this.meanwhile);
  /** One for each text that the server keeps for the role, so that many changes on a bad line are sent as one. */
  private readonly textErrands: Record<number, Errand> = {};
  private deviceId = '';

  protected override listenMessages(connection: RpcSocketClient): void {
    this.errands.end();
    this.errands = new Errands(this);
    this.roleLoaded = null;
    // What an earlier player was told must not be stored for the next one.
    this.roleLists.forget();
    listenTo(connection, 'logic/notify', logicMessages);
    this.meanwhile.listen(connection);
    connection.listen('logic/notify/LoadRoleComplete', (message) => {
      if (this.roleLoaded) return this.roleLists.completeAgain();
      this.roleLists.complete();
      this.announce(SERVER_NOTIFY_CLIENT_FROM.LOAD_ROLE_COMPLETE, message);
      this.roleLoaded = loadRoleRest(this);
      return this.roleLoaded;
    });
    connection.listen(
      'logic/notify/NotifyGuildData',
      ({ guildData }) => guildData && this.errands.run(loadGuildRecharges),
    );
    // A payment also counts for the guild, of which no message tells.
    connection.listen('logic/notify/NotifyUpdateRechargeRecord', () => this.errands.run(loadGuildRecharges));
    // The town does not stop the team client. If the team client stayed connected, the next player would be in this
    // player's team.
    connection.listen('logic/notify/NotifyKickAccount', () => Promise.all([this.stop(true), teamClient.stop(true)]));
  }

  protected override afterResume(resumed: Resumed): void {
    super.afterResume(resumed);
    this.roleLists.forget();
    if (resumed === 'done')
      void this.errands.catchUp(...(roleServerData.getCurrentUin() ? [...TOLD_ONCE, compareTables] : []));
  }

  beginDay(): void {
    if (!roleServerData.getCurrentUin()) return;
    const { first, lastSeen, last } = AFTER_MIDNIGHT;
    const soon = spreadTime(first, lastSeen);
    // A device that wakes up long after midnight need not wait, since most other clients have made their requests.
    const { systemTime } = systemTimeMgr;
    const sinceMidnight = systemTime - TimeUtil.systemZeroTime(0, systemTime);
    const late = Math.max(soon, spreadTime(first, last) - sinceMidnight * 1000);
    this.errands.runLater(soon, late, hasOpenScreen, ...EACH_DAY);
  }

  /** Loads the bills and expenses that count for the activities that are open. */
  getRechargeRecordListByTime(): Promise<void> {
    return this.errands.run(loadBills);
  }

  /** Enters a server group. Returns null if there is no connection. */
  async ApiEntryLogic(token: string, groupId: number, logicGroupId: number) {
    if (!this.connected) return null;
    Object.assign(this, { token, groupId, logicGroupId });
    const channel = accountServerData.getChannel();
    const request = { token, groupId, logicGroupId, robot: 0, channel };
    const result = await patiently(this.call('logic/EntryLogic', request), DOOR_PATIENCE_MS);
    if (succeeded(result)) resetPlayerData(result.res.roleData?.uin);
    return result;
  }

  /**
   * Makes a call and passes a successful reply to `keep`, which stores it. Changes of the same data that the server
   * has told meanwhile are stored over it. Resolves to whether the call succeeded.
   */
  async load<R extends ApiRoute>(route: R, request: Req<R>, keep: (reply: Whole<R>) => unknown): Promise<boolean> {
    const told = this.meanwhile.begin();
    const result = await patiently(this.call(route, request));
    this.meanwhile.end(told);
    if (!succeeded(result)) return false;
    keep(result.res);
    storeChanges(told, route);
    return true;
  }

  /** Loads again what the login has brought as messages, since a server sends them only when it is asked. */
  async reloadRole(): Promise<boolean> {
    // A login still waits for these messages. If its last one comes after all, some may be missing.
    if (!this.roleLoaded) return false;
    // The flags are 0: what a server does for a new role, or for one from its archive, was done at the login.
    const reply = refusalAsReply(await this.ApiLoadRoleGameData(roleServerData.getCurrentUin(), 0, this.deviceId, 0));
    // After a lost reply the lists may still come.
    if (reply.isSucc && !succeeded(reply)) this.roleLists.forget();
    return succeeded(reply);
  }

  /** Like `reloadRole`, for a caller who waits for the lists. Resolves to whether they have come. */
  refetchRole(): Promise<boolean> {
    void this.reloadRole();
    const isTooLate = new Promise<boolean>((resolve) => {
      netEnvironment().clock.after(LISTS_WITHIN_MS, () => resolve(false));
    });
    return Promise.race([this.roleLists.arrival(), isTooLate]);
  }

  ApiLoadRoleGameData(uin: number, isNewRole: number, deviceId: string, isHistoryRole: number) {
    this.deviceId = deviceId;
    this.roleLists.expect();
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

  /** Loads the account's saved settings into `accountServerData`. Returns an empty record if there are none. */
  async ApiGetSetupData(): Promise<Partial<SetupData>> {
    const accountId = accountServerData.getAccountId();
    let settings: Partial<SetupData> = {};
    await this.load('logic/game/GetSetupData', { accountId }, ({ setupData }) => {
      settings = settingsOf(setupData);
      accountServerData.setSetupData(settings);
    });
    return settings;
  }

  /** Until the server has saved them, the settings are sent again as they are by then. */
  async ApiSaveSetupData(setup: SetupData): Promise<void> {
    if (!(await saveSettings(this, setup))) void this.errands.run(saveSettings);
  }

  async ApiRecordChatData(messageData: ChatMessageData) {
    return this.connected ? this.call('logic/game/RecordChatData', { messageData }) : null;
  }

  async ApiSaveBattleRecordCardUniqueIdList(mapId: number, arrBattleSelectCardDataList: CardData[]) {
    return this.ApiSaveBattleSelectCardDataList(mapId, arrBattleSelectCardDataList);
  }

  /** Also stores the friends. If the call fails, those whom the client knows stay. */
  async ApiGetFriendDataList(uin: number): Promise<FriendData[]> {
    return (await loadFriends(this, uin)) ? Object.values(roleServerData.distFriendDatas) : [];
  }

  /** Until the server has saved it, the text is sent again as it is by then. */
  ApiUpdateRoleTempDataById(id: number, value: string): Promise<void> {
    // Stored at once: what the player has chosen is valid even if the call fails.
    roleServerData.distRoleTempDataList[id] = value;
    this.textErrands[id] ??= async () => {
      const latest = roleServerData.distRoleTempDataList[id];
      // Another player may have logged in, who has chosen nothing yet.
      if (latest === undefined) return true;
      return succeeded(await this.call('logic/game/UpdateRoleTempDataById', { id, value: latest }));
    };
    return this.errands.run(this.textErrands[id]);
  }

  ApiGetCardLevelDataList(): Promise<boolean> {
    return this.load('logic/card/GetCardLevelDataList', {}, (reply) =>
      cardServerData.setCardLevelDataList(reply.arrCardLevelDataList),
    );
  }

  ApiGetWarOrderOpenDataList(): Promise<boolean> {
    return this.load('logic/activity/GetWarOrderOpenDataList', {}, (reply) => {
      activityServerData.setWarOrderOpenDataList(reply.arrWarOrderOpenDataList);
      activityServerData.setWarOrderAwardDataList(reply.arrWarOrderAwardDataList);
    });
  }

  async ApiGetSystemPrivilegeDataList(): Promise<SystemPrivilegeData[]> {
    return (await loadSystemPrivileges(this)) ? systemPrivileges.list : [];
  }

  ApiGetFullGroupBuyOpenDataList(): Promise<boolean> {
    return this.load('logic/activity/GetFullGroupBuyOpenDataList', {}, (reply) => {
      activityServerData.setFullGroupBuyDataList(reply.arrFullGroupBuyDataList);
      activityServerData.setFullGroupBuyOpenDataList(reply.arrFullGroupBuyOpenDataList);
    });
  }

  ApiGetTreasureAwardOpenData(): Promise<boolean> {
    return this.load('logic/activity/GetTreasureAwardOpenData', {}, (reply) => {
      activityServerData.updateTreasureAwardOpenData(reply.arrTreasureAwardOpenDataList);
      activityServerData.setTreasureAwardDataList(reply.arrTreasureAwardDataList);
    });
  }
}

export const logicClient = new LogicClient();
EventListener.on(FORM_EVENT.NEW_DAY, logicClient.beginDay, logicClient);
// The device's date has jumped. It may have slept, or its date was set by hand, so the server's time is needed again.
game.on('slept', logicClient.askForTime, logicClient);
game.on('online', logicClient.reconnectNow, logicClient);
