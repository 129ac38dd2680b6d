/** Requests that screens and cells wait for. They no longer count when the screen or the cell is filled anew. */

import { Button, type Component, input, type Node } from '../engine';
import { ObjectUtil } from './objectUtil';

const latest = new WeakMap<object, Map<string, symbol>>();

/**
 * Gives a function to ask after an `await` whether the answer still counts. It does not when the owner has ended or was
 * filled anew, or when it has begun a newer request on the same topic. A call whose result is not used only ends the
 * requests before it.
 *
 *     const isNewest = newestRequest(this, 'members');
 *     const reply = await logicClient.ApiGetGuildMemberRankList(guildId);
 *     if (!isNewest()) return;
 */
export function newestRequest(owner: Node | Component, topic = ''): () => boolean {
  const request = Symbol();
  const topics = latest.get(owner) ?? new Map<string, symbol>();
  latest.set(owner, topics.set(topic, request));
  return () => owner.isValid && topics.get(topic) === request;
}

/** What takes no further taps during a request: a node, a button or a whole pop-up. */
type Busy = Node | Component;

/** Keeps a button or another part from taking taps. */
export interface Hold {
  /** False once the hold has ended: by `giveBack`, or because the cell or the screen around it was filled anew. */
  readonly isKept: boolean;
  /** The request is over, but the hold goes on until the cell or the screen shows newer data. */
  settle(): void;
  /** The reply was lost, so nobody knows whether the request worked. The button takes taps again, only to tell this. */
  doubt(): void;
  /** The reply was lost, and the part takes taps again. Until the next one, a late reply still finds it as it was. */
  letGo(): void;
  giveBack(): void;
}

const holds = new Map<Busy, Hold>();
const settled = new WeakSet<Hold>();
const doubted = new WeakSet<Hold>();
const released = new WeakSet<Hold>();

/** The hold that keeps the part from taking taps. */
function holdOf(busy: Busy): Hold | undefined {
  const taken = holds.get(busy);
  return taken && !released.has(taken) ? taken : undefined;
}

/** Null when the part is held already. A held button is not `interactable`, even if its screen sets that. */
export function hold(busy: Busy): Hold | null {
  if (holdOf(busy)) return null;
  const taken: Hold = {
    get isKept() {
      return busy.isValid && holds.get(busy) === taken;
    },
    settle() {
      settled.add(taken);
    },
    doubt() {
      if (holds.get(busy) !== taken) return;
      settled.add(taken);
      doubted.add(taken);
      if (busy instanceof Button) busy.isBusy = false;
    },
    letGo() {
      if (holds.get(busy) !== taken) return;
      released.add(taken);
      if (busy instanceof Button) busy.isBusy = false;
    },
    giveBack() {
      if (holds.get(busy) !== taken) return;
      holds.delete(busy);
      if (busy instanceof Button) busy.isBusy = false;
    },
  };
  holds.set(busy, taken);
  if (busy instanceof Button) busy.isBusy = true;
  return taken;
}

/** Whether the request is over, and not in doubt: a mere redraw must not take the player's reminder from him. */
const isAnswered = (taken: Hold): boolean => settled.has(taken) && !doubted.has(taken);

/** Whether the part is held for a request that has not been answered yet. */
export function isUnderWay(busy: Busy): boolean {
  const taken = holdOf(busy);
  return taken !== undefined && !settled.has(taken);
}

/** The hold of a request of which nobody knows whether it worked; null when there is none. */
export function doubtedHold(busy: Busy): Hold | null {
  const taken = holdOf(busy);
  return taken && doubted.has(taken) ? taken : null;
}

/** Call this when the player leaves a page: answers that it still waits for no longer count. */
export function endRequests(owner: Component): void {
  latest.get(owner)?.clear();
}

/** Call this before a panel or a screen is filled: answers to earlier requests no longer count, and all holds end. */
export function showAnew(owner: Component): void {
  endRequests(owner);
  for (const taken of holdsBelow(owner)) taken.giveBack();
}

const records = new WeakMap<Component, unknown>();

/**
 * Call this before a cell is filled. When it gets another record, answers to earlier requests no longer count and all
 * holds end. A finger that lies on the cell then taps nothing, since the player meant the earlier record. When the cell
 * gets a new copy of an equal record, only those holds end whose request was answered.
 */
export function showRecord(cell: Component, record: unknown): void {
  const earlier = records.get(cell);
  const isFirst = !records.has(cell);
  records.set(cell, record);
  if (isFirst || !ObjectUtil.isEqual(earlier, record)) {
    input.forget(cell.node);
    showAnew(cell);
  } else if (earlier !== record) for (const taken of holdsBelow(cell)) if (isAnswered(taken)) taken.giveBack();
}

/**
 * Does the work of `fill`, which shows records in these cells. If a cell then shows what stood in another one, its buttons
 * count as new: a finger that taps on and on there doesn't mean the record that has moved up. A tap on the cell itself only
 * chooses the record, and quick players choose several by tapping the first place.
 */
export function fillRows(cells: readonly Component[], fill: () => void): void {
  const before = cells.map((cell) => records.get(cell) ?? null);
  fill();
  cells.forEach((cell, i) => {
    const isHere = (record: unknown) => record !== null && ObjectUtil.isEqual(record, records.get(cell));
    if (isHere(before[i]) || !before.some(isHere)) return;
    for (const button of cell.node.findComponents(Button)) input.renew(button.node);
  });
}

function holdsBelow({ node }: Component): Hold[] {
  const isBelow = (busy: Busy) => !busy.isValid || node.isAncestorOf('node' in busy ? busy.node : busy);
  return [...holds].filter(([busy]) => isBelow(busy)).map(([, taken]) => taken);
}
