/*
 * Leaves the whole layout of an award cell to `awardGridPrefab`.
 */
import { awardGridPrefab } from './look';

export default awardGridPrefab(424, 4);
