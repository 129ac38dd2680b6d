import { GAME_CODE, ROLE_BASE_ID } from '../../src/define';
import { SERVER_TYPE } from '../../src/define/constant';
import { bindPlayer } from '../accounts';
import { addressOf, GROUP_ID } from '../hall/auth';
import type { Player } from '../Player';
import { forgetSteps, placeOf } from '../room/town';
import { pushFeatures, serve, serveAnyone } from '../serve';

const TOWN = 3;
const DAILY_VITALITY = 120;
const { PASS_VITALITY } = ROLE_BASE_ID;
const BASE_IDS = Object.values(ROLE_BASE_ID).filter((id) => typeof id === 'number');

serveAnyone('logic/EntryLogic', async ({ token, groupId }, caller) => {
  if (groupId !== GROUP_ID) return GAME_CODE.SERVER_SYSTEM_MAINTENANCE;
  await caller.world.content.refresh();
  // One device at a time; the earlier one must not come back by itself.
  const earlier = caller.world.accounts.findByToken(token)?.player;
  if (earlier?.connections.logic !== caller.connection) earlier?.kick();
  const player = bindPlayer(caller, 'logic', token);
  if (!player) return GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
  player.unpack();
  forgetSteps(player);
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

serveAnyone('logic/LogicBind', ({ token, uin }, caller) => {
  if (!bindPlayer(caller, 'logic', token, uin)) return GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
  return { code: GAME_CODE.SUCCESS, systemTime: caller.world.now() };
});

serve('logic/role/LoadRoleGameData', (_request, player, later) => {
  player.isNew = false;
  // Every login brings the stamina of a new day.
  player.values[PASS_VITALITY] = Math.max(player.value(PASS_VITALITY), DAILY_VITALITY);
  later(() => pushRole(player));
  return GAME_CODE.SUCCESS;
});

/** Everything that the client keeps of the role, and the sign that it is complete. */
function pushRole(player: Player): void {
  player.push('logic/notify/NotifyRoleData', { roleData: player.role });
  player.push('logic/notify/NotifyRoleBaseData', {
    distRoleBaseDatas: Object.fromEntries(BASE_IDS.map((id) => [id, { value: player.value(id) }])),
  });
  player.push('logic/notify/NotifyDailyData', {
    dailyUpdateData: {
      loginDays: 1,
      onlineAwardTime: 0,
      mapCount: 0,
      fourCount: 0,
      teamCount: 0,
      pvpCount: 0,
      trainingGrowCount: 0,
      updateTime: player.world.now(),
    },
  });
  pushFeatures(player);
  player.push('logic/notify/LoadRoleComplete', {});
}
