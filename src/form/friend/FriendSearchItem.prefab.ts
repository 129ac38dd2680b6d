/*
 * Lays out the search panel: the box for the id and its button side by side at the top, the
 * results below.
 */
import { button, editBox } from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab } from '../../engine';
import { FriendSearchItem } from './FriendSearchItem';

/**
 * Serves both as the text for an empty list and as the one for a short list. FriendSearchItem
 * replaces the first after a search.
 */
const HINT = '点一点别人的头像，就能看到他的游戏ID';

export default prefab(FriendSearchItem, { size: [824, 558] }, (ui) => [
  editBox(ui, 'searchRoleNameEditBox', {
    width: 636,
    inputMode: 'code',
    placeholder: '输入玩家游戏ID',
    at: [-82, 242],
  }),
  button(ui, 'searchFriendBtn', { text: '查找', at: [325, 242] }),
  ui.scrollList('friendScrollViewNode', { size: [824, 484], at: [0, -36], with: [quiet('search', HINT, HINT)] }),
]);
