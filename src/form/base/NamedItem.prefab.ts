/*
 * A card with the name above and an empty holder below, in which `NamedItem` creates the item
 * cell.
 */
import { FONT, HEADING, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { NamedItem } from './NamedItem';

export default prefab(NamedItem, { size: [124, 116], sprite: picture('section_light') }, (ui) => [
  label(ui, 'nameLabel', { ...HEADING, fontSize: FONT.note, maxWidth: 116, at: [0, 40] }),
  ui.node('cellNode', { at: [0, -12] }),
]);
