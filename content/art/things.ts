// biome-ignore-all format: a drawing reads best with one shape a line
// What battles show besides food and mice. Bullets are drawn around (0, 0), all others stand on it.
import { cells } from './cells';
import { box, C, dark, dot, each, edge, FLAT, flame, ink, light, line, oval, rod, shape, star, times } from './shapes';

/**
 * SVG applies the list from right to left, so the drawing is first scaled, then turned about its
 * own (0, 0), and last carried to (x, y). A drawing that isn't centred on its origin swings around
 * that point instead of turning in place, which the snow burst uses on purpose.
 */
const moved = (x: number, y: number, turn: number, svg: string, scale = 1) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${svg}</g>`;
/**
 * FLAT is plain attribute text, so the opacity can be appended to it in the same string.
 */
const glint = (x: number, y: number, r: number) => dot(x, y, r, '#FFF', `${FLAT} opacity=".8"`);
/**
 * Fixes the last argument of `rod` at 2, so that the handles, rungs and pipes below share it.
 */
const stick = (path: string, width: number, colour: string) => rod(path, width, colour, 2);

// ---------------------------------------------------------------- bullets and fire, picture by picture
const ball = (r: number, colour: string, more = '') => dot(0, 0, r, colour) + shape(`M${r},0 A${r},${r} 0 0 1 0,${r} Q${r * 0.6},${r * 0.6} ${r},0Z`, dark(colour), FLAT) + more;
/**
 * An entry needs only `svg`. The defaults for the rest stand in the parameters of `bulletFrame`:
 * no spin, looking right, a reach of 28.
 */
interface Bullet {
  /**
   * Must be centred on (0, 0), because `bulletFrame` turns it about that point. It comes without
   * the common outline, which `bulletFrame` adds around the finished picture.
   */
  svg: string;
  /** Degrees by which the bullet turns from picture to picture. Bullets with a point don't turn. */
  spin?: number;
  /**
   * Decides only on which side the puffs trail. The drawing isn't mirrored, so `svg` itself must
   * already point to the left, as the tines of the fork do.
   */
  looksLeft?: boolean;
  /** Half of the picture's width. */
  reach?: number;
}
/**
 * Returns the table unchanged and exists for its types. K is inferred from the keys, so the exact
 * bullet names survive, while each entry is checked as a Bullet and its optional fields can be
 * read even where they are left out.
 */
const bullets = <K extends string>(table: Record<K, Bullet>) => table;
/**
 * With a spin of 90 four pictures make a full turn, with 45 it takes eight. Entries without a spin
 * bob up and down instead. The fire ball turns its flame by -90, which lays the upward direction
 * to the left, behind a bullet that looks right. Wider drawings such as the fork give a larger
 * reach, which also moves their puffs outwards.
 */
export const BULLETS = bullets({
  meatBall: { spin: 90, svg: ball(9, '#C9683C', each([[-3, -4], [4, 1], [-2, 4]], ([x, y]) => dot(x, y, 1.3, '#FFD9A0', FLAT))) },
  iceChip: { spin: 90, svg: shape('M-9,-3 L1,-9 L9,-2 L5,7 L-6,8Z', '#CFEAF2') + line('M1,-8 L0,2 L8,-1 M0,2 L-5,7', 1.8, '#7FB9CC') },
  riceBall: { spin: 45, svg: ball(11, '#FFFBEF', each([[-4, -4], [3, -6], [5, 2], [-2, 4], [-6, 1]], ([x, y]) => oval(x, y, 2.4, 1.3, '#D9CBA8', FLAT)))
    + shape('M-8,7 Q0,1 8,7 Q0,14 -8,7Z', '#6E9E3C', edge(2)) },
  soup: { svg: shape('M13,0 C13,8 6,11 0,11 C-6,11 -9,7 -18,8 C-14,4 -16,0 -20,-4 C-12,-4 -8,-11 0,-11 C7,-11 13,-7 13,0Z', '#F0C46A') + glint(3, -5, 3) + dot(-2, 4, 2.2, C.scallion, FLAT) },
  stench: { reach: 40, svg: shape('M-24,8 a10,10 0 0 1 2,-19 a13,13 0 0 1 24,-5 a11,11 0 0 1 20,9 a9,9 0 0 1 -2,16 q-6,9 -15,3 q-8,8 -17,1 q-7,3 -12,-5z', '#A9C46A')
    + line('M-10,-4 q5,-5 10,0 t10,0 M-8,6 q4,-4 8,0 t8,0', 2.6, '#6F8A38') },
  bean: { spin: 90, svg: ball(7, C.yolk, line('M-2,-3 q3,3 1,6', 1.8, C.yolkDark)) },
  yolk: { spin: 90, svg: ball(9, C.yolk, glint(-3, -3, 2.6)) },
  fireBall: { reach: 34, svg: moved(-3, 0, -90, flame(0, 0), 1.05) + dot(3, 0, 6, '#FFF3C9', FLAT) },
  sesame: { spin: 90, svg: ball(8, '#5B4660', each([[-3, -3], [3, -1], [-1, 4]], ([x, y]) => oval(x, y, 1.8, 1, C.enamel, FLAT))) },
  seed: { svg: shape('M12,0 Q2,-10 -8,-5 Q-11,0 -8,5 Q2,10 12,0Z', '#B9693F') + glint(-2, -2, 2) },
  prawn: { spin: 90, svg: stick('M6,-5 A7,7 0 1 0 4,7', 6, '#F58F6E') + line('M-3,-9 l1,5 M-9,-1 l5,1 M-4,8 l2,-4', 1.8, C.enamel) + shape('M4,7 l8,-5 v9z', C.chilli, edge(2)) },
  iceCube: { spin: 45, looksLeft: true, svg: box(-10, -10, 20, 20, 5, '#CFEAF2') + line('M-5,-4 v5', 2.6, '#FFF') },
  wax: { looksLeft: true, svg: shape('M-11,0 C-11,-7 -5,-9 0,-9 C7,-9 9,-3 17,-1 C10,2 8,9 0,9 C-6,9 -11,6 -11,0Z', '#F6EBD2') + glint(-4, -4, 2.6) },
  fork: { looksLeft: true, reach: 38, svg: stick('M6,0 H30', 4, C.steel) + shape('M8,-6 H-4 M8,0 H-4', 'none')
    + shape('M10,0 q-2,-10 -14,-10 H-26 M10,0 q-2,10 -14,10 H-26 M10,0 H-26', 'none', edge(8)) + shape('M10,0 q-2,-10 -14,-10 H-26 M10,0 q-2,10 -14,10 H-26 M10,0 H-26', 'none', edge(3.4, C.steel)) },
});

/** One picture of a bullet's flight. */
export const bulletFrame = ({ svg, spin = 0, looksLeft = false, reach = 28 }: Bullet, i: number) => {
  // The sign of x on the side the bullet comes from: a bullet that looks right trails its puffs at
  // negative x.
  const behind = looksLeft ? 1 : -1;
  // The farther puff is smaller and fainter. With the default reach of 28 the centres lie 18 and
  // 25 from the middle and the radii are 3.4 and 2.2, so the trail ends at 27.2, just within the
  // half width. A change to the step or the radii has to keep that sum below `reach`. Both puffs
  // jump between 2 above and 2 below the axis from one picture to the next.
  const puff = (k: number) => dot(behind * (reach - 10 + k * 7), i % 2 ? 2 : -2, 3.4 - k * 1.2, '#FFF', `${FLAT} opacity="${0.75 - k * 0.3}"`);
  // The puffs come first, so the bullet covers them, and they stay outside `moved`, so they don't
  // turn with it. A spinning bullet keeps its height: picture 3 with a spin of 90 is turned by
  // 270. One without spin is shifted by 0, -1, 0 or 1 instead. `i` must be a whole number from 0
  // up, since a negative one finds no entry in the list and the `!` only quiets the type checker.
  return times(2, puff) + ink(moved(0, spin ? 0 : [0, -1, 0, 1][i % 4]!, i * spin, svg), 2.5);
};
/** The star of a hit, which grows and fades in three pictures. */
export const hitFrame = (i: number) => `<g opacity="${[1, 1, 0.55][i]}">${moved(0, 0, i * 14, star(0, 0, 14, '#FFF', edge(2.4, C.yolk)) + star(0, 0, 6, C.yolk, FLAT), [0.7, 1.1, 1.3][i])}</g>`;

// ---------------------------------------------------------------- snow, around the middle of its cell
const flake = (x: number, y: number, r: number) => times(3, (i) => moved(x, y, i * 60, line(`M0,${-r} V${r}`, 2, '#7FB9CC')));
/**
 * The two loose flecks stay where they are, while ball and flake turn by 30 a picture. The flake
 * has six equal arms and looks the same after 60 degrees, so picture 2 equals picture 0 and two
 * pictures already make a smooth loop.
 */
export const snowballFrame = (i: number) => each([[24, -24, 6], [33, -33, 4]], ([x, y, r]) => dot(x, y, r, '#FFF', `${FLAT} opacity=".7"`))
  + ink(moved(0, 0, i * 30, dot(0, 0, 19, '#F7FCFD') + flake(0, 0, 10)));
/**
 * Seven lumps, 51 degrees apart, nearly close the circle (7 x 51 = 357) around a point 8 below the
 * middle. They fly outwards and shrink: picture 0 has them 14 out with radius 9, picture 2 has
 * them 28 out with radius 4. At picture 4 the radius would be negative, so `i` has to stay below
 * that.
 */
export const snowBurstFrame = (i: number) => times(7, (k) => moved(0, 8, k * 51, ink(dot(0, -14 - i * 7, 9 - i * 2.5, '#F7FCFD'), 2)));
/**
 * The blue shade is a flat shape laid over the white one. Its right edge stops at 33.5, short of
 * the heap's 35, so it doesn't cover the outline. Eyes, nose and flakes follow because later
 * pieces paint over earlier ones.
 */
export const SNOW_HEAP = ink(shape('M-35,27 C-40,12 -30,4 -28,-4 C-30,-22 -16,-26 -12,-34 C-4,-48 14,-44 18,-30 C30,-24 26,-10 30,-2 C38,8 39,18 35,27 Q0,35 -35,27Z', '#F7FCFD')
  + shape('M33.5,26 Q14,30 -8,29.5 C20,20 22,-4 17,-28 C28,-22 25,-9 29,-1 C36,8 37,18 33.5,26Z', '#C9E2EE', FLAT)
  + line('M-27,-3 Q0,7 29,-2', 2.6, '#9CC6DA') + dot(-6, -24, 2.6, C.ink, FLAT) + dot(8, -25, 2.6, C.ink, FLAT) + shape('M1,-19 l17,4 -16,4z', '#F58A2B', edge(2)) // a snowman for a while
  + flake(-17, 14, 6) + flake(9, 16, 4));

/**
 * Each list holds four pictures and `i` isn't wrapped, so it must be 0 to 3. Width and height
 * change against each other: picture 1 is narrow and tall (1.28 by 1.48), picture 3 wide and low
 * (1.42 by 1.3), so the flame flickers without seeming to grow. The skew leans it to either side,
 * and the spark changes sides halfway through.
 */
export const fireFrame = (i: number) => dot(0, 0, [25, 27, 28, 26][i]!, C.yolk, `${FLAT} opacity=".3"`)
  + ink(`<g transform="translate(0 4) skewX(${[-4, 0, 5, 1][i]}) scale(${[1.35, 1.28, 1.35, 1.42][i]} ${[1.35, 1.48, 1.38, 1.3][i]})">${flame(0, 0)}</g>`, 2.2)
  + dot([-15, -13, 14, 17][i]!, [-8, -16, -10, -18][i]!, 2.4, C.yolk, edge(1.4));

// ---------------------------------------------------------------- things of parts
const ring = (rx: number) => oval(0, -6, rx, rx * 0.3, 'none', edge(3.4, '#FFF')) + oval(0, -6, rx * 0.72, rx * 0.2, 'none', edge(2, '#9AD3D6'));
/**
 * Shared by tail, paws, body and head, which are separate layers and must match where they meet.
 */
const CAT = '#E8923C';
/**
 * `x` is the middle of the paw, and its sole rests on y 0, the ground. Each leg layer takes two
 * paws, at -20 and 10 or at -10 and 22, so the pairs interleave.
 */
const paw = (x: number) => ink(box(x - 6, -16, 12, 16, 5, CAT));

/**
 * Each thing maps layer names to drawings and leaves out the layers it doesn't need; `satisfies`
 * checks this without losing the exact names. Ground is y 0, so nearly everything has a negative
 * y. The ice fills its shape inside a translucent group and then draws the outline again without a
 * fill, which keeps the edge strong while what is behind shows through. Both blowpipes and the
 * javelin put the hand at (43, -46), on top of the shaft, so a redrawn shaft still has to pass
 * there.
 */
export const THING_PARTS = {
  /** A cloud of flour: what is left of a beaten figure. */
  puff: { puff: ink(shape('M-20,-8 a10,10 0 0 1 4,-18 a13,13 0 0 1 24,-4 a10,10 0 0 1 13,14 a9,9 0 0 1 -8,15 q-6,6 -13,1 q-10,5 -20,-8z', '#FFF9EC'), 2.4)
    + line('M-8,-12 q5,5 11,1', 2, C.crust) },
  shovel: { tool: ink(line('M0,-88 V-40', 10) + line('M0,-88 V-40', 5, C.wood) + shape('M-15,-44 H15 L13,-8 Q0,4 -13,-8Z', C.steel)
    + line('M-6,-34 V-14 M6,-34 V-14', 2.4, '#8FA3AD') + box(-5, -94, 10, 14, 4, C.chilli)) },
  wave: { body: ring(34), face: ring(22) },
  sleep: { // beside the sleeper's head, within his own cell
    body: ink(shape('M22,-72 a12,12 0 1 0 11,18 a10,10 0 0 1 -11,-18z', C.yolk), 2.4),
    face: ink(dot(18, -30, 4.5, '#DDF0F4'), 2) + dot(17, -32, 1.4, '#FFF'),
    tool: ink(dot(29, -36, 6.5, '#DDF0F4'), 2) + dot(27, -38, 2, '#FFF'),
  },
  ice: { body: `<g opacity=".72">${shape('M-33,-2 L-36,-68 L-12,-80 L30,-76 L36,-30 L32,0Z', '#BFE6F2')}</g>` + ink(shape('M-33,-2 L-36,-68 L-12,-80 L30,-76 L36,-30 L32,0Z', 'none'))
    + line('M-12,-80 L-8,-58 L30,-76 M-8,-58 L-14,-2', 2.4, '#FFF') + line('M-26,-58 V-40 M18,-50 L26,-62', 4, '#FFF') },
  ladder: { // two chopsticks with tooth-pick rungs, leaning on a food
    body: times(4, (i) => stick(`M${-3 - i * 5},${-12 - i * 17} h20`, 2.2, C.wood)) + stick('M0,0 L-22,-74', 3, C.rim) + stick('M20,0 L-2,-74', 3, C.rim),
  },
  hole: { // gnawed through the tile; now and then somebody looks out
    body: ink(shape('M-31,-22 l5,-11 10,-1 6,-8 11,3 10,-4 7,8 10,3 3,11 -4,11 -10,3 -7,7 -12,-3 -11,3 -6,-7 -9,-4z', '#A8693B') + oval(0, -20, 23, 14, '#2A1A22'))
      + each([[-27, -3, 3], [26, -40, 2.4], [29, -4, 2]], ([x, y, r]) => dot(x, y, r, '#A8693B', edge(1.6))),
    face: dot(-7, -19, 3.6, C.yolk) + dot(5, -19, 3.6, C.yolk),
  },
  steam: { // a length of noodles in boiling broth
    body: ink(oval(0, -8, 36, 11, '#F0C46A'), 2.4) + stick('M-35,-14 q9,-16 18,0 t17,0 t18,0 t17,0', 4, '#FBEBB4'),
    face: ink(shape('M-16,-34 a9,9 0 0 1 3,-17 a11,11 0 0 1 21,-3 a9,9 0 0 1 8,16 q-6,9 -15,4 q-9,6 -17,0z', '#FFF9EC'), 2.2),
  },
  magma: {
    body: cells.magma(-35, -60, 0),
    face: dot(-12, -28, 7, '#FFC65A') + dot(-14, -30, 2.2, '#FFF'),
    tool: dot(14, -16, 6, '#FFC65A') + dot(12, -18, 1.8, '#FFF'),
  },
  cat: { // it sleeps on the stove until it is called
    shadow: oval(0, 0, 40, 8, C.ink, `${FLAT} opacity=".25"`),
    back: line('M-30,-26 C-58,-22 -58,-58 -44,-66', 14) + line('M-30,-26 C-58,-22 -58,-58 -44,-66', 8, CAT) + line('M-47,-63 l3,-3', 8, C.enamel),
    leg1: paw(-20) + paw(10),
    leg2: paw(-10) + paw(22),
    body: ink(shape('M-36,-24 C-38,-48 -14,-50 4,-48 C30,-46 36,-34 32,-18 C28,-8 -30,-6 -36,-24Z', CAT) + line('M-18,-46 v12 M-7,-48 v13 M4,-47 v10', 4.5, '#B8622A')),
    face: ink(shape('M2,-52 L-2,-82 L16,-72 H34 L50,-84 L48,-52 Q48,-32 24,-32 Q0,-32 2,-52Z', CAT) + shape('M14,-42 q10,-10 22,0 q-4,9 -11,9 q-8,0 -11,-9z', C.enamel, FLAT)
      + dot(16, -54, 3.6, C.ink, FLAT) + dot(34, -54, 3.6, C.ink, FLAT) + oval(25, -46, 3.4, 2.4, C.chilliDark, FLAT) + line('M25,-44 v3 M19,-39 q6,4 12,0', 2)
      + line('M6,-48 l-11,-3 M6,-43 l-11,2 M44,-48 l11,-3 M44,-43 l11,2', 1.6)),
    hat: ink(shape('M4,-34 q20,10 40,0 v6 q-20,11 -40,0z', C.rim, edge(2.4)) + dot(25, -25, 4.5, C.yolk, edge(2))),
  },
  tower: { // a casserole on a ring of bricks, with a ladle for a gun
    shadow: oval(0, 0, 42, 8, C.ink, `${FLAT} opacity=".25"`),
    back: ink(stick('M-18,-84 V-122', 3, C.wood) + shape('M-16,-122 h26 l-8,9 8,9 h-26z', C.chilli)),
    body: ink(box(-34, -22, 68, 22, 5, '#BC5942') + line('M-12,-20 v18 M12,-20 v18 M-32,-11 h64', 2.4, '#8C3F30')
      + shape('M-36,-74 H36 Q42,-22 22,-20 H-22 Q-42,-22 -36,-74Z', '#8A5A40') + shape('M36,-74 Q42,-22 22,-20 H4 Q26,-32 22,-74Z', '#6C4331', FLAT)
      + dot(-40, -58, 7, '#8A5A40') + dot(40, -58, 7, '#8A5A40') + oval(2, -46, 13, 12, '#43201D') + flame(2, -45, 0.75)
      + shape('M-40,-74 Q-34,-98 0,-98 Q34,-98 40,-74Z', '#A9714F') + oval(0, -101, 9, 6, C.yolk) + line('M-28,-80 Q-22,-90 -8,-92', 3.4, '#D9AE8C')),
    tool: ink(stick('M16,-66 L44,-74', 6, C.steel) + oval(50, -76, 6, 9, C.steel) + oval(51, -76, 3, 5.5, '#43201D', FLAT)),
  },
  /** Held in the right hand of a person that looks right. */
  blowpipe: { tool: ink(stick('M22,-42 L92,-60', 9, '#9DBB58') + line('M42,-51 l3,9 M62,-56 l3,9', 3, '#6F8A38') + stick('M84,-58 l4,-1', 9, C.chilli) + dot(43, -46, 8, '#FCD9B4'), 4) },
  javelin: { tool: ink(stick('M14,-40 L80,-57', 7, C.porcelain) + stick('M98,-76 L80,-71 Q72,-55 87,-44 L105,-49 M80,-57 L108,-64', 5, C.yolk) + dot(43, -46, 8, '#FCD9B4'), 4) },
  iceBlowpipe: { tool: ink(stick('M22,-42 L92,-60', 9, '#8FC6DA') + line('M42,-51 l3,9 M62,-56 l3,9', 3, '#FFF')
    + shape('M82,-70 l7,7 9,-4 -3,10 7,7 -11,1 -5,9 -4,-10 -10,-1 8,-7z', '#DDF3F8', edge(2.6)) + dot(43, -46, 8, '#FCD9B4'), 4) },
  /** Stars over a card that has been raised. */
  raise: { body: star(0, -92, 15, C.yolk, edge(2.4)), face: star(-22, -74, 9, C.yolk, edge(2)), tool: star(22, -78, 10, C.yolk, edge(2)) },
  /** Dust that rises where a card is put down. */
  landing: { body: each([[-30, -8, 9], [-16, -3, 11], [16, -3, 11], [30, -8, 9], [0, 0, 8]], ([x, y, r]) => ink(dot(x, y, r, '#FFF9EC'), 2.2)) },
  gift: {
    shadow: oval(0, 0, 22, 5, C.ink, `${FLAT} opacity=".25"`),
    body: ink(box(-20, -26, 40, 26, 4, C.chilli) + box(-24, -35, 48, 12, 4, '#E0604A') + box(-5, -35, 10, 35, 0, C.yolk, 'stroke-width="2"')
      + shape('M0,-35 q-19,-1 -14,-11 q8,-6 14,11 q6,-17 14,-11 q5,10 -14,11z', C.yolk)),
  },
  gear: {
    shadow: oval(0, 0, 24, 5, C.ink, `${FLAT} opacity=".25"`),
    body: ink(oval(0, -9, 25, 8, C.rim) + shape('M-18,-10 C-18,-31 -10,-37 0,-37 C10,-37 18,-31 18,-10 Q0,-3 -18,-10Z', C.enamel) + flame(0, -21, 0.6)),
  },
} satisfies Record<string, Partial<Record<string, string>>>;

/** The money-box golem of the town: a clay piggy bank on legs. */
export const GOLEM_PARTS = {
  shadow: oval(0, 0, 56, 11, C.ink, `${FLAT} opacity=".25"`),
  back: line('M52,-72 q18,-4 12,-18 q-10,-4 -8,8', 5),
  leg1: ink(box(-36, -30, 24, 30, 7, '#B9693F'), 4),
  leg2: ink(box(14, -30, 24, 30, 7, '#B9693F'), 4),
  body: ink(shape('M-62,-76 C-62,-118 -30,-138 4,-138 C42,-138 60,-110 60,-74 C60,-36 34,-20 0,-20 C-36,-20 -62,-38 -62,-76Z', '#D98A5A')
    + shape('M60,-74 C60,-36 34,-20 0,-20 C-10,-20 -18,-21 -26,-24 C16,-28 40,-60 34,-128 Q60,-108 60,-74Z', dark('#D98A5A'), FLAT)
    + box(-14, -136, 36, 9, 4, C.ink) + shape('M-44,-120 L-52,-148 L-20,-134Z', '#D98A5A') + shape('M40,-122 L54,-146 L22,-134Z', '#D98A5A')
    + line('M18,-52 l8,-7 5,8 8,-6', 3, light('#D98A5A')), 4),
  face: ink(oval(-30, -74, 20, 15, '#EFA981') + oval(-37, -74, 3.6, 5, C.ink, FLAT) + oval(-24, -74, 3.6, 5, C.ink, FLAT)
    + oval(-42, -98, 5, 7.5, C.ink, FLAT) + oval(-6, -98, 5, 7.5, C.ink, FLAT) + dot(-44, -101, 2.2, '#FFF', FLAT) + dot(-8, -101, 2.2, '#FFF', FLAT)
    + line('M-36,-52 q10,6 20,0', 3.4), 4),
  hat: ink(dot(4, -150, 15, C.yolk) + dot(4, -150, 10, 'none', edge(2.4, C.yolkDark)) + box(0, -154, 8, 8, 1, C.ink), 3), // a coin on its way in
};
