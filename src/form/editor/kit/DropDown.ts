import { onTap } from '../../../components/base';
import type { ScrollList } from '../../../components/list';
import type { Bound, Entry, Node, Ui } from '../../../engine';
import { EditorComboBoxItem } from '../EditorComboBoxItem';
import { setUpRows } from './EditorRow';
import { editorPicture, GAP } from './look';

/** A drop-down list for all fields of a screen. It has to be the last child of the root, to lie over everything. */
export function dropDown<C>(ui: Ui<C>, name: Bound<C, Node>, { width = 280, rows = 6 } = {}): Entry {
  const height = rows * 40 + 4;
  const list = (ui as unknown as Ui<{ dropList: Node | null }>).scrollList('dropList', { size: [width, height] });
  return ui.node(name, { size: [1600, 720], widget: 'fill', active: false }, [
    ui.plain({ name: 'outside', size: [1600, 720], widget: 'fill', blocker: true }),
    ui.plain({ name: 'sheet', sprite: editorPicture('dock'), size: [width + 2 * GAP, height + GAP], blocker: true }, [
      list,
    ]),
  ]);
}

/** A drop-down list. It closes when a row is picked, or when anything else is tapped. */
export class DropDown {
  private list: ScrollList<object> | null = null;
  private onPick: ((row: never, index: number) => unknown) | null = null;

  private constructor(readonly node: Node) {}

  /** Call this once, in `loadForm`, with the node that `dropDown` has made. */
  static async of(node: Node | null): Promise<DropDown> {
    const drop = new DropDown(node!);
    onTap(drop.node.child('outside'), () => drop.close(), { sound: null });
    drop.list = await setUpRows<object>(drop.node.child('sheet')!.children[0]!, EditorComboBoxItem, {
      callBack(_cell, row, _isMarked, index) {
        drop.close();
        drop.onPick?.(row as never, index);
      },
    });
    return drop;
  }

  /** Opens the list. Rows show the value under `field`; `current` tells which row is marked and scrolled to. */
  open<T extends object>(
    control: Node,
    rows: readonly T[],
    { field = 'label', current }: { field?: string; current?: (row: T) => boolean },
    onPick: (row: T, index: number) => unknown,
  ): void {
    const index = current ? rows.findIndex(current) : -1;
    this.onPick = onPick;
    this.node.active = true;
    this.hangFrom(control);
    this.list!.option.itemDesc = field;
    this.list!.updateListData([...rows], Math.max(0, index - 2));
    this.list!.selectOnly(index);
  }

  close(): void {
    this.node.active = false;
  }

  /** Places the list below the control, or above it when there is no room. */
  private hangFrom(control: Node): void {
    const sheet = this.node.child('sheet')!;
    const { x, y } = this.node.toLocal(control.toWorld({ x: 0, y: 0 }));
    const reach = (control.height + sheet.height) / 2;
    const fitsBelow = y - reach - sheet.height / 2 >= -this.node.height / 2;
    const farthest = (this.node.width - sheet.width) / 2;
    const flush = x + (sheet.width - control.width) / 2;
    sheet.setPosition(Math.max(-farthest, Math.min(farthest, flush)), fitsBelow ? y - reach : y + reach);
  }
}
