import { loader } from '../../core/loader';
import type { AssetKind, AssetKinds, Node } from '../../engine';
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

/** The screen that the node stands in, even when both have ended. */
function screenAround(node: Node): BaseForm | null {
  for (let at: Node | null = node; at; at = at.parent) {
    const form = at.getComponent<BaseForm>('BaseForm');
    if (form) return form;
  }
  return null;
}
