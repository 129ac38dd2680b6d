import { EventListener } from '../core/EventListener';
import { news } from '../core/news';
import { plainName } from '../core/words';
import { battleServerData } from '../data/battleServerData';
import { guildServerData } from '../data/guildServerData';
import { roleServerData } from '../data/roleServerData';
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_TYPE, SCENE_BATTLE_TYPE } from '../define';
import { FORM_EVENT, SERVER_TYPE, TEAM_DATA_EVENT } from '../define/client';
import type { ApiRoute, Req, Res } from '../protocols';
import { type Whole, wholeReply } from '../protocols/calls';
import type { RoleMatchData, SynchroBattleData, TeamData, TeamStatusData } from '../protocols/records';
import { isDoneBefore } from './consequences';
import { callField, type Reply, withCalls } from './derivedCalls';
import { mainLine } from './mainLine';
import { type EventsOf, listenTo, type MessageTable, WHOLE } from './messages';
import type { CallResult } from './rpc/frames';
import type { RpcSocketClient } from './rpc/socketClient';
import { codeOf, succeeded } from './success';
import { TownConnection } from './TownConnection';

const CLIENT_VERSION = '1';
/** Shown on every screen, since a player who is not looking at the queue's screen would go on waiting. */
const LEFT_QUEUE = '已退出匹配队列';
const SENT_AWAY = '你被队长请出了队伍';

const QUEUES = [MATCH_TYPE.SINGLE_MATCH, MATCH_TYPE.FOUR_PASS];

const isOwn = (uin: number) => uin === roleServerData.getCurrentUin();
export const ownPlaceIn = (team: TeamData): TeamStatusData | undefined =>
  team.arrTeamStatusList.find(({ uin }) => isOwn(uin));

