// biome-ignore-all format: a drawing reads best with one shape a line
// The signs of the town's features, 48 x 48 around (0, 0) like all icons.
import { at, box, C, dot, each, FLAT, flame, line, oval, shape, star, turned } from './shapes';

/**
 * For small inner parts, where a full outline would swallow the colour.
 */
const THIN = 'stroke-width="2"';
const WATER = '#7CC6DE';
/** A line with an outline of its own. */
const rod = (path: string, colour: string, width = 3.5) => line(path, width + 4.5) + line(path, width, colour);
/**
 * `apart` is measured from the middle, so the default of 4 puts the eyes 8 from each other.
 */
const eyes = (x: number, y: number, apart = 4) => each([-apart, apart], (side) => dot(x + side, y, 1.5, C.ink, FLAT));
/**
 * Body and eyes are drawn around (0, 0) and moved together, so the face keeps its place.
 */
const dumpling = (x: number, y: number, colour: string) =>
  at(x, y, shape('M-10,7 Q-12,-4 -3,-6 L0,-10 L3,-6 Q12,-4 10,7 Q0,10 -10,7Z', colour, 'stroke-width="2.4"') + eyes(0, 2, 3.5));
/**
 * A sixth of a disc of radius 19: the corners at 9.5 and 16.5 lie about 19 from the centre and 30
 * degrees to each side. Slice 0 is centred on the top.
 */
const slice = (i: number, colour: string) => turned(i * 60, shape('M0,0 L-9.5,-16.5 A19,19 0 0 1 9.5,-16.5Z', colour, THIN));

/**
 * As with the buildings, later parts cover earlier ones. These entries return their parts without
 * the `ink` wrapper that buildings have.
 */
