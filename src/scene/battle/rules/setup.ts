/*
 * Fills a battle with what must exist before play: the menu cards, the cards lent by the map, star
 * counts, and the first models in the cells. The functions keep no state of their own; they read
 * the configuration and write to the battle passed in. The list of used models is gathered from
 * the players' cards and the menu, so it covers only what was stored there before the call.
 * Placing a model takes two stages: it is built for a cell first, and joins the battle only when
 * it is settled.
 */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { CardInfo, ModelInfo } from '../../../config/records/card';
import type { MapGridInfo } from '../../../config/records/chapter';
import { MathUtil } from '../../../core/mathUtil';
import {
  BATTLE_CARD_TYPE,
  BATTLE_CODE,
  EQUIP_POS_TYPE,
  MAP_GRID_STATUS,
  MODEL_CAMP,
  MODEL_ID,
  MODEL_TYPE,
  NullCard,
  PLAYER_BASE_EQUIP_ID,
} from '../../../define';
import type { BattleCardData, BattleCardInfo, CardData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';
import { sortedByNumber } from '../world/sortedByNumber';
import { campOf } from './cards';
import { cardAtStar, getFixedEntityData } from './mapCards';

// What stands on a map before the first mouse comes, and the cards that everybody brings along.

/** The cards that the player chose, in his order. Those that the server did not send are left out. */
export function initBattleMenuCardData(battle: BattleBaseControl, cardInfos: BattleCardInfo[]): void {
  battle.arrBattleCardInfoList = cardInfos;
  battle.arrBattleCardMenuDataList = cardInfos.flatMap(({ cardId }) => {
    // The list holds numeric ids, while the lookup takes the id as a hexadecimal string: 26 is
    // searched as the hex form of 26, not as "26".
    const card = battle.getBattleCardDataByID(battle.currentUin, MathUtil.dec2hex(cardId));
    // The shallow copy lets fields of a menu entry change without touching the card that was
    // looked up. An empty array makes flatMap drop the entry, so the menu has no gaps.
    return card ? { ...card } : [];
  });
}

/** Gives a player the cards that the map itself places, except where he owns a card of the same family. */
export function initMapFixedModelData(battle: BattleBaseControl, uin: number): void {
  const familyOf = (modelID: string) => analysesCardConfig.getCardInfoByID(modelID)?.baseCardId;
  // A player without stored cards gives an empty set, and then each family on the map is lent to
  // him.
  const owned = new Set([...(battle.distPlayerBattleCardDatas.get(uin)?.keys() ?? [])].map(familyOf));
  for (const [modelID, card] of getMapFixedCardDataList(battle.mapId)) {
    const battleCard = owned.has(familyOf(modelID)) ? null : analysesCardConfig.getLocalBattleCardData(card, null, {});
    if (battleCard) battle.updateBattleCardDataByUin(uin, modelID, battleCard);
    // The family now counts as owned, so of two map cards from one family only the first can be
    // given.
    owned.add(familyOf(modelID));
  }
}

/**
 * Keyed by model, so a model listed in several cells gives one card, with the level of its last
 * entry: levels 1 and then 3 give 3.
 */
function getMapFixedCardDataList(mapId: number): Map<string, CardData> {
  const cards = new Map<string, CardData>();
  for (const { modelLevel } of analysesChapterConfig.getMapEnemyInfoById(mapId)?.arrMapGridInfoList ?? []) {
    const { modelID, level } = modelLevel;
    const info = analysesCardConfig.getCardInfoByID(modelID);
    if (info && !isGround(modelID)) cards.set(modelID, { ...NullCard, cardId: info.cardId, level });
  }
  return cards;
}

const isGround = (modelID: string) => analysesCardConfig.getModelInfoByID(modelID)?.modelType === MODEL_TYPE.GRID;

/** Stores how many stars the player has in the chapters that the map's groups of mice ask for. */
export function setEnemyGroupCheckData(
  battle: BattleBaseControl,
  mapId: number,
  starCounts: Record<number, Record<number, number>>,
): void {
  for (const group of analysesChapterConfig.getMapEnemyInfoById(mapId)?.arrEnemyGroupList ?? []) {
    const { waveSkipMapType: mapType, waveSkipChapterId: chapterId } = group;
    const stars = mapType && chapterId ? starCounts[mapType]?.[chapterId] : undefined;
    // Only a missing count is skipped. A count of 0 is stored like any other.
    if (stars === undefined) continue;
    // The inner map is reused, so groups that ask for chapters 2 and 5 of the same type both keep
    // their counts.
    const counts = battle.distChapterTypeStarCounts.get(mapType!) ?? new Map<number, number>();
    battle.distChapterTypeStarCounts.set(mapType!, counts.set(chapterId!, stars));
  }
}

/** The models that the players bring, as a set {id: id}. Their data must be loaded before the battle. */
export function getBattleUseModelIDList(battle: BattleBaseControl): Record<string, string> {
  const ids = sortedByNumber(battle.distPlayerBattleCardDatas).flatMap((cards) => [...cards.keys()]);
  for (const { distEquipGems, costumeEquipID } of sortedByNumber(battle.distBattlePlayerDatas)) {
    for (const [equipID, gems] of Object.entries(distEquipGems)) {
      if (isWornInBattle(analysesCardConfig.getModelInfoByID(equipID))) ids.push(equipID);
      // Gems are added even when the equipment that holds them was left out by the check above.
      ids.push(...gems.map(({ baseGemID }) => baseGemID));
    }
    ids.push(costumeEquipID, PLAYER_BASE_EQUIP_ID.BOY);
  }
  for (const card of [...battle.arrBattleCardMenuDataList, ...battle.arrBattleEnemyMenuDataList])
    ids.push(card.modelID);
  // Ids that several players or lists share collapse into one key here, so the steps above needn't
  // look for duplicates.
  return Object.fromEntries(ids.map((id) => [id, id]));
}

const isWornInBattle = (info: ModelInfo | undefined) =>
  info?.modelType === MODEL_TYPE.EQUIP && info.pos !== EQUIP_POS_TYPE.BADGE;

/** Lets a model join the battle in its cell, and removes what stood there. */
export function settle(battle: BattleBaseControl, model: EntityModel): void {
  battle.setMapGridModelHash(model, model.column, model.row);
  battle.lists.delayAddEntityModel(model);
}

/**
 * Builds the model without entering it in the grid, so a caller can still discard it before
 * `settle`. The result is null when no model could be made.
 */
export function makeInCell(
  battle: BattleBaseControl,
  card: BattleCardData,
  column: number,
  row: number,
  camp: number = campOf(card.modelID),
): EntityModel | null {
  const position = battle.grid.getMapFixedPosition(column, row);
  return battle.initEntityModel(card.modelID, position, column, row, camp, card);
}

/** Places the models that the map's data lists, and hot oil in all cells with the ground MAGMA. */
export function addMapFixedEntityData(battle: BattleBaseControl): void {
  for (const { column, row, modelLevel } of battle.grid.getMapGridInfoDataList()) {
    const { modelID, level } = modelLevel;
    const info = analysesCardConfig.getCardInfoByID(modelID);
    const isPlaced = battle.rules.placesGround || !isGround(modelID);
    if (!info || !isPlaced || !battle.grid.isInside(column, row)) continue;
    // Fixed data for the model wins; the card at the star given by the map's level is only the
    // fallback.
    const card = getFixedEntityData(battle, modelID) ?? cardAtStar(modelID, level);
    const model = card && makeInCell(battle, { ...card }, column, row);
    // The check needs the position and data of a built model, so it comes after the building. A
    // refused model is simply never settled.
    if (!model || !mayStand(battle, model, info)) continue;
    if (info.battleCardType === BATTLE_CARD_TYPE.ON_SKY) drift(battle, model, modelLevel);
    settle(battle, model);
  }
  addMagma(battle);
}

function mayStand(battle: BattleBaseControl, { modelData, position }: EntityModel, info: CardInfo): boolean {
  // Only cards have to pass the placement check; models of other types stand wherever the map
  // lists them.
  if (info.modelType !== MODEL_TYPE.CARD) return true;
  const { x, y } = position;
  return battle.checkCanPutOnMapGrid(x, y, modelData, MODEL_CAMP.DEFAULT) === BATTLE_CODE.NONE;
}

function drift(
  { grid }: BattleBaseControl,
  model: EntityModel,
  { speedValue = 0, startColumn = 0, endColumn = 0 }: MapGridInfo['modelLevel'],
): void {
  // Without a speed the model gets no movement data and keeps its cell.
  if (speedValue === 0) return;
  const { column, row } = model;
  const id = `${column}-${row}`;
  // From column 3 to 7 the direction is 1, from 7 to 3 it is -1. Equal columns also give -1.
  const direction = endColumn - startColumn > 0 ? 1 : -1;
  // The target is the cell one column before `endColumn`: 7 gives the x of column 6, in the
  // model's own row.
  const endX = grid.getMapFixedPosition(endColumn - 1, row).x;
  model.autoMoveData = { id, startColumn, endColumn, direction, speedValue, endX };
}

function addMagma(battle: BattleBaseControl): void {
  // Fetched once, so the same card object is passed for each magma cell, unlike the listed models,
  // which get a copy each.
  const card = analysesCardConfig.getBattleCardData(MODEL_ID.MODEL_MAGMA, 0);
  battle.grid.arrMapGridStatusList.forEach((column, columnIndex) => {
    column.forEach((status, row) => {
      if (status !== MAP_GRID_STATUS.MAGMA) return;
      const position = battle.grid.getMapFixedPosition(columnIndex, row);
      const magma = battle.initEntityModel(MODEL_ID.MODEL_MAGMA, position, columnIndex, row, MODEL_CAMP.GRID, card);
      if (magma) settle(battle, magma);
    });
  });
}
