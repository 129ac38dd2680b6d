// biome-ignore-all format: a drawing reads best with one shape a line
// Chapters as stretches of the kitchen counter, 1280 x 720, with a noodle from stage to stage. They are open above the counter.
import type { Road } from '../tables/chapter';
import { food, mouse } from './figures';
import { icon } from './icons';
import { bricks, fade, glow } from './scenery';
import { at, box, C, dot, each, edge, FLAT, flame, flip, ink, line, oval, rod, shape, times } from './shapes';
import { bush, tree } from './town';

/**
 * Glazed crockery, from the sink and the guard's bowl to the tea set. The saucers use it too, so a
 * new shade changes all the chapters here.
 */
const CHINA = '#F4F7F2';
const PEWTER = '#8FA3AD';
const FROST = '#F7FCFD';
/** The height at which the noodle passes from one chapter to the next. */
const BORDER_Y = 480;

/**
 * Spots of one shared colour without an outline of their own. A spot that needs an edge, like the
 * bubble in `foam`, is drawn with `dot` beside them.
 */
const dots = (list: readonly (readonly [x: number, y: number, r: number])[], colour: string) => each(list, ([x, y, r]) => dot(x, y, r, colour, FLAT));

/** A smooth line through points. */
const curve = (points: Road) => `M${points[0]}${each(points.slice(1), (to, i) => {
  const [from, before = from, after = to] = [points[i]!, points[i - 1], points[i + 2]];
  const pull = (p: Road[number], a: Road[number], b: Road[number]) => p.map((v, k) => (v + (b[k]! - a[k]!) / 4.6).toFixed(1));
  return `C${pull(from, before, to)} ${pull(to, after, from)} ${to}`;
})}`;
/**
 * The same curve is drawn three times, and the order matters: a brown shadow 3 units lower, a dark
 * cord 20 wide, then a cream one 14 wide that leaves 3 units of dark edge on each side. All are
 * shifted down, so a point at 480 gives a noodle centred on 494, which lies on the saucers and not
 * across the middle of a stage.
 */
export const noodle = (points: Road) => at(0, 17, line(curve(points), 22, '#9A6A3A')) + at(0, 14, line(curve(points), 20) + line(curve(points), 14, '#FFEFC2'));
/**
 * One saucer for each stage of the road, but not for the extra points that chapters add to lead
 * the noodle in and out. Chapters draw the saucers last, as they have to cover the noodle. The
 * plate's centre is 18 below the stage, 4 below the noodle's, and the shadow shows 6 units under
 * its rim.
 */
export const saucers = (road: Road) => each(road, ([x, y]) => oval(x, y + 24, 47, 20, C.ink, 'opacity=".25"') + oval(x, y + 18, 46, 20, CHINA, edge()) + oval(x, y + 18, 36, 14, 'none', edge(2.5, C.porcelain)));
/**
 * Closes the upper end of a chapter's ground. The grounds begin at 186 and the pale ledge covers
 * 176 to 192, so it must be drawn after them to hide their upper edge. Its shadow ends at 200.
 */
const counter = (ground: string) => ground + box(0, 176, 1280, 16, 0, '#E7DCC5') + box(0, 192, 1280, 8, 0, C.ink, 'opacity=".2"');
/** The light on a chapter: warm from the stove, cold where the mice are. */
const daylight = () => fade('light', [0, 176, 1280, 544], [[0, '#FFB23E', 0.2], [0.4, '#FFB23E', 0], [0.68, '#2B2A5E', 0], [1, '#2B2A5E', 0.3]]);

/** The kitchen's wall behind all chapters. */
export const wall = (joint: string, tones: readonly [string, string]) => box(0, -240, 1800, 440, 0, joint) + bricks(0, -296, 1804, 496, [64, 48], tones)
  + fade('cold', [900, -240, 900, 440], [[0, '#2B2A5E', 0], [1, '#2B2A5E', 0.4]]);

// ---------------------------------------------------------------- from the stove past the sink
const tap = () => rod('M0,-14 V-130 Q0,-190 -62,-190 Q-124,-190 -124,-130 V-112', 34, C.steel, 4)
  + line('M-8,-30 V-130 M-131,-132 Q-130,-186 -80,-196', 6, '#FFF')
  + ink(box(-150, -122, 52, 24, 8, PEWTER) + box(-42, -20, 84, 30, 12, PEWTER) + box(18, -70, 34, 16, 5, C.steel)
    + box(48, -92, 18, 60, 9, C.chilli) + box(-25, -80, 50, 36, 10, C.steel), 4);
