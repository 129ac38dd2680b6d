/*
 * Talks to people of the town through their form, and checks that a talk can be left whatever the
 * server answers. A helper opens the form and hands it a person and a step. The tests then tap
 * through the lines while the server refuses a request or its reply is lost, and compare texts,
 * screens, claims and the progress that the player has reached.
 */
import { expect, test } from 'vitest';
import { TOWN_HOUSES } from '../../../content/tables/town';
import { formMgr } from '../../../src/core/formMgr';
import { DIST_NPC_TALK_LIST, BEGINNER_GUIDE_PROGRESS as PROGRESS } from '../../../src/data/guide';
import { ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { enterTown } from '../../../src/gallery/enterTown';
import { openAs, type Session } from '../../play/openAs';
import { after } from '../../play/progress';
import { atProgress, progressOf } from './fixture';

const [CHIEF, APPRENTICE] = [TOWN_HOUSES.chief.assetName, TOWN_HOUSES.golem.assetName];
const CLAIM = 'logic/award/GetBeginnerGuideAward';

/**
 * The form is opened first and filled afterwards. `step` is the line at which the talk begins: for
 * the apprentice, 1 offers the award and 2 is the line that ends the talk.
 */
async function talk(me: Session, npc: string, step = 0): Promise<void> {
  const form = await me.finish(formMgr.openFormPath(FormPath.NPC_FORM));
  await me.finish(form!.updateForm(npc, step));
}

test('a veteran is only offered the skip; when its award is refused he keeps the guide, and may try again', async () => {
  const me = await openAs('fresh', (player) => {
    after(1, 2)(player);
    player.setValues({ [ROLE_BASE_ID.EXP]: 5000 });
  });
  await talk(me, CHIEF);
  expect(me.texts()).toEqual(['系统检测到您已经是游戏老玩家了,我们直接跳过引导', '跳过引导', '村长']);
  // A refusal holds for one call, which is why the second try further down is granted.
  me.line.refuse(CLAIM);
  await me.tap('跳过引导');
  expect(me.texts()).toContain('跳过新手引导获取新手奖励失败');
  expect(progressOf(me)).toBe(PROGRESS.NONE);
  // The notice of the refusal is closed first; the talk is still there behind it, with its skip
  // button.
  await me.tap('sureBtn');
  await me.tap('跳过引导');
  await me.until(() => me.texts().includes('新手奖励'));
  expect({ progress: progressOf(me), screens: me.screens() }).toEqual({
    progress: PROGRESS.END_GUIDE,
    screens: ['AwardTipForm'],
  });
});

// Even the 5000 of the veteran above is not enough by itself, since that player had passed two
// stages as well.
test.each([1, 5, 5000])('a newcomer whom the server gives %i experience is no veteran', async (exp) => {
  const me = await openAs('fresh', (player) => player.setValues({ [ROLE_BASE_ID.EXP]: exp }));
  await talk(me, CHIEF);
  expect(me.texts()).toEqual(expect.arrayContaining([DIST_NPC_TALK_LIST[CHIEF]![0]!.talk, '立即前往', '跳过引导']));
});

test('the award stays on offer after a refusal, and its cards stay in sight while the guide is introduced', async () => {
  const me = await openAs('fresh');
  await talk(me, APPRENTICE, 1);
  expect(me.findAll('PropGrid')).toHaveLength(3);
  me.line.refuse(CLAIM);
  await me.tap('领取奖励');
  // Two taps at the same moment may send only one claim. With the refused one before, that makes
  // the 2 claims expected below, and the guide is introduced once.
  await Promise.all([me.tap('领取奖励'), me.tap('领取奖励')]);
  await me.wait(0.2);
  expect(me.texts('awardCardNode')).toEqual(['5星小火炉', '5星小笼包', '5星面粉袋']);
  expect({
    guideIntroductions: me.findAll('guideMissNode').length,
    claims: me.line.calls(CLAIM).length,
    faults: me.faults(),
  }).toEqual({ guideIntroductions: 1, claims: 2, faults: [] });
});

test('who taps a talk away twice per second loses no tap', async () => {
  const me = await openAs('fresh');
  me.line.manner = 'usual';
  await talk(me, APPRENTICE);
  await me.wait(1);
  await me.tapOn('下一步', 2);
  expect(me.texts()).toContain('我知道了');
});

test('who is refused his award can leave the talk, and gets it at the next', async () => {
  const me = await openAs('fresh');
  // The first round is refused and the second granted within one page, so a talk that is opened
  // again has to offer the award again.
  for (const isRefused of [true, false]) {
    await talk(me, APPRENTICE, 1);
    if (isRefused) me.line.refuse(CLAIM);
    await me.tap('领取奖励');
    await me.tap('我知道了');
    expect(me.screens()).toEqual([]);
  }
  expect(progressOf(me)).toBe(PROGRESS.FIRST_BATTLE_GUIDE);
});

test('an award whose reply is lost leaves a way to the next line', async () => {
  const me = await openAs('fresh');
  await talk(me, APPRENTICE, 1);
  // Unlike a refusal, a lost reply tells the game nothing, so the way on may take a while to
  // appear and is waited for.
  me.line.lose(CLAIM);
  await me.tap('领取奖励');
  await me.until(() => me.texts().includes('下一步'));
  await me.tap('下一步');
  await me.tap('我知道了');
  expect(progressOf(me)).toBe(PROGRESS.FIRST_BATTLE_GUIDE);
});

test('a beginner gets his way out of the town although the server refuses his first progress once', async () => {
  const me = await openAs('fresh');
  await me.finish(enterTown());
  await talk(me, APPRENTICE, 2);
  me.line.refuse('logic/game/UpdateBeginnerGuideProgress');
  await me.tap('我知道了');
  await me.until(() => me.texts().includes('出海冒险'), 10);
  expect(me.faults()).toEqual([]);
});

test.each([
  ['a line for another progress', CHIEF, [DIST_NPC_TALK_LIST[CHIEF]![1]!.talk, '立即前往', '村长']],
  ['no line', '0x60000099', ['我知道了']],
])('somebody with %s can be left', async (_, npc, texts) => {
  const me = await openAs('fresh', atProgress(PROGRESS.FIRST_BATTLE_GUIDE));
  await talk(me, npc);
  expect(me.texts()).toEqual(texts);
  // The chief's way on is the second of his texts. Somebody without a line shows a single text,
  // which is the button itself.
  await me.tap(texts[1] ?? texts[0]!);
  expect({ screens: me.screens(), toasts: me.toasts }).toEqual({ screens: [], toasts: [] });
});
