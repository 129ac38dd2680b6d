/*
 * Follows a button from the tap to the server's answer and on to the next tap, mostly through
 * `onRequest` on a button in a list row. `tapRow` builds the list, taps the button and hands out
 * `answers`: each entry is one call that was sent, and calling it delivers the reply, so its
 * length counts the calls. The tests then look at the button, the message box and the callbacks.
 * Much depends on whether a call can have reached the server, since a payment left in doubt must
 * not be repeated without a reminder.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { newestRequest } from '../../src/components/base';
import { ScrollList, ScrollListItem, setUpList } from '../../src/components/list';
import { analysesConfig } from '../../src/config/analysesConfig';
import { formMgr } from '../../src/core/formMgr';
import { onRequest, type Reply, type RequestRules, request, UNHEARD } from '../../src/dialog/request';
import { slideTips } from '../../src/dialog/slideTips';
import { assets, type Button, instantiate, prefab, register } from '../../src/engine';
import { play, press, tap } from '../../src/engine/headless';
import { BaseTips } from '../../src/form/tips/BaseTips';
import { clientError, timeoutError } from '../../src/net/rpc/error';
import type { CallResult } from '../../src/net/rpc/frames';
import { openStage } from '../core/stage';

interface Gift {
  id?: number;
  isTaken: boolean;
}

class GiftRow extends ScrollListItem<Gift> {
  takeBtn: Button | null = null;

  /**
   * The row only disables its button and does not enable it, so a button that works again in a
   * refilled cell owes that to the code around it.
   */
  override updateItem(gift: Gift, index: number): void {
    super.updateItem(gift, index);
    if (gift.isTaken) this.takeBtn!.interactable = false;
  }
}
register('GiftRow', GiftRow);

// Sets up the two prefabs that `tapRow` needs and the texts for three codes. Code 4711 has none on
// purpose, so that the fallback wording shows.
beforeAll(async () => {
  await openStage({
    'prefabs/test/GiftRow': prefab(GiftRow, { size: [300, 80] }, (ui) => [ui.button('takeBtn', { size: [80, 80] })]),
    'prefabs/test/Gifts': prefab(null, {}, (ui) => [ui.scrollList('list' as never, { size: [300, 400] })]),
  });
  slideTips.initTipsNode(formMgr.slideNode);
  analysesConfig.distLabels = { error: '出错了' };
  analysesConfig.distCodeLabels = { 12: '金币不足', 16: '元宝不够', 422: '请先验证' };
});

beforeEach(() => {
  formMgr.destroyAllForm();
  // Loops over a copy, because destroying a node changes the list of children. The lists that
  // `tapRow` hangs here are not forms, so the line above does not remove them.
  for (const node of [...formMgr.popupNode.children]) node.destroy();
});

type Answer = CallResult<Reply> | null;
/**
 * A timeout leaves open whether the server has acted; in `unsent` the line was not open, so
 * nothing can have happened. The rules for paying again rest on this difference.
 */
const lost: Answer = { isSucc: false, err: timeoutError() };
const unsent: Answer = { isSucc: false, err: clientError('WebSocket is not connected', 'WS_NOT_OPEN') };
const UNCHANGED = '这次没有成功，再试一次吧';
/**
 * `isSucc` says only that a reply came. A refusal has it too, and the code tells them apart: 0 is
 * success.
 */
const reply = (code: number): Answer => ({ isSucc: true, res: { code } });

/** A list of one row whose button was tapped, and the answers to its calls in their order. */
async function tapRow(rules: RequestRules<Reply> = {}) {
  const root = instantiate(await assets.load('prefabs/test/Gifts', 'prefab'));
  formMgr.popupNode.addChild(root);
  const list = await setUpList(root.findComponent(ScrollList)!.node, GiftRow);
  list.updateListData([{ isTaken: false }]);
  // Fetched after the list has its data, since it is the update that fills the cell.
  const row = list.getItemGridByIndex<GiftRow>(0)!;
  const button = row.takeBtn!;
  const answers: ((answer: Answer) => void)[] = [];
  const [granted, done] = [vi.fn(), vi.fn()];
  // Each call stays open until the test resolves it, in whatever order and as late as it likes.
  const send = () => new Promise<Answer>((resolve) => answers.push(resolve));
  // The rules come last, so a case can replace the prefix or the callbacks.
  onRequest(button, send, { prefix: '领取错误', granted, done, ...rules });
  await play(0.1);
  tap(button.node);
  return { list, row, button, answers, granted, done };
}

