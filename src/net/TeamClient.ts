import { EventListener } from '../core/EventListener';
import { news } from '../core/news';
import { plainName } from '../core/words';
import { battleServerData } from '../data/battleServerData';
import { guildServerData } from '../data/guildServerData';
import { onDevice } from '../data/onDevice';
import { roleServerData } from '../data/roleServerData';
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_STATUS, MATCH_TYPE, SCENE_BATTLE_TYPE, TEAM_STATUS } from '../define';
import { CLIENT_MESSAGE_FORM_TYPE, FORM_EVENT, SERVER_TYPE, TEAM_DATA_EVENT } from '../define/client';
import type { ApiRoute, Req, Res } from '../protocols';
import { tellsNothing, type Whole, wholeReply } from '../protocols/calls';
import type { RoleMatchData, SynchroBattleData, TeamData, TeamStatusData } from '../protocols/records';
import { isDoneBefore } from './consequences';
import { newsOfRefusal } from './consequences/team';
import { callField, type Reply, withCalls } from './derivedCalls';
import { mainLine } from './lostLine';
import { type EventsOf, listenTo, type MessageTable, WHOLE } from './messages';
import type { CallResult } from './rpc/frames';
import type { RpcSocketClient } from './rpc/socketClient';
import { codeOf, isThereAlready, refusalAsReply, succeeded } from './success';
import { TownConnection } from './TownConnection';

const CLIENT_VERSION = '1';
/** Shown on every screen, since a player who is not looking at the queue's screen would go on waiting. */
export const LEFT_QUEUE = '已退出匹配队列';
const SENT_AWAY = '你被队长请出了队伍';

type Place = Pick<TeamData, 'teamId' | 'matchType'>;
/**
 * The team in which the server may still have the player when he comes back, or with `teamId` 0 the queue: it need not
 * notice that his line has broken or his page has ended, and would let him into no other match.
 */
const lastPlace = onDevice<Place>('lastTeam');
const keepPlace = ({ teamId, matchType }: Place) => lastPlace.set({ teamId, matchType });

const isOwn = (uin: number) => uin === roleServerData.getCurrentUin();
/** Whether the members fight each other. How one of them has left decides the match, and the match asks for it itself. */
const hasSides = ({ matchType }: TeamData) =>
  matchType === MATCH_TYPE.SINGLE_MATCH || matchType === MATCH_TYPE.DOUBLE_MATCH;
export const ownPlaceIn = (team: TeamData): TeamStatusData | undefined =>
  team.arrTeamStatusList.find(({ uin }) => isOwn(uin));

