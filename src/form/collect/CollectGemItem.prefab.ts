import { CollectGemItem } from './CollectGemItem';
import { shelfPrefab } from './looks';

export default shelfPrefab(CollectGemItem);
