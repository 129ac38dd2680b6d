/** Two channels of samples, and how loud they are. */
import { RATE } from '../music/measure';

export interface Sides {
  left: Float32Array;
  right: Float32Array;
}

/** The number of samples by which an ear judges how loud something is. */
const MOMENT = 0.4 * RATE;
/** How strongly an ear hears each pitch, as two filters for 48,000 samples a second (ITU-R BS.1770). */
const EAR = [
  { b: [1.53512485958697, -2.69169618940638, 1.19839281085285], a: [-1.69065929318241, 0.73248077421585] },
  { b: [1, -2, 1], a: [-1.99004745483398, 0.99007225036621] },
] as const;

export const decibels = (ratio: number) => 20 * Math.log10(ratio);

export const peakOf = ({ left, right }: Sides) =>
  [left, right].reduce((most, side) => side.reduce((top, value) => Math.max(top, Math.abs(value)), most), 0);

/** The loudness of the loudest moment, in LUFS. */
export function loudnessOf({ left, right }: Sides): number {
  const [a, b] = [left, right].map((side) => EAR.reduce(filtered, side)) as [Float32Array, Float32Array];
  let [sum, most] = [0, 0];
  for (let i = 0; i < a.length; i++) {
    sum += a[i]! ** 2 + b[i]! ** 2;
    if (i >= MOMENT) sum -= a[i - MOMENT]! ** 2 + b[i - MOMENT]! ** 2;
    most = Math.max(most, sum);
  }
  return 10 * Math.log10(most / MOMENT) - 0.691;
}

function filtered(input: Float32Array, { b, a }: (typeof EAR)[number]): Float32Array {
  const output = new Float32Array(input.length);
  for (let i = 0; i < input.length; i++) {
    const [x1, x2, y1, y2] = [input[i - 1] ?? 0, input[i - 2] ?? 0, output[i - 1] ?? 0, output[i - 2] ?? 0];
    output[i] = b[0] * input[i]! + b[1] * x1 + b[2] * x2 - a[0] * y1 - a[1] * y2;
  }
  return output;
}
