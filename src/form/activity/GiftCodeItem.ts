import { BinderForm, onTap } from '../../components/base';
import { analysesConfig } from '../../config/analysesConfig';
import { roleServerData } from '../../data/roleServerData';
import { type Button, type EditBox, register } from '../../engine';
import { http } from '../../net/HttpUtil';
import { logicClient } from '../../net/LogicClient';
import { baseTips } from '../tips/BaseTips';
import { claiming } from '../tips/claim';
import { errorLabel, request } from '../tips/request';
import { slideTips } from '../tips/slideTips';

const SHORTEST_CODE = 8;
const PLATFORM_SUCCESS = 10000;

const isPlatformCode = (code: string) => code.startsWith('ms') && code.length === 6;

/** The hub's panel in which a gift code is redeemed. */
export class GiftCodeItem extends BinderForm {
  cdkEditBox: EditBox | null = null;
  receiveCdkAwardBtn: Button | null = null;

  override onEnable(): void {
    onTap(this.receiveCdkAwardBtn, () => this.onClickReceiveCdkAward());
  }

  onClickReceiveCdkAward(): unknown {
    const code = this.cdkEditBox!.text;
    if (isPlatformCode(code)) return redeemAtPlatform(code);
    if (code.length < SHORTEST_CODE) return slideTips.addTips(analysesConfig.getLabelById('cdk_1'));
    return request(this.receiveCdkAwardBtn, () => logicClient.ApiRequestGetCdkAward(code), claiming());
  }
}
register('GiftCodeItem', GiftCodeItem);

async function redeemAtPlatform(code: string): Promise<void> {
  const reply = await http.ApiOpenGameGift(roleServerData.getCurrentUin(), code);
  const res = reply.isSucc ? reply.res : null;
  await baseTips.openView(res?.code === PLATFORM_SUCCESS ? '使用成功,请在邮件中领取' : res?.msg || errorLabel());
}
