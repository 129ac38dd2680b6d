/*
 * Runs a whole sandbox server and lets real clients talk to it over sockets, to check what players
 * get to see of each other. Before each test a server with a fake clock is started and two clients
 * log in; afterwards all is closed, and anything that the server has logged makes the test fail.
 * The tests cover the room, the chat, team battles, matches and damaged input. Messages travel in
 * real time while the server's timers follow the fake clock, so a test moves the clock by hand and
 * then waits until the message has been heard.
 */
import { connect } from 'node:net';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { WebSocket } from 'ws';
import {
  BATTLE_RESULT_TYPE,
  GAME_CODE,
  MATCH_STATUS,
  MATCH_TYPE,
  MESSAGE_TYPE,
  SYNCHRO_TYPE,
  TEAM_STATUS,
} from '../../src/define';
import { Frames } from '../../src/net/rpc/frames';
import { serviceProto } from '../../src/protocols';
import type { BattlePlayerData, ChatMessageData, RoomRoleData, SynchroBattleData } from '../../src/protocols/records';
import { FakeClock } from '../net/fakes';
import { startSandbox, TestClient } from './client';

/** The clock of the servers. */
let clock: FakeClock;
let sandbox: Awaited<ReturnType<typeof startSandbox>>;
let a: TestClient;
let b: TestClient;

beforeEach(async () => {
  clock = new FakeClock();
  // The server's log is collected because an error that it catches and merely logs would otherwise
  // go unnoticed. The list is declared further down, but this callback runs after the whole module
  // has been evaluated.
  sandbox = await startSandbox({ clock, log: (...parts) => void errors.push(parts) });
  [a, b] = [new TestClient(sandbox.host), new TestClient(sandbox.host)];
  await a.login('demo');
  await b.login('demo2');
});
const errors: unknown[] = [];
afterEach(async () => {
  await Promise.all([a.close(), b.close()]);
  sandbox.close();
  // This comes last, so that whatever is logged while the clients leave counts as well. The list
  // is not emptied between tests, so one entry also fails those that follow.
  expect(errors).toEqual([]);
});

/**
 * Position 0 and the empty guild name are what the client claims. The room test expects 800 and a
 * real guild name instead, which shows that the server uses its own data.
 */
const look = (client: TestClient): RoomRoleData => ({
  uin: client.uin,
  level: 1,
  vip: 0,
  equipIds: [],
  positionX: 0,
  positionY: 0,
  direction: 0,
  channelId: 1,
  name: 'x',
  sirdarId: 1,
  petId: 5,
  guildId: 0,
  guildName: '',
  accountId: '',
});
const enterRoom = (client: TestClient) =>
  client.call('room/EnterRoom', { ...client.identity, roomRoleData: look(client), channel: '' });
/**
 * A step is a message without an answer, so its effect can be seen only in what the clients hear
 * later. The last parameter lets a client name somebody else as the walker.
 */
const walk = (client: TestClient, sn: number, positionX: number, uin = client.uin) =>
  client.sockets.room!.sendMessage('room/notify/EntityStateData', {
    uin,
    sn,
    entityStateData: { positionX, positionY: 170, direction: 1 },
  });