// A missing `answer` means that none ever comes, while null is an answer without a result; a
// missing `text` means that no box opens. The text is the prefix, the label of the code and a
// space: code 12 gives '领取错误金币不足 '. Code 16 is passed over in silence unless the call spends, and
// 422 leaves the button working even where refusals hold it.
it.each<{ name: string; answer?: Answer; rules?: RequestRules<Reply>; text?: string; works: boolean }>([
  { name: 'a success', answer: reply(0), works: true },
  { name: 'a refusal', answer: reply(12), text: '领取错误金币不足 ', works: true },
  { name: 'a refusal without a text', answer: reply(4711), text: '领取错误没有成功（代码4711） ', works: true },
  { name: 'a refusal in own words', answer: reply(12), rules: { refusal: '不行' }, text: '不行', works: true },
  {
    name: 'a final refusal',
    answer: reply(12),
    rules: { holdsRefused: true },
    text: '领取错误金币不足 ',
    works: false,
  },
  {
    name: 'a call to verify',
    answer: reply(422),
    rules: { holdsRefused: true },
    text: '领取错误请先验证 ',
    works: true,
  },
  { name: 'a repeated call', answer: reply(16), works: true },
  { name: 'a repeated call that a refusal would hold', answer: reply(16), rules: { holdsRefused: true }, works: true },
  { name: 'too few ingots', answer: reply(16), rules: { spends: true }, text: '领取错误元宝不够 ', works: true },
  { name: 'a lost reply', answer: lost, text: UNHEARD, works: true },
  { name: 'a loss that nobody asked about', answer: lost, rules: { lost: null }, works: true },
  { name: 'a loss where no refusal is told', answer: lost, rules: { refusal: '' }, works: true },
  { name: 'a loss with words', answer: lost, rules: { lost: (e) => e.message }, text: 'Request Timeout', works: true },
  { name: 'no result', answer: null, rules: { lost: '断线' }, text: '断线', works: true },
  { name: 'a call without a line', answer: unsent, text: UNCHANGED, works: true },
  { name: 'no answer ever', rules: { lost: '断线' }, text: '断线', works: true },
  { name: 'a lost reply to a payment', answer: lost, rules: { spends: true }, text: UNHEARD, works: true },
])('after $name the button works: $works; in a refilled cell always', async ({ answer, rules, text, works }) => {
  const { list, button, answers, done } = await tapRow(rules);
  // A tap during the wait: it must not send a second call.
  tap(button.node);
  expect({ calls: answers.length, works: button.interactable }).toEqual({ calls: 1, works: false });
  if (answer !== undefined) answers[0]!(answer);
  // 21 outlasts the wait for a reply that does not come; a given answer needs only a turn.
  await play(answer === undefined ? 21 : 0);
  expect(formMgr.getBaseForm(BaseTips)?.descLabel?.text).toBe(text);
  expect(done).toHaveBeenCalledTimes(answer?.isSucc && answer.res.code === 0 ? 1 : 0);
  expect(button.interactable).toBe(works);
  // New data frees the button even after a refusal that held it, since the cell may now show
  // something else.
  list.updateListData([{ isTaken: false }]);
  expect(button.interactable).toBe(true);
});

