/** The compose house: adding stars, making cards, transferring them to higher forms, and handing on talents. */
import { analysesCardConfig, type RateResult } from '../../src/config/analysesCardConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import type { CurrencyMap } from '../../src/config/records/prop';
import { skillBonus, vipBonus } from '../../src/config/upgradeBonus';
import { MathUtil } from '../../src/core/mathUtil';
import { DAY } from '../../src/core/timeUtil';
import {
  CARD_MAX_LEVEL,
  CARD_RAND_ATTR,
  COST_TYPE,
  GAME_CODE,
  ITEM_BIND_STATUS,
  ROLE_BASE_ID,
  ROLE_PRIVILEGE_TYPE,
  ROLE_SKILL_ID,
  ROLE_SKILL_TYPE,
} from '../../src/define';
import { SingleCardID } from '../../src/define/client';
import type { CardData } from '../../src/protocols/records';
import type { Player } from '../Player';
import { onSeed, serve } from '../serve';
import { hasRoomForCards, LOCKED } from './card';
import { priceFactor, transferBonus, upgradeBonus } from './privilege';
import { skillOf } from './roleSkill';
import { countTasks } from './task';

const {
  SUCCESS,
  FAILED,
  INVALID_PARAM,
  CARD_NOT_EXIST,
  CARD_MAX_LEVEL_LIMIT,
  PROP_NOT_ENOUGH,
  CARD_DELETE_FAILED,
  CONFIG_NOT_EXIST,
} = GAME_CODE;

/** Up to this level a failed upgrade takes no star, and paying doesn't save the materials. */
const SAFE_LEVEL = 5;
/** Chances are hundredths of a percent. */
const CERTAIN = 10_000;
/**
 * 0 is an attempt without extra payment. The handlers refuse any `costType` that isn't in this
 * list.
 */
const PAYMENTS = [0, COST_TYPE.MONEY, COST_TYPE.INSURANCE];
/** The fields of a card's two talents: which one, and its level. */
const TALENT_FIELDS = [
  ['randAttr1', 'randAttr2'],
  ['randAttr3', 'randAttr4'],
] as const;

/**
 * `Math.random()` stays below 1, so a chance of 10000 always wins and 0 never does; 2500 wins one
 * time in four.
 */
const roll = ({ baseProbability }: RateResult) => Math.random() * CERTAIN < baseProbability;

/** The sum of some prices, which the tables write as positive or negative numbers. The factor is a discount on coins. */
function priceOf(prices: CurrencyMap[], count = 1, factor = 1): CurrencyMap {
  const sums: Record<string, number> = {};
  // The same currency may occur in several prices, so amounts are added up by id. Coins of 300 and
  // -200 with a count of 3 and a factor of 0.5 give 500 * 3 * 0.5 = 750. Rounding down comes last,
  // once for the whole sum.
  for (const [id, amount] of prices.flatMap((price) => Object.entries(price)))
    sums[id] = (sums[id] ?? 0) + Math.abs(amount);
  const factorOf = (id: string) => (Number(id) === COST_TYPE.COIN ? factor : 1);
  return Object.fromEntries(Object.entries(sums).map(([id, sum]) => [id, Math.floor(sum * count * factorOf(id))]));
}

const ownSkillBonus = (player: Player, type: ROLE_SKILL_TYPE): number =>
  skillBonus(type, (roleSkillId) => skillOf(player, roleSkillId).skillLevel);

/** For the demo role: cards to take a talent from, one of them expired, and a recipe whose formula is missing. */
onSeed((player, kind) => {
  const rules = Object.values(analysesCardConfig.getCardComposeRule());
  // With two rules or more, the recipe that loses its formula is a different one from the recipe
  // whose card the partners use.
  if (kind !== 'demo' || rules.length < 2) return;
  const partner = (star: number, randAttr1: CARD_RAND_ATTR, randAttr2: number, days: number): CardData => ({
    ...player.newCard(MathUtil.hex2int(rules[0]!.cardID), star),
    randAttr1,
    randAttr2,
    randAttrTime: player.world.now() + days * DAY,
  });
  // The second partner's talent ran out a day ago, so `CardAttrInherit` refuses it as expired.
  const partners = [partner(9, CARD_RAND_ATTR.COST, 3, 12), partner(8, CARD_RAND_ATTR.ATTACK_ADD, 1, -1)];
  for (const card of partners) player.cards.set(card.uniqueId, card);
  player.props.delete(MathUtil.hex2int(rules.at(-1)!.formulaID));
});

