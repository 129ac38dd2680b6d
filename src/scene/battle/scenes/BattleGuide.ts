import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { formMgr } from '../../../core/formMgr';
import { battleServerData } from '../../../data/battleServerData';
import {
  CHECK_GUIDE_DATA_TYPE as CHECK,
  DIST_GUIDE_MISS_LIST,
  GUIDE_TYPE,
  type GuideMissInfo,
  guideData,
} from '../../../data/guide';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_CODE, GUIDE_BATTLE_STATUS, MODEL_TYPE } from '../../../define';
import { ALL_STARS } from '../../../define/battle';
import { FormPath } from '../../../define/client';
import type { ShownModel } from '../model/EntityModel';
import type { BattleWaveScene } from './BattleWaveScene';
import { clearSelection } from './battleInput';

const DONE = 1;

/** The moments of a single player's battle at which the beginner guide speaks. */
export class BattleGuide {
  private wave = 0;
  /**
   * The step that was asked for last. It is still `nextRow` until the overlay has drawn it, but is not asked for again.
   */
  private lastShown: GuideMissInfo | undefined;

  /** The current step, if it asks for a cell and its card has been placed there or has been asked for again. */
  private settled: GuideMissInfo | undefined;

  constructor(private readonly scene: BattleWaveScene) {}

  /** The step that comes next. Only the very first battle has any. */
  private get nextRow(): GuideMissInfo | undefined {
    const { chapterId, index } = this.scene.mapInfo;
    return chapterId === 1 && index === 1 ? guideData.nextRow : undefined;
  }

  /** Whether the guide teaches the player, or the battle waits while he reads. No automatic battle may play then. */
  get isLeading(): boolean {
    return this.nextRow !== undefined || this.scene.battle.beginnerGuideStatus !== GUIDE_BATTLE_STATUS.NONE;
  }

  /** Shows what the guide says before the battle. */
  async onLoaded(): Promise<void> {
    const row = this.nextRow;
    if (row?.guideType === GUIDE_TYPE.TALK && !row.checkData) await guideData.show(row);
  }

  /** Shows the next step if it belongs to the start of the battle. After a defeat, it may belong to a later wave. */
  onStarted(): void {
    this.wave = 0;
    if (guideData.checkOf(this.nextRow, CHECK.MAP)?.currentWaveCount !== 0) return;
    this.measure();
    this.showNext();
  }

  /** The battle begins anew. A lesson that was under way then comes again, at its moment. */
  onRestart(): void {
    const isTeaching = this.nextRow !== undefined && formMgr.checkFormIsShowing(FormPath.BEGINNER_GUIDE_FORM);
    guideData.hide();
    this.lastShown = this.settled = undefined;
    if (isTeaching) guideData.repeatLesson();
  }

  updateBattleEnemyWave(wave: number): void {
    this.wave = wave;
  }

  /** Called in every step of the battle. */
  checkBeginnerGuide(): void {
    this.askAgainForDroppedCard();
    this.beginDueLesson();
  }

  /**
   * A short drag has unselected the card. The guide now only lets the player touch the cell, not his hand, so it goes
   * back to the step that asks for the card.
   */
  private askAgainForDroppedCard(): void {
    const row = guideData.currentRow;
    if (!row?.finger || !guideData.checkOf(row, CHECK.MAP_GRID)) this.settled = undefined;
    else if (row !== this.settled && !this.scene.selectBattleCardData) {
      this.settled = row;
      void guideData.show(DIST_GUIDE_MISS_LIST[row.guideStep - 1]);
    }
  }

  /** Begins a lesson that waits for a wave, or for a mouse in a lane, as soon as the player can follow it. */
  private beginDueLesson(): void {
    const row = this.nextRow;
    if (!row || row === this.lastShown) return;
    const wave = guideData.checkOf(row, CHECK.MAP)?.currentWaveCount ?? 0;
    const search = guideData.checkOf(row, CHECK.MAP_GRID_ENEMY);
    const isDue = search ? search.execStatus !== DONE : wave > 0 && this.wave >= wave;
    const cell = isDue && this.cellToTeach(row);
    if (!cell) return;
    if (search) Object.assign(search, { execStatus: DONE, nextTargetNodeID: `GRID-${cell.row}-${cell.column}` });
    this.showNext();
  }

  /**
   * The cell in which the step after this one asks for the card. Undefined while the card cools down, costs too much or
   * has no place there: the battle would stop for a move that the player can't make.
   */
  private cellToTeach(lesson: GuideMissInfo) {
    const { battle, avatar } = this.scene;
    const model = analysesCardConfig.getModelData(lesson.targetNodeID ?? '');
    const slot = battle.arrBattleCardMenuModelList.find(
      ({ battleCardData }) => battleCardData.modelID === model?.modelID,
    );
    if (!slot?.isCanUseCard() || !model || !avatar) return;
    this.measure();
    const cell = guideData.findCell(DIST_GUIDE_MISS_LIST[lesson.guideStep + 1]!);
    if (!cell) return;
    const { x, y } = battle.grid.getGridPos(cell.column, cell.row);
    return battle.checkCanPutOnMapGrid(x, y, model, avatar.modelCamp) === BATTLE_CODE.NONE ? cell : undefined;
  }

  /** Tells the guide where the cells are, and what stands on them. */
  private measure(): void {
    this.scene.mapGridView.updateBeginnerGuideData();
    this.scene.battleContainerView.updateBeginnerGuideData();
  }

  /** Shows the next step. Unselects the card first, because a tap on a selected card would only unselect it. */
  private showNext(): void {
    this.lastShown = this.nextRow;
    clearSelection();
    void guideData.show(this.lastShown);
  }

  /** Lets a battle go on that was stopped until this card is placed: otherwise the card would never appear. */
  onCardPlaced(card: ShownModel): void {
    if (!this.isAwaited(card)) return;
    this.settled = guideData.currentRow;
    const isHeld = this.settled?.beginnerGuideBattleStatus === GUIDE_BATTLE_STATUS.STOP_ENEMY;
    if (isHeld) this.scene.beginnerGuideBattleStatus(GUIDE_BATTLE_STATUS.NONE);
  }

  onEntityShown(model: ShownModel): void {
    const { mapId, isPlaying } = this.scene;
    if (this.isAwaited(model)) void guideData.show(guideData.nextRow);
    if (model.modelType !== MODEL_TYPE.ENEMY || !isPlaying) return;
    const { modelID } = model.modelData;
    // A player who has all stars of a map needs no explanation of its mice.
    if (battleServerData.getMapStarById(mapId) < ALL_STARS)
      void guideData.show(guideData.takeExplanation(modelID, mapId));
  }

  /** Explains a fire or a card that the player has picked up. */
  explainFound(modelID: string): void {
    void guideData.show(guideData.takeExplanation(modelID, this.scene.mapId, roleServerData.beginnerGuideProgress));
  }

  explainEquipment(modelID: string): void {
    void guideData.show(guideData.takeExplanation(modelID, this.scene.mapId));
  }

  /** Whether the guide waits for this model. It must be a card: bullets and fires appear in cells as well. */
  private isAwaited({ modelType, row, column }: ShownModel): boolean {
    return modelType === MODEL_TYPE.CARD && guideData.waitsForCardAt(this.scene.mapId, row, column);
  }
}
