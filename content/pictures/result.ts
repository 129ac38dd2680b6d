/** The result of a battle, and the other screens that lie over one: pause, drops and match. */
import { food, mouse } from '../art/figures';
import { sulk } from '../art/figures/people';
import { large, RIM } from '../art/focal';
import { type IconName, icon } from '../art/icons';
import { toast } from '../art/kit';
import { beam, gong, rays, stick, TITLES, within } from '../art/result';
import { at, box, C, dot, edge, FLAT, flame, flip, ink, light, line, oval, shape, star, turned } from '../art/shapes';
import { mark, numbered, type Size, series } from './marks';
import type { PictureSource } from './picture';

/**
 * Draws the pictures of two groups of screens: the result of a battle, and what lies over a battle
 * or comes before it. The constants are SVG text composed while the module loads, so a piece must
 * stand above the drawings that use it. Both exported lists pass the text to mark, directly or
 * through part and series, and therefore expect drawings around (0, 0). Where series is given a
 * numbered list, the order of that list decides the file names, starting at 1.
 */
const part = (name: string, size: Size, svg: string, border?: PictureSource['border']) =>
  mark(`image/form/result/${name}`, size, svg, { border });
/**
 * The opacity applies to the group as a whole, so shapes that overlap inside it do not add up.
 * FLAT is inherited by the shapes that set nothing of their own.
 */
const faint = (opacity: number, svg: string) => `<g opacity="${opacity}" ${FLAT}>${svg}</g>`;

/**
 * The position gives the file number: the stove is guard_1, the chestnut guard_4.
 */
const GUARD = ['stove', 'xiaolong', 'mooncake', 'chestnut'] as const;
const MICE = ['drummer', 'thimble', 'scout', 'cork'] as const;
const CONDITIONS: IconName[] = ['guild', 'timer', 'card'];
const CONFETTI = [star(0, 0, 11, C.yolk, FLAT), oval(0, 0, 10, 7, 'none', edge(5, '#8CC152')), dot(0, 0, 6, C.blush)];
/**
 * Shared by guards and mice. Their figures are placed at y 60, which leaves 15 to the lower edge.
 */
const CROWD: Size = [150, 150];

/**
 * Two separate faint discs do add up: the outer ring has an opacity of 0.3, the inner disc about
 * 0.69, from 1 - 0.7 x 0.45. The rays reach to 210 and are cut at the rim of 199.
 */
const glory =
  faint(0.3, dot(0, 0, 199, C.rim)) +
  faint(0.55, dot(0, 0, 150, C.rim)) +
  within('glory', dot(0, 0, 199, C.ink), faint(0.14, rays(210, C.mint)));
/**
 * The lighter box covers the darker one except for the lowest 16, which reads as the thickness of
 * the board.
 */
const board = ink(box(-58, -8, 116, 32, 14, '#B9743C') + box(-58, -24, 116, 32, 14, '#E0B278'), 4);
/**
 * The given y is the upper edge and the middle is on x 0, so the caller moves it sideways with at.
 */
const shelf = (width: number, y: number) => ink(box(-width / 2, y, width, 20, 8, '#E0B278'), 3);
const emptyPlate =
  ink(oval(0, 8, 78, 26, C.enamel) + oval(0, 6, 50, 14, '#FFF', edge(2, C.crust)), 3) +
  stick('M-20,0 L84,-26', 4, C.chilli, 2) +
  stick('M-14,8 L92,-12', 4, C.chilli, 2);
/**
 * The figure is placed 4 below the upper edge of the shelf and drawn after it, so that it stands
 * on the board and not behind it.
 */
const training =
  shelf(420, 82) +
  at(0, 86, food('xiaolong', { rim: true, mood: 'brave' }), 1.7) +
  at(-140, 46, icon('card', 1.6)) +
  at(142, 46, icon('book', 1.6)) +
  at(-140, -30, icon('rise')) +
  at(142, -30, icon('rise'));

/**
 * The glow reaches from y -130 to 102, which sets the height of 264: a centred picture of that
 * size begins at -132.
 */
const platter =
  faint(0.3, dot(0, -14, 116, C.yolk)) +
  ink(
    shape('M-40,70 h80 l16,30 h-112z', C.steel) +
      oval(0, 62, 116, 20, C.enamel) +
      oval(0, 60, 84, 11, '#FFF', edge(2, C.crust)),
    4,
  );
const newLevel = faint(0.3, dot(0, 0, 112, C.yolk)) + at(0, 100, food('xiaolong', { rim: true, mood: 'shout' }), 2.2);

/**
 * Insets with zeros at the end stretch a picture in width alone: the board keeps 30 at the left
 * and right and stretches the 60 between them. The titles and the confetti are finished drawings
 * already, so their draw function returns them unchanged.
 */
