/**
 * What rows of the guide's tables can make a screen do, by name: one record for the guide's overlay, and one for talks
 * with townspeople.
 */
import { AudioMgr } from '../../core/AudioMgr';
import { EventListener } from '../../core/EventListener';
import type { PathFor } from '../../core/formMgr';
import {
  DIST_COMPOSE_GUIDE_LIST,
  DIST_GUIDE_MISS_LIST,
  GUIDE_STATUE,
  GUIDE_TYPE,
  type GuideActionName,
  type GuideOperationData,
  guideData,
  OPERATION_DATA_TYPE as PAYLOAD,
  BEGINNER_GUIDE_PROGRESS as PROGRESS,
  SINGLE_GUIDE_BATTLE_CARD_LIST,
} from '../../data/guide';
import { placeAt } from '../../data/links';
import { roleServerData } from '../../data/roleServerData';
import { MAP_TYPE } from '../../define';
import { BATTLE_EVENT } from '../../define/battle';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT, FormPath } from '../../define/client';
import { showAwards } from '../../dialog/claim';
import { bringTo, leadTo } from '../../dialog/leadTo';
import { request } from '../../dialog/request';
import { game } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { BeginnerGuideForm } from '../town/BeginnerGuideForm';
import type { NpcForm } from '../town/NpcForm';

type Operation<Screen> = (data: GuideOperationData, screen: Screen) => unknown;
export type Operations<Screen> = Partial<Record<GuideActionName, Operation<Screen>>>;

const isOfKind = <Kind extends PAYLOAD>(
  data: { operationDataType: PAYLOAD },
  kind: Kind,
): data is GuideOperationData<Kind> => data.operationDataType === kind;

/** Makes an operation that only accepts this kind of data. With any other it does nothing and returns false. */
const taking =
  <Kind extends PAYLOAD, Screen>(
    kind: Kind,
    run: (data: GuideOperationData<Kind>, screen: Screen) => unknown,
  ): Operation<Screen> =>
  (data, screen) =>
    isOfKind(data, kind) && run(data, screen);

/** The tables in which a row can lead to another one while the overlay stays open. */
const PAGED_TABLES = [DIST_GUIDE_MISS_LIST, DIST_COMPOSE_GUIDE_LIST];

export const OVERLAY_OPERATIONS: Operations<BeginnerGuideForm> = {
  setNextGuideStep: taking(PAYLOAD.NEXT_STEP, ({ nextGuideStep, guideStep }, overlay) => {
    guideData.nextGuideStep = nextGuideStep;
    guideData.currentMissGuideStep =
      guideStep && guideStep !== guideData.currentMissGuideStep ? guideStep : overlay.currentGuideStep;
  }),
  updateGuideStep: taking(PAYLOAD.UPDATE_STEP, ({ guideStep }, overlay) => {
    overlay.currentGuideStep = guideStep;
    guideData.currentMissGuideStep = guideStep;
  }),
  updateGuideStepInfo: taking(PAYLOAD.UPDATE_STEP_INFO, ({ guideStep }, overlay) => {
    overlay.currentGuideStep = guideStep;
    const table = PAGED_TABLES.find((rows) => rows.includes(overlay.guideMissInfo!));
    const next = table?.find((row) => row.guideStep === guideStep);
    if (next) overlay.updateGuideMissInfo(next);
  }),
  updateGuideCheckStatus: taking(PAYLOAD.UPDATE_GUIDE_CHECK_STATUS, ({ guideStep, checkDataStatus }) => {
    const row = DIST_GUIDE_MISS_LIST[guideStep];
    const check = row && guideData.stateOf(row).checkData;
    if (check) check.checkDataStatus = checkDataStatus;
  }),
  updateSingleGuideStatus: taking(PAYLOAD.UPDATE_GUIDE_STATUS, ({ modelID, guideStatus }) => {
    const row = SINGLE_GUIDE_BATTLE_CARD_LIST[modelID];
    if (row?.guideType === GUIDE_TYPE.CARD) guideData.stateOf(row).completeStatus = guideStatus;
  }),
  updateGuideProgress: taking(PAYLOAD.UPDATE_GUIDE_PROGRESS, ({ guideProgress }) => moveProgress(guideProgress)),
  skipBattleGuide: taking(PAYLOAD.SKIP_BATTLE, ({ guideProgress }) => moveProgress(guideProgress)),
  skipGuideProgress: taking(PAYLOAD.SKIP_GUIDE, skipGuide),
  openTargetGuideForm: taking(PAYLOAD.OPEN_FORM, async ({ formPath }, overlay) => {
    // Closed before the chapter map opens, since the map may open the overlay again for a step of its own.
    if (formPath === FormPath.CHAPTER_FORM) overlay.close();
    await openFeature(formPath);
    return true;
  }),
  gotoTown: taking(PAYLOAD.TOWN, (_, overlay) => returnToTown(overlay)),
  moveToBuild: taking(PAYLOAD.TOWN, (_, overlay) => returnToTown(overlay)),
  gotoChapter: taking(PAYLOAD.CHAPTER, ({ formPath }, overlay) => returnToTown(overlay, formPath)),
  flyNodeToTarget(_, { guideMissInfo: row, openFormNode }) {
    if (row?.guideType === GUIDE_TYPE.PROP && row.propID)
      EventListener.emit(BATTLE_EVENT.BATTLE_FLY_NODE, row.propID, openFormNode.worldPosition);
  },
};

