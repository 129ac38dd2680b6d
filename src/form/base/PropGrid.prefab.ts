/*
 * Only background and size: `PropGrid.create` builds the same in code.
 */
import { picture } from '../../components/kit';
import { prefab } from '../../engine';
import { PropGrid } from './PropGrid';
import { PROP_SIZE } from './propParts';

export default prefab(PropGrid, { size: PROP_SIZE, sprite: picture('cell'), blocker: true });
