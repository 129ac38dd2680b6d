/*
 * Builds a grid cell of 72 by 72 with an icon, a count and a selection frame, which stays hidden
 * until updateItemStatus shows it.
 */
import { FONT, onPicture, picture } from '../components/kit';
import { prefab } from '../engine';
import { GalleryCell } from './ListPage';

export default prefab(GalleryCell, { size: [72, 72], sprite: picture('grade_2') }, (ui) => [
  ui.sprite('iconSprite'),
  ui.label('countLabel', { ...onPicture(FONT.count), anchor: [1, 0], at: [30, -34] }),
  ui.node('selectedNode', { sprite: picture('cell_selected'), active: false }),
]);