export const TALK_OPERATIONS: Operations<NpcForm> = {
  moveToNpc: taking(PAYLOAD.MOVE_TO_NPC, ({ npcId }) => EventListener.emit(FORM_EVENT.MOVE_TO_NPC, npcId)),
  updateGuideStep: taking(PAYLOAD.UPDATE_STEP, ({ guideStep }) => {
    guideData.currentNpcGuideStep = guideStep;
  }),
  updateGuideStepInfo: taking(PAYLOAD.UPDATE_STEP_INFO, ({ guideStep }, talk) => talk.goToStep(guideStep)),
  getGuideAward: taking(PAYLOAD.AWARD, (award, talk) => talk.getGuideAward(award)),
  showGuideAwardCard: (_, talk) => talk.showGuideAwardCard(),
  showGuideMissNpc: taking(PAYLOAD.MISS_NPC, ({ npcId }, talk) => talk.showGuideMissNpc(npcId)),
  updateGuideProgress: taking(PAYLOAD.UPDATE_GUIDE_PROGRESS, async ({ guideProgress, nextProgressEvent }) => {
    await moveProgress(guideProgress);
    if (nextProgressEvent) EventListener.emit(nextProgressEvent);
  }),
  skipGuideProgress: taking(PAYLOAD.SKIP_GUIDE, async (skip) => {
    const isSkipped = await skipGuide(skip);
    if (isSkipped) EventListener.emit(FORM_EVENT.SKIP_NEW_GUIDE);
    return isSkipped;
  }),
  openTargetGuideForm: taking(PAYLOAD.OPEN_FORM, ({ formPath }) => openFeature(formPath)),
};

/**
 * Goes on even when the call fails, and repeats it: before the first progress, the town shows a beginner no way on. A
 * server need not let the progress fall, so a lower one is asked for only once.
 */
async function moveProgress(progress: PROGRESS): Promise<true> {
  if (progress < PROGRESS.END_GUIDE) guideData.noteOffer(progress);
  const hasMoved = async () =>
    Boolean(await logicClient.ApiUpdateBeginnerGuideProgress(progress)) ||
    roleServerData.beginnerGuideProgress >= progress;
  if (!(await hasMoved())) void logicClient.errands.run(hasMoved);
  if (progress === PROGRESS.END_GUIDE || progress === PROGRESS.END_BATTLE_GUIDE)
    guideData.currentGuideStatus = GUIDE_STATUE.NONE;
  return true;
}

/** Skips the guide. Its award is claimed first, if the player doesn't have it yet. When that fails, the guide stays. */
async function skipGuide({ guideProgress, awardIndex }: GuideOperationData<PAYLOAD.SKIP_GUIDE>): Promise<boolean> {
  if (!roleServerData.checkBeginnerGuideAward(awardIndex)) {
    const res = await request(null, () => logicClient.ApiGetBeginnerGuideAward(awardIndex), {
      refusal: '跳过新手引导获取新手奖励失败',
      granted: ({ arrGiftDataList }) => showAwards(arrGiftDataList, '新手奖励'),
    });
    if (!res) return false;
  }
  return moveProgress(guideProgress);
}

/**
 * Opens the screen of a feature, unless it is locked. `leadTo` refuses during a battle, and some lessons begin on the
 * screen with a battle's result.
 */
async function openFeature(formPath: string): Promise<boolean> {
  if (formPath === FormPath.CHAPTER_FORM)
    return leadTo(FormPath.CHAPTER_FORM, MAP_TYPE.BASE, roleServerData.getChosenChapter().chapterId);
  return guideData.isFormOpen(formPath) && bringTo(...placeAt(formPath));
}

/** Goes back to the town, which closes all screens, this overlay included, and shows the newly unlocked features. */
function returnToTown({ arrGuideMissInfoList }: BeginnerGuideForm, formPath: PathFor<[]> | '' = FormPath.NONE): false {
  AudioMgr.instance().stopMusic();
  game.resume();
  EventListener.emit(
    FORM_EVENT.ENTER_MAIN_SCENE,
    ENTER_MAIN_SCENE_TYPE.END_BATTLE_GUIDE,
    0,
    formPath,
    arrGuideMissInfoList,
  );
  return false;
}
