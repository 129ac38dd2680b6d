/*
 * Builds the cell of the exchange shop with the common look of offers.
 */
import { offerPrefab } from '../activity/offerLooks';
import { FourActivityListItem } from './FourActivityListItem';

export default offerPrefab(FourActivityListItem);
