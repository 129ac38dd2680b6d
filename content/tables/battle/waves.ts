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
/** many(3, 'cork', 1): three at once, but one in the harder modes. many(0, 'cork', 1): only there. */
export const many = (count: number, mouse: MouseName, harderCount = count): Entry => ({ mouse, count, harderCount });
/** A mouse that comes out of a hole. It stays away if all holes are plugged. With 0 it only comes in the harder modes. */
export const fromHole = (mouse: MouseName, count = 1): Entry => ({
  mouse,
  count,
  harderCount: 1,
  out: ENEMY_OUT_TYPE.SPECIAL,
});
/** These mice one after another in one lane, while scouts keep the others busy. Mice take the lanes in turn. */
export const inOneLane = (lanes: number, ...mice: MouseName[]) =>
  mice.flatMap((mouse, i) => (i === 0 ? [mouse] : [many(lanes - 1, 'scout'), mouse]));

/** What a map puts on a cell before the battle. Rows count from the bottom. */
export type Fixture = [modelID: string, row: number, column: number, level?: number];

/** What a stage asks for in its second half. Its mice come in the numbers that are written, whatever the crowd. */
interface Twist {
  /** What the player reads of it, after the stage's own description. */
  desc: string;
  /** Holes from which its mice come. No card that a player brings along can stand there. */
  holes?: Fixture[];
  wave: Wave;
}

export interface Course {
  ground: GroundName;
  fixtures?: Fixture[];
  waves?: Wave[];
  twist?: Twist;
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
  entries: entries.map((entry) => ({ ...entry, count: entry.harderCount ?? entry.count })),
});

const sent = ({ gap, entries }: Wave): Wave => ({ gap, entries: entries.filter(({ count }) => count !== 0) });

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

/** The groups without their bosses. The first wave leaves time to build, so no crowd comes with it. */
function groupsOf({ waves = [], twist, finale, crowd = 1 }: Course): Wave[][] {
  const more = (wave: Wave) => crowded(crowd, wave);
  const opening = [...waves.slice(0, 1), ...waves.slice(1).map(more), ...(twist ? [twist.wave] : [])];
  return [opening, finale ? [more(finale)] : []].map((group) => group.map(sent));
}

export function miceOf(course: Course): MouseName[] {
  const entries = groupsOf(course)
    .flat()
    .flatMap(({ entries }) => entries);
  return [...new Set([...entries.map(({ mouse }) => mouse), ...(course.bosses ?? [])])];
}

export function enemyInfo(mapId: number, course: Course): MapEnemyInfo {
  const { ground, fixtures = [], twist, bosses = [], level = 0 } = course;
  const { plan } = GROUNDS[ground];
  const last = level + Math.min(level, RISE);
  if (last > WAVE_MAX_LEVEL) throw new Error(`map ${mapId} has mice of level ${last}, which has no values`);
  const taken = [...fixtures, ...(twist?.holes ?? [])].map(([modelID, row, column, level]) =>
    cellOf(plan, row, column, modelID, level),
  );
  const bare = cellsOf(plan).filter(
    (cell) => !taken.some(({ row, column }) => row === cell.row && column === cell.column),
  );
  const [opening = [], finale = []] = groupsOf(course);
  return {
    mapId,
    arrShowEnemyIDList: miceOf(course).map((mouse) => MOUSE_IDS[mouse]),
    arrMapGridInfoList: [...bare, ...taken],
    arrEnemyGroupList: [
      ...(opening.length ? [enemyGroup(opening, [], level, 0)] : []),
      ...(finale.length ? [enemyGroup(finale, bosses, last, 1)] : []),
    ],
  };
}