export const resultPictures: PictureSource[] = [
  part('dusk', [16, 16], box(-9, -9, 18, 18, 0, '#163C3F', 'opacity=".94"'), 4),
  part('rays', [402, 402], glory),
  part('gong', [460, 480], gong()),
  part('beam', [620, 56], beam()),
  part('post', [56, 556], stick('M13,-263 L-13,263', 16, '#B9743C')),
  part('board', [120, 54], board, [30, 30, 0, 0]),
  part('strip', [212, 64], box(-104, -30, 208, 60, 30, C.rimDark, edge())),
  part('banner', [384, 54], toast('', 380)),
  part('mark', [32, 28], box(-16, -13, 32, 26, 13, C.chilli), [14, 14, 0, 0]),
  part('shelf', [64, 64], box(-30, -30, 60, 60, 20, C.night, edge(2, '#3F8983')), 24),
  part('empty_plate', [200, 80], emptyPlate),
  part('platter', [240, 264], platter),
  part('sulk', [64, 56], at(-11, 110, sulk())),
  part('new_level', [240, 260], newLevel),
  part('training', [430, 220], training),
  ...series('result/', TITLES, [296, 148], (svg) => svg),
  ...series('result/condition_', numbered(CONDITIONS), [48, 48], (name) => dot(0, 0, 22, C.enamel) + icon(name, 0.68)),
  ...series('result/confetti_', numbered(CONFETTI), [28, 28], (svg) => svg),
  ...series('result/guard_', numbered(GUARD), CROWD, (name) =>
    at(0, 60, food(name, { rim: true, mood: 'shout' }), 1.2),
  ),
  ...series('result/mouse_', numbered(MICE), CROWD, (name) => at(0, 60, mouse(name, { rim: true }), 1.1)),
];

/**
 * Starts at the lower end and rises by 64 in two opposite bends.
 */
const steam = (x: number, y: number) => faint(0.6, line(`M${x},${y} q-12,-16 0,-32 q12,-16 0,-32`, 6, C.enamel));
/**
 * The cup ends at y 111, 1 below the upper edge of the shelf, so no gap shows between them. The
 * pause sign is drawn last.
 */
const teaBreak =
  shelf(270, 110) +
  steam(74, 40) +
  steam(96, 30) +
  at(-40, 114, food('stove', { rim: true, mood: 'sleepy' }), 1.9) +
  ink(
    shape('M52,62 H118 Q118,100 98,104 v7 H72 v-7 Q52,100 52,62Z', C.porcelain) +
      line('M64,80 q5,5 10,0 t10,0 t10,0 t10,0', 2.5, '#CFE3F2'),
    3,
  ) +
  at(0, -112, dot(0, 0, 38, C.enamel, edge(4)) + icon('pause', 1.1));

/**
 * The pale edge lies inside the dark outline that ink adds around the shape.
 */
const tower = (colour: string) =>
  ink(
    shape('M-15,24 L-12,-6 H-19 V-23 h9 v6 h5 v-6 h10 v6 h5 v-6 h9 V-6 H12 L15,24Z', colour, edge(2.5, C.enamel)) +
      shape('M-5,23 v-11 q5,-8 10,0 v11z', C.ink, FLAT),
    2.5,
  );
/**
 * The translucent box ends 5 lower than the tray and shows there as its shadow. Both lie within
 * the inset of 26 at the corners, so stretching does not distort them.
 */
const handTray =
  box(-30, -27, 60, 58, 18, C.ink, 'opacity=".35"') +
  box(-30, -30, 60, 56, 18, C.night, edge(2.5)) +
  box(-25, -25, 50, 46, 14, 'none', edge(2, '#3F8983'));

/** The left one of two banners that meet at a slant. */
const banner = (colour: string) => {
  // One outline serves three times: as the coloured ground, as the shape that cuts the rays and
  // the dark floor, and at the end as a bare edge that covers where they were cut.
  const cloth = (fill: string, more = '') =>
    shape('M-290,-210 H318 L278,0 L318,210 H-290 q-30,0 -30,-30 V-180 q0,-30 30,-30Z', fill, more);
  return (
    cloth(colour) +
    within(
      'cloth',
      cloth(C.ink),
      at(-20, 0, faint(0.22, rays(460, light(colour)))) + box(-330, 128, 660, 90, 0, C.ink, 'opacity=".35"'),
    ) +
    at(-20, 0, shelf(440, 104)) +
    cloth('none', edge(5))
  );
};
/**
 * The origin lies on the handle, so two ladles turned by 38 degrees either way cross there.
 */
const ladle = ink(
  box(-6, -30, 12, 130, 6, C.wood) + oval(0, -62, 27, 36, C.steel) + oval(2, -62, 16, 25, '#9FADB4', FLAT),
  4,
);
/**
 * The order matters: the pale disc comes after the ladles and hides their crossing, and the flame
 * lies on the disc.
 */
