/** Which models an entry of the editor's menus lists. */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { ModelInfo } from '../../../config/records/card';
import type { MenuLabelInfo, SubMenuLabelInfo } from '../../../config/records/scene';
import { MODEL_ID, MODEL_TYPE } from '../../../define';
import { TRANSFER_LIMIT_CARD_ID } from '../../../define/client';

/** One class of models, or several. */
export type ModelFilter = number | readonly number[];

/** The filter of a sub-entry of the menu. It is stored under the index of the menu. */
export const filterOf = (entry: SubMenuLabelInfo | undefined): ModelFilter | undefined =>
  entry?.distMenuVerifyType?.[entry.menuIndex] as ModelFilter | undefined;

export const subEntriesOf = (menus: MenuLabelInfo[], menuIndex: number): SubMenuLabelInfo[] =>
  menus.flatMap((menu) => menu.arrSubMenuLabelList ?? []).filter((entry) => entry.menuIndex === menuIndex);

const accepts = (filter: ModelFilter, value: number) =>
  typeof filter === 'number' ? filter === value : filter.includes(value);

/** Models that aren't cards belong to class 0 only. */
function isOfClass({ modelID }: ModelInfo, filter: ModelFilter, listed: 'baseType' | 'battleCardType'): boolean {
  const card = analysesCardConfig.getCardInfoByID(modelID);
  if (!card) return filter === 0;
  return accepts(filter, card[typeof filter === 'number' ? 'baseType' : listed]);
}

const isFighter = (modelType: number) => modelType === MODEL_TYPE.CARD || modelType === MODEL_TYPE.ENEMY;
const isLimited = ({ modelID }: ModelInfo) => modelID in TRANSFER_LIMIT_CARD_ID;
const baseCardOf = ({ modelID }: ModelInfo) => analysesCardConfig.getCardInfoByID(modelID)?.baseCardId ?? 0;

/** The models that can be edited. Special cards are left out, but not the tower of matches. */
export function editableModels(modelType: number, filter: ModelFilter): ModelInfo[] {
  const all = analysesCardConfig.getModelInfoByType(modelType);
  if (modelType === MODEL_TYPE.EQUIP) return all.filter(({ pos }) => accepts(filter, pos));
  if (!isFighter(modelType)) return all;
  const kept = all.filter(
    (info) => (!isLimited(info) || info.modelID === MODEL_ID.MODEL_PVP_TOWER) && isOfClass(info, filter, 'baseType'),
  );
  return modelType === MODEL_TYPE.CARD ? kept.sort((one, other) => baseCardOf(one) - baseCardOf(other)) : kept;
}

/**
 * Whether a menu for placing models lists this one. For enemies, a filter with several numbers means `battleCardType`,
 * which tells mice from bosses.
 */
export const isPlacedAs = (info: ModelInfo, filter: ModelFilter): boolean =>
  isOfClass(info, filter, info.modelType === MODEL_TYPE.ENEMY ? 'battleCardType' : 'baseType');

/** The models that can be put on a map or into a wave. */
export function placeableModels(modelType: number, filter: ModelFilter): ModelInfo[] {
  const all = analysesCardConfig.getModelInfoByType(modelType);
  return isFighter(modelType) ? all.filter((info) => !isLimited(info) && isPlacedAs(info, filter)) : all;
}
