/** Music for battles on rice: a country dance for fiddle and ocarina. */
import { piece } from './piece';

/**
 * Lays out six sections, 8 + 8 + 8 + 4 + 8 + 6 = 42 bars of eight swung steps, about 80 seconds at
 * 126. Two chords in a bar take half of it each: in bar five of `bows`, over 4 5, the fiddle has
 * 1' and 6, then 7 and 5. In the four bars before, the players swap half bars, and who begins
 * changes from bar to bar, so the rests of one must match the notes of the other. The board's
 * strokes in `threshing` grow 2, 3, 4, 6. In `again` the fiddle departs from its theme in bars
 * three, four, five and eight.
 */
export const harvest = piece({
  key: 'D',
  bpm: 126,
  swing: 0.55,
  band: {
    fiddle: { instrument: 'fiddle', level: 84, pan: 52, late: 6, hold: 0.92, room: 45, volume: 106, isBreath: true },
    ocarina: { instrument: 'ocarina', level: 76, pan: 86, late: 6, hold: 0.9, room: 60, volume: 96, isBreath: true },
    banjo: { instrument: 'banjo', level: 70, pan: 32, from: 62, hold: 1.2, volume: 100 },
    guitar: { instrument: 'guitar', level: 62, pan: 96, from: 55, hold: 0.6, volume: 100 },
    bass: { instrument: 'doubleBass', level: 84, from: 33, late: 4, hold: 0.8, volume: 104 },
  },
  drummer: { level: 76, volume: 108 },
  sections: {
    theme: {
      chords: '1 | 1 4 | 6m | 5 | 1 | 4 1 | 2m 5 | 1',
      lines: {
        fiddle:
          "3 - 5 6 5 3 5 6 | 1' - 6 1' 2' - 1' 6 | 5 6 5 3 1 - 3 - | 2~ - - 3 5 - 0 0 | 3 - 5 6 5 3 5 6 | 1' 6 1' 2' 3' - 2' 1' | 6 - 1' 6 5 - 3 2 | 1! - - - 0 0 0 0",
        ocarina: "0 | 0 | 0 | 0 0 0 0 0 0 5' 2' | 0 | 0 | 0 | 0 0 0 0 3' 2' 1' 5",
        banjo: 'a c b c a c b c | b c a c b a c b | a b c b c a b 0',
        guitar: '0 0 * 0 0 0 * 0 | 0 0 * 0 0 * * 0 | 0 0 * 0 0 0 * *',
        bass: 'R - 0 0 F - 0 0 | R - 0 0 R - > 0 | R - 0 F R - 0 0',
      },
      drums: {
        kick: 'x...x... | x...x.o.',
        spoons: '..x...x. | ..x..ox. | ..x...x. | ..x.xoxo',
        board: 'o...o.o. | o.o.o...',
      },
    },
    answer: {
      level: 2,
      chords: '4 | 1 | 2m | 5 | 4 | 1 6m | 2m 5 | 1',
      lines: {
        ocarina:
          "6 - 1' 2' 1' - 6 - | 5 - 3 5 1' - - 0 | 6 - 5 6 4 - 2 - | 5 - 6 7 2' - - 0 | 1' - 2' 1' 6 - 4 6 | 5 - 1' - 3' - 2' 1' | 2' - 1' 6 7 - 5 - | 1' - - - - 0 0 0",
        fiddle:
          '0 | 0 0 0 0 0 0 3 5 | 4 - - - 6 - - - | 2 - - - 0 0 5 5 | 4 - - - 1 - - - | 3 - - - 1 - - - | 4 - - - 2 - - - | 3 - 5 3 1 - 5, 7,',
        banjo: 'a b c b a b c b | 0 a c b 0 a c b | c b a b c b a b',
        guitar: '0 * 0 * 0 * 0 * | 0 0 * 0 0 * * 0',
        bass: 'R 0 F 0 R 0 F 0 | R 0 F 0 R 0 > 0 | R 0 0 F R 0 F 0',
      },
      drums: {
        kick: 'x...x... | x..ox... | x...x.o. | x..ox...',
        clap: '..x...x. | ..x...x. | ..x..ox. | ..x.x.x.',
        spoons: 'o..o..o. | o..o.oo.',
        salt: 'o.o.o.o.',
      },
    },
    // A calm part for the low notes of the fiddle.
    mill: {
      level: -4,
      chords: '6m | 4 | 1 | 5 | 6m | 4 | b7 | 5s 5',
      lines: {
        fiddle:
          '6, - - 1 3 - 2 1 | 6, - - - 1 - - - | 5, - - 1 3 - 5 3 | 2 - - - - - 0 0 | 6, - - 1 3 - 5 6 | 4~ - - 3 1 - - - | b7, - - 1 2 - 4 - | 2 - 1 - 2 - - 0',
        ocarina: "0 | 0 0 0 0 0 6 1' 2' | 0 | 0 0 0 0 0 5 6 7 | 0 | 0 0 0 0 0 6 5 4 | 0 | 0 0 0 0 5' - - -",
        guitar: 'a b c b a b c b | a c b c a c b 0 | c b a b c b a b',
        bass: 'R - - - 0 0 F - | R - - - R - > 0',
      },
      drums: {
        kick: 'x....... | x.....o.',
        blockLow: '...o..o. | ...o.... | ...o..o. | ...o.oo.',
        salt: 'o.o.o.o.',
      },
    },
    // Beats as in threshing, more of them from bar to bar.
    threshing: {
      chords: '5 | 5 | 4 | 5',
      lines: {
        fiddle: "2 2 3 2 7, - 5, - | 2 2 3 5 7 - 5 - | 6 6 1' 6 4 - 6 - | 7 - 2' - 5' - 0 0",
        ocarina: "0 0 0 0 0 0 7 2' | 0 | 0 0 0 0 0 0 1' 4' | 5' - 2' - 7 - 0 0",
        banjo: 'a b c b a b c b | a b c b a c b c | a c b c a c b c | * 0 * 0 * 0 * *',
        bass: 'R 0 R 0 R 0 R 0 | R 0 R 0 R 0 > 0 | R 0 R 0 R 0 R 0 | R 0 R 0 F 0 > 0',
      },
      drums: {
        clap: 'x...x... | x...x... | x.x.x.x. | x.x.x...',
        board: '..x...x. | ..x...xo | .x.x.x.x | .x.xxxxx',
        kick: 'x...x... | x...x... | x.x.x.x. | x.x.x.x.',
      },
    },
    again: {
      level: 4,
      chords: '1 | 1 4 | 6m | 5 | 1 | 4 1 | 2m 5 | 1',
      lines: {
        fiddle:
          "3 - 5 6 5 3 5 6 | 1' - 6 1' 2' - 1' 6 | 5 6 5 3 1 3 5 3 | 2~ - - 3 5 - 6 7 | 1' - 6 5 3 - 5 6 | 1' 6 1' 2' 3' - 2' 1' | 6 - 1' 6 5 - 3 2 | 1! - - - 5, 6, 1 3",
        ocarina:
          "3'? - - - 5'? - - - | 3'? - - - 4'? - - - | 3'? - - - 1'? - - - | 2'? - - - 7? - - 0 | 5'? - - - 3'? - - - | 4'? - - - 5'? - - - | 4'? - - - 2'? - - - | 3' - 5' - 1' - 0 0",
        banjo: 'a c b c a c b c | c b a b c a b a | b a c a b c a c | a b c b a c b 0',
        guitar: '0 0 * 0 0 0 * 0 | 0 * 0 * 0 * * 0 | 0 0 * * 0 0 * *',
        bass: 'R - 0 F R - 0 0 | R - F 0 R - > 0 | R - 0 0 F 0 R 0',
      },
      drums: {
        kick: 'x...x... | x...x.o. | x..ox...',
        clap: '..x...x. | ..x...x. | ..x...x. | ..x..xx.',
        spoons: 'o..o..o. | ..o.o.oo | o..o...o',
        salt: 'o.o.o.o.',
        bells: '........ | ........ | ........ | ....o.o.',
      },
    },
    // The end of a round: fiddle and ocarina take turns, like partners in a dance.
    bows: {
      level: 2,
      chords: '4 | 1 | 2m | 5 | 4 5 | 1',
      lines: {
        fiddle:
          "6 1' 6 4 0 0 0 0 | 0 0 0 0 5 3 1 3 | 4 6 4 2 0 0 0 0 | 0 0 0 0 5 6 7 2' | 1' - 6 - 7 - 5 - | 1'! 0 5 0 1! 0 0 0",
        ocarina:
          "0 0 0 0 1' 4' 1' 6 | 5 1' 3' 1' 0 0 0 0 | 0 0 0 0 2' 4' 2' 6 | 7 2' 5' 2' 0 0 0 0 | 4' - 1' - 2' - 7 - | 1'! 0 3' 0 1'! 0 0 0",
        guitar:
          '0 0 * 0 0 0 * 0 | 0 0 * 0 0 0 * 0 | 0 0 * 0 0 * * 0 | 0 0 * 0 0 0 * * | * 0 * 0 * 0 * 0 | * 0 * 0 * 0 0 0',
        bass: 'R 0 0 0 F 0 0 0 | R 0 0 0 F 0 0 0 | R 0 0 0 F 0 0 0 | R 0 0 0 F 0 > 0 | R 0 R 0 R 0 R 0 | R 0 F 0 R 0 0 0',
      },
      drums: {
        kick: 'x...x... | x...x... | x...x... | x...x... | x.x.x.x. | x.x.x...',
        spoons: '..xo..x. | ..x..oxo | ..xo..x. | ..x.oxxx | x.x.x.x. | x.x.x.oo',
        board: '........ | ........ | ........ | ........ | ........ | ......x.',
      },
    },
  },
  form: ['theme', 'answer', 'mill', 'threshing', 'again', 'bows'],
});
