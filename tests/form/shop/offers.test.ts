/*
 * Claims and buys the special offers: VIP awards, recharge steps, war orders, daily privileges,
 * first recharges and daily packs. The usual path is open, which logs in and shows a form, and
 * then act, which taps, gathers the texts that appear, clears the pop-ups and checks that no fault
 * was recorded. Results are read from the screen as well as from the player's values in the
 * sandbox. The config tables are shared objects, so a test that changes a price has to put the old
 * one back.
 */
import { expect, it } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { BaseMenu } from '../../../src/components/menu';
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { analysesPropConfig } from '../../../src/config/analysesPropConfig';
import { formMgr } from '../../../src/core/formMgr';
import {
  ACTIVITY_ID,
  ARR_DAILY_PRIVILEGE_LIST,
  GAME_CODE,
  ROLE_BASE_ID as ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
} from '../../../src/define';
import { FormPath, MONTH_CARD_TAB } from '../../../src/define/client';
import { baseTips } from '../../../src/dialog/messageBox';
import { Button } from '../../../src/engine';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs, type Session } from '../../play/openAs';

async function show(me: Session, path: string): Promise<Session> {
  // Closing first lets show serve for a form that is already open too: it is then opened anew with
  // the present data.
  formMgr.closeFormPath(path);
  await me.wait();
  await me.finish(formMgr.openFormPath(path));
  await me.wait();
  return me;
}
const open = async (path: string, name = 'demo') => show(await openAs(name), path);

/** Changes the price of a tier of the first recharge in the awards that it brings. */
function repriceFirst(yuan: number, now: number): void {
  const days = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.FIRST_RECHARGE_RMB, 1)!;
  // Only values equal to the old price change, so swapping the arguments undoes a call:
  // repriceFirst(6, 18) is reversed by repriceFirst(18, 6), as long as no other value was 18
  // before.
  for (const { verifyAwardValues: values } of days.arrActivityAwardInfoList)
    if (values[KEY.FIRST_RECHARGE_RMB] === yuan) values[KEY.FIRST_RECHARGE_RMB] = now;
}

/** Taps, and closes the pop-ups that this brings. Returns all texts that were shown before they closed. */
async function act(me: Session, target: Parameters<Session['tap']>[0]): Promise<string[]> {
  await me.tap(target);
  await me.wait(1);
  const texts = me.texts();
  baseTips.closeView();
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
  await me.wait();
  expect(me.faults()).toEqual([]);
  return texts;
}

it('gives the daily VIP award, then as many make-ups as the level has, and only on its own page', async () => {
  const me = await open(FormPath.VIP_FORM);
  await me.tap('vip3');
  expect(me.texts('progressLabel')).toEqual(['1000/500']);
  await me.tap('vip5');
  expect(me.texts()).toEqual(expect.arrayContaining(['1000 /5000', '高级vip6还差4000升级']));
  await act(me, 'receiveAwardBtn');
  // The player is at VIP 4, so the tap on the page of vip5 must give nothing. The award comes on
  // the page of vip4 below.
  expect(me.player.value(ID.MONTH_AWARD_COUNT)).toBe(0);
  await me.tap('vip4');
  await act(me, 'receiveAwardBtn');
  // Depends on today's date: a make-up is expected from the third of the month on. On the 10th the
  // count ends at 1 + 1 = 2, on the 2nd at 1.
  const makeUps = new Date().getDate() > 2 ? 1 : 0;
  if (makeUps) await act(me, '可补签1次');
  expect(me.texts()).toContain('已经领取');
  expect(me.player.value(ID.MONTH_AWARD_COUNT)).toBe(1 + makeUps);
});

it('leads whoever wants a higher VIP level to where it is bought', async () => {
  const me = await open(FormPath.VIP_FORM);
  await me.tap('升级vip');
  await me.wait(1);
  expect(me.texts()).toEqual(expect.arrayContaining(['商城', '超值礼包']));
});

it.each([
  ['vip4', '2980/1000', false],
  ['vip5', '2980/5000', true],
])('after a rise from VIP 4 to 5 the page of %s shows %s', async (page, progress, isClaimable) => {
  const me = await open(FormPath.VIP_FORM);
  await me.tap(page);
  // Added to the 1000 points that the player has, which makes 2980. The page is already open, so
  // it has to refresh itself, and the claim moves from vip4 to vip5.
  me.player.changeValues({ [ID.VIP]: 1980 });
  await me.wait(2);
  expect(me.texts('progressLabel')).toEqual([progress]);
  expect(me.find('receiveAwardBtn').getComponent(Button)!.interactable).toBe(isClaimable);
});

it('lists taken steps of the total recharge last, and claims one', async () => {
  const me = await open(FormPath.TOTAL_RECHARGE_AWARD_FORM);
  expect(me.texts(me.findAll('descLabel')[0])).toEqual(['累计充值300元宝']);
  await act(me, me.findAll('actionBtn')[0]!);
  // One step had been taken before, and the claim just made is the second.
  expect(me.findAll('已领取')).toHaveLength(2);
});

