import { setPicture } from '../../components/base';
import { type Node, Sprite } from '../../engine';

/** Shows the badge of a VIP level on a node with a sprite. Level 0 has no badge. */
export function vipBadge(node: Node, level: number): void {
  node.active = level > 0;
  if (level > 0) void setPicture(node.getComponent(Sprite), `image/form/role/vip_${level}`);
}
