import { prefab } from '../../engine';
import { CookeryGrid } from './CookeryGrid';

/** The origin is the middle of the dish; below it the cell goes on to the end of the name. */
const [UP, DOWN] = [52, 84];

export default prefab(CookeryGrid, { size: [116, UP + DOWN], anchor: [0.5, DOWN / (UP + DOWN)], blocker: true });
