import {
  BATTLE_CODE,
  CUSTOM_STATUS,
  MAP_GRID_STATUS,
  MAP_HASH_LAYER,
  MODEL_ATTRIBUTE,
  MODEL_TYPE,
} from '../../../define';
import type { ModelData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';
import type { GridCell } from '../world/Ground';
import { isOfFamily } from './mapCards';

const { FOOD_BOTTOM, FOOD_MIDDLE, FOOD_TOP, MOUSE_TOOL } = MAP_HASH_LAYER;
const { WATER, AIR, MAGMA, PUT_ON_DISH, NOT_BOTTOM, PLUG, HOLE, EAT_MOUSE_BREAD, MOUSE_BREAD } = MODEL_ATTRIBUTE;

/** A model that somebody wants to place in a cell. */
export interface Wish extends GridCell {
  battle: BattleBaseControl;
  modelData: ModelData;
  camp: number;
  /** Whether a card that upgrades another one can only be placed on that other one. */
  isTargetNeeded: boolean;
  /** MAP_GRID_STATUS of the cell; a platform is land, wherever it travels. */
  status: number;
  isOnPlatform: boolean;
}

/** Returns NONE to allow the wish, another code to refuse it, and undefined to leave it to the next rule. */
export type PlacementRule = (wish: Wish) => BATTLE_CODE | undefined;

/** The cell of a point, or of the platform under the point. */
export function cellAt({ grid }: BattleBaseControl, x: number, y: number): GridCell & { isOnPlatform: boolean } {
  const platform = grid.getMapMoveGridByPos(x, y);
  const { column, row } = platform ?? grid.getGridByPosition(x, y);
  return { column, row, isOnPlatform: platform !== null };
}

export function checkCanPutOnMapGrid(
  battle: BattleBaseControl,
  x: number,
  y: number,
  modelData: ModelData,
  camp: number,
  isTargetNeeded: boolean,
): BATTLE_CODE {
  const cell = cellAt(battle, x, y);
  const status = cell.isOnPlatform ? MAP_GRID_STATUS.LAND : battle.grid.getMapGridStatus(cell.column, cell.row);
  const wish: Wish = { battle, modelData, camp, isTargetNeeded, status, ...cell };
  for (const rule of battle.rules.placement) {
    const code = rule(wish);
    if (code !== undefined) return code;
  }
  return BATTLE_CODE.NONE;
}

const occupant = ({ battle, column, row }: Wish, layer: number) => battle.hash.getMapGridModel(layer, column, row);
const has = ({ modelData }: Wish, attributes: number) => (modelData.attribute & attributes) !== 0;
export const isAvatar = (model: EntityModel | null) => model?.modelType === MODEL_TYPE.EQUIP;
const needs = ({ needModelID }: ModelData) => needModelID.includes('0x');

// The rules of single players and teams

/** Refuses cells above and below the map, but not those beside it, where nothing stands that could be in the way. */
const isAboveOrBelow: PlacementRule = ({ status, column }) =>
  status === MAP_GRID_STATUS.OUT && column !== -1 ? BATTLE_CODE.GRID_OUT : undefined;

const isBlocked: PlacementRule = ({ battle: { grid }, column, row, isOnPlatform }) =>
  !isOnPlatform && grid.getMapGridObstacleAi(column, row) > 0 && !grid.getMapMoveGrid(column, row)
    ? BATTLE_CODE.OBSTACLE
    : undefined;

/**
 * On a hole only a plug can be placed, and on mouse bread only a card that eats it.
 * @param isGroundFree models of the ground are in nobody's way
 */
const hasTool =
  (isGroundFree: boolean): PlacementRule =>
  (wish) => {
    const tool = occupant(wish, MOUSE_TOOL);
    if (!tool || (isGroundFree && tool.modelType === MODEL_TYPE.GRID)) return undefined;
    const isPlugged = has(wish, PLUG) && tool.hasAttribute(HOLE);
    const isEaten = has(wish, EAT_MOUSE_BREAD) && tool.hasAttribute(MOUSE_BREAD);
    return isPlugged || isEaten ? BATTLE_CODE.NONE : BATTLE_CODE.GRID_NOT_ENTITY;
  };

/** A model that is neither a card nor an avatar can be placed anywhere except on an avatar. */
const isThing: PlacementRule = (wish) => {
  const { modelType } = wish.modelData;
  if (modelType === MODEL_TYPE.CARD || modelType === MODEL_TYPE.EQUIP) return undefined;
  return isAvatar(occupant(wish, FOOD_MIDDLE)) ? BATTLE_CODE.GRID_ONLY_EQUIP : BATTLE_CODE.NONE;
};

const hasFixedMouse: PlacementRule = ({ battle, column, row }) =>
  battle.grid.getGridFixedMouseCount(column, row) > 0 ? BATTLE_CODE.GRID_NOT_ENTITY : undefined;

const lacksTool: PlacementRule = (wish) =>
  has(wish, PLUG | EAT_MOUSE_BREAD) ? BATTLE_CODE.GRID_NOT_ENTITY : undefined;

const isCoffee: PlacementRule = (wish) => {
  if (!has(wish, MODEL_ATTRIBUTE.COFFEE)) return undefined;
  const isAsleep = (layer: number) => occupant(wish, layer)?.battleState.customStatus === CUSTOM_STATUS.SLEEP;
  return [FOOD_MIDDLE, FOOD_TOP, FOOD_BOTTOM].some(isAsleep) ? BATTLE_CODE.NONE : BATTLE_CODE.GRID_ONLY_SLEEP_ENTITY;
};

const clearsCooldowns: PlacementRule = (wish) => (has(wish, MODEL_ATTRIBUTE.CLEAR_CD) ? BATTLE_CODE.NONE : undefined);

/** Refuses a taken place, except to a card that upgrades the one standing there. */
const isTaken =
  (refusal: BATTLE_CODE): PlacementRule =>
  (wish) => {
    const { modelData, camp } = wish;
    const other = occupant(wish, modelData.mapHashValue);
    if (!other) return undefined;
    if (!needs(modelData)) return refusal;
    const isGrowing =
      other.modelCamp === camp && isOfFamily(other.modelData.modelID, other.battleCardData, modelData.needModelID);
    return isGrowing ? BATTLE_CODE.NONE : BATTLE_CODE.GRID_HAVE_OTHER_ENTITY;
  };

const lacksTarget: PlacementRule = ({ isTargetNeeded, modelData }) =>
  isTargetNeeded && needs(modelData) ? BATTLE_CODE.GRID_HAVE_OTHER_ENTITY : undefined;

/** The attribute that a model needs, by ground. */
type Terrains = Record<number, MODEL_ATTRIBUTE | undefined>;
const WAVE_TERRAINS: Terrains = {
  [MAP_GRID_STATUS.WATER]: WATER,
  [MAP_GRID_STATUS.AIR]: AIR,
  [MAP_GRID_STATUS.MAGMA]: MAGMA,
};
const MATCH_TERRAINS: Terrains = { ...WAVE_TERRAINS, [MAP_GRID_STATUS.MAGMA]: AIR };

const isOnLand =
  (terrains: Terrains): PlacementRule =>
  (wish) => {
    if (terrains[wish.status]) return undefined;
    const needsOther = Object.values(terrains).reduce<number>((bits, bit) => bits | bit!, PUT_ON_DISH);
    return has(wish, needsOther) ? BATTLE_CODE.GRID_HAVE_OTHER_ENTITY : BATTLE_CODE.NONE;
  };

/** On a plate, a card can stand as on land. A second plate is refused. */
const isOnPlate: PlacementRule = (wish) => {
  if (!occupant(wish, FOOD_BOTTOM)) return undefined;
  return has(wish, WATER | AIR | NOT_BOTTOM) ? BATTLE_CODE.GRID_HAVE_OTHER_ENTITY : BATTLE_CODE.NONE;
};

const suitsTerrain =
  (terrains: Terrains, plateless: readonly number[]): PlacementRule =>
  (wish) => {
    if (!has(wish, terrains[wish.status] ?? 0)) return undefined;
    if (plateless.includes(wish.status) || wish.modelData.mapHashValue !== FOOD_BOTTOM) return BATTLE_CODE.NONE;
    const middle = occupant(wish, FOOD_MIDDLE);
    const isUnderOthers = occupant(wish, FOOD_TOP) || (middle && !isAvatar(middle));
    return isUnderOthers ? BATTLE_CODE.GRID_NOT_ENTITY : BATTLE_CODE.NONE;
  };

/** On a model of the ground, such as hot oil, a card can stand that the ground itself does not suit. */
const isOnGroundModel: PlacementRule = (wish) =>
  occupant(wish, MOUSE_TOOL) ? BATTLE_CODE.NONE : BATTLE_CODE.GRID_PUT_ON_ERROR;

export const WAVE_PLACEMENT: readonly PlacementRule[] = [
  isAboveOrBelow,
  isBlocked,
  hasTool(true),
  isThing,
  hasFixedMouse,
  lacksTool,
  isCoffee,
  clearsCooldowns,
  isTaken(BATTLE_CODE.GRID_NOT_ENTITY),
  lacksTarget,
  isOnLand(WAVE_TERRAINS),
  isOnPlate,
  suitsTerrain(WAVE_TERRAINS, [MAP_GRID_STATUS.AIR, MAP_GRID_STATUS.MAGMA]),
  isOnGroundModel,
];

// The rules of matches

const isOutside: PlacementRule = ({ status }) => (status === MAP_GRID_STATUS.OUT ? BATTLE_CODE.GRID_OUT : undefined);

export const MATCH_PLACEMENT: readonly PlacementRule[] = [
  isOutside,
  isBlocked,
  hasTool(false),
  isThing,
  hasFixedMouse,
  lacksTool,
  isCoffee,
  clearsCooldowns,
  isTaken(BATTLE_CODE.GRID_HAVE_OTHER_ENTITY),
  lacksTarget,
  isOnLand(MATCH_TERRAINS),
  isOnPlate,
  suitsTerrain(MATCH_TERRAINS, []),
  isOnGroundModel,
];
