/** Chapters and their maps. What happens on them stands in `battle/stages/`. */
import type {
  BattleDropData,
  ChapterInfo,
  DemonicPass,
  MapDropInfos,
  MapInfo,
  MapPassAward,
} from '../../src/config/records/chapter';
import type { AwardPropInfo } from '../../src/config/records/prop';
import { BATTLE_DROP_TYPE, CHAPTER_ID, MAP_CONDITION_TYPE, MAP_TYPE } from '../../src/define';
import {
  demoMapID,
  EQUIP_DEMO_MAP_ID,
  FIGHTER_IDS,
  type FighterName,
  FOOD_IDS,
  type FoodName,
  MOUSE_IDS,
  type MouseName,
  THINGS,
} from '../cast';
import { demonstrationOf, equipmentAtWork } from './battle/demonstrations';
import { GROUNDS } from './battle/grounds';
import { seconds } from './battle/models';
import { SECOND_CHAPTER } from './battle/stages/ovenHeights';
import { BANQUET, PURSE } from './battle/stages/sideStages';
import type { Stage } from './battle/stages/stage';
import { FIRST_CHAPTER } from './battle/stages/stoveCity';
import { type Course, enemyInfo, miceOf } from './battle/waves';
import { pointOf } from './chapter';
import type { FeatureTables } from './feature';
import { PROPS, type PropName, wrapped } from './propIDs';

const { COCOA_CITY, TOAST_CONTINENT } = CHAPTER_ID;

const props = (propID: string, propCount = 1): AwardPropInfo => ({ propID, propCount });
const giftOf = (name: FoodName | PropName) =>
  props(name in FOOD_IDS ? wrapped(FOOD_IDS[name as FoodName]) : PROPS[name as PropName]);

const NIGHT = { mapConditionType: MAP_CONDITION_TYPE.NIGHT, smogLength: 3, smogMissSurplusTime: seconds(20) };
/** Winning, the seconds for the second star, and the lost cards for the third. */
const STARS = { usual: [1, 300, 4], withBoss: [1, 420, 6] };

interface MapEntry {
  info: MapInfo;
  stage: Stage;
}

function mapOf(mapId: number, mapType: MAP_TYPE, chapterId: number, index: number, stage: Stage): MapEntry {
  const { mapModelID, plan, isNight } = GROUNDS[stage.ground];
  const info: MapInfo = {
    mapId,
    mapName: stage.name,
    mapDesc: stage.desc,
    mapType,
    chapterId,
    index,
    mapModelID,
    mapMusicID: stage.bosses ? 3 : 1 + (mapId % 2),
    // A shooter for every lane and a few flames: teams, and whoever skips ahead, begin on a bare field.
    initFire: 200 + 100 * plan.length,
    fireFirstFrame: seconds(2),
    fireIntervalFrame: seconds(6),
    mapConditionType: MAP_CONDITION_TYPE.DAY,
    smogLength: 0,
    smogMissSurplusTime: 0,
    mapRowCount: plan.length,
    mapColumnCount: plan[0]!.length,
    costVitality: 5,
    arrStarList: stage.bosses ? STARS.withBoss : STARS.usual,
    arrFirstPassPropList: stage.gifts.map(giftOf),
    arrRecommendCardList: stage.hand.map((food) => ({ cardID: FOOD_IDS[food], level: stage.level })),
    ...(isNight && NIGHT),
    ...stage.more,
  };
  return { info, stage };
}

const road = (first: number, mapType: MAP_TYPE, chapterId: number, stages: Stage[]) =>
  stages.map((stage, i) => mapOf(first + i, mapType, chapterId, i + 1, stage));

/** A chapter's stages once more, under ids of their own, with mice that have so many star levels more. */
const harder = (stages: Stage[], prefix: string, levels: number, gift: AwardPropInfo) =>
  stages.map(
    ({ more: { mapId: _own, ...more } = {}, ...stage }): Stage => ({
      ...stage,
      name: prefix + stage.name,
      level: (stage.level ?? 0) + levels,
      more: { ...more, arrFirstPassPropList: [gift] },
    }),
  );

const allTypes = (first: number, chapterId: number, stages: Stage[]) => [
  ...road(first, MAP_TYPE.BASE, chapterId, stages),
  ...road(first + 10, MAP_TYPE.NIGHTMARE, chapterId, harder(stages, '噩梦·', 4, props(PROPS.jujube, 5))),
  ...road(first + 20, MAP_TYPE.HELL, chapterId, harder(stages, '地狱·', 8, props(PROPS.clover, 2))),
];

const campaign = [
  ...allTypes(10101, COCOA_CITY, FIRST_CHAPTER),
  ...road(10131, MAP_TYPE.ELITE, COCOA_CITY, [BANQUET]),
  ...allTypes(10201, TOAST_CONTINENT, SECOND_CHAPTER),
];

const GOLEM = mapOf(40101, MAP_TYPE.DEMONIC, CHAPTER_ID.COIN_DEMONIC, 1, PURSE);

