/**
 * The town: who stands where, and on which line. Players on different lines don't see each other. In messages, a line is
 * called a channel.
 */
import { GAME_CODE, PLAYER_VIEW_WIDTH } from '../../src/define';
import type { EntityStateData, RoomRoleData } from '../../src/protocols/records';
import { bindPlayer, bindTo } from '../accounts';
import { live } from '../kept';
import { guildBadgeOf } from '../logic/guild/state';
import type { Player } from '../Player';
import { hear, onLeave, serve, serveAnyone } from '../serve';
import type { World } from '../World';

const { SUCCESS, AUTH_CHECK_TOKEN_ERROR, ROOM_SWITCH_CHANNEL_NOT_EXIST, ROOM_ROLE_ENTITY_NOT_EXITS } = GAME_CODE;

const LINES = [1, 2, 3];
const LINE_CAPACITY = 50;
/** Everybody arrives here, before the gate. */
const SPAWN: EntityStateData = { positionX: 800, positionY: 160, direction: 0 };
/**
 * The answers to a player's steps tell him what others do. After so long without a step, he is told by a timer instead.
 */
const STILL_MS = 100;
/** Milliseconds between two runs of the timer that tells standing players about others. */
const TICK_MS = 50;

/** A player's place in the town. It is kept when he disconnects, as is the number of his last step. */
interface Visitor {
  player: Player;
  /** How the player looks; null while he is not in the town. */
  look: RoomRoleData | null;
  state: EntityStateData;
  line: number;
  lastSn: number;
  lastStepAt: number;
  /** Other players whose latest movements this one has not been told yet. */
  news: Set<Visitor>;
}

const visitorOf = live(
  (player: Player): Visitor => ({
    player,
    look: null,
    state: { ...SPAWN },
    line: 0,
    lastSn: 0,
    lastStepAt: 0,
    news: new Set(),
  }),
);

class Town {
  readonly present = new Set<Visitor>();
  private isTicking = false;

  constructor(private readonly world: World) {}

  onLine(line: number): Visitor[] {
    return [...this.present].filter((visitor) => visitor.line === line);
  }

  hasRoom(line: number): boolean {
    return LINES.includes(line) && this.onLine(line).length < LINE_CAPACITY;
  }

  /** What a player gets to see when he comes to a line: everybody there, himself included. */
  view(line: number) {
    const states = this.onLine(line).map(({ player, state }) => [player.uin, state]);
    return {
      distEntityStateDataList: Object.fromEntries(states) as Record<number, EntityStateData>,
      arrChannelRoleCountList: LINES.map((channelId) => ({ channelId, roleCount: this.onLine(channelId).length })),
    };
  }

  everybody(except?: Visitor): Player[] {
    return [...this.present].filter((visitor) => visitor !== except).map((visitor) => visitor.player);
  }

  /** Answers a player's step at once, and tells him what the others have done since the last answer. */
  step(visitor: Visitor): void {
    for (const other of this.onLine(visitor.line)) if (other !== visitor) other.news.add(visitor);
    visitor.lastStepAt = this.world.clock.now();
    this.tell(visitor);
    this.tick();
  }

  remove(visitor: Visitor): void {
    this.present.delete(visitor);
    this.dropNews(visitor);
  }

  /** When a player leaves a line, he and those who stay are told nothing more about each other. */
  dropNews(visitor: Visitor): void {
    for (const other of this.present) other.news.delete(visitor);
    visitor.news.clear();
  }

  /** Always tells the player's own state too. Without it his client would stop his figure. */
  private tell(visitor: Visitor): void {
    const moved = [visitor, ...visitor.news].map(({ player, state }) => ({ uin: player.uin, entityStateData: state }));
    visitor.news.clear();
    visitor.player.push('room/notify/NotifyEntityStateDataList', {
      lastSn: visitor.lastSn,
      arrEntityStateDataList: moved,
    });
  }

  private tick(): void {
    if (this.isTicking) return;
    this.isTicking = true;
    this.world.after(TICK_MS, () => {
      this.isTicking = false;
      const waiting = [...this.present].filter((visitor) => visitor.news.size);
      const now = this.world.clock.now();
      for (const visitor of waiting) if (now - visitor.lastStepAt >= STILL_MS) this.tell(visitor);
      if (waiting.length) this.tick();
    });
  }
}

const townOf = live((world: World) => new Town(world));

/** Where a player stands, for records that are sent outside the town. */
export function placeOf(player: Player) {
  const { state, line } = visitorOf(player);
  return { ...state, channelId: line || 1 };
}

export const isInTown = (player: Player): boolean => visitorOf(player).look !== null;

/** The residents who are in the town. */
export const townsfolkOf = (world: World): Player[] =>
  townOf(world)
    .everybody()
    .filter((player) => player.isInvented);

