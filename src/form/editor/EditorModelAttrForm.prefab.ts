/*
 * Lays out the attribute window for EditorModelAttrForm: the fields of the number on top, the list
 * of its bits below, and the save button at the lower right.
 */
import { prefab } from '../../engine';
import { EditorModelAttrForm } from './EditorModelAttrForm';
import { dock, fieldGrid, tool, WINDOW } from './kit';
import { ATTRIBUTE_FIELDS } from './models/fields';

export default prefab(EditorModelAttrForm, WINDOW, (ui) => [
  dock(ui, { size: [760, 512], title: '编辑模型属性', close: 'closeBtn' }, [
    fieldGrid(ui, 'attrFieldsNode', ATTRIBUTE_FIELDS, { width: 736, at: [0, 208] }),
    ui.scrollList('attrListNode', { size: [736, 326], at: [0, -35] }),
    tool(ui, 'saveBtn', { text: '保存', at: [332, -226] }),
  ]),
]);
