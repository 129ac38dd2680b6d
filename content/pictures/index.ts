/*
 * Joins all lists that `./features` exports into one flat list.
 */
import * as features from './features';
import type { PictureSource } from './picture';

export const pictures: PictureSource[] = Object.values(features).flat();
