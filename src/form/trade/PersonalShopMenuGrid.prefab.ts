/*
 * Lays out one menu tab as two nodes in the same place, an up state and a down state, each with
 * its own frame, icon and label. The down node starts inactive, so a new tab shows its up state.
 */
import { COLOR, label, picture } from '../../components/kit';
import { BaseMenuGrid } from '../../components/menu';
import { prefab } from '../../engine';

const FRAME = [140, 60] as const;
const ICON = { sprite: {}, size: [44, 39], at: [-43, 1] } as const;
const TEXT = { bold: true, maxWidth: 78, at: [23, 0] } as const;

export default prefab(BaseMenuGrid, { size: [144, 60] }, (ui) => [
  ui.node('menuUpNode', { sprite: picture('tab_off'), size: FRAME }, [
    ui.node('upIconNode', ICON),
    label(ui, 'upLabel', TEXT),
  ]),
  ui.node('menuDownNode', { sprite: picture('tab_on'), size: FRAME, active: false }, [
    ui.node('downIconNode', ICON),
    label(ui, 'downLabel', { ...TEXT, color: COLOR.enamel }),
  ]),
]);
