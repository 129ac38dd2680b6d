/** Played after a lost battle. It should make one smile and try again, so it is short and not too sad. */
import { piece } from './piece';

/**
 * Gives the `game_lost` sound its music: one section of five bars, under eleven seconds at 112,
 * marked `isOnce`. The trombone sinks by half tones from 5 over #4 to 4 and on down to a long 2,
 * and when it has stopped, the piccolo and the plucked strings answer brightly. Bassoon and barrel
 * join the last plucked 1 on step seven of bar four, so these three must move together. Bar five
 * is silent in all parts. In bars two and three `lidShut` has sixteen marks where the other drums
 * have eight, which makes its steps half as long.
 */
export const lost = piece({
  key: 'D',
  bpm: 112,
  isOnce: true,
  band: {
    trombone: {
      instrument: 'trombone',
      octave: -1,
      level: 84,
      pan: 56,
      late: 6,
      hold: 0.97,
      room: 55,
      volume: 104,
      isBreath: true,
    },
    bassoon: { instrument: 'bassoon', octave: -1, level: 80, pan: 40, late: 8, hold: 0.7, volume: 98 },
    piccolo: { instrument: 'piccolo', octave: 1, level: 70, pan: 98, hold: 0.6, room: 60, volume: 96 },
    plucked: { instrument: 'pizzicato', level: 84, pan: 76, from: 50, hold: 0.7, room: 55, volume: 90 },
  },
  drummer: { level: 74, volume: 106, room: 55 },
  sections: {
    sigh: {
      chords: '1 | 4m | 5 | 1 | 1',
      lines: {
        trombone: '5 - - #4 - - 4 - | 4 - - - b3 - - - | 2~ - - - - - 0 0 | 0 | 0',
        bassoon: '1 0 5, 0 2 0 0 0 | 4, 0 1 0 4, 0 0 0 | 5, - - - - 0 0 0 | 0 0 0 0 0 0 1 - | 0',
        piccolo: '0 | 0 | 0 0 0 0 0 0 5/3 5/3 | 5 0 0 0 0 0 0 0 | 0',
        plucked: '0 | 0 | 0 | 0 0 3 0 5 0 1 0 | 0',
      },
      drums: {
        wok: 'o....... | ........ | ........ | ........ | ........',
        lidShut: '........ | x...x..x..o.o.o. | oooooooo........ | ........ | ........',
        barrel: 'x....... | ........ | ........ | ......o. | ........',
      },
    },
  },
  form: ['sigh'],
});