/**
 * The right handle only; `keep` adds a flipped copy for the left. Both ends, at x 90 and 78, lie
 * inside the colander's outline, so the handles have to be drawn before it.
 */
const handle = () => rod('M90,-72 h22 q12,0 12,-12 v-6 q0,-12 -12,-12 h-34', 6, PEWTER, 3.5);
/** The mice's keep: a colander upside down on a pile of plates. */
const keep = () => handle() + flip(handle())
  + ink(times(3, (i) => box(-122 + i * 7 + (i % 2) * 6, -20 - i * 18, 244 - i * 14, 20, 10, i % 2 ? '#9CC3E4' : CHINA))
  + shape('M-92,-62 Q-92,-168 0,-168 Q92,-168 92,-62Z', C.steel) + shape('M90,-64 Q90,-150 28,-164 Q66,-130 60,-64Z', '#9FB0B8', FLAT)
  + each([[-62, -92], [-48, -122], [-22, -142], [-20, -120], [8, -146], [22, -122], [46, -126], [62, -94], [-42, -96], [42, -98]], ([x, y]) => dot(x, y, 4.5, '#5F7079', FLAT))
  + box(-104, -70, 208, 16, 8, PEWTER) + shape('M-26,-54 v-26 a26,26 0 0 1 52,0 v26z', '#2A1A22') + line('M-13,-55 v-44 M0,-55 v-49 M13,-55 v-44', 3.5, C.wood)
  + box(-34, -178, 68, 14, 6, PEWTER), 4);
/**
 * The foot of the pole is at (0, 0), and the cloth flies to the right with a notch 10 deep. Camps
 * draw the flag first and put its foot a little below their upper edge, so that the roof hides the
 * end of the pole.
 */
const flag = () => rod('M0,0 V-66', 4) + ink(shape('M4,-66 h44 l-10,14 l10,14 h-44z', C.chilli), 4);
/** The guard's camp: a rice bowl upside down, a chopstick for a flagpole. */
const camp = () => at(0, -80, flag()) + ink(box(-26, -96, 52, 18, 5, C.porcelain)
  + shape('M-78,0 Q-76,-82 0,-84 Q76,-82 78,0Z', CHINA) + shape('M76,-2 Q74,-66 30,-78 Q54,-50 50,-2Z', '#C9DCE6', FLAT) + box(-82, -10, 164, 14, 7, C.porcelain)
  + line(`M-66,-26 ${'q5.5,-9 11,0 t11,0 '.repeat(6)}`, 3.5, C.porcelain) + shape('M-20,4 v-32 a20,20 0 0 1 40,0 v32z', C.yolk), 4);
/**
 * The green layer overlaps the yellow one by 6 units and covers its upper edge. The holes stay
 * between -20 and -6, inside the yellow part, whose visible area starts at -28.
 */
const sponge = () => ink(box(-58, -34, 116, 36, 10, '#F2D06B') + box(-58, -48, 116, 20, 9, C.scallion), 3.5) + dots([[-34, -12, 4], [-6, -17, 3], [20, -10, 5], [42, -16, 3]], '#D5AA45');
/**
 * (x, y) is the centre of the leftmost bubble, not of the whole heap, which spreads to the right.
 * `scale` also stretches the distances: at 1.1 the single bubble floats 33 right and about 42 up,
 * not 30 and 38.
 */
const foam = (x: number, y: number, scale = 1) => at(x, y, dots([[0, 0, 15], [20, -8, 19], [42, 1, 13], [16, 8, 13]], '#F2FBF8') + dot(30, -38, 7, 'none', edge(2.5, '#F2FBF8')), scale);
/**
 * Built from the back to the front, from its upper left corner. The water starts 26 below the
 * basin's upper edge, which leaves a dark strip of the far side in sight. The jet and the tap
 * belong together: at a scale of 0.85 the spout's mouth ends near y -75 around x 227, just where
 * the jet begins at -76. Whoever moves the tap must move the jet too, and the foam at 180 and 232
 * that hides where it ends in the water.
 */
