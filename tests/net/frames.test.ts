/*
 * Checks how calls, replies, refusals and messages turn into binary frames and back. One Frames
 * object, built from a small protocol, serves all the tests. The main tables compare each written
 * frame with fixed hex digits and then read those same digits, so an error made alike in writing
 * and reading cannot hide. Further tests read frames written by hand: odd or broken envelopes,
 * HTTP replies and the JSON form. Faulty input is expected back as a result of kind invalid with a
 * reason, not as an exception.
 */
import { describe, expect, it } from 'vitest';
import { RpcError } from '../../src/net/rpc/error';
import { type CallResult, Frames, type Service } from '../../src/net/rpc/frames';
import { protoOf } from '../../src/protocols/proto';
import { any, api, bytes, f, msg, num, opt, orNull, record, text } from '../../src/protocols/schema';
import { hex, unhex } from './hex';

const model = record(f('name', text));
/**
 * The numbers are service ids and appear in the frames as varints, seven bits at a time with the
 * lowest first. 393 = 3 * 128 + 9 gives 89 03, and 515 = 4 * 128 + 3 gives 83 04. Changing an id
 * therefore changes the digits below.
 */
const frames = new Frames(
  protoOf({
    logic: { LogicBind: api(393, [], [opt('code', num)]) },
    hall: {
      GetModelData: api(515, [f('modelID', text), f('type', num)], [opt('code', num), opt('modelData', orNull(model))]),
      GetRoleGuildData: api(531, [f('roleUin', num)], [opt('data', any())]),
    },
    room: { notify: { State: msg(433, [opt('sn', num)]), StateList: msg(436, [opt('sn', num), opt('raw', bytes)]) } },
  }),
);
/**
 * Replies are written and read with the service object, not with its route.
 */
const bind = frames.find('api', 'logic/LogicBind')!;
const getModel = frames.find('api', 'hall/GetModelData')!;

/**
 * A frame that could not be written yields the text of its error, so that the failed comparison
 * shows the reason.
 */
const written = (result: ReturnType<Frames['call']>) => (result.isSucc ? hex(result.frame) : String(result.err));
const refused = (err: ConstructorParameters<typeof RpcError>[0]): CallResult => ({
  isSucc: false,
  err: new RpcError(err),
});

describe('frames of clients', () => {
  // A row holds a name, the written frame, its digits and what reading them must give. The first
  // byte counts the fields of the envelope: 03 with a serial, 02 without one, as over HTTP and for
  // messages. The number 1001 travels as an eight-byte double, 40 8F 48 and five zero bytes.
  it.each<[string, ReturnType<Frames['call']>, string, object]>([
    [
      'call',
      frames.call('logic/LogicBind', {}, 1),
      '03 29 89 03 2C 01 00 31 01',
      { kind: 'call', serial: 1, record: {} },
    ],
    [
      'call over HTTP',
      frames.call('hall/GetModelData', { modelID: '0x11000001', type: 1 }),
      '02 29 83 04 2C 16 02 28 0A 30 78 31 31 30 30 30 30 30 31 2E 3F F0 00 00 00 00 00 00',
      { kind: 'call', service: getModel, record: { modelID: '0x11000001', type: 1 } },
    ],
    [
      'call with a number',
      frames.call('hall/GetRoleGuildData', { roleUin: 1001 }),
      '02 29 93 04 2C 0A 01 2A 40 8F 48 00 00 00 00 00',
      { kind: 'call', record: { roleUin: 1001 } },
    ],
    ['message', frames.message('room/notify/State', {}), '02 29 B1 03 2C 01 00', { kind: 'message', record: {} }],
  ])('%s', (_, frame, digits, read) => {
    expect(written(frame)).toBe(digits);
    expect(frames.readClient(unhex(digits))).toMatchObject(read);
  });

  it('tells a server whose call it could not read', () => {
    // The body is the single byte 00, a record without fields, so modelID is missing. Service and
    // serial 7 are still read from the envelope, which lets the server answer the right call.
    expect(frames.readClient(unhex('03 29 83 04 2C 01 00 31 07'))).toEqual({
      kind: 'invalid',
      reason: 'Missing required property `modelID`.',
      service: getModel,
      serial: 7,
    });
  });
});

