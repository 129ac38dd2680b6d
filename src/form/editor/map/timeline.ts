/** Where waves and their entries lie in time. All frames are logic frames of the battle. */
import type { SingleEnemy, WaveEnemy } from '../../../config/records/chapter';
import { BATTLE_MAP_ROW_START } from '../../../define';
import { BATTLE_MAP_GRID_ITEM_WIDTH } from '../../../define/battle';

type Timed = Pick<WaveEnemy, 'duration'>;

const SHORTEST_TAPPED_DELAY = 100;

/** A wave stands at the end of its own duration. */
export function framesOf(waves: readonly Timed[]): number[] {
  let frame = 0;
  return waves.map(({ duration }) => {
    frame += duration;
    return frame;
  });
}

/** A new wave at that frame: behind all that come earlier, and before one that comes at the same frame. */
export function waveAtFrame(waves: readonly Timed[], frame: number): { position: number; duration: number } {
  const earlier = framesOf(waves).filter((at) => at < frame);
  return { position: earlier.length, duration: frame - (earlier.at(-1) ?? 0) };
}

/** The place and delay of an entry that is added by a tap on the cell at that x. */
export function entryAtCell(
  entries: readonly Pick<SingleEnemy, 'delay'>[],
  cellX: number,
): { position: number; delay: number } {
  const distance = Math.abs(BATTLE_MAP_ROW_START.ROW_5_START_X - cellX);
  const reaches = entries.map(({ delay }, i) => delay + BATTLE_MAP_GRID_ITEM_WIDTH * (i + 0.5));
  const next = reaches.findIndex((reach) => distance <= reach);
  const reach = reaches.at(next) ?? 0;
  return { position: next < 0 ? entries.length : next, delay: Math.max(distance - reach, SHORTEST_TAPPED_DELAY) };
}