const sink = () => box(4, 12, 536, 306, 70, C.ink, 'opacity=".2"') + box(0, 0, 536, 306, 70, CHINA, edge(4)) + box(12, 12, 512, 282, 60, 'none', edge(3, C.porcelain))
  + box(24, 22, 488, 262, 50, '#2A7480', edge()) + box(26, 48, 484, 234, 48, '#3E9AA3')
  + each([[50, 170], [210, 254], [400, 250], [340, 84], [450, 210], [220, 148]], ([x, y]) => line(`M${x},${y} q9,-7 18,0 t18,0`, 3, '#9AD3D6'))
  + shape('M212,-76 h28 q2,100 10,166 h-48 q8,-66 10,-166z', '#BFE8E6', edge(3, '#2A7480')) + line('M221,-56 v56 M232,6 v52', 4, '#FFF')
  + at(332, 8, tap(), 0.85) + foam(180, 94, 1.1) + foam(232, 98) + foam(36, 66, 0.8) + foam(456, 268, 0.8);

/**
 * The order is the depth: ground and sink, then the light that tints only these, then the noodle,
 * buildings and figures, and the saucers on top. The noodle starts at x 130, under the stove wall
 * that is drawn later and reaches to 150, so it seems to come out from behind it. Its last two
 * points share a height, which lets it cross the right border at 1280 level. A keeper stands on
 * its keep by numbers alone: the colander at 348 is 178 high, so its top is at 170 and the general
 * is placed at 174.
 */
export const stoveCity = (road: Road) =>
  counter(box(0, 186, 1280, 534, 0, '#D9AE72') + times(9, (i) => line(`M0,${236 + i * 58} q320,${i % 2 ? 14 : -12} 640,0 t640,0`, 2.5, '#C99B5F')))
  + at(440, 250, sink()) + daylight() + noodle([[130, 410], ...road, [1272, BORDER_Y], [1320, BORDER_Y]])
  + box(0, 176, 150, 544, 0, '#AE4F3A') + bricks(0, 180, 146, 544, [62, 34], ['#BC5942', '#C9674A']) + box(142, 176, 14, 550, 5, '#E7DCC5')
  + ink(shape('M28,700 v-70 a44,44 0 0 1 88,0 v70z', '#4A2420'), 4) + flame(72, 668, 2.2)
  + at(1126, 348, keep()) + at(1126, 174, mouse('general', { rim: true }), 0.92)
  + at(282, 272, camp()) + at(182, 254, tree(), 0.8) + at(388, 344, food('stove')) + at(196, 712, bush(), 0.8) + at(190, 492, icon('garlic'))
  + at(654, 680, sponge()) + foam(684, 630, 0.6) + at(762, 684, icon('anise', 0.8)) + at(530, 690, icon('chilli', 0.9))
  + at(540, 396, food('saucer')) + at(540, 376, food('xiaolong')) + at(884, 410, mouse('cork')) + at(1180, 596, mouse('thimble')) + at(1214, 700, mouse('yarn'))
  + saucers(road);

// ---------------------------------------------------------------- from the toaster round the wok to the freezer
const slice = (x: number, y: number) => at(x, y, shape('M-34,0 V-52 Q-48,-58 -42,-74 Q0,-96 42,-74 Q48,-58 34,-52 V0Z', '#C9803A')
  + shape('M-25,0 V-56 Q-36,-62 -33,-69 Q0,-85 33,-69 Q36,-62 25,-56 V0Z', '#FBE0A6', FLAT));
/** The guard's camp in a toaster. */
const toaster = () => at(74, -104, flag()) + ink(slice(-42, -76) + slice(20, -64) + box(92, -72, 26, 14, 6, C.enamel) + box(-96, -112, 192, 108, 30, C.chilli)
  + shape('M94,-16 V-82 Q92,-108 64,-110 Q76,-70 68,-16Z', C.chilliDark, FLAT) + line('M-76,-72 q0,-22 22,-22', 6, '#F7B5A3') + box(-104, -16, 208, 20, 9, C.steel)
  + shape('M-20,4 v-42 a20,20 0 0 1 40,0 v42z', C.yolk) + dot(-54, -46, 10, C.enamel) + dot(50, -46, 10, C.enamel), 4);
/**
 * The flames come first, so the pan covers their tips. Their height follows the round bottom: the
 * middle one stands at 104, the outer ones at 104 - 9 * 4 = 68. The spices are laid on the oil
 * last.
 */
