import { newestRequest } from '../../core/pending';
import { RED_DOT_TYPE } from '../../define/constant';
import { assetPath, Node, Sprite } from '../../engine';
import { loadFor } from './ownership';
import type { Part } from './shown';

const RED_DOT = 'image/form/base/lamp_red';

/**
 * Shows the picture of that path, or nothing for an empty one. Of several calls the last one wins, however late the
 * pictures arrive, so cells may be filled again at any time. The screen around the sprite gives the picture back.
 */
export async function setPicture(sprite: Sprite | null, path: string): Promise<void> {
  if (!sprite) return;
  const isNewest = newestRequest(sprite, 'picture');
  if (sprite.frame?.path === assetPath(path)) return;
  sprite.frame = null;
  const frame = await loadFor(sprite.node, path, 'spriteFrame');
  if (frame && isNewest()) sprite.frame = frame;
}

/** The red dot at the node's upper right corner or at the given place; made when it is first needed. */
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

/** The same for a button or a cell with something to claim. */
export function setDotted(isWaiting: boolean, part: NonNullable<Part>): void {
  showRedDot('node' in part ? part.node : part, isWaiting ? RED_DOT_TYPE.DOT : RED_DOT_TYPE.NONE);
}

/** A dot at each of these places, in the shape that menus keep. */
export const dotsAt = (places: readonly number[]): Record<number, RED_DOT_TYPE> =>
  Object.fromEntries(places.map((place) => [place, RED_DOT_TYPE.DOT]));

function addRedDot(node: Node): Node {
  const dot = new Node('setRedDot');
  dot.addComponent(Sprite);
  node.addChild(dot);
  return dot;
}
