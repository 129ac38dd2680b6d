import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { MODEL_CAMP } from '../../../define';
import type { Point } from '../../../engine';
import type { BattleCardData } from '../../../protocols/records';
import { BattleRandom } from '../control/battleRandom';
import { EntityModel } from '../model/EntityModel';
import { vector } from '../model/records';
import type { BattleEntityView } from './BattleEntityView';
import { isDrawnByClips } from './look';

/**
 * Lets a view show a card in its pose, at a point of the view's parent. The model is made for this alone, with dice of
 * its own. Answers it, or null when the card's data or art are not loaded: the view then stays as it was.
 */
export function previewEntity(
  view: BattleEntityView,
  card: BattleCardData,
  { x, y }: Point,
  skeletonData = analysesBattleConfig.getSkeletonData(card.modelType, card.modelID),
): EntityModel | null {
  const modelData = analysesCardConfig.getModelData(card.modelID);
  if (!modelData || !(skeletonData || isDrawnByClips(modelData))) return null;
  const model = new EntityModel(new BattleRandom());
  model.initModelData(modelData, vector(x, y));
  model.modelCamp = MODEL_CAMP.SYSTEM;
  model.updateBattleCardData(card);
  model.runAction(modelData.cardActionID);
  view.initEntityData(model, skeletonData);
  return model;
}
