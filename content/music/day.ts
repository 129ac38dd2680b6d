/** Music for battles by day: brisk and cheeky for the guard, on tiptoe for the mice. */
import { piece } from './piece';

/**
 * A round is 52 bars in the order of `form`: "mice", "home" and "bow" have four bars, the other
 * five sections eight. The names in `lines` must be those in `band`. A bar has eight steps in
 * lines and drums alike, and shorter patterns divide the length of their section evenly. The
 * marimba's tune in "again" is that of "theme" but for two filled rests, 3/5 in bar 2 and 5/6 in
 * bar 6, so change both together. "home" ends on chord 5, which leads to the 1 of "again". The
 * bassoon's last bar climbs 5, #5, 6, b7, 7 towards the 1 that opens "theme".
 */
export const day = piece({
  key: 'D',
  bpm: 132,
  swing: 0.53,
  band: {
    marimba: { instrument: 'marimba', octave: 1, from: 69, level: 92, pan: 56, hold: 0.8, volume: 110 },
    clarinet: { instrument: 'clarinet', level: 74, pan: 80, late: 6, hold: 0.85, volume: 100, isBreath: true },
    flute: { instrument: 'flute', octave: 1, level: 70, pan: 74, late: 8, room: 55, volume: 102, isBreath: true },
    bassoon: { instrument: 'bassoon', octave: -1, level: 84, pan: 44, late: 8, hold: 0.6, volume: 96 },
    strings: { instrument: 'pizzicato', level: 66, pan: 34, from: 59, hold: 0.6 },
    bass: { instrument: 'doubleBass', level: 86, from: 33, hold: 0.7, volume: 106 },
  },
  drummer: { level: 80, volume: 114 },
  sections: {
    theme: {
      chords: '1 | 1 | 1 4 | 2m 5 | 6m | 2m | 2m 1 | 5 1',
      lines: {
        marimba:
          "1 - 3 5 - 3 6 - | 5! 0 0 3 5 0 0 0 | 1 - 3 5 - 6 1' - | 6 5 3 5 2! 0 0 0 | 3 - 5 6 - 5 1' - | 6! 0 0 5 6 0 0 0 | 2' 1' 6 #4 5 0 3 0 | 2 0 3 0 1! 0 0 0",
        clarinet:
          '0 | 0 0 0 0 0 1 b3 3 | 0 | 0 0 0 0 0 5 #4 5 | 0 | 0 0 0 0 0 4 #4 5 | 4 - - - 3 - - - | 5 - - - 0 5 6 7',
        strings: '0 0 * 0 0 0 * 0 | 0 0 * 0 0 * * 0',
        bass: 'R 0 0 R F 0 0 0 | R 0 0 R R 0 > 0',
      },
      drums: {
        kick: 'x..x.... | x..x..o. | x..x.... | x..xx...',
        board: '..x...x. | ..x.o.x. | ..x...x. | ..x..xxx',
        hat: 'o.o.o.o. | o.o.o.oo',
      },
    },
    answer: {
      level: 2,
      chords: '6m | 1 | 4 6m | 2m 5 | 1 | 1 b7 | 1 4 | 5s 1',
      lines: {
        marimba:
          "6 - 5 3 - 5 2 - | 3! 0 0 5 3 0 0 0 | 6 - 5 3 - 2 1 - | 2 3 5 6 5! 0 0 0 | 1' - 6 5 - 6 3 - | 5! 0 0 6 b7 0 6 0 | 5 3 5 6 1' 0 2' 0 | 1' 0 5 0 1'! 0 0 0",
        clarinet:
          '0 | 0 0 0 0 0 5 b6 5 | 0 | 0 0 0 0 0 7 b7 5 | 3 - - - 5 - - - | 3 - - - 4 - - - | 5 - - - 6 - 4 - | 5 - - - 3 0 0 0',
        strings: '0 * 0 * 0 * 0 * | 0 * 0 * 0 0 * *',
        bass: 'R 0 F 0 R 0 F 0 | R 0 F 0 R 0 R >',
      },
      drums: {
        kick: 'x...x... | x...x..o | x...x... | x..x..x.',
        board: '..x...x. | .ox...x. | ..x..ox. | ..x.xxxo',
        clap: '..o...o. | ..o...o. | ..o...o. | ..o...x.',
        hat: 'oooooooo | o.oooooo',
      },
    },
    // A calm part with long notes. The chord on 2 is a major one here (#4), and leads to that on 5.
    middle: {
      level: -4,
      chords: '6m | 6m 3m | 4 | 3m | 2m | 4 6m | 2 | 5',
      lines: {
        flute:
          "6 - - - 1' - 7 - | 6 - - 5 3 - - 0 | 4 - - - 6 - 5 - | 3 - - - - 0 0 0 | 2 - - 3 4 - 6 - | 1' - - 7 6 - 5 - | #4 - - - 6 - 2' - | 7 - - - 5 - - 0",
        clarinet:
          '3 - - - - - 0 0 | 1 - - - 7, - - 0 | 1 - - - - - 0 0 | 0 0 5 - 7 - 5 - | 4 - - - 6, - - - | 6, - - - 1 - - 0 | 2 - - - 1 - 2 - | 2 - 4 3 2 - - 0',
        marimba: 'a? 0 b? c? 0 b? a? 0 | a? 0 c? b? 0 c? a? 0',
        bass: 'R - - 0 F - 0 0 | R - - 0 R - > 0',
      },
      drums: { chopsticks: 'o..o..o. | o..o.... | o..o..o. | o..o.oo.', salt: 'o.o.o.o.' },
    },
    // The mice on tiptoe: short notes of the bassoon, and one noise of the grater.
    mice: {
      level: -2,
      chords: '6m | 3m 6m | 4 | 5',
      lines: {
        bassoon: "6 0 3 0 6 0 1' 0 | 7 0 b7 0 6 0 0 0 | 4 0 1 0 4 0 6 0 | 5 0 #4 0 5! 0 0 0",
        strings: '0 0 0 * 0 0 0 0 | 0 0 0 0 0 * 0 0 | 0 0 0 * 0 0 0 0 | 0 0 0 0 0 0 */* *',
        marimba: "0 | 0 0 0 0 0 0 3' 0 | 0 | 0 0 0 0 0 0 2/5 7",
      },
      drums: {
        blockLow: 'o...o... | o...o... | o...o... | o.......',
        grater: '........ | ......x. | ........ | ........',
        rattle: '........ | ........ | ........ | ....o...',
      },
    },
    // The bassoon counts in short notes, and the flute interrupts it.
    counting: {
      level: -1,
      chords: '4 | 5 | 3m | 6m | 4 | 5 | 1 6m | 2 5',
      lines: {
        bassoon:
          "4 0 6 0 1' 0 6 0 | 5 0 7 0 2' - 0 0 | 3 0 5 0 7 0 5 0 | 6 0 1' 0 3' - 0 0 | 4 0 6 0 4 0 1 0 | 5 0 2 0 5, - 0 0 | 1 0 3 0 6, 0 1 0 | 2 0 #4 0 5 0 0 0",
        flute:
          '0 | 0 0 0 0 0 2 5 2 | 0 | 0 0 0 0 0 1 3 1 | 1 - - 6, 4, - 6, - | 7, - - 2 5 - - 0 | 3 - 5 3 1 - 3 - | 2 - 1 6, 7, - 0 0',
        marimba: '0 0 0 b? 0 a? 0 c? | 0 a? 0 b? 0 0 0 0 | 0 b? 0 c? 0 b? 0 a? | 0 c? 0 b? 0 0 0 0',
        strings: '*? 0 0 0 *? 0 0 0 | *? 0 0 0 0 0 *? 0',
        bass: 'R 0 0 0 R 0 0 0 | R 0 0 0 F 0 > 0 | R 0 0 0 F 0 0 0 | R 0 0 R 0 0 > 0',
      },
      drums: {
        chopsticks: 'o...o... | o.o.o... | o...o... | o.o.oo.. | o...o... | o.o.o... | ooo.ooo. | x...x...',
        salt: '..o...o. | ..o...oo',
        kick: 'x...o... | x.......',
        squeak: '........ | ........ | ........ | ........ | ........ | ........ | ........ | ......x.',
      },
    },
    home: {
      chords: '5 | 4 | 2m | 5',
      lines: {
        marimba: "5 - 5 6 5 - 0 0 | 5 - 5 6 1' - 0 0 | 2' - 2' 3' 2' 1' 6 5 | 2'! 0 2' 0 2'/3' 2'/1' 6/5 3/2",
        clarinet: '0 0 0 0 0 0 2 5 | 0 0 0 0 0 0 4 6 | 4 - - - 6 - - - | 7 - 5 - 2 - 0 0',
        strings: 'a b c b a b c b | a b c b a b c b | a b c b a b c b | * 0 * 0 * 0 0 0',
        bass: 'R 0 R 0 R 0 R 0 | R 0 R 0 R 0 > 0 | R 0 R 0 R 0 R 0 | R 0 R 0 R R R R',
      },
      drums: {
        kick: 'x.x.x.x. | x.x.x.x. | xxxxxxxx | x.x.x...',
        snare: '......o. | ......oo | ..o...o. | ..o.oxxX',
        board: '..x...x. | ..x...x. | ..x.x.x. | x.x.....',
      },
    },
    again: {
      level: 4,
      chords: '1 | 1 | 1 4 | 2m 5 | 6m | 2m | 2m 1 | 5 1',
      lines: {
        marimba:
          "1 - 3 5 - 3 6 - | 5! 0 3/5 3 5 0 0 0 | 1 - 3 5 - 6 1' - | 6 5 3 5 2! 0 0 0 | 3 - 5 6 - 5 1' - | 6! 0 5/6 5 6 0 0 0 | 2' 1' 6 #4 5 0 3 0 | 2 0 3 0 1! 0 0 0",
        flute:
          '3 - - - 5 - - - | 3 - - 2 1 - - 0 | 1 - - - 6, - 1 - | 2 - - 1 7, - - 0 | 1 - - - 3 - - - | 4 - - 3 2 - - 0 | 4 - 2 - 3 - 5 - | 2 - 7, - 1 - - 0',
        bassoon:
          "1 0 5 0 1 0 5 0 | 1 0 5 0 1 0 b3 3 | 1 0 5 0 4 0 1' 0 | 2 0 6 0 5 0 2 0 | 6 0 3 0 6 0 3 0 | 2 0 6 0 2 0 #4 5 | 4 0 2 0 3 0 1 0 | 5 0 2 0 1 0 0 0",
        strings: '0 0 * 0 0 * 0 * | 0 0 * 0 0 0 * *',
        bass: 'R 0 0 F R 0 0 0 | R 0 0 F R 0 > 0',
      },
      drums: {
        kick: 'x..x..x. | x..x..o. | x..x..x. | x..xx.x.',
        board: '..x...x. | ..x.o.x. | ..xo..x. | ..x..xxx',
        clap: '..o...o. | ..o...o.',
        hat: 'o.oooooo | oooooo.o',
        bells: '......o. | ........',
      },
    },
    // The end of a round: the instruments come in one after another, and end together.
    bow: {
      chords: '1 | 4 | 2m 5 | 1',
      lines: {
        marimba: "1'! 0 0 5 1' 0 0 0 | 0 0 0 0 0 0 5 6 | 6 0 4 0 5 0 7 0 | 1'! 0 0 0 0 0 0 0",
        clarinet: '0 0 0 0 0 3 4 5 | 6! 0 0 4 6 0 0 0 | 4 - - - 2 - - - | 3 0 0 0 0 0 0 0',
        bassoon: '1 0 0 0 0 0 0 0 | 4 0 0 0 0 1 2 3 | 2 0 4 0 5 0 2 0 | 1! 0 0 0 5/#5 6 b7 7',
        strings: '* 0 0 0 0 0 0 0 | * 0 0 0 0 0 0 0 | * 0 * 0 * 0 * 0 | * 0 0 0 0 0 0 0',
        bass: 'R 0 0 0 0 0 0 0 | R 0 0 0 0 0 0 0 | R 0 R 0 R 0 F 0 | R 0 0 0 0 0 0 0',
      },
      drums: {
        kick: 'x....... | x....... | x.x.x.x. | x.......',
        board: '....o.o. | ....o.o. | xoxoxoxo | x...x.xx',
        rattle: '........ | ........ | ........ | ..o.....',
        splash: 'o....... | ........ | ........ | ........',
      },
    },
  },
  form: ['theme', 'answer', 'middle', 'mice', 'counting', 'home', 'again', 'bow'],
});
