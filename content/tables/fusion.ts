/** The floating islands: their stages, their own cards, and the season's tasks and prizes. */
import type { FusionModelInfo } from '../../src/config/records/card';
import {
  ACTIVITY_ID,
  CARD_MAX_LEVEL,
  CHAPTER_ID,
  MAP_TYPE,
  TASK_SCRIPT_NAME as Name,
  TASK_TYPE,
} from '../../src/define';
import { ACTIVITY_INDEX } from '../../src/define/client';
import { FOOD_IDS, type FoodName, HIGHER_FORMS } from '../cast';
import { activityTables, exchange } from './activityRows';
import { award } from './awards';
import { mapTables, road } from './battle/maps';
import { raids } from './battle/stages/raids';
import type { FeatureTables } from './feature';
import { MODE_PROPS, modeAward, modeProps } from './modeProps';
import { type Task, taskScript, taskTables } from './taskRows';
import { paidWithTickets, passRank, ticketGift } from './volcano';

const { DAILY_FIRST_RECHARGE_RMB, EXCHANGE, PASS_RANK } = ACTIVITY_INDEX;
const HAND: FoodName[] = ['stove', 'xiaolong', 'hotpot', 'egg', 'mooncake'];
/** Cards that have to be unlocked first. */
const EXTRAS: FoodName[] = ['chestnut', 'ice', 'zongzi'];
/** The levels at which a card takes its second and its third form. */
const TRANSFERS = [9, 12];

// biome-ignore format: one stage a line
const ISLANDS = raids(1, HAND, [
  ['面团岛', '把同样的卡叠在一起，它就升一星。', 'island', ['scout', 'thimble', 'spring'], 'clover'],
  ['吐司岛', '上一座岛摆下的卡还在，接着往上叠。', 'island', ['thimble', 'spring', 'sock'], 'spice'],
  ['泡芙岛', '岛是空心的，老鼠可不是。', 'island', ['thimble', 'ladder', 'spring'], 'skillBook'],
  ['棉花糖岛', '伞兵乘着风来了。', 'island', ['thimble', 'umbrella', 'drummer'], 'key'],
  ['蛋白霜岛', '炮仗一响，岛都跟着晃。', 'island', ['thimble', 'cracker', 'spring'], 'charm'],
  ['舒芙蕾岛', '趁它还没塌，打跑叉冠大王。', 'island', ['thimble', 'spring', 'ladder'], 'goldClover', 'king'],
]);

/**
 * The one prop that pays both for unlocking a card and for each of its levels.
 */
const YEAST = MODE_PROPS.yeast.propID;

/**
 * Gives one row for each form of a card. flatMap calls it with the place in the list as the second
 * argument, so the order of HAND and EXTRAS becomes sort.
 */
function formsOf(food: FoodName, sort: number): FusionModelInfo[] {
  // There are only two levels for a change of form, so higher forms beyond the second are cut off.
  // The forms keep the order they have in HIGHER_FORMS.
  const higher = HIGHER_FORMS.filter(({ base }) => base === food).slice(0, TRANSFERS.length);
  const line = [FOOD_IDS[food], ...higher.map(({ modelID }) => modelID)];
  return line.map((modelID, grade) => {
    // The first form looks up index -1, finds nothing and starts at 0. The second starts at 9 and
    // the third at 12.
    const level = TRANSFERS[grade - 1] ?? 0;
    // A form ends where the next one starts, and the last form of a line runs up to
    // CARD_MAX_LEVEL. A card without higher forms therefore covers all levels in one row.
    const top = line[grade + 1] ? TRANSFERS[grade]! : CARD_MAX_LEVEL;
    // The start level is left out and the top is included, so no level is paid for twice: the
    // first form lists 1 to 9, the second 10 to 12.
    const levels = Array.from({ length: top - level }, (_, i) => level + i + 1);
    // Unlocking costs 10, 20 and 30 by form, and each level costs as much yeast as its number.
    // Levels 1 to 9 thus take 45 in all. An empty nextModelID marks the last form.
    return {
      modelID,
      sort,
      level,
      nextModelID: line[grade + 1] ?? '',
      unlockID: YEAST,
      unlockPropCount: 10 * (grade + 1),
      arrLevelUpInfoList: levels.map((reached) => ({ level: reached, propID: YEAST, propCount: reached })),
    };
  });
}

