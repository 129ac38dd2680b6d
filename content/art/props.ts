// biome-ignore-all format: a drawing reads best with one shape a line
// The props that lie in the bag, 48 x 48 around (0, 0). Things of one kind share a shape, and differ in colour and in
// one sign.
import { CARD_RAND_ATTR } from '../../src/define';
import type { PropName } from '../tables/propIDs';
import { type IconName, icon } from './icons';
import { at, box, C, dark, dot, each, edge, FLAT, flame, GRADES, ink, light, line, oval, shape, sparkPath, star, times, turned } from './shapes';

/**
 * Sets the width alone. The outline's colour and rounded joins come from the surrounding ink()
 * group, so a shape with THIN outside such a group gets no outline.
 */
const THIN = 'stroke-width="2"';
const ICE = '#5BB7D8';
const BAMBOO = '#E2B56A';
/**
 * at() moves before it scales, so x and y count in the units of the prop, whatever the scale. The
 * outline shrinks with the icon: an inherited width of 3 shows as 1.8 at scale 0.6.
 */
const sign = (name: IconName, x: number, y: number, scale: number) => at(x, y, icon(name), scale);
/**
 * At (15, 15), where shelf() puts it, the disc reaches 15 + 8 = 23, and half of its outline brings
 * it to 24, the very edge of the 48 x 48 field. Moved further out it would leave the field.
 */
const plus = (x: number, y: number) => dot(x, y, 8, C.scallion, THIN) + line(`M${x - 4},${y} h8 M${x},${y - 4} v8`, 2.6, '#FFF');
/**
 * The width of 1.5 replaces the group's 3, which would swallow the thin points of so small a
 * spark.
 */
const glint = (x: number, y: number, r = 6) => at(x, y, shape(sparkPath(r), '#FFF', 'stroke-width="1.5"'));

/**
 * The neck ends at y = -9 and the cloth begins at y = -10. The tie comes last because it runs
 * along y = -9 and hides that seam.
 */
const sack = (cloth: string, tie: string) => shape('M-9,-10 Q-24,2 -18,18 Q0,24 18,18 Q24,2 9,-10Z', cloth)
  + shape('M-12,-20 q12,6 24,0 l-3,11 h-18z', light(cloth)) + line('M-10,-9 h20', 4, tie);
/** A slip of paper with a shield, to be stuck on the stove. */
const charm = (paper: string) => box(-15, -22, 30, 43, 3, paper) + line('M-9,-16 h18 M-9,15 h18', 2.4, C.chilli)
  + shape('M0,-11 l9,3 v7 q-1,8 -9,11 q-8,-3 -9,-11 v-7z', C.chilli, THIN) + line('M-4,-1 l3,4 l6,-7', 2.4, C.enamel);
/**
 * The lid is 3 wider than the box on either side and overlaps it down to y = -3. That leaves the
 * front free from -3 to 20, which is why the gifts below put their signs around y = 8.
 */
const present = (paper: string, band: string) => box(-18, -6, 36, 26, 4, paper) + box(-21, -13, 42, 10, 4, light(paper))
  + shape('M0,-13 q-16,-1 -12,-9 q7,-5 12,9 q5,-14 12,-9 q4,8 -12,9z', band);
/**
 * The arcs have a radius of 5 and span 10, so each is a half circle. Their sweep flag of 0 bends
 * them inwards, as notches; 1 would make them bulge out. The outline is left to the caller's
 * ink().
 */
export const ticket = (paper: string) => shape('M-22,-14 H22 v9 a5,5 0 0 0 0,10 v9 H-22 v-9 a5,5 0 0 0 0,-10z', paper);
/** One more place in the bag. `thing` shows for what. */
const shelf = (wood: string, thing: string) => box(-20, -20, 40, 40, 6, wood) + box(-15, -15, 30, 28, 3, C.enamel, THIN) + thing + plus(15, 15);
/**
 * The stem is drawn first, so leaves may cover its top. Three leaves stand at 0, 120 and 240
 * degrees. Four would stand at 0, 90, 180 and 270, with one straight down over the stem; the extra
 * 45 degrees moves them to the diagonals.
 */
