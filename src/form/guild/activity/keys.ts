import { ownedCount } from '../../../data/ownedCount';
import { slideTips } from '../../../dialog/slideTips';

export interface KeyCost {
  propID: string;
  propCount: number;
}

/** Whether the player has enough keys for a battle of the guild. If he hasn't, he is told so. */
export function checkKeys({ propID, propCount }: KeyCost): boolean {
  const hasKeys = ownedCount(propID) >= propCount;
  if (!hasKeys) slideTips.addTips('入场券不足');
  return hasKeys;
}
