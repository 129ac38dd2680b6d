/*
 * Drives message boxes, questions and toasts in a headless engine and reads back what the player
 * would see. Statements, questions, losses and prices all share the one `BaseTips` form, so most
 * tests are about who gets the box, who waits for it and what the last user leaves behind. A test
 * opens messages, taps the buttons' nodes, plays some time and reads the label. Forms are
 * destroyed before each test but toasts are not, so a test that makes toasts plays on until they
 * are gone.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { COST_TYPE } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { ask, askBeforeLoss, askToPay } from '../../src/dialog/ask';
import { baseTips } from '../../src/dialog/messageBox';
import { slideTips } from '../../src/dialog/slideTips';
import { type Label, type Node, view } from '../../src/engine';
import { play, tap } from '../../src/engine/headless';
import { BaseTips } from '../../src/form/tips/BaseTips';
import '../../src/startup/services';
import { openStage } from '../core/stage';

beforeAll(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await openStage();
  slideTips.initTipsNode(formMgr.slideNode);
});

beforeEach(async () => {
  formMgr.destroyAllForm();
  // Long enough that the next tap is not the second half of a double tap.
  await play(0.5);
});

const texts = (node: Node): unknown[] => node.findComponents<Label>('Label').map((label) => label.text);
/**
 * Looked up anew at each use, since the form goes when the box closes. The `!` only quiets the
 * types; `shownText` still allows for a missing box and then gives undefined.
 */
const box = () => formMgr.getBaseForm(BaseTips)!;
const shownText = () => box()?.descLabel?.text;

it('calls back with its arguments, then closes', async () => {
  // Returns the text shown at the moment of the call, which proves that the box is still up while
  // the callback runs and closes only after it.
  const onSure = vi.fn(() => shownText());
  await baseTips.openView('卖掉吗？', onSure, null, 7, 'a');
  expect(box().closeBtn.node.active).toBe(false);
  tap(box().sureBtn.node);
  expect(onSure).toHaveBeenCalledExactlyOnceWith(7, 'a');
  expect(onSure).toHaveReturnedWith('卖掉吗？');
  expect(shownText()).toBeUndefined();
});

it('lets what leads the player on take the box at once, also while it is loading; the question comes after it', async () => {
  const sure = [vi.fn(), vi.fn(), vi.fn()];
  // Both are opened before the box has had time to load. The second has a cancel callback, which
  // makes it a question; the others can only be confirmed.
  await Promise.all([baseTips.openView('1', sure[0]), baseTips.openView('net Error', sure[1], () => {}, 'x')]);
  await baseTips.openView('3', sure[2]);
  expect({ text: shownText(), canDecline: box().closeBtn.node.active }).toEqual({ text: '3', canDecline: false });
  tap(box().sureBtn.node);
  await play(0.5);
  expect(shownText()).toBe('系统正在维护中,请稍后再试.....');
  tap(box().sureBtn.node);
  // Lists the calls of each callback: '1' lost the box to '3' and is not called, the question is
  // called once with 'x', and '3' once with no arguments.
  expect(sure.map(({ mock }) => mock.calls)).toEqual([[], [['x']], [[]]]);
});

it.each([
  { open: 'a way on', onCancel: null },
  { open: 'a question', onCancel: vi.fn() },
])('$open stays until it is answered, and nothing that comes meanwhile has its button', async ({ onCancel }) => {
  const [goBack, yes] = [vi.fn(), vi.fn()];
  await baseTips.openView('获取战斗数据出错', goBack, onCancel, 7);
  await baseTips.openView('网络异常');
  await ask('加入公会吗？', yes);
  // Notes the text before the tap, since the tap changes it. The half second afterwards lets the
  // next message come up and keeps the next tap from counting as half of a double tap.
  const confirm = async () => {
    const asked = shownText();
    tap(box().sureBtn.node);
    await play(0.5);
    return { asked, goBacks: goBack.mock.calls.length, yeses: yes.mock.calls.length };
  };
  // The awaits in the array run from left to right, so the three answers are given one after the
  // other. `goBacks` stays at 1: later taps on the same button do not reach the first callback
  // again.
  expect([await confirm(), await confirm(), await confirm()]).toEqual([
    { asked: '获取战斗数据出错', goBacks: 1, yeses: 0 },
    { asked: '网络异常', goBacks: 1, yeses: 0 },
    { asked: '加入公会吗？', goBacks: 1, yeses: 1 },
  ]);
  expect({ goBackArgs: goBack.mock.lastCall, cancelCalls: onCancel?.mock.calls ?? [], text: shownText() }).toEqual({
    goBackArgs: [7],
    cancelCalls: [],
    text: undefined,
  });
});

