/** The four-player stage: a boss for each day of the week, and the awards of the weekly ranking. */
import type { FourPassBattleInfo } from '../../src/config/records/activity';
import { ACTIVITY_ID, CHAPTER_ID, GAME_PROP_ID, MAP_TYPE } from '../../src/define';
import { FOOD_IDS, type FoodName, type MouseName, mouseName, TRINKETS } from '../cast';
import { activityTables, rankTiers } from './activityRows';
import { dropsProp, type MapEntry, mapTables, props, road, throughTheWeek, usualLoot } from './battle/maps';
import type { Stage } from './battle/stages/stage';
import { many, wave } from './battle/waves';
import type { FeatureTables } from './feature';
import { PROPS, wrapped } from './propIDs';

const { BROKEN_GOLD } = GAME_PROP_ID;
/**
 * Serves both as the star limit and as the stars of the fixed cards, so that the cards named for a
 * day always meet its limit.
 */
const LEAST_STARS = 3;
/**
 * The week below counts from 0, and 0 is Sunday. As 0 is falsy, the || in fourPassBattleInfo turns
 * it into 7, while 1 to 6 stay as they are.
 */
const SUNDAY = 7;
/**
 * Used for the stages and for the fixed cards of each day, so the two cannot drift apart.
 */
const HAND: FoodName[] = ['stove', 'xiaolong', 'hotpot', 'egg', 'mooncake', 'chestnut'];

/** A stage for four players. It runs at five times the speed, so players get a lot of fire at the start. */
const feast = (name: string, boss: MouseName, lead: MouseName, second: MouseName): Stage => ({
  name,
  desc: `${mouseName(boss)}占了八仙桌。四个人一人守一边，把它请下去。`,
  ground: 'summit',
  level: 4,
  hand: HAND,
  gifts: [],
  more: { costVitality: 0, initFire: 2000 },
  waves: [
    wave(14, 'scout', many(2, 'scout'), lead, many(3, 'scout'), second),
    wave(10, many(2, lead), many(4, 'scout'), many(2, second), many(3, lead)),
    wave(9, many(3, second), many(4, lead), many(5, 'scout')),
  ],
  finale: wave(9, many(3, 'scout'), lead, second),
  bosses: [boss],
});

/**
 * The order counts: it gives the maps their ids from 170101 on, and it decides which feast falls
 * on which weekday.
 */
const maps = road(170101, MAP_TYPE.FOUR_PASS, CHAPTER_ID.FOUR_PASS, [
  feast('大王的流水席', 'king', 'thimble', 'spring'),
  feast('元帅的庆功宴', 'general', 'spring', 'cracker'),
  feast('太后的冷盘会', 'empress', 'thimble', 'ladder'),
]);

/**
 * The day is named after the boss, not after the stage. The assertion on the first boss holds
 * because feast always puts exactly one in the list.
 */
const dayOf = ({ info, stage }: MapEntry): FourPassBattleInfo => ({
  mapId: info.mapId,
  mapName: mouseName(stage.bosses![0]!),
  awardPropID: BROKEN_GOLD,
  propCount: 40,
  startData: '00:00:00',
  endData: '24:00:00',
  limitStar: LEAST_STARS,
  arrFixedBattleCardList: HAND.map((food) => ({ modelID: FOOD_IDS[food], star: LEAST_STARS })),
});

const gold = (count: number) => props(BROKEN_GOLD, count);

/**
 * Ranks 1 to 3 each have a tier of their own; 10, 20 and 100 close wider bands, so the tier of 10
 * serves ranks 4 to 10. Only the first tier holds the title.
 */
const tiers = rankTiers(
  [1, props(wrapped(TRINKETS.title.modelID)), gold(300), props(PROPS.goldClover, 5), props(PROPS.ingot, 200)],
  [2, gold(200), props(PROPS.goldClover, 3), props(PROPS.ingot, 120)],
  [3, gold(150), props(PROPS.goldClover, 2), props(PROPS.ingot, 80)],
  [10, gold(100), props(PROPS.clover, 5)],
  [20, gold(60), props(PROPS.clover, 2)],
  [100, gold(30)],
);

export default {
  ...mapTables(maps, {
    chapters: { [CHAPTER_ID.FOUR_PASS]: '八仙桌' },
    // The spread has to come first: the entry for spring then replaces a usual one of that name,
    // and the rest of the usual loot stays.
    loot: (map) => ({ ...usualLoot(map), spring: [dropsProp(PROPS.jujube, 20, 3)] }),
    // The maps give no awards for stars. The broken gold for a day stands in fourPassBattleInfo
    // instead.
    awards: () => null,
  }),
  fourPassBattleInfo: Object.fromEntries(throughTheWeek(maps).map((map, weekday) => [weekday || SUNDAY, dayOf(map)])),
  ...activityTables({
    id: ACTIVITY_ID.FOUR_PASS_RANK,
    index: 1,
    title: '四人本一周排行',
    desc: '本周通关次数第START_RANK-END_RANK名',
    reset: 'WEEKLY',
    entries: tiers,
  }),
} satisfies FeatureTables;
