import type { Button, Node } from '../../engine';

const held = new Set<Button>();

/** Keeps a button disabled until its item or its screen is shown anew. */
export function holdButton(button: Button): void {
  held.add(button);
}

/** For whoever fills an item or a screen anew, before it does so. */
export function giveBackButtons(node: Node): void {
  for (const button of held) {
    if (button.isValid && !node.isAncestorOf(button.node)) continue;
    held.delete(button);
    button.interactable = true;
  }
}
