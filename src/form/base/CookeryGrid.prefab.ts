import { prefab } from '../../engine';
import { CookeryGrid } from './CookeryGrid';

export default prefab(CookeryGrid, { size: [104, 104], sprite: 'image/form/cookery/place', blocker: true });
