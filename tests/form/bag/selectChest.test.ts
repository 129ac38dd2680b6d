/*
 * Checks the chest from which the player picks one content. The tests change the chest's table
 * entry where they need to, open the form, tap cells and confirm, then compare what was sent with
 * what the player holds afterwards. The cases run from the choice itself through the objections
 * raised before a call to failed calls, and the last one calls the server's side directly, without
 * the form.
 */
import { expect, it } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { analysesPropConfig } from '../../../src/config/analysesPropConfig';
import type { GiftContent } from '../../../src/config/records/prop';
import { formMgr } from '../../../src/core/formMgr';
import { COST_TYPE, GAME_CODE, GIFT_CONTENT_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { UNHEARD } from '../../../src/dialog/request';
import { PropGrid } from '../../../src/form/base/PropGrid';
import { logicClient } from '../../../src/net/LogicClient';
import type { Session } from '../../play/openAs';
import { balance, held, idOf, owning, rewrite } from '../tips/dialogs';

const OPEN = 'logic/prop/OpenSelectChest';
const chest = () => analysesPropConfig.getChestInfoByID(PROPS.pickChest)!;
const show = (me: Session) => me.finish(formMgr.openFormPath(FormPath.OPEN_SELECT_CHEST_FORM, PROPS.pickChest));
const cells = (me: Session) => me.findAll('PropGrid').map((node) => node.getComponent(PropGrid)!);
/**
 * Cells are found by their index in the list, as the order in which the nodes are found need not
 * be the same.
 */
const choose = (me: Session, index: number) => me.tap(cells(me).find((cell) => cell.scrollItemIdx === index)!.node);
/**
 * Gives the index of each highlighted cell, so a comparison with a single index also proves that
 * no other cell is highlighted.
 */
const lit = (me: Session) => cells(me).flatMap((cell) => (cell.parts.isShown('selectNode') ? cell.scrollItemIdx : []));
const flour = (propCount: number, probability?: number): GiftContent => ({
  giftContentType: GIFT_CONTENT_TYPE.PROP,
  propID: PROPS.flour,
  propCount,
  probability,
});

it('gives the content that was tapped last, once, and an empty cell chooses nothing', async () => {
  const me = await owning({ pickChest: 2, goldClover: 0 });
  // Read before the purchase, since the test checks the difference and not a fixed balance.
  const money = balance(COST_TYPE.MONEY);
  rewrite(chest(), { arrGiftContentList: [...chest().arrGiftContentList, flour(1)] });
  await show(me);
  // The columns are the tapped index, the index that is then highlighted, and the end of the
  // description. Index 6 is an empty cell, so the choice of index 2 has to survive that tap.
  for (const [index, chosen, words] of [
    [0, 0, '4星刨冰婆婆'],
    [3, 3, '金币x20000'],
    [2, 2, '2级四叶草x2'],
    [6, 2, '2级四叶草x2'],
  ] as const) {
    await choose(me, index);
    expect({ lit: lit(me), desc: me.texts('descLabel') }).toEqual({
      lit: [chosen],
      desc: [expect.stringMatching(` 需要花费30元宝开启 ${words}$`)],
    });
  }
  // Both taps start before either has finished. One chest and 30 ingots may be spent, not two
  // chests and 60.
  await Promise.all([me.tap('sureBtn'), me.tap('sureBtn')]);
  expect({ chests: held('pickChest'), clovers: held('goldClover'), ingots: balance(COST_TYPE.MONEY) }).toEqual({
    chests: 1,
    clovers: 2,
    ingots: money - 30,
  });
  expect({ screens: me.screens(), faults: me.faults() }).toEqual({ screens: ['AwardTipForm'], faults: [] });
});

it("shows chances in percent, and sends the table's own entry", async () => {
  const me = await owning({ flour: 0 });
  // Probabilities are weights, not percentages: 100 of 100 + 300 gives 25%, and 300 gives 75%.
  rewrite(chest(), { arrGiftContentList: [flour(2, 100), flour(5, 300)] });
  await show(me);
  expect(me.texts()).toEqual(expect.arrayContaining(['25%', '75%']));
  await choose(me, 1);
  await me.tap('sureBtn');
  // The entry is sent complete with its weight of 300, not with the 75 that the cell shows.
  expect({ sent: me.line.calls(OPEN)[0]!.giftDataInfo, flour: held('flour') }).toEqual({
    sent: flour(5, 300),
    flour: 5,
  });
});

// No row chooses a content, so an objection other than the last one must come from a check that
// runs before the one for a choice. A count of -5001 is still refused for lack of money, while
// 5000 gets as far as the missing choice.
it.each([
  [0, {}, '宝箱为空'],
  [1, { keyPropsID: PROPS.key }, '自选宝箱配置错误'],
  [1, { keyPropsID: '2' }, '自选宝箱配置错误'],
  [1, { keyPropsCount: 0 }, '自选宝箱配置错误'],
  [1, { keyPropsCount: -5001 }, '货币不足'],
  [1, { keyPropsCount: 5000 }, '未选择开启的道具'],
])('with %i chests of %o says "%s"', async (pickChest, fields, objection) => {
  const me = await owning({ pickChest });
  rewrite(chest(), fields);
  await show(me);
  await me.tap('sureBtn');
  expect({ toasts: me.toasts, calls: me.line.calls(OPEN) }).toEqual({ toasts: [objection], calls: [] });
});

// Both rows end with 5 - 1 = 4 chests, for different reasons. A refused call costs nothing, so the
// second tap sends another, which succeeds. A lost reply belongs to a call that did open a chest,
// so the second tap must not send one again.
it.each([
  ['refuse', 2, '自选攒盒开启失败'],
  ['lose', 1, UNHEARD],
] as const)('tells of a call that the line does %s, and then has sent %i', async (fault, calls, words) => {
  const me = await owning({ pickChest: 5 });
  await show(me);
  await choose(me, 0);
  me.line[fault](OPEN);
  await me.tap('sureBtn');
  await me.until(() => me.texts().includes(words));
  await me.tap('确定');
  await me.tap('sureBtn');
  await me.tap('closeBtn');
  expect({ calls: me.line.calls(OPEN).length, chests: held('pickChest'), screens: me.screens() }).toEqual({
    calls,
    chests: 4,
    screens: [],
  });
});

it('gets nothing from the stand-in that the chest does not hold', async () => {
  const me = await owning({ pickChest: 1 });
  // The stand-in's own reply is tried here.
  me.line.manner = 'usual';
  // Calls the client directly, because the form only offers contents that the chest has.
  const reply = await me.finish(logicClient.ApiOpenSelectChest(idOf('pickChest'), flour(9999)));
  expect({ reply, chests: held('pickChest') }).toMatchObject({
    reply: { res: { code: GAME_CODE.INVALID_PARAM } },
    chests: 1,
  });
});
