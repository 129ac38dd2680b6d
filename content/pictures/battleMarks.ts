/** Marks on the battlefield, and the buttons beside it. */
import { CARD_MAX_LEVEL } from '../../src/define';
import type { IconName } from '../art/icons';
import { starMark, starMarkWidth } from '../art/kit';
import { at, box, C, dot, each, edge, line } from '../art/shapes';
import { lids, mark } from './marks';
import type { PictureSource } from './picture';

/** Dark puffs, bright puffs and a few curls, so that neighbouring clouds of fog can be told apart. */
const fog =
  each(
    [
      [-24, -6, 25],
      [20, -10, 27],
      [26, 14, 24],
      [-16, 18, 26],
      [4, 6, 30],
    ],
    ([x, y, r]) => dot(x, y, r, '#8FA3B8'),
  ) +
  each(
    [
      [-22, -13, 21],
      [14, -19, 23],
      [-4, 6, 22],
      [28, 6, 17],
    ],
    ([x, y, r]) => dot(x, y, r, '#B9C8D6'),
  ) +
  each(
    [
      [-18, -18, 12],
      [14, -25, 13],
    ],
    ([x, y, r]) => dot(x, y, r, '#D6E0E8'),
  ) +
  line('M-30,12 q8,9 18,2 M6,22 q10,8 19,-1', 2.5, '#D6E0E8');
/** The light of a lantern, as wide as the cells that it lights. */
const light = each([104, 84, 60], (r) => dot(0, 0, r, C.yolk, 'opacity=".16"'));
const BATTLE_BUTTONS: Record<string, IconName> = {
  '0x12310051': 'speed',
  battle_bag_btn: 'bag',
  battle_shovel_btn: 'shovel',
};

/** The star level over a figure's shoes. It lies right above the bar that matches show on the ground line. */
const starBadges = Array.from({ length: CARD_MAX_LEVEL }, (_, i) => i + 1).map((level) =>
  mark(`image/form/battle/star_${level}`, [50, 24], at(-starMarkWidth(level) / 2, -10, starMark(level))),
);

export const battleMarkPictures: PictureSource[] = [
  ...starBadges,
  mark(
    'image/form/battle/map_grid',
    [70, 70],
    box(-33, -33, 66, 66, 9, C.yolk, 'opacity=".45"') +
      box(-32, -32, 64, 64, 9, 'none', edge(4, C.yolkDark)) +
      box(-29, -29, 58, 58, 7, 'none', edge(2, C.enamel)),
  ),
  mark('image/form/battle/mask', [68, 68], box(-34, -34, 68, 68, 12, C.ink, 'opacity=".6"')),
  mark('image/form/battle/time_progress', [50, 4], box(-25, -2, 50, 4, 2, C.yolk)),
  mark('image/form/battle/wu', [104, 96], `<g opacity=".9">${fog}</g>`),
  mark('image/form/battle/light', [210, 210], light),
  ...lids('battle', BATTLE_BUTTONS),
];
