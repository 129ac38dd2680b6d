import type { MapInfo } from '../../../config/records/chapter';
import { battleServerData } from '../../../data/battleServerData';
import { DIST_CHAPTER_GRID_MAP_TYPE } from '../../../define';
import { timers } from '../../../engine';
import { mainLine } from '../../../net/mainLine';
import { fetchField, type SavedField } from '../../../net/savedField';
import { EntryFailure, NO_BATTLE_DATA } from './loadBattleMap';
import { Patience } from './Patience';

const LONGEST_HANDOVER_MS = 20_000;

/** Whether the field on such a map is kept from stage to stage. There, cards of the same kind also fuse. */
export const keepsChapterGrid = ({ mapType }: MapInfo): boolean => mapType in DIST_CHAPTER_GRID_MAP_TYPE;

/**
 * Waits until the end of the player's last battle has reached the server. Without a connection it never does, so this
 * fails after a while.
 */
async function awaitHandover(): Promise<void> {
  const isDone = battleServerData.handover.then(() => true);
  if (!(await Promise.race([isDone, timers.delay(LONGEST_HANDOVER_MS)]))) throw new EntryFailure(NO_BATTLE_DATA);
}

/**
 * Fetches the saved field; an empty one where there is none. Waits for a lost line, but fails without an answer: the end of
 * the battle would overwrite a field that was never loaded.
 */
export async function fetchSavedLayout(map: MapInfo, patience = new Patience()): Promise<SavedField> {
  await awaitHandover();
  const field = await patience.insist(
    () => fetchField(map),
    (answer) => answer !== null || !mainLine.isLost,
  );
  if (!field) throw new EntryFailure(NO_BATTLE_DATA);
  return field;
}
