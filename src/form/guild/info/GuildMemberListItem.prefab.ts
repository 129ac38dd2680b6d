/*
 * Lays out a row of the member list: the name above a note, then the post, the VIP picture, the
 * total and monthly contributions and the online status.
 */
import { COLOR, HEADING, LEFT, label } from '../../../components/kit';
import { ROW_NOTE } from '../../base/rows/look';
import { guildRolePrefab } from '../look';
import { GuildMemberListItem } from './GuildMemberListItem';

/**
 * For a row 888 wide, guildRolePrefab puts the head at 46 - 888 / 2 = -398, so the left-aligned
 * texts start further right, at -336.
 */
export default guildRolePrefab(GuildMemberListItem, [888, 78], (ui) => [
  label(ui, 'roleNameLabel', { ...HEADING, ...LEFT, maxWidth: 180, at: [-336, 13] }),
  label(ui, 'noteLabel', { ...ROW_NOTE, ...LEFT, maxWidth: 180, at: [-336, -16] }),
  label(ui, 'guildPostLabel', { bold: true, color: COLOR.rim, at: [-100, 0] }),
  ui.sprite('vipSprite', { size: [56, 26], at: [10, 0] }),
  label(ui, 'contributionTotalLabel', { ...HEADING, maxWidth: 110, at: [130, 0] }),
  label(ui, 'monthContributeLabel', { maxWidth: 110, at: [250, 0] }),
  label(ui, 'onlineStatusLabel', { bold: true, maxWidth: 110, at: [374, 0] }),
]);
