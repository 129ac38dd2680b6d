import { expect, test, vi } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { TimeUtil } from '../../../src/core/timeUtil';
import { activityServerData } from '../../../src/data/activityServerData';
import {
  GAME_CODE,
  ACTIVITY_ID as ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  ROLE_BASE_ID,
  ACTIVITY_TAB_TYPE as TAB,
} from '../../../src/define';
import { FormPath } from '../../../src/define/constant';
import { progressOf } from '../../../src/form/activity/entries';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs, reload } from '../../play/openAs';
import { actionsOf, CLAIM, closeAward, dotsOf, entryOf, openHub, rowsOf } from './fixture';

const [FLOUR, JUJUBE] = [PROPS.flour, PROPS.jujube].map((id) => MathUtil.hex2int(id)) as [number, number];
const PAY = 'hall/admin/pay/Pay';
const entriesOf = (id: ID, index = 1) =>
  analysesActivityConfig.getActivityInfoByActivityIndex(id, index)!.arrActivityAwardInfoList;

test('an award is claimed once, keeps its place, takes its dot along, and is there again the next day', async () => {
  const me = await openAs('demo');
  const hub = await openHub(me, TAB.ACTIVITY_WELFARE);
  expect(actionsOf(me)).toEqual(['领取0/1', '领取0/1', '领取0/1', '领取0/1', '已领取']);
  expect(me.texts(rowsOf(me)[1]!).slice(0, 2)).toEqual(['今日通关5次', '3/5']);
  expect(entriesOf(ID.DAILY_PASS).map((entry) => entry.awardIndex)).toEqual([101, 102, 103, 104, 105]);
  expect(hub.slideMenu.distSubRedDots[0]).toBe(1);

  const ingots = me.player.value(ROLE_BASE_ID.MONEY);
  const { uniqueId = 0, awardIndex } = entryOf(rowsOf(me)[0]!);
  await me.tap('actionBtn', rowsOf(me)[1]);
  await Promise.all([me.tap('actionBtn', rowsOf(me)[0]), me.tap('actionBtn', rowsOf(me)[0])]);
  expect([me.line.calls(CLAIM).length, me.player.value(ROLE_BASE_ID.MONEY)]).toEqual([1, ingots + 20]);
  expect(me.screens()).toContain('AwardTipForm');
  await closeAward(me);
  expect(actionsOf(me)[0]).toBe('已领取');
  expect(hub.slideMenu.distSubRedDots[0]).toBeUndefined();
  const again = await me.finish(logicClient.ApiReceiveGameActivityReward(uniqueId, awardIndex));
  expect(again).toMatchObject({ res: { code: GAME_CODE.ACTIVITY_AWARD_HAS_AWARDED } });

  const { world } = me.player;
  const midnight = TimeUtil.systemZeroTime(1, world.now());
  const clock = vi.spyOn(world, 'now').mockReturnValue(midnight - 1);
  await me.wait(61);
  expect(actionsOf(me)[0]).toBe('已领取');
  clock.mockReturnValue(midnight);
  await me.wait(61);
  expect([me.texts(rowsOf(me)[0]!)[1], actionsOf(me).includes('已领取'), me.faults()]).toEqual(['0/3', false, []]);
});

test('a reply that comes when the row shows another entry gives the award and leaves that entry alone', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.ACTIVITY_WELFARE);
  const answer = me.line.delay(CLAIM);
  await me.tap('actionBtn', rowsOf(me)[0]);
  await me.tap('每日');
  const shown = me.texts(rowsOf(me)[0]!);
  answer();
  await me.wait();
  expect(me.screens()).toContain('AwardTipForm');
  await closeAward(me);
  expect(me.texts(rowsOf(me)[0]!)).toEqual(shown);
  await me.tap('actionBtn', rowsOf(me)[0]);
  expect(me.line.calls(CLAIM).at(-1)?.uniqueId).toBe(entriesOf(ID.DAILY_ONLINE)[0]!.uniqueId);
  expect(dotsOf(FormPath.ACTIVITY_FORM)).not.toContain(TAB.DAILY_WELFARE);
});

test.each([
  ['the hub', FormPath.ACTIVITY_FORM, [TAB.ACTIVITY_EXCHANGE, 0], '兑换1/5', '兑换2/5'],
  ['its own list', FormPath.ACTIVITY_EXCHANGE_FORM, [ID.EXCHANGE, 1], '1/5', '2/5'],
])(
  'an exchange in %s takes its cost once for a double tap, and is refused without it',
  async (_, path, args, before, after) => {
    const me = await openAs('demo', (player) => player.props.set(FLOUR, 12));
    await me.finish(formMgr.openFormPath(path as string, ...args));
    const jujubes = me.player.propCount(JUJUBE);
    const label = me.find(before);
    const button = before === '1/5' ? me.find('exchangeActivityAwardBtn', label.parent!) : label;
    expect(me.texts()).toContain('12/5');
    await me.tap(button);
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.tapAgain(button);
    await closeAward(me);
    expect([me.player.propCount(FLOUR), me.player.propCount(JUJUBE)]).toEqual([7, jujubes + 2]);
    expect(me.texts()).toEqual(expect.arrayContaining(['7/5', after]));

    me.player.props.set(FLOUR, 4);
    await me.tap(button);
    expect([me.texts().includes('道具不够 '), me.player.propCount(FLOUR)]).toEqual([true, 4]);
  },
);