const teamMessages = {
  EnterTeamBattle: [
    ({ teamData }) => {
      battleServerData.setTeamData(teamData);
      battleServerData.teamBattle = { team: structuredClone(teamData), leavers: [] };
      keepPlace(teamData);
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
      teamClient.missMembers(teamData);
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
      if (isOwn(teamStatus.uin)) teamStatus.battleResultType = teamClient.resultOfLeave(teamStatus, teamData);
      if (teamBattle?.team.teamId === teamData.teamId) teamBattle.leavers.push(message);
      const isOldNews = teamClient.hasHeardOf(teamStatus, teamData);
      const isFromOwn = battleServerData.getTeamData()?.teamId === teamData.teamId;
      battleServerData.updateLeaveTeamData(teamStatus.uin, teamData);
      return isOwn(teamStatus.uin) ? teamClient.part(teamStatus, teamData, isFromOwn) : !isOldNews;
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
  /** The player's latest request to leave a team, until he has joined another one. */
  private parting: { teamId: number; result: BATTLE_RESULT_TYPE } | null = null;
  /** The team that the player has left, until he asks for it again or for a new one. */
  private leftTeamId = 0;
  /** Whom the player has sent away last: he need not be told that this one has left. */
  sentAwayUin = 0;

  constructor() {
    super(SERVER_TYPE.TEAM_SERVER);
  }

  /** Connects if necessary and enters the server. Resolves to whether the server can be called. */
  override async connServer(): Promise<boolean> {
    if (!(await super.connServer())) return false;
    // The answer to his entry may have been lost, and he is in a team nevertheless. Another entry would end that.
    if (this.hasPlace) return true;
    this.entry ??= this.enterFreely();
    // Without an answer, or after one that says nothing, the next screen that needs the server tries again.
    const result = await this.entry;
    if (!result?.isSucc || tellsNothing(result.res)) this.entry = null;
    return this.connected;
  }

  /** Whether the player is in a team or a queue by the present line. */
  private get hasPlace(): boolean {
    return Boolean(battleServerData.getTeamData() || battleServerData.awaitedMatch);
  }

  protected override afterConnect(): void {
    this.entry = null;
    super.afterConnect();
  }

  /** Enters the server, and leaves the team or the queue of the time before. Null if the next screen has to try again. */
  private async enterFreely(): ReturnType<TeamClient['enterTeam']> {
    // From now on, what the server tells of this team is old news.
    this.leftTeamId = lastPlace.get()?.teamId ?? 0;
    const result = await this.enterTeam();
    if (!result?.isSucc || tellsNothing(result.res) || this.hasPlace) return result;
    return (await this.leaveLastPlace()) ? result : null;
  }

  /** Returns false if the server may still have the player in the team or the queue of the time before. */
  private async leaveLastPlace(): Promise<boolean> {
    const place = lastPlace.get();
    if (!place) return true;
    const { teamId, matchType } = place;
    const uin = roleServerData.getCurrentUin();
    const isFree = teamId
      ? succeeded(await this.ApiLeaveTeam(uin, teamId, matchType, BATTLE_RESULT_TYPE.EXCEPTION))
      : succeeded(await this.ApiCancelTeamMatch(uin, matchType));
    if (isFree) lastPlace.set();
    return isFree;
  }

  /**
   * Called with a refusal. The server may still have the player in the team of his last match, or may have found him a
   * match while his line was broken. Returns whether he has left that team, so that he can ask again.
   */
  private async leaveForgottenTeam(refusal: CallResult<{ code: GAME_CODE }>): Promise<boolean> {
    if (codeOf(refusal) !== GAME_CODE.TEAM_IN_TEAM || battleServerData.getTeamData()) return false;
    // The queue of the time before may have found him a match since, and then he is no longer in that queue.
    if (lastPlace.get()?.teamId && (await this.leaveLastPlace())) return true;
    return this.leaveFoundMatch();
  }

  /** Leaves a match that the queue has found for the player while he was away. */
  private async leaveFoundMatch(): Promise<boolean> {
    const isMatch = (team: TeamData) => team.matchType !== MATCH_TYPE.NONE && ownPlaceIn(team);
    const place = (await this.ApiGetTeamDataList())?.find(isMatch);
    if (!place) return this.leaveUnlistedMatch();
    keepPlace(place);
    return this.leaveLastPlace();
  }

  /** A server may list only the teams that anybody can join. Who cancels a match also leaves the team that it has formed. */
  private async leaveUnlistedMatch(): Promise<boolean> {
    if (Object.values(battleServerData.getTeamDatas()).some(ownPlaceIn)) return false;
    const uin = roleServerData.getCurrentUin();
    const matchTypes = [MATCH_TYPE.SINGLE_MATCH, MATCH_TYPE.FOUR_PASS];
    const replies = await Promise.all(matchTypes.map((matchType) => this.ApiCancelTeamMatch(uin, matchType)));
    return replies.some(succeeded);
  }

  /**
   * Called with a refusal: a server may let nobody join a team who waits for a match. Returns whether the player has left
   * that queue, so that he can ask again.
   */
  private async leaveQueueFor(refusal: CallResult<{ code: GAME_CODE }>): Promise<boolean> {
    if (codeOf(refusal) !== GAME_CODE.TEAM_IN_MATCHING) return false;
    const awaitedMatch = await this.findQueue(MATCH_TYPE.SINGLE_MATCH, MATCH_TYPE.FOUR_PASS);
    const uin = roleServerData.getCurrentUin();
    if (!awaitedMatch || !succeeded(await this.ApiCancelTeamMatch(uin, awaitedMatch))) return false;
    this.announce(FORM_EVENT.QUEUE_LEFT, LEFT_QUEUE);
    return true;
  }

  /** The match that the player awaits. He may have entered its queue on another device, so the server is asked too. */
  private async findQueue(...matchTypes: MATCH_TYPE[]): Promise<MATCH_TYPE> {
    for (const matchType of matchTypes) if (!battleServerData.awaitedMatch) await this.ApiGetTeamMatchStatus(matchType);
    return battleServerData.awaitedMatch;
  }

  async enterTeam(): Promise<CallResult<Res<'team/EnterTeam'>> | null> {
    const entry = this.connected ? this.entryRequest() : null;
    const result = entry && (await this.call('team/EnterTeam', { ...entry, robot: 0 }));
    // Who is there already may have come by a line that has ended: the server would tell all its news there.
    if (isThereAlready(result)) await this.bind();
    return result;
  }

  override async stop(kicked = false): Promise<void> {
    this.forgetTeams();
    await super.stop(kicked);
  }

  /** Refusals tell something, too. One that says that it is so already counts as a success. */
  override async call<R extends ApiRoute>(route: R, request: Req<R>): Promise<CallResult<Whole<R>>> {
    const result = await super.call(route, request);
    this.doubtEntry(refusalAsReply(result));
    const code = codeOf(result);
    if (!code) return result;
    if (isDoneBefore(route, result)) return { isSucc: true, res: wholeReply(route, { code: GAME_CODE.SUCCESS }) };
    for (const [message, content] of newsOfRefusal(request, code)) this.wsClient?.deliver(message, content);
    return result;
  }

  /**
   * The server may have forgotten the player when it noticed late that an earlier line of his had ended. Who has no place
   * there that he could lose enters again before his next step.
   */
  private doubtEntry(reply: CallResult<object>): void {
    if (reply.isSucc && tellsNothing(reply.res) && !this.hasPlace) this.entry = null;
  }

  /**
   * Leaves the player's current team and joins the team `teamId`, or founds a team if `teamId` is 0. Also leaves the
   * match queue, because a match would take the player away from the new team. A good reply always holds the team.
   */
  async ApiJoinTeam(mapId: number, teamId = 0, guildId = 0): Promise<CallResult<Res<'team/battle/JoinTeam'>> | null> {
    if (!(await this.connServer())) return null;
    const uin = roleServerData.getCurrentUin();
    const former = battleServerData.getTeamData();
    if (former) await this.ApiLeaveTeam(uin, former.teamId, former.matchType, BATTLE_RESULT_TYPE.NONE);
    // Set if the server has not let him go.
    const { teamId: presentId } = battleServerData.getTeamData() ?? {};
    const ownGuildId = guildServerData.getGuildData()?.guildId ?? guildId;
    let { awaitedMatch } = battleServerData;
    let { parting } = this;
    // Of another team than the one that he wants now, old news may still come. A new team may have any id.
    if (!teamId || teamId === this.leftTeamId) this.leftTeamId = 0;
    const request = { uin, teamId, guildId: ownGuildId, mapId, version: CLIENT_VERSION };
    const join = () => this.call('team/battle/JoinTeam', request);
    let reply = await join();
    if (await this.leaveForgottenTeam(reply)) {
      parting = this.parting;
      reply = await join();
    } else if (await this.leaveQueueFor(reply)) {
      awaitedMatch = MATCH_TYPE.NONE;
      reply = await join();
    }
    const isWanted = (team: TeamData) => (teamId ? team.teamId === teamId : team.teamId !== presentId);
    const teamData = await this.joinedTeam(reply, isWanted);
    if (!teamData) return reply;
    keepPlace(teamData);
    // The team may have been announced before this reply, and the player may have asked to leave it already.
    if (this.parting === parting) this.parting = null;
    if (awaitedMatch) {
      this.leaveQueue();
      this.announce(FORM_EVENT.QUEUE_LEFT, LEFT_QUEUE);
    }
    return { isSucc: true, res: { code: GAME_CODE.SUCCESS, teamData } };
  }

  /**
   * The team that the player has joined. A server tells it by the reply, by a message, or at the latest in its list,
   * which also helps when the reply was lost, or when an earlier one was and the player is in the team already.
   */
  private async joinedTeam(
    reply: CallResult<Res<'team/battle/JoinTeam'>>,
    isWanted: (team: TeamData) => boolean,
  ): Promise<TeamData | null> {
    const heard = refusalAsReply(reply);
    if (succeeded(heard) && heard.res.teamData) return heard.res.teamData;
    const mayBeIn = heard.isSucc
      ? succeeded(heard) || heard.res.code === GAME_CODE.TEAM_IN_TEAM
      : heard.err.type !== 'ClientError';
    const own = () => [battleServerData.getTeamData()].find((team) => team && isWanted(team)) ?? null;
    if (mayBeIn && !own()) await this.ApiGetTeamDataList();
    return mayBeIn ? own() : null;
  }

  ApiLeaveTeam(
    uin: number,
    teamId: number,
    matchType: number,
    battleResultType: number,
  ): Reply<'team/battle/LeaveTeam'> {
    this.parting = { teamId, result: battleResultType };
    return this.call('team/battle/LeaveTeam', { uin, teamId, matchType, battleResultType });
  }

  async ApiKickTeam(kickUin: number, teamId: number): Reply<'team/battle/KickTeam'> {
    this.sentAwayUin = kickUin;
    const reply = await this.call('team/battle/KickTeam', { kickUin, teamId });
    if (codeOf(reply)) this.sentAwayUin = 0;
    return reply;
  }

  /** How the player has left this team. He knows best himself: a server may call each leave from a battle a loss. */
  resultOfLeave({ battleResultType }: TeamStatusData, { teamId }: TeamData): BATTLE_RESULT_TYPE {
    return this.parting?.teamId === teamId ? this.parting.result : battleResultType;
  }

  /** Whether this record of a team is older than the player's leave. */
  hasLeft(team: TeamData): boolean {
    const isBack = battleServerData.getTeamData()?.teamId === team.teamId;
    return team.teamId === this.leftTeamId && ownPlaceIn(team) !== undefined && !isBack;
  }

  /** A server may also tell by the team alone that the player, or one of those beside him, is no longer in it. */
  missMembers(team: TeamData): void {
    const known = battleServerData.getTeamData();
    if (known?.teamId !== team.teamId || team.status === TEAM_STATUS.IDLE) return;
    const isIn = ({ uin }: TeamStatusData) => team.arrTeamStatusList.some((one) => one.uin === uin);
    const gone = known.arrTeamStatusList.filter((one) => !isIn(one) && (isOwn(one.uin) || !hasSides(team)));
    for (const [i, teamStatus] of gone.entries()) {
      // One after the other, as if each had said goodbye.
      const arrTeamStatusList = [...team.arrTeamStatusList, ...gone.slice(i + 1)];
      this.wsClient?.deliver('team/notify/NotifyLeaveTeam', { teamStatus, teamData: { ...team, arrTeamStatusList } });
    }
  }

  /**
   * Whether it is known already that somebody has left the player's team. If it is news that a friend has, the player is
   * told.
   */
  hasHeardOf({ uin, name }: TeamStatusData, team: TeamData): boolean {
    const known = battleServerData.getTeamData();
    if (known?.teamId !== team.teamId || isOwn(uin) || hasSides(team)) return false;
    const isNews = known.arrTeamStatusList.some((one) => one.uin === uin);
    if (isNews && team.matchType === MATCH_TYPE.NONE) this.tellLeave(uin, name);
    return !isNews;
  }

  private tellLeave(uin: number, name: string): void {
    if (uin !== this.sentAwayUin) this.announce(FORM_EVENT.QUEUE_LEFT, `${plainName(name)}离开了队伍`);
    // He may come back, and leave by himself then.
    else this.sentAwayUin = 0;
  }

  /** Tells the player that his friends' team is gone. In a battle, the battle itself does so. */
  tellEnd(teamId: number): void {
    const { battleCurrentMapId } = battleServerData;
    const team = battleServerData.getTeamData();
    const isNews = team?.teamId === teamId && team.matchType === MATCH_TYPE.NONE && teamId !== this.parting?.teamId;
    if (isNews && !battleCurrentMapId) this.announce(FORM_EVENT.QUEUE_LEFT, '队伍已经解散');
  }

  /**
   * Ends the player's time in a team. Returns false if that is no news: he may have heard it by the reply to his own
   * call, and may be in another team by now.
   */
  part({ battleResultType }: TeamStatusData, { teamId, matchType }: TeamData, isPresentTeam: boolean): boolean {
    if (teamId === lastPlace.get()?.teamId) lastPlace.set();
    if (teamId === this.leftTeamId && !isPresentTeam) return false;
    // Leaving the team of a match also ends the wait in that match's queue.
    if (battleServerData.matchStatusIn(matchType)) battleServerData.setTeamMatchMember(null);
    if (!isPresentTeam) return true;
    battleServerData.setTeamData(null);
    this.leftTeamId = teamId;
    const isOfFriends = matchType === MATCH_TYPE.NONE && battleResultType === BATTLE_RESULT_TYPE.NONE;
    if (isOfFriends && teamId !== this.parting?.teamId) this.announce(FORM_EVENT.QUEUE_LEFT, SENT_AWAY);
    return true;
  }

  /**
   * A server may say that the player is in a match, though none has called him on this line: it was found after he had
   * closed the page, or he plays on another device now. He leaves it, since it would keep him out of all others.
   */
  async ApiGetTeamMatchStatus(matchType: MATCH_TYPE): Reply<'team/match/GetTeamMatchStatus'> {
    const ask = () => this.call('team/match/GetTeamMatchStatus', { matchType });
    const wasTold = battleServerData.matchStatusIn(matchType) !== MATCH_STATUS.NONE;
    const reply = await ask();
    const isPlaying = succeeded(reply) && reply.res.matchStatus === MATCH_STATUS.PLAYING;
    if (!isPlaying || wasTold || battleServerData.getTeamData()) return reply;
    return (await this.leaveFoundMatch()) ? ask() : reply;
  }

  /** Enters a match queue, after leaving the queue of any other match. */
  async ApiEnterTeamMatch(matchType: MATCH_TYPE, roleMatchData: RoleMatchData): Reply<'team/match/EnterTeamMatch'> {
    const { SINGLE_MATCH, FOUR_PASS } = MATCH_TYPE;
    const awaitedMatch = await this.findQueue(matchType === FOUR_PASS ? SINGLE_MATCH : FOUR_PASS);
    const isElsewhere = awaitedMatch !== MATCH_TYPE.NONE && awaitedMatch !== matchType;
    if (isElsewhere && succeeded(await this.ApiCancelTeamMatch(roleServerData.getCurrentUin(), awaitedMatch)))
      this.announce(FORM_EVENT.QUEUE_LEFT, '已退出之前的匹配队列');
    const enter = () => this.call('team/match/EnterTeamMatch', { matchType, roleMatchData });
    const reply = await enter();
    return (await this.leaveForgottenTeam(reply)) ? enter() : reply;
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
    const ownBefore = battleServerData.getTeamData();
    const listed = await callField(this, 'team/battle/GetTeamDataList', []);
    if (!listed) return undefined;
    // Messages that arrived during the call may be newer than the list, so their teams are kept.
    const now = battleServerData.getTeamDatas();
    const isNews = ({ teamId }: TeamData) => now[teamId] !== before[teamId];
    const teams = [...listed.filter((team) => !isNews(team)), ...Object.values(now).filter(isNews)];
    battleServerData.setTeamDataList(teams);
    if (battleServerData.getTeamData() === ownBefore) this.takeOwnTeam(teams);
    return teams;
  }

  /**
   * The list also tells how the player's own team is, and that he has friends in one, if he has not heard of that before. A
   * team that a queue has formed while he was away is none that he can go on with: he leaves it when he wants another one.
   */
  private takeOwnTeam(teams: readonly TeamData[]): void {
    const { teamId } = battleServerData.getTeamData() ?? {};
    const own = teams.find((team) => ownPlaceIn(team) && !this.hasLeft(team));
    if (own && (teamId ? teamId === own.teamId : own.matchType === MATCH_TYPE.NONE))
      battleServerData.updateCurrentTeamData(roleServerData.getCurrentUin(), own);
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

  /** A lost connection ends the player's team, so a server may take a bind for a new beginning, and end it in a battle. */
  protected override async remind(): Promise<void> {}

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
    if (lost) this.announce(FORM_EVENT.CLIENT_MESSAGE_INFO, CLIENT_MESSAGE_FORM_TYPE.QUEUE, `连线中断，${lost}`);
  }

  /** `news.note` makes open screens redraw, as after a message of the server. */
  private forgetTeams(): void {
    news.note('team');
    const { awaitedMatch } = battleServerData;
    const team = battleServerData.getTeamData();
    if (team) keepPlace(team);
    else if (awaitedMatch) keepPlace({ teamId: 0, matchType: awaitedMatch });
    battleServerData.setTeamData(null);
    battleServerData.setTeamDataList([]);
    battleServerData.setTeamMatchMember(null);
    battleServerData.teamBattle = null;
  }
}

export const teamClient = new TeamClient();
