import { bindPart, getComponentName } from '../../core/binder';
import { assets, type ComponentClass, instantiate, type Node, type Prefab } from '../../engine';
import type { BinderForm } from './BinderForm';
import { loadFor } from './ownership';

/** As `loadFor`, for a prefab that is named as in `prefabPathOf`. */
export const loadPrefab = (node: Node, type: ComponentClass | string): Promise<Prefab | null> =>
  loadFor(node, prefabPathOf(type), 'prefab');

/**
 * The path of the prefab whose file stands beside the class: `BagForm.prefab.ts` for `BagForm`. Give the file's name,
 * 'BagForm', if the prefab has no class of its own, or if the class is to be loaded only now.
 */
export function prefabPathOf(type: ComponentClass | string): string {
  const name = typeof type === 'string' ? type : getComponentName(type);
  const path = assets.findPrefab(name);
  if (!path) throw new Error(`There is no ${name}.prefab.ts.`);
  return path;
}

/** Makes a cell or another part from its prefab. It is bound, and only has to be filled and given a place. */
export function makePart<Part extends BinderForm>(prefab: Prefab, type: ComponentClass<Part>): Part {
  const part = instantiate(prefab).getComponent(type)!;
  bindPart(part);
  return part;
}
