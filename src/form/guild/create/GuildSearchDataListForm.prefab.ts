/*
 * Lays out the popup with the results of a guild search: a banner on the left and the table on the
 * right, with a note from quiet for the list.
 */
import { FONT, onPicture, POPUP, panel, text } from '../../../components/kit';
import { quiet } from '../../../components/list';
import { prefab } from '../../../engine';
import { HEAD, tableHead } from '../../base/rows/look';
import { guildBanner } from '../look';
import { GuildSearchDataListForm } from './GuildSearchDataListForm';
import { guildHeads, SEARCH_TABLE } from './tableLook';

/**
 * The rows take their measures from the same SEARCH_TABLE, so the last heading stands over the
 * apply buttons.
 */
const { width, span, buttonX } = SEARCH_TABLE;
/**
 * Shared by the head and the list, which keeps them in line when the table moves.
 */
const TABLE_X = 138;

export default prefab(GuildSearchDataListForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 560], title: '搜索结果', close: 'closeBtn' }, [
    guildBanner(ui, { size: [260, 488], at: [-426, -8] }, [
      text(ui, '选一口合适的灶', { ...onPicture(FONT.value), at: [0, 174] }),
      text(ui, '申请通过就能开饭', { ...onPicture(FONT.body), at: [0, 134] }),
    ]),
    tableHead(ui, width, [TABLE_X, 214], [...guildHeads(ui, span), text(ui, '操作', { ...HEAD, at: [buttonX, 0] })]),
    ui.scrollList('guildListNode', {
      size: [width + 4, 440],
      at: [TABLE_X, -32],
      with: [quiet('search', '找遍全城，没有这家公会', '找遍全城，就是这几家了')],
    }),
  ]),
);
