/** Measures what a recording sounds like. */
import { execFileSync } from 'node:child_process';
import { statSync } from 'node:fs';
import { loudnessOf } from './render';

export const RATE = 48000;

export interface Measures {
  seconds: number;
  /** In LUFS. */
  loudness: number;
  /** The loudest sample, in dB. */
  peak: number;
  /** How much left and right differ, compared with what they have in common, in dB. */
  width: number;
  /** How much lies above 8 kHz, compared with the whole, in dB. */
  treble: number;
  /** How much the end of a round differs from its start, compared with the music, in dB. At 0 one hears a click. */
  seam: number | null;
  /** The longest silence, in seconds. */
  silence: number;
  kilobytes: number;
}

export async function measure(file: string, loop: readonly [from: number, to: number] | null): Promise<Measures> {
  const { left, right } = decode(file);
  const [from, to] = loop ?? [0, left.length / RATE];
  return {
    seconds: to - from,
    loudness: await loudnessOf(file),
    peak: decibels(Math.max(largest(left), largest(right))),
    width: decibels(
      power(left.map((value, i) => value - right[i]!)) / power(left.map((value, i) => value + right[i]!)),
    ),
    treble: decibels(power(highPass(left)) / power(left)),
    seam: loop && Math.max(difference(left, from, to), difference(right, from, to)),
    silence: longestSilence(left, right),
    kilobytes: Math.round(statSync(file).size / 1000),
  };
}

export function decode(file: string) {
  const args = ['-nostdin', '-v', 'error', '-i', file, '-f', 'f32le', '-ar', String(RATE), '-ac', '2', '-'];
  const { buffer, byteOffset, length } = execFileSync('ffmpeg', args, { maxBuffer: 2 ** 28 });
  const both = new Float32Array(buffer.slice(byteOffset, byteOffset + length));
  const side = (first: number) => Float32Array.from({ length: both.length / 2 }, (_, i) => both[2 * i + first]!);
  return { left: side(0), right: side(1) };
}

const decibels = (ratio: number) => 20 * Math.log10(ratio);
const largest = (samples: Float32Array) => samples.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
const power = (samples: Float32Array) =>
  Math.sqrt(samples.reduce((sum, value) => sum + value * value, 0) / samples.length);

/** Lets only pass what lies above 8 kHz, by two filters of the second order. */
function highPass(samples: Float32Array): Float32Array {
  const turn = (2 * Math.PI * 8000) / RATE;
  const alpha = Math.sin(turn) / Math.SQRT2;
  const [cos, a0] = [Math.cos(turn), 1 + alpha];
  const pass = (input: Float32Array) => {
    const output = new Float32Array(input.length);
    for (let i = 2; i < input.length; i++) {
      const now = ((1 + cos) / 2) * (input[i]! - 2 * input[i - 1]! + input[i - 2]!);
      output[i] = (now + 2 * cos * output[i - 1]! - (1 - alpha) * output[i - 2]!) / a0;
    }
    return output;
  };
  return pass(pass(samples));
}

function difference(samples: Float32Array, from: number, to: number): number {
  const [first, end] = [Math.round(from * RATE), Math.round(to * RATE)];
  const around = (place: number) => samples.subarray(place - RATE / 100, place + RATE / 100);
  const after = around(end);
  return decibels(power(around(first).map((value, i) => value - after[i]!)) / power(after));
}

function longestSilence(left: Float32Array, right: Float32Array): number {
  const block = RATE / 20;
  let [longest, now] = [0, 0];
  for (let start = 0; start + block <= left.length; start += block) {
    const part = (side: Float32Array) => power(side.subarray(start, start + block));
    now = Math.max(part(left), part(right)) < 0.003 ? now + 0.05 : 0;
    longest = Math.max(longest, now);
  }
  return longest;
}
