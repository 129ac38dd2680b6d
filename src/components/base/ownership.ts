import { loader, untilLoaded } from '../../core/loader';
import type { AssetKind, AssetKinds, Node } from '../../engine';
import type { BaseForm } from './BaseForm';

/**
 * Loads an asset for a node. It is released when the screen around the node ends. Null when it cannot be loaded.
 * @param isNeeded for what the player has long before him, perhaps out of sight: it is asked for `untilLoaded`
 */
export async function loadFor<K extends AssetKind>(
  node: Node,
  path: string,
  kind: K,
  isNeeded?: () => boolean,
): Promise<AssetKinds[K] | null> {
  const asset = await (isNeeded
    ? untilLoaded(() => loader.loadRes(path, kind, undefined, false)!, isNeeded)
    : loader.loadOrNull(path, kind));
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
