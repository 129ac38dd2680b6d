/*
 * Gives the exchange's goods the shared look of an offer, with nothing added.
 */
import { offerPrefab } from '../activity/offerLooks';
import { HappyExchangeGrid } from './HappyExchangeGrid';

export default offerPrefab(HappyExchangeGrid);
