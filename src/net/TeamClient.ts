import { EventListener } from '../core/EventListener';
import { news } from '../core/news';
import { battleServerData } from '../data/battleServerData';
import { guildServerData } from '../data/guildServerData';
import { roleServerData } from '../data/roleServerData';
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_TYPE, SCENE_BATTLE_TYPE } from '../define';
import { CLIENT_MESSAGE_FORM_TYPE, FORM_EVENT, SERVER_TYPE, TEAM_DATA_EVENT } from '../define/constant';
import type { Res } from '../protocols';
import type { RoleMatchData, SynchroBattleData, TeamData, TeamStatusData } from '../protocols/records';
import { callField, type Reply, withCalls } from './derivedCalls';
import { type EventsOf, listenTo, type MessageTable, WHOLE } from './messages';
import type { CallResult } from './rpc/frames';
import type { RpcSocketClient } from './rpc/socketClient';
import { succeeded } from './success';
import { TownConnection } from './TownConnection';

const CLIENT_VERSION = '1';
/** Told on every screen: a player who doesn't look at the queue's own would wait in vain. */
export const LEFT_QUEUE = '已退出匹配队列';

const isOwn = (uin: number) => uin === roleServerData.getCurrentUin();

const teamMessages = {
  EnterTeamBattle: [
    ({ teamData }) => {
      battleServerData.setTeamData(teamData);
      EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.TEAM, teamData.mapId);
    },
  ],
  NotifyLoadProgress: [null, TEAM_DATA_EVENT.NOTIFY_LOAD_PROGRESS, 'teamId', 'arrTeamStatusList', 'loadingTime'],
  NotifyLoadEnd: [null, TEAM_DATA_EVENT.NOTIFY_LOAD_END, WHOLE],
  InitTeamBattle: [
    (m) => battleServerData.setTeamData(m.teamData),
    TEAM_DATA_EVENT.NOTIFY_INIT_TEAM_BATTLE,
    'teamData',
    'distBattlePlayerDatas',
    'distPlayerBattleCardDatas',
  ],
  StartTeamBattle: [
    (m) => battleServerData.setTeamData(m.teamData),
    TEAM_DATA_EVENT.NOTIFY_START_TEAM_BATTLE,
    'teamData',
  ],
  EndTeamBattle: [null, TEAM_DATA_EVENT.NOTIFY_END_TEAM_BATTLE, WHOLE],
  NotifyUpdateTeamData: [
    ({ teamId, teamData }) => {
      battleServerData.updateCurrentTeamData(roleServerData.getCurrentUin(), teamData);
      battleServerData.updateTeamListData(teamId, teamData);
    },
    TEAM_DATA_EVENT.UPDATE_TEAM_DATA,
    'teamData',
    'teamId',
  ],
  NotifyDeleteTeamById: [
    (m) => battleServerData.deleteTeamDataById(m.teamId),
    TEAM_DATA_EVENT.NOTIFY_DELETE_TEAM_ID,
    'teamId',
  ],
  NotifyLeaveTeam: [
    ({ teamStatus: { uin }, teamData }) => {
      battleServerData.updateLeaveTeamData(uin, teamData);
      if (!isOwn(uin)) return;
      battleServerData.setTeamData(null);
      // With a match that the server has made, its queue is over too.
      if (battleServerData.matchStatusIn(teamData.matchType)) battleServerData.setTeamMatchMember(null);
    },
    TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA,
    'teamStatus',
    'teamData',
  ],
  NotifyTeamMatchMember: [
    // Who waits hears of all who wait with him, but only what is said of himself holds for him.
    (m) => {
      if (isOwn(m.uin)) battleServerData.setTeamMatchMember(m);
    },
    TEAM_DATA_EVENT.NOTIFY_TEAM_MATCH_MEMBER,
    WHOLE,
  ],
} satisfies MessageTable<'team/notify'>;

