/*
 * Plays a game client against one sandbox server that all the tests here share, so what an account
 * gains or spends in one test is still there in the next. Requests go out through call, which
 * gives the reply, while what the server sends unasked is gathered by the client and read with
 * heard, messages and received. Tests that look at role data log in first, since that gives the
 * client its uin and identity. One test walks through the whole protocol and holds it against the
 * table of handlers.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { handlers } from '../../sandbox/serve';
import { GAME_CODE, ROLE_BASE_ID } from '../../src/define';
import { wholeProto } from '../../src/protocols/admin';
import { schemaPath } from '../../src/protocols/proto';
import type { TypeNode } from '../../src/protocols/schema';
import { hallClient, startSandbox, TestClient } from './client';
import { buildTables, MATCH_MAP, SUGAR } from './content';

const WINS = ROLE_BASE_ID.PVP_WIN_COUNT;

/**
 * It is filled in by beforeAll and is still undefined while the tests are being collected, so its
 * host may be read only inside a test.
 */
let sandbox: Awaited<ReturnType<typeof startSandbox>>;

/**
 * The server's log and the test of the whole protocol both write here. The log callback holds on
 * to this very array, so it is emptied in place and not replaced.
 */
const faults: unknown[] = [];

beforeAll(async () => {
  sandbox = await startSandbox({ content: buildTables(), log: (...parts) => void faults.push(parts) });
});
afterAll(() => sandbox.close());

it('leads from the account to the role and all its data', async () => {
  const client = new TestClient(sandbox.host);
  const entry = await client.login('demo');
  expect(entry).toMatchObject({ code: 0, sceneMapId: 3, sceneChannelId: 1, roleData: { accountId: '10001' } });
  for (const server of ['RoomServer', 'TeamServer', 'CommServer']) {
    expect(entry.serverWsConfig?.[server]?.host).toBe(`ws://${sandbox.host}/ws`);
  }
  // The lower bound is cut to whole seconds because the server's time may be cut too: asked at
  // 100.7, an answer of 100 still passes. The upper bound needs no rounding.
  const before = Math.floor(Date.now() / 1000);
  const bound = await client.call('logic/LogicBind', client.identity);
  expect(bound.systemTime).toBeGreaterThanOrEqual(before);
  expect(bound.systemTime).toBeLessThanOrEqual(Date.now() / 1000);

  const request = { uin: client.uin, isNewRole: 0, deviceId: '1', isHistoryRole: 0, lastLoginIp: '0' };
  // The reply holds nothing but the code; the data come as notifications.
  expect(await client.call('logic/role/LoadRoleGameData', request)).toEqual({ code: 0 });
  await client.heard('logic/notify/LoadRoleComplete');
  // The completion must be the last message, so the lists read below have arrived by now and need
  // no waiting of their own.
  expect(client.received.at(-1)?.route).toBe('logic/notify/LoadRoleComplete');
  expect(client.messages('logic/notify/NotifyCardDataList')[0]?.arrCardDataList.length).toBeGreaterThan(1);
  expect(client.messages('logic/notify/NotifyTaskAwardList')[0]?.arrTaskAwardDataList).toHaveLength(25);
  const counters = client.messages('logic/notify/NotifyRoleBaseData')[0]?.distRoleBaseDatas;
  expect(counters?.[ROLE_BASE_ID.COIN]?.value).toBe(500_000);
  await client.close();
});

