/**
 * At the login or after a reconnect, a server gathers the player's data, then tells him of a change, and only then
 * sends the data. The client keeps the change.
 */
import { expect, test } from 'vitest';
import { grantPrivilege } from '../../sandbox/logic/item';
import { shopOf } from '../../sandbox/logic/market/books';
import type { Player } from '../../sandbox/Player';
import { HOUR } from '../../src/core/timeUtil';
import { gameServerData } from '../../src/data/gameServerData';
import { roleServerData } from '../../src/data/roleServerData';
import { systemPrivileges } from '../../src/data/systemPrivileges';
import { ACTIVITY_ID, RECHARGE_TYPE, ROLE_BASE_ID, ROLE_PRIVILEGE_TYPE } from '../../src/define';
import { logIn } from '../../src/gallery/logIn';
import { http } from '../../src/net/HttpUtil';
import { logicClient } from '../../src/net/LogicClient';
import type { ApiRoute, MsgRoute } from '../../src/protocols';
import { cached, mistakes } from '../chance/caches';
import { CALM_AFTER } from '../play/faults';
import { openAs, openLoggedOut, reload } from '../play/openAs';

/**
 * Changes all four kinds of data that LISTS covers: values, props, cards and equipment. It takes
 * the first entries unchecked, so the player must own at least two props, two cards and one piece
 * of equipment.
 */
function trade(player: Player): void {
  // The first prop gains 3, while the second loses the whole count read here: with 4 in the bag it
  // changes by -4, so nothing of it is left.
  const [[gained], [lost, count]] = [...player.props] as [[number, number], [number, number]];
  const [sold, improved] = player.cards.values();
  player.changeValues({ [ROLE_BASE_ID.COIN]: -77 });
  player.changeProps(new Map([[gained, 3]]).set(lost, -count));
  // One call adds a new card of the first card's kind, raises the second card by a level and
  // removes the first. So an insertion, an update and a deletion all have to outlast the late
  // list.
  player.updateCards([player.newCard(sold!.cardId), { ...improved!, level: improved!.level + 1 }], [sold!.uniqueId]);
  player.updateEquips([], [[...player.equips.keys()][0]!]);
}

/**
 * Stores the record for the player and pushes the same object, so that what the client is told
 * agrees with what a later reload finds.
 */
function win(player: Player): void {
  const mapData = { mapId: 10101, mapStar: 1, passTime: 1 };
  player.maps.set(mapData.mapId, mapData);
  player.push('logic/notify/NotifyUpdateMapData', { mapData });
}

/** The lists of what he owns, and what ends them. */
const LISTS: MsgRoute[] = [
  'logic/notify/NotifyRoleBaseData',
  'logic/notify/NotifyCardDataList',
  'logic/notify/NotifyEquipDataList',
  'logic/notify/NotifyPropDataList',
  'logic/notify/LoadRoleComplete',
];

/**
 * One race between a change and an older answer. The test waits for a call of `asked`, makes the
 * change, and only then releases the routes in `late`.
 */
interface Case {
  /**
   * May return a promise. The test awaits it before anything late is released.
   */
  change(player: Player): unknown;
  asked: ApiRoute;
  /** What arrives late, in this order. */
  late: (ApiRoute | MsgRoute)[];
}

/**
 * The keys are the titles of the tests. What the player owns is asked for by one call but arrives
 * as five notices, so there `asked` and `late` differ; in the other cases the reply itself is
 * late.
 */
const CASES: Record<string, Case> = {
  'what he owns': {
    change: trade,
    asked: 'logic/role/LoadRoleGameData',
    late: LISTS,
  },
  'a won stage': { change: win, asked: 'logic/map/GetMapDataByUin', late: ['logic/map/GetMapDataByUin'] },
  'a privilege': {
    change: (player) =>
      grantPrivilege(player, { privilegeType: ROLE_PRIVILEGE_TYPE.AUTO_COLLECT_FIRE, privilegeTime: HOUR, value: 200 }),
    asked: 'logic/role/GetRolePrivilegeDataList',
    late: ['logic/role/GetRolePrivilegeDataList'],
  },
  'a payment': {
    // Here the client starts the change itself by paying, so the player is not needed as an
    // argument.
    change: () => http.requestRecharge(6, RECHARGE_TYPE.RMB, ACTIVITY_ID.RECHARGE_RMB, 1),
    asked: 'logic/recharge/GetRechargeRecordListByTime',
    late: ['logic/recharge/GetRechargeRecordListByTime'],
  },
};

