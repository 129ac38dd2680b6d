/*
 * Plays the happy wheel and the wish wheel by taps on a form that talks to a simulated server.
 * Tests as a rule open their form with `open`, tap nodes by name, let time pass with `me.wait`,
 * and then compare labels, slots and prize lists with the player's values and the calls that
 * `me.line` has recorded. `me.line` also plants, refuses, delays or loses the reply of a route,
 * which has to be arranged before the call in question is answered. The recurring concern is that
 * a draw, wish or reset is paid once, whatever happens to its reply and whatever is tapped
 * meanwhile.
 */
import { expect, test } from 'vitest';
import { analysesAwardConfig } from '../../../src/config/analysesAwardConfig';
import { formMgr } from '../../../src/core/formMgr';
import { GAME_CODE, GAME_PROP_ID, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { Button, type Node } from '../../../src/engine';
import { happyOdds, wishOdds } from '../../../src/form/award/wheels';
import { PropGrid } from '../../../src/form/base/PropGrid';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs, type Session } from '../../play/openAs';
import { picturesIn } from '../base/fixture';
import { keepMoments } from '../battle/fixture';

const DRAW = 'logic/award/RequestGetHappyAward';
const WHEEL = 'logic/award/GetHappyAwardDataList';
const RESET = 'logic/award/ResetHappyAwardDataList';
const WISH = 'logic/award/RequestGetWishAward';
const { MONEY, COIN, HAPPY_POINT, FREE_WISH_TIME } = ROLE_BASE_ID;

/**
 * The assertions make a slot without a filled grid throw here, so a prize that was not found
 * cannot pass as a match.
 */
const propOf = (slot: Node) => slot.findComponent(PropGrid)!.itemData!.propsId;
const held = (me: Session, propID: string) => me.player.propCount(Number(propID));

async function open<Path extends typeof FormPath.HAPPY_AWARD_FORM | typeof FormPath.WISH_AWARD_FORM>(
  path: Path,
  before?: (me: Session) => void,
) {
  const me = await openAs('demo');
  // `before` runs after the login but ahead of the form, so that a reply it plants meets the first
  // fetch of the form.
  before?.(me);
  const form = (await me.finish(formMgr.openFormPath(path as Path, ...([] as never))))!;
  await me.wait(0.2);
  return { me, form };
}

test('odds are shared by what is left, and those of wishes are rounded down', () => {
  const wheel = [5, 5, 10, 80].map((weight, i) => ({
    awardType: 0,
    awardIndex: i,
    awardStatus: Number(i === 3),
    weight,
  }));
  // The entry with status 1 is already won and drops out of the total: 5 + 5 + 10 = 20 is left, so
  // a weight of 5 gives 25 percent and 10 gives 50, while the won 80 gives 0.
  expect(happyOdds(wheel)).toEqual([25, 25, 50, 0]);
  const arrWishPropInfoList = [1, 2, 0].map((probability, i) => ({ propType: `kind${i}`, probability }));
  // The total is 1 + 2 + 0 = 3. One third is 33.3 and two thirds are 66.7, and rounding down gives
  // 33 and 66, which need not add up to 100.
  expect(['kind0', 'kind1', 'kind2'].map((kind) => wishOdds({ arrWishPropInfoList }, kind))).toEqual([33, 66, 0]);
});

