/** What belonging to a guild brings: its weekly tasks, its shop, and the awards for ranks and recharges. */
import type { AwardPropInfo } from '../../src/config/records/prop';
import type { TaskScript } from '../../src/config/records/task';
import {
  ACTIVITY_ID,
  COST_TYPE,
  GAME_PROP_ID,
  MAP_TYPE,
  TASK_SCRIPT_NAME as Name,
  PROP_SUBTYPE,
  SHOP_TYPE_INDEX,
  SHOP_VERIFY_TYPE,
  TASK_TYPE,
} from '../../src/define';
import { TRINKETS } from '../cast';
import { activityTables, claim, rankTiers } from './activityRows';
import { award } from './awards';
import type { FeatureTables } from './feature';
import { GUILD_PROPS, guildAward } from './guildWarProps';
import { PROPS, wrapped } from './propIDs';
import { shopRows } from './shopRows';
import { taskScript, taskTables } from './taskRows';
import { boundProp } from './tokens';

/**
 * Gathers what guild members can earn and buy: a currency, weekly tasks, the goods of the guild
 * shop, two rankings and two recharge rewards. The short rows of TASKS and GOODS are expanded into
 * full records in the export, and the shared helpers turn these into tables. The coins that tasks,
 * ranks and recharges pay out are the prop defined here, while the shop's prices refer to the same
 * currency by its cost type.
 */
export const GUILD_COIN = '0x000000b9';
/**
 * Coins have a helper of their own because their id is declared here and passed on directly,
 * whereas award and guildAward take a short name.
 */
const coins = (propCount: number): AwardPropInfo => ({ propID: GUILD_COIN, propCount });

/**
 * Ids follow the position in TASKS, so the six rows get 401 to 406. A row inserted in the middle
 * would shift the id of each later task; a new one at the end leaves the others as they are.
 */
const FIRST_TASK = 401;
/**
 * Pairs a kind of map with a number of passes: wins(MAP_TYPE.ELITE, 2) asks for two passes of
 * elite maps.
 */
const wins = (mapType: MAP_TYPE, passCount: number) => taskScript(Name.IsPassMapTypeCount, { mapType, passCount });

// biome-ignore format: one task a line
const TASKS: [name: string, script: TaskScript, guildLevel: number, ...awards: AwardPropInfo[]][] = [
  ['同守一城', wins(MAP_TYPE.BASE, 5), 0, coins(40), guildAward('plank', 10)],
  ['替会里采买', taskScript(Name.IsShopCount, { buyCount: 3 }), 0, coins(20), guildAward('plank', 6)],
  ['敲打首领', taskScript(Name.IsKillBossCount, { bossCount: 3 }), 0, coins(40), guildAward('iron', 10)],
  ['精英出马', wins(MAP_TYPE.ELITE, 2), 2, coins(60), guildAward('cloth', 10)],
  ['登高望远', wins(MAP_TYPE.MAGIC_TOWER, 3), 2, coins(60), guildAward('brick', 10)],
  ['四人同心', wins(MAP_TYPE.FOUR_PASS, 2), 3, coins(100), guildAward('key', 3), award('ingot', 20)],
];

// biome-ignore format: one offer a line
const GOODS: [propID: string, price: number, most: number, guildLevel?: number][] = [
  [GUILD_PROPS.key.propID, 20, 20],
  [PROPS.clover, 30, 20],
  [PROPS.spice, 15, 50],
  [PROPS.loudspeaker, 10, 20],
  [PROPS.skillBook, 40, 10],
  [GAME_PROP_ID.GUILD_NAME, 150, 1],
  [PROPS.goldClover, 90, 10, 3],
  [PROPS.charm, 120, 5, 4],
  [PROPS.transfer, 400, 1, 7],
  [PROPS.bunGift, 300, 1, 2],
];

