/*
 * Drives RpcSocketClient with a fake socket and a fake clock, so that replies, closes and the
 * passing of time happen exactly when a test says so. beforeEach builds a new clock, socket and
 * client for each test; the log spy is shared and is reset there. Tests play the server through
 * socket.reply, socket.push or the raw socket.events, move time with clock.pass, and then compare
 * what the client returned, sent, logged or told its hooks. A reply can only be expected after
 * connect, since calls fail without a connection.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { RpcSocketClient } from '../../src/net/rpc/socketClient';
import { serviceProto } from '../../src/protocols';
import { FakeClock, FakeSocket, settle } from './fakes';
import { hex, unhex } from './hex';

const server = 'ws://127.0.0.1:7001';
const whose = { token: 't', groupId: 1, logicGroupId: 1, uin: 1001 };
/**
 * The part of a disconnect hook's input that marks a close nobody asked for through disconnect.
 */
const lost = { isManual: false };

let clock: FakeClock;
let socket: FakeSocket;
let client: RpcSocketClient;
const log = vi.fn();

beforeEach(() => {
  log.mockReset();
  clock = new FakeClock();
  socket = new FakeSocket();
  client = new RpcSocketClient(
    { proto: serviceProto, server, clock, timeout: 4000, heartbeat: { interval: 8000, timeout: 5000 }, log },
    socket,
  );
});

/**
 * Without a code the key is left out altogether, so toMatchObject does not look at it.
 */
const error = (message: string, code?: string) => ({ isSucc: false, err: { message, ...(code && { code }) } });

describe('calls', () => {
  // None of the three calls has a connection, yet the last two report the route and the record.
  // These checks therefore have to come before the one for the connection.
  it('fail at once without a connection, and without a known route or valid record', async () => {
    expect(await client.call('logic/LogicBind', whose)).toMatchObject(
      error('WebSocket is not connected', 'WS_NOT_OPEN'),
    );
    expect(await client.call('logic/No' as 'logic/LogicBind', whose)).toMatchObject(
      error('Invalid api name: logic/No', 'INVALID_API_NAME'),
    );
    expect(await client.call('logic/LogicBind', { ...whose, uin: '1' as unknown as number })).toMatchObject(
      error('Property `uin`: Expected type to be `number`, actually `string`.', 'INPUT_DATA_ERR'),
    );
  });

  // Serials count from 1 in the order of the calls, and the ping sent on connecting takes none.
  // LeaveRoom is 1 and LogicBind 2; the replies come as 2, then 1, so matching them by arrival
  // would swap the results.
  it('get their own replies, in whatever order these come', async () => {
    await client.connect();
    const calls = [client.call('room/LeaveRoom', {}), client.call('logic/LogicBind', whose)];
    socket.reply(2, { isSucc: true, res: { code: 0, systemTime: 5 } });
    socket.reply(1, { isSucc: true, res: { code: 7 } });
    expect(await Promise.all(calls)).toEqual([
      { isSucc: true, res: { code: 7 } },
      { isSucc: true, res: { code: 0, systemTime: 5 } },
    ]);
  });

  it('end after their time-out, and a late reply changes nothing', async () => {
    await client.connect();
    const ended = vi.fn();
    // The call is not awaited, because time moves only through clock.pass and the test would hang.
    // The spy also shows that the call is still pending at 3999 ms and ends at 4000.
    void client.call('room/LeaveRoom', {}).then(ended);
    await clock.pass(3999);
    expect(ended).not.toHaveBeenCalled();
    await clock.pass(1);
    expect(ended.mock.calls).toMatchObject([[error('Request Timeout', 'TIMEOUT')]]);
    // Serial 1 has no waiting call any more. Its reply must not be reported as an error either,
    // hence the look at the log.
    socket.reply(1, { isSucc: true, res: { code: 0 } });
    expect(log).not.toHaveBeenCalled();
  });

  // A close without a reason gives the pending call a default text, while the hook receives the
  // reason just as the socket gave it. Code 1000 is a normal closure, but as the client did not
  // ask for it, the call still ends with LOST_CONN.
  it.each([
    ['', 'Lost connection to server'],
    ['Restart', 'Restart'],
  ])('end with the connection, closed for the reason "%s"', async (reason, message) => {
    const hook = vi.fn();
    client.postDisconnectHooks.push(hook);
    await client.connect();
    const call = client.call('room/LeaveRoom', {});
    socket.events.close(1000, reason);
    expect(await call).toMatchObject(error(message, 'LOST_CONN'));
    expect(hook).toHaveBeenCalledWith({ reason, ...lost });
  });
});

describe('messages', () => {
  it('reach every listener of their route once, also behind one that fails', async () => {
    const heard = vi.fn();
    await client.connect();
    // The failing listener is registered first, so an error that escaped from it would keep the
    // next one from being called.
    client.listen('room/notify/NotifyLeaveRoom', () => {
      throw new Error('broken');
    });
    client.listen('room/notify/NotifyLeaveRoom', heard);
    // Registering the same function again must not make it hear a message twice.
    client.listen('room/notify/NotifyLeaveRoom', heard);
    socket.push('room/notify/NotifyLeaveRoom', { uin: 5 });
    expect(heard.mock.calls).toEqual([[{ uin: 5 }, 'room/notify/NotifyLeaveRoom']]);
    // The listeners have to be called by the time push returns; only the logging of the failure is
    // given time to follow.
    await settle();
    expect(log).toHaveBeenCalledWith('[MsgHandlerError]', new Error('broken'));
  });

  // The promise resolves though the fake server replies nothing: a message has no serial by which
  // an answer could find it.
  it('leave without a serial', async () => {
    await client.connect();
    const entityStateData = { positionX: 1, positionY: 2, direction: 0 };
    expect(
      await client.sendMessage('room/notify/EntityStateData', { uin: 1, sn: 1, entityStateData } as never),
    ).toEqual({
      isSucc: true,
    });
    expect(socket.received).toMatchObject([{ kind: 'message', record: { sn: 1 } }]);
  });

  it('are dropped with a hint when they cannot be read', async () => {
    await client.connect();
    // An unreadable frame must not throw into the socket's event. It leaves two separate log
    // entries, the error and then the hint.
    socket.events.message(unhex('01 31 81 04'));
    expect(log.mock.calls).toEqual([
      ['ParseServerOutputError: Invalid service ID: 513 (from ServerOutput)'],
      ['Please check the version of serviceProto between server and client'],
    ]);
  });
});

