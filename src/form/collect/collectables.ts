/** What the book lists on each tab, as hex ids in the order shown. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { MathUtil } from '../../core/mathUtil';
import { activityServerData } from '../../data/activityServerData';
import { EQUIP_POS_TYPE, MODEL_TYPE } from '../../define';
import { EQUIP_LIMIT_ID, GUN_GEM_LIMIT_ID, TRANSFER_LIMIT_CARD_ID } from '../../define/client';

/** The order of cards by their number of forms. Three come first, since they fill a row. Other numbers are left out. */
const FAMILY_SIZES = [3, 4, 5, 2];

export const isCollected = (id: string): boolean =>
  activityServerData.getCollectDataById(MathUtil.hex2int(id)) !== undefined;

function modelsOf(modelType: MODEL_TYPE) {
  const leftOut = modelType === MODEL_TYPE.EQUIP ? EQUIP_LIMIT_ID : TRANSFER_LIMIT_CARD_ID;
  return analysesCardConfig.getModelInfoByType(modelType).flatMap((model) => {
    const card = analysesCardConfig.getCardInfoByID(model.modelID);
    return card && !(model.modelID in leftOut) ? [{ ...model, card }] : [];
  });
}

/** The foods or mice that can be shown in a small battle: first those with several forms, then the others. */
export function cardIDs(modelType: MODEL_TYPE): string[] {
  const shown = modelsOf(modelType)
    .filter(({ card }) => card.miniMapID > 0)
    .map(({ modelID, card }) => ({
      modelID,
      family: analysesCardConfig.getCardTransferByID(MathUtil.dec2hex(card.baseCardId))?.arrTransCardIDList,
    }));
  const families = FAMILY_SIZES.flatMap((size) =>
    shown.flatMap(({ family }) => (family?.length === size ? family : [])),
  );
  return [...new Set(families), ...shown.filter(({ family }) => !family).map(({ modelID }) => modelID)];
}

export const equipIDs = (): string[] =>
  modelsOf(MODEL_TYPE.EQUIP)
    .filter(({ pos }) => pos !== EQUIP_POS_TYPE.VIP)
    .map(({ modelID }) => modelID);

export const gemIDs = (): string[] =>
  Object.entries(analysesEquipConfig.getGunGems()).flatMap(([key, { gemID }]) =>
    key in GUN_GEM_LIMIT_ID ? [] : [gemID],
  );

export const talentIDs = (): string[] =>
  Object.values(analysesCardConfig.getPropsInheritAttrRule()).map(({ propID }) => propID);

/** All things that the first page counts, including those that no tab lists. */
export const everyID = (): string[] => [
  ...[MODEL_TYPE.CARD, MODEL_TYPE.ENEMY, MODEL_TYPE.EQUIP].flatMap(modelsOf).map(({ modelID }) => modelID),
  ...gemIDs(),
  ...talentIDs(),
];
