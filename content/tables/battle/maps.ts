/** From stages to the rows of all the tables that a map stands in. */
import type {
  BattleDropData,
  ChapterInfo,
  MapDropInfos,
  MapInfo,
  MapPassAward,
} from '../../../src/config/records/chapter';
import type { AwardPropInfo } from '../../../src/config/records/prop';
import { BATTLE_DROP_TYPE, CHAPTER_ID, MAP_CONDITION_TYPE, MAP_TYPE } from '../../../src/define';
import { FOOD_IDS, type FoodName, MOUSE_IDS, type MouseName } from '../../cast';
import { type MusicName, musicID } from '../../music';
import { PROPS, type PropName, wrapped } from '../propIDs';
import { GROUNDS, type Ground } from './grounds';
import { seconds } from './models';
import type { Stage } from './stages/stage';
import { enemyInfo, miceOf } from './waves';

export const props = (propID: string, propCount = 1): AwardPropInfo => ({ propID, propCount });
const giftOf = (name: FoodName | PropName) =>
  props(name in FOOD_IDS ? wrapped(FOOD_IDS[name as FoodName]) : PROPS[name as PropName]);

const NIGHT = { mapConditionType: MAP_CONDITION_TYPE.NIGHT, smogLength: 3, smogMissSurplusTime: seconds(20) };
const RAISED: MAP_TYPE[] = [MAP_TYPE.NIGHTMARE, MAP_TYPE.HELL];
/** Winning, the seconds for the second star, and the lost cards for the third. */
const STARS = { usual: [1, 300, 4], withBoss: [1, 420, 6] };

/**
 * A shooter for every lane and a few flames. Where the mice are stronger, whoever comes without a field, or with what a
 * hard stage has left of it, has the fire for one.
 */
const fireOn = (mapType: MAP_TYPE, chapterId: number, index: number, laneCount: number) =>
  index > 2 && (RAISED.includes(mapType) || (mapType === MAP_TYPE.BASE && chapterId > CHAPTER_ID.COCOA_CITY))
    ? { initFire: 1500, fireIntervalFrame: seconds(12) }
    : { initFire: 200 + 100 * laneCount, fireIntervalFrame: seconds(6) };

/** What is played on a ground, unless it is the stove's. */
const MUSIC: Partial<Record<Ground['look'], MusicName>> = {
  oven: 'oven',
  frost: 'frost',
  tea: 'tea',
  greens: 'ruins',
  rice: 'harvest',
  sky: 'tea',
  sea: 'water',
  ruins: 'ruins',
  tower: 'ruins',
  feast: 'feast',
  vault: 'feast',
};
/** Every stage has a boss there, who can't bring his own music each time. */
const OFTEN_WITH_BOSS: Ground['look'][] = ['sea', 'ruins', 'tower', 'feast', 'vault', 'sky'];

const { PVP, FOUR_PASS, GUILD_BOSS, GUILD_TEAM, GUILD_EXPEDITION } = MAP_TYPE;
/** Fought by several players, with each other or against. */
const MATCHES: MAP_TYPE[] = [PVP, FOUR_PASS, GUILD_BOSS, GUILD_TEAM, GUILD_EXPEDITION];

function musicOn(mapType: MAP_TYPE, { ground, bosses }: Stage): MusicName {
  const { look, plan, isNight } = GROUNDS[ground];
  if (MATCHES.includes(mapType)) return 'match';
  if (bosses && !OFTEN_WITH_BOSS.includes(look)) return 'boss';
  if (isNight) return 'night';
  return MUSIC[look] ?? (plan.some((lane) => lane.includes('~')) ? 'water' : 'day');
}

export interface MapEntry {
  info: MapInfo;
  stage: Stage;
}

export function mapOf(mapId: number, mapType: MAP_TYPE, chapterId: number, index: number, stage: Stage): MapEntry {
  const { mapModelID, plan, isNight } = GROUNDS[stage.ground];
  const info: MapInfo = {
    mapId,
    mapName: stage.name,
    mapDesc: stage.desc,
    mapType,
    chapterId,
    index,
    mapModelID,
    mapMusicID: musicID(musicOn(mapType, stage)),
    fireFirstFrame: seconds(2),
    ...fireOn(mapType, chapterId, index, plan.length),
    mapConditionType: MAP_CONDITION_TYPE.DAY,
    smogLength: 0,
    smogMissSurplusTime: 0,
    mapRowCount: plan.length,
    mapColumnCount: plan[0]!.length,
    costVitality: 5,
    arrStarList: stage.bosses ? STARS.withBoss : STARS.usual,
    arrFirstPassPropList: stage.gifts.map(giftOf),
    arrRecommendCardList: stage.hand.map((food) => ({ cardID: FOOD_IDS[food], level: stage.stars ?? stage.level })),
    ...(isNight && NIGHT),
    ...stage.more,
  };
  return { info, stage };
}

/** Stages in a row, under ids that count up from the first. */
export const road = (first: number, mapType: MAP_TYPE, chapterId: number, stages: Stage[]) =>
  stages.map((stage, i) => mapOf(first + i, mapType, chapterId, i + 1, stage));

/** How three stages take turns from Sunday on: none comes on two days running, also when the week begins anew. */
const TURNS = [2, 1, 2, 0, 1, 2, 0];
export const throughTheWeek = <T>(stages: readonly T[]): T[] => TURNS.map((place) => stages[place]!);