export const TOWN_ICONS = {
  cauldron: () => line('M-19,0 h-3 M19,0 h3', 5) + shape('M-17,-3 H17 Q20,19 0,19 Q-20,19 -17,-3Z', C.taro) + box(-20, -7, 40, 7, 3, '#A98BD0')
    + star(0, -15, 8, C.yolk) + dot(-13, -15, 2.5, C.mint, THIN) + dot(13, -17, 3, C.mint, THIN) + line('M-11,5 q0,6 5,8', 2.5, '#D9C8EE'),
  // The ribbons mirror each other and cross. Their lower ends at y -2 vanish behind the disc,
  // which starts at -6.
  medal: () => shape('M-15,-20 h11 L6,-2 h-11z', C.rim) + shape('M15,-20 h-11 L-6,-2 h11z', C.chilli) + dot(0, 7, 13, C.yolk) + star(0, 7.5, 7.5, C.enamel),
  // Drawn level and then turned as a whole, which keeps the coordinates simple.
  dumbbell: () => turned(-25, rod('M-21,0 H21', C.wood) + box(-18, -13, 10, 26, 4, C.chilli) + box(8, -13, 10, 26, 4, C.chilli)
    + line('M-14,-8 v7 M12,-8 v7', 2, C.blush)),
  phone: () => box(-12, -20, 24, 40, 5, C.porcelain) + box(-8, -15, 16, 25, 2, C.mint, THIN) + line('M-4,-3 l3,4 l5,-8', 3, '#3F7A22') + dot(0, 15, 1.8, C.enamel, FLAT),
  pass: () => box(-20, -14, 40, 29, 4, C.enamel) + dot(-9, -3, 5, '#FCD9B4', THIN) + shape('M-16,10 q0,-7 7,-7 q7,0 7,7z', C.rim, THIN) + line('M4,-5 h10 M4,2 h10 M4,8 h6', 2.5, C.muted),
  // Pieces go from the bottom up at steps of 11 and are 15 high, so each covers the top of the one
  // below by 4.
  skewer: () => turned(35, rod('M0,-21 V22', C.wood, 2.5) + each([[10, C.scallion], [-1, C.enamel], [-12, C.blush]], ([y, colour]) => oval(0, y, 10, 7.5, colour) + eyes(0, y, 3.5))),
  // Only the tube and its fuse are turned. The spark and the rays are placed by hand, so a new
  // angle means moving them as well.
  cracker: () => turned(25, line('M0,-12 q0,-6 -6,-6', 2.5) + box(-9, -11, 18, 31, 3, C.chilli) + box(-9, -6, 18, 5, 0, C.yolk, THIN) + box(-9, 10, 18, 5, 0, C.yolk, THIN))
    + star(-3, -17, 7, C.yolk) + line('M-17,-6 l-4,1 M-15,3 l-3,3 M17,-16 l3,-3', 2.5, C.yolkDark),
  // All three steps end at y 18. The middle one comes last and overlaps its neighbours by 1, which
  // leaves no gaps.
  podium: () => box(-20, 4, 14, 14, 2, C.steel) + box(6, 8, 14, 10, 2, '#D08D4E') + box(-7, -3, 14, 21, 2, C.yolk) + star(0, -13, 8, C.chilli),
  // The beam tips to the left, from -14 down to -12, and the left pan hangs 4 lower than the
  // right. Move beam, strings and pans together.
  scales: () => rod('M0,-17 V16', C.wood, 2.5) + box(-9, 14, 18, 5, 2, C.wood) + line('M-14,-12 l-7,15 M-14,-12 l7,15 M14,-14 l-7,13 M14,-14 l7,13', 1.8) + line('M-14,-12 L14,-14', 4)
    + shape('M-22,3 h16 q-1,7 -8,7 q-7,0 -8,-7z', C.rim) + shape('M6,-1 h16 q-1,7 -8,7 q-7,0 -8,-7z', C.chilli),
  // The coin is painted first, so the packet hides its lower part and it seems to stick out.
  redPacket: () => turned(8, dot(3, -16, 6, C.yolk) + box(-14, -14, 28, 34, 4, C.chilli) + shape('M-14,-10 q0,-4 4,-4 h20 q4,0 4,4 v4 Q0,5 -14,-6z', '#E0604A') + dot(0, 0, 5.5, C.yolk, 'stroke-width="2.4"')),
  // The caps are last because they cover the ends of the glass at -16 and 16.
  hourglass: () => shape('M-11,-16 H11 Q11,-4 3,0 Q11,4 11,16 H-11 Q-11,4 -3,0 Q-11,-4 -11,-16Z', C.mint) + shape('M-6,-8 H6 L0,-1Z M-8,14 Q0,3 8,14Z', C.yolkDark, FLAT)
    + box(-15, -21, 30, 6, 3, C.chilli) + box(-15, 15, 30, 6, 3, C.chilli),
  // The pearls sit 1 above the three tips of the crown's path, so both lists of points have to
  // agree.
  crown: () => shape('M-16,11 L-20,-10 L-9,-2 L0,-16 L9,-2 L20,-10 L16,11Z', C.yolk) + box(-17, 10, 34, 7, 3, C.yolkDark) + dot(0, 2, 4, C.chilli, THIN)
    + each([[-20, -11], [0, -17], [20, -11]], ([x, y]) => dot(x, y, 3, C.enamel, THIN)),
  // The red half follows the left side of the inner circle and returns through the middle in an S.
  // Its radius must equal the 14.5 of that circle. Each soup carries a dot in a contrasting
  // colour.
  twinPot: () => line('M-19,0 h-3 M19,0 h3', 6) + dot(0, 0, 19, C.steel) + dot(0, 0, 14.5, C.enamel, THIN) + shape('M0,-14.5 A14.5,14.5 0 0 0 0,14.5 C9,12 9,2 0,0 C-9,-2 -9,-12 0,-14.5Z', C.chilli, THIN)
    + dot(3, -7, 2.5, C.scallion, FLAT) + dot(-3, 7, 2.5, C.yolk, FLAT),
  // The strip is rounded only on its left, to match the corners of the panel; its right edge is a
  // straight divider.
  sideBar: () => box(-19, -16, 38, 32, 5, C.enamel) + shape('M-5,-16 v32 h-9 q-5,0 -5,-5 v-22 q0,-5 5,-5z', C.rim) + line('M-14,-8 h4 M-14,0 h4 M-14,8 h4', 2.5, C.enamel) + star(7, 0, 8, C.yolk),
  steamer: () => box(-19, 0, 38, 17, 4, C.wood) + line('M-19,9 h38', 2) + shape('M-20,0 Q-18,-15 0,-15 Q18,-15 20,0Z', '#F3DCA6') + line('M-6,-14 q-4,6 -4,14 M6,-14 q4,6 4,14', 1.6, C.muted) + oval(0, -17, 5, 3.5, C.chilli),
  calendar: () => box(-17, -15, 34, 33, 4, C.enamel) + shape('M-17,-5 v-6 q0,-4 4,-4 h26 q4,0 4,4 v6z', C.chilli) + line('M-8,-20 v8 M8,-20 v8', 4) + line('M-8,6 l6,6 l11,-12', 4.5, C.scallion),
  // The water's half width of 20 is that of the bowl's rim, so it closes the bowl exactly.
  wishBowl: () => shape('M-20,1 Q-18,19 0,19 Q18,19 20,1Z', C.porcelain) + oval(0, 1, 20, 6, WATER) + line('M-10,12 q5,-3 10,0 q5,3 10,0', 2, C.enamel)
    + dot(0, -12, 8, C.yolk) + box(-2, -14, 4, 4, 0, C.ink, FLAT) + line('M-12,-5 l-3,-4 M12,-5 l3,-4', 2.5, C.porcelain),
  // Six colours fill the circle at 60 degrees each, so another count needs a different `slice`.
  // The unfilled disc then draws one outline over the thin slice edges. The pointer stays outside
  // the shifted group and reaches 6 into the wheel.
  wheel: () => at(0, 2, each([C.chilli, C.enamel, C.rim, C.yolk, C.enamel, C.porcelain], (colour, i) => slice(i, colour)) + dot(0, 0, 19, 'none') + dot(0, 0, 4, C.yolk, THIN))
    + shape('M-6,-22 H6 L0,-11Z', C.yolk, 'stroke-width="2.4"'),
  // The half circles of radius 5 bend inwards and form the notches. The star sits left of the
  // middle because the dashes at x 8 mark off a stub.
  ticket: () => turned(-18, shape('M-20,-12 H20 v7 a5,5 0 0 0 0,10 v7 H-20 v-7 a5,5 0 0 0 0,-10z', C.taro) + line('M8,-8 v3 M8,-1.5 v3 M8,5 v3', 2, C.enamel) + star(-4, 0.5, 7.5, C.yolk)),
  token: () => line('M0,14 v8 M-4,14 l-2,7 M4,14 l2,7', 3, C.chilli) + shape('M0,-22 L14,-12 L11,15 H-11 L-14,-12Z', C.yolkDark) + shape('M0,-16 L9,-9 L7,10 H-7 L-9,-9Z', C.enamel, THIN) + flame(0, 0, 0.5),
  // The clapper is painted before the bell, so only its lower part shows. The ringing marks don't
  // turn with the bell.
  bell: () => turned(14, dot(0, 15, 5, C.chilli) + dot(0, -17, 4, C.chilli) + shape('M-17,12 Q-11,7 -11,-3 Q-11,-15 0,-15 Q11,-15 11,-3 Q11,7 17,12Z', C.yolk) + line('M-5,-8 q-2,4 -1,9', 2.5, '#FFF'))
    + line('M-18,-12 q-3,4 -3,8 M19,-8 q3,4 2,8', 2.5, C.rim),
  // A square looks the same after 90 degrees, so three of them at 0, 30 and 60 make an even star
  // of twelve points.
  rosette: () => shape('M-9,4 L-14,21 l7,-3 l4,4 L1,6Z M9,4 L14,21 l-7,-3 l-4,4 L-1,6Z', C.chilli) + at(0, -6, each([0, 30, 60], (degrees) => turned(degrees, box(-12, -12, 24, 24, 3, C.porcelain, 'stroke-width="2.4"'))) + dot(0, 0, 9, C.yolk, THIN)),
  // The upper edge zigzags between -13 and -17, and the fold lines start at its corners at x -7
  // and 7.
  map: () => shape('M-20,-13 l13,-4 l14,4 l13,-4 v30 l-13,4 l-14,-4 l-13,4z', C.dough) + line('M-7,-17 v30 M7,-13 v30', 1.6, C.crust) + line('M-14,9 q2,-9 9,-7 q7,2 9,-3', 2.5, C.rim) + line('M8,-9 l7,7 M15,-9 l-7,7', 3, C.chilli),
  // The paper goes between the box and its lid, so the lid covers its foot and it seems to slide
  // in.
  ballot: () => box(-18, 0, 36, 19, 3, C.rim) + box(-10, -19, 20, 22, 2, C.enamel) + line('M-5,-10 l4,4 l6,-8', 3, C.chilli) + box(-20, -1, 40, 7, 3, C.mint),
  potShield: () => shape('M-17,-15 Q0,-23 17,-15 V1 Q15,15 0,21 Q-15,15 -17,1Z', C.rim) + shape('M-11,-11 Q0,-16 11,-11 V1 Q10,10 0,14 Q-10,10 -11,1Z', C.enamel, THIN) + flame(0, 1, 0.62),
  // Both turn around (0, 0), by 38 and -38, so they cross there, with the fork on top.
  duel: () => turned(38, box(-3, 4, 6, 19, 3, C.chilli) + shape('M-3,5 V-23 Q9,-14 6,5Z', C.steel))
    + turned(-38, rod('M0,-8 V4 M-6,-21 v7 q0,6 6,6 q6,0 6,-6 v-7 M0,-21 v12', C.steel, 2) + box(-3, 4, 6, 19, 3, C.porcelain)),
  // Roof and base come after the pillars and cover their ends.
  temple: () => each([-12, 0, 12], (x) => box(x - 3.5, -6, 7, 20, 0, C.enamel, 'stroke-width="2.4"')) + shape('M-20,-6 L0,-20 L20,-6Z', C.blush) + box(-20, 13, 40, 6, 2, C.steel) + dot(0, -11, 2.6, C.yolk, 'stroke-width="1.6"'),
  mirror: () => turned(22, box(-3.5, 8, 7, 15, 3, C.yolkDark) + oval(0, -6, 15, 16, C.yolk) + oval(0, -6, 10.5, 11.5, WATER, THIN) + line('M-7,-2 q3.5,-4 7,0 q3.5,4 7,0 M-4,-11 l4,-3', 2.2, '#FFF')),
  // The loop is one path, so `rod` lays the whole outline before the colour, and no dark line cuts
  // through the crossing.
  noodleLoop: () => rod('M0,0 C-6,-14 -19,-11 -19,0 C-19,11 -6,14 0,0 C6,-14 19,-11 19,0 C19,11 6,14 0,0Z', C.yolk, 4.5) + star(0, -16, 5, C.chilli),
  // The brows drop towards the middle, from 1 to 4, which gives the angry look.
  mouseChief: () => each([-13, 13], (x) => dot(x, -6, 8, '#A89AA8') + dot(x, -6, 3.5, C.blush, FLAT)) + shape('M-14,3 Q-13,-8 0,-8 Q13,-8 14,3 Q11,15 0,20 Q-11,15 -14,3Z', '#A89AA8')
    + shape('M-8,-7 l-2,-12 l6,4 l4,-7 l4,7 l6,-4 l-2,12z', C.yolk, 'stroke-width="2.4"') + line('M-9,1 l6,3 M9,1 l-6,3', 2.2) + eyes(0, 7, 5) + dot(0, 15, 2.6, C.ink, FLAT),
  fourBuns: () => dumpling(-10, -8, C.enamel) + dumpling(10, -8, C.blush) + dumpling(-10, 9, '#A5CF6B') + dumpling(10, 9, C.yolk),
  // The board lies level, while handle and blade tilt together. The blade follows the handle to
  // hide where they join.
  cleaver: () => box(-18, 8, 36, 11, 4, '#D08D4E') + turned(-18, box(5, -15, 17, 6, 3, C.chilli) + box(-18, -16, 25, 23, 3, C.steel) + dot(-12, -10, 2, C.ink, FLAT) + line('M-14,2 h17', 2, '#FFF')),
  // The large star is last, so it stands in front of the other two.
  threeStars: () => star(-12, 8, 10, C.yolk) + star(12, 8, 10, C.yolk) + star(0, -6, 14, C.yolk),
};

/** A cook's glove that points to the right, 76 x 52. */
export const finger = () => shape('M-22,-12 Q-14,-22 -4,-22 q5,2 1,9 H28 q7,0 7,6 q0,6 -7,6 H10 q5,4 0,8 q4,5 -2,8 q2,6 -6,7 H-10 Q-18,22 -22,14Z', '#FFF')
  + line('M10,-1 H1 M10,7 H1 M8,15 H0', 2) + box(-35, -15, 14, 33, 4, C.chilli);