declare module '../core/events' {
  interface Events extends EventsOf<'team/notify', typeof teamMessages> {}
}

/** The team server: team battles and matches. A loss ends the player's team; the next screen that needs it connects. */
export class TeamClient extends withCalls(TownConnection, 'team') {
  protected readonly bindRoute = 'team/TeamBind';

  /** The team that the player has asked to leave. */
  private partedTeamId = 0;

  constructor() {
    super(SERVER_TYPE.TEAM_SERVER);
  }

  /** Connects and enters the server. */
  override async connServer(): Promise<boolean> {
    if (this.connected || !(await super.connServer())) return this.connected;
    await this.enterTeam();
    return this.connected;
  }

  async enterTeam(): Promise<CallResult<Res<'team/EnterTeam'>> | null> {
    const entry = this.connected ? this.entryRequest() : null;
    return entry && this.call('team/EnterTeam', { ...entry, robot: 0 });
  }

  override async stop(kicked = false): Promise<void> {
    forgetTeams();
    await super.stop(kicked);
  }

  /**
   * Leaves the team that the player is in, and joins another or founds one (0). Who has joined one waits for no match any
   * more, which would call him away from it.
   */
  async ApiJoinTeam(mapId: number, teamId = 0, guildId = 0): Promise<CallResult<Res<'team/battle/JoinTeam'>> | null> {
    if (!(await this.connServer())) return null;
    const uin = roleServerData.getCurrentUin();
    const team = battleServerData.getTeamData();
    if (team) await this.ApiLeaveTeam(uin, team.teamId, team.matchType, BATTLE_RESULT_TYPE.NONE);
    const ownGuildId = guildServerData.getGuildData()?.guildId ?? guildId;
    const { awaitedMatch } = battleServerData;
    const request = { uin, teamId, guildId: ownGuildId, mapId, version: CLIENT_VERSION };
    const reply = await this.call('team/battle/JoinTeam', request);
    if (succeeded(reply)) this.partedTeamId = 0;
    // The server tells of the team by itself, too, and may have ended the wait already.
    const hasJoined = succeeded(reply) || battleServerData.getTeamData()?.matchType === MATCH_TYPE.NONE;
    if (awaitedMatch && hasJoined) {
      this.leaveQueue();
      this.announce(TEAM_DATA_EVENT.NOTIFY_QUEUE_LEFT, LEFT_QUEUE);
    }
    return reply;
  }

  ApiLeaveTeam(
    uin: number,
    teamId: number,
    matchType: number,
    battleResultType: number,
  ): Reply<'team/battle/LeaveTeam'> {
    this.partedTeamId = teamId;
    return this.call('team/battle/LeaveTeam', { uin, teamId, matchType, battleResultType });
  }

  /** Whether his friends' captain has sent the player away, who may look at another screen than the lobby. */
  isSentAway({ uin, battleResultType }: TeamStatusData, { teamId, matchType }: TeamData): boolean {
    const isOfFriends = matchType === MATCH_TYPE.NONE && battleResultType === BATTLE_RESULT_TYPE.NONE;
    return isOwn(uin) && isOfFriends && teamId !== this.partedTeamId;
  }

  /** The player waits in one queue at a time. */
  async ApiEnterTeamMatch(matchType: MATCH_TYPE, roleMatchData: RoleMatchData): Reply<'team/match/EnterTeamMatch'> {
    const { awaitedMatch } = battleServerData;
    const isElsewhere = awaitedMatch !== MATCH_TYPE.NONE && awaitedMatch !== matchType;
    if (isElsewhere && succeeded(await this.ApiCancelTeamMatch(roleServerData.getCurrentUin(), awaitedMatch)))
      this.announce(TEAM_DATA_EVENT.NOTIFY_QUEUE_LEFT, '已退出之前的匹配队列');
    return this.call('team/match/EnterTeamMatch', { matchType, roleMatchData });
  }

