/** Food, mice and people, each kind drawn in a file of its own. */
import { LEADERS } from './bosses';
import { RANK_AND_FILE } from './mice';
import { painter } from './pieces';

export { FOODS, food } from './foods';
export { avatar, type OutfitName } from './people';
export { type FigureOptions, type Mood, PARTS, type Part } from './pieces';

export const MICE = { ...RANK_AND_FILE, ...LEADERS };
export const mouse = painter(MICE);
