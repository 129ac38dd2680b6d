import { column } from '../../components/kit';
import { MAX_BATTLE_GRID_COUNT } from '../../define';
import { prefab } from '../../engine';
import { EditorTestModelForm } from './EditorTestModelForm';
import { dock, editorPicture, tool, WINDOW, well } from './kit';

export default prefab(EditorTestModelForm, WINDOW, (ui) => [
  dock(ui, { size: [1040, 716], title: '测试卡牌', close: 'closeBtn' }, [
    well(ui, { size: [700, 652], at: [154, -20] }),
    column(ui, { anchor: [0.5, 1], at: [-358, 306] }, [
      tool(ui, 'addBtn', { text: '随机添加', width: 292 }),
      tool(ui, 'addCardGridBtn', { text: '卡牌格子', width: 292 }),
      tool(ui, 'clearBtn', { text: '清理所有', kind: 'danger', width: 292 }),
    ]),
    ui.slots('battleCardMenuNode', MAX_BATTLE_GRID_COUNT, {
      ...{ size: [136, 84], row: 148, column: 96, columns: 2 },
      ...{ sprite: editorPicture('row'), at: [-358, -400] },
    }),
    ui.node('modelContainerNode', { at: [154, -50], scale: 0.9 }),
  ]),
]);
