import type { Node } from '../../engine';
import { RoleHeadView } from '../base/RoleHeadView';

const HEAD_SCALE = 0.48;

/** A player's head in a cell of the battle; the holder keeps the figure for the next time. */
export function showHead(holder: Node, sirdarId: number, equipIds: readonly number[], direction: 1 | -1): void {
  const head = holder.findComponent(RoleHeadView) ?? RoleHeadView.create(holder);
  void head.initRoleEquipData('', sirdarId, equipIds, () => head.pausedAnimation(false));
  head.updateRoleDirection(direction, HEAD_SCALE);
}
