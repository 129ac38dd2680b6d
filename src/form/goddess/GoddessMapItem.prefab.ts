/*
 * Stacks a selection mark, two kinds of door and a name plate around one point. Both doors are in
 * the layout, and GoddessMapItem shows one of them for each map.
 */
import { COLOR, FONT, label, plate } from '../../components/kit';
import { prefab } from '../../engine';
import { GoddessMapItem } from './GoddessMapItem';
import { goddessPicture } from './look';

export default prefab(GoddessMapItem, {}, (ui) => [
  ui.node('selectStatusNode', { sprite: goddessPicture('chosen') }),
  ui.button('mapIndexBtn', { sprite: goddessPicture('door') }),
  ui.button('mapEndIndexBtn', { sprite: goddessPicture('last_door') }),
  plate(ui, { size: [124, 28], solid: true, at: [0, -38] }, [
    label(ui, 'mapNameLabel', { fontSize: FONT.note, bold: true, color: COLOR.enamel, maxWidth: 112 }),
  ]),
]);
