/** The row format that all tables of the guide share. */
import type { EventWith } from '../../core/events';
import type { BATTLE_RESULT_TYPE, GUIDE_BATTLE_STATUS, MAP_TYPE } from '../../define';
import type { FormPath } from '../../define/client';
import type {
  BEGINNER_GUIDE_PROGRESS,
  CHECK_GUIDE_DATA_TYPE as CHECK,
  CHECK_GUIDE_DATA_STATUS,
  GUIDE_MASK_TYPE,
  GUIDE_OPERATION_TYPE,
  GUIDE_TYPE,
  OPERATION_DATA_TYPE as PAYLOAD,
  SINGLE_GUIDE_STATUS,
} from './enums';

/** A stage of the main line. */
export interface Stage {
  chapterId: number;
  chapterIndex: number;
}

interface Cells {
  mapId: number;
  row: number;
  column: number;
  maxColumn: number;
  /** The kind of model that has to stand on the cell; 0 for an empty cell. */
  modelType: number;
}

interface Checks {
  /** `currentWaveCount` is -1 for steps before the battle. */
  [CHECK.MAP]: { mapId: number; currentWaveCount: number };
  [CHECK.MAP_GRID]: Cells;
  /** The battle searches these cells for a mouse, and writes into `nextTargetNodeID` where it was found. */
  [CHECK.MAP_GRID_ENEMY]: Cells & { execStatus: number; nextTargetNodeID: string };
  [CHECK.CARD]: { modelID: string; mapId: number };
  [CHECK.GAME_OVER]: { mapId: number; battleResult: BATTLE_RESULT_TYPE; updateProgress: BEGINNER_GUIDE_PROGRESS };
  /** Players above `maxLevel` who have won a stage are told `talk`, and see only buttons of the type `operationType`. */
  [CHECK.FIRST_GUIDE]: { minLevel: number; maxLevel: number; talk: string; operationType: GUIDE_OPERATION_TYPE };
  [CHECK.AWARD]: { awardIndex: number; showAward: boolean; nextStep: number };
  [CHECK.FORM]: Stage & { nextStep: number };
  [CHECK.ENTITY_WAVE]: { mapId: number; wave: number; guideProgress: BEGINNER_GUIDE_PROGRESS };
  [CHECK.AUTO_BATTLE]: { taskType: number; mapId: number; mapType: MAP_TYPE };
}

export type CheckKind = keyof Checks;

type AnyCheck = {
  [Kind in CheckKind]: { checkDataType: Kind; checkDataStatus: CHECK_GUIDE_DATA_STATUS } & Checks[Kind];
}[CheckKind];

/** The condition of a row, of any kind or of kind `K`. */
export type GuideCheckData<K extends CheckKind = CheckKind> = Extract<AnyCheck, { checkDataType: K }>;

interface Payloads {
  [PAYLOAD.OPEN_FORM]: { formPath: string };
  [PAYLOAD.UPDATE_STEP]: { guideStep: number };
  [PAYLOAD.SKIP_BATTLE]: { guideProgress: BEGINNER_GUIDE_PROGRESS };
  [PAYLOAD.NEXT_STEP]: { nextGuideStep: number; guideStep?: number };
  [PAYLOAD.UPDATE_STEP_INFO]: { guideStep: number };
  [PAYLOAD.UPDATE_GUIDE_STATUS]: { guideStatus: SINGLE_GUIDE_STATUS; modelID: string };
  [PAYLOAD.UPDATE_GUIDE_CHECK_STATUS]: { guideStep: number; checkDataStatus: CHECK_GUIDE_DATA_STATUS };
  [PAYLOAD.UPDATE_GUIDE_PROGRESS]: { guideProgress: BEGINNER_GUIDE_PROGRESS; nextProgressEvent?: EventWith<[]> };
  [PAYLOAD.MOVE_TO_NPC]: { npcId: string };
  [PAYLOAD.SKIP_GUIDE]: { guideProgress: BEGINNER_GUIDE_PROGRESS; awardIndex: number };
  [PAYLOAD.AWARD]: { awardIndex: number; nextStep: number };
  [PAYLOAD.MISS_NPC]: { npcId: string };
  [PAYLOAD.FORM]: { formPath: string };
  /** For a feature in one of the town's buildings, `formPath` is the building's asset name. */
  [PAYLOAD.TOWN]: { formPath: string };
  [PAYLOAD.CHAPTER]: { formPath: typeof FormPath.CHAPTER_FORM };
}

