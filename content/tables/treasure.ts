/** The pools of the three treasures, and the tasks whose keys open the hidden one. */
import type { TreasureActivityInfo } from '../../src/config/records/activity';
import { GAME_PROP_ID, MAP_TYPE, TASK_SCRIPT_NAME as Name, TASK_TYPE } from '../../src/define';
import { award } from './awards';
import type { FeatureTables } from './feature';
import { PROPS, type PropName } from './propIDs';
import { taskScript, taskTables } from './taskRows';
import { prizeOf } from './wheels';

/**
 * Lays out three prize pools and the five tasks that bring keys. `treasure` puts a pool's rare
 * prizes before the common ones and derives the total and the chances from the numbers of copies,
 * so no chance is written by hand. A prize names its prop either by a key of `PROPS` or directly
 * by an id, then gives the amount won and the copies in the pool. The tasks go through
 * `taskTables` like those of other features, with ids that must differ from theirs.
 */
type Prize = [prop: string, count: number, copies: number];

// biome-ignore format: a list of prizes
const COMMON: Prize[] = [
  ['charm', 1, 2], ['goldClover', 1, 2], ['chest', 1, 2], ['fireGem', 1, 2], ['wish', 2, 3], [GAME_PROP_ID.GROUP_PROP, 5, 3], ['diamond', 30, 3],
  ['skillBook', 2, 4], ['clover', 2, 4], ['cheese', 50, 4], ['spice', 5, 4], ['jujube', 5, 5], ['flour', 10, 5], ['coin', 3000, 5],
];

/** The prizes of a treasure. Each copy of a prize is drawn with the same chance. */
function treasure(uniqueId: number, buyPropID: string, price: number, rare: PropName[]): TreasureActivityInfo {
  // The rare prizes must come first, since `rareAward` is set by position: 1 for an index below
  // `rare.length`, 0 after that.
  const prizes = [...rare.map((name): Prize => [name, 1, 1]), ...COMMON];
  // The common prizes have 48 copies, so two rare ones make 50. A rare prize then gets 10,000 / 50
  // = 200 and the coins with five copies get 1000. With a third rare prize the total would be 51,
  // and the rounded chances need no longer add up to exactly 10,000.
  const totalAwardCount = prizes.reduce((sum, [, , copies]) => sum + copies, 0);
  return {
    uniqueId,
    buyPropID,
    buyMaxCount: 50,
    costMoney: 20,
    totalAwardCount,
    arrOpenPropInfoList: [
      { openAwardCount: 1, propCount: price },
      { openAwardCount: 10, propCount: 9 * price },
    ],
    arrTreasureAwardInfoList: prizes.map((prize, i) => ({
      ...prizeOf(prize),
      awardIndex: i + 1,
      awardCount: prize[2],
      rareAward: Number(i < rare.length),
      probability: Math.round((10_000 * prize[2]) / totalAwardCount),
    })),
  };
}

/**
 * The first argument becomes the key of the table, so it must be unique. Ten draws cost nine times
 * the price: 9 keys, or 180 ingots in the second pool.
 */
const TREASURES = [
  treasure(1, PROPS.key, 1, ['eggGift', 'transfer']),
  treasure(2, PROPS.ingot, 20, ['coatGift', 'starGem']),
  treasure(8, PROPS.key, 1, ['bunGift', 'talentSeal']),
];

/**
 * Ids run from 301 in this order. Each task brings 4 keys, so all five bring 20, enough for two
 * draws of ten with 2 keys left over.
 */
const HIDDEN_TASKS = [
  ['再上战场', '通关主线关卡3次', taskScript(Name.IsPassMapTypeCount, { mapType: MAP_TYPE.BASE, passCount: 3 })],
  ['硬骨头', '通关精英关卡1次', taskScript(Name.IsPassMapTypeCount, { mapType: MAP_TYPE.ELITE, passCount: 1 })],
  ['趁热打铁', '成功强化卡牌3次', taskScript(Name.IsUpgradeCount, { upgradeCount: 3 })],
  ['心诚则灵', '许愿10次', taskScript(Name.IsWishCount, { wishCount: 10 })],
  ['逛一逛', '在商城购买1件商品', taskScript(Name.IsShopCount, { buyCount: 1 })],
] as const;

export default {
  treasureActivityInfos: Object.fromEntries(TREASURES.map((info) => [info.uniqueId, info])),
  ...taskTables(
    HIDDEN_TASKS.map(([name, desc, script], i) => ({
      taskId: 301 + i,
      type: TASK_TYPE.HIDDEN,
      name,
      desc,
      script,
      awards: [award('key', 4), award('coin', 2000)],
    })),
  ),
} satisfies FeatureTables;
