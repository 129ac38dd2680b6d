/*
 * Lays out the log as one large section with the list, and below it the page number between two
 * buttons.
 */
import { button, HEADING, label, section } from '../../../components/kit';
import { quiet } from '../../../components/list';
import { prefab } from '../../../engine';
import { PANEL } from '../look';
import { GuildLogItem } from './GuildLogItem';

/**
 * The label has no text of its own, since GuildLogItem writes it when a page has come.
 */
export default prefab(GuildLogItem, { size: PANEL }, (ui) => [
  section(ui, { size: [892, 510], at: [0, 31] }, [
    ui.scrollList('logListNode', { size: [860, 500], with: [quiet('ledger', '账本还是新的，一笔也没有')] }),
  ]),
  button(ui, 'previousBtn', { text: '上一页', kind: 'secondary', at: [-150, -258] }),
  label(ui, 'pageLabel', { ...HEADING, at: [0, -258] }),
  button(ui, 'nextBtn', { text: '下一页', kind: 'secondary', at: [150, -258] }),
]);
