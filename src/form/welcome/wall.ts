/** The wall of the kitchen city, which is the background of the welcome screen and of the loading screen. */
import { Strips } from '../../components/kit';
import { Motion } from '../../components/kit/Motion';
import { type Entry, feature, type Node, type NodeOptions, type TweenValues, type Ui, view } from '../../engine';

const PICTURES = 'image/form/welcome/';

/**
 * The figures from back to front. x and y say where the feet stand, from the lower middle of the background. Those in
 * the middle stand above the row with the agreements.
 */
const FIGURES: readonly (readonly [name: string, x: number, y: number])[] = [
  ['pepper', -730, 270],
  ['mooncake', -590, 270],
  ['stove', -450, 270],
  ['xiaolong', -320, 270],
  ['ice', 320, 270],
  ['teapot', 450, 270],
  ['girl', -670, 30],
  ['boy', -490, 20],
  ['zongzi', -334, 66],
  ['king', 662, 26],
  ['scout', 296, 70],
  ['thimble', 402, 64],
  ['yarn', 516, 10],
];
/** Height of the shadow below the feet in a figure's picture. */
const SHADOW = 20;
const PUFFS = [
  [-46, 3.1],
  [10, 3.7],
  [52, 2.8],
] as const;
/** Where a puff of steam begins: above the buns in the wok, so that it covers none of them. */
const STEAM = { y: 452, opacity: 180 };

const moving = (...steps: [seconds: number, values: TweenValues][]): NodeOptions => ({
  with: [feature(Motion, { steps })],
});

/** Lets a figure breathe, each at a different speed. */
const breathing = (i: number) => {
  const seconds = 0.9 + ((i * 7) % 5) * 0.11;
  return moving([seconds, { scaleY: 0.97, scaleX: 1.01 }], [seconds, { scaleY: 1, scaleX: 1 }]);
};

export const figures = <C>(ui: Ui<C>): Entry[] => [
  ...PUFFS.map(([x, seconds]) =>
    ui.plain({
      sprite: `${PICTURES}steam`,
      at: [x, STEAM.y],
      opacity: STEAM.opacity,
      ...moving([seconds, { y: STEAM.y + 80, opacity: 0 }], [0, STEAM]),
    }),
  ),
  ...FIGURES.map(([name, x, y], i) =>
    ui.plain({ sprite: PICTURES + name, anchor: [0.5, 0], at: [x, y - SHADOW], ...breathing(i) }),
  ),
  ui.plain({
    sprite: `${PICTURES}umbrella`,
    anchor: [0.5, 0],
    at: [590, 370],
    ...moving([2.2, { y: 404, angle: 4 }], [2.6, { y: 362, angle: -4 }]),
  }),
];

/** The background. A screen that uses it has to call `coverView`, so that it fills the window. */
export const WALL: NodeOptions = { sprite: `${PICTURES}background`, anchor: [0.5, 0], at: [0, -360], with: [Strips] };

export const LOGO: NodeOptions = { sprite: `${PICTURES}logo`, at: [2, 233] };

export function coverView(node: Node): void {
  node.setScale(Math.max(view.width / view.designWidth, view.height / view.designHeight));
}
