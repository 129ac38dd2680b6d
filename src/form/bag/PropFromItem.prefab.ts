/*
 * Lays out one source as a strip with a single bold line, whose greatest width leaves 16 free on
 * either side.
 */
import { LEFT, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { WIDTH } from './look';
import { PropFromItem } from './PropFromItem';

export default prefab(PropFromItem, { size: [WIDTH, 44], sprite: picture('section_light'), blocker: true }, (ui) => [
  label(ui, 'itemDescLabel', { ...LEFT, bold: true, maxWidth: WIDTH - 32, widget: { left: 16 } }),
]);