describe('frames of servers', () => {
  const error = { message: 'x', type: 'ApiError', code: 'E' } as const;
  const numbered = { message: '', type: 'ServerError', code: -3, left: [1] } as const;

  // In a server's envelope 28 leads the body, 2F an error in its place, 31 the service id and 35
  // the serial. The extra detail left is sent as its name, 6C 65 66 74, and its value as JSON
  // text, 5B 31 5D for [1].
  it.each<[string, ReturnType<Frames['call']>, string, object, Service?]>([
    [
      'reply',
      frames.reply(bind, 1, { isSucc: true, res: {} }),
      '03 28 01 00 31 89 03 35 01',
      { kind: 'reply', service: bind, serial: 1, result: { isSucc: true, res: {} } },
    ],
    [
      'refusal',
      frames.reply(bind, 1, refused(error)),
      '03 2F 03 28 01 78 2D 03 33 01 00 01 45 31 89 03 35 01',
      { kind: 'reply', serial: 1, result: { isSucc: false, err: error } },
    ],
    [
      'refusal with a number and a detail',
      frames.reply(bind, 1, refused(numbered)),
      '03 2F 04 28 00 2D 01 33 01 05 05 00 04 6C 65 66 74 03 5B 31 5D 31 89 03 35 01',
      { kind: 'reply', serial: 1, result: { isSucc: false, err: numbered } },
    ],
    ['message', frames.push('room/notify/StateList', {}), '02 28 01 00 31 B4 03', { kind: 'message', record: {} }],
  ])('%s', (_, frame, digits, read) => {
    expect(written(frame)).toBe(digits);
    expect(frames.readServer(unhex(digits))).toMatchObject(read);
  });

  // These envelopes are written by hand. Fields may come in any order, an unknown one is skipped,
  // and an error outweighs a body that stands beside it.
  it.each<[string, string, object]>([
    ['in another order', '03 35 01 31 89 03 28 01 00', { serial: 1, result: { isSucc: true } }],
    ['with a field of a later version', '04 28 01 00 31 89 03 35 01 38 02 61 61', { serial: 1 }],
    ['with error and body', '04 28 01 FF 2F 02 28 01 78 2D 03 31 89 03 35 01', { result: { isSucc: false } }],
    ['without a service', '01 28 01 00', { kind: 'invalid', reason: "Missing 'serviceId' in ServerOutput" }],
    ['of an unknown service', '01 31 01', { kind: 'invalid', reason: 'Invalid service ID: 1 (from ServerOutput)' }],
    ['without a message', '01 31 B4 03', { kind: 'invalid', reason: 'Empty msg buffer (from ServerOutput)' }],
    ['without a reply', '01 31 89 03', { kind: 'invalid', reason: 'Empty API res buffer (from ServerOutput)' }],
  ])('reads an envelope %s', (_, digits, read) => {
    expect(frames.readServer(unhex(digits))).toMatchObject(read);
  });

  it('knows the service of an HTTP reply by its call', () => {
    // The frame carries a body but no service id, so without getModel as the second argument there
    // would be nothing to decode the body by.
    expect(frames.readServer(unhex('01 28 04 01 2F 01 04'), getModel)).toMatchObject({
      result: { isSucc: true, res: { modelData: null } },
    });
  });

  // Text frames are JSON arrays of route, content and, for replies, serial. Bytes are sent as
  // base64: AQI= is 01 02. The same LogicBind route is accepted with serial 4 but refused without
  // one.
  it.each<[string, unknown, object]>([
    ['message', ['room/notify/StateList', { sn: 2, raw: 'AQI=', more: 1 }], { record: { sn: 2, raw: unhex('01 02') } }],
    [
      'reply',
      ['hall/GetModelData', { isSucc: true, res: { code: 0 } }, 4],
      { serial: 4, result: { res: { code: 0 } } },
    ],
    ['refusal', ['logic/LogicBind', { isSucc: false, err: error }, 4], { serial: 4, result: { err: error } }],
    ['route', ['logic/LogicBind', {}], { reason: 'Invalid service name: logic/LogicBind (from ServerOutputData)' }],
    ['shape', {}, { reason: 'Invalid server output format' }],
  ])('reads text frames: %s', (_, json, read) => {
    expect(frames.readServer(JSON.stringify(json))).toMatchObject(read);
  });
});

it('shows an error whatever details a server adds', () => {
  // JSON.parse creates __proto__ as an ordinary own property, which an object literal would take
  // as the prototype. The toString of 1 must not hide the real method, or String(err) would throw.
  const err = new RpcError({ ...JSON.parse('{"toString": 1, "__proto__": {}}'), message: 'no', type: 'ApiError' });
  expect(String(err)).toBe('[Rpc ApiError]: no');
});
