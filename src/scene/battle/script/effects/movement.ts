import {
  DIST_MODEL_ROTATION_ANGEL,
  MAP_GRID_STATUS,
  MAP_HASH_LAYER,
  MODEL_ATTRIBUTE,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
} from '../../../../define';
import { MAP_COLUMN_BEFORE_LINE } from '../../../../define/battle';
import type { ExecuteScripts, Vector } from '../../../../protocols/records';
import type { BattleBaseControl } from '../../control/BattleBaseControl';
import type { EntityModel } from '../../model/EntityModel';
import { vector } from '../../model/records';
import { BATTLE_MODEL_ORDER } from '../../world/Ground';
import { columnRange, randomFixedPosOnMapByConditions, rollBetween } from '../randomCell';
import { ahead } from '../spawn';
import { firstTargetOf, isLive, targetsOf } from '../targets';
import type { Effects } from '../types';

const NONE: Readonly<Vector> = vector();

/** Speed of homing bullets along the longer axis, in pixels per logic frame. */
const HOMING_SPEED = 13;
/** Pixels per logic frame by which homing bullets climb to a higher target. */
const HOMING_CLIMB = 10;
/** Pixels per logic frame by which homing bullets without a target return to their usual height. */
const HOMING_SINK = 5;

/** The most mice that go through a hole in one frame. */
const HOLE_MAX = 500;

/** Vertical bullets turn back this many pixels inside the upper end of the map, and outside the lower one. */
const TURN_MARGIN_Y = 36;

