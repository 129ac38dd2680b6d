/**
 * A second team server for tests. It was written from the protocol alone and takes liberties of its own, so that the
 * client does not come to need what the stand-in happens to do.
 */
import type { Player } from '../../sandbox/Player';
import { handlers, type Later, onLeave } from '../../sandbox/serve';
import type { World } from '../../sandbox/World';
import {
  BATTLE_RESULT_TYPE,
  GAME_CODE,
  MATCH_CAMP_GROUP,
  MATCH_STATUS,
  MATCH_TYPE,
  TEAM_STATUS,
} from '../../src/define';
import type { ApiRoute, Msg, MsgRoute, Req, Res } from '../../src/protocols';
import type { BattlePlayerData, SynchroBattleData, TeamData, TeamStatusData } from '../../src/protocols/records';

const { NONE, FOUR_PASS, SINGLE_MATCH } = MATCH_TYPE;
const FRAME_MS = 200;
const SEATS: Record<number, number> = { [NONE]: 2, [FOUR_PASS]: 4, [SINGLE_MATCH]: 2 };

/**
 * What a test may choose about this server's behaviour. Whatever it leaves out gets the default
 * set in the constructor.
 */
export interface Ways {
  /**
   * How the others hear that a member has left: his leave with the team as it goes on, with a team that is idle now,
   * after the team's deletion, the deletion alone, or the team alone, in which he is missing.
   */
  farewell: 'goesOn' | 'idle' | 'deletedFirst' | 'deleted';
  /** A team that a queue has formed is gone as soon as its first member has ended the battle. Nobody is told. */
  dissolves: boolean;
  /** How many frames go out together. */
  bunch: number;
  /** It notices at once whose line has broken. Otherwise he stays where he was. */
  noticesLoss: boolean;
}

type TeamRoute = Extract<ApiRoute, `team/${string}`>;
type Start = Req<'team/battle/StartTeamBattle'>;
/**
 * An answer is either a whole response or a bare code, which is enough when there is nothing else
 * to say.
 */
type Answers = { [R in TeamRoute]?: (request: Req<R>, player: Player) => Res<R> | GAME_CODE };

/**
 * A member's way through a battle: `isAway` is set when the team enters, `start` when he has
 * loaded and sent his data, `isReady` when he has set the battle up. `end` clears all three, so
 * that the next battle begins afresh.
 */
interface Member {
  player: Player;
  status: TeamStatusData;
  start?: Start;
  isReady?: boolean;
  isAway?: boolean;
}

class Team {
  /**
   * The order matters: the first member is the captain. When he leaves, the next one moves up
   * without any further step.
   */
  members: Member[] = [];
  status = TEAM_STATUS.READY;
  speeds = { speedValue: 1, maxSpeedValue: 1 };
  commands: SynchroBattleData[] = [];
  /**
   * Does nothing until `sendFrames` puts a timer's cancel function here, so a team can be
   * dissolved before its battle has begun.
   */
  stopFrames = () => {};

  constructor(
    readonly teamId: number,
    readonly matchType: MATCH_TYPE,
    public mapId: number,
    readonly guildId: number,
  ) {}

  get players(): Player[] {
    return this.members.map(({ player }) => player);
  }

  /**
   * Built anew at each reading, so it has to be read after the changes it should show. The captain
   * is derived from the order of the members; an empty team has captain 0 with an empty name,
   * which `leave` relies on when the last one goes.
   */
  get record(): TeamData {
    const { teamId, matchType, mapId, guildId, status, speeds, members } = this;
    const [captain] = members;
    const arrTeamStatusList = members.map((one) => ({ ...one.status, isCaptain: one === captain }));
    const captainUin = captain?.player.uin ?? 0;
    const captainName = captain?.status.name ?? '';
    const playerCount = members.length;
    const whose = { captainUin, captainName, playerCount, guildId };
    return { teamId, matchType, status, mapId, ...speeds, ...whose, arrTeamStatusList };
  }
}

let current: OtherTeams | null = null;
// Registered once, when the module loads, and therefore goes through `current`, the server
// constructed last. For a player without a team `leave` only returns a code.
onLeave('team', (player) => {
  if (current?.ways.noticesLoss) current.leave(player, BATTLE_RESULT_TYPE.EXCEPTION);
});

/** Takes the place of the stand-in's team server, in the whole file of the test. */
export class OtherTeams {
  readonly ways: Ways;
  readonly teams: Team[] = [];
  /** Members without a client, who do at once what a battle asks of them. */
  readonly puppets = new Set<Player>();
  private readonly queue: { player: Player; matchType: MATCH_TYPE; mapId: number }[] = [];
  private readonly steps = new Map<MsgRoute, () => void>();
  /**
   * Counted up before use, so the first team gets 71.
   */
  private lastId = 70;

