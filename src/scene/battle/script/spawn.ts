import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { ATTACK_TYPE } from '../../../define';
import type { Vector } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';

/**
 * A model on its maker's side that looks where the maker looks. It does not join the battle yet.
 * @param level of its card
 * @returns null for kinds that are not loaded and for bullets that cannot be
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

/** The same, and the model joins at the end of the frame. */
export function spawn(...args: Parameters<typeof make>): EntityModel | null {
  const model = make(...args);
  if (model) args[0].lists.delayAddEntityModel(model);
  return model;
}

/** Makes one the only parent of the other. */
export function adopt(parent: EntityModel, child: EntityModel): void {
  child.addParentEntityModel(parent);
  parent.addChildBaseModel(child);
}

/** A distance seen along the way that the model faces. */
export const ahead = (model: EntityModel, distance: number) => (model.isChangeFace() ? -distance : distance);

/** While the fire item burns, what it can light starts burning. */
export function lightUp(battle: BattleBaseControl, model: EntityModel, maker: EntityModel): void {
  if (battle.upSmallBulletTime > 0) model.setBeAttackStatus(ATTACK_TYPE.FIRE, maker, battle.upSmallBulletRate, 0);
}
