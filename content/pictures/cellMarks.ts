/** Marks on cells: bound, lent, locked, worn, chosen. */
import { icon } from '../art/icons';
import { at, box, C, dot, each, edge, GRADES, line, mix, shape, star } from '../art/shapes';
import { mark, numbered, type Size, series } from './marks';
import type { PictureSource } from './picture';

/** Bound things have two links of a chain, lent ones an hourglass. */
const link = (x: number) => box(x, -2.4, 7.5, 4.8, 2.4, 'none', `${edge(1.7, C.enamel)} transform="rotate(-45)"`);
/**
 * The links span -6.5 to 1 and -1 to 6.5, so they overlap by 2 and lie evenly round the middle
 * before both are turned by 45 degrees.
 */
const knot = dot(0, 0, 9.5, C.rim, edge(2)) + link(-6.5) + link(-1);
/**
 * The path crosses itself at the middle, and so one line makes both halves of the glass.
 */
const hourglass = dot(0, 0, 9, C.yolk, edge(2)) + shape('M-4,-5 H4 L-4,5 H4Z', C.enamel, edge(1.6));
const tick = dot(0, 0, 10, C.scallion, edge(2)) + line('M-4.5,0 l3.5,3.5 L4.8,-3.6', 2.8, '#FFF');
const socket = dot(0, 0, 6.5, '#5F5146', edge(2));
const gemSocket = dot(0, 0, 6.5, '#5BB7D8', edge(2)) + dot(-2, -2, 1.8, '#FFF');
/**
 * The box is set in by 4 on each side and its outline is 5 wide, half of it outwards, so 1.5 stays
 * free at the edge. For 130 x 84 the box is 122 x 76.
 */
const frame = (width: number, height: number) =>
  box(-width / 2 + 4, -height / 2 + 4, width - 8, height - 8, 13, 'none', edge(5, C.yolk));
const CARD: Size = [118, 72];
/**
 * One unit smaller than `CARD` on each side.
 */
const cardBox = (fill: string, more = '') => box(-58, -35, 116, 70, 12, fill, more);
/**
 * Each string holds the two far corners of a ray; the near one is shared. `replace` changes the
 * first space, so a string may hold just one. Points count from the card's top left corner, and
 * many lie outside it, so `ground` has to clip them.
 */
const rays = each(['10,-6 36,-6', '52,-6 78,-6', '96,-6 128,-6', '130,26 130,60', '-20,24 -20,54'], (ends) =>
  shape(`M42,74 L${ends.replace(' ', ' L')}Z`, '#FFF', 'opacity=".35"'),
);
/** An empty slot. The ground shows through, since slots lie on pale panels and on the battle's dark board. */
const slot = box(-57, -34, 114, 68, 11, C.crust, `fill-opacity=".28" stroke-opacity=".8" ${edge(2, C.crust)}`);
/**
 * The pale inner box is set in by 3, which leaves a frame of the full colour. Moving the rays by
 * -59, -36 turns their corner-based points into centred ones: their shared point 42,74 becomes
 * -17,38, just below the card.
 */
const ground = (colour: string) =>
  cardBox(colour, edge(2.5)) +
  `<clipPath id="card">${box(-55, -32, 110, 64, 9, C.ink)}</clipPath>` +
  `<g clip-path="url(#card)">${box(-55, -32, 110, 64, 0, mix(colour, C.enamel, 0.62))}${at(-59, -36, rays)}</g>`;
const costPlate = box(-28, -11, 56, 22, 9, C.ink, 'opacity=".88"') + at(-19, 0, icon('fire', 0.42));
/**
 * Its rounded tip starts 12 from the corner both ways, like the radius of `cardBox`, so it lies
 * flush on the card.
 */
const corner = (colour: string) =>
  shape('M-58,-8 L-30,-35 h-16 q-12,0 -12,12z', colour, edge(2)) + star(-48, -25, 6, '#FFF', edge(1.4));

/**
 * The chain and the hourglass are written to both folders from one drawing. The mask's border of
 * 13 is the free unit at the edge plus the corner radius of 12, so a change to `cardBox` must be
 * carried over to it.
 */
export const cellMarkPictures: PictureSource[] = [
  mark('image/form/card/battle_bg_grid_bg', CARD, slot),
  ...series('card/ground_', Object.fromEntries(GRADES.entries()), CARD, ground),
  mark('image/form/card/cost', [58, 24], costPlate),
  mark('image/form/card/uses', [34, 22], box(-16, -10, 32, 20, 8, '#A54110', edge(1.6))),
  ...series('card/transfer_', numbered([C.porcelain, C.taro, '#F09A1E', C.chilli]), CARD, corner),
  ...['card', 'base'].flatMap((folder) => [
    mark(`image/form/${folder}/bind`, [22, 22], knot),
    mark(`image/form/${folder}/taste`, [22, 22], hourglass),
  ]),
  mark('image/form/card/lock', [24, 28], icon('lock', 0.72)),
  mark('image/form/card/mask', CARD, cardBox(C.ink, 'opacity=".6"'), { border: 13 }),
  mark('image/form/card/battle_select_mask', CARD, cardBox(C.ink)),
  mark(
    'image/form/card/battle_select',
    [44, 44],
    dot(0, 0, 17, C.scallion, edge()) + line('M-8,0 l6,6 L8,-6', 5, '#FFF'),
  ),
  mark('image/form/card/special_effect_light', [130, 84], frame(130, 84)),
  mark('image/form/prop/special_effect_light2', [84, 84], frame(84, 84)),
  mark('image/form/base/kong1', [16, 16], socket),
  mark('image/form/base/kong2', [16, 16], gemSocket),
  mark('image/form/base/missing', [28, 28], dot(0, 0, 12, C.enamel, edge(2, C.crust)) + at(0, 1, icon('lock', 0.42))),
  mark('image/form/base/equip', [24, 24], tick),
  mark('image/form/base/odds', [62, 20], box(-30, -10, 60, 20, 10, C.ink)),
];
