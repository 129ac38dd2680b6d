import { newestRequest } from '../../core/pending';
import { RED_DOT_TYPE } from '../../define/client';
import { assetPath, Node, Sprite } from '../../engine';
import { loadFor } from './ownership';
import type { Part } from './shown';

const RED_DOT = 'image/form/base/lamp_red';

/**
 * Shows the picture at the path, or nothing for an empty path. The last of several calls wins, even if its picture
 * arrives first, so cells may be filled again at any time. The picture is released with the screen around the sprite.
 * @param isLasting whether the player has it long before him, perhaps out of sight: it is asked for until it has come
 */
export async function setPicture(sprite: Sprite | null, path: string, isLasting = false): Promise<void> {
  if (!sprite) return;
  const isNewest = newestRequest(sprite, 'picture');
  if (sprite.frame?.path === assetPath(path)) return;
  sprite.frame = null;
  const frame = await loadFor(sprite.node, path, 'spriteFrame', isLasting ? isNewest : undefined);
  if (frame && isNewest()) sprite.frame = frame;
}

/** Shows or hides a red dot, at the node's upper right corner or at the given place. */
export function showRedDot(
  node: Node,
  type: RED_DOT_TYPE | undefined,
  x = node.width / 2 - 10,
  y = node.height / 2 - 5,
): void {
  const isShown = type === RED_DOT_TYPE.DOT;
  const dot = node.child('setRedDot') ?? (isShown ? addRedDot(node) : null);
  if (!dot) return;
  dot.active = isShown;
  if (!isShown) return;
  dot.setPosition(x, y);
  void setPicture(dot.getComponent(Sprite), RED_DOT);
}

/** Shows a red dot on a button or a cell while something is waiting there for the player. */
export function setDotted(isWaiting: boolean, part: NonNullable<Part>): void {
  showRedDot('node' in part ? part.node : part, isWaiting ? RED_DOT_TYPE.DOT : RED_DOT_TYPE.NONE);
}

/** Makes the record that menus need to show a red dot on each of these tabs or entries. */
export const dotsAt = (places: readonly number[]): Record<number, RED_DOT_TYPE> =>
  Object.fromEntries(places.map((place) => [place, RED_DOT_TYPE.DOT]));

function addRedDot(node: Node): Node {
  const dot = new Node('setRedDot');
  dot.addComponent(Sprite);
  node.addChild(dot);
  return dot;
}
