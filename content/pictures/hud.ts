/** What lies over a battle: the tray of the hand, the players' cells, and the lights under drops. */
import { food, mouse } from '../art/figures';
import { rays, within } from '../art/result';
import { at, box, C, dot, edge, ink, line, shape, star, times } from '../art/shapes';
import { mark } from './marks';
import type { PictureSource } from './picture';

const part = (name: string, size: readonly [number, number], svg: string, border?: number) =>
  mark(`image/form/battle/${name}`, size, svg, { border });

/** The tray of the hand. It is open to the left, where it leaves the screen. */
const tray =
  box(-60, -28, 91, 60, 18, C.ink, 'opacity=".35"') +
  box(-60, -30, 90, 56, 18, C.night, edge(2.5)) +
  box(-60, -25, 85, 46, 14, 'none', edge(2, '#3F8983'));
const slot = box(-56, -33, 112, 66, 11, 'none', `${edge(2, C.mint)} stroke-dasharray="7 6" opacity=".35"`);
const roleCell = box(-22.5, -22.5, 45, 45, 12, C.rim, edge(2.5)) + box(-19, -19, 38, 38, 9, C.mint);
/** The cell of a gem. Its empty socket is seen until the gem's picture has loaded. */
const gemCell =
  box(-34, -34, 68, 68, 12, C.taro, edge(2.5)) +
  box(-29, -29, 58, 58, 8, '#DDCFEA') +
  dot(0, 0, 15, '#CDBADF', edge(2, '#B9A2D1'));
const waveMarker =
  `<clipPath id="head">${dot(-4, -58, 31, C.ink)}</clipPath>` +
  dot(-4, -58, 33, C.dough, edge(4.5)) +
  `<g clip-path="url(#head)">${mouse('scout')}</g>`;
const lamp = (colour: string, sign: string) => dot(0, 0, 9, colour, edge(2)) + line(sign, 2.6, '#FFF');

const light = (radius: number) =>
  dot(0, 0, radius * 0.72, C.yolk, 'opacity=".4"') +
  times(12, (i) => {
    const ray = shape(`M0,0 L${-radius / 8},${-radius} h${radius / 4}Z`, C.enamel, 'opacity=".55"');
    return `<g transform="rotate(${30 * i})">${ray}</g>`;
  });
const cardFrame = box(-35, -41, 70, 82, 10, 'none', edge(2.5)) + star(30, -36, 9, C.yolk);

const GUARD = ['chestnut', 'stove', 'xiaolong', 'mooncake', 'tangyuan'] as const;
/** A cloth with the foods on their shelf. The words stand on its dark foot. */
const lineUp = () => {
  const cloth = (fill: string, more = '') => box(-405, -150, 810, 300, 30, fill, more);
  const shine = `<g opacity=".22">${rays(520, '#7FC0B4')}</g>`;
  const guards = times(GUARD.length, (i) =>
    at(-280 + 140 * i, 66, food(GUARD[i]!, { rim: true, mood: 'brave' }), i === 2 ? 2 : 1.6),
  );
  return (
    cloth(C.rim) +
    within('line_up', cloth(C.ink), at(0, 20, shine) + box(-410, 84, 820, 70, 0, C.ink, 'opacity=".45"')) +
    ink(box(-360, 62, 720, 20, 8, '#E0B278'), 3) +
    guards +
    cloth('none', edge(5))
  );
};

export const hudPictures: PictureSource[] = [
  part('tray', [64, 64], tray, 26),
  part('slot', [118, 72], slot),
  part('role_cell', [48, 48], roleCell, 16),
  part('gem_cell', [72, 72], gemCell),
  part('wave_marker', [44, 44], at(2.4, 34.8, waveMarker, 0.6)),
  part(
    'boss_fill',
    [42, 21],
    box(-21, -10.5, 42, 21, 10.5, C.chilli) + box(-11, -7.5, 22, 3, 1.5, C.enamel, 'opacity=".55"'),
    10,
  ),
  part('on_mark', [22, 22], lamp(C.scallion, 'M-4,0 l3,3 L4,-3')),
  part('off_mark', [22, 22], lamp(C.chilli, 'M-3,-3 l6,6 M3,-3 l-6,6')),
  part('drop_light', [100, 100], light(48)),
  part('drop_card', [70, 82], box(-35, -41, 70, 82, 10, C.enamel) + box(-30, -36, 60, 72, 7, C.mint)),
  part('drop_card_frame', [84, 94], cardFrame),
  mark('image/form/battle/award_light', [220, 220], light(108)),
  mark('image/form/battle/line_up', [816, 306], lineUp()),
];
