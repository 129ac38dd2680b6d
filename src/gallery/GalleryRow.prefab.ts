/*
 * Builds a list row with a rank in a tile, a name above a note, and a button. The names given here
 * are those of GalleryRow's fields. Name and note are anchored on the left, so both start at x
 * -258 whatever their length.
 */
import { button, COLOR, FONT, HEADING, label, listRow, NOTE, picture } from '../components/kit';
import { prefab } from '../engine';
import { GalleryRow } from './ListPage';

const WIDTH = 708;

export default prefab(GalleryRow, { size: [WIDTH, 88] }, (ui) => [
  listRow(ui, WIDTH, [
    ui.plain({ sprite: picture('cell'), at: [-308, 0] }, [
      ui.label('rankLabel', { fontSize: FONT.body, bold: true, color: COLOR.text }),
    ]),
    label(ui, 'nameLabel', { ...HEADING, anchor: [0, 0.5], at: [-258, 14] }),
    label(ui, 'noteLabel', { ...NOTE, anchor: [0, 0.5], at: [-258, -16] }),
    button(ui, 'visitBtn', { text: '拜访', look: 's', kind: 'secondary', at: [286, 0] }),
  ]),
]);
