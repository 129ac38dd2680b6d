/*
 * Checks that a newly opened feature is announced by the guide and can then be entered from the
 * town. The first test puts a player at the very stage that unlocks a button, shows him the row
 * and follows it through the town to the button's screen. The second wins a stage and looks at the
 * announcement that comes of it.
 */
import { expect, test } from 'vitest';
import { experiences } from '../../../content/tables/role';
import { FORM_OPEN_LIMIT_DATA, guideData, unlockStage } from '../../../src/data/guide';
import { ROLE_BASE_ID } from '../../../src/define';
import { TOWN_BUTTONS } from '../../../src/form/town/townButtons';
import { after } from '../../play/progress';
import { inTown } from '../../town/fixture';
import { fromTown } from '../battle/fixture';
import { tapInTown } from '../stages/journey';

test.each([
  ['collectNode', 'CollectForm'],
  ['cookeryNode', 'CookeryForm'],
  ['trainNode', 'TrainSkillForm'],
  ['eliteNode', 'EliteForm'],
  ['achieveNode', 'AchieveForm'],
  ['simpleMatchNode', 'SingleMatchForm'],
  ['seaGodNode', 'SeaGodForm'],
  ['challengeNode', 'ChallengeForm'],
  ['goddessNode', 'GoddessForm'],
  ['mailBtn', 'MailForm'],
  ['guildNode', 'GuildForm'],
  ['vipNode', 'VipForm'],
  ['friendBtn', 'FriendForm'],
  ['dailyRechargeNode', 'DailyRechargeForm'],
  ['historyActivityNode', 'HistoryActivityForm'],
  // Its button is there, and says at which level it opens.
  ['happyAwardNode', 'BaseTips'],
] as const)('the guide announces %s, which then opens %s to whoever has just come there', async (button, screen) => {
  const row = FORM_OPEN_LIMIT_DATA.find(({ formPath }) => formPath === TOWN_BUTTONS[button].path)!;
  const { chapterId, chapterIndex } = unlockStage(row);
  // For chapter 3, the experience is the entry 3 * (3 - 1) = 6 of the table and 1 more, so he is
  // just past that entry.
  const progress = {
    [ROLE_BASE_ID.COPY_CHAPTER]: chapterId,
    [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: chapterIndex,
    // A player gains about three levels in each chapter.
    [ROLE_BASE_ID.EXP]: experiences[3 * (chapterId - 1)]! + 1,
  };
  const { me } = await inTown('demo', (player) => Object.assign(player.values, progress));
  await me.finish(guideData.show([row]));
  await me.wait(1);
  await me.tap('立即前往');
  // Overlay and news may share a text, so the overlay has to be gone as well before the news in
  // the town counts.
  await me.until(() => !me.screens().includes('BeginnerGuideForm') && me.texts().includes(`开启${row.name}`));
  await me.wait(1.5);
  await me.tap('openFormNode');
  await me.wait(1.5);
  await tapInTown(me, button);
  expect({ screens: me.screens(), faults: me.faults() }).toEqual({
    screens: expect.arrayContaining([screen]),
    faults: [],
  });
});

test('a stage that opens several features announces all of them, and names the last one', async () => {
  // With six stages of chapter 1 passed, 10107 is the next one to play.
  const { me, win } = await fromTown(10107, 'demo2', after(1, 6));
  await win();
  await me.until(() => me.texts().includes('开启聊天'));
  expect(me.findAll('OPEN_NODE')).toHaveLength(4);
});
