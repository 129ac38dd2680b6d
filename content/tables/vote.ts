/** The vote for the best strategy: its sticks, where they come from, and what voting wins. */
import { ACTIVITY_ID as ID } from '../../src/define';
import { ACTIVITY_INDEX } from '../../src/define/client';
import { activityTables, claim, rankTiers } from './activityRows';
import { award } from './awards';
import type { FeatureTables } from './feature';
import { token } from './tokens';

const { DAILY, DAILY_FIRST_RECHARGE_RMB, PASS_RANK } = ACTIVITY_INDEX;

/**
 * The same id goes to token for the prop's text and into each stick award, so both sides change
 * together.
 */
export const VOTING_STICK = '0x12502143';

/**
 * Builds the award record straight from the id, where the other prizes go through award by name.
 */
const sticks = (propCount: number) => ({ propID: VOTING_STICK, propCount });

/**
 * Rewards are computed from the thresholds. Passing maps counts by position: 1, 5 and 10 passes
 * give 1, 2 and 3 sticks. Voting counts by the threshold itself, so 3 votes give 3 spice and 1500
 * coin, and the 6 yuan pack holds 18 sticks and 6000 coin. In these three activities desc contains
 * the very key that claim receives, so a renamed key must change in both. The ranking is the only
 * entry without a reset.
 */
export default {
  propInfos: token(VOTING_STICK, '点赞签', '一次投一支：谁的攻略写得好，就投进谁的签筒。', 2),
  ...activityTables(
    {
      id: ID.DAILY,
      index: DAILY.PASS,
      reset: 'DAILY',
      title: '每日活动',
      note: '通关就有点赞签',
      desc: '今日通关PASS_MAP_COUNT次',
      entries: [1, 5, 10].map((count, i) => claim({ PASS_MAP_COUNT: count }, sticks(i + 1))),
    },
    {
      id: ID.DAILY,
      index: DAILY.VOTE,
      reset: 'DAILY',
      title: '每日投票',
      note: '投票的人也有奖',
      desc: '今日投票DAILY_VOTE_COUNT次',
      entries: [1, 3, 5].map((count) =>
        claim({ DAILY_VOTE_COUNT: count }, award('spice', count), award('coin', 500 * count)),
      ),
    },
    {
      id: ID.DAILY_FIRST_RECHARGE_RMB,
      index: DAILY_FIRST_RECHARGE_RMB.VOTE,
      reset: 'DAILY',
      title: '每日礼包',
      note: '多投几支，每天限购',
      desc: 'PAY_RMB元礼包',
      entries: [1, 6].map((yuan) => claim({ PAY_RMB: yuan }, sticks(3 * yuan), award('coin', 1000 * yuan))),
    },
    {
      id: ID.PASS_RANK,
      index: PASS_RANK.VOTE,
      title: '征集排行奖励',
      note: '好攻略，有好礼',
      desc: '得票第START_RANK-END_RANK名',
      entries: rankTiers(
        [1, award('ingot', 500), award('goldClover', 10)],
        [2, award('ingot', 300), award('goldClover', 6)],
        [4, award('ingot', 150), award('goldClover', 3)],
        [12, award('ingot', 50), award('clover', 5)],
      ),
    },
  ),
} satisfies FeatureTables;
