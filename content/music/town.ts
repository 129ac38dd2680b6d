/** Music for the town, a stroll: the koto asks, the flute answers, and in the end both play together. */
import { piece } from './piece';

/**
 * Holds 40 bars of four beats in six sections, each played once, about 94 seconds at 102 beats a
 * minute. The flute has no line in theme and enters with answer. In bars 1 and 2 of home the koto
 * plays the first half and the flute the second, changing over with the chord. The section
 * together takes up the koto's first five bars from theme note for note, over the same chords, and
 * then goes another way to its end. A change to those bars has to be made twice to keep the
 * return.
 */
export const town = piece({
  key: 'F',
  bpm: 102,
  swing: 0.54,
  band: {
    koto: { instrument: 'koto', level: 88, pan: 54, late: 4, hold: 1.5, volume: 108 },
    flute: { instrument: 'flute', level: 76, pan: 78, late: 10, hold: 0.95, room: 60, volume: 93, isBreath: true },
    marimba: { instrument: 'marimba', level: 64, pan: 92, late: -2 },
    harp: { instrument: 'harp', level: 58, pan: 36, from: 60, hold: 2, room: 55 },
    bass: { instrument: 'doubleBass', level: 80, from: 33, late: 6, hold: 0.8, volume: 99 },
  },
  drummer: { level: 74, volume: 112, late: 3 },
  sections: {
    theme: {
      chords: '1 6m | 6m 5 | 1 4 | 2m 5 | 1 6m | 4 5 | 1 6m | 5 1',
      lines: {
        koto: "1' - 6 5 3 - 5 - | 6 - 5 3 2 - - - | 3 - 5 6 1' - 2' 1' | 6 - 5 6 5~ - - - | 1' - 6 5 3 - 5 - | 6 - 1' 6 2'~ - - - | 3' - 2' 1' 6 - 5 3 | 2 - 3 2 1 - - -",
        marimba: "0 | 0 0 0 0 0 2 5 6 | 0 | 0 0 0 0 0 2' 7 5 | 0 | 0 0 0 0 0 5 6 7 | 0 | 0 0 0 0 0 5 3 5",
        harp: '0 b 0 c 0 b 0 c | 0 a 0 c 0 b c 0',
        bass: 'R - - 0 R - - > | R - - F R - 0 0',
      },
      drums: {
        board: '..x...x. | ..x...xo | ..xo..x. | ..x.o.xx',
        salt: 'o.o.o.o. | o.o.o.oo',
        lid: '........ | ........ | ........ | ....o...',
      },
    },
    answer: {
      level: 2,
      chords: '1 4 | 2m 5 | 6m 1 | 4 | 1 4 | 1 6m | 2m 4 | 5 1',
      lines: {
        flute:
          "5 - 6 1' 2' - 1' - | 2' - 1' 6 5 - - 0 | 3' - 2' 3' 5' - 3' 2' | 1' - 2' 1' 6 - - 0 | 5 - 6 1' 2' - 1' 2' | 5'~ - 3' 2' 3' - - 0 | 2' - 3' 2' 1' - 6 - | 5 - 6 2' 1' - - 0",
        koto: "0 | 0 0 0 0 0 5 6 1' | 0 | 0 0 0 0 0 1' 6 5 | 0 | 0 0 0 0 0 6 1' 2' | 4 - - - 6 - - - | 7 - - - 0 3 5 6",
        harp: 'a c b c a c b c | a b c b a c b 0',
        bass: 'R - 0 R R - > 0 | R - F - R - 0 >',
      },
      drums: {
        board: '..x..ox. | ..x...x. | o.x..ox. | ..x.x.xo',
        salt: 'o.ooo.o. | o.o.o.oo',
        kick: 'x...o... | x.......',
      },
    },
    // A quiet part with long notes and a borrowed chord (b7).
    middle: {
      level: -5,
      chords: '6m 1 | 4 5 | 2m 4 | 1 6m | b7 | 4 1 | 2m 4 | 5s 5',
      lines: {
        koto: "3' - - 5' 3' - 2' - | 1' - 2' 3' 2' - - - | 6 - - 1' 2' - 1' 6 | 5 - 3 5 6 - - - | 0 0 4 - 0 0 2 - | 0 0 0 0 0 3 5 6 | 0 | 0 0 0 0 5% - - -",
        flute:
          "0 | 0 0 0 0 0 0 5 6 | 4 - - - - - 0 0 | 3 - - - - - 0 0 | b7 - - 1' 2' - 1' - | 6 - 5 4 5 - - 0 | 4 - - 5 6 - 1' - | 2' - 1' 6 2' - - 0",
        harp: 'a - b - c - b - | a - c - b - c -',
        bass: 'R - - - R - - - | R - - - R - > 0',
      },
      drums: {
        lid: 'o....... | ....o... | o....... | ......o.',
        chopsticks: '...o..o. | ......o. | ...o..o. | ..o..oo.',
      },
    },
    // The marimba turns in circles, and the flute calls in between.
    weathercock: {
      level: -2,
      chords: '1 | 4 | 6m | 5',
      lines: {
        marimba: "5 1' 3' 5 1' 3' 5' 3' | 4 6 1' 4 6 1' 4' 1' | 3 6 1' 3 6 1' 3' 1' | 2 5 7 2 5 - 0 0",
        flute: "0 0 0 0 0 0 5' 3' | 4' - - - 0 0 4' 2' | 3' - - - 0 0 3' 1' | 2' - - 3' 2' - - 0",
        harp: '* 0 0 * 0 0 * 0 | * 0 0 * 0 0 * 0 | * 0 0 * 0 0 * 0 | * 0 0 0 * 0 0 0',
        bass: 'R - 0 R - 0 F 0 | R - 0 R - 0 > 0 | R - 0 R - 0 F 0 | R - - - 0 0 > 0',
      },
      drums: {
        chopsticks: '..o..o.o | ..o..o.o | ..o..o.o | ..o.o...',
        squeak: '........ | ......o. | ........ | ......o.',
        salt: 'o.o.o.o. | o.o.o.oo',
      },
    },
    // Koto and flute take turns, and lead over to the last part.
    home: {
      chords: '4 1 | 2m 5 | 4 6m | 5s 5',
      lines: {
        koto: "4 5 6 1' 0 0 0 0 | 2 4 5 6 0 0 0 0 | 6 - 1' - 3' - 2' - | 5' - - 3' 2' - - -",
        flute: "0 0 0 0 3' 2' 1' 5 | 0 0 0 0 2' 1' 6 5 | 1' - 2' - 1' - 6 - | 5 - - - 7 - - 0",
        marimba: "0 | 0 | 4 0 6 0 6 0 1' 0 | 2 0 5 0 7/6 5/6 7 0",
        harp: '* - 0 0 * - 0 0 | * - 0 0 * - 0 0 | a b c b a b c b | a b c a b c b c',
        bass: 'R - - - R - - - | R - - - R - > - | R 0 R 0 R 0 R 0 | R 0 R 0 R 0 F 0',
      },
      drums: { board: '..x...x. | ..x...x. | x.x.x.x. | x.x.xxxx', salt: 'o.o.o.o. | o.o.o.oo | oooooooo | oooooooo' },
    },
    together: {
      level: 4,
      chords: '1 6m | 6m 5 | 1 4 | 2m 5 | 1 6m | 6m 5 | 4 1 | 5 1',
      lines: {
        koto: "1' - 6 5 3 - 5 - | 6 - 5 3 2 - - - | 3 - 5 6 1' - 2' 1' | 6 - 5 6 5~ - - - | 1' - 6 5 3 - 5 - | 6 - 5 3 2 - 3 5 | 6 1' - 6 5 - 3 - | 2 - 3 - 1 - - -",
        flute:
          "5' - - - 3' - - - | 1' - - - 7 - - 0 | 1' - - - 6 - - - | 4 - 6 - 7 - 2' - | 3' - - 2' 1' - - - | 3' - 1' - 2' - - 0 | 1' - 2' - 3' - 5' - | 2' - 7 - 1' - - 0",
        marimba:
          "0 3 0 5 0 3 0 1 | 0 3 0 6 0 5 0 7 | 0 3 0 5 0 4 0 6 | 0 4 0 6 0 5 0 7 | 0 5 0 3 0 1 0 3 | 0 6 0 3 0 2 0 5 | 0 6 0 4 0 3 0 5 | 0 7 0 5 3 5 1' 0",
        harp: 'a 0 c 0 b 0 c 0 | a 0 b c b 0 c 0',
        bass: 'R - 0 F R - 0 > | R - F - R - F 0',
      },
      drums: {
        board: '..x...xo | ..x.o.x. | ..x...xo | ..xoo.xx',
        salt: 'o.ooo.oo | o.ooo.o.',
        kick: 'x...x... | x...x.o.',
        lid: '........ | ........ | ........ | ......o.',
      },
    },
  },
  form: ['theme', 'answer', 'middle', 'weathercock', 'home', 'together'],
});
