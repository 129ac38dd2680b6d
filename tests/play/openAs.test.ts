import { expect, test } from 'vitest';
import { roleServerData } from '../../src/data/roleServerData';
import { GAME_CODE, ROLE_BASE_ID } from '../../src/define';
import { http } from '../../src/net/HttpUtil';
import { logicClient } from '../../src/net/LogicClient';
import { openAs, reload } from './openAs';

const SAVE = 'logic/game/UpdateRoleTempDataById';
const save = (value: string) => logicClient.call(SAVE, { id: 1, value });
const saved = () => logicClient.call('logic/game/GetRoleTempDataList', {});
const coins = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.COIN);

// `demo` is opened twice: the 7 coins set by `prepare` are gone the second time, because each
// opening builds a new `World`.
test('every login is clean, and knows nothing of the one before', async () => {
  const poor = await openAs('demo', (player) => player.setValues({ [ROLE_BASE_ID.COIN]: 7 }));
  expect({ coins: coins(), faults: poor.faults() }).toEqual({ coins: 7, faults: [] });
  const beginner = await openAs('fresh');
  expect({ coins: coins(), faults: beginner.faults() }).toEqual({ coins: 2000, faults: [] });
  await openAs('demo');
  expect(coins()).toBe(500_000);
});

// All saves write id 1, so each check sees the latest value carried out. `wait(1)` resolves to
// undefined, and its winning the race shows that the reply is still held back.
test('a refused call changes nothing; a late or lost reply is that of a call that was carried out', async () => {
  const me = await openAs('demo');
  me.line.refuse(SAVE, GAME_CODE.CONTENT_FULL);
  expect(await save('refused')).toMatchObject({ res: { code: GAME_CODE.CONTENT_FULL } });
  expect(await saved()).not.toHaveProperty('res.distRoleTempDataList.1');

  const release = me.line.delay(SAVE);
  const late = save('late');
  expect(await Promise.race([late, me.wait(1)])).toBeUndefined();
  release();
  expect((await late).isSucc).toBe(true);

  me.line.lose(SAVE);
  expect((await me.finish(save('lost'))).isSucc).toBe(false);
  expect(await saved()).toHaveProperty('res.distRoleTempDataList.1', 'lost');
  expect(me.line.calls(SAVE).map(({ value }) => value)).toEqual(['refused', 'late', 'lost']);
});

// The connection must first be seen gone, or `until` would be content with the old one.
test('the client comes back after a cut', async () => {
  const me = await openAs('demo');
  me.line.cut();
  await me.wait();
  expect(me.player.connections.logic).toBeUndefined();
  await me.until(() => me.player.connections.logic);
});

// `test.fails` passes when the body throws, wherever that happens.
test.fails('a call that nobody answers fails its test', async () => {
  await openAs('demo');
  await logicClient.call('logic/activity/SaveWarOrderRecharge', {});
});

test('a page can be left while the line stalls', async () => {
  const me = await openAs('demo');
  me.line.stall(5);
  me.line.stall(30);
  const again = await reload(me, 'demo');
  expect({ connection: again.player.connections.logic, faults: again.faults() }).toEqual({
    connection: expect.anything(),
    faults: [],
  });
});

// If the old call never settled, `wait(20)` would win with undefined, and the match would fail
// instead of hanging.
test('a call to the hall ends with its page, and holds up no later one', async () => {
  const me = await openAs('demo');
  me.line.lose('hall/map/GetMapEnemyInfo');
  const asked = http.ApiGetMapEnemyInfo(10100);
  const again = await reload(me, 'demo');
  expect(await Promise.race([asked, again.wait(20)])).toMatchObject({ isSucc: false });
});

// The error is logged after `openAs`, which puts the collector in place and empties it. The
// pattern also fixes the order: text sought, log, failed calls.
test('who looks for something that is not there reads what was logged, and which calls failed', async () => {
  const me = await openAs('demo');
  console.error('the oven has no door');
  me.line.refuse(SAVE, GAME_CODE.CONTENT_FULL);
  me.line.lose('logic/game/GetRoleTempDataList');
  await save('refused');
  void saved();
  await me.wait();
  expect(() => me.find('烤箱')).toThrow(
    /烤箱.*the oven has no door.*UpdateRoleTempDataById: refused with CONTENT_FULL.*GetRoleTempDataList: no reply/s,
  );
});
