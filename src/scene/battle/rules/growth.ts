import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { BattleCardData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';
import { restore } from './cards';
import { LENT_STARS, lendStars } from './gemSkills';

/** A model on the map, and the card that it turns into when another one of its kind is placed on it. */
export interface Growth {
  model: EntityModel;
  card: BattleCardData;
}

/** Held cards carry their level as `star`, configured ones as `level`. */
export const levelOf = ({ star, level }: BattleCardData): number => Math.max(star, level);

/** Lets the model grow. Stars that a gem has lent stay. Returns whether it has turned into another kind. */
export function growCard(battle: BattleBaseControl, { model, card }: Growth): boolean {
  const lentTime = model.battleData.upStarLevelTime;
  const isOther = card.modelID !== model.modelData.modelID;
  if (isOther) model.initModelData(analysesCardConfig.getModelData(card.modelID)!, model.position, false);
  model.updateOwnCardData(card);
  restore(model);
  if (lentTime > 0 && levelOf(card) < LENT_STARS) lendStars(battle, model, lentTime);
  return isOther;
}
