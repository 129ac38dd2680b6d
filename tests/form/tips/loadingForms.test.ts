/*
 * Exercises the loading covers, the reconnect notice, the progress bar of a team and the pop-up
 * that asks for a number. It works on a bare stage instead of a played session, calling formMgr
 * and the components directly and reading their labels and nodes. The stage is opened once for all
 * tests, and the forms are destroyed before each, so a test has to set the loading form or scene
 * that it uses.
 */
import { beforeAll, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { binder } from '../../../src/components/base';
import { formMgr } from '../../../src/core/formMgr';
import { systemTimeMgr } from '../../../src/core/systemTimeMgr';
import { FormPath } from '../../../src/define/client';
import { reconnectForm } from '../../../src/dialog/connection';
import { instantiate, Label, Prefab, prefab, register, view } from '../../../src/engine';
import { play, tap, type } from '../../../src/engine/headless';
import { BaseVerifyTips } from '../../../src/form/tips/BaseVerifyTips';
import { LoadingForm } from '../../../src/form/tips/LoadingForm';
import { LoadingScene } from '../../../src/form/tips/LoadingScene';
import { TeamProgressBar } from '../../../src/form/tips/loading/TeamProgressBar';
import { ReconnectForm } from '../../../src/form/tips/ReconnectForm';
import { openStage } from '../../core/stage';

/**
 * Takes the place of the battle's grid and shows only the name, so that a test can read off which
 * member a cell stands for. It is served under the grid's prefab path when the stage opens.
 */
class BattleTeamGrid extends Label {
  $collector: string | null = null;
  updateItem(status: { name: string }) {
    this.text = status.name;
  }
}
register('BattleTeamGrid', BattleTeamGrid);

const teamBar = prefab(TeamProgressBar, {}, (ui) => [ui.progressBar('loadProgressBar'), ui.label('loadingText')]);

beforeAll(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await openStage({
    'prefabs/form/battle/BattleTeamGrid': prefab(BattleTeamGrid, {}),
  });
});

beforeEach(() => formMgr.destroyAllForm());

it('covers the game with a text and a bar', async () => {
  await formMgr.setLoadingForm(LoadingForm.prefabPath);
  const form = formMgr.loadingForm as LoadingForm;
  // Does not wait for the promise: text and bar have to be right as soon as the call returns.
  const show = (...args: unknown[]) => {
    void formMgr.showLoadingForm(...args);
    return { text: form.descText.text, hasBar: form.progressNode.active, progress: form.loadingText.text };
  };
  const aThird = { text: '加载', hasBar: true, progress: '[1/3][33%]' };
  expect(show('加载', 1, 3)).toEqual(aThird);
  // The cat walks along the bar, so at 1 of 3 it stands a third of the full length from the bar's
  // own x.
  expect(form.catBar.x).toBeCloseTo(form.loadingBar.x + form.loadProgressBar.totalLength / 3);
  // A first argument that is not a text changes nothing; otherwise this would read [1/2][50%].
  expect(show(5, 1, 2)).toEqual(aThird);
  // An empty text is accepted, unlike the number before, and without progress the bar is hidden.
  expect(show('')).toEqual({ text: '', hasBar: false, progress: '' });
  formMgr.hideLoadingForm();
  expect(form.node.active).toBe(false);
});

it('shows the team of a battle, and forgets it when the town loads', async () => {
  await formMgr.setLoadingScene(LoadingScene.prefabPath);
  const form = formMgr.loadingScene as LoadingScene;
  const show = async (...args: unknown[]) => {
    await formMgr.showLoadingScene(...args);
    return { time: form.loadingTimeText.text, hasTeam: form.teamProgressNode.active };
  };
  const team = [{ name: '阿福', finished: 1, total: 2 }];
  // With a total of 0 the number before it is shown as a time, and 90.5 loses its fraction and
  // becomes 01:30. With a total of 2 no time is shown, and since no team is passed, the earlier
  // one goes.
  expect(await show('加载', 90.5, 0, team)).toEqual({ time: '01:30', hasTeam: true });
  expect(await show('加载', 1, 2)).toEqual({ time: '', hasTeam: false });
});

