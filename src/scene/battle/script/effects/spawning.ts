/*
 * Carries out the script effects that put new models into a battle: fires, mice and their holes,
 * rows and columns of models, and followers. Each effect gets the battle, the model whose script
 * runs and the parameters of the script. It works out points and cells from the maker's position
 * and facing, tests them where needed, and has the model built by `make`, `spawn` or
 * `initEntityModel`. New models join through `delayAddEntityModel` at the end of the frame, so an
 * effect can still set hit points, actions and family links after it has made them. A model that
 * could not be made comes back as null and is skipped.
 */
import { analysesCardConfig } from '../../../../config/analysesCardConfig';
import {
  ATTACK_TYPE,
  BATTLE_CODE,
  BATTLE_MAP_TYPE,
  CARD_RAND_ATTR,
  FIRE_POWER_TYPE,
  MAP_GRID_STATUS,
  MODEL_ATTRIBUTE,
  MODEL_ID,
  MODEL_TYPE,
} from '../../../../define';
import {
  BATTLE_MAP_GRID_ITEM_HEIGHT,
  BATTLE_MAP_GRID_ITEM_WIDTH,
  MAP_COLUMN_BEFORE_LINE,
  MAP_MAX_ROW_COUNT,
} from '../../../../define/battle';
import type { ModelData } from '../../../../protocols/records';
import type { BattleBaseControl } from '../../control/BattleBaseControl';
import type { EntityModel } from '../../model/EntityModel';
import { vector } from '../../model/records';
import { throwFire } from '../../rules/fire';
import { columnRange, randomFixedPosOnMapByConditions } from '../randomCell';
import { freeSlaveCells } from '../slaveCells';
import { adopt, ahead, lightUp, make, spawn } from '../spawn';
import { hasBit, isLive, matchesType, targetsOf } from '../targets';
import type { Effects } from '../types';

/** A ladder that leans on a tower disappears after this many logic frames. */
const TOWER_LADDER_TIME = 450;
/**
 * Taken together with the script's own offset: a ladder at a tower is shifted by this value minus
 * `offsetX`.
 */
const TOWER_LADDER_OFFSET_X = 20;

/** The heights to which the fires of a blast hop vary more than usual (pixels). */
const BLAST_SPREAD = 20;

/**
 * `satisfies` checks the names and parameters against `Effects`, yet keeps the exact type, so
 * callers can see which effects are present here.
 */
