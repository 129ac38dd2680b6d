import { onTap } from '../../../components/base';
import type { ScrollList } from '../../../components/list';
import type { Bound, Entry, Node, Ui } from '../../../engine';
import { EditorComboBoxItem } from '../EditorComboBoxItem';
import { setUpRows } from './EditorRow';
import { editorPicture, GAP } from './look';

/** The last child of a screen's root: one list serves all its picks. */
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

/** The list under a field. A pick, or a tap anywhere else, closes it. */
export class DropDown {
  private list: ScrollList<object> | null = null;
  private onPick: ((row: never, index: number) => unknown) | null = null;

  private constructor(readonly node: Node) {}

  /** Once, in `loadForm`, with the node of `dropDown`. */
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

  /** `field` is what the rows show of their records; `current` is marked, and scrolled to. */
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

  /** Below the control, or above it where the screen ends. */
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
