/*
 * Lays out the list of friends' shops, with texts for when it is empty.
 */
import { prefab } from '../../engine';
import { FriendShopItem } from './FriendShopItem';
import { bareShelves, SHELVES } from './look';

export default prefab(FriendShopItem, {}, (ui) => [
  ui.scrollList('friendListNode', {
    ...SHELVES,
    with: bareShelves('table', '还没有好友开店', '好友多一位，铺子就多一家'),
  }),
]);
