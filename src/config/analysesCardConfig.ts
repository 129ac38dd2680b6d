import { CommonUtil } from '../core/commonUtil';
import { MathUtil } from '../core/mathUtil';
import { TimeUtil } from '../core/timeUtil';
import {
  CARD_FRESH_INFO,
  CARD_UPGRADE_TYPE,
  COST_TYPE,
  GAME_CODE,
  ITEM_BIND_STATUS,
  MODEL_ACTION_RATE,
  RAND_ATTR_ITEM_TYPE,
} from '../define';
import type { BattleCardData, CardData, RoleSkillData, TrainSkillData } from '../protocols/records';
import { analysesCookeryConfig } from './analysesCookeryConfig';
import { analysesPropConfig, RAND_ATTR_DAYS } from './analysesPropConfig';
import { analysesRoleConfig } from './analysesRoleConfig';
import { CardTables } from './cardTables';
import { createdModelIDs } from './createdModels';
import type { RandAttrRule, TrainSkillLevel } from './records/card';
import type { CurrencyMap } from './records/prop';

/** Cost and chance of an upgrade or transfer of a card. The chance is in hundredths of a percent. */
export interface RateResult {
  code: GAME_CODE;
  baseProbability: number;
  /** How each currency changes, by COST_TYPE; costs are negative. */
  distDeltaBaseValues: CurrencyMap;
}

/** One slot for a random attribute of a card; `attrId` is 0 in an empty slot. */
export interface CardAttrValue {
  itemType: RAND_ATTR_ITEM_TYPE;
  cardId: number;
  level: number;
  slotIndex: number;
  attrId: number;
  attrLevel: number;
  attrValue1: number;
  attrValue2: number;
}

/** The value of `randAttrTime` for random attributes that never expire. */
export const FOREVER = 2147483647;
/** Cards whose `randAttrType` is at least this have fixed attributes in place of random ones. */
const FIXED_RAND_ATTR_TYPE = 100;

const upTo = (value: number) => `至${value}`;
const percent = (value: number) => `${value}%`;
/** Converts a time from logic frames of the battle to seconds. */
const seconds = (value: number) => `${MathUtil.toFixedStr(value * MODEL_ACTION_RATE, 2)}秒`;

/** How the value of a star level is written, by what it improves. Other values are written as plain numbers. */
const STAR_VALUE_TEXTS: Record<number, (value: number) => string> = {
  [CARD_UPGRADE_TYPE.ATTACK_POWER]: upTo,
  [CARD_UPGRADE_TYPE.STRENGTH]: upTo,
  [CARD_UPGRADE_TYPE.HURT_PERCENT]: percent,
  [CARD_UPGRADE_TYPE.CONTINUED_HURT]: percent,
  [CARD_UPGRADE_TYPE.COOLING_SPEED]: seconds,
  [CARD_UPGRADE_TYPE.PRODUCTION_SPEED]: seconds,
  [CARD_UPGRADE_TYPE.ATTACK_SPEED]: seconds,
  [CARD_UPGRADE_TYPE.ATTACK_READY_TIME]: seconds,
  [CARD_UPGRADE_TYPE.ATTACK_FREQUENCY]: seconds,
  [CARD_UPGRADE_TYPE.BLOW_AWAY_TIME]: seconds,
  [CARD_UPGRADE_TYPE.MUNCH_TIME]: seconds,
};

