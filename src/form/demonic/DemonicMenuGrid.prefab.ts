/*
 * Adds a red dot to the common boss cell, near its upper right corner.
 */
import { picture } from '../../components/kit';
import { bossItemPrefab } from '../chapter/stageLook';
import { DemonicMenuGrid } from './DemonicMenuGrid';

export default bossItemPrefab(DemonicMenuGrid, (ui) => [
  ui.node('redDotNode', { sprite: picture('lamp_red'), at: [48, 52] }),
]);
