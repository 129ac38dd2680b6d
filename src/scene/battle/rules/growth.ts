import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { BattleCardData } from '../../../protocols/records';
import type { EntityModel } from '../model/EntityModel';
import { restore } from './cards';

/** A model on the map, and the card that it turns into when another one of its kind is placed on it. */
export interface Growth {
  model: EntityModel;
  card: BattleCardData;
}

/** Held cards carry their level as `star`, configured ones as `level`. */
export const levelOf = ({ star, level }: BattleCardData): number => Math.max(star, level);

/** Lets the model grow. Stars that a gem has lent it end. Returns whether it has turned into another kind. */
export function growCard({ model, card }: Growth): boolean {
  const isOther = card.modelID !== model.modelData.modelID;
  if (isOther) model.initModelData(analysesCardConfig.getModelData(card.modelID)!, model.position, false);
  model.updateOwnCardData(card);
  restore(model);
  return isOther;
}