it('pays again after a lost reply only for the tap that follows a reminder, and for no double tap', async () => {
  const { button, answers } = await tapRow({ spends: true, lost: null });
  const tell = vi.spyOn(slideTips, 'addTips');
  // With `lost: null` the player is told nothing now, but the payment is in doubt all the same.
  answers[0]!(lost);
  await play(1);
  expect(tell).not.toHaveBeenCalled();
  tap(button.node);
  await play(0.2);
  // Only 0.2 after the tap that brought the reminder, too soon to count as an answer to it.
  tap(button.node);
  await play(0.2);
  // Pressed 0.4 after the reminder and released at 0.6. It does not pay, though the fresh tap at
  // 0.6 does: what counts is when the finger went down.
  const slowFinger = press(button.node);
  await play(0.2);
  slowFinger.release();
  expect({ calls: answers.length, toasts: tell.mock.calls }).toEqual({
    calls: 1,
    toasts: [[expect.stringContaining('也许已经成功')]],
  });
  tap(button.node);
  expect(answers).toHaveLength(2);
  answers[1]!(reply(0));
});

// A look that finds a reply settles the matter as if that reply had come. False means that the
// payment did not happen, so the next tap may pay at once. Undefined leaves the doubt, so the next
// tap only reminds and the count stays at 1.
it.each<{ found: Reply | false | undefined; told?: string; dones: number; calls: number }>([
  { found: { code: 0 }, dones: 1, calls: 2 },
  { found: { code: 12 }, told: '领取错误金币不足 ', dones: 0, calls: 2 },
  { found: false, told: '这次没有成功，再试一次吧', dones: 0, calls: 2 },
  { found: undefined, told: UNHEARD, dones: 0, calls: 1 },
])('a payment whose reply was lost counts as what a look finds: $found', async ({ found, told, dones, calls }) => {
  const { button, answers, done } = await tapRow({ spends: true, lookAgain: async () => found });
  answers[0]!(lost);
  await play(1);
  expect({ told: formMgr.getBaseForm(BaseTips)?.descLabel?.text, dones: done.mock.calls.length }).toEqual({
    told,
    dones,
  });
  // Clears the message away, so that the tap is meant for the button alone.
  formMgr.destroyAllForm();
  tap(button.node);
  expect(answers).toHaveLength(calls);
  answers[1]?.(reply(0));
});

it('a payment stays in doubt though the look at it never ends', async () => {
  const { button, answers } = await tapRow({ lost: null, lookAgain: () => new Promise(() => {}) });
  // Here the answer itself says that the call spends, not the rules. The doubt has to arise from
  // either.
  answers[0]!({ ...lost!, spends: true });
  // Outlasts the look, which does not end by itself. The tap after it still gets a reminder, and
  // only the one after that pays.
  await play(21);
  tap(button.node);
  await play(1);
  expect(answers).toHaveLength(1);
  tap(button.node);
  expect(answers).toHaveLength(2);
  answers[1]!(reply(0));
});

// Code 16 has two meanings. Soon after the loss the first payment may still be at work, so the
// doubt goes on; 25 later that is ruled out, and it is told as too few ingots.
it.each([
  ['soon after', 0, UNHEARD],
  ['long after', 25, '领取错误元宝不够 '],
])('%s a lost payment, its repetition reads "still at work" as what it can mean', async (_, seconds, words) => {
  const { button, answers } = await tapRow({ spends: true, lost: null });
  answers[0]!(lost);
  await play(seconds);
  tap(button.node);
  await play(1);
  tap(button.node);
  answers[1]!(reply(16));
  await play(0);
  expect(formMgr.getBaseForm(BaseTips)?.descLabel?.text).toBe(words);
});

// Neither answer leaves a doubt, so the next tap makes the second call without a reminder.
it.each([null, unsent])(
  'a payment that found no line, and so was not sent, is sent by the next tap',
  async (answer) => {
    const { button, answers } = await tapRow({ spends: true, lost: null });
    answers[0]!(answer);
    await play(1);
    tap(button.node);
    expect(answers).toHaveLength(2);
    answers[1]!(reply(0));
  },
);

