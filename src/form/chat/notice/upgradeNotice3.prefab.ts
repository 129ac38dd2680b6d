/*
 * Builds the upgrade notice with three stars, its words as yellow as names.
 */
import { COLOR } from '../../../components/kit';
import { upgradePrefab } from './look';

export default upgradePrefab(COLOR.yolk, 3);
