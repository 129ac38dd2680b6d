/*
 * Lays out the window for adding or changing a wave. Both buttons lie at the same place, since
 * `EditorWaveEnemyForm.initForm` shows just one of them, depending on whether a wave is edited.
 */
import { prefab } from '../../engine';
import { EditorWaveEnemyForm } from './EditorWaveEnemyForm';
import { dock, fieldGrid, NOTE, tool, WINDOW } from './kit';
import { WAVE_FIELDS } from './map/fields';

const HELP = '插入波数:拖动场景里的箭头可以自动显示 延迟帧数:游戏中延迟多少帧后出现 修改只能修改延迟帧数';

export default prefab(EditorWaveEnemyForm, WINDOW, (ui) => [
  dock(ui, { size: [760, 192], titleName: 'formTitleLabel', close: 'closeBtn' }, [
    fieldGrid(ui, 'fieldsNode', WAVE_FIELDS, { columns: 2, width: 324, captionWidth: 88, at: [-40, 28] }),
    tool(ui, 'addBtn', { text: '添加', at: [328, 12] }),
    tool(ui, 'editBtn', { text: '修改', at: [328, 12] }),
    ui.text(HELP, { ...NOTE, maxWidth: 728, at: [0, -50] }),
  ]),
]);
