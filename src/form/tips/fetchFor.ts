import { newestRequest } from '../../core/pending';
import type { Component, Node } from '../../engine';
import type { CallResult } from '../../net/rpc/frames';
import { succeeded } from '../../net/success';
import { tellsNothing } from '../../protocols/calls';
import { baseTips } from './messageBox';

const LOST = '没能取到最新内容，要再试一次吗？';

/** Before the player is asked. */
const QUIET_ATTEMPTS = 2;

let question: Promise<boolean> | null = null;
/** Whether each of those that the question is asked for still wants its answer. */
const wishes = new Set<() => boolean>();

const stands = () => [...wishes].some((isStillWanted) => isStillWanted());

/** Answers that were lost together are one question. It goes with the last screen that it was asked for. */
function askToTryAgain(isWanted: () => boolean): Promise<boolean> {
  wishes.add(isWanted);
  question ??= askUntilAnswered().finally(() => {
    question = null;
    wishes.clear();
  });
  return question;
}

/** A message that takes the question's place is no answer. */
async function askUntilAnswered(): Promise<boolean> {
  const triesAgain = await baseTips.ask(LOST, { stands });
  return triesAgain ?? askUntilAnswered();
}

/**
 * Asks a server for what a screen shows, once more if the answer is lost. That never counts as an empty one: the player
 * may try again, or the screen keeps what it has; `lost` is for one that has nothing to show then.
 *
 *     const mails = await fetchFor(this, () => logicClient.ApiGetMailDataListByUin(uin));
 *     if (mails) this.showMails(mails);
 *
 * Undefined after a lost answer, and when the owner is gone, was left or shown anew, or has asked for something newer on
 * the same topic. Pages that are no panels of a `PanelHost` share one topic, so that each ends the one before.
 */
export async function fetchFor<T>(
  owner: Node | Component,
  fetch: () => Promise<T | undefined>,
  topic = '',
  lost: () => unknown = () => {},
): Promise<T | undefined> {
  const isNewest = newestRequest(owner, topic);
  for (let attempt = 1; ; attempt++) {
    const answer = await fetch();
    if (!isNewest()) return undefined;
    if (answer !== undefined) return answer;
    if (attempt % QUIET_ATTEMPTS) continue;
    const triesAgain = await askToTryAgain(isNewest);
    if (!isNewest()) return undefined;
    if (!triesAgain) return void lost();
  }
}

/** For a call that gives its whole result: what the server says, and null when it refuses for a reason. */
export async function told<T extends object>(call: Promise<CallResult<T>>): Promise<T | null | undefined> {
  const reply = await call;
  if (!reply.isSucc || tellsNothing(reply.res)) return undefined;
  return succeeded(reply) ? reply.res : null;
}

/** For a call that fills a cache, and tells whether it has. */
export const filled = async (call: Promise<boolean>): Promise<true | undefined> => (await call) || undefined;
