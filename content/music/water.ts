/** Music for battles on water: three beats in a bar, with waves of the harp. */
import { piece } from './piece';

/**
 * Sets out 48 bars in seven sections, about 77 seconds at 112 beats a minute. With beats at 3, the
 * six signs of a bar are eighths of about 268 ms; left out, it would mean four beats, and the same
 * signs would stretch to 357 ms. Two tunes return: shore gives the flute's tune of theme to the
 * koto and fills the ends of bars 4 and 8, and landing repeats the flute line of answer exactly.
 * They are written out twice, so a change to one belongs in the other too.
 */
export const water = piece({
  key: 'G',
  bpm: 112,
  beats: 3,
  band: {
    flute: { instrument: 'flute', level: 80, pan: 72, late: 8, hold: 0.97, room: 65, volume: 93, isBreath: true },
    koto: { instrument: 'koto', level: 86, pan: 50, late: 3, hold: 1.6, volume: 114 },
    vibes: { instrument: 'vibraphone', level: 74, pan: 94, hold: 1.2, room: 55, volume: 108 },
    harp: { instrument: 'harp', level: 60, pan: 34, from: 55, hold: 2, room: 60 },
    bass: { instrument: 'doubleBass', level: 80, from: 35, late: 5, volume: 104 },
  },
  drummer: { level: 70, volume: 108, late: 2 },
  sections: {
    theme: {
      chords: '1 | 6m | 4 | 2m | 1 | 5s | 2m | 5',
      lines: {
        flute:
          "5 - 6 - 1' - | 3'~ - - - 1' - | 4' - 2' - 1' - | 6 - - - - 0 | 3 - 5 - 6 - | 2' - - - 1' - | 6 - 1' 6 5 3 | 2 - - - 0 0",
        vibes: "0 | 0 0 0 0 1' 6 | 0 | 0 0 0 4 6 1' | 0 | 0 0 0 0 5 6 | 0 | 0 0 0 5 7 2'",
        harp: 'a b c b c b | a b c a c b',
        bass: 'R - - - F - | R - - - - 0',
      },
      drums: { salt: 'x.o.o. | x.o.oo', bowl: '....o. | ..o.o.', lid: '...... | ...... | ...... | ....o.' },
    },
    answer: {
      level: 3,
      chords: '1 | 3m | 4 4 1 | 5 | 6m | 2m | 5 | 1',
      lines: {
        flute:
          "5 - 6 - 1' - | 3' - - - 5' - | 6'~ - 5' - 3' - | 2' - - - 0 3' | 1' - 2' - 3' - | 2' - 1' - 6 - | 5 - - 6 2' - | 1' - - - - 0",
        vibes:
          "3 - - - 5 - | 5 - - - 7 - | 1' - - - 6 - | 7 - 5 - 2 - | 3 - - - 6 - | 4 - - - 2 - | 2 - - - 7 - | 3 - 5 - 3 -",
        harp: 'a c b c a c | b c a c b a',
        bass: 'R - - F R - | R - - - > -',
      },
      drums: { salt: 'x.ooo. | x.o.oo', bowl: '..o.x. | ....oo', bowlLow: 'x..... | x.....' },
    },
    // A calm part. The chord on 4 turns to minor, in which the tone 6 sinks to b6.
    middle: {
      level: -4,
      chords: '4 | 4m | 1 | 6m | 2m | b7 | 1 | 5',
      lines: {
        koto: "6 - - - 1' - | b6 - - - 1' - | 5 - - - 3' - | 6~ - - - 0 0 | 2' - - - 1' - | 4' - - 3' 2' - | 3' - 2' - 1' - | 2' - - - - 0",
        flute: "0 | 0 | 0 0 1' - 2' - | 3' - - - - 0 | 0 | 0 | 5 - - - 6 - | 7 - - - - 0",
        harp: '* - - - 0 0 | 0 0 a b c b',
        vibes: '0 | 0 0 0 0 0 0 | 0 | 0 0 0 3 5 6 | 0 | 0 | 0 0 0 0 0 3 | 2 - - 5 - -',
        bass: 'R - - - - - | R - - - F -',
      },
      drums: { lid: 'o..... | ...... | ..o... | ......', salt: 'o..... | o...o.' },
    },
    // Quick even notes of the bass, like strokes of oars.
    rowing: {
      chords: '4 | 5 | 6m | 5s 5s 5',
      lines: {
        koto: "6 1' 6 4 6 1' | 7 2' 7 5 7 2' | 1' 3' 1' 6 1' 3' | 2' 5' 2' 1' 7 5",
        vibes: "1' - - - - 0 | 2' - - - - 0 | 3' - - - - 0 | 5' - - - 2' -",
        harp: 'a - b - c -',
        bass: 'R 0 R 0 R 0 | R 0 R 0 R > | R 0 R 0 R 0 | R 0 R 0 F >',
      },
      drums: {
        bowl: 'x.o.o. | x.o.o. | x.ooxo | xoxoxx',
        bowlLow: 'x..x.. | x..x.. | x..x.. | x.x.x.',
        salt: 'oooooo',
      },
    },
    shore: {
      level: 3,
      chords: '1 | 6m | 4 | 2m | 1 | 5s | 2m | 5',
      lines: {
        koto: "5 - 6 - 1' - | 3'~ - - - 1' - | 4' - 2' - 1' - | 6 - - 1' 2' 1' | 3 - 5 - 6 - | 2' - - - 1' - | 6 - 1' 6 5 3 | 2 - - 5 6 7",
        flute:
          "3' - - - 5' - | 1' - - - 3' - | 6' - - - 4' - | 4' - - - - 0 | 5' - - - 3' - | 5' - - - 2' - | 4' - - - 2' - | 7 - - - 0 0",
        harp: 'a b c b c a | a c b c b c',
        vibes: "0 5 0 3 0 5 | 0 6 0 3 0 6 | 0 6 0 4 0 1' | 0 6 0 4 0 6",
        bass: 'R - - - F 0 | R - - F R 0',
      },
      drums: {
        salt: 'x.ooo. | x.oooo',
        bowl: '..o.x. | ..o.xo',
        bowlLow: 'x..... | x..o..',
        board: '....o. | ...... | ....o. | ..o.o.',
      },
    },
    landing: {
      level: 1,
      chords: '1 | 3m | 4 4 1 | 5 | 6m | 2m | 5 | 1',
      lines: {
        flute:
          "5 - 6 - 1' - | 3' - - - 5' - | 6'~ - 5' - 3' - | 2' - - - 0 3' | 1' - 2' - 3' - | 2' - 1' - 6 - | 5 - - 6 2' - | 1' - - - - 0",
        koto: "0 0 3 5 3 5 | 0 0 7 5 3 5 | 0 0 4 6 1' 6 | 0 0 5 7 2' 7 | 0 0 6 3 1 3 | 0 0 4 2 4 6 | 7 - - - 5 - | 3 - 5 - 1' -",
        harp: 'a - c b c - | a - b c b -',
        bass: 'R - - - - > | R - F - R -',
      },
      drums: { salt: 'x.o.oo | o.o.o.', bowl: '....x. | ..o.o.', lid: '...... | ...... | ...... | ..o...' },
    },
    drift: {
      level: -5,
      chords: '4 | 4m | 1 | 5s',
      lines: {
        flute: "6 - - - 1' - | b6 - - - 1' - | 5 - - - - 0 | 0",
        vibes: "0 0 0 4 6 1' | 0 | 0 0 0 3 5 1' | 2' - - - - -",
        harp: 'a b c b c b | a b c b c b | a b c b c b | a - b - c -',
        bass: 'R - - - - - | R - - - - - | R - - - - - | R - - - - >',
      },
      drums: { salt: 'o..... | o..... | o...o. | o.o.oo', lid: 'o..... | ...... | ...o.. | ......' },
    },
  },
  form: ['theme', 'answer', 'middle', 'rowing', 'shore', 'landing', 'drift'],
});
