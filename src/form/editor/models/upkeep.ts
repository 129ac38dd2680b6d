/** Repairs all models of a type, one after the other. Each function returns whether all saves have succeeded. */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { MAP_HASH_LAYER } from '../../../define';
import { slideTips } from '../../../dialog/slideTips';
import type { ModelData } from '../../../protocols/records';
import { hashLayerOf } from '../../../scene/battle/model/BaseModel';
import { SkeletonBody } from '../../../scene/battle/view/bodies';
import { settle } from '../kit';
import { recountFrames } from './actions';
import { loadSkeletonOf } from './art';
import { fetchModelData, saveModelData, saveModelInfo } from './modelStore';

const QUIET = { saved: '', failed: '保存失败' };

export async function markModelsInUse(modelType: number): Promise<boolean> {
  let isDone = true;
  for (const info of analysesCardConfig.getModelInfoByType(modelType)) {
    if (info.status || !(await loadSkeletonOf(info))) continue;
    const used = { ...info, status: 1 };
    // This may take minutes. Only against its basis does a save see what colleagues have changed meanwhile.
    settle(used, info);
    isDone = (await saveModelInfo(used, QUIET)) && isDone;
  }
  return isDone;
}

export async function refreshTotalFrames(modelType: number): Promise<boolean> {
  const body = new SkeletonBody('ruler');
  const isDone = await mendAll(modelType, async (data) => {
    const skeleton = await loadSkeletonOf(data);
    if (!skeleton) return false;
    body.skeleton.show(skeleton, data.modelID);
    return recountFrames(data.arrActionList, (name) => body.totalFrame(name));
  });
  body.node.destroy();
  return isDone;
}

/** Sets the layer of all models that have the lowest one, since that may mean that nobody has ever set it. */
export const fillMapHashLayers = (modelType: number): Promise<boolean> =>
  mendAll(modelType, (data) => {
    if (data.mapHashValue !== MAP_HASH_LAYER.FOOD_BOTTOM) return false;
    data.mapHashValue = hashLayerOf(data);
    return data.mapHashValue !== MAP_HASH_LAYER.FOOD_BOTTOM;
  });

/** @param mend changes a copy of the server's record, and returns whether to save it */
async function mendAll(modelType: number, mend: (data: ModelData) => boolean | Promise<boolean>): Promise<boolean> {
  let isDone = true;
  for (const info of analysesCardConfig.getModelInfoByType(modelType)) {
    const data = structuredClone(await fetchModelData(info));
    if (!data) continue;
    settle(data);
    if (!(await mend(data))) continue;
    const isSaved = await saveModelData(data, QUIET);
    if (isSaved) slideTips.addTips(`${info.modelName}保存成功`);
    isDone &&= isSaved;
  }
  return isDone;
}
