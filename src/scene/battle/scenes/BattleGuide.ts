import { battleServerData } from '../../../data/battleServerData';
import { CHECK_GUIDE_DATA_TYPE as CHECK, guideData } from '../../../data/guide';
import { roleServerData } from '../../../data/roleServerData';
import { GUIDE_BATTLE_STATUS, MODEL_TYPE } from '../../../define';
import type { EntityModel } from '../model/EntityModel';
import type { BattlePassScene } from './BattlePassScene';

/** The cells are measured once everything has found its place. */
const MEASURE_AFTER_SECONDS = 0.5;
/** Who has all stars of a map needs no word about its mice. */
const ALL_STARS = 3;
const DONE = 1;

/** The moments of a single player's battle at which the beginner guide speaks. */
export class BattleGuide {
  constructor(private readonly scene: BattlePassScene) {}

  /** Goes on with the lesson of the very first battle. */
  async checkBeginnerGuide(): Promise<void> {
    const { mapInfo, node, mapGridView, battleContainerView } = this.scene;
    if (!guideData.isFirstBattleGuide || mapInfo.chapterId !== 1 || mapInfo.index !== 1) return;
    node.after(MEASURE_AFTER_SECONDS, () => {
      mapGridView.updateBeginnerGuideData();
      battleContainerView.updateBeginnerGuideData();
    });
    await guideData.show(guideData.nextRow);
  }

  updateBattleEnemyWave(wave: number): void {
    const check = guideData.checkOf(guideData.nextRow, CHECK.MAP);
    if (check?.currentWaveCount === wave && check.mapId === this.scene.mapId) this.checkBeginnerGuide();
  }

  /** A step that waits for a mouse in a lane comes with the first one there, and points at its cell. */
  dealCheckMapGridData(): void {
    const check = guideData.checkOf(guideData.nextRow, CHECK.MAP_GRID_ENEMY);
    if (!check || check.execStatus === DONE || check.modelType !== MODEL_TYPE.ENEMY) return;
    this.scene.battleContainerView.updateBeginnerGuideData();
    for (let column = check.maxColumn; column >= check.column; column--) {
      const key = `GRID-${check.row}-${column}`;
      if (guideData.distGuideNodeDataList[key]?.modelType !== MODEL_TYPE.ENEMY) continue;
      check.execStatus = DONE;
      check.nextTargetNodeID = key;
      this.checkBeginnerGuide();
      return;
    }
  }

  /** A battle that was held for this card has to go on, or the card would never appear. */
  onCardPlaced(card: EntityModel): void {
    const isHeld = guideData.currentRow?.beginnerGuideBattleStatus === GUIDE_BATTLE_STATUS.STOP_ENEMY;
    if (isHeld && this.isAwaited(card)) this.scene.beginnerGuideBattleStatus(GUIDE_BATTLE_STATUS.NONE);
  }

  onEntityShown(model: EntityModel): void {
    const { mapId, isPlaying } = this.scene;
    if (this.isAwaited(model)) guideData.show(guideData.nextRow);
    if (model.modelType !== MODEL_TYPE.ENEMY || !isPlaying || battleServerData.getMapStarById(mapId) >= ALL_STARS)
      return;
    guideData.show(guideData.takeExplanation(model.modelData.modelID, mapId));
  }

  /** A fire or a card that the player has picked up. */
  explainFound(modelID: string): void {
    guideData.show(guideData.takeExplanation(modelID, this.scene.mapId, roleServerData.beginnerGuideProgress));
  }

  explainEquipment(modelID: string): void {
    guideData.show(guideData.takeExplanation(modelID, this.scene.mapId));
  }

  /** Only a card counts: shots and fires appear in cells as well. */
  private isAwaited({ modelType, row, column }: EntityModel): boolean {
    return modelType === MODEL_TYPE.CARD && guideData.waitsForCardAt(this.scene.mapId, row, column);
  }
}
