/** Loads and saves the records of models for the editor. */
import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { completed } from '../../../config/columns';
import type { ModelInfo } from '../../../config/records/card';
import { ModelShape } from '../../../config/records/model';
import type { Reply } from '../../../dialog/request';
import { http } from '../../../net/HttpUtil';
import { refusalAsReply } from '../../../net/success';
import type { ModelData } from '../../../protocols/records';
import { changesOf, inTurn, save, settle, tellFailure, track } from '../kit';

const whole = (data: ModelData): ModelData => completed(ModelShape, data, `the battle data of ${data.modelID}`) ?? data;

/** The latest save of each model that is being saved. */
const saves = new Map<string, Promise<unknown>>();

/** Makes battles load the art again after a change of `resourceID`, since they store art under the model's id. */
function forgetReplacedArt(old: ModelInfo | ModelData | undefined, model: ModelInfo | ModelData): void {
  if (old && old.resourceID !== model.resourceID) analysesBattleConfig.forgetArt(model.modelType, model.modelID);
}

function keepModelData(data: ModelData): void {
  forgetReplacedArt(analysesCardConfig.getModelData(data.modelID), data);
  analysesCardConfig.setModelData(data);
}

/**
 * Fetches and caches a model's record from the hall server; null when there is none. A late answer doesn't replace a record
 * that was saved meanwhile.
 */
export async function fetchModelData({ modelID, modelType }: ModelInfo): Promise<ModelData | null> {
  await saves.get(modelID);
  const cached = analysesCardConfig.getModelData(modelID);
  const data = await http.ApiGetModelData(modelID, modelType);
  if (data && cached === analysesCardConfig.getModelData(modelID)) keepModelData(data);
  return data;
}

/**
 * Makes a copy of a model's record for editing. It is always fetched first, since the cached one may be older. When the
 * server doesn't answer, this tells the user and returns null. One that answers with an error has no record: the reply has
 * no code that could say so.
 */
export async function draftOf(info: ModelInfo): Promise<ModelData | null> {
  const { modelID, modelType, modelName } = info;
  await saves.get(modelID);
  const reply = refusalAsReply(await http.askModelData(modelID, modelType));
  if (!reply.isSucc) {
    tellFailure(`读取模型数据失败,error=${reply.err.message}`);
    return null;
  }
  const data =
    (reply.res.modelData && whole(reply.res.modelData)) ??
    (await analysesBattleConfig.loadModelData(modelType, modelID)) ??
    newModelData(info);
  const draft = { ...structuredClone(data), modelName, modelType, resourceID: data.resourceID || modelID };
  settle(draft);
  return draft;
}

const newModelData = ({ modelID, modelType, resourceID }: ModelInfo): ModelData => ({
  modelID,
  modelType,
  resourceID,
  needModelID: '',
  bgModelID: 0,
  scale: 0.5,
  hpParaValue: 0,
  shieldHpParaValue: 0,
  attackParaValue: 0,
  hitCount: 0,
  autoCheckHpDie: 0,
  ignoreShield: 0,
  attribute: 0,
  attackType: 0,
  layer: 0,
  mapHashValue: 0,
  initialActionID: 0,
  cardActionID: 0,
  arrActionList: [],
});

type Rules<R extends object> = Pick<Parameters<typeof save<R, Reply>>[2], 'saved' | 'failed' | 'taken' | 'changes'>;

/** Saves the draft as it is now. Several screens save the same draft, so saves wait for each other to stay in order. */
export function saveModelData(draft: ModelData, rules: Rules<ModelData> = {}): Promise<boolean> {
  const { modelID, modelType, modelName, resourceID } = draft;
  const [state, changes] = structuredClone([draft, changesOf(draft)] as const);
  const saveState = () =>
    save(state, (record) => http.ApiSaveModelData(record), {
      stored: async () => (await http.ApiGetModelData(modelID, modelType)) ?? undefined,
      // The names may have come from the model's other record.
      changes: { ...changes, modelName, resourceID },
      keep: (sent, { modelData }) => keepModelData(modelData ?? sent),
      ...rules,
    });
  return track(draft, () => inTurn(saves, modelID, saveState));
}

export const saveModelInfo = (info: ModelInfo, rules: Rules<ModelInfo> = {}): Promise<boolean> =>
  save(info, (record) => http.ApiSaveModelInfo(record), {
    stored: () => analysesCardConfig.getModelInfoByID(info.modelID),
    keep: (sent) => forgetReplacedArt(analysesCardConfig.getModelInfoByID(sent.modelID), sent),
    ...rules,
  });
