/** Taking an award: the request, its sound, and the pop-up with what was received. */
import { onTap } from '../../components/base/taps';
import { analysesConfig } from '../../config/analysesConfig';
import { AudioMgr } from '../../core/AudioMgr';
import { formMgr } from '../../core/formMgr';
import { AUDIO_FILE_PATH } from '../../define';
import { FormPath } from '../../define/constant';
import type { Button } from '../../engine';
import type { ItemRecord } from '../base/items';
import { type Reply, type RequestRules, request, type Send } from './request';
import { slideTips } from './slideTips';

export interface ClaimReply extends Reply {
  arrBasePropList?: ItemRecord[];
}

export interface ClaimRules<R extends ClaimReply> extends RequestRules<R> {
  /** Of the pop-up; by itself the words for any award. */
  title?: string;
  /** What was received, where the reply does not list it as `arrBasePropList`. */
  awards?(res: R): readonly ItemRecord[] | undefined;
}

/** The sound and the pop-up for what the player has received; nothing for nothing. */
export function showAwards(awards: readonly ItemRecord[] | undefined, title?: string): void {
  if (!awards?.length) return;
  AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
  void formMgr.openFormPath(FormPath.AWARD_TIP_FORM, awards, title ?? analysesConfig.getLabelById('award_success_1'));
}

/** The sound and a toast, for a success that leaves no item to show. */
export function tellSuccess(text: string): void {
  AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
  slideTips.addTips(text);
}

/** Rules for `request` that show the award, also when the row has gone on to another entry meanwhile. */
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
 * A button that claims. Its screen follows the news, and so draws what is claimed:
 *
 *     onClaim(this.claimBtn, () => logicClient.ApiRequestGetAward(type, index), { as: 'toast' });
 *
 * Rules that depend on the entry are given as a function, which runs at the tap: by the time of the reply a push may
 * have handed the row another entry.
 */
export function onClaim<R extends ClaimReply>(
  button: Button | null,
  send: Send<R>,
  rules?: ClaimRules<R> | (() => ClaimRules<R>),
): void {
  onTap(button, () => request(button, send, claiming(typeof rules === 'function' ? rules() : rules)));
}
