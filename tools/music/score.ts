/** Reads the lines of a piece (see content/music/piece.ts) as notes with a time and a pitch. */
import { DRUMS, type Drum } from '../../content/music/instruments';
import type { Piece, Voice } from '../../content/music/piece';

/** A note, with times in beats from the start of the piece. `force` is added to the voice's usual force. */
export interface Note {
  /** The name of an instrument in the band, or 'drums'. */
  part: string;
  at: number;
  length: number;
  /** The number of the pitch in MIDI. */
  pitch: number;
  force: number;
  section: string;
  bar: number;
  /** The note's place in a chord whose notes are struck one after another, from the lowest on. */
  strum?: number;
  hasGrace?: boolean;
  isRolled?: boolean;
}

export interface Score {
  notes: Note[];
  bars: number;
  beats: number;
  seconds: number;
}

const SCALE = [0, 2, 4, 5, 7, 9, 11];
const KEYS = { C: 60, D: 62, Eb: 63, E: 64, F: 65, G: 67, A: 57, Bb: 58 };
const FORCES: Record<string, number> = { X: 16, x: 0, o: -20 };

/**
 * Milliseconds of a beat. As a multiple of 4, it gives every round a whole number of the synthesiser's blocks (64 of
 * 48,000 samples a second), so that all rounds sound alike.
 */
export const beatMs = ({ bpm }: Piece) => 4 * Math.round(15000 / bpm);

export const barsOf = (line: string) => line.split('|').map((bar) => bar.trim().split(/\s+/));

/** Half tones from the key's first tone up to a degree such as 5, #4 or b7. */
function degree(sign: string): number {
  const [, shift, digit] = /^([#b]?)([1-7])/.exec(sign)!;
  return SCALE[Number(digit) - 1]! + (shift === '#' ? 1 : shift === 'b' ? -1 : 0);
}

type Triad = [root: number, third: number, fifth: number];

function triad(chord: string): Triad {
  const root = degree(chord);
  const third = chord.endsWith('m') ? 3 : chord.endsWith('s') ? 5 : 4;
  return [root, root + third, root + 7];
}

/** The tone in the octave that begins at `low`. */
const above = (low: number, tone: number) => low + ((((tone - low) % 12) + 12) % 12);

/** The scale's tone below the next chord's root, or the one above it if the voice can't go so low. */
function leading(key: number, from: number, low: number, next: Triad): number {
  const goal = above(from, key + next[0]);
  const steps = SCALE.map((tone) => above(goal + 1, key + tone));
  return goal >= low
    ? Math.max(...steps.map((pitch) => pitch - 12).filter((pitch) => pitch < goal))
    : Math.min(...steps);
}

function pitchesOf(sign: string, voice: Voice, key: number, chord: Triad, next: Triad): number[] {
  const octaves = 12 * ((sign.match(/'/g)?.length ?? 0) - (sign.match(/,/g)?.length ?? 0));
  if (/^[#b]?[1-7]/.test(sign)) return [key + degree(sign) + 12 * (voice.octave ?? 0) + octaves];
  const { from } = voice;
  if (from === undefined) throw new Error(`"${sign}" needs a voice with "from", its lowest note`);
  const [low, third, fifth] = chord.map((tone) => above(from, key + tone)) as Triad;
  const [a, b, c] = [low, third, fifth].sort((one, other) => one - other) as Triad;
  const signs: Record<string, number[]> = {
    a: [a],
    b: [b],
    c: [c],
    '*': [a, b, c],
    R: [low],
    T: [third],
    F: [fifth],
    '>': [leading(key, from, low, next)],
  };
  const pitches = signs[sign[0]!];
  if (!pitches) throw new Error(`unknown note "${sign}"`);
  return pitches.map((pitch) => pitch + octaves);
}

export function readScore(piece: Piece): Score {
  const { beats = 4, form, sections } = piece;
  const notes: Note[] = [];
  let bars = 0;
  for (const name of form) {
    const count = barsOf(sections[name]!.chords).length;
    const add = (note: Omit<Note, 'section' | 'bar'>) =>
      notes.push({ ...note, at: bars * beats + note.at, section: name, bar: bars + Math.floor(note.at / beats) });
    readLines(piece, name).forEach(add);
    readDrums(piece, name, count).forEach(add);
    bars += count;
  }
  return { notes, bars, beats: bars * beats, seconds: (bars * beats * beatMs(piece)) / 1000 };
}

type SectionNote = Omit<Note, 'section' | 'bar'>;

function readLines({ beats = 4, key, band, sections }: Piece, name: string): SectionNote[] {
  const { chords: chordLine, lines } = sections[name]!;
  const chords = barsOf(chordLine);
  const end = chords.length * beats;
  const chordAt = (beat: number) => {
    const bar = chords[Math.floor(beat / beats)]!;
    return triad(bar[Math.floor(((beat % beats) / beats) * bar.length)]!);
  };
  const notes: SectionNote[] = [];
  for (const [part, voice] of Object.entries(band)) {
    const line = lines[part] && barsOf(lines[part]);
    if (!line) continue;
    /** The last notes, which the sign "-" makes longer. */
    let held: SectionNote[] = [];
    const strike = (sign: string, at: number, length: number) => {
      // For the sign ">", which leads to the chord on the next even beat.
      const next = chordAt(Math.min(end - 0.01, (Math.floor(at / 2) + 1) * 2));
      held = pitchesOf(sign, voice, KEYS[key], chordAt(at), next).map((pitch, strum) => ({
        part,
        at,
        length,
        pitch,
        strum,
        force: (sign.includes('!') ? 14 : 0) - (sign.includes('?') ? 18 : 0),
        hasGrace: sign.includes('~'),
        isRolled: sign.includes('%'),
      }));
      notes.push(...held);
    };
    for (let bar = 0; bar < chords.length; bar++) {
      const signs = line[bar % line.length]!;
      const step = beats / signs.length;
      for (const [i, sign] of signs.entries()) {
        const shared = sign.split('/');
        if (sign === '-') for (const note of held) note.length += step;
        else if (sign === '0') held = [];
        else
          for (const [k, one] of shared.entries())
            strike(one, bar * beats + i * step + (k * step) / shared.length, step / shared.length);
      }
    }
  }
  return notes;
}

function readDrums({ beats = 4, sections }: Piece, name: string, bars: number): SectionNote[] {
  return Object.entries(sections[name]!.drums ?? {}).flatMap(([drum, line]) => {
    const groove = line.split('|').map((bar) => [...bar.replaceAll(' ', '')]);
    return Array.from({ length: bars }, (_, bar) => {
      const hits = groove[bar % groove.length]!;
      return hits.flatMap((hit, i): SectionNote[] => {
        const force = FORCES[hit];
        if (force === undefined) return [];
        return [{ part: 'drums', at: (bar + i / hits.length) * beats, length: 1, pitch: DRUMS[drum as Drum], force }];
      });
    }).flat();
  });
}
