/*
 * Lays out the window for a card's values. The grid is built from CARD_FIELDS, the same list that
 * the form gives to its FieldTable, so the rows and their handling stay in step.
 */
import { row } from '../../components/kit';
import { prefab } from '../../engine';
import { CARD_FIELDS } from './cards/cardFields';
import { EditorCardInfoForm } from './EditorCardInfoForm';
import { dock, fieldGrid, tool, WINDOW } from './kit';

export default prefab(EditorCardInfoForm, WINDOW, (ui) => [
  dock(ui, { size: [1120, 520], title: '模型基础信息', close: 'closeBtn' }, [
    fieldGrid(ui, 'fieldsNode', CARD_FIELDS, { columns: 3, width: 364, captionWidth: 116, at: [0, 204] }),
    row(ui, { anchor: [1, 0.5], at: [538, -228] }, [
      tool(ui, 'starBtn', { text: '星级', kind: 'quiet' }),
      tool(ui, 'skillBtn', { text: '技能', kind: 'quiet' }),
      tool(ui, 'saveBtn', { text: '保存', width: 120 }),
    ]),
  ]),
]);
