// biome-ignore-all format: a drawing reads best with one shape a line
/** The places of the guild's expeditions, 744 x 332 around (0, 0). The names lie over the upper left. */
import type { Road } from '../tables/chapter';
import { cube, noodle, saucers } from './chapter';
import { food, mouse } from './figures';
import { RIM } from './focal';
import { within } from './result';
import { bricks } from './scenery';
import { at, box, C, dot, each, edge, FLAT, ink, line, oval, rod, shape, times, turned } from './shapes';
import { bush, tree } from './town';

/** The scale of the saucers under the pots, which is TRAIL.scale x POT_SCALE of `expeditionTrail.ts`. */
const SAUCER_SCALE = 1.2;
/**
 * Where the wall meets the counter. `ground` derives the counter, its pale edge and the shadow
 * below it from this value, but the props have fixed places and do not move along with it.
 */
const HORIZON = -38;

/**
 * The noodle starts at x -420, outside the left edge at -372, so it seems to come in from beyond
 * the picture. Points in `end` lengthen the noodle without getting a saucer. A saucer is drawn at
 * the origin and moved afterwards, so that scaling does not shift it.
 */
const way = (road: Road, end: Road) => noodle([[-420, 96], ...road, ...end]) + each(road, ([x, y]) => at(x, y, saucers([[0, 0]]), SAUCER_SCALE));
/**
 * The `joint` colour shows between the tiles. The wall runs down to y -16 and the tiles to -30,
 * both past the horizon at -38, so the counter drawn after them covers their uneven lower edge and
 * leaves no gap.
 */
const ground = (joint: string, tiles: readonly [string, string], counter: string) => box(-372, -166, 744, 150, 0, joint) + bricks(-372, -166, 748, 136, [56, 40], tiles)
  + box(-372, HORIZON, 744, 210, 0, counter) + box(-372, HORIZON - 5, 744, 11, 0, '#E7DCC5') + box(-372, HORIZON + 6, 744, 5, 0, C.ink, 'opacity=".2"');
/**
 * A flat shadow, six times as wide as high. The props draw it first, so that they stand on it.
 */
const shade = (x: number, y: number, r: number) => oval(x, y, r, r / 6, C.ink, 'opacity=".22"');

// ---------------------------------------------------------------- the valley of lemons
const ZEST = '#FFD54A';
const LIME = '#9CC24B';
/** Half a fruit, its cut face down. */
const dome = (x: number, y: number, r: number, colour: string, rind: string) => at(x, y, shade(0, 0, r * 1.12)
  + ink(shape(`M${-r},0 Q${-r * 0.98},${-r * 0.72} ${-r * 0.16},${-r * 0.84} Q0,${-r} ${r * 0.16},${-r * 0.84} Q${r * 0.98},${-r * 0.72} ${r},0Z`, colour)
    + shape(`M${r - 2},-2 Q${r * 0.94},${-r * 0.64} ${r * 0.3},${-r * 0.8} Q${r * 0.74},${-r * 0.4} ${r * 0.66},-2Z`, rind, FLAT))
  + each([[-0.5, -0.2], [-0.2, -0.36], [-0.62, -0.42], [0.16, -0.16], [0.34, -0.44], [-0.1, -0.62]], ([px, py]) => dot(px * r, py * r, 2.4, rind)) + line(`M${-r * 0.78},${-r * 0.3} Q${-r * 0.7},${-r * 0.56} ${-r * 0.44},${-r * 0.68}`, 4, C.enamel));
/**
 * The rind, pith and flesh have radii of 1, 0.88 and 0.78 times `r`. The nine spokes reach 0.8,
 * just past the flesh, and share the pith's colour, so they join it without a seam. Line widths do
 * not grow with `r`.
 */
const slice = (r: number) => dot(0, 0, r, ZEST, edge(3.5)) + dot(0, 0, r * 0.88, '#FFF9DC') + dot(0, 0, r * 0.78, '#FFE372')
  + times(9, (i) => turned(i * 40, line(`M0,0 V${-r * 0.8}`, 7, '#FFF9DC') + line(`M${r * 0.19},${-r * 0.46} L${r * 0.23},${-r * 0.6}`, 3, '#FFF3B8')));
/** The lemon king's throne, a juicer. */
const throne = () => shade(0, 34, 104) + ink(shape('M-98,-8 H98 Q92,36 52,38 H-52 Q-92,36 -98,-8Z', '#F4F7F2') + shape('M96,-6 Q90,34 52,36 H30 Q66,28 72,-6Z', '#C9DCE6', FLAT)
  + oval(0, -8, 98, 17, '#FFF3B0') + shape('M-44,-8 Q-34,-52 0,-58 Q34,-52 44,-8 Q0,6 -44,-8Z', '#DCEBEA') + line('M-24,-6 Q-18,-38 -4,-54 M24,-6 Q18,-38 4,-54 M0,-2 V-54', 2.5), 3.5)
  + line(`M-78,18 ${'q6.5,-9 13,0 t13,0 '.repeat(6)}`, 3.5, C.porcelain);
