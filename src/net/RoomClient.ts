import { news } from '../core/news';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { accountServerData } from '../data/accountServerData';
import { configServerData } from '../data/configServerData';
import { equipServerData } from '../data/equipServerData';
import { guildServerData } from '../data/guildServerData';
import { roleLevel, roleServerData, vipLevel } from '../data/roleServerData';
import { CLIENT_MESSAGE_FORM_TYPE, FORM_EVENT, ROOM_EVENT, SERVER_TYPE } from '../define/client';
import type { Res } from '../protocols';
import type { Whole } from '../protocols/calls';
import type { RoomRoleData } from '../protocols/records';
import type { Resumed } from './BaseClient';
import type { Reply } from './derivedCalls';
import { netEnvironment } from './environment';
import { type EventsOf, listenTo, type MessageTable } from './messages';
import { DOOR_PATIENCE_MS, patiently } from './patiently';
import type { CallResult } from './rpc/frames';
import type { RpcSocketClient } from './rpc/socketClient';
import { succeeded } from './success';
import { TownConnection } from './TownConnection';

const DEFAULT_CHANNEL = 'Vexa';
/** The pet that follows each player. It has one id when a player enters the town, and another in later updates. */
const PET_ON_ENTRY = 0x20000005;
const PET_IN_UPDATES = 5;
const CROWD_NOTED_AFTER_MS = 500;

/** The client of the room server, which knows which players are in the town, and where. */
export class RoomClient extends TownConnection {
  protected readonly bindRoute = 'room/RoomBind';

  readonly messages = {
    NotifyEntityStateDataList: [null, ROOM_EVENT.NOTIFY_ROOM_STATE_FRAME, 'lastSn', 'arrEntityStateDataList'],
    NotifyEnterRoom: [(m) => this.meet(m.roomRoleData), ROOM_EVENT.NOTIFY_ENTER_ROOM, 'roomRoleData'],
    NotifyRoomRoleData: [
      (m) => roleServerData.updateRoomRoleData(m.roomRoleData),
      ROOM_EVENT.NOTIFY_ROOM_ROLE_DATA,
      'roomRoleData',
    ],
    NotifyLeaveRoom: [({ uin }) => this.isAboutOthers(uin) && this.forget(uin), ROOM_EVENT.NOTIFY_LEAVE_ROOM, 'uin'],
    NotifyLeaveChannel: [
      ({ uin }) => this.isAboutOthers(uin),
      ROOM_EVENT.NOTIFY_LEAVE_CHANNEL,
      'uin',
      'channelId',
      'roomRoleData',
    ],
  } satisfies MessageTable<'room/notify'>;

  /** The player's look as last sent to the server, as text. */
  private toldLook = '';
  /** When open screens hear that somebody has come or gone. */
  private crowdNotedAt = 0;

  constructor() {
    super(SERVER_TYPE.ROOM_SERVER);
  }

  /**
   * Enters the town, sends the player's look to the others there, and learns who they are. Null without a server group or
   * a connection.
   */
  async ApiEnterRoom(): Promise<CallResult<Whole<'room/EnterRoom'>> | null> {
    const entry = (await this.connServer()) ? this.entryRequest() : null;
    if (!entry) return null;
    const channel = roleServerData.getRoleData()?.channel || DEFAULT_CHANNEL;
    this.toldLook = JSON.stringify(ownLook());
    const request = { ...entry, roomRoleData: ownRoomRole(), channel };
    const result = await patiently(this.call('room/EnterRoom', request), DOOR_PATIENCE_MS);
    if (!succeeded(result)) return result;
    keepPresent(result.res.arrRoomRoleUinList);
    return result;
  }

  /** Sends the player's look to the others in the town if it has changed since the last time. */
  async shareLook(): Promise<void> {
    if (JSON.stringify(ownLook()) === this.toldLook) return;
    if (!succeeded(await this.ApiUpdateRoomRoleData())) this.toldLook = '';
  }

  /** Sends the player's current look to the others in the town. Null without a connection. */
  async ApiUpdateRoomRoleData(): Promise<CallResult<Res<'room/UpdateRoomRoleData'>> | null> {
    if (!(await this.connServer())) return null;
    const look = ownLook();
    this.toldLook = JSON.stringify(look);
    return this.call('room/UpdateRoomRoleData', { ...look, petId: PET_IN_UPDATES });
  }

  async ApiSwitchChannel(switchChannelId: number): Reply<'room/SwitchChannel'> {
    const result = await this.call('room/SwitchChannel', { switchChannelId });
    if (!result.isSucc) {
      // Only a new entry tells on which line he is now. A reply that still comes is older than that.
      if (this.connected) void this.enterAgain();
      return { ...result, late: undefined };
    }
    if (!succeeded(result)) return result;
    const own = roleServerData.getRoomRoleData();
    if (own) own.channelId = switchChannelId;
    this.announceLine(result.res);
    return result;
  }

