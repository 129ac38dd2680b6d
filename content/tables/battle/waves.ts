/** Helpers to write the course of a map: mice in waves, waves in groups. */
import type { EnemyGroup, MapEnemyInfo, SingleEnemy } from '../../../src/config/records/chapter';
import { BATTLE_CARD_TYPE, ENEMY_GROUP_TYPE, ENEMY_OUT_TYPE } from '../../../src/define';
import { BOSSES, MOUSE_IDS, type MouseName } from '../../cast';
import { cellOf, cellsOf, GROUNDS, type GroundName } from './grounds';
import { WAVE_MAX_LEVEL } from './mice';
import { seconds } from './models';

interface Entry {
  mouse: MouseName;
  count?: number;
  /** How many come in the harder modes, where each is far stronger. */
  harderCount?: number;
  out?: ENEMY_OUT_TYPE;
}

interface Wave {
  /** Seconds between two of its entries. */
  gap: number;
  entries: Entry[];
}

/** wave(6, 'scout', 'thimble', many(3, 'scout')): one entry every six seconds. */
export const wave = (gap: number, ...entries: (MouseName | Entry)[]): Wave => ({
  gap,
  entries: entries.map((entry) => (typeof entry === 'string' ? { mouse: entry } : entry)),
});
/** many(3, 'cork', 1): three at once, but one in the harder modes. */
export const many = (count: number, mouse: MouseName, harderCount = count): Entry => ({ mouse, count, harderCount });
/** A mouse that comes out of a hole. It stays away if all holes are plugged. */
export const fromHole = (mouse: MouseName): Entry => ({ mouse, out: ENEMY_OUT_TYPE.SPECIAL });

/** What a map puts on a cell before the battle. Rows count from the bottom. */
export type Fixture = [modelID: string, row: number, column: number, level?: number];

export interface Course {
  ground: GroundName;
  fixtures?: Fixture[];
  waves?: Wave[];
  /** The last group. With bosses it comes again and again, until they are beaten. */
  finale?: Wave;
  bosses?: MouseName[];
  /** Star level of the mice. Those of the finale have twice that, though at most five more. */
  level?: number;
  /** How many times as many mice come as are written, once the first wave has left time to build. */
  crowd?: number;
}

/** The most star levels by which the mice of the finale are stronger. */
const RISE = 5;

/** Seconds that a wave waits while mice of the one before are still about. */
const PATIENCE = 18;

function enemyGroup(waves: Wave[], bosses: MouseName[], level: number, enemyGroupIndex: number): EnemyGroup {
  const enemies = (entries: Entry[], gap: number) =>
    entries.map(
      ({ mouse, count = 1, out = ENEMY_OUT_TYPE.USUAL }, index): SingleEnemy => ({
        singleEnemyIndex: index,
        enemyID: MOUSE_IDS[mouse],
        count,
        delay: index === 0 ? 0 : seconds(gap),
        type: BOSSES.includes(mouse) ? BATTLE_CARD_TYPE.BOSS : BATTLE_CARD_TYPE.ENEMY,
        out,
        level,
        arrRandEnemyIDList: [],
      }),
    );
  return {
    enemyGroupIndex,
    enemyGroupType: bosses.length ? ENEMY_GROUP_TYPE.BOSS : ENEMY_GROUP_TYPE.ENEMY,
    bossID: bosses[0] ? MOUSE_IDS[bosses[0]] : '',
    bossHp: 0,
    maxFrameLimit: 0,
    arrWaveEnemyList: waves.map(({ gap, entries }, enemyWaveIndex) => ({
      enemyWaveIndex,
      duration: seconds(PATIENCE),
      arrSingleEnemyList: enemies(entries, gap),
    })),
    arrBossEnemyList: enemies(wave(0, ...bosses).entries, 0),
  };
}

/** The wave as the harder modes send it. */
export const hardened = ({ gap, entries }: Wave): Wave => ({
  gap,
  entries: entries
    .map((entry) => ({ ...entry, count: entry.harderCount ?? entry.count }))
    .filter(({ count }) => count !== 0),
});

/**
 * A larger crowd doesn't bring more of these mice, since nobody could stop them: giants, those that all come in the one
 * lane that carries them, those that land behind the defence, and those that are only seen in a light. The same is true
 * of mice that come up through a hole.
 */
const FEW: MouseName[] = ['yarn', 'cork', 'glider', 'umbrella', 'sock'];
const isFew = ({ mouse, out }: Entry) => FEW.includes(mouse) || out !== undefined;

const crowded = (crowd: number, { gap, entries }: Wave): Wave => ({
  gap,
  entries: entries.map((entry) => (isFew(entry) ? entry : { ...entry, count: Math.round((entry.count ?? 1) * crowd) })),
});

export function miceOf({ waves = [], finale, bosses = [] }: Course): MouseName[] {
  const entries = [...waves, ...(finale ? [finale] : [])].flatMap(({ entries }) => entries);
  return [...new Set([...entries.map(({ mouse }) => mouse), ...bosses])];
}

export function enemyInfo(mapId: number, course: Course): MapEnemyInfo {
  const { ground, fixtures = [], waves, finale, bosses = [], level = 0, crowd = 1 } = course;
  const { plan } = GROUNDS[ground];
  const last = level + Math.min(level, RISE);
  if (last > WAVE_MAX_LEVEL) throw new Error(`map ${mapId} has mice of level ${last}, which has no values`);
  const more = (wave: Wave) => crowded(crowd, wave);
  const taken = fixtures.map(([modelID, row, column, level]) => cellOf(plan, row, column, modelID, level));
  const bare = cellsOf(plan).filter(
    (cell) => !taken.some(({ row, column }) => row === cell.row && column === cell.column),
  );
  return {
    mapId,
    arrShowEnemyIDList: miceOf(course).map((mouse) => MOUSE_IDS[mouse]),
    arrMapGridInfoList: [...bare, ...taken],
    arrEnemyGroupList: [
      ...(waves ? [enemyGroup([...waves.slice(0, 1), ...waves.slice(1).map(more)], [], level, 0)] : []),
      ...(finale ? [enemyGroup([more(finale)], bosses, last, 1)] : []),
    ],
  };
}
