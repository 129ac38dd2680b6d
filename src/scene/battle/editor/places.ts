/** Where the editor shows the entries of a wave, and the bosses of a group. */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { SingleEnemy } from '../../../config/records/chapter';
import { ENEMY_GROUP_TYPE, ENEMY_OUT_TYPE, MODEL_ATTRIBUTE } from '../../../define';
import { BATTLE_MAP_GRID_ITEM_HEIGHT, MAP_COLUMN_BEFORE_LINE } from '../../../define/battle';
import type { Vector } from '../../../protocols/records';
import type { WaveBattle } from '../control/BattleLogicControl';
import { vector } from '../model/records';
import type { GridCell, Ground } from '../world/Ground';

export interface Place extends GridCell {
  position: Vector;
}

type Placed = [SingleEnemy, Place];
type Spot = Omit<Place, 'column'>;

const DICE = 'initEditorEnemyModel';
const MAX_JITTER = 15;

/** The place of a mouse for which there is no hole, or no lane of the right kind. */
const nowhere = (): Spot => ({ position: vector(), row: 0 });
const laneY = ({ battleMapData }: Ground, row: number) => battleMapData.gridOriginY + BATTLE_MAP_GRID_ITEM_HEIGHT * row;

/**
 * The places of the mice of a wave: in their lanes, one pixel further to the right for each logic frame that a mouse
 * comes later.
 */
export function wavePlaces(battle: WaveBattle, entries: readonly SingleEnemy[]): Placed[] {
  const placed: Placed[] = [];
  let delay = 0;
  battle.random.rewind();
  for (const entry of entries) {
    delay += entry.delay;
    for (let copy = 0; copy < entry.count; copy++) {
      const spot = entry.out === ENEMY_OUT_TYPE.SPECIAL ? inHole(battle) : inLane(battle, entry.enemyID, delay);
      placed.push([entry, { ...spot, column: battle.grid.columnAt(spot.position.x) }]);
    }
  }
  return placed;
}

/** A place in a random hole. Before a battle, holes are only known from the map's cells. */
function inHole({ grid, random }: WaveBattle): Spot {
  const holes = grid.getMapGridInfoDataList().filter(({ modelLevel }) => isHole(modelLevel.modelID));
  if (holes.length === 0) return nowhere();
  const { column, row } = holes[Math.floor(((random.battleRandom(DICE) % 100) / 100) * holes.length)]!;
  return { position: grid.getMapFixedPosition(column, row), row: 0 };
}

const isHole = (modelID: string) => (analysesCardConfig.getModelData(modelID)?.attribute ?? 0) & MODEL_ATTRIBUTE.HOLE;

function inLane(battle: WaveBattle, enemyID: string, delay: number): Spot {
  const { grid, random } = battle;
  const modelData = analysesCardConfig.getModelData(enemyID);
  const row = modelData ? battle.randomRowData(modelData) : -1;
  if (row < 0) return nowhere();
  const jitter = (random.battleRandom(DICE) + grid.mapRowCount) & MAX_JITTER;
  return { position: vector(grid.battleMapData.mapStartX + delay - jitter, laneY(grid, row)), row };
}

/** The places of the bosses of a group: to the right of the map, spread over the rows. */
export function bossPlaces(grid: Ground, entries: readonly SingleEnemy[]): Placed[] {
  const placed: Placed[] = [];
  let counter = 1;
  for (const [index, entry] of entries.entries()) {
    if (entry.type !== ENEMY_GROUP_TYPE.BOSS) continue;
    for (let copy = 0; copy < entry.count; copy++) {
      counter += index + copy;
      const row = counter % grid.mapRowCount;
      const position = vector(grid.battleMapData.enemyStartX, laneY(grid, row));
      placed.push([entry, { position, row, column: MAP_COLUMN_BEFORE_LINE }]);
    }
  }
  return placed;
}
