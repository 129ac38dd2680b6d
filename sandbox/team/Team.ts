import {
  BATTLE_RESULT_TYPE,
  MATCH_CAMP_GROUP,
  MATCH_TYPE,
  SYNCHRO_TYPE,
  TEAM_LIMIT,
  TEAM_STATUS,
} from '../../src/define';
import { FOUR_PASS_SPEED } from '../../src/define/battle';
import type {
  BattleCardData,
  BattlePlayerData,
  SynchroBattleData,
  TeamData,
  TeamStatusData,
} from '../../src/protocols/records';
import { guildOf } from '../logic/guild/state';
import type { Player } from '../Player';
import type { World } from '../World';
import type { Bot, Move } from './Bot';
import { LockStep } from './LockStep';

const { READY, LOADING, INIT_BATTLE, GAMING, IDLE } = TEAM_STATUS;
const PROGRESS_MS = 200;
const MATCH_SPEED = 1;

export interface BattleSetup {
  player: BattlePlayerData;
  cards: Record<string, BattleCardData>;
  speedValue: number;
  maxSpeedValue: number;
}

interface Entrant {
  campGroup?: MATCH_CAMP_GROUP;
  pvpLevel?: number;
  bot?: Bot;
}

/** How far a member has come with the current battle. */
interface Seat {
  player: Player;
  /** Set if the server plays this member. Nobody waits for him. */
  bot?: Bot;
  status: TeamStatusData;
  setup: BattleSetup | null;
  isLoaded: boolean;
  isReady: boolean;
  hasEnded: boolean;
}

/** Players who go into battle together, from the lobby to the end of the battle and back. */
export class Team {
  private readonly seats: Seat[] = [];
  private status = READY;
  private speedValue = 1;
  private maxSpeedValue = 2;
  private clock: LockStep | null = null;
  /** What the bots still have to do, the next move first. */
  private botMoves: Move[] = [];
  private loadStart = 0;
  private isLoading = false;
  private cancelProgress: (() => void) | null = null;

  constructor(
    private readonly world: World,
    readonly teamId: number,
    readonly matchType: MATCH_TYPE,
    private mapId: number,
    /** Tells everybody who looks at the list of teams. */
    private readonly publish: (team: Team, except?: Player) => void,
  ) {}

  get data(): TeamData {
    return this.recordOf(this.seats);
  }

  get players(): Player[] {
    return this.seats.map((seat) => seat.player);
  }

  get isOpen(): boolean {
    return this.status === READY;
  }

  /** Whether the members fight each other. */
  get hasSides(): boolean {
    return this.matchType === MATCH_TYPE.SINGLE_MATCH || this.matchType === MATCH_TYPE.DOUBLE_MATCH;
  }

  /** The captain is whoever has been in the team longest. */
  isCaptain(player: Player): boolean {
    return this.seats[0]?.player === player;
  }

  add(player: Player, { campGroup = MATCH_CAMP_GROUP.NONE, pvpLevel = 0, bot }: Entrant = {}): void {
    const status: TeamStatusData = {
      uin: player.uin,
      name: player.role.roleName,
      level: player.level,
      equipIds: player.wornEquips.map((equip) => equip.itemId),
      logicGroupId: player.role.groupId,
      isCaptain: false,
      isStartBattle: false,
      status: this.status,
      campGroup,
      pvpLevel,
      battleResultType: BATTLE_RESULT_TYPE.NONE,
      finished: 0,
      total: 0,
    };
    const seat = { player, bot, status, setup: null, isLoaded: false, isReady: false, hasEnded: false };
    // A player who joins a resident's team leads it, since a resident would never begin the battle.
    const leads = !bot && this.matchType === MATCH_TYPE.NONE && this.seats.every((other) => other.bot);
    if (leads) this.seats.unshift(seat);
    else this.seats.push(seat);
  }

  changeMap(mapId: number): void {
    this.mapId = mapId;
    this.publish(this);
  }

