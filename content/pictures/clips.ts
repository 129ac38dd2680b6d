/** Models that are shown as a series of pictures: clip tables under "animation/" with their pictures. */
import { CARD_MAX_LEVEL, MODEL_TYPE } from '../../src/define';
import { fixed } from '../../src/define/fixed';
import type { ClipTable } from '../../src/engine/assets/assets';
import { type FigureOptions, food } from '../art/figures';
import { at } from '../art/shapes';
import { BULLETS, bulletFrame, fireFrame, hitFrame, SNOW_HEAP, snowBurstFrame, snowballFrame } from '../art/things';
import { FOOD_IDS, THINGS } from '../cast';
import { SUNK } from '../figures/fighters';
import type { PictureSource } from './picture';

/**
 * Describes models that move by swapping flat pictures, and turns one list of them into two
 * exports: the pictures and the tables that play them. An entry holds a model, half the size of
 * its pictures, and its states with their drawing functions. The picture list runs the drawing
 * function once per frame, while the tables take the frame rate and looping. Both get their paths
 * from the same helper, so a table and its pictures agree on names.
 */
interface State {
  /**
   * The drawing function is called with 0 up to this number less one.
   */
  frames: number;
  fps?: number;
  loop?: boolean;
  draw(i: number): string;
}

interface Flicker {
  model: { modelID: string; modelType: MODEL_TYPE };
  /** Half of the pictures' width and height. The model's place is in their middle. */
  reach: readonly [x: number, y: number];
  states: Record<string, State>;
}

const idle = (draw: State['draw']): State => ({ frames: 4, fps: 12, loop: true, draw });
/**
 * Rate and loop are left out, so clipsOf fills in 15 and false: three frames last a fifth of a
 * second.
 */
const once = (draw: State['draw'], frames = 3): State => ({ frames, draw });

/** The wonton is a series of pictures, as the client expects of every food that carries others in the air. */
const wonton = (options: FigureOptions) => at(0, SUNK.wonton ?? 0, food('wonton', options));
/**
 * The rate has to follow the spread to replace idle's 12. The four offsets match idle's four
 * frames, so one bob takes a second; a fifth frame would find no offset.
 */
const hovering = (options: FigureOptions): State => ({
  ...idle((i) => at(0, [0, -1.5, -3, -1.5][i]!, wonton(options))),
  fps: 4,
});
const WORN_OUT: FigureOptions = { mood: 'hurt', colour: '#F0C98E' };

/**
 * The dying wonton fades through 0.8, 0.55 and 0.3 while it sinks by 0, 8 and 16.
 */
const flickers: Flicker[] = [
  ...(Object.keys(BULLETS) as (keyof typeof BULLETS)[]).map((name): Flicker => {
    // A bullet without its own reach gets 28, which makes a picture of 56 by 52.
    const bullet = BULLETS[name];
    return {
      model: THINGS[name],
      reach: [bullet.reach ?? 28, 26],
      states: { IDLE1: idle((i) => bulletFrame(bullet, i)), DIE1: once(hitFrame) },
    };
  }),
  // The fire is in the middle of the place where a tap picks it up.
  { model: THINGS.fire, reach: [29, 57], states: { IDLE1: idle((i) => at(0, -25, fireFrame(i))) } },
  { model: THINGS.snowball, reach: [42, 42], states: { IDLE1: idle(snowballFrame), DIE1: once(snowBurstFrame) } },
  { model: THINGS.snowHeap, reach: [42, 48], states: { IDLE1: once(() => SNOW_HEAP, 1) } },
  {
    model: { modelID: FOOD_IDS.wonton, modelType: MODEL_TYPE.CARD },
    reach: [44, 48],
    states: {
      IDLE1: hovering({}),
      IDLE2: hovering(WORN_OUT),
      DIE1: { ...once((i) => `<g opacity="${0.8 - i * 0.25}">${at(0, i * 8, wonton(WORN_OUT))}</g>`), fps: 5 },
    },
  },
];

const pathOf = ({ model }: Flicker) => `${fixed.distModelResourceDir[model.modelType]}/${model.modelID}`;
/**
 * Numbers start at 0, so a DIE1 of three frames yields names ending in _DIE1_0, _DIE1_1 and
 * _DIE1_2.
 */
const framesOf = (flicker: Flicker, state: string) =>
  Array.from({ length: flicker.states[state]!.frames }, (_, i) => `image/${pathOf(flicker)}_${state}_${i}`);

export const clipPictures: PictureSource[] = flickers.flatMap((flicker) =>
  Object.entries(flicker.states).flatMap(([state, { draw }]) =>
    framesOf(flicker, state).map((path, i): PictureSource => {
      // The fire's reach of 29 and 57 gives a picture of 58 by 114 with its origin at 29, 57.
      const [x, y] = flicker.reach;
      return { path, size: [2 * x, 2 * y], origin: [x, y], svg: draw(i) };
    }),
  ),
);

const clipsOf = (flicker: Flicker): ClipTable =>
  Object.fromEntries(
    Object.entries(flicker.states).map(([state, { fps = 15, loop = false }]) => [
      state,
      { frames: framesOf(flicker, state), fps, loop },
    ]),
  );

const starStates = Array.from({ length: CARD_MAX_LEVEL }, (_, i) => [
  `IDLE${i + 1}`,
  { frames: [`image/form/battle/star_${i + 1}`], fps: 15, loop: true },
]);

export const clips: Record<string, ClipTable> = {
  ...Object.fromEntries(flickers.map((flicker) => [`animation/${pathOf(flicker)}`, clipsOf(flicker)])),
  'animation/star/star': Object.fromEntries(starStates),
};
