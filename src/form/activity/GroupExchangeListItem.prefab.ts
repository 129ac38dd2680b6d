/*
 * Builds the row of the group shop from the shared offer layout, without additions.
 */
import { GroupExchangeListItem } from './GroupExchangeListItem';
import { offerPrefab } from './offerLooks';

export default offerPrefab(GroupExchangeListItem);