it('registers, checks passwords, and lets nobody speak for another', async () => {
  const client = new TestClient(sandbox.host);
  // Calls the hall's route directly, so that a refusal comes back as a code that can be compared.
  const login = (accountName: string, password: string) =>
    client.call('hall/auth/AccountLogin', { accountName, password, loginType: 1 });
  expect(await login('demo', 'wrong')).toMatchObject({ code: GAME_CODE.LOGIN_PASSWORD_ERROR });
  // The first login creates an account that the server doesn't know: it may come from an earlier run.
  expect(await login('regular', 'x')).toMatchObject({ code: 0, accountData: { accountName: 'regular' } });
  // The login before it fixed the password as "x", so the name now refuses any other.
  expect(await login('regular', 'y')).toMatchObject({ code: GAME_CODE.LOGIN_PASSWORD_ERROR });
  const account = { accountName: 'cook', registerType: 0, password: 'soup', verifyCode: 0, platformId: 1 };
  expect(await client.call('hall/auth/AccountRegister', account)).toMatchObject({ code: 0 });
  expect(await client.call('hall/auth/AccountRegister', account)).toMatchObject({
    code: GAME_CODE.AUTH_ACCOUNT_IS_EXIST,
  });
  // Whoever knows the id of the demo account still needs its password.
  const claim = { accountId: 'demo', groupId: 0, platformId: 1, channel: '' };
  const stranger = await client.call('hall/auth/AuthInfo', claim);
  // The token given for this claim takes the place of the client's own before the room is asked.
  client.token = stranger.token!;

  // This client has not been through login yet, so its room socket is opened by hand.
  await client.sockets.room!.connect();
  const refused = { code: GAME_CODE.AUTH_CHECK_TOKEN_ERROR };
  // The uin stands after the spread and so replaces the client's own; in front of it, it would be
  // overwritten.
  expect(await client.call('room/RoomBind', { ...client.identity, uin: 10001 })).toEqual(refused);
  expect(await client.call('room/GetRoomRoleDataByUin', { uin: 10001 })).toEqual(refused);

  await client.login('cook', 'soup');
  // Now the client is properly logged in, but as cook: a good login must not open role 10001
  // either. The next call shows that the same socket can still bind its own role after the
  // refusal.
  expect(await client.call('room/RoomBind', { ...client.identity, uin: 10001 })).toEqual(refused);
  expect(await client.call('room/RoomBind', client.identity)).toEqual({ code: 0 });
  await client.close();
});

it('sends the older device away', async () => {
  const [older, newer] = [new TestClient(sandbox.host), new TestClient(sandbox.host)];
  // Another account stays connected throughout, to show that sending a device away touches one
  // account only.
  const bystander = new TestClient(sandbox.host);
  await older.login('demo');
  await bystander.login('demo2');
  // The new device has not logged in when it asks, so it names the account by its id and leaves
  // the uin at 0.
  const validateData = { platformId: 1, uin: 0, time: 0, accountId: '10001' };
  await newer.call('hall/auth/KickAccount', { validateData, sign: '', account: '10001' });
  await older.heard('logic/notify/NotifyKickAccount');
  // The notice and the closing of the socket are two events, so the closing is polled for.
  await expect.poll(() => older.sockets.logic!.isConnected).toBe(false);
  await newer.login('demo');
  expect(await newer.call('logic/LogicBind', newer.identity)).toMatchObject({ code: 0 });

  // A device that enters without asking also sends the older one away.
  const newest = new TestClient(sandbox.host);
  await newest.login('demo');
  await newer.heard('logic/notify/NotifyKickAccount');
  expect([bystander, newest].map((client) => client.sockets.logic!.isConnected)).toEqual([true, true]);
  await Promise.all([older, newer, newest, bystander].map((client) => client.close()));
});

/** A value of the type, made of one number and one text. */
function example(node: TypeNode, number: number, text: string): unknown {
  const inner = (type: TypeNode) => example(type, number, text);
  switch (node.type) {
    case 'Number':
      return number;
    case 'String':
      return text;
    case 'Boolean':
      return number > 0;
    case 'Array':
      // The number 0 stands for the empty case and gives an empty array; any other number, -1 too,
      // gives one element. Intersections have no case here and would become null, so an array of
      // them stays empty.
      return number && node.elementType.type !== 'Intersection' ? [inner(node.elementType)] : [];
    case 'Enum':
      return node.members[0]?.value;
    case 'Union':
      return inner(node.members[0]!.type);
    case 'Interface': {
      const { indexSignature: index, properties = [] } = node;
      // With a number other than 0, an indexed type gets a single entry and its named properties
      // are left out. A numeric key is rounded down, so 2 ** 40 + 0.5 becomes 1099511627776. The
      // computed key makes "__proto__" an ordinary property instead of setting the prototype. With
      // 0 the named properties are used, which gives an empty object if there are none.
      if (index && number) return { [index.keyType === 'Number' ? Math.floor(number) : text]: inner(index.type) };
      return Object.fromEntries(properties.map((field) => [field.name, inner(field.type)]));
    }
    default:
      return null;
  }
}

