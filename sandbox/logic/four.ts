/** The four-player stage: its award is shared by score, and the wins of a week are ranked. */
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { ACTIVITY_RANK_TYPE, MAP_TYPE, ROLE_BASE_ID } from '../../src/define';
import { onSeed } from '../serve';
import { countToday } from './daily';
import { onMode } from './modes';
import { onActivityRank } from './rank';

const { DAILY_PASS_FOUR_COUNT, WEEKLY_PASS_FOUR_COUNT } = ROLE_BASE_ID;

onSeed((player, kind) => {
  // The value is set directly, without a message to the client.
  if (kind === 'demo') player.values[WEEKLY_PASS_FOUR_COUNT] = 9;
});

onMode(MAP_TYPE.FOUR_PASS, {
  result(_player, { mapId }, { passStar, battleScoreRatio, distDropPropCount }) {
    const stage = analysesActivityConfig.getFourPassBattleInfoByMapId(mapId);
    // The share is rounded up: 50 props at a ratio of 33 give 17. Without a star, or for a map
    // that isn't in the table, it is 0, and the drops stay as they were.
    const share = stage && passStar ? Math.ceil((stage.propCount * battleScoreRatio) / 100) : 0;
    return { distDropPropCount: { ...distDropPropCount, ...(stage && share && { [stage.awardPropID]: share }) } };
  },
  settle(player, _map, { passStar }) {
    if (!passStar) return;
    // This must come before the counters below change: it may begin a new day, which sets the
    // daily one to zero.
    countToday(player, 'fourCount');
    player.changeValues({ [DAILY_PASS_FOUR_COUNT]: 1, [WEEKLY_PASS_FOUR_COUNT]: 1 });
  },
});

onActivityRank(ACTIVITY_RANK_TYPE.WEEKLY_FOUR_PASS_RANK, {
  // The rank uses the same counter that `settle` raises, which starts again with each new week.
  reached: (player) => player.value(WEEKLY_PASS_FOUR_COUNT),
  crowd: [24, 2],
});
