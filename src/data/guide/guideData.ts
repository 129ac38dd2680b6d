import { MAPS_PER_CHAPTER } from '../../config/stageProgress';
import { formMgr, type Place, type ScreenAt } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import type { Node, Point } from '../../engine';
import { baseData } from '../baseData';
import { onDevice } from '../onDevice';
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

/** The position and size of something that the guide can point at. */
export interface GuideNodeData {
  node?: Node;
  /** Undefined when the node has been destroyed. */
  readonly worldPos: Point | undefined;
  contentSize: { width: number; height: number };
  /** Only for cells of a battle: the model that stands there; 0 and an empty id for none. */
  modelType?: number;
  modelID?: string;
}

/** The fields of a guide row that change while the guide runs; the row itself is frozen. */
export interface GuideRowState {
  completeStatus: SINGLE_GUIDE_STATUS;
  checkData?: GuideCheckData;
  targetNodeID?: string;
  contentSize?: GuideHole;
}

/** The conditions for which a lesson of the first battle waits. */
const BEGINS_LESSON: readonly CHECK[] = [CHECK.MAP, CHECK.MAP_GRID_ENEMY];
/** The last lesson that was offered to a player who has skipped the guide. */
const offeredLesson = onDevice<BEGINNER_GUIDE_PROGRESS>('offeredLesson');
const FEATURES = FORM_OPEN_LIMIT_DATA.filter((row) => row.guideType === GUIDE_TYPE.FORM);

/** Turns a stage of the main line into a number, so that stages can be compared. */
export const unlockKey = ({ chapterId, chapterIndex }: Stage) => MAPS_PER_CHAPTER * chapterId + chapterIndex;

/** The stage that opens the feature of this row. */
export const unlockStage = ({ checkData }: GuideMissInfo): Stage =>
  checkData?.checkDataType === CHECK.FORM ? checkData : { chapterId: 0, chapterIndex: 0 };

const stagesUntil = (row: GuideMissInfo) =>
  unlockKey(unlockStage(row)) - unlockKey(roleServerData.getChapterProgress());

/** The beginner guide's current step, the targets it can point at, and the features that the player has opened. */
export class GuideData {
  currentGuideStatus = GUIDE_STATUE.NONE;
  /** The step that is shown now, or was shown last. */
  currentMissGuideStep = 0;
  nextGuideStep = 0;
  currentNpcGuideStep = 0;
  /** What the guide can point at, by the `targetNodeID` that rows use. */
  distGuideNodeDataList: Record<string, GuideNodeData | null> = {};

  private rowStates = new Map<GuideMissInfo, GuideRowState>();
  private openingOverlay: Promise<ScreenAt<typeof FormPath.BEGINNER_GUIDE_FORM> | null> | null = null;

  /** Called at the end of a session. A forced guide that went on would keep the next player from walking. */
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

  /** The features that are still locked, the next to open first. */
  getLockedFormOpenData(): GuideMissInfo[] {
    return FEATURES.filter((row) => stagesUntil(row) > 0).sort((a, b) => stagesUntil(a) - stagesUntil(b));
  }

  /** The next feature to open; null if it is a whole chapter or more away. */
  getNextFormOpenData(): GuideMissInfo | null {
    return this.getLockedFormOpenData().find((row) => stagesUntil(row) < MAPS_PER_CHAPTER) ?? null;
  }

  /** The features that were opened by the last stage that the player won. */
  getCurrentFormOpenData(): GuideMissInfo[] {
    return this.getFormOpenDataAt(roleServerData.getChapterProgress());
  }

  /** The features that this stage of the main line opens. */
  getFormOpenDataAt(stage: Stage): GuideMissInfo[] {
    return FEATURES.filter((row) => unlockKey(unlockStage(row)) === unlockKey(stage));
  }

  /**
   * The latest feature with a lesson that the guide has not begun: the page or the connection ended before the result of
   * the won stage had announced the feature. Who has skipped the guide is taught only what his last win has opened.
   */
  getMissedLesson(): GuideMissInfo | undefined {
    const { beginnerGuideProgress: progress } = roleServerData;
    const { END_BATTLE_GUIDE, END_GUIDE } = BEGINNER_GUIDE_PROGRESS;
    if (progress < END_BATTLE_GUIDE) return;
    const hasSkipped = progress === END_GUIDE;
    const opened = hasSkipped ? this.getCurrentFormOpenData() : FEATURES.filter((row) => stagesUntil(row) <= 0);
    const lessons = opened.filter(({ guideProgress }) => guideProgress < END_GUIDE);
    const latest = lessons.sort((a, b) => a.guideProgress - b.guideProgress).at(-1);
    const isDue = (lesson: number) => (hasSkipped ? lesson !== offeredLesson.get() : lesson > progress);
    return latest && isDue(latest.guideProgress) ? latest : undefined;
  }

  /** Called when a lesson is offered. Who has skipped the guide hears of it once, also where no progress can fall. */
  noteOffer(lesson: BEGINNER_GUIDE_PROGRESS): void {
    if (roleServerData.beginnerGuideProgress === BEGINNER_GUIDE_PROGRESS.END_GUIDE) offeredLesson.set(lesson);
  }

  /** Opens a feature's screen, or returns false while it is locked. Only tests call this: screens call `leadTo`. */
  checkOpenForm(...place: Place): Promise<boolean> {
    return baseData.services.leadTo(...place);
  }

