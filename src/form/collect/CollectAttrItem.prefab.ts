/*
 * Builds the talents page from the shelf layout that other pages of the book use too.
 */
import { CollectAttrItem } from './CollectAttrItem';
import { shelfPrefab } from './look';

export default shelfPrefab(CollectAttrItem, '一种天赋');