/** Tables of models and cards, and previews of what upgrades cost and give. The server decides the outcome. */
export class AnalysesCardConfig extends CardTables {
  /**
   * Calculates the chance and the cost of raising a card's star level.
   * @param extraCurrency MONEY or INSURANCE paid for a better chance, or 0
   * @param cloverId an assistant prop, or 0
   * @param vipMultiplier the VIP level's bonus; 1 changes nothing
   * @param privilegeBonus in hundredths of a percent, like the chance
   * @param insuranceCount the player's insurance counter of this star level
   */
  calculateUpgradeCardRate(
    card: Pick<CardData, 'level'>,
    materials: Pick<CardData, 'cardId' | 'level' | 'bind'>[],
    extraCurrency: number,
    cloverId: number,
    vipMultiplier: number,
    roleSkillBonus: number,
    privilegeBonus: number,
    insuranceCount: number,
  ): RateResult & { bind: ITEM_BIND_STATUS } {
    const deltas = { [COST_TYPE.COIN]: 0, [COST_TYPE.MONEY]: 0, [COST_TYPE.INSURANCE]: 0 } as CurrencyMap;
    const result = {
      code: GAME_CODE.SUCCESS,
      bind: ITEM_BIND_STATUS.UN_BIND,
      baseProbability: 0,
      distDeltaBaseValues: deltas,
    };
    const fail = (code: GAME_CODE) => Object.assign(result, { code });

    const rule = this.getCardUpgradeRuleByLevel(card.level);
    if (!rule) return fail(GAME_CODE.CONFIG_NOT_EXIST);

    let currencyBonus = 0;
    if (extraCurrency) {
      const cost = rule.distCostCurrency[extraCurrency] ?? -1;
      const bonus = rule.distProbability[extraCurrency] ?? -1;
      if (cost < 0 || bonus < 0) return fail(GAME_CODE.CHECK_CONFIG_ERROR);
      spend(deltas, extraCurrency, this.getUpgradeChangeInsurance(card.level, insuranceCount) || cost);
      if (cost > 0) currencyBonus = bonus;
    }
    spend(deltas, COST_TYPE.COIN, rule.distCostCurrency[COST_TYPE.COIN]);

    const rates: number[] = [];
    for (const material of materials) {
      const weightId = this.getCardUpgradeWeightByID(MathUtil.dec2hex(material.cardId))?.weightId;
      const row = rule.arrWeightLevel.find((entry) => entry.level === material.level && entry.weightId === weightId);
      if (!row) return fail(GAME_CODE.CHECK_CONFIG_ERROR);
      rates.push(row.probability);
      if (material.bind) result.bind = ITEM_BIND_STATUS.BIND_ED;
    }

    let bonus = 0;
    if (cloverId) {
      const clover = analysesPropConfig.getAssistantInfoByID(MathUtil.dec2hex(cloverId));
      if (!clover) return fail(GAME_CODE.CHECK_CONFIG_ERROR);
      bonus += clover.ratio - 1;
      for (const cost of Object.values(clover.distCostCurrency)) spend(deltas, COST_TYPE.COIN, cost);
      if (clover.bind) result.bind = ITEM_BIND_STATUS.BIND_ED;
    }
    if (extraCurrency === COST_TYPE.INSURANCE) result.bind = ITEM_BIND_STATUS.BIND_ED;
    bonus += Math.abs(vipMultiplier) - 1 + roleSkillBonus;

    // The best material counts fully, each of the others only a third.
    const [best = 0, ...others] = rates.sort((a, b) => b - a);
    const rate = others.reduce((sum, other) => sum + other / 3, best);
    result.baseProbability = rate > 0 ? rate * (1 + bonus) + privilegeBonus + currencyBonus : rate;
    return result;
  }

  /**
   * How much of the extra currency is needed at this value of the insurance counter; 0 if the star level has no rule.
   */
  getUpgradeChangeInsurance(star: number, insuranceCount: number): number {
    const rule = this.distCardUpgradeInsurance[star];
    if (!rule) return 0;
    return (
      rule.arrInsuranceCounts.findLast((entry) => entry.index <= insuranceCount)?.changeInsurance ?? rule.beginInsurance
    );
  }

  /** Calculates the chance and the cost of turning a card into the next one of its transfer line. */
  calculateTransferCardRate(
    card: Pick<CardData, 'cardId'>,
    extraCurrency: number,
    vipMultiplier: number,
    privilegeBonus: number,
    roleSkillBonus: number,
  ): RateResult {
    const deltas = { [COST_TYPE.COIN]: 0 } as CurrencyMap;
    const rule = this.getCardTransferByID(MathUtil.dec2hex(card.cardId));
    if (!rule) return { code: GAME_CODE.CONFIG_NOT_EXIST, baseProbability: 0, distDeltaBaseValues: deltas };

    spend(deltas, COST_TYPE.COIN, rule.distCostCurrency[COST_TYPE.COIN]);
    if (extraCurrency) spend(deltas, extraCurrency, rule.distCostCurrency[extraCurrency]);
    const bonus = Math.abs(vipMultiplier) - 1 + roleSkillBonus;
    const currencyBonus = (extraCurrency && rule.distProbability[extraCurrency]) || 0;
    const rate = rule.distProbability[COST_TYPE.COIN] ?? 0;
    return {
      code: GAME_CODE.SUCCESS,
      baseProbability: rate > 0 ? rate * (1 + bonus) + privilegeBonus + currencyBonus : rate,
      distDeltaBaseValues: deltas,
    };
  }

