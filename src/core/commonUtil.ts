import type {
  CardBattleValues,
  CardInfo,
  CardSkillAttr,
  CardStar,
  RandAttr,
  RandAttrRule,
} from '../config/records/card';
import type { CookeryBonus } from '../config/records/cookery';
import type { GemLevel } from '../config/records/equip';
import { BATTLE_ATTR_ADD_TYPE, CARD_BATTLE_ATTR_TYPE, CARD_MAX_LEVEL, MODEL_TYPE } from '../define';
import type { BattleCardData, CardData, CardRandAttr, EquipData } from '../protocols/records';
import { MathUtil } from './mathUtil';
import { TimeUtil } from './timeUtil';

/** Battle values by CARD_BATTLE_ATTR_TYPE. */
type BattleValues = Record<number, number | undefined>;

/** The field of each battle value. */
const VALUE_FIELDS: Record<number, keyof CardBattleValues> = {
  [CARD_BATTLE_ATTR_TYPE.FIRE_COST]: 'fireCost',
  [CARD_BATTLE_ATTR_TYPE.UP_CARD_COST]: 'upFireCost',
  [CARD_BATTLE_ATTR_TYPE.COOLING_TIME]: 'coolingTime',
  [CARD_BATTLE_ATTR_TYPE.START_COOL]: 'startCool',
  [CARD_BATTLE_ATTR_TYPE.REMOVE_TIME]: 'removeTime',
  [CARD_BATTLE_ATTR_TYPE.HP1]: 'defaultHp1',
  [CARD_BATTLE_ATTR_TYPE.HP2]: 'defaultHp2',
  [CARD_BATTLE_ATTR_TYPE.ATTACK1]: 'defaultAttack1',
  [CARD_BATTLE_ATTR_TYPE.ATTACK2]: 'defaultAttack2',
  [CARD_BATTLE_ATTR_TYPE.TIME1]: 'defaultTime1',
  [CARD_BATTLE_ATTR_TYPE.TIME2]: 'defaultTime2',
};

/** A battle card with the configured values; `values` replaces some of them, `own` sets what is not configured. */
function configuredBattleCard(info: CardInfo, values: BattleValues, own: Partial<BattleCardData>): BattleCardData {
  const battleValues = Object.entries(VALUE_FIELDS).map(([type, field]) => [
    field,
    values[Number(type)] ?? info[field] ?? 0,
  ]);
  return {
    uniqueId: '',
    modelID: info.modelID,
    cardId: info.cardId,
    baseCardId: info.baseCardId,
    level: 0,
    skillLevel: 0,
    modelType: info.modelType,
    battleCardType: info.battleCardType,
    maxPutOnMap: info.maxPutOnMap,
    expiredTime: 0,
    cardTransGrade: info.cardTransGrade,
    distRandAttrs: {},
    ...(Object.fromEntries(battleValues) as CardBattleValues),
    uin: 0,
    star: 0,
    ...own,
  };
}

/** The battle value that a card has at a star level. */
const covertCardStar = (star: number, cardStar: CardStar): BattleValues => ({
  [cardStar.starType]: cardStar.arrStarValues[star],
});
/** The battle value that a card has at the level of a trained skill. */
const convertSkillAttr = (level: number, attr: CardSkillAttr): BattleValues => ({
  [attr.skillType]: attr.arrSkillAttrValues[level],
});

/** A model that a map, a wave or a drop brings, at a star level. A card's level above the highest star counts as 0. */
function convertBattleEntityData(
  modelID: string,
  level: number,
  info: CardInfo,
  cardStar?: CardStar | null,
): BattleCardData {
  const star = info.modelType === MODEL_TYPE.CARD && level > CARD_MAX_LEVEL ? 0 : level;
  return configuredBattleCard(info, cardStar ? covertCardStar(star, cardStar) : {}, { modelID, star });
}