/** What an operation needs to know, of any kind or of kind `K`. */
export type GuideOperationData<K extends PAYLOAD = PAYLOAD> = {
  [Kind in K]: { operationDataType: Kind } & Payloads[Kind];
}[K];

/** What a row can do. `src/form/guide/operations.ts` says how, for the guide's screen and for talks in the town. */
export type GuideActionName =
  | 'setNextGuideStep'
  | 'updateGuideStep'
  | 'updateGuideStepInfo'
  | 'updateGuideCheckStatus'
  | 'updateGuideProgress'
  | 'skipGuideProgress'
  | 'skipBattleGuide'
  | 'updateSingleGuideStatus'
  | 'openTargetGuideForm'
  | 'gotoTown'
  | 'moveToBuild'
  | 'gotoChapter'
  | 'flyNodeToTarget'
  | 'moveToNpc'
  | 'getGuideAward'
  | 'showGuideAwardCard'
  | 'showGuideMissNpc';

export interface GuideOperationInfo {
  readonly operationType: GUIDE_OPERATION_TYPE;
  /** Not shown to players; the statistics use it to name a skip. */
  readonly actionName: string;
  readonly actionFunction: GuideActionName;
  readonly operationData: Readonly<GuideOperationData>;
}

/** The hole in the darkened screen. A size of 0 x 0 means: as large as the target. */
export interface GuideHole {
  width: number;
  height: number;
  offsetX: number;
  offsetY: number;
}

/** A row of the guide's tables. In the guide's names, "Miss" is short for "mission": nothing is missing. */
export type GuideMissInfo = Readonly<{
  /** The row's recorded voice has this id as its file name. */
  id: number;
  /** Rows with both `beginnerIndex` and `beginnerName` are reported to the server's statistics. */
  beginnerIndex?: number;
  beginnerName?: string;
  guideType?: GUIDE_TYPE;
  guideProgress: BEGINNER_GUIDE_PROGRESS;
  guideStep: number;
  beginnerGuideBattleStatus?: GUIDE_BATTLE_STATUS;
  maskType?: GUIDE_MASK_TYPE;
  voice?: boolean;
  /** The text. A model id in braces is replaced by the model's name. */
  talk?: string;
  checkData?: Readonly<GuideCheckData>;
  arrEndOperationInfoList: readonly GuideOperationInfo[];

  // The next fields are for rows that point at something. Offsets are measured from the hole's centre.
  targetNodeID?: string;
  contentSize?: Readonly<GuideHole>;
  clickDesc?: string;
  descOffset?: Readonly<{ x: number; y: number }>;
  finger?: Readonly<{ direction: 1 | -1; angle: number; offsetX: number; offsetY: number }>;

  // The next fields are for rows that show cards, characters, icons or a video.
  arrCardIDList?: readonly string[];
  npcName?: string;
  assetName?: string;
  modelID?: string;
  propID?: string;
  icon?: string;
  name?: string;
  formPath?: string;
  videoPath?: string;
}>;

/** Makes a table unchangeable, with all rows. `guideData.stateOf` holds what changes while the guide runs. */
export function frozen<T extends object>(table: T): Readonly<T> {
  for (const part of Object.values(table)) if (typeof part === 'object') frozen(part);
  return Object.freeze(table);
}
