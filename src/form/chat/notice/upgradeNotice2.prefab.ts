/*
 * Builds the upgrade notice with two stars and pale violet words.
 */
import { upgradePrefab } from './look';

export default upgradePrefab('#E2CCFF', 2);
