/** Food, mice and people, each kind drawn in a file of its own. */
import { LEADERS } from './bosses';
import { FOODS } from './foods';
import { HIGHER } from './higher';
import { RANK_AND_FILE } from './mice';
import { painter } from './pieces';

export { FOODS } from './foods';
export { HIGHER } from './higher';
export { avatar, type OutfitName } from './people';
export { type FigureOptions, type Mood, PARTS, type Part } from './pieces';

export const MICE = { ...RANK_AND_FILE, ...LEADERS };
export const mouse = painter(MICE);

/** All foods, and the higher forms that some of them can take. */
export const FOOD_LOOKS = { ...FOODS, ...HIGHER };
export const food = painter(FOOD_LOOKS);
