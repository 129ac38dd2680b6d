import { getComponentName } from '../../core/binder';
import { loader } from '../../core/loader';
import { type AssetKind, type AssetKinds, assets, type ComponentClass, type Node, type Prefab } from '../../engine';
import type { BaseForm } from './BaseForm';

/** Loads an asset for a node. It is released when the screen around the node ends. Null when it cannot be loaded. */
export async function loadFor<K extends AssetKind>(
  node: Node,
  path: string,
  kind: K,
  isSeen = true,
): Promise<AssetKinds[K] | null> {
  const asset = await loader.loadOrNull(path, kind, '', isSeen);
  if (!asset) return null;
  const form = screenAround(node);
  if (form) form.updateLoadAssets(path, 1);
  else if (!node.isValid) loader.releaseResource(path);
  return asset;
}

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

/** The screen that the node stands in, even when both have ended. */
function screenAround(node: Node): BaseForm | null {
  for (let at: Node | null = node; at; at = at.parent) {
    const form = at.getComponent<BaseForm>('BaseForm');
    if (form) return form;
  }
  return null;
}
