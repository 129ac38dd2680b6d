/*
 * Lays out the picker: a list under a title that is named, so that the form can replace it for
 * each kind of row.
 */
import { prefab } from '../../engine';
import { EditorSelectItemForm } from './EditorSelectItemForm';
import { dock, WINDOW } from './kit';

export default prefab(EditorSelectItemForm, WINDOW, (ui) => [
  dock(ui, { size: [1080, 512], title: '选择类型', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    ui.scrollList('itemListNode', { size: [1048, 448], at: [0, -20] }),
  ]),
]);
