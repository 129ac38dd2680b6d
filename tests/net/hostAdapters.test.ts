/*
 * Runs the socket and HTTP adapters against a fake mini-game host. The adapter registers its
 * handlers on the fake, which keeps them by event name, and the tests then fire them by hand in
 * the order they need. Failures are expected as returned values, not as exceptions.
 */
import { expect, it, vi } from 'vitest';
import { HostHttpAdapter, HostSocketAdapter, type MiniGameHost } from '../../src/net/rpc/hostAdapters';

/**
 * Taken from the host's own signature, so the fake follows when the interface changes.
 */
type Socket = ReturnType<MiniGameHost['connectSocket']>;

/** A mini-game host. The test triggers the events of its sockets. */
function fakeHost() {
  const sockets: { fire: Record<string, (event?: unknown) => void>; close: ReturnType<typeof vi.fn> }[] = [];
  const host: MiniGameHost = {
    connectSocket() {
      const fire: Record<string, (event?: unknown) => void> = {};
      const close = vi.fn();
      sockets.push({ fire, close });
      const on = (name: string) => (fn: (event: never) => void) => {
        // Registering only stores the handler. Nothing happens until a test calls it through fire.
        fire[name] = fn as (event?: unknown) => void;
      };
      // Accepts exactly two bytes, so that a send with the wrong range of a buffer fails visibly.
      const send: Socket['send'] = ({ data, success, fail }) => (data.byteLength === 2 ? success() : fail('full'));
      return { onOpen: on('open'), onError: on('error'), onClose: on('close'), onMessage: on('message'), send, close };
    },
    request({ url, data, success, fail }) {
      // The address chooses the outcome: down fails, and anything else is taken as the status
      // code, so 404 gives status 404.
      if (url === 'down') fail('offline');
      else success({ data, statusCode: Number(url) });
      return { abort() {} };
    },
  };
  return { host, sockets };
}

const heard = () => ({ open: vi.fn(), error: vi.fn(), close: vi.fn(), message: vi.fn() });

it('hears only its current socket, and sends the exact bytes of a frame', async () => {
  const { host, sockets } = fakeHost();
  const adapter = new HostSocketAdapter(host);
  const [old, current] = [heard(), heard()];
  // With no socket open yet, send must return an error instead of throwing.
  expect(await adapter.send(new Uint8Array(2))).toMatchObject({ message: 'Network Error', type: 'NetworkError' });
  adapter.open('a', ['buffer'], old);
  adapter.open('b', ['buffer'], current);
  // Both sockets get the same message, but the listener of the replaced one must stay silent.
  for (const { fire } of sockets) fire.message!({ data: Uint8Array.of(7).buffer });
  expect({ heardByOld: old.message.mock.calls, heardByCurrent: current.message.mock.calls }).toEqual({
    heardByOld: [],
    heardByCurrent: [[Uint8Array.of(7)]],
  });
  expect(sockets[0]!.close).toHaveBeenCalled();
  // The view covers 5 - 3 = 2 bytes of a 9-byte buffer. Passing on the whole buffer would reach
  // the fake as 9 bytes and be refused.
  expect(await adapter.send(new Uint8Array(9).subarray(3, 5))).toBeNull();
  sockets[1]!.fire.error!('broken');
  // The close that follows an error is not reported, so the listener hears of one breakdown once.
  sockets[1]!.fire.close!({ code: 1006, reason: '' });
  expect({ errors: current.error.mock.calls, closes: current.close.mock.calls }).toEqual({
    errors: [['broken']],
    closes: [],
  });
});

it('closes again without a code when the host refuses the first try', () => {
  const { host, sockets } = fakeHost();
  const log = vi.fn();
  const adapter = new HostSocketAdapter(host, log);
  adapter.open('a', ['buffer'], heard());
  adapter.close(3000, 'Heartbeat timeout');
  const { close } = sockets[0]!;
  // Plays the host's refusal of the code. The adapter must log it and call close again with an
  // empty object.
  close.mock.calls[0]![0].fail('bad code');
  expect(log).toHaveBeenCalledWith('WebSocket closed failed', 'bad code');
  expect(close.mock.calls[1]).toEqual([{}]);
});

// A 500 still counts as an answer whose body is handed on, while a 404 becomes an error with its
// httpCode.
it.each([
  ['500', { isSucc: true, body: Uint8Array.of(1) }],
  ['404', { isSucc: false, err: { message: 'HTTP Error 404', httpCode: 404 } }],
  ['down', { isSucc: false, err: { message: 'Network Error' } }],
])('reads a host response: %s', async (address, result) => {
  const request = { address, method: 'POST', headers: {}, body: Uint8Array.of(1), timeout: 0 } as const;
  expect(await new HostHttpAdapter(fakeHost().host).fetch(request).response).toMatchObject(result);
});
