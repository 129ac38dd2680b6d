/** The four game modes that `VolcanoForm` shows. They differ only in their counters and activities. */
import { MAP_TYPE, ROLE_BASE_ID } from '../../define';
import { ACTIVITY_INDEX } from '../../define/client';
import type { TicketMode } from '../base/screens/TicketScreen';

export const MAP_COUNT = 5;

export interface VolcanoMode extends TicketMode {
  /** The role value that holds the highest map that the player has won in this mode. */
  progress: ROLE_BASE_ID;
  /** The index of the mode's daily activity. */
  daily: number;
}

type ModeName = 'VOLCANO' | 'SNOW' | 'DESERT' | 'SKY';

const mode = (name: ModeName, progress: ROLE_BASE_ID, tickets: ROLE_BASE_ID): VolcanoMode => ({
  progress,
  tickets,
  rank: ACTIVITY_INDEX.PASS_RANK[name],
  gift: ACTIVITY_INDEX.DAILY_FIRST_RECHARGE_RMB[name],
  daily: ACTIVITY_INDEX.DAILY[name],
  exchange: ACTIVITY_INDEX.EXCHANGE.VOLCANO,
});

export const VOLCANO_MODES: Partial<Record<number, VolcanoMode>> = {
  [MAP_TYPE.VOLCANO]: mode('VOLCANO', ROLE_BASE_ID.VOLCANO_INDEX, ROLE_BASE_ID.DAILY_VOLCANO_COUNT),
  [MAP_TYPE.SNOW]: mode('SNOW', ROLE_BASE_ID.SNOW_CASTLE_INDEX, ROLE_BASE_ID.DAILY_SNOW_COUNT),
  [MAP_TYPE.DESERT]: mode('DESERT', ROLE_BASE_ID.DESERT_INDEX, ROLE_BASE_ID.DAILY_DESERT_COUNT),
  [MAP_TYPE.SKY]: mode('SKY', ROLE_BASE_ID.SKY_INDEX, ROLE_BASE_ID.DAILY_SKY_COUNT),
};
