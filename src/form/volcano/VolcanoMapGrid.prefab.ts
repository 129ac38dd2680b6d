/*
 * Lays out a map point: its picture, a plate with the name below, and a mark for the chosen map
 * that starts hidden.
 */
import { COLOR, FONT, label, plate } from '../../components/kit';
import { prefab } from '../../engine';
import { VolcanoMapGrid } from './VolcanoMapGrid';

export default prefab(VolcanoMapGrid, { size: [104, 104] }, (ui) => [
  ui.node('selectNode', { sprite: 'image/form/volcano/chosen', at: [0, -4], active: false }),
  ui.sprite('pointSprite', { size: [88, 88], at: [0, 16] }),
  plate(ui, { size: [104, 28], solid: true, at: [0, -42] }, [
    label(ui, 'mapNameLabel', { fontSize: FONT.note, bold: true, color: COLOR.enamel, maxWidth: 94 }),
  ]),
]);
