/** Where the editor gets a model's battle data from. */
import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { ModelInfo } from '../../../config/records/card';
import { http } from '../../../net/HttpUtil';
import type { ModelData } from '../../../protocols/records';

/** The hall's record, which the cache then holds too. */
export async function fetchModelData({ modelID, modelType }: ModelInfo): Promise<ModelData | null> {
  const data = await http.ApiGetModelData(modelID, modelType);
  if (data) analysesCardConfig.setModelData(data);
  return data;
}

/** For showing a model: the cached or packaged record, or else the hall's. */
export async function findModelData(info: ModelInfo): Promise<ModelData | null> {
  return (await analysesBattleConfig.loadModelData(info.modelType, info.modelID)) ?? fetchModelData(info);
}
