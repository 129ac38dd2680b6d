import type { Rush } from '../../content/effects/stroke';
import { RATE } from '../music/measure';
import type { Sides } from './sides';

/** How loud a noise at full force is, compared with an instrument. */
const LEVEL = 0.25;
const WIDTH = 0.9;

/** Noise through a narrow filter that moves from one pitch to another. Both sides have noise of their own. */
export function addRush({ left, right }: Sides, { rush: [from, to], at, length, force, swell }: Rush): void {
  const count = Math.round((length / 1000) * RATE);
  const first = Math.round((at / 1000) * RATE);
  const volume = LEVEL * (force / 127) ** 2;
  for (const [seed, side] of [left, right].entries()) {
    const noise = noiseOf(seed + 1);
    let [low, band] = [0, 0];
    for (let i = 0; i < count && first + i < side.length; i++) {
      const part = i / count;
      const turn = 2 * Math.sin((Math.PI * from * (to / from) ** part) / RATE);
      low += turn * band;
      band += turn * (noise() - low - WIDTH * band);
      side[first + i]! += band * volume * envelope(part, swell);
    }
  }
}

/** The noise swells, and then fades away like a breath. */
const envelope = (part: number, swell: number) =>
  part < swell ? Math.sin((Math.PI / 2) * (part / swell)) : ((1 - part) / (1 - swell)) ** 2;

/** The noise is the same in each run, so that a recording can be made again. */
function noiseOf(seed: number): () => number {
  let state = seed * 7919;
  return () => {
    state = (state * 48271) % 2147483647;
    return state / 1073741823 - 1;
  };
}
