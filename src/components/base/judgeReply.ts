import { analysesConfig } from '../../config/analysesConfig';
import { GAME_CODE } from '../../define';
import type { Button } from '../../engine';
import { baseTips } from '../../form/tips/BaseTips';
import { slideTips } from '../../form/tips/slideTips';
import type { CallResult } from '../../net/rpc/frames';
import { holdButton } from './heldButtons';

interface ReplyRules {
  /** The button that was disabled before the call. */
  button?: Button | null;
  /** Stands before the refusal's text. */
  prefix?: string;
  /** Where a refusal is shown: in the message box by itself. */
  as?: 'box' | 'toast';
  /** The call pays for something or opens it. When its reply is lost, nobody knows whether that has happened. */
  spends?: boolean;
  /** Says nothing when the same call is still being answered. */
  dropRepeated?: boolean;
}

/**
 * The record of a successful reply; otherwise null, with the refusal shown.
 *
 * A lost reply leaves a way on: the button works again, at once or, for a call that spends, when its item or screen is
 * shown anew. A refusal gives it back only when the player has to verify first.
 *
 *     const res = judgeReply(await logicClient.ApiGetMailAffixById(mailId), { button, as: 'toast', spends: true });
 *     if (!res) return;
 */
export function judgeReply<T extends { code: number }>(reply: CallResult<T>, rules: ReplyRules = {}): T | null {
  const { button, prefix = '', as = 'box', spends = false, dropRepeated = false } = rules;
  if (!reply.isSucc) {
    if (button && spends) holdButton(button);
    else if (button) button.interactable = true;
    return null;
  }
  const { code } = reply.res;
  if (code === GAME_CODE.SUCCESS) return reply.res;
  if (code === GAME_CODE.REQUEST_IS_EXIST && dropRepeated) return null;
  const text = `${prefix}${analysesConfig.getCodeById(code)} `;
  if (as === 'toast') slideTips.addTips(text);
  else baseTips.openView(text);
  if (button && code === GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE) button.interactable = true;
  return null;
}
