import { CollectCardItem } from './CollectCardItem';
import { shelfPrefab } from './looks';

export default shelfPrefab(CollectCardItem);
