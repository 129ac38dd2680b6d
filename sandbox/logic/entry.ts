import { GAME_CODE, ROLE_BASE_ID } from '../../src/define';
import { SERVER_TYPE } from '../../src/define/client';
import { bindPlayer, isSuperseded } from '../accounts';
import { addressOf, GROUP_ID } from '../hall/auth';
import { live } from '../kept';
import type { Player } from '../Player';
import { forgetSteps, placeOf } from '../room/town';
import { hashToken } from '../secrets';
import { type Caller, pushFeatures, serve, serveAnyone } from '../serve';

const TOWN = 3;
const BASE_IDS = Object.values(ROLE_BASE_ID).filter((id) => typeof id === 'number');

/** The first bind belongs to the login. Every later one follows a lost connection or a restart of the server. */
const visitOf = live((_player: Player) => ({ awaitsFirstBind: false }));

serveAnyone('logic/EntryLogic', async ({ token, groupId }, caller) => {
  if (groupId !== GROUP_ID) return GAME_CODE.SERVER_SYSTEM_MAINTENANCE;
  await caller.world.content.refresh();
  const account = caller.world.accounts.findByToken(token);
  if (!account || !caller.connection?.isOpen) return GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
  // Only one device may play at a time. The earlier one is told, so that it doesn't reconnect by itself.
  if (account.player.connections.logic !== caller.connection) account.player.kick();
  account.entryHash = hashToken(token);
  const player = bindPlayer(caller, 'logic', token);
  if (!player) return GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
  player.unpack();
  forgetSteps(player);
  visitOf(player).awaitsFirstBind = true;
  for (const ids of Object.values(player.parted)) ids.clear();
  player.role.lastLoginTime = caller.world.now();
  const address = addressOf(caller);
  return {
    code: GAME_CODE.SUCCESS,
    roleData: player.role,
    isNewRole: Number(player.isNew),
    isHistoryRole: 0,
    sceneMapId: TOWN,
    sceneChannelId: placeOf(player).channelId,
    serverWsConfig: {
      [SERVER_TYPE.ROOM_SERVER]: address,
      [SERVER_TYPE.TEAM_SERVER]: address,
      [SERVER_TYPE.COMM_SERVER]: address,
    },
  };
});

serveAnyone('Heartbeat', () => GAME_CODE.SUCCESS);

serveAnyone('logic/LogicBind', async ({ token, uin }, caller, later) => {
  await caller.world.content.refresh();
  const account = caller.world.accounts.findByToken(token);
  if (account && isSuperseded(account, token)) {
    tellKicked(caller);
    later(() => caller.connection?.close('kicked'));
  }
  const player = bindPlayer(caller, 'logic', token, uin);
  if (!player) return GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
  const visit = visitOf(player);
  if (!visit.awaitsFirstBind && !caller.world.options.isSilent) later(() => makeUpForLoss(player));
  visit.awaitsFirstBind = false;
  return { code: GAME_CODE.SUCCESS, systemTime: caller.world.now() };
});

/** Tells a device that another one has entered the game while it was away. */
function tellKicked({ world, connection }: Caller): void {
  const written = world.frames.push('logic/notify/NotifyKickAccount', {});
  if (written.isSucc) connection?.send(written.frame);
}

serve('logic/role/LoadRoleGameData', (_request, player, later) => {
  player.isNew = false;
  later(() => {
    pushRole(player);
    player.push('logic/notify/LoadRoleComplete', {});
  });
  return GAME_CODE.SUCCESS;
});

/** Sends everything that the client keeps of the role. */
function pushRole(player: Player): void {
  player.push('logic/notify/NotifyRoleData', { roleData: player.role });
  player.push('logic/notify/NotifyRoleBaseData', {
    distRoleBaseDatas: Object.fromEntries(BASE_IDS.map((id) => [id, { value: player.value(id) }])),
  });
  pushFeatures(player);
}

/** Clients add whole lists to what they have, without drawing anew. So messages about single changes follow. */
function makeUpForLoss(player: Player): void {
  const { parted, cards, equips, props } = player;
  const gone = <Id>(ids: Set<Id>, owned: Map<Id, unknown>) => [...ids].filter((id) => !owned.has(id));
  pushRole(player);
  player.setValues(player.values);
  player.updateCards([], gone(parted.cards, cards));
  player.updateEquips([], gone(parted.equips, equips));
  player.changeProps(new Map(gone(parted.props, props).map((propsId) => [propsId, 0])));
}
