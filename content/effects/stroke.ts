/** How effects are written down: what is struck, how hard and when. `npm run effects` plays and records them. */
import type { Drum, Instrument } from '../music/instruments';

interface Common {
  /** Milliseconds from the start of the effect. */
  at: number;
  /** How hard the stroke is, from 0 to 127. */
  force: number;
}
interface Beat extends Common {
  drum: Drum;
}
interface Tone extends Common {
  instrument: Instrument;
  /** As a MIDI number: 60 is middle C. */
  pitch: number;
  length: number;
}
/** A whisk in flour, a splash, a hiss: noise that moves from one pitch to another, in Hz. */
export interface Rush extends Common {
  rush: readonly [from: number, to: number];
  length: number;
  /** The part of the length in which the noise swells. */
  swell: number;
}
export type Stroke = Beat | Tone | Rush;

export const beat = (drum: Drum, force = 90, at = 0): Stroke => ({ drum, force, at });

/** Notes one after the other; 0 is a rest. */
export const tones = (
  instrument: Instrument,
  pitches: readonly number[],
  { at = 0, step = 90, force = 90, length = 180 } = {},
): Stroke[] => pitches.flatMap((pitch, i) => (pitch ? [{ instrument, pitch, at: at + i * step, force, length }] : []));

export const rush = (from: number, to: number, length: number, { at = 0, force = 90, swell = 0.1 } = {}): Stroke => ({
  rush: [from, to],
  length,
  at,
  force,
  swell,
});