  constructor(
    private readonly world: World,
    ways: Partial<Ways> = {},
  ) {
    this.ways = {
      farewell: 'goesOn',
      dissolves: true,
      bunch: 1,
      noticesLoss: true,
      ...ways,
    };
    current = this;
    // Field initialisers run before the constructor's body, so `answers` is already filled here
    // although it stands further down. Routes without an entry there keep the handler they had.
    for (const [route, answer] of Object.entries(this.answers)) {
      const run = async (request: never, player: Player, later: Later) => {
        const result = answer(request, player);
        // Puppets have no client to send requests, so they get their turn after any player's
        // request. It is handed to `later` instead of being taken inside the answer.
        later(() => this.playPuppets());
        return result;
      };
      handlers.set(route, { forPlayers: true, run: run as never });
    }
  }

  teamOf(player: Player): Team | undefined {
    return this.teams.find(({ players }) => players.includes(player));
  }

  /** Runs a step right after the next message of this kind. */
  after(route: MsgRoute, step: () => void): void {
    // There is one step for each route: a second call before the message replaces the first.
    // `push` removes the step when it runs, so it has to be set again for another message.
    this.steps.set(route, step);
  }

  private readonly answers: Answers = {
    'team/battle/JoinTeam': ({ teamId, mapId, guildId }, player) => {
      if (this.teamOf(player)) return GAME_CODE.TEAM_IN_TEAM;
      // Without a team id the player founds a team of friends. An unknown id founds nothing and
      // ends in TEAM_NOT_EXIST.
      const team = teamId ? this.teams.find((one) => one.teamId === teamId) : this.found(NONE, mapId, guildId);
      if (!team) return GAME_CODE.TEAM_NOT_EXIST;
      if (team.members.length >= SEATS[NONE]!) return GAME_CODE.TEAM_FULL;
      this.seat(team, player);
      this.tellUpdate(team);
      return { code: GAME_CODE.SUCCESS, teamData: team.record };
    },
    'team/battle/LeaveTeam': ({ battleResultType }, player) => this.leave(player, battleResultType),
    'team/battle/KickTeam': ({ kickUin }, player) => {
      const team = this.teamOf(player);
      const member = team?.players.find(({ uin }) => uin === kickUin);
      if (!team) return GAME_CODE.TEAM_NOT_EXIST;
      if (team.players[0] !== player) return GAME_CODE.TEAM_NOT_CAPTAIN;
      // Being kicked takes the same path as leaving, so the others hear of it in the way
      // `farewell` says.
      return member ? this.leave(member, BATTLE_RESULT_TYPE.NONE) : GAME_CODE.TEAM_NOT_IN_TEAM;
    },
    'team/battle/GetTeamDataList': () => {
      if (!this.teams.length) return GAME_CODE.TEAM_NULL;
      return { code: GAME_CODE.SUCCESS, arrTeamDataList: this.teams.map(({ record }) => record) };
    },
    'team/battle/ChangeMap': ({ mapId }, player) => {
      const team = this.teamOf(player);
      if (!team) return GAME_CODE.TEAM_ID_INVALID;
      team.mapId = mapId;
      this.tellUpdate(team);
      return GAME_CODE.SUCCESS;
    },
    'team/battle/EnterTeamBattle': (_request, player) => {
      const team = this.teamOf(player);
      // A player without a team gets this code too, because the status is then undefined.
      if (team?.status !== TEAM_STATUS.READY) return GAME_CODE.TEAM_IS_GAME_PLAYING;
      this.enterBattle(team);
      return GAME_CODE.SUCCESS;
    },
    'team/battle/ReportLoadProgress': ({ finished, total }, player) => {
      const team = this.teamOf(player);
      if (!team) return GAME_CODE.TEAM_ID_INVALID;
      // Has to come before the record is read below, or the notice would carry the previous
      // progress.
      Object.assign(this.memberOf(team, player).status, { finished, total });
      const { teamId, arrTeamStatusList } = team.record;
      this.push(team.players, 'team/notify/NotifyLoadProgress', { teamId, arrTeamStatusList, loadingTime: 0 });
      return GAME_CODE.SUCCESS;
    },
    'team/battle/StartTeamBattle': (request, player) => {
      const team = this.teamOf(player);
      if (!team) return GAME_CODE.TEAM_ID_INVALID;
      this.start(team, player, request);
      return GAME_CODE.SUCCESS;
    },
    'team/battle/ReportInitBattle': (_request, player) => {
      const team = this.teamOf(player);
      if (!team) return GAME_CODE.TEAM_ID_INVALID;
      this.ready(team, player);
      return GAME_CODE.SUCCESS;
    },
    'team/synchro/SendSynchroBattleData': ({ synchroBattleData }, player) => {
      const team = this.teamOf(player);
      if (!team) return GAME_CODE.TEAM_ID_INVALID;
      // Only collected here. The next frame carries it to the whole team, the sender included.
      team.commands.push(synchroBattleData);
      return GAME_CODE.SUCCESS;
    },
    'team/battle/EndTeamBattle': ({ battleResultType }, player) => {
      const team = this.teamOf(player);
      if (!team) return GAME_CODE.TEAM_ID_INVALID;
      this.end(team, player, battleResultType);
      return GAME_CODE.SUCCESS;
    },
    'team/match/EnterTeamMatch': ({ matchType, roleMatchData }, player) => {
      if (this.teamOf(player)) return GAME_CODE.TEAM_IN_TEAM;
      if (this.queue.some((one) => one.player === player)) return GAME_CODE.TEAM_IN_MATCHING;
      this.wait(player, matchType, roleMatchData.mapId);
      return GAME_CODE.SUCCESS;
    },
    'team/match/CancelTeamMatch': ({ matchType }, player) => {
      const index = this.queue.findIndex((one) => one.player === player);
      if (index < 0) return GAME_CODE.TEAM_NOT_IN_TEAM;
      this.queue.splice(index, 1);
      // Comes after the removal, so that the reported count no longer includes him.
      this.report(player, matchType, MATCH_STATUS.NONE);
      return GAME_CODE.SUCCESS;
    },
    'team/match/GetTeamMatchStatus': ({ matchType }, player) => {
      const waiting = this.queue.filter((one) => one.matchType === matchType);
      // Teams of friends have the type NONE, so without the first condition a question about NONE
      // would report them as a match being played.
      const isPlaying = matchType !== NONE && this.teamOf(player)?.matchType === matchType;
      const isWaiting = waiting.some((one) => one.player === player);
      const matchStatus = isPlaying ? MATCH_STATUS.PLAYING : isWaiting ? MATCH_STATUS.IDLE : MATCH_STATUS.NONE;
      return { code: GAME_CODE.SUCCESS, teamCount: 0, memberCount: waiting.length, matchStatus };
    },
  };

