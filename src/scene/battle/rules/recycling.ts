import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { ModelInfo } from '../../../config/records/card';
import { MODEL_TYPE } from '../../../define';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import { EntityModel } from '../model/EntityModel';
import { vector } from '../model/records';
import { cardAtStar } from './mapCards';

// In a shared battle, a model that has left the field comes back as the next one of its type. It remembers from its
// earlier life how a sky card drifted, and with which values a card of the same kind began. That changes the battle, so
// all clients must use the same models again. Who fights alone gets new ones, without such memories.

const MODELS_OF_TYPE = 30;
const BULLETS = 200;

/** Fills the pool before a team's battle, for each type of model with the first kind of that type in the list. */
export function initModelRecyclePoolList(battle: BattleBaseControl, infos: readonly ModelInfo[]): void {
  const types = [...new Set(infos.map(({ modelType }) => modelType))].sort((a, b) => a - b);
  battle.arrModelRecyclePoolList = types.flatMap((type) => {
    const { modelID } = infos.find(({ modelType }) => modelType === type)!;
    return stockOf(battle, modelID, type === MODEL_TYPE.BULLET ? BULLETS : MODELS_OF_TYPE);
  });
}

function stockOf(battle: BattleBaseControl, modelID: string, count: number): EntityModel[] {
  const card = cardAtStar(modelID, 0);
  const modelData = analysesCardConfig.getModelData(modelID);
  if (!card || !modelData) return [];
  return Array.from({ length: count }, () => {
    const model = new EntityModel(battle.random);
    model.initModelData(modelData, vector());
    model.updateBattleCardData(card);
    return model;
  });
}

/** The model for the next life of a type: in a shared battle the first one of the pool, if it has any. */
export function takeModel(battle: BattleBaseControl, modelType: number): EntityModel {
  const { arrModelRecyclePoolList: pool, lists, random } = battle;
  const used = battle.isShared && pool.find(({ modelData }) => modelData.modelType === modelType);
  if (!used) return new EntityModel(random);
  lists.removeEntityModel(pool, used);
  return used;
}
