import { getComponentName } from '../../core/binder';
import { loader } from '../../core/loader';
import { type AssetKind, type AssetKinds, assets, type ComponentClass, type Node } from '../../engine';
import type { BaseForm } from './BaseForm';

/** Loads something for a node; the screen around the node gives it back. Null when it cannot be had. */
export async function loadFor<K extends AssetKind>(node: Node, path: string, kind: K): Promise<AssetKinds[K] | null> {
  const asset = await loader.loadOrNull(path, kind);
  if (!asset) return null;
  const form = screenAround(node);
  if (form) form.updateLoadAssets(path, 1);
  else if (!node.isValid) loader.releaseResource(path);
  return asset;
}

/** Of the file that stands beside the class and has its name. */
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
