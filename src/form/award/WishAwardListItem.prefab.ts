/*
 * Lays out a row of the prize list: a star, then a label that starts at x -162 and may be 350
 * wide, so it ends at 188, inside the row's edge at 198.
 */
import { FONT, HEADING, LEFT, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { WishAwardListItem } from './WishAwardListItem';

export default prefab(WishAwardListItem, { size: [396, 32] }, (ui) => [
  ui.plain({ sprite: picture('star_on'), size: [22, 22], at: [-182, 0] }),
  label(ui, 'awardPropLabel', { ...HEADING, ...LEFT, fontSize: FONT.note, maxWidth: 350, at: [-162, 0] }),
]);