  // ---------------------------------------------------------------- steps

  get isFirstBattleGuide(): boolean {
    return roleServerData.beginnerGuideProgress === BEGINNER_GUIDE_PROGRESS.FIRST_BATTLE_GUIDE;
  }

  /** The row of the first battle that was shown last. Undefined outside the first battle's guide. */
  get currentRow(): GuideMissInfo | undefined {
    return this.isFirstBattleGuide ? DIST_GUIDE_MISS_LIST[this.currentMissGuideStep] : undefined;
  }

  /** The row of the first battle that is shown next. Undefined outside the first battle's guide. */
  get nextRow(): GuideMissInfo | undefined {
    return this.isFirstBattleGuide ? DIST_GUIDE_MISS_LIST[this.nextGuideStep] : undefined;
  }

  /** Goes back to the step with which the first battle's current lesson began: the one that asks for its card. */
  repeatLesson(): void {
    const steps = DIST_GUIDE_MISS_LIST.slice(0, this.currentMissGuideStep + 1);
    const first = steps.findLastIndex(({ checkData }) => checkData && BEGINS_LESSON.includes(checkData.checkDataType));
    if (first < 0) return;
    for (const row of DIST_GUIDE_MISS_LIST.slice(first)) this.rowStates.delete(row);
    this.currentMissGuideStep = first - 1;
    this.nextGuideStep = first;
  }

  /** Whether the first battle's guide points at this target now. */
  pointsAt(targetNodeID: string): boolean {
    return this.currentRow !== undefined && this.stateOf(this.currentRow).targetNodeID === targetNodeID;
  }

  /** The row's changing fields. They start with the row's own values, and callers may write to them. */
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

  /** The row's current condition if it is of this kind, else null. Callers may write to it. */
  checkOf<K extends CheckKind>(row: GuideMissInfo | null | undefined, kind: K): GuideCheckData<K> | null {
    const check = row && this.stateOf(row).checkData;
    return check?.checkDataType === kind ? (check as GuideCheckData<K>) : null;
  }

  /** Whether the current step ends when the player picks a card to plant. */
  waitsForCardChoice(mapId: number): boolean {
    return this.userCheck(mapId, CHECK.MAP) !== null || this.userCheck(mapId, CHECK.MAP_GRID_ENEMY) !== null;
  }

  /** Whether the current step ends when the player puts a card on this cell. */
  waitsForCardAt(mapId: number, row: number, column: number): boolean {
    const cell = this.userCheck(mapId, CHECK.MAP_GRID);
    return cell?.checkDataType === CHECK.MAP_GRID && cell.row === row && cell.column === column;
  }

  private userCheck(mapId: number, kind: CHECK.MAP | CHECK.MAP_GRID | CHECK.MAP_GRID_ENEMY) {
    const check = this.checkOf(this.currentRow, kind);
    return check?.checkDataStatus === CHECK_GUIDE_DATA_STATUS.USER && check.mapId === mapId ? check : null;
  }

  /**
   * Returns the explanation of a model that has appeared on this map, but only once. With `atProgress`, the
   * explanation must belong to that stage of the guide.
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

  /** Lets rows point at the node by this key. The node may move: its position is read when it is needed. */
  registerTarget(key: string, node: Node, { width, height }: GuideNodeData['contentSize'] = node): GuideNodeData {
    const known = this.distGuideNodeDataList[key];
    const target = known?.node === node ? known : targetFor(node);
    target.contentSize = { width, height };
    this.distGuideNodeDataList[key] = target;
    return target;
  }

  targetOf(row: GuideMissInfo): GuideNodeData | null {
    return this.distGuideNodeDataList[this.stateOf(row).targetNodeID ?? ''] ?? null;
  }

  /** Among the cells that a row names, the leftmost one with the kind of model that the row asks for. */
  findCell({ checkData }: GuideMissInfo): { row: number; column: number; target: GuideNodeData } | undefined {
    if (checkData?.checkDataType !== CHECK.MAP_GRID) return;
    const { row, maxColumn, modelType } = checkData;
    for (let { column } = checkData; column <= maxColumn; column++) {
      const target = this.distGuideNodeDataList[`GRID-${row}-${column}`];
      if (target?.modelType === modelType) return { row, column, target };
    }
  }

  /** Opens the guide's screen over all others, with one row or with a list of newly opened features. */
  async show(shown: GuideMissInfo | readonly GuideMissInfo[] | null | undefined): Promise<void> {
    if (!shown) return;
    // While the screen is opening, a second call to open it would return null, and that call's row would be lost.
    this.openingOverlay ??= formMgr.openFormPath(FormPath.BEGINNER_GUIDE_FORM).finally(() => {
      this.openingOverlay = null;
    });
    const overlay = await this.openingOverlay;
    await overlay?.updateGuideForm(shown);
  }

  /** Closes the guide's screen. All screens to which it leads do so: the player has come to where it pointed. */
  hide(): void {
    formMgr.closeFormPath(FormPath.BEGINNER_GUIDE_FORM);
  }
}

/** The target lets go of a destroyed node, which would keep its whole screen in memory, or a battle. */
function targetFor(node: Node): GuideNodeData {
  const target: GuideNodeData = {
    node,
    get worldPos() {
      return target.node?.worldPosition;
    },
    contentSize: node,
  };
  node.once('ended', () => {
    target.node = undefined;
  });
  return target;
}

export const guideData = new GuideData();
