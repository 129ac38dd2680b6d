/*
 * Holds the tables of services and types to what the servers already know: ids, names, paths of
 * the bodies and the fields within them. Checks of the whole table use `wholeProto`, while
 * `serviceProto` is the part that players load. The later tests cover the typed access to these
 * tables: the types of requests and replies, building a request from plain arguments, and reading
 * one field from a reply. Nothing is sent, as everything is read from the tables or encoded in
 * memory.
 */
import { createHash } from 'node:crypto';
import { describe, expect, expectTypeOf, it } from 'vitest';
import { GAME_CODE } from '../../src/define';
import { type Msg, type Req, type Res, serviceProto } from '../../src/protocols';
import { wholeProto } from '../../src/protocols/admin';
import { emptyReply, fieldOf, requestOf, routesOfServer } from '../../src/protocols/calls';
import { Codec } from '../../src/protocols/codec';
import { protoOf, schemaPath } from '../../src/protocols/proto';
import { api, type TypeNode } from '../../src/protocols/schema';

/** The first id for new services. The servers know all ids below this except for `gaps`. */
const FIRST_NEW_ID = 577;
/**
 * The first part gives the run of 29 ids from 56 to 84, the others stand alone. The known ids must
 * be exactly 0 to 576 without these, so an id from this list cannot go to a service unnoticed.
 */
const gaps = [
  ...Array.from({ length: 29 }, (_, i) => 56 + i),
  ...[86, 90, 93, 338, 481, 483, 486, 487, 513, 514, 535, 536, 537, 538, 544, 546, 547, 551, 552, 554, 555],
  ...[561, 562, 563, 572, 573],
];

/** Finds records in which two fields have the same id or name. */
function clashes(node: TypeNode, path: string, seen = new Set<TypeNode>()): string[] {
  // Ends the walk in types that contain themselves. A type used in several places is reported only
  // under the path that reaches it first. Each outer call starts with an empty set of its own.
  if (seen.has(node)) return [];
  seen.add(node);
  switch (node.type) {
    case 'Array':
      return clashes(node.elementType, `${path}[]`, seen);
    case 'Union':
    case 'Intersection': {
      // Ids 1, 2, 2 make a set of two for three members, so the path is reported, once, however
      // many of them clash.
      const own = new Set(node.members.map((member) => member.id)).size < node.members.length ? [path] : [];
      return own.concat(node.members.flatMap((member) => clashes(member.type, `${path}|${member.id}`, seen)));
    }
    case 'Interface': {
      const fields = node.properties ?? [];
      // Ids and names are compared in separate lists, and a repetition in either one is enough to
      // report the record.
      const twice = [fields.map((field) => field.id), fields.map((field) => field.name)].some(
        (keys) => new Set<string | number>(keys).size < keys.length,
      );
      const inner = fields.flatMap((field) => clashes(field.type, `${path}.${field.name}`, seen));
      // A record may have an index signature besides its fields. The type of its values is
      // searched too, under the path with {} at its end.
      return (twice ? [path] : []).concat(
        inner,
        node.indexSignature ? clashes(node.indexSignature.type, `${path}{}`, seen) : [],
      );
    }
    default:
      return [];
  }
}

describe('the service table', () => {
  // The last part of a route gets a prefix and the folders before it stay. A call has its bodies
  // under Ptl, named Req and Res, while a message uses Msg for both parts. Heartbeat has no
  // folder, so nothing precedes its prefix.
  it.each([
    ['Heartbeat', 'Req', 'PtlHeartbeat/ReqHeartbeat'],
    ['logic/notify/NotifyRoleData', 'Msg', 'logic/notify/MsgNotifyRoleData/MsgNotifyRoleData'],
    [
      'hall/admin/game/activity/UpdateGameActivityData',
      'Res',
      'hall/admin/game/activity/PtlUpdateGameActivityData/ResUpdateGameActivityData',
    ],
  ] as const)('keeps the bodies of "%s" by the path rule', (route, body, path) => {
    expect(schemaPath(route, body)).toBe(path);
    expect(wholeProto.types[path]).toBeDefined();
  });

  it('keeps the ids that the servers know, and gives new services others', () => {
    const known = wholeProto.services.filter(({ id }) => id < FIRST_NEW_ID).toSorted((a, b) => a.id - b.id);
    // Both lists are in rising order and compared as a whole, so a missing id, a doubled one and
    // one taken from the gaps all fail.
    const knownIds = Array.from({ length: FIRST_NEW_ID }, (_, id) => id).filter((id) => !gaps.includes(id));
    expect(known.map(({ id }) => id)).toEqual(knownIds);
    // The ids alone would not show that two services have swapped theirs. The hash covers id, type
    // and name in the order of the ids, so renaming a known service changes it too, while services
    // from 577 on leave it alone.
    const print = createHash('md5').update(known.map(({ id, type, name }) => `${id} ${type} ${name}`).join());
    expect(print.digest('hex'), 'a known id has gone to another service').toBe('2fce7ac0ca249c0fda4c7c1d1b60ef99');
  });

  it('names two services that share an id, and the next free one', () => {
    // The two differ in kind, a call and a message, but ids are shared between both kinds. With 8
    // the only id in use, the next is 9.
    const [Ask, Tell] = [api(8, [], []), api(8, [], [])];
    expect(() => protoOf({ mail: { Ask } }, { mail: { Tell } })).toThrow(
      '"mail/Tell" and "mail/Ask" share the id 8: a new service takes 9.',
    );
  });

  // The hash tells only that something has moved. These samples, with both ends of the known range
  // among them, tell which service it was.
  it.each([
    [0, 'comm/chat/HistoryChat'],
    [392, 'logic/EntryLogic'],
    [431, 'Heartbeat'],
    [476, 'team/synchro/SynchroBattleData'],
    [477, 'team/synchro/SendSynchroBattleData'],
    [479, 'hall/admin/data/role/ClearRoleCache'],
    [541, 'hall/admin/game/activity/UpdateStrategyVoteData'],
    [576, 'logic/game/UpdateDouYinAward'],
  ])('knows service %i as "%s"', (id, name) => {
    expect(wholeProto.services.find((service) => service.id === id)?.name).toBe(name);
  });

  it('has a body for every route, without clashing fields', () => {
    // A call needs two bodies and a message one, so two calls and a message make five paths.
    const paths = wholeProto.services.flatMap(({ name, type }) =>
      type === 'msg' ? [schemaPath(name, 'Msg')] : [schemaPath(name, 'Req'), schemaPath(name, 'Res')],
    );
    expect(paths.filter((path) => wholeProto.types[path]?.type !== 'Interface')).toEqual([]);
    // The check above has found a body for each path, so a larger number here means a body that no
    // route uses.
    expect(Object.keys(wholeProto.types)).toHaveLength(paths.length);
    expect(paths.flatMap((path) => clashes(wholeProto.types[path] as TypeNode, path))).toEqual([]);
  });

  it('lets a bare error code through as the reply to any call', () => {
    // A reply of nothing but a code can be encoded only if no other field is required. This
    // collects the replies where one is.
    const strict = Object.entries(wholeProto.types).filter(([path, node]) => {
      if (!/\/Res\w+$/.test(path) || node.type !== 'Interface') return false;
      return node.properties?.some((field) => !field.optional && field.name !== 'code');
    });
    // This reply is the only one without a result code. Its record is null if there is none.
    expect(strict.map(([path]) => path)).toEqual(['hall/admin/info/model/PtlGetModelData/ResGetModelData']);
  });

  it('keeps the back office out of what players load', () => {
    const names = serviceProto.services.map((service) => service.name);
    expect(names.filter((name) => name.startsWith('hall/admin/game/'))).toEqual([]);
    // The absence checked above would also hold for an empty table. This service lies under
    // hall/admin too, but players do need it.
    expect(names).toContain('hall/admin/info/model/GetModelData');
  });
});

