/** Where the editor gets a model's records from, and how it saves them. */
import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { ModelInfo } from '../../../config/records/card';
import { http } from '../../../net/HttpUtil';
import type { ModelData } from '../../../protocols/records';
import { save, tellFailure } from '../kit';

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

/**
 * A copy to be edited. The hall is asked first, since saving an older record would undo what was stored since.
 * Null, and told, when the hall does not answer.
 */
export async function draftOf(info: ModelInfo): Promise<ModelData | null> {
  const { modelID, modelType, modelName } = info;
  const reply = await http.askModelData(modelID, modelType);
  if (!reply.isSucc) {
    tellFailure(`读取模型数据失败,error=${reply.err.message}`);
    return null;
  }
  if (reply.res.modelData) analysesCardConfig.setModelData(reply.res.modelData);
  const data = (await analysesBattleConfig.loadModelData(modelType, modelID)) ?? newModelData(info);
  return { ...structuredClone(data), modelName, modelType, resourceID: data.resourceID || modelID };
}

const newModelData = ({ modelID, modelType, resourceID }: ModelInfo): ModelData => ({
  ...{ modelID, modelType, resourceID, needModelID: '', bgModelID: 0, scale: 0.5 },
  ...{ hpParaValue: 0, shieldHpParaValue: 0, attackParaValue: 0, hitCount: 0, autoCheckHpDie: 0, ignoreShield: 0 },
  ...{ attribute: 0, attackType: 0, layer: 0, mapHashValue: 0 },
  ...{ initialActionID: 0, cardActionID: 0, arrActionList: [] },
});

type Messages = Pick<NonNullable<Parameters<typeof save>[2]>, 'saved' | 'failed'>;

const lastSaves = new WeakMap<ModelData, Promise<boolean>>();

/** Several screens and buttons save one draft: each waits for the one before, so that no older state arrives last. */
export function saveModelData(draft: ModelData, messages: Messages = {}): Promise<boolean> {
  const send = () =>
    save(draft, (copy) => http.ApiSaveModelData(copy), {
      keep: (sent, { modelData }) => analysesCardConfig.setModelData(modelData ?? sent),
      ...messages,
    });
  const saving = lastSaves.get(draft)?.then(send, send) ?? send();
  lastSaves.set(draft, saving);
  return saving;
}

export const saveModelInfo = (info: ModelInfo, messages: Messages = {}): Promise<boolean> =>
  save(info, (copy) => http.ApiSaveModelInfo(copy), {
    keep: (sent) => analysesCardConfig.updateModelInfo(sent),
    ...messages,
  });
