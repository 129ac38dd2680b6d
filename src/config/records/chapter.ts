import type { AwardPropInfo } from './prop';

export interface ChapterMapPoint {
  mapId: number;
  /** Place on the chapter screen. */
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
  /** Place within chapter and type, from 1. */
  index: number;
  mapModelID: string;
  mapMusicID: number;
  initFire: number;
  fireFirstFrame: number;
  fireIntervalFrame: number;
  mapConditionType: number;
  smogLength: number;
  smogMissSurplusTime: number;
  mapRowCount: number;
  mapColumnCount: number;
  costVitality: number;
  /** Three stars: 1 for winning, longest time in seconds, most cards lost. */
  arrStarList: number[];
  arrFirstPassPropList: AwardPropInfo[];
  arrRecommendCardList: { cardID: string; level?: number }[];
}

/** What happens on a map. The battle plays a copy. */
export interface MapEnemyInfo {
  mapId: number;
  arrShowEnemyIDList: string[];
  arrMapGridInfoList: MapGridInfo[];
  arrEnemyGroupList: EnemyGroup[];
}

export interface MapGridInfo {
  row: number;
  column: number;
  mapGridType: number;
  mapObstacleAi: number;
  /** A model that stands on the cell; its id is empty for none. */
  modelLevel: { modelID: string; level: number; speedValue?: number; startColumn?: number; endColumn?: number };
  moveGridInfo?: MoveGridInfo;
}

/** A cell that moves between two places. */
export interface MoveGridInfo {
  modelID: string;
  startRow: number;
  startColumn: number;
  endRow: number;
  endColumn: number;
  intervalTime: number;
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
  /** 0 for none. */
  maxFrameLimit: number;
  waveSkipChapterId?: number;
  waveSkipMapType?: number;
  arrWaveEnemyList: WaveEnemy[];
  arrBossEnemyList: SingleEnemy[];
}

export interface WaveEnemy {
  enemyWaveIndex: number;
  /** Logic frames before the wave's enemies start. */
  duration: number;
  arrSingleEnemyList: SingleEnemy[];
}

export interface SingleEnemy {
  singleEnemyIndex: number;
  enemyID: string;
  count: number;
  /** Logic frames after the previous entry. */
  delay: number;
  type: number;
  out: number;
  level: number;
  /** Models that may take the enemy's place. */
  arrRandEnemyIDList: string[];
}

/** One drop; which fields it has depends on its type. */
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
  /** Most drops of that prop or card type in one battle. */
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

export interface DemonicPass {
  demonicName: string;
  demonicDesc: string;
  /** The head that is shown when the stage's own boss is not known. */
  bossID: string;
  propID: string;
  /** One for each day from Sunday on, and round again where the list is shorter than the week. */
  arrMapIdList: number[];
}

export interface MapImage {
  mapModelID: string;
  mapModelName: string;
}

/** One rule of the automatic battle; which parameters it has depends on its name. */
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
  considerCount?: number;
  currentConsider?: number;
  maxCardCount?: number;
  minFireValue?: number;
  maxEnemyCount?: number;
}
