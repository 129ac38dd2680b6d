/*
 * Lays out the batching test: two buttons above a stage for the stars, and card slots that start
 * hidden. The node names have to match the fields of `FirstForm`.
 */
import { row } from '../../../components/kit';
import { prefab } from '../../../engine';
import { dock, tool, WINDOW } from '../kit';
import { cardSlots } from './CardRow';
import { FirstForm } from './FirstForm';

export default prefab(FirstForm, WINDOW, (ui) => [
  dock(ui, { size: [1560, 700], title: '测试合批' }, [
    ui.node('bg', { at: [0, -20] }),
    cardSlots(ui, 'battleCardMenuNode', { at: [-480, -360], active: false }),
    row(ui, { at: [-480, 290] }, [
      tool(ui, 'addBtn', { text: '随机添加' }),
      tool(ui, 'clearBtn', { text: '清理所有', kind: 'danger' }),
    ]),
  ]),
]);
