import { button, heading } from '../../../components/kit';
import { prefab } from '../../../engine';
import { emptyHint, PANEL } from '../looks';
import { GuildInviteJoinItem } from './GuildInviteJoinItem';

export default prefab(GuildInviteJoinItem, { size: PANEL }, (ui) => [
  heading(ui, '城里还没有公会的玩家', { width: 880, at: [0, 262] }),
  ui.node('emptyNode', { at: [0, 30], active: false }, emptyHint(ui, '这一页没有人了')),
  ui.scrollList('candidateListNode', { size: [888, 464], at: [0, 10] }),
  button(ui, 'refreshBtn', { text: '刷新', kind: 'secondary', at: [-367, -258] }),
  button(ui, 'inviteAllBtn', { text: '一键邀请', kind: 'secondary', at: [201, -258] }),
  button(ui, 'inviteJoinBtn', { text: '邀请', at: [367, -258] }),
]);
