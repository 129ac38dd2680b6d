/*
 * Lays out a tab with two faces. The label of the chosen face is a child of selectNode, so both
 * appear and vanish together.
 */
import { COLOR, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { VipMenuGrid } from './VipMenuGrid';

export default prefab(VipMenuGrid, { size: [86, 46], sprite: picture('tab_off') }, (ui) => [
  label(ui, 'upLabel', { bold: true }),
  ui.node('selectNode', { sprite: picture('tab_on'), size: [86, 46] }, [
    label(ui, 'downLabel', { bold: true, color: COLOR.enamel }),
  ]),
]);
