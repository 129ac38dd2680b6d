/*
 * Lays out the page for inviting players, with a title strip, the list and three buttons below it.
 */
import { button } from '../../../components/kit';
import { quiet } from '../../../components/list';
import { prefab } from '../../../engine';
import { topStrip } from '../award/look';
import { PANEL } from '../look';
import { GuildInviteJoinItem } from './GuildInviteJoinItem';
import { CANDIDATES } from './look';

/**
 * The list and the buttons stand exactly where the page of applications has them, so a change of
 * place here should be made there too.
 */
export default prefab(GuildInviteJoinItem, { size: PANEL }, (ui) => [
  topStrip(ui, { icon: 'friend', title: '邀请玩家', note: '城里还没有公会的玩家，多一个人，多一把火' }),
  ui.scrollList('candidateListNode', { ...CANDIDATES, with: [quiet('search', '这一页没有人了', '城里就剩这几位了')] }),
  button(ui, 'refreshBtn', { text: '刷新', kind: 'secondary', at: [-367, -258] }),
  button(ui, 'inviteAllBtn', { text: '一键邀请', kind: 'secondary', at: [201, -258] }),
  button(ui, 'inviteJoinBtn', { text: '邀请', at: [367, -258] }),
]);
