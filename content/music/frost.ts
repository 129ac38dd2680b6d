/** Music for battles on ice: a waltz, in which somebody slips once. */
import { piece } from './piece';

/**
 * Sets out a piece in three-four time: 16 + 8 + 16 + 4 + 16 = 60 bars of six steps, two to a beat,
 * or about 73 seconds at 148. Melodies follow the chords, so changing one means changing the
 * other: over 4m the celesta takes b6, over 3 it takes #5. In `slip` the parts must stay lined up,
 * because the clarinet's low 5, lands on step three of bar three together with bass, barrel and
 * sleigh bells. In `again` the celesta varies the first half of its theme, but from bar nine on
 * only bar 13 differs.
 */
export const frost = piece({
  key: 'Eb',
  bpm: 148,
  beats: 3,
  band: {
    celesta: { instrument: 'celesta', octave: 1, level: 92, pan: 54, hold: 1.5, room: 60, volume: 106 },
    clarinet: {
      instrument: 'clarinet',
      level: 76,
      pan: 84,
      late: 8,
      hold: 0.94,
      room: 55,
      volume: 100,
      isBreath: true,
    },
    strings: { instrument: 'strings', level: 72, pan: 60, late: -10, room: 70, volume: 120, isBreath: true },
    plucked: { instrument: 'pizzicato', level: 70, pan: 34, from: 58, hold: 0.6, room: 50, volume: 82 },
    bass: { instrument: 'doubleBass', level: 82, from: 31, late: 4, hold: 0.8, volume: 118 },
  },
  drummer: { level: 70, volume: 114, room: 55 },
  sections: {
    theme: {
      chords: '1 | 3m | 4 | 4m | 1 | 6m | 2m | 5 | 1 | 3m | 4 | 4m | 1 | 2m | 5 | 1',
      lines: {
        celesta:
          "5 - - - 3' - | 2' - - - 7 - | 1' - - - 6 - | b6 - - - 0 0 | 5 - 1' - 3' - | 1' - - - 6 - | 4 - 6 - 2' - | 7 - - - 0 0 | 5 - - - 3' - | 2' - - 3' 2' 7 | 1' - 2' - 1' - | b6 - - - 1' - | 3' - 2' - 1' - | 6 - 4 - 2 - | 7, - 2 - 5 - | 1 - - - 0 0",
        clarinet:
          "0 | 0 | 0 | 0 0 0 4 b6 1' | 0 | 0 | 0 | 0 0 0 5 #4 5 | 3 - - - - - | 5 - - - - - | 4 - - - - - | 4 - - - 0 0 | 3 - - - - - | 4 - - - - - | 2 - - - - - | 1 - - 3 5 6",
        plucked: '0 0 * 0 * 0 | a 0 * 0 * 0 | 0 0 b 0 * 0 | 0 0 * 0 c 0 | a 0 b 0 c 0',
        bass: 'R - 0 0 0 0 | R - - 0 0 0 | R - 0 0 > 0',
      },
      drums: {
        salt: '..o.o. | ..o.oo | o.o.o. | ..ooo.',
        sleighBells: 'o..... | ...... | ...... | ......',
      },
    },
    // The clarinet has the tune, and the celesta answers.
    answer: {
      level: 2,
      chords: '6m | 3m | 4 | 1 | 2m | 6m | 2 | 5',
      lines: {
        clarinet:
          "3' - - 2' 1' - | 7 - - - 5 - | 6 - - 5 4 - | 3 - - - - 0 | 4 - - 5 6 - | 1' - - - 3' - | 2' - #4 - 6 - | 5 - - - - 0",
        celesta: "0 | 0 0 0 7 2' 5' | 0 | 0 0 1' 3' 5' 3' | 0 | 0 0 0 3' 1' 6 | 0 | 0 0 7 2' 5' 0",
        plucked: '0 0 * 0 * 0 | a 0 b 0 c 0 | 0 0 * 0 * * | a 0 c 0 b 0',
        bass: 'R - 0 0 0 0 | R - 0 0 F 0',
      },
      drums: { salt: 'o.o.o. | o.ooo.', rim: '....o. | ......', sleighBells: '...... | ...... | ...... | o.....' },
    },
    // A quiet part with long notes of the strings.
    moon: {
      level: -3,
      chords: '6m | 6m | 2m | 2m | 3 | 3 | 6m | 6m | 4 | 4 | 1 | 6m | 2 | 2 | 5s | 5',
      lines: {
        strings:
          "3 - - - 6 - | 1' - - - - - | 2' - - - 1' - | 6 - - - - 0 | 7 - - - 2' - | 3' - - - 7 - | 1' - - - - - | 6 - - - - 0 | 4 - - - 6 - | 1' - - - 4' - | 3' - - - - - | 1' - - - 6 - | 2' - - - #4' - | 6' - - - - - | 5' - - - 2' - | 7 - - - - 0",
        celesta:
          "0 | 0 0 3' 0 6 0 | 0 | 0 0 4' 2' 1' 0 | 0 | 0 0 0 0 #5 7 | 0 | 0 0 6 1' 3' 0 | 0 | 0 0 6 0 1' 0 | 0 0 0 5' 3' 1' | 0 | 0 | 0 0 2' 0 6 0 | 0 | 0 0 2' 0 5' 0",
        plucked: '0 0 a 0 c 0 | 0 0 b 0 0 0 | 0 0 c 0 b 0 | 0 0 a 0 0 0',
        bass: 'R - - - - 0 | R - - - 0 0 | R - - - F - | R - - - > 0',
      },
      drums: {
        sleighBells: 'o..... | ...... | ...o.. | .....o',
        lid: 'o..... | ...... | ...... | ...... | ...... | ...... | ...... | ......',
      },
    },
    // The clarinet slips down in half tones, falls, and gets up again.
    slip: {
      chords: '5 | 5 | 5 | 5',
      lines: {
        clarinet: "5'! - #4' 4' 3' b3' | 2' #1' 1' 7 b7 6 | 0 0 5,! 0 0 0 | 0 0 0 5, 6, 7,",
        celesta: "0 | 0 | 0 0 0 0 7' 0 | 0 0 5' 0 0 0",
        bass: 'R 0 0 0 0 0 | 0 | 0 0 R 0 0 0 | 0 0 0 0 > 0',
      },
      drums: {
        squeak: '...... | ....x. | ...... | ......',
        barrel: '...... | ...... | ..x... | ......',
        rattle: '...... | ...... | ....o. | ......',
        sleighBells: '...... | ...... | ..x... | ..oooo',
      },
    },
    again: {
      level: 4,
      chords: '1 | 3m | 4 | 4m | 1 | 6m | 2m | 5 | 1 | 3m | 4 | 4m | 1 | 2m | 5 | 1',
      lines: {
        celesta:
          "5 - 5 - 3' - | 2' - - - 7 - | 1' - 1' - 6 - | b6 - - 1' b6 4 | 5 - 1' - 3' - | 1' - 3' - 6 - | 4 - 6 - 2' - | 7 - - 2' 7 5 | 5 - - - 3' - | 2' - - 3' 2' 7 | 1' - 2' - 1' - | b6 - - - 1' - | 3' - 5' - 1' - | 6 - 4 - 2 - | 7, - 2 - 5 - | 1 - - - 0 0",
        strings:
          "3' - - - 1' - | 7 - - - - - | 6 - - - 1' - | 1' - - - - - | 1' - - - 5 - | 6 - - - 3 - | 4 - - - 6 - | 5 - - - - 0 | 3' - - - 5' - | 5' - - - 2' - | 4' - - - 1' - | 4' - - - - - | 3' - - - 1' - | 2' - - - 6 - | 5 - - - 7 - | 1' - - - - 0",
        clarinet:
          "0 | 0 0 0 5 7 2' | 0 | 0 | 0 | 0 0 0 1' 3' 1' | 0 | 0 | 3 5 1' 5 3 5 | 7 5 3 5 7 5 | 6 4 1 4 6 4 | 4 b6 1' b6 4 1 | 3 5 1' 5 3 5 | 4 6 2' 6 4 2 | 2 5 7 5 2 5 | 3 - - 5 1' 0",
        plucked: '0 0 * 0 * * | b 0 * 0 * 0 | a 0 * 0 c 0 | 0 0 * * * 0 | a 0 c 0 * 0',
        bass: 'R - 0 0 F 0 | R - 0 R 0 0 | R 0 0 0 > 0',
      },
      drums: {
        salt: 'o.ooo. | o.oooo | ooo.o.',
        sleighBells: 'o..... | ...... | o..... | ......',
        rim: '....o. | ...... | ....o. | ..o.o.',
        lid: 'o..... | ...... | ...... | ...... | ...... | ...... | ...... | ......',
      },
    },
  },
  form: ['theme', 'answer', 'moon', 'slip', 'again'],
});
