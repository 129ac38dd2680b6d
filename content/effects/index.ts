/** All effects, and how loud each kind of them is. `recordings.ts` tells what their files were made from. */
import { NOISES, type Noise } from '../tables/battle/noises';
import { beat, rush, type Stroke, tones } from './stroke';
import { hums, spoken } from './voices';

/**
 * How loud the loudest 0.4 seconds of an effect are, in LUFS, and how high its peak may reach, in dB. Music stands at
 * -18 with peaks at -2.5. `stray` is how much the pitch varies by chance, as a share of the pitch.
 */
export const KINDS = {
  /** A battle has dozens of shots in a second. They are heard as a patter below the music. */
  shot: { loudness: -33, peak: -17, stray: 0.06 },
  /** Hits are as frequent as shots. */
  hit: { loudness: -31, peak: -15, stray: 0.06 },
  /** Single events in a battle that the player should notice. */
  deed: { loudness: -26, peak: -13, stray: 0.03 },
  /** Played with every tap, even where there is no music. */
  tap: { loudness: -30, peak: -14, stray: 0 },
  /** What the player does himself: sets a card, picks up fire, opens a door. */
  own: { loudness: -25, peak: -10, stray: 0 },
  /** A voice under texts that the player reads. */
  voice: { loudness: -29, peak: -14, stray: 0 },
  /** Rare moments of joy. */
  joy: { loudness: -19, peak: -10, stray: 0 },
} as const;
type Kind = keyof typeof KINDS;

export interface Effect {
  kind: Kind;
  strokes: Stroke[];
  /** Milliseconds after which the effect has faded away. */
  length: number;
}

const effect = (kind: Kind, length: number, ...strokes: (Stroke | Stroke[])[]): Effect => ({
  kind,
  length,
  strokes: strokes.flat(),
});

/** The noises that models make in a battle. */
const noises: Record<Noise, Effect> = {
  sling: effect('shot', 110, tones('pizzicato', [79], { force: 60, length: 60 }), rush(2500, 900, 50, { force: 50 })),
  lob: effect('shot', 200, beat('tapLow', 70), rush(500, 1600, 160, { swell: 0.5, force: 60 })),
  whiff: effect('shot', 300, rush(900, 350, 280, { swell: 0.4 })),
  kindle: effect(
    'shot',
    260,
    rush(1200, 4200, 160, { swell: 0.6, force: 70 }),
    tones('kalimba', [84], { at: 90, force: 60 }),
  ),
  hit: effect('hit', 110, beat('tapLow', 80), tones('marimba', [52], { force: 70, length: 60 })),
  splat: effect('hit', 190, beat('bowlLow', 70), rush(1500, 300, 150, { force: 100 })),
  clink: effect('hit', 220, tones('glockenspiel', [98], { force: 55, length: 60 }), beat('tap', 50)),
  sizzle: effect('hit', 300, rush(5500, 7500, 280, { swell: 0.05, force: 90 }), beat('tapLow', 50)),
  blast: effect(
    'deed',
    900,
    beat('kick', 120),
    beat('barrelLow', 115),
    rush(900, 90, 750, { swell: 0.02, force: 120 }),
  ),
  boing: effect('deed', 450, tones('kalimba', [55, 67, 62, 74], { step: 55, force: 85 }), beat('tapLow', 70)),
  drum: effect('deed', 900, tones('taiko', [48, 0, 48, 52], { step: 130, force: 110 }), beat('lidShut', 70, 390)),
  dig: effect(
    'deed',
    680,
    beat('graterLong', 90),
    beat('barrelLow', 80, 120),
    rush(1800, 500, 220, { at: 120, force: 80 }),
  ),
  crash: effect('deed', 800, beat('splash', 90), beat('pot', 100), beat('potLow', 95, 70), beat('pot', 60, 170)),
  alarm: effect(
    'deed',
    1000,
    tones('glockenspiel', [91, 88, 91, 88, 91, 88, 91, 88], { step: 75, force: 80, length: 70 }),
  ),
  frost: effect(
    'deed',
    900,
    tones('celesta', [103, 98, 95, 91], { step: 55, force: 80 }),
    rush(7000, 2500, 500, { swell: 0.2, force: 60 }),
  ),
  command: effect(
    'deed',
    800,
    tones('trombone', [53, 0, 58], { step: 130, force: 95, length: 120 }),
    beat('barrel', 80, 260),
  ),
  squeak: effect('hit', 170, tones('piccolo', [96, 101], { step: 50, force: 75, length: 45 })),
  peep: effect('hit', 170, tones('piccolo', [100, 93], { step: 50, force: 75, length: 45 })),
  crumble: effect(
    'deed',
    450,
    beat('board', 80),
    beat('blockLow', 85, 70),
    beat('tapLow', 85, 150),
    rush(1200, 250, 260, { at: 130, force: 75 }),
  ),
  bossFalls: effect(
    'joy',
    2600,
    tones('timpani', [48, 0, 43], { step: 160, force: 115, length: 700 }),
    beat('gong', 100, 320),
    tones('tuba', [46, 43, 40, 34], { step: 130, force: 95, length: 140 }),
    rush(700, 80, 900, { at: 520, force: 90 }),
  ),
};

