/** The one way in which screens call a server for the player. */

import { onTap } from '../../components/base/taps';
import { analysesConfig } from '../../config/analysesConfig';
import { doubtedHold, type Hold, hold } from '../../core/pending';
import { waits } from '../../core/waits';
import { GAME_CODE } from '../../define';
import { type Button, type Component, DOUBLE_TAP, timers } from '../../engine';
import { failed } from '../../net/rpc/client';
import { notConnected, type RpcError, timeoutError } from '../../net/rpc/error';
import type { CallResult } from '../../net/rpc/frames';
import { heard } from '../../net/success';
import { baseTips } from './messageBox';
import { slideTips } from './slideTips';

export interface Reply {
  code: number;
}

/** Null is what some calls give without a connection. */
export type Call<R extends Reply> = Promise<CallResult<R> | null>;

/** Makes the call, or gives up without one. */
// biome-ignore lint/suspicious/noConfusingVoidType: checks end in `return slideTips.addTips(…)`.
export type Send<R extends Reply> = () => Call<R> | void;

export interface RequestRules<R extends Reply> {
  /** Where a refusal or a loss is told: in the message box by itself. */
  as?: 'box' | 'toast';
  /** Stands before the refusal's text. */
  prefix?: string;
  /** The refusal's whole text in place of the code's; empty for none, and then a loss isn't told either. */
  refusal?: string | ((res: R) => string);
  /** What is said after a lost reply: a text, or the transport's own words. Null keeps silent. */
  lost?: string | null | ((error: RpcError) => string);
  /**
   * After a lost reply: finds out what has come of the call, and gives the reply that it must have had, which then
   * counts. False when the call has changed nothing, undefined when nobody can tell.
   */
  lookAgain?(): Promise<R | false | undefined>;
  /**
   * The call pays for something or opens it. When its reply is lost, nobody knows whether that has happened: the next tap
   * only says so. Only such a call tells of too few ingots.
   */
  spends?: boolean;
  /** A refused entry stays disabled, unless all that is wanted is a verification. */
  holdsRefused?: boolean;
  /** After every success, even when the cell or screen has gone on to something else: the place to show an award. */
  granted?(res: R): unknown;
  /** After a success, while the cell or screen still shows what it showed at the tap: the place to close or celebrate. */
  done?(res: R): unknown;
  /** The same after a refusal. */
  refused?(res: R): unknown;
}

/** For what went wrong, and surely has changed nothing. */
export const errorLabel = (): string => analysesConfig.getLabelById('error');

/** Whoever gets no reply may have got all that he asked for. */
export const UNHEARD = '没有收到回音，先看看是不是已经成功了';
const STILL_UNHEARD = '上次没有收到回音，也许已经成功了。看过以后再点一次';
const UNCHANGED = '这次没有成功，再试一次吧';

/** For a call that uses what was bought just before: nobody is to buy that once more. */
export const perhapsInBag = (name = '买到的道具'): string => `${name}可能还在背包里，去看看吧`;

export const refusalText = (code: number): string => `${analysesConfig.getCodeById(code)} `;

/**
 * A button that calls a server: sound, disable, call, judge, give back.
 *
 *     onRequest(this.takeBtn, () => logicClient.ApiGetMailAffixById(this.itemData!.mailId), {
 *       as: 'toast',
 *       spends: true,
 *       done: () => this.close(),
 *     });
 *
 * The button works again after every reply, unless the redraw has disabled it, and after a lost one. If the call spends,
 * the first tap after that only reminds the player to look first, unless his cell or screen was shown anew meanwhile.
 */
export function onRequest<R extends Reply>(button: Button | null, send: Send<R>, rules: RequestRules<R> = {}): void {
  onTap(button, () => request(button!, send, rules));
}

/**
 * As `onRequest`, for handlers that do more around their call, such as asking first. `guard` is the button that rests
 * meanwhile, or the cell or screen that sends one request at a time. Gives what `done` gets, otherwise null.
 */
export async function request<R extends Reply>(
  guard: Component | null,
  send: Send<R>,
  rules: RequestRules<R> = {},
): Promise<R | null> {
  const busy = guard && hold(guard);
  if (guard && !busy) {
    await remind(doubtedHold(guard));
    return null;
  }
  let end: 'giveBack' | 'settle' | 'doubt' = 'giveBack';
  try {
    const call = send();
    if (!call) return null;
    const reply = heard(await inTime(call));
    const res = reply.isSucc ? reply.res : await outcomeOf(reply.err, guard, rules);
    if (!res) {
      if (rules.spends && res === undefined) end = 'doubt';
      if (!reply.isSucc) tell(wordsOfLoss(reply.err, rules, res === false ? UNCHANGED : UNHEARD), rules);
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

/** After a payment whose reply was lost. The second half of a double tap pays no more than the first. */
async function remind(unheard: Hold | null): Promise<void> {
  if (!unheard) return;
  slideTips.addTips(STILL_UNHEARD);
  await timers.delay(DOUBLE_TAP.time);
  unheard.giveBack();
}

/** Of a call without a reply. One that never left the device has changed nothing. */
async function outcomeOf<R extends Reply>(error: RpcError, guard: Component | null, { lookAgain }: RequestRules<R>) {
  if (error.type === 'ClientError') return false;
  noteLoss(guard);
  return lookAgain?.();
}

/** So long a server may still be at work on a call whose reply was lost. */
const STILL_AT_WORK_MS = 20_000;
/** Whose reply was, and what ends that time. */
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
 * "The same call is still being answered" shares its number with "too few ingots". To a call that spends it means the
 * ingots, unless the reply to the one before was lost: otherwise that one has ended.
 */
const isStillOpen = ({ code }: Reply, guard: Component | null, { spends }: Pick<RequestRules<Reply>, 'spends'>) =>
  code === GAME_CODE.REQUEST_IS_EXIST && (!spends || (guard !== null && losses.has(guard)));

/** One that never ends counts as lost. */
function inTime<R extends Reply>(call: Call<R>): Promise<CallResult<R>> {
  return new Promise((resolve, reject) => {
    const lose = () => resolve(failed(timeoutError()));
    waits.for(call, lose).then((reply) => resolve(reply ?? failed(notConnected())), reject);
  });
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
  if (as === 'toast') slideTips.addTips(text);
  else void baseTips.openView(text);
}
