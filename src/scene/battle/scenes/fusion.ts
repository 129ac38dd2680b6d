import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { MathUtil } from '../../../core/mathUtil';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { cardServerData } from '../../../data/cardServerData';
import { gameServerData } from '../../../data/gameServerData';
import { roleServerData } from '../../../data/roleServerData';
import { DIST_FUSION_MODEL_LEVEL, MAP_TYPE, TRAINED_PAST_TOP } from '../../../define';
import type { BattleCardData, CardData } from '../../../protocols/records';
import type { Battle } from '../control/BattleBaseControl';
import { type Growth, levelOf } from '../rules/growth';
import type { GridCell } from '../world/Ground';

// A card that is placed on another card of its kind makes the standing card grow.

/** From this level on, cards only grow by turning into the next card of their transfer line. */
const PLAIN_LEVEL_MAX = 12;

/** The card's place in its transfer line, the cards that it turns into one after another; -1 if it has no line. */
const gradeOf = ({ baseCardId, modelID }: BattleCardData): number =>
  analysesCardConfig.getBattleTransferGradeByID(MathUtil.dec2hex(baseCardId), modelID);

/**
 * The card that a standing card becomes when the owned card is placed on it: the same card with one level more, or the
 * next card of its transfer line.
 */
export function grownCard(owned: CardData, standing: BattleCardData): CardData {
  const old = levelOf(standing);
  const level = Math.max(old, owned.level);
  const grade = gradeOf(standing);
  if (grade < 0 || !(old in DIST_FUSION_MODEL_LEVEL))
    return { ...owned, level: old < PLAIN_LEVEL_MAX ? level + 1 : level };
  const next = analysesCardConfig.getCardTransferIDByGrade(MathUtil.dec2hex(standing.baseCardId), grade + 1);
  return next ? { ...owned, cardId: MathUtil.hex2int(next), level } : { ...owned, level: level + 1 };
}

/** Instead of a growth: the standing card has reached the last level that others of its kind can give it. */
export const FULL_GROWN = 'fullGrown';

/**
 * What the model in a cell would become if the card was placed on it. Null if no card of the same kind stands there: the
 * new card is then placed as usual.
 */
export function growthIn(battle: Battle, card: BattleCardData, cell: GridCell): Growth | typeof FULL_GROWN | null {
  const layer = analysesCardConfig.getModelData(card.modelID)?.mapHashValue;
  const model = layer === undefined ? null : battle.hash.getMapGridModel(layer, cell.column, cell.row);
  const standing = model?.ownCardData;
  if (!standing || model.modelData.modelID !== card.modelID) return null;
  const held = heldCard(battle, card.uniqueId);
  const grown = held && convertBattleCardData(grownCard(held, standing));
  if (!grown || !analysesCardConfig.getModelData(grown.modelID)) return null;
  const isSame = grown.modelID === card.modelID && levelOf(grown) === levelOf(standing);
  return isSame ? FULL_GROWN : { model, card: { ...grown, uin: card.uin } };
}

/** The player's own record of a card in his hand. A season on the islands has cards of its own. */
function heldCard({ mapInfo }: Battle, uniqueId: string): CardData | undefined {
  const seasonal = mapInfo?.mapType === MAP_TYPE.FUSION ? cardServerData.getFusionCardData(uniqueId) : undefined;
  return seasonal ?? cardServerData.getCardDataByUID(uniqueId);
}

/**
 * The values of this card at a star level, grown out of the player's own card of the same kind: the one in his hand, or
 * else the best that he owns. Null for kinds that he doesn't own.
 */
export function ownCardAt(battle: Battle, modelID: string, level: number): BattleCardData | null {
  const kind = analysesCardConfig.getCardInfoByID(modelID)?.baseCardId;
  if (kind === undefined) return null;
  const inHand = battle.arrBattleCardMenuDataList.filter(({ baseCardId }) => baseCardId === kind);
  const { uniqueId = '' } = inHand.find((card) => card.modelID === modelID) ?? inHand[0] ?? {};
  const forms = analysesCardConfig.getCardTransferByID(MathUtil.dec2hex(kind))?.arrTransCardIDList ?? [modelID];
  const held = heldCard(battle, uniqueId) ?? cardServerData.getBattleCardDataByIdList(forms, systemTimeMgr.systemTime);
  const card = held && convertBattleCardData({ ...held, cardId: MathUtil.hex2int(modelID), level });
  return card && { ...card, uin: battle.currentUin };
}

/** The values of an owned card in battle, with the player's training, dishes and card level. */
export function convertBattleCardData(card: CardData): BattleCardData | null {
  const info = analysesCardConfig.getCardInfoByID(MathUtil.dec2hex(card.cardId));
  if (!info) return null;
  const train = roleServerData.getTrainSkillDataByID(info.baseCardId) ?? null;
  const now = systemTimeMgr.systemTime;
  if (train?.trainType === TRAINED_PAST_TOP && train.endTime < now) train.skillPoint = 0;
  const battleCard = analysesCardConfig.getLocalBattleCardData(card, train, gameServerData.distCookeryLevel, now);
  const level = cardServerData.getCardLevelDataById(info.baseCardId)?.level;
  const bonuses = analysesCardConfig.getCardLevelUpInfoByID(MathUtil.dec2hex(info.baseCardId))?.arrLevelValueList;
  if (battleCard && level !== undefined) battleCard.defaultAttack1 += bonuses?.[level] ?? 0;
  return battleCard;
}