  /** Opens the battle scene of all members. */
  enterBattle(): void {
    this.status = LOADING;
    this.loadStart = this.world.clock.now();
    this.isLoading = true;
    for (const seat of this.seats) {
      Object.assign(seat, { setup: null, isLoaded: false, isReady: false, hasEnded: false });
      Object.assign(seat.status, { isStartBattle: false, finished: 0, total: 0, battleResultType: 0 });
    }
    this.botMoves = this.seats.flatMap((seat) => this.startBot(seat)).sort((a, b) => a.second - b.second);
    this.world.push(this.players, 'team/notify/EnterTeamBattle', { teamData: this.data });
  }

  private startBot({ player, bot, status }: Seat): Move[] {
    if (!bot) return [];
    const { setup, moves } = bot(this.mapId);
    this.start(player, setup);
    Object.assign(status, { finished: 1, total: 1 });
    return moves;
  }

  reportLoading(player: Player, finished: number, total: number): void {
    const seat = this.seatOf(player);
    if (!seat || !this.isLoading) return;
    Object.assign(seat.status, { finished, total });
    seat.isLoaded = finished >= total;
    // Progress is shown a few times a second, however often it is reported.
    this.cancelProgress ??= this.world.after(PROGRESS_MS, () => this.pushProgress());
    this.advance();
  }

  /** A member has chosen his cards. False when no battle waits for him. */
  start(player: Player, setup: BattleSetup): boolean {
    const seat = this.seatOf(player);
    if (!seat || this.status !== LOADING) return false;
    const { campGroup } = seat.status;
    const { uin } = player;
    // The logic server has made these records without knowing the team. Scores go to the owner of a card.
    seat.setup = {
      ...setup,
      player: { ...setup.player, uin, teamId: this.teamId, campGroup },
      cards: Object.fromEntries(Object.entries(setup.cards).map(([id, card]) => [id, { ...card, uin }])),
    };
    // A client that had nothing to load has not reported any progress.
    seat.isLoaded = true;
    seat.status.isStartBattle = true;
    return true;
  }

  ready(player: Player): void {
    const seat = this.seatOf(player);
    if (seat && this.status === INIT_BATTLE) seat.isReady = true;
    this.advance();
  }

  /** Takes a command into the next frame. False when it cannot be one. */
  command(player: Player, command: SynchroBattleData): boolean {
    if (this.status !== GAMING || !this.seatOf(player) || !(command.type in SYNCHRO_TYPE)) return false;
    const isSpeed = command.type === SYNCHRO_TYPE.FRAME;
    if (isSpeed && !(Number.isInteger(command.id) && command.id >= 1 && command.id <= this.speedLimit)) return false;
    if (!this.clock?.add({ ...command, uin: player.uin })) return false;
    // Team records that are sent later must not set the clients back to the old speed.
    if (isSpeed) this.speedValue = command.id;
    return true;
  }

  end(player: Player, battleResultType: number): void {
    const seat = this.seatOf(player);
    if (!seat) return;
    seat.hasEnded = true;
    seat.status.isStartBattle = false;
    if (this.matchType === MATCH_TYPE.SINGLE_MATCH && battleResultType === BATTLE_RESULT_TYPE.OUR_ESCAPE) {
      // The opponent of a player who gives up has won the match.
      const others = this.seats.filter((other) => other !== seat);
      this.world.push(
        others.map((other) => other.player),
        'team/notify/NotifyLeaveTeam',
        { teamStatus: { ...this.statusOf(seat), battleResultType }, teamData: this.recordOf(others) },
      );
    }
    this.publish(this);
    this.advance();
  }

  remove(player: Player, battleResultType: number): void {
    const seat = this.seatOf(player);
    if (!seat) return;
    const members = this.players;
    const teamStatus = { ...this.statusOf(seat), battleResultType };
    this.seats.splice(this.seats.indexOf(seat), 1);
    if (this.seats.every((other) => other.bot)) {
      this.seats.length = 0;
      this.stopBattle();
      this.status = IDLE;
    }
    this.world.push(members, 'team/notify/NotifyLeaveTeam', { teamStatus, teamData: this.data });
    this.advance();
  }

