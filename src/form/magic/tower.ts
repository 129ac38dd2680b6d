/** The floors of the magic tower, and the awards for reaching them. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { isReached } from '../../config/stageProgress';
import { heldCount } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { AWARD_TYPE, CHAPTER_ID, GAME_PROP_ID, MAP_TYPE, ROLE_BASE_ID } from '../../define';
import { type Milestone, milestonesOf } from '../base/rows/MilestoneRow';

/** A row of the tower's list. Rows with an index above `floorCount`, the number of the top floor, are the roof and the sky. */
export interface Storey extends MapInfo {
  floorCount: number;
}

const ABOVE_THE_TOP = [1, 2, 3];
/** How many awards share one record on the server, which tells whether each of them was taken. */
const AWARDS_PER_RECORD = 30;

export const highestFloor = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.MAGIC_TOWER_CHAPTER_INDEX);
export const isOpen = (floor: MapInfo) => isReached(floor, highestFloor());
export const isFloor = ({ index, floorCount }: Storey) => index <= floorCount;
export const prestige = () => heldCount(GAME_PROP_ID.PRESTIGE);

/** All rows of the list, from the sky at the top down to the first floor. */
export function storeys(): Storey[] {
  const floors = analysesChapterConfig.getMapInfoByType(MAP_TYPE.MAGIC_TOWER, CHAPTER_ID.MAGIC_TOWER);
  const [first] = floors;
  const floorCount = Math.max(0, ...floors.map(({ index }) => index));
  const above = first ? ABOVE_THE_TOP.map((step) => ({ ...first, index: floorCount + step })) : [];
  return [...floors, ...above].map((floor) => ({ ...floor, floorCount })).sort((one, other) => other.index - one.index);
}

export const towerMilestones = (): Milestone[] =>
  milestonesOf(AWARD_TYPE.PASS_MAGIC).map((step) =>
    step.goal > AWARDS_PER_RECORD && step.goal <= 2 * AWARDS_PER_RECORD
      ? { ...step, statusKey: [AWARD_TYPE.PASS_MAGIC_2, step.awardIndex - AWARDS_PER_RECORD] }
      : step,
  );
