import { heldCount } from '../../base/items';
import { slideTips } from '../../tips/slideTips';

export interface KeyCost {
  propID: string;
  propCount: number;
}

/** Whether the player holds the keys for a battle of the guild; he is told when he does not. */
export function checkKeys({ propID, propCount }: KeyCost): boolean {
  const isShort = heldCount(propID) < propCount;
  if (isShort) slideTips.addTips('入场券不足');
  return !isShort;
}
