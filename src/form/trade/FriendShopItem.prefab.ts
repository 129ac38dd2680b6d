import { prefab } from '../../engine';
import { FriendShopItem } from './FriendShopItem';
import { SHELVES } from './look';

export default prefab(FriendShopItem, {}, (ui) => [ui.scrollList('friendListNode', SHELVES)]);
