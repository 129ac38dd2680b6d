import { analysesCardConfig } from '../../../config/analysesCardConfig';
import {
  BATTLE_CARD_TYPE,
  BATTLE_CODE,
  BATTLE_FIRE_VALUE_STATUS,
  CARD_MAX_LEVEL,
  MAP_HASH_LAYER,
  MODEL_CAMP,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
  SYNCHRO_TYPE,
} from '../../../define';
import { DIST_COTTON_CARD_LIST } from '../../../define/battle';
import type { BattleCardData, ModelData, Vector } from '../../../protocols/records';
import type { Battle, BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';
import { vector } from '../model/records';
import type { GridCell } from '../world/Ground';
import { FOOD_LAYERS } from '../world/MapHash';
import { addBattleCardUsedFireCount, addCardScore } from './battleRecord';
import { checkCostFireCount, updateBattleOnMapCardCount } from './hand';
import { cellAt } from './placement';

// Placing cards from a hand on the map. In a team, every client runs `placeCard` for the commands of all players.

export interface PlacementResult {
  code: BATTLE_CODE;
  /** The model that was placed, or the old one that the card restores or improves. */
  entityModel: EntityModel | null;
}

/** What would happen to a card's command, tested before it is sent. */
export interface SynchroTestResult {
  isCanPutOn: boolean;
  code: BATTLE_CODE;
  type: SYNCHRO_TYPE;
}

/** Logic frames that a shovel lives: it digs at its end. */
const SHOVEL_TIME = 10;

const refused = (code: BATTLE_CODE): PlacementResult => ({ code, entityModel: null });

const isShovel = ({ layer }: ModelData) => layer === MODEL_LAYER_TYPE.LAYER_GLOBAL_SHOVEL;

export const campOf = (modelID: string): MODEL_CAMP =>
  analysesCardConfig.getModelInfoByID(modelID)?.modelType === MODEL_TYPE.ENEMY ? MODEL_CAMP.SYSTEM : MODEL_CAMP.DEFAULT;

export const checkIsFoodOnGrid = ({ hash }: Battle, column: number, row: number): boolean =>
  FOOD_LAYERS.some((layer) => hash.getMapGridModel(layer, column, row));

/** The position of a model that is placed at a point: on the platform there, or in the cell. */
export function standingPoint({ grid }: Battle, { column, row }: GridCell, x: number, y: number): Vector {
  const platform = grid.getMapMoveGridByPos(x, y);
  // A platform's y is the middle of its cell, and models stand lower.
  return platform ? vector(platform.x, platform.y - 25) : grid.getMapFixedPosition(column, row);
}

/**
 * Places a card without paying for it.
 * @param isFusion on a card of its own kind, nothing is placed: the caller gives the old card more stars instead
 */
export function placeCard(
  battle: BattleBaseControl,
  card: BattleCardData,
  x: number,
  y: number,
  isFusion = false,
): PlacementResult {
  const modelData = analysesCardConfig.getModelData(card.modelID);
  if (!modelData) return refused(BATTLE_CODE.NONE);
  const cell = cellAt(battle, x, y);
  if (isShovel(modelData)) {
    if (!checkIsFoodOnGrid(battle, cell.column, cell.row)) return refused(BATTLE_CODE.GRID_NOT_ENTITY);
  } else {
    const like = findLike(battle, modelData, cell);
    if (like && isFusion && (like.battleCardData?.star ?? 0) < CARD_MAX_LEVEL) {
      return { code: BATTLE_CODE.FUSION_CARD, entityModel: like };
    }
    if (like && restore(like)) return { code: BATTLE_CODE.NONE, entityModel: like };
    const code = battle.checkCanPutOnMapGrid(x, y, modelData, MODEL_CAMP.DEFAULT);
    if (code !== BATTLE_CODE.NONE) return refused(code);
  }

  const position = standingPoint(battle, cell, x, y);
  const model = battle.initEntityModel(card.modelID, position, cell.column, cell.row, campOf(card.modelID), card);
  if (!model) return refused(BATTLE_CODE.NONE);
  if (isShovel(modelData)) model.battleData.dieTime = SHOVEL_TIME;
  if (battle.isShared) goOnDrifting(battle, model);
  else if (card.battleCardType === BATTLE_CARD_TYPE.ON_SKY) drift(battle, model);
  if (model.mapHashValue === MAP_HASH_LAYER.FOOD_BOTTOM) comeTo(battle, cell);
  battle.setMapGridModelHash(model, cell.column, cell.row);
  battle.lists.delayAddEntityModel(model);
  addCardScore(battle.battleGameOverData, card);
  return { code: BATTLE_CODE.NONE, entityModel: model };
}

/** The model of the same kind that stands where the card would go. */
function findLike({ hash }: BattleBaseControl, { modelID, mapHashValue }: ModelData, { column, row }: GridCell) {
  const occupant = hash.getMapGridModel(mapHashValue, column, row);
  return occupant?.modelData.modelID === modelID ? occupant : null;
}

/** Makes bitten cotton candy whole again. Returns false for anything else. */
export function restore(candy: EntityModel): boolean {
  const { modelID, initialActionID } = candy.modelData;
  const isBitten = candy.actionData !== null && candy.actionData.actionID !== initialActionID;
  if (!(modelID in DIST_COTTON_CARD_LIST) || !isBitten) return false;
  candy.initHp();
  if (initialActionID >= 0) candy.runAction(initialActionID);
  return true;
}

/** If sky cards are drifting in the row of a new sky card, it joins their movement. */
function drift({ lists, grid }: BattleBaseControl, card: EntityModel): void {
  const other = lists.arrCardBottomModelList.find(({ row, autoMoveData }) => row === card.row && autoMoveData);
  if (!other) return;
  card.autoMoveData = { ...other.autoMoveData!, id: `${card.column}-${card.row}` };
  card.position.x += other.position.x - grid.getMapFixedPosition(other.column, other.row).x;
}

/** In a shared battle, only a model that drifted in an earlier life joins the sky cards: those of its column. */
function goOnDrifting({ lists }: BattleBaseControl, card: EntityModel): void {
  const other = lists.arrCardBottomModelList.find(({ column }) => column === card.column);
  if (card.autoMoveData && other) card.position.x = other.position.x;
}

/** A new plate ends the stun of the card that stands on it. */
function comeTo({ hash }: BattleBaseControl, { column, row }: GridCell): void {
  const middle = hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, column, row);
  if (middle && middle.modelType !== MODEL_TYPE.EQUIP) middle.battleData.vertigoTime = 0;
}