it('while a server is still at work on a lost payment each tap that pays follows a reminder, until it answers', async () => {
  const { button, answers } = await tapRow({ spends: true });
  const steps = [];
  // Each round answers the newest call, notes what is told and taps. If that tap only reminded, a
  // second one pays, so each round ends with exactly one open call for the next.
  for (const answer of [lost, reply(16), reply(0), reply(16)]) {
    answers.at(-1)!(answer);
    await play(1);
    const told = formMgr.getBaseForm(BaseTips)?.descLabel?.text;
    formMgr.destroyAllForm();
    const calls = answers.length;
    tap(button.node);
    await play(1);
    const isReminded = answers.length === calls;
    steps.push({ told, isReminded });
    if (isReminded) tap(button.node);
  }
  answers.at(-1)!(reply(0));
  // The same code 16 is read in two ways: in the second round a payment is in doubt and it counts
  // as unheard, while in the fourth the success before it has ended the doubt and it is a plain
  // refusal.
  expect(steps).toEqual([
    { told: UNHEARD, isReminded: true },
    { told: UNHEARD, isReminded: true },
    { told: undefined, isReminded: false },
    { told: '领取错误元宝不够 ', isReminded: false },
  ]);
});

it('a refusal that holds a whole cell is not told as a lost reply', async () => {
  const { row, answers } = await tapRow();
  // Nothing in this file restores spies, so one from an earlier test may still be in place with
  // its calls.
  const tell = vi.spyOn(slideTips, 'addTips').mockClear();
  answers[0]!(reply(0));
  const send = vi.fn(async () => reply(12));
  for (const _tap of [1, 2]) {
    // Asks on behalf of the whole row, not a button. The first refusal holds the row, so the
    // second request is neither sent nor taken for a lost reply.
    void request(row, send, { holdsRefused: true });
    await play(1);
  }
  expect({ calls: send.mock.calls.length, toasts: tell.mock.calls }).toEqual({ calls: 1, toasts: [] });
});

it('leaves a button disabled that a push has disabled before the reply', async () => {
  const { button, answers } = await tapRow();
  // Stands for a change from elsewhere during the wait. The reply may end the wait, but it must
  // not enable what something else has disabled.
  button.interactable = false;
  answers[0]!(reply(0));
  await play(0);
  expect(button.interactable).toBe(false);
});

it('waits on while its list is drawn again with the same record', async () => {
  const { list, button, answers, done } = await tapRow();
  // A new object with the same content counts as the same record, so the wait goes on and the tap
  // below sends nothing.
  list.updateListData([{ isTaken: false }]);
  tap(button.node);
  expect({ calls: answers.length, works: button.interactable }).toEqual({ calls: 1, works: false });
  answers[0]!(reply(0));
  await play(0);
  expect({ dones: done.mock.calls.length, works: button.interactable }).toEqual({ dones: 1, works: true });
});

it('grants a late success, but leaves alone the row that the cell shows by then', async () => {
  const { list, row, button, answers, granted, done } = await tapRow();
  // Taken before the refill, so it speaks for the first request and must turn false once the cell
  // has sent another.
  const isNewest = newestRequest(row);
  // Another id makes it another record: the button is free again although the first call is still
  // open.
  list.updateListData([{ id: 2, isTaken: false }]);
  await play(0.1);
  tap(button.node);
  expect({ calls: answers.length, isNewest: isNewest() }).toEqual({ calls: 2, isNewest: false });

  // The late success belongs to the player, so `granted` runs. `done` would act on a row that now
  // shows record 2, so it is left out, and the button goes on waiting for the second call.
  answers[0]!(reply(0));
  await play(0);
  expect({ grants: granted.mock.calls.length, dones: done.mock.calls.length, works: button.interactable }).toEqual({
    grants: 1,
    dones: 0,
    works: false,
  });

  list.updateListData([{ id: 3, isTaken: true }]);
  // The end of the second call must not enable the button, since the cell now shows a gift that
  // has been taken.
  answers[1]!(lost);
  await play(0);
  expect(button.interactable).toBe(false);
});
