/*
 * Lays out a row of 220 x 68 for one map type, with the icon on the left and the name beside it.
 * The `selectNode` frame covers the whole row and is switched by `PickerItem`.
 */
import { FONT, LEFT, label } from '../../components/kit';
import { prefab } from '../../engine';
import { chapterPicture } from './look';
import { MapTypeListItem } from './MapTypeListItem';

const size = [220, 68] as const;

export default prefab(MapTypeListItem, { size, sprite: chapterPicture('type_row'), blocker: true }, (ui) => [
  ui.node('selectNode', { size, sprite: chapterPicture('chosen') }),
  ui.sprite('iconSprite', { at: [-64, 0] }),
  label(ui, 'mapTypeNameLabel', {
    ...LEFT,
    fontSize: FONT.body,
    lineHeight: 22,
    bold: true,
    at: [-22, 0],
    color: '#FFFFFF',
    outline: { color: '#9D6E48', width: 1.5 },
  }),
]);
