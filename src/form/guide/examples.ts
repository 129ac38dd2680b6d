/*
 * Sets up situations in which the guide's overlay and its talks with townspeople can be looked at,
 * keyed by example name. `step` plays a lesson in the town, `overBattle` opens the overlay on top
 * of a running battle, and `talk` opens a townsperson's talk by itself. Each maker only returns a
 * function, so nothing opens until an example is run.
 */
import { formMgr } from '../../core/formMgr';
import {
  DIST_GUIDE_MISS_LIST,
  FORM_OPEN_LIMIT_DATA,
  guideData,
  MISS_GUIDE_TYPE,
  unlockKey,
  unlockStage,
} from '../../data/guide';
import { FormPath } from '../../define/client';
import { enterTown } from '../../gallery/enterTown';
import type { Examples } from '../../gallery/examples';
import { openBattle } from '../../gallery/openBattle';

const { SINGLE, HELP, FORM } = MISS_GUIDE_TYPE;
const OPENED_BY_1_9 = FORM_OPEN_LIMIT_DATA.filter((row) => unlockKey(unlockStage(row)) === 19);

/**
 * The town comes first, because the button that the lesson points at belongs to it and must be
 * registered before the lesson is shown.
 */
const step = (index: number) => async () => {
  await enterTown();
  const town = formMgr.getComponentByUid(FormPath.TOWN_FORM)!;
  guideData.registerTarget('CHAPTER_BTN', town.chapterBtn.node);
  await guideData.show(DIST_GUIDE_MISS_LIST[index]);
};

const overBattle = (table: MISS_GUIDE_TYPE, value: number | typeof OPENED_BY_1_9) => async () => {
  await openBattle(10102);
  await (await formMgr.openFormPath(FormPath.BEGINNER_GUIDE_FORM))?.updateForm(table, value);
};

const talk = (assetName: string, guideStep: number) => async () =>
  (await formMgr.openFormPath(FormPath.NPC_FORM))?.updateForm(assetName, guideStep);

export default {
  BeginnerGuideForm: step(5),
  'BeginnerGuideForm.click': step(2),
  'BeginnerGuideForm.card': overBattle(SINGLE, 303),
  'BeginnerGuideForm.mouse': overBattle(SINGLE, 305),
  'BeginnerGuideForm.weapon': overBattle(SINGLE, 319),
  'BeginnerGuideForm.button': overBattle(SINGLE, 317),
  'BeginnerGuideForm.features': overBattle(FORM, OPENED_BY_1_9),
  'BeginnerGuideForm.help': overBattle(HELP, 0),
  NpcForm: { account: 'fresh', show: talk('0x60000007', 0) },
  'NpcForm.award': { account: 'fresh', show: talk('0x60000001', 1) },
  'NpcForm.guide': { account: 'fresh', show: talk('0x60000001', 2) },
  'NpcForm.hint': talk('0x60000008', 0),
} satisfies Examples;
