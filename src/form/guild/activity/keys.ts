import { ownedCount } from '../../../data/ownedCount';
import { slideTips } from '../../../dialog/slideTips';

export interface KeyCost {
  propID: string;
  propCount: number;
}

/** Whether the player has enough keys for a battle of the guild. If not, he is told so. */
export function checkKeys({ propID, propCount }: KeyCost): boolean {
  const isShort = ownedCount(propID) < propCount;
  if (isShort) slideTips.addTips('入场券不足');
  return !isShort;
}
