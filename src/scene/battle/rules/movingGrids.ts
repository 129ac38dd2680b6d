import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { MAP_TYPE, MODEL_CAMP } from '../../../define';
import { BATTLE_MAP_GRID_ITEM_WIDTH, MAP_COLUMN_BEFORE_LINE } from '../../../define/battle';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';
import { vector } from '../model/records';
import { BATTLE_MODEL_ORDER, type MoveGridData } from '../world/Ground';

// What the map itself does: platforms go back and forth, sky cards drift, ice falls.

/** Runs one logic frame of all platforms, of what stands on them, and of the sky cards. */
export function checkMoveGridList(battle: BattleBaseControl): void {
  for (const platform of battle.grid.arrMoveGridDataList) {
    platform.moveIntervalTime++;
    const isMoving = platform.moveIntervalTime >= platform.intervalTime && platform.speedValue > 0;
    if (isMoving) travel(battle, platform);
    if (isMoving) battle.battleGameGridMoveOver = false;
    else if (platform.id === `${platform.row}-${platform.column}`) battle.battleGameGridMoveOver = true;
  }
  driftSkyCards(battle);
}

function travel(battle: BattleBaseControl, platform: MoveGridData): void {
  const { speedValue, direction, distanceX, distanceY } = platform;
  const dx = distanceX > 0 ? speedValue * direction : 0;
  const dy = distanceY > 0 ? speedValue * direction : 0;
  platform.x += dx;
  platform.y += dy;
  platform.moveTime--;
  Object.assign(platform, battle.grid.getGridByPosition(platform.x, platform.y));

  const { arrPlayerModelList, arrCardMiddleModelList, arrCardBottomModelList, arrCardTopModelList } = battle.lists;
  const carried = [arrPlayerModelList, arrCardMiddleModelList, arrCardBottomModelList, arrCardTopModelList];
  for (const list of [...carried, battle.lists.arrSpecialModelList]) carry(battle, list, platform, dx, dy);

  if (platform.moveTime >= 0) return;
  platform.moveTime = (distanceY > 0 ? distanceY : distanceX) / speedValue;
  platform.direction = direction === 1 ? -1 : 1;
  platform.moveIntervalTime = 0;
}

/** Who fights alone does not get back a card that was removed between two frames. */
const isOut = ({ isShared }: BattleBaseControl, { battleState }: EntityModel) => !isShared && battleState.isDeleteDie;

function carry(battle: BattleBaseControl, list: EntityModel[], platform: MoveGridData, dx: number, dy: number): void {
  for (const model of list) {
    if (model.moveGridId !== platform.id || isOut(battle, model)) continue;
    const { position } = model;
    position.x += dx;
    position.y += dy;
    for (const part of model.arrBindEntityModelList) part.position = position;
    model.updateDefenseCollisionCube();
    moveToCell(battle, model, platform.column, platform.row);
  }
  for (const model of list) {
    if (isOut(battle, model)) continue;
    model.order = BATTLE_MODEL_ORDER(model.row, model.column, model.modelData.layer);
    battle.hash.place(model, model.column, model.row);
  }
}

function moveToCell({ hash }: BattleBaseControl, model: EntityModel, column: number, row: number): void {
  if (model.column === column && model.row === row) return;
  hash.clearMapGridModelHash(model, model.column, model.row);
  model.column = column;
  model.row = row;
}

/** At the end of its way, a sky card starts again at the beginning. After some rounds, random rows lose a card. */
function driftSkyCards(battle: BattleBaseControl): void {
  const { skyMapGridMissData: miss, grid, hash, random } = battle;
  if (!miss) return;
  const cards = battle.lists.arrCardBottomModelList.filter(
    (card) => card.autoMoveData?.speedValue && !isOut(battle, card),
  );
  let hasWrapped = false;
  for (const card of cards) if (driftSkyCard(battle, card)) hasWrapped = true;
  if (hasWrapped) miss.currentColumnCount++;

  const missingRows: number[] = [];
  if (miss.currentColumnCount >= miss.intervalColumnCount) {
    miss.currentColumnCount = 0;
    for (let i = 0; i < miss.missRowCount && grid.arrSkyRowList.length > 0; i++) {
      missingRows.push(grid.arrSkyRowList[random.battleRandom('driftSkyCards') % grid.arrSkyRowList.length]!);
    }
  }
  for (const card of cards) {
    if (missingRows.includes(card.row) && card.column === miss.endColumn) card.battleData.hp = 0;
    card.order = 0;
    hash.place(card, card.column, card.row);
  }
}

/**
 * Moves a sky card. Returns whether it started again at the beginning of its way. This only works for ways to the left:
 * on a way to the right, every step would count as the end.
 */
function driftSkyCard(battle: BattleBaseControl, card: EntityModel): boolean {
  const { speedValue, direction, startColumn, endColumn, endX } = card.autoMoveData!;
  const { position } = card;
  position.x += speedValue * direction;
  card.updateDefenseCollisionCube();
  const { column, row } = battle.grid.getGridByPosition(position.x, position.y);
  moveToCell(battle, card, column, row);
  if (position.x >= endX) return false;
  card.column = startColumn;
  position.x -= (Math.abs(endColumn - startColumn) + 1) * BATTLE_MAP_GRID_ITEM_WIDTH * direction;
  return true;
}

/** On snow maps a block of ice falls whenever the interval is over. */
export function checkSpecialMapData(battle: BattleBaseControl): void {
  const special = battle.specialMapData;
  if (!special || ++special.currentIntervalTime < special.intervalTime || special.mapType !== MAP_TYPE.SNOW) return;
  special.currentIntervalTime = 0;
  createIceModel(battle, special.modelID, special.moveTime);
}

/** Pixels that the ice starts above and to the right of its cell. */
const ICE_FALL = 240;
/** Ice only falls on maps with at least this many rows. */
const ICE_ROWS_MIN = 4;

function createIceModel(battle: BattleBaseControl, modelID: string, frames: number): void {
  const { mapRowCount } = battle.grid;
  if (mapRowCount < ICE_ROWS_MIN) return;
  const roll = battle.random.battleRandom('createIceModel');
  const cell = { column: (roll % 4) + 3, row: (roll % (mapRowCount - 3)) + 2 };
  const { x, y } = battle.grid.getGridPos(cell.column, cell.row);
  const start = vector(x + ICE_FALL, y + ICE_FALL);
  const card = analysesCardConfig.getBattleCardData(modelID, 0);
  const ice = battle.initEntityModel(modelID, start, MAP_COLUMN_BEFORE_LINE, 0, MODEL_CAMP.SYSTEM, card);
  if (!ice) return;
  ice.targetGridData = cell;
  battle.lists.delayAddEntityModel(ice);
  ice.setMoveData(vector(-ICE_FALL, -ICE_FALL), vector(-2, -2), frames);
}
