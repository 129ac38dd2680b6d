/*
 * Lays out the page of members as a table head, the list and a line of buttons below it.
 */
import { button, row, text } from '../../../components/kit';
import { prefab } from '../../../engine';
import { HEAD, tableHead } from '../../base/rows/look';
import { PANEL } from '../look';
import { GuildMemberItem } from './GuildMemberItem';

/**
 * The heads of the columns with their x, counted from the middle of the table. A column in the
 * rows has to move along with its head.
 */
const HEADS = { 玩家: -398, 玩家名称: -300, 职位: -100, vip等级: 10, 总贡献: 130, 月贡献: 250, 状态: 374 };

/**
 * The row of four buttons is anchored by its right end at 444, which is the right edge of the
 * list, 888 / 2, and reaches to the left from there.
 */
export default prefab(GuildMemberItem, { size: PANEL }, (ui) => [
  tableHead(
    ui,
    884,
    [0, 264],
    Object.entries(HEADS).map(([head, x]) => text(ui, head, { ...HEAD, at: [x, 0] })),
  ),
  ui.scrollList('memberListNode', { size: [888, 464], at: [0, 10] }),
  button(ui, 'memberBtn', { text: '查看信息', kind: 'secondary', at: [-367, -258] }),
  // It asks nothing, so it stands where no other button ever is.
  button(ui, 'expelGuildBtn', { text: '踢出公会', kind: 'danger', at: [-181, -258] }),
  row(ui, { bind: 'guildButtonNode', gap: 12, anchor: [1, 0.5], at: [444, -258] }, [
    button(ui, 'transferGuildBtn', { text: '转让会长', kind: 'danger' }),
    button(ui, 'addFriendBtn', { text: '添加好友', kind: 'secondary' }),
    button(ui, 'downPostBtn', { text: '降低职位', kind: 'secondary' }),
    button(ui, 'upPostBtn', { text: '提升职位' }),
  ]),
]);
