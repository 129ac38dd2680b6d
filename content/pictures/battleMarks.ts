/** Marks on the battlefield, and the buttons beside it. */
import { CARD_MAX_LEVEL } from '../../src/define';
import type { IconName } from '../art/icons';
import { starMark } from '../art/kit';
import { at, box, C, dot, each, edge } from '../art/shapes';
import { lids, mark } from './marks';
import { BATTLE, onPage } from './picture';

const fog = each(
  [
    [-22, -12, 26],
    [14, -18, 28],
    [24, 12, 27],
    [-14, 16, 28],
    [0, 0, 30],
  ],
  ([x, y, r]) => dot(x, y, r, '#C9D3DC'),
);
const BATTLE_BUTTONS: Record<string, IconName> = {
  '0x12310051': 'speed',
  battle_bag_btn: 'bag',
  battle_shovel_btn: 'shovel',
};

/** As low over the shoes as the bar of a match's card, which lies on the ground line, allows. */
const starBadges = Array.from({ length: CARD_MAX_LEVEL }, (_, i) => i + 1).map((level) =>
  mark(`image/form/battle/star_${level}`, [46, 24], at(level > 9 ? -21.5 : -17, -6, starMark(level))),
);

export const battleMarkPictures = onPage(BATTLE, [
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
  ...lids('battle', BATTLE_BUTTONS),
]);
