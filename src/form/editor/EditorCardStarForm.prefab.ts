/*
 * Lays out the star window: fields from the form's own STAR_FIELDS, a tall scrolling list of
 * values, and below it a box and a button that fill the whole list with even steps.
 */
import { prefab } from '../../engine';
import { EditorCardStarForm, STAR_FIELDS } from './EditorCardStarForm';
import { dock, fieldGrid, inputBox, tool, WINDOW, well } from './kit';

export default prefab(EditorCardStarForm, WINDOW, (ui) => [
  dock(ui, { size: [608, 624], title: '编辑卡片星级', close: 'closeBtn' }, [
    fieldGrid(ui, 'fieldsNode', STAR_FIELDS, { columns: 2, at: [0, 256] }),
    well(ui, { size: [576, 416], at: [0, -36] }, [ui.scrollList('valueListNode', { size: [560, 400] })]),
    inputBox(ui, 'stepEditBox', { width: 140, hint: '输入递增数值', at: [-218, -276] }),
    tool(ui, 'stepBtn', { text: '递增数值', kind: 'quiet', at: [-94, -276] }),
    tool(ui, 'saveBtn', { text: '保存', width: 120, at: [228, -276] }),
  ]),
]);