export const leaves = (count: number, colour: string) => line('M1,4 q1,12 9,17', 4)
  + times(count, (i) => turned((i * 360) / count + (count === 4 ? 45 : 0), shape('M0,0 C-17,-10 -9,-25 0,-17 C9,-25 17,-10 0,0Z', colour)))
  + dot(0, 0, 3, light(colour), FLAT);

/**
 * The gems stay without an ink() group here, because gemIcon and propIcon both add it. A new key
 * reaches GemName, gemNames and DRAWINGS at once, but as it gets into DRAWINGS by a spread, the
 * compiler doesn't report a name that PropName lacks. The group around the flame hands it a width
 * of 2, which its scale of 0.7 turns into 1.4.
 */
const GEMS = {
  fireGem: shape('M0,-22 Q20,-2 17,8 Q13,21 0,21 Q-13,21 -17,8 Q-20,-2 0,-22Z', C.chilli) + `<g ${THIN}>${flame(0, 7, 0.7)}</g>`,
  starGem: shape('M0,-22 L21,-6 L13,19 H-13 L-21,-6Z', C.taro) + star(0, 1, 11, C.yolk),
  strongGem: shape('M-10,-19 H10 L19,-10 V10 L10,19 H-10 L-19,10 V-10Z', C.scallion) + shape('M0,-12 L10,0 H4 V11 H-4 V0 H-10Z', C.enamel, THIN),
  catGem: shape('M-12,-19 H12 L22,0 L12,19 H-12 L-22,0Z', '#F09A1E') + oval(0, 6, 7, 5.5, C.enamel, THIN)
    + each([[-9, -3], [-3.5, -9], [3.5, -9], [9, -3]], ([x, y]) => dot(x, y, 3, C.enamel, 'stroke-width="1.6"')),
};
export type GemName = keyof typeof GEMS;
/**
 * Object.keys is typed as string[], hence the cast. The names come in the order in which GEMS
 * lists them.
 */
export const gemNames = Object.keys(GEMS) as GemName[];
/** Each level above the first adds a glint. */
export const gemIcon = (name: GemName, level: number) => ink(GEMS[name] + times(level - 1, (i) => glint(i ? -17 : 17, -17, 8)));

/**
 * Plain SVG in the form that talentIcon takes as `talent`. A sign has to fit the inner disc, 17
 * around (0, -1), and end above y = 14, where the studs begin that are painted over it. The
 * shield, for one, has its point at y = 11.
 */
export const TALENT_SIGNS: Record<number, string> = {
  [CARD_RAND_ATTR.COST]: sign('coin', 0, -2, 0.6),
  [CARD_RAND_ATTR.ATTACK_ADD]: sign('chilli', 0, -2, 0.6),
  [CARD_RAND_ATTR.BULLET_DOUBLE]: dot(-5, 2, 7, C.scallion, THIN) + dot(6, -6, 7, C.scallion, THIN),
  [CARD_RAND_ATTR.HP_INCREASE]: shape('M0,9 C-20,-4 -8,-18 0,-8 C8,-18 20,-4 0,9Z', C.blush, THIN),
  [CARD_RAND_ATTR.HURT_DECREASE]: shape('M0,-14 l11,4 v8 q-2,9 -11,13 q-9,-4 -11,-13 v-8z', C.steel, THIN),
  [CARD_RAND_ATTR.FIRE_DOUBLE]: `<g ${THIN}>${flame(0, 0, 0.8)}</g>`,
};
/** A bottle cap in the colour of the talent's level. It has as many studs as the level says. */
export const talentIcon = (talent: string, level: number) => ink(dot(0, -1, 22, GRADES[level]!) + dot(0, -1, 17, C.enamel, THIN) + talent
  + times(level, (i) => dot((i - (level - 1) / 2) * 10, 18, 4, C.yolk, THIN)));

/**
 * The Record type makes the compiler ask for a drawing for every PropName. All strings are built
 * once, when the module loads, so the helpers and GEMS, being constants, must stay above this
 * table. Within an entry, what is added later is painted on top. The key `charm` doesn't hide the
 * function of that name, which both charm entries call.
 */
