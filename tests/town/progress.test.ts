/*
 * Checks what the town offers and tells at different stages of a player's progress. Progress is
 * written into the account before the login, so the town opens as it would for such a player. Some
 * tests replace the opening of screens by a list of answers and tap through the whole street;
 * others end the page after a won battle, or follow the hint for walking and the notices of a lost
 * connection.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { TOWN_HOUSES } from '../../content/tables/town';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { guideData, BEGINNER_GUIDE_PROGRESS as PROGRESS } from '../../src/data/guide';
import { ROLE_BASE_ID } from '../../src/define';
import { CLIENT_MESSAGE_FORM_TYPE, FORM_EVENT, FormPath } from '../../src/define/client';
import { baseTips } from '../../src/dialog/messageBox';
import { Button, platform } from '../../src/engine';
import { holdKey } from '../../src/engine/headless';
import { TOWN_BUTTONS } from '../../src/form/town/townButtons';
import { TownBuildView } from '../../src/scene/town/TownBuildView';
import { fromTown } from '../form/battle/fixture';
import { atProgress } from '../form/guide/fixture';
import { after } from '../play/progress';
import { comeBack, inTown } from './fixture';

afterEach(() => vi.restoreAllMocks());

/** After the arrival no screen or message box opens any more: they are only noted in `answers`. */
async function townAt(chapter: number, index: number) {
  const progress = {
    [ROLE_BASE_ID.COPY_CHAPTER]: chapter,
    [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: index,
    [ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS]: PROGRESS.END_COMPOSE_GUIDE,
  };
  const { me, town } = await inTown('demo', (player) => Object.assign(player.values, progress));
  const answers: string[] = [];
  const note = (answer: string) => void answers.push(answer);
  // note returns undefined, so this resolves to null, and callers go on without a form.
  vi.spyOn(formMgr, 'openFormPath').mockImplementation(async (path) => note(path) ?? null);
  vi.spyOn(baseTips, 'openView').mockImplementation(async (text) => note(text));
  return { me, town, answers };
}

test.each([
  [1, 1],
  [2, 4],
  [5, 1],
])(
  'at %i-%i every button and every house but the gate answers a tap once, and none with a locked screen',
  async (chapter, index) => {
    const { me, town, answers } = await townAt(chapter, index);
    // Whether these open doesn't depend on the stages that were passed. The happy wheel needs a level of the role.
    const mayAlwaysOpen: string[] = [FormPath.FIRST_RECHARGE_FROM, FormPath.CHAT_FORM, FormPath.HAPPY_AWARD_FORM];
    const judge = (name: string) => {
      // Has to be worked out before the next line empties answers. It keeps what was opened
      // although the guide still holds it locked.
      const locked = answers.filter((path) => !guideData.isFormOpen(path) && !mayAlwaysOpen.includes(path));
      // splice counts the answers and clears them in one go, so the next tap is judged by its own
      // answers alone.
      expect({ answers: answers.splice(0).length, locked }, name).toEqual({ answers: 1, locked: [] });
    };
    // Tapped first and not judged by themselves. If one of them opened a screen, that answer would
    // be counted for the first button below and fail it.
    for (const toggle of ['dailyAwardNode', 'dailyPassNode']) await me.tap(toggle);
    for (const name of [...Object.keys(TOWN_BUTTONS), 'teamNode', 'headNode', 'channelNode', 'chatBtn', 'chapterBtn']) {
      // A button that isn't there at this stage of progress is passed over, as is a node that
      // can't be tapped.
      if (!me.findAll(name).some((node) => node.getComponent(Button))) continue;
      await me.tap(name);
      judge(name);
    }
    for (const [name, { assetName, x }] of Object.entries(TOWN_HOUSES)) {
      if (name === 'gate') continue;
      // Sets him in front of the house at once instead of walking there. Object.assign changes
      // ownState itself, so the client's own position moves along with what is sent.
      town.walker.sendClientInput(Object.assign(town.ownState!, { positionX: x }));
      await me.wait(1.2);
      await me.tap(
        town.node.findComponents(TownBuildView).find(({ assetInfo }) => assetInfo!.assetName === assetName)!.node,
      );
      await me.wait(1);
      judge(name);
    }
  },
);

test.each([
  [2, PROGRESS.END_BATTLE_GUIDE, '点击打开任务'],
  [2, PROGRESS.END_GUIDE, '点击打开任务'],
  [4, PROGRESS.END_BATTLE_GUIDE, '点击打开合成屋'],
  [4, PROGRESS.END_TASK_GUIDE, '点击打开合成屋'],
])(
  'whose page ends in the moment in which 1-%i is won, at %i of the guide, is told in the town: %s',
  async (index, at, told) => {
    const { me, win, dropPrize } = await fromTown(10100 + index, 'demo2', (player) => {
      after(1, index - 1)(player);
      atProgress(at)(player);
    });
    dropPrize();
    await win();
    // The page ends before the result of the battle is on the screen, so the player has not been
    // told anything yet and the next page has to make up for it.
    expect(me.screens()).not.toContain('BattleGameOverForm');
    const { me: later } = await comeBack(me, 'demo2');
    await later.until(() => later.screens().includes('BeginnerGuideForm'));
    await later.tap('goToBtn');
    await later.until(() => later.findAll('openFormNode').length);
    await later.tap('openFormNode');
    await later.until(() => later.texts().includes(told), 5);
  },
);

test('the town says how to walk until the player has done so himself', async () => {
  const beginner = await inTown('fresh');
  await beginner.me.wait(2);
  // For a newcomer the node exists but is transparent, unlike at the end of this test, where it is
  // gone altogether.
  expect(beginner.me.find('walkHintNode').opacity).toBe(0);

  const { me } = await inTown();
  expect(me.find('walkHintNode').opacity).toBe(255);
  // A running message takes the place of the hint for a while. The hint must come back after it,
  // because the player still hasn't walked.
  EventListener.emit(FORM_EVENT.CLIENT_MESSAGE_INFO, CLIENT_MESSAGE_FORM_TYPE.ERROR, '灶台已满');
  await me.until(() => me.findAll('marqueeNode').length > 0);
  await me.wait(0.1);
  expect(me.find('walkHintNode').opacity).toBe(0);
  await me.until(() => me.find('walkHintNode').opacity === 255);

  const release = holdKey('D');
  await me.wait(0.5);
  release();
  // Once he has walked, the node is removed and not just hidden, so no later message can bring it
  // back.
  expect(me.findAll('walkHintNode')).toEqual([]);
});

test.each([
  [true, '按方向键或拖动街道走走'],
  [false, '按住街道拖动，四处走走'],
])('on a desktop (%s) it says %s', async (isDesktop, words) => {
  // Replaces the getter before the town opens, so that the hint is built with this answer.
  vi.spyOn(platform, 'isDesktop', 'get').mockReturnValue(isDesktop);
  const { me } = await inTown();
  expect(me.texts()).toContain(words);
});

test('a lost room is told for as long as it lasts', async () => {
  const { me } = await inTown();
  // New connections are refused before the old one is closed. In the other order the client could
  // be back before it had anything to tell.
  me.line.turnAway(6);
  me.player.connections.room!.close('gone');
  await me.until(() => me.texts().includes('大厅服务器断开连接,正在重连(1)'), 6);
  // While the connection is missing, the name of the line gives way to this one text. It returns
  // once the server accepts him again.
  expect(me.texts('channelNode')).toEqual(['重连中…']);
  await me.until(() => me.texts('channelNode').includes('vuro1线'));
});