/**
 * Gives the id of a role value, not the value itself, and undefined if the enum has no such name.
 * Callers have to allow for levels without a counter.
 */
const counterNamed = (name: string): number | undefined => ROLE_BASE_ID[name as keyof typeof ROLE_BASE_ID];

// All choices are checked before anything is taken, and `pay` is the last step that can refuse.
// After it the roll decides only about the star; the call itself succeeds either way.
serve('logic/card/CardUpgrade', ({ uniqueId, arrUniqueIds, assistantId, costType, protectId }, player) => {
  const card = player.cards.get(uniqueId);
  const materials = arrUniqueIds.map((id) => player.cards.get(id));
  if (!card || !materials.every((material) => material !== undefined)) return CARD_NOT_EXIST;
  if (card.level >= CARD_MAX_LEVEL) return CARD_MAX_LEVEL_LIMIT;
  const chosen = new Set([uniqueId, ...arrUniqueIds]);
  // The set has one entry more than the materials only if all ids differ. Two equal materials give
  // a size of 2 against 2 and are refused, and so is a card that is named as its own material.
  if (!materials.length || chosen.size <= materials.length) return INVALID_PARAM;
  if (materials.some((material) => material.setTradeFlag === LOCKED)) return CARD_DELETE_FAILED;
  if (!PAYMENTS.includes(costType)) return INVALID_PARAM;

  const rule = analysesCardConfig.getCardUpgradeRuleByLevel(card.level);
  const charms = [rule?.protectPropID, rule?.protectBindID];
  if (protectId && !charms.includes(MathUtil.dec2hex(protectId))) return INVALID_PARAM;
  // Without a charm the count is 0, so the next check lets the request pass.
  const charmCount = protectId ? (rule?.protectPropCount ?? 0) : 0;
  if (player.propCount(protectId) < charmCount) return PROP_NOT_ENOUGH;
  if (assistantId && player.propCount(assistantId) < 1) return PROP_NOT_ENOUGH;

  // This counts failures at this level for which the player had paid extra.
  const failures = counterNamed(`NOW_UPGRADE_INSURANCE${card.level}`) ?? 0;
  // One result carries the chance, the price and the binding, so all three rest on the same cards
  // and the same `costType`. The player's failures so far go in as the last argument, before this
  // attempt changes them.
  const rate = analysesCardConfig.calculateUpgradeCardRate(
    card,
    materials,
    costType,
    assistantId,
    vipBonus(player.vip),
    ownSkillBonus(player, ROLE_SKILL_TYPE.CARD_UPGRADE),
    100 * upgradeBonus(player),
    player.value(failures),
  );
  if (rate.code !== SUCCESS) return rate.code;
  if (rate.baseProbability <= 0) return GAME_CODE.CARD_UPGRADE_PROBABILITY_NOT_ZERO;
  const paid = player.pay(priceOf([rate.distDeltaBaseValues]));
  if (paid !== SUCCESS) return paid;

  if (assistantId) player.takeProp(assistantId, 1);
  if (protectId) player.takeProp(protectId, charmCount);
  const isWon = roll(rate);
  // Above level 5 either extra payment saves both the star and the materials, while a charm saves
  // only the star. A failure at level 7 leads to 6 without payment or charm, and stays at 7 with
  // one of them. At level 5 nothing is lost but the materials.
  const isInsured = costType !== 0 && card.level > SAFE_LEVEL;
  const upgraded: CardData = { ...card };
  if (isWon) upgraded.level += 1;
  else if (card.level > SAFE_LEVEL && !isInsured && !protectId) upgraded.level -= 1;
  // Bound materials can bind the card unless the player pays with `MONEY`. Nothing here ever
  // releases a card that is already bound.
  if (costType !== COST_TYPE.MONEY && rate.bind === ITEM_BIND_STATUS.BIND_ED) upgraded.bind = rate.bind;
  // This has to follow the change of level, and it works on the copy. `card` keeps its old
  // talents, which `countSuccess` compares with the new ones.
  analysesCardConfig.updateCardRandAttr(upgraded, skillOf(player, ROLE_SKILL_ID.TALENT));
  // The second argument names the cards that are used up. An insured attempt keeps its materials
  // even when it wins.
  player.updateCards([upgraded], isInsured ? [] : arrUniqueIds);

  // `failures` is the id of the counter, and 0 where this level has none. Attempts without extra
  // payment neither raise nor reset it.
  if (costType && failures) player.setValues({ [failures]: isWon ? 0 : player.value(failures) + 1 });
  player.changeValues({ [ROLE_BASE_ID.UPGRADE_CARD_COUNT]: 1 });
  if (isWon) countSuccess(player, card, upgraded);
  // `code` tells that the attempt took place, `upgradeStatus` how it ended.
  return { code: SUCCESS, upgradeStatus: isWon ? SUCCESS : FAILED, uniqueId };
});

