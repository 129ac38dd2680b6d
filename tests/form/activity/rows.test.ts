/*
 * Plays a demo player through the activity screens and checks that claims, exchanges and purchases
 * happen exactly as often as they should. Each test logs in with openAs, opens a form, taps nodes
 * found by name or text, and then compares what the screen shows with the player's holdings and
 * with the calls recorded on me.line. Replies can be delayed or refused there, and the world's
 * clock is mocked where a day has to pass. Several tests alter entries of the shared activity
 * table before opening a form and put them back afterwards.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { TimeUtil } from '../../../src/core/timeUtil';
import { progressOf } from '../../../src/data/activityEntries';
import { activityServerData } from '../../../src/data/activityServerData';
import {
  ACTIVITY_EXCHANGE_TYPE,
  COST_TYPE,
  GAME_CODE,
  ACTIVITY_ID as ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  ROLE_BASE_ID,
  ACTIVITY_TAB_TYPE as TAB,
} from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs, reload } from '../../play/openAs';
import { actionOf, actionsOf, CLAIM, closeAward, dotsOf, entryOf, openHub, rowOf, rowsOf } from './fixture';

/**
 * The tables name props by hexadecimal strings, while the player's stock is keyed by numbers.
 */
const [FLOUR, JUJUBE] = [PROPS.flour, PROPS.jujube].map((id) => MathUtil.hex2int(id)) as [number, number];
const PAY = 'hall/admin/pay/Pay';
/**
 * This hands out the table's own list, not a copy, so a test that writes to it has to restore it
 * for those that follow.
 */
const entriesOf = (id: ID, index = 1) =>
  analysesActivityConfig.getActivityInfoByActivityIndex(id, index)!.arrActivityAwardInfoList;

test('an award is claimed once, keeps its place, takes its dot along, and is there again the next day', async () => {
  const me = await openAs('demo');
  // One order is read from the table and one from the rows on screen. The list puts the claimed
  // award last, and comparing the table before and after opening shows that this sorting happens
  // on a copy.
  const inTable = () => entriesOf(ID.DAILY_PASS).map((entry) => entry.awardIndex);
  const inList = () => rowsOf(me).map((row) => entryOf(row).awardIndex);
  const table = inTable();
  const hub = await openHub(me, TAB.ACTIVITY_WELFARE);
  expect(actionsOf(me)).toEqual(['领取0/1', '领取0/1', '领取0/1', '领取0/1', '已领取']);
  expect(inTable()).toEqual(table);
  expect(hub.slideMenu.distSubRedDots[0]).toBe(1);

  const [list, ingots] = [inList(), me.player.value(ROLE_BASE_ID.MONEY)];
  const [ready, unearned] = [rowOf(me, '今日通关3次'), rowOf(me, '今日通关5次')];
  const { uniqueId = 0, awardIndex } = entryOf(ready);
  // Progress 3/5 is short of the goal. The tap on this row must send nothing, which the single
  // claim counted below confirms.
  expect(me.texts(unearned)).toContain('3/5');
  await me.tap('actionBtn', unearned);
  // Both taps start before either has finished, so the second meets a claim that is still under
  // way. Two accepted claims would bring 40 ingots instead of 20.
  await Promise.all([me.tap('actionBtn', ready), me.tap('actionBtn', ready)]);
  expect({ claims: me.line.calls(CLAIM).length, ingots: me.player.value(ROLE_BASE_ID.MONEY) }).toEqual({
    claims: 1,
    ingots: ingots + 20,
  });
  expect(me.screens()).toContain('AwardTipForm');
  await closeAward(me);
  expect(actionOf(me, '今日通关3次')).toBe('已领取');
  // The claimed row stays where it was while the form is open; it is not sorted to the end under
  // the player's finger.
  expect(inList()).toEqual(list);
  expect(hub.slideMenu.distSubRedDots[0]).toBeUndefined();
  // The stand-in's own reply is tried here.
  me.line.manner = 'usual';
  // Calling the API directly goes past the row's own check, so the answer shows that the logic
  // behind the call also refuses a second claim.
  const again = await me.finish(logicClient.ApiReceiveGameActivityReward(uniqueId, awardIndex));
  expect(again).toMatchObject({ res: { code: GAME_CODE.ACTIVITY_AWARD_HAS_AWARDED } });

  const { world } = me.player;
  const midnight = TimeUtil.systemZeroTime(1, world.now());
  // The clock stands first just before midnight and then exactly on it. The award must still count
  // as claimed at the first moment and be open again at the second, which pins the change of day
  // to midnight itself.
  const clock = vi.spyOn(world, 'now').mockReturnValue(midnight - 1);
  await me.wait(61);
  expect(actionOf(me, '今日通关3次')).toBe('已领取');
  clock.mockReturnValue(midnight);
  await me.wait(61);
  expect(actionsOf(me)).not.toContain('已领取');
  // The second text of a row is its progress. It falls from 3 back to 0 with the new day.
  expect({ progress: me.texts(rowOf(me, '今日通关3次'))[1], faults: me.faults() }).toEqual({
    progress: '0/3',
    faults: [],
  });
});

