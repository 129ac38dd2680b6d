// biome-ignore-all format: a drawing reads best with one shape a line
/** The parts of the large picture that most screens have. */
import { bricks } from './scenery';
import { at, box, C, each, edge, line, shape, sparkPath, turnedAt } from './shapes';

/** Options of a figure for a coloured ground: it gets a cream edge. */
export const RIM = { rim: true };

/** Draws a figure larger. Its lines grow more slowly than its body. */
export const large = (svg: string, scale: number) =>
  at(0, 0, svg.replace(/stroke-width="([\d.]+)"/g, (_, width) => `stroke-width="${(width / Math.sqrt(scale)).toFixed(2)}"`), scale);

export const glint = (x: number, y: number, r = 9) => at(x, y, shape(sparkPath(r), C.enamel, edge(1.5, C.enamel)));

export const confetti = (places: readonly (readonly [x: number, y: number])[]) =>
  each(places, ([x, y], i) => at(x, y, `<g transform="rotate(${i * 47})">${box(-6, -3.5, 12, 7, 2, [C.yolk, C.enamel, C.blush][i % 3]!)}</g>`));

/** A brick counter with a stone top, from (0, y) to the picture's lower right corner. */
export const counter = (y: number, width: number, height: number) =>
  box(0, y, width, height - y, 10, '#AE4F3A') + bricks(4, y + 18, width - 4, height - y - 32, [72, 28], ['#BC5942', '#C9674A'])
  + box(-4, y, width + 8, 16, 0, '#E7DCC5', edge());

/** A fat stroke that ends at (x, y) in a tip, turned by `degrees` from pointing right. */
export const arrow = (path: string, x: number, y: number, degrees: number, colour: string) =>
  line(path, 18) + turnedAt(x, y, degrees, shape('M-4,-17 L20,0 L-4,17Z', colour)) + line(path, 11, colour);
