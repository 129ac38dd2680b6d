import { cellPictures } from './cells';
import { clipPictures } from './clips';
import { groundPictures } from './grounds';
import { iconPictures } from './icons';
import { kitPictures } from './kit';
import { markPictures } from './marks';
import type { PictureSource } from './picture';
import { scenePictures } from './scenes';

export const pictures: PictureSource[] = [
  ...kitPictures,
  ...iconPictures,
  ...scenePictures,
  ...cellPictures,
  ...markPictures,
  ...clipPictures,
  ...groundPictures,
];