function countSuccess(player: Player, before: CardData, card: CardData): void {
  const { cardId, level } = card;
  const reached = counterNamed(`UPGRADE_LEVEL_COUNT_${level}`);
  if (reached) player.changeValues({ [reached]: 1 });
  countTasks(player, 'IsUpgradeCount', { cardID: MathUtil.dec2hex(cardId), star: level });
  for (const [talent, grade] of TALENT_FIELDS) {
    // Only a slot that was empty before counts as a new talent; a talent that merely changes its
    // grade doesn't.
    if (card[talent] && !before[talent]) countTasks(player, 'IsUpgradeTalentCount', { randAttrLevel: card[grade] });
  }
}

serve('logic/card/CardCompose', ({ cardId, spicesId, makeMaterial, makeCount }, player) => {
  const rule = analysesCardConfig.getCardComposeRuleByID(MathUtil.dec2hex(cardId));
  const spice = spicesId ? analysesPropConfig.getSpiceInfoByID(MathUtil.dec2hex(spicesId)) : null;
  // If the player wishes, a card is made that serves only as a material for upgrades.
  const cardID = makeMaterial ? SingleCardID.SINGLE_ZONG_ZI : MathUtil.dec2hex(cardId);
  // `spice` is null when the player chose none, which is fine, and undefined when the table
  // doesn't know the chosen one.
  if (!rule || spice === undefined || !analysesCardConfig.getCardInfoByID(cardID)) return CONFIG_NOT_EXIST;
  // The count multiplies prices and materials below, so a negative one would turn them round and a
  // fraction would ask for parts of a prop.
  if (!Number.isInteger(makeCount) || makeCount < 1) return INVALID_PARAM;
  if (!hasRoomForCards(player, makeCount)) return GAME_CODE.CARD_FULL;

  const discount = priceFactor(player, ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT);
  // The formula is used up like any material, one for each card: three cards take three formulas
  // and three times the other materials, spice included.
  const used = [{ propID: rule.formulaID, propCount: 1 }, ...rule.arrMaterialInfoList, ...(spice ? [spice] : [])];
  const paid = player.payWith(
    priceOf([rule.distCostCurrency, spice?.distCostCurrency ?? {}], makeCount, discount),
    used.map(({ propID, propCount }) => ({ propID, propCount: propCount * makeCount })),
  );
  if (paid !== SUCCESS) return paid;

  // Without a spice the cards have no stars and are unbound.
  const { level = 0, bind = ITEM_BIND_STATUS.UN_BIND } = spice ?? {};
  const madeId = MathUtil.hex2int(cardID);
  // `newCard` runs once for every card instead of one card being copied, since `player.cards` is
  // keyed by `uniqueId`.
  player.updateCards(Array.from({ length: makeCount }, () => ({ ...player.newCard(madeId, level), bind })));
  player.changeValues({ [ROLE_BASE_ID.MAKE_CARD_COUNT]: makeCount });
  countTasks(player, 'IsMakeCardCount', { cardID, star: level }, makeCount);
  return { code: SUCCESS, cardId: madeId, level, makeCount };
});

