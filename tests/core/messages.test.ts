/*
 * Tests what the player is told: the message box with its callbacks, the rising toasts, and the
 * verdict on server replies, which may open that box and free a button. Screens are destroyed
 * before each test so that no box carries over, and `shownText` reads the box's text, or undefined
 * when none is open.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { giveBackButtons } from '../../src/components/base/heldButtons';
import { judgeReply } from '../../src/components/base/judgeReply';
import { analysesConfig } from '../../src/config/analysesConfig';
import { formMgr } from '../../src/core/formMgr';
import { Button, type Label, Node } from '../../src/engine';
import { play, tap } from '../../src/engine/headless';
import { BaseTips, baseTips } from '../../src/form/tips/BaseTips';
import { slideTips } from '../../src/form/tips/slideTips';
import { timeoutError } from '../../src/net/rpc/error';
import { openStage } from './stage';

beforeAll(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The stage comes first, because the toasts are attached to the manager's slideNode. Only codes
  // 12 and 422 get labels here, so 99 falls back to 'none'.
  await openStage();
  slideTips.initTipsNode(formMgr.slideNode);
  analysesConfig.distCodeLabels = { 12: '金币不足', 422: '请先验证' };
});

beforeEach(() => formMgr.destroyAllForm());

const texts = (node: Node): unknown[] => node.findComponents<Label>('Label').map((label) => label.text);
const shownText = () => formMgr.getBaseForm(BaseTips)?.descLabel?.text;

it('calls back with its arguments, then closes', async () => {
  // Returning the shown text proves that the box was still open while the callback ran; it is gone
  // only afterwards. The null in place of a second callback hides the close button.
  const onSure = vi.fn(() => shownText());
  await baseTips.openView('卖掉吗？', onSure, null, 7, 'a');
  expect(baseTips.closeBtn?.node.active).toBe(false);
  tap(baseTips.sureBtn!.node);
  expect(onSure).toHaveBeenCalledExactlyOnceWith(7, 'a');
  expect(onSure).toHaveReturnedWith('卖掉吗？');
  expect(shownText()).toBeUndefined();
});

// Two messages race while the box loads and the later one wins. The third must also replace the
// earlier callbacks, arguments and close button: `[[]]` means one call without arguments, so 'x'
// has not leaked into it.
it('shows the last of several messages, also of those that come while the box is loading', async () => {
  const sure = [vi.fn(), vi.fn(), vi.fn()];
  await Promise.all([baseTips.openView('1', sure[0]), baseTips.openView('net Error', sure[1], () => {}, 'x')]);
  expect(shownText()).toBe('系统正在维护中,请稍后再试.....');
  await baseTips.openView('3', sure[2]);
  expect([shownText(), baseTips.closeBtn?.node.active]).toEqual(['3', false]);
  tap(baseTips.sureBtn!.node);
  expect(sure.map(({ mock }) => mock.calls)).toEqual([[], [], [[]]]);
});

// Either answer opens a new question from within its callback. The closing that follows an answer
// must not take away this new message, which play(0) gives time to appear.
it.each(['sureBtn', 'closeBtn'] as const)('keeps the box for a message that the answer by %s opens', async (button) => {
  const ask = () => baseTips.openView('真的？');
  await baseTips.openView('退出？', ask, ask);
  tap(baseTips[button]!.node);
  await play(0);
  expect(shownText()).toBe('真的？');
  tap(baseTips.sureBtn!.node);
  expect(shownText()).toBeUndefined();
});

it('lets toasts rise and vanish on their own', async () => {
  for (const value of [12, 'a', null]) slideTips.addTips(value);
  expect(texts(formMgr.slideNode)).toEqual(['12', 'a', '']);
  await play(0.9);
  expect(formMgr.slideNode.children.map(({ y }) => y)).toEqual([100, 100, 100]);
  await play(1);
  expect(formMgr.slideNode.children).toEqual([]);
});

const lost = { isSucc: false, err: timeoutError() } as const;
const reply = (code: number) => ({ isSucc: true, res: { code } }) as const;

// A row without `text` expects no box, and `later` equals `works` unless given. The text is
// prefix, label and a space, so code 12 gives '领取错误金币不足 '.
it.each([
  { name: 'success', call: reply(0), record: { code: 0 }, works: false },
  { name: 'a refusal', call: reply(12), text: '领取错误金币不足 ', works: false },
  { name: 'an unknown code', call: reply(99), text: '领取错误none ', works: false },
  { name: 'a call for verification', call: reply(422), text: '领取错误请先验证 ', works: true },
  { name: 'a repeated call', call: reply(16), rules: { dropRepeated: true }, works: false },
  { name: 'a lost reply', call: lost, works: true },
  { name: 'a lost reply to a payment', call: lost, rules: { spends: true }, works: false, later: true },
])('judges $name', async ({ call, rules, record = null, text, works, later = works }) => {
  const cell = new Node();
  const button = cell.addComponent(Button);
  // The button starts disabled, as during a call. `works` tells whether the verdict alone enables
  // it again.
  button.interactable = false;
  expect(judgeReply(call, { button, prefix: '领取错误', ...rules })).toEqual(record);
  await play(0);
  expect(shownText()).toBe(text);
  expect(button.interactable).toBe(works);
  // This frees only the button of the lost payment, which the verdict had kept disabled. After a
  // success, a refusal or a repeated call it stays disabled even now.
  giveBackButtons(cell);
  expect(button.interactable).toBe(later);
});
