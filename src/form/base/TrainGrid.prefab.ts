/*
 * Exports the prefab of `TrainGrid`, with the size and picture of a cell.
 */
import { picture } from '../../components/kit';
import { prefab } from '../../engine';
import { PROP_SIZE } from './propParts';
import { TrainGrid } from './TrainGrid';

export default prefab(TrainGrid, { size: PROP_SIZE, sprite: picture('cell'), blocker: true });
