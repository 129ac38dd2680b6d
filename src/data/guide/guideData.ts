import { formMgr, type Place, type ScreenAt } from '../../core/formMgr';
import { FormPath } from '../../define/constant';
import type { Node, Point } from '../../engine';
import { baseData } from '../baseData';
import { roleServerData } from '../roleServerData';
import {
  BEGINNER_GUIDE_PROGRESS,
  CHECK_GUIDE_DATA_TYPE as CHECK,
  CHECK_GUIDE_DATA_STATUS,
  GUIDE_STATUE,
  GUIDE_TYPE,
  SINGLE_GUIDE_STATUS,
} from './enums';
import { SINGLE_GUIDE_BATTLE_CARD_LIST } from './explanations';
import { DIST_GUIDE_MISS_LIST } from './firstBattle';
import type { CheckKind, GuideCheckData, GuideHole, GuideMissInfo, Stage } from './rows';
import { FORM_OPEN_LIMIT_DATA } from './unlocks';

/** Where something that the guide points at is seen. */
export interface GuideNodeData {
  readonly node?: Node;
  /** None once its screen has gone. */
  readonly worldPos: Point | undefined;
  contentSize: { width: number; height: number };
  /** Of what stands on a battle's cell; 0 and empty for nothing. */
  modelType?: number;
  modelID?: string;
}

/** The columns of a row that change while the guide runs. */
export interface GuideRowState {
  completeStatus: SINGLE_GUIDE_STATUS;
  checkData?: GuideCheckData;
  targetNodeID?: string;
  contentSize?: GuideHole;
}

const STAGES_IN_CHAPTER = 10;
const FEATURES = FORM_OPEN_LIMIT_DATA.filter((row) => row.guideType === GUIDE_TYPE.FORM);

/**
 * Stages of the main line as numbers that can be compared. What has been added behind a chapter's last one is a side trip
 * before the next chapter: no stage follows it, and it opens nothing.
 */
export const unlockKey = ({ chapterId, chapterIndex }: Stage) =>
  STAGES_IN_CHAPTER * chapterId + Math.min(chapterIndex, STAGES_IN_CHAPTER + 0.5);

/** The stage that opens a feature's row. */
export const unlockStage = ({ checkData }: GuideMissInfo): Stage =>
  checkData?.checkDataType === CHECK.FORM ? checkData : { chapterId: 0, chapterIndex: 0 };

const stagesUntil = (row: GuideMissInfo) =>
  unlockKey(unlockStage(row)) - unlockKey(roleServerData.getChapterProgress());

/** Where the beginner guide stands, what it may point at, and which features the player has opened. */
export class GuideData {
  currentGuideStatus = GUIDE_STATUE.NONE;
  /** The step that is on the screen or was shown last. */
  currentMissGuideStep = 0;
  nextGuideStep = 0;
  currentNpcGuideStep = 0;
  /** By the `targetNodeID` of the rows. */
  distGuideNodeDataList: Record<string, GuideNodeData | null> = {};

  private rowStates = new Map<GuideMissInfo, GuideRowState>();
  private openingOverlay: Promise<ScreenAt<typeof FormPath.BEGINNER_GUIDE_FORM> | null> | null = null;

  /** After a kick, the next login must not find a forced guide that nobody leads. */
  logout(): void {
    Object.assign(this, new GuideData());
  }

  // ---------------------------------------------------------------- features

  getCheckFormOpenDataByPath(formPath: string): GuideMissInfo | null {
    return FEATURES.find((row) => row.formPath === formPath) ?? null;
  }

  isFormOpen(formPath: string): boolean {
    const row = this.getCheckFormOpenDataByPath(formPath);
    return !row || stagesUntil(row) <= 0;
  }

  /** The features still to come, the nearest first. */
  getLockedFormOpenData(): GuideMissInfo[] {
    return FEATURES.filter((row) => stagesUntil(row) > 0).sort((a, b) => stagesUntil(a) - stagesUntil(b));
  }

  /** Null when it is a whole chapter away. */
  getNextFormOpenData(): GuideMissInfo | null {
    return this.getLockedFormOpenData().find((row) => stagesUntil(row) < STAGES_IN_CHAPTER) ?? null;
  }

  /** The features that the stage passed last has opened. */
  getCurrentFormOpenData(): GuideMissInfo[] {
    return this.getFormOpenDataAt(roleServerData.getChapterProgress());
  }

  /** The features that this stage of the main line opens. */
  getFormOpenDataAt(stage: Stage): GuideMissInfo[] {
    return FEATURES.filter((row) => unlockKey(unlockStage(row)) === unlockKey(stage));
  }

  /** Leads to a feature's screen. False when it is still locked. No screen uses this: they call `leadTo` themselves. */
  checkOpenForm(...place: Place): Promise<boolean> {
    return baseData.services.leadTo(...place);
  }

  // ---------------------------------------------------------------- steps

