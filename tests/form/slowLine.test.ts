/*
 * Slows the replies of the server down and checks what a player sees in the meantime: forms must
 * appear, keep unready buttons disabled and obey a tapped tab. The largest group of tests is built
 * from the gallery examples, sorted by feature and account, with watchOpenings measuring how long
 * each pop-up takes. Waits of 7 outlast the delay of 3, so the late replies have come in before
 * the final checks.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { BaseMenu, SlideMenu } from '../../src/components/menu';
import { formMgr } from '../../src/core/formMgr';
import { FormPath } from '../../src/define/client';
import { Button, game } from '../../src/engine';
import { device } from '../../src/engine/headless';
import { type Example, findExample, loadExamples } from '../../src/gallery/examples';
import { openAs, openLoggedOut } from '../play/openAs';

const LONGEST_WAIT_MS = 600;

/** Collects the pop-ups that are not shown `LONGEST_WAIT_MS` after they were opened. */
function watchOpenings() {
  const { clock } = device();
  const asked = new Map<string, number>();
  const late = new Set<string>();
  // Kept before the spy takes its place, because the spy passes the call on to it.
  const open = formMgr.openFormPath;
  const spy = vi.spyOn(formMgr, 'openFormPath').mockImplementation((path, ...args) => {
    // The first request counts: opening a path again while it is still awaited does not restart
    // its time.
    if (!asked.has(path)) asked.set(path, clock.now());
    return open.call(formMgr, path, ...args);
  });
  const look = () => {
    for (const [path, since] of asked) {
      // A pop-up that has appeared is no longer timed. Of the others, those marked as able to show
      // themselves unfilled count as late after more than 600 ms; at exactly 600 they do not yet.
      // As late is a set, looking again at the next frame adds nothing twice.
      if (formMgr.checkFormIsShowing(path)) asked.delete(path);
      else if (clock.now() - since > LONGEST_WAIT_MS && formMgr.getComponentByUid(path)?.showsUnfilled) late.add(path);
    }
  };
  game.on('before-draw', look);
  // The manager and the game outlive the test, so both hooks have to be taken off again.
  onTestFinished(() => {
    spy.mockRestore();
    game.off('before-draw', look);
  });
  return { late, forget: () => asked.clear() };
}

/** One login serves all examples of a feature. */
const sessions: Record<string, Example[]> = {};
// The examples are awaited at the top level because the tests below are registered from them.
for (const example of await loadExamples()) {
  const place = example.account === 'demo' ? example.feature : `${example.feature} of ${example.account}`;
  sessions[place] = [...(sessions[place] ?? []), example];
}

for (const [place, examples] of Object.entries(sessions)) {
  // The account is part of the key for all but the demo account, so the first example speaks for
  // its whole group.
  const { account } = examples[0]!;
  test(`${place}: no slow reply holds a pop-up back, and none that comes when it is closed does harm`, async () => {
    const me = await (account ? openAs(account) : openLoggedOut());
    me.line.slow(3);
    const openings = watchOpenings();
    for (const { show } of examples) {
      await me.finish(show());
      // Closes the forms while replies may still be on their way, which is the situation that the
      // fault check at the end is about.
      formMgr.destroyAllForm();
      // Without this, openings of a finished example would go on ageing during the next one.
      openings.forget();
    }
    await me.wait(7);
    expect({ late: [...openings.late], faults: me.faults() }).toEqual({ late: [], faults: [] });
  });
}

test.each([
  [FormPath.NOTICE_FORM, '联系客服'],
  [FormPath.RANK_FORM, '等级经验'],
])('%s shows the words that it has itself before any answer', async (path, words) => {
  const me = await openAs('demo');
  me.line.slow(3);
  await me.finish(formMgr.openFormPath(path));
  expect(me.texts()).toContain(words);
});

test.each([
  ['RoleInfoForm', '锅铲侠'],
  ['GuildRankForm', '满汉全席'],
  ['BattleAutoAwardForm', /^x\d/],
])('%s is seen with what a quick server says', async (screen, words) => {
  const { account, show } = findExample(await loadExamples(), screen);
  const me = await openAs(account!);
  me.line.slow(0.3);
  // Not awaited, so the screen is read as soon as it is up and not when the opening has finished.
  void show();
  await me.until(() => me.screens().includes(screen));
  expect(me.texts()).toEqual(expect.arrayContaining([expect.stringMatching(words)]));
});

test.each([
  ['HappyAwardForm', 'happyAwardBtn', 'resetHappyBtn'],
  ['FourSelectCardForm', 'saveBattleCardBtn'],
  ['FirstRechargeForm', 'rechargeRmbBtn'],
  ['DailyRechargeForm', 'rechargeRmbBtn'],
  ['WeddingForm', 'postWeddingBtn', 'agreeMarryBtn', 'refuseMarryBtn', 'sureMarryBtn'],
  ['GuildRankForm', 'applyBtn'],
  ['GuildForm.members', 'memberBtn'],
])('%s offers only what it knows enough for', async (name, ...buttons) => {
  const { account, show } = findExample(await loadExamples(), name);
  const me = await openAs(account!);
  me.line.slow(3);
  await me.finish(show());
  // Names the buttons of which at least one can be pressed; one that is not on the screen counts
  // as not working.
  const working = () =>
    buttons.filter((name) => me.findAll(name).some((node) => node.getComponent(Button)!.interactable));
  expect(working()).toEqual([]);
  await me.wait(7);
  // Guards against a form that passes the first check by keeping its buttons disabled for good.
  expect(working()).not.toEqual([]);
});

test.each<[path: string, tab: string, there: string | RegExp, gone: string | RegExp, records?: []]>([
  [FormPath.GODDESS_FORM, '装备打造', '打造', '奶油外殿一层'],
  [FormPath.RECALL_FORM, '召回小队', '和老朋友组队1次', '召回1位老朋友', []],
  [FormPath.OPEN_GROUP_RANK_FORM, '强化榜', /强化\d张/, /^消耗体力/],
  [FormPath.FIRST_RECHARGE_FROM, '30元', '满汉全席', '小灶开张'],
])('%s turns to a tapped tab at once, and no late reply turns it back', async (path, tab, there, gone, records) => {
  const me = await openAs('demo');
  me.line.slow(3);
  // The cast lets one call serve four forms; the records are given for the recall form and are
  // undefined for the others.
  await me.finish(formMgr.openFormPath(path as typeof FormPath.RECALL_FORM, records));
  const menu = game.root.findComponent(BaseMenu) ?? game.root.findComponent(SlideMenu)!;
  const before = menu.selectIndex;
  await me.tap(tab);
  // Checked right after the tap, while the replies are still out, so the turn cannot be owed to
  // one of them.
  expect(menu.selectIndex).not.toBe(before);
  await me.wait(7);
  expect(me.texts()).toEqual(expect.arrayContaining([expect.stringMatching(there)]));
  expect(me.texts()).not.toEqual(expect.arrayContaining([expect.stringMatching(gone)]));
});
