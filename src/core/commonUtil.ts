import type { CardBattleValues, CardInfo, RandAttr, RandAttrRule } from '../config/records/card';
import type { CookeryBonus } from '../config/records/cookery';
import { BATTLE_ATTR_ADD_TYPE, CARD_BATTLE_ATTR_TYPE } from '../define';
import type { BattleCardData, CardData, CardRandAttr } from '../protocols/records';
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
  const card: BattleCardData = {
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
    fireCost: info.fireCost,
    upFireCost: info.upFireCost,
    coolingTime: info.coolingTime,
    startCool: info.startCool,
    removeTime: info.removeTime,
    defaultHp1: info.defaultHp1,
    defaultHp2: info.defaultHp2,
    defaultAttack1: info.defaultAttack1,
    defaultAttack2: info.defaultAttack2,
    defaultTime1: info.defaultTime1,
    defaultTime2: info.defaultTime2,
    uin: 0,
    star: 0,
    ...own,
  };
  for (const [type, value] of Object.entries(values)) {
    const field = VALUE_FIELDS[Number(type)];
    if (field && value !== undefined) card[field] = value;
  }
  return card;
}

/** The random attributes that hold now, then the fixed ones, by attribute id. */
function convertCardRandAttr(
  card: CardData,
  fixedAttrs: Pick<RandAttrRule, 'attrId' | 'attrLevel'>[],
  randAttrs: Record<number, RandAttr>,
): Record<number, CardRandAttr> {
  const holds = card.randAttrTime === 0 || card.randAttrTime > TimeUtil.getTimestamp();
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

/** The type alone decides between raising and lowering; the sign of the amount does not count. */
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

/** A held card as it fights: a skill's value wins over the star's, and dishes change the result. */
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

/** Signs a call for the hall: the record's values and the key, as UTF-8 with one character a byte. */
function generateSignature(values: Record<string, string | number>, key: string): string {
  const bytes = new TextEncoder().encode([...Object.values(values), key].join());
  return String.fromCharCode(...bytes);
}

export const CommonUtil = {
  configuredBattleCard,
  convertCardRandAttr,
  convertCookeryAttr,
  convertBattleCardData,
  generateSignature,
};
