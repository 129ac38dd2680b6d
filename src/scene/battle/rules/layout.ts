import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { BATTLE_CODE, MAP_GRID_STATUS, MAP_HASH_LAYER, MODEL_ATTRIBUTE, MODEL_CAMP } from '../../../define';
import type { BattleCardData, BattleGridData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import { hashLayerOf } from '../model/BaseModel';
import type { EntityModel } from '../model/EntityModel';
import type { GridCell } from '../world/Ground';
import { cardAtStar } from './mapCards';
import { makeInCell, settle } from './setup';

// The field that a player leaves at the end of a stage, and finds again in the next.

/** Cards that act once on something in their cell and disappear. The next map lacks what they act on. */
const FLEETING =
  MODEL_ATTRIBUTE.PLUG |
  MODEL_ATTRIBUTE.COFFEE |
  MODEL_ATTRIBUTE.CLEAR_CD |
  MODEL_ATTRIBUTE.EAT_MOUSE_BREAD |
  MODEL_ATTRIBUTE.FAN;

/**
 * The card for an entry of a saved layout: the local player's own, if he has one, with the stars of the entry. Null
 * where he could not place the card himself now, since the layout may come from a map with another ground.
 */
export function layoutCard(battle: BattleBaseControl, entry: BattleGridData): BattleCardData | null {
  const { modelID, level } = entry;
  if (!suitsGround(battle, entry)) return null;
  const own = battle.getBattleCardDataByID(battle.currentUin, modelID);
  const grown = own?.star === level ? own : battle.outside.ownCardAt?.(battle, modelID, level);
  if (grown) return { ...grown };
  return own ? { ...own, star: level } : cardAtStar(modelID, level);
}

function suitsGround(battle: BattleBaseControl, { modelID, column, row }: BattleGridData): boolean {
  const modelData = analysesCardConfig.getModelData(modelID);
  // Over open air anything goes: the map's own sky cards come later, and a card that finds none falls by itself.
  if (!modelData || battle.grid.getMapGridStatus(column, row) === MAP_GRID_STATUS.AIR) return true;
  const { x, y } = battle.grid.getGridPos(column, row);
  return battle.checkCanPutOnMapGrid(x, y, modelData, MODEL_CAMP.DEFAULT, false) === BATTLE_CODE.NONE;
}

function layerOf({ modelID }: BattleGridData): number | undefined {
  const modelData = analysesCardConfig.getModelData(modelID);
  return modelData && hashLayerOf(modelData);
}

/** Sorts plates before the cards that stand on them. */
export const byLayer = (a: BattleGridData, b: BattleGridData): number => (layerOf(a) ?? 0) - (layerOf(b) ?? 0);

/** Places the layout that the player left on the map, from the lowest lane up. */
export function addBattleGridCardDataList(battle: BattleBaseControl): void {
  battle.distLayoutModels.clear();
  battle.arrBattleGridDataList.sort((a, b) => a.row - b.row || byLayer(a, b));
  for (const entry of battle.arrBattleGridDataList) {
    const { column, row, modelID } = entry;
    if (!battle.grid.isInside(column, row)) continue;
    // This entry is the player's avatar, which `initBattlePlayerList` places.
    if (modelID === String(battle.currentUin)) continue;
    const card = layoutCard(battle, entry);
    const model = card && makeInCell(battle, card, column, row);
    if (!model) continue;
    settle(battle, model);
    battle.distLayoutModels.set(entry, model);
  }
}

/** The food on the map, to be saved as a layout: bottom, top, then middle cards. */
export function getBattleGameOverCardGridDataList({ lists }: BattleBaseControl): BattleGridData[] {
  const foods = [lists.arrCardBottomModelList, lists.arrCardTopModelList, lists.arrCardMiddleModelList].flat();
  return foods.flatMap((food) => {
    const card = food.ownCardData;
    return card && food.baseType > 0 ? { ...homeOf(food), modelID: card.modelID, level: card.star } : [];
  });
}

/** The cell where a model begins the next battle. On a platform, that is the one in which the platform begins. */
export function homeOf({ moveGridId, row, column }: EntityModel): GridCell {
  const [homeRow = row, homeColumn = column] = moveGridId?.split('-').map(Number) ?? [];
  return { row: homeRow, column: homeColumn };
}

/** Whether the map had no place for the entry: no such lane, another ground, or a card of the map in that cell. */
function isWaiting({ distLayoutModels }: BattleBaseControl, entry: BattleGridData): boolean {
  const hasStood = (distLayoutModels.get(entry)?.modelRunTime ?? 0) > 0;
  const attribute = analysesCardConfig.getModelData(entry.modelID)?.attribute ?? 0;
  // The avatar is listed too, by its player's uin, which does not begin with 0x.
  return !hasStood && !(attribute & FLEETING) && entry.modelID.startsWith('0x');
}

/** Whether a hole has taken the place of a card, which waits for the next stage. */
export const hasCardUnderHole = (battle: BattleBaseControl): boolean =>
  battle.arrBattleGridDataList.some(
    (entry) =>
      isWaiting(battle, entry) &&
      battle.hash
        .getMapGridModel(MAP_HASH_LAYER.MOUSE_TOOL, entry.column, entry.row)
        ?.hasAttribute(MODEL_ATTRIBUTE.HOLE),
  );

/**
 * The field for the next stage: the cards that stand on the map, and those of the old field that found no place on it.
 * If two belong in the same place, the one with more stars stays.
 */
export function fieldToKeep(battle: BattleBaseControl): BattleGridData[] {
  const standing = getBattleGameOverCardGridDataList(battle);
  const isRival = (a: BattleGridData, b: BattleGridData) =>
    a.column === b.column && a.row === b.row && layerOf(a) === layerOf(b);
  const waiting = battle.arrBattleGridDataList.filter(
    (entry) => isWaiting(battle, entry) && !standing.some((food) => isRival(entry, food) && food.level >= entry.level),
  );
  return [...waiting, ...standing.filter((food) => !waiting.some((entry) => isRival(entry, food)))];
}
