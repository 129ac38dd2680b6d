/*
 * Builds gallery examples of the town's screens, each at a chosen stage of progress. Except for
 * the plain `TownForm`, they all go through `townAt`, which sets the player's progress, enters the
 * town and opens its form again. The examples then work on the node it returns, or open another
 * form after it. They change the shared role data, so each sets its own stage first.
 */
import { loadPrefab } from '../../components/base';
import { findChildInNode } from '../../core/binder';
import { formMgr } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { DIST_GUIDE_MISS_LIST, guideData, BEGINNER_GUIDE_PROGRESS as PROGRESS } from '../../data/guide';
import { roleServerData } from '../../data/roleServerData';
import { MESSAGE_TYPE, ROLE_BASE_ID } from '../../define';
import { FormPath } from '../../define/client';
import { enterTown } from '../../gallery/enterTown';
import type { Examples } from '../../gallery/examples';
import { ChatStrip } from './ChatStrip';
import { GuideCardGridView } from './GuideCardGridView';

const TALK = [
  ['糯米团', '早上好'],
  ['铁锅炖大鹅', '有人一起守城吗？喊一声“组队”，我来开'],
  ['巡城阿福', '来了来了'],
  ['锅巴大侠', '后排的小笼包别急着铲'],
  ['小灶王', '今晚公会首领，都来'],
] as const;

/** Shows the town to a player who has reached this stage. With `announces`, it announces the features of the stage. */
async function townAt(chapterId: number, chapterIndex: number, announces = false) {
  roleServerData.updateRoleBaseValue({
    [ROLE_BASE_ID.COPY_CHAPTER]: chapterId,
    [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: chapterIndex,
    [ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS]: PROGRESS.END_COMPOSE_GUIDE,
  });
  // Progress is written before this, so the town and the rows read below already see the new
  // stage.
  const { line } = await enterTown();
  baseData.checkRedDot();
  // Closed and opened again, so that the form receives `rows` as its argument; without `announces`
  // they are empty.
  formMgr.closeFormPath(FormPath.TOWN_FORM);
  const rows = announces ? guideData.getCurrentFormOpenData() : [];
  return (await formMgr.openFormPath(FormPath.TOWN_FORM, line.arrChannelRoleCountList, rows))!.node;
}

async function showUnfolded(): Promise<void> {
  const screen = await townAt(5, 1);
  // Emits the click that a tap would cause; a missing node throws here.
  for (const toggle of ['dailyAwardNode', 'dailyPassNode']) findChildInNode(toggle, screen)!.emit('click');
}

async function showGuideCards(): Promise<void> {
  const screen = await townAt(1, 1);
  const template = await loadPrefab(screen, GuideCardGridView);
  for (const [i, modelId] of DIST_GUIDE_MISS_LIST.flatMap((row) => row.arrCardIDList ?? []).entries()) {
    const view = GuideCardGridView.create(template!, screen);
    // Cards stand 176 apart, the second one at the centre: -176, 0, 176.
    view.node.x = (i - 1) * 176;
    await view.updateItem(modelId, 5);
  }
}

/** The chat strip with as many lines as it holds. */
async function showTalk(): Promise<void> {
  const screen = await townAt(5, 1);
  const strip = screen.findComponent(ChatStrip)!;
  // `Date.UTC` gives milliseconds, hence the division; a fixed time keeps the example the same at
  // each run.
  const sendTime = Date.UTC(2026, 0, 1, 12) / 1000;
  for (const [roleName, message] of TALK)
    await strip.addChatMessage({ messageType: MESSAGE_TYPE.HALL, uin: 80001, roleName, message, sendTime });
}

/**
 * Returns a function, so nothing is set up until the example is shown.
 */
const showList = (chapterId: number, chapterIndex: number) => async () => {
  await townAt(chapterId, chapterIndex);
  await formMgr.openFormPath(FormPath.OPEN_GUIDE_FROM);
};

export default {
  TownForm: enterTown,
  'TownForm.beginner': { account: 'fresh', show: () => townAt(1, 1) },
  'TownForm.unfolded': showUnfolded,
  'TownForm.talk': showTalk,
  // No other stage opens features with so many letters.
  'TownForm.newFeatures': () => townAt(1, 6, true),
  'TownForm.guideCards': showGuideCards,
  OpenGuideForm: showList(1, 4),
  'OpenGuideForm.auto': showList(2, 3),
} satisfies Examples;