export const movementEffects = {
  // Onto a cell at once

  /** `canOnWater` 1 says the opposite: the model stays off the water. */
  onScriptRandomPosition(battle, model, { columnStart, columnEnd, offsetX, canOnWater, noEntity, change }) {
    const { grid } = battle;
    const isMirrored = model.isChangeFace();
    const { start, end } = columnRange(grid, columnStart, columnEnd, (change === 1) !== isMirrored);
    const onWater = canOnWater !== 1;
    const found = randomFixedPosOnMapByConditions(battle, {
      isMirrored,
      columnStart: start,
      columnEnd: end,
      rowStart: 0,
      rowEnd: grid.mapRowCount - 1,
      onWater,
      onLand: true,
      mayBeTaken: noEntity !== 1,
      isToolTested: true,
    });
    const column = found?.column ?? (isMirrored ? start : end);
    const row = found?.row ?? anyRow(battle, column, onWater);
    if (row === undefined) {
      battle.deleteEntityModel(model);
      return;
    }
    moveToCell(battle, model, column, row, ahead(model, offsetX));
    model.missTime = 1;
    model.updateDefenseCollisionCube();
  },

  /** Puts the model into a random column of its own lane, or of one of the lanes `rowStart` to `rowEnd`. */
  onScriptRandomPosition2(battle, model, { rowStart, rowEnd, columnStart, columnEnd, offsetX, change }) {
    const { grid } = battle;
    const range = columnRange(grid, columnStart, columnEnd, change === 1);
    if (range.start > range.end || rowStart > rowEnd) return;
    const column = rollBetween(battle, range.start, range.end);
    const row = rowStart >= 0 ? rollBetween(battle, rowStart, rowEnd) : grid.getMapRowByY(model.position.y);
    moveToCell(battle, model, mirrored(battle, model, column), row, ahead(model, offsetX));
  },

  /**
   * Puts the model into a random column of any lane, or at half the height of the map, which may lie between two lanes.
   */
  onScriptRandomPosition3(battle, model, { columnStart, columnEnd, offsetX, offsetY, rowType, columnType }) {
    const { grid } = battle;
    const range = columnRange(grid, columnStart, columnEnd, columnType === 1);
    const row = rowType === 0 ? rollBetween(battle, 0, grid.mapRowCount - 1) : grid.mapRowCount / 2;
    if (range.start > range.end) return;
    const column = rollBetween(battle, range.start, range.end);
    moveToCell(battle, model, mirrored(battle, model, column), row, ahead(model, offsetX), offsetY);
  },

  /** Puts the model onto a random card that no other mouse has claimed. */
  onScriptRandomToFoodPos(battle, model) {
    const { grid, targets } = battle;
    const food = targets.getRandomFood(false, true);
    if (!food || !grid.isInside(food.column, food.row)) {
      battle.deleteEntityModel(model);
      return;
    }
    targets.distRandomEnemyList.set(model.baseModelUniqueID, food.baseModelUniqueID);
    model.column = food.column;
    model.row = food.row;
    model.position = grid.getMapFixedPosition(food.column, food.row);
    setOrder(model, food.row, food.column);
  },

  // Towards a cell

  /** Moves some columns further, in one of the lanes `rowStart` to `rowEnd`. */
  onScriptMoveRandomColumn(battle, model, { rowStart, rowEnd, columnStart, columnEnd, offsetX, speedX }) {
    if (rowStart > rowEnd || columnStart > columnEnd || speedX <= 0) return;
    const { grid } = battle;
    const row = rollBetween(battle, rowStart, rowEnd);
    const further = model.column + rollBetween(battle, columnStart, columnEnd);
    const column = mirrored(battle, model, Math.min(Math.max(further, 0), grid.mapColumnCount - 1));
    const way = wayTo(battle, model, column, row, ahead(model, offsetX));
    const frames = Math.abs(Math.floor((100 * way.x) / speedX));
    if (frames === 0) return;
    leaveCell(battle, model);
    model.column = column;
    model.row = row;
    model.setMoveData(way, NONE, frames);
    enterCell(battle, model);
  },

  /** Moves to a random column and lane. The model still belongs to its old cell. */
  onScriptRadomMoveX(battle, model, params: ExecuteScripts['onScriptRadomMoveX'] & { columnType?: number }) {
    const { columnStart, columnEnd, moveTime, offset, columnType, mapGridType } = params;
    const { random, grid } = battle;
    const range = columnRange(grid, columnStart, columnEnd, columnType === 1);
    const rows = lanesBeside(battle, model.isChangeFace() ? 0 : grid.mapColumnCount - 1, mapGridType);
    const roll = random.battleRandom('onScriptRadomMoveX');
    const column = rollBetween(battle, range.start, range.end);
    const row = rows[roll % rows.length] ?? 1;
    const shift = ahead(model, offset);
    const way = wayTo(battle, model, column, row, shift, shift);
    const longer = Math.abs(way.x) > Math.abs(way.y) ? way.x : way.y;
    setOrder(model, row, column);
    model.setMoveData(way, NONE, moveTime === 0 ? 0 : Math.floor(Math.abs((100 * longer) / moveTime)));
  },

  onScriptMoveToFixedPos(battle, model, { column, columnType, row, rowType, moveTime }) {
    const { mapColumnCount, mapRowCount } = battle.grid;
    const place = mirrored(battle, model, columnType === 1 ? mapColumnCount - 1 - column : column);
    const lane = rowType === 1 ? mapRowCount - 1 - row : row;
    setOrder(model, lane);
    model.setMoveData(wayTo(battle, model, place, lane), NONE, moveTime);
  },

  // Towards others

  onScriptMovePos: (battle, model, params) => moveTo(model, firstTargetOf(battle, model, params.modelType), params),

  onScriptRandMovePos(battle, model, params) {
    const targets = targetsOf(battle, model).filter((target) => target.modelType === params.modelType);
    if (targets.length === 0) return false;
    return moveTo(model, targets[battle.random.battleRandom('onScriptRandMovePos') % targets.length]!, params);
  },

  /** Moves to a random card, which dies `dieTime` logic frames from now. */
  onScriptMoveToRandomFood(battle, model, { moveTime, dieTime }) {
    const food = battle.targets.getRandomFood(true);
    if (!food) {
      battle.deleteEntityModel(model);
      return;
    }
    if (dieTime <= 0) return;
    if (food.modelType !== MODEL_TYPE.EQUIP) food.battleData.dieTime = dieTime;
    // The card is now drawn in the same layer as the model that comes for it.
    food.order = BATTLE_MODEL_ORDER(food.row, MAP_COLUMN_BEFORE_LINE, model.modelData.layer);
    model.setMoveData(wayBetween(model, food), NONE, moveTime);
  },

  /** Homes in on the nearest target, or flies on ahead. */
  onScriptSetSpeedToTarget(battle, model, { modelType, collisionIndex, defaultPosZ }) {
    if (model.battleMoveState.moveTime > 0) return;
    const isTarget = (other: EntityModel) => other.modelType === modelType && isLive(other);
    const target = targetsOf(battle, model, collisionIndex).find(isTarget);
    if (!target) {
      model.posZ += Math.min(Math.max(defaultPosZ - model.posZ, -HOMING_SINK), HOMING_SINK);
      model.setCurrentSpeed(ahead(model, HOMING_SPEED), 0);
      return;
    }
    const { x, y } = wayBetween(model, target);
    const [distanceX, distanceY] = [Math.abs(x), Math.abs(y)];
    // `distanceY &&`: exactly at the target both distances are 0, and can't be divided by.
    if (distanceX > distanceY) model.setCurrentSpeed(HOMING_SPEED * Math.sign(x), (HOMING_SPEED * y) / distanceX);
    else model.setCurrentSpeed(distanceY && (HOMING_SPEED * x) / distanceY, HOMING_SPEED * Math.sign(y));
    const { isCollider, bottom } = target.defenseCollisionCube;
    if (isCollider && model.posZ + HOMING_CLIMB < bottom.z) model.posZ += HOMING_CLIMB;
  },

  // Moving others

  onScriptMagnetizeEnemy(battle, magnet, { magnetizeTime }) {
    for (const target of targetsOf(battle, magnet)) {
      const isHeavy = target.hasAttribute(MODEL_ATTRIBUTE.CAR | MODEL_ATTRIBUTE.BIG_MOUSE);
      if (!isLive(target) || target.battleData.hideTime > 0 || isHeavy) continue;
      target.magnetizeTime = magnetizeTime;
      target.setMoveData(wayBetween(target, magnet), NONE, magnetizeTime);
    }
  },

  /** Mice that step on the model come out at its child. */
  onScriptMoveModelAsSoon(battle, model, { offsetX }) {
    const [exit] = model.distChildEntityModels.values();
    if (!exit) return;
    const isWalking = ({ modelType, modelData }: EntityModel) =>
      modelType === MODEL_TYPE.ENEMY && modelData.layer === MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_COMMON;
    for (const mouse of targetsOf(battle, model).filter(isWalking).slice(0, HOLE_MAX)) {
      mouse.column = MAP_COLUMN_BEFORE_LINE;
      mouse.row = exit.row;
      mouse.position = { x: exit.position.x + ahead(model, offsetX), y: exit.position.y };
      setOrder(mouse, exit.row);
    }
  },

  // Jumps

  onScriptJump(_, model, { moveTargetX, jumpHeight, jumpTime, moveCantAttack, moveTargetZ }) {
    jump(model, ahead(model, moveTargetX + model.moveTargetX), jumpHeight, jumpTime, moveTargetZ, moveCantAttack === 1);
  },

  /** Small mice leap over the ladder that they come to. */
  onScriptJumpLadder(battle, ladder, params) {
    const { collisionType, moveTargetX, distance, jumpTime, moveCantAttack, moveTargetZ } = params;
    for (const mouse of targetsOf(battle, ladder, collisionType)) {
      const isSmall = mouse.modelType === MODEL_TYPE.ENEMY && mouse.hasAttribute(MODEL_ATTRIBUTE.SMALL_MOUSE);
      const isSameWay = mouse.isChangeFace() === ladder.isChangeFace();
      if (!isSmall || !isSameWay || mouse.battleMoveState.moveTime > 0) continue;
      jump(mouse, ahead(ladder, moveTargetX), distance, jumpTime, moveTargetZ, moveCantAttack === 1);
      mouse.order = Math.max(mouse.order, ladder.order + 1);
    }
  },

  /** Bullets that fly up or down turn back at the ends of the map, up to `rotationCount` times. */
  onScriptVerticalRotation(battle, bullet, { rotationCount }) {
    const { mapStartY, mapEndY } = battle.grid.battleMapData;
    const top = mapEndY - TURN_MARGIN_Y;
    const bottom = mapStartY - TURN_MARGIN_Y;
    const { position, battleState } = bullet;
    if (position.y <= top && position.y >= bottom) return;
    if (battleState.rotationCount >= rotationCount) {
      battle.deleteEntityModel(bullet);
      return;
    }
    battleState.rotationCount++;
    const turn = DIST_MODEL_ROTATION_ANGEL[bullet.currentRotation];
    if (!turn) return;
    bullet.currentRotation = turn.rotation;
    position.y = turn.direction === -1 ? bottom : top;
    bullet.updateSpeed();
  },
} satisfies Partial<Effects>;

