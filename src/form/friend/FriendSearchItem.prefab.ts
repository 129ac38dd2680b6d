import { button, editBox, NOTE, text } from '../../components/kit';
import { prefab } from '../../engine';
import { FriendSearchItem } from './FriendSearchItem';

export default prefab(FriendSearchItem, { size: [824, 558] }, (ui) => [
  editBox(ui, 'searchRoleNameEditBox', { width: 636, placeholder: '输入玩家游戏ID', at: [-82, 242] }),
  button(ui, 'searchFriendBtn', { text: '查找', at: [325, 242] }),
  ui.node('hintNode', {}, [
    ui.plain({ sprite: 'image/icon/friend', scale: 1.6, at: [0, 10] }),
    text(ui, '点一点别人的头像，就能看到他的游戏ID', { ...NOTE, fontSize: 20, at: [0, -56] }),
  ]),
  ui.scrollList('friendScrollViewNode', { size: [824, 484], at: [0, -36] }),
]);
