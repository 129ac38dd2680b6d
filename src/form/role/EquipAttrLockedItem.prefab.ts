/*
 * Lays out a lower row with one dimmed icon and a lock at the right. The name and the three parts
 * of the description keep the label names of the taller row, but here the parts share one style.
 */
import { FONT, LEFT, label, picture, row } from '../../components/kit';
import { prefab } from '../../engine';
import { ATTR_SIZE } from '../base/AttrGrid';
import { ATTR_WIDTH } from './EquipAttrListItem';
import { EquipAttrLockedItem } from './EquipAttrLockedItem';

const SIZE = [ATTR_WIDTH, 58] as const;
/**
 * Counted from the centre: 74 - 183 = -109, further left than in the taller row.
 */
const X = 74 - ATTR_WIDTH / 2;
const NOTE = { fontSize: FONT.note } as const;

export default prefab(EquipAttrLockedItem, { size: SIZE, sprite: picture('section') }, (ui) => [
  ui.plain({ opacity: 130 }, [ui.slots('attrNode', 1, { size: ATTR_SIZE, at: [38 - ATTR_WIDTH / 2, 0], scale: 0.8 })]),
  label(ui, 'attrNameLabel', { ...LEFT, bold: true, at: [X, 13] }),
  row(ui, { gap: 0, anchor: [0, 0.5], at: [X, -13] }, [
    label(ui, 'attrDescLabel', NOTE),
    label(ui, 'sumLabel', NOTE),
    label(ui, 'restLabel', NOTE),
  ]),
  ui.plain({ sprite: 'image/icon/lock', at: [ATTR_WIDTH / 2 - 24, 0], scale: 0.55 }),
]);
