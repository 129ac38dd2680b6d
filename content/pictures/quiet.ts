/** The small scenes in empty lists. They share a texture, which is fetched when the first of them is shown. */
import { quietScenes } from '../art/quiet';
import type { PictureSource } from './picture';

export const quietPictures: PictureSource[] = quietScenes.map(({ name, svg }) => ({
  path: `image/form/quiet/${name}`,
  size: [304, 200] as const,
  origin: [152, 170] as const,
  svg,
}));
