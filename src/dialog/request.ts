/** Calls to a server that a player starts by a tap. All screens use `onRequest` or `request` for them. */

import { onTap } from '../components/base/taps';
import { analysesConfig } from '../config/analysesConfig';
import { doubtedHold, type Hold, hold } from '../core/pending';
import { waits } from '../core/waits';
import { GAME_CODE } from '../define';
import { type Button, type Component, input, timers } from '../engine';
import { PATIENCE_MS } from '../net/patiently';
import { failed } from '../net/rpc/client';
import { notConnected, type RpcError, timeoutError } from '../net/rpc/error';
import type { CallResult } from '../net/rpc/frames';
import { refusalAsReply } from '../net/success';
import { untilInTown } from './inTown';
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
   * Whether the call pays for something or opens it. After a lost reply, the next tap then only reminds the player that
   * the call may have worked. Default: as `src/net/consequences/` says of the call.
   */
  spends?: boolean;
  /**
   * For the steps of a run, none of which depends on the one before: what the player has yet to be told is added here,
   * so that the run waits for it once, at its end.
   */
  untold?: Promise<unknown>[];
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
const PERHAPS_DONE = '也许上次已经成功了，先看看吧';
const UNCHANGED = '这次没有成功，再试一次吧';

/** For a call that uses a prop which was bought just before: keeps the player from buying the prop again. */
export const perhapsInBag = (name = '买到的道具'): string => `${name}可能还在背包里，去看看吧`;

/** A newer server may have reasons that no text tells yet. Their numbers help whoever is asked about them. */
const textOf = (code: number): string =>
  analysesConfig.distCodeLabels[code] ? analysesConfig.getCodeById(code) : `没有成功（代码${code}）`;

export const refusalText = (code: number): string => `${textOf(code)} `;

/**
 * Makes a button call a server. A tap plays the sound, disables the button, makes the call, tells the player if that
 * has failed, and enables the button again.
 *
 *     onRequest(this.takeBtn, () => logicClient.ApiGetMailAffixById(this.itemData!.mailId), {
 *       as: 'toast',
 *       done: () => this.close(),
 *     });
 *
 * The button works again after every reply, unless the screen has disabled it, and also after a lost reply. If the
 * server tells later what the next tap depends on, the button rests until then. If the call pays for something, the first
 * tap after a lost reply only reminds the player to look first whether it has worked. This reminder is left out if the
 * cell or screen was shown anew meanwhile.
 */
export function onRequest<R extends Reply>(button: Button | null, send: Send<R>, rules: RequestRules<R> = {}): void {
  onTap(button, () => request(button!, send, rules));
}

/**
 * Does the work of `onRequest`, for tap handlers that do more than a call, such as asking the player first. `guard` is
 * the button that is disabled meanwhile, or a cell or screen that makes only one request at a time. Returns the reply
 * if `done` was called with it, otherwise null. A reply that comes when the player no longer waits for it only reaches
 * the rules.
 */
export async function request<R extends Reply>(
  guard: Component | null,
  send: Send<R>,
  rules: RequestRules<R> = {},
): Promise<R | null> {
  const busy = guard && hold(guard);
  if (!guard || busy) return new Attempt(guard, busy, rules).run(send);
  await remind(guard);
  return null;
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
  unheard.letGo();
}

type Answered<R> = CallResult<R> & { isSucc: true };

/** What has become of a call. */
type Outcome<R> =
  /**
   * `isRepeat`: it was refused, and may have worked when the player made it before. Without `res`, he was logged out
   * before he was told what it has changed.
   */
  | { res: R | null; isRepeat?: boolean }
  /** There is no reply. `changed` is undefined when nobody knows whether the call has changed something. */
  | { err: RpcError; changed: false | undefined; late?: Promise<CallResult<R>> };

/** One call that a tap has started, until its reply has come or will never come. */
class Attempt<R extends Reply> {
  /** Whether the server may still be at work on the call before this one, whose reply was lost. */
  private readonly followsLoss: boolean;
  /** What becomes of the button. */
  private end: 'giveBack' | 'settle' | 'doubt' | 'letGo' = 'giveBack';
  /** What the player was told when no reply had come. */
  private toldLoss: string | null = null;
  /** Whether the player no longer waits for the reply. */
  private isLate = false;
  private spends: boolean;
  /** Whether the same payment was open already: what started that one tells the player, even from a closed screen. */
  private isShared = false;

  constructor(
    private readonly guard: Component | null,
    private readonly busy: Hold | null,
    private readonly rules: RequestRules<R>,
  ) {
    this.followsLoss = guard !== null && losses.has(guard);
    this.spends = rules.spends ?? false;
  }

  async run(send: Send<R>): Promise<R | null> {
    try {
      const call = send();
      if (!call) return null;
      const outcome = await inTime(this.hear(call), this.rules);
      if ('err' in outcome) this.lose(outcome);
      else if (outcome.res) return this.take(outcome.res, this.busy?.isKept ?? true, outcome.isRepeat);
      return null;
    } finally {
      this.busy?.[this.end]();
    }
  }

  /** Notes at once whether the call spends something: a look at what it has changed may never end. */
  private async hear(call: Call<R>): Call<R> {
    const result = await call;
    this.spends = this.rules.spends ?? result?.spends ?? false;
    this.isShared = result?.isShared ?? false;
    return result;
  }