  /** Goes on to the next state as soon as all members are ready for it. */
  advance(): void {
    const playing = this.playing;
    if (this.isLoading && playing.every((seat) => seat.isLoaded)) {
      this.stopLoading();
      this.world.push(this.players, 'team/notify/NotifyLoadEnd', {});
    }
    if (this.status === LOADING && playing.length && playing.every((seat) => seat.setup)) this.initBattle();
    if (this.status === INIT_BATTLE && playing.length && playing.every((seat) => seat.isReady)) this.startClock();
    if (this.status !== READY && this.seats.length && !playing.length) this.finishBattle();
  }

  /** The members for whom the battle waits. */
  private get playing(): Seat[] {
    return this.seats.filter((seat) => !seat.hasEnded && !seat.bot);
  }

  private get speedLimit(): number {
    if (this.hasSides) return MATCH_SPEED;
    return this.matchType === MATCH_TYPE.FOUR_PASS ? FOUR_PASS_SPEED : this.maxSpeedValue;
  }

  private recordOf(seats: readonly Seat[]): TeamData {
    const captain = seats[0]?.player;
    return {
      teamId: this.teamId,
      matchType: this.matchType,
      status: this.status,
      mapId: this.mapId,
      captainUin: captain?.uin ?? 0,
      captainName: captain?.role.roleName ?? '',
      guildId: (captain && guildOf(captain)?.guildId) ?? 0,
      playerCount: seats.length,
      speedValue: this.speedValue,
      maxSpeedValue: this.maxSpeedValue,
      arrTeamStatusList: seats.map((seat) => this.statusOf(seat)),
    };
  }

  private statusOf(seat: Seat): TeamStatusData {
    return { ...seat.status, isCaptain: seat === this.seats[0], status: this.status };
  }

  private seatOf(player: Player): Seat | undefined {
    return this.seats.find((seat) => seat.player === player);
  }

  private pushProgress(): void {
    this.cancelProgress = null;
    this.world.push(this.players, 'team/notify/NotifyLoadProgress', {
      teamId: this.teamId,
      arrTeamStatusList: this.data.arrTeamStatusList,
      loadingTime: Math.floor((this.world.clock.now() - this.loadStart) / 1000),
    });
  }

  /** The slowest member sets the speed. */
  private initBattle(): void {
    const setups = this.seats.flatMap(({ player, setup }) => (setup ? [[player.uin, setup] as const] : []));
    this.status = INIT_BATTLE;
    this.speedValue = Math.min(...setups.map(([, setup]) => setup.speedValue));
    this.maxSpeedValue = Math.min(...setups.map(([, setup]) => setup.maxSpeedValue));
    this.world.push(this.players, 'team/notify/InitTeamBattle', {
      teamData: this.data,
      distBattlePlayerDatas: Object.fromEntries(setups.map(([uin, setup]) => [uin, setup.player])),
      distPlayerBattleCardDatas: Object.fromEntries(setups.map(([uin, setup]) => [uin, setup.cards])),
    });
  }

  private startClock(): void {
    this.status = GAMING;
    // Clients throw away frames that arrive before this message.
    this.world.push(this.players, 'team/notify/StartTeamBattle', { teamData: this.data });
    let second = 0;
    this.clock = new LockStep(this.world, (arrSynchroBattleDataList) => {
      second += (this.speedValue * TEAM_LIMIT.SYNCHRO_DATA_MILLISECOND) / 1000;
      while (this.botMoves[0] && this.botMoves[0].second <= second) this.clock?.add(this.botMoves.shift()!.command);
      const players = this.playing.map((seat) => seat.player);
      this.world.push(players, 'team/synchro/SynchroBattleData', { arrSynchroBattleDataList });
    });
  }

  /** Runs when all members have ended: the message ends the battle on every client, however far a slow one has come. */
  private finishBattle(): void {
    this.stopBattle();
    this.status = READY;
    this.world.push(this.players, 'team/notify/EndTeamBattle', {});
    this.publish(this);
  }

  private stopBattle(): void {
    this.stopLoading();
    this.clock?.stop();
    this.clock = null;
  }

  /** Stops telling the members how far the others have loaded. */
  private stopLoading(): void {
    this.isLoading = false;
    this.cancelProgress?.();
    this.cancelProgress = null;
  }
}
