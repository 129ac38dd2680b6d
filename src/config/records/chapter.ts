import { BATTLE_DROP_TYPE } from '../../define';
import { BATTLE_MAP_START } from '../../define/battle';
import {
  byNumber,
  byText,
  type Held,
  key,
  list,
  needed,
  num,
  optional,
  or,
  row,
  type Shape,
  steps,
  text,
} from '../columns';
import { AwardPropInfo } from './prop';

export const ChapterMapPoint = row({
  mapId: needed(num),
  /** Position on the chapter screen. */
  x: num,
  y: num,
});
export type ChapterMapPoint = Held<typeof ChapterMapPoint>;

export const ChapterInfo = row({
  chapterId: key(num),
  chapterName: text,
  /** The chapter's maps in order, by MAP_TYPE. */
  distMapTypes: byNumber(list(ChapterMapPoint)),
});
export type ChapterInfo = Held<typeof ChapterInfo>;

/** The rows and columns that battles know. */
const SIZES = Object.keys(BATTLE_MAP_START).map((size) => size.split('-').map(Number));

export const MapInfo = row({
  mapId: key(num),
  mapName: text,
  mapDesc: text,
  mapType: num,
  chapterId: num,
  /** The map's number among those of the same chapter and type, from 1. */
  index: num,
  mapModelID: text,
  mapMusicID: or(num, 1),
  initFire: num,
  /** The map's own fire, in logic frames: how long it waits at first, and then how long each one takes. */
  fireFirstFrame: num,
  fireIntervalFrame: num,
  /** MAP_DAY_STATUS. */
  mapConditionType: num,
  /** How many columns lie in fog, from the right edge. */
  smogLength: num,
  /** The logic frames for which the fog stays away when it has been blown off. */
  smogMissSurplusTime: num,
  mapRowCount: or(num, ({ mapColumnCount }) => SIZES.find(([, columns]) => columns === mapColumnCount)?.[0] ?? 5),
  mapColumnCount: or(num, ({ mapRowCount }) => SIZES.find(([rows]) => rows === mapRowCount)?.[1] ?? 10),
  costVitality: num,
  /** The conditions of the three stars: always 1 (for winning), the most seconds, and the most lost cards. */
  arrStarList: steps,
  arrFirstPassPropList: list(AwardPropInfo),
  arrRecommendCardList: list(row({ cardID: needed(text), level: optional(num) })),
});
export type MapInfo = Held<typeof MapInfo>;

export const SingleEnemy = row({
  singleEnemyIndex: num,
  enemyID: needed(text),
  count: or(num, 1),
  /** The logic frames to wait after the previous entry. */
  delay: num,
  /** BATTLE_CARD_TYPE: a normal enemy, a boss or another one. */
  type: num,
  /** ENEMY_OUT_TYPE. */
  out: num,
  level: num,
  /** Models that may appear in place of the enemy. */
  arrRandEnemyIDList: list(text),
});
export type SingleEnemy = Held<typeof SingleEnemy>;

export const WaveEnemy = row({
  enemyWaveIndex: num,
  /** The logic frames until the enemies of the wave start. */
  duration: num,
  arrSingleEnemyList: list(SingleEnemy),
});
export type WaveEnemy = Held<typeof WaveEnemy>;

export const EnemyGroup = row({
  enemyGroupIndex: num,
  enemyGroupType: num,
  bossID: text,
  bossHp: num,
  /** 0 means no limit. */
  maxFrameLimit: num,
  /** If set, a lone player only meets the group after he has won all stars of this chapter, on maps of this type. */
  waveSkipChapterId: optional(num),
  waveSkipMapType: optional(num),
  arrWaveEnemyList: list(WaveEnemy),
  arrBossEnemyList: list(SingleEnemy),
});
export type EnemyGroup = Held<typeof EnemyGroup>;

/** The movement of a cell that travels between two places. */
export const MoveGridInfo = row({
  modelID: text,
  startRow: num,
  startColumn: num,
  endRow: num,
  endColumn: num,
  /** How long the cell rests at each end, in logic frames. */
  intervalTime: num,
  /** Pixels per logic frame. */
  speedValue: num,
  offsetX: num,
  offsetY: num,
  gridIcon: text,
});
export type MoveGridInfo = Held<typeof MoveGridInfo>;

export const MapGridInfo = row({
  row: num,
  column: num,
  mapGridType: num,
  mapObstacleAi: num,
  /**
   * The model that stands on the cell at the start; its id is empty if there is none. With the optional fields, a sky
   * card drifts between two columns.
   */
  modelLevel: row({
    modelID: text,
    level: num,
    speedValue: optional(num),
    startColumn: optional(num),
    endColumn: optional(num),
  }),
  moveGridInfo: optional(MoveGridInfo),
});
export type MapGridInfo = Held<typeof MapGridInfo>;

