/*
 * Lays out the page of applications, with a title strip, the list and three buttons below it.
 */
import { button } from '../../../components/kit';
import { quiet } from '../../../components/list';
import { prefab } from '../../../engine';
import { topStrip } from '../award/look';
import { PANEL } from '../look';
import { GuildApplyItem } from './GuildApplyItem';
import { CANDIDATES } from './look';

/**
 * The names of the list and the buttons are the fields that GuildApplyItem and its base class
 * declare, so both sides have to be renamed together.
 */
export default prefab(GuildApplyItem, { size: PANEL }, (ui) => [
  topStrip(ui, { icon: 'mail', title: '入会申请', note: '点一下申请人，再决定要不要同意' }),
  ui.scrollList('candidateListNode', {
    ...CANDIDATES,
    with: [quiet('ledger', '眼下没有要处理的申请', '申请都在这里了')],
  }),
  button(ui, 'disagreeAllApplyBtn', { text: '一键拒绝', kind: 'danger', at: [-367, -258] }),
  button(ui, 'agreeAllApplyBtn', { text: '一键同意', kind: 'secondary', at: [201, -258] }),
  button(ui, 'agreeGuildApplyBtn', { text: '同意', at: [367, -258] }),
]);
