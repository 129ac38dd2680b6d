// biome-ignore-all format: a drawing reads best with one shape a line

import { bricks, fade, glow, hill } from './scenery';
import { at, box, C, dot, each, edge, FLAT, flame, ink, line, shape, times } from './shapes';

// The characters are laid in noodle strokes on a 100 x 100 grid, so the logo needs no font: [strokes, colour] groups.
export type Glyph = readonly (readonly [path: string, colour: string])[];
/**
 * The order is the order in the logo, since the index sets the place. One path may hold many
 * separate strokes; a new group is needed only for another colour.
 */
const GLYPHS: readonly Glyph[] = [
  [
    ['M16,14 H94 M22,14 Q24,62 8,92 M36,30 H62 M38,42 H60 V56 H38Z M41,65 l3,8 M57,64 l-4,9 M33,83 L64,80', C.enamel],
    ['M68,42 H96 M86,26 V84 q0,8 -11,3 M71,55 l5,10', C.yolk],
  ],
  [
    ['M10,40 l7,14 M46,34 l-8,16 M28,12 Q31,62 6,90 M29,52 Q34,70 48,80', '#FF8A3C'],
    ['M58,38 H92 M75,14 V86 M52,87 H98', C.enamel],
  ],
  [
    ['M12,45 Q13,22 50,21 Q87,22 88,45', C.yolk],
    ['M16,56 H86 M64,40 V84 q0,9 -15,3 M34,67 l8,11', C.enamel],
    ['M50,11 v.1', '#FF6A4A'],
  ],
  [
    ['M8,38 H36 M22,14 V76 M6,84 L38,72 M46,32 H94 M48,32 Q50,68 38,92 M49,53 H65 Q66,70 62,76 l-6,-2', C.enamel],
    ['M69,10 Q70,62 94,88 l2,-12 M90,48 Q82,72 64,88 M82,13 l7,8', C.yolk],
  ],
];
/** A plate that also fills the gaps, then the strokes; `place` puts each character where it belongs. */
export const inNoodles = (glyphs: readonly Glyph[], place: (svg: string, i: number) => string, [ground, shade] = [C.chilli, '#6E1B1C']) => {
  // Filling an open stroke closes it with a straight line, so an arch such as `M12,45 Q13,22 50,21
  // Q87,22 88,45` becomes a solid dome. The edge in the same colour then widens it.
  const filled = (glyph: Glyph, width: number, colour: string) => each(glyph, ([path]) => shape(path, colour, edge(width, colour)));
  // The dark layer is 6 wider than the ground on it, which leaves a rim of 3 on each side.
  const plate = (glyph: Glyph) => filled(glyph, 33, C.ink) + filled(glyph, 27, ground);
  // All shades of a character come before its colours, so the shade of one group can't cut into
  // the colour of another.
  const strokes = (glyph: Glyph) => each(glyph, ([path]) => line(path, 15.5, shade))
    + each(glyph, ([path, colour]) => line(path, 10, colour));
  // All plates are laid before any strokes. In the logo neighbouring plates overlap, and a later
  // plate would otherwise cover the character before it. `place` runs twice for each glyph and
  // must give the same position for the same `i`.
  return each([plate, strokes], (layer) => each(glyphs, (glyph, i) => place(layer(glyph), i)));
};
/** The logo, 厨灶守城, 710 x 190. */
export const logo = () => inNoodles(GLYPHS, (svg, i) => at(i * 178, i % 2 ? 14 : 0, svg, 1.7));