  // Teams and queues

  private found(matchType: MATCH_TYPE, mapId: number, guildId = 0): Team {
    const team = new Team(++this.lastId, matchType, mapId, guildId);
    this.teams.push(team);
    return team;
  }

  private seat(team: Team, player: Player, campGroup = MATCH_CAMP_GROUP.NONE): void {
    const { uin, role } = player;
    const flags = { isCaptain: false, isStartBattle: false, status: 0, campGroup, pvpLevel: 1 };
    const progress = { battleResultType: BATTLE_RESULT_TYPE.NONE, finished: 0, total: 0 };
    const status = { uin, name: role.roleName, level: 9, equipIds: [], logicGroupId: 1, ...flags, ...progress };
    team.members.push({ player, status });
  }

  /** Somebody without a client joins a team of friends, or founds one. */
  addPuppet(puppet: Player, mapId: number, team = this.found(NONE, mapId)): void {
    // Seats the puppet directly, without the checks of JoinTeam. From here on `playPuppets` acts
    // for him.
    this.puppets.add(puppet);
    this.seat(team, puppet);
    this.tellUpdate(team);
  }

  /** Puts somebody into a queue. A match is made as soon as there are enough. */
  wait(player: Player, matchType: MATCH_TYPE, mapId: number): void {
    this.queue.push({ player, matchType, mapId });
    this.report(player, matchType, MATCH_STATUS.IDLE);
    // Contains the waiting players of this type in order of arrival. It is a copy, so the queue
    // can be shortened while looping over it.
    const found = this.queue.filter((one) => one.matchType === matchType);
    if (found.length < SEATS[matchType]!) return;
    for (const one of found) this.queue.splice(this.queue.indexOf(one), 1);
    const team = this.found(matchType, mapId);
    const camps = matchType === SINGLE_MATCH;
    // The one who waited longest is seated first and becomes captain. In a single match the index
    // is also the camp: the first gets 0, the second 1.
    for (const [i, one] of found.entries()) this.seat(team, one.player, camps ? i : MATCH_CAMP_GROUP.NONE);
    // Nobody is told when this has ended.
    for (const one of found) this.report(one.player, matchType, MATCH_STATUS.PLAYING);
    // No request comes in at this moment, so the puppets have to be given their turn explicitly.
    this.world.after(500, () => {
      this.enterBattle(team);
      this.playPuppets();
    });
  }

