import { newestRequest } from '../core/pending';
import { type Component, type Node, timers } from '../engine';
import { logicClient } from '../net/LogicClient';
import { mainLine } from '../net/mainLine';
import { patiently } from '../net/patiently';
import type { CallResult } from '../net/rpc/frames';
import { succeeded } from '../net/success';
import { tellsNothing } from '../protocols/calls';
import { baseTips } from './messageBox';

const LOST = '没能取到最新内容，要再试一次吗？';

/** Attempts that are made before the player is asked whether to try again. */
const QUIET_ATTEMPTS = 2;
/** Short, since a server that is there answers at once. */
const LOOK_EVERY_MS = 20;

/** Whether the player has no line, but will have it back. */
const isLineGone = () => mainLine.isAwaited && !logicClient.isGivenUp;

/** Waits until the server is heard. The line may have died unnoticed: a server that still hears the player says so. */
async function untilHeard(isWanted: () => boolean): Promise<void> {
  mainLine.check();
  while (isWanted() && mainLine.isLost && !logicClient.isGivenUp) await timers.delay(LOOK_EVERY_MS);
}

let question: Promise<boolean> | null = null;
/** One function for each caller that waits for the question: returns whether it still needs its data. */
const wishes = new Set<() => boolean>();

const stands = () => !isLineGone() && [...wishes].some((isStillWanted) => isStillWanted());

/**
 * Asks only once for all callers whose answers were lost. The question closes when none of them needs its data, or when
 * the line breaks.
 */
function askToTryAgain(isWanted: () => boolean): Promise<boolean> {
  wishes.add(isWanted);
  question ??= askUntilAnswered().finally(() => {
    question = null;
    wishes.clear();
  });
  return question;
}

/** Asks again if another message has replaced the question. */
async function askUntilAnswered(): Promise<boolean> {
  const triesAgain = await baseTips.ask(LOST, { stands });
  return triesAgain ?? askUntilAnswered();
}

interface Wait {
  owner: Node | Component;
  topic: string;
  isNewest(): boolean;
}

/** The calls of `fetchFor` that are still open. */
const waits = new Set<Wait>();

/** Whether the owner still waits for an answer. Then he needn't ask anew after a lost line: that happens by itself. */
export const isFetching = (owner: Node | Component, topic: string): boolean =>
  [...waits].some((wait) => wait.owner === owner && wait.topic === topic && wait.isNewest());

/**
 * Fetches what a screen shows, and tries once more if the answer is lost. Then the player is asked whether to try
 * again. If he declines, the screen keeps what it has, and `lost` is called, for a screen that has nothing to show.
 * While the line is gone he is not asked: the screen waits, and fetches when the line is back.
 *
 *     const mails = await fetchFor(this, () => logicClient.ApiGetMailDataListByUin(uin));
 *     if (mails) this.showMails(mails);
 *
 * Returns undefined if the answer was lost, or if nobody needs it any more: the owner was closed or shown anew, or has
 * fetched something newer with the same `topic`. All pages of a screen should use one topic, so that a new page ends
 * the request of the page before; the panels of a `PanelHost` need none for that.
 */
export async function fetchFor<T>(
  owner: Node | Component,
  fetch: () => Promise<T | undefined>,
  topic = '',
  lost: () => unknown = () => {},
): Promise<T | undefined> {
  const isNewest = newestRequest(owner, topic);
  const wait = { owner, topic, isNewest };
  waits.add(wait);
  try {
    return await fetchWhile(isNewest, fetch, lost);
  } finally {
    waits.delete(wait);
  }
}

async function fetchWhile<T>(
  isNewest: () => boolean,
  fetch: () => Promise<T | undefined>,
  lost: () => unknown,
): Promise<T | undefined> {
  let failures = 0;
  while (isNewest()) {
    const wasLineGone = isLineGone();
    const answer = await fetch();
    if (!isNewest()) break;
    if (answer !== undefined) return answer;
    // A line that breaks during the call counts: the answer itself may break it, each time.
    if (!wasLineGone) failures += 1;
    await untilHeard(isNewest);
    if (failures < QUIET_ATTEMPTS) continue;
    failures = 0;
    const triesAgain = await askToTryAgain(isNewest);
    if (!triesAgain && !isLineGone() && isNewest()) return void lost();
  }
  return undefined;
}

/**
 * Does the same for what the player can do without, such as the ranking beside a stage: he is never asked, and the result
 * is null if no answer has come.
 */
export async function fetchIfPossible<T>(
  owner: Node | Component,
  fetch: () => Promise<T | undefined>,
  topic = '',
): Promise<T | null | undefined> {
  const isNewest = newestRequest(owner, topic);
  let answer: T | undefined;
  for (let attempt = 1; attempt <= QUIET_ATTEMPTS && answer === undefined && isNewest(); attempt++)
    answer = await fetch();
  return isNewest() ? (answer ?? null) : undefined;
}

/** Adapts a call for `fetchFor`: the reply, null if the server refuses it, undefined if there was no real answer. */
export async function told<T extends object>(call: Promise<CallResult<T>>): Promise<T | null | undefined> {
  const reply = await patiently(call);
  if (!reply.isSucc || tellsNothing(reply.res)) return undefined;
  return succeeded(reply) ? reply.res : null;
}

/** Adapts a call for `fetchFor` that fills a cache and returns whether it has done so. */
export const filled = async (call: Promise<boolean>): Promise<true | undefined> => (await call) || undefined;
