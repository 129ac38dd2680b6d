/** The campaign and the maps beside it. What happens on them stands in `battle/stages/`. */
import type { BattleDropData } from '../../src/config/records/chapter';
import { BATTLE_DROP_TYPE, CHAPTER_ID, MAP_TYPE } from '../../src/define';
import {
  demoMapID,
  EQUIP_DEMO_MAP_ID,
  FIGHTER_IDS,
  type FighterName,
  FOOD_IDS,
  HIGHER_FORMS,
  higherDemoMapID,
  THINGS,
} from '../cast';
import { demonstrationOf, equipmentAtWork, higherFormAtWork } from './battle/demonstrations';
import { GROUNDS } from './battle/grounds';
import {
  dropsCard,
  dropsProp,
  harder,
  type Loot,
  type MapEntry,
  mapOf,
  mapTables,
  props,
  road,
  usualAwards,
  usualLoot,
} from './battle/maps';
import { ELITES } from './battle/stages/elites';
import { FIFTH_CHAPTER, FOURTH_CHAPTER, THIRD_CHAPTER } from './battle/stages/farReaches';
import { SECOND_CHAPTER } from './battle/stages/ovenHeights';
import { underminedAgain } from './battle/stages/raids';
import type { Stage } from './battle/stages/stage';
import { FIRST_CHAPTER } from './battle/stages/stoveCity';
import type { Course } from './battle/waves';
import { pointOf } from './chapter';
import type { FeatureTables } from './feature';
import { GOLEMS } from './golems';
import { PROPS } from './propIDs';
import { FORMULAS } from './workbench';

const { COCOA_CITY, TOAST_CONTINENT, EGG_TART_PLAIN, SUSHI_JUNGLE, MOUNTAIN } = CHAPTER_ID;

/** Marshals drop clovers at every win. */
const hellGift = ({ bosses = [] }: Pick<Stage, 'bosses'>) =>
  bosses.some((boss) => boss === 'general' || boss === 'marshal') ? props(PROPS.charm) : props(PROPS.clover, 2);

/** The harder modes: how much stronger the mice are than on normal stages, and the stars that cards should have. */
const NIGHTMARE = { prefix: '噩梦·', levels: 8, crowd: 1.25, stars: 9, gift: () => props(PROPS.jujube, 5) };
const HELL = { prefix: '地狱·', levels: 18, crowd: 1.4, stars: 11, gift: hellGift };

const allTypes = (first: number, chapterId: number, stages: Stage[]) => [
  ...road(first, MAP_TYPE.BASE, chapterId, stages),
  ...road(first + 10, MAP_TYPE.NIGHTMARE, chapterId, harder(underminedAgain(stages), NIGHTMARE)),
  ...road(first + 20, MAP_TYPE.HELL, chapterId, harder(underminedAgain(stages), HELL)),
  mapOf(first + 30, MAP_TYPE.ELITE, chapterId, 1, ELITES[chapterId - 1]!),
];

/** Recommends the star level that cards have by then, if the player has spent what he has earned. */
const advising = (stars: number, stages: Stage[]) => stages.map((stage): Stage => ({ ...stage, stars }));

export const campaign = [
  ...allTypes(10101, COCOA_CITY, FIRST_CHAPTER),
  ...allTypes(10201, TOAST_CONTINENT, advising(5, SECOND_CHAPTER)),
  ...allTypes(10301, EGG_TART_PLAIN, advising(6, THIRD_CHAPTER)),
  ...allTypes(10401, SUSHI_JUNGLE, advising(7, FOURTH_CHAPTER)),
  ...allTypes(10501, MOUNTAIN, advising(8, FIFTH_CHAPTER)),
];

/** The map of a demonstration, which belongs to no chapter. */
const demo = (mapId: number, name: string, course: Course) =>
  mapOf(mapId, MAP_TYPE.NONE, 0, 0, {
    ...course,
    name,
    desc: '',
    hand: [],
    gifts: [],
    more: { costVitality: 0, fireIntervalFrame: 0 },
  });
const demos = [
  ...(Object.keys(FIGHTER_IDS) as FighterName[]).map((name) =>
    demo(demoMapID(name), name in FOOD_IDS ? '卡牌演示' : '老鼠演示', demonstrationOf(name)),
  ),
  ...HIGHER_FORMS.map((form) => demo(higherDemoMapID(form), '卡牌演示', higherFormAtWork(form))),
  demo(EQUIP_DEMO_MAP_ID, '装备演示', equipmentAtWork),
];

const weapon: BattleDropData = {
  battleDropType: BATTLE_DROP_TYPE.EQUIP,
  probability: 10000,
  modelID: THINGS.iceBlowpipe.modelID,
  maxCount: 1,
};

/** The first battle shows off every kind of drop. */
const FIRST_LOOT: Loot = { thimble: [weapon], spring: [dropsCard('chestnut', 100)], drummer: [dropsCard('ice', 100)] };

/** What mice drop in an elite stage. The boss also has the tickets to the golems, and another recipe in each chapter. */
function eliteLoot(map: MapEntry): Loot {
  const usual = usualLoot(map);
  const boss = map.stage.bosses![0]!;
  const recipe = [PROPS.recipe, ...FORMULAS.map(({ propID }) => propID)][map.info.chapterId - 1]!;
  const sure = [PROPS.skillBook, PROPS.clover, recipe].map((propID) => dropsProp(propID, 100, 1));
  const tickets = GOLEMS.map(({ ticket }) => dropsProp(ticket, 50, 1));
  return { ...usual, [boss]: [...usual[boss]!, ...sure, ...tickets] };
}

function loot(map: MapEntry): Loot | null {
  if (!campaign.includes(map)) return null;
  if (map.info.mapType === MAP_TYPE.ELITE) return eliteLoot(map);
  return { ...usualLoot(map), ...(map === campaign[0] && FIRST_LOOT) };
}

export default {
  ...mapTables([...campaign, ...demos], {
    chapters: {
      [COCOA_CITY]: '灶台城',
      [TOAST_CONTINENT]: '烤炉高原',
      [EGG_TART_PLAIN]: '茶点原野',
      [SUSHI_JUNGLE]: '菜篮丛林',
      [MOUNTAIN]: '米山',
    },
    pointOf,
    loot,
    awards: (map) => (campaign.includes(map) ? usualAwards(map) : null),
  }),
  mapImages: Object.values(GROUNDS).map(({ mapModelID, mapModelName }) => ({ mapModelID, mapModelName })),
} satisfies FeatureTables;
