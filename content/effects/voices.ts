/** The guide's lines are not read aloud. Each speaker hums them on an instrument of his own. */
import {
  SINGLE_GUIDE_BATTLE_CARD_LIST as CARDS,
  SINGLE_GUIDE_CARD_DESC as GIFTS,
} from '../../src/data/guide/explanations';
import { DIST_GUIDE_MISS_LIST as BATTLE } from '../../src/data/guide/firstBattle';
import {
  DIST_COMPOSE_GUIDE_LIST as COMPOSING,
  MISS_HELP_DATA as HELP,
  DIST_TASK_GUIDE_LIST as TASKS,
} from '../../src/data/guide/lessons';
import { DIST_NPC_TALK_LIST as TALKS } from '../../src/data/guide/npcTalks';
import type { GuideMissInfo } from '../../src/data/guide/rows';
import { FORM_OPEN_LIMIT_DATA as UNLOCKS } from '../../src/data/guide/unlocks';
import type { Instrument } from '../music/instruments';
import { type Stroke, tones } from './stroke';

const _ = 0;
/** The speakers of the guide's lines. Lines with any other name, or with none, are the maid's. */
const SPEAKERS: Record<string, string> = { 村长: 'chief', 哈林: 'trader', 火女: 'cook', 魔女: 'witch' };
const speakerOf = (name = '') => SPEAKERS[name] ?? 'maid';

const HUMS: Record<string, [Instrument, ...phrases: number[][]]> = {
  maid: ['ocarina', [79, 81, 79, 76, _, 79, 83, 81], [76, 79, 79, 81, 83, _, 81, 79], [83, 81, 79, 81, _, 76, 79]],
  chief: ['bassoon', [50, 52, 50, 47, _, 50, 45], [47, 50, 52, 50, _, 47, 47, 43]],
  trader: ['clarinet', [60, 64, 62, 60, _, 62, 64, 67], [64, 62, 60, 62, _, 57, 60]],
  cook: ['fiddle', [71, 74, 72, 71, _, 69, 71], [69, 71, 74, _, 76, 74, 71]],
  witch: ['shakuhachi', [67, 69, 67, 64, _, 64, 62], [64, 67, 69, _, 71, 69, 67, 64]],
};

const LINES: readonly GuideMissInfo[] = [
  ...[...Object.values(CARDS), ...BATTLE, ...COMPOSING, ...TASKS, ...HELP, ...UNLOCKS],
  ...Object.values(TALKS).flatMap((lines = []) => lines),
];

const humOf = (speaker: string, line: number) => `voice/${speaker}${line % (HUMS[speaker]!.length - 1)}`;

/** Which hum is heard for a line, by the paths that the client asks for below "sound/". */
export const spoken: Record<string, string> = Object.fromEntries([
  ...LINES.map(({ id, npcName }) => [`beginner/${id}`, humOf(speakerOf(npcName), id)]),
  ...Object.keys(GIFTS).map((modelID, i) => [`beginner/${modelID}`, humOf(speakerOf(), i)]),
]);

/** Syllables are of different lengths, and the last one rests. */
const hum = (instrument: Instrument, pitches: number[]): Stroke[] =>
  pitches.flatMap((pitch, i) => {
    const isLast = i === pitches.length - 1;
    const at = i * 125 + 22 * Math.sin(i * 2.3) + 25;
    return tones(instrument, [pitch], { at: Math.round(at), force: 80 + 8 * (i % 2), length: isLast ? 260 : 95 });
  });

export const hums: [name: string, length: number, strokes: Stroke[]][] = Object.entries(HUMS).flatMap(
  ([speaker, [instrument, ...phrases]]) =>
    phrases.map((phrase, i): [string, number, Stroke[]] => [
      `voice/${speaker}${i}`,
      phrase.length * 125 + 500,
      hum(instrument, phrase),
    ]),
);
