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
 * Lets a view show a card in the pose of its picture, at a point of the view's parent. Returns the model, which is made
 * only for this; null if the card's data or art are not loaded, and the view is then not changed.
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
