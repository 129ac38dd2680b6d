/** How many cells the player has, in his bag and for the cards of a battle, and the props that add more of them. */
import { analysesConfig } from '../../config/analysesConfig';
import { activityServerData } from '../../data/activityServerData';
import { propNameOf } from '../../data/items';
import { DIST_GRID_PROP, GRID_TYPE } from '../../define';
import { slideTips } from '../../dialog/slideTips';
import type { AwardData } from '../../protocols/records';

/** Where the server counts the cells that were added. */
const ADDED: Record<number, keyof AwardData> = {
  [GRID_TYPE.CARD]: 'cardGridCount',
  [GRID_TYPE.EQUIPMENT]: 'equipmentGridCount',
  [GRID_TYPE.MATERIAL]: 'materialGridCount',
  [GRID_TYPE.PROP]: 'propsGridCount',
  [GRID_TYPE.BATTLE]: 'battleGridCount',
};

/**
 * The limits of a kind of cells, and how many are open (`capacity`). Of a player who has added no cells, the server may
 * have no record.
 */
export function roomFor(gridType: number) {
  const limit = analysesConfig.getBagGridLimitInfo(gridType)!;
  const added = activityServerData.getAwardData()?.[ADDED[gridType]!] ?? 0;
  return { ...limit, capacity: limit.initCount + added };
}

/** How many slots the player has for the cards of a battle. */
export function battleSlots(): number {
  const { capacity, maxCount } = roomFor(GRID_TYPE.BATTLE);
  return Math.min(capacity, maxCount);
}

/** How many of a prop the player could use up. Only props that add cells have a limit. */
export function mostOfUse(propID: string): number {
  if (!(propID in DIST_GRID_PROP)) return Number.POSITIVE_INFINITY;
  const { maxCount, capacity, addCount } = roomFor(DIST_GRID_PROP[propID]!.gridType);
  return Math.max(0, Math.floor((maxCount - capacity) / addCount));
}

/** Goes on with the purchase of a prop, unless it would add cells where all are open. The player is then told. */
export function whileUseful<T>(propID: string, buy: () => T): T | undefined {
  if (mostOfUse(propID) > 0) return buy();
  slideTips.addTips(`格子已经开满，用不上${propNameOf(propID)}了`);
}
