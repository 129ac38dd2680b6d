/** Measures how loud a busy battle is: its music with forty shots and hits in each second, all at full volume. */
import { type Effect, effects } from '../../content/effects';
import { pieces } from '../../content/music';
import { decode, RATE } from '../music/measure';
import { decibels, loudnessOf, peakOf, type Sides } from './sides';

const SECONDS = 20;
const EACH_SECOND = 40;

export function battles(fileOf: (source: string) => string) {
  const isCommon = ([, { kind }]: [string, Effect]) => kind === 'shot' || kind === 'hit';
  const common = Object.entries(effects)
    .filter(isCommon)
    .map(([name]) => decode(fileOf(`effects/${name}`)));
  const patter = emptyBar();
  // Nearly even distances, like those of shots that begin in one frame or the next. They are the same in each run.
  for (let i = 0; i < SECONDS * EACH_SECOND; i++) {
    add(patter, common[(i * 7) % common.length]!, Math.round(((i + Math.sin(i * i)) / EACH_SECOND) * RATE));
  }
  return Object.entries(pieces)
    .filter(([, { isOnce }]) => !isOnce)
    .map(([name]) => {
      const music = emptyBar();
      // The first round is left out, since the opening may be softer.
      add(music, decode(fileOf(`music/${name}`)), -SECONDS * RATE);
      const both = { left: music.left.slice(), right: music.right.slice() };
      add(both, patter, 0);
      return {
        music: name,
        'shots below it': round(loudnessOf(music) - loudnessOf(patter)),
        'peak of the shots': round(decibels(peakOf(patter))),
        'of the music': round(decibels(peakOf(music))),
        'of both': round(decibels(peakOf(both))),
      };
    });
}

const emptyBar = (): Sides => ({ left: new Float32Array(SECONDS * RATE), right: new Float32Array(SECONDS * RATE) });
const round = (value: number) => Number(value.toFixed(1));

function add(to: Sides, from: Sides, at: number) {
  for (const side of ['left', 'right'] as const) {
    const end = Math.min(to[side].length, at + from[side].length);
    for (let i = Math.max(0, at); i < end; i++) to[side][i]! += from[side][i - at]!;
  }
}