export const spawningEffects = {
  // Fires

  onScriptCreateFire(battle, model, { modelID, fireCount, firePower, firePowerType }) {
    const { attack1, attack2 } = model.battleData;
    const powers: Record<number, number | undefined> = {
      [FIRE_POWER_TYPE.SCRIPT_TYPE]: firePower,
      [FIRE_POWER_TYPE.CONFIG_DEFAULT_TYPE]: attack1,
      [FIRE_POWER_TYPE.CONFIG_SLOW_TYPE]: attack2,
    };
    // A power type that is not in the table gives fires of power 0, not an error.
    let power = powers[firePowerType] ?? 0;
    let count = fireCount;
    // With no fires to make, the card's random attributes are not asked at all. Both can apply to
    // the same call: one changes the count, the other the power.
    if (fireCount > 0) {
      if (model.updateBattleCardActiveAttr(CARD_RAND_ATTR.FIRE_DOUBLE)) count *= 2;
      if (model.updateBattleCardActiveAttr(CARD_RAND_ATTR.FIRE_DECREASE)) {
        // A percentage is taken off: power 50 with a `value1` of 20 gives 50 * 80 / 100 = 40. The
        // result is not rounded.
        power = (power * (100 - model.battleCardData!.distRandAttrs[CARD_RAND_ATTR.FIRE_DECREASE]!.value1)) / 100;
      }
    }
    for (let i = 0; i < count; i++) throwFire(battle, model, modelID, power);
  },

  /** Makes one fire for each target that the blast will kill. */
  onScriptCreateFireWithAttack(battle, model, params) {
    const { attackCount, targetType, firePower, fireID, attribute, collisionIndex = 0 } = params;
    const { attack1, attackType } = model.battleData;
    if (attackType !== ATTACK_TYPE.BOMB && attackType !== ATTACK_TYPE.SQUASH) return;
    const isVictim = (target: EntityModel) =>
      !target.isDie() &&
      // Whether this kind can be hit at all: how many hits this target has left does not matter.
      target.modelData.hitCount > 0 &&
      hasBit(target, attribute) &&
      attack1 >= target.battleData.hp &&
      matchesType(target, targetType) &&
      !target.hasAttribute(MODEL_ATTRIBUTE.MOUSE_BREAD);
    // The victims only set the number of fires. Each fire is thrown from the model itself, and no
    // victim is passed on.
    const victims = targetsOf(battle, model, collisionIndex).filter(isVictim);
    // A negative count must become 0, because `slice(0, -1)` would keep all victims but the last.
    for (const _ of victims.slice(0, Math.max(0, attackCount))) {
      throwFire(battle, model, fireID, firePower, { spread: BLAST_SPREAD });
    }
  },

  // Mice

  /** Makes a pair of holes: one at the end of the lane, one in a free cell further in. */
  onScriptCreateMouseHole(battle, model, { outModelID, inModelID, columnStart, columnEnd }) {
    const { grid } = battle;
    const isMirrored = model.isChangeFace();
    const column = isMirrored ? 0 : grid.mapColumnCount - 1;
    // The ground at the end of the maker's lane decides for both holes: if it is water, the other
    // hole must be on water too, otherwise on land.
    const onWater = grid.getMapGridStatus(column, model.row) === MAP_GRID_STATUS.WATER;
    // The range is mirrored here already. On a map of 9 columns, 2 to 4 becomes 4 to 6 for a maker
    // that is turned around.
    const range = columnRange(grid, columnStart, columnEnd, isMirrored);
    // With `mayBeTaken` off and only one kind of ground allowed, this picks from a list of cells
    // that are empty on all layers, so it returns null if none fits.
    const cell = randomFixedPosOnMapByConditions(battle, {
      isMirrored,
      columnStart: range.start,
      columnEnd: range.end,
      rowStart: 0,
      rowEnd: grid.mapRowCount - 1,
      onWater,
      onLand: !onWater,
      mayBeTaken: false,
      isToolTested: false,
    });
    if (!cell) return;
    // Uses `make` and not `spawn`, because neither hole may join the battle until both exist.
    const outHole = make(
      battle,
      model,
      outModelID,
      grid.getMapFixedPosition(cell.column, cell.row),
      cell.column,
      cell.row,
    );
    const inHole = make(battle, model, inModelID, grid.getMapFixedPosition(column, model.row), column, model.row);
    if (!outHole || !inHole) return;
    // The links form a chain: the model is the parent of the hole in its lane, and that hole is
    // the parent of the other one.
    adopt(model, inHole);
    adopt(inHole, outHole);
    for (const hole of [outHole, inHole]) {
      // Both holes get the same hit points, taken from the data of `inHole`: a value of 100 and a
      // maker with 3 stars give 300 each.
      hole.initHp(inHole.modelData.hpParaValue * model.modelStar);
      battle.lists.delayAddEntityModel(hole);
    }
  },

  /** Makes a mouse next to the model, and enters it into the cell there. */
  onScriptCreateMouse1(battle, model, { modelID, offsetX, offsetY, offsetZ, actionID, bindData }) {
    const data = analysesCardConfig.getModelData(modelID);
    if (!data) return;
    const isTowerLadder = modelID === MODEL_ID.MODEL_MOUSE_LADDER && standsBeforeTower(battle, model);
    // A ladder at a tower looks the opposite way to its maker; any other mouse looks the same way.
    const isMirrored = model.isChangeFace() !== isTowerLadder;
    // Example for a maker at x 300 that is not turned around, with `offsetX` 50: an ordinary mouse
    // goes to 350. At a tower, `way` is 20 - 50 = -30 and the direction is flipped, so the ladder
    // goes to 330.
    const way = isTowerLadder ? TOWER_LADDER_OFFSET_X - offsetX : offsetX;
    const x = model.position.x + (isMirrored ? -way : way);
    const y = model.position.y + offsetY;
    if (!canPut(battle, model, x, y, data)) return;

    const { column, row } = battle.grid.getGridByPos({ x, y });
    const card = bindData === 1 ? analysesCardConfig.getBattleCardData(modelID, model.modelStar) : null;
    const point = vector(x, y, offsetZ + model.posZ);
    // Does not go through `make`, which looks up a card in every case and takes over the maker's
    // facing. Here the card may be null and the facing may differ.
    const mouse = battle.initEntityModel(modelID, point, column, row, model.modelCamp, card);
    if (!mouse) return;
    if (actionID !== -1) mouse.runAction(actionID);
    mouse.setChangeFace(isMirrored);
    if (isTowerLadder) mouse.battleData.dieTime = TOWER_LADDER_TIME;
    // A mouse that makes another of its own kind hands on its card data and its full hit points,
    // not the ones it has left.
    if (model.modelData.modelID === modelID) {
      mouse.updateBattleCardData(model.battleCardData);
      mouse.initHp(model.battleData.fullHp);
    }
    // The cell is entered at once, while the mouse joins the lists only at the end of the frame.
    battle.setMapGridModelHash(mouse, column, row);
    battle.lists.delayAddEntityModel(mouse);
  },

  /** Makes a mouse in a cell beside the model, as its child. Does nothing unless `columnType` is 1. */
  onScriptCreateMouse2(battle, model, { modelID, offsetX, offsetY, actionID, columnType }) {
    const { grid } = battle;
    const x = model.position.x + ahead(model, offsetX);
    const y = model.position.y + offsetY;
    // For other column types the column is -1, which the test for the inside of the map below
    // turns away.
    const column = columnType === 1 ? grid.getMapColumnByX(x) : -1;
    const row = grid.getMapRowByY(y);
    const data = analysesCardConfig.getModelData(modelID);
    if (!data || !grid.isInside(column, row) || hasTool(battle, modelID, column, row)) return;
    if (!canPut(battle, model, x, y, data)) return;
    const mouse = spawn(battle, model, modelID, vector(x, y), column, row, model.modelStar);
    if (!mouse) return;
    mouse.runAction(actionID);
    adopt(model, mouse);
  },

  /** Makes a mouse in the cell of each target, and stops at the first cell where none can be placed. */
  onScriptCreateSpecialMouse(battle, model, { modelID, actionID }) {
    const data = analysesCardConfig.getModelData(modelID);
    if (!data) return;
    const { grid } = battle;
    for (const target of targetsOf(battle, model)) {
      const { column, row } = target;
      // A target that is dead, hidden or off the map is only skipped. A cell that already has this
      // tool or cannot take the mouse ends the whole effect, so later targets get nothing.
      if (!isLive(target) || target.battleData.hideTime > 0 || !grid.isInside(column, row)) continue;
      const { x, y } = grid.getGridPos(column, row);
      if (hasTool(battle, modelID, column, row) || !canPut(battle, model, x, y, data)) return;
      const mouse = spawn(battle, model, modelID, vector(x, y), column, row, model.modelStar);
      mouse?.runAction(actionID);
      // Sets only the parent's side of what `adopt` does: the maker does not get the mouse as a
      // child here.
      mouse?.addParentEntityModel(model);
    }
  },

  /** Makes the missing parts of a big mouse, in the cells around it. */
  onScriptCreateSlavePart4(battle, master, { modelID }) {
    const { grid } = battle;
    const own = grid.getGridByPos(master.position);
    if (master.modelType !== MODEL_TYPE.ENEMY || !grid.isInside(own.column, own.row)) return;
    const centre = grid.getGridPos(own.column, own.row);
    for (const { slot, column, row } of freeSlaveCells(grid, master)) {
      const status = grid.getMapGridStatus(column, row);
      // The slot stays free, so a later run of the effect tries this cell again.
      if (status === MAP_GRID_STATUS.OUT || status === MAP_GRID_STATUS.WATER) continue;
      const { x, y } = grid.getGridPos(column, row);
      // Parts keep the master's distance from the centre of its cell: if it stands 5 pixels to the
      // right of it, so do they.
      const point = vector(x + (master.position.x - centre.x), y + (master.position.y - centre.y));
      const part = spawn(battle, master, modelID, point, column, row, master.modelStar);
      if (!part) continue;
      master.addSlavePart(slot, part.baseModelUniqueID);
      // `onScriptCheckMasterPartCustomStatus` holds only for models where this id is not 0.
      part.masterModelUniqueID = master.baseModelUniqueID;
      const quarter = Math.floor(master.battleData.fullHp / 4);
      const { fullHp } = part.battleData;
      // Raises weak parts to a quarter of the master's full hit points and never lowers any. With
      // a master of 1000, a part of 100 gets 150 more, and a part of 300 stays as it is.
      if (quarter > fullHp) part.addFullHp(quarter - fullHp);
    }
  },

  // Rows and columns

  /** Makes models along the row (`createType` 1), the column (2) or both (3). */
  onScriptCreateWholeRow(battle, model, { modelID, createType, wholeRow, offsetRow }) {
    const { grid } = battle;
    const row = model.row + offsetRow;
    const column = grid.getMapColumnByX(model.position.x);
    if (grid.getMapGridStatus(column, row) === MAP_GRID_STATUS.OUT) return;
    const around = (centre: number, count: number) => {
      // The range starts `wholeRow` cells before the centre, cut off at 0, and its upper end is
      // exclusive. Centre 4 and `wholeRow` 2 on 9 columns give 2, 3, 4 and 5.
      const first = Math.max(0, centre - wholeRow);
      const length = Math.max(0, Math.min(count, centre + wholeRow) - first);
      return Array.from({ length }, (_, i) => first + i);
    };

    if (createType === 1 || createType === 3) {
      const columns = around(column, grid.mapColumnCount);
      // The models are made in the direction in which the maker looks.
      if (model.isChangeFace()) columns.reverse();
      for (const other of columns) spawn(battle, model, modelID, grid.getMapFixedPosition(other, row), other, row);
    }
    if (createType === 2 || createType === 3) {
      for (const other of around(row, grid.mapRowCount)) {
        // The row above has already filled the cell where both lines cross.
        if (createType === 3 && other === row) continue;
        // These models are never turned around, even if their maker is.
        spawn(battle, model, modelID, grid.getMapFixedPosition(column, other), column, other)?.setChangeFace(false);
      }
    }
  },

  /** Makes models in the cells between this card and the next one of its kind further up in the same column. */
  onScriptCreateSameTypeByColumn(battle, model, { modelID, offsetX, offsetY }) {
    const { grid, hash } = battle;
    const { column, row, mapHashValue } = model;
    const isTwin = (other: number) =>
      hash.getMapGridModel(mapHashValue, column, other)?.modelData.modelID === model.modelData.modelID;
    let end = row + 1;
    while (end < grid.mapRowCount && !isTwin(end)) end++;
    // Without a second card of this kind nothing is made. With cards in rows 1 and 4, rows 2 and 3
    // are filled; with neighbours the loop below does not run.
    if (end >= grid.mapRowCount) return;
    for (let other = row + 1; other < end; other++) {
      const { x, y } = grid.getMapFixedPosition(column, other);
      const point = vector(x + ahead(model, offsetX), y + offsetY, model.posZ);
      // The point lies in the card's column, but the model is given MAP_COLUMN_BEFORE_LINE as its
      // column. Only its row matches the cell.
      const link = spawn(battle, model, modelID, point, MAP_COLUMN_BEFORE_LINE, other);
      if (!link) continue;
      link.onAttackAddValue(model.battleData.attack1);
      lightUp(battle, link, model);
    }
  },

  /** Makes models in random rows of one column. A row can be chosen twice. */
  onScriptCreateWithColumn(battle, model, { column, columnType, createID, count }) {
    const { grid, random } = battle;
    // Being turned around swaps the side: type 1 counts from the right for a normal maker and from
    // the left for a turned one. Column 1 of 9 then means 7 or 1.
    const isFromRight = (columnType === 1) !== model.isChangeFace();
    const place = isFromRight ? grid.mapColumnCount - 1 - column : column;
    const rows = Array.from({ length: MAP_MAX_ROW_COUNT }, (_, row) => row);
    let rest = count;
    for (let i = 0; i < grid.mapRowCount && rest > 0; i++) {
      const chosen = random.battleRandom('onScriptCreateWithColumn') % grid.mapRowCount;
      const row = rows[chosen]!;
      // Only models that were really made count. A failure still uses up one of the tries, of
      // which there are as many as rows.
      if (spawn(battle, model, createID, grid.getMapFixedPosition(place, row), place, row, model.modelStar)) rest--;
      // The row just used is overwritten by the one at `i`. If the first roll is 3, slot 3 then
      // holds 0: row 3 cannot come again, but row 0 is now there twice.
      rows[chosen] = rows[i]!;
    }
  },

  /** Makes models on random cards and avatars. Does nothing unless the maker is turned around. */
  onScriptCreateWithFoodPos(battle, model, { count, createID, putOn, offsetX, offsetZ }) {
    const data = analysesCardConfig.getModelData(createID);
    if (!data || !model.isChangeFace()) return;
    const { lists, random } = battle;
    const foods = [...lists.arrCardMiddleModelList, ...lists.arrCardTopModelList, ...lists.arrPlayerModelList];
    // `filter` returns a new array, so overwriting entries below does not touch the lists of the
    // battle.
    const candidates = foods.filter((food) => !food.isDie());
    let rest = count;
    for (let i = 0; i < candidates.length && rest > 0; i++) {
      const chosen = random.battleRandom('onScriptCreateWithFoodPos') % candidates.length;
      const { position, posZ, column, row } = candidates[chosen]!;
      // A positive `putOn` skips the test of the cell. A refused place costs one try.
      if (putOn <= 0 && !canPut(battle, model, position.x, position.y, data)) continue;
      // The offset is simply subtracted, since the maker is known to be turned around and forwards
      // means towards smaller x.
      const point = vector(position.x - offsetX, position.y, posZ + offsetZ);
      if (spawn(battle, model, createID, point, column, row, model.modelStar)) rest--;
      candidates[chosen] = candidates[i]!;
    }
  },

  // Followers

  onScriptCreateSkill(battle, model, { modelID, offsetColumn, offsetRow }) {
    const way = ahead(model, offsetColumn);
    const column = model.column + way;
    // The column is checked before anything is made: 2 columns ahead of a turned maker in column 1
    // would be -1, so nothing happens.
    if (column < 0 || column >= battle.grid.mapColumnCount) return;
    const x = model.position.x + way * BATTLE_MAP_GRID_ITEM_WIDTH;
    const y = model.position.y + offsetRow * BATTLE_MAP_GRID_ITEM_HEIGHT;
    spawn(battle, model, modelID, vector(x, y, model.posZ), column, model.row + offsetRow);
  },

  onScriptAddChildModel(battle, model, { modelID, offsetX, offsetZ }) {
    const { position, posZ, column, row } = model;
    // `offsetX` is added as it is, whichever way the model looks, unlike the offsets that go
    // through `ahead`.
    const point = vector(position.x + offsetX, position.y, posZ + offsetZ);
    const child = spawn(battle, model, modelID, point, column, row);
    if (child) adopt(model, child);
  },
} satisfies Partial<Effects>;

