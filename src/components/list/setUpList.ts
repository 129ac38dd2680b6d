import { getComponentName } from '../../core/binder';
import type { ComponentClass, Node } from '../../engine';
import { loadPrefab } from '../base/prefabs';
import { MoreBelow } from './MoreBelow';
import { ScrollList, type ScrollListOption } from './ScrollList';
import type { CellCallBack, ScrollListItem } from './ScrollListItem';

/** The type of the records that a kind of cell shows. */
type RecordOf<C extends ScrollListItem> = Parameters<C['updateItem']>[0];

interface ListOptions<C extends ScrollListItem>
  extends Partial<Omit<ScrollListOption, 'itemClassName' | 'callBack' | 'isBlank'>> {
  /** The name of the cell's prefab, if that is not the file beside the cell's class. */
  prefab?: string;
  /** Called when a cell is tapped. */
  callBack?(cell: C, record: NonNullable<RecordOf<C>>, ...more: never[]): unknown;
  /** Whether a record is only a free place, if the cell's own `isBlank` cannot tell this. */
  isBlank?(record: RecordOf<C>): boolean;
}

/**
 * Sets up the list of a `ui.scrollList` node. Call this once, in `loadForm`. By default the list has one column, no
 * gaps, and as many rows of cells as its view needs, all made at once:
 *
 *     this.mailList = await setUpList(this.mailListNode, MailListItem, {
 *       itemSpaceY: 10,
 *       callBack: (_cell, mail) => this.read(mail),
 *     });
 */
export async function setUpList<C extends ScrollListItem>(
  node: Node | null,
  type: ComponentClass<C>,
  { prefab, callBack, ...given }: ListOptions<C> = {},
): Promise<ScrollList<RecordOf<C>>> {
  const list = node!.getComponent(ScrollList) as ScrollList<RecordOf<C>>;
  const template = await loadPrefab(list.node, prefab ?? type);
  if (!template || !list.isValid) return list;
  const rowHeight = template.root.height + (given.itemSpaceY ?? 0);
  list.init(template, {
    // Two rows more than fit in, since cells are only half visible at both edges.
    rowCount: Math.ceil(list.node.height / rowHeight) + 2,
    colCount: 1,
    itemSpaceX: 0,
    itemSpaceY: 0,
    updateInterval: 0,
    delayItemCount: 0,
    ...given,
    itemClassName: getComponentName(type),
    callBack: callBack as CellCallBack | undefined,
  });
  if (!list.node.getComponent(MoreBelow)) list.node.addComponent(MoreBelow);
  return list;
}
