import { analysesCardConfig } from '../config/analysesCardConfig';
import { analysesGuildConfig } from '../config/analysesGuildConfig';
import { EventListener } from '../core/EventListener';
import type { EventWith } from '../core/events';
import { MathUtil } from '../core/mathUtil';
import { accountServerData, SETUP_SWITCH } from '../data/accountServerData';
import { battleServerData } from '../data/battleServerData';
import { isFromBlocked } from '../data/blacklist';
import { gameServerData } from '../data/gameServerData';
import { guildServerData } from '../data/guildServerData';
import { roleServerData } from '../data/roleServerData';
import { COMM_CANNEL, EQUIP_POS_TYPE, MESSAGE_TYPE } from '../define';
import { FORM_EVENT, SERVER_NOTIFY_CLIENT_FROM as NOTIFY, SERVER_TYPE } from '../define/client';
import { platform } from '../engine';
import type { Req, Res } from '../protocols';
import type { ChatMessageData } from '../protocols/records';
import { BINDS_COUNT_FOR, type Resumed } from './BaseClient';
import type { Reply } from './derivedCalls';
import { type EventsOf, listenTo, type MessageTable } from './messages';
import { patiently } from './patiently';
import type { RpcSocketClient } from './rpc/socketClient';
import { succeeded } from './success';
import { TownConnection } from './TownConnection';

/** A notice with this word is only for players of the web portal. All other notices are only for players elsewhere. */
const PORTAL_WORD = 'pc';
const PORTAL_DEVICES = ['pc', 'wap'];

const { NO_INVITES_OF_FRIENDS, NO_PRIVATE_CHAT, NO_GUILD_TEAM_INVITES, NO_INVITES_OF_STRANGERS } = SETUP_SWITCH;

interface Notice {
  event: EventWith<[notice: ChatMessageData]>;
  isWanted?(message: ChatMessageData): boolean;
  /** Whether the notice is also listed in the chat. */
  isChat?: boolean;
}

/** What to do with system messages, by MESSAGE_TYPE. */
const SYSTEM_NOTICES: Record<number, Notice | undefined> = {
  [MESSAGE_TYPE.ROLE_LOGIN]: { event: NOTIFY.NOTIFY_ROLE_LOGIN, isWanted: isLoginOfNote, isChat: true },
  [MESSAGE_TYPE.NOTICE]: { event: NOTIFY.NOTIFY_SYSTEM_MESSAGE, isWanted: isForThisDevice, isChat: true },
  [MESSAGE_TYPE.GUILD_BOSS_COUNT]: { event: NOTIFY.NOTIFY_GUILD_BOSS, isWanted: keepBossCount },
};
const INVITATIONS: Record<number, Notice | undefined> = {
  [MESSAGE_TYPE.GUILD_INVITE]: { event: NOTIFY.NOTIFY_GUILD_INVITE_DATA },
  [MESSAGE_TYPE.TEAM_INVITE]: { event: NOTIFY.NOTIFY_TEAM_INVITE_DATA, isWanted: isTeamInviteWanted },
  [MESSAGE_TYPE.MARRY_INVITE]: { event: NOTIFY.NOTIFY_MARRY_INVITE_DATA },
};

const commMessages = {
  NotifyMessage: [({ messageData }) => keepLine(messageData), NOTIFY.NOTIFY_MESSAGE_DATA, 'messageData'],
  NotifySystemMessage: [(m) => show(SYSTEM_NOTICES, m.systemMessageData)],
  NotifyInviteData: [(m) => show(INVITATIONS, m.systemMessageData)],
} satisfies MessageTable<'comm/notify'>;

declare module '../core/events' {
  interface Events extends EventsOf<'comm/notify', typeof commMessages> {}
}

/** The client of the comm server, for chat, notices and invitations. */
export class CommClient extends TownConnection {
  protected readonly bindRoute = 'comm/CommBind';
  private hasEntered = false;

  constructor() {
    super(SERVER_TYPE.COMM_SERVER);
  }

