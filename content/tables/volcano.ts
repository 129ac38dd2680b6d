/** The volcano and the castle. The client knows two more modes like them, desert and sky, but the demo has no maps. */
import { ACTIVITY_ID, CHAPTER_ID, MAP_TYPE } from '../../src/define';
import { ACTIVITY_INDEX } from '../../src/define/client';
import type { FoodName } from '../cast';
import { type ActivityRow, activityTables, claim, exchange, rankTiers } from './activityRows';
import { award } from './awards';
import { mapTables, road } from './battle/maps';
import { raids } from './battle/stages/raids';
import type { Stage } from './battle/stages/stage';
import type { FeatureTables } from './feature';
import { type ModeProp, modeAward, modeProps } from './modeProps';

/**
 * Sets up two sister modes, volcano and castle, from one pattern: a road of five stages each, and
 * the same three activities built for each row of `KIN`. Both pay out the same `ember`, so a
 * single weekly exchange serves them together. The stages pass through `paidWithTickets` before
 * `road` makes maps of them, and `TRAILS` places those maps on the chapter's picture. The builders
 * for tickets, gifts and rankings are exported and take the place's name and props as arguments.
 */
const { DAILY, DAILY_FIRST_RECHARGE_RMB, EXCHANGE, PASS_RANK } = ACTIVITY_INDEX;
const HAND: FoodName[] = ['stove', 'xiaolong', 'hotpot', 'egg', 'mooncake', 'chestnut'];

/** Where the five maps of each chapter lie, from the middle of its picture. */
// biome-ignore format: one road a line
export const TRAILS = {
  [CHAPTER_ID.SNOW_VOLCANO]: [[-290, -176], [-110, -150], [250, -166], [190, -40], [70, 38]],
  [CHAPTER_ID.SNOW_CASTLE]: [[-290, -176], [-120, -120], [30, -176], [214, -150], [90, -40]],
} as const;

/**
 * Sets the vitality cost to 0 on copies of the stages and leaves the given ones untouched. A
 * `more` that a stage already had is replaced whole.
 */
export const paidWithTickets = (stages: Stage[]) => stages.map((stage) => ({ ...stage, more: { costVitality: 0 } }));

// biome-ignore format: one stage a line
const VOLCANO = raids(4, HAND, [
  ['山脚', '地面已经开始烫脚了。', 'hatch', ['thimble', 'spring', 'scout'], 'clover'],
  ['辣油溪', '红油顺着山坡往下淌。', 'hatch', ['thimble', 'cracker', 'spring'], 'spice'],
  ['花椒坡', '麻得老鼠直蹦。', 'hatch', ['spring', 'ladder', 'thimble'], 'skillBook'],
  ['奶油雪线', '再往上，就是不化的奶油顶。', 'hatch', ['thimble', 'umbrella', 'drummer'], 'charm'],
  ['火山口', '漏勺元帅要把整锅端走。', 'hatch', ['thimble', 'spring', 'cracker'], 'chest', 'general'],
]);

// biome-ignore format: one stage a line
const CASTLE = raids(4, HAND, [
  ['刨冰原', '一脚下去，全是碎冰。', 'freezer', ['thimble', 'sock', 'scout'], 'clover'],
  ['冰棍林', '林子里有伞在动。', 'freezer', ['thimble', 'umbrella', 'spring'], 'spice'],
  ['糖霜桥', '桥面很滑，飞车刹不住。', 'freezer', ['thimble', 'racer', 'spring'], 'skillBook'],
  ['方糖门', '梯子已经架上了城门。', 'freezer', ['ladder', 'thimble', 'drummer'], 'charm'],
  ['甜筒塔', '冰格太后的寝宫。', 'freezer', ['thimble', 'spring', 'umbrella'], 'chest', 'empress'],
]);

/**
 * The first item is a key into three tables of activity indexes, so it must exist in each. The
 * last is both the key of the daily claim and a word in its description. `as const` keeps these
 * names as literal types, which the lookups need.
 */
const KIN = [
  ['VOLCANO', '雪顶火山', 'volcanoTicket', 'DAILY_VOLCANO_PASS_COUNT'],
  ['SNOW', '雪山城堡', 'snowTicket', 'DAILY_SNOW_PASS_COUNT'],
] as const;

