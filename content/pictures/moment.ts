// biome-ignore-all format: a drawing reads best with one shape a line
/** The moment in which somebody receives something: the lid flies off a steamer. */
import { type FigureOptions, food, mouse } from '../art/figures';
import { glint, RIM } from '../art/focal';
import { at, box, C, dot, each, edge, FLAT, GRADES, ink, line, mix, oval, shape, star, times, turned, turnedAt } from '../art/shapes';
import { mark, numbered, type Size, series } from './marks';
import type { PictureSource } from './picture';


/**
 * Draws the scene in separate layers: the light, the lid, the steam, the basket, the guests and
 * the frames of won cards. Lid, steam and basket are drawn in coordinates with a common middle at
 * x 0 and override the centred origin to say where that point lies in their picture. Guests and
 * cards come from series, which takes no extra fields, so these are spread into the finished
 * records afterwards.
 */
const part = (name: string, size: Size, svg: string, more = {}) => mark(`image/form/moment/${name}`, size, svg, more);
const [STRAW, HOOP, SLAT] = ['#E2B56A', '#C98F49', '#C08D45'];

/** A disc of 512, drawn at half its size, since it has no fine details. */
const light = at(0, 0,
  `<clipPath id="disc">${dot(0, 0, 256, C.ink)}</clipPath><g clip-path="url(#disc)">${box(-256, -256, 512, 512, 0, '#23605F')}<g opacity=".17">${
    times(12, (i) => at(0, 190, turned(i * 30, shape('M0,0 L-86,-600 h172z', '#FFE2A0'))))}</g></g>`
  + each([[-230, -82], [228, -98], [-212, 130], [208, 134]], ([x, y], i) =>
    turnedAt(x, y, i * 50, i % 2 ? oval(0, 0, 9, 6, 'none', edge(5, '#8CC152')) : star(0, 0, 10, C.yolk, FLAT))), 0.5);

/**
 * With the origin at [155, 112] the picture covers y -112 to 12, which holds the knob at the top
 * and the hoop that ends at 6.
 */
const lid = ink(shape('M-138,-6 Q-116,-84 0,-88 Q116,-84 138,-6Z', '#EDC985')
  + line('M-98,-10 Q-72,-66 0,-86 M98,-10 Q72,-66 0,-86 M0,-10 V-86 M-112,-42 Q0,-26 112,-42', 3, SLAT)
  + box(-150, -14, 300, 20, 9, HOOP) + oval(0, -94, 22, 12, C.chilli), 4);
/**
 * The last oval has the colour of the puffs and joins them into one cloud. The origin, 146 down in
 * a picture only 92 high, lies below the lower edge: the picture shows y -146 to -54.
 */
const steam = ink(oval(0, -90, 189, 30, '#6B4032'), 4)
  + each([[-140, -92, 26], [-98, -98, 34], [-46, -102, 38], [8, -98, 38], [60, -104, 40], [108, -96, 32], [144, -90, 24]],
    ([x, y, r]) => dot(x, y, r, '#FFF4DC')) + oval(0, -90, 156, 33, '#FFF4DC');
/**
 * The slats follow the bend of the upper hoop: the middle one starts at y -46, the outermost, at x
 * -161 and 161, at about -60.7. The hoops are drawn later and cover the ends.
 */
const basket = ink(shape('M-184,-92 Q-180,-62 0,-62 Q180,-62 184,-92 V-14 Q180,12 0,12 Q-180,12 -184,-14Z', STRAW)
  + times(15, (i) => line(`M${(i - 7) * 23},${-46 - (i - 7) ** 2 * 0.3} v38`, 3, SLAT))
  + shape('M-190,-94 Q-184,-62 0,-62 Q184,-62 190,-94 v18 Q184,-42 0,-42 Q-184,-42 -190,-76Z', HOOP)
  + shape('M-188,-26 Q-182,2 0,2 Q182,2 188,-26 v14 Q182,20 0,20 Q-182,20 -188,-12Z', HOOP), 4);

const CHEER: FigureOptions = { ...RIM, mood: 'shout' };
/**
 * The keys become the file names. The scout is limited to three of its parts and does not share
 * the cheering mood.
 */
const GUESTS = { pepper: food('pepper', CHEER), mooncake: food('mooncake', CHEER), scout: mouse('scout', { ...RIM, only: ['back', 'body', 'face'] }) };

/** The frame of a won card, paler inside than at its rim. */
const frame = (grade: string) => ink(box(-30, -30, 60, 60, 22, grade), 4) + box(-18, -18, 36, 36, 12, mix(grade, C.enamel, 0.62));

/**
 * Cards are numbered from 0, so card_0 has the first grade. An inset of 30 leaves 4 of the 64 to
 * stretch.
 */
export const momentPictures: PictureSource[] = [
  part('light', [260, 260], light),
  part('lid', [310, 124], lid, { origin: [155, 112] }),
  part('steam', [392, 92], steam, { origin: [196, 146] }),
  part('basket', [396, 130], basket, { origin: [198, 104] }),
  part('dusk', [16, 16], box(-9, -9, 18, 18, 0, '#163C3F', 'opacity=".9"'), { border: 4 }),
  part('glint', [32, 32], glint(0, 0, 13)),
  part('name', [28, 20], box(-14, -10, 28, 20, 10, C.ink), { border: [10, 10, 9, 9] }),
  ...series('moment/', GUESTS, [120, 112], (figure) => figure).map((guest) => ({ ...guest, origin: [60, 100] as const })),
  ...series('moment/card_', numbered(GRADES, 0), [64, 64], frame).map((card) => ({ ...card, border: 30 })),
];