/** Call this for a client that has just started, since it counts its steps from the beginning. */
export function forgetSteps(player: Player): void {
  visitorOf(player).lastSn = 0;
}

const lookOf = (visitor: Visitor): RoomRoleData => ({ ...visitor.look!, ...visitor.state, channelId: visitor.line });

serveAnyone('room/RoomBind', bindTo('room'));

serveAnyone('room/EnterRoom', ({ token, uin, roomRoleData }, caller) => {
  const player = bindPlayer(caller, 'room', token, uin);
  if (!player) return AUTH_CHECK_TOKEN_ERROR;
  const town = townOf(caller.world);
  enterTown(player, roomRoleData);
  const arrRoomRoleUinList = town.everybody().map((one) => one.uin);
  return { code: SUCCESS, ...town.view(visitorOf(player).line), arrRoomRoleUinList };
});

export function enterTown(player: Player, look: RoomRoleData): void {
  const town = townOf(player.world);
  const visitor = visitorOf(player);
  town.remove(visitor);
  const wanted = [visitor.line, look.channelId, ...LINES];
  visitor.line = wanted.find((line) => town.hasRoom(line)) ?? 1;
  const { role, account, uin } = player;
  // The guild is filled in here: the client may not know yet that the player has joined one.
  visitor.look = { ...look, ...guildBadgeOf(player), uin, name: role.roleName, accountId: account.accountId };
  town.present.add(visitor);
  player.world.push(town.everybody(visitor), 'room/notify/NotifyEnterRoom', { roomRoleData: lookOf(visitor) });
}

/** Shows everybody in the town what has changed about a player, if he is there. */
export function changeLook(player: Player, change: Partial<RoomRoleData>): void {
  const visitor = visitorOf(player);
  if (!visitor.look) return;
  Object.assign(visitor.look, change);
  const { world } = player;
  world.push(townOf(world).everybody(), 'room/notify/NotifyRoomRoleData', { roomRoleData: lookOf(visitor) });
}

/** Moves a player. `sn` is the number of the step, which goes back to his own client. */
export function moveTo(player: Player, { positionX, positionY, direction }: EntityStateData, sn: number): void {
  const visitor = visitorOf(player);
  if (!visitor.look || sn <= visitor.lastSn) return;
  visitor.lastSn = sn;
  visitor.state = { positionX: Math.min(Math.max(positionX, 0), PLAYER_VIEW_WIDTH), positionY, direction };
  townOf(player.world).step(visitor);
}

hear('room/notify/EntityStateData', ({ sn, entityStateData }, player) => moveTo(player, entityStateData, sn));

serve('room/GetRoomRoleDataByUin', ({ uin }, player) => {
  const found = player.world.accounts.findPlayer(uin);
  const visitor = found && visitorOf(found);
  return visitor?.look ? { code: SUCCESS, roomRoleData: lookOf(visitor) } : ROOM_ROLE_ENTITY_NOT_EXITS;
});

serve('room/UpdateRoomRoleData', ({ level, vip, equipIds, petId }, player, later) => {
  if (!visitorOf(player).look) return ROOM_ROLE_ENTITY_NOT_EXITS;
  later(() => changeLook(player, { name: player.role.roleName, level, vip, equipIds, petId }));
  return SUCCESS;
});

serve('room/SwitchChannel', ({ switchChannelId }, player, later) => {
  const town = townOf(player.world);
  const visitor = visitorOf(player);
  const left = visitor.line;
  // Nothing changes for a player who chooses his own line. If he left it, the others there would no longer see him.
  if (visitor.look && left === switchChannelId) return { code: SUCCESS, ...town.view(left) };
  // A bare code: with empty lists the client would show an empty town.
  if (!visitor.look || !town.hasRoom(switchChannelId)) return ROOM_SWITCH_CHANNEL_NOT_EXIST;
  visitor.line = switchChannelId;
  town.dropNews(visitor);
  const message = { uin: player.uin, channelId: left, roomRoleData: lookOf(visitor) };
  later(() => player.world.push(town.everybody(visitor), 'room/notify/NotifyLeaveChannel', message));
  return { code: SUCCESS, ...town.view(visitor.line) };
});

export function leaveTown(player: Player): void {
  const visitor = visitorOf(player);
  if (!visitor.look) return;
  const town = townOf(player.world);
  visitor.look = null;
  town.remove(visitor);
  player.world.push(town.everybody(), 'room/notify/NotifyLeaveRoom', { uin: player.uin });
}

serve('room/LeaveRoom', (_request, player, later) => {
  later(() => leaveTown(player));
  return SUCCESS;
});

onLeave('room', leaveTown);
