import { BinderForm, onTap } from '../../components/base';
import { analysesConfig } from '../../config/analysesConfig';
import { guideData } from '../../data/guide';
import { roleServerData } from '../../data/roleServerData';
import { GAME_CODE } from '../../define';
import { FormPath } from '../../define/client';
import { claiming } from '../../dialog/claim';
import { baseTips } from '../../dialog/messageBox';
import { errorLabel, request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, type Label, register } from '../../engine';
import { http } from '../../net/HttpUtil';
import { logicClient } from '../../net/LogicClient';
import { patiently } from '../../net/patiently';
import type { CallResult } from '../../net/rpc/frames';
import { refusalAsReply } from '../../net/success';
import type { Res } from '../../protocols';
import { ungrouped } from '../base/typed';
import { unlockHint } from '../town/openGuideRules';

const SHORTEST_CODE = 8;
const PLATFORM_SUCCESS = 10000;

const isPlatformCode = (code: string) => code.startsWith('ms') && code.length === 6;

/** Tells beginners, who have no mailbox yet, what unlocks it. */
function mailHint(): string {
  const mail = guideData.getCheckFormOpenDataByPath(FormPath.MAIL_FORM);
  return guideData.isFormOpen(FormPath.MAIL_FORM) ? '' : `，${unlockHint(mail)}`;
}

/** The hub's panel where players enter gift codes. */
export class GiftCodeItem extends BinderForm {
  cdkEditBox!: EditBox;
  receiveCdkAwardBtn!: Button;
  mailNoteLabel!: Label;

  override onEnable(): void {
    onTap(this.receiveCdkAwardBtn, () => this.onClickReceiveCdkAward());
    this.mailNoteLabel.text = `3. 平台礼包会寄到你的邮箱${mailHint()}`;
  }

  onClickReceiveCdkAward(): unknown {
    const code = ungrouped(this.cdkEditBox);
    if (isPlatformCode(code))
      return request(this.receiveCdkAwardBtn, () => redeemAtPlatform(code), {
        refusal: ({ msg }) => msg || errorLabel(),
        granted: () => baseTips.openView(`使用成功,请在邮件中领取${mailHint()}`),
      });
    const typed = this.cdkEditBox.text;
    if (typed.trim().length < SHORTEST_CODE) return slideTips.addTips(analysesConfig.getLabelById('cdk_1'));
    return request(this.receiveCdkAwardBtn, () => redeem(typed, code), claiming({ lost: null }));
  }
}
register('GiftCodeItem', GiftCodeItem);

/**
 * Blanks, commas and wide letters may belong to the code, as in "新春快乐，好运 2026". Only when the server does not know it
 * as it was typed, they came from pasting.
 */
async function redeem(typed: string, code: string): ReturnType<typeof logicClient.ApiRequestGetCdkAward> {
  const call = logicClient.ApiRequestGetCdkAward(typed);
  if (code === typed) return call;
  const reply = refusalAsReply(await patiently(call));
  const isUnknown = reply.isSucc && ![GAME_CODE.SUCCESS, GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE].includes(reply.res.code);
  return isUnknown ? logicClient.ApiRequestGetCdkAward(code) : reply;
}

/** The platform has a code of its own for a success. */
async function redeemAtPlatform(code: string): Promise<CallResult<Res<'hall/web/OpenGameGift'>>> {
  const reply = await http.ApiOpenGameGift(roleServerData.getCurrentUin(), code);
  if (!reply.isSucc) return reply;
  const isSent = reply.res.code === PLATFORM_SUCCESS;
  return { ...reply, res: { ...reply.res, code: isSent ? GAME_CODE.SUCCESS : GAME_CODE.FAILED } };
}
