/*
 * Verifies the device in two steps: a code goes to the number bound to the account, and the player
 * types it in. showNextStep switches between the steps by showing either the send or the confirm
 * button. initForm calls it with whether a code is already outstanding, and sending a code moves
 * it on. Success also sets off takeHeldGoods and sendLateResults.
 */
import { BaseForm, onTap } from '../../components/base';
import { FormPath } from '../../define/client';
import { onRequest } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, type Label, register } from '../../engine';
import { host } from '../../hosts';
import { logicClient } from '../../net/LogicClient';
import { takeHeldGoods } from '../../payment/paidGoods';
import { ungrouped } from '../base/typed';
import { sendLateResults } from '../battle/report/lateResults';
import {
  boundNumber,
  CODE_OUTSTANDING,
  codeSending,
  isCodeOutstanding,
  missCode,
  ONCE_PER_DEVICE,
  PHONE_REASON,
} from './boundPhone';

/** Verifies this device with a code that is sent to the account's phone. */
export class VerifyCodeForm extends BaseForm {
  static override prefabPath = FormPath.VERIFY_CODE_FROM;

  titleLabel!: Label;
  descLabel!: Label;
  ruleLabel!: Label;
  phoneLabel!: Label;
  verifyCodeEditBox!: EditBox;
  sendBtn!: Button;
  verifyBtn!: Button;
  closeBtn!: Button;

  override loadForm(): void {
    onRequest(
      this.sendBtn,
      () => this.onClickSendVerifyCode(),
      codeSending(() => this.showNextStep(true)),
    );
    onRequest(this.verifyBtn, () => this.onClickVerifyCode(), {
      lost: null,
      granted: () => {
        slideTips.addTips('验证成功');
        // Not waited for, so the form can close while this still runs.
        void takeHeldGoods();
        sendLateResults();
      },
      done: () => this.close(),
    });
    onTap(this.closeBtn, () => this.onClickClose());
  }

  override async initForm(): Promise<void> {
    // Both buttons stay hidden until the server has said whether a code is outstanding.
    this.sendBtn.node.active = false;
    this.verifyBtn.node.active = false;
    this.titleLabel.text = '输入验证';
    this.descLabel.text = PHONE_REASON;
    this.ruleLabel.text = ONCE_PER_DEVICE;
    this.phoneLabel.text = boundNumber();
    const isOutstanding = await isCodeOutstanding();
    // Without an answer neither button shows, and a form closed during the wait isn't touched.
    if (isOutstanding === undefined || !this.isValid) return;
    if (isOutstanding) this.ruleLabel.text = CODE_OUTSTANDING;
    this.showNextStep(isOutstanding);
  }

  /**
   * Shows exactly one of the two buttons: the confirm button for true, the send button for false.
   */
  private showNextStep(isCodeSent: boolean): void {
    this.sendBtn.node.active = !isCodeSent;
    this.verifyBtn.node.active = isCodeSent;
  }

  onClickSendVerifyCode() {
    return logicClient.ApiRequestSendSmsVerifyCode(boundNumber());
  }

  onClickVerifyCode() {
    const verifyCode = ungrouped(this.verifyCodeEditBox);
    // An empty box sends nothing and only shows the tip.
    if (!verifyCode) return missCode();
    return logicClient.ApiRequestVerifySmsCode(verifyCode, host.getDeviceID());
  }

  onClickClose(): void {
    this.close();
  }
}
register('VerifyCodeForm', VerifyCodeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.VERIFY_CODE_FROM]: VerifyCodeForm;
  }
}
