import { CollectAttrItem } from './CollectAttrItem';
import { shelfPrefab } from './looks';

export default shelfPrefab(CollectAttrItem);
