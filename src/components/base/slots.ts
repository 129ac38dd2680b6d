import { loader } from '../../core/loader';
import { fillRows, newestRequest, showRecord } from '../../core/pending';
import type { ComponentClass, Node } from '../../engine';
import type { BinderForm } from './BinderForm';
import { makePart, prefabPathOf } from './prefabs';

/** A cell that `fillSlots` can fill. */
interface Cell<T> extends BinderForm {
  updateItem(record: T, index: number): unknown;
}

interface CellOptions<C> {
  /** The name of the cell's prefab, if that is not the file beside the cell's class. */
  prefab?: string;
  /** Called once for each new cell, for example to give it a callback. */
  onMake?: (cell: C, index: number) => void;
  /** Whether places without a record stay visible, so that only their cells are hidden. */
  keepSlots?: boolean;
}

/**
 * Fills each child of `slots` with one cell. The cells are made once and filled again at every call. Places without a
 * record are hidden. Returns the cells in order.
 */
export async function fillSlots<T, C extends Cell<T>>(
  slots: Node | null,
  type: ComponentClass<C>,
  records: readonly T[],
  { prefab: name, onMake, keepSlots = false }: CellOptions<C> = {},
): Promise<C[]> {
  if (!slots) return [];
  const isNewest = newestRequest(slots, 'slots');
  // Many screens show the same cells, so their prefabs stay in memory.
  const prefab = await loader.loadOrNull(prefabPathOf(name ?? type), 'prefab');
  if (!slots.isValid || !prefab) return [];

  const cells = slots.children.map((slot, index) => {
    const earlier = slot.findComponent(type);
    if (earlier) return earlier;
    const cell = makePart(prefab, type);
    onMake?.(cell, index);
    slot.addChild(cell.node);
    return cell;
  });
  if (!isNewest()) return cells;

  const fill = (cell: C, index: number) => {
    const isUsed = index < records.length;
    (keepSlots ? cell.node : slots.children[index]!).active = isUsed;
    if (!isUsed) return;
    showRecord(cell, records[index]!);
    cell.updateItem(records[index]!, index);
  };
  fillRows(cells, () => cells.forEach(fill));
  return cells;
}