serve('logic/card/CardTransfer', ({ uniqueId, costType }, player) => {
  const card = player.cards.get(uniqueId);
  if (!card) return CARD_NOT_EXIST;
  const cardID = MathUtil.dec2hex(card.cardId);
  const rule = analysesCardConfig.getCardTransferByID(cardID);
  // The list runs from lower to higher forms. In a list of A, B, C, a card of form B has index 1
  // and becomes C; C has no successor, so the transfer is refused.
  const nextID = rule?.arrTransCardIDList[rule.arrTransCardIDList.indexOf(cardID) + 1];
  if (!rule || !nextID) return CONFIG_NOT_EXIST;
  if (card.level < rule.level) return GAME_CODE.CARD_LEVEL_LIMIT;
  if (card.expiredTime || !PAYMENTS.includes(costType)) return INVALID_PARAM;

  const rate = analysesCardConfig.calculateTransferCardRate(
    card,
    costType,
    // VIP levels don't improve the chance of a transfer.
    vipBonus(0),
    100 * transferBonus(player),
    ownSkillBonus(player, ROLE_SKILL_TYPE.TRANSFER),
  );
  const vouchers = rule.arrTransPropIDList.map((propID) => ({ propID, propCount: 1 }));
  // The vouchers must be there even if they end up being kept. `payWith` can't check this, because
  // it gets an empty list after an insured failure.
  if (!player.holds(vouchers)) return PROP_NOT_ENOUGH;
  // The roll comes before the payment because its outcome decides whether the vouchers are used:
  // only a failure with `INSURANCE` spares them. The currencies are due in any case.
  const isWon = roll(rate);
  const paid = player.payWith(
    priceOf([rate.distDeltaBaseValues]),
    isWon || costType !== COST_TYPE.INSURANCE ? vouchers : [],
  );
  if (paid !== SUCCESS) return paid;
  // Only the form changes; the card keeps its `uniqueId`, stars and talents. A failed transfer
  // leaves the card as it was.
  if (isWon) player.updateCards([{ ...card, cardId: MathUtil.hex2int(nextID) }]);
  countTasks(player, 'IsTransferCount', { cardID, status: isWon ? 1 : 2 });
  return { code: SUCCESS, transferStatus: isWon ? SUCCESS : FAILED, uniqueId };
});

const talentType = ({ cardId }: CardData) => analysesCardConfig.getCardInfoByID(MathUtil.dec2hex(cardId))?.randAttrType;

// Overwrites one talent of the base card with one of the partner's. The partner is used up, and
// there is no roll.
serve('logic/card/CardAttrInherit', ({ baseUniqueId, inheritUniqueId, attrIndex, inheritAttrIndex }, player) => {
  const [base, partner] = [player.cards.get(baseUniqueId), player.cards.get(inheritUniqueId)];
  const [to, from] = [TALENT_FIELDS[attrIndex], TALENT_FIELDS[inheritAttrIndex]];
  if (!base || !partner) return CARD_NOT_EXIST;
  if (base === partner || !to || !from) return INVALID_PARAM;
  if (partner.setTradeFlag === LOCKED) return CARD_DELETE_FAILED;
  // The chosen slot of the base card must already hold a talent, so this replaces talents and
  // never fills an empty slot.
  if (!base[to[0]] || !partner[from[0]]) return GAME_CODE.CARD_RAND_ATTR_NOT_FOUND;
  if (Math.min(base.randAttrTime, partner.randAttrTime) < player.world.now()) return GAME_CODE.CARD_RAND_ATTR_EXPIRED;
  if (talentType(base) !== talentType(partner)) return GAME_CODE.CARD_RAND_ATTR_ERROR;
  // `1 - attrIndex` is the other slot: for slot 0 it looks at slot 1. This keeps a card from
  // having the same talent twice. The index can only be 0 or 1 here, as others have no entry in
  // `TALENT_FIELDS`.
  if (base[TALENT_FIELDS[1 - attrIndex]![0]] === partner[from[0]]) return GAME_CODE.CARD_RAND_ATTR_SAME;
  player.award(analysesCardConfig.getCardInheritAttrRuleByLevel(partner.level)?.arrBackMaterials ?? []);
  // Kind and grade move together, but `randAttrTime` stays that of the base card, whatever time
  // the partner had left.
  player.updateCards([{ ...base, [to[0]]: partner[from[0]], [to[1]]: partner[from[1]] }], [inheritUniqueId]);
  return SUCCESS;
});
