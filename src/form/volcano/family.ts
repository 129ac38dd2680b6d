/** The four game modes that `VolcanoForm` shows. They differ only in their counters and activities. */
import { MAP_TYPE, ROLE_BASE_ID } from '../../define';
import type { TicketMode } from '../base/screens/TicketScreen';

export const MAP_COUNT = 5;

export interface VolcanoMode extends TicketMode {
  /** The role value that holds the highest map that the player has won in this mode. */
  progress: ROLE_BASE_ID;
  /** The index of the mode's daily activity. */
  daily: number;
}

const mode = (progress: ROLE_BASE_ID, tickets: ROLE_BASE_ID, rank: number): VolcanoMode => ({
  progress,
  tickets,
  rank,
  gift: rank + 2,
  daily: rank + 3,
  exchange: 45,
});

export const VOLCANO_MODES: Partial<Record<number, VolcanoMode>> = {
  [MAP_TYPE.VOLCANO]: mode(ROLE_BASE_ID.VOLCANO_INDEX, ROLE_BASE_ID.DAILY_VOLCANO_COUNT, 1),
  [MAP_TYPE.SNOW]: mode(ROLE_BASE_ID.SNOW_CASTLE_INDEX, ROLE_BASE_ID.DAILY_SNOW_COUNT, 2),
  [MAP_TYPE.DESERT]: mode(ROLE_BASE_ID.DESERT_INDEX, ROLE_BASE_ID.DAILY_DESERT_COUNT, 3),
  [MAP_TYPE.SKY]: mode(ROLE_BASE_ID.SKY_INDEX, ROLE_BASE_ID.DAILY_SKY_COUNT, 4),
};