test('eight draws each stop with their prize under the chilli, and then the wheel is dealt anew for nothing', async () => {
  const { me, form } = await open(FormPath.HAPPY_AWARD_FORM);
  keepMoments(me);
  const [keys, ingots] = [held(me, GAME_PROP_ID.HAPPY_PROP), me.player.value(MONEY)];
  // The price of each of the eight draws, in keys. Every round also checks that the label shows
  // the price before it is paid.
  for (const [i, cost] of [1, 2, 4, 8, 12, 16, 24, 40].entries()) {
    expect(me.texts('happyCostLabel')).toEqual([`x${cost}`]);
    await me.tap('happyAwardBtn');
    await me.wait(1);
    // This tap falls into the turn that is still running. If it started another draw, both the
    // count of prizes below and the sum of keys at the end would be too high.
    await me.tap('happyAwardBtn');
    await me.wait(1.3);
    // World positions are compared because they include the turn of any parent node, which local
    // ones would not show. Sorted from high to low, the first child is the slot that has stopped
    // at the top.
    const [top] = form.happyAwardNode.children.toSorted((a, b) => b.worldPosition.y - a.worldPosition.y);
    const won = form.awardScrollView.content!.children;
    expect({ wonCount: won.length, lastPrize: won.at(-1)!.getComponent(PropGrid)!.itemData!.propsId }).toEqual({
      wonCount: i + 1,
      lastPrize: propOf(top!),
    });
    // The slot that was just won has to be greyed, as a sign that it cannot be won again on this
    // wheel.
    expect(top!.findComponent(PropGrid)!.getGirdGrayscale()).toBe(true);
  }
  // 1 + 2 + 4 + 8 + 12 + 16 + 24 + 40 = 107 keys. With all eight prizes gone, the label offers a
  // free reset in place of a price.
  expect({ keysSpent: keys - held(me, GAME_PROP_ID.HAPPY_PROP), cost: me.texts('happyCostLabel') }).toEqual({
    keysSpent: 107,
    cost: ['免费重置'],
  });

  const points = me.player.value(HAPPY_POINT);
  // The same button now resets instead of drawing, so the price starts again at x1 and no question
  // comes up.
  await me.tap('happyAwardBtn');
  expect({ cost: me.texts('happyCostLabel'), toasts: me.toasts, faults: me.faults() }).toEqual({
    cost: ['x1'],
    toasts: [],
    faults: [],
  });
  // This is only a lower bound: the free reset and the draws must not cost ingots, but a gain of
  // them along the way is no failure.
  expect(me.player.value(MONEY)).toBeGreaterThanOrEqual(ingots);
  expect(me.player.value(HAPPY_POINT) - points).toBe(50);
});

test('a reset asks unless the box is ticked, and is paid once however it is tapped', async () => {
  const { me } = await open(FormPath.HAPPY_AWARD_FORM);
  const ingots = me.player.value(MONEY);
  await me.tap('resetHappyBtn');
  // The first tap only opens the question; the call may not leave before `sureBtn` is tapped.
  expect(me.line.calls(RESET)).toEqual([]);
  await me.tap('sureBtn');
  expect(me.toasts).toEqual(['花费100元宝重置成功积分增加50']);

  await me.tap('defaultResetToggle');
  // The reply is held back until `answer()` is called, so all three taps below happen while one
  // reset is pending.
  const answer = me.line.delay(RESET);
  for (const button of ['resetHappyBtn', 'resetHappyBtn', 'happyAwardBtn']) await me.tap(button);
  await me.finish(answer());
  // 100 for the confirmed reset and 100 for the pending one. A second tap that got through would
  // make it 300, and a draw would show up in `draws`.
  expect({ spent: ingots - me.player.value(MONEY), draws: me.line.calls(DRAW) }).toEqual({ spent: 200, draws: [] });
  expect(me.texts('happyPointLabel')).toEqual([`${me.player.value(HAPPY_POINT)}`]);
});

test('without a wheel nothing is drawn, and a reset brings one', async () => {
  // The reply reports success but carries no list, so the form opens without any prize to show.
  const { me } = await open(FormPath.HAPPY_AWARD_FORM, ({ line }) =>
    line.reply('logic/award/GetHappyAwardDataList', { code: GAME_CODE.SUCCESS }),
  );
  expect(me.texts()).toContain('转盘还没准备好，请稍后再试');
  // The first `sureBtn` puts away the message, and the last one agrees to the reset. The draw
  // between them must not reach the server, because there is no wheel on which its prize could be
  // shown.
  for (const button of ['sureBtn', 'happyAwardBtn', 'resetHappyBtn', 'sureBtn']) await me.tap(button);
  expect({ draws: me.line.calls(DRAW), cells: me.findAll('PropGrid', me.find('happyAwardNode')).length }).toEqual({
    draws: [],
    cells: 8,
  });
});

test('a prize that the wheel does not show fetches the wheel in place of a turn', async () => {
  const { me, form } = await open(FormPath.HAPPY_AWARD_FORM);
  // No entry keeps an index that the server can answer with, so the form finds no slot to turn to
  // for whichever prize is drawn.
  form.arrHappyAwardDataList = form.arrHappyAwardDataList.map((entry) => ({ ...entry, awardIndex: 99 }));
  await me.tap('happyAwardBtn');
  await me.wait(0.2);
  // The angle of 0 shows that no turn was made. The draw itself did count, which the freshly
  // fetched wheel tells by its price of x2.
  expect({ angle: form.happyRotationNode.angle, cost: me.texts('happyCostLabel'), faults: me.faults() }).toEqual({
    angle: 0,
    cost: ['x2'],
    faults: [],
  });
});

