/** The kitchen band: what the General MIDI sound fonts know by number. */

/** Number, and the lowest and highest note that sounds well. */
export const INSTRUMENTS = {
  celesta: [8, 60, 103],
  glockenspiel: [9, 72, 103],
  musicBox: [10, 60, 98],
  vibraphone: [11, 53, 89],
  marimba: [12, 45, 96],
  xylophone: [13, 60, 103],
  dulcimer: [15, 50, 93],
  accordion: [21, 53, 89],
  guitar: [24, 40, 83],
  doubleBass: [32, 28, 60],
  bassGuitar: [33, 28, 60],
  pizzicato: [45, 36, 93],
  harp: [46, 36, 96],
  timpani: [47, 36, 57],
  strings: [48, 40, 91],
  trumpet: [56, 55, 84],
  trombone: [57, 40, 74],
  tuba: [58, 28, 60],
  horn: [60, 41, 77],
  oboe: [68, 58, 88],
  bassoon: [70, 34, 72],
  clarinet: [71, 50, 91],
  piccolo: [72, 74, 103],
  flute: [73, 60, 96],
  shakuhachi: [77, 57, 86],
  ocarina: [79, 60, 91],
  banjo: [105, 48, 86],
  shamisen: [106, 48, 86],
  koto: [107, 48, 91],
  kalimba: [108, 55, 93],
  fiddle: [110, 55, 91],
  reedPipe: [111, 58, 86],
  steelDrum: [114, 55, 89],
  taiko: [116, 36, 72],
} as const satisfies Record<string, readonly [program: number, low: number, high: number]>;
export type Instrument = keyof typeof INSTRUMENTS;

/** What a kitchen has to drum on, and the drum that sounds like it. */
export const DRUMS = {
  ...{ board: 76, blockLow: 77, chopsticks: 75, grater: 73, graterLong: 74, salt: 70, lid: 81, lidShut: 80 },
  ...{ pot: 67, potLow: 68, wok: 56, rattle: 58, squeak: 78, bowl: 63, bowlLow: 64, barrel: 45, barrelLow: 41 },
  ...{ kick: 36, rim: 37, snare: 38, clap: 39, hat: 42, hatOpen: 46, bells: 54, crash: 49, splash: 55, gong: 52 },
  ...{ tap: 60, tapLow: 61, spoons: 85, sleighBells: 83 },
};
export type Drum = keyof typeof DRUMS;
