import { picture } from '../../components/kit';
import { prefab } from '../../engine';
import { ExchangeGrid } from './ExchangeGrid';
import { PROP_SIZE } from './propParts';

export default prefab(ExchangeGrid, { size: PROP_SIZE, sprite: picture('cell'), blocker: true });