const wok = () => glow('heat', '#FF9A2E', 0, 40, 250, 150, 0.6) + times(7, (i) => flame((i - 3) * 42, 104 - Math.abs(i - 3) ** 2 * 4, 1.5))
  + rod('M-150,-14 q-36,-2 -32,18 q4,16 36,10', 7, PEWTER) + flip(rod('M-150,-14 q-36,-2 -32,18 q4,16 36,10', 7, PEWTER))
  + ink(shape('M-156,0 Q-140,92 0,94 Q140,92 156,0Z', '#4B4A55') + oval(0, 0, 156, 62, '#6C6B78') + oval(0, 4, 136, 48, '#E2552B'), 4)
  + oval(0, 8, 104, 32, '#F0782E', FLAT) + each([[-84, 10, 9], [-50, -12, 6], [72, 18, 10], [98, -2, 5], [20, 30, 6]], ([x, y, r]) => dot(x, y, r, C.yolk, edge(2.4, C.chilliDark)))
  + at(-26, 16, icon('chilli', 0.9)) + at(40, -6, icon('anise', 0.7));
/**
 * A cap of frost, centred on x 0, with teeth hanging from y 0. Each tooth takes 32 units, long and
 * short by turns, so `width` should be a multiple of 32 for the teeth to end at the right edge:
 * 224 gives seven. The rest of the path goes back over the top with rounded corners of 16 each.
 */
const icicles = (width: number) => shape(`M${-width / 2},0 ${times(width / 32, (i) => `l8,0 l8,${i % 2 ? 22 : 36} l8,${i % 2 ? -22 : -36} l8,0 `)}v-10 q0,-16 -16,-16 h${32 - width} q-16,0 -16,16z`, FROST);
/** The mice's second keep: the freezer, with its door ajar. */
const freezer = () => ink(box(-108, -176, 216, 176, 18, '#BFE3EE') + shape('M106,-16 V-160 H78 V-2 H92Z', '#93C4D8', FLAT) + box(-84, -124, 14, 66, 7, PEWTER)
  + shape('M-34,0 v-54 a38,38 0 0 1 76,0 v54z', '#1F2A4A') + at(0, -160, icicles(224)), 4) + dots([[-6, -48, 4.5], [14, -48, 4.5]], C.yolk);
/**
 * The cube stands on (x, y). The glint is drawn outside `ink`, so it stays a plain white stroke.
 */
export const cube = (x: number, y: number, scale = 1) => at(x, y, ink(box(-20, -38, 40, 38, 9, '#D8F1F7')) + line('M-11,-16 v-12 h10', 3.5, '#FFF'), scale);

/**
 * The road forks here, so there are two noodles: one runs through all stages to the freezer's
 * door, the other leaves from the last stage for the next chapter. The second needs at least one
 * stage in `road`, and that stage's saucer covers the fork. The sheet of frost begins at 200,
 * right under the ledge's shadow, and comes before the light and the noodle, which lie over it.
 */
export const ovenHeights = (road: Road) =>
  counter(box(0, 186, 1280, 534, 0, '#96604A') + bricks(0, 190, 1284, 540, [128, 76], ['#B0755A', '#BC8262']))
  + shape('M1280,200 H900 Q860,270 940,340 Q990,400 960,480 Q940,560 1030,600 Q1070,660 1040,720 H1280Z', '#DCEEF2', edge(4, '#A9CFDC'))
  + daylight() + box(-6, 176, 14, 550, 5, '#43303A')
  + noodle([[-40, BORDER_Y], [8, BORDER_Y], ...road, [1070, 350]]) + noodle([road.at(-1)!, [1200, 500], [1272, BORDER_Y], [1320, BORDER_Y]]) + at(632, 466, wok(), 0.96)
  + at(1070, 366, freezer()) + at(1070, 184, mouse('empress', { rim: true }), 0.9)
  + at(290, 300, toaster()) + at(464, 290, food('flourBag')) + at(84, 290, tree()) + at(80, 700, bush()) + at(130, 620, food('egg'))
  + at(792, 300, mouse('baron'), 0.9) + at(570, 690, icon('garlic')) + at(630, 680, icon('chilli', 0.9))
  + cube(1230, 380) + cube(1206, 404, 0.7) + cube(930, 340, 0.8) + at(1226, 610, mouse('sock')) + cube(1240, 704, 0.9)
  + saucers(road);

// ---------------------------------------------------------------- over the tea table, through the basket, up the rice
/** The ground, the seam to the chapter before, and the noodle from border to border. */
const stretch = (ground: string, road: Road, end: Road = [[1272, BORDER_Y], [1320, BORDER_Y]]) =>
  counter(ground) + daylight() + box(-6, 176, 14, 550, 5, '#43303A') + noodle([[-40, BORDER_Y], [8, BORDER_Y], ...road, ...end]);
