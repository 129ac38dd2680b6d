import { bindPart, getComponentName } from '../../core/binder';
import { loader } from '../../core/loader';
import { newestRequest, showRecord } from '../../core/pending';
import { type ComponentClass, instantiate, Node } from '../../engine';
import type { BinderForm } from './BinderForm';

/** A cell as lists and slots fill it. */
interface Cell<T> extends BinderForm {
  updateItem(record: T, index: number): unknown;
}

interface CellOptions<C> {
  /** Once for each cell, when it is made: the place to hand it a callback. */
  onMake?: (cell: C, index: number) => void;
  /** Leaves the empty places visible and hides only what would stand in them. */
  keepSlots?: boolean;
}

/**
 * One cell in each child of `slots`: made once, filled again at every call. Places without a record are hidden.
 * The cell comes from the prefab, or is made in code when the path is empty. Gives the cells in their order.
 */
export async function fillSlots<T, C extends Cell<T>>(
  slots: Node | null,
  type: ComponentClass<C>,
  prefabPath: string,
  records: readonly T[],
  { onMake, keepSlots = false }: CellOptions<C> = {},
): Promise<C[]> {
  if (!slots) return [];
  const isNewest = newestRequest(slots, 'slots');
  const prefab = await loader.loadOrNull(prefabPath, 'prefab');
  if (!slots.isValid || (prefabPath && !prefab)) return [];

  const cells = slots.children.map((slot, index) => {
    const earlier = slot.findComponent(type);
    if (earlier) return earlier;
    const node = prefab ? instantiate(prefab) : new Node(getComponentName(type));
    const cell = node.getComponent(type) ?? node.addComponent(type);
    bindPart(cell);
    onMake?.(cell, index);
    slot.addChild(node);
    return cell;
  });
  if (!isNewest()) return cells;

  cells.forEach((cell, index) => {
    const isUsed = index < records.length;
    (keepSlots ? cell.node : slots.children[index]!).active = isUsed;
    if (!isUsed) return;
    showRecord(cell, records[index]!);
    cell.updateItem(records[index]!, index);
  });
  return cells;
}
