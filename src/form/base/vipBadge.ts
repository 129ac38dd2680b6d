import { setPicture } from '../../components/base';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import { type Node, Sprite } from '../../engine';

/** Shows the badge of a VIP level on a node with a sprite. Level 0 has no badge, nor has a level that nobody can have. */
export function vipBadge(node: Node, level: number): void {
  node.active = level > 0 && analysesRoleConfig.getVipInfoByLevel(level) !== undefined;
  if (node.active) void setPicture(node.getComponent(Sprite), `image/form/role/vip_${level}`);
}
