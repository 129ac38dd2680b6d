/** What comes on each map: its ground, and the mice in groups and waves. */
import type { EnemyGroup, MapEnemyInfo, MapGridInfo, SingleEnemy, WaveEnemy } from '../../src/config/records/chapter';
import { BATTLE_CARD_TYPE, ENEMY_GROUP_TYPE, ENEMY_OUT_TYPE, MAP_GRID_STATUS } from '../../src/define';
import { BOSSES, FOOD_IDS, type FoodName, MOUSE_IDS, type MouseName } from '../cast';
import { seconds } from './battle/models';

interface Entry {
  mouse: MouseName;
  count?: number;
  /** Seconds after the entry before. */
  after?: number;
  level?: number;
}

interface Wave {
  /** Seconds to wait, if mice of the wave before are still about. */
  wait: number;
  entries: Entry[];
}

const GAP = 4;
/** wave(10, 'scout', 'scout', { mouse: 'yarn', after: 8 }) */
const wave = (wait: number, ...entries: (MouseName | Entry)[]): Wave => ({
  wait,
  entries: entries.map((entry) => (typeof entry === 'string' ? { mouse: entry } : entry)),
});
const horde = (mouse: MouseName, count: number, after = 1): Entry[] =>
  Array.from({ length: count }, () => ({ mouse, after }));

interface Group {
  waves: Wave[];
  bosses?: MouseName[];
}

const singleEnemy = (
  { mouse, count = 1, after = GAP, level = 0 }: Entry,
  index: number,
  harder: number,
): SingleEnemy => ({
  singleEnemyIndex: index,
  enemyID: MOUSE_IDS[mouse],
  count,
  delay: index === 0 ? 0 : seconds(after),
  type: BOSSES.includes(mouse) ? BATTLE_CARD_TYPE.BOSS : BATTLE_CARD_TYPE.ENEMY,
  out: ENEMY_OUT_TYPE.USUAL,
  level: level + harder,
  arrRandEnemyIDList: [],
});

const enemyGroup = ({ waves, bosses = [] }: Group, index: number, harder: number): EnemyGroup => ({
  enemyGroupIndex: index,
  enemyGroupType: bosses.length ? ENEMY_GROUP_TYPE.BOSS : ENEMY_GROUP_TYPE.ENEMY,
  bossID: bosses[0] ? MOUSE_IDS[bosses[0]] : '',
  bossHp: 0,
  maxFrameLimit: 0,
  arrWaveEnemyList: waves.map(
    ({ wait, entries }, enemyWaveIndex): WaveEnemy => ({
      enemyWaveIndex,
      duration: seconds(wait),
      arrSingleEnemyList: entries.map((entry, i) => singleEnemy(entry, i, harder)),
    }),
  ),
  arrBossEnemyList: bosses.map((mouse, i) => singleEnemy({ mouse }, i, harder)),
});

const cell = (row: number, column: number, mapGridType: MAP_GRID_STATUS, modelID = '', level = 0): MapGridInfo => ({
  row,
  column,
  mapGridType,
  mapObstacleAi: 0,
  modelLevel: { modelID, level },
});
const rowOf = (row: number, columns: number, type: MAP_GRID_STATUS) =>
  Array.from({ length: columns }, (_, column) => cell(row, column, type));
const water = (...rows: number[]) => rows.flatMap((row) => rowOf(row, 10, MAP_GRID_STATUS.WATER));

interface Field {
  grid?: MapGridInfo[];
  groups: Group[];
}

