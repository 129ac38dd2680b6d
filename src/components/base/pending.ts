/** What screens and cells are still waiting for, and its end when they are shown anew. */
import { Button, type Component, type Node } from '../../engine';

/** Nothing that a tap began keeps its button for longer, whether it ever ends or not. */
export const LONGEST_WAIT_MS = 20_000;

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
  giveBack(): void;
}

const holds = new Map<Busy, Hold>();

/** Null when it is held already. A held button is not `interactable`, whatever its screen says meanwhile. */
export function hold(busy: Busy): Hold | null {
  if (holds.has(busy)) return null;
  const taken: Hold = {
    get isKept() {
      return busy.isValid && holds.get(busy) === taken;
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

/** For whoever fills a cell, a panel or a screen anew, before it does so: what it was waiting for no longer counts. */
export function showAnew(owner: Component): void {
  latest.get(owner)?.clear();
  for (const [busy, taken] of holds) {
    const node = 'node' in busy ? busy.node : busy;
    if (!busy.isValid || owner.node.isAncestorOf(node)) taken.giveBack();
  }
}
