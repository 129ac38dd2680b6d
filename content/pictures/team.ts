/** The lobby, the four-player stage and the arena. */
import { longTable, lunchBox, pennant, squareTable, trophies, twinPot, vacancy, wreath } from '../art/team';
import { mark, type Size } from './marks';
import type { PictureSource } from './picture';

/**
 * Lists the team pictures, with `path` giving all of them one folder; the drawings themselves come
 * from the art module.
 */
const path = (name: string) => `image/form/team/${name}`;
/**
 * Sets no origin, unlike figures that are placed by their feet.
 */
const scene = (name: string, size: Size, svg: string) => ({ path: path(name), size, svg });

export const teamPictures: PictureSource[] = [
  scene('twin_pot', [570, 402], twinPot),
  scene('square_table', [530, 558], squareTable),
  scene('long_table', [706, 514], longTable),
  scene('trophies', [226, 420], trophies),
  mark(path('lunch_box'), [452, 356], lunchBox),
  mark(path('vacancy'), [84, 176], vacancy),
  mark(path('wreath'), [192, 136], wreath),
  mark(path('pennant'), [60, 64], pennant),
];
