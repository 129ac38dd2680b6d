/** The volcano and the snow castle, and their weekly rankings. */
import { ACTIVITY_RANK_TYPE, MAP_TYPE, ROLE_BASE_ID as ROLE } from '../../src/define';
import { onTicketMode, winsWithin } from './modeRules';
import { onActivityRank } from './rank';

/**
 * Registers the volcano and the snow castle as ticket modes with separate counters, and ranks
 * players in each by their wins within the ranking's period.
 */
const { VOLCANO, SNOW } = MAP_TYPE;

onTicketMode(
  VOLCANO,
  { progress: ROLE.VOLCANO_INDEX, tickets: ROLE.DAILY_VOLCANO_COUNT, winsToday: ROLE.DAILY_VOLCANO_PASS_COUNT },
  [3, 2],
);
onTicketMode(
  SNOW,
  { progress: ROLE.SNOW_CASTLE_INDEX, tickets: ROLE.DAILY_SNOW_COUNT, winsToday: ROLE.DAILY_SNOW_PASS_COUNT },
  [3],
);

// `as const` keeps each pair a tuple, so that `rankType` and `mapType` have their own types
// instead of a mixed one.
for (const [rankType, mapType] of [
  [ACTIVITY_RANK_TYPE.WEEKLY_VOLCANO_RANK, VOLCANO],
  [ACTIVITY_RANK_TYPE.WEEKLY_SNOW_RANK, SNOW],
] as const) {
  onActivityRank(rankType, (beginTime, endTime) => ({
    reached: (player) => winsWithin(player, mapType, beginTime, endTime),
    crowd: [9, 1],
  }));
}
