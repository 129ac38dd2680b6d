/*
 * Builds the upgrade notice with one star and pale green words.
 */
import { upgradePrefab } from './look';

export default upgradePrefab('#D8F0B0', 1);