it.each(['sureBtn', 'closeBtn'] as const)('keeps the box for a message that the answer by %s opens', async (button) => {
  // Hides the imported `ask` within this test. It runs inside the answer to the first message, so
  // the closing that follows that answer must not take the new message with it.
  const ask = () => baseTips.openView('真的？');
  await baseTips.openView('退出？', ask, ask);
  tap(box()[button].node);
  await play(0);
  expect(shownText()).toBe('真的？');
  tap(box().sureBtn.node);
  expect(shownText()).toBeUndefined();
});

it('takes no second half of a double tap for the answer to what comes up next', async () => {
  const join = vi.fn();
  await ask('卖掉吗？', vi.fn());
  await ask('加入公会吗？', join);
  // A point on the screen, not the node: the finger stays where it is while the message under it
  // changes.
  const yes = box().sureBtn.node.toWorld({ x: 0, y: 0 });
  tap(yes);
  await play(0.2);
  // The `true` marks the second tap of a pair. By then the next question is already up, and it has
  // to ignore this tap.
  tap(yes, true);
  expect({ text: shownText(), joinCalls: join.mock.calls }).toEqual({ text: '加入公会吗？', joinCalls: [] });
  tap(yes);
  expect(join).toHaveBeenCalledOnce();
});

it('knows a double tap by its fingers, also when the page was too busy to hear of both at once', async () => {
  const join = vi.fn();
  await ask('加入公会吗？', join);
  const yes = box().sureBtn.node;
  tap(yes);
  // The first tap has rightly answered the first question. The count starts afresh, so that what
  // follows speaks of the second question alone.
  join.mockClear();
  await ask('卖掉吗？', join);
  // Far longer than any double tap takes. The marked tap is still ignored, so it is the mark that
  // decides here and not the time gone by; the plain tap right after it counts.
  await play(5);
  tap(yes, true);
  expect(join).not.toHaveBeenCalled();
  tap(yes);
  expect(join).toHaveBeenCalledOnce();
});

it.each([true, false])(
  'takes a question as declined that a battle sweeps away, when the box is up: %s',
  async (isUp) => {
    const answer = baseTips.ask('再试一次吗？');
    // Without this wait the sweep comes right after the question was asked, before the box is up.
    if (isUp) await play(0.5);
    formMgr.destroyFormLimitPath();
    await play(0.5);
    // Keeps the test from hanging: if the answer were still open, the race would give 'never'. A
    // settled answer wins because it stands first.
    expect(await Promise.race([answer, 'never'])).toBe(false);
  },
);

it('takes a question as declined whose matter has gone since it was last drawn', async () => {
  let stands = true;
  const answer = baseTips.ask('再试一次吗？', { stands: () => stands });
  await play(0.5);
  // Changed only after the box was drawn, so the tap on yes meets a question that no longer
  // stands. It has to count as no, and the box has to close.
  stands = false;
  tap(box().sureBtn.node);
  await play(0.5);
  expect({ answer: await Promise.race([answer, 'never']), text: shownText() }).toEqual({
    answer: false,
    text: undefined,
  });
});

it('keeps nothing of a loss or a price for the message that takes the box next', async () => {
  // Hidden labels are left out, so a price that the box merely keeps out of sight does not count
  // as shown.
  const words = () =>
    box()
      .wordsNode.findComponents<Label>('Label')
      .filter(({ node }) => node.activeInHierarchy)
      .map(({ text }) => text);
  const isYesAtTheRight = () => box().sureBtn.node.x > box().closeBtn.node.x;
  const leave = () => ask('公会升级了,离开吗?', vi.fn());
  const found = () => askToPay('创建公会?', { costType: COST_TYPE.MONEY, costValue: 15_800 }, leave);
  const seen = [];
  // Starts a chain in which each yes opens the next message: the loss, then the price, then a
  // plain question. The loop reads the box before each of the three taps.
  await askBeforeLoss('分解后不能恢复,是否分解?', found);
  for (let i = 0; i < 3; i++) {
    seen.push({ words: words(), isYesAtTheRight: isYesAtTheRight() });
    tap(box().sureBtn.node);
    await play(0.5);
  }
  // The loss puts yes on the left. Both later messages must have it back on the right, and the
  // last must show nothing of the price.
  expect(seen).toEqual([
    { words: ['分解后不能恢复,是否分解?'], isYesAtTheRight: false },
    // The price is not rounded.
    { words: ['创建公会?', '花费', '15800'], isYesAtTheRight: true },
    { words: ['公会升级了,离开吗?'], isYesAtTheRight: true },
  ]);
});

