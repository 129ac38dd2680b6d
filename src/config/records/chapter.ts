import type { AwardPropInfo } from './prop';

export interface ChapterMapPoint {
  mapId: number;
  /** Position on the chapter screen. */
  x: number;
  y: number;
}

export interface ChapterInfo {
  chapterId: number;
  chapterName: string;
  /** The chapter's maps in order, by MAP_TYPE. */
  distMapTypes: Record<number, ChapterMapPoint[]>;
}

export interface MapInfo {
  mapId: number;
  mapName: string;
  mapDesc: string;
  mapType: number;
  chapterId: number;
  /** The map's number among those of the same chapter and type, from 1. */
  index: number;
  mapModelID: string;
  mapMusicID: number;
  initFire: number;
  /** The map's own fire, in logic frames: how long it waits at first, and then how long each one takes. */
  fireFirstFrame: number;
  fireIntervalFrame: number;
  /** MAP_DAY_STATUS. */
  mapConditionType: number;
  /** How many columns lie in fog, from the right edge. */
  smogLength: number;
  /** The logic frames for which the fog stays away when it has been blown off. */
  smogMissSurplusTime: number;
  mapRowCount: number;
  mapColumnCount: number;
  costVitality: number;
  /** The conditions of the three stars: always 1 (for winning), the most seconds, and the most lost cards. */
  arrStarList: number[];
  arrFirstPassPropList: AwardPropInfo[];
  arrRecommendCardList: { cardID: string; level?: number }[];
}

/** The cells and the enemies of a map. Battles work on a copy. */
export interface MapEnemyInfo {
  mapId: number;
  /** The enemies that the map's preview shows. */
  arrShowEnemyIDList: string[];
  arrMapGridInfoList: MapGridInfo[];
  arrEnemyGroupList: EnemyGroup[];
}

export interface MapGridInfo {
  row: number;
  column: number;
  mapGridType: number;
  mapObstacleAi: number;
  /**
   * The model that stands on the cell at the start; its id is empty if there is none. With the optional fields, a sky
   * card drifts between two columns.
   */
  modelLevel: { modelID: string; level: number; speedValue?: number; startColumn?: number; endColumn?: number };
  moveGridInfo?: MoveGridInfo;
}

/** The movement of a cell that travels between two places. */
export interface MoveGridInfo {
  modelID: string;
  startRow: number;
  startColumn: number;
  endRow: number;
  endColumn: number;
  /** How long the cell rests at each end, in logic frames. */
  intervalTime: number;
  /** Pixels per logic frame. */
  speedValue: number;
  offsetX: number;
  offsetY: number;
  gridIcon: string;
}

export interface EnemyGroup {
  enemyGroupIndex: number;
  enemyGroupType: number;
  bossID: string;
  bossHp: number;
  /** 0 means no limit. */
  maxFrameLimit: number;
  /** If set, a lone player only meets the group after he has won all stars of this chapter, on maps of this type. */
  waveSkipChapterId?: number;
  waveSkipMapType?: number;
  arrWaveEnemyList: WaveEnemy[];
  arrBossEnemyList: SingleEnemy[];
}

export interface WaveEnemy {
  enemyWaveIndex: number;
  /** The logic frames until the enemies of the wave start. */
  duration: number;
  arrSingleEnemyList: SingleEnemy[];
}

export interface SingleEnemy {
  singleEnemyIndex: number;
  enemyID: string;
  count: number;
  /** The logic frames to wait after the previous entry. */
  delay: number;
  /** BATTLE_CARD_TYPE: a normal enemy, a boss or another one. */
  type: number;
  /** ENEMY_OUT_TYPE. */
  out: number;
  level: number;
  /** Models that may appear in place of the enemy. */
  arrRandEnemyIDList: string[];
}

/** One possible drop. Which of the optional fields it has depends on `battleDropType`. */
export interface BattleDropData {
  battleDropType: number;
  /** Weight out of 10000. */
  probability: number;
  propID?: string;
  propCount?: number;
  modelID?: string;
  star?: number;
  cardType?: number;
  cardCount?: number;
  /** The most drops of this prop or card type in one battle. */
  maxCount?: number;
}

/** What one enemy of a map can drop. */
export interface BattleDropInfo {
  battleDropType: number;
  maxCount?: number;
  arrBattleDropDataList?: BattleDropData[];
}

/** By enemy model id. */
export type MapDropInfos = Record<string, BattleDropInfo>;

export interface ActivityMapDropInfo {
  uniqueId: number;
  startTime: number;
  endTime: number;
  /** By map id. */
  distActivityMapDropInfos: Record<number, MapDropInfos>;
}

export interface MapPassAward {
  arrPropAwardList: AwardPropInfo[];
}

export interface GolemInfo {
  demonicName: string;
  demonicDesc: string;
  /** The boss whose head is shown while the stage's own boss is not known. */
  bossID: string;
  /** The ticket that a win against it takes. */
  propID: string;
  /** The map of each weekday, from Sunday. A shorter list starts again from its beginning. */
  arrMapIdList: number[];
}

export interface MapImage {
  mapModelID: string;
  mapModelName: string;
}

/** One rule of automatic battles. Which of the optional parameters it has depends on its name. */
export interface BattleAIScript {
  battleAIScriptType: number;
  taskScriptName: string;
  priority?: number;
  battleCardType?: number;
  modelID?: string;
  putBattleCardType?: number;
  arrPutBattleCardTypeList?: number[];
  arrEnemyIDList?: string[];
  arrBattleCardTypeList?: number[];
  arrRowColumnList?: { row: number; column: number }[];
  column?: number;
  minColumn?: number;
  maxColumn?: number;
  gridType?: number;
  /** How many of its turns the rule skips after it has placed a card, and how many of these are left. */
  considerCount?: number;
  currentConsider?: number;
  maxCardCount?: number;
  minFireValue?: number;
  maxEnemyCount?: number;
}
