// biome-ignore-all format: a drawing reads best with one shape a line
// The hot pot that is the happy wheel, the bowl of wishes, the pickle jar of the treasures, and the stalls of the exchanges.
import { food } from './figures';
import { type IconName, icon } from './icons';
import { ticket } from './props';
import { glow } from './scenery';
import { at, box, C, dark, dot, each, edge, FLAT, flame, flip, ink, line, mix, oval, rod, shape, sparkPath, star, times } from './shapes';

/**
 * The pot's disc, its hub and its ears share this colour, so they read as one piece of metal.
 */
const COPPER = '#D9925A';
const CHINA = '#F4F7F2';
/**
 * Options for `food`: the figure gets a cream edge that lifts it off the dark backgrounds here.
 */
const RIM = { rim: true };

/**
 * Turns an angle into a point, clockwise from the top: `polar(221, 0)` is (0, -221) and
 * `polar(221, 90)` is (221, 0). `toFixed` keeps the markup short and the plus makes a number
 * again. Inside a template string the pair prints as "x,y", which is what `sector` relies on in
 * its path.
 */
const polar = (r: number, degrees: number) => [Math.sin, (a: number) => -Math.cos(a)].map((f) => +(r * f((degrees * Math.PI) / 180)).toFixed(1)) as [number, number];
/**
 * Wedge `i` is centred on its angle, reaching half a step to either side. With 8 wedges, number 0
 * runs from -22.5 to 22.5 degrees and so lies at the top. The arc flags ask for the short way
 * round, which holds for three wedges or more.
 */
const sector = (r: number, i: number, count: number, fill: string, seam: string) => shape(`M0,0 L${polar(r, ((i - 0.5) * 360) / count)} A${r},${r} 0 0 1 ${polar(r, ((i + 0.5) * 360) / count)}Z`, fill, edge(3, seam));
/**
 * The line has the colour of the fill, so a spark shows no dark outline.
 */
export const twinkle = (x: number, y: number, r: number, fill: string = C.yolk) => at(x, y, shape(sparkPath(r), fill, edge(1.5, fill)));
/**
 * Four overlapping circles without outlines melt into one cloud. The point (x, y) is the centre of
 * the leftmost circle, not of the cloud, which at scale 1 reaches from 16 left of it to 57 right.
 */
const puff = (x: number, y: number, scale = 1) => at(x, y, each([[0, 0, 16], [19, -9, 21], [42, 0, 15], [20, 4, 14]], ([a, b, r]) => dot(a, b, r, '#FFF4DC', FLAT)), scale);

// ---------------------------------------------------------------- the happy wheel
/** Eight wells, 472 across; the first lies at the top. */
export const hotPot = () => dot(0, 0, 236, COPPER, edge(4)) + dot(0, 0, 230, 'none', edge(2.5, '#F7C58F'))
  + times(8, (i) => sector(208, i, 8, i % 2 ? '#F7C58F' : C.enamel, '#8A4B33')) + dot(0, 0, 208, 'none', edge(4))
  + times(16, (i) => dot(...polar(221, i * 22.5), 5.5, i % 2 ? C.enamel : C.yolk, edge(2))) + dot(0, 0, 62, COPPER, edge(4));
/**
 * The right handle; `hearth` mirrors it for the left. Its ends at x 226 lie inside the pot's
 * radius of 236, so a pot laid on top hides the joints.
 */
const ear = rod('M226,-46 h22 q26,0 26,26 v40 q0,26 -26,26 h-22', 11, COPPER);
/** The stove under the hot pot, in a picture of 670 x 558. */
export const hearth = () => `<g ${FLAT}>${each([[-172, -10, 2.2], [172, -10, 2.2], [-126, -20, 3.3], [126, -20, 3.3], [-62, -16, 3], [62, -16, 3], [0, -16, 3]], ([x, y, scale]) => flame(x, 254 + y, scale))}</g>`
  + box(-335, 262, 670, 22, 0, '#AE4F3A') + line('M-335,262 h670', 3) + times(10, (i) => line(`M${i * 72 - 324},264 v20`, 2.5, '#7F3A2E'))
  + puff(-304, -108, 1.1) + puff(240, -154, 1.2) + puff(-248, -158, 0.6) + puff(288, -204, 0.55)
  + each([[-192, -226, 10], [200, -232, 8], [300, -88, 7], [-304, 104, 8], [296, 100, 10]], ([x, y, r]) => twinkle(x, y, r))
  + at(0, 6, ear + flip(ear) + dot(0, 9, 236, C.ink, 'opacity=".35"')) + at(-278, 266, food('stove', RIM), 1.5) + at(278, 266, flip(food('xiaolong', RIM)), 1.5);
