import { COST_TYPE } from '../enum/account';

/** Coin and money fee by the number of times a card was traded. */
const tradeFees: [number, number][] = [
  [0, 0],
  [200000, 10],
  [400000, 20],
  [800000, 40],
  [1600000, 80],
  [3200000, 160],
  [18000000, 900],
  [48000000, 2400],
  [120000000, 6000],
  [300000000, 15000],
  [300000000, 30000],
  ...Array.from({ length: 9 }, (): [number, number] => [300000000, 45000]),
];

/** The fee of a sale, by how often the card was traded before, then by the currency of the price. */
export const DIST_TRADE_COST_MONEY: Record<number, Record<number, number>> = Object.fromEntries(
  tradeFees.map(([coin, money], count) => [count, { [COST_TYPE.COIN]: coin, [COST_TYPE.MONEY]: money }]),
);

const resetCost = (costValue: number) => ({ costType: COST_TYPE.COIN, costValue });

/** What the next reset of the endless challenge costs, by the number of resets so far. The 31st reset is the last. */
export const DIST_CHALLENGE_RESET_LIST: Record<number, ReturnType<typeof resetCost>> = [
  10000,
  20000,
  30000,
  ...Array<number>(28).fill(50000),
].map(resetCost);

const upgradePreset = (
  star: number,
  upgradeDesc: string,
  materialLevel: number,
  materialCount: number,
  assistantLevel: number,
  monthLevel: number,
) => ({ star, upgradeDesc, status: 0, materialLevel, materialCount, assistantLevel, protect: 0, monthLevel });

/** The default settings for automatic upgrades, by star level. Copy the list before you change it. */
export const ARR_AUTO_SET_UPGRADE_INFO_LIST = [
  upgradePreset(3, '选择3星强化参数', 1, 1, 1, 0),
  upgradePreset(4, '选择4星强化参数', 2, 1, 1, 0),
  upgradePreset(5, '选择5星强化参数', 3, 1, 2, 0),
  upgradePreset(6, '选择6星强化参数(周)', 4, 1, 2, 2),
  upgradePreset(7, '选择7星强化参数(周)', 5, 1, 3, 2),
  upgradePreset(8, '选择8星强化参数(月)', 6, 1, 4, 3),
  upgradePreset(9, '选择9星强化参数(月)', 7, 1, 5, 3),
  upgradePreset(10, '选择10星强化参数(季)', 8, 1, 5, 4),
  upgradePreset(11, '选择11星强化参数(年)', 9, 1, 5, 5),
];

// ---------------------------------------------------------------- spare

/** What an extra entry costs, by map type. */
export const BUY_PASS_MAP_C0ST: Record<number, number> = { 5: 10, 8: 20, 21: 30 };

export const RESET_COST: Record<number, number> = { 1: 100 };

/** Minutes at which the online time is counted. */
export const ARR_STAT_ONLINE_TIME = [0, 1, 5, 10, 15, 20, 30, 50, 60, 80, 100, 120, 150, 180, 210];