it('gives the free track of a war order, and the paid one after its price', async () => {
  const me = await open(FormPath.WAR_ORDER_FORM);
  const diamonds = me.player.value(ID.INSURANCE);
  await act(me, '一键领取');
  expect(me.player.value(ID.INSURANCE)).toBe(diamonds + 60);
  await act(me, '￥68');
  expect([...me.findAll('lockNode'), ...me.findAll('rechargeRmbBtn')]).toEqual([]);
  await act(me, '一键领取');
  await act(me, '一键领取');
  // Counted from the start of the test: 60 from the free track and 3 * 204 = 612 from the paid
  // one, 672 in all, however the two taps share the paid part.
  expect(me.player.value(ID.INSURANCE)).toBe(diamonds + 60 + 3 * 204);
});

it('shows a new role its own war orders, whose final award comes with the payment', async () => {
  const me = await open(FormPath.WAR_ORDER_FORM, 'demo2');
  expect(me.texts()).toEqual(expect.arrayContaining(['钻石福利', '角色福利', '强化福利']));
  expect(me.texts()).not.toContain('角色战令');
  // Counted before the payment, so that the final award shows up as exactly one slot more, whether
  // it comes with the payment or with the claim after it.
  const slots = me.player.propCount(Number(PROPS.battleSlot));
  await me.tap('角色福利');
  await act(me, '￥18');
  await act(me, '一键领取');
  expect(me.player.propCount(Number(PROPS.battleSlot))).toBe(slots + 1);
});

it("gives a war order's level when it is reached", async () => {
  const me = await openAs('demo2', ({ values }) => (values[ID.EXP] = 100));
  const earned = async () => {
    const diamonds = me.player.value(ID.INSURANCE);
    // The war orders are fetched again before the form is shown, so that a change of EXP since the
    // last visit can reach the screen.
    await me.finish(logicClient.ApiGetWarOrderOpenDataList());
    await show(me, FormPath.WAR_ORDER_FORM);
    await me.tap('角色福利');
    await act(me, '一键领取');
    return me.player.value(ID.INSURANCE) - diamonds;
  };
  // The order of these properties matters, because they are evaluated from top to bottom: exp is
  // read before anything is claimed, and asksForLevel looks at the screen that earned has left
  // open.
  expect({
    exp: me.player.value(ID.EXP),
    earned: await earned(),
    asksForLevel: me.texts().includes('角色达到2级'),
  }).toEqual({ exp: 100, earned: 0, asksForLevel: true });
  // One point more crosses the edge to level 2: at 100 nothing is earned, at 101 it is 10
  // diamonds.
  me.player.setValues({ [ID.EXP]: 101 });
  expect(await earned()).toBe(10);
});

it('lets three privileges be picked a day', async () => {
  const me = await open(FormPath.PRIVILEGE_FORM);
  // The same privilege is picked each time, so the limit counts picks and not different kinds.
  // After the third pick no button is left.
  for (let pick = 0; pick < 3; pick++) {
    const row = me.find('随机转职概率加成特权道具 ').parent!;
    expect((await act(me, me.find('useBtn', row))).join()).toContain('获得:');
  }
  expect(me.findAll('useBtn')).toEqual([]);
  expect(me.texts()).toContain('每日可自由选择10大特权中的3/3项特权使用。');
});

it('reminds a player whose pick went unanswered, before it takes another one from him', async () => {
  const me = await open(FormPath.PRIVILEGE_FORM);
  const pick = () => act(me, me.findAll('useBtn')[0]!);
  me.line.lose('logic/role/UseDailyPrivilege');
  await pick();
  // Gives the unanswered call time to run out. The server has already counted that pick, so the
  // next tap must bring the reminder instead of a second call.
  await me.wait(8);
  baseTips.closeView();
  await pick();
  expect(me.line.calls('logic/role/UseDailyPrivilege')).toHaveLength(1);
});

it('takes no second pick from a player who has yet to be told of the first', async () => {
  const me = await open(FormPath.PRIVILEGE_FORM);
  // Holds back the message with the new base values until tell is called. Until then the client
  // still has the old count of picks, and it must refuse the second tap all the same.
  const tell = me.line.delay('logic/notify/NotifyUpdateBaseValue');
  const picks = () => me.line.calls('logic/role/UseDailyPrivilege').length;
  for (let tap = 0; tap < 2; tap++) {
    await me.tap(me.findAll('useBtn')[0]!);
    await me.wait(1);
    // A box that opened after the tap would lie over the list and catch the next tap.
    if (me.screens().includes('BaseTips')) baseTips.closeView();
  }
  expect(picks()).toBe(1);
  tell();
  await me.wait(1);
  expect(me.texts('BaseTips').join()).toContain('获得:');
});

