import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { MathUtil } from '../../../core/mathUtil';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { cardServerData } from '../../../data/cardServerData';
import { gameServerData } from '../../../data/gameServerData';
import { roleServerData } from '../../../data/roleServerData';
import { DIST_FUSION_MODEL_LEVEL, MAP_TYPE } from '../../../define';
import type { BattleCardData, CardData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';
import type { GridCell } from '../world/MapGrid';

// A card that is put on its like makes that one grow.

/** From here on only a transfer line leads further. */
const PLAIN_LEVEL_MAX = 12;
/** A training that holds for a time only. */
const TIMED_TRAINING = 7;

/** Held cards carry their level as `star`, configured ones as `level`. */
const levelOf = ({ star, level }: BattleCardData): number => Math.max(star, level);

/** The card's place in its transfer line; -1 without one. */
const gradeOf = ({ baseCardId, modelID }: BattleCardData): number =>
  analysesCardConfig.getBattleTransferGradeByID(MathUtil.dec2hex(baseCardId), modelID);

/** Whether the card's like stands in the cell and can grow no more. */
export function isFullyGrown({ hash }: BattleBaseControl, card: BattleCardData, { column, row }: GridCell): boolean {
  const layer = analysesCardConfig.getModelData(card.modelID)?.mapHashValue;
  const standing = layer === undefined ? null : hash.getMapGridModel(layer, column, row)?.battleCardData;
  return standing?.modelID === card.modelID && gradeOf(card) < 0 && levelOf(standing) >= PLAIN_LEVEL_MAX;
}

/** What the owned card makes of the one that stands: a level more, or at some levels the next of its line. */
export function grownCard(owned: CardData, standing: BattleCardData): CardData {
  const old = levelOf(standing);
  const level = Math.max(old, owned.level);
  const grade = gradeOf(standing);
  if (grade < 0 || !(old in DIST_FUSION_MODEL_LEVEL))
    return { ...owned, level: old < PLAIN_LEVEL_MAX ? level + 1 : level };
  const next = analysesCardConfig.getCardTransferIDByGrade(MathUtil.dec2hex(standing.baseCardId), grade + 1);
  return next ? { ...owned, cardId: MathUtil.hex2int(next), level } : { ...owned, level: level + 1 };
}

/** Lets the model grow by the hand's card, and says how. */
export function fuse(model: EntityModel, { uniqueId, uin }: BattleCardData, mapType: number): 'model' | 'level' | null {
  const seasonal = mapType === MAP_TYPE.FUSION ? cardServerData.getFusionCardData(uniqueId) : undefined;
  const owned = seasonal ?? cardServerData.getCardDataByUID(uniqueId);
  const standing = model.battleCardData;
  const grown = owned && standing && convertBattleCardData(grownCard(owned, standing));
  if (!grown) return null;
  const modelData = analysesCardConfig.getModelData(grown.modelID);
  const isOther = modelData !== undefined && grown.modelID !== model.modelData.modelID;
  if (!isOther && levelOf(grown) === levelOf(standing)) return null;
  if (isOther) model.initModelData(modelData, model.position, false);
  model.updateBattleCardData({ ...grown, uin });
  return isOther ? 'model' : 'level';
}

/** A held card as it fights, with the player's training, dishes and card level. */
export function convertBattleCardData(card: CardData): BattleCardData | null {
  const info = analysesCardConfig.getCardInfoByID(MathUtil.dec2hex(card.cardId));
  if (!info) return null;
  const train = roleServerData.getTrainSkillDataByID(info.baseCardId) ?? null;
  if (train?.trainType === TIMED_TRAINING && train.endTime < systemTimeMgr.systemTime) train.skillPoint = 0;
  const battleCard = analysesCardConfig.getLocalBattleCardData(card, train, gameServerData.distCookeryLevel);
  const level = cardServerData.getCardLevelDataById(info.baseCardId)?.level;
  const bonuses = analysesCardConfig.getCardLevelUpInfoByID(MathUtil.dec2hex(info.baseCardId))?.arrLevelValueList;
  if (battleCard && level !== undefined) battleCard.defaultAttack1 += bonuses?.[level] ?? 0;
  return battleCard;
}