/**
 * Stands on (0, 0), 52 wide and 60 high: 34 of wall and an arch of radius 26. The mice's keeps
 * leave it dark, while the teacup passes a yellow for the guard. It has no outline unless it is
 * drawn inside `ink`.
 */
const gate = (colour = '#2A1A22') => shape('M-26,0 v-34 a26,26 0 0 1 52,0 v34z', colour);

/**
 * The pleats lean towards the middle the further out they are: the first starts at -38 and shifts
 * 6 to the right, the third is upright, the last starts at 38 and shifts 6 to the left. The
 * crust's oval then covers their side of the upper edge.
 */
const tart = (x: number, y: number, scale = 1) => at(x, y, ink(shape('M-56,-30 L-42,8 Q0,22 42,8 L56,-30Z', '#D08D4E') + times(5, (i) => line(`M${(i - 2) * 19},-14 l${(2 - i) * 3},24`, 2.5, '#A06238'))
  + oval(0, -30, 58, 22, '#E9B871') + oval(0, -30, 44, 14, C.yolk)) + dots([[-14, -32, 6], [12, -27, 4], [22, -35, 3]], '#B9692A'), scale);
/** A teapot that the mice hold as their keep. */
const teapot = () => rod('M92,-112 q62,-6 54,44 q-6,34 -56,34', 14, CHINA, 4) + ink(shape('M-86,-44 Q-136,-50 -140,-128 h26 Q-110,-92 -84,-92Z', CHINA)
  + shape('M-70,0 Q-116,-50 -96,-104 Q-76,-150 0,-150 Q76,-150 96,-104 Q116,-50 70,0Z', CHINA) + shape('M68,-2 Q112,-52 94,-104 Q82,-134 44,-144 Q92,-80 44,-2Z', '#C9DCE6', FLAT)
  + line(`M-88,-96 ${'q5.5,-9 11,0 t11,0 '.repeat(8)}`, 4, C.porcelain) + box(-52, -164, 104, 20, 10, C.porcelain) + gate(), 4);
/**
 * Flag and handle come before the cup, which hides the pole's foot and the handle's ends. The gate
 * is scaled to 39 by 45 to fit under the rim, and rests at -4, where the cup meets its saucer.
 */
const teacup = () => at(30, -70, flag()) + rod('M62,-58 q34,0 30,20 q-4,18 -40,16', 7, CHINA) + ink(oval(0, -4, 96, 16, CHINA) + shape('M-68,-76 Q-66,-8 -30,-4 H30 Q66,-8 68,-76Z', CHINA)
  + oval(0, -76, 68, 13, '#B9692A') + at(0, -4, gate(C.yolk), 0.75), 4);
/**
 * The check comes from overlap alone: stripes both ways have an opacity of 0.22, and where they
 * cross, the two together cover about 0.39.
 */
const gingham = () => box(0, 186, 1280, 534, 0, '#F7E6D8') + times(11, (i) => box(i * 120 + 20, 186, 60, 534, 0, '#D9675A', 'opacity=".22"')) + times(5, (i) => box(0, 226 + i * 108, 1280, 54, 0, '#D9675A', 'opacity=".22"'));

/**
 * Without an `end` of its own, the noodle runs on to the right border. Everything after `stretch`
 * lies over it, and the teapot's lid at 350 - 164 = 186 carries the baron at 188.
 */
export const teaPlain = (road: Road) =>
  stretch(gingham(), road) + at(1090, 350, teapot()) + at(1090, 188, mouse('baron', { rim: true }), 0.9) + at(290, 330, teacup()) + at(440, 316, food('teapot'))
  + tart(640, 560, 1.5) + tart(700, 262, 0.8) + tart(860, 286, 0.6) + tart(690, 686, 0.7) + cube(120, 660) + cube(156, 690, 0.7)
  + at(980, 520, mouse('umbrella')) + at(1232, 700, mouse('spring')) + saucers(road);

/**
 * Stands on (0, 0). The leaves are drawn first and reach 6 units into the root, which covers their
 * lower end.
 */