/** A peel as it falls from the knife. */
const peel = () => shade(4, 14, 40) + each([[15, C.ink], [9.5, ZEST]], ([width, colour]) => line('M-34,-22 Q0,-40 22,-26 Q34,-12 -4,-10 Q-36,-8 -22,6 Q0,18 38,4', width, colour))
  + line('M-30,-21 Q0,-37 18,-25 M-24,1 Q-2,16 34,4', 3, '#FFF3B8');
/**
 * The hollowed lime is drawn after the bun that rides in it, so its near side covers the bun's
 * feet.
 */
const boat = () => shape('M-50,-6 H50 Q44,28 0,30 Q-44,28 -50,-6Z', LIME, edge()) + oval(0, -6, 50, 11, '#EAF3B8', edge()) + line('M-34,12 Q-20,20 0,21', 3.5, '#C9E07E');
/**
 * The dipper's handle starts at y -58, behind the lid that spans -64 to -50, and must be drawn
 * before the jar.
 */
const honey = () => shade(0, 0, 44) + rod('M10,-58 L34,-104', 6) + ink(shape('M-30,-54 Q-46,-30 -34,0 H34 Q46,-30 30,-54Z', '#E8962A') + shape('M32,-2 Q44,-30 28,-52 H14 Q28,-28 18,-2Z', '#C9741A', FLAT) + box(-35, -64, 70, 14, 7, C.enamel)
  + shape('M-30,-51 q0,17 8,17 t8,-13 q2,11 8,11 t7,-15z', ZEST, edge(2)) + box(-16, -28, 32, 18, 5, C.enamel, edge(2)));

/**
 * The order of the terms is the depth, from the wall to the bushes in front. The road is laid over
 * the pond and the throne, and the peel, the honey and the scout come after it. Those props have
 * fixed places while `road` comes from the caller, so a changed road can run across them. It ends
 * at its last stop, as no further points are passed to `way`.
 */
export const lemonValley = (road: Road) => ground('#5A9F97', ['#6CB0A6', '#7ABBB0'], '#C3D382') + times(5, (i) => line(`M-372,${0 + i * 40} q186,${i % 2 ? 12 : -10} 372,0 t372,0`, 2.5, '#B2C46D'))
  + at(262, -62, slice(94)) + at(-336, -30, tree(), 0.62) + dome(-262, -28, 64, LIME, '#7FA634') + dome(-150, -32, 76, ZEST, '#E8AE2C') + dome(66, -30, 62, ZEST, '#E8AE2C') + dome(128, -26, 42, LIME, '#7FA634')
  + shape('M-196,170 Q-190,110 -110,104 Q-60,76 0,100 Q56,112 66,170Z', '#F4F7F2', edge(3.5)) + shape('M-180,170 Q-172,122 -106,116 Q-58,90 -4,112 Q42,122 50,170Z', '#FBE97E', edge(2.5, '#D9B93C'))
  + each([[-136, 142], [-18, 130], [4, 154]], ([x, y]) => line(`M${x},${y} q8,-6 16,0 t16,0`, 3, '#FFFBE0')) + at(-70, 126, food('xiaolong'), 0.76) + at(-70, 134, boat(), 0.8) + cube(14, 146, 0.5)
  + at(262, -6, throne()) + at(262, -58, mouse('king', RIM), 0.56)
  + way(road, [])
  + at(34, 68, peel(), 0.85) + at(214, 150, honey(), 0.8) + at(268, 150, mouse('scout'), 0.62) + at(-340, 158, bush(), 0.62) + at(-212, 157, food('lemon'), 0.66) + at(336, 152, bush(), 0.72);

// ---------------------------------------------------------------- the city of pineapples
const GOLD = '#F2B53A';
const RING = '#FFE07A';
/**
 * The hole is painted, not cut out. Its blue is the first tile colour of `pineappleCity`, so the
 * ring looks open before that wall; on a tin it stays blue as well. The eight ticks lie between
 * the hole at 8 and the rim at 21.
 */
const ring = (x: number, y: number, scale = 1) => at(x, y, ink(dot(0, 0, 26, GOLD) + dot(0, 0, 21, RING, FLAT) + dot(0, 0, 8, '#4E82A3') + times(8, (i) => turned(i * 45, line('M0,-12 V-18', 2.5, '#E5A62E')))), scale);
/**
 * The foot is at the origin and the tip at `-length`, so turning the leaf fans it out from its
 * foot. Its breadth stays the same whatever the length.
 */
const leaf = (degrees: number, length: number, colour: string) => turned(degrees, shape(`M-11,4 Q-17,${-length * 0.5} 0,${-length} Q17,${-length * 0.5} 11,4Z`, colour));
/**
 * Leaves go from the outermost to the upright one, so the tallest lies in front. The `i % 4 < 2`
 * test gives both leaves of a mirrored pair the same green: 0 and 1 dark, 2 and 3 light, 4 and 5
 * dark.
 */
