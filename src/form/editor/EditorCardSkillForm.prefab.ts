/*
 * Lays out the skill window: fields from the form's own SKILL_FIELDS at the top, the scrolling
 * list of level values below them, and the save button underneath.
 */
import { prefab } from '../../engine';
import { EditorCardSkillForm, SKILL_FIELDS } from './EditorCardSkillForm';
import { dock, fieldGrid, tool, WINDOW, well } from './kit';

export default prefab(EditorCardSkillForm, WINDOW, (ui) => [
  dock(ui, { size: [608, 408], title: '编辑卡片技能', close: 'closeBtn' }, [
    fieldGrid(ui, 'fieldsNode', SKILL_FIELDS, { columns: 2, at: [0, 148] }),
    well(ui, { size: [576, 200], at: [0, -36] }, [ui.scrollList('valueListNode', { size: [560, 184] })]),
    tool(ui, 'saveBtn', { text: '保存', width: 120, at: [228, -168] }),
  ]),
]);