test('a reply that comes when the row shows another entry gives the award and leaves that entry alone', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.ACTIVITY_WELFARE);
  // The reply is held back until answer() is called, which leaves time to change the tab in
  // between.
  const answer = me.line.delay(CLAIM);
  const row = rowOf(me, '今日通关3次');
  await me.tap('actionBtn', row);
  await me.tap('每日');
  // The same row node now displays an entry of the other tab, since rows are reused. Its texts are
  // noted before the late reply arrives, to be compared afterwards.
  const shown = me.texts(row);
  expect(shown).toContain('今日在线10分钟');
  answer();
  await me.wait();
  expect(me.screens()).toContain('AwardTipForm');
  await closeAward(me);
  // A reply that wrote its result into the node it started from would mark the wrong entry as
  // claimed here.
  expect(me.texts(row)).toEqual(shown);
  await me.tap('actionBtn', row);
  // The row must act for the entry it shows now, so the latest claim carries the id of the online
  // award and not that of the earlier one.
  expect(me.line.calls(CLAIM).at(-1)?.uniqueId).toBe(entriesOf(ID.DAILY_ONLINE)[0]!.uniqueId);
  expect(dotsOf(FormPath.ACTIVITY_FORM)).not.toContain(TAB.DAILY_WELFARE);
});

// Each case gives the form, its arguments, and the label before and after one exchange. The count
// goes from 1/5 to 2/5 in both, but only in the hub is it part of the button's text.
test.each([
  ['the hub', FormPath.ACTIVITY_FORM, [TAB.ACTIVITY_EXCHANGE, 0], '兑换1/5', '兑换2/5'],
  ['its own list', FormPath.ACTIVITY_EXCHANGE_FORM, [ID.EXCHANGE, 1], '1/5', '2/5'],
])(
  'an exchange in %s takes its cost once for a double tap, and is refused without it',
  async (_, path, args, before, after) => {
    // With 12 flour and a price of 5, a second exchange would be affordable: one leaves 7, two
    // would leave 2. The stock therefore cannot hide a double charge.
    const me = await openAs('demo', (player) => player.props.set(FLOUR, 12));
    await me.finish(formMgr.openFormPath(path as string, ...args));
    const jujubes = me.player.propCount(JUJUBE);
    const label = me.find(before);
    // In its own list the count is a separate label, so the button is looked up beside it under
    // the same parent.
    const button = before === '1/5' ? me.find('exchangeActivityAwardBtn', label.parent!) : label;
    expect(me.texts()).toContain('12/5');
    await me.tap(button);
    // The award pop-up is closed first so that the second half of the double tap can reach the
    // button.
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.tapAgain(button);
    await closeAward(me);
    expect({ flour: me.player.propCount(FLOUR), jujubes: me.player.propCount(JUJUBE) }).toEqual({
      flour: 7,
      jujubes: jujubes + 2,
    });
    expect(me.texts()).toEqual(expect.arrayContaining(['7/5', after]));

    // One flour less than the price: the exchange is refused with a message and the 4 stay
    // untouched.
    me.player.props.set(FLOUR, 4);
    await me.tap(button);
    expect(me.texts()).toContain('道具不够 ');
    expect(me.player.propCount(FLOUR)).toBe(4);
  },
);

