import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { RAND_OFFSETS, RAND_ROW } from '../../../define/battle';
import type { BattleCardData, Vector } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import { vector } from '../model/records';
import { campOf } from './cards';
import { layoutCard } from './layout';
import { cardAtStar } from './mapCards';

// What the player sees before a battle begins. These models only have views; they never join the battle.

/** Shows what the map has placed, the mice that will come, and the cards that the player left in the last stage. */
export function initMapEntityData(battle: BattleBaseControl): void {
  const { grid } = battle;
  for (const { column, row, modelLevel } of grid.getMapGridInfoDataList()) {
    if (!grid.isInside(column, row)) continue;
    const card = cardAtStar(modelLevel.modelID, modelLevel.level);
    show(battle, card, grid.getMapFixedPosition(column, row), column, row, true);
  }
  showEnemyModelList(battle);
  battle.arrBattleGridDataList.sort((a, b) => b.row - a.row);
  for (const entry of battle.arrBattleGridDataList) {
    const { column, row } = entry;
    if (!grid.isInside(column, row)) continue;
    show(battle, layoutCard(battle, entry), grid.getMapFixedPosition(column, row), column, row);
  }
}

/**
 * Shows every kind of mouse of the map, lined up on the right, up to the first without a card. Mice are higher than a
 * row, so every second row is shifted to the right. The more columns they need, the further left they begin.
 */
function showEnemyModelList(battle: BattleBaseControl): void {
  const { enemyStartX, gridOriginY } = battle.grid.battleMapData;
  const enemyIDs = analysesChapterConfig.getMapEnemyIDList(battle.mapId).slice(0, RAND_ROW.length);
  const last = Math.max(...RAND_OFFSETS.slice(0, enemyIDs.length));
  for (const [i, enemyID] of enemyIDs.entries()) {
    const card = cardAtStar(enemyID, 0);
    if (!card) return;
    const steps = 2 * RAND_OFFSETS[i]! + (RAND_ROW[i]! % 2) - last;
    const position = vector(enemyStartX - 140 + 70 * steps, gridOriginY + 70 * RAND_ROW[i]!);
    show(battle, card, position, -1, RAND_ROW[i]!);
  }
}

function show(
  battle: BattleBaseControl,
  card: BattleCardData | null,
  position: Vector,
  column: number,
  row: number,
  isPosing = false,
): void {
  const model = card && battle.initEntityModel(card.modelID, position, column, row, campOf(card.modelID), card);
  if (!model) return;
  if (isPosing) model.runAction(model.modelData.cardActionID);
  battle.outside.emit('ADD_ENTITY_VIEW', model, battle.rules.battleType);
}
