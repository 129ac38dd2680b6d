/*
 * Lays out a row with icons on the left, the name above the description, and worn pieces or a note
 * on the right. The description is split over three labels, so that the number in the middle can
 * be larger and coloured.
 */
import { COLOR, FONT, HEADING, LEFT, label, NOTE, picture, RIGHT, row } from '../../components/kit';
import { prefab } from '../../engine';
import { ATTR_SIZE } from '../base/AttrGrid';
import { itemPlaces } from '../base/rows/look';
import { ATTR_WIDTH, EquipAttrListItem } from './EquipAttrListItem';

/**
 * Left edge of the texts, counted from the row's centre: 88 - 183 = -95.
 */
const X = 88 - ATTR_WIDTH / 2;

export default prefab(EquipAttrListItem, { size: [ATTR_WIDTH, 92], sprite: picture('section_light') }, (ui) => [
  ui.slots('attrNode', 4, { size: ATTR_SIZE, stepX: 58, stepY: 58, columns: 2 }),
  label(ui, 'attrNameLabel', { ...HEADING, ...LEFT, at: [X, 18] }),
  itemPlaces(ui, 'equipNode', 4, { gap: 4, anchor: [1, 0.5], scale: 0.56, at: [ATTR_WIDTH / 2 - 8, 20] }),
  label(ui, 'equipDescLabel', { ...NOTE, ...RIGHT, at: [ATTR_WIDTH / 2 - 8, 20] }),
  row(ui, { gap: 3, anchor: [0, 0.5], at: [X, -20] }, [
    label(ui, 'attrDescLabel', { fontSize: FONT.note, maxWidth: 200 }),
    label(ui, 'sumLabel', { fontSize: FONT.name, bold: true, color: COLOR.good }),
    label(ui, 'restLabel', { fontSize: FONT.note, maxWidth: 166 }),
  ]),
]);
