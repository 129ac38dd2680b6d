/** Signs on the chapter map. */
import { MAP_TYPE } from '../../src/define';
import { type IconName, icon } from '../art/icons';
import { C, dot, edge, label, oval, star } from '../art/shapes';
import { mark, numbered, series, shield, upTo } from './marks';
import { onPage } from './picture';

const MAPS: Partial<Record<MAP_TYPE, [icon: IconName, colour: string]>> = {
  [MAP_TYPE.BASE]: ['stage', C.rim],
  [MAP_TYPE.ELITE]: ['rank', C.yolk],
  [MAP_TYPE.DEMONIC]: ['coin', C.porcelain],
  [MAP_TYPE.NIGHTMARE]: ['cat', C.taro],
  [MAP_TYPE.HELL]: ['chilli', C.chilli],
};

export const chapterPictures = onPage('chapter', [
  ...series(
    'chapter/map_type_',
    MAPS as Record<string, [IconName, string]>,
    [50, 48],
    ([, colour]) => dot(0, 2, 21, C.ink) + dot(0, 0, 20, colour, edge()) + dot(0, 0, 13.5, C.enamel),
  ),
  ...series(
    'chapter/model_',
    MAPS as Record<string, [IconName, string]>,
    [48, 52],
    ([name, colour]) => shield(colour) + icon(name, 0.62),
  ),
  ...series('chapter/', numbered(upTo(10)), [26, 26], (index) => label(index, 0, 0, { size: 20, fill: C.ink })),
  mark('image/form/chapter/select', [84, 64], oval(0, 0, 37, 27, 'none', edge(6, C.yolk))),
  mark('image/form/chapter/small_star', [26, 26], star(0, 1, 10, C.yolk)),
  mark('image/form/chapter/small_star_bg', [26, 26], star(0, 1, 10, '#8A7A66')),
]);
