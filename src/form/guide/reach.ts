/** Whether what a lesson points at can be tapped. While the overlay keeps all other touches, nobody could help it. */
import { isUnderWay } from '../../core/pending';
import { Button, input, type Node, type Point } from '../../engine';

const isControl = (node: Node) => node.getComponent(Button) !== null || node.listensTo('touch-end');

/** What takes the tap: a target may be a part of its button. */
function controlOf(target: Node): Node {
  let node: Node | null = target;
  while (node && !isControl(node)) node = node.parent;
  return node ?? target;
}

/** A button that waits for an answer is not grey for long. */
export function isGrey(target: Node): boolean {
  const button = controlOf(target).getComponent(Button);
  return button !== null && !button.interactable && !isUnderWay(button);
}

const placeOf = (node: Node): number[] => (node.parent ? [...placeOf(node.parent), node.index] : []);

/** In the order of drawing. */
function liesOver(node: Node, other: Node): boolean {
  const [own, others] = [placeOf(node), placeOf(other)];
  const fork = own.findIndex((place, depth) => place !== others[depth]);
  return fork >= 0 && own[fork]! > (others[fork] ?? -1);
}

/** What lies over the overlay does not count: the player can close it. */
export function isInReach(target: Node, hole: Point, overlay: Node): boolean {
  if (isGrey(target)) return false;
  const top = input.hit(hole);
  return top !== null && (controlOf(target).isAncestorOf(top) || liesOver(top, overlay));
}