test('a wheel that cannot be fetched again stays as it is shown', async () => {
  const { me, form } = await open(FormPath.HAPPY_AWARD_FORM);
  me.line.refuse('logic/award/GetHappyAwardDataList');
  // Called directly with an index that no slot has, which sends the form to fetch the wheel. As
  // that is refused, the eight slots must not be cleared.
  form.rotationNode({ awardType: 0, awardIndex: 99, awardStatus: 1, weight: 1 });
  await me.wait(0.2);
  expect(me.findAll('PropGrid', me.find('happyAwardNode'))).toHaveLength(8);
});

test('the first wish is free, the spoon points at what it wins, and the next one is paid', async () => {
  const { me, form } = await open(FormPath.WISH_AWARD_FORM);
  keepMoments(me);
  const kinds = analysesAwardConfig.getWishPropTypeByIndex(1)!;
  for (const [i, cost] of ['免费', 'x1000'].entries()) {
    expect(me.texts('wishOneCostNode')).toEqual([cost]);
    // Two different places on the wheel, 11 and then 3, so that the second turn has to start from
    // where the first one ended.
    const propType = kinds[[11, 3][i]!]!;
    // A planted reply fixes the prize, and with it the slot at which the spoon must point.
    me.line.reply(WISH, {
      code: GAME_CODE.SUCCESS,
      arrWishPropInfoList: [{ propType, propID: propType, propCount: 7 }],
    });
    await me.tap('wishOneBtn');
    // The planted reply does not move the time of the next free wish, so it is set here to 600
    // seconds from now. That is why the second round shows a price.
    me.player.setValues({ [FREE_WISH_TIME]: me.player.world.now() + 600 });
    await me.wait(1);
    // While the spoon turns, neither a further wish nor a change of tab may get through; the list
    // of calls below would show the former.
    for (const refused of ['wishOneBtn', '真心许愿']) await me.tap(refused);
    await me.wait(1.3);
    // The point 204 units up the spoon's own axis, carried into world coordinates and so turned
    // with the spoon. The slot within 2 units of it is the one pointed at; if there is none,
    // `propOf` throws.
    const tip = form.wishRotationNode.toWorld({ x: 0, y: 204 });
    const pointedAt = form.wishAwardNode.children.find(
      ({ worldPosition: { x, y } }) => Math.hypot(x - tip.x, y - tip.y) < 2,
    );
    expect(propOf(pointedAt!)).toBe(Number(propType));
  }
  expect(me.line.calls(WISH)).toMatchObject([
    { wishAwardType: 1, freeWish: 1 },
    { wishAwardType: 1, freeWish: 0 },
  ]);
  // The time was set anew in the second round and a little over two seconds have passed since, so
  // of ten minutes 9 minutes and fifty-odd seconds are left.
  expect({ won: me.texts('awardScrollViewNode'), wait: me.texts('wishOneTimeLabel') }).toEqual({
    won: ['街坊粮票x7', '八角x7'],
    wait: [expect.stringMatching(/^00:09:5/)],
  });
});

test.each([MONEY, ROLE_BASE_ID.INSURANCE])(
  'a wheel that takes currency %i shows its sign, not the garlic',
  async (currency) => {
    const me = await openAs('demo');
    // The record is changed before the form opens, so that the form is built from the other
    // currency.
    analysesAwardConfig.getWishAwardInfoIndex(3)!.costCurrencyType = currency;
    await me.finish(formMgr.openFormPath(FormPath.WISH_AWARD_FORM, 3));
    for (const place of ['wishOneCostNode', 'wishTenCostNode'])
      expect(picturesIn(me.find(place))).toEqual([`base/currency_${currency}`]);
  },
);

test('a free wish cannot be had twice in a row', async () => {
  const me = await openAs('demo');
  // This goes to the API directly and past the buttons of the form, so it is the server itself
  // that has to turn down the second free wish.
  const wish = () => me.finish(logicClient.ApiRequestGetWishAward(1, 10, 1));
  expect([await wish(), await wish()]).toMatchObject([
    { res: { code: GAME_CODE.SUCCESS } },
    { res: { code: GAME_CODE.NEED_MORE_CONDITION } },
  ]);
});

