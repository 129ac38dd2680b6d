/** What players reach and buy: levels, VIP, recharge, ranks of the arena. */
import type { MatchCardInfo, PvpLevelInfo } from '../../src/config/records/match';
import type { VipInfo } from '../../src/config/records/role';
import { BOSSES, FOOD_IDS, MOUSE_IDS, type MouseName } from '../cast';
import { award } from './awards';
import type { FeatureTables } from './feature';
import { PROPS } from './propIDs';

/**
 * Sets the length of `experiences`, whose last entry is 50 * 59 * 60 = 177000, and the upper end
 * of the arena's level range.
 */
const MAX_LEVEL = 60;
/** Experience at which each level is reached: 0, 100, 300, 600 … */
export const experiences = Array.from({ length: MAX_LEVEL }, (_, i) => 50 * i * (i + 1));

/**
 * The position of a row is its VIP level, starting at 0, so rows can only be added at the end
 * without shifting the others. Points rise from row to row.
 */
const VIP_LEVELS: [name: string, points: number][] = [
  ['普通vip0', 0],
  ['普通vip1', 50],
  ['普通vip2', 200],
  ['普通vip3', 500],
  ['高级vip4', 1000],
  ['高级vip5', 2000],
  ['高级vip6', 5000],
  ['铂金vip7', 10000],
  ['铂金vip8', 20000],
  ['铂金vip9', 50000],
  ['钻石vip10', 100000],
  ['钻石vip11', 200000],
  ['尊钻vip12', 500000],
  ['尊钻vip13', 800000],
  ['黑钻vip14', 1100000],
  ['黑钻vip15', 1500000],
];

/**
 * One number for each row of VIP_LEVELS, read by level. A new VIP level needs an entry here too:
 * the `!` below hides a missing one from the compiler.
 */
const MAKE_UPS = [0, 0, 0, 1, 1, 2, 2, 3, 3, 4, 4, 5, 5, 6, 6, 6];

export const vipInfos: Record<number, VipInfo> = Object.fromEntries(
  VIP_LEVELS.map(([vipName, vipExp], level): [number, VipInfo] => {
    // Two percent more for each level.
    const multiple = (100 + 2 * level) / 100;
    // At level 4 this gives 400 experience and 120 vitality a day, 2 free wishes, multiples of
    // 1.08, and 10000 coins, 6 flour, 5 spice and 3 clovers. Levels 0 to 2 pay 100 for founding a
    // guild, higher ones nothing.
    return [
      level,
      {
        level,
        vipName,
        vipExp,
        dailyAwardExp: 100 * level,
        dailyPassVitality: 100 + 5 * level,
        passMagicPrestigeCount: 10 + level,
        tradeGoodsCount: 5 + level,
        dailyFreeWishCount: 1 + Math.floor(level / 4),
        createGuildCost: level < 3 ? 100 : 0,
        monthLostAwardTimes: MAKE_UPS[level]!,
        dailyTrainAutoCount: level,
        dailyTrainSameCount: level,
        passExpMultiple: multiple,
        passCoinMultiple: multiple,
        passDropMultiple: multiple,
        upgradeProbabilityBonus: multiple,
        arrAwardPropInfoList: [
          award('coin', 2000 * (level + 1)),
          { propID: PROPS.flour, propCount: 2 + level },
          { propID: PROPS.spice, propCount: 1 + level },
          { propID: PROPS.clover, propCount: 1 + Math.floor(level / 2) },
        ],
      },
    ];
  }),
);

/**
 * From the lowest rank to the highest. The position gives the level, counted from 1.
 */
const ARENA_RANKS = ['洗碗工', '切配', '打荷', '帮厨', '灶头', '主厨', '食神'];
/**
 * Points double from the second rank on: 0, 100, 200, 400, 800, 1600, 3200. The first rank is a
 * case of its own, because the formula would give it 50.
 */
export const pvpLevelInfos: Record<number, PvpLevelInfo> = Object.fromEntries(
  ARENA_RANKS.map((name, i) => [i + 1, { level: i + 1, point: i ? 100 * 2 ** (i - 1) : 0, name }]),
);

/**
 * The same choice of mice that gets bags in the props table: bosses can't be played in a match.
 */
const soldiers = (Object.keys(MOUSE_IDS) as MouseName[])
  .filter((mouse) => !BOSSES.includes(mouse))
  .map((mouse) => MOUSE_IDS[mouse]);
/**
 * A single range covers all levels, so each player may use all foods and these mice.
 */
const matchCardInfos: MatchCardInfo[] = [
  { minLevel: 0, maxLevel: MAX_LEVEL, arrUseCardList: [...Object.values(FOOD_IDS), ...soldiers] },
];

export default { experiences, vipInfos, pvpLevelInfos, matchCardInfos } satisfies FeatureTables;