it('is never higher than the screen: who reads a long refusal can scroll it, and confirm', async () => {
  const lines = Array.from({ length: 40 }, (_, i) => `第${i + 1}行:地图的第${i + 1}波没有老鼠`);
  // Checks both edges: a node 80 high, for example, must have its middle at least 40 from the
  // bottom and 40 from the top of the view.
  const isOnScreen = ({ seenMiddle: { y }, height }: Node) => y - height / 2 >= 0 && y + height / 2 <= view.height;
  const onSure = vi.fn();
  await baseTips.openView(lines.join('\n'), onSure);
  await play(0.5);
  const { node, sureBtn, descLabel, wordsView } = box();
  expect([node.child('panel')!, node.find('panelContent/panelTop/ribbon')!, sureBtn.node].map(isOnScreen)).toEqual([
    true,
    true,
    true,
  ]);
  const lastLine = () => descLabel.node.toWorld({ x: 0, y: -descLabel.node.height / 2 }).y;
  const lowerEdge = wordsView.node.toWorld({ x: 0, y: -wordsView.node.height / 2 }).y;
  // Heights grow upwards, so a smaller number means that the last line starts out below the
  // visible part.
  expect(lastLine()).toBeLessThan(lowerEdge);
  // Far more than there is to scroll. The list has to stop where its last line meets the lower
  // edge, not run past it.
  wordsView.wheel(0, 5000);
  expect(lastLine()).toBeCloseTo(lowerEdge);
  tap(sureBtn.node);
  expect(onSure).toHaveBeenCalledOnce();
  // A short text after a long, scrolled one has to sit in the middle again: neither the height nor
  // the scroll position may remain.
  await baseTips.openView('好的');
  expect(box().descLabel.node.seenMiddle.y).toBeCloseTo(box().wordsView.node.seenMiddle.y);
});

it('lets toasts rise and vanish on their own', async () => {
  for (const value of [12, 'a', null]) slideTips.addTips(value);
  // Whatever is passed is made into text; null becomes an empty toast and not the word.
  expect(texts(formMgr.slideNode)).toEqual(['12', 'a', '']);
  await play(0.9);
  expect(formMgr.slideNode.children.map(({ y }) => y)).toEqual([100, 100, 100]);
  await play(1);
  expect(formMgr.slideNode.children).toEqual([]);
});

it('gives each toast a line of its own, unless it repeats the last', async () => {
  for (const text of ['a', 'b', 'b', 'c']) slideTips.addTips(text);
  await play(0.9);
  const heights = formMgr.slideNode.findComponents<Label>('Label').map(({ node }) => node.toWorld({ x: 0, y: 0 }).y);
  // Measured from the newest toast, 'c'. Lines are 54 apart, so 'a' is two lines up at 108, and
  // the repeated 'b' shares one line at 54.
  expect(heights.map((y) => y - heights[3]!)).toEqual([108, 54, 54, 0]);
  // Lets these toasts vanish, as the last test of the file expects to find its own toast alone.
  await play(1);
});

it('takes the loading scene away from over the box', async () => {
  await formMgr.setLoadingScene(FormPath.LOADING_SCENE);
  // Shown before the message, so it would lie over the box. The tap below closes the box only if
  // the loading scene has made way.
  await formMgr.showLoadingScene('正在加载');
  await baseTips.openView('加载失败');
  tap(box().sureBtn.node);
  expect(shownText()).toBeUndefined();
});

it('says so when a screen cannot be opened, and knows nothing of screens that were never loaded', async () => {
  // A form that does not exist gives null and a toast; the promise does not reject, so callers
  // have to check for null.
  expect(await formMgr.openFormPath('prefabs/form/none/NoneForm')).toBeNull();
  expect(texts(formMgr.slideNode)).toEqual(['该功能暂未开放']);
  expect({ form: formMgr.getBaseForm('NoneForm'), isClosed: formMgr.closeForm('NoneForm') }).toEqual({
    form: null,
    isClosed: true,
  });
});
