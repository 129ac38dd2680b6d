/** When waves and their entries come. All times are counted in logic frames of the battle. */
import type { SingleEnemy, WaveEnemy } from '../../../config/records/chapter';
import { BATTLE_MAP_ROW_START } from '../../../define';
import { BATTLE_MAP_GRID_ITEM_WIDTH } from '../../../define/battle';

type Timed = Pick<WaveEnemy, 'duration'>;

const SHORTEST_TAPPED_DELAY = 100;

/** The frame at which each wave comes: `duration` is the time since the wave before. */
export function framesOf(waves: readonly Timed[]): number[] {
  let frame = 0;
  return waves.map(({ duration }) => {
    frame += duration;
    return frame;
  });
}

/** Place and waiting time of a new wave at `frame`. It comes after all earlier waves, but before one at the same frame. */
export function waveAtFrame(waves: readonly Timed[], frame: number): { position: number; duration: number } {
  const earlier = framesOf(waves).filter((at) => at < frame);
  return { position: earlier.length, duration: frame - (earlier.at(-1) ?? 0) };
}

/** Place and delay of an entry that is added by a tap on a cell. Further to the right, enemies come later. */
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
