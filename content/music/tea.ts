/** Calm music for the tea table. Only the teapot's lid can't keep still. */
import { piece } from './piece';

/**
 * Sets out 36 bars of four beats, about 90 seconds at 96 beats a minute, in five sections that
 * form plays once each. The koto leads in theme, the ocarina in guests and steam, and in again the
 * koto has its tune back while the ocarina adds a second voice. Theme ends on 5s and stays open,
 * but again ends on 1, the chord with which the loop starts over.
 */
export const tea = piece({
  key: 'A',
  bpm: 96,
  swing: 0.56,
  band: {
    koto: { instrument: 'koto', level: 88, pan: 48, late: 5, hold: 1.7, room: 55, volume: 110 },
    ocarina: { instrument: 'ocarina', level: 74, pan: 82, late: 10, hold: 0.95, room: 70, volume: 92, isBreath: true },
    kalimba: { instrument: 'kalimba', octave: 1, level: 76, pan: 28, from: 64, hold: 1.6, room: 60, volume: 119 },
    harp: { instrument: 'harp', level: 56, pan: 98, from: 57, hold: 2, room: 65 },
    bass: { instrument: 'doubleBass', level: 78, from: 33, late: 7, hold: 0.9, volume: 104 },
  },
  drummer: { level: 68, volume: 108, late: 4, room: 50 },
  sections: {
    theme: {
      chords: '1 | 4 | 1 | 5s | 6m | 4 | 2m | 5s',
      lines: {
        koto: "1' - 2' 3' 5' - 3' - | 2' - 1' 6 1' - - - | 5 - 6 1' 3' - 2' 1' | 2'~ - - - - 0 0 0 | 3' - 5' 3' 6' - 5' - | 4' 3' 1' 6 1' - - - | 2' - 3' 2' 1' - 6 - | 5 - 6 1' 2' - 0 0",
        ocarina: "0 | 0 0 0 0 0 0 5' 6' | 0 | 0 0 0 0 5' 6' 5' 2' | 0 | 0 0 0 0 0 6' 5' 4' | 0 | 0 0 0 0 0 0 2' 5'",
        kalimba: 'a 0 0 b 0 0 c 0 | 0 a 0 0 c 0 b 0 | b 0 0 c 0 a 0 0',
        bass: 'R - - - 0 0 F 0 | R - - 0 R - 0 0 | R - - - F - > 0',
      },
      drums: {
        bowl: '..o...o. | ..o..oo. | ..o...o. | ..o.o.oo',
        salt: 'o...o... | o...o..o',
        lid: '........ | ........ | ........ | ....o...',
      },
    },
    // The ocarina has the tune, and the koto answers.
    guests: {
      level: 2,
      chords: '4 | 5 | 3m | 6m | 4 | 5 | 1 6m | 5s 5',
      lines: {
        ocarina:
          "6' - 5' 4' 1' - - 0 | 5' - 4' 2' 5 - - 0 | 3' - 5' 3' 7 - 2' - | 1' - 7 1' 6 - - 0 | 4' - 5' 6' 5' - 4' - | 2' - 3' 4' 5' - - 0 | 3' - 1' - 3' 5' 6' 5' | 5' - 2' - 2' - - 0",
        koto: "1' - - - 0 0 4 6 | 7 - - - 0 0 5 7 | 5 - - - 7 - - - | 3 - - - 0 3 6 1' | 6 - - - 1' - - - | 7 - - - 0 5 7 2' | 1' - 5 - 1' - 3' - | 1' - 5 - 7 - 5 -",
        harp: 'a b c b a c b 0 | b c a c b a c 0 | a c b a c b a 0',
        bass: 'R - - 0 F - 0 0 | R - 0 F R - 0 0 | R - - 0 R - > 0',
      },
      drums: {
        bowl: '..o..xo. | ..o.o.x. | ..o..xo. | ..o.oxoo',
        bowlLow: 'x....... | x...o...',
        salt: 'o.o.o.o. | o.o.o.oo',
      },
    },
    // A quiet part with long notes of the ocarina.
    steam: {
      level: -4,
      chords: 'b7 | b7 | 4 | 4 | b6 | b6 | 5s | 5',
      lines: {
        kalimba:
          '0 0 2 0 4 0 b7 0 | 0 0 4 0 2 0 0 0 | 0 0 1 0 4 0 6 0 | 0 0 4 0 1 0 0 0 | 0 0 1 0 b3 0 b6 0 | 0 0 b3 0 1 0 0 0 | 0 0 2 0 5 0 1 0 | 0 0 0 0 7, 2 5 7',
        ocarina:
          "4' - - - - - 2' - | b7 - - - - - 0 0 | 4' - - - - - 6' - | 1' - - - - - 0 0 | b3' - - - - - 1' - | b6 - - - b7 - 1' - | 2' - - - - - 1' - | 2' - - - - - 0 0",
        harp: 'a - b - c - b - | * - - - 0 0 0 0 | a - c - b - c - | * - - - 0 0 0 0',
        bass: 'R - - - - - 0 0 | R - - - F - - 0',
      },
      drums: {
        lid: 'o....... | ........ | ......o. | ........',
        salt: 'o...o... | ....o...',
        chopsticks: '........ | ..o..o.. | ........ | ..o.oo..',
      },
    },
    // The water boils: the lid drums more and more.
    boils: {
      level: 1,
      chords: '6m | 4 | 2m | 5',
      lines: {
        koto: "6 1' 3' 1' 6 1' 3' 1' | 4 6 1' 6 4 6 1' 6 | 2 4 6 4 2' 1' 6 4 | 5 7 2' 5' - - 0 0",
        kalimba: '0 0 0 0 3 0 1 0 | 0 0 0 0 1 0 4 0 | 0 0 0 0 6 0 4 0 | 0 0 0 0 2 5 7 0',
        bass: 'R - 0 R 0 R 0 0 | R - 0 R 0 R 0 0 | R 0 R 0 R 0 R 0 | R - - - 0 0 > 0',
      },
      drums: {
        lid: '..o...o. | ..o.o.o. | o.o.o.oo | o.......',
        lidShut: '.o...o.. | .o.o...o | .o.o.o.. | ........',
        bowl: 'x..x..x. | x..x..x. | x.x.x.x. | x...oxoo',
        salt: 'oooooooo',
      },
    },
    again: {
      level: 3,
      chords: '1 | 4 | 1 | 5s | 6m | 4 | 2m 5 | 1',
      lines: {
        koto: "1' - 2' 3' 5' - 3' - | 2' 3' 1' 6 1' - - - | 5 - 6 1' 3' - 2' 1' | 2'~ - - - 5 6 1' 2' | 3' - 5' 3' 6' - 5' - | 4' 3' 1' 6 1' - - - | 2' - 1' 6 5 - 6 2' | 1' - - - - 0 0 0",
        ocarina:
          "3' - - - 1' - - - | 4' - - - 6' - - 0 | 3' - - - 5' - - - | 5' - - - 2' - - 0 | 1' - - - 3' - - - | 4' - - - 6' - 4' - | 4' - - - 2' - - - | 3' - 5' 3' 1' - - 0",
        harp: 'a 0 b c 0 b 0 c | a 0 c b 0 c 0 b | 0 a b 0 c b 0 0',
        kalimba: '0 | 0 0 0 0 0 0 6 4 | 0 | 0 | 0 | 0 0 0 0 0 0 1 4 | 0 | 0 0 0 0 5 0 3 1',
        bass: 'R - 0 R F - 0 0 | R - - 0 R - > 0 | R - 0 F R - 0 0',
      },
      drums: {
        bowl: '..o..xo. | ..o.o.x. | ..o..xo. | ..o.oxoo',
        bowlLow: 'x...o... | x.....o. | x...o...',
        salt: 'o.ooo.o. | o.o.o.oo',
        lid: '........ | ........ | ........ | ......o.',
      },
    },
  },
  form: ['theme', 'guests', 'steam', 'boils', 'again'],
});
