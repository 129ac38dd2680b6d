/**
 * The game's effects, as notes. The kitchen plays: wooden spoons, pot lids, glasses, a whisk in flour. The build makes small
 * wave files of them. `music/` has the music.
 */
import { NOISES, type Noise } from './tables/battle/noises';

export type Instrument = 'wood' | 'metal' | 'glass' | 'flour' | 'string' | 'bass';

/** `at` and `length` in beats; `pitch` in half tones from middle C. */
export interface Note {
  instrument: Instrument;
  at: number;
  pitch: number;
  length?: number;
  volume?: number;
}
export interface Tune {
  notes: Note[];
  /** Seconds. */
  beat: number;
}

/** Notes one after the other, a beat each; null is a rest. */
const row = (
  instrument: Instrument,
  pitches: (number | null)[],
  { step = 1, start = 0, ...more }: Partial<Note> & { step?: number; start?: number } = {},
) =>
  pitches.flatMap((pitch, i): Note[] => (pitch === null ? [] : [{ instrument, at: start + i * step, pitch, ...more }]));
const once = (beat: number, ...notes: Note[][]): Tune => ({ beat, notes: notes.flat() });
const _ = null;

/** What models play. Shots and hits come by the dozen: they are short and soft. */
const noises: Record<Noise, Tune> = {
  sling: once(0.03, row('wood', [14, 21], { volume: 0.22 })),
  lob: once(0.04, row('flour', [0], { volume: 0.2 }), row('wood', [-3, 2, 7], { volume: 0.25 })),
  whiff: once(0.06, row('flour', [0, 0, 0], { volume: 0.25 })),
  kindle: once(0.05, row('flour', [0], { volume: 0.15 }), row('glass', [_, 12], { volume: 0.2 })),
  hit: once(0.03, row('wood', [-2], { volume: 0.35 }), row('flour', [0], { volume: 0.12 })),
  splat: once(0.04, row('wood', [-12], { volume: 0.5 }), row('flour', [0, 0], { volume: 0.25 })),
  clink: once(0.03, row('glass', [28], { volume: 0.22 })),
  sizzle: once(0.03, row('flour', [0, 0, 0, 0], { volume: 0.16 })),
  blast: once(0.05, row('bass', [-12, -17], { volume: 0.8 }), row('flour', [0, 0, 0, _, 0], { volume: 0.7 })),
  boing: once(0.035, row('string', [0, 7, 12, 19], { volume: 0.3 })),
  drum: once(0.11, row('wood', [-12, _, -12, -7], { volume: 0.7 }), row('metal', [_, _, _, 19], { volume: 0.15 })),
  dig: once(0.1, row('flour', [0, 0, 0], { volume: 0.4 }), row('wood', [-9, -12, -14], { volume: 0.5 })),
  crash: once(0.06, row('metal', [3, -4, 8], { volume: 0.35 }), row('flour', [0], { volume: 0.4 })),
  alarm: once(0.06, row('metal', [24, 21, 24, 21, 24, 21, 24, 21], { volume: 0.2 })),
  frost: once(0.05, row('glass', [31, 28, 24, 19], { volume: 0.3 }), row('flour', [0], { volume: 0.25 })),
  command: once(0.12, row('metal', [-5, _, 0], { volume: 0.4 }), row('bass', [-5, _, 0], { volume: 0.5 })),
  squeak: once(0.045, row('glass', [24, 29, 26], { volume: 0.25 })),
  peep: once(0.045, row('glass', [28, 31, 23], { volume: 0.25 })),
  crumble: once(0.08, row('wood', [2, -3, -8], { volume: 0.5 }), row('flour', [_, _, 0], { volume: 0.45 })),
  bossFalls: once(0.12, row('metal', [7, 2, -3, -10], { volume: 0.45 }), row('bass', [_, _, _, -12], { volume: 0.9 })),
};

export const sounds: Record<string, Tune> = {
  button_click: once(0.05, row('wood', [12, 19], { volume: 0.7 })),
  menu_up: once(0.06, row('wood', [7, 12, 16], { volume: 0.6 })),
  door_open: once(
    0.11,
    row('wood', [-12, -9, -5, -2], { volume: 0.7 }),
    row('metal', [_, _, _, _, 12], { volume: 0.4 }),
  ),
  tap_chest_01: once(0.08, row('wood', [-5, -5], { volume: 0.8 }), row('glass', [_, _, 12, 19, 24], { volume: 0.5 })),
  upgrade_success: once(
    0.09,
    row('glass', [12, 16, 19, 24, _, 28], { volume: 0.6 }),
    row('metal', [_, _, _, 12], { volume: 0.3 }),
  ),
  upgrade_fail: once(0.16, row('wood', [4, 0, -5], { volume: 0.8 }), row('metal', [_, _, -17], { volume: 0.4 })),
  compose_success: once(0.1, row('flour', [0], { volume: 0.5 }), row('glass', [_, 7, 12, 16, 19], { volume: 0.6 })),
  compose_fail: once(0.14, row('flour', [0, _, 0], { volume: 0.6 }), row('wood', [_, 0, -7], { volume: 0.7 })),
  up_level: once(
    0.11,
    row('glass', [12, 12, 19, 16, 19, 24], { volume: 0.55 }),
    row('string', [0, _, 7, _, 12], { length: 3, volume: 0.5 }),
  ),
  // Heard at a victory: the gong, a climb, and a glass for each star.
  game_over: once(
    0.13,
    row('metal', [_, -5], { volume: 0.5 }),
    row('string', [0, 4, 7, 12, _, 9, 12, _, 16], { length: 4, volume: 0.55 }),
    row('bass', [0, -5, 0], { step: 4, length: 5, volume: 0.6 }),
    row('glass', [19, 24, 28], { start: 5.5, step: 2.5, volume: 0.45 }),
  ),

  // What the battle's own rules play.
  'effect/1002': once(0.06, row('glass', [19, 26], { volume: 0.55 })), // fire is picked up
  'effect/1003': once(0.055, row('glass', [16, 19, 24, 28], { volume: 0.45 })), // a prize is picked up
  'effect/1006': once(0.045, row('wood', [-7, 5], { volume: 0.7 }), row('flour', [0], { volume: 0.2 })), // a card is set down
  'effect/2117': once(0.05, row('wood', [3, -2], { volume: 0.6 })), // two ways to bite
  'effect/2118': once(0.05, row('wood', [1, -4], { volume: 0.6 })),
  'effect/3009': once(0.07, row('bass', [-5], { volume: 1 }), row('flour', [_, 0], { volume: 0.8 })), // squashed
  'effect/4101': once(0.06, row('metal', [12], { volume: 0.7 })), // a shield rings
  ...Object.fromEntries(Object.entries(NOISES).map(([name, id]) => [`effect/${id}`, noises[name as Noise]])),
};
