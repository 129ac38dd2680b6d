/*
 * Builds the page of gems from the shared shelf layout.
 */
import { CollectGemItem } from './CollectGemItem';
import { shelfPrefab } from './look';

export default shelfPrefab(CollectGemItem, '一颗宝石');
