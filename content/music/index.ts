/** All music, and where it plays. `recordings.ts` lists the recorded files, `LICENSE.md` what they were made with. */
import { battleMusic } from '../../src/define/fixed/editorLists';
import { boss } from './boss';
import { day } from './day';
import { feast } from './feast';
import { frost } from './frost';
import { harvest } from './harvest';
import { lost } from './lost';
import { match } from './match';
import { night } from './night';
import { oven } from './oven';
import { ruins } from './ruins';
import { tea } from './tea';
import { town } from './town';
import { water } from './water';
import { won } from './won';

/** The pieces by the names of their files. */
export const pieces = { town, day, water, night, boss, match, oven, frost, tea, harvest, feast, ruins, won, lost };
export type PieceName = keyof typeof pieces;

/** The number of a map's music, from 1 on, is its place in this list. */
const BATTLE_MUSIC = [
  ...(['day', 'water', 'night', 'boss', 'match', 'oven'] as const),
  ...(['frost', 'tea', 'harvest', 'feast', 'ruins', 'town'] as const),
] satisfies PieceName[];

export type MusicName = (typeof BATTLE_MUSIC)[number];
export const musicID = (name: MusicName) => BATTLE_MUSIC.indexOf(name) + 1;

/** Which piece is played for each path below "sound/" that the client asks for. */
export const music: Record<string, PieceName> = {
  town_1: 'town',
  game_over: 'won',
  game_lost: 'lost',
  // The editor offers more numbers than there are pieces: after the last comes the first again.
  ...Object.fromEntries(battleMusic.map((_, i) => [`battle/${i + 1}`, BATTLE_MUSIC[i % BATTLE_MUSIC.length]!])),
};