  /** The skill level reached with these points, the points left over, and the points that the next level costs. */
  getSkillLevelByPoint(baseCardID: string, skillPoint: number) {
    const levels = this.distTrainSkillLevels[baseCardID] ?? [];
    let currentLevel = 0;
    let currentPoint = skillPoint;
    let nextPoint = 0;
    for (const entry of levels) {
      if (currentPoint < entry.skillPoint) {
        nextPoint = entry.skillPoint;
        break;
      }
      currentLevel = entry.level;
      currentPoint -= entry.skillPoint;
    }
    if (currentLevel >= this.getTopSkillLevel(baseCardID)) {
      currentPoint = levels.at(-1)?.skillPoint ?? 0;
      nextPoint = currentPoint;
    }
    return { currentLevel, currentPoint, nextPoint };
  }

  /**
   * The skill level that counts in battles. A level that costs too much is skipped, and later levels may still be
   * reached. `getSkillLevelByPoint` stops at the first level that costs too much.
   */
  getTrainSkillLevelByPoint(baseCardID: string, skillPoint: number): TrainSkillLevel | undefined {
    let level = 0;
    let points = skillPoint;
    for (const entry of this.distTrainSkillLevels[baseCardID] ?? []) {
      if (points < entry.skillPoint) continue;
      level = entry.level;
      points -= entry.skillPoint;
    }
    return this.getTrainSkillLevelByID(baseCardID, level);
  }

  getCardAttrValueList(card: CardData): CardAttrValue[] {
    const slots = [
      [card.randAttr1, card.randAttr2],
      [card.randAttr3, card.randAttr4],
    ] as const;
    return slots.map(([attrId, attrLevel], slotIndex) => {
      const entry = attrId > 0 && attrLevel > 0 ? this.getCardRandAttrByLevel(attrId, attrLevel) : null;
      return {
        itemType: RAND_ATTR_ITEM_TYPE.CARD,
        cardId: card.cardId,
        level: card.level,
        slotIndex,
        attrId,
        attrLevel,
        attrValue1: entry?.value1 ?? 0,
        attrValue2: entry?.value2 ?? 0,
      };
    });
  }

  /** Removes random attributes that the card's star level does not allow, and draws the missing ones. */
  updateCardRandAttr(card: CardData, roleSkill: Pick<RoleSkillData, 'skillId' | 'skillLevel'> | null): CardData {
    const { firstRandAttrCardLevel, secondRandAttrCardLevel } = CARD_FRESH_INFO;
    const hasFirst = card.level >= firstRandAttrCardLevel;
    const hasSecond = card.level >= secondRandAttrCardLevel;
    if (card.randAttr3 > 0 && !hasSecond) Object.assign(card, { randAttr3: 0, randAttr4: 0 });
    if (card.randAttr1 > 0 && !hasFirst) Object.assign(card, { randAttr1: 0, randAttr2: 0, randAttrTime: 0 });

    const bonusWeight =
      roleSkill && roleSkill.skillLevel > 0
        ? (analysesRoleConfig.getRoleSkillTaskByLevel(roleSkill.skillId, roleSkill.skillLevel)?.addValue ?? 0)
        : 0;
    const type = this.getCardInfoByID(MathUtil.dec2hex(card.cardId))?.randAttrType;
    if (type === undefined) return card;

    const first = card.randAttr1 === 0 && hasFirst && this.randCardAttr(1, type, card.randAttr3, bonusWeight);
    if (first) Object.assign(card, { randAttr1: first.attrId, randAttr2: first.attrLevel });
    const second = card.randAttr3 === 0 && hasSecond && this.randCardAttr(2, type, card.randAttr1, bonusWeight);
    if (second) Object.assign(card, { randAttr3: second.attrId, randAttr4: second.attrLevel });
    if ((first || second) && card.randAttrTime !== FOREVER) card.randAttrTime = TimeUtil.systemTime(RAND_ATTR_DAYS);
    return card;
  }

