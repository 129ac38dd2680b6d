import { picture } from '../../components/kit';
import { prefab } from '../../engine';
import { CookeryGrid } from './CookeryGrid';
import { PROP_SIZE } from './propParts';

export default prefab(CookeryGrid, { size: PROP_SIZE, sprite: picture('cell'), blocker: true });
