/*
 * Builds a compact row for `PropFromItem`: a plate with one label, as large as the slots for
 * sources on a shelf page.
 */
import { HEADING, LEFT, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { PropFromItem } from '../bag/PropFromItem';
import { SOURCE_SIZE } from './look';

export default prefab(PropFromItem, { size: SOURCE_SIZE, sprite: picture('section_light'), blocker: true }, (ui) => [
  label(ui, 'itemDescLabel', { ...HEADING, ...LEFT, maxWidth: 274, at: [-137, 0] }),
]);
