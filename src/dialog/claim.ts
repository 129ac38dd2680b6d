/** Taking an award: the request, its sound, and the pop-up with what was received. */
import { onTap } from '../components/base/taps';
import { analysesConfig } from '../config/analysesConfig';
import { AudioMgr } from '../core/AudioMgr';
import { formMgr } from '../core/formMgr';
import type { ItemRecord } from '../data/items';
import { AUDIO_FILE_PATH } from '../define';
import { FormPath } from '../define/client';
import type { Button } from '../engine';
import { type Reply, type RequestRules, request, type Send } from './request';
import { slideTips } from './slideTips';

export interface ClaimReply extends Reply {
  arrBasePropList?: ItemRecord[];
}

export interface ClaimRules<R extends ClaimReply> extends RequestRules<R> {
  /** Title of the pop-up. Default: the usual words for an award. */
  title?: string;
  /** Returns the received items, for a reply that does not hold them in `arrBasePropList`. */
  awards?(res: R): readonly ItemRecord[] | undefined;
}

/** Plays a sound and shows what the player has received. */
export function showAwards(
  awards: readonly ItemRecord[] = [],
  title = analysesConfig.getLabelById('award_success_1'),
): void {
  AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
  void formMgr.openFormPath(FormPath.AWARD_TIP_FORM, awards, title);
}

/** Plays a sound and shows a toast, for a success without items to show. */
export function tellSuccess(text: string): void {
  AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
  slideTips.addTips(text);
}

/** Rules for `request` that show the award, even if the row shows another entry by then. */
export function claiming<R extends ClaimReply>({ title, awards, ...rules }: ClaimRules<R> = {}): RequestRules<R> {
  return {
    ...rules,
    granted(res) {
      showAwards(awards ? awards(res) : res.arrBasePropList, title);
      rules.granted?.(res);
    },
  };
}

/**
 * Makes a button claim an award. The claimed state needs no callback if the screen is drawn again by `follow`:
 *
 *     onClaim(this.claimBtn, () => logicClient.ApiRequestGetAward(type, index), { as: 'toast' });
 *
 * Pass a function if the rules depend on the row's entry. It is called at the tap, since the row may show another entry
 * when the reply comes.
 */
export function onClaim<R extends ClaimReply>(
  button: Button | null,
  send: Send<R>,
  rules?: ClaimRules<R> | (() => ClaimRules<R>),
): void {
  onTap(button, () => request(button, send, claiming(typeof rules === 'function' ? rules() : rules)));
}
