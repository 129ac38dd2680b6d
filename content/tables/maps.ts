/** Chapters and their maps. */
import type {
  BattleDropData,
  ChapterInfo,
  DemonicPass,
  MapDropInfos,
  MapEnemyInfo,
  MapImage,
  MapInfo,
  MapPassAward,
} from '../../src/config/records/chapter';
import type { AwardPropInfo } from '../../src/config/records/prop';
import { BATTLE_DROP_TYPE, CHAPTER_ID, MAP_CONDITION_TYPE, MAP_TYPE } from '../../src/define';
import { FOOD_IDS, type FoodName, MOUSE_IDS, type MouseName, THINGS } from '../cast';
import { demoMapID } from './battle/foods';
import { demoMapOfMouse } from './battle/mice';
import { seconds } from './battle/models';
import type { FeatureTables } from './feature';
import { PROPS } from './propIDs';
import { equipmentAtWork, type FieldName, foodAtWork, mouseAtWork, wavesOf } from './waves';

/** Grounds, as pictures under "image/map/". */
export const MAP_IMAGES = {
  porch: { mapModelID: '0x70000001', mapModelName: '灶台前沿', rows: 5, columns: 10, water: [] },
  sink: { mapModelID: '0x70000002', mapModelName: '洗碗池', rows: 6, columns: 10, water: [2, 3] },
  pantry: { mapModelID: '0x70000003', mapModelName: '储藏室之夜', rows: 5, columns: 10, water: [] },
  arena: { mapModelID: '0x70000004', mapModelName: '长桌擂台', rows: 3, columns: 13, water: [] },
  tray: { mapModelID: '0x70000005', mapModelName: '练习托盘', rows: 4, columns: 7, water: [] },
} satisfies Record<string, MapImage & { rows: number; columns: number; water: number[] }>;

export type MapImageName = keyof typeof MAP_IMAGES;

interface Stage {
  name: string;
  desc: string;
  ground: MapImageName;
  field: FieldName;
  /** Seconds for the second star, lost cards for the third. */
  stars: [time: number, lost: number];
  gift: AwardPropInfo[];
  more?: Partial<MapInfo>;
}

const props = (propID: string, propCount: number): AwardPropInfo => ({ propID, propCount });
const recommend = (...foods: FoodName[]) => foods.map((food) => ({ cardID: FOOD_IDS[food] }));

const mapInfo = (mapId: number, mapType: MAP_TYPE, chapterId: number, index: number, stage: Stage): MapInfo => {
  const { mapModelID, rows, columns } = MAP_IMAGES[stage.ground];
  return {
    mapId,
    mapName: stage.name,
    mapDesc: stage.desc,
    mapType,
    chapterId,
    index,
    mapModelID,
    mapMusicID: 1 + (mapId % 3),
    initFire: 200,
    fireFirstFrame: seconds(2),
    fireIntervalFrame: seconds(6),
    mapConditionType: MAP_CONDITION_TYPE.DAY,
    smogLength: 0,
    smogMissSurplusTime: 0,
    mapRowCount: rows,
    mapColumnCount: columns,
    costVitality: 5,
    arrStarList: [1, ...stage.stars],
    arrFirstPassPropList: stage.gift,
    arrRecommendCardList: recommend('yam', 'haw', 'mooncake'),
    ...stage.more,
  };
};

const NIGHT = { mapConditionType: MAP_CONDITION_TYPE.NIGHT, smogLength: 3, smogMissSurplusTime: seconds(20) };

const STAGES: Stage[] = [
  {
    name: '灶台前沿',
    desc: '第一批老鼠摸到灶台边了。点上灶火，把山楂弹弓手排成一列！',
    ground: 'porch',
    field: 'porch',
    stars: [300, 3],
    gift: [props(PROPS.hawGift, 1)],
    more: { initFire: 300, fireIntervalFrame: seconds(5) },
  },
  {
    name: '洗碗池渡口',
    desc: '水面上漂来一队软木塞。先放青花渡碟，再让同伴站上去。',
    ground: 'sink',
    field: 'sink',
    stars: [330, 4],
    gift: [props(PROPS.iceGift, 1)],
    more: { arrRecommendCardList: recommend('yam', 'haw', 'saucer', 'mooncake') },
  },
  {
    name: '储藏室之夜',
    desc: '灯灭了，叉冠大王亲自出马。打更椒的灯笼照到哪里，哪里就看得清。',
    ground: 'pantry',
    field: 'pantry',
    stars: [420, 5],
    gift: [props(PROPS.bunGift, 1)],
    more: { ...NIGHT, arrRecommendCardList: recommend('yam', 'haw', 'pepper', 'zongzi', 'chestnut') },
  },
];