/** Places a card of the local player's hand, and pays for it. */
export function useMenuCard(
  battle: BattleBaseControl,
  uin: number,
  card: BattleCardData,
  x: number,
  y: number,
  isFusion = false,
): PlacementResult {
  const { fireValueStatus, currentFireCost } = checkCostFireCount(battle, uin, card);
  if (fireValueStatus !== BATTLE_FIRE_VALUE_STATUS.NONE) return refused(BATTLE_CODE.FIRE_NOT_ENOUGH);
  const player = battle.getBattlePlayerModel(battle.currentUin);
  if (!player) return refused(BATTLE_CODE.PLAYER_DATA_ERROR);
  const result = placeCard(battle, card, x, y, isFusion);
  if (!result.entityModel) return result;
  const paid = player.addFireValue(-currentFireCost, result.entityModel);
  addBattleCardUsedFireCount(battle.battleGameOverData, card, paid);
  battle.updateBattleCardMenuModelById(card.uniqueId, -1);
  updateBattleOnMapCardCount(battle);
  return result;
}

/** Tests a card before its command is sent; nothing is placed. */
export function sendSynchroUseMenuCard(
  battle: BattleBaseControl,
  uin: number,
  card: BattleCardData,
  x: number,
  y: number,
): SynchroTestResult {
  const modelData = analysesCardConfig.getModelData(card.modelID);
  const { column, row } = cellAt(battle, x, y);
  const isDigging = modelData !== undefined && isShovel(modelData);
  const type = isDigging ? SYNCHRO_TYPE.SHOVEL : SYNCHRO_TYPE.CARD;
  if (checkCostFireCount(battle, uin, card).fireValueStatus !== BATTLE_FIRE_VALUE_STATUS.NONE) {
    return { isCanPutOn: false, code: BATTLE_CODE.FIRE_NOT_ENOUGH, type: SYNCHRO_TYPE.CARD };
  }
  if (isDigging) {
    const isCanPutOn = checkIsFoodOnGrid(battle, column, row);
    return { isCanPutOn, code: isCanPutOn ? BATTLE_CODE.NONE : BATTLE_CODE.GRID_NOT_ENTITY, type };
  }
  const code = modelData ? battle.checkCanPutOnMapGrid(x, y, modelData, MODEL_CAMP.DEFAULT) : BATTLE_CODE.NONE;
  return { isCanPutOn: true, code, type };
}
