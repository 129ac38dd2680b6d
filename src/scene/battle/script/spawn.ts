import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { ATTACK_TYPE } from '../../../define';
import type { Vector } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';

/**
 * Makes a model that is on its maker's side and looks the same way. It does not join the battle yet.
 * @param level of its card
 * @returns null if the kind is not loaded, or if it is a bullet and there are too many, or it is too far outside the
 * map
 */
export function make(
  battle: BattleBaseControl,
  maker: EntityModel,
  modelID: string,
  point: Vector,
  column: number,
  row: number,
  level = 0,
): EntityModel | null {
  const card = analysesCardConfig.getBattleCardData(modelID, level);
  const model = battle.initEntityModel(modelID, point, column, row, maker.modelCamp, card);
  if (maker.isChangeFace()) model?.setChangeFace(true);
  return model;
}

/** Makes a model by `make`, and lets it join the battle at the end of the frame. */
export function spawn(...args: Parameters<typeof make>): EntityModel | null {
  const model = make(...args);
  if (model) args[0].lists.delayAddEntityModel(model);
  return model;
}

/** Makes `parent` the only parent of `child`. */
export function adopt(parent: EntityModel, child: EntityModel): void {
  child.addParentEntityModel(parent);
  parent.addChildBaseModel(child);
}

/** A distance forwards from the model, as a difference in x. */
export const ahead = (model: EntityModel, distance: number) => (model.isChangeFace() ? -distance : distance);

/** Sets a new bullet on fire, if it can burn and the gem FIRE_BULLET is in use. */
export function lightUp(battle: BattleBaseControl, model: EntityModel, maker: EntityModel): void {
  if (battle.upSmallBulletTime > 0) model.setBeAttackStatus(ATTACK_TYPE.FIRE, maker, battle.upSmallBulletRate, 0);
}
