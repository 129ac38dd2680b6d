/** The campaign and the maps beside it. What happens on them stands in `battle/stages/`. */
import type { BattleDropData, DemonicPass } from '../../src/config/records/chapter';
import { BATTLE_DROP_TYPE, CHAPTER_ID, MAP_TYPE } from '../../src/define';
import { demoMapID, EQUIP_DEMO_MAP_ID, FIGHTER_IDS, type FighterName, FOOD_IDS, THINGS } from '../cast';
import { demonstrationOf, equipmentAtWork } from './battle/demonstrations';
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
import { FIFTH_CHAPTER, FOURTH_CHAPTER, THIRD_CHAPTER } from './battle/stages/farReaches';
import { SECOND_CHAPTER } from './battle/stages/ovenHeights';
import { BANQUET, PURSE } from './battle/stages/sideStages';
import type { Stage } from './battle/stages/stage';
import { FIRST_CHAPTER } from './battle/stages/stoveCity';
import type { Course } from './battle/waves';
import { pointOf } from './chapter';
import type { FeatureTables } from './feature';
import { PROPS } from './propIDs';

const { COCOA_CITY, TOAST_CONTINENT, EGG_TART_PLAIN, SUSHI_JUNGLE, MOUNTAIN } = CHAPTER_ID;

const allTypes = (first: number, chapterId: number, stages: Stage[]) => [
  ...road(first, MAP_TYPE.BASE, chapterId, stages),
  ...road(first + 10, MAP_TYPE.NIGHTMARE, chapterId, harder(stages, '噩梦·', 2, props(PROPS.jujube, 5))),
  ...road(first + 20, MAP_TYPE.HELL, chapterId, harder(stages, '地狱·', 4, props(PROPS.clover, 2))),
];

const campaign = [
  ...allTypes(10101, COCOA_CITY, FIRST_CHAPTER),
  ...road(10131, MAP_TYPE.ELITE, COCOA_CITY, [BANQUET]),
  ...allTypes(10201, TOAST_CONTINENT, SECOND_CHAPTER),
  ...allTypes(10301, EGG_TART_PLAIN, THIRD_CHAPTER),
  ...allTypes(10401, SUSHI_JUNGLE, FOURTH_CHAPTER),
  ...allTypes(10501, MOUNTAIN, FIFTH_CHAPTER),
];

const GOLEM = mapOf(40101, MAP_TYPE.DEMONIC, CHAPTER_ID.COIN_DEMONIC, 1, PURSE);

/** They belong to no chapter. */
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

function loot(map: MapEntry): Loot | null {
  if (map === GOLEM) return { thimble: [dropsProp(PROPS.coinBag, 30, 3)] };
  if (!campaign.includes(map)) return null;
  return { ...usualLoot(map), ...(map === campaign[0] && FIRST_LOOT) };
}

const demonicPass: Record<number, DemonicPass> = {
  1: { propID: PROPS.golemPass, arrMapIdList: [GOLEM.info.mapId] },
};

export default {
  ...mapTables([...campaign, GOLEM, ...demos], {
    chapters: {
      [COCOA_CITY]: '灶台城',
      [TOAST_CONTINENT]: '烤炉高原',
      [EGG_TART_PLAIN]: '茶点原野',
      [SUSHI_JUNGLE]: '菜篮丛林',
      [MOUNTAIN]: '米山',
      [CHAPTER_ID.COIN_DEMONIC]: '存钱罐',
    },
    pointOf,
    loot,
    awards: (map) => (campaign.includes(map) ? usualAwards(map) : null),
  }),
  mapImages: Object.values(GROUNDS).map(({ mapModelID, mapModelName }) => ({ mapModelID, mapModelName })),
  demonicPass,
} satisfies FeatureTables;