// Compares three states of the client's data: before the cut, after the late replies, and after a
// reload, which counts as the truth. The reload must differ from the first, or the change had no
// effect and the test proves nothing. It must equal the second, or a late reply has undone the
// change.
test.each(Object.entries(CASES))('%s', async (_name, { change, asked, late }) => {
  const me = await openAs('demo');
  me.player.world.options.isSilent = true;
  // This list is asked for here and again after the reload, so that the states compared below have
  // it loaded.
  await me.finish(logicClient.getRechargeRecordListByTime());
  const before = cached();
  // The login may have made the same call already. With one earlier call, only the second shows
  // that the reconnected client has asked again.
  const earlier = me.line.calls(asked).length;
  me.line.cut();
  const releases = late.map((route) => me.line.delay(route));
  await me.until(() => me.line.calls(asked).length > earlier);
  // The request has to be through before the change. Otherwise the late reply could already
  // contain the change, and nothing would be overtaken.
  await me.line.drain();
  await change(me.player);
  await me.line.drain();
  // Released in the order of `late`, which keeps LoadRoleComplete behind the lists that it ends.
  for (const release of releases) release();
  await me.wait(CALM_AFTER);
  const known = cached();
  const again = await reload(me, 'demo');
  await again.finish(logicClient.getRechargeRecordListByTime());
  expect(mistakes(before, cached()), 'what has changed').not.toEqual([]);
  expect(mistakes(known, cached()), 'what the client does not know').toEqual([]);
});

test('what he owns, at the login', async () => {
  const me = await openLoggedOut('demo');
  // The changes have to come before the lists.
  me.line.manner = 'usual';
  const releases = LISTS.map((route) => me.line.delay(route));
  // Awaited only after the release below, because the lists that belong to the login are held back
  // until then.
  const entering = logIn('demo');
  // Nobody was logged in before, so the first call is enough and no earlier count has to be
  // subtracted.
  await me.until(() => me.line.calls('logic/role/LoadRoleGameData').length);
  await me.line.drain();
  trade(me.player);
  await me.line.drain();
  for (const release of releases) release();
  await me.finish(entering);
  const known = cached();
  await reload(me, 'demo');
  expect(mistakes(known, cached())).toEqual([]);
});

test('a privilege for everybody', async () => {
  const me = await openAs('demo');
  me.line.manner = 'usual';
  // A copy, so that the entry in the client's own list stays as it is and only the notice can
  // bring the 0.5.
  const begun = { ...systemPrivileges.list[0]!, privilegeValue: 0.5 };
  const release = me.line.delay('logic/activity/GetSystemPrivilegeDataList');
  const loading = logicClient.ApiGetSystemPrivilegeDataList();
  await me.line.drain();
  me.player.push('logic/notify/NotifySystemPrivilegeDataList', { arrSystemPrivilegeDataList: [begun] });
  await me.line.drain();
  release();
  await me.finish(loading);
  expect(systemPrivileges.list).toEqual([begun]);
});

// Changes told during a call have to outlast its reply, but they must not return over something
// newer once the call ends. The shop shows this with a newer state, the VIP bar with its starting
// point.
test('what replies have told since is not replaced by an earlier change, when another call ends', async () => {
  const me = await openAs('demo');
  // The changes have to come while the call is under way.
  me.line.manner = 'usual';
  // Read before the change to 50, since the bar must still count up from this value at the end.
  const vipExp = me.player.value(ROLE_BASE_ID.VIP);
  const personalShop = shopOf(me.player);
  const release = me.line.delay('logic/recharge/GetRechargeRecordListByTime');
  const loading = logicClient.getRechargeRecordListByTime();
  await me.line.drain();
  me.player.changeValues({ [ROLE_BASE_ID.VIP]: 50 });
  me.player.push('logic/notify/NotifyUpdatePersonalShop', { personalShop });
  await me.line.drain();
  // Newer than the notice and written straight into the client's data, as a reply would do. If the
  // noticed shop were applied again when the held call ends, the 7 would be lost.
  const renewed = { ...personalShop, privateTradeCount: 7 };
  gameServerData.setPersonalShopData(renewed);
  release();
  await me.finish(loading);
  expect(gameServerData.getPersonalShopData()).toEqual(renewed);
  expect(roleServerData.upVipExp, 'from where the VIP bar counts up').toBe(vipExp);
});

test('whoever logs in after another player has nothing of his, though the lists of that one never came', async () => {
  const before = await openAs('demo');
  // Returning null drops the message, so the first player's lists never get their end and his
  // reload is still open when the next player logs in.
  before.line.tamper('down', 'logic/notify/LoadRoleComplete', () => null);
  await before.finish(logicClient.reloadRole());
  // A change for the first player while his reload is unfinished, which is just what must not turn
  // up with the second.
  before.player.setValues({ [ROLE_BASE_ID.COIN]: 77 });
  await before.wait();
  const me = await openAs('demo2');
  // Taken before the refetch, which could replace anything left over from the first player and so
  // hide it.
  const atLogin = cached();
  await me.finish(logicClient.refetchRole());
  expect(mistakes(cached(), atLogin)).toEqual([]);
});