// Cells

function setOrder(model: EntityModel, row: number, column = MAP_COLUMN_BEFORE_LINE): void {
  model.order = BATTLE_MODEL_ORDER(row, column, model.modelData.layer);
}

/** The column for a model that may be turned around, and then counts from the right. */
const mirrored = ({ grid }: BattleBaseControl, model: EntityModel, column: number) =>
  model.isChangeFace() ? grid.mapColumnCount - 1 - column : column;

function anyRow({ grid, random }: BattleBaseControl, column: number, onWater: boolean): number | undefined {
  const rows = Array.from({ length: grid.mapRowCount }, (_, row) => row).filter(
    (row) => onWater || grid.getMapGridStatus(column, row) !== MAP_GRID_STATUS.WATER,
  );
  return rows.length > 0 ? rows[random.battleRandom('onScriptRandomPosition') % rows.length] : undefined;
}

/**
 * Lanes that can be entered in a column. `type` names another ground than it means: LAND stands for all lanes, WATER
 * for those between two lanes of land, MAGMA for those between two of water.
 */
function lanesBeside({ grid }: BattleBaseControl, column: number, type: number): number[] {
  const sides: Record<number, number | undefined> = {
    [MAP_GRID_STATUS.WATER]: MAP_GRID_STATUS.LAND,
    [MAP_GRID_STATUS.MAGMA]: MAP_GRID_STATUS.WATER,
  };
  const fits = (row: number) =>
    type === MAP_GRID_STATUS.LAND ||
    (sides[type] !== undefined && [row, row - 1].every((side) => grid.getMapGridStatus(column, side) === sides[type]));
  return Array.from({ length: grid.mapRowCount - 1 }, (_, i) => grid.mapRowCount - 1 - i).filter(fits);
}