/**
 * With a radius of 48 it leaves a copper ring 14 wide when laid on the hot pot's hub of 62.
 */
export const chimney = () => dot(0, 0, 48, '#43201D', edge(3)) + ink(flame(0, 7, 2.3), 1.3);
/**
 * The pod runs from y -39 at the stalk to 52 at the tip. Scaling by 0.88 and moving up by 6 brings
 * that to about -40 and 40, so the drawing sits centred on the origin.
 */
export const chilli = () => at(0, -6, ink(shape('M-19,-16 Q-26,18 2,52 Q24,16 19,-16 Q0,-30 -19,-16Z', C.chilli) + line('M-10,-6 q-2,14 4,27', 4, '#F7B48A')
  + rod('M0,-26 q0,-10 9,-13', 4, C.scallion) + shape('M-21,-14 Q-16,-30 0,-30 Q16,-30 21,-14 l-11,-3 l-10,7 l-10,-7z', C.scallion), 3.5), 0.88);
/**
 * Inside, coordinates count from the panel's upper left corner; the outer shift of half its size
 * centres it. The red band follows the same corner radius of 14, and must change with it.
 */
export const showcase = () => at(-212, -116, box(0, 0, 424, 232, 14, '#F9D9B8', edge(2, C.chilliDark)) + shape('M0,40 V14 Q0,0 14,0 H410 Q424,0 424,14 V40Z', C.chilli, edge(2, C.chilliDark))
  + star(140, 20, 9, C.yolk) + star(284, 20, 9, C.yolk));

// ---------------------------------------------------------------- the bowl of wishes
/** Twelve saucers round a pool of soup, 528 across. */
export const wishBowl = (colour: string) => dot(0, 6, 260, C.ink, 'opacity=".35"') + dot(0, 0, 260, colour, edge(4))
  + times(12, (i) => sector(251, i, 12, i % 2 ? mix(colour, C.enamel, 0.72) : CHINA, dark(colour))) + dot(0, 0, 251, 'none', edge(3))
  + dot(0, 0, 152, colour, edge(4)) + dot(0, 0, 138, mix(colour, '#FFFFFF', 0.3), edge(3, dark(colour)))
  + each([112, 82], (r) => dot(0, 0, r, 'none', `${edge(3, mix(colour, '#FFFFFF', 0.65))} stroke-dasharray="44 26"`))
  + each([40, 130, 205, 300], (degrees, i) => at(...polar(98, degrees), icon('coin', i % 2 ? 0.5 : 0.62)));
/** The spoon that turns in the middle of the bowl. Its handle points up. */
export const spoon = () => ink(shape('M-22,-30 Q-12,-70 -11,-126 L0,-156 L11,-126 Q12,-70 22,-30 Q48,-8 40,24 Q30,54 0,54 Q-30,54 -40,24 Q-48,-8 -22,-30Z', CHINA), 4)
  + shape('M-11,-126 L0,-156 L11,-126Z', C.chilli, edge(4)) + oval(0, 12, 27, 30, '#D5E6EE', edge(2.5, C.porcelain)) + line('M0,-40 V-112', 4, C.porcelain) + at(0, 12, icon('garlic', 0.8));
/**
 * The sticks start at y 0, behind the holder drawn after them. Dividing x by 3 brings their feet
 * together, so they fan out: the left one goes from -6 to -18.
 */
export const sticks = () => each([[-18, -52, C.yolk], [2, -62, C.chilli], [20, -48, C.yolk]], ([x, y, tip]) => rod(`M${x / 3},0 L${x},${y}`, 5, '#F2D9A0') + dot(x, y, 6, tip, edge(2.5)))
  + ink(box(-25, -16, 50, 76, 8, C.chilli) + box(-28, -20, 56, 12, 6, C.yolk) + box(-28, 50, 56, 12, 6, C.yolk)) + star(0, 22, 13, C.yolk);