  private report(player: Player, matchType: MATCH_TYPE, matchStatus: MATCH_STATUS): void {
    const memberCount = this.queue.length;
    const notice = { matchType, teamCount: 0, memberCount, uin: player.uin, matchStatus };
    this.push([player], 'team/notify/NotifyTeamMatchMember', notice);
  }

  leave(player: Player, battleResultType: BATTLE_RESULT_TYPE): GAME_CODE {
    const team = this.teamOf(player);
    if (!team) return GAME_CODE.TEAM_ID_INVALID;
    const { farewell } = this.ways;
    // Everybody connected to the team server hears of a leave, not just the team.
    const audience = this.world.online('team');
    const member = this.memberOf(team, player);
    team.members.splice(team.members.indexOf(member), 1);
    // A team ends when its last member goes. With any `farewell` but 'goesOn' it also ends when
    // somebody leaves in the middle of a battle, even if others remain.
    const isOver = !team.members.length || (farewell !== 'goesOn' && member.isAway === true);
    if (isOver) this.dissolve(team);
    const { teamId } = team;
    // Read after the removal and a possible `dissolve`, so the team appears without him and, if it
    // is over, as idle. His own status goes along separately, with the reason for leaving.
    const told = { teamStatus: { ...member.status, battleResultType }, teamData: team.record };
    if (isOver && farewell !== 'idle') this.push(audience, 'team/notify/NotifyDeleteTeamById', { teamId });
    if (!isOver || farewell !== 'deleted') this.push(audience, 'team/notify/NotifyLeaveTeam', told);
    // The one who left may have been the last the others were waiting for.
    if (!isOver && team.status === TEAM_STATUS.INIT_BATTLE) this.beginIfReady(team);
    // Deliberately no `else`: `beginIfReady` may just have changed the status to GAMING, and then
    // the others get the update as well.
    if (!isOver && team.status === TEAM_STATUS.GAMING) {
      this.restIfAllAreBack(team);
      this.tellUpdate(team);
    }
    return GAME_CODE.SUCCESS;
  }

  /** The team is gone. Nobody is told. */
  dissolve(team: Team): void {
    // The team must still be in `teams`: for one that is not, `indexOf` gives -1 and `splice`
    // would take out the last team. Callers that tell of the end read the record afterwards, when
    // it shows IDLE.
    team.stopFrames();
    team.status = TEAM_STATUS.IDLE;
    this.teams.splice(this.teams.indexOf(team), 1);
  }

  // Battles

  private enterBattle(team: Team): void {
    team.status = TEAM_STATUS.LOADING;
    // From now on each counts as away until his own EndTeamBattle, whatever the others do.
    for (const member of team.members) member.isAway = true;
    this.push(team.players, 'team/notify/EnterTeamBattle', { teamData: team.record });
    if (team.matchType !== SINGLE_MATCH) this.tellUpdate(team);
  }

  private start(team: Team, player: Player, start: Start): void {
    const member = this.memberOf(team, player);
    member.start = start;
    member.status.isStartBattle = true;
    // The captain's speeds count for the whole team; what the others send is ignored.
    if (member === team.members[0]) team.speeds = { speedValue: start.speedValue, maxSpeedValue: start.maxSpeedValue };
    this.tellUpdate(team);
    // The battle data goes out once, when the last member has sent his. Until then the others only
    // see in the update who has started.
    if (!team.members.every((one) => one.start)) return;
    team.status = TEAM_STATUS.INIT_BATTLE;
    const starts = team.members.map((one) => [one.player.uin, one.start!] as const);
    this.push(team.players, 'team/notify/InitTeamBattle', {
      teamData: team.record,
      distBattlePlayerDatas: Object.fromEntries(starts.map(([uin, { battlePlayerData }]) => [uin, battlePlayerData])),
      distPlayerBattleCardDatas: Object.fromEntries(
        starts.map(([uin, { distBattleCardData }]) => [uin, distBattleCardData]),
      ),
    });
  }

  private ready(team: Team, player: Player): void {
    this.memberOf(team, player).isReady = true;
    this.beginIfReady(team);
  }

