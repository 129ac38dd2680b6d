/** How far a role has come on the maps, and which are open to it: client and servers judge by the same rule. */
import { MAP_TYPE, ROLE_BASE_ID } from '../define';
import type { MapInfo } from './records/chapter';

const { BASE, NIGHTMARE, HELL, FUSION } = MAP_TYPE;
const MAPS_PER_CHAPTER = 10;

/** The counters of a kind of maps: the chapter that was reached, and the last map passed in it. */
export const CHAPTER_COUNTERS: Record<number, readonly [ROLE_BASE_ID, ROLE_BASE_ID] | undefined> = {
  [BASE]: [ROLE_BASE_ID.COPY_CHAPTER, ROLE_BASE_ID.COPY_CHAPTER_INDEX],
  [NIGHTMARE]: [ROLE_BASE_ID.NIGHTMARE_CHAPTER, ROLE_BASE_ID.NIGHTMARE_CHAPTER_INDEX],
  [HELL]: [ROLE_BASE_ID.HELL_CHAPTER, ROLE_BASE_ID.HELL_CHAPTER_INDEX],
};
/** The kind of maps whose chapters must have been reached first. */
const GATES: Record<number, MAP_TYPE | undefined> = { [NIGHTMARE]: BASE, [HELL]: NIGHTMARE };

/** Gives a role's counter; 0 for one that it does not have. */
type Counters = (baseId: ROLE_BASE_ID) => number;

/** A role that has passed nothing is in the first chapter, at index 0. Other kinds of maps have chapter 0. */
export function passedMap(mapType: number, counter: Counters): { chapterId: number; chapterIndex: number } {
  const ids = CHAPTER_COUNTERS[mapType];
  return ids ? { chapterId: counter(ids[0]) || 1, chapterIndex: counter(ids[1]) } : { chapterId: 0, chapterIndex: 0 };
}

/** The easier kind that must come as far as this chapter first; none when it has. */
export function gateOf({ mapType, chapterId }: Pick<MapInfo, 'mapType' | 'chapterId'>, counter: Counters) {
  const gate = GATES[mapType];
  return gate && chapterId > passedMap(gate, counter).chapterId ? gate : undefined;
}

/** A map opens behind the last one passed, and never in a chapter that the easier kind has not reached. */
export function isMapOpen(
  { mapType, chapterId, index }: Pick<MapInfo, 'mapType' | 'chapterId' | 'index'>,
  counter: Counters,
): boolean {
  if (mapType === FUSION) return index <= (counter(ROLE_BASE_ID.FUSION_PASS_INDEX) || 1) + 1;
  const passed = passedMap(mapType, counter);
  if (!passed.chapterId) return false;
  if (gateOf({ mapType, chapterId }, counter)) return false;
  if (chapterId === passed.chapterId) return index <= passed.chapterIndex + 1;
  const isChapterDone = passed.chapterIndex === MAPS_PER_CHAPTER;
  return chapterId < passed.chapterId || (chapterId === passed.chapterId + 1 && isChapterDone && index === 1);
}
