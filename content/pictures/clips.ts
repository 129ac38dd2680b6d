/** What moves picture by picture: clip tables under "animation/" with their pictures. */
import { CARD_MAX_LEVEL } from '../../src/define';
import { fixed } from '../../src/define/fixed';
import type { ClipTable } from '../../src/engine/assets/assets';
import { BULLETS, bulletFrame, fireFrame } from '../art/things';
import { THINGS } from '../cast';
import { BATTLE, type PictureSource } from './picture';

interface Flicker {
  thing: keyof typeof BULLETS | 'fire';
  /** Half of the picture's size, which lies around the thing. */
  reach: readonly [x: number, y: number];
  draw(i: number): string;
}
const FRAMES = 4;
const flickers: Flicker[] = [
  ...(Object.keys(BULLETS) as (keyof typeof BULLETS)[]).map((thing): Flicker => {
    const bullet = BULLETS[thing];
    return { thing, reach: [bullet.reach ?? 28, 26], draw: (i) => bulletFrame(bullet, i) };
  }),
  { thing: 'fire', reach: [29, 32], draw: fireFrame },
];

const pathOf = ({ thing }: Flicker) =>
  `${fixed.distModelResourceDir[THINGS[thing].modelType]}/${THINGS[thing].modelID}`;
const framesOf = (flicker: Flicker) => Array.from({ length: FRAMES }, (_, i) => `image/${pathOf(flicker)}_${i}`);

export const clipPictures = flickers.flatMap((flicker) =>
  framesOf(flicker).map((path, i): PictureSource => {
    const [x, y] = flicker.reach;
    return { path, size: [2 * x, 2 * y], origin: [x, y], svg: flicker.draw(i), page: BATTLE };
  }),
);

const starStates = Array.from({ length: CARD_MAX_LEVEL }, (_, i) => [
  `IDLE${i + 1}`,
  { frames: [`image/form/battle/star_${i + 1}`], fps: 15, loop: true },
]);

export const clips: Record<string, ClipTable> = {
  ...Object.fromEntries(
    flickers.map((flicker) => [
      `animation/${pathOf(flicker)}`,
      { IDLE1: { frames: framesOf(flicker), fps: 12, loop: true } },
    ]),
  ),
  'animation/star/star': Object.fromEntries(starStates),
};
