/** Which war orders a player sees, and which he has paid for. */
import { expect, onTestFinished, test } from 'vitest';
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { formMgr } from '../../../src/core/formMgr';
import { DAY } from '../../../src/core/timeUtil';
import { baseData } from '../../../src/data/baseData';
import { ACTIVITY_AWARD_RECEIVE_STATUS as STATUS } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { logIn } from '../../../src/gallery/logIn';
import { closeBattle } from '../../../src/gallery/openBattle';
import { enterBattle } from '../../play/battle';
import { openLoggedOut, type Session } from '../../play/openAs';

/**
 * The order matters: the dotted places carry ids that start at 1, so the order with id n is the
 * entry at n - 1.
 */
const NEW = ['钻石福利', '角色福利', '强化福利'];

/** A player whose role is some days old. */
async function afterDays(days: number): Promise<Session> {
  // The creation time is set before the login, so the client never sees the role at another age.
  // The tests use 7 and 8 days to stand on either side of the limit.
  const me = await openLoggedOut('demo2', ({ role, world }) => {
    role.buildTime = world.now() - days * DAY;
  });
  await me.finish(logIn('demo2'));
  return me;
}

const openOrders = (me: Session) => me.finish(formMgr.openFormPath(FormPath.WAR_ORDER_FORM));

/**
 * Looks at the menu alone, as the same words might stand elsewhere in the form. The result follows
 * the sequence of NEW and not that of the menu.
 */
const newOrders = (me: Session) => NEW.filter((name) => me.texts(me.find('baseMenuNode')).includes(name));
const dots = () => baseData.dottedPlaces(FormPath.WAR_ORDER_FORM);

test('a new role sees the orders for new roles, and their prize in its battles', async () => {
  // Registered before the battle opens, so it is closed even if an expectation fails on the way.
  onTestFinished(closeBattle);
  const me = await afterDays(7);
  await openOrders(me);
  expect({ shown: newOrders(me), areDotted: dots().every((id) => id <= NEW.length) }).toEqual({
    shown: NEW,
    areDotted: true,
  });
  await enterBattle(me);
  expect(me.findAll('newRoleAwardNode')).toHaveLength(1);
});

test('after eight days the orders for new roles are not sold any more, and go when nothing in them can be claimed', async () => {
  const me = await afterDays(8);
  await openOrders(me);
  expect(newOrders(me)).toEqual(NEW);
  await me.tap('rechargeRmbBtn');
  expect(me.toasts).toEqual(['活动已结束']);
  // The places are read once, before the first claim removes a dot. Claiming them all leaves
  // nothing to collect in the orders for new roles.
  for (const id of dots()) {
    await me.tap(NEW[id - 1]!);
    await me.tap('一键领取');
    await me.wait(1);
    await me.tap('closeBtn');
  }
  await me.tap('closeBtn');
  // The form is opened anew, and now the three orders are missing while the regular one is still
  // listed.
  await openOrders(me);
  expect(newOrders(me)).toEqual([]);
  expect(me.texts()).toContain('角色战令');
});

test('who has paid for an order keeps its awards when the operator changes the price', async () => {
  const me = await afterDays(1);
  const info = analysesActivityConfig.getWarOrderInfoByUid(1)!;
  const [tier] = info.arrWarOrderAwardInfoList;
  const paid = info.rechargeValue;
  // Lowers the price of the order and of its tiers by 6, so the sum that the player has paid no
  // longer equals a listed one.
  for (const priced of [info, ...info.arrWarOrderAwardInfoList]) priced.rechargeValue = paid - 6;
  await openOrders(me);
  const record = {
    ...{ uniqueId: 1, awardIndex: tier!.awardIndex, value: 1000, newAwardStatus: STATUS.NOT_FINISHED },
    ...{ freeAwardStatus: STATUS.RECEIVED, awardStatus: STATUS.NOT_FINISHED, rechargeValue: paid, rechargeTime: 1 },
  };
  me.player.push('logic/notify/NotifyUpdateWarOrderAwardData', { arrWarOrderAwardDataList: [record] });
  await me.wait(1);
  // No lock may remain on the first grid: whether the player has paid must not depend on his sum
  // matching the present price.
  expect(me.findAll('lockNode', me.findAll('WarOrderGrid')[0])).toEqual([]);
  await me.tap('一键领取');
  // The claim sends the record back as it came, including the old price.
  expect(me.line.calls('logic/activity/ReceiveWarOrderReward')).toEqual([{ arrWarOrderAwardDataList: [record] }]);
});
