/*
 * Builds the elite chapter cell from the shared boss cell and adds a lock picture to it.
 */
import { bossItemPrefab } from '../chapter/stageLook';
import { EliteMenuGrid } from './EliteMenuGrid';

export default bossItemPrefab(EliteMenuGrid, (ui) => [
  ui.node('lockNode', { sprite: 'image/icon/lock', size: [36, 36], at: [42, 44] }),
]);
