/*
 * Arranges a narrow row for the list beside the chat.
 */
import { COLOR, FONT, HEADING, LEFT, label, NOTE, RIGHT } from '../../../components/kit';
import { ROW_NOTE } from '../../base/rows/look';
import { guildRolePrefab } from '../look';
import { GuildChatMemberListItem } from './GuildChatMemberListItem';

/**
 * The name is on the upper line. The post and the note share the lower one, starting from opposite
 * sides, so their widths together must fit the row.
 */
export default guildRolePrefab(GuildChatMemberListItem, [252, 78], (ui) => [
  label(ui, 'roleNameLabel', { ...HEADING, ...LEFT, fontSize: FONT.note, maxWidth: 144, at: [-32, 14] }),
  label(ui, 'guildPostLabel', { ...NOTE, ...LEFT, bold: true, color: COLOR.rim, at: [-32, -15] }),
  label(ui, 'noteLabel', { ...ROW_NOTE, ...RIGHT, maxWidth: 84, at: [112, -15] }),
]);