export const effects: Record<string, Effect> = {
  button_click: effect('tap', 90, beat('board', 85), tones('marimba', [84], { force: 55, length: 40 })),
  menu_up: effect('tap', 420, tones('marimba', [72, 76, 79], { step: 50, force: 75, length: 60 })),
  door_open: effect(
    'own',
    800,
    beat('barrel', 70),
    rush(300, 700, 420, { swell: 0.5, force: 45 }),
    beat('bells', 70, 330),
    beat('board', 60, 60),
  ),
  tap_chest_01: effect(
    'own',
    1100,
    beat('blockLow', 95),
    beat('barrel', 75, 40),
    tones('celesta', [84, 88, 91, 96], { at: 180, step: 70 }),
  ),
  upgrade_success: effect(
    'joy',
    1500,
    tones('marimba', [72, 76, 79, 84], { step: 75, force: 95 }),
    tones('glockenspiel', [0, 0, 0, 96, 0, 100], { step: 75, force: 75, length: 500 }),
    tones('harp', [60, 0, 0, 67, 0, 76], { step: 75, force: 80, length: 900 }),
  ),
  upgrade_fail: effect(
    'own',
    900,
    tones('bassoon', [55, 54, 50], { step: 170, force: 90, length: 165 }),
    beat('lidShut', 60, 520),
  ),
  // The sound of making a card: the whisk, the pot, and the finished card.
  compose_success: effect(
    'joy',
    2000,
    rush(900, 3500, 300, { swell: 0.8, force: 70 }),
    beat('pot', 70, 290),
    tones('harp', [60, 64, 67, 72, 76, 79], { at: 260, step: 45, force: 85, length: 1000 }),
    tones('glockenspiel', [91, 0, 96, 0, 103], { at: 530, step: 80, force: 75, length: 500 }),
    beat('bells', 60, 560),
  ),
  compose_fail: effect(
    'own',
    900,
    rush(1500, 400, 300, { force: 80 }),
    beat('potLow', 80, 220),
    tones('marimba', [55, 51], { at: 260, step: 150, force: 90 }),
  ),
  up_level: effect(
    'joy',
    2400,
    tones('trumpet', [67, 67, 72, 0, 76], { step: 95, force: 88, length: 90 }),
    tones('trumpet', [79], { at: 570, force: 92, length: 600 }),
    tones('harp', [60, 64, 67, 72, 76, 79, 84], { at: 520, step: 35, force: 85, length: 1200 }),
    tones('glockenspiel', [96, 100, 103], { at: 650, step: 90, force: 75, length: 600 }),
    beat('barrel', 80),
    beat('barrel', 90, 285),
    beat('splash', 70, 570),
  ),

  // The effects that the battle's own rules play.
  'effect/1002': effect(
    'own',
    560,
    tones('kalimba', [79, 86], { step: 55, force: 90 }),
    rush(1500, 4500, 130, { swell: 0.7, force: 40 }),
  ), // fire is picked up
  'effect/1003': effect(
    'own',
    800,
    tones('musicBox', [84, 88, 91, 96], { step: 55, force: 90, length: 300 }),
    beat('sleighBells', 45, 60),
  ), // a prize is picked up
  'effect/1006': effect(
    'own',
    480,
    beat('barrel', 85),
    beat('board', 90),
    tones('marimba', [60], { force: 70, length: 80 }),
  ), // a card is set down
  'effect/2117': effect('hit', 120, beat('grater', 80), beat('board', 55)), // a mouse bites
  'effect/2118': effect('hit', 120, beat('grater', 70), beat('blockLow', 60)), // a mouse bites in another way
  'effect/3009': effect('deed', 500, beat('barrelLow', 110), beat('bowlLow', 90), rush(1300, 150, 260, { force: 100 })), // squashed
  'effect/4101': effect('hit', 400, beat('lidShut', 90), beat('pot', 60)), // a shield rings
  ...Object.fromEntries(hums.map(([name, length, strokes]) => [name, effect('voice', length, strokes)])),
  ...Object.fromEntries(Object.entries(NOISES).map(([name, id]) => [`effect/${id}`, noises[name as Noise]])),
};

/** Which effect is played for each path below "sound/" that the client asks for. */
export const heard: Record<string, string> = {
  ...Object.fromEntries(Object.keys(effects).map((name) => [name, name])),
  ...spoken,
};
