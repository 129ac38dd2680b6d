import { MODEL_TYPE } from '../../../define';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';
import { isGone } from '../world/Targets';

/** Whom an attack cube of the model touches, the nearest first. Other cubes than 0 and 1 touch nobody. */
export function targetsOf(battle: BattleBaseControl, model: EntityModel, index = 0): EntityModel[] {
  battle.targets.updateCollision(model, index);
  return battle.targets.distCollisionModelList[index] ?? [];
}

/** The nearest of a kind whom the first attack cube touches. */
export function firstTargetOf(battle: BattleBaseControl, model: EntityModel, modelType: number): EntityModel | null {
  battle.targets.updateCollision(model, 0);
  return battle.targets.isCollisionWithType(0, modelType);
}

export function isLive(model: EntityModel): boolean {
  const { hitCount, hp } = model.battleData;
  return !isGone(model) && hitCount > 0 && hp > 0;
}

/** Whoever looks for cards also finds avatars. */
export function matchesType({ modelType }: EntityModel, wanted: number): boolean {
  return modelType === wanted || (wanted === MODEL_TYPE.CARD && modelType === MODEL_TYPE.EQUIP);
}

/** Scripts name an attribute by the number of its bit; 0 asks for none. */
export function hasBit(model: EntityModel, bit: number): boolean {
  return bit <= 0 || model.hasAttribute(1 << bit);
}
