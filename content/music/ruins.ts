/** Music for ruins: a calm tale of the horn, with a harp. */
import { piece } from './piece';

/**
 * Lays out 36 bars of four beats in five sections, about 80 seconds at 108 beats a minute, which
 * lead from the horn's theme through a soft middle to its return. The section again takes over the
 * horn line of theme except for the end of bar 8 and sets the shakuhachi above it, so a change to
 * the tune belongs in both places. The taiko stands in the band and not among the drums, as its
 * line has pitches: 1 and 5, D and A in this key, which stay the same whatever the chord.
 */
export const ruins = piece({
  key: 'D',
  bpm: 108,
  band: {
    horn: { instrument: 'horn', level: 84, pan: 58, late: 10, hold: 0.95, room: 75, volume: 104, isBreath: true },
    shakuhachi: { instrument: 'shakuhachi', level: 74, pan: 86, late: 14, room: 85, volume: 100, isBreath: true },
    harp: { instrument: 'harp', level: 76, pan: 34, from: 59, hold: 1.8, room: 65, volume: 93 },
    vibraphone: { instrument: 'vibraphone', level: 74, pan: 98, from: 66, hold: 1.3, room: 70, volume: 108 },
    bass: { instrument: 'doubleBass', level: 84, from: 33, late: 6, hold: 0.85, volume: 106 },
    taiko: { instrument: 'taiko', level: 84, pan: 62, hold: 3, room: 75, volume: 96 },
  },
  drummer: { level: 70, volume: 126, room: 70 },
  sections: {
    // The chord on 2 is a major one here, which sounds bright where one expects a dark chord.
    theme: {
      chords: '6m | 6m | 2 | 2 | 6m | 5 | 4 | 3m',
      lines: {
        horn: '6, - - 1 - - 3 - | 2 - 1 - 6, - - 0 | 6, - - 2 - - #4 - | 3 - 2 - 6, - - 0 | 1 - - 3 - - 6 - | 5 - - - 2 - 3 5 | 4 - - 1 - - 6, - | 7, - - - - - 0 0',
        shakuhachi: "0 | 0 | 0 | 0 0 0 0 0 2' 3' 2' | 0 | 0 | 0 | 0 0 0 0 3' 5' 3' 7",
        harp: 'a b c a b c a b | c b a c b a c 0 | a c b a c b a c',
        bass: 'R - - R - - F - | R - - - - - 0 0 | R - - R - - > 0',
        taiko: '1,! 0 0 1,? 0 0 1,? 0 | 0 | 1,! 0 0 1,? 0 0 5,? 0 | 0 0 0 0 0 0 5,? 5,?',
      },
      drums: { chopsticks: '...o..o. | ...o.oo.', blockLow: 'o....... | ........ | o.....o.' },
    },
    // The tune goes down, step by step.
    stairs: {
      level: 2,
      chords: '1 | 5 | 6m | 3m | 4 | 1 | 2 | 5',
      lines: {
        shakuhachi:
          "3' - - 5' - - 3' - | 2' - - 7 - - 5 - | 1' - - 3' - - 1' - | 7 - - - - - 0 0 | 6 - - 1' - - 4' - | 3' - - 1' - - 5 - | 6 - - 2' - - #4' - | 2' - - - - - 0 0",
        horn: '0 | 0 | 3 - - - 6, - - - | 5 - - - 3 - 2 - | 1 - - - 4 - - - | 3 - - - 1 - - 0 | 2 - - - 6, - - - | 7, - - - 2 - 5, -',
        harp: 'c b a c b a c b | a b c a b c b 0 | b a c b a c b a',
        vibraphone: "0 | 0 0 0 0 0 0 5' 2' | 0 | 0 0 0 0 0 0 3' 7 | 0 | 0 0 0 0 0 0 3' 5' | 0 | 0 0 0 0 0 7 2' 5'",
        bass: 'R - - R - - F - | R - - R - - > 0',
        taiko: '1,! 0 0 1,? 0 0 5,? 0 | 1,! 0 0 0 0 0 0 0 | 1,! 0 0 1,? 0 0 1,? 5,? | 1,! 0 0 0 0 0 5,? 5,?',
      },
      drums: { chopsticks: 'o..o..o. | o..o.oo. | o..o..oo', salt: 'oooooooo | oo.oo.oo', kick: 'x..x..o.' },
    },
    // A quiet part with long notes of vibraphone and horn.
    hall: {
      level: -4,
      chords: '4 | 4 | b7 | b7 | b3 | b3 | 2 | 3s 3',
      lines: {
        vibraphone:
          "1' - - - - - 0 0 | 0 0 4' - - - 0 0 | 2' - - - - - 0 0 | 0 0 4' - - - 0 0 | b3' - - - - - 0 0 | 0 0 5' - - - 0 0 | 2' - - - #4' - - - | 3' - - - - - 0 0",
        horn: '4 - - - 6 - 1 - | 4 - - - - - 0 0 | b7, - - - 2 - 4 - | 2 - - - - - 0 0 | 5 - - - b3 - b7, - | b3 - - - - - 0 0 | 6, - - - 2 - - - | 3 - - - - - - 0',
        harp: 'a 0 b 0 c 0 b 0 | 0 | b 0 c 0 a 0 c 0 | 0 0 0 0 0 a b c',
        bass: 'R - - - - - - - | R - - - 0 0 > 0',
      },
      drums: {
        lid: 'o....... | ........ | ....o... | ........',
        bells: '........ | ......o. | ........ | ........',
        graterLong: '........ | ........ | ........ | ........ | ........ | ....o... | ........ | ........',
      },
    },
    // Quick soft knocks, more of them from bar to bar, which stop all at once.
    pillar: {
      level: -2,
      chords: '6m | 6m | 6m | 3',
      lines: {
        vibraphone: "0 0 0 0 0 0 6/1' 6 | 0 | 0 0 0 6/1' 6 0 6/1' 6 | 0 0 0 0 0 0 0 3'",
        bass: 'R 0 F 0 R 0 > 0 | R 0 F 0 R 0 F 0 | R 0 F 0 R R F F | R! 0 0 0 0 0 0 0',
        harp: '0 | 0 0 0 0 c b a 0 | 0 | 0 0 0 0 a b c 0',
        taiko: '0 | 0 0 0 0 0 0 1,? 0 | 0 | 1,! 0 0 0 0 0 5,? 5,',
      },
      drums: {
        blockLow: 'o.o.o.o. | oo.oo.oo | oooooooo | x.......',
        chopsticks: '........ | .o..o..o | .o.o.o.o | ........',
        squeak: '........ | ........ | ........ | ....o...',
      },
    },
    again: {
      level: 4,
      chords: '6m | 6m | 2 | 2 | 6m | 5 | 4 | 3m',
      lines: {
        horn: '6, - - 1 - - 3 - | 2 - 1 - 6, - - 0 | 6, - - 2 - - #4 - | 3 - 2 - 6, - - 0 | 1 - - 3 - - 6 - | 5 - - - 2 - 3 5 | 4 - - 1 - - 6, - | 7, - - - 3 - - 0',
        shakuhachi:
          "3' - - - 1' - - - | 6 - - - 1' - 3' - | 2' - - - 6 - - - | #4' - - - 2' - - 0 | 3' - - - 1' - - - | 2' - - - 7 - - 0 | 6 - - - 1' - 4' - | 3' - 2' - 7 - - 0",
        harp: 'a b c a b c b c | c a b c a b c a | b c a b c a c b',
        vibraphone: '0 0 0 * 0 0 * 0 | 0 0 * 0 0 * 0 0 | * 0 0 * 0 0 0 0',
        bass: 'R - - R - - R 0 | R - - R F - 0 0 | R - - F - - > 0',
        taiko: '1,! 0 0 1, 0 0 1, 0 | 1,! 0 0 1, 0 0 5,? 5,? | 1,! 0 1,? 1, 0 0 1, 0 | 1,! 0 0 1, 0 5, 5,? 5,',
      },
      drums: {
        chopsticks: 'o..o..o. | o..o.oo. | o..o..oo',
        salt: 'oooooooo',
        kick: 'x..x..x. | x..x..o.',
        gong: 'o....... | ........ | ........ | ........ | ........ | ........ | ........ | ........',
      },
    },
  },
  form: ['theme', 'stairs', 'hall', 'pillar', 'again'],
});
