/** The icons, once under their own name and once where the client looks for currencies. */
import { COST_TYPE } from '../../src/define';
import { type IconName, icon, iconNames } from '../art/icons';
import type { PictureSource } from './picture';

const picture = (path: string, name: IconName): PictureSource => ({
  path,
  size: [52, 52],
  origin: [26, 26],
  svg: icon(name),
});

/** Currency numbers as they stand in costs. */
const CURRENCIES: Record<number, IconName> = {
  [COST_TYPE.COIN]: 'coin',
  [COST_TYPE.MONEY]: 'ingot',
  [COST_TYPE.PROP]: 'bag',
  [COST_TYPE.CHEESE]: 'cheese',
  [COST_TYPE.INSURANCE]: 'gem',
  [COST_TYPE.ACADEMIC]: 'book',
  [COST_TYPE.HAPPY_POINT]: 'event',
  [COST_TYPE.HONOR]: 'rank',
  [COST_TYPE.GUILD_COIN]: 'guildCoin',
};

export const iconPictures: PictureSource[] = [
  ...iconNames.map((name) => picture(`image/icon/${name}`, name)),
  ...Object.entries(CURRENCIES).map(([id, name]) => picture(`image/form/base/currency_${id}`, name)),
];
