import { POPUP, panel, text } from '../../../components/kit';
import { prefab } from '../../../engine';
import { HEAD, tableHead } from '../../base/rows/looks';
import { GuildSearchDataListForm } from './GuildSearchDataListForm';
import { guildHeads, SEARCH_TABLE } from './tableLook';

const { width, span, buttonX } = SEARCH_TABLE;

export default prefab(GuildSearchDataListForm, POPUP, (ui) =>
  panel(ui, { size: [900, 500], title: '搜索结果', close: 'closeBtn' }, [
    tableHead(ui, width, [0, 184], [...guildHeads(ui, span), text(ui, '操作', { ...HEAD, at: [buttonX, 0] })]),
    ui.scrollList('guildListNode', { size: [width + 4, 384], at: [0, -30] }),
  ]),
);
