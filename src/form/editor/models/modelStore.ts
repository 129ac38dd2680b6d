/** Loads and saves the records of models for the editor. */
import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { completed } from '../../../config/columns';
import type { ModelInfo } from '../../../config/records/card';
import { ModelShape } from '../../../config/records/model';
import { EventListener } from '../../../core/EventListener';
import { FORM_EVENT, SERVER_NOTIFY_CLIENT_FROM } from '../../../define/client';
import { http } from '../../../net/HttpUtil';
import { refusalAsReply } from '../../../net/success';
import type { ModelData } from '../../../protocols/records';
import { basisOf, SHELVES, Shelf, save, settle, tellFailure, track } from '../kit';

const whole = (data: ModelData): ModelData => completed(ModelShape, data, `the battle data of ${data.modelID}`) ?? data;

const DATA = new Shelf<ModelData>(
  ({ modelID }) => modelID,
  async ({ modelID, modelType }) => {
    const reply = await http.askModelData(modelID, modelType);
    if (!reply.isSucc) return undefined;
    return reply.res.modelData && whole(reply.res.modelData);
  },
  () => analysesCardConfig.distModelDatas,
);

/** Models about which the hall was asked since the login. Battles cache others as they came with the client. */
const asked = new Set<string>();
EventListener.on(SERVER_NOTIFY_CLIENT_FROM.LOAD_ROLE_COMPLETE, () => asked.clear(), asked);
// In the town, and in battles with others, the client forgets the answers.
EventListener.on(FORM_EVENT.ADD_BATTLE_SCENE, () => asked.clear(), asked);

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

/** Makes battles load the art again after a change of `resourceID`, since they store art under the model's id. */
function forgetReplacedArt(old: ModelInfo | ModelData | undefined, model: ModelInfo | ModelData): void {
  if (old && old.resourceID !== model.resourceID) analysesBattleConfig.forgetArt(model.modelType, model.modelID);
}

function keepModelData(data: ModelData): void {
  forgetReplacedArt(analysesCardConfig.getModelData(data.modelID), data);
  analysesCardConfig.setModelData(data);
}

/**
 * Fetches a model's record after its running saves. A late answer doesn't replace a record that was cached meanwhile.
 */
async function askHall({ modelID, modelType }: ModelInfo) {
  await saves.get(modelID);
  const cached = analysesCardConfig.getModelData(modelID);
  const reply = await http.askModelData(modelID, modelType);
  if (refusalAsReply(reply).isSucc) asked.add(modelID);
  const isOvertaken = cached && cached !== analysesCardConfig.getModelData(modelID);
  if (reply.isSucc && reply.res.modelData && !isOvertaken) keepModelData(reply.res.modelData);
  return reply;
}

/** Fetches and caches a model's record from the hall server; null when there is none. */
export async function fetchModelData(info: ModelInfo): Promise<ModelData | null> {
  const reply = await askHall(info);
  return (reply.isSucc && reply.res.modelData) || null;
}

/** Finds the record for showing a model. The hall's is newer than the one in the game's package, or the only one. */
export async function findModelData(info: ModelInfo): Promise<ModelData | null> {
  const { modelID, modelType } = info;
  const saved = asked.has(modelID) ? analysesCardConfig.getModelData(modelID) : await fetchModelData(info);
  return saved ?? (await analysesBattleConfig.loadModelData(modelType, modelID)) ?? null;
}

/** Whether neither the hall nor the game's package has the model's record. Call this after `findModelData`. */
export const lacksModelData = ({ modelID }: ModelInfo): boolean =>
  asked.has(modelID) && !analysesCardConfig.getModelData(modelID);

/**
 * Caches what the hall has of these models and of all that they create. Not every hall lists it among the files that a page
 * loads when it starts: new mice would be missing on the map, and a test battle against them would be won at once.
 */
export async function fetchSavedModels(modelIDs: readonly string[], walked = new Set<string>()): Promise<void> {
  const next = modelIDs.filter((modelID) => !walked.has(modelID) && walked.add(modelID));
  const infos = next.flatMap((modelID) => analysesCardConfig.getModelInfoByID(modelID) ?? []);
  await Promise.all(infos.map(findModelData));
  const created = next.flatMap((modelID) => {
    const data = analysesCardConfig.getModelData(modelID);
    return data ? [...Object.keys(analysesCardConfig.getModelScriptModelIDs(modelID)), data.needModelID] : [];
  });
  if (created.length > 0) await fetchSavedModels(created, walked);
}

/**
 * Makes a copy of a model's record for editing. It is always fetched first, since saving an older record would undo
 * newer changes. When the server doesn't answer, this tells the user and returns null. One that answers with an error has
 * no record: the reply has no code that could say so.
 */
export async function draftOf(info: ModelInfo): Promise<ModelData | null> {
  const { modelID, modelType, modelName } = info;
  const reply = refusalAsReply(await askHall(info));
  if (!reply.isSucc) {
    tellFailure(`读取模型数据失败,error=${reply.err.message}`);
    return null;
  }
  const data =
    (reply.res.modelData && whole(reply.res.modelData)) ??
    (await analysesBattleConfig.loadModelData(modelType, modelID)) ??
    newModelData(info);
  const draft = { ...structuredClone(data), modelName, modelType, resourceID: data.resourceID || modelID };
  settle(draft, data);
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

type Messages = Pick<NonNullable<Parameters<typeof save>[2]>, 'saved' | 'failed' | 'taken'>;

/** Saves the draft as it is now. Several screens save the same draft, so saves wait for each other to stay in order. */
export function saveModelData(draft: ModelData, messages: Messages = {}): Promise<boolean> {
  const state = structuredClone(draft);
  const saveState = () =>
    save(state, (copy) => http.ApiSaveModelData(copy), {
      on: DATA,
      base: basisOf(draft),
      keep(sent, { modelData }) {
        keepModelData(modelData ?? sent);
        return modelData ?? sent;
      },
      ...messages,
    });
  return track(draft, () => inTurn(draft.modelID, saveState));
}

export const saveModelInfo = (info: ModelInfo, messages: Messages = {}): Promise<boolean> =>
  save(info, (copy) => http.ApiSaveModelInfo(copy), {
    on: SHELVES.models,
    keep(sent) {
      forgetReplacedArt(analysesCardConfig.getModelInfoByID(sent.modelID), sent);
      return sent;
    },
    ...messages,
  });
