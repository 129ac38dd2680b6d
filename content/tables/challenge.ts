/** The challenge's twenty stages, the awards for the month's best, and those of its ranking. */
import {
  ACTIVITY_ID,
  AWARD_TYPE,
  AWARD_VERIFY_TYPE,
  BATTLE_DROP_TYPE,
  CARD_BASE_TYPE,
  CHAPTER_ID,
  MAP_TYPE,
} from '../../src/define';
import type { MouseName } from '../cast';
import { activityTables, rankTiers } from './activityRows';
import { award } from './awards';
import { mapTables, road } from './battle/maps';
import type { Stage } from './battle/stages/stage';
import { many, wave } from './battle/waves';
import type { FeatureTables } from './feature';

const STAGES = 20;
/** The mice that come besides scouts: one kind to each stage, in this order. */
const GUESTS: MouseName[] = ['thimble', 'spring', 'umbrella', 'ladder', 'cracker', 'sock', 'racer'];
/** The bosses, of whom one comes to every fifth stage. */
const HOSTS: MouseName[] = ['king', 'general', 'baron', 'empress'];

/** One of the challenge's stages. They are short: the field stays from one to the next, and every placement counts. */
function stage(index: number): Stage {
  const guest = GUESTS[(index - 1) % GUESTS.length]!;
  const host = index % 5 === 0 ? HOSTS[index / 5 - 1] : undefined;
  const crowd = 1 + Math.ceil(index / 7);
  return {
    name: `流水席第${index}道`,
    desc: '客人一拨接一拨，菜可只有这么多。',
    ground: 'feast',
    level: Math.floor(index / 3),
    hand: ['stove', 'xiaolong', 'hotpot', 'egg', 'mooncake'],
    gifts: [],
    more: { costVitality: 2 },
    waves: [wave(12, 'scout', 'scout', guest), wave(8, many(crowd, 'scout'), many(2, guest))],
    finale: host ? wave(9, 'scout', guest) : wave(6, many(crowd, guest), many(crowd, 'thimble')),
    bosses: host && [host],
  };
}

const stages = Array.from({ length: STAGES }, (_, i) => stage(i + 1));

// biome-ignore format: one step a line
const MILESTONES = [
  [2, award('coin', 3000), award('flour', 10)],
  [5, award('clover', 3), award('spice', 5)],
  [8, award('ingot', 30), award('skillBook', 3)],
  [11, award('goldClover', 2), award('charm', 1)],
  [15, award('chest', 2), award('key', 2), award('ingot', 50)],
  [20, award('transfer', 1), award('starGem', 1), award('goldClover', 5), award('ingot', 100)],
] as const;

export default {
  ...mapTables(road(150001, MAP_TYPE.CHALLENGE, CHAPTER_ID.CHALLENGE, stages), {
    chapters: { [CHAPTER_ID.CHALLENGE]: '流水席' },
    // A drop that lets the player place a card of that type once more.
    loot: () => ({
      scout: [
        {
          battleDropType: BATTLE_DROP_TYPE.CARD_TYPE,
          probability: 2500,
          cardType: CARD_BASE_TYPE.LINEAR_ATTACK,
          maxCount: 2,
        },
      ],
    }),
    awards: () => null,
  }),
  awardInfos: {
    [AWARD_TYPE.PASS_CHALLENGE]: {
      awardType: AWARD_TYPE.PASS_CHALLENGE,
      awardTitle: '无尽通关奖励',
      awardDesc: '当月守住第PASS_CHALLENGE波',
      arrAwardVerifyInfoList: MILESTONES.map(([stage, ...arrAwardPropInfoList], i) => ({
        awardIndex: i + 1,
        verifyAwardValues: { [AWARD_VERIFY_TYPE.PASS_CHALLENGE]: stage },
        arrAwardPropInfoList,
      })),
    },
  },
  ...activityTables({
    id: ACTIVITY_ID.CHALLENGE_RANK,
    index: 1,
    title: '无尽挑战月度排行',
    note: '比一比谁守得最久',
    desc: '第START_RANK-END_RANK名',
    entries: rankTiers(
      [1, award('ingot', 300), award('transfer', 1), award('goldClover', 5)],
      [2, award('ingot', 200), award('goldClover', 3)],
      [3, award('ingot', 100), award('goldClover', 2)],
      [10, award('ingot', 50), award('clover', 3)],
      [30, award('lunchBox', 2)],
      [100, award('coin', 5000)],
    ),
  }),
} satisfies FeatureTables;
