/*
 * Redeems the code that the player has typed in. A tap trims the text and sends it one of two
 * ways: codes in the platform's form go to `redeemAtPlatform`, and others go to the logic server
 * if they are long enough. Both ways go through `request` with the same button. The platform's
 * reply is first translated into the game's own result codes.
 */
import { BinderForm, onTap } from '../../components/base';
import { analysesConfig } from '../../config/analysesConfig';
import { roleServerData } from '../../data/roleServerData';
import { GAME_CODE } from '../../define';
import { claiming } from '../../dialog/claim';
import { baseTips } from '../../dialog/messageBox';
import { errorLabel, request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, register } from '../../engine';
import { http } from '../../net/HttpUtil';
import { logicClient } from '../../net/LogicClient';
import type { CallResult } from '../../net/rpc/frames';
import type { Res } from '../../protocols';
import { trimmed } from '../base/typed';

const SHORTEST_CODE = 8;
const PLATFORM_SUCCESS = 10000;

/**
 * Matches a lower-case "ms" followed by exactly four more characters, such as "ms12ab"; "MS12ab"
 * doesn't match.
 */
const isPlatformCode = (code: string) => code.startsWith('ms') && code.length === 6;

/** The hub's panel where players enter gift codes. */
export class GiftCodeItem extends BinderForm {
  cdkEditBox!: EditBox;
  receiveCdkAwardBtn!: Button;

  override onEnable(): void {
    onTap(this.receiveCdkAwardBtn, () => this.onClickReceiveCdkAward());
  }

  onClickReceiveCdkAward(): unknown {
    const code = trimmed(this.cdkEditBox);
    // Must come before the length check: a platform code has 6 characters and would be turned away
    // there as too short.
    if (isPlatformCode(code))
      return request(this.receiveCdkAwardBtn, () => redeemAtPlatform(code), {
        // Prefers the message in the reply and falls back on the general error text.
        refusal: ({ msg }) => msg || errorLabel(),
        granted: () => baseTips.openView('使用成功,请在邮件中领取'),
      });
    // Codes of up to 7 characters, the empty input included, get a tip and cause no request.
    if (code.length < SHORTEST_CODE) return slideTips.addTips(analysesConfig.getLabelById('cdk_1'));
    return request(this.receiveCdkAwardBtn, () => logicClient.ApiRequestGetCdkAward(code), claiming({ lost: null }));
  }
}
register('GiftCodeItem', GiftCodeItem);

/** The platform has a code of its own for a success. */
async function redeemAtPlatform(code: string): Promise<CallResult<Res<'hall/web/OpenGameGift'>>> {
  const reply = await http.ApiOpenGameGift(roleServerData.getCurrentUin(), code);
  // A failed call goes back unchanged; only a successful one has its result code translated.
  if (!reply.isSucc) return reply;
  const isSent = reply.res.code === PLATFORM_SUCCESS;
  // A call that went through may still carry a refusal, which becomes FAILED here. The rest of the
  // reply is copied along, so that its `msg` reaches the `refusal` handler.
  return { ...reply, res: { ...reply.res, code: isSent ? GAME_CODE.SUCCESS : GAME_CODE.FAILED } };
}
