/** What the player knows about a dish, and what he needs for it. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesCookeryConfig } from '../../config/analysesCookeryConfig';
import type { CookeryCard, CookeryInfo } from '../../config/records/cookery';
import { MathUtil } from '../../core/mathUtil';
import { activityServerData } from '../../data/activityServerData';
import { gameServerData } from '../../data/gameServerData';
import { heldCount } from '../../data/items';
import { CARD_COOKERY_MAX_LEVEL } from '../../define';

export const DISHES_A_PAGE = 9;
export const DISHES_A_ROW = 3;

export const idOf = ({ cookeryID }: CookeryInfo): number => MathUtil.hex2int(cookeryID);
/** The level of a dish; undefined until the player has learnt it. */
export const levelOf = (dish: CookeryInfo): number | undefined => gameServerData.getCookeryLevelById(idOf(dish));
export const hasFormula = ({ formulaID }: CookeryInfo): boolean => heldCount(formulaID) > 0;

/** The cards that are needed to learn a dish. Cards that the tables don't have are left out. */
export const cardsOf = ({ cookeryID }: CookeryInfo): CookeryCard[] =>
  (analysesCookeryConfig.getCookeryComposeRuleByID(cookeryID) ?? []).filter(({ modelID }) =>
    analysesCardConfig.getCardInfoByID(modelID),
  );

/** Whether the player has ever had this card. Having its first form is enough. */
export const isCollected = ({ modelID }: CookeryCard): boolean =>
  activityServerData.getCollectDataById(analysesCardConfig.getCardInfoByID(modelID)?.baseCardId ?? 0) !== undefined;

/** The material for the next level, or for the highest level if the dish has already reached that. */
export const materialOf = ({ cookeryID }: CookeryInfo, level: number) =>
  analysesCookeryConfig.getCookeryUpgradeMatByLevel(cookeryID, level + 1) ??
  (level >= CARD_COOKERY_MAX_LEVEL ? analysesCookeryConfig.getCookeryUpgradeMatByLevel(cookeryID, level) : null);
