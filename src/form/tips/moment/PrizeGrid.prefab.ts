/*
 * Lays out `PrizeGrid` with the shared prize builder.
 */
import { PROP_SIZE } from '../../base/propParts';
import { prizePrefab } from './look';
import { PrizeGrid } from './PrizeGrid';

/**
 * This width also places the glints: `width / 2 - 2` from the middle.
 */
export default prizePrefab(PrizeGrid, PROP_SIZE[0]);