// The rows are awkward values: nothing at all, a negative count, two names that plain objects
// inherit, a number that is neither whole nor within 32 bits, and a hex prefix without digits,
// which Number turns into NaN.
it.each([
  [0, ''],
  [-1, '__proto__'],
  [1, 'constructor'],
  [2 ** 40 + 0.5, '0x'],
])('answers every call that it knows and refuses the others, asked with %d and "%s"', async (number, text) => {
  // Lines logged during earlier tests or rows would otherwise count against this one. What the
  // server logs from here on does count, even if the call itself is answered.
  faults.length = 0;
  const client = new TestClient(sandbox.host);
  await client.login('demo');
  // Binding comes first because the room refuses an unbound socket with a code, as the test above
  // shows. A code counts as an answer here, so the request itself would go untried.
  await client.call('room/RoomBind', client.identity);
  await client.call('team/EnterTeam', { ...client.identity, robot: 0 });
  await client.call('comm/EntryComm', client.identity);
  const hall = hallClient(sandbox.host, wholeProto);
  for (const { name, type } of wholeProto.services) {
    if (type !== 'api') continue;
    const request = example(wholeProto.types[schemaPath(name, 'Req')]!, number, text);
    // The first part of the route picks the socket: "logic/shop/BuyShopProp" goes to logic. Routes
    // whose first part has no socket on the client go to the hall.
    const socket = client.sockets[name.split('/')[0]!] ?? hall;
    const result = await socket.call(name as 'Heartbeat', request as object);
    // The calls that save the editor's work can refuse only by failing.
    const isAnswered = result.isSucc || result.err.message === '没有编辑权限';
    // This catches both directions: a route with a handler that fails, and a route without one
    // that succeeds.
    if (isAnswered !== handlers.has(name)) faults.push(`${name}: ${result.isSucc ? 'done' : result.err.message}`);
  }
  // Comparing with an empty list makes a failure print the routes at fault.
  expect(faults).toEqual([]);
  await client.close();
});

/**
 * The base of the reports in the two tests below, which spread it and put in their own match and
 * map. The copies are shallow and share the nested objects, so these must not be changed.
 */
const won = {
  passUniqueId: '',
  mapId: 0,
  uniqueId: 0,
  battleResult: 1,
  time: 120,
  totalFireValue: 0,
  surplusFireValue: 0,
  ourTowerCount: 0,
  speedValue: 1,
  arrDieCardInfoList: [],
  waveSkipTimes: 0,
  autoFight: 0,
  teamData: null,
  distUseCardInfos: {},
  distKillEnemyCount: {},
  distKillBossCount: {},
  arrBattleScoreDataList: [],
  distDropPropCount: {},
};

it('takes the result of a match once, under the name that the players give it', async () => {
  const client = new TestClient(sandbox.host);
  const { uin = 0 } = (await client.login('demo')).roleData ?? {};
  await client.call('logic/battle/GetBattlePlayerData', { uin, mapId: MATCH_MAP, arrBattleCardInfoList: [] });
  const report = async (passUniqueId: string) => {
    const battleGameOverData = { ...won, passUniqueId, mapId: MATCH_MAP };
    return (await client.call('logic/battle/SendBattleGameOver', { uin, battleGameOverData })).code;
  };
  const refused = GAME_CODE.BATTLE_RESULT_NON_EXIST_UID;
  // The elements are awaited from left to right, so the repeated name is sent after the first
  // report is answered. A name without the player's uin is refused, while the repeat gets 0 like
  // the first.
  const codes = [await report('7.1'), await report(`7.${uin}`), await report(`7.${uin}`)];
  expect(codes).toEqual([refused, 0, 0]);
  // Updates that leave the wins alone add nothing to the list, so a repeat that was counted would
  // show as a second entry.
  const wins = client
    .messages('logic/notify/NotifyUpdateBaseValue')
    .flatMap((message) => message.distUpdateRoleBaseValue[WINS] ?? []);
  expect(wins).toEqual([1]);
  await client.close();
});

