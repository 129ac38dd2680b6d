/*
 * Drives the real client singletons against one sandbox server that all tests share: a login over
 * HTTP first, then calls over the logic, room, comm and team connections. Calls go out through the
 * clients, and the assertions read the data caches and the events that follow. The caches are
 * module-level objects that outlive a test, so each test logs in before it looks at them, and the
 * connections are stopped after each one.
 */
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';
import { EventListener } from '../../src/core/EventListener';
import { local } from '../../src/core/local';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { accountServerData } from '../../src/data/accountServerData';
import { activityServerData } from '../../src/data/activityServerData';
import { battleServerData } from '../../src/data/battleServerData';
import { cardServerData } from '../../src/data/cardServerData';
import { equipServerData } from '../../src/data/equipServerData';
import { gameServerData } from '../../src/data/gameServerData';
import { guildServerData } from '../../src/data/guildServerData';
import { propServerData } from '../../src/data/propServerData';
import { roleServerData } from '../../src/data/roleServerData';
import { taskServerData } from '../../src/data/taskServerData';
import { BATTLE_RESULT_TYPE, GAME_CODE, MESSAGE_TYPE, ROLE_BASE_ID, SYNCHRO_TYPE } from '../../src/define';
import { SERVER_NOTIFY_CLIENT_FROM as NOTIFY, ROOM_EVENT, TEAM_DATA_EVENT } from '../../src/define/client';
import { logIn } from '../../src/gallery/logIn';
import { commClient } from '../../src/net/CommClient';
import { http } from '../../src/net/HttpUtil';
import { logicClient } from '../../src/net/LogicClient';
import { loadRoleRest } from '../../src/net/playerLoading';
import { roomClient } from '../../src/net/RoomClient';
import { teamClient } from '../../src/net/TeamClient';
import { cutConnections, nextEvent, startHeadless } from '../../tools/headless';
import { startSandbox, TestClient } from '../sandbox/client';
import { buildTables, SUGAR } from '../sandbox/content';

let sandbox: Awaited<ReturnType<typeof startSandbox>>;

beforeAll(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  startHeadless();
  sandbox = await startSandbox({ content: buildTables() });
  // The host is known only once the sandbox has started, so `http` gets its address here, before
  // the first login.
  http.init(`http://${sandbox.host}/hall`);
});
afterEach(async () => {
  await Promise.all([roomClient, commClient, teamClient, logicClient].map((client) => client.stop(true)));
});
afterAll(() => sandbox.close());

/** Logs in, and waits for the last request that the client makes after a login. */
async function enter(accountName: string): Promise<void> {
  // The spy goes in before the login, since a call made during `logIn` would otherwise be missed.
  // It has no mock implementation, so the real setter still stores the data.
  const lastStep = vi.spyOn(roleServerData, 'setRankAwardDataList');
  await logIn(accountName);
  await expect.poll(() => lastStep.mock.calls).not.toEqual([]);
  // Without this, a second `enter` in the same test would find the recorded call of the first
  // login and return too early.
  lastStep.mockRestore();
}

/** All data of the player in the client, without times, which differ between two logins. */
function playerData(): unknown {
  const caches = { roleServerData, cardServerData, propServerData, equipServerData, taskServerData, gameServerData };
  const others = { guildServerData, battleServerData, activityServerData };
  // The round trip through JSON makes a deep copy, so later changes to the caches do not reach a
  // snapshot taken earlier.
  return JSON.parse(
    JSON.stringify({ ...caches, ...others }, (key, value) => {
      // JSON would write a Map as `{}` and hide every difference in it; as entries, a Map of 1 to
      // 'a' becomes `[[1,"a"]]`.
      if (value instanceof Map) return [...value];
      return /time$/i.test(key) ? undefined : value;
    }),
  );
}

