/*
 * Declares ServedDish as a bare 104 x 104 square without parts of its own.
 */
import { prefab } from '../../engine';
import { ServedDish } from './ServedDish';

export default prefab(ServedDish, { size: [104, 104], blocker: true });