interface Mode {
  mapType: MAP_TYPE;
  first: number;
  prefix: string;
  /** Star levels that the mice have more. */
  harder: number;
  gift: AwardPropInfo[];
}

const MODES: Mode[] = [
  { mapType: MAP_TYPE.BASE, first: 10101, prefix: '', harder: 0, gift: [] },
  { mapType: MAP_TYPE.NIGHTMARE, first: 10111, prefix: '噩梦·', harder: 4, gift: [props(PROPS.flour, 10)] },
  { mapType: MAP_TYPE.HELL, first: 10121, prefix: '地狱·', harder: 8, gift: [props(PROPS.spice, 5)] },
];

interface MapEntry {
  info: MapInfo;
  enemies: MapEnemyInfo;
}

const campaign: MapEntry[] = MODES.flatMap(({ mapType, first, prefix, harder, gift }) =>
  STAGES.map((stage, i) => ({
    info: mapInfo(first + i, mapType, CHAPTER_ID.COCOA_CITY, i + 1, {
      ...stage,
      name: prefix + stage.name,
      gift: gift.length ? gift : stage.gift,
    }),
    enemies: wavesOf(first + i, stage.field, harder),
  })),
);

const single = (mapId: number, mapType: MAP_TYPE, chapterId: number, stage: Stage, harder = 0): MapEntry => ({
  info: mapInfo(mapId, mapType, chapterId, 1, stage),
  enemies: wavesOf(mapId, stage.field, harder),
});

const ELITE = single(10131, MAP_TYPE.ELITE, CHAPTER_ID.COCOA_CITY, {
  name: '漏勺元帅的宴席',
  desc: '漏勺元帅摆下宴席，主菜是你。带上最好的兵再来。',
  ground: 'pantry',
  field: 'banquet',
  stars: [480, 6],
  gift: [props(PROPS.chest, 1), props(PROPS.key, 1)],
  more: { costVitality: 10, initFire: 300 },
});

const GOLEM = single(10201, MAP_TYPE.DEMONIC, CHAPTER_ID.COIN_DEMONIC, {
  name: '存钱罐失窃案',
  desc: '一群老鼠抬着存钱罐要跑，截住它们，金币归你。',
  ground: 'porch',
  field: 'purse',
  stars: [240, 5],
  gift: [props(PROPS.coinBag, 1)],
});

const MATCH_MAP_ID = 30103;
const ARENA = single(MATCH_MAP_ID, MAP_TYPE.PVP, CHAPTER_ID.PVP, {
  name: '长桌擂台',
  desc: '一张长桌，三座炮楼，谁占得多谁赢。',
  ground: 'arena',
  field: 'empty',
  stars: [300, 0],
  gift: [],
  more: { costVitality: 0, initFire: 300 },
});

/** Small maps that show a card, a mouse or equipment at work. They belong to no chapter. */
const demo = (mapId: number, name: string, enemies: MapEnemyInfo): MapEntry => ({
  info: mapInfo(mapId, MAP_TYPE.NONE, 0, 0, {
    name,
    desc: '',
    ground: 'tray',
    field: 'empty',
    stars: [0, 0],
    gift: [],
    more: { costVitality: 0, fireIntervalFrame: 0, arrRecommendCardList: [] },
  }),
  enemies,
});
const EQUIP_DEMO_MAP_ID = 990214;
const demos = [
  ...(Object.keys(FOOD_IDS) as FoodName[]).map((food) =>
    demo(demoMapID(food), '卡牌演示', foodAtWork(demoMapID(food), food)),
  ),
  ...(Object.keys(MOUSE_IDS) as MouseName[]).map((mouse) =>
    demo(demoMapOfMouse(mouse), '老鼠演示', mouseAtWork(demoMapOfMouse(mouse), mouse)),
  ),
  demo(EQUIP_DEMO_MAP_ID, '装备演示', equipmentAtWork(EQUIP_DEMO_MAP_ID)),
];

