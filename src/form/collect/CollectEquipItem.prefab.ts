import { CollectEquipItem } from './CollectEquipItem';
import { shelfPrefab } from './looks';

export default shelfPrefab(CollectEquipItem);