const DRAWINGS: Record<PropName, string> = {
  coin: icon('coin'),
  ingot: icon('ingot'),
  diamond: icon('gem'),
  exp: dot(0, 0, 19, C.porcelain) + line('M-9,1 L0,-8 L9,1 M-9,10 L0,1 L9,10', 4.5, C.enamel),
  cheese: icon('cheese'),
  vitality: shape('M-16,0 q-2,-13 8,-12 q8,-9 16,0 q10,-1 8,12z', '#FFF') + shape('M-21,-1 H21 q-1,15 -13,17 v4 h-16 v-4 q-12,-2 -13,-17z', C.chilli)
    + shape('M2,1 l-6,8 h4 l-2,6 l7,-9 h-4z', C.yolk, FLAT),

  flour: sack('#F7EFE0', C.rim) + line('M0,16 V0 M0,5 l-5,-4 M0,5 l5,-4 M0,11 l-5,-4 M0,11 l5,-4', 2.4, C.yolkDark),
  spice: icon('anise'),
  thimble: turned(-12, shape('M-15,14 L-12,-10 Q-10,-19 0,-19 q5,0 8,3 l-2,6 l7,4 L15,14Z', C.steel) + box(-18, 11, 36, 8, 4, '#9FB0B7')
    + each([[-6, -9], [0, -5], [-7, 0], [7, 1], [0, 4]], ([x, y]) => dot(x, y, 1.6, C.ink, FLAT))),
  jujube: each([[-9, -8], [10, -3], [-3, 10]], ([x, y]) => dot(x, y, 11, C.chilli) + dot(x, y, 7, '#F7C58F', FLAT) + star(x, y, 3.6, C.chilliDark, FLAT)),
  clover: leaves(3, C.scallion),
  goldClover: leaves(4, '#F2C53D') + glint(18, -17),
  recipe: box(-15, -17, 30, 34, 3, C.enamel) + box(-19, -22, 38, 8, 4, C.wood) + box(-19, 14, 38, 8, 4, C.wood)
    + line('M-9,10 L9,-10', 2.2) + each([[-4, 4], [4, -4]], ([x, y]) => dot(x, y, 5, C.chilli, THIN)),
  skillBook: icon('book'),
  charm: turned(-6, charm('#F2C53D')),
  boundCharm: turned(-6, charm('#F7EFE0') + line('M-15,12 Q0,18 15,12 M0,15 l-6,7 M0,15 l6,7', 3.5, C.mint) + dot(0, 15, 3.5, C.mint, THIN)),
  transfer: turned(-8, box(-16, -21, 32, 42, 3, '#FFE9B0') + line('M-9,-13 h18 M-9,-7 h11', 2.2, C.muted) + box(-5, -1, 17, 17, 3, C.chilli, THIN) + star(3.5, 8, 5.5, C.enamel, FLAT)),
  talentWater: shape('M0,-22 Q19,0 17,8 Q14,21 0,21 Q-14,21 -17,8 Q-19,0 0,-22Z', ICE) + line('M-9,8 q5,-5 9,0 t9,0', 3, '#FFF') + glint(16, -14),
  talentSeal: shape('M-6,2 Q-4,-6 -9,-11 a10,10 0 1 1 18,0 Q4,-6 6,2Z', C.taro) + box(-17, 1, 34, 13, 4, C.yolk) + box(-15, 14, 30, 6, 2, C.chilli),

  rename: box(-22, -11, 40, 28, 5, C.enamel) + dot(-11, 1, 5, C.blush, THIN) + line('M-2,9 h12 M-16,10 h9', 2.2, C.muted)
    + at(12, -8, turned(35, box(-3, -16, 6, 20, 2, C.rim, THIN) + shape('M-4,4 h8 q1,7 -4,12 q-5,-5 -4,-12z', C.ink, THIN))),
  loudspeaker: turned(-18, box(-15, 4, 8, 14, 3, C.wood) + shape('M-21,-6 H-10 L11,-17 V17 L-10,6 H-21Z', C.chilli) + oval(11, 0, 5, 17, C.yolk) + line('M21,-7 q4,7 0,14', 2.5)),
  battleSlot: box(-22, -15, 44, 29, 6, C.chilli) + box(-17, -10, 34, 19, 3, C.enamel, THIN) + sign('stage', -2, 0, 0.42) + plus(15, 13),
  cardShelf: shelf(C.porcelain, sign('card', 0, -1, 0.55)),
  equipShelf: shelf(C.taro, sign('equip', 0, 0, 0.58)),
  materialShelf: shelf(C.scallion, sign('garlic', 0, -1, 0.55)),
  propShelf: shelf('#D08D4E', sign('sauce', 0, 0, 0.55)),
  speed: shape('M-12,-17 H12 Q12,-5 3,0 Q12,5 12,17 H-12 Q-12,5 -3,0 Q-12,-5 -12,-17Z', '#DDF0F2') + shape('M-6,-8 H6 L0,-1Z M-9,15 Q0,3 9,15Z', C.yolkDark, FLAT)
    + box(-16, -22, 32, 6, 3, C.rim) + box(-16, 16, 32, 6, 3, C.rim),
  doubleExp: turned(-12, box(-19, -18, 25, 34, 5, light(C.porcelain))) + turned(8, box(-7, -17, 26, 35, 5, C.porcelain) + line('M-1,0 l7,-7 l7,7 M-1,9 l7,-7 l7,7', 3.5, C.enamel)),
  monthCard: box(-22, -15, 44, 31, 6, C.night) + shape('M-3,-9 a10,10 0 1 0 7,15 a9,9 0 0 1 -7,-15z', C.yolk, THIN) + star(12, -5, 4.5, C.enamel, FLAT),
  wish: icon('garlic') + star(15, -13, 7, C.yolk),

  starterGift: shape('M-8,-8 Q-24,-2 -21,12 Q-19,20 0,20 Q19,20 21,12 Q24,-2 8,-8Z', C.porcelain) + shape('M0,-8 q-18,0 -15,-13 q11,-1 15,13 q4,-14 15,-13 q3,13 -15,13z', light(C.porcelain))
    + dot(0, -8, 4, C.porcelain) + each([[-12, 7], [0, 12], [12, 7], [0, 2]], ([x, y]) => dot(x, y, 2.2, C.enamel, FLAT)),
  lunchBox: line('M-17,-4 V-14 q0,-7 7,-7 h20 q7,0 7,7 V-4', 4) + box(-20, 5, 40, 15, 5, C.chilliDark) + box(-20, -9, 40, 15, 5, C.chilli) + box(-5, 1, 10, 9, 2, C.yolk, THIN),
  beginnerCards: present(C.rim, C.yolk) + dot(0, 8, 7, C.yolk, THIN),
  xiaolongGift: present(C.scallion, C.chilli) + dot(0, 8, 7, C.chilli, THIN),
  iceGift: present(ICE, C.enamel) + line('M0,1 v14 M-6,4.5 l12,7 M6,4.5 l-12,7', 2.4, '#FFF'),
  eggGift: present(C.scallion, C.enamel) + dot(-5, 8, 6, C.yolk, THIN) + dot(5, 8, 6, C.yolk, THIN),
  bunGift: present(C.taro, C.yolk) + shape('M-9,14 q-1,-10 9,-13 q10,3 9,13z', C.enamel, THIN),
  coinBag: sack('#C98A4E', C.chilli) + sign('coin', 0, 7, 0.5),
  coinGift: sign('coin', -9, -10, 0.62) + sign('coin', 9, -12, 0.62) + box(-21, -5, 42, 24, 5, BAMBOO) + line('M-10,1 v12 M0,1 v12 M10,1 v12', 2.2, dark(BAMBOO)),
  diamondGift: sack(C.rim, C.yolk) + sign('gem', 0, 7, 0.52),
  chest: icon('chest') + shape('M-9,-15 l-2,-9 l6,4 l5,-6 l5,6 l6,-4 l-2,9z', C.yolk, THIN),
  pickleJar: shape('M-10,-14 Q-23,-6 -19,9 Q-17,20 -10,21 H10 Q17,20 19,9 Q23,-6 10,-14Z', '#8A4B33') + shape('M-14,-11 q-1,-11 14,-11 q15,0 14,11z', C.chilli)
    + at(0, 5, turned(45, box(-7, -7, 14, 14, 2, C.yolk, THIN))) + dot(0, 5, 2.4, C.ink, FLAT),
  pickChest: box(-21, -18, 42, 38, 6, C.rim) + each([[-16, -13, C.chilli], [2, -13, C.enamel], [-16, 3, C.enamel], [2, 3, C.yolk]], ([x, y, fill]) => box(x, y, 14, 12, 3, fill, THIN)),
  key: icon('key'),
  cookGift: present(C.scallion, C.enamel),
  coatGift: present(C.taro, C.enamel),
  trialCard: turned(-10, ticket(ICE) + sign('card', 0, 0, 0.5)),
  gemChip: shape('M-6,-20 L10,-12 L4,4 L-14,-2Z', C.scallion) + shape('M12,-2 L21,8 L12,19 L2,12Z', light(C.scallion))
    + shape('M-18,7 L-5,10 L-9,20 L-20,16Z', dark(C.scallion)) + line('M-5,-13 L-8,-6', 2.4, '#FFF'),
  ...GEMS,
};

