/**
 * Records a piece as an MP3 file. Needs fluidsynth, ffmpeg and the sound font FluidR3 (on Debian: fluidsynth, ffmpeg,
 * fluid-soundfont-gm).
 */
import { execFile } from 'node:child_process';
import { createHash } from 'node:crypto';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import type { Piece } from '../../content/music/piece';
import { writeMidi } from './midi';
import { readScore } from './score';

const run = promisify(execFile);
const FONT = process.env.SOUND_FONT ?? '/usr/share/sounds/sf2/FluidR3_GM.sf2';

/** Change this with anything below that can be heard, so that all pieces are recorded anew. */
const VERSION = '2';
const RATE = '48000';
/** In LUFS. It leaves room for forty shots above the music. */
const LOUDNESS = -18;
const LIMIT = 'alimiter=limit=0.75:level=false:attack=3:release=80';
const CODEC = ['-c:a', 'libmp3lame', '-abr', '1', '-b:a', '75k', '-map_metadata', '-1'];
/** In seconds. An encoder pads the ends of a file, so the music goes on for this long before and after its loop. */
const MARGIN = 0.1;
const SEAM = 0.02;
/** Three rounds are played and the second one is kept, since the end of the first rings on into its start. */
const ROUNDS = 3;
/** Seconds in which a piece that is played once fades away. */
export const FADE = 1.5;

/** A hash of all that a recording was made from. */
export const hashOfNotes = (piece: Piece) =>
  createHash('sha1').update(VERSION).update(writeMidi(piece)).digest('hex').slice(0, 12);

/** The part of the file that is repeated, in seconds; null for a piece that is played once. */
export function loopOf(piece: Piece): [from: number, to: number] | null {
  const { seconds } = readScore(piece);
  return piece.isOnce ? null : [MARGIN, Number((MARGIN + seconds).toFixed(3))];
}

export async function render(piece: Piece, file: string): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'music-'));
  const [midi, all, cut] = [join(folder, 'piece.mid'), join(folder, 'all.wav'), join(folder, 'cut.wav')];
  try {
    writeFileSync(midi, writeMidi(piece, piece.isOnce ? 1 : ROUNDS));
    await synthesise(midi, all);
    await (piece.isOnce ? cutOnce : cutRound)(all, readScore(piece).seconds, cut);
    const again = piece.isOnce ? [] : ['-stream_loop', '1'];
    const end = piece.isOnce ? [] : ['-t', String(readScore(piece).seconds + 2 * MARGIN)];
    await ffmpeg(...again, '-i', cut, ...end, ...CODEC, file);
  } finally {
    rmSync(folder, { recursive: true });
  }
}

/** Records a MIDI file as a wave file. */
export const synthesise = (midi: string, wave: string) =>
  run('fluidsynth', ['-niq', '-C0', '-g0.5', '-r', RATE, '-Ofloat', '-Twav', '-F', wave, FONT, midi]);

export const ffmpeg = (...args: string[]) => run('ffmpeg', ['-nostdin', '-v', 'error', '-y', ...args]);

/** The loudness of a part of a file, in LUFS. */
export async function loudnessOf(file: string, from = 0, seconds = 3600): Promise<number> {
  const part = ['-ss', String(from), '-t', String(seconds), '-i', file];
  const { stderr } = await run('ffmpeg', ['-nostdin', '-nostats', ...part, '-af', 'ebur128', '-f', 'null', '-']);
  return Number(/I: +(-?[\d.]+) LUFS\s+Threshold/.exec(stderr)![1]);
}

const levelled = async (file: string, from: number, seconds: number) =>
  `volume=${(LOUDNESS - (await loudnessOf(file, from, seconds))).toFixed(1)}dB,${LIMIT}`;

/** Keeps one round. Its last moment fades into what came before its first, so that the end leads back to the start. */
async function cutRound(all: string, seconds: number, cut: string) {
  const filter = [
    `${await levelled(all, seconds, seconds)},asplit[a][b]`,
    `[a]atrim=${seconds}:${2 * seconds},asetpts=PTS-STARTPTS[round]`,
    `[b]atrim=${seconds - SEAM}:${seconds},asetpts=PTS-STARTPTS[before]`,
    `[round][before]acrossfade=d=${SEAM}:c1=tri:c2=tri`,
  ].join(';');
  await ffmpeg('-i', all, '-filter_complex', filter, '-c:a', 'pcm_f32le', cut);
}

async function cutOnce(all: string, seconds: number, cut: string) {
  const filter = `${await levelled(all, 0, seconds)},afade=out:st=${seconds - FADE}:d=${FADE}`;
  await ffmpeg('-i', all, '-t', String(seconds), '-af', filter, '-c:a', 'pcm_f32le', cut);
}
