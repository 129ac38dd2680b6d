import { ownedCount } from '../../../data/ownedCount';
import { slideTips } from '../../../dialog/slideTips';

export interface KeyCost {
  propID: string;
  propCount: number;
}

/** Whether the player has enough keys for a battle of the guild. */
export const hasKeys = ({ propID, propCount }: KeyCost): boolean => ownedCount(propID) >= propCount;

/** If he hasn't, he is told so. */
export function checkKeys(cost: KeyCost): boolean {
  if (!hasKeys(cost)) slideTips.addTips('入场券不足');
  return hasKeys(cost);
}
