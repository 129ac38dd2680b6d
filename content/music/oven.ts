/** Music for the hot plate: a tango for accordion and fiddle. */
import { piece } from './piece';

/**
 * Sets out six sections, played once each: 40 bars of four beats, about 77 seconds at 124 beats a
 * minute. The accordion leads in theme, the fiddle in answer, the guitar in solo. In again the
 * first tune comes back with bars 2 and 4 filled: the accordion now plays the replies that the
 * fiddle gave in theme, 6 1' 3' and 3' 1' 6, while the fiddle has a second voice. The last bar of
 * dip stands on 6m, the chord that theme starts with, so the loop closes on the same harmony.
 */
export const oven = piece({
  key: 'C',
  bpm: 124,
  band: {
    accordion: { instrument: 'accordion', level: 86, pan: 50, late: 4, hold: 0.72, room: 45, volume: 113 },
    fiddle: { instrument: 'fiddle', level: 78, pan: 86, late: 8, hold: 0.94, room: 55, volume: 98, isBreath: true },
    guitar: { instrument: 'guitar', level: 80, pan: 30, from: 57, hold: 0.8, volume: 86 },
    plucked: { instrument: 'pizzicato', level: 74, pan: 98, from: 57, hold: 0.5, volume: 73 },
    bass: { instrument: 'doubleBass', level: 90, from: 33, hold: 0.6, volume: 99 },
  },
  drummer: { level: 76, volume: 106 },
  sections: {
    theme: {
      chords: '6m | 6m | 2m | 6m | 3 | 3 | 6m | 3',
      lines: {
        accordion:
          "6 0 1' 0 3' - 2' 7 | 1'! - 6 0 0 0 0 0 | 4' 0 2' 0 4' - 3' 2' | 3'! - 1' 0 0 0 0 0 | 7 0 2' 0 3' - 2' 7 | #5! - - 0 0 0 0 0 | 6 - 7 1' 3' - 1' - | 7 - - #5 3! 0 0 0",
        fiddle: "0 | 0 0 0 0 6 1' 3' 0 | 0 | 0 0 0 0 3' 1' 6 0 | 0 | 0 0 0 0 7 #5 3 0 | 0 | 0 0 0 0 0 3 #4 #5",
        plucked: '* 0 * 0 * 0 * * | * 0 * 0 0 0 * 0 | * 0 0 * * 0 * 0',
        bass: 'R 0 R 0 R 0 > 0 | R 0 0 R F 0 0 0 | R 0 0 0 R 0 F 0',
      },
      drums: {
        spoons: '...x..x. | ...xoox. | ...x..x. | ..xxooxo',
        rim: 'x...x... | x...x... | x...x... | x...x.x.',
        kick: 'x...x...',
      },
    },
    // The fiddle has the tune. The accordion first answers, and then accompanies it.
    answer: {
      level: 1,
      chords: '4 | 1 | 2m | 6m | 4 | 1 | 3 | 6m',
      lines: {
        fiddle:
          "1' - - 6 4 - 6 - | 5 - - 3 1 - - 0 | 4 - - 5 6 - 4 - | 3~ - - - - 0 0 0 | 1' - - 6 4' - 3' - | 3' - 2' 1' 5 - - 0 | 7 - 1' 7 #5 - 7 - | 6! - - 0 0 0 0 0",
        accordion:
          "0 | 0 0 0 0 0 5 1' 3' | 0 | 0 0 0 0 6 0 1' 3' | 6? - - - 1'? - - - | 5? - - - 3? - - - | #5? - - - 3? - - - | 3? - 0 0 3 3 #4 #5",
        guitar: 'a b c b a b c b | 0 b c b a c b 0 | a c b c a c b c',
        plucked: '0 0 * 0 0 0 * 0 | 0 0 * 0 0 * * 0 | 0 * 0 0 0 * 0 *',
        bass: 'R - - R F 0 0 0 | R - - R F 0 > 0',
      },
      drums: { spoons: '...o..o. | ...ooox.', salt: 'o.ooo.oo | o.o.o.oo | o.ooo.o.', kick: 'x..xo... | x..x....' },
    },
    // A solo of the guitar.
    solo: {
      level: -2,
      chords: '2m | 6m | 3 | 6m | b7 | 4 | 3 | 3',
      lines: {
        guitar:
          "2 4 6 2' - 1' 6 4 | 3 1' 6 3 - - 0 0 | #5, 7, 3 #5 - 7 #5 3 | 1 3 6 1' - - 0 0 | b7, 2 4 b7 - 2' b7 4 | 6, 1 4 6 - - 0 0 | 3% - - - #5% - - - | 7% - - - 3' - 2' 7",
        accordion:
          "0 | 0 0 0 0 3'? 0 3'? 0 | 0 | 0 0 0 0 1'? 0 6? 0 | 0 | 0 0 0 0 1'? 0 4'? 0 | 7? - - - - - - - | #5? - - - 0 0 0 0",
        plucked:
          '0 0 * 0 0 0 * 0 | 0 0 * 0 0 0 0 0 | 0 0 * 0 0 0 * 0 | 0 0 * 0 0 0 0 0 | 0 0 * 0 0 0 * 0 | 0 0 * 0 0 0 0 0 | 0 | 0',
        bass: 'R 0 0 0 F 0 0 0 | R 0 0 0 R 0 > 0 | R 0 0 0 F 0 0 0 | R 0 0 0 R 0 F 0 | R 0 0 0 F 0 0 0 | R 0 0 0 R 0 F 0 | R - - - - - - - | R - - - 0 0 > 0',
      },
      drums: {
        clap: '..o...o. | ..o.o.ox | ..o...o. | ..o..ox. | ..o...o. | ..o.o.ox | ........ | ....x.xx',
        board: 'o...o... | o...o... | o...o... | o...o... | o...o... | o...o... | oooooooo | oooo....',
      },
    },
    // All instruments wait on one chord.
    stare: {
      chords: '3 | 3 | 3 | 3',
      lines: {
        accordion: "3! 0 0 0 0 0 0 0 | #5! 0 0 0 0 0 0 0 | 7! 0 0 7! 0 0 7! 0 | 3'! - - - 2' 7 #5 3",
        fiddle: '0 0 0 0 7, 0 7, 0 | 0 0 0 0 3 0 3 0 | #5 0 0 #5 0 0 #5 0 | 7 - - - 0 0 0 0',
        bass: 'R 0 0 0 0 0 0 0 | R 0 0 0 0 0 0 0 | R 0 0 R 0 0 R 0 | R - - - R 0 > 0',
      },
      drums: {
        salt: 'oooooooo | oooooooo | oooooooo | oooo....',
        grater: '......x. | ......x. | ........ | ........',
        rim: 'x....... | x....... | x..x..x. | x...xxxx',
        wok: '........ | ........ | ........ | ......o.',
      },
    },
    again: {
      level: 4,
      chords: '6m | 6m | 2m | 6m | 3 | 3 | 6m | 3 6m',
      lines: {
        accordion:
          "6 0 1' 0 3' - 2' 7 | 1'! - 6 0 6 1' 3' 0 | 4' 0 2' 0 4' - 3' 2' | 3'! - 1' 0 3' 1' 6 0 | 7 0 2' 0 3' - 2' 7 | #5! - - 0 3 #5 7 2' | 6 - 7 1' 3' - 1' - | 7 - #5 - 6! 0 0 0",
        fiddle:
          "1' - - - 3 - - - | 6 - - - 1' - 6 - | 2' - - - 6 - - - | 1' - - - 3 - - 0 | #5 - - - 7 - - - | 3 - - - 7 - - 0 | 3 - - - 6 - 3 - | 3 - 2 - 1! 0 0 0",
        guitar: 'a 0 c b a 0 c b | 0 a c b 0 c b a | c 0 b a c b 0 a',
        plucked: '* 0 * * * 0 * 0 | * 0 * 0 0 * * 0 | * * 0 * * 0 * *',
        bass: 'R 0 R 0 F 0 > 0 | R 0 0 R F 0 R 0 | R 0 0 R R 0 F 0',
      },
      drums: {
        spoons: '...x..x. | ..oxoox. | ...x.ox. | ..xxooxo',
        rim: 'x...x... | x...x.o. | x...x... | x...x.x.',
        kick: 'x...x... | x..ox...',
        salt: 'o.ooo.oo',
        lid: '........ | ....o... | ........ | ........',
      },
    },
    // The end of a round, with a last tune of the fiddle.
    dip: {
      chords: '2m | 6m | 3 | 6m',
      lines: {
        fiddle: "4' - - 3' 2' - 1' - | 3' - - 1' 6 - - 0 | 7 - - 1' 7 - #5 - | 6 - - 0 6,! 0 0 0",
        accordion: "6? - - - 4? - - - | 1'? - - - 3? - - 0 | #5? - - - 3? - - - | 6? - - 0 6! 0 0 0",
        guitar: '0 b c b 0 b c b | 0 c b a 0 c b a | * 0 * 0 * 0 * 0 | * 0 0 0 * 0 0 0',
        bass: 'R - - 0 F 0 0 0 | R - - 0 F 0 0 0 | R 0 R 0 R 0 F 0 | R 0 0 0 R 0 F >',
      },
      drums: {
        spoons: '...o..o. | ...ooox. | x.x.x.x. | x...x...',
        kick: 'x..x.... | x..x.... | x...x... | x...x...',
        barrel: '........ | ........ | ........ | ......x.',
        rattle: '........ | ........ | ........ | .......o',
      },
    },
  },
  form: ['theme', 'answer', 'solo', 'stare', 'again', 'dip'],
});
