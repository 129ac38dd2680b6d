/** Calls to a server that a player starts by a tap. All screens use `onRequest` or `request` for them. */

import { onTap } from '../components/base/taps';
import { analysesConfig } from '../config/analysesConfig';
import { doubtedHold, type Hold, hold } from '../core/pending';
import { waits } from '../core/waits';
import { GAME_CODE } from '../define';
import { type Button, type Component, input, timers } from '../engine';
import { failed, lateReplyTo } from '../net/rpc/client';
import { notConnected, type RpcError, timeoutError } from '../net/rpc/error';
import type { CallResult } from '../net/rpc/frames';
import { refusalAsReply } from '../net/success';
import { baseTips } from './messageBox';
import { slideTips } from './slideTips';

export interface Reply {
  code: number;
}

/** A call on its way. Some calls resolve with null if there is no connection. */
export type Call<R extends Reply> = Promise<CallResult<R> | null>;

/** Makes the call. Returns nothing if a check has failed and there is no call. */
// biome-ignore lint/suspicious/noConfusingVoidType: checks end in `return slideTips.addTips(…)`.
export type Send<R extends Reply> = () => Call<R> | void;

export interface RequestRules<R extends Reply> {
  /** Where the player is told about a refusal or a lost reply. Default: in the message box. */
  as?: 'box' | 'toast';
  /** Put before the text for a refusal. */
  prefix?: string;
  /** The text for a refusal, in place of the usual one. If it is empty, a lost reply is not told either. */
  refusal?: string | ((res: R) => string);
  /** The text after a lost reply, or a function that makes it from the error. With null, nothing is told. */
  lost?: string | null | ((error: RpcError) => string);
  /**
   * Called after a lost reply, to find out whether the call has worked. Returns the reply that was lost, which is then
   * used as if it had arrived; false if the call has changed nothing; undefined if that cannot be known.
   */
  lookAgain?(): Promise<R | false | undefined>;
  /**
   * True if the call pays for something or opens it. After a lost reply, the next tap then only reminds the player that
   * the call may have worked. Also needed for the refusal "too few ingots" to be told.
   */
  spends?: boolean;
  /** True if the button stays disabled after a refusal. It works again if the server only wants a verification. */
  holdsRefused?: boolean;
  /** Called after every success, even if the cell or screen shows something else by then. Show awards here. */
  granted?(res: R): unknown;
  /** Called after a success if the cell or screen still shows the same as at the tap. Close the screen here. */
  done?(res: R): unknown;
  /** Called after a refusal if the cell or screen still shows the same as at the tap. */
  refused?(res: R): unknown;
}

/** The general text for a failure that has surely changed nothing. */
export const errorLabel = (): string => analysesConfig.getLabelById('error');

/** After a lost reply the call may have worked, so the player is asked to look first. */
export const UNHEARD = '没有收到回音，先看看是不是已经成功了';
const STILL_UNHEARD = '上次没有收到回音，也许已经成功了。看过以后再点一次';
const UNCHANGED = '这次没有成功，再试一次吧';

/** For a call that uses a prop which was bought just before: keeps the player from buying the prop again. */
export const perhapsInBag = (name = '买到的道具'): string => `${name}可能还在背包里，去看看吧`;

export const refusalText = (code: number): string => `${analysesConfig.getCodeById(code)} `;

/**
 * Makes a button call a server. A tap plays the sound, disables the button, makes the call, tells the player if that
 * has failed, and enables the button again.
 *
 *     onRequest(this.takeBtn, () => logicClient.ApiGetMailAffixById(this.itemData!.mailId), {
 *       as: 'toast',
 *       spends: true,
 *       done: () => this.close(),
 *     });
 *
 * The button works again after every reply, unless the screen has disabled it, and also after a lost reply. If the call
 * `spends`, the first tap after a lost reply only reminds the player to look first whether it has worked. This reminder
 * is left out if the cell or screen was shown anew meanwhile.
 */
export function onRequest<R extends Reply>(button: Button | null, send: Send<R>, rules: RequestRules<R> = {}): void {
  onTap(button, () => request(button!, send, rules));
}

/**
 * Does the work of `onRequest`, for tap handlers that do more than a call, such as asking the player first. `guard` is
 * the button that is disabled meanwhile, or a cell or screen that makes only one request at a time. Returns the reply
 * if `done` was called with it, otherwise null.
 */
export async function request<R extends Reply>(
  guard: Component | null,
  send: Send<R>,
  rules: RequestRules<R> = {},
): Promise<R | null> {
  const busy = guard && hold(guard);
  if (guard && !busy) {
    await remind(guard);
    return null;
  }
  let end: 'giveBack' | 'settle' | 'doubt' = 'giveBack';
  try {
    const call = send();
    if (!call) return null;
    const reply = refusalAsReply(await inTime(call));
    const res = reply.isSucc ? reply.res : await outcomeOf(reply.err, guard, rules);
    if (!res) {
      if (rules.spends && res === undefined) end = 'doubt';
      if (!reply.isSucc) {
        tell(wordsOfLoss(reply.err, rules, res === false ? UNCHANGED : UNHEARD), rules);
        void hearLater(reply.err, busy, rules);
      }
      return null;
    }
    if (isStillOpen(res, guard, rules)) {
      if (!rules.spends) return null;
      end = 'doubt';
      tell(UNHEARD, rules);
      return null;
    }
    forgetLoss(guard);
    const isCurrent = busy?.isKept ?? true;
    if (res.code !== GAME_CODE.SUCCESS) {
      if (rules.holdsRefused && res.code !== GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE) end = 'settle';
      tell(wordsOfRefusal(res, rules), rules);
      if (isCurrent) rules.refused?.(res);
      return null;
    }
    busy?.giveBack();
    rules.granted?.(res);
    if (!isCurrent) return null;
    rules.done?.(res);
    return res;
  } finally {
    busy?.[end]();
  }
}

