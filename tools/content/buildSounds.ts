import type { Instrument, Tune } from '../../content/sounds';
import { type ContentStore, hashOf } from './store';

/** Change it when an instrument changes: it is part of every file's name. */
const VERSION = '1';
/** Samples a second. */
const RATE = 16000;
const MIDDLE_C = 261.6;
const { sin, exp, PI } = Math;

export async function buildSounds(store: ContentStore, sounds: Readonly<Record<string, Tune>>) {
  await Promise.all(
    Object.entries(sounds).map(async ([name, tune]) => {
      const path = `sound/${name}`;
      const url = await store.file(`${path}-${hashOf(VERSION, JSON.stringify(tune))}.wav`, () =>
        waveFile(render(tune)),
      );
      store.add(path, { kind: 'sound', url });
    }),
  );
}

interface Voice {
  /** Seconds until only a third is left. */
  decay: number;
  /** Loudness of overtones, by their share of the pitch. */
  tones: readonly (readonly [ratio: number, volume: number])[];
  noise?: number;
}
const VOICES: Record<Instrument, Voice> = {
  wood: {
    decay: 0.035,
    tones: [
      [2, 0.7],
      [5.4, 0.25],
    ],
    noise: 0.06,
  },
  metal: {
    decay: 0.22,
    tones: [
      [2, 0.4],
      [5.5, 0.25],
      [8.1, 0.12],
    ],
  },
  glass: {
    decay: 0.14,
    tones: [
      [2, 0.6],
      [4, 0.14],
    ],
  },
  flour: { decay: 0.06, tones: [], noise: 0.5 },
  string: {
    decay: 0.3,
    tones: [
      [1, 0.5],
      [2, 0.22],
      [3, 0.1],
    ],
  },
  bass: {
    decay: 0.35,
    tones: [
      [0.5, 0.7],
      [1, 0.25],
    ],
  },
};
/** A voice is silent after so many of its decays. */
const TAIL = 6;

function render({ notes, beat }: Tune): Float32Array {
  const end = Math.max(...notes.map(({ at, instrument }) => at * beat + VOICES[instrument].decay * TAIL));
  const samples = new Float32Array(Math.ceil(end * RATE));
  let seed = 1;
  const noise = () => {
    seed = (seed * 48271) % 2147483647;
    return seed / 1073741823 - 1;
  };
  for (const { instrument, at, pitch, volume = 1 } of notes) {
    const { decay, tones, noise: rustle = 0 } = VOICES[instrument];
    const first = Math.round(at * beat * RATE);
    const frequency = MIDDLE_C * 2 ** (pitch / 12);
    let rough = 0;
    for (let i = 0; i < decay * TAIL * RATE; i++) {
      const time = i / RATE;
      let value = 0;
      for (const [ratio, loudness] of tones)
        value += loudness * sin(2 * PI * frequency * ratio * time) * exp((-time * ratio * 0.3) / decay);
      if (rustle) {
        rough += (noise() - rough) * 0.4;
        value += rough * rustle;
      }
      const attack = Math.min(1, i / 30);
      samples[first + i]! += value * attack * exp(-time / decay) * volume * 0.9;
    }
  }
  return samples;
}

/** One channel of 16 bits. */
function waveFile(samples: Float32Array): Uint8Array {
  const file = Buffer.alloc(44 + samples.length * 2);
  file.write('RIFF', 0);
  file.writeUInt32LE(file.length - 8, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(RATE, 24);
  file.writeUInt32LE(RATE * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(samples.length * 2, 40);
  for (const [i, value] of samples.entries()) {
    file.writeInt16LE(Math.round(Math.max(-1, Math.min(1, value)) * 32767), 44 + i * 2);
  }
  return file;
}
