import { MODEL_TYPE } from '../../../define';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';

/**
 * The models that an attack cube of the model touches, in the order of x. An `index` other than 0 and 1 finds nothing.
 */
export function targetsOf(battle: BattleBaseControl, model: EntityModel, index = 0): EntityModel[] {
  battle.targets.updateCollision(model, index);
  return battle.targets.distCollisionModelList[index] ?? [];
}

/** The first model of a type that attack cube 0 touches. */
export function firstTargetOf(battle: BattleBaseControl, model: EntityModel, modelType: number): EntityModel | null {
  battle.targets.updateCollision(model, 0);
  return battle.targets.isCollisionWithType(0, modelType);
}

export function isLive(model: EntityModel): boolean {
  const { hitCount, hp } = model.battleData;
  return !model.isDie() && hitCount > 0 && hp > 0;
}

/** Whether the model is of the wanted type. A script that looks for cards also finds avatars. */
export function matchesType({ modelType }: EntityModel, wanted: number): boolean {
  return modelType === wanted || (wanted === MODEL_TYPE.CARD && modelType === MODEL_TYPE.EQUIP);
}

/** Whether the model has the attribute that a script names by the number of its bit. True for 0, which names none. */
export function hasBit(model: EntityModel, bit: number): boolean {
  return bit <= 0 || model.hasAttribute(1 << bit);
}
