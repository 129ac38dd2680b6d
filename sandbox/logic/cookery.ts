/** The dishes that a role has learnt. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesCookeryConfig } from '../../src/config/analysesCookeryConfig';
import type { CookeryInfo } from '../../src/config/records/cookery';
import { MathUtil } from '../../src/core/mathUtil';
import { CARD_COOKERY_MAX_LEVEL, COST_TYPE, GAME_CODE } from '../../src/define';
import { kept } from '../kept';
import type { Player } from '../Player';
import { onLogin, onSeed, serve } from '../serve';
import { collectionOf } from './collect';

const { SUCCESS, PROP_NOT_ENOUGH } = GAME_CODE;

/** Levels of the demo role's dishes, by their place in the table: in progress, not ready to improve, and at the top. */
const DEMO_LEVELS = { 0: 3, 3: 12, 4: CARD_COOKERY_MAX_LEVEL, 11: 2 };

/** Levels of the player's dishes, by their ids. */
export const dishesOf = kept('dishes', (): Record<number, number> => ({}));

// The table's keys are taken in their own order, so place 0 is the first dish and gets level 3. A
// place beyond the end of the table has no id and is passed over. Roles of another kind start
// without dishes.
onSeed((player, kind) => {
  if (kind !== 'demo') return;
  const ids = Object.keys(analysesCookeryConfig.getCookeryInfos());
  for (const [place, level] of Object.entries(DEMO_LEVELS)) {
    const cookeryID = ids[Number(place)];
    if (cookeryID) dishesOf(player)[MathUtil.hex2int(cookeryID)] = level;
  }
});

onLogin((player) => {
  // Object keys are strings, so each id is turned back into a number for the client.
  const arrCookeryDataList = Object.entries(dishesOf(player)).map(([id, cookeryLevel]) => ({
    cookeryId: Number(id),
    cookeryLevel,
  }));
  player.push('logic/notify/NotifyCookeryDataList', { arrCookeryDataList });
});

serve('logic/cookery/ComposeCookery', ({ cookeryId, costType }, player) => {
  // Requests and the player's record use numeric ids, while the tables are keyed by hexadecimal
  // text.
  const dish = analysesCookeryConfig.getCookeryInfos()[MathUtil.dec2hex(cookeryId)];
  // A `costType` of 0 means paying with the formula, and MONEY means paying with currencies.
  if (!dish || (costType !== 0 && costType !== COST_TYPE.MONEY)) return GAME_CODE.INVALID_PARAM;
  // This comes before any payment, so that asking again for a learnt dish costs nothing and can't
  // set its level back to 1.
  if (cookeryId in dishesOf(player)) return GAME_CODE.COOKERY_ALREADY_EXIST;
  const paid = costType ? player.pay(dish.distCostCurrency) : useFormula(player, dish);
  return paid === SUCCESS ? raise(player, cookeryId, 1) : paid;
});

/** To learn a dish from its formula, the player must have had its cards once. He may have used them up since. */
function useFormula(player: Player, { cookeryID, formulaID }: CookeryInfo): GAME_CODE {
  const collected = new Set(collectionOf(player).map(({ collectId }) => collectId));
  // Models without card info drop out here. A dish without a compose rule gives an empty list,
  // which passes the check below, so it needs only the formula.
  const cards = (analysesCookeryConfig.getCookeryComposeRuleByID(cookeryID) ?? []).flatMap(
    ({ modelID }) => analysesCardConfig.getCardInfoByID(modelID) ?? [],
  );
  if (!cards.every(({ baseCardId }) => collected.has(baseCardId))) return GAME_CODE.COOKERY_NOT_COLLECT_CARD;
  // The formula is taken last, so that a refusal over the cards leaves it with the player.
  return player.takeProp(MathUtil.hex2int(formulaID), 1) ? SUCCESS : PROP_NOT_ENOUGH;
}

serve('logic/cookery/UpgradeCookery', ({ cookeryId }, player) => {
  const level = dishesOf(player)[cookeryId];
  if (level === undefined) return GAME_CODE.COOKERY_NOT_EXIST;
  // The table is asked for the level to be reached: a dish at level 3 needs the entry for level 4.
  // At the top there is no such entry, and nothing is taken.
  const next = analysesCookeryConfig.getCookeryUpgradeMatByLevel(MathUtil.dec2hex(cookeryId), level + 1);
  if (!next) return GAME_CODE.COOKERY_UPGRADE_LEVEL_ERROR;
  if (!player.takeProp(MathUtil.hex2int(next.propID), next.propCount)) return PROP_NOT_ENOUGH;
  return raise(player, cookeryId, next.level);
});

/**
 * Both learning and improving end here, after payment. It stores the level, tells the client and
 * returns SUCCESS, so that callers can pass the result on as their answer.
 */
function raise(player: Player, cookeryId: number, level: number): GAME_CODE {
  dishesOf(player)[cookeryId] = level;
  player.push('logic/notify/NotifyUpdateCookeryLevel', { distUpdateCookeryLevel: { [cookeryId]: level } });
  return SUCCESS;
}
