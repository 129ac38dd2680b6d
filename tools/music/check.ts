/** Finds faults in a piece that one would hear. */
import { INSTRUMENTS } from '../../content/music/instruments';
import type { Piece } from '../../content/music/piece';
import { FADE } from './render';
import { barsOf, type Note, readScore } from './score';

const MOST_REPEATS = 4;
const NAMES = ['C', 'C#', 'D', 'Eb', 'E', 'F', 'F#', 'G', 'G#', 'A', 'Bb', 'B'];
const nameOf = ({ part, pitch }: Note) => `${part} ${NAMES[pitch % 12]}${Math.floor(pitch / 12) - 1}`;
const placeOf = ({ bar, section }: Note) => `bar ${bar + 1} (${section})`;

/** The faults of a piece as lines of text. There should be none. */
export function check(piece: Piece): string[] {
  const { notes, bars } = readScore(piece);
  const isTuned = ({ part }: Note) => part !== 'drums' && piece.band[part]!.instrument !== 'taiko';
  const tuned = notes.filter(isTuned);
  return [
    ...miscounts(piece),
    ...clashes(tuned, piece.beats ?? 4),
    ...(piece.isOnce ? fadedNotes(piece) : emptyBars(notes, bars)),
    ...repeatedBars(notes, bars, piece.beats ?? 4),
    ...Object.keys(piece.band).flatMap((part) =>
      lineFaults(
        piece,
        tuned.filter((note) => note.part === part),
      ),
    ),
  ];
}

/** Bars whose notes don't fall on the beats, and lines that are longer than their section. */
function miscounts({ sections, beats = 4 }: Piece): string[] {
  return Object.entries(sections).flatMap(([name, { chords, lines }]) =>
    Object.entries(lines).flatMap(([part, line]) => {
      const bars = barsOf(line!);
      const odd = bars.filter(({ length }) => length > 1 && length % beats && beats % length);
      return [
        ...odd.map((bar) => `${bar.length} signs: ${part} in ${name}, ${bar.join(' ')}`),
        ...(bars.length > barsOf(chords).length ? [`${bars.length} bars: ${part} in ${name}`] : []),
      ];
    }),
  );
}

/** Half tones and tritones between two parts. None may sound on a strong beat, and no half tone for a whole beat. */
function clashes(notes: Note[], beats: number): string[] {
  const half = beats % 2 ? beats : beats / 2;
  const isClash = (a: Note, b: Note) => {
    const gap = b.pitch - a.pitch;
    if (a.part === b.part || gap <= 0 || ![1, 6, 11].includes(gap % 12)) return false;
    const from = Math.max(a.at, b.at);
    const lasts = Math.min(a.at + a.length, b.at + b.length) - from;
    const untilStrong = Math.ceil(from / half) * half - from;
    return (lasts >= 0.5 && untilStrong <= lasts - 0.5) || (lasts >= 1 && gap % 12 !== 6);
  };
  return notes.flatMap((a) =>
    notes
      .filter((b) => isClash(a, b))
      .map(
        (b) =>
          `clash: ${nameOf(a)}, ${nameOf(b)}, ${placeOf(a.at > b.at ? a : b)} beat ${(Math.max(a.at, b.at) % beats) + 1}`,
      ),
  );
}

/** Notes at the end of a piece that is played once, if they begin only when the recording already fades away. */
function fadedNotes(piece: Piece): string[] {
  const { notes, beats, seconds } = readScore(piece);
  const fadesAt = beats * (1 - FADE / seconds);
  return notes.filter(({ at }) => at >= fadesAt).map((note) => `fades away: ${nameOf(note)}, ${placeOf(note)}`);
}

function emptyBars(notes: Note[], bars: number): string[] {
  const filled = new Set(notes.filter(({ part }) => part !== 'drums').map(({ bar }) => bar));
  return Array.from({ length: bars }, (_, bar) => bar)
    .filter((bar) => !filled.has(bar))
    .map((bar) => `empty: bar ${bar + 1}`);
}

function repeatedBars(notes: Note[], bars: number, beats: number): string[] {
  const places = new Map<string, number[]>();
  for (let bar = 0; bar < bars; bar++) {
    const here = notes.filter((note) => note.bar === bar);
    for (const part of new Set(here.map((note) => note.part))) {
      const own = here.filter((note) => note.part === part);
      const content = `${part}: ${own.map(({ at, pitch, length }) => [at - bar * beats, pitch, length])}`;
      places.set(content, [...(places.get(content) ?? []), bar + 1]);
    }
  }
  return [...places]
    .filter(([, list]) => list.length > MOST_REPEATS)
    .map(([content, list]) => `the same bar ${list.length} times: ${content.split(':')[0]}, bars ${list}`);
}

/** Notes that the instrument plays badly, and leaps of more than an octave. */
function lineFaults({ band }: Piece, notes: Note[]): string[] {
  const line = notes.toSorted((a, b) => a.at - b.at || b.pitch - a.pitch);
  return line.flatMap((note, i) => {
    const [, low, high] = INSTRUMENTS[band[note.part]!.instrument];
    const before = line[i - 1];
    const isJoined = before && before.at !== note.at && note.at - before.at - before.length < 1;
    return [
      ...(note.pitch < low || note.pitch > high ? [`range: ${nameOf(note)}, ${placeOf(note)}`] : []),
      ...(isJoined && Math.abs(note.pitch - before.pitch) > 12
        ? [`leap: ${nameOf(before)} to ${nameOf(note)}, ${placeOf(note)}`]
        : []),
    ];
  });
}
