import type { Node } from './node';

/** A layout or widget that still has to place something. Reading any position or size settles it first. */
export interface Settler {
  readonly node: Node;
  readonly isValid: boolean;
  settle(): void;
}

/** Counted, so that the check before each read costs next to nothing. */
export const pending = { widgets: 0, all: 0 };

const widgets = new Set<Settler>();
const layouts = new Set<Settler>();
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

function depth(item: Settler): number {
  let steps = 0;
  for (let node = item.node.parent; node; node = node.parent) steps += 1;
  return steps;
}

function takeNext(queue: Set<Settler>, outermost: boolean): Settler | null {
  let best: Settler | null = null;
  let bestDepth = 0;
  for (const item of queue) {
    const itemDepth = depth(item);
    if (best && (outermost ? itemDepth >= bestDepth : itemDepth <= bestDepth)) continue;
    best = item;
    bestDepth = itemDepth;
  }
  if (best) queue.delete(best);
  return best;
}

/** Places everything that is pending. What one writes may make another pending again, so this goes on until all rest. */
export function settle(): void {
  if (busy) return;
  busy = true;
  count();
  try {
    // Two that keep undoing each other must not hang the page.
    for (let left = 10_000; left > 0; left -= 1) {
      const next = takeNext(widgets, true) ?? takeNext(layouts, false);
      if (!next) break;
      if (!next.isValid) continue;
      next.settle();
      // What it wrote itself is no reason to do it again.
      widgets.delete(next);
      layouts.delete(next);
    }
  } finally {
    busy = false;
    widgets.clear();
    layouts.clear();
    count();
  }
}
