import { analysesCardConfig } from '../../../config/analysesCardConfig';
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
import type { EntityModel } from '../model/EntityModel';
import type { BattlePassScene } from './BattlePassScene';
import { clearSelection } from './battleInput';

const DONE = 1;

/** The moments of a single player's battle at which the beginner guide speaks. */
export class BattleGuide {
  private wave = 0;
  /** A step that was brought about stays the next one until the overlay has drawn it. */
  private lastShown: GuideMissInfo | undefined;

  /** A step that asks for a cell, once its card has been put there or asked for again. */
  private settled: GuideMissInfo | undefined;

  constructor(private readonly scene: BattlePassScene) {}

  /** The step that comes next, in the very first battle. */
  private get nextRow(): GuideMissInfo | undefined {
    const { chapterId, index } = this.scene.mapInfo;
    return chapterId === 1 && index === 1 ? guideData.nextRow : undefined;
  }

  /** He is being taught, or reads while the battle waits: nobody may play for him. */
  get isLeading(): boolean {
    return this.nextRow !== undefined || this.scene.battle.beginnerGuideStatus !== GUIDE_BATTLE_STATUS.NONE;
  }

  /** The words before the battle. */
  async onLoaded(): Promise<void> {
    const row = this.nextRow;
    if (row?.guideType === GUIDE_TYPE.TALK && !row.checkData) await guideData.show(row);
  }

  /** After a defeat the lesson is further on, and its step waits for its own moment again. */
  onStarted(): void {
    this.wave = 0;
    if (guideData.checkOf(this.nextRow, CHECK.MAP)?.currentWaveCount !== 0) return;
    this.measure();
    this.showNext();
  }

  updateBattleEnemyWave(wave: number): void {
    this.wave = wave;
  }

  /** At every step of the battle. */
  checkBeginnerGuide(): void {
    this.askAgainForDroppedCard();
    this.beginDueLesson();
  }

  /** A short drag lets go of the chosen card, and the hole over the cell would keep the player from his hand. */
  private askAgainForDroppedCard(): void {
    const row = guideData.currentRow;
    if (!row?.finger || !guideData.checkOf(row, CHECK.MAP_GRID)) this.settled = undefined;
    else if (row !== this.settled && !this.scene.selectBattleCardData) {
      this.settled = row;
      void guideData.show(DIST_GUIDE_MISS_LIST[row.guideStep - 1]);
    }
  }

  /** A lesson that waits for a wave, or for a mouse in a lane, comes as soon as it can be followed. */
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
   * Where the step after this one will have the card put. None while the card cools down, cannot be paid or has no
   * place there: the battle would stand still for a move that the player cannot make.
   */
  private cellToTeach({ targetNodeID: modelID = '', guideStep }: GuideMissInfo) {
    const { hud, battle, avatar } = this.scene;
    const inHand = hud.arrBattleMenuCardGridList.find((one) => one.getBattleCardData()?.modelID === modelID);
    const model = analysesCardConfig.getModelData(modelID);
    if (!inHand?.isCanUseCard() || !model || !avatar) return;
    this.measure();
    const cell = guideData.findCell(DIST_GUIDE_MISS_LIST[guideStep + 1]!);
    if (!cell) return;
    const { x, y } = battle.grid.getGridPos(cell.column, cell.row);
    return battle.checkCanPutOnMapGrid(x, y, model, avatar.modelCamp) === BATTLE_CODE.NONE ? cell : undefined;
  }

  /** Notes the cells, and what stands on them. */
  private measure(): void {
    this.scene.mapGridView.updateBeginnerGuideData();
    this.scene.battleContainerView.updateBeginnerGuideData();
  }

  /** A tap on a card that is chosen already would let go of it. */
  private showNext(): void {
    this.lastShown = this.nextRow;
    clearSelection();
    void guideData.show(this.lastShown);
  }

  /** A battle that was held for this card has to go on, or the card would never appear. */
  onCardPlaced(card: EntityModel): void {
    if (!this.isAwaited(card)) return;
    this.settled = guideData.currentRow;
    const isHeld = this.settled?.beginnerGuideBattleStatus === GUIDE_BATTLE_STATUS.STOP_ENEMY;
    if (isHeld) this.scene.beginnerGuideBattleStatus(GUIDE_BATTLE_STATUS.NONE);
  }

  onEntityShown(model: EntityModel): void {
    const { mapId, isPlaying } = this.scene;
    if (this.isAwaited(model)) void guideData.show(guideData.nextRow);
    // Who has all stars of a map needs no word about its mice.
    if (model.modelType !== MODEL_TYPE.ENEMY || !isPlaying || battleServerData.getMapStarById(mapId) >= ALL_STARS)
      return;
    void guideData.show(guideData.takeExplanation(model.modelData.modelID, mapId));
  }

  /** A fire or a card that the player has picked up. */
  explainFound(modelID: string): void {
    void guideData.show(guideData.takeExplanation(modelID, this.scene.mapId, roleServerData.beginnerGuideProgress));
  }

  explainEquipment(modelID: string): void {
    void guideData.show(guideData.takeExplanation(modelID, this.scene.mapId));
  }

  /** Only a card counts: shots and fires appear in cells as well. */
  private isAwaited({ modelType, row, column }: EntityModel): boolean {
    return modelType === MODEL_TYPE.CARD && guideData.waitsForCardAt(this.scene.mapId, row, column);
  }
}
