import { button } from '../../../components/kit';
import { prefab } from '../../../engine';
import { emptyHint, PANEL } from '../looks';
import { GuildApplyItem } from './GuildApplyItem';

export default prefab(GuildApplyItem, { size: PANEL }, (ui) => [
  ui.node('emptyNode', { at: [0, 30], active: false }, emptyHint(ui, '眼下没有要处理的申请')),
  ui.scrollList('candidateListNode', { size: [888, 508], at: [0, 34] }),
  button(ui, 'disagreeAllApplyBtn', { text: '一键拒绝', kind: 'danger', at: [-367, -258] }),
  button(ui, 'agreeAllApplyBtn', { text: '一键同意', kind: 'secondary', at: [201, -258] }),
  button(ui, 'agreeGuildApplyBtn', { text: '同意', at: [367, -258] }),
]);