it('shows players to each other: coming, walking, changing the line and leaving', async () => {
  await enterRoom(a);
  // The guild's name is the server's: the client has sent none.
  const roomRoleData = { uin: a.uin, positionX: 800, guildName: '灶火不熄' };
  expect(await a.call('room/GetRoomRoleDataByUin', { uin: a.uin })).toMatchObject({ roomRoleData });
  const entered = await enterRoom(b);
  expect(Object.keys(entered.distEntityStateDataList!)).toEqual([String(a.uin), String(b.uin)]);
  await a.heard('room/notify/NotifyEnterRoom', ({ roomRoleData }) => roomRoleData.uin === b.uin);

  // A step moves only the player who has sent it, whoever it names.
  await walk(b, 1, 900, a.uin);
  const moved = { uin: b.uin, entityStateData: { positionX: 900, positionY: 170, direction: 1 } };
  // The walker hears of his step while the clock stands still; the other player gets his list once
  // the clock has moved.
  expect(await b.heard('room/notify/NotifyEntityStateDataList')).toEqual({
    lastSn: 1,
    arrEntityStateDataList: [moved],
  });
  await clock.pass(1000);
  // The number in a list is that of the receiver's own last step: 1 for the one who has walked, 0
  // for the one who has sent none.
  const seen = await a.heard('room/notify/NotifyEntityStateDataList');
  expect(seen).toMatchObject({ lastSn: 0, arrEntityStateDataList: [{ uin: a.uin }, moved] });
  // Step number 1 has been used already, so this one is dropped and the player stays at 900
  // instead of going to 100.
  await walk(b, 1, 100);
  expect(await a.call('room/GetRoomRoleDataByUin', { uin: b.uin })).toMatchObject({ roomRoleData: { positionX: 900 } });

  expect(await b.call('room/SwitchChannel', { switchChannelId: 9 })).toEqual({
    code: GAME_CODE.ROOM_SWITCH_CHANNEL_NOT_EXIST,
  });
  const switched = await b.call('room/SwitchChannel', { switchChannelId: 2 });
  // The new channel holds nobody else, so the list shrinks to the player himself.
  expect(Object.keys(switched.distEntityStateDataList!)).toEqual([String(b.uin)]);
  await a.heard('room/notify/NotifyLeaveChannel', ({ uin, channelId }) => uin === b.uin && channelId === 1);
  // A second tap on the same channel must not make the player leave it.
  expect(await b.call('room/SwitchChannel', { switchChannelId: 2 })).toEqual(switched);
  // The answer comes over the same socket after everything that was sent before it. A second leave
  // message would therefore have arrived by now, and the count below can be trusted.
  await a.call('room/GetRoomRoleDataByUin', { uin: b.uin });
  expect(a.messages('room/notify/NotifyLeaveChannel')).toHaveLength(1);

  await b.sockets.room!.disconnect();
  await a.heard('room/notify/NotifyLeaveRoom', ({ uin }) => uin === b.uin);
  // The player comes back to where he stood.
  await b.sockets.room!.connect();
  // The client sends position 0 again when it enters, so the 900 can only have been kept by the
  // server.
  expect((await enterRoom(b)).distEntityStateDataList?.[b.uin]?.positionX).toBe(900);
});

it('carries chat to those who are meant, under the name of the sender', async () => {
  const c = new TestClient(sandbox.host);
  const account = { accountName: 'third', registerType: 0, password: 'third', verifyCode: 0, platformId: 1 };
  await c.call('hall/auth/AccountRegister', account);
  await c.login('third');
  for (const client of [a, b, c]) await client.call('comm/EntryComm', client.identity);
  // The message names b as its sender although a speaks. The check further down expects a's number
  // and name, so the server has to put in the real sender.
  const say = (message: string, more: Partial<ChatMessageData>, speaker = a) =>
    speaker.call('comm/chat/SendChat', {
      messageData: { messageType: MESSAGE_TYPE.HALL, message, uin: b.uin, channel: 'hall', ...more },
    });
  await say('psst', { channel: 'single', targetUin: b.uin });
  // Whomever a client names, only members speak and hear in a guild.
  const toGuild = { channel: 'guild', dictSendUin: { 1001: [a.uin, c.uin] } };
  expect(await say('for sale', toGuild, c)).toEqual({ code: GAME_CODE.GUILD_NOT_MEMBER });
  await say('members', toGuild);
  // This message goes to all three and is sent last. Whoever has heard it has also received what
  // was meant for him before, so the full lists can be compared, including what must be missing.
  await say('hello', {});
  for (const client of [a, b, c]) {
    const { messageData } = await client.heard(
      'comm/notify/NotifyMessage',
      (one) => one.messageData.message === 'hello',
    );
    expect(messageData).toMatchObject({ uin: a.uin, roleName: '小灶王' });
  }
  const heard = (client: TestClient) =>
    client.messages('comm/notify/NotifyMessage').map((one) => one.messageData.message);
  expect([a, b, c].map(heard)).toEqual([['members', 'hello'], ['psst', 'hello'], ['hello']]);
  // The third client has to be closed here, because the common clean-up knows just the first two.
  await c.close();
});

const fighter = (client: TestClient): BattlePlayerData => ({
  uin: client.uin,
  level: 1,
  costumeEquipID: '',
  distEquipGems: {},
  distBattleAttrs: {},
});

/** Both members load, choose cards and get ready. */
async function startBattle(teamId: number, matchType: MATCH_TYPE) {
  // Each of the three rounds waits for a message that the server sends when both members have
  // finished the round before. Taking one client through all rounds first would therefore wait
  // forever.
  for (const client of [a, b]) {
    await client.heard('team/notify/EnterTeamBattle');
    // Five of five is enough to end the loading, though the flag for completion is still false.
    await client.call('team/battle/ReportLoadProgress', {
      teamId,
      finished: 5,
      total: 5,
      isComplete: false,
      matchType,
    });
  }
  for (const client of [a, b]) {
    await client.heard('team/notify/NotifyLoadEnd');
    // The members bring different top speeds, 3 and 2, so that a test can see which of them holds
    // for the team.
    await client.call('team/battle/StartTeamBattle', {
      teamId,
      matchType,
      speedValue: 1,
      maxSpeedValue: client === a ? 3 : 2,
      battlePlayerData: fighter(client),
      distBattleCardData: {},
    });
  }
  for (const client of [a, b]) {
    await client.heard('team/notify/InitTeamBattle');
    await client.call('team/battle/ReportInitBattle', { teamId, matchType, isInitBattle: true });
  }
  await Promise.all([a, b].map((client) => client.heard('team/notify/StartTeamBattle')));
}

