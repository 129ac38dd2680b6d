import { expect, test } from 'vitest';
import { activityServerData } from '../../src/data/activityServerData';
import { ROLE_BASE_ID } from '../../src/define';
import { logicClient } from '../../src/net/LogicClient';
import type { MsgRoute } from '../../src/protocols';
import { CALM_AFTER } from '../play/faults';
import { openAs } from '../play/openAs';

const progress = () => activityServerData.getWarOrderAwardDataList().map(({ value }) => value);
const spent = () => activityServerData.arrRechargeRecordList.map(({ consumeMoney }) => consumeMoney);

test.each<[MsgRoute, Record<number, number>, () => number[]]>([
  ['logic/notify/NotifyUpdateWarOrderAwardData', { [ROLE_BASE_ID.EXP]: 300 }, progress],
  ['logic/notify/NotifyUpdateRechargeRecord', { [ROLE_BASE_ID.MONEY]: -300 }, spent],
])('what %s told while the line broke is known when it is back', async (route, change, known) => {
  const me = await openAs('demo');
  const before = known();
  me.line.tamper('down', route, () => {
    me.line.cut();
    return null;
  });
  me.player.changeValues(change);
  await me.finish(logicClient.ApiGetCardLevelDataList());
  expect(known()).toEqual(before);
  await me.wait(CALM_AFTER);
  expect(known()).not.toEqual(before);
});
