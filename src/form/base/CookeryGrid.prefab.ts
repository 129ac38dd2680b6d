import { prefab } from '../../engine';
import { CookeryGrid } from './CookeryGrid';

/** How far the cell reaches above and below the middle of the dish. The dish's name needs the room below. */
const [UP, DOWN] = [52, 84];

export default prefab(CookeryGrid, { size: [116, UP + DOWN], anchor: [0.5, DOWN / (UP + DOWN)], blocker: true });