test.each([
  ['several things', ACTIVITY_EXCHANGE_TYPE.MULTIPLE_EXCHANGE, 4, '筛过的面粉x1、山楂干x1、瘪了的顶针x1、八角x1'],
  ['one thing', ACTIVITY_EXCHANGE_TYPE.SINGLE_EXCHANGE, 2, '筛过的面粉x1、山楂干x1'],
])(
  'an exchange that costs more than its row for %s can show names the whole price first',
  async (_, type, count, price) => {
    const me = await openAs('demo');
    const props = entriesOf(ID.EXCHANGE).find((entry) => entry.activityExchangeType === type)!.arrAwardPropInfoList;
    // splice(0) empties the list in place and keeps the old content. The form reads this very
    // array, so replacing it with a new one would not have the same effect.
    const shipped = props.splice(0);
    // A negative count marks a prop as a cost and a positive one as a gain, so the rename card
    // pushed after these is what the player gets.
    const costs = [PROPS.flour, PROPS.jujube, PROPS.thimble, PROPS.spice].map((propID) => ({ propID, propCount: -1 }));
    props.push(...costs.slice(0, count), { propID: PROPS.rename, propCount: 1 });
    await me.finish(formMgr.openFormPath(FormPath.ACTIVITY_EXCHANGE_FORM, ID.EXCHANGE, 1));
    await me.tap('exchangeActivityAwardBtn', me.find('改名卡').parent!);
    // The shipped content goes back before the checks, so that a failing expectation does not
    // leave the changed price to later tests.
    props.splice(0, props.length, ...shipped);
    expect(me.texts('BaseTips')).toContain(`兑换需要${price}，是否确定？`);
    // Naming the price is only a question; no claim goes out before it is answered.
    expect(me.line.calls(CLAIM)).toEqual([]);
  },
);

test.each([
  ['a row', FormPath.ACTIVITY_EXCHANGE_FORM, ID.EXCHANGE, 'exchangeActivityAwardBtn'],
  ['a shop', FormPath.GROUP_EXCHANGE_FORM, ID.GROUP_PROP_EXCHANGE, 'buyBtn'],
])('an exchange in %s that takes ingots besides its props says so first', async (_, path, id, button) => {
  const me = await openAs('demo');
  const { verifyAwardValues: values } = entriesOf(id)[0]!;
  const shipped = { ...values };
  // Object.assign cannot remove keys. The two added ones are therefore set to 0 first, and the
  // shipped values are laid over them, which brings back a cost the entry had before. It is
  // registered ahead of the change, so it also runs when the test fails.
  onTestFinished(() => void Object.assign(values, { [KEY.COST_TYPE]: 0, [KEY.COST_VALUE]: 0 }, shipped));
  Object.assign(values, { [KEY.COST_TYPE]: COST_TYPE.MONEY, [KEY.COST_VALUE]: 30 });
  await me.finish(formMgr.openFormPath(path as string, id, 1));
  await me.tap(me.findAll(button)[0]!);
  expect(me.texts('BaseTips').join()).toContain('元宝x30');
});

test('an entry with a price asks first', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.ACTIVITY_LIMITED_TIME, 1);
  const coins = me.player.value(ROLE_BASE_ID.COIN);
  await me.tap('购买0/3');
  // The text is found twice: in the row itself, and in the question that the tap has opened.
  expect({ claims: me.line.calls(CLAIM), priceTexts: me.findAll('花费500金币购买').length }).toEqual({
    claims: [],
    priceTexts: 2,
  });
  await me.tap('确定');
  await closeAward(me);
  // One purchase costs 500 coins and moves the count from 0/3 to 1/3.
  expect({ coins: me.player.value(ROLE_BASE_ID.COIN), action: actionOf(me, '花费500金币购买') }).toEqual({
    coins: coins - 500,
    action: '购买1/3',
  });
});

const PACK = '6元礼包,限购2次';

