/*
 * Lays out one cell of a gift's list, with the name above the item and the chance below it.
 * GiftContentItem later moves `cellNode` to a y of 2 or -10.
 */
import { FONT, HEADING, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { GiftContentItem } from './GiftContentItem';

export default prefab(GiftContentItem, { size: [124, 134], sprite: picture('section_light') }, (ui) => [
  label(ui, 'nameLabel', { ...HEADING, fontSize: FONT.note, maxWidth: 116, at: [0, 51] }),
  ui.node('cellNode', { at: [0, 3] }),
  label(ui, 'chanceLabel', { ...HEADING, at: [0, -50] }),
]);