function leaveCell({ hash }: BattleBaseControl, model: EntityModel): void {
  hash.clearMapGridModelHash(model, model.column, model.row);
}

/** Enters the model into the cell that it now belongs to, and removes what stood there. */
function enterCell(battle: BattleBaseControl, model: EntityModel): void {
  const { column, row } = model;
  const hasPlace = model.mapHashValue !== MAP_HASH_LAYER.LAYER_NULL;
  setOrder(model, row, hasPlace ? column : MAP_COLUMN_BEFORE_LINE);
  if (hasPlace) battle.setMapGridModelHash(model, column, row);
}

function moveToCell(
  battle: BattleBaseControl,
  model: EntityModel,
  column: number,
  row: number,
  offsetX: number,
  offsetY = 0,
): void {
  leaveCell(battle, model);
  const { x, y } = battle.grid.getMapFixedPosition(column, row);
  model.column = column;
  model.row = row;
  model.position = { x: x + offsetX, y: y + offsetY };
  enterCell(battle, model);
}

// Ways

function wayTo(
  { grid }: BattleBaseControl,
  { position }: EntityModel,
  column: number,
  row: number,
  offsetX = 0,
  offsetY = 0,
): Vector {
  const cell = grid.getMapFixedPosition(column, row);
  return vector(cell.x + offsetX - position.x, cell.y + offsetY - position.y);
}

const wayBetween = ({ position: from }: EntityModel, { position: to }: EntityModel) =>
  vector(to.x - from.x, to.y - from.y);

/** Moves the model to where the target will be when the move ends. Returns whether the model began another action. */
function moveTo(
  model: EntityModel,
  target: EntityModel | null,
  { moveTime, leftActionID, rightActionID }: ExecuteScripts['onScriptMovePos'] | ExecuteScripts['onScriptRandMovePos'],
): boolean {
  if (!target) return false;
  const x = target.position.x + target.getMoveXByTimes(moveTime);
  const y = target.position.y + target.getMoveYByTimes(moveTime);
  const actionID = model.isChangeFace() && x > model.position.x ? leftActionID : rightActionID;
  if (actionID >= 0) model.runAction(actionID);
  if (moveTime === 0) model.position = { x, y };
  else model.setMoveData(vector(x - model.position.x, y - model.position.y), NONE, moveTime);
  setOrder(model, target.row);
  return actionID >= 0;
}

/** Moves the model in an arc of about `height` pixels, which ends `rise` pixels higher than it began. */
function jump(
  model: EntityModel,
  way: number,
  height: number,
  frames: number,
  rise: number,
  isWhenMoveCantAttack: boolean,
): void {
  if (frames <= 0) return;
  const fall = (-8 * height) / (frames * frames);
  const lift = ((-fall * frames) / 2) * frames;
  model.setMoveData(vector(way, 0, lift + rise), vector(0, 0, fall), frames, isWhenMoveCantAttack);
}