/**
 * Both amounts follow from the price: 1 yuan brings 2 tickets and 5 tokens, 6 yuan bring 7 tickets
 * and 30 tokens.
 */
export const ticketGift = (index: number, place: string, ticket: ModeProp, token: ModeProp): ActivityRow => ({
  id: ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
  index,
  reset: 'DAILY',
  title: `${place}礼包`,
  note: '多打几场，每天限购',
  desc: 'PAY_RMB元礼包',
  entries: [1, 6].map((yuan) => claim({ PAY_RMB: yuan }, modeAward(ticket, 1 + yuan), modeAward(token, 5 * yuan))),
});

/**
 * Tiers run from the best rank down, each with fewer tokens than the one before. Unlike the other
 * activities here, the ranking sets no `reset`.
 */
export const passRank = (index: number, title: string, token: ModeProp): ActivityRow => ({
  id: ACTIVITY_ID.PASS_RANK,
  index,
  title,
  desc: '按通关次数排行',
  entries: rankTiers(
    [1, modeAward(token, 100), award('goldClover', 3)],
    [2, modeAward(token, 70), award('goldClover', 2)],
    [3, modeAward(token, 50), award('goldClover', 1)],
    [10, modeAward(token, 20), award('clover', 2)],
  ),
});

/**
 * Gives three activities for each place, six in all. The daily claims for 1, 3 and 5 wins bring 2,
 * 6 and 10 ember, so a full day in one place brings 18 ember and 4500 coins.
 */
const activities = KIN.flatMap(([name, place, ticket, wins]): ActivityRow[] => [
  passRank(PASS_RANK[name], `${place}周榜`, 'ember'),
  ticketGift(DAILY_FIRST_RECHARGE_RMB[name], place, ticket, 'ember'),
  {
    id: ACTIVITY_ID.DAILY,
    index: DAILY[name],
    reset: 'DAILY',
    title: `${place}巡逻`,
    note: '每天通关都有奖',
    desc: `今日通关${wins}次`,
    entries: [1, 3, 5].map((count) =>
      claim({ [wins]: count }, modeAward('ember', 2 * count), award('coin', 500 * count)),
    ),
  },
]);

/**
 * In the exchange, the negative amount is what the player hands in. Buying everything it allows in
 * a week takes 50 + 50 + 75 + 60 = 235 ember.
 */
export default {
  ...mapTables(
    [
      ...road(2429001, MAP_TYPE.VOLCANO, CHAPTER_ID.SNOW_VOLCANO, paidWithTickets(VOLCANO)),
      ...road(2530001, MAP_TYPE.SNOW, CHAPTER_ID.SNOW_CASTLE, paidWithTickets(CASTLE)),
    ],
    {
      chapters: { [CHAPTER_ID.SNOW_VOLCANO]: '雪顶火山', [CHAPTER_ID.SNOW_CASTLE]: '雪山城堡' },
      pointOf(chapter, place) {
        // Each trail has five points, so a sixth stage in a chapter needs a sixth point, or the
        // destructuring fails on undefined. The same happens for a chapter without a trail.
        const [x, y] = TRAILS[chapter as keyof typeof TRAILS][place]!;
        return { x, y };
      },
      // Later maps bring more: the amount of ember is one above the map's index.
      awards: ({ info }) => ({ 3: { arrPropAwardList: [modeAward('ember', 1 + info.index)] } }),
    },
  ),
  propInfos: modeProps('ember', ...KIN.map(([, , ticket]) => ticket)),
  ...activityTables(...activities, {
    id: ACTIVITY_ID.EXCHANGE,
    index: EXCHANGE.VOLCANO,
    reset: 'WEEKLY',
    title: '冰火兑换',
    note: '冰火炭换好东西',
    desc: '每周可兑换MAX_COUNT次',
    entries: [
      exchange(10, modeAward('ember', -5), award('clover', 1)),
      exchange(5, modeAward('ember', -10), award('skillBook', 1)),
      exchange(3, modeAward('ember', -25), award('charm', 1)),
      exchange(1, modeAward('ember', -60), award('fireGem', 1)),
    ],
  }),
} satisfies FeatureTables;
