/*
 * Divides the panel into the chat on the left, with the box for writing below it, and the members
 * who are online on the right.
 */
import { button, editBox, section, text } from '../../../components/kit';
import { quiet } from '../../../components/list';
import { prefab } from '../../../engine';
import { HEAD, tableHead } from '../../base/rows/look';
import { emptyHint, PANEL } from '../look';
import { GuildChatItem } from './GuildChatItem';

/**
 * The hint in emptyNode shares the section with the log. GuildChatItem hides it when the first
 * line arrives.
 */
export default prefab(GuildChatItem, { size: PANEL }, (ui) => [
  section(ui, { size: [628, 510], at: [-132, 31] }, [
    ui.node('emptyNode', {}, emptyHint(ui, '和同伴打个招呼吧')),
    ui.scrollView('chatScrollView', { size: [624, 502] }),
  ]),
  editBox(ui, 'chatEditBox', { width: 492, placeholder: '对公会的同伴说点什么', at: [-198, -258] }),
  button(ui, 'sendBtn', { text: '发送', width: 120, at: [120, -258] }),

  tableHead(ui, 248, [318, 264], [text(ui, '在线成员', HEAD)]),
  ui.scrollList('memberListNode', { size: [252, 464], at: [318, 10], with: [quiet('table', '', '桌边还有空位')] }),
  button(ui, 'recruitBtn', { text: '招募成员', kind: 'secondary', width: 248, at: [318, -258] }),
]);
