import { CollectCardItem } from './CollectCardItem';
import { shelfPrefab } from './look';

export default shelfPrefab(CollectCardItem);
