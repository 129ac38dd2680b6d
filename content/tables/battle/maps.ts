/** Turns stages into the rows of all tables that have something about a map. */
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
import { enemyInfo, hardened, miceOf } from './waves';

export const props = (propID: string, propCount = 1): AwardPropInfo => ({ propID, propCount });
const giftOf = (name: FoodName | PropName) =>
  props(name in FOOD_IDS ? wrapped(FOOD_IDS[name as FoodName]) : PROPS[name as PropName]);

const NIGHT = { mapConditionType: MAP_CONDITION_TYPE.NIGHT, smogLength: 3, smogMissSurplusTime: seconds(20) };
const RAISED: MAP_TYPE[] = [MAP_TYPE.NIGHTMARE, MAP_TYPE.HELL];
/** What the three stars ask for: a win, at most so many seconds, at most so many lost cards. */
const STARS = { usual: [1, 300, 4], withBoss: [1, 420, 6] };

/**
 * Where the mice are stronger, players get fire for a shooter in every lane and a few stoves. They may begin without a
 * field, or with what a hard stage has left of it.
 */
const fireOn = (mapType: MAP_TYPE, chapterId: number, index: number, laneCount: number) =>
  index > 2 && (RAISED.includes(mapType) || (mapType === MAP_TYPE.BASE && chapterId > CHAPTER_ID.COCOA_CITY))
    ? { initFire: 1500, fireIntervalFrame: seconds(12) }
    : { initFire: 200 + 100 * laneCount, fireIntervalFrame: seconds(6) };

/** The music of grounds by their look. The stove's grounds have none of their own. */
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
/** On these grounds every stage has a boss, so bosses have no music of their own there. */
const OFTEN_WITH_BOSS: Ground['look'][] = ['sea', 'ruins', 'tower', 'feast', 'vault', 'sky'];

const { PVP, FOUR_PASS, GUILD_BOSS, GUILD_TEAM, GUILD_EXPEDITION } = MAP_TYPE;
/** Maps that several players fight, together or against each other. */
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
    mapDesc: stage.desc + (stage.twist?.desc ?? ''),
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

/** Which of three stages is open on each day, from Sunday on. None is open on two days running, even across weeks. */
const TURNS = [2, 1, 2, 0, 1, 2, 0];
export const throughTheWeek = <T>(stages: readonly T[]): T[] => TURNS.map((place) => stages[place]!);

interface Mode {
  prefix: string;
  /** By how many star levels the mice are stronger than on a normal stage. */
  levels: number;
  /** How many times as many mice come. */
  crowd: number;
  /** The star level that is recommended for the player's cards. */
  stars: number;
  /** The prize for the first win. */
  gift(stage: Pick<Stage, 'bosses'>): AwardPropInfo;
}

/** Harder modes start from these values where the normal stage has less. The first chapter does, since it teaches. */
const LEAST = { level: 8, crowd: 2 };
/** Added to the crowd of a chapter's first stage, since players no longer begin it on a bare field. */
const FULL_FIELD = 2;

/** Copies of normal stages, with more and stronger mice. */
export const harder = (stages: Stage[], { prefix, stars, gift, ...mode }: Mode) =>
  stages.map(
    (
      { more: { mapId: _own, ...more } = {}, level = 0, crowd = 1, waves, twist: _easier, finale, ...stage },
      i,
    ): Stage => ({
      ...stage,
      waves: waves?.map(hardened),
      finale: finale && hardened(finale),
      name: prefix + stage.name,
      level: Math.max(LEAST.level, level) + mode.levels,
      crowd: Math.max(LEAST.crowd, crowd) * mode.crowd + (i === 0 ? FULL_FIELD : 0),
      stars,
      more: { ...more, arrFirstPassPropList: [gift(stage)] },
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
export const dropsFirstPrize = ({ info }: MapEntry): BattleDropData[] =>
  info.arrFirstPassPropList.slice(0, 1).map(({ propID }) => dropsProp(propID, 60, 1));

export const usualLoot = (map: MapEntry): Loot => ({
  scout: [...dropsFirstPrize(map), dropsProp(PROPS.flour, 12, 3), dropsProp(PROPS.spice, 4, 1)],
  thimble: [dropsProp(PROPS.thimble, 15, 2), dropsProp(PROPS.spice, 8, 2)],
  spring: [map.stage.loan ? dropsCard(map.stage.loan, 100) : dropsCard('chestnut', 15)],
  drummer: [dropsCard('ice', 20)],
  king: [dropsProp(PROPS.chest, 100, 1)],
  general: [dropsProp(PROPS.clover, 100, 1)],
  baron: [dropsProp(PROPS.key, 100, 1)],
  empress: [dropsProp(PROPS.goldClover, 100, 1)],
  marshal: [dropsProp(PROPS.clover, 100, 1)],
});

/** The drops of those mice that come in the stage. */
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
  /** What a win brings, by its stars; null for nothing. */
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
