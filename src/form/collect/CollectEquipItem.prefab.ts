import { CollectEquipItem } from './CollectEquipItem';
import { shelfPrefab } from './look';

export default shelfPrefab(CollectEquipItem);