const crown = () => each([[-72, 44], [72, 44], [-48, 58], [48, 58], [-24, 70], [24, 70], [0, 78]], ([degrees, length], i) => leaf(degrees, length, i % 4 < 2 ? '#5E9436' : C.scallion));
/**
 * `palace` uses this outline twice, to bound the skin's pattern and again unfilled on top for a
 * whole ink line. Keeping one string makes the two edges meet.
 */
const BODY = 'M-66,0 Q-108,-36 -98,-92 Q-82,-164 0,-166 Q82,-164 98,-92 Q108,-36 66,0Z';
/** The palace: a whole pineapple with a gate. */
const palace = () => shade(0, 0, 116) + at(0, -158, ink(crown(), 3.5))
  + within('pineapple', shape(BODY, GOLD), box(-110, -170, 220, 172, 0, GOLD) + shape('M66,0 Q108,-38 97,-92 Q84,-148 30,-166 H110 V0Z', '#DA8F24')
    + line(times(8, (i) => `M${-230 + i * 46},-170 l172,172 M${230 - i * 46},-170 l-172,172 `), 2.6, '#B9701A')) + shape(BODY, 'none', edge(4))
  + each([[-58, -84], [58, -84], [0, -122]], ([x, y]) => shape(`M${x - 12},${y + 14} v-14 a12,12 0 0 1 24,0 v14z`, '#FFF0B8', edge()) + line(`M${x},${y - 10} v24`, 2.2))
  + ink(shape('M-42,0 V-40 a42,42 0 0 1 84,0 V0z', C.enamel) + shape('M-30,0 V-38 a30,30 0 0 1 60,0 V0z', C.chilliDark), 3.5) + line('M0,-66 V0', 2.5) + dot(-7, -30, 3, C.yolk) + dot(7, -30, 3, C.yolk);
/** A tin that serves as a tower. */
const tin = (height: number) => shade(0, 0, 40) + ink(box(-32, -height, 64, height, 8, C.steel) + box(-32, -height + 16, 64, height - 32, 2, C.chilli) + box(-36, -height - 4, 72, 11, 5, '#E4EAEC') + box(-36, -8, 72, 11, 5, '#9FB0B8')) + ring(0, -height / 2, 0.62);
/**
 * Five blocks a pillar, 18 high but 17 apart, so they overlap by 1 and show no gap. The pillars
 * leave an opening 50 wide for the road.
 */
const gate = () => each([-48, 48], (x) => shade(x, 2, 30) + times(5, (i) => at(x, -8 - i * 17, ink(box(-23, -9, 46, 18, 8, i % 2 ? RING : GOLD)))))
  + each([-62, 62], (x) => rod(`M${x},-94 v-32`, 3.5) + shape(`M${x + 3},-127 l24,8 l-24,9z`, C.chilli, edge(2.5))) + rod('M-80,-94 H80', 9) + ring(0, -98, 0.86);
/**
 * The salt is painted over the glass up to half its height, and the lid then closes the top.
 */
const shaker = () => shade(0, 0, 26) + ink(shape('M-19,0 L-14,-44 H14 L19,0Z', '#E6F3F4') + shape('M-17,-4 L-15,-22 H15 L17,-4Z', '#FFF', FLAT) + shape('M-16,-44 Q-14,-62 0,-62 Q14,-62 16,-44Z', C.steel)) + each([[-6, -52], [0, -56], [6, -52]], ([x, y]) => dot(x, y, 1.6, C.ink));

/**
 * The counter's lattice is two mirrored sets of slanting lines that run on to y 170, just past the
 * lower edge. Four extra points lead the noodle from the last stop to the palace. The last, (202,
 * 50), lies above the palace's foot at y 78, so the palace has to be drawn after the road to hide
 * the loose end. The tins stand 110 to either side of it and go behind.
 */
export const pineappleCity = (road: Road) => ground('#3F6E8C', ['#4E82A3', '#5B90B1'], '#E9C67C') + line(times(14, (i) => `M${-460 + i * 68},-26 l196,196 M${460 - i * 68},-26 l-196,196 `), 2.5, '#DDB365')
  + at(-130, -30, tree(), 0.62) + at(-70, -30, tree(), 0.5) + at(-277, 52, gate()) + way(road, [[76, 66], [140, 98], [196, 84], [202, 50]])
  + at(92, 40, tin(108)) + at(312, 40, tin(124)) + at(202, 78, palace())
  + shape('M-176,170 Q-150,104 -60,112 Q30,88 64,170Z', '#F4F7F2', edge(3.5)) + shape('M-160,170 Q-138,118 -56,124 Q22,104 48,170Z', '#7CC3D2', edge(2.5, '#3E8FA6')) + each([[-110, 146], [-50, 138], [-20, 156]], ([x, y]) => line(`M${x},${y} q8,-6 16,0 t16,0`, 3, '#E3F6F8'))
  + at(2, 152, food('saucer'), 0.8)
  + at(-42, 92, shaker(), 0.86) + at(314, 132, mouse('general', RIM), 0.6) + at(104, 154, mouse('ladder'), 0.66) + at(-345, 160, bush(), 0.6) + at(-204, 156, food('mooncake'), 0.72) + at(214, 154, bush(), 0.6);
