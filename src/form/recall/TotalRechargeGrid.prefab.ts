/*
 * An award grid 280 wide with three item places, used for the recharge awards.
 */
import { awardGridPrefab } from './look';

export default awardGridPrefab(280, 3);