const batches = (client: TestClient) =>
  client.messages('team/synchro/SynchroBattleData').map((one) => one.arrSynchroBattleDataList);

it('gives both members of a team the same commands at the same steps, until both have ended', async () => {
  for (const client of [a, b]) await client.call('team/EnterTeam', { ...client.identity, robot: 0 });
  const join = { guildId: 0, mapId: 10101, version: '1' };
  // Team number 0 founds a new team. The other client hears of it before he has joined.
  const { teamData } = await a.call('team/battle/JoinTeam', { ...join, uin: a.uin, teamId: 0 });
  const teamId = teamData!.teamId;
  await b.heard('team/notify/NotifyUpdateTeamData', (message) => message.teamId === teamId);
  await b.call('team/battle/JoinTeam', { ...join, uin: b.uin, teamId });
  expect(await b.call('team/battle/EnterTeamBattle', { uin: b.uin, teamId })).toEqual({
    code: GAME_CODE.TEAM_NOT_CAPTAIN,
  });
  // The sender is given as 1, which is wrong for both members; the server has to replace it. The
  // ids start at 0 for a and at 100 for b, so that each command still shows who has sent it.
  const put = (client: TestClient, id: number, type = SYNCHRO_TYPE.CARD) => {
    const synchroBattleData: SynchroBattleData = { type, uin: 1, id, x: 1, y: 2 };
    return client.call('team/synchro/SendSynchroBattleData', { teamId, matchType: 0, synchroBattleData });
  };
  expect(await put(a, 1)).toEqual({ code: GAME_CODE.TEAM_ID_INVALID });
  await a.call('team/battle/EnterTeamBattle', { uin: a.uin, teamId });
  await startBattle(teamId, MATCH_TYPE.NONE);

  // All 80 commands are sent at once, so their order is left to the server. What matters is that
  // both members get the same one.
  await Promise.all(Array.from({ length: 40 }, (_, i) => [put(a, i), put(b, 100 + i)]).flat());
  // The top speed of the team is the lower one, 2. So 3 is refused even to the member who brought
  // 3, while 2 is accepted and goes out as a command.
  expect(await put(a, 3, SYNCHRO_TYPE.FRAME)).toEqual({ code: GAME_CODE.TEAM_ID_INVALID });
  expect(await put(a, 2, SYNCHRO_TYPE.FRAME)).toEqual({ code: 0 });
  await clock.pass(1000);
  const end = { teamId, matchType: 0, battleResultType: BATTLE_RESULT_TYPE.SUCCESS };
  await a.call('team/battle/EndTeamBattle', { ...end, uin: a.uin });
  // The first batch goes out after 100 ms, the others every 200 ms, empty ones too. A slower member still gets his
  // after the first member has ended.
  await clock.pass(200);
  // After 1000 ms the batches of 100, 300, 500, 700 and 900 ms are out, which makes five. The one
  // at 1100 ms reaches only b, since a has ended. Polling is needed because the sockets deliver in
  // real time.
  await expect.poll(() => [a, b].map((client) => batches(client).length)).toEqual([5, 6]);
  expect(batches(a)).toEqual(batches(b).slice(0, 5));
  // No batch may carry more than 64 commands, so the burst has to be spread over at least two.
  expect(Math.max(...batches(b).map((batch) => batch.length))).toBeLessThanOrEqual(64);
  const commands = batches(a).flat();
  // These are the 80 cards and the one accepted change of speed. The refused one must not appear.
  expect(commands).toHaveLength(81);
  expect(commands.every(({ uin, id, type }) => type !== SYNCHRO_TYPE.CARD || uin === (id < 100 ? a.uin : b.uin))).toBe(
    true,
  );

  // One member has ended, but the battle of the team is not over until the other has ended too.
  expect(b.messages('team/notify/EndTeamBattle')).toEqual([]);
  await b.call('team/battle/EndTeamBattle', { ...end, uin: b.uin });
  await a.heard('team/notify/EndTeamBattle');
  const after = await a.heard('team/notify/NotifyUpdateTeamData', (one) => one.teamData.speedValue === 2);
  expect(after.teamData).toMatchObject({ maxSpeedValue: 2 });
  await a.heard(
    'team/notify/NotifyUpdateTeamData',
    ({ teamData }) => teamData.status === TEAM_STATUS.READY && teamData.speedValue === 2,
  );

  // A lost connection counts as leaving. The member who remains becomes captain of a team of one.
  await a.sockets.team!.disconnect();
  const left = await b.heard('team/notify/NotifyLeaveTeam');
  expect(left).toMatchObject({
    teamStatus: { uin: a.uin, battleResultType: BATTLE_RESULT_TYPE.EXCEPTION },
    teamData: { captainUin: b.uin, playerCount: 1 },
  });
});

