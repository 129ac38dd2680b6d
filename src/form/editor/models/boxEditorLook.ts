/*
 * Builds the prefab of the editor for an action's two collision boxes. A row for each box shows
 * its state and has a button to add it. Below them, one shared area with the coordinates serves
 * both boxes, so only one can be edited at a time; it starts inactive.
 */
import { LEFT, type Pair, RIGHT, row } from '../../../components/kit';
import type { Bound, Entry, Node, Ui } from '../../../engine';
import { CONTROL_HEIGHT, caption, editorPicture, fieldGrid, tool, VALUE, well } from '../kit';
import { BoxEditor } from './BoxEditor';
import { BOX_FIELDS } from './fields';

const WIDTH = 520;

/** The prefab of a `BoxEditor`, 520 wide and 264 high. `at` is the middle of its upper edge. */
export function boxEditor<C>(screen: Ui<C>, name: Bound<C, Node>, at: Pair): Entry {
  const ui = screen.for(BoxEditor);
  // The names of node and label are put together from `side`, so they must match the members of
  // `BoxEditor`. The button's name has a capital after `add`, hence the choice by case.
  const boxRow = (side: 'defense' | 'attack', text: string, y: number) =>
    ui.plain({ at: [0, y] }, [
      caption(ui, text, { ...RIGHT, at: [-156, 0] }),
      ui.node(`${side}CollisionCubeNode`, { sprite: editorPicture('row'), size: [320, CONTROL_HEIGHT], at: [12, 0] }, [
        ui.label(`${side}CollisionCubeLabel`, { ...VALUE, ...LEFT, at: [-150, 0] }),
      ]),
      tool(ui, side === 'defense' ? 'addDefenseCollisionBtn' : 'addAttackCollisionBtn', { text: '添加', at: [216, 0] }),
    ]);
  // The lower area is 180 high around y -174, so it ends at -264, the height of the whole.
  return screen.node(name, { at, with: [BoxEditor] }, [
    boxRow('defense', '防御碰撞框:', -16),
    boxRow('attack', '攻击碰撞框:', -56),
    ui.node('editorCollisionCubeNode', { at: [0, -174], active: false }, [
      well(ui, { size: [WIDTH, 180] }),
      caption(ui, '编辑碰撞框', { ...LEFT, at: [12 - WIDTH / 2, 64] }),
      row(ui, { anchor: [1, 0.5], at: [WIDTH / 2 - 12, 64] }, [
        tool(ui, 'saveCollisionBtn', { text: '保存' }),
        tool(ui, 'deleteCollisionBtn', { text: '删除', kind: 'danger' }),
      ]),
      fieldGrid(ui, 'boxFieldsNode', BOX_FIELDS, { columns: 3, width: 170, captionWidth: 76, at: [0, 36] }),
    ]),
  ]);
}