it('tells of each privilege whether it waits in the bag or has begun', async () => {
  const me = await openAs('demo');
  // Only such a server names the prop that it has drawn.
  me.line.manner = 'usual';
  for (const { privilegeType, privilegeDesc } of ARR_DAILY_PRIVILEGE_LIST) {
    // Without this reset the limit of three picks a day would refuse the privileges further down
    // the list.
    me.player.setValues({ [ID.DAILY_PRIVILEGE_COUNT]: 0 });
    // A copy, because the pick changes the player's own map.
    const before = new Map(me.player.props);
    const reply = await me.finish(logicClient.ApiUseDailyPrivilege(privilegeType));
    if (!reply.isSucc) throw reply.err;
    const { propID } = reply.res.privilegePropInfo!;
    // A drawn prop whose count has risen waits in the bag; one whose count is unchanged has begun
    // at once. The description must tell the player to use it from the bag in the first case only.
    const isInBag = me.player.propCount(Number(propID)) > (before.get(Number(propID)) ?? 0);
    const isSaid = analysesPropConfig.getPropInfoByID(propID)!.propDesc.includes('在背包里使用');
    expect(isSaid, privilegeDesc).toBe(isInBag);
  }
});

it('opens only the first day of a first recharge, and leaves the daily pack of that price for sale', async () => {
  const me = await open(FormPath.FIRST_RECHARGE_FROM);
  await act(me, 'rechargeRmbBtn');
  expect(me.texts()).toContain('已解锁');
  for (const button of me.findAll('actionBtn')) await act(me, button);
  expect(me.findAll('已领取')).toHaveLength(1);
  // Asks the server directly, past the buttons of the form, so the refusal has to come from the
  // server's own check.
  const early = await me.finish(logicClient.ApiReceiveGameActivityReward(7001, 102));
  expect(early).toMatchObject({ res: { code: GAME_CODE.NEED_MORE_CONDITION } });
  await me.tap('12元');
  await act(me, 'rechargeRmbBtn');
  // The tier of 12 yuan is paid but not yet claimed, which leaves one red dot at menu 1. The tier
  // whose first day was taken has none.
  expect(me.find('baseMenuNode').getComponent(BaseMenu)!.distRedDots).toEqual({ 1: 1 });
  formMgr.closeFormPath(FormPath.FIRST_RECHARGE_FROM);
  await show(me, FormPath.DAILY_RECHARGE_FROM);
  await act(me, '￥6元');
  expect(me.texts()).toContain('已直购￥6元活动,折扣已停止,明日再来');
  expect(me.texts()).not.toContain('一键购买');
  // The single pack was bought alone, so the offer for all packs is gone and just this one can be
  // claimed.
  expect(me.findAll('actionBtn')).toHaveLength(1);
});

it('gives every daily pack for one purchase', async () => {
  const me = await open(FormPath.DAILY_RECHARGE_FROM);
  await act(me, '一键购买');
  for (const button of me.findAll('actionBtn')) await act(me, button);
  expect(me.findAll('已领取')).toHaveLength(4);
  await act(me, '已解锁');
  // Tapping the button that now reads as unlocked must not buy again: 1000 points before and 180
  // from the purchase make 1180.
  expect({ vip: me.player.value(ID.VIP), note: me.texts('giveVipExpLabel') }).toEqual({ vip: 1180, note: [] });
});

it('offers the tiers of the first pay one opening after the other', async () => {
  const me = await openAs('demo');
  for (const [name, price] of [
    ['洛丽塔', '￥1'],
    ['爱心绅士', '￥6'],
  ] as const) {
    // Shown again in each pass, because the next tier appears only at a new opening. Within the
    // same opening neither a price nor a claim is left.
    await show(me, FormPath.FIRST_PAY_FROM);
    expect(me.texts()).toContain(name);
    await act(me, price);
    await act(me, '领取');
    expect([...me.findAll('领取'), ...me.findAll(price)]).toEqual([]);
    expect(me.texts()).toContain('已领取');
  }
});

it('writes the prices that the operator has changed on the buttons whose pictures hold others', async () => {
  const me = await openAs('demo');
  const cards = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.MONTH_CARD_RMB, 1)!;
  const [week] = cards.arrActivityAwardInfoList;
  const [tier] = analysesConfig.getFormMenuLabelByType('first_recharge')!;
  // Copies of the old values, taken before the change, because these objects belong to the shared
  // tables.
  const [card, first] = [{ ...week!.verifyAwardValues }, { ...tier!.distMenuVerifyType }];
  week!.verifyAwardValues[KEY.MONTH_CARD_RMB] = 9;
  tier!.distMenuVerifyType = { [KEY.FIRST_RECHARGE_RMB]: 18 };
  // The price stands in the menu and in the awards, so both are changed together.
  repriceFirst(6, 18);
  await show(me, FormPath.FIRST_RECHARGE_FROM);
  const firstButton = me.texts('rechargeRmbBtn');
  formMgr.closeFormPath(FormPath.FIRST_RECHARGE_FROM);
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, MONTH_CARD_TAB));
  await me.wait();
  const cardButtons = me.findAll('rechargeRmbBtn').flatMap((button) => me.texts(button));
  // Put back before the check, so that a failed expectation does not leave changed prices to the
  // tests that follow.
  week!.verifyAwardValues = card;
  tier!.distMenuVerifyType = first;
  repriceFirst(18, 6);
  // Only the changed card has a text on its button. The others show their price in the picture, so
  // they add nothing to the list.
  expect({ firstButton, cardButtons }).toEqual({ firstButton: ['￥18'], cardButtons: ['￥9'] });
});
