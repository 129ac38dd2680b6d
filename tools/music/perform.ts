/** Plays a score as people do: with swing, small delays, phrases that swell and fade, grace notes and rolls. */
import type { Piece } from '../../content/music/piece';
import { type Note, readScore } from './score';

export interface Played {
  part: string;
  at: number;
  length: number;
  pitch: number;
  force: number;
}

/** All notes start so much later. Otherwise one that is played early would begin before its round. */
const START_SECONDS = 0.025;
const GRACE_SECONDS = 0.03;

/** A number from -1 to 1. It is always the same for the same note, so that all rounds sound alike. */
function chance(...seed: (string | number)[]): number {
  let hash = 2166136261;
  for (const char of seed.join(' ')) hash = Math.imul(hash ^ char.charCodeAt(0), 16777619);
  hash = Math.imul(hash ^ (hash >>> 15), 0x2c1b3c6d);
  return ((hash ^ (hash >>> 13)) >>> 0) / 2147483648 - 1;
}

export function perform(piece: Piece): { notes: Played[]; beats: number } {
  const { notes, beats } = readScore(piece);
  return { notes: notes.flatMap((note) => play(piece, note)), beats };
}

function play(piece: Piece, note: Note): Played[] {
  const voice = piece.band[note.part] ?? piece.drummer;
  const second = piece.bpm / 60;
  const late = ((voice.late ?? 0) + 12 * (note.strum ?? 0) + 5 * chance(note.part, note.at, 'time')) / 1000;
  const at = swung(piece, note.at) + (late + START_SECONDS) * second;
  const force = forceOf(piece, note, voice.level);
  const { part, pitch } = note;
  if (note.isRolled) return roll(note, at, force);
  const main = { part, pitch, at, length: lengthOf(piece, note), force: limited(force) };
  if (!note.hasGrace) return [main];
  const grace = { part, pitch: pitch - 2, at: at - GRACE_SECONDS * second, length: 0.055 * second };
  return [
    { ...grace, force: limited(force - 16) },
    { ...main, at: at + GRACE_SECONDS * second },
  ];
}

const limited = (force: number) => Math.round(Math.max(12, Math.min(122, force)));

function swung({ swing = 0.5 }: Piece, at: number): number {
  const part = at % 1;
  return at - part + (part < 0.5 ? part * 2 * swing : swing + (part - 0.5) * 2 * (1 - swing));
}

/** The first beat of a bar is heavy, offbeats are light, and each four bars swell and fade together. */
function forceOf({ beats = 4, sections }: Piece, note: Note, level: number): number {
  const inBar = note.at % beats;
  const accent = inBar === 0 ? 6 : inBar === beats / 2 ? 3 : inBar % 1 ? -5 : 0;
  const phrase = (note.at % (4 * beats)) / (4 * beats);
  const swell = 9 * Math.sin(Math.PI * Math.min(1, phrase * 1.15)) - 4;
  const by = sections[note.section]!.level ?? 0;
  return level + by + note.force + accent + swell + 4 * chance(note.part, note.at, 'force');
}

/** A string may ring on, but not into the next chord. */
function lengthOf(piece: Piece, { part, at, length }: Note): number {
  const { beats = 4, band } = piece;
  const hold = band[part]?.hold ?? 0.9;
  const end = at + length;
  if (hold <= 1) return (swung(piece, end) - swung(piece, at)) * hold;
  const half = beats % 2 ? beats : beats / 2;
  const ring = Math.max(end, Math.min(at + length * hold, Math.ceil(end / half) * half));
  return swung(piece, ring) - swung(piece, at);
}

function roll({ part, pitch, length }: Note, at: number, force: number): Played[] {
  const count = Math.max(2, Math.round(length * 6));
  return Array.from({ length: count }, (_, i) => ({
    part,
    pitch,
    at: at + (i * length) / count,
    length: length / count,
    force: limited(force - (i ? 14 - (8 * i) / count : 0) - (i % 2) * 5),
  }));
}