interface Mode {
  prefix: string;
  /** Star levels that its mice have more, and how many times as many of them come. */
  levels: number;
  crowd: number;
  /** What it advises for the cards. */
  stars: number;
  gift: AwardPropInfo;
}

/** The first chapter has less, since it teaches. */
const LEAST = { level: 8, crowd: 2 };
/** A chapter's first stage no longer begins on a bare field. */
const FULL_FIELD = 2;

/** Stages once more, under ids of their own. */
export const harder = (stages: Stage[], { prefix, stars, gift, ...mode }: Mode) =>
  stages.map(
    ({ more: { mapId: _own, ...more } = {}, level = 0, crowd = 1, ...stage }, i): Stage => ({
      ...stage,
      name: prefix + stage.name,
      level: Math.max(LEAST.level, level) + mode.levels,
      crowd: Math.max(LEAST.crowd, crowd) * mode.crowd + (i === 0 ? FULL_FIELD : 0),
      stars,
      more: { ...more, arrFirstPassPropList: [gift] },
    }),
  );

// ---------------------------------------------------------------- drops
export const dropsProp = (propID: string, percent: number, maxCount: number): BattleDropData => ({
  battleDropType: BATTLE_DROP_TYPE.AWARD,
  probability: percent * 100,
  propID,
  propCount: 1,
  maxCount,
});
export const dropsCard = (food: FoodName, percent: number): BattleDropData => ({
  battleDropType: BATTLE_DROP_TYPE.CARD,
  probability: percent * 100,
  modelID: FOOD_IDS[food],
  star: 1,
});

export type Loot = Partial<Record<MouseName, BattleDropData[]>>;

/** The first prize is shown on a screen of its own if a mouse has dropped it, which scouts are nearly sure to do. */
export const usualLoot = ({ info, stage }: MapEntry): Loot => ({
  scout: [
    ...info.arrFirstPassPropList.slice(0, 1).map(({ propID }) => dropsProp(propID, 60, 1)),
    dropsProp(PROPS.flour, 12, 3),
    dropsProp(PROPS.spice, 4, 1),
  ],
  thimble: [dropsProp(PROPS.thimble, 15, 2), dropsProp(PROPS.spice, 8, 2)],
  spring: [stage.loan ? dropsCard(stage.loan, 100) : dropsCard('chestnut', 15)],
  drummer: [dropsCard('ice', 20)],
  king: [dropsProp(PROPS.chest, 100, 1)],
  general: [dropsProp(PROPS.clover, 100, 1)],
  baron: [dropsProp(PROPS.key, 100, 1)],
  empress: [dropsProp(PROPS.goldClover, 100, 1)],
});

/** Only of the mice that come. */
const dropsOf = (stage: Stage, loot: Loot): MapDropInfos =>
  Object.fromEntries(
    miceOf(stage).flatMap((mouse) => {
      const list = loot[mouse];
      return list ? [[MOUSE_IDS[mouse], { battleDropType: list[0]!.battleDropType, arrBattleDropDataList: list }]] : [];
    }),
  );

export const usualAwards = ({ info }: MapEntry): Record<number, MapPassAward> => ({
  3: { arrPropAwardList: [props(PROPS.flour, 3 + info.index), props(PROPS.spice)] },
});

// ---------------------------------------------------------------- tables
interface MapRules {
  /** Names of the chapters that these maps make up, by id. A chapter's maps all come from one feature. */
  chapters?: Record<number, string>;
  /** Where a chapter's map stands on its picture. */
  pointOf?(chapterId: number, place: number): { x: number; y: number };
  /** What mice drop; null where nothing does. */
  loot?(map: MapEntry): Loot | null;
  /** What a pass brings, by its stars; null for nothing. */
  awards?(map: MapEntry): Record<number, MapPassAward> | null;
}

function chapterOf(chapterId: number, chapterName: string, maps: MapEntry[], { pointOf }: MapRules): ChapterInfo {
  const own = maps.map(({ info }) => info).filter((info) => info.chapterId === chapterId);
  const types = [...new Set(own.map(({ mapType }) => mapType))];
  const pointsOf = (type: number) =>
    own
      .filter(({ mapType }) => mapType === type)
      .map(({ mapId }, i) => ({ mapId, ...(pointOf?.(chapterId, i) ?? { x: 0, y: 0 }) }));
  return { chapterId, chapterName, distMapTypes: Object.fromEntries(types.map((type) => [type, pointsOf(type)])) };
}

/** A feature's maps, to be spread into its tables: `export default { ...mapTables(floors, { chapters }) }`. */
export function mapTables(maps: MapEntry[], rules: MapRules = {}) {
  const { chapters = {}, loot = usualLoot, awards = usualAwards } = rules;
  const byMapId = <T>(pick: (map: MapEntry) => T | null): Record<number, T> =>
    Object.fromEntries(maps.map((map) => [map.info.mapId, pick(map)]).filter(([, row]) => row));
  return {
    chapters: Object.fromEntries(
      Object.entries(chapters).map(([id, name]) => [id, chapterOf(Number(id), name, maps, rules)]),
    ) as Record<number, ChapterInfo>,
    mapInfos: byMapId(({ info }) => info),
    battleDropInfos: byMapId((map) => {
      const dropped = loot(map);
      return dropped && dropsOf(map.stage, dropped);
    }),
    mapPassStarAwards: byMapId(awards),
    resources: Object.fromEntries(
      maps.map(({ info: { mapId }, stage }) => [`config/game/map/${mapId}`, enemyInfo(mapId, stage)]),
    ),
  };
}