it('leads from the account to the role, its data and the server clock', async () => {
  // Rounding down here and up at the end allows for a clock kept in whole seconds: a login from
  // 100.4 to 100.9 accepts 100 to 101.
  const before = Math.floor(Date.now() / 1000);
  await enter('demo');
  expect(roleServerData.getRoleData()).toMatchObject({ uin: 10001, roleName: '小灶王' });
  expect(roleServerData.getRoleBaseValueById(ROLE_BASE_ID.COIN)).toBe(500_000);
  expect(cardServerData.getCardDataList().size).toBeGreaterThan(1);
  expect(propServerData.getPropCountByID(SUGAR)).toBe(20);
  expect(systemTimeMgr.systemTime).toBeGreaterThanOrEqual(before);
  expect(systemTimeMgr.systemTime).toBeLessThanOrEqual(Math.ceil(Date.now() / 1000));
  expect(local.getGlobalData('account')).toEqual({ accountName: 'demo', password: 'demo' });
  expect(accountServerData.getSetupData()).toEqual({ music: 0.5, sound: 0.5 });
});

it('leaves nothing of an account after a kick and a login with another', async () => {
  await enter('demo2');
  const expected = playerData();
  await enter('demo');
  // No message of the next login replaces this list, so it must be cleared.
  activityServerData.arrRechargeMaskDataList.push('10001_1_6_0_0_1');
  // Gives the team connection and the battle data something to lose in the kick.
  await teamClient.ApiJoinTeam(10101);
  // Proves that the two accounts differ in the snapshot; otherwise the last comparison would pass
  // even if nothing were cleared.
  expect(playerData()).not.toEqual(expected);

  // The listener must be in place before the kick, because an event that fires earlier is not
  // repeated.
  const kicked = nextEvent(NOTIFY.NOTIFY_KICK_ACCOUNT);
  await http.ApiKickAccount(accountServerData.getAccountId());
  await kicked;
  // The notice and the closing of the sockets are separate events, so the next login waits until
  // both connections are down.
  await expect.poll(() => [logicClient.wsClient?.status, teamClient.wsClient?.status]).toEqual(['CLOSED', 'CLOSED']);

  await enter('demo2');
  expect(playerData()).toEqual(expected);
});

it('updates the cache before it tells the screens', async () => {
  await enter('demo');
  const had = propServerData.getPropCountByID(SUGAR);
  const seen = new Promise((resolve) => {
    // The count is read inside the listener, at the moment of the event. Read after the await, it
    // could include a later update and hide a wrong order.
    EventListener.once(NOTIFY.NOTIFY_UPDATE_PROP_DATA, (uin: number) =>
      resolve({ uin, sugar: propServerData.getPropCountByID(SUGAR) }),
    );
  });
  expect(await logicClient.ApiBuyShopProp(3, 1, 2)).toMatchObject({ isSucc: true, res: { code: 0 } });
  expect(await seen).toEqual({ uin: 10001, sugar: had + 2 });
});

it('keeps what it knows when calls fail', async () => {
  await enter('demo');
  // These three values are markers: a failed call that clears or overwrites its cache would make
  // them disappear.
  activityServerData.setGameConsumeDataList([{ billNo: '1' } as never]);
  roleServerData.distRoleTempDataList = { 1: 'x' };
  accountServerData.setSetupData({ music: 0.1, sound: 0.2 });
  // Stopping comes before the snapshot, so whatever the stop itself changes is already part of
  // `before`.
  await logicClient.stop(true);
  const before = playerData();
  await loadRoleRest(logicClient);
  await logicClient.getRechargeRecordListByTime();
  expect(playerData()).toEqual(before);
  // `playerData` leaves out `accountServerData`, so the setup data needs its own check.
  expect(accountServerData.getSetupData()).toEqual({ music: 0.1, sound: 0.2 });
  // Failure has two forms here: this call gives `undefined`, while the upgrade below hands its
  // error to the caller.
  expect(await logicClient.ApiGetTaskByUin(10001)).toBeUndefined();
  expect(await logicClient.ApiCardUpgrade('a', [], 0, 0, 0)).toMatchObject({
    isSucc: false,
    err: { code: 'WS_NOT_OPEN' },
  });
});