  /** Yields whether the player waited in one. Should the server keep him there, he goes on all the same. */
  leaveQueue(): boolean {
    const { awaitedMatch } = battleServerData;
    if (!awaitedMatch) return false;
    battleServerData.setTeamMatchMember(null);
    void this.ApiCancelTeamMatch(roleServerData.getCurrentUin(), awaitedMatch);
    return true;
  }

  async ApiGetTeamDataList(): Promise<TeamData[] | undefined> {
    const before = { ...battleServerData.getTeamDatas() };
    const listed = await callField(this, 'team/battle/GetTeamDataList', []);
    if (!listed) return undefined;
    // What was told of a team meanwhile may be newer than the list.
    const now = battleServerData.getTeamDatas();
    const isNews = ({ teamId }: TeamData) => now[teamId] !== before[teamId];
    const teams = [...listed.filter((team) => !isNews(team)), ...Object.values(now).filter(isNews)];
    battleServerData.setTeamDataList(teams);
    return teams;
  }

  ApiReportLoadProgress(team: TeamData, finished: number, total: number, isComplete: boolean) {
    const { teamId, matchType } = team;
    return this.call('team/battle/ReportLoadProgress', { teamId, finished, total, isComplete, matchType });
  }

  ApiEndTeamBattle({ teamId, matchType }: TeamData, battleResultType: number): Reply<'team/battle/EndTeamBattle'> {
    const uin = roleServerData.getCurrentUin();
    return this.call('team/battle/EndTeamBattle', { uin, teamId, matchType, battleResultType });
  }

  /** Sends the player's command to everybody in his battle. Yields the server's code. */
  async ApiSendSynchroBattleData(command: SynchroBattleData): Promise<GAME_CODE> {
    const team = battleServerData.getTeamData();
    if (!team) return GAME_CODE.TEAM_ID_INVALID;
    const { teamId, matchType } = team;
    command.uin = roleServerData.getCurrentUin();
    const request = { teamId, synchroBattleData: command, matchType };
    const result = await this.call('team/synchro/SendSynchroBattleData', request);
    return result.isSucc ? result.res.code : GAME_CODE.TEAM_ID_INVALID;
  }

  protected override listenMessages(connection: RpcSocketClient): void {
    listenTo(connection, 'team/notify', teamMessages);
    connection.listen('team/synchro/SynchroBattleData', ({ arrSynchroBattleDataList }) =>
      battleServerData.setSynchroBattleDataList(arrSynchroBattleDataList),
    );
  }

  /** Binds are not counted: nothing reconnects by itself here. */
  override async bindServer(): Promise<void> {
    await this.bind();
  }

  protected override afterDisconnect(): void {
    this.connected = false;
    const team = battleServerData.getTeamData();
    if (team) {
      const own = team.arrTeamStatusList.find((member) => member.uin === roleServerData.getCurrentUin());
      if (own) {
        own.battleResultType = BATTLE_RESULT_TYPE.EXCEPTION;
        this.announce(TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA, own, team);
      }
    }
    const { awaitedMatch, battleCurrentMapId } = battleServerData;
    forgetTeams();
    this.announce(TEAM_DATA_EVENT.NOTIFY_TEAM_DISCONNECT);
    // A team's battle tells of the loss itself.
    const lost = (awaitedMatch && LEFT_QUEUE) || (team && !battleCurrentMapId && '已离开队伍');
    if (lost) this.announce(FORM_EVENT.CLIENT_MESSAGE_INFO, CLIENT_MESSAGE_FORM_TYPE.QUEUE, `连线中断，${lost}`);
  }
}

/** The player's screens show it as they do what the server tells. */
function forgetTeams(): void {
  news.note('team');
  battleServerData.setTeamData(null);
  battleServerData.setTeamDataList([]);
  battleServerData.setTeamMatchMember(null);
}

export const teamClient = new TeamClient();