/** A card's attributes by their id: the random ones unless they have expired, and the fixed ones, which win. */
function convertCardRandAttr(
  card: CardData,
  fixedAttrs: Pick<RandAttrRule, 'attrId' | 'attrLevel'>[],
  randAttrs: Record<number, RandAttr>,
  now = TimeUtil.getTimestamp(),
): Record<number, CardRandAttr> {
  const holds = card.randAttrTime === 0 || card.randAttrTime > now;
  const slots = [
    { attrId: card.randAttr1, attrLevel: card.randAttr2 },
    { attrId: card.randAttr3, attrLevel: card.randAttr4 },
  ];
  const active: Record<number, CardRandAttr> = {};
  for (const { attrId, attrLevel } of [...(holds ? slots : []), ...fixedAttrs]) {
    const level = randAttrs[attrId]?.arrAttrLevelList.find((entry) => entry.attrLevel === attrLevel);
    if (level) active[attrId] = level;
  }
  return active;
}

/** Whether a dish raises or lowers the value depends on its type alone, and not on the amount's sign. */
function convertCookeryAttr(value: number, cookery: CookeryBonus): number {
  const amount = Math.abs(cookery.attrAddValue);
  switch (cookery.addType) {
    case BATTLE_ATTR_ADD_TYPE.ATTR_ADD_TYPE_1:
      return value * (1 + amount / 10000);
    case BATTLE_ATTR_ADD_TYPE.ATTR_ADD_TYPE_2:
      return value * (1 - amount / 10000);
    case BATTLE_ATTR_ADD_TYPE.ATTR_ADD_TYPE_3:
      return value + amount;
    case BATTLE_ATTR_ADD_TYPE.ATTR_ADD_TYPE_4:
      return value - amount;
    default:
      return value;
  }
}

/** One of the player's cards as it fights: a skill's value replaces the star's, and dishes change the result. */
function convertBattleCardData(
  card: CardData,
  info: CardInfo,
  starValues: BattleValues,
  skillValues: BattleValues,
  distRandAttrs: Record<number, CardRandAttr>,
  cookeries: CookeryBonus[],
  extraAttack = 0,
): BattleCardData {
  const battleCard = configuredBattleCard(
    info,
    { ...starValues, ...skillValues },
    { uniqueId: card.uniqueId, cardId: card.cardId, distRandAttrs, star: card.level },
  );
  for (const cookery of cookeries) {
    const field = VALUE_FIELDS[cookery.attrType];
    if (field) battleCard[field] = Math.floor(convertCookeryAttr(battleCard[field], cookery));
  }
  battleCard.defaultAttack1 += extraAttack;
  return battleCard;
}

/** The signature of a call to the hall server: all values and the key, with commas between them. */
const generateSignature = (values: Record<string, string | number>, key: string): string =>
  MathUtil.utf8Encode([...Object.values(values), key].join());

// ---------------------------------------------------------------- spare

/** One of the player's cards with its plain values, without stars, skills and dishes. */
const covertBaseCardData = ({ uniqueId, cardId, level }: CardData, info: CardInfo): BattleCardData =>
  configuredBattleCard(info, {}, { uniqueId, cardId, level });

/** The gems in a piece of equipment, in their order; 0 stands for a closed slot and 1 for an empty one. */
const covertEquipGems = (
  { gem0, gem1, gem2 }: Pick<EquipData, 'gem0' | 'gem1' | 'gem2'>,
  gemLevels: Record<string, GemLevel>,
): GemLevel[] => [gem0, gem1, gem2].flatMap((gem) => (gem > 1 && gemLevels[MathUtil.dec2hex(gem)]) || []);

/** Copies those fields of the source that the target has too. */
function copyCommonValues(source: object, target: object): void {
  for (const [key, value] of Object.entries(source)) if (Object.hasOwn(target, key)) Reflect.set(target, key, value);
}

export const CommonUtil = {
  configuredBattleCard,
  covertCardStar,
  convertSkillAttr,
  convertBattleEntityData,
  convertCardRandAttr,
  convertCookeryAttr,
  convertBattleCardData,
  generateSignature,

  // Spare
  covertBaseCardData,
  covertEquipGems,
  copyCommonValues,
};
