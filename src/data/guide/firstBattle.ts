/** The steps of the guided first battle: from the town to the chapter map and to the victory on the first stage. */
import { BATTLE_RESULT_TYPE, GUIDE_BATTLE_STATUS, MODEL_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import {
  BEGINNER_GUIDE_PROGRESS,
  CHECK_GUIDE_DATA_TYPE as CHECK,
  CHECK_GUIDE_DATA_STATUS,
  GUIDE_MASK_TYPE,
  GUIDE_TYPE,
  OPERATION_DATA_TYPE as PAYLOAD,
} from './enums';
import {
  type Action,
  CLICK_CHAPTER,
  click,
  hole,
  nextStep,
  onClose,
  onNext,
  onShow,
  onSkipBattle,
  progressTo,
  SKIP_GUIDE,
  say,
  showStep,
  TARGET_SIZE,
  VETERAN_CHECK,
} from './phrases';
import { frozen, type GuideCheckData, type GuideMissInfo } from './rows';

/**
 * Every step below carries the first as its progress. The second is where the player ends up,
 * either through the last step or by skipping the battle guide in step 7.
 */
const { FIRST_BATTLE_GUIDE, END_BATTLE_GUIDE } = BEGINNER_GUIDE_PROGRESS;
/**
 * `NONE` is renamed because here it stands for a battle that is not held up. The stove steps 9 and
 * 10 use `STOP_WAVE`, steps 11 to 17 use `STOP_ENEMY`, and step 18 returns to `RUNNING`. Steps 4
 * to 8 set no battle status.
 */
const { NONE: RUNNING, STOP_WAVE, STOP_ENEMY } = GUIDE_BATTLE_STATUS;
const { USER, SYSTEM } = CHECK_GUIDE_DATA_STATUS;

const mapId = 10101;
/**
 * Each of these three ids is used twice: in step 6, which presents the cards, and as the target of
 * the finger in the step where the player selects that card.
 */
const STOVE = '0x11110014';
const XIAOLONG = '0x11130014';
const FLOUR_BAG = '0x111300d0';
/**
 * The three planting steps share this hole, since each of them points at one cell of the grid.
 */
const CELL = hole(70);
/**
 * One below wave 0, which step 9 uses for the started battle, so the conditions of steps 4 and 5
 * differ from it.
 */
const BEFORE_BATTLE = -1;

/** The finger stands `offsetX` beside the hole's centre and points at the hole. */
const finger = (offsetX: number, ...target: Parameters<typeof click>) => ({
  ...click(...target),
  guideType: GUIDE_TYPE.FINGER,
  maskType: GUIDE_MASK_TYPE.RECTANGLE,
  finger: { direction: offsetX < 0 ? 1 : -1, angle: 0, offsetX, offsetY: 0 } as const,
  voice: true,
});

/**
 * Steps 4, 5 and 9 pass `USER` and wait for a tap from the start. Step 12 passes `SYSTEM` with
 * wave 2, so the game has to bring it about first, and `handOver(11)` then passes the step to the
 * player.
 */
const atWave = (currentWaveCount: number, checkDataStatus: CHECK_GUIDE_DATA_STATUS): GuideCheckData => ({
  checkDataType: CHECK.MAP,
  checkDataStatus,
  mapId,
  currentWaveCount,
});

/**
 * Row and column repeat the numbers in the target's name: `GRID-2-1` goes with `inLane(2, 1, ...)`
 * and `GRID-4-2` with `inLane(4, 2, ...)`. With `column` and `maxColumn` both 1, the stove step
 * means a single cell. `as const` keeps the exact member as the type of `checkDataType`, which
 * would otherwise widen to the whole enum.
 */
const inLane = (row: number, column: number, maxColumn: number, modelType: number, checkDataStatus = SYSTEM) =>
  ({ checkDataType: CHECK.MAP_GRID, checkDataStatus, mapId, row, column, maxColumn, modelType }) as const;

/**
 * Row 3, columns 4 to 9, completed by the game. Steps 16 and 17 take it as it is. Step 15 spreads
 * it first and then replaces `checkDataType`, so the lane stays the same while the kind of check
 * changes.
 */
const MOUSE_IN_LANE = inLane(3, 4, 9, MODEL_TYPE.ENEMY);

/** Changes who completes a step, from the game to the player: the step has begun and now waits for a tap. */
const handOver = (guideStep: number): Action => [
  'updateGuideCheckStatus',
  { operationDataType: PAYLOAD.UPDATE_GUIDE_CHECK_STATUS, guideStep, checkDataStatus: USER },
];

/**
 * The position in this array is the step's number, counted from 0, while `beginnerName` counts
 * from 1. `nextStep` and `showStep` take the position of the following step first, and `handOver`
 * takes the step's own: step 12 is at position 11, so it has `nextStep(12)` and `handOver(11)`.
 * Inserting or removing a step therefore means renumbering these calls and the names in all later
 * steps.
 */
const STEPS: Omit<GuideMissInfo, 'id' | 'guideProgress' | 'guideStep'>[] = [
  {
    beginnerName: '第1步点击zez',
    ...click(FormPath.BEGINNER_GUIDE_FORM, '点击zez', hole(150, 60), 80),
    maskType: GUIDE_MASK_TYPE.ELLIPSE,
    beginnerGuideBattleStatus: RUNNING,
    arrEndOperationInfoList: [onShow(nextStep(1))],
  },
  {
    beginnerName: '第2步zez自我介绍',
    ...say('你好呀，我是zez！新手阶段我就是你的小秘书，跟着我走，保准不迷路。'),
    checkData: VETERAN_CHECK,
    beginnerGuideBattleStatus: RUNNING,
    arrEndOperationInfoList: [onNext(showStep(2)), SKIP_GUIDE],
  },
  {
    beginnerName: '第3步zez点击出海冒险',
    ...CLICK_CHAPTER,
    beginnerGuideBattleStatus: RUNNING,
    arrEndOperationInfoList: [onShow(nextStep(3))],
  },
  {
    beginnerName: '第4步点击进入关卡',
    ...click('CHAPTER_INDEX', '点击进入关卡', hole(100, 10), -50),
    maskType: GUIDE_MASK_TYPE.ELLIPSE,
    voice: true,
    checkData: atWave(BEFORE_BATTLE, USER),
    arrEndOperationInfoList: [onShow(nextStep(4, 3))],
  },
  {
    beginnerName: '第5步点击开始游戏',
    ...finger(-120, 'ENTER_BATTLE', '点击开始游戏', TARGET_SIZE, -50),
    checkData: atWave(BEFORE_BATTLE, USER),
    arrEndOperationInfoList: [onShow(nextStep(5, 4))],
  },
  {
    beginnerName: '第6步介绍三张卡牌',
    guideType: GUIDE_TYPE.TALK,
    talk: '这三张礼物已经放进卡组啦。第一关，我来教你怎么用它们。',
    arrCardIDList: [STOVE, XIAOLONG, FLOUR_BAG],
    arrEndOperationInfoList: [onNext(showStep(6))],
  },
  {
    beginnerName: '第7步介绍塔防游戏高手',
    guideType: GUIDE_TYPE.TALK,
    talk: '如果你是塔防高手，或者是回归的老朋友，也可以跳过战斗引导，直接开打。',
    arrEndOperationInfoList: [
      onSkipBattle(['skipBattleGuide', { operationDataType: PAYLOAD.SKIP_BATTLE, guideProgress: END_BATTLE_GUIDE }]),
      onNext(showStep(7)),
    ],
  },
  {
    beginnerName: '第8步点击开始战斗',
    ...finger(-120, 'START_BATTLE', '点击开始战斗', TARGET_SIZE, 50),
    arrEndOperationInfoList: [onShow(nextStep(8))],
  },
  {
    beginnerName: '第9步选择小火炉',
    ...finger(120, STOVE, '选择小火炉', TARGET_SIZE, -50),
    checkData: atWave(0, USER),
    beginnerGuideBattleStatus: STOP_WAVE,
    arrEndOperationInfoList: [onShow(nextStep(9))],
  },
  {
    beginnerName: '第10步种植小火炉到指定的区域',
    ...finger(100, 'GRID-2-1', '种植小火炉到指定的区域', CELL, -50),
    checkData: inLane(2, 1, 1, MODEL_TYPE.CARD, USER),
    beginnerGuideBattleStatus: STOP_WAVE,
    arrEndOperationInfoList: [onShow(nextStep(10))],
  },
  {
    beginnerName: '第11步介绍小火炉',
    ...say('小火炉每隔一会儿就冒出一朵小火苗，点一下就能收起来。炉子多，火苗就多；火苗多，仗就好打！'),
    beginnerGuideBattleStatus: STOP_ENEMY,
    arrEndOperationInfoList: [onClose(nextStep(11, 10))],
  },
  {
    beginnerName: '第12步选择小笼包',
    ...finger(120, XIAOLONG, '选择小笼包', TARGET_SIZE, -50),
    checkData: atWave(2, SYSTEM),
    beginnerGuideBattleStatus: STOP_ENEMY,
    arrEndOperationInfoList: [onShow(nextStep(12)), onShow(handOver(11))],
  },
  {
    beginnerName: '第13步种植小笼包',
    ...finger(120, 'GRID-4-2', '种植小笼包到指定的区域', CELL, -50),
    checkData: inLane(4, 2, 6, 0),
    beginnerGuideBattleStatus: STOP_ENEMY,
    arrEndOperationInfoList: [onShow(nextStep(13)), onShow(handOver(12))],
  },
  {
    beginnerName: '第14步介绍小笼包',
    ...say('这一行也守住啦，老鼠马上就到！小笼包是最基础、最便宜的攻击卡牌，每一行都种上吧。'),
    beginnerGuideBattleStatus: STOP_ENEMY,
    arrEndOperationInfoList: [onClose(nextStep(14))],
  },
  {
    beginnerName: '第15步选择面粉袋',
    ...finger(120, FLOUR_BAG, '选择面粉袋', TARGET_SIZE, -50),
    checkData: { ...MOUSE_IN_LANE, checkDataType: CHECK.MAP_GRID_ENEMY, execStatus: 0, nextTargetNodeID: '' },
    beginnerGuideBattleStatus: STOP_ENEMY,
    arrEndOperationInfoList: [onShow(nextStep(15)), onShow(handOver(14))],
  },
  {
    beginnerName: '第16步种植面粉袋',
    ...finger(120, 'GRID-0-4', '种植面粉袋到指定的区域', CELL, -50),
    checkData: MOUSE_IN_LANE,
    beginnerGuideBattleStatus: STOP_ENEMY,
    arrEndOperationInfoList: [onShow(nextStep(16)), onShow(handOver(15))],
  },
  {
    beginnerName: '第17步介绍面粉袋',
    ...say('面粉袋能压扁同一格和前方一格的老鼠。眼看要守不住的时候，用它救急正合适。'),
    checkData: MOUSE_IN_LANE,
    beginnerGuideBattleStatus: STOP_ENEMY,
    arrEndOperationInfoList: [onClose(nextStep(17))],
  },
  {
    beginnerName: '第18步战斗新手引导结束',
    ...say('漂亮！战斗引导到这里就结束啦。每一关都有丰厚的奖励，继续出发吧！'),
    maskType: GUIDE_MASK_TYPE.NONE,
    checkData: {
      checkDataType: CHECK.GAME_OVER,
      checkDataStatus: SYSTEM,
      mapId,
      battleResult: BATTLE_RESULT_TYPE.SUCCESS,
      updateProgress: END_BATTLE_GUIDE,
    },
    beginnerGuideBattleStatus: RUNNING,
    arrEndOperationInfoList: [onClose(progressTo(END_BATTLE_GUIDE))],
  },
];

/**
 * Derives the numbers from the position: the first step gets id 201, index 1 and step 0, the last
 * one id 218, index 18 and step 17. Moving a step changes all three. The type of `STEPS` leaves
 * out `id`, `guideProgress` and `guideStep`, so that the spread at the end does not overwrite
 * them.
 */
export const DIST_GUIDE_MISS_LIST: readonly GuideMissInfo[] = frozen(
  STEPS.map((step, guideStep) => ({
    id: 201 + guideStep,
    beginnerIndex: guideStep + 1,
    guideProgress: FIRST_BATTLE_GUIDE,
    guideStep,
    ...step,
  })),
);
