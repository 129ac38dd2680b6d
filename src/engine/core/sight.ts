/**
 * What the player can have seen by a certain moment. All showing and hiding of nodes is counted, nodes keep the numbers
 * of their latest ones, and each drawn frame notes how far the count has come.
 */
import type { Node } from './node';

/** Fingers ask about moments up to so long ago, since a busy page may be told of a touch that late. */
export const LONGEST_DELAY_MS = 10_000;

interface Sight {
  /** When the frame was drawn, in milliseconds. */
  time: number;
  count: number;
}

let count = 0;
/** Frames that have shown something new, the latest last. */
const sights: Sight[] = [{ time: Number.NEGATIVE_INFINITY, count }];

/** How far the player's time is ahead of that of the frames: only tests let him look without frames, to save time. */
export const player = { ahead: 0 };

/** How much has been shown and hidden so far. What changes later gets higher numbers. */
export const changesSoFar = (): number => count;

/** Call this when a node has got new contents. */
export function noteNew(node: Node): void {
  node._shownAs = ++count;
}

/** What was hidden since the last frame, such as a panel that is being drawn anew, has never been away. */
export function noteShown(node: Node): void {
  if (node._hiddenAs <= sights.at(-1)!.count) noteNew(node);
}

export function noteHidden(node: Node): void {
  node._hiddenAs = ++count;
}

/** Call this when a frame has been drawn. */
export function look(now: number): void {
  if (count === sights.at(-1)!.count) return;
  const time = now + player.ahead;
  sights.push({ time, count });
  while (sights[1]!.time < time - LONGEST_DELAY_MS) sights.shift();
}

/** What `changesSoFar` was in the frame that the player saw at this time. */
export function seenAt(time: number): number {
  return (sights.findLast((sight) => sight.time <= time) ?? sights[0]!).count;
}
