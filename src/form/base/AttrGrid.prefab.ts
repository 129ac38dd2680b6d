/*
 * Lays out the cell's two fixed nodes, background and text; `AttrGrid` creates the icon, star and
 * highlight itself.
 */
import { FONT, label, onPicture, picture, RIGHT } from '../../components/kit';
import { prefab } from '../../engine';
import { ATTR_SIZE, AttrGrid } from './AttrGrid';

export default prefab(AttrGrid, { size: ATTR_SIZE, blocker: true }, (ui) => [
  ui.node('baseGridNode', { sprite: picture('cell'), size: ATTR_SIZE }),
  label(ui, 'attrLimitLabel', { ...onPicture(FONT.count), ...RIGHT, at: [23, -16] }),
]);