test('a pack for real money is paid, and comes at once, as often as its limit allows', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.RECHARGE_RMB);
  const seen = [];
  // The limit is 2. After the first round the pack is still for sale, and after the second it is
  // marked as claimed.
  for (let step = 0; step < 2; step++) {
    await me.tap('actionBtn', rowOf(me, PACK));
    // The wait gives the payment and the claim that follows it time to go through.
    await me.wait(3.5);
    await closeAward(me);
    seen.push(actionOf(me, PACK));
  }
  expect(seen).toEqual(['6元购买', '已领取']);
  expect({ nextPack: actionOf(me, '30元礼包,限购1次'), faults: me.faults() }).toEqual({
    nextPack: '30元购买',
    faults: [],
  });
});

test('nobody pays a second time for a pack of which an operator has not told how often it is given', async () => {
  const me = await openAs('demo');
  const { verifyAwardValues: values } = entriesOf(ID.RECHARGE_RMB)[0]!;
  const { [KEY.MAX_COUNT]: limit } = values;
  // The limit is put back even if the test fails, because the entry belongs to the shared table.
  onTestFinished(() => {
    values[KEY.MAX_COUNT] = limit!;
  });
  delete values[KEY.MAX_COUNT];
  await openHub(me, TAB.RECHARGE_RMB);
  for (let tap = 0; tap < 2; tap++) {
    await me.tap('6元购买');
    await me.wait(3.5);
    await closeAward(me);
  }
  // The second tap finds a pack without a stated limit that was already given once, and it must
  // not lead to another order.
  expect({ orders: me.line.calls(PAY).length, claims: me.line.calls(CLAIM).length }).toEqual({ orders: 1, claims: 1 });
});

test.each([
  ['gives only to higher levels', KEY.ROLE_VIP_LEVEL, 'vip等级达到99级才能购买'],
  ['gives for a deed that is still to be done', KEY.PVP_COUNT, '达到条件才能购买'],
])('nobody pays for a pack that the operator %s', async (_, key, toast) => {
  const me = await openAs('demo');
  const { verifyAwardValues: values } = entriesOf(ID.RECHARGE_RMB)[0]!;
  // The key is deleted, not reset, so this relies on the shipped entry not having it.
  onTestFinished(() => {
    delete values[key];
  });
  values[key] = 99;
  await openHub(me, TAB.RECHARGE_RMB);
  await me.tap('6元购买');
  // The condition is checked before paying: no order is sent, and exactly one message tells the
  // reason.
  expect({ orders: me.line.calls(PAY), toasts: me.toasts }).toEqual({ orders: [], toasts: [toast] });
});

test("the tickets of a mode's daily pack have their picture in the pop-up", async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.DAILY_RECHARGE_GIFT_FORM, ID.DAILY_FIRST_RECHARGE_RMB, 3));
  await me.tap('1元购买');
  await me.wait(3.5);
  expect(me.screens()).toContain('AwardTipForm');
  // The picture is not looked up by name. The check is that showing the pop-up has reported no
  // fault.
  expect(me.faults()).toEqual([]);
});

test('a single recharge leads to the tier of its amount, whose bill is good for one claim', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.ACTIVITY_LIMITED_TIME);
  await me.tap('充值60');
  await me.tap('rechargeBtn');
  await me.wait(3.5);
  // Closing every form makes the hub start afresh, so the tier's new state comes from the stored
  // data and not from a form that stayed open.
  formMgr.destroyAllForm();
  await openHub(me, TAB.ACTIVITY_LIMITED_TIME);
  await me.tap('领取0/3');
  await closeAward(me);
  // The one bill of 60 is used up by the claim. The progress is 1/3, and the button asks for
  // another recharge instead of offering a second claim.
  expect({ progress: me.texts(rowOf(me, '单笔充值60元宝'))[1], actions: actionsOf(me) }).toEqual({
    progress: '1/3',
    actions: ['充值60', '充值300'],
  });
});

