/** The icons, once under their own name and once where the client looks for currencies. */
import { type IconName, icon, iconNames } from '../art/icons';
import { type PictureSource, UI } from './picture';

const picture = (path: string, name: IconName): PictureSource => ({
  path,
  size: [52, 52],
  origin: [26, 26],
  svg: icon(name),
  page: UI,
});

/** Currency numbers as they stand in costs. */
const CURRENCIES: Record<number, IconName> = { 1: 'coin', 2: 'ingot', 3: 'bag', 7: 'garlic', 9: 'gem' };

export const iconPictures: PictureSource[] = [
  ...iconNames.map((name) => picture(`image/icon/${name}`, name)),
  ...Object.entries(CURRENCIES).map(([id, name]) => picture(`image/form/base/currency_${id}`, name)),
];