  /** Enters the chat. Returns null on failure: the game then works without chat while the client keeps trying. */
  async entryComm(): Promise<Res<'comm/EntryComm'> | null> {
    const entry = (await this.connServer()) ? this.entryRequest() : null;
    const result = entry && (await patiently(this.call('comm/EntryComm', entry)));
    this.hasEntered = succeeded(result);
    if (!this.hasEntered) this.keepTrying();
    return result?.isSucc ? result.res : null;
  }

  ApiSendChat(request: Req<'comm/chat/SendChat'>): Reply<'comm/chat/SendChat'> {
    return this.call('comm/chat/SendChat', request);
  }

  override async reconnectServerCallBack(): Promise<Resumed> {
    // A server that has restarted knows nobody who had entered. Another device may have logged in meanwhile: its player
    // would hear nothing if this one entered beside it.
    if (!(this.hasEntered && (await this.bind())) && !this.kickAccountStatus) await this.entryComm();
    return this.hasEntered ? 'done' : 'failed';
  }

  protected override afterResume(resumed: Resumed): void {
    super.afterResume(resumed);
    this.announce(FORM_EVENT.CHAT_RESUMED);
  }

  /** The game also works without chat, so the player need not log in again: the client tries when the losses are old. */
  protected override reportGivenUp(): void {
    this.kickAccountStatus = false;
    void this.reconnectServer(this.wsClient!, BINDS_COUNT_FOR * 1000);
  }

  protected override listenMessages(connection: RpcSocketClient): void {
    listenTo(connection, 'comm/notify', commMessages);
  }
}

function show(notices: Record<number, Notice | undefined>, message: ChatMessageData): void {
  const notice = notices[message.messageType];
  if (!notice || isFromBlocked(message) || notice.isWanted?.(message) === false) return;
  if (notice.isChat) gameServerData.setChatMessageDataList(message);
  EventListener.emit(notice.event, message);
}

/** Only logins of friends and of players who wear a title are shown, and only from the player's own logic group. */
function isLoginOfNote(login: ChatMessageData): boolean {
  const { logicGroupId, uin = 0, equipIds = [] } = login;
  if (logicGroupId !== accountServerData.getCurrentLogicGroupId()) return false;
  const isTitle = (equipId: number) =>
    analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(equipId))?.pos === EQUIP_POS_TYPE.TITLE;
  return roleServerData.isFriend(uin) || equipIds.some(isTitle);
}

function isForThisDevice({ message }: ChatMessageData): boolean {
  const { device } = platform.query;
  return message.includes(PORTAL_WORD) ? PORTAL_DEVICES.includes(device ?? '') : !device;
}

function keepBossCount({ uniqueId = 0, bossCount = 0 }: ChatMessageData): boolean {
  if (!accountServerData.getCurrentGroup()?.logicGroupId) return false;
  guildServerData.updateGuildBossCount(uniqueId, bossCount);
  return true;
}

/**
 * Only players speak here: notices have a message of their own. A player's client writes the whole record, so it may
 * pretend to be a notice, or leave out who speaks.
 */
function keepLine(line: ChatMessageData): boolean {
  if (!isLineWanted(line)) return false;
  if (line.messageType !== MESSAGE_TYPE.AUDIO) line.messageType = MESSAGE_TYPE.HALL;
  line.roleName ||= String(line.uin ?? 0);
  gameServerData.setChatMessageDataList(line);
  return true;
}

function isLineWanted(line: ChatMessageData): boolean {
  const isRefused = line.channel === COMM_CANNEL.SINGLE && accountServerData.getSetupData()[NO_PRIVATE_CHAT] === 1;
  return !isRefused && !isFromBlocked(line);
}

/** Invitations to a team are dropped during a battle, and when the player's settings refuse them. */
function isTeamInviteWanted({ inviteUin, mapId = 0 }: ChatMessageData): boolean {
  const settings = accountServerData.getSetupData();
  if (settings[NO_GUILD_TEAM_INVITES] === 1 && analysesGuildConfig.getGuildTeamInfoByMapId(mapId)) return false;
  const isRefused = settings[roleServerData.isFriend(inviteUin) ? NO_INVITES_OF_FRIENDS : NO_INVITES_OF_STRANGERS];
  return !isRefused && battleServerData.battleCurrentMapId === 0;
}

export const commClient = new CommClient();
