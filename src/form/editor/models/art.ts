/** Loads the art of models. In the editor a model may have none yet, so files that don't exist aren't requested. */
import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { ModelInfo } from '../../../config/records/card';
import { loader } from '../../../core/loader';
import { fixed } from '../../../define/fixed';
import { assets } from '../../../engine';
import type { ModelData } from '../../../protocols/records';
import type { SkeletonData } from '../../../scene/battle/view/bodies';
import { isDrawnByClips } from '../../../scene/battle/view/look';

type Model = ModelInfo | ModelData;

const placeOf = ({ modelType, resourceID }: Model) => `${fixed.distModelResourceDir[modelType]}/${resourceID}`;

export async function loadSkeletonOf(model: Model): Promise<SkeletonData | null> {
  const isThere = assets.hasFile(`spine/${placeOf(model)}/root`);
  return isThere ? loader.loadEntityModelSpine(model.resourceID, model.modelType) : null;
}

/**
 * Loads a model's art; null when there is none. A model with clips has no skeleton: its view finds the clips itself.
 */
export async function loadArtOf(data: ModelData): Promise<{ skeleton: SkeletonData | null } | null> {
  if (isDrawnByClips(data)) return (await loadClips(data.modelID)) ? { skeleton: null } : null;
  const skeleton = await loadSkeletonOf(data);
  return skeleton && { skeleton };
}

async function loadClips(modelID: string): Promise<boolean> {
  const info = analysesCardConfig.getModelInfoByID(modelID);
  if (!info || !assets.hasFile(`animation/${placeOf(info)}`)) return false;
  await analysesBattleConfig.loadClipsByID(modelID);
  return analysesBattleConfig.getAnimationNodeByID(modelID) !== undefined;
}
