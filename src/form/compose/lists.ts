/** The entries in the list of the compose house, for each tab. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { MathUtil } from '../../core/mathUtil';
import { cardLevelOf } from '../../data/cardLevels';
import { cardRecordOfModel, emptySlot, type ItemRecord } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { CARD_FRESH_INFO, DATA_TYPE, MODEL_TYPE } from '../../define';
import { UPGRADE_LIMIT_CARD, UPGRADE_MATERIAL_CARD } from '../../define/client';
import type { CardData } from '../../protocols/records';
import { cardChoices, cardInfoOf } from '../base/cardChoices';
import { isLocked } from '../base/lockCard';
import { firstMissing } from './makingRules';

const FIRST_TRANSFER_STAR = 9;
/** From this star on, a card is too precious to be given up for its talent. */
const PRECIOUS_STAR = 16;

export const modelIDOf = ({ cardId = 0 }: ItemRecord): string => MathUtil.dec2hex(cardId);

const typeOf = (card: CardData) =>
  modelIDOf(card) in UPGRADE_LIMIT_CARD ? undefined : analysesCardConfig.getModelInfoByID(modelIDOf(card))?.modelType;
const isPermanent = ({ expiredTime }: CardData) => expiredTime === 0;

export const isUpgradable = (card: CardData) =>
  !isLocked(card) && typeOf(card) === MODEL_TYPE.CARD && isPermanent(card);

export const upgradeEntries = () => cardChoices(isUpgradable);

export const mouseEntries = () =>
  cardChoices((card) =>
    modelIDOf(card) in UPGRADE_MATERIAL_CARD
      ? typeOf(card) !== undefined
      : typeOf(card) === MODEL_TYPE.ENEMY && isPermanent(card),
  );

export const transferRuleOf = (card: ItemRecord) => analysesCardConfig.getCardTransferByID(modelIDOf(card));

export const transferEntries = () =>
  cardChoices((card) => isPermanent(card) && card.level >= FIRST_TRANSFER_STAR && transferRuleOf(card) !== undefined);

/** Cards with a talent. With a type, only those that can pass a talent on to a card of that type. */
export const inheritEntries = (randAttrType = 0) =>
  cardChoices((card) => {
    const info = cardInfoOf(card);
    const hasTalent =
      card.level >= CARD_FRESH_INFO.firstRandAttrCardLevel && card.randAttrTime !== 0 && card.randAttr1 !== 0;
    if (!info || !hasTalent || !isPermanent(card)) return false;
    return !randAttrType || (card.level < PRECIOUS_STAR && !info.cardTransGrade && info.randAttrType === randAttrType);
  });

export const levelInfoOf = (entry: ItemRecord) => analysesCardConfig.getCardLevelUpInfoByID(modelIDOf(entry));

export const levelEntry = (cardId: number, level: number): ItemRecord => ({
  dataType: DATA_TYPE.LEVEL_CARD,
  cardId,
  level,
});

export const levelEntries = (): ItemRecord[] =>
  Object.values(analysesCardConfig.getCardLevelUpInfos())
    .sort((a, b) => a.order - b.order)
    .map((info) => levelEntry(MathUtil.hex2int(info.modelID), cardLevelOf(info)));

export const makingRuleOf = (entry: ItemRecord) => analysesCardConfig.getCardComposeRuleByID(modelIDOf(entry));

/** Whether the player has at least one of everything that is needed to make this card. */
export function isAvailable(entry: ItemRecord): boolean {
  const rule = makingRuleOf(entry);
  return rule !== undefined && !firstMissing(rule, ownedCount);
}

/** All kinds of cards that can be made. Their `uniqueId` is only a number to tell them apart. */
export function makingEntries(): ItemRecord[] {
  const kinds = Object.values(analysesCardConfig.getCardComposeRule()).map(({ cardID }, i) => ({
    ...cardRecordOfModel(cardID),
    uniqueId: String(i),
  }));
  return [
    ...kinds.filter(isAvailable).sort((a, b) => a.cardId - b.cardId),
    ...kinds.filter((kind) => !isAvailable(kind)),
    ...Array.from({ length: 3 - (kinds.length % 3) }, () => emptySlot()),
  ];
}
