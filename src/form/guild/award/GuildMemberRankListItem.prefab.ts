/*
 * Lays out one member's row, 892 x 78, for the monthly ranking, with the player's figure added by
 * `guildRolePrefab`.
 */
import { COLOR, FONT, HEADING, label } from '../../../components/kit';
import { ROW_NOTE } from '../../base/rows/look';
import { guildRolePrefab } from '../look';
import { GuildMemberRankListItem } from './GuildMemberRankListItem';

/**
 * The x of the player's figure, under the heading at -270 in the table head. The other parts
 * follow the same columns, such as 150 for the post.
 */
const HEAD_X = -270;

export default guildRolePrefab(
  GuildMemberRankListItem,
  [892, 78],
  (ui) => [
    ui.sprite('medalSprite', { at: [-394, 0] }),
    label(ui, 'rankIndexLabel', { fontSize: FONT.name, bold: true, at: [-394, 0] }),
    label(ui, 'roleNameLabel', { ...HEADING, maxWidth: 240, at: [-80, 13] }),
    label(ui, 'noteLabel', { ...ROW_NOTE, at: [-80, -16] }),
    label(ui, 'postLabel', { bold: true, at: [150, 0] }),
    label(ui, 'monthContributeLabel', {
      ...HEADING,
      fontSize: FONT.name,
      color: COLOR.chilliDark,
      maxWidth: 170,
      at: [340, 0],
    }),
  ],
  HEAD_X,
);
