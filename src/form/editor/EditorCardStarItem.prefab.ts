/*
 * Lays out one value row. The box is 168 wide around 48, so it begins at -36, just right of the
 * caption.
 */
import { RIGHT } from '../../components/kit';
import { prefab } from '../../engine';
import { EditorCardStarItem } from './EditorCardStarItem';
import { CAPTION, inputBox } from './kit';

export default prefab(EditorCardStarItem, { size: [280, 36] }, (ui) => [
  ui.label('itemDescLabel', { ...CAPTION, ...RIGHT, at: [-44, 0] }),
  inputBox(ui, 'valueEditBox', { width: 168, hint: '输入星级数值', at: [48, 0] }),
]);
