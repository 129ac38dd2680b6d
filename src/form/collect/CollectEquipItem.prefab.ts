/*
 * Builds the page of equipment from the shared shelf layout.
 */
import { CollectEquipItem } from './CollectEquipItem';
import { shelfPrefab } from './look';

export default shelfPrefab(CollectEquipItem, '一件装备');
