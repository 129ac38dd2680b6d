/*
 * Defines the size, background and children of a list row: a highlight that starts hidden, and a
 * label in front of it.
 */
import { LEFT } from '../../../components/kit';
import type { Entry, NodeOptions, Ui } from '../../../engine';
import { EditorRow } from './EditorRow';
import { CAPTION, editorPicture } from './look';

/** `prefab(SomeRow, ROW, rowParts)` is the whole prefab of an `EditorRow`. */
export const ROW: NodeOptions = { size: [232, 36], sprite: editorPicture('row') };

export function rowParts<C>(given: Ui<C>): Entry[] {
  // Node names are bound to `EditorRow` here, whatever class `given` was made for.
  const ui = given.for<EditorRow>(EditorRow);
  return [
    ui.node('selectStatusNode', { sprite: editorPicture('row_on'), size: ROW.size, widget: 'fill', active: false }),
    ui.label('itemDescLabel', { ...CAPTION, ...LEFT, widget: { left: 12 } }),
  ];
}
