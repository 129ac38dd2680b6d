/** Writes a piece as a MIDI file, which any synthesiser plays. */
import { INSTRUMENTS } from '../../content/music/instruments';
import type { Piece, Voice } from '../../content/music/piece';
import { type Played, perform } from './perform';
import { beatMs } from './score';

/** Into how many parts a beat is divided. */
export const TICKS = 480;
export const DRUM_CHANNEL = 9;
const [NOTE_OFF, NOTE_ON, CONTROL, PROGRAM] = [0x80, 0x90, 0xb0, 0xc0];
const [TREMBLE, VOLUME, PAN, SWELL, ROOM] = [1, 7, 10, 11, 91];

type Event = [at: number, ...bytes: number[]];

export function writeMidi(piece: Piece, rounds = 1): Buffer {
  const { notes, beats } = perform(piece);
  const parts = [...Object.keys(piece.band), 'drums'];
  const tracks = parts.map((part, i) => {
    const own = notes.filter((note) => note.part === part);
    const all = Array.from({ length: rounds }, (_, round) => own.map((note) => ticks(note, round * beats))).flat();
    const channel = part === 'drums' ? DRUM_CHANNEL : i < DRUM_CHANNEL ? i : i + 1;
    return track(eventsOf(channel, piece.band[part] ?? piece.drummer, all), rounds * beats * TICKS);
  });
  return midiFile(tracks, beatMs(piece));
}

/** @param beatMs milliseconds of a beat, which has 480 ticks */
export function midiFile(tracks: number[][], beatMs: number): Buffer {
  const tempo = track([[0, 0xff, 0x51, 3, ...bytes(1000 * beatMs, 3)]]);
  const head = chunk('MThd', [0, 1, ...bytes(tracks.length + 1, 2), ...bytes(TICKS, 2)]);
  return Buffer.from([...head, ...tempo, ...tracks.flat()]);
}

/** A note with its times in ticks. */
export interface Sounding {
  at: number;
  end: number;
  pitch: number;
  force: number;
}

function ticks({ at, length, pitch, force }: Played, from: number): Sounding {
  const start = Math.round((at + from) * TICKS);
  return { at: start, end: start + Math.max(20, Math.round(length * TICKS)), pitch, force };
}

export function eventsOf(channel: number, voice: Partial<Voice>, notes: Sounding[]): Event[] {
  const control = (at: number, what: number, value: number): Event => [at, CONTROL | channel, what, value];
  const events: Event[] = [
    [0, PROGRAM | channel, voice.instrument ? INSTRUMENTS[voice.instrument][0] : 0],
    control(0, VOLUME, voice.volume ?? 100),
    control(0, PAN, voice.pan ?? 64),
    control(0, ROOM, voice.room ?? 40),
  ];
  endStruckStrings(notes);
  for (const { at, end, pitch, force } of notes) {
    events.push([at, NOTE_ON | channel, pitch, force], [end, NOTE_OFF | channel, pitch, 0]);
    if (!voice.isBreath) continue;
    // On long notes a wind instrument swells, fades and begins to tremble.
    const isLong = end - at > TICKS;
    for (let part = 0; part < (isLong ? 1 : 0.1); part += 0.1) {
      const when = Math.round(at + part * (end - at));
      events.push(control(when, SWELL, isLong ? Math.round(98 + 20 * Math.sin(Math.PI * part) - 10 * part) : 108));
      events.push(control(when, TREMBLE, isLong ? Math.round(Math.max(0, 45 * (part - 0.3))) : 0));
    }
  }
  return events;
}

/** When a string is struck again, its old tone ends. */
function endStruckStrings(notes: Sounding[]) {
  const last = new Map<number, Sounding>();
  for (const note of notes.sort((a, b) => a.at - b.at)) {
    const before = last.get(note.pitch);
    if (before && before.end >= note.at) before.end = Math.max(before.at + 1, note.at - 1);
    last.set(note.pitch, note);
  }
}

const bytes = (value: number, count: number) =>
  Array.from({ length: count }, (_, i) => (value >>> (8 * (count - 1 - i))) & 255);
const chunk = (name: string, data: number[]) => [...Buffer.from(name), ...bytes(data.length, 4), ...data];

/** `end` leaves time for the last notes to fade away. */
export function track(events: Event[], end = 0): number[] {
  const data: number[] = [];
  let now = 0;
  // Of events at the same moment, the ends of notes come first.
  const isStart = ([, kind]: Event) => kind! & 0x10;
  for (const [at, ...event] of events.sort((a, b) => a[0] - b[0] || isStart(a) - isStart(b))) {
    data.push(...variableLength(at - now), ...event);
    now = at;
  }
  return chunk('MTrk', [...data, ...variableLength(Math.max(0, end - now)), 0xff, 0x2f, 0]);
}

/** MIDI writes such a number with seven bits in a byte. In all bytes but the last, the eighth bit is set. */
function variableLength(value: number): number[] {
  const parts = [value & 127];
  for (let rest = value >> 7; rest; rest >>= 7) parts.unshift((rest & 127) | 128);
  return parts;
}