  /**
   * Draws a weighted random attribute for a slot, other than `otherAttrId`. `bonusWeight` is added to levels above 1.
   */
  randCardAttr(slot: number, randAttrType: number, otherAttrId: number, bonusWeight: number): RandAttrRule | null {
    const rows = (this.getCardAttrRandRuleList(randAttrType) ?? []).filter(
      (row) => (row.attrPos === 0 || row.attrPos === slot) && row.attrId !== otherAttrId,
    );
    const weightOf = (row: RandAttrRule) => row.probability + (row.attrLevel > 1 ? bonusWeight : 0);
    const total = rows.reduce((sum, row) => sum + weightOf(row), 0);
    if (total <= 0) return null;

    let draw = Math.floor(Math.random() * total);
    for (const row of rows) {
      if (draw < weightOf(row)) return row;
      draw -= weightOf(row);
    }
    return null;
  }

  /** The battle values of a card from the tables at this star level, without any player's bonuses. */
  getBattleCardData(modelID: string, star: number): BattleCardData | null {
    const info = this.getCardInfoByID(modelID);
    return info
      ? CommonUtil.configuredBattleCard(info, this.starValues(modelID, star), { modelID, level: star })
      : null;
  }

  /**
   * The battle values of a player's card, with the player's bonuses from training, talents and dishes.
   * @param cookeryLevels the player's dishes, by numeric id
   * @param now the server's time, which decides whether talents have expired
   */
  getLocalBattleCardData(
    card: CardData,
    train: Pick<TrainSkillData, 'skillPoint'> | null,
    cookeryLevels: Record<number, number>,
    now?: number,
  ): BattleCardData | null {
    const modelID = MathUtil.dec2hex(card.cardId);
    const info = this.getCardInfoByID(modelID);
    if (!info) return null;

    const fixedAttrs = info.randAttrType >= FIXED_RAND_ATTR_TYPE && this.getCardAttrRandRuleList(info.randAttrType);
    const cookeries = Object.keys(analysesCookeryConfig.getCookeryIdByModelID(modelID)).flatMap((cookeryID) => {
      const level = cookeryLevels[MathUtil.hex2int(cookeryID)];
      return (level && analysesCookeryConfig.getCookeryAttrByModelID(modelID, cookeryID, level)) || [];
    });
    return CommonUtil.convertBattleCardData(
      card,
      info,
      this.starValues(modelID, card.level),
      train ? this.skillValues(MathUtil.dec2hex(info.baseCardId), train.skillPoint) : {},
      CommonUtil.convertCardRandAttr(card, fixedAttrs || [], this.distRandAttrs, now),
      cookeries,
    );
  }

  calculationStarValue(upgradeType: number, value: number): string {
    return (STAR_VALUE_TEXTS[upgradeType] ?? String)(value);
  }

  /** The models that this model's scripts create, as a set {id: id}. Throws if the model's data are not loaded. */
  getModelScriptModelIDs(modelID: string): Record<string, string> {
    const data = this.getModelData(modelID);
    if (!data) throw new Error(`${modelID}数据未加载`);
    return createdModelIDs(data);
  }

  private starValues(modelID: string, star: number): Record<number, number | undefined> {
    const cardStar = this.getCardStarByID(modelID);
    return cardStar ? CommonUtil.covertCardStar(star, cardStar) : {};
  }

  private skillValues(baseCardID: string, skillPoint: number): Record<number, number | undefined> {
    const level = this.getTrainSkillLevelByPoint(baseCardID, skillPoint)?.level;
    const attr = this.getCardSkillAttrsByID(baseCardID);
    return attr && level !== undefined ? CommonUtil.convertSkillAttr(level, attr) : {};
  }
}

function spend(deltas: CurrencyMap, currency: number, cost = 0): void {
  deltas[currency] = (deltas[currency] ?? 0) - cost;
}

export const analysesCardConfig = new AnalysesCardConfig();
