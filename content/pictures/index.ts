import { iconPictures } from './icons';
import { kitPictures } from './kit';
import type { PictureSource } from './picture';
import { scenePictures } from './scenes';

export const pictures: PictureSource[] = [...kitPictures, ...iconPictures, ...scenePictures];