// expectTypeOf does nothing at run time, so these lines fail only in a type check. So does the
// misspelt field: if it were accepted, the directive above it would itself become an error.
it('gives calls and messages the types of their fields', () => {
  expectTypeOf<Req<'logic/guild/AgreeJoinGuild'>>().toEqualTypeOf<{ guildId: number }>();
  expectTypeOf<Res<'logic/card/CardUpgrade'>>().toEqualTypeOf<{
    code: number;
    upgradeStatus?: number;
    uniqueId?: string;
  }>();
  expectTypeOf<Msg<'team/notify/NotifyDeleteTeamById'>>().toEqualTypeOf<{ teamId: number }>();
  // @ts-expect-error a misspelt field
  const request: Req<'logic/guild/AgreeJoinGuild'> = { guildID: 1 };
  expect(request).toBeDefined();
});

describe('plain calls', () => {
  it('build the request from arguments in field order', () => {
    // Arguments go to the fields by position: the fourth, 1, becomes `costType`. Reordering the
    // fields in the schema would therefore change what existing callers send, without an error
    // when types agree.
    const request = requestOf('logic/card/CardUpgrade', ['main', ['a', 'b'], 11, 1, 12]);
    expect(request).toEqual({
      uniqueId: 'main',
      arrUniqueIds: ['a', 'b'],
      assistantId: 11,
      costType: 1,
      protectId: 12,
    });
    expect(requestOf('logic/guild/QuitGuild', [])).toEqual({});
  });

  it('hand over the wanted field, or what stands for nothing', () => {
    const shop = 'logic/trade/GetPersonalShopByGroup';
    expect(fieldOf('logic/task/GetTaskByUin', { code: 5, arrTaskDatas: [] })).toEqual([]);
    expect(fieldOf('logic/game/GetRoleTempDataList', { code: 5, distRoleTempDataList: { 3: 'x' } })).toEqual({
      3: 'x',
    });
    expect(fieldOf('logic/role/RandomRoleName', { code: 0, randomName: '小厨' })).toBe('小厨');
    // Unlike the list and the map above, which are handed over despite code 5, a name with that
    // code gives null.
    expect(fieldOf('logic/role/RandomRoleName', { code: 5, randomName: '小厨' })).toBeNull();
    // Without its field, a number reads as 0, and the map in the next line as an empty record.
    expect(fieldOf('logic/game/UpdateBeginnerGuideProgress', { code: 5 } as never)).toBe(0);
    expect(fieldOf('logic/game/GetRoleTempDataList', { code: 5 })).toEqual({});
    expect(fieldOf(shop, { code: 0 })).toEqual([]);
    // The same missing list gives [] with code 0 but undefined with this one, so a caller can tell
    // an empty result from a failed call.
    expect(fieldOf(shop, { code: GAME_CODE.FAILED })).toBeUndefined();
  });

  it('have an empty reply that can be sent', () => {
    const codec = new Codec(serviceProto.types);
    // An empty reply must contain whatever its type requires, or the codec refuses it. Collecting
    // the routes names each one that fails.
    const refused = routesOfServer('logic').filter((route) => {
      return !codec.encode(emptyReply(route), schemaPath(route, 'Res')).isSucc;
    });
    expect(refused).toEqual([]);
  });
});
