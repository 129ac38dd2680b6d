/** Helpers that make the guide's tables short: `onClose(nextStep(11))` is what a row's close button does. */
import type { EventWith } from '../../core/events';
import {
  BEGINNER_GUIDE_PROGRESS,
  GUIDE_OPERATION_TYPE as BUTTON,
  CHECK_GUIDE_DATA_STATUS,
  CHECK_GUIDE_DATA_TYPE,
  GUIDE_MASK_TYPE,
  GUIDE_TYPE,
  OPERATION_DATA_TYPE as PAYLOAD,
} from './enums';
import type { GuideActionName, GuideCheckData, GuideHole, GuideOperationData, GuideOperationInfo } from './rows';

/** The award for every new player, whether the guide is followed or skipped. */
export const BEGINNER_AWARD = 1;

export type Action = readonly [name: GuideActionName, payload: GuideOperationData];

const on =
  (operationType: BUTTON, actionName: string) =>
  ([actionFunction, operationData]: Action): GuideOperationInfo => ({
    operationType,
    actionName,
    actionFunction,
    operationData,
  });

export const onShow = on(BUTTON.NONE, '显示');
export const onGo = on(BUTTON.GO_TO, '立即前往');
export const onClose = on(BUTTON.CLOSE, '我知道了');
export const onClaim = on(BUTTON.AWARD, '领取奖励');
export const onNext = on(BUTTON.NEXT_STEP, '下一步');
export const onSkipBattle = on(BUTTON.SKIP_BATTLE, '跳过战斗引导');
const onSkip = on(BUTTON.SKIP_GUIDE, '跳过引导');

/** Stores the next step. The screen that owns the step's target shows it. */
export const nextStep = (nextGuideStep: number, guideStep?: number): Action => [
  'setNextGuideStep',
  { operationDataType: PAYLOAD.NEXT_STEP, nextGuideStep, guideStep },
];

export const showStep = (guideStep: number): Action => [
  'updateGuideStepInfo',
  { operationDataType: PAYLOAD.UPDATE_STEP_INFO, guideStep },
];

export const progressTo = (guideProgress: BEGINNER_GUIDE_PROGRESS, nextProgressEvent?: EventWith<[]>): Action => [
  'updateGuideProgress',
  { operationDataType: PAYLOAD.UPDATE_GUIDE_PROGRESS, guideProgress, nextProgressEvent },
];

export const openScreen = (formPath: string): Action => [
  'openTargetGuideForm',
  { operationDataType: PAYLOAD.OPEN_FORM, formPath },
];

export const SKIP_GUIDE = onSkip([
  'skipGuideProgress',
  {
    operationDataType: PAYLOAD.SKIP_GUIDE,
    guideProgress: BEGINNER_GUIDE_PROGRESS.END_GUIDE,
    awardIndex: BEGINNER_AWARD,
  },
]);

/** Who is above level 0 and has won a stage has played before: he is only offered to skip the guide. */
export const VETERAN_CHECK: GuideCheckData = {
  checkDataType: CHECK_GUIDE_DATA_TYPE.FIRST_GUIDE,
  checkDataStatus: CHECK_GUIDE_DATA_STATUS.NONE,
  minLevel: 0,
  maxLevel: 0,
  talk: '系统检测到您已经是游戏老玩家了,我们直接跳过引导',
  operationType: BUTTON.SKIP_GUIDE,
};

export const atStage = (chapterId: number, chapterIndex: number): GuideCheckData => ({
  checkDataType: CHECK_GUIDE_DATA_TYPE.FORM,
  checkDataStatus: CHECK_GUIDE_DATA_STATUS.NONE,
  chapterId,
  chapterIndex,
  nextStep: 0,
});

export const hole = (side: number, offsetY = 0): GuideHole => ({ width: side, height: side, offsetX: 0, offsetY });
export const TARGET_SIZE = hole(0);

export const click = (targetNodeID: string, clickDesc: string, contentSize: GuideHole, descY: number) => ({
  guideType: GUIDE_TYPE.CLICK,
  targetNodeID,
  clickDesc,
  contentSize,
  descOffset: { x: 0, y: descY },
});

export const say = (talk: string) => ({ guideType: GUIDE_TYPE.TALK, talk, maskType: GUIDE_MASK_TYPE.RECTANGLE });

/** Asks the player to tap the button of the chapter map; three of the guide's tables contain this step. */
export const CLICK_CHAPTER = {
  ...click('CHAPTER_BTN', '点击出海冒险', hole(150), 80),
  maskType: GUIDE_MASK_TYPE.ELLIPSE,
  voice: true,
};