  private beginIfReady(team: Team): void {
    // Reached from `ready` and from `leave`, since either can remove the last obstacle.
    if (!team.members.every((one) => one.isReady)) return;
    team.status = TEAM_STATUS.GAMING;
    // Nobody waits for the start any more. Who is still away is known to the server alone.
    for (const { status } of team.members) status.isStartBattle = false;
    this.push(team.players, 'team/notify/StartTeamBattle', { teamData: team.record });
    // Commands sent before the start are dropped, so the first frame holds only what came after
    // it.
    team.commands = [];
    // A step set with `after` runs inside the push above and may have dissolved the team. Its
    // `stopFrames` could not have stopped a timer that is only set now.
    if (this.teams.includes(team)) this.sendFrames(team);
  }

  private sendFrames(team: Team): void {
    const { bunch } = this.ways;
    // Each timer fires once and sets the next. With a `bunch` of 3 it fires after 600 ms and sends
    // three messages, the commands in the first and two empty ones, so the average stays at one in
    // 200 ms.
    team.stopFrames = this.world.after(FRAME_MS * bunch, () => {
      const arrSynchroBattleDataList = team.commands;
      // Emptied before the push, so that a command arriving from now on goes into the next frame
      // and none is sent twice.
      team.commands = [];
      this.push(team.players, 'team/synchro/SynchroBattleData', { arrSynchroBattleDataList });
      for (let i = 1; i < bunch; i++)
        this.push(team.players, 'team/synchro/SynchroBattleData', { arrSynchroBattleDataList: [] });
      if (this.teams.includes(team)) this.sendFrames(team);
    });
  }

  private end(team: Team, player: Player, battleResultType: BATTLE_RESULT_TYPE): void {
    const member = this.memberOf(team, player);
    Object.assign(member, { isAway: false, isReady: false, start: undefined });
    Object.assign(member.status, { isStartBattle: false, battleResultType });
    // With `dissolves`, a queue's team is gone for the others too: when they report their own end,
    // they get TEAM_ID_INVALID.
    if (team.matchType !== NONE && this.ways.dissolves) {
      this.dissolve(team);
      return;
    }
    this.restIfAllAreBack(team);
    this.tellUpdate(team);
  }

  private restIfAllAreBack(team: Team): void {
    // As long as one member is still in the battle the frames go on, also for those who are back.
    if (team.members.some((one) => one.isAway)) return;
    team.stopFrames();
    team.status = TEAM_STATUS.READY;
    this.push(team.players, 'team/notify/EndTeamBattle', {});
  }

  private playPuppets(): void {
    // A copy, because `end` may take a team out of the list during the loop.
    for (const team of [...this.teams]) {
      // The flags are read once for each puppet, so he takes at most one step in a turn. With one
      // client and one puppet, he starts after the client's StartTeamBattle and is ready after its
      // ReportInitBattle.
      for (const { player, start, isReady, isAway } of team.members) {
        if (!this.puppets.has(player)) continue;
        // A puppet has no battle data of his own and borrows that of the first member who has
        // started. Before that he cannot start.
        const model = team.members.find((one) => one.start)?.start;
        if (isAway && !start && model) this.start(team, player, lend(model, player));
        else if (start && !isReady && team.status === TEAM_STATUS.INIT_BATTLE) this.ready(team, player);
        else if (isReady && team.members.some((one) => !one.isAway)) this.end(team, player, BATTLE_RESULT_TYPE.NONE);
      }
    }
  }

  // What is told

  private memberOf(team: Team, player: Player): Member {
    // The player must belong to the team. Callers get the team from `teamOf` or the player from
    // its members.
    return team.members.find((one) => one.player === player)!;
  }

  private tellUpdate(team: Team): void {
    const told = { teamId: team.teamId, teamData: team.record };
    // Teams of friends are announced to everybody online, as anyone may join them. A queue's team
    // concerns only its members.
    const audience = team.matchType === NONE ? this.world.online('team') : team.players;
    this.push(audience, 'team/notify/NotifyUpdateTeamData', told);
  }

  private push<R extends MsgRoute>(players: Player[], route: R, message: Msg<R>): void {
    this.world.push(players, route, message);
    const step = this.steps.get(route);
    // Removed before it runs, so a step that causes another message of this kind does not call
    // itself, and may set a new step for the same route.
    this.steps.delete(route);
    step?.();
  }
}

/** A player's data for a battle, as if they were another's. */
function lend(start: Start, { uin }: Player): Start {
  const battlePlayerData: BattlePlayerData = { ...start.battlePlayerData, uin };
  // Each card names its owner as well, so the id is replaced there too. The lender's own data
  // stays unchanged.
  const cards = Object.entries(start.distBattleCardData).map(([id, card]) => [id, { ...card, uin }]);
  return { ...start, battlePlayerData, distBattleCardData: Object.fromEntries(cards) };
}