  get isFirstBattleGuide(): boolean {
    return roleServerData.beginnerGuideProgress === BEGINNER_GUIDE_PROGRESS.FIRST_BATTLE_GUIDE;
  }

  /** The first battle's row that was shown last; none at any other progress. */
  get currentRow(): GuideMissInfo | undefined {
    return this.isFirstBattleGuide ? DIST_GUIDE_MISS_LIST[this.currentMissGuideStep] : undefined;
  }

  /** The first battle's row that is to be shown next; none at any other progress. */
  get nextRow(): GuideMissInfo | undefined {
    return this.isFirstBattleGuide ? DIST_GUIDE_MISS_LIST[this.nextGuideStep] : undefined;
  }

  /** Begins as a copy of the row's columns, and keeps whatever is written into it. */
  stateOf(row: GuideMissInfo): GuideRowState {
    const { checkData, targetNodeID, contentSize } = row;
    const state = this.rowStates.get(row) ?? {
      completeStatus: SINGLE_GUIDE_STATUS.NONE,
      checkData: checkData && { ...checkData },
      targetNodeID,
      contentSize,
    };
    this.rowStates.set(row, state);
    return state;
  }

  /** The row's condition as it stands now, when it is of that kind; it may be written to. */
  checkOf<K extends CheckKind>(row: GuideMissInfo | null | undefined, kind: K): GuideCheckData<K> | null {
    const check = row && this.stateOf(row).checkData;
    return check?.checkDataType === kind ? (check as GuideCheckData<K>) : null;
  }

  /** Whether the current step is done once the player picks a card from his hand. */
  waitsForCardChoice(mapId: number): boolean {
    return this.userCheck(mapId, CHECK.MAP) !== null || this.userCheck(mapId, CHECK.MAP_GRID_ENEMY) !== null;
  }

  /** Whether the current step is done once the player has put a card on this cell. */
  waitsForCardAt(mapId: number, row: number, column: number): boolean {
    const cell = this.userCheck(mapId, CHECK.MAP_GRID);
    return cell?.checkDataType === CHECK.MAP_GRID && cell.row === row && cell.column === column;
  }

  private userCheck(mapId: number, kind: CHECK.MAP | CHECK.MAP_GRID | CHECK.MAP_GRID_ENEMY) {
    const check = this.checkOf(this.currentRow, kind);
    return check?.checkDataStatus === CHECK_GUIDE_DATA_STATUS.USER && check.mapId === mapId ? check : null;
  }

  /**
   * The explanation of a model that has turned up on this map, only the first time. With `atProgress`, only one
   * that belongs to that progress.
   */
  takeExplanation(modelID: string, mapId: number, atProgress?: number): GuideMissInfo | undefined {
    const row = SINGLE_GUIDE_BATTLE_CARD_LIST[modelID];
    if (!row || this.checkOf(row, CHECK.CARD)?.mapId !== mapId) return;
    const state = this.stateOf(row);
    const isDue = atProgress === undefined || atProgress === row.guideProgress;
    if (!isDue || state.completeStatus === SINGLE_GUIDE_STATUS.COMPLETE) return;
    state.completeStatus = SINGLE_GUIDE_STATUS.COMPLETE;
    return row;
  }

  // ---------------------------------------------------------------- on the screen

  /** Lets rows point at the node, wherever it is by then. */
  registerTarget(key: string, node: Node, { width, height }: GuideNodeData['contentSize'] = node): GuideNodeData {
    const target = {
      node,
      get worldPos() {
        return node.isValid ? node.worldPosition : undefined;
      },
      contentSize: { width, height },
    };
    this.distGuideNodeDataList[key] = target;
    return target;
  }

  targetOf(row: GuideMissInfo): GuideNodeData | null {
    return this.distGuideNodeDataList[this.stateOf(row).targetNodeID ?? ''] ?? null;
  }

  /** Of the cells that a row allows, the leftmost that holds what the row asks for. */
  findCell({ checkData }: GuideMissInfo): { row: number; column: number; target: GuideNodeData } | undefined {
    if (checkData?.checkDataType !== CHECK.MAP_GRID) return;
    const { row, maxColumn, modelType } = checkData;
    for (let { column } = checkData; column <= maxColumn; column++) {
      const target = this.distGuideNodeDataList[`GRID-${row}-${column}`];
      if (target?.modelType === modelType) return { row, column, target };
    }
  }

  /** Shows a row, or announces a list of features, on the overlay. Without a row nothing opens. */
  async show(shown: GuideMissInfo | readonly GuideMissInfo[] | null | undefined): Promise<void> {
    if (!shown) return;
    // A second opening during the first would yield no screen, and its row would be lost.
    this.openingOverlay ??= formMgr.openFormPath(FormPath.BEGINNER_GUIDE_FORM).finally(() => {
      this.openingOverlay = null;
    });
    const overlay = await this.openingOverlay;
    await overlay?.updateGuideForm(shown);
  }
}

export const guideData = new GuideData();
