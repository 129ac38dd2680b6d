import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { MODEL_ATTRIBUTE } from '../../../define';
import type { BattleCardData, BattleGridData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';
import type { GridCell } from '../world/Ground';
import { cardAtStar } from './mapCards';
import { makeInCell, settle } from './setup';

// The field that a player leaves at the end of a stage, and finds again in the next.

/** The card for an entry of a saved layout: the local player's own, if he has one, with the stars of the entry. */
export function layoutCard(battle: BattleBaseControl, { modelID, level }: BattleGridData): BattleCardData | null {
  const own = battle.getBattleCardDataByID(battle.currentUin, modelID);
  const grown = own?.star === level ? own : battle.outside.ownCardAt?.(battle, modelID, level);
  if (grown) return { ...grown };
  return own ? { ...own, star: level } : cardAtStar(modelID, level);
}

/** Whether an entry stands for the local player's avatar, which `initBattlePlayerList` places. */
export const isAvatarEntry = ({ currentUin }: BattleBaseControl, { modelID }: BattleGridData): boolean =>
  modelID === String(currentUin);

/** Places the layout that the player left on the map, from the lowest lane up. */
export function addBattleGridCardDataList(battle: BattleBaseControl): void {
  battle.arrBattleGridDataList.sort((a, b) => a.row - b.row);
  for (const entry of battle.arrBattleGridDataList) {
    const { column, row } = entry;
    if (!battle.grid.isInside(column, row) || isAvatarEntry(battle, entry)) continue;
    const card = layoutCard(battle, entry);
    const model = card && makeInCell(battle, card, column, row);
    if (model) settle(battle, model);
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

/** Whether the map had a hole in this cell from the start. It has taken the place of the cards that stood there. */
const hadHole = ({ grid }: BattleBaseControl, { column, row }: GridCell): boolean =>
  grid.getMapGridInfoDataList().some((cell) => {
    const attribute = analysesCardConfig.getModelData(cell.modelLevel.modelID)?.attribute ?? 0;
    return cell.column === column && cell.row === row && (attribute & MODEL_ATTRIBUTE.HOLE) !== 0;
  });

/**
 * The field for the next stage: the cards that stand on the map, and those whose cells it has filled with holes, unless
 * the player has placed other cards there since.
 */
export function fieldToKeep(battle: BattleBaseControl): BattleGridData[] {
  const standing = getBattleGameOverCardGridDataList(battle);
  const isFree = (entry: GridCell) => !standing.some(({ column, row }) => column === entry.column && row === entry.row);
  const waiting = battle.arrBattleGridDataList.filter(
    (entry) => !isAvatarEntry(battle, entry) && hadHole(battle, entry) && isFree(entry),
  );
  return [...waiting, ...standing];
}