test.each(['wishOneBtn', 'wishTenBtn'])(
  'after a free wish, %s rests until it shows the price of the next',
  async (button) => {
    const { me } = await open(FormPath.WISH_AWARD_FORM);
    me.line.manner = 'usual';
    // The notice with the new base values is held back. Until it arrives the form cannot know that
    // the free wish is used up, and a tap would ask for another one.
    const tell = me.line.delay('logic/notify/NotifyUpdateBaseValue');
    await me.tap(button);
    await me.wait(3);
    // Both buttons must stay without effect, though three seconds are enough for the turn to end.
    for (const next of ['wishOneBtn', 'wishTenBtn']) await me.tap(next);
    expect(me.line.calls(WISH)).toHaveLength(1);
    tell();
    await me.wait(3);
    expect(me.texts('wishOneCostNode')).not.toEqual(me.texts('wishTenCostNode'));
    expect(me.find(button).getComponent(Button)!.interactable).toBe(true);
  },
);

test('ten wishes are paid once for a double tap, and the spoon comes back after them', async () => {
  const { me, form } = await open(FormPath.WISH_AWARD_FORM);
  keepMoments(me);
  const garlic = held(me, GAME_PROP_ID.WISH_PROP);
  await me.tap('虔诚许愿');
  await me.tap('wishTenBtn');
  // The second tap comes at once after the first. Ten wishes cost 18 here, so 36 would mean that
  // both were paid.
  await me.tapAgain('wishTenBtn');
  expect({
    garlicSpent: garlic - held(me, GAME_PROP_ID.WISH_PROP),
    spoonOpacity: form.wishRotationNode.opacity,
  }).toEqual({ garlicSpent: 18, spoonOpacity: 0 });
  // The spoon is hidden while the effects of ten wishes play. Afterwards it must be visible again,
  // and no effect node may be left behind.
  await me.wait(3);
  expect({
    spoonOpacity: form.wishRotationNode.opacity,
    effects: me.findAll('EffectNode'),
    faults: me.faults(),
  }).toEqual({ spoonOpacity: 255, effects: [], faults: [] });
  // A second batch that was counted would leave 80 instead of 90.
  expect(me.texts('wishCountLabel')[0]).toContain('剩余次数[90]');
});

test('a refused wish costs nothing, and a screen that is closed meanwhile takes no harm', async () => {
  const { me, form } = await open(FormPath.WISH_AWARD_FORM);
  const coins = me.player.value(COIN);
  me.line.refuse(WISH, GAME_CODE.NEED_MORE_COIN);
  await me.tap('wishOneBtn');
  await me.tap('sureBtn');
  expect(me.player.value(COIN)).toBe(coins);
  await me.wait(1);
  await me.tap('wishOneBtn');
  await me.tap('wishTenBtn');
  // The form goes away with two wishes behind it whose effects may still be due, so later
  // callbacks must cope with a closed screen.
  form.close();
  await me.wait(3);
  // The refused wish counts as a call too: one refused and two after it make three.
  expect({ wishes: me.line.calls(WISH).length, faults: me.faults() }).toEqual({ wishes: 3, faults: [] });
});

test.each([
  ['draw', DRAW, 'happyAwardBtn', RESET, 'resetHappyBtn'],
  ['reset', RESET, 'resetHappyBtn', DRAW, 'happyAwardBtn'],
] as const)('a lost %s rests its own button and not the other', async (_name, lost, button, other, otherButton) => {
  const { me } = await open(FormPath.HAPPY_AWARD_FORM);
  await me.tap('defaultResetToggle');
  me.line.lose(lost);
  // With the fetch of the wheel lost as well, the client cannot find out whether the draw or reset
  // was carried out.
  me.line.lose('logic/award/GetHappyAwardDataList');
  await me.tap(button);
  await me.wait(25);
  // As the outcome is unknown, a repeat could be paid twice and must not be sent. The other button
  // has nothing pending and still works.
  await me.tap(button);
  await me.wait(1);
  await me.tap(otherButton);
  expect({ lostCalls: me.line.calls(lost).length, otherCalls: me.line.calls(other).length }).toEqual({
    lostCalls: 1,
    otherCalls: 1,
  });
});

test('who hears nothing of his draw or of a reset sees the wheel as it is then', async () => {
  const { me, form } = await open(FormPath.HAPPY_AWARD_FORM);
  me.line.lose(DRAW);
  await me.tap('happyAwardBtn');
  await me.wait(15);
  // Only the reply was lost, not the draw. The form finds this out from the wheel it fetches
  // again, and so shows the next price and lists the prize.
  expect(me.texts('happyCostLabel')).toEqual(['x2']);
  expect(form.awardScrollView.content!.children).toHaveLength(1);
  await me.tap('defaultResetToggle');
  me.line.lose(RESET);
  await me.tap('resetHappyBtn');
  await me.wait(15);
  expect({ cost: me.texts('happyCostLabel'), faults: me.faults() }).toEqual({ cost: ['x1'], faults: [] });
});

