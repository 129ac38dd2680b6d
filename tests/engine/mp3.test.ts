/*
 * Opens silent streams of many lengths and checks that the pieces cut from them add up to the end
 * exactly and each last over two seconds.
 */
import { expect, it } from 'vitest';
import { Mp3 } from '../../src/engine/render/mp3';

/** Silence at 48,000 samples a second. */
function open(frames: number): Mp3 {
  const bytes = new Uint8Array(frames * 384);
  for (let at = 0; at < bytes.length; at += 384) bytes.set([0xff, 0xfb, 0x94], at);
  return Mp3.open(bytes.buffer)!;
}

it.each([44100, 48000])('comes in pieces that last until the next is decoded, up to its end, at %i', (rate) => {
  for (let frames = 300; frames < 1100; frames += 7) {
    const mp3 = open(frames);
    const end = Math.round(mp3.seconds * rate);
    const lengths: number[] = [];
    // Each piece starts where the last one ended; the limit of nine stops the loop should a length
    // of 0 come back.
    for (let place = 0; place < end && lengths.length < 9; place += lengths.at(-1)!)
      lengths.push(mp3.pieceAt(place, end, rate).length);
    expect(lengths.reduce((sum, length) => sum + length)).toBe(end);
    expect(Math.min(...lengths)).toBeGreaterThan(2 * rate);
  }
});