// The steps build on each other: the raised card fights the battle, and the battle completes the
// task.
it('buys, raises cards, passes maps and pays for tasks; what changed comes before the reply', async () => {
  const client = new TestClient(sandbox.host);
  await client.login('demo2');
  const load = { uin: client.uin, isNewRole: 0, deviceId: '1', isHistoryRole: 0, lastLoginIp: '0' };
  await client.call('logic/role/LoadRoleGameData', load);
  await client.heard('logic/notify/LoadRoleComplete');
  // Reads the newest update and takes its first entry. It can be read straight after a call,
  // because changes are sent before the reply.
  const sugar = () => client.messages('logic/notify/NotifyUpdatePropDataList').at(-1)?.arrUpdatePropDataList[0];
  const buy = (buyCount: number) => client.call('logic/shop/BuyShopProp', { shopTypeIndex: 3, propIndex: 1, buyCount });

  expect(await buy(2)).toMatchObject({ code: 0, arrBasePropList: [{ propsId: Number(SUGAR), propsCount: 2 }] });
  // Five were there before and two were bought.
  expect(sugar()?.propsCount).toBe(7);
  // The last count is refused as a parameter, before the price matters; 900 below is a valid count
  // that costs too much.
  for (const count of [0, -1, 0.5, 1e9]) expect(await buy(count)).toEqual({ code: GAME_CODE.INVALID_PARAM });
  expect(await buy(900)).toEqual({ code: GAME_CODE.NEED_MORE_COIN });

  expect(await client.call('logic/task/GetTaskAward', { taskId: 31 })).toEqual({ code: GAME_CODE.TASK_NOT_COMPLETE });

  const cards = client.messages('logic/notify/NotifyCardDataList')[0]!.arrCardDataList;
  const [best, spare] = [cards.find((card) => card.level === 1)!, cards.find((card) => card.level === 0)!];
  const upgrade = {
    uniqueId: best.uniqueId,
    arrUniqueIds: [spare.uniqueId],
    assistantId: 0,
    costType: 0,
    protectId: 0,
  };
  expect(await client.call('logic/card/CardUpgrade', upgrade)).toMatchObject({ code: 0, upgradeStatus: 0 });
  // Matching a list also compares its length, so exactly one update may have come.
  expect(client.messages('logic/notify/NotifyUpdateCardDataList')).toMatchObject([
    { arrUpdateCardDataList: [{ uniqueId: best.uniqueId, level: 2 }], arrDeleteUniqueIdList: [spare.uniqueId] },
  ]);
  // The same request fails now, because the spare card was used up by the first.
  expect(await client.call('logic/card/CardUpgrade', upgrade)).toEqual({ code: GAME_CODE.CARD_NOT_EXIST });

  const arrBattleCardInfoList = [{ cardId: best.cardId, uniqueId: best.uniqueId, star: 2, cardCount: -1 }];
  const battle = { uin: client.uin, mapId: 10103, arrBattleCardInfoList };
  const { passUniqueId = '', distBattleCardData } = await client.call('logic/battle/GetBattlePlayerData', battle);
  expect(Object.values(distBattleCardData!)).toMatchObject([{ uniqueId: best.uniqueId, star: 2, uin: client.uin }]);
  // The client claims 1000 of a drop, but the reply grants 2: the server decides the number.
  const battleGameOverData = { ...won, passUniqueId, mapId: 10103, distDropPropCount: { '0x12000099': 1000 } };
  const over = await client.call('logic/battle/SendBattleGameOver', { uin: client.uin, battleGameOverData });
  expect(over.battleGameResultData).toMatchObject({ passStar: 2, distDropPropCount: { [SUGAR]: 2 } });
  // A repeated report gets the first answer again.
  expect(await client.call('logic/battle/SendBattleGameOver', { uin: client.uin, battleGameOverData })).toEqual(over);
  await client.heard('logic/notify/NotifyUpdateMapData', ({ mapData }) => mapData.mapId === 10103);
  await client.heard(
    'logic/notify/NotifyUpdateBaseValue',
    (message) => message.distUpdateRoleBaseValue[ROLE_BASE_ID.COPY_CHAPTER_INDEX] === 3,
  );

  await client.heard('logic/notify/NotifyUpdateTaskDataList');
  // Read only now, because the battle's drop has changed the count since the purchase.
  const before = sugar()!.propsCount;
  expect(await client.call('logic/task/GetTaskAward', { taskId: 31 })).toEqual({ code: 0 });
  expect(sugar()?.propsCount).toBe(before + 5);
  expect(await client.call('logic/task/GetTaskAward', { taskId: 31 })).toEqual({ code: GAME_CODE.TASK_HAS_AWARDED });
  await client.close();
});