function canPut(battle: BattleBaseControl, maker: EntityModel, x: number, y: number, data: ModelData): boolean {
  // The check answers with a code, and only NONE allows the placing. It is made for the maker's
  // camp, which is also the camp of the new model.
  return battle.checkCanPutOnMapGrid(x, y, data, maker.modelCamp, false) === BATTLE_CODE.NONE;
}

/** Whether the model stands before a tower of a match: mice lean their ladders on towers too. */
function standsBeforeTower(battle: BattleBaseControl, model: EntityModel): boolean {
  if (battle.battleMapType !== BATTLE_MAP_TYPE.PVP) return false;
  // Only the first touched model counts. The call also refreshes the list of touched models for
  // cube 0.
  return targetsOf(battle, model)[0]?.hasAttribute(MODEL_ATTRIBUTE.PVP_TOWER) ?? false;
}

function hasTool({ lists }: BattleBaseControl, modelID: string, column: number, row: number): boolean {
  const isSame = (tool: EntityModel) =>
    tool.modelData.modelID === modelID && tool.column === column && tool.row === row;
  // Searches the list of tools by kind and cell, so a tool of another kind in the same cell does
  // not count here.
  if (!lists.arrEnemyToolModelList.some(isSame)) return false;
  console.info(`已经存在的老鼠${modelID}`);
  return true;
}
