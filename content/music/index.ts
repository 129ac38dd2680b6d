/** All music, and where it plays. `recordings.ts` has the marks of the files, `LICENSE.md` what they were made with. */
import { boss } from './boss';
import { day } from './day';
import { match } from './match';
import { night } from './night';
import { town } from './town';
import { water } from './water';

/** By the names of their files. */
export const pieces = { town, day, water, night, boss, match };
export type PieceName = keyof typeof pieces;

/** Maps name their music by its number, from 1 on, and the editor lists all of these. Several may share a piece. */
// biome-ignore format: a table
const BATTLE_MUSIC: PieceName[] = [
  'day', 'water', 'night', 'boss', 'match', 'town',
  'day', 'water', 'night', 'boss', 'match', 'town',
  'day', 'water', 'night', 'boss', 'match', 'town',
  'day', 'water', 'night', 'boss', 'match',
];

export const musicID = (name: PieceName) => BATTLE_MUSIC.indexOf(name) + 1;

/** By the paths that the client asks for, below "sound/". */
export const music: Record<string, PieceName> = {
  town_1: 'town',
  ...Object.fromEntries(BATTLE_MUSIC.map((name, i) => [`battle/${i + 1}`, name])),
};
