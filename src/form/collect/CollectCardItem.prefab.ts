/*
 * Builds the page of foods and mice from the shared shelf layout.
 */
import { CollectCardItem } from './CollectCardItem';
import { shelfPrefab } from './look';

export default shelfPrefab(CollectCardItem, '一张卡牌');