/** Rows count from the bottom. */
const FIELDS = {
  /** The first map: a steady trickle that a beginner survives. */
  porch: {
    groups: [
      {
        waves: [
          wave(7, 'scout', { mouse: 'scout', after: 12 }, { mouse: 'scout', after: 10 }),
          wave(18, 'scout', { mouse: 'scout', after: 9 }, { mouse: 'scout', after: 8 }),
          wave(18, 'thimble', { mouse: 'scout', after: 6 }, 'scout'),
          wave(20, 'scout', 'scout', 'thimble'),
        ],
      },
      { waves: [wave(7, 'scout', ...horde('scout', 4, 2), { mouse: 'spring', after: 5 })] },
    ],
  },
  /** Two rows of dishwater. */
  sink: {
    grid: water(2, 3),
    groups: [
      {
        waves: [
          wave(7, 'scout', { mouse: 'cork', after: 16 }, { mouse: 'scout', after: 16 }, { mouse: 'cork', after: 14 }),
          wave(18, 'spring', { mouse: 'cork', after: 10 }, { mouse: 'scout', after: 8 }),
          wave(18, 'thimble', { mouse: 'cork', after: 6 }, { mouse: 'spring', after: 6 }, 'scout'),
        ],
      },
      { waves: [wave(7, 'cork', ...horde('cork', 3, 3), ...horde('scout', 4, 2), { mouse: 'drummer', after: 5 })] },
    ],
  },
  /** Night in the pantry: the king shows himself at the end. */
  pantry: {
    groups: [
      {
        waves: [
          wave(7, 'scout', { mouse: 'thimble', after: 16 }, { mouse: 'scout', after: 14 }),
          wave(
            18,
            'umbrella',
            { mouse: 'candle', after: 10 },
            { mouse: 'scout', after: 8 },
            { mouse: 'scout', after: 6 },
          ),
          wave(18, 'drummer', { mouse: 'thimble', after: 6 }, 'umbrella', 'thimble', { mouse: 'yarn', after: 8 }),
        ],
      },
      { bosses: ['king'], waves: [wave(7, 'scout', { mouse: 'thimble', after: 10 }, { mouse: 'scout', after: 10 })] },
    ],
  },
  /** The marshal and his elite. */
  banquet: {
    groups: [
      {
        waves: [
          wave(
            7,
            'thimble',
            { mouse: 'spring', after: 12 },
            { mouse: 'umbrella', after: 10 },
            { mouse: 'candle', after: 8 },
          ),
          wave(15, 'yarn', { mouse: 'drummer', after: 8 }, { mouse: 'thimble', after: 6 }, ...horde('scout', 3, 2)),
          wave(15, 'yarn', 'candle', 'umbrella', 'spring', { mouse: 'yarn', after: 8 }),
        ],
      },
      {
        bosses: ['general'],
        waves: [wave(7, 'thimble', { mouse: 'spring', after: 8 }, { mouse: 'candle', after: 8 })],
      },
    ],
  },
  /** Mice that carry loot and little else. */
  purse: {
    groups: [{ waves: [wave(5, ...horde('thimble', 6, 12)), wave(12, ...horde('spring', 6, 6), 'yarn')] }],
  },
  empty: { groups: [] },
} satisfies Record<string, Field>;

export type FieldName = keyof typeof FIELDS;

const enemyInfo = (mapId: number, { grid = [], groups }: Field, harder = 0): MapEnemyInfo => {
  const mice = groups.flatMap(({ waves, bosses = [] }) => [
    ...waves.flatMap(({ entries }) => entries.map(({ mouse }) => mouse)),
    ...bosses,
  ]);
  return {
    mapId,
    arrShowEnemyIDList: [...new Set(mice)].map((mouse) => MOUSE_IDS[mouse]),
    arrMapGridInfoList: grid,
    arrEnemyGroupList: groups.map((group, i) => enemyGroup(group, i, harder)),
  };
};

/** @param harder star levels that every mouse has more than the field says */
export const wavesOf = (mapId: number, field: FieldName, harder = 0) => enemyInfo(mapId, FIELDS[field], harder);

const onLand = (column: number, modelID: string, level = 0) => cell(1, column, MAP_GRID_STATUS.LAND, modelID, level);

/** Stand by without hurting anybody: a shooter ends their demonstration. */
const PEACEFUL: FoodName[] = ['yam', 'mooncake', 'teapot', 'pepper', 'tofu'];
const SURPRISING: FoodName[] = ['chestnut', 'youtiao'];

/** A food meets a mouse, over and over. */
export function foodAtWork(mapId: number, food: FoodName): MapEnemyInfo {
  const guard = PEACEFUL.includes(food) ? [onLand(0, FOOD_IDS.haw)] : [];
  const land = [...guard, onLand(SURPRISING.includes(food) ? 4 : 1, FOOD_IDS[food]), onLand(5, MOUSE_IDS.scout)];
  const pond = [...rowOf(1, 7, MAP_GRID_STATUS.WATER), cell(1, 1, MAP_GRID_STATUS.WATER, FOOD_IDS.saucer)];
  return enemyInfo(mapId, { grid: food === 'saucer' ? pond : land, groups: [] });
}

/** Bosses change lanes and send for others. One mouse that got through would end the show, so every lane is held. */
const fullGuard = [0, 1, 2, 3].flatMap((row) => [
  cell(row, 0, MAP_GRID_STATUS.LAND, FOOD_IDS.haw, 18),
  cell(row, 1, MAP_GRID_STATUS.LAND, FOOD_IDS.mooncake, 18),
]);

/** A mouse meets a wall with a guard behind it. The heavy ones need a strong guard. */
export function mouseAtWork(mapId: number, mouse: MouseName): MapEnemyInfo {
  const guard = [onLand(0, FOOD_IDS.haw, mouse === 'yarn' ? 9 : 0), onLand(2, FOOD_IDS.mooncake)];
  const grid = [...(BOSSES.includes(mouse) ? fullGuard : guard), onLand(6, MOUSE_IDS[mouse])];
  return enemyInfo(mapId, { grid, groups: [] });
}

/** Only the mouse: the player shows what he wears. */
export const equipmentAtWork = (mapId: number) => enemyInfo(mapId, { grid: [onLand(6, MOUSE_IDS.scout)], groups: [] });