/**
 * An offer without a guild level gets no distVerifyType at all, since spreading undefined adds
 * nothing. The words GUILD_RECHARGE and TOTAL_RECHARGE in the descriptions match the keys given to
 * claim, so they have to change together. Guild recharge rewards grow with the step: 1000 is the
 * third and gives 60 coins, 3 guild keys and 3 clovers, while 3000, the fourth, gives 80 coins, 4
 * keys and 4 gold clovers. Personal rewards pay half the sum in coins, 490 for 980, so an odd sum
 * would give a fraction.
 */
export default {
  propInfos: { [GUILD_COIN]: boundProp(GUILD_COIN, '公会币', '在公会商城里当钱花。', 3, PROP_SUBTYPE.CURRENCY) },
  ...taskTables(
    TASKS.map(([name, script, guildLevel, ...awards], i) => ({
      taskId: FIRST_TASK + i,
      type: TASK_TYPE.GUILD_WEEKLY_TASK,
      name,
      desc: name,
      script,
      awards,
      from: { guildLevel },
    })),
  ),
  shopInfos: {
    [SHOP_TYPE_INDEX.GUILD]: shopRows(
      GOODS.map(([propID, costValue, maxBuyCount, guildLevel]) => ({
        propID,
        maxBuyCount,
        costCurrency: { costType: COST_TYPE.GUILD_COIN, costValue },
        ...(guildLevel && { distVerifyType: { [SHOP_VERIFY_TYPE.GUILD]: guildLevel } }),
      })),
    ),
  },
  ...activityTables(
    {
      id: ACTIVITY_ID.GUILD_SEASON_RANK,
      index: 1,
      title: '公会赛季排行',
      desc: '按赛季总贡献排行',
      reset: 'QUARTER',
      entries: rankTiers(
        [
          1,
          { propID: wrapped(TRINKETS.patron.modelID), propCount: 1 },
          coins(600),
          award('ingot', 300),
          award('goldClover', 5),
        ],
        [2, coins(450), award('ingot', 200), award('goldClover', 3)],
        [3, coins(300), award('ingot', 100), award('goldClover', 2)],
        [10, coins(150), award('clover', 5)],
        [50, coins(60)],
      ),
    },
    {
      id: ACTIVITY_ID.GUILD_MEMBER_RANK,
      index: 1,
      title: '每月贡献排行',
      desc: '按当月总贡献',
      reset: 'MONTH',
      entries: rankTiers(
        [1, coins(300), award('ingot', 100), award('goldClover', 2)],
        [2, coins(220), award('ingot', 60), award('goldClover', 1)],
        [3, coins(160), award('ingot', 30), award('clover', 3)],
        [15, coins(80), award('clover', 1)],
        [50, coins(30)],
      ),
    },
    {
      id: ACTIVITY_ID.GUILD_TOTAL_RECHARGE,
      index: 1,
      title: '公会累计充值',
      reset: 'MONTH',
      note: '全体成员本月的充值加在一起算，每人都能领一份。',
      desc: '公会累计充值GUILD_RECHARGE元宝',
      entries: [100, 500, 1000, 3000, 6000].map((sum, i) =>
        claim(
          { GUILD_RECHARGE: sum },
          coins(20 * (i + 1)),
          guildAward('key', i + 1),
          award(i > 2 ? 'goldClover' : 'clover', i + 1),
        ),
      ),
    },
    {
      id: ACTIVITY_ID.GUILD_ROLE_RECHARGE,
      index: 1,
      title: '个人累计充值',
      reset: 'MONTH',
      note: '只算自己本月的充值，每月一日重新开始。',
      desc: '本月充值TOTAL_RECHARGE元宝',
      entries: [60, 300, 980, 1980].map((sum, i) =>
        claim(
          { TOTAL_RECHARGE: sum },
          coins(sum / 2),
          guildAward('plank', 10 * (i + 1)),
          guildAward('iron', 10 * (i + 1)),
        ),
      ),
    },
  ),
} satisfies FeatureTables;
