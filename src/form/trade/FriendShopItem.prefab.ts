import { prefab } from '../../engine';
import { FriendShopItem } from './FriendShopItem';
import { emptyShelves, SHELVES } from './look';

export default prefab(FriendShopItem, {}, (ui) => [
  ui.scrollList('friendListNode', SHELVES),
  emptyShelves(ui, 'nobodyNode', '还没有好友开店'),
]);
