import { analysesCardConfig } from '../../../config/analysesCardConfig';
import {
  BATTLE_CODE,
  BATTLE_FIRE_VALUE_STATUS,
  MATCH_CAMP_GROUP,
  MATCH_DATA,
  MODEL_CAMP,
  MODEL_ID,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
  SYNCHRO_TYPE,
} from '../../../define';
import { MAP_COLUMN_BEFORE_LINE } from '../../../define/battle';
import type { BattleCardData, ModelData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import { BattleCardMenuModel } from '../model/BattleCardMenuModel';
import type { PlacementResult, SynchroTestResult } from './cards';
import { checkCostFireCount, fireToSpend } from './hand';

// Matches between players. Every client has the same field, but calls its own player's camp MATCH_OUR_CAMP.

const TOOL_LAYERS: number[] = [
  MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_BOTTOM,
  MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT,
];
const COOLING_TIME = 15;
/** Three cards to play and the next one. */
const HAND_SIZE = 4;

export const groupOf = (battle: BattleBaseControl, uin: number): number =>
  battle.distBattlePlayerDatas.get(uin)?.campGroup ?? MATCH_CAMP_GROUP.NONE;

/** Food stays on its owner's side of the map. */
function isOnOwnSide(battle: BattleBaseControl, uin: number, column: number): boolean {
  const isMirrored = groupOf(battle, uin) === MATCH_CAMP_GROUP.ENEMY_CAMP;
  const ownColumn = isMirrored ? battle.grid.mapColumnCount - 1 - column : column;
  return ownColumn >= MATCH_DATA.columnStart && ownColumn <= MATCH_DATA.columnEnd;
}

function checkPlace(
  battle: BattleBaseControl,
  uin: number,
  modelData: ModelData,
  x: number,
  y: number,
  camp: number,
): BATTLE_CODE {
  const isFood = modelData.modelType === MODEL_TYPE.CARD;
  if (isFood && !isOnOwnSide(battle, uin, battle.grid.columnAt(x))) return BATTLE_CODE.MAP_COLUMN_ERROR;
  return battle.checkCanPutOnMapGrid(x, y, modelData, camp);
}

/**
 * Places the card of a command. Mice enter at their player's edge of the map; all models look towards the other side.
 */
export function placeMatchCard(
  battle: BattleBaseControl,
  senderUin: number,
  card: BattleCardData,
  x: number,
  y: number,
): PlacementResult {
  const modelData = analysesCardConfig.getModelData(card.modelID);
  if (!modelData) return { code: BATTLE_CODE.NONE, entityModel: null };
  const group = groupOf(battle, senderUin);
  const camp = group === groupOf(battle, battle.currentUin) ? MODEL_CAMP.MATCH_OUR_CAMP : MODEL_CAMP.MATCH_ENEMY_CAMP;
  const code = checkPlace(battle, senderUin, modelData, x, y, camp);
  if (code !== BATTLE_CODE.NONE) return { code, entityModel: null };

  const { grid } = battle;
  const { column, row } = grid.getGridByPosition(x, y);
  const position = grid.getMapFixedPosition(column, row);
  const isFromRight = group === MATCH_CAMP_GROUP.ENEMY_CAMP;
  const isMouse = modelData.modelType === MODEL_TYPE.ENEMY;
  const isWalker = isMouse && !TOOL_LAYERS.includes(modelData.layer);
  if (isWalker) position.x = isFromRight ? grid.battleMapData.mapEndX : grid.battleMapData.mapStartX;
  const modelColumn = isWalker ? MAP_COLUMN_BEFORE_LINE : column;
  const model = battle.initEntityModel(card.modelID, position, modelColumn, row, camp, card);
  if (!model) return { code, entityModel: null };

  // Mice are drawn looking left, food looking right.
  model.setChangeFace(isMouse !== isFromRight);
  model.battleState.isChangeScreen = isSeenFromRight(battle);
  model.battleState.isPvpMode = true;
  model.battleData.dieTime = card.removeTime || -1;
  battle.setMapGridModelHash(model, modelColumn, row);
  battle.lists.delayAddEntityModel(model);
  return { code, entityModel: model };
}

/** Whether the local player plays from the right: his screen then shows everything mirrored. */
export const isSeenFromRight = (battle: BattleBaseControl): boolean =>
  groupOf(battle, battle.currentUin) === MATCH_CAMP_GROUP.ENEMY_CAMP;

/** Tests a card before its command is sent. */
export function sendMatchCard(
  battle: BattleBaseControl,
  uin: number,
  card: BattleCardData,
  x: number,
  y: number,
): SynchroTestResult {
  const type = SYNCHRO_TYPE.CARD;
  const modelData = analysesCardConfig.getModelData(card.modelID);
  if (checkCostFireCount(battle, uin, card).fireValueStatus !== BATTLE_FIRE_VALUE_STATUS.NONE) {
    return { isCanPutOn: false, code: BATTLE_CODE.FIRE_NOT_ENOUGH, type };
  }
  const { MATCH_OUR_CAMP } = MODEL_CAMP;
  const code = modelData ? checkPlace(battle, uin, modelData, x, y, MATCH_OUR_CAMP) : BATTLE_CODE.NONE;
  return { isCanPutOn: true, code, type };
}

/** One neutral tower in the middle of every lane. */
export function initBattleTower(battle: BattleBaseControl): void {
  const { grid } = battle;
  const { MODEL_PVP_TOWER } = MODEL_ID;
  const card = analysesCardConfig.getBattleCardData(MODEL_PVP_TOWER, 0);
  const column = Math.floor(grid.mapColumnCount / 2);
  for (let row = 0; row < grid.mapRowCount; row++) {
    const position = grid.getMapFixedPosition(column, row);
    const tower = battle.initEntityModel(MODEL_PVP_TOWER, position, column, row, MODEL_CAMP.SYSTEM, card);
    if (!tower) continue;
    // Only the tower's picture is mirrored: its collision cubes must be the same on all clients.
    tower.battleState.isChangeScreen = isSeenFromRight(battle);
    battle.setMapGridModelHash(tower, column, row);
    battle.lists.delayAddEntityModel(tower);
  }
}

// Decks and hands: the local player's own

/** Sorts the local player's cards into his two decks. */
export function initBattleMatchMenuCardData(battle: BattleBaseControl): void {
  const cards = [...(battle.distPlayerBattleCardDatas.get(battle.currentUin)?.values() ?? [])];
  for (const card of cards) Object.assign(card, { startCool: 0, coolingTime: COOLING_TIME });
  battle.arrBattleCardMenuDataList = cards.filter((card) => card.modelType === MODEL_TYPE.CARD);
  battle.arrBattleEnemyMenuDataList = cards.filter((card) => card.modelType === MODEL_TYPE.ENEMY);
}

export function initBattleMenuCardModel(battle: BattleBaseControl): void {
  battle.arrBattleCardMenuModelList = [];
  battle.arrBattleEnemyMenuModelList = [];
  for (let i = 0; i < HAND_SIZE; i++) {
    randomBattleCardData(battle, MODEL_TYPE.CARD, null);
    randomBattleCardData(battle, MODEL_TYPE.ENEMY, null);
  }
}

/**
 * Draws a card into a hand in place of the used one, which goes back into the deck. Does nothing if the deck is empty,
 * or if the used card is no longer in the hand because its player has sent it twice.
 */
export function randomBattleCardData(
  battle: BattleBaseControl,
  modelType: number,
  used: BattleCardData | null,
): BattleCardMenuModel | null {
  const isFood = modelType === MODEL_TYPE.CARD;
  const deck = isFood ? battle.arrBattleCardMenuDataList : battle.arrBattleEnemyMenuDataList;
  const hand = isFood ? battle.arrBattleCardMenuModelList : battle.arrBattleEnemyMenuModelList;
  const playable = hand.slice(0, HAND_SIZE - 1);
  const place = used ? playable.findIndex(({ battleCardData: card }) => card.uniqueId === used.uniqueId) : hand.length;
  if (place < 0) return null;
  const [drawn] = deck.splice(Math.floor(battle.outside.localRandom() * deck.length), 1);
  if (!drawn) return null;
  const slot = new BattleCardMenuModel(drawn);
  hand.splice(place, 1);
  if (used) deck.push(used);
  hand.push(slot);
  return slot;
}

/** Cools down the cards that can be played. The last one in each hand, the next to come, does not cool down yet. */
export function updateMatchHands(battle: BattleBaseControl): void {
  const fire = fireToSpend(battle);
  for (const hand of [battle.arrBattleCardMenuModelList, battle.arrBattleEnemyMenuModelList]) {
    for (let i = 0; i < HAND_SIZE - 1; i++) hand[i]?.updateBattleGridFrame(fire);
  }
}
