/*
 * Lays out one grade of wedding: its name beside a heart, and three places for its gifts. The
 * chosen mark starts hidden until WeddingTypeGrid turns it on.
 */
import { FONT, HEADING, LEFT, label, NOTE, picture, text } from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { marryPicture } from './look';
import { WeddingTypeGrid } from './WeddingTypeGrid';

/**
 * Shared with the chosen mark, so that it covers the whole cell. The width equals that of the list
 * in the wedding window.
 */
const SIZE = [484, 140] as const;

export default prefab(WeddingTypeGrid, { size: SIZE, sprite: picture('section') }, (ui) => [
  ui.node('selectNode', { sprite: marryPicture('chosen'), size: SIZE, active: false }),
  ui.plain({ sprite: marryPicture('heart'), size: [52, 48], at: [-194, 2] }),
  label(ui, 'weddingNameLabel', { ...HEADING, ...LEFT, fontSize: FONT.title, maxWidth: 140, at: [-158, 2] }),
  text(ui, '结婚奖励', { ...NOTE, ...LEFT, at: [-4, 42] }),
  itemPlaces(ui, 'awardGridNode', 3, { anchor: [0, 0.5], at: [-6, -12] }),
]);