/** The cells and the enemies of a map. Battles work on a copy. */
export const MapEnemyInfo = row({
  mapId: num,
  /** The enemies that the map's preview shows. */
  arrShowEnemyIDList: list(text),
  arrMapGridInfoList: list(MapGridInfo),
  arrEnemyGroupList: list(EnemyGroup),
});
export type MapEnemyInfo = Held<typeof MapEnemyInfo>;

const { AWARD, CARD, CARD_TYPE, EQUIP } = BATTLE_DROP_TYPE;
/** The column that says what drops, by `battleDropType`. */
const DROPPED: Partial<Record<number, 'propID' | 'modelID' | 'cardType'>> = {
  [AWARD]: 'propID',
  [CARD]: 'modelID',
  [CARD_TYPE]: 'cardType',
  [EQUIP]: 'modelID',
};
/** The column that says how many drop at once. */
const COUNTED: Partial<Record<number, 'propCount' | 'cardCount'>> = { [AWARD]: 'propCount', [CARD_TYPE]: 'cardCount' };

const drop = row({
  battleDropType: or(num, (named) => [AWARD, CARD, CARD_TYPE].find((type) => named[DROPPED[type]!]) ?? AWARD),
  /** Weight out of 10000. */
  probability: num,
  propID: optional(text),
  propCount: optional(num),
  modelID: optional(text),
  star: optional(num),
  cardType: optional(num),
  cardCount: optional(num),
  /** The most drops of this prop or card type in one battle. */
  maxCount: optional(num),
});

/** One possible drop. Which of the optional fields it has depends on `battleDropType`. */
export type BattleDropData = Held<typeof drop>;
export const BattleDropData: Shape<BattleDropData> = {
  ...drop,
  fill(value, gaps) {
    const filled = drop.fill(value, gaps);
    const column = filled && DROPPED[filled.battleDropType];
    if (column && filled[column] === undefined) {
      gaps.note(column);
      return undefined;
    }
    const counted = filled && COUNTED[filled.battleDropType];
    if (counted) {
      // Without these numbers it would never drop, though screens name it.
      filled[counted] ??= 1;
      filled.maxCount ??= filled[counted];
    }
    return filled;
  },
};

/** What one enemy of a map can drop. */
export const BattleDropInfo = row({
  battleDropType: or(num, AWARD),
  maxCount: optional(num),
  arrBattleDropDataList: optional(list(BattleDropData)),
});
export type BattleDropInfo = Held<typeof BattleDropInfo>;

/** By enemy model id. */
export const MapDropInfos = byText(BattleDropInfo);
export type MapDropInfos = Held<typeof MapDropInfos>;

export const ActivityMapDropInfo = row({
  uniqueId: num,
  startTime: num,
  endTime: num,
  /** By map id. */
  distActivityMapDropInfos: byNumber(MapDropInfos),
});
export type ActivityMapDropInfo = Held<typeof ActivityMapDropInfo>;

export const MapPassAward = row({
  arrPropAwardList: list(AwardPropInfo),
});
export type MapPassAward = Held<typeof MapPassAward>;

export const GolemInfo = row({
  demonicName: text,
  demonicDesc: text,
  /** The boss whose head is shown while the stage's own boss is not known. */
  bossID: text,
  /** The ticket that a win against it takes. */
  propID: text,
  /** The map of each weekday, from Sunday. A shorter list starts again from its beginning. */
  arrMapIdList: needed(steps),
});
export type GolemInfo = Held<typeof GolemInfo>;

export const MapImage = row({
  mapModelID: needed(text),
  mapModelName: text,
});
export type MapImage = Held<typeof MapImage>;

/** One rule of automatic battles. Which of the optional parameters it has depends on its name. */
export const BattleAIScript = row({
  battleAIScriptType: num,
  taskScriptName: needed(text),
  priority: optional(num),
  battleCardType: optional(num),
  modelID: optional(text),
  putBattleCardType: optional(num),
  arrPutBattleCardTypeList: optional(list(num)),
  arrEnemyIDList: optional(list(text)),
  arrBattleCardTypeList: optional(list(num)),
  arrRowColumnList: optional(list(row({ row: num, column: num }))),
  column: optional(num),
  minColumn: optional(num),
  maxColumn: optional(num),
  gridType: optional(num),
  /** How many of its turns the rule skips after it has placed a card, and how many of these are left. */
  considerCount: optional(num),
  currentConsider: optional(num),
  maxCardCount: optional(num),
  minFireValue: optional(num),
  maxEnemyCount: optional(num),
});
export type BattleAIScript = Held<typeof BattleAIScript>;
