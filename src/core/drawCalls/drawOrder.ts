import type { Component, Node } from '../../engine';
import { GDcCutType } from './enums';
import type { GDcConfig } from './GDcConfig';
import type { GDcRun } from './GDcRun';

/** A run or a cover, with its place in the order of drawing. */
export interface GDcEntry {
  run: GDcRun | null;
  cover: GDcConfig | null;
  /** False once a node above is known not to be drawn. */
  live: boolean;
  /** Places among the siblings, from the root down to the node. */
  pi: readonly number[];
}

const placesOf = (node: Node): number[] => (node.parent ? [...placesOf(node.parent), node.index] : []);

const partOf = ({ run, cover }: GDcEntry): Component => (run ?? cover)!;

/** Place of the component on its node. */
const placeOnNode = (entry: GDcEntry): number => partOf(entry).node.components.indexOf(partOf(entry));

/** Above 0 when `a` is drawn after `b`. */
function compare(a: GDcEntry, b: GDcEntry): number {
  const shared = Math.min(a.pi.length, b.pi.length);
  for (let i = 0; i < shared; i++) if (a.pi[i] !== b.pi[i]) return a.pi[i]! - b.pi[i]!;
  return a.pi.length - b.pi.length || placeOnNode(a) - placeOnNode(b);
}

/** A cover that fades in does not hide yet what shows through it. */
const hides = ({ cover, alphaStop, node }: GDcConfig): boolean =>
  cover !== GDcCutType.No && (alphaStop ? node._drawnOpacity >= 1 : node._drawnOpacity > 0);

/** All runs and covers that count in this frame, in the order in which they are drawn. */
export function orderOf(runs: readonly GDcRun[], covers: readonly GDcConfig[]): GDcEntry[] {
  const entries: GDcEntry[] = [];
  for (const run of runs) {
    if (run.enabledInHierarchy) entries.push({ run, cover: null, live: true, pi: placesOf(run.node) });
  }
  for (const cover of covers) {
    if (cover.enabledInHierarchy && hides(cover)) {
      entries.push({ run: null, cover, live: true, pi: placesOf(cover.node) });
    }
  }
  return entries.sort(compare);
}