const carrot = (x: number, y: number, scale = 1) => at(x, y, ink(shape('M0,-50 Q-34,-92 -22,-116 Q-4,-100 0,-70 Q2,-112 22,-124 Q32,-90 0,-50Z', C.scallion)
  + shape('M-24,0 Q-34,-56 0,-56 Q34,-56 24,0 Q0,8 -24,0Z', '#F0862E')) + line('M-16,-34 h14 M4,-18 h14', 3, '#C4601C'), scale);
/** A hollow pumpkin that the mice hold as their keep. */
const pumpkin = () => ink(box(-14, -176, 28, 40, 8, '#5E8A34') + each([[-66, '#D9741F'], [66, '#C4601C'], [-34, '#F0862E'], [34, '#E07C26'], [0, '#F59A3A']], ([x, colour]) => oval(x, -74, 56, 76, colour)) + gate(), 4);
/**
 * Each repeat is one wave up and one down, 160 wide, so eight of them span exactly 1280. A wider
 * ground needs more repeats.
 */
const wicker = () => box(0, 186, 1280, 534, 0, '#8FA854') + times(9, (i) => line(`M0,${230 + i * 58} ${'q40,-16 80,0 t80,0 '.repeat(8)}`, 3, '#7C9646'));

/** The pumpkin stands so far left that it is out of sight beside the last chapter, whose buttons would lie over it. */
export const basketJungle = (road: Road) =>
  stretch(wicker(), road) + times(6, (i) => at(60 + i * 132, 262 + (i % 2) * 22, i % 2 ? bush() : tree(), i % 2 ? 1.7 : 1.1))
  + at(1000, 290, bush(), 1.2) + at(1130, 270, tree(), 1.1) + at(826, 360, pumpkin()) + at(826, 196, mouse('empress', { rim: true }), 0.9) + carrot(620, 420, 1.1) + carrot(1090, 400) + carrot(850, 500, 0.8) + carrot(110, 690)
  + at(270, 560, food('zongzi')) + at(712, 706, bush(), 0.9) + at(560, 520, icon('garlic')) + at(1210, 690, mouse('ladder')) + saucers(road);

/**
 * Scatters grains by remainders instead of chance, so a picture is the same each time it is drawn.
 * Grain 3 of the rice heap has 411 % 340 = 71 and 477 % 200 = 77, which puts it at (-99, 187),
 * turned by 141 degrees. Only the centres keep inside `w` and `h`; a grain can stick out by its
 * half length of 8. Neither size may be 0.
 */
const grains = (x: number, y: number, w: number, h: number, count: number) => times(count, (i) =>
  `<g transform="translate(${x + ((i * 137) % w)} ${y + ((i * i * 53) % h)}) rotate(${(i * 47) % 180})">${oval(0, 0, 8, 3.6, '#FFFDF4', edge(1.6, '#CBB88E'))}</g>`);
/**
 * The band goes over both the cloth, which ends at -104, and the rice, which starts at -108, and
 * so hides the seam between them.
 */
const sack = (x: number, y: number, scale = 1) => at(x, y, ink(shape('M-58,0 Q-76,-70 -44,-104 H44 Q76,-70 58,0 Q0,12 -58,0Z', '#C9A46A') + shape('M-44,-108 Q0,-150 44,-108Z', '#FFFDF4')
  + box(-54, -114, 108, 22, 11, '#B58E52') + shape('M0,-74 l26,26 l-26,26 l-26,-26z', C.chilli), 4), scale);
/**
 * The mice's home: a heap of rice, with the wooden measure for a castle. The map ends here, so the close button rests
 * right of it.
 */
const riceHeap = () => ink(shape('M-350,330 Q-260,250 -200,130 Q-130,10 0,0 Q120,10 210,130 Q250,180 300,210 V330 Q-60,380 -350,330Z', '#F6F0DC'), 4) + grains(-170, 110, 340, 200, 46);
/**
 * Wider above than below, 192 against 140, with the rim laid over its upper edge. The rim's top is
 * at -124, which is what the two mice on it are placed by.
 */
const measure = () => ink(shape('M-70,0 L-96,-112 H96 L70,0Z', '#A8693B') + shape('M68,-2 L93,-110 H58 L44,-2Z', '#8E5330', FLAT) + box(-104, -124, 208, 20, 6, '#C98A52') + gate(), 4);

/**
 * Heap and loose grains are handed over as part of the ground, so that the light and the noodle
 * fall on them. The own `end` replaces the points at the border: the noodle stops at (1000, 310),
 * by the gate of the measure that stands at 306. Its rim is then at 182, and both mice stand at
 * 184, about 47 to either side of the middle.
 */