/**
 * Gives the outline of 3 to whatever sets none itself. The result is a fragment around (0, 0), not
 * a whole SVG document. For a gem it equals gemIcon at level 1, which adds no glint.
 */
export const propIcon = (name: PropName) => ink(DRAWINGS[name]);

// ---------------------------------------------------------------- what players wear
/** Laid flat: the sleeves, the body and what is on its front. */
export const garment = (cloth: string, front: string) => ink(
  shape('M-8,-19 L-23,-10 L-19,3 L-14,1 V21 H14 V1 L19,3 L23,-10 L8,-19 Q0,-13 -8,-19Z', cloth) + front);
/**
 * It has no ink() of its own, so it needs a group that sets the outline's colour. It spans 20 and
 * fits the body of garment(), 28 across, as its `front`. The parameter `sign` is ready SVG and
 * hides the function sign() in here.
 */
export const apron = (colour: string, sign: string) => shape('M-7,-11 H7 V-3 L10,0 V19 H-10 V0 L-7,-3Z', colour, THIN) + sign;
/**
 * Drawn lying flat, then turned so that its mouth points up to the right. Flat, the pea would
 * reach x = 29.5; turned by 40 degrees it ends near 23.7, within the 48 x 48 field.
 */
export const blowpipe = (wood: string, pea: string) => ink(turned(-40, box(-25, -5, 40, 10, 3, wood) + line('M-12,-5 v10 M2,-5 v10', 2.2) + box(11, -7, 6, 14, 2, C.chilli, THIN) + dot(25, 0, 4.5, pea, THIN)));
/**
 * A finished string, not a function. The band is one circle stroked twice, 9 wide in the group's
 * dark colour and then 4 wide in copper, which leaves 2.5 of outline on both sides. rod() does the
 * same for paths.
 */
