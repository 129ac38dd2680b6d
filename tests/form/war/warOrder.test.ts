/** Which war orders a player sees, and which he has paid for. */
import { expect, onTestFinished, test } from 'vitest';
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { formMgr } from '../../../src/core/formMgr';
import { DAY } from '../../../src/core/timeUtil';
import { activityServerData } from '../../../src/data/activityServerData';
import { baseData } from '../../../src/data/baseData';
import { ACTIVITY_AWARD_RECEIVE_STATUS as STATUS } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { logIn } from '../../../src/gallery/logIn';
import { closeBattle } from '../../../src/gallery/openBattle';
import { logicClient } from '../../../src/net/LogicClient';
import { enterBattle } from '../../play/battle';
import { openLoggedOut, type Session } from '../../play/openAs';

const NEW = ['钻石福利', '角色福利', '强化福利'];

/** A player whose role is some days old. */
async function afterDays(days: number): Promise<Session> {
  const me = await openLoggedOut('demo2', ({ role, world }) => {
    role.buildTime = world.now() - days * DAY;
  });
  await me.finish(logIn('demo2'));
  return me;
}

const openOrders = (me: Session) => me.finish(formMgr.openFormPath(FormPath.WAR_ORDER_FORM));

test.each([
  [7, NEW],
  [8, []],
])('%i days after he was created, a player sees the orders for new roles: %j', async (days, expected) => {
  onTestFinished(closeBattle);
  const me = await afterDays(days);
  await openOrders(me);
  const shown = NEW.filter((name) => me.texts(me.find('baseMenuNode')).includes(name));
  const dots = baseData.dottedPlaces(FormPath.WAR_ORDER_FORM).map((id) => id <= NEW.length);
  await enterBattle(me);
  const isPrizeShown = me.findAll('newRoleAwardNode').length > 0;
  expect({ shown, dots: [...new Set(dots)], isPrizeShown }).toEqual({
    shown: expected,
    dots: [expected.length > 0],
    isPrizeShown: expected.length > 0,
  });
});

test.each([
  ['everything else is taken', { value: 1000, freeAwardStatus: STATUS.RECEIVED }],
  ['the order is paid for and no step is reached', { value: 1, freeAwardStatus: STATUS.NOT_FINISHED }],
])('the final award of an order for new roles can be taken when %s', async (_when, state) => {
  const me = await afterDays(1);
  await openOrders(me);
  await me.wait(1);
  const record = {
    ...state,
    uniqueId: 1,
    awardIndex: 1,
    awardStatus: STATUS.NOT_FINISHED,
    rechargeValue: 0,
    rechargeTime: 0,
  };
  const arrWarOrderAwardDataList = [{ ...record, newAwardStatus: STATUS.RECEIVE_AWARD }];
  me.player.push('logic/notify/NotifyUpdateWarOrderAwardData', { arrWarOrderAwardDataList });
  await me.wait(1);
  await me.tap('一键领取');
  expect(me.line.calls('logic/activity/ReceiveWarOrderReward')).toEqual([{ arrWarOrderAwardDataList }]);
});

test("the season's order opens first, also where the server still lists the last one", async () => {
  const me = await afterDays(30);
  const [first, second] = activityServerData.getWarOrderOpenDataList();
  const last = { ...first!, beginTime: 1, endTime: second!.beginTime - DAY };
  me.line.reply('logic/activity/GetWarOrderOpenDataList', { code: 0, arrWarOrderOpenDataList: [last, second!] });
  await me.finish(logicClient.ApiGetWarOrderOpenDataList());
  await openOrders(me);
  expect(me.texts('paidTrackLabel')).toEqual([expect.stringContaining(second!.orderName)]);
});

test('who has paid for an order keeps its awards when the operator changes the price', async () => {
  const me = await afterDays(1);
  const info = analysesActivityConfig.getWarOrderInfoByUid(1)!;
  const [tier] = info.arrWarOrderAwardInfoList;
  const paid = info.rechargeValue;
  for (const priced of [info, ...info.arrWarOrderAwardInfoList]) priced.rechargeValue = paid - 6;
  await openOrders(me);
  const record = {
    ...{ uniqueId: 1, awardIndex: tier!.awardIndex, value: 1000, newAwardStatus: STATUS.NOT_FINISHED },
    ...{ freeAwardStatus: STATUS.RECEIVED, awardStatus: STATUS.NOT_FINISHED, rechargeValue: paid, rechargeTime: 1 },
  };
  me.player.push('logic/notify/NotifyUpdateWarOrderAwardData', { arrWarOrderAwardDataList: [record] });
  await me.wait(1);
  expect(me.findAll('lockNode', me.findAll('WarOrderGrid')[0])).toEqual([]);
  await me.tap('一键领取');
  expect(me.line.calls('logic/activity/ReceiveWarOrderReward')).toEqual([{ arrWarOrderAwardDataList: [record] }]);
});
