/** Repairs all models of a type, one after the other. */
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

export async function markModelsInUse(modelType: number): Promise<void> {
  for (const info of analysesCardConfig.getModelInfoByType(modelType)) {
    if (info.status || !(await loadSkeletonOf(info))) continue;
    await saveModelInfo(info, { ...QUIET, changes: { status: 1 } });
  }
}

export async function refreshTotalFrames(modelType: number): Promise<void> {
  const body = new SkeletonBody('ruler');
  await mendAll(modelType, async (data) => {
    const skeleton = await loadSkeletonOf(data);
    if (!skeleton) return false;
    body.skeleton.show(skeleton, data.modelID);
    return recountFrames(data.arrActionList, (name) => body.totalFrame(name));
  });
  body.node.destroy();
}

/** Sets the layer of all models that have the lowest one, since that may mean that nobody has ever set it. */
export const fillMapHashLayers = (modelType: number): Promise<void> =>
  mendAll(modelType, (data) => {
    if (data.mapHashValue !== MAP_HASH_LAYER.FOOD_BOTTOM) return false;
    data.mapHashValue = hashLayerOf(data);
    return data.mapHashValue !== MAP_HASH_LAYER.FOOD_BOTTOM;
  });

/** @param mend changes a copy of the server's record, and returns whether to save it */
async function mendAll(modelType: number, mend: (data: ModelData) => boolean | Promise<boolean>): Promise<void> {
  for (const info of analysesCardConfig.getModelInfoByType(modelType)) {
    const data = structuredClone(await fetchModelData(info));
    if (!data) continue;
    settle(data);
    if (!(await mend(data))) continue;
    if (await saveModelData(data, QUIET)) slideTips.addTips(`${info.modelName}保存成功`);
  }
}