// The last column is the pair of progress and target, or undefined where no progress is shown. The
// demo player has 3 passes, so a target of 2 gives [3, 2]. With a recharge amount the target is
// the number of bills, 3, and not the 60 to be paid.
test.each([
  ['not capped', { [KEY.PASS_MAP_COUNT]: 2 }, [3, 2]],
  ['by the later of two keys', { [KEY.PASS_MAP_COUNT]: 2, [KEY.PVP_COUNT]: 4 }, [0, 4]],
  ['in bills for a single recharge', { [KEY.PAY_MONEY]: 60, [KEY.MAX_COUNT]: 3 }, [0, 3]],
  ['not at all for a map', { [KEY.PASS_MAP_COUNT]: 2, [KEY.MAP_ID]: 10101 }, undefined],
  ['not at all for a target of 0', { [KEY.PASS_MAP_COUNT]: 0 }, undefined],
])('progress is shown %s', async (_, verifyAwardValues, shown) => {
  await openAs('demo');
  // The spread makes a new entry, so the values under test never reach the shared table.
  expect(progressOf({ ...entriesOf(ID.DAILY_PASS)[0]!, verifyAwardValues })).toEqual(shown);
});

test('a double tap on a pack orders it once, and one on its claim orders nothing', async () => {
  const me = await openAs('demo');
  // A refused claim is repeated with each later message, also of the login. Here only a tap may repeat it.
  me.line.manner = 'usual';
  await me.wait(3);
  await openHub(me, TAB.RECHARGE_RMB);
  const seen = [];
  const row = rowOf(me, PACK);
  // The order is paid but its claim fails, so the first round ends with a pack that is paid for
  // and not yet received.
  me.line.refuse(CLAIM);
  for (let step = 0; step < 2; step++) {
    await me.tap('actionBtn', row);
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.tapAgain('actionBtn', row);
    await me.wait(1);
    seen.push({ orders: me.line.calls(PAY).length, claims: me.line.calls(CLAIM).length });
  }
  // In the second round the tap only repeats the claim: claims go from 1 to 2 while orders stay at
  // 1. As the limit is 2, the pack could be sold again right after that claim, and the second half
  // of the double tap must not do so.
  expect(seen).toEqual([
    { orders: 1, claims: 1 },
    { orders: 1, claims: 2 },
  ]);
});

test('a pack that was bought and claimed weeks ago can be bought again, up to its limit in each round', async () => {
  let me = await openAs('demo');
  const { world } = me.player;
  // These are the labels after each purchase. The first leaves one of two, the second reaches the
  // limit, and the third falls into a new round, where one is left again.
  for (const left of ['6元购买', '已领取', '6元购买']) {
    await openHub(me, TAB.RECHARGE_RMB);
    await me.tap('actionBtn', rowOf(me, PACK));
    await me.wait(3.5);
    await closeAward(me);
    expect(me.findAll(left)).toHaveLength(1);
    // The argument reads the clock as it stands, so the steps of 15 days add up over the passes.
    vi.spyOn(world, 'now').mockReturnValue(TimeUtil.systemTime(15, world.now()));
    me = await reload(me, 'demo');
  }
});

test('the bill of a pack that was paid days ago is known, though nothing else that counts payments is on', async () => {
  let me = await openAs('demo');
  const { world } = me.player;
  await openHub(me, TAB.RECHARGE_RMB);
  await me.tap('30元购买');
  await me.wait(3.5);
  vi.spyOn(world, 'now').mockReturnValue(TimeUtil.systemTime(4, world.now()));
  me = await reload(me, 'demo');
  // The client is left with the recharge activity alone, so that no other activity can be the
  // reason why the bills are known.
  activityServerData.setGameActivityDataList(activityServerData.getGameActivityDataByActivityId(ID.RECHARGE_RMB), 0);
  await openHub(me, TAB.RECHARGE_RMB);
  // Bills are kept in hundredths, so 30 yuan appear as 3000. The match also demands that there is
  // exactly one bill.
  expect(activityServerData.getRechargeDataList()).toMatchObject([{ payRmb: 3000 }]);
});

test('ingots that were spent count for the awards of the spending tab', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.ACTIVITY_LIMITED_TIME, 1);
  await me.tap('购买0/1');
  await me.tap('确定');
  await closeAward(me);
  await me.tap('closeBtn');
  await me.wait(0.6);
  await openHub(me, TAB.CONSUME);
  const spending = '累计消费60元宝';
  // The purchase above has to count fully towards the spending award; only then can the row be
  // claimed.
  expect(me.texts(rowOf(me, spending))[1]).toBe('60/60');
  await me.tap('actionBtn', rowOf(me, spending));
  await closeAward(me);
  expect(actionOf(me, spending)).toBe('已领取');
});
