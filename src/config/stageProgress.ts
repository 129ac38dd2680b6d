/**
 * A role's progress on the maps, and which maps are open to it. The client and the stand-in servers share these rules.
 */
import { MAP_TYPE, ROLE_BASE_ID } from '../define';
import { analysesChapterConfig } from './analysesChapterConfig';
import type { MapInfo } from './records/chapter';

const { BASE, NIGHTMARE, HELL, FUSION } = MAP_TYPE;
/** An operator's chapters may be shorter. */
const MAPS_PER_CHAPTER = 10;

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

/** Returns one of the role's counters, or 0 if the role does not have it. */
type Counters = (baseId: ROLE_BASE_ID) => number;

export interface Stage {
  chapterId: number;
  chapterIndex: number;
}

/** The map for whose win the next chapter waits; 0 if there is no such chapter. */
function lastIndexOf(mapType: number, chapterId: number): number {
  const indexes = analysesChapterConfig.getOwnMaps(mapType, chapterId).map(({ index }) => index);
  return Math.max(0, ...indexes.filter((index) => index <= MAPS_PER_CHAPTER));
}

/** The number of the map that follows in its chapter. The tables may lack it. */
export const indexAfter = (mapType: number, { chapterId, chapterIndex }: Stage): number =>
  analysesChapterConfig.getMapInfoAfter(mapType, chapterId, chapterIndex)?.index ?? chapterIndex + 1;

type Place = Pick<MapInfo, 'mapType' | 'chapterId' | 'index'>;

/** Whether a stage is the next one for a player who has won so many of its mode, one after another. */
export const isNext = ({ mapType, chapterId, index }: Place, won: number): boolean =>
  index === indexAfter(mapType, { chapterId, chapterIndex: won });

/** Whether such a player has won the stage already, or may do so now. */
export const isReached = (map: Place, won: number): boolean => map.index <= won || isNext(map, won);

/** The last of the stages that such a player has reached: the one after his wins or, at the end, the last one. */
export const furthestOf = <Map extends Place>(maps: readonly Map[], won: number): Map | undefined =>
  maps.filter((map) => isReached(map, won)).sort((one, other) => other.index - one.index)[0];

/** The chapter that follows on this one: operators may leave out numbers. */
export const chapterAfter = (mapType: number, chapterId: number): number =>
  analysesChapterConfig
    .getChapterInfoByType(mapType)
    .filter((chapter) => chapter.chapterId > chapterId && lastIndexOf(mapType, chapter.chapterId) > 0)
    .map((chapter) => chapter.chapterId)
    .sort((one, other) => one - other)[0] ?? chapterId + 1;

/**
 * Whether the next chapter is open to a player who has come so far. Some servers count what lies behind the tenth map. A
 * chapter without such maps holds nobody up: an operator may have taken it out while players were in it.
 */
export function isChapterDone(mapType: number, { chapterId, chapterIndex }: Stage): boolean {
  const hasTables = analysesChapterConfig.getChapterInfoByType(mapType).length > 0;
  return chapterIndex >= (hasTables ? lastIndexOf(mapType, chapterId) : MAPS_PER_CHAPTER);
}

/** This stage of the campaign or, where an operator's campaign lacks it, the last one before it. */
export function existingStage(stage: Stage): Stage {
  const chapters = analysesChapterConfig.getChapterInfoByType(BASE).map((chapter) => chapter.chapterId);
  const chapterId = Math.max(...chapters.filter((id) => id <= stage.chapterId));
  const last = lastIndexOf(BASE, chapterId);
  if (!last) return stage;
  return { chapterId, chapterIndex: chapterId < stage.chapterId ? last : Math.min(stage.chapterIndex, last) };
}

/**
 * The chapter reached and the last map won in it. A chapter is reached when its first map is won; a new role is at chapter
 * 1, map 0. Types without chapters give 0.
 */
export function passedMap(mapType: number, counter: Counters): Stage {
  const ids = CHAPTER_COUNTERS[mapType];
  return ids ? { chapterId: counter(ids[0]) || 1, chapterIndex: counter(ids[1]) } : { chapterId: 0, chapterIndex: 0 };
}

/** The easier type of map on which the player must reach this chapter first; undefined if no such condition is left. */
export function gateOf({ mapType, chapterId }: Pick<MapInfo, 'mapType' | 'chapterId'>, counter: Counters) {
  const gate = GATES[mapType];
  return gate && chapterId > passedMap(gate, counter).chapterId ? gate : undefined;
}

/** Whether the map is open: all maps up to the one after the last win are, unless `gateOf` names a condition. */
export function isMapOpen({ mapType, chapterId, index }: Place, counter: Counters): boolean {
  // The first two floating islands are open from the beginning.
  if (mapType === FUSION) return isReached({ mapType, chapterId, index }, counter(ROLE_BASE_ID.FUSION_PASS_INDEX) || 1);
  const passed = passedMap(mapType, counter);
  if (!passed.chapterId) return false;
  if (gateOf({ mapType, chapterId }, counter)) return false;
  if (chapterId === passed.chapterId) return index <= indexAfter(mapType, passed);
  const isFirst = index <= indexAfter(mapType, { chapterId, chapterIndex: 0 });
  const isNext = isFirst && chapterId === chapterAfter(mapType, passed.chapterId);
  return chapterId < passed.chapterId || (isNext && isChapterDone(mapType, passed));
}

/** Whether an editor has added the map behind its chapter's tenth stage. The next chapter opens without it. */
export const isSideTrip = ({ mapType, index }: Pick<MapInfo, 'mapType' | 'index'>): boolean =>
  mapType in CHAPTER_COUNTERS && index > MAPS_PER_CHAPTER;

/**
 * The progress counters that a win changes. They only move if the map was open to the player, since a team can take him to
 * later maps.
 */
export function progressAfter(map: MapInfo, counter: Counters): Record<number, number> {
  const { mapType, chapterId, index } = map;
  const ids = CHAPTER_COUNTERS[mapType];
  if (!ids || isSideTrip(map) || !isMapOpen(map, counter)) return {};
  const passed = passedMap(mapType, counter);
  const isFurther = chapterId > passed.chapterId || (chapterId === passed.chapterId && index > passed.chapterIndex);
  return isFurther ? { [ids[0]]: chapterId, [ids[1]]: index } : {};
}
