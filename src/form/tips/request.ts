/** The one way in which screens call a server for the player. */
import { hold } from '../../components/base/pending';
import { onTap } from '../../components/base/taps';
import { analysesConfig } from '../../config/analysesConfig';
import { waits } from '../../core/waits';
import { GAME_CODE } from '../../define';
import type { Button, Component } from '../../engine';
import { type RpcError, timeoutError } from '../../net/rpc/error';
import type { CallResult } from '../../net/rpc/frames';
import { heard } from '../../net/success';
import { baseTips } from './BaseTips';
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
  /** What a lost reply says in place of `errorLabel`: a text, or the transport's own words. Null keeps silent. */
  lost?: string | null | ((error: RpcError) => string);
  /**
   * The call pays for something or opens it. When its reply is lost, nobody knows whether that has happened.
   * Only such a call tells of too few ingots.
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

/** What most screens say about a lost reply. */
export const errorLabel = (): string => analysesConfig.getLabelById('error');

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
 * The button works again after every reply, unless the redraw has disabled it, and after a lost one, unless the call
 * spends. A button that stays disabled comes back when its cell is filled or its screen opened anew.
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
  if (guard && !busy) return null;
  let staysHeld = false;
  try {
    const call = send();
    if (!call) return null;
    const reply = heard(await inTime(call));
    if (!reply.isSucc) {
      staysHeld = rules.spends ?? false;
      tell(wordsOfLoss(reply.err, rules), rules);
      return null;
    }
    const { res } = reply;
    const isCurrent = busy?.isKept ?? true;
    if (res.code !== GAME_CODE.SUCCESS) {
      staysHeld = Boolean(rules.holdsRefused) && res.code !== GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE;
      if (isRepeated(res, rules)) return null;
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
    if (staysHeld) busy?.settle();
    else busy?.giveBack();
  }
}

/**
 * "The same call is still being answered", whose answer will tell, shares its number with "too few ingots". A call that
 * spends is not sent again while it is open or lost, so there the number means the ingots.
 */
const isRepeated = ({ code }: Reply, { spends }: Pick<RequestRules<Reply>, 'spends'>) =>
  code === GAME_CODE.REQUEST_IS_EXIST && !spends;

/** A call without a result, or one that never ends, counts as lost. */
function inTime<R extends Reply>(call: Call<R>): Promise<CallResult<R>> {
  return new Promise((resolve, reject) => {
    const lose = () => resolve({ isSucc: false, err: timeoutError() });
    waits.for(call, lose).then((reply) => (reply ? resolve(reply) : lose()), reject);
  });
}

function wordsOfRefusal<R extends Reply>(res: R, { refusal, prefix = '' }: RequestRules<R>): string {
  return typeof refusal === 'function' ? refusal(res) : (refusal ?? prefix + refusalText(res.code));
}

function wordsOfLoss(error: RpcError, { refusal, lost = refusal === '' ? null : errorLabel }: RequestRules<never>) {
  return typeof lost === 'function' ? lost(error) : lost;
}

function tell(text: string | null, { as }: Pick<RequestRules<Reply>, 'as'>): void {
  if (!text) return;
  if (as === 'toast') slideTips.addTips(text);
  else baseTips.openView(text);
}