test('an entry with a price asks first', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.ACTIVITY_LIMITED_TIME, 1);
  const coins = me.player.value(ROLE_BASE_ID.COIN);
  await me.tap('购买0/3');
  expect([me.line.calls(CLAIM), me.findAll('花费500金币购买').length]).toEqual([[], 2]);
  await me.tap('确定');
  await closeAward(me);
  expect([me.player.value(ROLE_BASE_ID.COIN), actionsOf(me)[0]]).toEqual([coins - 500, '购买1/3']);
});

test('a pack for real money is paid, then claimed, as often as its limit allows', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.RECHARGE_RMB);
  const seen = [];
  for (let step = 0; step < 4; step++) {
    await me.tap('actionBtn', rowsOf(me)[0]);
    await me.wait(3.5);
    await closeAward(me);
    seen.push(actionsOf(me)[0]);
  }
  expect(seen).toEqual(['领取0/2', '6元购买', '领取1/2', '已领取']);
  expect([actionsOf(me)[1], me.faults()]).toEqual(['30元购买', []]);
});

test("a mode's daily pack is paid and claimed, and its passes have their picture in the pop-up", async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.DAILY_RECHARGE_GIFT_FORM, ID.DAILY_FIRST_RECHARGE_RMB, 3));
  for (const action of ['1元购买', '领取0/1']) {
    await me.tap(action);
    await me.wait(3.5);
  }
  expect([me.screens().includes('AwardTipForm'), me.faults()]).toEqual([true, []]);
});

test('a single recharge leads to the tier of its amount, whose bill is good for one claim', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.ACTIVITY_LIMITED_TIME);
  await me.tap('充值60');
  await me.tap('rechargeBtn');
  await me.wait(3.5);
  formMgr.destroyAllForm();
  await openHub(me, TAB.ACTIVITY_LIMITED_TIME);
  await me.tap('领取0/3');
  await closeAward(me);
  expect([me.texts(rowsOf(me)[0]!)[1], actionsOf(me)]).toEqual(['1/3', ['充值60', '充值300']]);
});

test.each([
  ['not capped', { [KEY.PASS_MAP_COUNT]: 2 }, [3, 2]],
  ['by the later of two keys', { [KEY.PASS_MAP_COUNT]: 2, [KEY.PVP_COUNT]: 4 }, [0, 4]],
  ['in bills for a single recharge', { [KEY.PAY_MONEY]: 60, [KEY.MAX_COUNT]: 3 }, [0, 3]],
  ['not at all for a map', { [KEY.PASS_MAP_COUNT]: 2, [KEY.MAP_ID]: 10101 }, undefined],
  ['not at all for a target of 0', { [KEY.PASS_MAP_COUNT]: 0 }, undefined],
])('progress is shown %s', async (_, verifyAwardValues, shown) => {
  await openAs('demo');
  expect(progressOf({ ...entriesOf(ID.DAILY_PASS)[0]!, verifyAwardValues })).toEqual(shown);
});

test('a double tap on a pack orders it once, and one on its claim orders nothing', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.RECHARGE_RMB);
  const seen = [];
  for (let step = 0; step < 2; step++) {
    await me.tap('actionBtn', rowsOf(me)[0]);
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.tapAgain('actionBtn', rowsOf(me)[0]);
    await me.wait(3.5);
    seen.push([me.line.calls(PAY).length, me.line.calls(CLAIM).length]);
  }
  expect(seen).toEqual([
    [1, 0],
    [1, 1],
  ]);
});

test('a pack that was bought and claimed weeks ago can be bought again, up to its limit in each round', async () => {
  let me = await openAs('demo');
  const { world } = me.player;
  for (const left of ['6元购买', '已领取', '6元购买']) {
    await openHub(me, TAB.RECHARGE_RMB);
    for (let step = 0; step < 2; step++) {
      await me.tap('actionBtn', rowsOf(me)[0]);
      await me.wait(3.5);
      await closeAward(me);
    }
    expect(me.findAll(left)).toHaveLength(1);
    vi.spyOn(world, 'now').mockReturnValue(TimeUtil.systemTime(15, world.now()));
    me = await reload(me, 'demo');
  }
});

test('a pack that was paid days ago can be claimed, though nothing else that counts payments is on', async () => {
  let me = await openAs('demo');
  const { world } = me.player;
  await openHub(me, TAB.RECHARGE_RMB);
  await me.tap('30元购买');
  await me.wait(3.5);
  vi.spyOn(world, 'now').mockReturnValue(TimeUtil.systemTime(4, world.now()));
  me = await reload(me, 'demo');
  activityServerData.setGameActivityDataList(activityServerData.getGameActivityDataByActivityId(ID.RECHARGE_RMB), 0);
  await openHub(me, TAB.RECHARGE_RMB);
  expect(actionsOf(me)).toEqual(['领取0/1', '6元购买']);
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
  expect(me.texts(rowsOf(me)[0]!)[1]).toBe('60/60');
  await me.tap('actionBtn', rowsOf(me)[0]);
  await closeAward(me);
  expect(actionsOf(me)[0]).toBe('已领取');
});
