/** Chat, and who comes online. */
import { MathUtil } from '../../src/core/mathUtil';
import { COMM_CANNEL, GAME_CODE, GAME_PROP_ID, PUNISH_METHOD_TYPE } from '../../src/define';
import { bindPlayer, bindTo } from '../accounts';
import { guildOf } from '../logic/guild/state';
import type { Player } from '../Player';
import { isInTown } from '../room/town';
import { onSeed, serve, serveAnyone } from '../serve';
import { lobbyOf } from '../team/lobby';
import { answerLine } from './answers';
import { announceLogin, say } from './lines';

const { SUCCESS, AUTH_CHECK_TOKEN_ERROR, CHAT_TOO_LONG, PLAYER_IS_OFFLINE } = GAME_CODE;
const { FORBID_CHAT, INVALID_PARAM, PROP_NOT_ENOUGH, GUILD_NOT_MEMBER, TEAM_NOT_IN_TEAM } = GAME_CODE;
const { HALL, GUILD, TEAM, SINGLE } = COMM_CANNEL;
const CHANNELS: string[] = [HALL, GUILD, TEAM, SINGLE];
const MAX_MESSAGE = 500;
const FREE_HALL_LEVEL = 40;
const LOUDSPEAKER = MathUtil.hex2int(GAME_PROP_ID.LOUDSPEAKER);

/** Whom a player can reach in the channels of his guild and his team. A client names the hearers itself. */
const MATES: Record<string, ((player: Player) => readonly number[]) | undefined> = {
  // An empty list means that the player has no guild, which `SendChat` refuses. A channel without
  // an entry here has no such check.
  [GUILD]: (player) => guildOf(player)?.members.map(({ roleUin }) => roleUin) ?? [],
  [TEAM]: (player) =>
    lobbyOf(player.world)
      .teamOf(player)
      ?.players.map(({ uin }) => uin) ?? [],
};

serveAnyone('comm/CommBind', bindTo('comm'));

serveAnyone('comm/EntryComm', ({ token, uin }, caller, later) => {
  // Read this before `bindPlayer`, which sets `server` to 'comm' itself. A connection that is
  // bound already is not announced again.
  const wasOnline = caller.connection?.server === 'comm';
  const player = bindPlayer(caller, 'comm', token, uin);
  if (!player) return AUTH_CHECK_TOKEN_ERROR;
  if (!wasOnline) later(() => announceLogin(player));
  return SUCCESS;
});

serve('comm/chat/SendChat', ({ messageData }, player, later) => {
  // Only these fields are passed on: with the others a player could pretend to be somebody else, or the server.
  const { message, channel = '', targetUin = 0, dictSendUin = {} } = messageData;
  if (player.role.punishMethod === PUNISH_METHOD_TYPE.PROHIBITION) return FORBID_CHAT;
  // A message without a channel ends here too, since the default '' is not in the list.
  if (!CHANNELS.includes(channel)) return INVALID_PARAM;
  if (message.length > MAX_MESSAGE) return CHAT_TOO_LONG;
  const target = player.world.accounts.findPlayer(targetUin);
  // A role that the server plays has no connection to look at, so being in town counts instead.
  const isReached = target && (target.isInvented ? isInTown(target) : target.connections.comm);
  if (channel === SINGLE && !isReached) return PLAYER_IS_OFFLINE;
  // Level 40 still speaks for free, level 41 pays one loudspeaker. This stays behind the other
  // checks that can refuse a hall line, so that a refused line costs nothing.
  if (channel === HALL && player.level > FREE_HALL_LEVEL && !player.takeProp(LOUDSPEAKER, 1)) return PROP_NOT_ENOUGH;
  const mates = MATES[channel]?.(player);
  if (mates?.length === 0) return channel === GUILD ? GUILD_NOT_MEMBER : TEAM_NOT_IN_TEAM;
  // With mates 10001 and 10002, a client's list of 10002 and 10009 shrinks to 10002. In the hall
  // and in single chat `mates` is undefined, so every list comes out empty.
  const named = Object.entries(dictSendUin).map(([id, uins]) => [id, uins.filter((uin) => mates?.includes(uin))]);
  const line = { message, channel, targetUin, dictSendUin: Object.fromEntries(named) };
  later(() => {
    say(player, line);
    answerLine(player, line);
  });
  return SUCCESS;
});

// The stand-in has no moderators who would read the record.
serve('logic/game/RecordChatData', () => SUCCESS);

onSeed((player, kind) => {
  // Tops up to 30 and never lowers: 12 becomes 30, 45 stays. Writing to `props` directly sends no
  // notification, unlike `changeProps`.
  if (kind === 'demo') player.props.set(LOUDSPEAKER, Math.max(player.propCount(LOUDSPEAKER), 30));
});
