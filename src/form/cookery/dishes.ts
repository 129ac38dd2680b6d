/** What the player knows of a dish. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesCookeryConfig } from '../../config/analysesCookeryConfig';
import type { CookeryCard, CookeryInfo } from '../../config/records/cookery';
import { MathUtil } from '../../core/mathUtil';
import { activityServerData } from '../../data/activityServerData';
import { gameServerData } from '../../data/gameServerData';
import { CARD_COOKERY_MAX_LEVEL } from '../../define';
import { heldCount } from '../base/items';

export const DISHES_A_PAGE = 9;
export const DISHES_A_ROW = 3;

export const idOf = ({ cookeryID }: CookeryInfo): number => MathUtil.hex2int(cookeryID);
/** Undefined until it is learnt. */
export const levelOf = (dish: CookeryInfo): number | undefined => gameServerData.getCookeryLevelById(idOf(dish));
export const hasFormula = ({ formulaID }: CookeryInfo): boolean => heldCount(formulaID) > 0;

/** The cards that a dish asks for, as far as the tables know them. */
export const cardsOf = ({ cookeryID }: CookeryInfo): CookeryCard[] =>
  (analysesCookeryConfig.getCookeryComposeRuleByID(cookeryID) ?? []).filter(({ modelID }) =>
    analysesCardConfig.getCardInfoByID(modelID),
  );

/** The first card of a transfer line stands for all of it. */
export const isCollected = ({ modelID }: CookeryCard): boolean =>
  activityServerData.getCollectDataById(analysesCardConfig.getCardInfoByID(modelID)?.baseCardId ?? 0) !== undefined;

/** What the next level takes; at the top, what that level took. */
export const materialOf = ({ cookeryID }: CookeryInfo, level: number) =>
  analysesCookeryConfig.getCookeryUpgradeMatByLevel(cookeryID, level + 1) ??
  (level >= CARD_COOKERY_MAX_LEVEL ? analysesCookeryConfig.getCookeryUpgradeMatByLevel(cookeryID, level) : null);