  private async enterAgain(): Promise<boolean> {
    const result = await this.ApiEnterRoom();
    if (!succeeded(result)) return false;
    this.announceLine(result.res);
    return true;
  }

  /** Fetches a player's record, without which he stands nowhere. With `announce`, the town then shows him. */
  async ApiGetRoomRoleDataByUin(uin: number, announce = false): Reply<'room/GetRoomRoleDataByUin'> {
    const result = await patiently(this.call('room/GetRoomRoleDataByUin', { uin }));
    const role = result.isSucc && result.res.roomRoleData;
    if (!role) return result;
    this.meet(role);
    if (announce) this.announce(ROOM_EVENT.NOTIFY_GET_ROOM_ROLE_DATA, role);
    return result;
  }

  /** Spare. */
  ApiLeaveRoom(): Reply<'room/LeaveRoom'> {
    return this.call('room/LeaveRoom', {});
  }

  override async reconnectServerCallBack(): Promise<Resumed> {
    // The logic server may not know the player again yet. So this binds once more, and even a refusal is worth another try.
    void this.bind();
    return (await this.enterAgain()) ? 'done' : 'failed';
  }

  protected override listenMessages(connection: RpcSocketClient): void {
    listenTo(connection, 'room/notify', this.messages);
  }

  /** Announces that the player has left. The town then removes everybody. */
  protected override afterDisconnect(): void {
    this.announce(ROOM_EVENT.NOTIFY_LEAVE_ROOM, roleServerData.getCurrentUin());
    super.afterDisconnect();
  }

  protected override reportFailedReconnect(): void {
    const text = `大厅服务器断开连接,正在重连(${this.reconnectAttempts})`;
    this.announce(FORM_EVENT.CLIENT_MESSAGE_INFO, CLIENT_MESSAGE_FORM_TYPE.ERROR, text);
  }

  private forget(uin: number): void {
    if (roleServerData.getRoomRoleDataByUin(uin)) this.noteCrowd();
    roleServerData.deleteRoomRoleDataByUin(uin);
  }

  private meet(role: RoomRoleData): void {
    if (!roleServerData.getRoomRoleDataByUin(role.uin)) this.noteCrowd();
    roleServerData.updateRoomRoleData(role);
  }

  /**
   * Open screens list who is in the town. In a full one somebody comes or goes all the time, so that they hear of it once
   * in a while.
   */
  private noteCrowd(): void {
    const { clock } = netEnvironment();
    if (clock.now() < this.crowdNotedAt) return;
    this.crowdNotedAt = clock.now() + CROWD_NOTED_AFTER_MS;
    clock.after(CROWD_NOTED_AFTER_MS, () => news.note('room'));
  }

  private isAboutOthers(uin: number): boolean {
    return this.connected && uin !== roleServerData.getCurrentUin();
  }

  /** Tells the town to show the players of this line in place of the earlier ones. */
  private announceLine({ distEntityStateDataList, arrChannelRoleCountList }: Whole<'room/SwitchChannel'>): void {
    this.announce(ROOM_EVENT.NOTIFY_RECONNECT_SERVER_SUCCESS, distEntityStateDataList, arrChannelRoleCountList);
  }
}

/** Forgets the players who are no longer in the town: who left while the connection was lost is in no message. */
function keepPresent(uins: number[]): void {
  const present = new Set(uins);
  for (const { uin } of roleServerData.getRoomRoleDataList())
    if (!present.has(uin)) roleServerData.deleteRoomRoleDataByUin(uin);
  roleServerData.arrRoomRoleUinList = uins;
  // Open screens list who is in the town.
  news.note('room');
}

/** The part of the player's look that may change while the player is in the town. */
export function ownLook() {
  const worn = equipServerData.getRoleWearEquipList(systemTimeMgr.systemTime);
  return {
    uin: roleServerData.getCurrentUin(),
    name: roleServerData.getRoleData()?.roleName ?? '',
    level: roleLevel(),
    vip: vipLevel(),
    equipIds: worn.map((equip) => equip.itemId),
  };
}

/** The player's record for entering the town. */
function ownRoomRole(): RoomRoleData {
  const guild = guildServerData.getGuildData();
  return {
    ...ownLook(),
    positionX: 0,
    positionY: 0,
    direction: 0,
    channelId: configServerData.getSceneChannelId(),
    sirdarId: roleServerData.getRoleData()?.sirdarId ?? 0,
    petId: PET_ON_ENTRY,
    guildId: guild?.guildId ?? 0,
    guildName: guild?.guildName ?? '',
    accountId: accountServerData.getAccountId(),
  };
}

export const roomClient = new RoomClient();

declare module '../core/events' {
  interface Events extends EventsOf<'room/notify', RoomClient['messages']> {}
}