describe('connection', () => {
  it('opens once for all who ask, with a ping before the first frame of the hooks', async () => {
    // The hook sends a call as soon as the connection is up, which would put that call first if
    // the ping were sent after the hooks.
    client.postConnectHooks.push((input) => {
      void client.call('room/LeaveRoom', {});
      return input;
    });
    // Two calls of connect at the same time share one opening, and a third on the open connection
    // succeeds without another; the socket counts 1.
    expect(await Promise.all([client.connect(), client.connect()])).toEqual([{ isSucc: true }, { isSucc: true }]);
    await client.connect();
    expect({ opened: socket.opened, address: socket.address, protocols: socket.protocols }).toEqual({
      opened: 1,
      address: server,
      protocols: ['buffer'],
    });
    expect(socket.sent.map(hex)[0]).toBe('00');
    expect(socket.sent).toHaveLength(2);
  });

  // A refusal resolves connect with an errMsg instead of rejecting it, and the same text is logged
  // once.
  it('tells why it did not open', async () => {
    socket.onOpen = 'refuse';
    const errMsg = `Failed to connect to WebSocket server: ${server}`;
    expect(await client.connect()).toEqual({ isSucc: false, errMsg });
    expect({ status: client.status, logged: log.mock.calls }).toEqual({ status: 'CLOSED', logged: [[errMsg]] });
  });

  it('closes by hand, with or without an answer from the socket', async () => {
    const hook = vi.fn();
    client.postDisconnectHooks.push(hook);
    await client.connect();
    await client.disconnect();
    await client.connect();
    // From here the socket never reports its close. The client has to stop waiting within 1000 ms
    // and run the hook itself, with a reason that tells the two cases apart. Both closes count as
    // manual.
    socket.confirmsClose = false;
    const closing = client.disconnect();
    expect(client.status).toBe('CLOSING');
    await clock.pass(1000);
    await closing;
    expect({ status: client.status, closed: socket.closed }).toEqual({
      status: 'CLOSED',
      closed: Array(2).fill([1000, '']),
    });
    expect(hook.mock.calls).toEqual([
      [{ reason: '', isManual: true }],
      [{ reason: 'Connection closed, but not received ws.onClose event.', isManual: true }],
    ]);
  });

  it('opens anew behind a close that is still under way', async () => {
    await client.connect();
    socket.confirmsClose = false;
    void client.disconnect();
    // This connect comes while the client is still closing, so it has to wait until the old close
    // is given up, within 1000 ms, and then open.
    const again = client.connect();
    await clock.pass(1000);
    expect({ again: await again, status: client.status }).toEqual({ again: { isSucc: true }, status: 'OPENED' });
    // A minute covers several rounds of ping and pong. A timer left from the old connection would
    // close the new one in that time.
    await clock.pass(60_000);
    expect(client.status).toBe('OPENED');
  });

  it('does not open when it is closed before', async () => {
    client.preConnectHooks.push((input) => input);
    const connecting = client.connect();
    // The close comes before the socket was opened. The pending connect must still resolve, as
    // failed, and settle gives a belated opening the chance to show itself.
    await client.disconnect();
    expect(await connecting).toMatchObject({ isSucc: false });
    await settle();
    expect(socket.opened).toBe(0);
  });
});

describe('heartbeat', () => {
  it('measures the way there and back, and pings again 8 s after the pong', async () => {
    // The test delivers the pong itself, at 200 ms, and so decides the latency.
    socket.answersPings = false;
    await client.connect();
    await clock.pass(200);
    socket.events.message(unhex('00'));
    expect(client.heartbeatLatency).toBe(200);
    // The interval counts from the pong, not from the ping: 200 + 7999 = 8199 ms brings no second
    // ping, 8200 does.
    await clock.pass(7999);
    expect(socket.sent).toHaveLength(1);
    await clock.pass(1);
    expect(socket.sent).toHaveLength(2);
  });

  it('closes a silent connection after 5 s', async () => {
    const hook = vi.fn();
    client.postDisconnectHooks.push(hook);
    socket.answersPings = false;
    await client.connect();
    await clock.pass(1500);
    // The call starts 1500 ms after the ping, so at 5000 ms it has waited 3500 of its 4000 ms. It
    // therefore ends through the lost connection and not through its own time-out.
    const call = client.call('room/LeaveRoom', {});
    await clock.pass(3500);
    expect(await call).toMatchObject(error('Heartbeat timeout', 'LOST_CONN'));
    // Browsers let a page close a WebSocket only with code 1000 or one from 3000 to 4999. The
    // client closes here by itself, but the hook still has to see isManual as false.
    expect(socket.closed).toEqual([[3000, 'Heartbeat timeout']]);
    expect(hook.mock.calls).toEqual([[{ reason: 'Heartbeat timeout', ...lost }]]);
  });
});
