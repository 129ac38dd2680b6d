/*
 * Lays out the card test window: a column of buttons with the card slots below on the left, and a
 * large well on the right where models are shown.
 */
import { column } from '../../components/kit';
import { prefab } from '../../engine';
import { EditorTestModelForm } from './EditorTestModelForm';
import { dock, tool, WINDOW, well } from './kit';
import { cardSlots } from './tools/CardRow';

/**
 * The containers for models and stars have the same position and scale, so equal coordinates in
 * the two fall on the same spot. Change them together, or stars will drift away from their models.
 */
export default prefab(EditorTestModelForm, WINDOW, (ui) => [
  dock(ui, { size: [1040, 716], title: '测试卡牌', close: 'closeBtn' }, [
    well(ui, { size: [700, 652], at: [154, -20] }),
    column(ui, { anchor: [0.5, 1], at: [-358, 306] }, [
      tool(ui, 'addBtn', { text: '随机添加', width: 292 }),
      tool(ui, 'addCardGridBtn', { text: '卡牌格子', width: 292 }),
      tool(ui, 'clearBtn', { text: '清理所有', kind: 'danger', width: 292 }),
    ]),
    cardSlots(ui, 'battleCardMenuNode', { at: [-358, -400] }),
    ui.node('modelContainerNode', { at: [154, -50], scale: 0.9 }),
    ui.node('starContainerNode', { at: [154, -50], scale: 0.9 }),
  ]),
]);
