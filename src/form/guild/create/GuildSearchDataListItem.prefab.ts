/*
 * Builds a search result's row from the shared guild row, with an apply button in the table's last
 * column.
 */
import { button } from '../../../components/kit';
import { GuildSearchDataListItem } from './GuildSearchDataListItem';
import { guildRowPrefab, SEARCH_TABLE } from './tableLook';

export default guildRowPrefab(GuildSearchDataListItem, SEARCH_TABLE.width, SEARCH_TABLE.span, (ui) => [
  button(ui, 'applyBtn', { text: '申请加入', kind: 'secondary', look: 's', width: 116, at: [SEARCH_TABLE.buttonX, 0] }),
]);
