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

/** Change it with anything below that is heard: all pieces are recorded anew. */
const VERSION = '2';
const RATE = '48000';
/** LUFS. Leaves room for forty shots above the music. */
const LOUDNESS = -18;
const LIMIT = 'alimiter=limit=0.75:level=false:attack=3:release=80';
const CODEC = ['-c:a', 'libmp3lame', '-abr', '1', '-b:a', '75k', '-map_metadata', '-1'];
/** Seconds. An encoder pads the ends of a file, so music goes on for this long at both ends of its loop. */
const MARGIN = 0.1;
const SEAM = 0.02;
/** Rounds; the second is kept, into whose start the first rings on. */
const ROUNDS = 3;
/** At the end of what is played once. */
export const FADE = 1.5;

/** What a file was recorded from. */
export const hashOfNotes = (piece: Piece) =>
  createHash('sha1').update(VERSION).update(writeMidi(piece)).digest('hex').slice(0, 12);

/** The seconds between which the file goes round; null for what is played once. */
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

/** Plays a MIDI file into a wave file. */
export const synthesise = (midi: string, wave: string) =>
  run('fluidsynth', ['-niq', '-C0', '-g0.5', '-r', RATE, '-Ofloat', '-Twav', '-F', wave, FONT, midi]);

export const ffmpeg = (...args: string[]) => run('ffmpeg', ['-nostdin', '-v', 'error', '-y', ...args]);

/** In LUFS, of a part of a file. */
export async function loudnessOf(file: string, from = 0, seconds = 3600): Promise<number> {
  const part = ['-ss', String(from), '-t', String(seconds), '-i', file];
  const { stderr } = await run('ffmpeg', ['-nostdin', '-nostats', ...part, '-af', 'ebur128', '-f', 'null', '-']);
  return Number(/I: +(-?[\d.]+) LUFS\s+Threshold/.exec(stderr)![1]);
}

const levelled = async (file: string, from: number, seconds: number) =>
  `volume=${(LOUDNESS - (await loudnessOf(file, from, seconds))).toFixed(1)}dB,${LIMIT}`;

/** Its last moment fades into what came before the first, so that the end leads to the start. */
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
