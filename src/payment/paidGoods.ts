/**
 * What is paid with real money is taken as soon as its bill is there, on whatever device: month cards begin, and gifts
 * are claimed: after its day, a gift only comes by mail. What the server refuses stays in the bag or behind its button.
 */
import type { ActivityAwardInfo } from '../config/records/activity';
import { EventListener } from '../core/EventListener';
import { GAME_CODE } from '../define';
import { SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../define/client';
import type { ClaimReply } from '../dialog/claim';
import { timers } from '../engine';
import { logicClient } from '../net/LogicClient';
import { loadBills } from '../net/playerLoading';
import type { CallResult } from '../net/rpc/frames';
import { refusalAsReply, succeeded } from '../net/success';
import { watchMonthCards } from './paidCards';
import { type Gift, giftOf, giftsToClaim } from './paidGifts';
import { showInTown } from './unseenGifts';

/** After a lost reply, the server's messages tell by then whether the gift was taken. */
const LOOK_AGAIN_MS = 5000;

/** The states in which gifts were asked for. */
const asked = new Set<string>();
/** The state of the gift whose call is under way. */
let current = '';
/**
 * Gifts are claimed only in the phase "ready". "code": the server has refused because the player must verify his device
 * first. It asks him for a code, and would do so at every call.
 */
let phase: 'login' | 'ready' | 'code' = 'login';
const listener = {};

/** Takes one after another, until nothing is left for which the server was not asked. */
async function claimGifts(): Promise<void> {
  if (current || phase !== 'ready') return;
  const refused: string[] = [];
  const next = () => giftsToClaim().find(({ state }) => !asked.has(state));
  for (let gift = next(); gift && phase === 'ready'; gift = next()) {
    const { state } = gift;
    asked.add(state);
    current = state;
    const reply = refusalAsReply(await gift.take());
    current = '';
    if (!reply.isSucc) void lookAgain(gift);
    else if (succeeded(reply)) void showInTown(reply.res.arrBasePropList);
    else {
      refused.push(state);
      if (reply.res.code === GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE) phase = 'code';
    }
  }
  // Perhaps the bag is full. The next change of its props is an occasion to try again.
  for (const state of refused) asked.delete(state);
}

/** After a lost reply: finds out what has become of the request before it is made again. */
async function lookAgain({ state, content, isTaken }: Gift): Promise<void> {
  if (!isTaken()) await timers.delay(LOOK_AGAIN_MS);
  // The request may still be under way on a line that stands still. Once the server has answered a later one, it is not.
  // Another player may log in meanwhile.
  while (asked.has(state) && !isTaken() && !(await loadBills(logicClient))) await timers.delay(LOOK_AGAIN_MS);
  if (!asked.has(state)) return;
  if (isTaken()) return showInTown(content);
  asked.delete(state);
  await claimGifts();
}

/** Call this when the player has verified his device. */
export function takeHeldGoods(): Promise<void> {
  if (phase === 'code') phase = 'ready';
  return claimGifts();
}

/** For a gift's button: claims the gift, unless that is just happening by itself. */
export function takeGift(gift: ActivityAwardInfo): Promise<CallResult<ClaimReply>> | undefined {
  const { state, take } = giftOf(gift);
  return state === current ? undefined : take();
}

/** Call this at every login, before the role's data arrives. */
export function watchPaidGoods(): void {
  EventListener.targetOff(listener);
  asked.clear();
  current = '';
  phase = 'login';
  const start = () => {
    if (phase === 'login') phase = 'ready';
    void showInTown();
  };
  EventListener.on(NOTIFY.LOAD_ROLE_COMPLETE, start, listener);
  for (const news of [
    NOTIFY.NOTIFY_UPDATE_RECHARGE_DATA,
    NOTIFY.NOTIFY_UPDATE_PROP_DATA,
    NOTIFY.NOTIFY_UPDATE_ACTIVITY_AWARD_DATA,
  ]) {
    EventListener.on(news, () => void claimGifts(), listener);
  }
  watchMonthCards();
}
