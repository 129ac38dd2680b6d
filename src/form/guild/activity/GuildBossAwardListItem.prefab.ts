/*
 * Lays out a row of prizes, with the title at the left and the note at the right of the upper
 * line, and below them six places for items that start at the left edge.
 */
import { HEADING, LEFT, label, NOTE, picture, RIGHT } from '../../../components/kit';
import { prefab } from '../../../engine';
import { itemPlaces } from '../../base/rows/look';
import { BOARD } from './battleLook';
import { GuildBossAwardListItem } from './GuildBossAwardListItem';

export default prefab(GuildBossAwardListItem, { size: [BOARD.width, 136], sprite: picture('section') }, (ui) => [
  label(ui, 'titleLabel', { ...HEADING, ...LEFT, maxWidth: 250, at: [-246, 42] }),
  label(ui, 'noteLabel', { ...NOTE, ...RIGHT, maxWidth: 240, at: [246, 42] }),
  itemPlaces(ui, 'awardGridNode', 6, { anchor: [0, 0.5], at: [-248, -16] }),
]);