/**
 * The tasks of both types share one run of ids, 150 to 155, given by position. A new daily task
 * put among the first three would shift the ids of the season's tasks.
 */
const { FUSION_DAILY, FUSION_ACTIVITY } = TASK_TYPE;
/**
 * Counts wins on maps of this mode only, because the script is given its map type.
 */
const wins = (passCount: number) => taskScript(Name.IsPassMapTypeCount, { mapType: MAP_TYPE.FUSION, passCount });
const rises = (upgradeCount: number) => taskScript(Name.IsFusionCardUpLevelCount, { upgradeCount });

// biome-ignore format: one task a line
const TASKS = ([
  [FUSION_DAILY, '上岛走走', '通关1次浮空岛', wins(1), 5],
  [FUSION_DAILY, '一岛又一岛', '通关3次浮空岛', wins(3), 10],
  [FUSION_DAILY, '今天也在发面', '升级1次融合卡牌', rises(1), 5],
  [FUSION_ACTIVITY, '云上常客', '通关10次浮空岛', wins(10), 30],
  [FUSION_ACTIVITY, '越发越大', '升级10次融合卡牌', rises(10), 30],
  [FUSION_ACTIVITY, '改头换面', '转职1张融合卡牌', taskScript(Name.IsFusionCardTransferCount, {}), 20],
] as const).map(([type, name, desc, script, prize], i): Task => (
  { taskId: 150 + i, type, name, desc, script, awards: [modeAward('yeast', prize), modeAward('candy', prize)] }
));

/**
 * The order sets the limits as well: the first prize can be had once, the second twice, the last
 * five times. Buying out the list takes 530 candy, and moving a row changes how often it sells.
 */
const PRIZES = [
  ['starGem', 120],
  ['transfer', 80],
  ['charm', 40],
  ['goldClover', 20],
  ['skillBook', 10],
] as const;

export default {
  ...mapTables(road(2623101, MAP_TYPE.FUSION, CHAPTER_ID.FUSION, paidWithTickets(ISLANDS)), {
    chapters: { [CHAPTER_ID.FUSION]: '浮空岛' },
    // The key is the number of stars. Each further island adds 1 yeast and 2 candy.
    awards: ({ info }) => ({
      3: { arrPropAwardList: [modeAward('yeast', 4 + info.index), modeAward('candy', 2 * info.index)] },
    }),
  }),
  ...taskTables(TASKS),
  ...activityTables(
    passRank(PASS_RANK.FUSION, '浮空岛赛季榜', 'candy'),
    ticketGift(DAILY_FIRST_RECHARGE_RMB.FUSION, '浮空岛', 'islandTicket', 'yeast'),
    {
      id: ACTIVITY_ID.EXCHANGE,
      index: EXCHANGE.FUSION,
      title: '赛季兑换',
      note: '云朵糖换赛季大奖',
      desc: '本赛季可兑换MAX_COUNT次',
      reset: 'MONTH',
      entries: PRIZES.map(([name, price], i) => exchange(i + 1, modeAward('candy', -price), award(name, 1))),
    },
  ),
  fusionModelInfo: [...HAND, ...EXTRAS].flatMap(formsOf),
  propInfos: modeProps('yeast', 'candy', 'islandTicket'),
  label: { fusion_task: ['每日', '赛季'].map((menuLabel, menuIndex) => ({ menuIndex, menuLabel })) },
} satisfies FeatureTables;
