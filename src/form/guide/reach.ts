/**
 * Whether the thing that a lesson points at can be tapped. The guide's overlay blocks all other touches, so otherwise
 * the player would be stuck.
 */
import { isUnderWay } from '../../core/pending';
import { Button, input, type Node, type Point } from '../../engine';

const isControl = (node: Node) => node.getComponent(Button) !== null || node.listensTo('touch-end');

/** The node that reacts to a tap on the target: the target itself, or the button that it is a part of. */
function controlOf(target: Node): Node {
  let node: Node | null = target;
  while (node && !isControl(node)) node = node.parent;
  return node ?? target;
}

/** Whether the target's button is switched off. A button that waits for a reply doesn't count: it soon works again. */
export function isGrey(target: Node): boolean {
  const button = controlOf(target).getComponent(Button);
  return button !== null && !button.interactable && !isUnderWay(button);
}

const placeOf = (node: Node): number[] => (node.parent ? [...placeOf(node.parent), node.index] : []);

/** Whether `node` is drawn after `other`, and so covers it. */
function liesOver(node: Node, other: Node): boolean {
  const [own, others] = [placeOf(node), placeOf(other)];
  const fork = own.findIndex((place, depth) => place !== others[depth]);
  return fork >= 0 && own[fork]! > (others[fork] ?? -1);
}

/** Whether a tap in the hole reaches the target. A window over the overlay is no obstacle: the player can close it. */
export function isInReach(target: Node, hole: Point, overlay: Node): boolean {
  if (isGrey(target)) return false;
  const top = input.hit(hole);
  return top !== null && (controlOf(target).isAncestorOf(top) || liesOver(top, overlay));
}