/** The great wok, 400 wide. */
const wok = () => {
  // The top is 22 above `y` and the base 42 below, deep enough to vanish behind the rim.
  const bun = ([x, y, r]: readonly [number, number, number]) => shape(`M${x - r},${y + 26} q0,-46 ${r},-48 q${r},2 ${r},48 v16 h${-2 * r}z`, '#FFF9EC')
    + line(`M${x},${y - 20} q-6,10 -16,14 M${x},${y - 20} v16 M${x},${y - 20} q6,10 16,14`, 3, '#DDC7A0');
  // The same ring twice, 12 wide and then 4 wide in grey, which leaves a dark border of 4 on both
  // sides.
  const handle = (x: number) => line(`M${x - 17},-112 a17,17 0 0 1 34,0 a17,17 0 0 1 -34,0`, 12)
    + line(`M${x - 17},-112 a17,17 0 0 1 34,0 a17,17 0 0 1 -34,0`, 4, '#8A909C');
  const puffs = [[-70, -150, 34], [-30, -168, 42], [24, -160, 46], [76, -148, 32], [-8, -206, 26], [32, -214, 18]] as const;
  const fire = [[-150, 3], [-96, 3.4], [-30, 3.4], [36, 3.4], [100, 3.4], [152, 2.9]] as const;
  // Painted from back to front: steam, fire, then the wok, whose rim comes last to hide the feet
  // of the buns. The opacity belongs to the whole group, so overlapping puffs don't show as denser
  // patches.
  return `<g opacity=".85">${each(puffs, ([x, y, r]) => dot(x, y, r, '#FFF4DC'))}</g>`
    + `<g ${FLAT}>${each(fire, ([x, scale]) => flame(x, -28, scale))}</g>`
    + ink(handle(-196) + handle(196) + each([[-104, -132, 40], [-38, -142, 44], [34, -142, 44], [102, -132, 40]], bun)
      + shape('M-186,-118 Q0,-84 186,-118 Q160,-40 60,-26 H-60 Q-160,-40 -186,-118Z', '#555B68')
      + shape('M186,-118 Q160,-40 60,-26 H10 Q110,-50 130,-108Z', '#40454F', FLAT)
      + line('M-160,-96 Q-140,-60 -90,-46', 7, '#8A909C')
      + shape('M-194,-126 Q0,-92 194,-126 v14 Q0,-78 -194,-112z', '#737987'), 4);
};

/** Welcome screen of 1600 x 720: the city wall at night, an egg yolk for a moon. Defenders stand on y 450, all others near y 700. */
export const loginMap = () => {
  // The remainders scatter the sparks without chance, so the sky is the same each time. Spark 6
  // lands at (266, 90).
  const spark = (i: number) => dot((i * 311) % 1600, ((i * 97) % 250) + 8, 1.6 + (i % 3) * 0.7, '#FFF0CF', `opacity="${0.4 + (i % 4) * 0.15}"`);
  // Merlons are 66 wide with gaps of 54. The fourteenth ends at 1602, just past the right edge.
  const merlon = (i: number) => box(i * 120 - 24, 412, 66, 46, 6, '#B95B43', edge(4)) + box(i * 120 - 18, 418, 54, 8, 4, '#CE6B4C');
  // The order is the depth. The wall and its ledge follow merlons and wok to hide their feet, and
  // the hearth's glow comes after the bricks so that it tints them.
  return fade('night', [0, 0, 1600, 520], [[0, '#123238'], [0.55, '#2A6663'], [0.85, '#D98E57'], [1, '#F3B873']], true)
    + times(30, spark) + glow('moonlight', '#FFC35A', 800, 220, 470, 400) + dot(800, 226, 204, '#F5A436', edge(7, '#FFD27E'))
    + each([[60, 440, 260], [1560, 440, 300], [1180, 450, 200], [420, 450, 190]], ([x, y, r]) => hill(x, y, r, '#24504F'))
    + times(14, merlon) + at(800, 452, wok(), 0.86)
    + box(-10, 452, 1620, 220, 0, '#8C3F30') + bricks(0, 460, 1600, 180, [86, 38], ['#A84E3B', '#B95B43'])
    + box(-10, 444, 1620, 16, 5, '#E7DCC5', edge(4))
    + box(0, 634, 1600, 90, 0, '#B98856') + box(0, 628, 1600, 12, 0, C.ink, 'opacity=".3"')
    + bricks(0, 644, 1600, 76, [120, 38], ['#C89763', '#D3A570'])
    + glow('hearth', '#FF9A2E', 800, 610, 520, 190, 0.45)
    + fade('dusk', [1000, 0, 600, 720], [[0, '#1A1F3E', 0], [1, '#1A1F3E', 0.45]]);
};