const ARENA = mapOf(30103, MAP_TYPE.PVP, CHAPTER_ID.PVP, 1, {
  name: '长桌擂台',
  desc: '一张长桌，三座炮楼，谁占得多谁赢。',
  ground: 'arena',
  hand: ['stove', 'xiaolong', 'mooncake'],
  gifts: [],
  more: { costVitality: 0, initFire: 300 },
});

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

const maps = [...campaign, GOLEM, ARENA, ...demos];
const byMapId = <T>(entries: MapEntry[], pick: (entry: MapEntry) => T): Record<number, T> =>
  Object.fromEntries(entries.map((entry) => [entry.info.mapId, pick(entry)]));

// ---------------------------------------------------------------- chapters
const chapter = (chapterId: number, chapterName: string): ChapterInfo => {
  const own = maps.filter(({ info }) => info.chapterId === chapterId).map(({ info }) => info);
  const types = [...new Set(own.map(({ mapType }) => mapType))];
  const pointsOf = (type: number) =>
    own.filter(({ mapType }) => mapType === type).map(({ mapId }, i) => ({ mapId, ...pointOf(chapterId, i) }));
  return { chapterId, chapterName, distMapTypes: Object.fromEntries(types.map((type) => [type, pointsOf(type)])) };
};
export const chapters: Record<number, ChapterInfo> = Object.fromEntries(
  [
    chapter(COCOA_CITY, '灶台城'),
    chapter(TOAST_CONTINENT, '烤炉高原'),
    chapter(CHAPTER_ID.PVP, '长桌擂台'),
    chapter(CHAPTER_ID.COIN_DEMONIC, '存钱罐'),
  ].map((info) => [info.chapterId, info]),
);

// ---------------------------------------------------------------- drops
const award = (propID: string, percent: number, maxCount: number): BattleDropData => ({
  battleDropType: BATTLE_DROP_TYPE.AWARD,
  probability: percent * 100,
  propID,
  propCount: 1,
  maxCount,
});
const card = (food: FoodName, percent: number): BattleDropData => ({
  battleDropType: BATTLE_DROP_TYPE.CARD,
  probability: percent * 100,
  modelID: FOOD_IDS[food],
  star: 1,
});
const weapon: BattleDropData = {
  battleDropType: BATTLE_DROP_TYPE.EQUIP,
  probability: 10000,
  modelID: THINGS.iceBlowpipe.modelID,
  maxCount: 1,
};

type Loot = Partial<Record<MouseName, BattleDropData[]>>;

/** The first battle shows off every kind of drop. */
const FIRST_LOOT: Loot = { thimble: [weapon], spring: [card('chestnut', 100)], drummer: [card('ice', 100)] };

/** The first prize is shown on a screen of its own if a mouse has dropped it, which scouts are nearly sure to do. */
const lootOf = ({ info, stage }: MapEntry): Loot => ({
  scout: [award(info.arrFirstPassPropList[0]!.propID, 60, 1), award(PROPS.flour, 12, 3), award(PROPS.spice, 4, 1)],
  thimble: [award(PROPS.thimble, 15, 2), award(PROPS.spice, 8, 2)],
  spring: [stage.loan ? card(stage.loan, 100) : card('chestnut', 15)],
  drummer: [card('ice', 20)],
  king: [award(PROPS.chest, 100, 1)],
  general: [award(PROPS.clover, 100, 1)],
  baron: [award(PROPS.key, 100, 1)],
  empress: [award(PROPS.goldClover, 100, 1)],
  ...(info.mapId === 10101 && FIRST_LOOT),
});

/** Only of the mice that come. */
const dropsOf = (stage: Stage, loot: Loot): MapDropInfos =>
  Object.fromEntries(
    miceOf(stage).flatMap((mouse) => {
      const list = loot[mouse];
      return list ? [[MOUSE_IDS[mouse], { battleDropType: list[0]!.battleDropType, arrBattleDropDataList: list }]] : [];
    }),
  );

const sweepAward = ({ info }: MapEntry): Record<number, MapPassAward> => ({
  3: { arrPropAwardList: [props(PROPS.flour, 3 + info.index), props(PROPS.spice)] },
});

const demonicPass: Record<number, DemonicPass> = {
  1: { propID: PROPS.golemPass, arrMapIdList: [GOLEM.info.mapId] },
};

export default {
  chapters,
  mapInfos: byMapId(maps, ({ info }) => info),
  mapImages: Object.values(GROUNDS).map(({ mapModelID, mapModelName }) => ({ mapModelID, mapModelName })),
  battleDropInfos: {
    ...byMapId(campaign, (entry) => dropsOf(entry.stage, lootOf(entry))),
    [GOLEM.info.mapId]: dropsOf(PURSE, { thimble: [award(PROPS.coinBag, 30, 3)] }),
  },
  mapPassStarAwards: byMapId(campaign, sweepAward),
  demonicPass,
  resources: Object.fromEntries(
    maps.map(({ info: { mapId }, stage }) => [`config/game/map/${mapId}`, enemyInfo(mapId, stage)]),
  ),
} satisfies FeatureTables;
