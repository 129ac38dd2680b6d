/** Music for matches: the dulcimer on the left and the xylophone on the right throw the tune to each other. */
import { piece } from './piece';

/**
 * Builds 44 bars in C around two players set apart by `pan`, 40 against 90. In `trade` a throw
 * fills a bar of its own until bar seven, while in `cup` it is three notes in half a bar, so one
 * player's rests must cover the other's notes. In `again` the xylophone takes over the dulcimer's
 * whole theme, written an octave lower (5 5 becomes 5, 5,) since its `octave: 1` lifts it again; a
 * change to the tune belongs in both places. `home` leads there with a dulcimer climbing 5, 6, 1',
 * 2' and kick strokes growing 3, 3, 4, 8.
 */
export const match = piece({
  key: 'C',
  bpm: 138,
  band: {
    dulcimer: { instrument: 'dulcimer', level: 88, pan: 40, hold: 1.2, volume: 108 },
    xylophone: { instrument: 'xylophone', octave: 1, level: 92, pan: 90, hold: 0.8, volume: 116 },
    fiddle: { instrument: 'fiddle', level: 74, pan: 66, late: 8, hold: 0.95, room: 55, volume: 96, isBreath: true },
    shamisen: { instrument: 'shamisen', from: 55, level: 66, pan: 76, hold: 0.7, volume: 98 },
    bass: { instrument: 'bassGuitar', level: 86, from: 33, hold: 0.75, volume: 93 },
  },
  drummer: { level: 72, volume: 104 },
  sections: {
    theme: {
      chords: '1 4 | 1 | 1 4 | 5 | 6m | 4 | 1 | 5 1',
      lines: {
        dulcimer:
          "5 5 0 5 6! 0 1' 0 | 6 5 0 3 5! - - 0 | 5 5 0 5 6! 0 1' 0 | 2' 1' 0 6 2'! - - 0 | 3' 3' 0 2' 1'! 0 6 0 | 1' 6 0 5 6! - - 0 | 5 0 6 0 1' 0 3' 0 | 2' - 6 2' 1'! - 0 0",
        xylophone: '0 | 0 0 0 0 0 3 1 3 | 0 | 0 0 0 0 0 5 7 5 | 0 | 0 0 0 0 0 4 6 4 | 0 | 0 0 0 0 0 0 5/6 7',
        shamisen: '0 * 0 0 0 * 0 0 | 0 * 0 0 0 * * 0',
        bass: 'R 0 R 0 R 0 R > | R 0 R F R 0 F 0',
      },
      drums: {
        kick: 'x...x... | x..xx... | x...x... | x..xx.x.',
        snare: '..x...x. | ..x...x. | ..x...x. | ..x...xx',
        hat: 'oooooooo | o.oooooo',
      },
    },
    trade: {
      level: 2,
      chords: '1 | 1 | 2m 1 | 1 5 | 6m | 4 | 1 5 | 5 1',
      lines: {
        dulcimer:
          "3' 2' 1' 6 5! 0 0 0 | 0 | 2' 1' 6 5 3! 0 0 0 | 0 | 1' 6 1' 2' 3'! 0 0 0 | 0 | 5' 3' 2' 1' 2'! 0 0 0 | 0 0 0 0 1'! 0 0 0",
        xylophone:
          '0 | 5, 6, 1 2 3! 0 0 0 | 0 | 3, 5, 6, 1 2! 0 0 0 | 0 | 6, 1 6, 5, 6,! 0 0 0 | 0 0 0 0 0 5, 6, 1 | 2 0 7, 0 1! 0 0 0',
        shamisen: 'a b c b a b c b | a b c b a c b 0',
        bass: 'R 0 0 R R 0 0 0 | R 0 0 R R 0 > 0',
      },
      drums: {
        kick: 'x..xx... | x..xx..x',
        clap: '..x...x. | ..x...x. | ..x...x. | ..x.x.xx',
        hat: 'o.o.o.o. | o.o.oooo',
        pot: '........ | ......o. | ........ | ........',
      },
    },
    // A quieter part, in which the fiddle has the tune.
    middle: {
      level: -3,
      chords: '6m | 6m | 2m | 1 | 4 | b7 4 | 2m | 5',
      lines: {
        fiddle:
          "6 - - - 1' - 2' - | 3'~ - - - - - 2' 1' | 2' - - - 6 - 1' - | 5 - - - - - 0 0 | 4 - - - 6 - 1' - | b7 - - - 6 - 5 - | 4 - 5 - 6 - 1' - | 2'~ - - - - - 0 0",
        dulcimer:
          "0 0 3 0 0 0 6 0 | 0 0 3 0 0 5 6 0 | 0 0 4 0 0 0 4 0 | 0 0 0 0 3 5 1' 0 | 0 0 1 0 0 0 4 0 | 0 0 2 0 0 0 1 0 | 0 0 2 0 0 0 4 0 | 0 0 0 0 5 7 2' 0",
        shamisen: 'a 0 0 c 0 0 b 0',
        bass: 'R - - - 0 0 F 0 | R - - - R - > 0',
      },
      drums: {
        kick: 'x....... | x.....o.',
        snare: '....x... | ....x... | ....x... | ....x..o',
        salt: 'oooooooo',
        bells: 'o...o... | o...o.o.',
      },
    },
    home: {
      chords: '5 | 4 | 6m | 5',
      lines: {
        dulcimer: "5% - - - - - - - | 6% - - - - - - - | 1'% - - - - - - - | 2'% - - - - - 5/6 7",
        xylophone: '0 0 2 0 0 5 0 0 | 0 0 4 0 0 6 0 0 | 0 0 3 0 0 6 0 3 | 5 0 2 0 7, 0 0 0',
        bass: 'R 0 0 R 0 0 R 0 | R 0 0 R 0 0 R 0 | R 0 R 0 R 0 R 0 | R R R R R R F >',
      },
      drums: {
        clap: '..x..... | ..x..... | ..x...x. | ..x.x.xx',
        kick: 'x..x..x. | x..x..x. | x.x.x.x. | xxxxxxxx',
        barrel: '........ | ........ | ........ | ....o.x.',
      },
    },
    again: {
      level: 3,
      chords: '1 4 | 1 | 1 4 | 5 | 6m | 4 | 1 | 5 1',
      lines: {
        xylophone:
          '5, 5, 0 5, 6,! 0 1 0 | 6, 5, 0 3, 5,! - - 0 | 5, 5, 0 5, 6,! 0 1 0 | 2 1 0 6, 2! - - 0 | 3 3 0 2 1! 0 6, 0 | 1 6, 0 5, 6,! - - 0 | 5, 0 6, 0 1 0 3 0 | 2 - 6, 2 1! - 0 0',
        dulcimer:
          "1' 0 5 0 1' 0 4 0 | 3 0 5 0 1' 5 3 5 | 1' 0 5 0 1' 0 4 0 | 5 0 7 0 2' 7 5 7 | 6 0 3 0 6 0 1' 0 | 4 0 6 0 1' 6 4 6 | 3 0 5 0 3 0 5 0 | 7 0 5 0 3 5 1' 0",
        fiddle:
          "0 | 3 - - - 5 - - 0 | 0 | 5 - - - 7 - - 0 | 6 - - - 3' - - - | 1' - - - 4' - - 0 | 3' - - - 1' - - - | 7 - - - 1' - - 0",
        shamisen: '0 * 0 * 0 * 0 * | 0 * 0 * 0 * * 0',
        bass: 'R 0 R F R 0 R > | R R 0 F R 0 F 0',
      },
      drums: {
        kick: 'x...x..o | x..xx... | x...x..o | x..xx.x.',
        snare: '..x...x. | ..x...x. | ..x...x. | ..x.o.xx',
        hat: 'oooooooo',
        clap: '......x. | ........',
        crash: 'o....... | ........ | ........ | ........ | ........ | ........ | ........ | ........',
      },
    },
    // The end of a round: the throws get shorter, and then both play together.
    cup: {
      level: 4,
      chords: '1 | 6m | 2m | 5 | 4 | 1 | 2m 5 | 1',
      lines: {
        dulcimer:
          "3' 2' 1' 0 0 0 0 0 | 1' 6 3 0 0 0 0 0 | 6 1' 2' 0 0 0 0 0 | 7 2' 5' 0 0 0 0 0 | 4' - 3' 1' 6 - 1' - | 3' - 1' 6 5 - 3 - | 4 - 6 - 7 - 2' - | 1'! 0 5 0 1' 0 0 0",
        xylophone:
          "0 0 0 0 3 2 1 0 | 0 0 0 0 1 6, 3, 0 | 0 0 0 0 6, 1 2 0 | 0 0 0 0 7, 2 5 0 | 1 - 0 0 4 - 0 0 | 5 - 0 0 3 - 0 0 | 2 - 4 - 5 - 7 - | 1'! 0 0 0 5 6 0 0",
        shamisen: '* 0 0 * 0 0 * 0 | 0 0 * 0 0 * 0 0',
        bass: 'R 0 0 R 0 0 R 0 | R 0 0 R 0 0 > 0',
      },
      drums: {
        kick: 'x..x..x. | x..x..x. | x..x..x. | x..xx...',
        snare: '....x... | ....x..o | ....x... | ....x.xx',
        hat: 'o.oo.oo. | o.oo.ooo',
        pot: '...o.... | ........',
        splash: '........ | ........ | ........ | ......o.',
      },
    },
  },
  form: ['theme', 'trade', 'middle', 'home', 'again', 'cup'],
});
