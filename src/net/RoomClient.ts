import { news } from '../core/news';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { accountServerData } from '../data/accountServerData';
import { lookForCompanions } from '../data/companions';
import { ConfigServerData, configServerData } from '../data/configServerData';
import { equipServerData } from '../data/equipServerData';
import { guildServerData } from '../data/guildServerData';
import { roleLevel, roleServerData, vipLevel } from '../data/roleServerData';
import { GAME_CODE } from '../define';
import { CLIENT_MESSAGE_FORM_TYPE, FORM_EVENT, ROOM_EVENT, SERVER_TYPE } from '../define/client';
import type { Req, Res } from '../protocols';
import type { RoomRoleData } from '../protocols/records';
import type { Resumed } from './BaseClient';
import type { Reply } from './derivedCalls';
import { netEnvironment } from './environment';
import { type EventsOf, listenTo, type MessageTable } from './messages';
import { DOOR_PATIENCE_MS, patiently } from './patiently';
import type { CallResult } from './rpc/frames';
import type { RpcSocketClient } from './rpc/socketClient';
import { codeOf, isThereAlready, refusalAsReply, succeeded } from './success';
import { TownConnection } from './TownConnection';

const DEFAULT_CHANNEL = 'Vexa';
/** The pet that follows each player. It has one id when a player enters the town, and another in later updates. */
const PET_ON_ENTRY = 0x20000005;
const PET_IN_UPDATES = 5;
const CROWD_NOTED_AFTER_MS = 500;

type TownLine = Pick<Res<'room/EnterRoom'>, 'distEntityStateDataList' | 'arrChannelRoleCountList'>;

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
  /** Players who have left since their records were last asked for. */
  private readonly left = new Set<number>();
  /** Players who may have changed while the connection was lost. */
  private outdated: number[] = [];
  /** When open screens hear that somebody has come or gone. */
  private crowdNotedAt = 0;

  constructor() {
    super(SERVER_TYPE.ROOM_SERVER);
  }

  /**
   * Enters the town, sends the player's look to the others there, and learns who they are. Null without a server group or
   * a connection.
   */
  async ApiEnterRoom(): Promise<CallResult<Res<'room/EnterRoom'>> | null> {
    const entry = (await this.connServer()) ? this.entryRequest() : null;
    if (!entry) return null;
    const channel = roleServerData.getRoleData()?.channel || DEFAULT_CHANNEL;
    this.toldLook = JSON.stringify(ownLook());
    const before = new Set(roleServerData.getRoomRoleDataList());
    const [known, roomRoleData] = [roleServerData.getRoomRoleData(), ownRoomRole()];
    const result = await this.enter({ ...entry, roomRoleData, channel });
    if (isLineGone(result) && chooseFirstLine(roomRoleData)) return this.ApiEnterRoom();
    if (!succeeded(result)) return result;
    const { arrRoomRoleUinList: present, distEntityStateDataList: states } = result.res;
    if (roleServerData.getRoomRoleData() === known) {
      const asked = this.askForOwnRecord(known ?? roomRoleData);
      // Only his record tells then where he stands.
      if (!states?.[roomRoleData.uin]) await asked;
    }
    // An empty list says nothing: the player himself is in the town.
    if (present && present.length > 0) keepPresent(present, before);
    lookForCompanions();
    return result;
  }

  /**
   * After a lost reply, the player may be there already. Then only a new entry tells who else is. He may also be there by a
   * line that is dead: on the new one, a server may not know yet who leaves.
   */
  private async enter(request: Req<'room/EnterRoom'>): Reply<'room/EnterRoom'> {
    const result = await patiently(this.call('room/EnterRoom', request), DOOR_PATIENCE_MS);
    if (!isThereAlready(result)) return result;
    await this.bind();
    await this.ApiLeaveRoom();
    return patiently(this.call('room/EnterRoom', request), DOOR_PATIENCE_MS);
  }

  /**
   * The server may tell only the others who has arrived, and on which line: it need not be the one that the player asked
   * for. Until there is an answer, he is taken to be as expected.
   */
  private async askForOwnRecord(expected: RoomRoleData): Promise<void> {
    roleServerData.updateRoomRoleData(expected);
    const result = await this.call('room/GetRoomRoleDataByUin', { uin: expected.uin });
    const own = succeeded(result) && result.res.roomRoleData;
    if (own && roleServerData.getRoomRoleData() === expected) {
      roleServerData.updateRoomRoleData(own);
      this.announce(ROOM_EVENT.NOTIFY_ROOM_ROLE_DATA, own);
    }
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
    const result = await this.call('room/UpdateRoomRoleData', { ...look, petId: PET_IN_UPDATES });
    const own = roleServerData.getRoomRoleData();
    // The server may tell only the others of the new look.
    if (succeeded(result) && own) this.announce(ROOM_EVENT.NOTIFY_ROOM_ROLE_DATA, { ...own, ...look });
    return result;
  }

  async ApiSwitchChannel(switchChannelId: number): Reply<'room/SwitchChannel'> {
    const change = () => this.call('room/SwitchChannel', { switchChannelId });
    let result = await change();
    if (isUnknownThere(result) && (await this.enterAgain())) result = await change();
    if (!result.isSucc) {
      this.findLine(switchChannelId);
      // A reply that still comes is older than what the new entry tells, and the player may have gone on to another line.
      return { ...result, late: undefined };
    }
    if (succeeded(result)) {
      standOn(switchChannelId);
      this.announceLine(result.res);
    }
    return result;
  }

  /** Without a reply, nobody knows on which line the player is now. His next entry asks for the one that he has chosen. */
  private findLine(chosen: number): void {
    standOn(chosen);
    if (this.connected) void this.enterAgain();
  }

  private async enterAgain(): Promise<boolean> {
    const result = await this.ApiEnterRoom();
    if (succeeded(result)) this.announceLine(result.res);
    return succeeded(result);
  }

  /** Fetches another player's record. With `announce`, the town then shows that player. */
  async ApiGetRoomRoleDataByUin(uin: number, announce = false): Reply<'room/GetRoomRoleDataByUin'> {
    this.left.delete(uin);
    const known = roleServerData.getRoomRoleDataByUin(uin);
    const result = await this.call('room/GetRoomRoleDataByUin', { uin });
    if (!result.isSucc) return result;
    const { code, roomRoleData } = result.res;
    // The message that he has left, or has come, may overtake the reply, which would then be wrong for good.
    if (roomRoleData && !this.left.has(uin)) {
      this.meet(roomRoleData);
      if (announce) this.announce(ROOM_EVENT.NOTIFY_GET_ROOM_ROLE_DATA, roomRoleData);
    } else if (
      code === GAME_CODE.SUCCESS &&
      this.isAboutOthers(uin) &&
      known === roleServerData.getRoomRoleDataByUin(uin)
    ) {
      this.forget(uin);
    }
    return result;
  }

  /**
   * Enters again if the server no longer has the player in the town: the others would not see him, nor he them. It isn't
   * bound before that is known: to some servers a bind is the beginning of a new entry, which takes him out of the town.
   */
  protected override async remind(): Promise<void> {
    // Without a record of his own, he has not entered yet.
    const own = roleServerData.getRoomRoleData();
    if (!own) return;
    const result = refusalAsReply(await this.call('room/GetRoomRoleDataByUin', { uin: own.uin }));
    if (!result.isSucc || result.res.roomRoleData) return;
    await this.bind();
    await this.enterAgain();
  }

  ApiLeaveRoom(): Reply<'room/LeaveRoom'> {
    return this.call('room/LeaveRoom', {});
  }

  override async reconnectServerCallBack(): Promise<Resumed> {
    void this.bind();
    // Even a refusal is worth another try: the logic server may not know the player again yet.
    if (!(await this.enterAgain())) return 'failed';
    this.outdated = roleServerData.getRoomRoleDataList().map(({ uin }) => uin);
    void this.renewLooks();
    return 'done';
  }

  /** One after another, since nothing waits for them. */
  private async renewLooks(): Promise<void> {
    for (let uin = this.outdated.pop(); uin !== undefined; uin = this.outdated.pop()) {
      if (!this.isAboutOthers(uin)) continue;
      await this.ApiGetRoomRoleDataByUin(uin);
      const role = roleServerData.getRoomRoleDataByUin(uin);
      if (role) this.announce(ROOM_EVENT.NOTIFY_ROOM_ROLE_DATA, role);
    }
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
    this.left.add(uin);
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

  /** Tells the town to show the players of this channel in place of the earlier ones, if the server says who they are. */
  private announceLine({ distEntityStateDataList: states, arrChannelRoleCountList = [] }: TownLine): void {
    if (states) this.announce(ROOM_EVENT.NOTIFY_RECONNECT_SERVER_SUCCESS, states, arrChannelRoleCountList);
  }
}

