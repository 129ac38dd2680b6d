/** Music for feasts: the reed pipe calls, and the others answer. In the middle the horn gives a slow speech. */
import { piece } from './piece';

/**
 * Describes a looping round of 42 bars in G for the band and a drummer, played in the order of
 * `form`. Names must agree: a key under `lines` is a player in `band`, and an entry of `form` is a
 * key of `sections`. A bar has eight steps, so a dropped 0 or - shifts what follows. The pipe's
 * first seven bars in `again` are a copy of those in `theme`, so a change to the tune belongs in
 * both. A single stroke is spelled out over the whole section, as the rattle's in bar six of
 * `toast`. `musicID('feast')` gives 10, from its place in BATTLE_MUSIC.
 */
export const feast = piece({
  key: 'G',
  bpm: 128,
  band: {
    pipe: { instrument: 'reedPipe', level: 80, pan: 56, late: 4, hold: 0.88, room: 55, volume: 92, isBreath: true },
    xylophone: { instrument: 'xylophone', octave: 1, level: 86, pan: 92, hold: 0.8, volume: 114 },
    dulcimer: { instrument: 'dulcimer', level: 78, pan: 30, from: 59, hold: 1.2, volume: 86 },
    horn: { instrument: 'horn', level: 78, pan: 72, late: 10, hold: 0.94, room: 65, volume: 79, isBreath: true },
    tuba: { instrument: 'tuba', level: 86, pan: 60, from: 35, late: 8, hold: 0.55, volume: 100 },
  },
  drummer: { level: 80, volume: 83 },
  sections: {
    theme: {
      chords: '1 | 1 | 4 | 5 | 1 | 6m | 2m 5 | 1',
      lines: {
        pipe: "1' 1' 0 6 1' - 2' 1' | 6 - 5 3 5 - - 0 | 6 6 0 5 6 - 1' 6 | 5 - 3 2 5~ - - 0 | 1' 1' 0 6 1' - 2' 3' | 3' - 1' 6 1' - - 0 | 2' - 1' 6 5 - 2 3 | 1! - - - 0 0 0 0",
        xylophone: '0 | 0 0 0 0 0 5 6 5 | 0 | 0 0 0 0 0 2 5 7 | 0 | 0 0 0 0 0 3 6 3 | 0 | 0 0 0 0 5 3 1 3',
        dulcimer: '0 * 0 * 0 * 0 * | 0 * 0 * 0 * * 0 | 0 * * 0 0 * 0 *',
        tuba: 'R 0 0 0 F 0 0 0 | R 0 0 0 F 0 R 0 | R 0 0 0 F 0 > 0',
      },
      drums: {
        barrel: 'x...x... | x...x.o. | x...x... | x..xx.x.',
        lidShut: '..x...x. | ..x...x. | ..x...x. | ..x.x.x.',
        lid: '........ | ........ | ........ | .......o',
        wok: '........ | ....o.o. | ........ | ........',
      },
    },
    // The xylophone has the tune, and the pipe answers.
    tables: {
      level: 2,
      chords: '4 | 1 | 5 | 1 | 4 | 3m 6m | 2m 5 | 1',
      lines: {
        xylophone:
          "6 1' 6 4 6 - 1' - | 5 3 1 3 5 - 0 0 | 7 2' 7 5 7 - 2' - | 1' 5 3 5 1' - 0 0 | 4' - 1' 6 4' - 1' 6 | 3' - 7 5 3' - 1' 6 | 2' 6 4 6 7 5 2 5 | 1' 0 0 0 0 0 0 0",
        pipe: "0 | 0 0 0 0 0 0 5 5 | 0 | 0 0 0 0 0 0 1' 1' | 6 - - 5 4 - 6 - | 5 - - 7 6 - - 0 | 4 - 6 - 5 - 7 - | 1'! - 0 5 1' - 0 0",
        dulcimer: 'a b c b a b c b | a b c b a c b 0 | b c a c b c a c | c b a b c b a 0',
        tuba: 'R 0 0 0 R 0 F 0 | R 0 0 0 R 0 0 0 | R 0 F 0 R 0 > 0',
      },
      drums: {
        barrel: 'x..ox... | x...x.o. | x..ox... | x..xx...',
        board: '..x...x. | ..x..ox. | ..x...x. | ..x.xxox',
        chopsticks: 'o.oo.oo. | o.oo.ooo | oo.oo.o.',
        lidShut: '......x. | ........',
      },
    },
    // The slow speech of the horn.
    toast: {
      level: -4,
      chords: '6m | 3m | 4 | 1 | 2m | 1 | b7 | 5',
      lines: {
        horn: '3 - - - 2 - 1 - | 7, - - - 5, - - 0 | 6, - - - 1 - 4 - | 3 - - - - - 0 0 | 4 - - 3 2 - 4 - | 3 - - 1 5, - - 0 | 4 - - - 2 - b7, - | 5, - - - 7, - 2 -',
        dulcimer:
          "a 0 c 0 b 0 c 0 | a 0 c 0 0 0 0 0 | b 0 c 0 a 0 c 0 | 0 0 3 5 1' 0 0 0 | a 0 b 0 c 0 b 0 | c 0 b 0 0 0 0 0 | a 0 c 0 b 0 c 0 | b% - - - - - 0 0",
        xylophone: '0 | 0 0 0 0 0 0 5 7 | 0 | 0 | 0 | 0 0 0 0 0 5 3 1 | 0 | 0 0 0 0 0 0 5/5 5/5',
        tuba: 'R 0 0 0 0 0 0 0 | R 0 0 0 F 0 0 0 | R 0 0 0 0 0 > 0',
      },
      drums: {
        lid: 'o....... | ........ | ....o... | ........',
        chopsticks: '..o...o. | ..o..... | ..o...o. | ......oo',
        rattle: '........ | ........ | ........ | ........ | ........ | ....o... | ........ | ........',
      },
    },
    // The glasses ring after the speech.
    cheers: {
      chords: '4 | 5 | 4 | 5',
      lines: {
        pipe: "0 0 0 0 6 6 1' 0 | 0 0 0 0 7 7 2' 0 | 1' 0 1' 0 1' - 4' - | 2' - - - - - 0 0",
        horn: '4 - - - 1 - - - | 5 - - - 2 - - - | 6 - - - 4 - 1 - | 7, - 2 - 5 - 0 0',
        xylophone: "4 6 1' 4' 0 0 0 0 | 5 7 2' 5' 0 0 0 0 | 4 0 6 0 1' 0 6 0 | 5% - - - 7 2' 5 7",
        tuba: 'R 0 0 0 R 0 0 0 | R 0 0 0 R 0 0 0 | R 0 R 0 R 0 R 0 | R 0 R 0 R 0 > 0',
      },
      drums: {
        bells: 'x....... | x....... | x...x... | ........',
        barrel: 'x....... | x....... | x.x.x.x. | xxxxxxxx',
        board: '....x.x. | ....x.x. | .x.x.x.x | ....xxxx',
        lidShut: '........ | ........ | x.x.x.x. | x...x...',
      },
    },
    again: {
      level: 4,
      chords: '1 | 1 | 4 | 5 | 1 | 6m | 2m 5 | 1',
      lines: {
        pipe: "1' 1' 0 6 1' - 2' 1' | 6 - 5 3 5 - - 0 | 6 6 0 5 6 - 1' 6 | 5 - 3 2 5~ - - 0 | 1' 1' 0 6 1' - 2' 3' | 3' - 1' 6 1' - - 0 | 2' - 1' 6 5 - 2 3 | 1! - - 5 1' - 0 0",
        horn: '3 - - - 5 - - - | 1 - - - 3 - 1 - | 4 - - - 1 - - - | 2 - - - 5 - 2 - | 3 - - - 5 - - - | 6 - - - 3 - - - | 4 - - - 2 - - - | 3 - 5 - 3 - 0 0',
        xylophone: "0 | 0 0 0 0 1' 5 3 5 | 0 | 0 0 0 0 2' 7 5 7 | 0 | 0 0 0 0 3' 1' 6 1' | 0 | 0 0 0 0 3' 5' 1' 0",
        dulcimer: '0 * 0 * 0 * * * | 0 * * 0 * 0 * 0 | 0 * 0 * * 0 0 *',
        tuba: 'R 0 F 0 R 0 F 0 | R 0 0 R F 0 > 0 | R 0 F 0 R 0 R 0',
      },
      drums: {
        barrel: 'x...x..o | x...x.x. | x...x..o | x..xx.x.',
        lidShut: '..x...x. | ..x...x. | ..x..ox. | ..x.x.x.',
        chopsticks: 'o.oo.oo. | oo.ooo.o | o.oo.ooo',
        wok: '........ | ....o.o. | ........ | ....o...',
        crash: 'o....... | ........ | ........ | ........ | ........ | ........ | ........ | ........',
      },
    },
    // The end of a round: pipe and xylophone take turns, and then play together.
    road: {
      level: 3,
      chords: '4 | 1 | 2m 5 | 1 | 4 | 5',
      lines: {
        pipe: "6 - 1' 6 4 - 0 0 | 5 - 1' 5 3 - 0 0 | 4 - 6 - 5 - 7 - | 1'! 0 0 0 0 0 0 0 | 1' - 6 - 4 - 6 - | 5 - - - - - 0 0",
        xylophone:
          "0 0 0 0 0 1' 6 4 | 0 0 0 0 0 5 3 1 | 6 0 4 0 2 0 5 0 | 3 0 0 0 5 0 1'! 0 | 6 1' 4' 1' 6 1' 4' 1' | 2' - 7 - 5 6 7 2'",
        horn: '0 | 0 | 2 - 4 - 2 - 5 - | 3 - - - 1 - 0 0 | 4 - - - 1 - - - | 2 - - - 7, - - 0',
        tuba: 'R 0 0 0 R 0 0 0 | R 0 0 0 R 0 0 0 | R 0 R 0 R 0 R 0 | R 0 F 0 R 0 0 0 | R 0 0 F R 0 0 0 | R 0 0 F R 0 > 0',
      },
      drums: {
        barrel: 'x..ox... | x..ox.o. | x.x.x.x. | x...x... | x..xx..x | x..xxxxx',
        lidShut: '..x...x. | ..x...x. | x.x.x.x. | x...x.x. | ..x...x. | ..x...x.',
        squeak: '........ | ........ | ........ | ..o..... | ........ | ........',
      },
    },
  },
  form: ['theme', 'tables', 'toast', 'cheers', 'again', 'road'],
});
