/** Music for bosses: big drums, a low tuba, and a piccolo that contradicts it. */
import { piece } from './piece';

/**
 * A round is 40 bars in the order of `form`: four sections of eight bars, with "home" and "waddle"
 * at four. Each bar has eight steps, a slash puts two notes into one step, and a lone 0 rests for
 * a bar. Lines and drums shorter than their section have a length that divides it, such as two
 * bars of shamisen against eight chords; keep that when changing them. The tune stands in three
 * places: the tuba of "theme", the same line in "again", and the trombone's near copy in "theme",
 * so a change to it must reach all three. In "again" the trombone has long notes instead.
 */
export const boss = piece({
  key: 'F',
  bpm: 112,
  band: {
    tuba: { instrument: 'tuba', octave: -2, from: 34, level: 98, pan: 58, late: 6, hold: 0.75, volume: 108 },
    trombone: {
      instrument: 'trombone',
      octave: -1,
      level: 84,
      pan: 78,
      late: 8,
      hold: 0.88,
      volume: 110,
      isBreath: true,
    },
    piccolo: { instrument: 'piccolo', octave: 1, level: 80, pan: 88, hold: 0.7, room: 60, volume: 86 },
    shamisen: { instrument: 'shamisen', from: 57, level: 84, pan: 36, hold: 0.9, volume: 114 },
    taiko: { instrument: 'taiko', level: 98, pan: 60, hold: 3, room: 60, volume: 93 },
  },
  drummer: { level: 84, volume: 120 },
  sections: {
    theme: {
      chords: '6m | 6m | 6m 2m | 2m 3m | 6m | 1 | 4 6m | 3m 6m',
      lines: {
        tuba: '6, - 0 6, 1 - 6, - | 3! - #2 - 3 0 0 0 | 6, - 0 6, 2 - 1 - | 4 3 2 1 7,! 0 0 0 | 6, - 0 6, 1 - 6, - | 5! - #4 - 5 0 3 0 | 4 - 0 4 3 - 2 - | 3 0 3 0 6,! 0 0 0',
        // Plays the tuba's tune an octave higher, since small loudspeakers can't play notes as low as the tuba's.
        trombone:
          '6,? - 0 6,? 1? - 6,? - | 3? - #2? - 3? 0 0 0 | 6,? - 0 6,? 2? - 1? - | 4? 3? 2? 1? 7, 0 0 0 | 6, - 0 6, 1 - 6, - | 5 - 0 0 5 0 3 0 | 4 - 0 4 3 - 2 - | 3 0 3 0 6, 0 0 0',
        piccolo: "0 | 0 0 0 0 0 6~ 0 6 | 0 | 0 0 0 0 0 7~ 3' 0 | 0 | 0 0 0 0 0 0 5/6 5 | 0 | 0 0 0 0 0 3' 1' 6",
        shamisen: 'a 0 b b 0 b c 0 | a 0 b b 0 c b a',
        taiko: '1,! 0 0 1, 0 0 1, 0 | 1,! 0 0 1, 0 0 5,? 5, | 1,! 0 0 1, 0 0 1, 0 | 1,! 0 1, 0 1,! 0 5, 5,',
      },
      drums: {
        rim: '..x...x. | ..x...xo',
        wok: '........ | ....o... | ........ | ....x...',
        gong: 'x....... | ........ | ........ | ........ | ........ | ........ | ........ | ........',
      },
    },
    answer: {
      level: 2,
      chords: '6m | 1 6m | 6m | 5 | 2m | 6m | 2m 3 | 6m',
      lines: {
        trombone:
          '3 - - 2 1 - 6, - | 1 - 2 - 3 - 0 0 | 6 - - 5 3 - 1 - | 2! - - - 7, - 0 0 | 4 - - 3 2 - 4 - | 3 - 1 - 6, - 0 0 | 2 - 4 - 3 - #5, - | 6,! 0 6, 0 6, 0 0 0',
        tuba: 'R 0 0 0 F 0 0 0 | R 0 0 0 R 0 F 0',
        piccolo: "0 | 0 0 0 0 0 0 3' 3' | 0 | 0 0 0 0 0 0 5 7 | 0 | 0 0 0 0 0 0 1' 6 | 0 | 0 0 0 0 0 3'~ 0 0",
        shamisen: '0 b b 0 0 b c b | 0 b b 0 0 c b 0',
        taiko: '1,! 0 0 0 1, 0 0 0 | 1,! 0 0 0 1, 0 1, 0 | 1,! 0 0 0 1, 0 0 0 | 1,! 0 0 1, 0 1, 5, 5,',
      },
      drums: { rim: '..x...x. | ..x..ox.', pot: '........ | ......o. | ........ | ..o.o...', salt: 'oooooooo' },
    },
    // The piccolo has the tune. The tuba only gets a few notes in.
    middle: {
      level: -3,
      chords: '4 | 4 | 1 | 1 | b7 | b7 | 3 | 3',
      lines: {
        piccolo:
          "1' - - 6 4 - 6 - | 1' 0 1' 0 2' 1' 6 0 | 5 - - 3 1 - 3 - | 5 0 5 0 6 5 3 0 | 4 - - 2 b7, - 2 - | 4 0 4 0 5 4 2 0 | 3 - #5 - 7 - #5 - | 3'! 0 0 0 3 0 0 0",
        tuba: 'R 0 0 0 0 0 F 0 | 0 0 R 0 0 0 0 0 | R 0 0 0 0 0 F 0 | 0 0 R 0 0 F R 0',
        shamisen: '0 0 * 0 0 0 * 0 | 0 0 * 0 0 * 0 0',
        trombone: '0 | 0 | 0 | 0 0 0 0 0 1 b3 3 | 0 | 0 0 0 0 0 0 2 #2 | 3 - - - - - - - | 3 - - - 0 0 0 0',
        taiko: '1, 0 0 0 0 0 0 0 | 0 0 1,? 0 0 0 0 0 | 1, 0 0 0 0 0 0 0 | 0 0 1,? 0 0 0 5,? 0',
      },
      drums: {
        board: '..x...x. | ..x.o.x. | ..x...x. | ..x.xxx.',
        lid: '....o... | ........',
        rattle: '........ | ........ | ........ | ........ | ........ | ........ | ........ | ....o...',
      },
    },
    // Leads back to the theme, with more drums from bar to bar.
    home: {
      chords: '6m | 6m | 2m | 3',
      lines: {
        tuba: '6,! 0 0 0 0 0 0 0 | 6,! 0 0 0 1 0 0 0 | 2! 0 0 2 0 0 #2 0 | 3! - - - 3 - #2 3',
        trombone: '0 | 0 | 4 0 0 4 0 0 4 0 | 3 - - - 7, - - -',
        taiko:
          '1,! 0 5,? 5,? 1, 0 5,? 5,? | 1,! 0 5,? 5, 1, 0 5, 5, | 1,! 1,? 5, 1, 1, 1,? 5, 1, | 1,! 0 0 0 1,/1, 1,/1, 1,/1, 1,!/1,!',
        shamisen: '0 | 0 0 0 0 a b c b | a b c b a b c b | b% - - - - - - -',
      },
      drums: {
        gong: 'x....... | ........ | ........ | ........',
        wok: '....o... | ....o... | ..o...o. | ........',
        kick: 'x....... | x...x... | x..x..x. | x...x.x.',
      },
    },
    again: {
      level: 4,
      chords: '6m | 6m | 6m 2m | 2m 3m | 6m | 1 | 4 6m | 3m 6m',
      lines: {
        tuba: '6, - 0 6, 1 - 6, - | 3! - #2 - 3 0 0 0 | 6, - 0 6, 2 - 1 - | 4 3 2 1 7,! 0 0 0 | 6, - 0 6, 1 - 6, - | 5! - #4 - 5 0 3 0 | 4 - 0 4 3 - 2 - | 3 0 3 0 6,! 0 0 0',
        trombone:
          '3 - - - 6 - - - | 6 - - - - - 0 0 | 3 - - - 4 - - - | 2 - - - 5 - - 0 | 3 - - - 6 - 5 - | 3 - - - 1 - - 0 | 4 - 6 - 6 - 4 - | 5 0 5 0 6! 0 0 0',
        piccolo: "0 | 0 0 0 0 6/7 1'/7 6 0 | 0 | 0 0 0 0 0 7/1' 7 0 | 0 | 0 0 0 0 5/6 1'/6 5 0 | 0 | 0 0 0 0 0 3' 0 3'",
        shamisen: 'a a b b a b c b | a a b b a c b a',
        taiko: '1,! 0 0 1, 1, 0 1, 0 | 1,! 0 0 1, 0 0 5, 5, | 1,! 0 0 1, 1, 0 1, 0 | 1,! 0 1, 0 1,! 5,? 5, 5,',
      },
      drums: {
        rim: '..x...x. | ..x...xo',
        kick: 'x...x... | x...x.o.',
        salt: 'o.ooo.oo',
        wok: '........ | ....o... | ........ | ....x...',
        crash: 'o....... | ........ | ........ | ........ | ........ | ........ | ........ | ........',
      },
    },
    // The soft end of a round, in which the tuba walks away.
    waddle: {
      level: -2,
      chords: '2m | 6m | 3 | 6m',
      lines: {
        tuba: '2 0 6, 0 2 0 #2 0 | 3 0 1 0 6, 0 0 0 | 3 0 7, 0 3 0 7, 0 | 6,! 0 0 0 6, 0 0 0',
        trombone: '4 - - - 2 - - 0 | 1 - - - 3 - - 0 | 3 - - - 7, - #5, - | 6, 0 0 0 0 0 0 0',
        piccolo: "0 | 0 0 0 0 0 1' 7 6 | 0 | 0 0 0 0 0 0 3'~ 0",
        shamisen: '0 * 0 * 0 * 0 * | 0 * 0 * 0 0 0 0 | 0 * 0 * 0 * 0 * | * 0 0 0 0 0 0 0',
        taiko: '1,! 0 0 0 1, 0 5,? 0 | 1, 0 0 5,? 1, 0 0 0 | 1, 0 1, 0 1, 0 1, 0 | 1,! 0 0 0 1, 0 5,/5, 5,',
      },
      drums: {
        board: 'x...x... | x...x... | x.o.x.o. | x.......',
        squeak: '........ | ........ | ........ | ......x.',
      },
    },
  },
  form: ['theme', 'answer', 'middle', 'home', 'again', 'waddle'],
});
