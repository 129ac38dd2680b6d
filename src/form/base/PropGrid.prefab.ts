import { picture } from '../../components/kit';
import { prefab } from '../../engine';
import { PROP_SIZE, PropGrid } from './PropGrid';

export default prefab(PropGrid, { size: PROP_SIZE, sprite: picture('cell'), blocker: true });