it('fills the window also when that gets wider while the town loads', async () => {
  await formMgr.setLoadingScene(LoadingScene.prefabPath);
  const { bgNode } = formMgr.loadingScene as LoadingScene;
  await formMgr.showLoadingScene('加载');
  // Registered before the window changes, so that later tests get the usual size even if the check
  // fails.
  onTestFinished(() => view.resize(1600, 720));
  view.resize(1800, 720);
  // The background may be stretched by its scale, so the width on screen is the product of both.
  expect(bgNode.width * bgNode.scaleX).toBe(1800);
});

it('tells the newest attempt to reconnect, and nothing when the connection was back before', async () => {
  // Both openings are under way together, and the text of the later one must win.
  await Promise.all([reconnectForm.openView('1'), reconnectForm.openView('2')]);
  expect(formMgr.getBaseForm(ReconnectForm)?.tipLabel?.text).toBe('2');
  reconnectForm.closeView();
  // The view is closed while its opening is still running. Once that has finished, the form must
  // not appear after all.
  const late = reconnectForm.openView('3');
  reconnectForm.closeView();
  await late;
  expect(formMgr.checkFormIsShowing(FormPath.RECONNECT_FORM)).toBe(false);
});

it('shows how far a member of the team has loaded', async () => {
  const bar = instantiate(new Prefab('', teamBar)).getComponent(TeamProgressBar)!;
  // The bar is made from a prefab without formMgr, so it is bound by hand before its first update.
  binder.bindComponent(bar);
  const member = { name: '阿福', uin: 1, level: 2, campGroup: 0, pvpLevel: 0, equipIds: [], total: 3 };
  await bar.updateItem({ ...member, finished: 1 });
  await bar.updateItem({ ...member, finished: 2 });
  // 2 of 3 is shown as 66%, with the rest cut off and not rounded up.
  expect({ isShown: bar.node.active, text: bar.loadingText.text, cellParent: bar.battleTeamGrid?.node.parent }).toEqual(
    { isShown: true, text: '[2/3]66%', cellParent: bar.node },
  );
  const names = () => bar.node.findComponents(BattleTeamGrid).map(({ text }) => text);
  // Two updates for the same member must leave one cell, not two.
  expect(names()).toEqual(['阿福']);
  // With another captain the members change places.
  await bar.updateItem({ ...member, uin: 2, name: '阿香', finished: 0 });
  // Another uin in the same bar has to replace the cell's content, so the earlier name may not
  // linger.
  expect(names()).toEqual(['阿香']);
  await bar.updateItem(null);
  expect(bar.node.active).toBe(false);
});

// The first random draw decides which question is asked: 0.1 leads to the colour, 0.9 to the given
// number. The draws after it are random again.
it.each([
  {
    question: 'any number of the commonest colour',
    random: 0.1,
    right: (form: BaseVerifyTips) => form.verifyNumberList[4],
  },
  { question: 'the given number', random: 0.9, right: (form: BaseVerifyTips) => form.verifyNumber },
])('asks for $question', async ({ random, right }) => {
  vi.spyOn(Math, 'random').mockReturnValueOnce(random);
  const onSure = vi.fn();
  const form = (await formMgr.openForm(BaseVerifyTips, '验证', onSure))!;
  await play(31);
  const answer = (value: unknown) => {
    type(form.verifyEditBox.node, String(value));
    tap(form.sureBtn.node);
  };
  // A wrong answer brings the hint and leaves the form open. It must not reach onSure, which is
  // checked by the single call below.
  answer(0);
  expect(form.descLabel.text).toBe('请输入正确的验证数字');
  // The 7 handed to onSure is just what is added here, so it gets a span of systemTime, in which
  // the 31 played before does not count.
  systemTimeMgr.systemTime += 7;
  // The right answer is read from the form only now, after the clock has run, so it fits the
  // numbers that are shown at this point.
  answer(right(form));
  expect(onSure).toHaveBeenCalledExactlyOnceWith(7);
  expect(form.isValid).toBe(false);
});

it('lays no number over another', async () => {
  const form = (await formMgr.openForm(BaseVerifyTips, '验证', () => {}))!;
  const numbers = form.verifyNumberNode.children;
  // The places are random, so one draw could be free of overlaps by luck; fifty make that
  // unlikely.
  for (let draw = 0; draw < 50; draw++) {
    form.update(30);
    // "100" is 48 wide and 26 high.
    const covered = numbers.filter((a) =>
      numbers.some((b) => a !== b && Math.abs(a.x - b.x) < 48 && Math.abs(a.y - b.y) < 26),
    );
    expect(covered).toHaveLength(0);
  }
});