const teamMessages = {
  EnterTeamBattle: [
    ({ teamData }) => {
      battleServerData.setTeamData(teamData);
      battleServerData.teamBattle = { team: structuredClone(teamData), leavers: [] };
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
      if (teamClient.hasLeft(teamData)) return false;
      battleServerData.updateCurrentTeamData(roleServerData.getCurrentUin(), teamData);
      battleServerData.updateTeamListData(teamId, teamData);
      return true;
    },
    TEAM_DATA_EVENT.UPDATE_TEAM_DATA,
    'teamData',
    'teamId',
  ],
  NotifyDeleteTeamById: [
    ({ teamId }) => {
      teamClient.tellEnd(teamId);
      battleServerData.deleteTeamDataById(teamId);
    },
    TEAM_DATA_EVENT.NOTIFY_DELETE_TEAM_ID,
    'teamId',
  ],
  NotifyLeaveTeam: [
    (message) => {
      const { teamStatus, teamData } = message;
      const { teamBattle } = battleServerData;
      if (teamBattle?.team.teamId === teamData.teamId) teamBattle.leavers.push(message);
      const isPresentTeam = battleServerData.getTeamData()?.teamId === teamData.teamId;
      battleServerData.updateLeaveTeamData(teamStatus.uin, teamData);
      if (isOwn(teamStatus.uin)) return teamClient.part(teamStatus, teamData, isPresentTeam);
      if (isPresentTeam && teamData.matchType === MATCH_TYPE.NONE) teamClient.tellLeave(teamStatus);
      return true;
    },
    TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA,
    'teamStatus',
    'teamData',
  ],
  NotifyTeamMatchMember: [
    // The server reports every player in the queue; only the player's own status is stored.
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

/**
 * The client of the team server, for team battles and matches. A lost connection ends the player's team. The client
 * only reconnects when a screen needs the server.
 */
export class TeamClient extends withCalls(TownConnection, 'team') {
  protected readonly bindRoute = 'team/TeamBind';

  /** How the server was entered on this connection. */
  private entry: ReturnType<TeamClient['enterTeam']> | null = null;
  /** The team that the player has left or asked to leave, until he asks for it again or for a new one. */
  private leftTeamId = 0;
  /** Whom the player has sent away last: he need not be told that this one has left. */
  sentAwayUin = 0;

  constructor() {
    super(SERVER_TYPE.TEAM_SERVER);
  }

  /** Connects if necessary and enters the server. Resolves to whether the server can be called. */
  override async connServer(): Promise<boolean> {
    if (!(await super.connServer())) return false;
    this.entry ??= this.enterTeam();
    // Who isn't let in tries again with the next screen that needs the server.
    if (!succeeded(await this.entry)) this.entry = null;
    return this.connected;
  }

  protected override afterConnect(): void {
    this.entry = null;
    super.afterConnect();
  }

  /**
   * Makes a call that takes the player into a team or a queue. The server may refuse it, since it has him in another one
   * still, from before his line broke or his page ended. Then he leaves that, and asks once more.
   */
  private async enterFreely<T extends { code: GAME_CODE }>(call: () => Promise<CallResult<T>>): Promise<CallResult<T>> {
    const reply = await call();
    const { TEAM_IN_TEAM, TEAM_IN_MATCHING } = GAME_CODE;
    if (![TEAM_IN_TEAM, TEAM_IN_MATCHING].includes(codeOf(reply)!)) return reply;
    await this.leaveForgotten();
    return call();
  }

  /** The list need not show the team of a match. Who cancels a match leaves that, too. */
  private async leaveForgotten(): Promise<void> {
    const uin = roleServerData.getCurrentUin();
    const team = (await this.ApiGetTeamDataList())?.find(ownPlaceIn);
    if (team) await this.ApiLeaveTeam(uin, team.teamId, team.matchType, BATTLE_RESULT_TYPE.EXCEPTION);
    else for (const matchType of QUEUES) await this.ApiCancelTeamMatch(uin, matchType);
  }

  async enterTeam(): Promise<CallResult<Res<'team/EnterTeam'>> | null> {
    const entry = this.connected ? this.entryRequest() : null;
    return entry && this.call('team/EnterTeam', { ...entry, robot: 0 });
  }

  override async stop(kicked = false): Promise<void> {
    this.forgetTeams();
    await super.stop(kicked);
  }

  /** A refusal that says that it is so already counts as a success. */
  override async call<R extends ApiRoute>(route: R, request: Req<R>): Promise<CallResult<Whole<R>>> {
    const result = await super.call(route, request);
    if (!isDoneBefore(route, result)) return result;
    return { isSucc: true, res: wholeReply(route, { code: GAME_CODE.SUCCESS }) };
  }

  /**
   * Leaves the player's current team and joins the team `teamId`, or founds a team if `teamId` is 0. Also leaves the
   * match queue, because a match would take the player away from the new team.
   */
  async ApiJoinTeam(mapId: number, teamId = 0, guildId = 0): Promise<CallResult<Res<'team/battle/JoinTeam'>> | null> {
    if (!(await this.connServer())) return null;
    const uin = roleServerData.getCurrentUin();
    const former = battleServerData.getTeamData();
    if (former) await this.ApiLeaveTeam(uin, former.teamId, former.matchType, BATTLE_RESULT_TYPE.NONE);
    const ownGuildId = guildServerData.getGuildData()?.guildId ?? guildId;
    const { awaitedMatch } = battleServerData;
    const request = { uin, teamId, guildId: ownGuildId, mapId, version: CLIENT_VERSION };
    const reply = await this.enterFreely(() => {
      // A new team may have the id of the one before.
      if (!teamId || teamId === this.leftTeamId) this.leftTeamId = 0;
      return this.call('team/battle/JoinTeam', request);
    });
    const teamData = battleServerData.getTeamData();
    // If the reply was lost, a message has told the new team.
    const isTold = !reply.isSucc && teamData && teamData.teamId !== former?.teamId;
    const answer = isTold ? { isSucc: true as const, res: { code: GAME_CODE.SUCCESS, teamData } } : reply;
    if (awaitedMatch && succeeded(answer)) {
      this.leaveQueue();
      this.announce(FORM_EVENT.QUEUE_LEFT, LEFT_QUEUE);
    }
    return answer;
  }

  ApiLeaveTeam(
    uin: number,
    teamId: number,
    matchType: number,
    battleResultType: number,
  ): Reply<'team/battle/LeaveTeam'> {
    this.leftTeamId = teamId;
    return this.call('team/battle/LeaveTeam', { uin, teamId, matchType, battleResultType });
  }

  async ApiKickTeam(kickUin: number, teamId: number): Reply<'team/battle/KickTeam'> {
    this.sentAwayUin = kickUin;
    const reply = await this.call('team/battle/KickTeam', { kickUin, teamId });
    if (codeOf(reply)) this.sentAwayUin = 0;
    return reply;
  }

  /** Whether this record of a team is older than the player's leave. */
  hasLeft(team: TeamData): boolean {
    const isBack = battleServerData.getTeamData()?.teamId === team.teamId;
    return team.teamId === this.leftTeamId && ownPlaceIn(team) !== undefined && !isBack;
  }

  /** Tells the player that a friend has left their team. */
  tellLeave({ uin, name }: TeamStatusData): void {
    if (uin !== this.sentAwayUin) this.announce(FORM_EVENT.QUEUE_LEFT, `${plainName(name)}离开了队伍`);
    // He may come back, and leave by himself then.
    else this.sentAwayUin = 0;
  }

  /** Tells the player that his friends' team is gone. In a battle, the battle itself does so. */
  tellEnd(teamId: number): void {
    const { battleCurrentMapId } = battleServerData;
    const team = battleServerData.getTeamData();
    const isNews = team?.teamId === teamId && team.matchType === MATCH_TYPE.NONE && teamId !== this.leftTeamId;
    if (isNews && !battleCurrentMapId) this.announce(FORM_EVENT.QUEUE_LEFT, '队伍已经解散');
  }

  /**
   * Ends the player's time in a team. Returns false if that is no news: he may have heard it by the reply to his own
   * call, and may be in another team by now.
   */
  part({ battleResultType }: TeamStatusData, { teamId, matchType }: TeamData, isPresentTeam: boolean): boolean {
    if (teamId === this.leftTeamId && !isPresentTeam) return false;
    // Leaving the team of a match also ends the wait in that match's queue.
    if (battleServerData.matchStatusIn(matchType)) battleServerData.setTeamMatchMember(null);
    if (!isPresentTeam) return true;
    battleServerData.setTeamData(null);
    const isOfFriends = matchType === MATCH_TYPE.NONE && battleResultType === BATTLE_RESULT_TYPE.NONE;
    if (isOfFriends && teamId !== this.leftTeamId) this.announce(FORM_EVENT.QUEUE_LEFT, SENT_AWAY);
    this.leftTeamId = teamId;
    return true;
  }

  /** Enters a match queue, after leaving the queue of any other match. */
  async ApiEnterTeamMatch(matchType: MATCH_TYPE, roleMatchData: RoleMatchData): Reply<'team/match/EnterTeamMatch'> {
    const { awaitedMatch } = battleServerData;
    const isElsewhere = awaitedMatch !== MATCH_TYPE.NONE && awaitedMatch !== matchType;
    if (isElsewhere && succeeded(await this.ApiCancelTeamMatch(roleServerData.getCurrentUin(), awaitedMatch)))
      this.announce(FORM_EVENT.QUEUE_LEFT, '已退出之前的匹配队列');
    return this.enterFreely(() => this.call('team/match/EnterTeamMatch', { matchType, roleMatchData }));
  }

  /**
   * Leaves the match queue at once, without waiting for the server's reply. Returns whether the player was in a queue.
   */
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
    // Messages that arrived during the call may be newer than the list, so their teams are kept.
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

  /** Sends the player's command to everybody in the battle. Resolves to the server's result code. */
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

  /** Does not count the binds, because this client never reconnects by itself. */
  override async bindServer(): Promise<void> {
    await this.bind();
  }

  protected override afterDisconnect(): void {
    mainLine.check();
    this.connected = false;
    const team = battleServerData.getTeamData();
    if (team) {
      const own = ownPlaceIn(team);
      if (own) {
        own.battleResultType = BATTLE_RESULT_TYPE.EXCEPTION;
        this.announce(TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA, own, team);
      }
    }
    const { awaitedMatch, battleCurrentMapId } = battleServerData;
    this.forgetTeams();
    this.announce(TEAM_DATA_EVENT.NOTIFY_TEAM_DISCONNECT);
    // During a battle, the battle itself tells the player.
    const lost = (awaitedMatch && LEFT_QUEUE) || (team && !battleCurrentMapId && '已离开队伍');
    if (lost) this.announce(FORM_EVENT.QUEUE_LEFT, `连线中断，${lost}`);
  }

  /** `news.note` makes open screens redraw, as after a message of the server. */
  private forgetTeams(): void {
    news.note('team');
    battleServerData.setTeamData(null);
    battleServerData.setTeamDataList([]);
    battleServerData.setTeamMatchMember(null);
    battleServerData.teamBattle = null;
  }
}

export const teamClient = new TeamClient();
