/** Where the editor gets a model's records from, and how it saves them. */
import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { ModelInfo } from '../../../config/records/card';
import { http } from '../../../net/HttpUtil';
import type { ModelData } from '../../../protocols/records';
import { save, settle, tellFailure, track } from '../kit';

/** The latest save of each model that is being saved. */
const saves = new Map<string, Promise<unknown>>();

function inTurn<T>(modelID: string, work: () => Promise<T>): Promise<T> {
  const done = saves.get(modelID)?.then(work) ?? work();
  const ended: Promise<unknown> = Promise.allSettled([done]).then(
    () => saves.get(modelID) === ended && saves.delete(modelID),
  );
  saves.set(modelID, ended);
  return done;
}

/** Battles keep art by the model's id. */
function forgetReplacedArt(old: ModelInfo | ModelData | undefined, model: ModelInfo | ModelData): void {
  if (old && old.resourceID !== model.resourceID) analysesBattleConfig.forgetArt(model.modelType, model.modelID);
}

function keepModelData(data: ModelData): void {
  forgetReplacedArt(analysesCardConfig.getModelData(data.modelID), data);
  analysesCardConfig.setModelData(data);
}

/** Asks once the model's saves have ended. A late answer does not replace what has entered the cache meanwhile. */
async function askHall({ modelID, modelType }: ModelInfo) {
  await saves.get(modelID);
  const cached = analysesCardConfig.getModelData(modelID);
  const reply = await http.askModelData(modelID, modelType);
  const isOvertaken = cached && cached !== analysesCardConfig.getModelData(modelID);
  if (reply.isSucc && reply.res.modelData && !isOvertaken) keepModelData(reply.res.modelData);
  return reply;
}

/** The hall's record, which the cache then holds too. */
export async function fetchModelData(info: ModelInfo): Promise<ModelData | null> {
  const reply = await askHall(info);
  return (reply.isSucc && reply.res.modelData) || null;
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
  const reply = await askHall(info);
  if (!reply.isSucc) {
    tellFailure(`读取模型数据失败,error=${reply.err.message}`);
    return null;
  }
  const data =
    reply.res.modelData ?? (await analysesBattleConfig.loadModelData(modelType, modelID)) ?? newModelData(info);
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

type Messages = Pick<NonNullable<Parameters<typeof save>[2]>, 'saved' | 'failed'>;

/** Several screens and buttons save one draft, each as it is now and in its turn: no older state arrives last. */
export function saveModelData(draft: ModelData, messages: Messages = {}): Promise<boolean> {
  const state = structuredClone(draft);
  const saveState = () =>
    save(state, (copy) => http.ApiSaveModelData(copy), {
      keep: (sent, { modelData }) => keepModelData(modelData ?? sent),
      ...messages,
    });
  return track(draft, () => inTurn(draft.modelID, saveState));
}

export const saveModelInfo = (info: ModelInfo, messages: Messages = {}): Promise<boolean> =>
  save(info, (copy) => http.ApiSaveModelInfo(copy), {
    keep(sent) {
      forgetReplacedArt(analysesCardConfig.getModelInfoByID(sent.modelID), sent);
      analysesCardConfig.updateModelInfo(sent);
    },
    ...messages,
  });