it('pairs two players for a match on opposite sides, and tells one that the other fled', async () => {
  const matchType = MATCH_TYPE.SINGLE_MATCH;
  const { NONE, IDLE, PLAYING } = MATCH_STATUS;
  const queueUp = (client: TestClient) => {
    const roleMatchData = {
      logicGroupId: 0,
      uin: client.uin,
      level: 1,
      vip: 0,
      name: '',
      pvpLevel: 1,
      equipIds: [],
      mapId: 30103,
      matchTime: 0,
      weight: 0,
      robot: 0,
    };
    return client.call('team/match/EnterTeamMatch', { matchType, roleMatchData });
  };
  // Clients also hear about the other player's status, so the messages about others are dropped
  // here.
  const statuses = (client: TestClient) =>
    client.messages('team/notify/NotifyTeamMatchMember').flatMap((m) => (m.uin === client.uin ? m.matchStatus : []));
  for (const client of [a, b]) await client.call('team/EnterTeam', { ...client.identity, robot: 0 });

  // A player who joins a team no longer waits for a match: nobody could play both.
  await queueUp(a);
  const joining = { uin: a.uin, teamId: 0, guildId: 0, mapId: 10101, version: '1' };
  const { teamId } = (await a.call('team/battle/JoinTeam', joining)).teamData!;
  expect(await queueUp(a)).toEqual({ code: GAME_CODE.TEAM_IN_TEAM });
  // The other player queues while a is in a team. If a were still waiting as well, the two would
  // be paired too early and the lists of statuses below would differ.
  await queueUp(b);
  await a.call('team/battle/LeaveTeam', { uin: a.uin, teamId, matchType: 0, battleResultType: 0 });
  // For a, the statuses run: queued, taken out by joining a team, queued again, paired, free. For
  // b they are just queued, paired, free.
  await queueUp(a);
  await a.heard('team/notify/NotifyTeamMatchMember', ({ matchStatus }) => matchStatus === MATCH_STATUS.PLAYING);
  const { teamData } = await a.heard('team/notify/EnterTeamBattle');
  expect(teamData).toMatchObject({ matchType, mapId: 30103, arrTeamStatusList: [{ campGroup: 0 }, { campGroup: 1 }] });
  await startBattle(teamData.teamId, matchType);
  const { distBattlePlayerDatas } = await b.heard('team/notify/InitTeamBattle');
  // The player who has waited longer, b, gets side 0 and the one who came after him side 1.
  expect(distBattlePlayerDatas).toMatchObject({ [b.uin]: { campGroup: 0 }, [a.uin]: { campGroup: 1 } });

  const battleResultType = BATTLE_RESULT_TYPE.OUR_ESCAPE;
  await a.call('team/battle/EndTeamBattle', { uin: a.uin, teamId: teamData.teamId, matchType, battleResultType });
  await b.heard('team/notify/NotifyLeaveTeam', ({ teamStatus }) => teamStatus.battleResultType === battleResultType);
  // The team is deleted when both have left it, and that frees them for the next match.
  for (const client of [a, b]) {
    const leaving = { uin: client.uin, teamId: teamData.teamId, matchType, battleResultType: 0 };
    await client.call('team/battle/LeaveTeam', leaving);
  }
  await a.heard('team/notify/NotifyDeleteTeamById', ({ teamId }) => teamId === teamData.teamId);
  // The screens offer the next match only to a player who has been told that he is free.
  await expect
    .poll(() => [a, b].map(statuses))
    .toEqual([
      [IDLE, NONE, IDLE, PLAYING, NONE],
      [IDLE, PLAYING, NONE],
    ]);

  // Leaving the queue after the match has been found counts as fleeing, too.
  for (const client of [a, b]) await queueUp(client);
  // Messages pile up over the whole test, so 2 means the first match and this one.
  await expect.poll(() => a.messages('team/notify/EnterTeamBattle').length).toBe(2);
  await a.call('team/match/CancelTeamMatch', { uin: a.uin, matchType });
  const escapes = () =>
    b.messages('team/notify/NotifyLeaveTeam').filter((m) => m.teamStatus.battleResultType === battleResultType);
  // The first escape is from the match above, the second from the cancelled queue.
  await expect.poll(() => escapes().length).toBe(2);
});

