/** What screens and cells are still waiting for, and its end when they are shown anew. */

import { Button, type Component, input, type Node } from '../engine';
import { ObjectUtil } from './objectUtil';

const latest = new WeakMap<object, Map<string, symbol>>();

/**
 * To be asked after an `await`: whether the owner is still there, was not shown anew, and has begun nothing newer on
 * the same topic.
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

/** A node's handler, a button or a whole pop-up that takes no second tap for now. */
type Busy = Node | Component;

export interface Hold {
  /** False once it was given back, by its taker or because its cell or screen was shown anew. */
  readonly isKept: boolean;
  /** Nothing is under way any more, but only another look at things gives it back. */
  settle(): void;
  /** The same where nobody knows what has come of it: a button then takes taps, so that it can say so. */
  doubt(): void;
  giveBack(): void;
}

const holds = new Map<Busy, Hold>();
const settled = new WeakSet<Hold>();
const doubted = new WeakSet<Hold>();

/** Null when it is held already. A held button is not `interactable`, whatever its screen says meanwhile. */
export function hold(busy: Busy): Hold | null {
  if (holds.has(busy)) return null;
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
      if (busy instanceof Button) busy.isHeld = false;
    },
    giveBack() {
      if (holds.get(busy) !== taken) return;
      holds.delete(busy);
      if (busy instanceof Button) busy.isHeld = false;
    },
  };
  holds.set(busy, taken);
  if (busy instanceof Button) busy.isHeld = true;
  return taken;
}

/** It rests for an answer that is still to come, and not until the player takes another look. */
export function isUnderWay(busy: Busy): boolean {
  const taken = holds.get(busy);
  return taken !== undefined && !settled.has(taken);
}

/** Of something of which nobody knows what has come of it. */
export function doubtedHold(busy: Busy): Hold | null {
  const taken = holds.get(busy);
  return taken && doubted.has(taken) ? taken : null;
}

/** For whoever leaves a page: the answers that it was waiting for no longer count. */
export function endRequests(owner: Component): void {
  latest.get(owner)?.clear();
}

/** For whoever fills a panel or a screen anew, before it does so: what it was waiting for no longer counts. */
export function showAnew(owner: Component): void {
  endRequests(owner);
  for (const taken of holdsBelow(owner)) taken.giveBack();
}

const records = new WeakMap<Component, unknown>();

/**
 * The same for whoever fills a cell. While that goes on showing one record, all that it waits for still counts; with a
 * record that was made anew and looks alike, only what is still under way. A finger that lies on a cell while it gets
 * another record taps nothing: the player meant what was there.
 */
export function showRecord(cell: Component, record: unknown): void {
  const earlier = records.get(cell);
  const isFirst = !records.has(cell);
  records.set(cell, record);
  if (isFirst || !ObjectUtil.isEqual(earlier, record)) {
    input.forget(cell.node);
    showAnew(cell);
  } else if (earlier !== record) for (const taken of holdsBelow(cell)) if (settled.has(taken)) taken.giveBack();
}

function holdsBelow({ node }: Component): Hold[] {
  const isBelow = (busy: Busy) => !busy.isValid || node.isAncestorOf('node' in busy ? busy.node : busy);
  return [...holds].filter(([busy]) => isBelow(busy)).map(([, taken]) => taken);
}