export const riceMountain = (road: Road) =>
  stretch(box(0, 186, 1280, 534, 0, '#B8925C') + bricks(0, 190, 1284, 540, [320, 60], ['#C6A26C', '#CEAC78']) + at(990, 220, riceHeap()) + grains(160, 400, 640, 300, 30), road, [[1000, 310]])
  + at(1000, 306, measure()) + at(954, 184, mouse('general', { rim: true }), 0.8) + at(1048, 184, mouse('empress', { rim: true }), 0.8)
  + at(270, 320, camp()) + at(390, 370, food('hotpot')) + sack(540, 320) + sack(670, 300, 0.8) + sack(100, 704, 0.8) + at(1214, 500, mouse('drummer')) + saucers(road);

// ---------------------------------------------------------------- what the screens show
/** A square of a chapter, from (x, 0) on, as a picture of 256 with round corners. */
export const cover = (svg: string, x: number) => `<clipPath id="cover">${box(0, 0, 256, 256, 10, C.ink)}</clipPath><g clip-path="url(#cover)">${at(-x * 0.66, 0, svg, 0.66)}</g>`
  + box(1, 1, 254, 254, 10, 'none', edge(2, C.crust));
/** The pot that marks a stage, with room for its number. */
export const pot = (colour: string) => ink(box(-23.5, -8, 47, 8, 4, C.enamel) + shape('M-20,-13 H20 V12 q0,10 -10,10 h-20 q-10,0 -10,-10z', colour)
  + dot(0, -19.5, 3, C.chilli) + shape('M-21,-12 Q0,-24 21,-12z', C.enamel), 2.6);
/** A bamboo steamer that stands on (0, 0). */
export const basket = () => ink(box(-56, -44, 112, 44, 8, '#E2B56A') + times(5, (i) => line(`M${(i - 2) * 20},-32 v20`, 2.5, '#C08D45'))
  + box(-61, -46, 122, 13, 6, '#C98F49') + box(-61, -11, 122, 11, 5, '#C98F49'));
/**
 * Separate from `basket`, with another origin: the lid's lower edge is at y 20, not 0. To sit on
 * the basket's upper band at -46 it has to be placed at -66.
 */
export const basketLid = () => ink(shape('M-50,20 Q-42,-12 0,-14 Q42,-12 50,20Z', '#EDC985') + line('M-26,16 Q-20,-6 0,-12 Q20,-6 26,16 M0,16 V-12', 2.5, '#C08D45') + oval(0, -17, 11, 6, '#C98F49'));
/**
 * The rice comes first, and the bowl's rim at -2 covers its lower edge at -1. Rice and foot reach
 * about equally far from (0, 0), so the bowl is centred there.
 */
export const riceBowl = () => ink(shape('M-17,-1 q-2,-12 8,-12 q9,-10 18,0 q10,0 8,12z', '#FFF') + shape('M-21,-2 H21 Q19,14 8,16 v4 h-16 v-4 Q-19,14 -21,-2Z', C.porcelain)
  + line('M-12,6 q4,4 8,0 q4,-4 8,0 q4,4 8,0', 2, '#CFE3F2'));
/**
 * The sand is one path with two parts, a heap at the bottom and a funnel that starts halfway down
 * the upper bulb, so the timer looks as if it is running. The caps overlap the glass by 2 units to
 * hide its ends.
 */
export const eggTimer = () => ink(shape('M-12,-16 H12 Q12,-4 3,0 Q12,4 12,16 H-12 Q-12,4 -3,0 Q-12,-4 -12,-16Z', C.mint)
  + shape('M-8,14 Q0,2 8,14z M-6,-8 h12 l-6,6z', C.yolkDark, FLAT) + box(-16, -21, 32, 7, 3, C.chilli) + box(-16, 14, 32, 7, 3, C.chilli));
/** A guard at a signpost, which is a chopstick with three arms. */
export const signpost = () => oval(0, 76, 100, 9, C.ink, 'opacity=".3"') + rod('M44,76 V-76', 8)
  + ink(shape('M14,-68 h68 l16,14 l-16,14 h-68z', C.scallion) + shape('M76,-32 h-66 l-16,14 l16,14 h66z', C.taro) + shape('M18,4 h64 l16,14 l-16,14 h-64z', C.chilli))
  + at(-54, 76, food('zongzi', { rim: true }), 1.2);