it('goes on serving under a stream of garbage', async () => {
  await enterRoom(a);
  const frames = new Frames(serviceProto);
  const good = frames.call('room/EnterRoom', { ...b.identity, roomRoleData: look(b), channel: '' }, 7);
  // Step number 5 is new for this player, so the message is not dropped as a repeated step and the
  // server has to deal with the impossible position itself.
  const nowhere = frames.message('room/notify/EntityStateData', {
    uin: a.uin,
    sn: 5,
    entityStateData: { positionX: Number.NaN, positionY: Number.POSITIVE_INFINITY, direction: 0 },
  });
  if (!good.isSucc || !nowhere.isSucc) throw new Error('bad frames');

  const open = () => new WebSocket(`ws://${sandbox.host}/ws`, ['buffer']);
  const vandal = open();
  await new Promise((resolve) => vandal.on('open', resolve));
  expect(vandal.protocol).toBe('buffer');
  vandal.send('text');
  for (let i = 0; i < 2000; i++) {
    // Each round damages a fresh copy. Otherwise the damage would add up, and later frames would
    // no longer be almost right.
    const frame = Uint8Array.from(good.frame);
    // One to five bytes are overwritten, at places that follow from the round. Round 7 makes three
    // hits, with the values 49, 50 and 51. Without chance in it, a failure can be repeated
    // exactly.
    for (let hits = 0; hits <= i % 5; hits++) frame[(i * 31 + hits * 17) % frame.length] = (i * 7 + hits) % 256;
    // Every third frame is also cut short, starting with round 0, which sends an empty one.
    vandal.send(frame.subarray(0, i % 3 ? undefined : i % frame.length));
  }
  // The frame is already encoded, so it goes straight to the socket of a player who stands in the
  // room.
  (a.sockets.room as unknown as { send(frame: Uint8Array): void }).send(nowhere.frame);

  const giant = open();
  await new Promise((resolve) => giant.on('open', resolve));
  giant.send(new Uint8Array(2 << 20));
  // Two mebibytes are more than the server accepts. 1009 is the WebSocket code for a message that
  // is too big.
  expect(await new Promise((resolve) => giant.on('close', resolve))).toBe(1009);
  const raw = connect(Number(sandbox.host.split(':')[1]), '127.0.0.1');
  // This handshake lacks its key, and the connection is torn down at once, while the server may
  // still be answering.
  raw.write('GET /ws HTTP/1.1\r\nUpgrade: websocket\r\n\r\n');
  raw.destroy();
  // The text is overwritten with brackets that are nested very deeply, which the server has to read.
  const text = 'x'.repeat(300_000);
  const deep = frames.call('hall/auth/WebAccountLoginAuth', { webAccountLoginData: text as never });
  if (!deep.isSucc) throw deep.err;
  // Half is 150,001, so 300,002 brackets replace the 300,000 letters and two more bytes, as many
  // as the quotes around a JSON string. The frame keeps its length, so any length written in it
  // still holds.
  const half = text.length / 2 + 1;
  deep.frame.set(new TextEncoder().encode('['.repeat(half) + ']'.repeat(half)), deep.frame.length - 2 * half);

  const bodies = [new Uint8Array([9, 9, 9]), new Uint8Array(), new Uint8Array(2 << 20), new Uint8Array(deep.frame)];
  const statuses: number[] = [];
  for (const body of bodies)
    statuses.push((await fetch(`http://${sandbox.host}/hall`, { method: 'POST', body })).status);
  // Garbage and an empty body are refused with 400 and the oversized one with 413. The nested one
  // is a well-formed frame and gets an ordinary answer; the 200 does not mean that a login has
  // succeeded.
  expect(statuses).toEqual([400, 400, 413, 200]);
  const preflight = await fetch(`http://${sandbox.host}/hall`, { method: 'OPTIONS' });
  expect(preflight.headers.get('access-control-allow-headers')).toBe('Content-Type');

  const { roomRoleData } = await a.call('room/GetRoomRoleDataByUin', { uin: a.uin });
  // After all this, the first player still has a finite position, and a new player can still
  // enter.
  expect(Number.isFinite(roomRoleData?.positionX)).toBe(true);
  expect((await enterRoom(b)).code).toBe(0);
  vandal.terminate();
});