  /** Acts on a reply. `isCurrent` tells whether the cell or screen still shows the same as at the tap. */
  private take(res: R, isCurrent: boolean, isRepeat = false): R | null {
    const { guard, busy, rules } = this;
    if (this.isStillOpen(res)) {
      if (!this.spends) return null;
      this.end = 'doubt';
      this.tell(UNHEARD);
      return null;
    }
    forgetLoss(guard);
    if (res.code !== GAME_CODE.SUCCESS) {
      if (rules.holdsRefused && res.code !== GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE) this.end = 'settle';
      this.tell(isRepeat ? wordsOfRepeat(res, rules) : wordsOfRefusal(res, rules));
      if (isCurrent) rules.refused?.(res);
      return null;
    }
    busy?.giveBack();
    if (!this.isShared) rules.granted?.(res);
    if (!isCurrent) return null;
    rules.done?.(res);
    return res;
  }

  /**
   * Whether the server refuses because it is still working on the same call. This refusal has the same code as "too few
   * ingots". For a call that `spends`, the code means the ingots, unless the last reply was lost: only then can the call
   * before still be running.
   */
  private isStillOpen({ code }: R): boolean {
    return code === GAME_CODE.REQUEST_IS_EXIST && (!this.spends || this.followsLoss);
  }

  private lose({ err, changed, late }: Extract<Outcome<R>, { err: RpcError }>): void {
    const { guard, rules } = this;
    if (err.type !== 'ClientError') noteLoss(guard);
    if (changed === undefined) this.end = this.spends ? 'doubt' : 'letGo';
    this.toldLoss = wordsOfLoss(err, rules, changed === false ? UNCHANGED : UNHEARD);
    this.tell(this.toldLoss);
    if (late) void this.hearLater(late);
  }

  /** Acts on a reply that comes when the player no longer waits for it. He may have gone on to something else. */
  private async hearLater(late: Promise<CallResult<R>>): Promise<void> {
    const reply = refusalAsReply(await late);
    if (!reply.isSucc) return;
    const res = await whole(reply, this.rules);
    if (!res) return;
    if (!this.busy?.isKept) await untilInTown();
    if (this.toldLoss) baseTips.withdraw(this.toldLoss);
    this.isLate = true;
    this.end = 'giveBack';
    try {
      this.take(res, this.busy?.isKept ?? false);
    } finally {
      this.busy?.[this.end]();
    }
  }

  private tell(text: string | null): void {
    if (!text || this.isShared) return;
    // A phone's keyboard would cover the text.
    input.editing = null;
    if (this.rules.as === 'toast') slideTips.addTips(text);
    else void (this.isLate ? baseTips.interrupt(text) : baseTips.openView(text));
  }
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

/** Waits for a call. If it does not end at all, its reply counts as lost. */
function inTime<R extends Reply>(call: Call<R>, rules: RequestRules<R>): Promise<Outcome<R>> {
  return new Promise((resolve, reject) => {
    const lose = () => resolve({ err: timeoutError(), changed: undefined });
    waits.for(outcomeOf(call, rules), lose).then(resolve, reject);
  });
}

/** A call that never left the device has changed nothing. After others without a reply, a look may tell. */
async function outcomeOf<R extends Reply>(call: Call<R>, rules: RequestRules<R>): Promise<Outcome<R>> {
  const reply = refusalAsReply((await call) ?? failed(notConnected()));
  if (reply.isSucc) return { isRepeat: reply.isRepeat, res: await whole(reply, rules) };
  const { err, late, close } = reply;
  if (err.type === 'ClientError') return { err, changed: false };
  const patience = timers.delay(PATIENCE_MS);
  const found = await rules.lookAgain?.();
  if (found) {
    close?.();
    return { res: found };
  }
  if (!late) return { err, changed: found };
  const heard = await Promise.race([late, patience]);
  const lateReply = heard && refusalAsReply(heard);
  if (lateReply?.isSucc) return { res: await whole(lateReply, rules) };
  // Without a reply, the server may still be at work on what a look has not found.
  return { err, changed: undefined, late };
}

/**
 * The reply once the player has been told what follows from it: his next tap must not pay a price that he has not seen.
 * Null if he was logged out before.
 */
async function whole<R extends Reply>({ res, told }: Answered<R>, { untold }: RequestRules<R>): Promise<R | null> {
  if (!told) return res;
  untold?.push(told);
  return untold || (await told) ? res : null;
}

function wordsOfRefusal<R extends Reply>(res: R, { refusal, prefix = '' }: RequestRules<R>): string {
  return typeof refusal === 'function' ? refusal(res) : (refusal ?? prefix + refusalText(res.code));
}

/** The refusal may mean that the thing is done already, so it is not told as a failure. */
function wordsOfRepeat<R extends Reply>({ code }: R, { refusal }: RequestRules<R>): string {
  if (refusal === '') return '';
  return code === GAME_CODE.FAILED ? PERHAPS_DONE : `${textOf(code)}。${PERHAPS_DONE}`;
}

function wordsOfLoss<R extends Reply>(error: RpcError, { refusal, lost }: RequestRules<R>, usual: string) {
  if (lost === undefined) return refusal === '' ? null : usual;
  return typeof lost === 'function' ? lost(error) : lost;
}
