/**
 * A role's progress on the maps, and which maps are open to it. The client and the stand-in servers share these rules.
 */
import { MAP_TYPE, ROLE_BASE_ID } from '../define';
import type { MapInfo } from './records/chapter';

const { BASE, NIGHTMARE, HELL, FUSION } = MAP_TYPE;
export const MAPS_PER_CHAPTER = 10;

/** For each type of map, the role's counters for the chapter that it has reached and for the last map won in it. */
export const CHAPTER_COUNTERS: Record<number, readonly [ROLE_BASE_ID, ROLE_BASE_ID] | undefined> = {
  [BASE]: [ROLE_BASE_ID.COPY_CHAPTER, ROLE_BASE_ID.COPY_CHAPTER_INDEX],
  [NIGHTMARE]: [ROLE_BASE_ID.NIGHTMARE_CHAPTER, ROLE_BASE_ID.NIGHTMARE_CHAPTER_INDEX],
  [HELL]: [ROLE_BASE_ID.HELL_CHAPTER, ROLE_BASE_ID.HELL_CHAPTER_INDEX],
};
/** For types of maps that are won one after another, the role's counter for the last one. A reset or a new season clears it. */
export const LADDER_COUNTERS: Record<number, ROLE_BASE_ID | undefined> = {
  [MAP_TYPE.MAGIC_TOWER]: ROLE_BASE_ID.MAGIC_TOWER_CHAPTER_INDEX,
  [MAP_TYPE.CHALLENGE]: ROLE_BASE_ID.CHALLENGE_INDEX,
  [MAP_TYPE.VOLCANO]: ROLE_BASE_ID.VOLCANO_INDEX,
  [MAP_TYPE.SNOW]: ROLE_BASE_ID.SNOW_CASTLE_INDEX,
  [FUSION]: ROLE_BASE_ID.FUSION_PASS_INDEX,
};
/** For each harder type of map, the easier type on which a player must reach a chapter first. */
const GATES: Record<number, MAP_TYPE | undefined> = { [NIGHTMARE]: BASE, [HELL]: NIGHTMARE };

type Place = Pick<MapInfo, 'mapType' | 'chapterId' | 'index'>;

/** Returns one of the role's counters, or 0 if the role does not have it. */
type Counters = (baseId: ROLE_BASE_ID) => number;

export interface Stage {
  chapterId: number;
  chapterIndex: number;
}

/** Whether a stage is the next one for a player who has won so many of its mode, one after another. */
export const isNext = ({ index }: Pick<MapInfo, 'index'>, won: number): boolean => index === won + 1;

/** Whether such a player has won the stage already, or may do so now. */
export const isReached = ({ index }: Pick<MapInfo, 'index'>, won: number): boolean => index <= won + 1;

/** The last of the stages that such a player has reached: the one after his wins or, at the end, the last one. */
export const furthestOf = <Map extends Pick<MapInfo, 'index'>>(maps: readonly Map[], won: number): Map | undefined =>
  maps.filter((map) => isReached(map, won)).sort((one, other) => other.index - one.index)[0];

/** The stage after this one in a type's chapters. */
export const stageAfter = ({ chapterId, chapterIndex }: Stage): Stage =>
  chapterIndex < MAPS_PER_CHAPTER
    ? { chapterId, chapterIndex: chapterIndex + 1 }
    : { chapterId: chapterId + 1, chapterIndex: 1 };

/**
 * The chapter reached and the last map won in it. A chapter is reached when its first map is won; a new role is at chapter
 * 1, map 0. Types without chapters give 0.
 */
export function passedMap(mapType: number, counter: Counters): Stage {
  const ids = CHAPTER_COUNTERS[mapType];
  return ids ? { chapterId: counter(ids[0]) || 1, chapterIndex: counter(ids[1]) } : { chapterId: 0, chapterIndex: 0 };
}

/** The easier type of map on which the player must reach this chapter first; undefined if no such condition is left. */
function gateOf({ mapType, chapterId }: Pick<MapInfo, 'mapType' | 'chapterId'>, counter: Counters) {
  const gate = GATES[mapType];
  return gate && chapterId > passedMap(gate, counter).chapterId ? gate : undefined;
}

/** Whether the map is open: all maps up to the one after the last win are, unless `gateOf` names a condition. */
export function isMapOpen({ mapType, chapterId, index }: Place, counter: Counters): boolean {
  // The first two floating islands are open from the beginning.
  if (mapType === FUSION) return isReached({ index }, counter(ROLE_BASE_ID.FUSION_PASS_INDEX) || 1);
  const passed = passedMap(mapType, counter);
  if (!passed.chapterId || gateOf({ mapType, chapterId }, counter)) return false;
  const next = stageAfter(passed);
  return chapterId < next.chapterId || (chapterId === next.chapterId && index <= next.chapterIndex);
}

/**
 * The progress counters that a win changes. They only move if the map was open to the player, since a team can take him to
 * later maps.
 */
export function progressAfter(map: Place, counter: Counters): Record<number, number> {
  const { mapType, chapterId, index } = map;
  const ids = CHAPTER_COUNTERS[mapType];
  if (!ids || !isMapOpen(map, counter)) return {};
  const passed = passedMap(mapType, counter);
  const isFurther = chapterId > passed.chapterId || (chapterId === passed.chapterId && index > passed.chapterIndex);
  return isFurther ? { [ids[0]]: chapterId, [ids[1]]: index } : {};
}
