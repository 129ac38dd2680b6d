/** Played after a won battle: a fanfare that climbs to a long last chord. */
import { piece } from './piece';

/**
 * Hands `piece` one tune of five bars, made once when the module loads. The chords, each
 * instrument line and each drum row are cut by bars into five parts that must stay in step; a
 * written-out bar has eight steps, and a lone 0 stands for a silent one. Line names must match
 * those in `band`, and `form` must name a section. By the last bar just the koto still sounds,
 * held over from its stroke in bar four.
 */
export const won = piece({
  key: 'F',
  bpm: 136,
  isOnce: true,
  band: {
    trumpet: { instrument: 'trumpet', level: 86, pan: 58, late: 4, hold: 0.85, room: 60, volume: 116, isBreath: true },
    marimba: { instrument: 'marimba', octave: 1, level: 90, pan: 90, hold: 1, volume: 82 },
    koto: { instrument: 'koto', level: 90, pan: 34, from: 60, hold: 2, room: 55, volume: 110 },
    tuba: { instrument: 'tuba', octave: -2, level: 88, pan: 64, late: 8, hold: 0.6, volume: 100 },
  },
  drummer: { level: 82, volume: 118, room: 60 },
  sections: {
    fanfare: {
      chords: '1 | 6m 5 | 1 | 1 | 1',
      lines: {
        trumpet: "5/5 5 1' - 0 0 5 1' | 3' - 2' 1' 2' - 7 - | 1'! - - - - 0 0 0 | 0 | 0",
        marimba: "0 0 0 0 1/3 5/1' 3' 0 | 1' 0 6 3 7 0 5 2 | 1/3 5/1' 3' 0 0 0 0 0 | 0 3' 0 1' 0 0 0 0 | 0",
        koto: '* 0 0 0 * 0 0 0 | * 0 * 0 * 0 * 0 | * - - - - - - - | 0 0 0 0 * - - - | - - - - 0 0 0 0',
        tuba: '1 0 0 0 5 0 0 0 | 6, 0 0 0 5, 0 5, 0 | 1! 0 5 0 1 0 0 0 | 0 0 0 0 1! 0 0 0 | 0',
      },
      drums: {
        gong: 'x....... | ........ | ........ | ........ | ........',
        barrel: 'x...x.x. | x...x.xx | x...x... | ....x... | ........',
        board: '..x....x | ..x...x. | ..x..... | .x.x.... | ........',
        crash: '........ | ........ | o....... | ........ | ........',
        bells: '........ | ........ | ..o.o.o. | ........ | ........',
      },
    },
  },
  form: ['fanfare'],
});