it('meets others in the town and in the chat, and enters again after a loss', async () => {
  // The second player uses a separate test client, because the singletons can hold only one
  // account.
  const other = new TestClient(sandbox.host);
  await other.login('demo2');
  await enter('demo');
  const entered = await roomClient.ApiEnterRoom();
  expect(entered).toMatchObject({ isSucc: true, res: { code: 0, distEntityStateDataList: { 10001: {} } } });
  await roomClient.ApiGetRoomRoleDataByUin(10001);
  expect(roleServerData.getRoomRoleData()).toMatchObject({
    name: '小灶王',
    channelId: 1,
    guildId: 1001,
    guildName: '灶火不熄',
  });
  expect(await commClient.entryComm()).toEqual({ code: 0 });

  const came = nextEvent(ROOM_EVENT.NOTIFY_ENTER_ROOM);
  // Borrows the player's own role data as a complete record and replaces only what tells the two
  // apart.
  const roomRoleData = { ...roleServerData.getRoomRoleData()!, uin: other.uin, name: '锅铲侠' };
  await other.call('room/EnterRoom', { ...other.identity, roomRoleData, channel: '' });
  expect(await came).toMatchObject([{ uin: other.uin }]);
  expect(roleServerData.getRoomRoleDataByUin(other.uin)).toMatchObject({ name: '锅铲侠' });

  await other.call('comm/EntryComm', other.identity);
  await other.call('comm/chat/SendChat', {
    messageData: { channel: 'hall', messageType: MESSAGE_TYPE.HALL, message: '开饭了' },
  });
  // The message reaches the cache by a push that may come after `SendChat` has been answered,
  // hence the poll.
  await expect.poll(() => gameServerData.getChatMessageDataList().at(-1)?.message).toBe('开饭了');

  // Both listeners are set before the cut, since the loss causes the first event and the new
  // connection the second.
  const left = nextEvent(ROOM_EVENT.NOTIFY_LEAVE_ROOM);
  const back = nextEvent(ROOM_EVENT.NOTIFY_RECONNECT_SERVER_SUCCESS);
  cutConnections();
  expect(await left).toEqual([10001]);
  // The first argument of the event is keyed by uin; finding 10001 in it shows that the player is
  // back in the room without a call from the test.
  expect(Object.keys((await back)[0] as object)).toContain('10001');
  await other.close();
});

it('plays in step with a team, which a loss ends', async () => {
  await enter('demo');
  const command = { type: SYNCHRO_TYPE.CARD, uin: 0, id: 1, x: 2, y: 3 };
  // Without a team the command is refused with a code and does not throw.
  expect(await teamClient.ApiSendSynchroBattleData(command)).toBe(GAME_CODE.TEAM_ID_INVALID);
  await roomClient.ApiEnterRoom();
  const updated = nextEvent(TEAM_DATA_EVENT.UPDATE_TEAM_DATA);
  expect(await teamClient.ApiJoinTeam(10101)).toMatchObject({ isSucc: true, res: { code: 0 } });
  await updated;
  const team = battleServerData.getTeamData()!;
  // Compares two sources: the team that reached the cache and the list that the server returns on
  // request.
  expect(await teamClient.ApiGetTeamDataList()).toEqual([team]);

  const ended = nextEvent(TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA);
  const told = nextEvent(TEAM_DATA_EVENT.NOTIFY_TEAM_DISCONNECT);
  cutConnections();
  // The event has two arguments, the role that leaves and the team it leaves. The loss counts as
  // an exceptional end, not as a win or a defeat.
  expect(await ended).toMatchObject([
    { uin: 10001, battleResultType: BATTLE_RESULT_TYPE.EXCEPTION },
    { teamId: team.teamId },
  ]);
  await told;
  // Unlike the room, the team is given up after a loss: the cache is emptied and the client stays
  // unconnected until `connServer` is called.
  expect({ team: battleServerData.getTeamData(), connected: teamClient.connected }).toEqual({
    team: null,
    connected: false,
  });
  expect(await teamClient.connServer()).toBe(true);
});
