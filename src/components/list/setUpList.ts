import { getComponentName } from '../../core/binder';
import type { ComponentClass, Node } from '../../engine';
import { loadFor, prefabPathOf } from '../base/ownership';
import { MoreBelow } from './MoreBelow';
import { ScrollList, type ScrollListOption } from './ScrollList';
import type { CellCallBack, ScrollListItem } from './ScrollListItem';

/** What a kind of cell shows. */
type RecordOf<C extends ScrollListItem> = Parameters<C['updateItem']>[0];

interface ListOptions<C extends ScrollListItem>
  extends Partial<Omit<ScrollListOption, 'itemClassName' | 'callBack' | 'isBlank'>> {
  /** Where the cell's prefab is not the file beside its class. */
  prefab?: string;
  /** Hears of taps on cells. */
  callBack?(cell: C, record: NonNullable<RecordOf<C>>, ...more: never[]): unknown;
  /** Where others than the free cells that `type` knows have nothing to show or to tap. */
  isBlank?(record: RecordOf<C>): boolean;
}

/**
 * Readies the list of a `ui.scrollList` node, once, in `loadForm`. By itself it has one column, no gaps, and as many
 * rows of cells as its view needs, all made at once:
 *
 *     this.mailList = await setUpList(this.mailListNode, MailListItem, {
 *       itemSpaceY: 10,
 *       callBack: (_cell, mail) => this.read(mail),
 *     });
 */
export async function setUpList<C extends ScrollListItem>(
  node: Node | null,
  type: ComponentClass<C>,
  { prefab = prefabPathOf(type), callBack, ...given }: ListOptions<C> = {},
): Promise<ScrollList<RecordOf<C>>> {
  const list = node!.getComponent(ScrollList) as ScrollList<RecordOf<C>>;
  const template = await loadFor(list.node, prefab, 'prefab');
  if (!template || !list.isValid) return list;
  const rowHeight = template.root.height + (given.itemSpaceY ?? 0);
  list.init(template, {
    // One row for each edge, where cells are half to be seen.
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
