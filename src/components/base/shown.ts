import type { Node } from '../../engine';

/** A node, or a widget on one; null where a prefab lacks it. */
export type Part = Node | { node: Node } | null;

export function setShown(isShown: boolean, ...parts: Part[]): void {
  for (const part of parts) if (part) ('node' in part ? part.node : part).active = isShown;
}

export const show = (...parts: Part[]): void => setShown(true, ...parts);
export const hide = (...parts: Part[]): void => setShown(false, ...parts);
