/** Where players get the things in the book. A page shows the first two places. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesAwardConfig } from '../../config/analysesAwardConfig';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { CardInfo, ModelInfo } from '../../config/records/card';
import type { PropFromInfo } from '../../config/records/scene';
import { MathUtil } from '../../core/mathUtil';
import { DIST_SHOP_TYPE_NAME, EQUIP_POS_TYPE, MODEL_TYPE, PROP_FROM_TYPE } from '../../define';
import { COMPOSE_TYPE, FormPath } from '../../define/client';

/**
 * The type is GIFT for each screen named here, and `value` carries the form's path.
 */
const screen = (value: string, name: string): PropFromInfo => ({ fromType: PROP_FROM_TYPE.GIFT, value, name });
/**
 * Here `value` is the number of the tab as text, not a form's path as in `screen`.
 */
const composeHouse = (tab: COMPOSE_TYPE, name: string): PropFromInfo => ({
  fromType: PROP_FROM_TYPE.COMPOSE,
  value: String(tab),
  name,
});
/**
 * Drops what is false, null or undefined and keeps the order, so that callers can write `condition
 * && source`. For example, `found(false, a, null, b)` gives `[a, b]`. The order matters, since a
 * page shows only the first two.
 */
const found = (...sources: (PropFromInfo | false | null | undefined)[]) => sources.flatMap((source) => source || []);

/** The draws and awards that give this prop. `activityName` replaces the activity's own title. */
function prizeSources(propID: string, activityName?: string): PropFromInfo[] {
  // Looked up ahead, because the entry needs its id, index and title. Id 12 with index 3 becomes
  // the value `12-3`.
  const activity = analysesActivityConfig.getActivityPropFrom(propID);
  return found(
    analysesActivityConfig.getTreasureAwardPropFrom(propID) && screen(FormPath.TREASURE_FORM, '神秘宝藏'),
    analysesAwardConfig.getHappyCardAwardFromByID(propID) && screen(FormPath.HAPPY_AWARD_FORM, '欢乐转盘'),
    analysesAwardConfig.getTotalRechargeGiftFrom(propID) && screen(FormPath.VIP_FORM, 'VIP-累计充值'),
    activity && {
      fromType: PROP_FROM_TYPE.ACTIVITY,
      value: `${activity.activityId}-${activity.activityIndex}`,
      name: activityName ?? activity.title,
    },
    analysesGameConfig.getWeddingPropFrom(propID) && screen(FormPath.MARRY_FORM, '结婚礼堂'),
  );
}

/**
 * Makes one source for each key of the shop record. Keys are text, so they are turned into numbers
 * to find the shop's name. A type without a name gets the general one.
 */
const shopSources = (propID: string): PropFromInfo[] =>
  Object.keys(analysesGameConfig.getShopPropFrom(propID)).map((value) => ({
    fromType: PROP_FROM_TYPE.SHOP,
    value,
    name: DIST_SHOP_TYPE_NAME[Number(value)] ?? '商城-快捷',
    propID,
  }));

/**
 * Prizes are searched by the id of the gift that holds the card, not by the card's own id. Without
 * a gift, that part adds nothing.
 */
export function cardSources({ modelID, modelType }: ModelInfo, { baseCardId }: CardInfo): PropFromInfo[] {
  // The base id is a number in the config but hex text in `modelID`, so it has to be converted
  // before the two can be compared. A card that is its own base gets no entry for the transfer.
  const baseID = MathUtil.dec2hex(baseCardId);
  // A card with a recipe counts as made, and its gift isn't even looked up.
  const isMade = analysesCardConfig.getCardComposeRuleByID(modelID) !== undefined;
  const gift = isMade ? null : analysesPropConfig.getGiftCardByCardID(modelID);
  return found(
    isMade && composeHouse(COMPOSE_TYPE.COMPOSE, '合成屋-合成'),
    ...(gift ? prizeSources(gift.giftID, '福利中心') : []),
    modelType === MODEL_TYPE.ENEMY && screen(FormPath.TASK_FORM, '活跃礼包'),
    baseID !== modelID &&
      analysesCardConfig.getCardTransferByID(baseID) &&
      composeHouse(COMPOSE_TYPE.TRANSFER, '合成屋-转职'),
  );
}

/**
 * Several gifts may hold the same piece, so the prizes of each are joined in the order of the
 * gifts. Badges also name the achievements, after the gifts.
 */
export const equipSources = ({ modelID, pos }: ModelInfo): PropFromInfo[] =>
  found(
    ...analysesPropConfig.getGiftEquipByModelID(modelID).flatMap(({ giftID }) => prizeSources(giftID)),
    pos === EQUIP_POS_TYPE.BADGE && screen(FormPath.ACHIEVE_FORM, '成就系统'),
  );

/**
 * Prizes come before shops, so a shop is seen only if fewer than two prizes give the prop.
 */
export const propSources = (propID: string): PropFromInfo[] => [...prizeSources(propID), ...shopSources(propID)];

/**
 * The upgrade comes last, so it is seen only if the prop has at most one other source.
 */
export const talentSources = (propID: string): PropFromInfo[] => [
  ...propSources(propID),
  composeHouse(COMPOSE_TYPE.UPGRADE, '合成屋-强化'),
];