/** Sooner than this, nobody has read a reminder. */
const READING_MS = 500;

/** Tells the player that his last payment may have worked. A tap before he has read this does not pay. */
async function remind(guard: Component): Promise<void> {
  const unheard = doubtedHold(guard);
  if (!unheard) return;
  slideTips.addTips(STILL_UNHEARD);
  await timers.delay(READING_MS);
  // A finger that still lies there came down too early to mean the payment.
  if (guard.isValid) input.forget(guard.node);
  unheard.giveBack();
}

/**
 * What a call without a reply has done. A call that never left the device has changed nothing. One on which the server
 * may still be at work can change something yet, so what a look does not find remains unknown.
 */
async function outcomeOf<R extends Reply>(error: RpcError, guard: Component | null, { lookAgain }: RequestRules<R>) {
  if (error.type === 'ClientError') return false;
  noteLoss(guard);
  const found = await lookAgain?.();
  return found || (lateReplyTo(error) ? undefined : found);
}

/** Tells the player of a reply that comes when he no longer waits for it. */
async function hearLater<R extends Reply>(error: RpcError, busy: Hold | null, rules: RequestRules<R>): Promise<void> {
  const late = await lateReplyTo<R>(error);
  const reply = late && refusalAsReply(late);
  if (!reply?.isSucc) return;
  const isCurrent = busy?.isKept ?? true;
  busy?.giveBack();
  if (reply.res.code !== GAME_CODE.SUCCESS) return tell(wordsOfRefusal(reply.res, rules), rules);
  rules.granted?.(reply.res);
  if (isCurrent) rules.done?.(reply.res);
}

/** How long a server may still be working on a call whose reply was lost. */
const STILL_AT_WORK_MS = 20_000;
/** The buttons, cells and screens whose last reply was lost. Each value stops the timer that removes the entry. */
const losses = new Map<Component, () => void>();

function noteLoss(guard: Component | null): void {
  if (!guard) return;
  forgetLoss(guard);
  const stopTimer = timers.after(STILL_AT_WORK_MS, () => losses.delete(guard));
  losses.set(guard, stopTimer);
}

function forgetLoss(guard: Component | null): void {
  if (!guard) return;
  losses.get(guard)?.();
  losses.delete(guard);
}

/**
 * Whether the server refuses because it is still working on the same call. This refusal has the same code as "too few
 * ingots". For a call that `spends`, the code means the ingots, unless the last reply was lost: only then can the call
 * before still be running.
 */
const isStillOpen = ({ code }: Reply, guard: Component | null, { spends }: Pick<RequestRules<Reply>, 'spends'>) =>
  code === GAME_CODE.REQUEST_IS_EXIST && (!spends || (guard !== null && losses.has(guard)));

/** A slow server gets so much more time than a call has, before the player is told that there is no reply. */
const PATIENCE_MS = 4000;

/** Waits for a call. If it does not end in time, its reply counts as lost. */
function inTime<R extends Reply>(call: Call<R>): Promise<CallResult<R>> {
  return new Promise((resolve, reject) => {
    const lose = () => resolve(failed(timeoutError()));
    waits.for(call.then(patiently), lose).then((reply) => resolve(reply ?? failed(notConnected())), reject);
  });
}

/** If the call has timed out, waits on for its reply. */
async function patiently<R extends Reply>(reply: CallResult<R> | null): Promise<CallResult<R> | null> {
  const late = reply && !reply.isSucc && lateReplyTo<R>(reply.err);
  if (!late) return reply;
  const heard = await Promise.race([late, timers.delay(PATIENCE_MS)]);
  return heard?.isSucc ? heard : reply;
}

function wordsOfRefusal<R extends Reply>(res: R, { refusal, prefix = '' }: RequestRules<R>): string {
  return typeof refusal === 'function' ? refusal(res) : (refusal ?? prefix + refusalText(res.code));
}

function wordsOfLoss<R extends Reply>(error: RpcError, { refusal, lost }: RequestRules<R>, usual: string) {
  if (lost === undefined) return refusal === '' ? null : usual;
  return typeof lost === 'function' ? lost(error) : lost;
}

function tell(text: string | null, { as }: Pick<RequestRules<Reply>, 'as'>): void {
  if (!text) return;
  // A phone's keyboard would cover the text.
  input.editing = null;
  if (as === 'toast') slideTips.addTips(text);
  else void baseTips.openView(text);
}