const versus =
  star(0, 6, 124, C.yolk, edge(5)) +
  turned(-38, ladle) +
  turned(38, ladle) +
  dot(0, 4, 38, C.enamel, edge(4)) +
  ink(flame(0, 8, 2), 1.5);

/** The signs of help that lasts for a while, such as double drops. */
const HELPERS = {
  double_drop:
    line('M-30,-8 L-15,16 M0,-10 L-15,16 M0,-10 L16,16 M30,-8 L16,16', 2) +
    ink(
      shape('M-34,-7 Q-30,-36 0,-36 Q30,-36 34,-7 q-8,-7 -17,0 q-8,-7 -17,0 q-8,-7 -17,0 q-9,-7 -17,0z', C.chilli) +
        shape('M-17,-7 Q-14,-30 0,-36 Q14,-30 17,-7 q-8,-7 -17,0 q-8,-7 -17,0z', C.enamel, 'stroke-width="2"'),
    ) +
    at(-16, 22, icon('gift', 0.72)) +
    at(17, 22, icon('chest', 0.72)),
  double_exp:
    ink(shape('M-34,12 Q-16,4 0,14 Q16,4 34,12 V34 Q16,26 0,35 Q-16,26 -34,34Z', C.enamel)) +
    line('M0,14 V35', 2.5) +
    star(-14, -8, 15, C.yolk, edge()) +
    star(14, -18, 17, C.yolk, edge()),
  battle_speed:
    line('M-34,-16 h20 M-30,27 h16', 4, C.yolkDark) +
    at(-14, 6, turned(-100, ink(flame(0, -4, 1.5), 2))) +
    at(10, 0, turned(24, flip(large(icon('chilli'), 1.3)))),
};
/** The thief's sack has a hole, from which the drops fall. */
const leakySack =
  shape('M-168,63 H168 V79 Q168,91 156,91 H-156 Q-168,91 -168,79Z', '#D3A570') +
  box(-168, 59, 336, 7, 0, '#E7DCC5', edge(2)) +
  at(
    -30,
    9,
    turned(
      16,
      ink(
        shape('M-34,-34 Q-58,18 -30,38 Q8,50 36,32 Q54,4 22,-32Z', '#C98A4E') +
          shape('M-38,-42 q28,10 62,2 l-4,14 q-26,6 -52,0z', '#E0A867') +
          shape('M22,14 l14,-4 l-2,10 l8,8 l-18,4z', '#5A3424'),
        3.5,
      ),
    ),
  ) +
  at(-92, 79, turned(-7, large(mouse('scout', RIM), 1.3))) +
  at(24, 37, turned(20, icon('coin', 0.7))) +
  at(18, 69, turned(-16, icon('garlic', 0.75))) +
  at(58, 61, turned(12, icon('coin', 0.62))) +
  at(122, 81, flip(large(food('xiaolong', { ...RIM, mood: 'shout' }), 1.15)));
const running = box(-26, -26, 52, 52, 17, C.yolk, edge(2.5)) + box(-20, -20, 40, 40, 11, '#FFEBB0');
/**
 * The same box is drawn twice, first with an edge of 10 and then with 6 in yellow, so a line of 2
 * stays visible on both sides of the yellow. The wider edge reaches 32 from the middle, exactly
 * the rim of the 64 x 64 picture.
 */
const chosen = box(-27, -27, 54, 54, 15, 'none', edge(10)) + box(-27, -27, 54, 54, 15, 'none', edge(6, C.yolk));

/**
 * The helpers get a common disc behind them, and their keys are the file names. The enemy's side
 * is the mirrored banner in another colour, so a change to the shape of the banner keeps the two
 * sides matching.
 */
export const battleScreenPictures: PictureSource[] = [
  ...series('battle/', HELPERS, [88, 88], (svg) => dot(0, 0, 40, '#F3D6A2') + large(svg, 0.96)),
  mark('image/form/battle/running', [56, 56], running, { border: 20 }),
  mark('image/form/battle/leaky_sack', [340, 186], leakySack),
  mark('image/form/battle/chosen', [64, 64], chosen, { border: 24 }),
  mark('image/form/battle/tea_break', [280, 310], teaBreak),
  mark('image/form/battle/our_tower', [44, 52], tower('#3FA39A')),
  mark('image/form/battle/enemy_tower', [44, 52], tower(C.chilli)),
  mark('image/form/battle/hand_tray', [64, 64], handTray, { border: 26 }),
  mark('image/form/battle/our_side', [650, 430], banner(C.rim)),
  mark('image/form/battle/enemy_side', [650, 430], flip(banner(C.chilli))),
  mark('image/form/battle/versus', [250, 250], versus),
];