/**
 * Forgets the players who are no longer in the town: who left while the connection was lost is in no message. Those of
 * whom a message has told during the call, and who are thus not in `before`, may have come after the server's list.
 */
function keepPresent(uins: number[], before: ReadonlySet<RoomRoleData>): void {
  const present = new Set([...uins, roleServerData.getCurrentUin()]);
  for (const role of before) {
    const isLatest = roleServerData.getRoomRoleDataByUin(role.uin) === role;
    if (isLatest && !present.has(role.uin)) roleServerData.deleteRoomRoleDataByUin(role.uin);
  }
  roleServerData.arrRoomRoleUinList = uins;
  // Open screens list who is in the town.
  news.note('room');
}

/** In a new record: an answer about the one before, which is still on its way, then no longer counts. */
function standOn(channelId: number): void {
  const own = roleServerData.getRoomRoleData();
  if (own) roleServerData.updateRoomRoleData({ ...own, channelId });
}

const LINE_GONE: readonly (GAME_CODE | undefined)[] = [
  GAME_CODE.ROOM_CHANNEL_NOT_EXIST,
  GAME_CODE.ROOM_SWITCH_CHANNEL_NOT_EXIST,
];
const isLineGone = (result: CallResult<object>): boolean => LINE_GONE.includes(codeOf(result));

/** Said to a player whom the server has lost, such as by hearing late that an earlier connection of his has ended. */
const UNKNOWN_THERE: readonly (GAME_CODE | undefined)[] = [
  GAME_CODE.ROOM_SESSION_NOT_EXIST,
  GAME_CODE.ROOM_ROLE_CONN_NOT_EXITS,
  GAME_CODE.ROOM_ROLE_ENTITY_NOT_EXITS,
];
export const isUnknownThere = (result: CallResult<object>): boolean => UNKNOWN_THERE.includes(codeOf(result));

/**
 * Lines come and go, while the servers remember where the player was. Returns false if he has asked for the first line
 * already.
 */
function chooseFirstLine({ channelId }: RoomRoleData): boolean {
  const first = new ConfigServerData().getSceneChannelId();
  configServerData.setSceneChannelId(first);
  const own = roleServerData.getRoomRoleData();
  if (own) own.channelId = first;
  return channelId !== first;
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
    // The logic server only tells where he was at the login. A server may put him wherever he says.
    channelId: roleServerData.getRoomRoleData()?.channelId || configServerData.getSceneChannelId() || 0,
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
