/** Music for battles by night: few notes, and many rests. */
import { piece } from './piece';

/**
 * Passes the score of a loop to piece, which returns it unchanged and only checks names at compile
 * time. The band sets how a part sounds, a section sets lines against chords, and form plays each
 * of the five sections once. Their 36 bars of four beats last about 94 seconds at 92 beats a
 * minute, like the loop in recordings.ts. A part without a line rests for that section: creep has
 * no bass, and the shakuhachi plays in middle alone. Notes are plain strings, so a wrong sign or a
 * lost bar gives no type error.
 */
export const night = piece({
  key: 'Bb',
  bpm: 92,
  swing: 0.58,
  band: {
    strings: { instrument: 'pizzicato', level: 90, pan: 50, late: 4, hold: 0.6, room: 60, volume: 116 },
    koto: { instrument: 'koto', level: 78, pan: 82, late: 8, hold: 1.5, room: 60, volume: 108 },
    kalimba: { instrument: 'kalimba', octave: 1, from: 70, level: 78, pan: 30, hold: 1.5, room: 75, volume: 114 },
    shakuhachi: { instrument: 'shakuhachi', level: 68, pan: 74, late: 14, room: 80, volume: 102, isBreath: true },
    bass: { instrument: 'doubleBass', level: 80, from: 31, late: 6, hold: 0.9, volume: 112 },
  },
  drummer: { level: 68, volume: 116, late: 5, room: 70 },
  sections: {
    theme: {
      chords: '6m | 6m | 6m 2m | 3m | 6m | 6m | 2m | 6m',
      lines: {
        strings:
          '6, 0 1 0 3! 0 0 0 | 0 0 3 #2 3 0 0 0 | 6, 0 1 0 4! 0 0 0 | 0 0 3 2 7, 0 0 0 | 6, 0 1 0 3! 0 5 0 | 0 0 6 5 3 0 0 0 | 2 0 0 4 0 3 0 2 | 6,! 0 0 0 0 0 0 0',
        kalimba: '0 | 0 0 0 0 0 0 3 0 | 0 | 0 0 0 0 0 0 7, 0 | 0 | 0 0 0 0 0 0 1 6, | 0 | 0 0 0 3 0 1 0 6,',
        bass: 'R - 0 0 0 0 0 0 | R - 0 0 0 0 > 0',
      },
      drums: {
        chopsticks: '....o... | ....o.o.',
        salt: 'o...o... | o...o..o',
        grater: '........ | ........ | ........ | ......o.',
      },
    },
    // The answer to the theme, a little louder.
    answer: {
      level: 3,
      chords: '1 | 1 | 6m | 3m | 4 | 4 | 3m | 6m',
      lines: {
        koto: "3 0 5 0 6 0 0 0 | 0 0 6 b6 5~ - 0 0 | 3 0 5 0 1' 0 0 0 | 0 0 7 6 3 - 0 0 | 4 0 6 0 1' 0 2' 0 | 0 0 1' 6 4 - 0 0 | 3 0 0 2 0 1 0 7, | 6, - 0 0 0 0 0 0",
        strings:
          '0 0 0 0 0 0 1 0 | 1 0 0 0 0 0 0 0 | 0 0 0 0 0 0 6, 0 | 7, 0 0 0 0 0 0 0 | 0 0 0 0 0 0 4 0 | 6, 0 0 0 0 0 0 0 | 0 | 0 0 0 0 3 0 #2 3',
        kalimba: '0 | 0 0 0 0 0 0 0 1 | 0 | 0 0 0 0 0 0 5, 7, | 0 | 0 0 0 0 0 0 0 6, | 0 | 0',
        bass: 'R - 0 0 F - 0 0 | R - 0 0 0 0 > 0',
      },
      drums: {
        chopsticks: '..o...o. | ....o.o.',
        salt: 'o...o... | o...o..o',
        blockLow: '........ | ........ | ........ | x.o.....',
      },
    },
    // The only part with long notes.
    middle: {
      level: -3,
      chords: '6m | 4 | 1 3m | 3m | 2m | b7 4 | 3 | 3',
      lines: {
        shakuhachi:
          "3' - - - 2' - 1' - | 6 - - - - - 0 0 | 1' - - - 7 - 5 - | 3~ - - - - - 0 0 | 4 - - - 5 - 6 - | b7 - - - 6 - - - | #5 - - - 7 - - - | 3'~ - - - - 0 0 0",
        kalimba: 'a 0 0 c 0 0 b 0 | 0 0 a 0 0 c 0 0',
        koto: "0 | 0 0 0 0 0 4 6 1' | 0 | 0 0 0 0 0 7, 3 5 | 0 | 0 | 0 0 0 3 0 0 0 0 | 0 0 0 0 3 #5 7 0",
        bass: 'R - - - 0 0 0 0 | R - - - 0 0 0 0',
      },
      drums: { lid: 'o....... | ........ | ....o... | ........', salt: '....o... | ......o.' },
    },
    // Single notes with long rests, which at the end go up in half tones.
    creep: {
      chords: '6m | 3m | 6m | 2m 3',
      lines: {
        strings: '6,! 0 0 0 0 0 0 0 | 0 0 0 0 7,! 0 0 0 | 1 0 0 0 #1? 0 0 0 | 2 0 #2 0 3! 0 0 0',
        kalimba: '0 | 0 | 0 | 0 0 0 0 0 0 0 3',
      },
      drums: {
        graterLong: '....o... | ........ | ........ | ........',
        blockLow: '......o. | o.....o. | ..o...o. | ..o.....',
        salt: '......oo | ..o..... | ....o... | ........',
        squeak: '........ | ........ | ........ | ......o.',
      },
    },
    round: {
      level: 3,
      chords: '6m | 6m | 6m 2m | 3m | 6m | 6m | 2m 3 | 6m',
      lines: {
        strings:
          '6, 0 1 0 3! 0 0 0 | 0 0 3 #2 3 0 0 0 | 6, 0 1 0 4! 0 0 0 | 0 0 3 2 7, 0 0 0 | 6, 0 1 0 3! 0 5 0 | 0 0 6 5 3 0 0 0 | 2 0 4 0 3 0 7, 0 | 6,! 0 0 0 0 0 0 0',
        koto: "0 0 0 0 0 0 1' 0 | 6 0 0 0 0 0 1' 7 | 6 0 0 0 0 0 6 0 | 5 0 0 0 0 0 7 0 | 1' 0 0 0 0 0 1' 0 | 3' 0 0 0 0 0 0 0 | 6 - 4 - #5 - 7 - | 6 - 0 0 0 0 0 0",
        kalimba: '0 | 0 | 0 0 0 0 0 0 0 2 | 0 | 0 | 0 0 0 0 0 6, 1 3 | 0 | 0 0 0 6 0 3 0 1',
        bass: 'R - 0 0 R - 0 0 | R - 0 0 0 F 0 0 | R - 0 0 R - 0 0 | R - 0 0 0 0 > 0',
      },
      drums: {
        chopsticks: '..o.o... | ..o.o.o.',
        salt: 'o.o.o.o. | o.o.o.oo',
        blockLow: '........ | ........ | ........ | ......o.',
      },
    },
  },
  form: ['theme', 'answer', 'middle', 'creep', 'round'],
});
