/** Pictures beside account forms and pages of text. */
import { GATES, PAGES } from '../art/pages';
import { fade } from '../art/scenery';
import { dot } from '../art/shapes';
import type { PictureSource } from './picture';

const picture = (path: string, [width, height]: readonly [number, number], svg: string): PictureSource => ({
  path: `image/form/pages/${path}`,
  size: [width + 4, height + 4],
  origin: [2, 2],
  svg,
});

export const pagePictures: PictureSource[] = [
  ...Object.entries(GATES).map(([name, svg]) => picture(name, [190, 320], svg)),
  ...Object.entries(PAGES).map(([name, svg]) => picture(name, [268, 478], svg)),
  picture('disc', [60, 60], dot(30, 30, 30, '#FFF')),
  {
    // The veil is clear down to the motto, so that the logo stays bright.
    path: 'image/form/pages/veil',
    size: [8, 300],
    // Only the middle is stretched: the outer columns would blend with their neighbours on the texture page.
    border: [3, 3, 0, 0],
    svg: fade(
      'veil',
      [0, 0, 8, 300],
      [
        [0.35, '#16282B', 0],
        [0.5, '#16282B', 0.7],
        [1, '#16282B', 0.8],
      ],
      true,
    ),
  },
];
