/*
 * Lays out a friend's cell: a mat, an empty node in which `FriendListGrid` creates the figure, and
 * the name below it.
 */
import { FONT, HEADING, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { FriendListGrid } from './FriendListGrid';
import { art, GOODS_CELL } from './look';

export default prefab(FriendListGrid, { size: GOODS_CELL, sprite: picture('section_light') }, (ui) => [
  ui.plain({ sprite: art('mat'), at: [0, 20] }),
  ui.node('headNode', { at: [0, 14] }),
  label(ui, 'nameLabel', { ...HEADING, fontSize: FONT.note, maxWidth: 130, at: [0, -57] }),
]);