export const ring = ink(dot(0, 6, 13, 'none', 'stroke-width="9"') + dot(0, 6, 13, 'none', 'stroke="#D9925A" stroke-width="4"') + dot(0, -11, 9, C.scallion) + dot(-3, -14, 2.4, '#FFF', FLAT));
/**
 * The disc comes after the ribbon and covers its lower end. An emblem has to be centred on (0, 8)
 * like the disc and stay within the inner radius of 11. The default star keeps its red whatever
 * the ribbon's colour.
 */
export const medal = (ribbon = C.chilli, emblem = star(0, 8, 8, C.chilli, edge(2))) => ink(shape('M-12,-24 H12 L6,2 H-6Z', ribbon) + dot(0, 8, 16, C.yolk) + dot(0, 8, 11, '#FFE2A0', THIN) + emblem);
/** Two cabbage leaves that meet at (0, 0), 150 across. */
export const wings = (outline = 3) => `<g ${edge(outline)}>${each([1, -1], (side) => `<g transform="scale(${side} 1)">${
  shape('M0,0 Q4,-38 32,-50 Q46,-64 62,-52 Q80,-48 73,-28 Q80,-8 58,-3 Q48,14 28,6 Q12,12 0,0Z', '#8CC152')
  + line('M4,-3 Q30,-18 58,-40 M26,-16 q2,-14 8,-22 M36,-23 q12,4 22,2', 4, '#E3F1C4')}</g>`)}</g>`;