const maps: MapEntry[] = [...campaign, ELITE, GOLEM, ARENA, ...demos];

const mapEnemies = maps.map(({ enemies }) => enemies);
const mapInfos: Record<number, MapInfo> = Object.fromEntries(maps.map(({ info }) => [info.mapId, info]));
const mapImages: MapImage[] = Object.values(MAP_IMAGES).map(({ mapModelID, mapModelName }) => ({
  mapModelID,
  mapModelName,
}));

/** From the lower left corner of the chapter's picture. */
const POINTS = [
  { x: 250, y: 250 },
  { x: 560, y: 400 },
  { x: 880, y: 280 },
];

const chapter = (chapterId: number, chapterName: string): ChapterInfo => {
  const own = maps.filter(({ info }) => info.chapterId === chapterId).map(({ info }) => info);
  const types = [...new Set(own.map(({ mapType }) => mapType))];
  const pointsOf = (type: number) =>
    own.filter(({ mapType }) => mapType === type).map(({ mapId }, i) => ({ mapId, ...POINTS[i]! }));
  return { chapterId, chapterName, distMapTypes: Object.fromEntries(types.map((type) => [type, pointsOf(type)])) };
};
export const chapters: Record<number, ChapterInfo> = Object.fromEntries(
  [
    chapter(CHAPTER_ID.COCOA_CITY, '灶台城'),
    chapter(CHAPTER_ID.PVP, '长桌擂台'),
    chapter(CHAPTER_ID.COIN_DEMONIC, '存钱罐'),
  ].map((info) => [info.chapterId, info]),
);

const award = (propID: string, percent: number, maxCount: number): BattleDropData => ({
  battleDropType: BATTLE_DROP_TYPE.AWARD,
  probability: percent * 100,
  propID,
  propCount: 1,
  maxCount,
});
const drops = (mouse: MouseName, ...list: BattleDropData[]): MapDropInfos => ({
  [MOUSE_IDS[mouse]]: { battleDropType: list[0]!.battleDropType, arrBattleDropDataList: list },
});
const cardDrop = (food: FoodName, percent: number, star = 1): BattleDropData => ({
  battleDropType: BATTLE_DROP_TYPE.CARD,
  probability: percent * 100,
  modelID: FOOD_IDS[food],
  star,
});

const campaignDrops: MapDropInfos = {
  ...drops('scout', award(PROPS.flour, 12, 3), award(PROPS.spice, 4, 1)),
  ...drops('thimble', award(PROPS.thimble, 15, 2), award(PROPS.spice, 8, 2)),
  ...drops('spring', cardDrop('chestnut', 15)),
  ...drops('drummer', cardDrop('ice', 20)),
  ...drops('king', award(PROPS.chest, 100, 1)),
  ...drops('general', award(PROPS.clover, 100, 1)),
};
/** The first battle shows off every kind of drop. */
const firstDrops: MapDropInfos = {
  ...campaignDrops,
  ...drops('thimble', {
    battleDropType: BATTLE_DROP_TYPE.EQUIP,
    probability: 10000,
    modelID: THINGS.iceBlowpipe.modelID,
    maxCount: 1,
  }),
  ...drops('spring', cardDrop('chestnut', 100)),
};
const battleDropInfos: Record<number, MapDropInfos> = {
  ...Object.fromEntries([...campaign, ELITE].map(({ info }) => [info.mapId, campaignDrops])),
  [campaign[0]!.info.mapId]: firstDrops,
  [GOLEM.info.mapId]: drops('thimble', award(PROPS.coinBag, 30, 3)),
};

const mapPassStarAwards: Record<number, Record<number, MapPassAward>> = Object.fromEntries(
  [...campaign, ELITE].map(({ info }) => [
    info.mapId,
    { 3: { arrPropAwardList: [props(PROPS.flour, 3 + info.index), props(PROPS.spice, 1)] } },
  ]),
);

const demonicPass: Record<number, DemonicPass> = {
  1: { propID: PROPS.golemPass, arrMapIdList: [GOLEM.info.mapId] },
};

export default {
  chapters,
  mapInfos,
  mapImages,
  battleDropInfos,
  mapPassStarAwards,
  demonicPass,
  resources: Object.fromEntries(mapEnemies.map((enemies) => [`config/game/map/${enemies.mapId}`, enemies])),
} satisfies FeatureTables;
