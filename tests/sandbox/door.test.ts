/*
 * Knocks at the sandbox's HTTP and socket entrances with requests that a normal client would not
 * send: foreign origins, odd paths, unknown services and outdated logins. Where the game's client
 * gives no control over headers or frames, the tests use plain `fetch` and `WebSocket`, with
 * `Frames` to pack the call. All tests share one sandbox, so what one changes there the next ones
 * meet.
 */
import { once } from 'node:events';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { WebSocket } from 'ws';
import { GAME_CODE } from '../../src/define';
import { Frames } from '../../src/net/rpc/frames';
import { serviceProto } from '../../src/protocols';
import { startSandbox, TestClient } from './client';

let sandbox: Awaited<ReturnType<typeof startSandbox>>;
beforeAll(async () => {
  sandbox = await startSandbox({ hostName: 'kitchen.test' });
});
afterAll(() => sandbox.close());

// Each row holds the page's origin, the Host header and whether the socket opens; an empty host
// keeps the real address. Localhost is welcome on another port too. Other pages must match the
// Host header, port included, and even then the name must be a numeric address or the `hostName`
// set above: 'pointed-at-us.test' matches itself and is still refused.
it.each([
  ['http://localhost:4173', '', true],
  ['http://[::1]:8080', '', true],
  ['http://kitchen.test:5173', 'kitchen.test:5173', true],
  ['http://kitchen.test:8080', 'kitchen.test:5173', false],
  ['http://192.0.2.7:5173', '192.0.2.7:5173', true],
  ['http://[2001:db8::7]:5173', '[2001:db8::7]:5173', true],
  ['http://192.0.2.8:5173', '192.0.2.7:5173', false],
  ['http://pointed-at-us.test:5173', 'pointed-at-us.test:5173', false],
  ['https://other.test', '', false],
  ['http://127.0.0.1.other.test', '', false],
  ['null', '', false],
])('takes the socket of a page of %s at "%s": %s', async (origin, host, isWelcome) => {
  const socket = new WebSocket(`ws://${sandbox.host}/ws`, { origin, headers: host ? { host } : {} });
  // `once` rejects on an 'error' event. `String` turns that error into text, which holds the
  // status 403 of the refused handshake.
  const outcome = await once(socket, 'open').then(() => 'open', String);
  expect(outcome).toContain(isWelcome ? 'open' : '403');
  socket.terminate();
});

it('does not let a foreign page reset a password', async () => {
  const request = { accountName: 'demo', oldPassword: 'demo', newPassword: 'x', resetPasswordType: 0, verifyCode: 0 };
  // Packed by hand, because the request needs an origin header of its own. The old password is
  // right, so only the origin can be the reason to refuse.
  const call = new Frames(serviceProto).call('hall/auth/AccountResetPassword', request);
  if (!call.isSucc) throw call.err;
  const body = Buffer.from(call.frame);
  const reply = await fetch(`http://${sandbox.host}/hall`, {
    method: 'POST',
    headers: { origin: 'https://other.test' },
    body,
  });
  expect(reply.status).toBe(403);
  // The status alone would not prove that nothing happened: the old password must still work.
  const login = { accountName: 'demo', password: 'demo', loginType: 1 };
  expect(await new TestClient(sandbox.host).call('hall/auth/AccountLogin', login)).toMatchObject({ code: 0 });
});

// The type goes into the address as it stands, so '2&aids=12' adds a second parameter. '__proto__'
// is a key that plain objects inherit; it must lead to the default page like any unknown type.
it.each([
  ['2', '隐私政策'],
  ['2&aids=12', '隐私政策'],
  ['2&aids=10', '儿童隐私保护政策'],
  ['__proto__', '用户协议'],
])('shows the agreement page of type %s', async (type, title) => {
  const reply = await fetch(`http://${sandbox.host}/hall/resource/protocol.html?type=${type}`);
  expect(await reply.text()).toContain(`<h1>${title}</h1>`);
});

// `fetch` resolves '../' itself and asks for '/hall/package.json'. The encoded '%2f' reaches the
// server unchanged, so that row tests the server's own handling of the path.
it.each([
  ['400.css', 200],
  ['files/noto-sans-sc-4-400-normal.woff2', 200],
  ['files/..%2f..%2fpackage.json', 405],
  ['../package.json', 405],
])('serves the font of the agreements, and no other file: %s', async (file, status) => {
  expect((await fetch(`http://${sandbox.host}/hall/resource/${file}`)).status).toBe(status);
});

it('hangs up on a call of a service that it has never heard of', async () => {
  // Shifted ids make a well-formed frame whose service the server cannot find.
  const services = serviceProto.services.map((service) => ({ ...service, id: service.id + 90_000 }));
  const call = new Frames({ ...serviceProto, services }).call('logic/card/GetCardLevelDataList', {}, 1);
  if (!call.isSucc) throw call.err;
  const socket = new WebSocket(`ws://${sandbox.host}/ws`);
  await once(socket, 'open');
  socket.send(call.frame);
  // The 'close' event brings the code and then the reason, hence index 1.
  expect(String((await once(socket, 'close'))[1])).toContain('Invalid service ID');
});

it('sends a page away that binds after another page of the same login has entered', async () => {
  const [older, newer] = [new TestClient(sandbox.host), new TestClient(sandbox.host)];
  await older.login('demo2');
  await older.close();
  // The newer page continues the older one's login by its token; a login by password would be
  // another case. It therefore connects and enters by hand.
  const { token = '' } = await newer.call('hall/auth/AccountAuth', { token: older.token });
  await newer.sockets.logic!.connect();
  await newer.call('logic/EntryLogic', { token, groupId: 1, logicGroupId: 1, robot: 0, channel: '' });

  // The older page comes back with the identity from its first login, which the newer entry has
  // replaced.
  await Promise.all([older.sockets.logic!.connect(), older.sockets.room!.connect()]);
  const refused = { code: GAME_CODE.AUTH_CHECK_TOKEN_ERROR };
  expect(await older.call('room/RoomBind', older.identity)).toEqual(refused);
  expect(await older.call('logic/LogicBind', older.identity)).toEqual(refused);
  await older.heard('logic/notify/NotifyKickAccount');
  // Sending the older page away must not disturb the newer one.
  expect(await newer.call('logic/card/GetCardLevelDataList', {})).toMatchObject({ code: 0 });
  await Promise.all([older.close(), newer.close()]);
});
