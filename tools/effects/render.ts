/** Records an effect as an MP3 file. `tools/music/render.ts` lists the programs that this needs. */
import { createHash } from 'node:crypto';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Effect, KINDS } from '../../content/effects';
import type { Stroke } from '../../content/effects/stroke';
import { DRUMS } from '../../content/music/instruments';
import { decode, RATE } from '../music/measure';
import { DRUM_CHANNEL, eventsOf, midiFile, TICKS, track } from '../music/midi';
import { ffmpeg, synthesise } from '../music/render';
import { addRush } from './rush';
import { decibels, loudnessOf, peakOf, type Sides } from './sides';

/** Change this with anything below that can be heard, so that all effects are recorded anew. */
const VERSION = '1';
/** How much the room echoes, from 0 to 127. */
const ROOM = 25;
const FADE_MS = 40;
/** An effect begins with the first sample that is louder than this share of the loudest one. */
const SILENCE = 0.01;

/** A hash of all that a recording was made from. */
export const hashOfStrokes = (effect: Effect) =>
  createHash('sha1')
    .update(JSON.stringify([VERSION, effect, KINDS[effect.kind]]))
    .digest('hex')
    .slice(0, 12);

export async function render(effect: Effect, file: string): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'effect-'));
  const [midi, wave, raw] = ['effect.mid', 'effect.wav', 'effect.raw'].map((name) => join(folder, name)) as [
    string,
    string,
    string,
  ];
  try {
    writeFileSync(midi, writeMidi(effect));
    await synthesise(midi, wave);
    writeFileSync(raw, interleave(finish(effect, decode(wave))));
    const input = ['-f', 'f32le', '-ar', String(RATE), '-ac', '2', '-i', raw];
    await ffmpeg(...input, '-c:a', 'libmp3lame', '-q:a', '4', '-map_metadata', '-1', file);
  } finally {
    rmSync(folder, { recursive: true });
  }
}

/** One tick is a millisecond, and each instrument has a channel. */
function writeMidi({ strokes, length }: Effect): Buffer {
  const struck = strokes.filter((stroke) => !('rush' in stroke));
  const nameOf = (stroke: Stroke) => ('instrument' in stroke ? stroke.instrument : null);
  const tracks = [...new Set(struck.map(nameOf))].map((instrument, i) => {
    const notes = struck
      .filter((stroke) => nameOf(stroke) === instrument)
      .map((stroke) => ({
        at: stroke.at,
        end: stroke.at + ('length' in stroke ? stroke.length : length),
        pitch: 'drum' in stroke ? DRUMS[stroke.drum] : 'pitch' in stroke ? stroke.pitch : 0,
        force: stroke.force,
      }));
    const voice = { room: ROOM, ...(instrument && { instrument }) };
    return track(eventsOf(instrument ? i : DRUM_CHANNEL, voice, notes), length + 1000);
  });
  return midiFile(tracks, TICKS);
}

/** Adds the noises, cuts off the silence before the effect, and gives it the loudness of its kind. */
function finish({ kind, strokes, length }: Effect, { left, right }: Sides): Sides {
  const samples = Math.round((length / 1000) * RATE);
  const sides = { left: padded(left, samples), right: padded(right, samples) };
  for (const stroke of strokes) if ('rush' in stroke) addRush(sides, stroke);
  const top = peakOf(sides);
  const first = sides.left.findIndex(
    (value, i) => Math.max(Math.abs(value), Math.abs(sides.right[i]!)) > SILENCE * top,
  );
  const fade = (FADE_MS / 1000) * RATE;
  const end = samples - first;
  const cut = (side: Float32Array) => side.slice(first).map((value, i) => value * Math.min(1, (end - i) / fade));
  const heard = { left: cut(sides.left), right: cut(sides.right) };
  const { loudness, peak } = KINDS[kind];
  const gain = 10 ** (Math.min(loudness - loudnessOf(heard), peak - decibels(peakOf(heard))) / 20);
  return { left: heard.left.map((value) => value * gain), right: heard.right.map((value) => value * gain) };
}

function padded(side: Float32Array, length: number): Float32Array {
  const result = new Float32Array(length);
  result.set(side.subarray(0, length));
  return result;
}

function interleave({ left, right }: Sides): Uint8Array {
  const both = Float32Array.from({ length: 2 * left.length }, (_, i) => (i % 2 ? right : left)[i >> 1]!);
  return new Uint8Array(both.buffer);
}
