import type { Node } from './node';

/** A layout or widget that still has to place something. Reading any position or size settles it first. */
export interface Settler {
  readonly node: Node;
  readonly isValid: boolean;
  settle(): void;
}

/** How many widgets are pending, and how many widgets and layouts together. Checking these numbers costs little. */
export const pending = { widgets: 0, all: 0 };

const widgets = new Set<Settler>();
const layouts = new Set<Settler>();
const MOST_ROUNDS = 100;
let busy = false;

function count(): void {
  pending.widgets = busy ? 0 : widgets.size;
  pending.all = busy ? 0 : widgets.size + layouts.size;
}

/** Widgets take the size of their parent: they settle from the top down, before all layouts. */
export function pendWidget(widget: Settler): void {
  widgets.add(widget);
  count();
}

/** Layouts take the sizes of their children: they settle from the inside out. */
export function pendLayout(layout: Settler): void {
  layouts.add(layout);
  count();
}

/** Removes a layout or widget that has ended. A hidden page settles nothing, so it would stay in memory. */
export function dropPending(ended: Settler): void {
  widgets.delete(ended);
  layouts.delete(ended);
  count();
}

function depth(item: Settler): number {
  let steps = 0;
  for (let node = item.node.parent; node; node = node.parent) steps += 1;
  return steps;
}

/** Empties the queue into a list, by depth in the tree. */
function takeAll(queue: Set<Settler>, outermostFirst: boolean): Settler[] {
  const sign = outermostFirst ? 1 : -1;
  const found = Array.from(queue, (item) => ({ item, rank: sign * depth(item) }));
  queue.clear();
  return found.sort((one, other) => one.rank - other.rank).map(({ item }) => item);
}

function settleAll(queue: Set<Settler>, outermostFirst: boolean): void {
  for (const item of takeAll(queue, outermostFirst)) {
    if (!item.isValid) continue;
    item.settle();
    // What the item has written itself is no reason to settle it again.
    queue.delete(item);
  }
}

/** Places everything that is pending. One may make another pending again, so this is repeated until none is left. */
export function settle(): void {
  if (busy) return;
  busy = true;
  count();
  try {
    // A limit, since two items that keep changing each other would otherwise never end.
    for (let rounds = 0; rounds < MOST_ROUNDS && widgets.size + layouts.size; rounds++) {
      if (widgets.size) settleAll(widgets, true);
      else settleAll(layouts, false);
    }
  } finally {
    busy = false;
    widgets.clear();
    layouts.clear();
    count();
  }
}