test.each([
  ['the line breaks', ({ line }: Session) => line.cut(15)],
  ['the wheel cannot be fetched', ({ line }: Session) => Object.assign(line, { fate: 'lost' })],
])('a prize that was drawn as %s is not offered again, and the next costs what is shown', async (_name, fail) => {
  const { me, form } = await open(FormPath.HAPPY_AWARD_FORM);
  const keys = held(me, GAME_PROP_ID.HAPPY_PROP);
  me.line.lose(DRAW);
  // Not awaited, because the failure has to strike after the call has left and before its outcome
  // is known. `until` waits for exactly that moment.
  const draw = me.tap('happyAwardBtn');
  await me.until(() => me.line.calls(DRAW).length);
  await fail(me);
  await draw;
  await me.wait(30);
  me.line.fate = 'answered';
  await me.wait(30);
  expect({ cost: me.texts('happyCostLabel'), won: form.awardScrollView.content!.children.length }).toEqual({
    cost: ['x2'],
    won: 1,
  });
  // The first tap only reminds the player.
  for (const _tap of [1, 2]) {
    await me.tap('happyAwardBtn');
    await me.wait(3);
  }
  // The lost draw cost 1 key and the next one 2, which makes 3. Offering the first prize again at
  // x1, or paying on the reminder, would change the sum.
  expect({
    keysSpent: keys - held(me, GAME_PROP_ID.HAPPY_PROP),
    won: form.awardScrollView.content!.children.length,
  }).toEqual({ keysSpent: 3, won: 2 });
});

test('a draw on which the server is still at work is not paid again, and turns the wheel when it comes', async () => {
  const { me, form } = await open(FormPath.HAPPY_AWARD_FORM);
  me.line.manner = 'usual';
  const answer = me.line.delay(DRAW);
  // The server has not carried it out when the client looks.
  me.line.reply(WHEEL, { code: GAME_CODE.SUCCESS, arrHappyAwardDataList: form.arrHappyAwardDataList });
  await me.tap('happyAwardBtn');
  await me.wait(9);
  // The fetched wheel still looks untouched, yet that is no proof that the draw failed. This tap
  // must therefore not send a second one.
  await me.tap('happyAwardBtn');
  answer();
  await me.wait(3);
  expect({ draws: me.line.calls(DRAW).length, won: form.awardScrollView.content!.children.length }).toEqual({
    draws: 1,
    won: 1,
  });
});

test('who closes the screen before the answer still sees what his wishes have brought', async () => {
  const { me, form } = await open(FormPath.WISH_AWARD_FORM);
  const answer = me.line.delay(WISH);
  await me.tap('wishTenBtn');
  form.close();
  await me.wait(1);
  answer();
  // The prizes are told on a screen of their own, which must appear although the form that asked
  // for them is gone.
  await me.until(() => me.screens().includes('AwardTipForm'));
});

test('ten wishes whose reply is lost are not sent again after a tap on a tab', async () => {
  const { me } = await open(FormPath.WISH_AWARD_FORM);
  me.line.lose(WISH);
  await me.tap('wishTenBtn');
  await me.wait(25);
  // Changing the tab brings the buttons up to date, and this must not wake the one whose wishes
  // are still unaccounted for.
  await me.tap('普通许愿');
  await me.tap('wishTenBtn');
  expect(me.line.calls(WISH)).toHaveLength(1);
});

test('the list of wishes fills from the top, and then follows its last line', async () => {
  const { me, form } = await open(FormPath.WISH_AWARD_FORM);
  const list = form.awardScrollList;
  const win = (count: number) =>
    form.addPropAwardDesc(
      Array.from({ length: count }, (_, i) => ({ propType: '', propID: GAME_PROP_ID.GROUP_PROP, propCount: i + 1 })),
    );
  win(2);
  // Two lines are shorter than the view. With the content's top edge half a view above the centre,
  // the list begins at the top of the view.
  expect(list.content.y).toBe(list.viewHeight / 2);
  win(30);
  await me.wait(1);
  // The bottom edge lies one content height below `y`, so this value puts it half a view below the
  // centre, where the last line just shows.
  expect(list.content.y).toBe(list.content.height - list.viewHeight / 2);
  expect(me.texts('awardScrollViewNode')).toContain('街坊粮票x30');
});
