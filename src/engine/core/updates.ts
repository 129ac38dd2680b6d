import type { Component } from './component';

/** Components waiting for their first frame, and those in step, by `updateOrder` and then by order of enabling. */
export const updates = { entering: [] as Component[], running: [] as Component[] };

export function enterUpdates(component: Component): void {
  updates.entering.push(component);
}

export function leaveUpdates(_component: Component): void {}