/**
 * Two arcs make the crescent, a large one of radius 38 and a flatter one of 32 back. The tips are
 * about 61.7 apart, so 32 is only just enough to span them; a radius below half that distance
 * would be scaled up by the renderer.
 */
export const night = () => glow('moon', '#FFE9A8', -276, -218, 90, 90, 0.45) + shape('M-262,-254 a38,38 0 1 0 26,56 a32,32 0 0 1 -26,-56z', '#FFE9A8', edge(3))
  + each([[-196, -246, 7], [-308, -110, 8], [214, -240, 9], [296, -190, 12], [312, -70, 6], [-312, 60, 6], [304, 70, 8]], ([x, y, r]) => twinkle(x, y, r, '#FFE9A8'))
  + box(-335, 266, 670, 16, 0, '#2F4F78') + at(-280, 270, food('tangyuan', RIM), 1.35);

// ---------------------------------------------------------------- the treasures
/** The pickle jar. A rare prize stands on its mouth, 172 above its foot. The floor is wider than any picture. */
export const jar = () => glow('gleam', '#FFD66B', 0, -70, 190, 130, 0.55) + box(-230, 110, 460, 130, 0, '#4A2024')
  + each([[-150, 104, 'ingot'], [148, 106, 'key'], [-118, 112, 'coin'], [168, 84, 'gem']] as [number, number, IconName][], ([x, y, name]) => at(x, y, icon(name, 0.95)))
  + ink(shape('M-70,-40 Q-134,-6 -122,56 Q-112,104 -78,116 H78 Q112,104 122,56 Q134,-6 70,-40Z', '#9A5B36') + shape('M68,-38 Q131,-5 120,56 Q110,102 77,114 H52 Q112,30 50,-38Z', '#7F472B', FLAT)
  + line('M-104,20 q4,-26 28,-40', 7, '#C98A5E') + box(-90, -56, 180, 24, 12, '#B9774A') + oval(0, -56, 84, 15, C.yolk), 4)
  + each([[-150, -80, 11], [156, -112, 9], [-128, -140, 7], [170, -30, 7]], ([x, y, r]) => twinkle(x, y, r));

// ---------------------------------------------------------------- the exchanges
const awning = (colour: string) => ink(times(6, (i) => shape(`M${i * 38 - 114},-26 h38 v30 a19,16 0 0 1 -38,0z`, i % 2 ? C.enamel : colour)));
/** A stall with its keeper and its goods, 242 wide, with its floor at 0. */
export const stall = (keeper: string, colour: string, wares: readonly IconName[], height: number) =>
  each([-100, 100], (x) => rod(`M${x},-70 V${30 - height}`, 8, C.wood)) + at(0, 30 - height, awning(colour)) + at(0, -78, keeper, 1.45)
  + ink(box(-108, -72, 216, 76, 4, '#A8693B') + box(-116, -86, 232, 18, 7, '#C98A52')) + each(wares, (name, i) => at((i - 1) * 66, -34, dot(0, 0, 27, C.enamel, edge(2.5)) + icon(name, 0.8)));
/**
 * A ribbon 48 by 24 around the origin, with a notch 5 deep in both ends.
 */
export const tag = () => shape('M-24,-12 H24 l-5,12 l5,12 H-24 l5,-12z', C.chilli, edge(2.4));

/**
 * Finished strings, drawn around (0, 0). The key is built upright and then turned by 40 degrees as
 * one group, so its bits keep their place on the shaft. The coupon's ingot stands outside the
 * inked group and does not inherit that group's line.
 */
export const TOKENS = {
  happyKey: ink(`<g transform="rotate(40)">${box(-4, -4, 8, 28, 3, C.yolk) + box(2, 10, 10, 6, 2, C.yolk) + box(2, 18, 8, 6, 2, C.yolk) + star(0, -12, 14, C.chilli)}</g>`),
  ration: ink(ticket('#A5CF6B') + line('M0,10 V-8 M0,-2 l-6,-5 M0,-2 l6,-5 M0,5 l-7,-5 M0,5 l7,-5', 2.4)),
  tally: ink(dot(0, 0, 21, '#F09A1E') + dot(0, 0, 15, C.enamel, edge(2)) + line('M7,5 A8,8 0 1 1 6,-6 M7,-11 v6 h-6', 3, C.chilli)),
  coupon: ink(ticket(C.blush)) + at(0, 0, icon('ingot', 0.55)),
};
