import { cardServerData } from '../../data/cardServerData';
import { equipServerData } from '../../data/equipServerData';

/**
 * Remembers some values. The function that it returns tells whether all of them have changed by now. A record in a cache
 * of the player's data has changed as soon as the server has sent it again.
 */
export function changeOf(...reads: (() => unknown)[]): () => boolean {
  const before = reads.map((read) => read());
  return () => reads.every((read, i) => read() !== before[i]);
}

/** Whether the server has sent each of the cards again, or has taken it away. */
export const changeOfCards = (...uniqueIds: string[]) =>
  changeOf(...uniqueIds.map((uniqueId) => () => cardServerData.getCardDataByUID(uniqueId)));

/** The same for a piece of equipment. */
export const changeOfEquip = ({ uniqueId }: { uniqueId: string }) =>
  changeOf(() => equipServerData.getEquipDataByUniqueId(uniqueId));
