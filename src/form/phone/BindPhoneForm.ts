/*
 * Binds a phone number in two steps, sending a code and then confirming it, or removes the bound
 * number with a code as well. initForm chooses the buttons from two facts: whether the account has
 * a number, and whether a code is still outstanding. onRequest ties each button to a method that
 * either returns the server call or shows a tip and sends nothing. phoneNumber carries the number
 * from the sending to the binding.
 */
import { BaseForm, hide, onTap } from '../../components/base';
import { MathUtil } from '../../core/mathUtil';
import { PHONE_BINDING } from '../../define';
import { FormPath } from '../../define/client';
import { onRequest } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, type Label, register } from '../../engine';
import { host } from '../../hosts';
import { logicClient } from '../../net/LogicClient';
import { hasRoleChanged } from '../base/ownRole';
import { ungrouped } from '../base/typed';
import {
  boundNumber,
  CODE_OUTSTANDING,
  codeSending,
  isCodeOutstanding,
  missCode,
  ONCE_PER_DEVICE,
  PHONE_REASON,
} from './boundPhone';

/** Binds a phone number to the account, or removes the one that is bound. */
export class BindPhoneForm extends BaseForm {
  static override prefabPath = FormPath.BIND_PHONE_FROM;

  titleLabel!: Label;
  descLabel!: Label;
  ruleLabel!: Label;
  phoneEditBox!: EditBox;
  verifyCodeEditBox!: EditBox;
  sendBtn!: Button;
  bindBtn!: Button;
  unbindBtn!: Button;
  closeBtn!: Button;

  /** The number that the code was sent to. This number is bound, even if the text in the box has changed since. */
  phoneNumber: string | null = null;

  override loadForm(): void {
    onRequest(
      this.sendBtn,
      () => this.onClickSendVerifyCode(),
      codeSending(() => this.showCodeSent()),
    );
    // Shared by binding and removal. numberNow is a function because phoneNumber is still null
    // when loadForm runs; its value is read only when lookAgain compares it with the role's
    // number.
    const endWith = (words: string, numberNow: () => string | null) => ({
      lost: null,
      lookAgain: () => hasRoleChanged(({ phoneNumber }) => phoneNumber === numberNow()),
      granted: () => slideTips.addTips(words),
      done: () => this.close(),
    });
    onRequest(
      this.bindBtn,
      () => this.onClickBindPhone(),
      endWith('绑定成功', () => this.phoneNumber),
    );
    // A removal is confirmed by a role that no longer holds a number.
    onRequest(
      this.unbindBtn,
      () => this.onClickUnbindPhone(),
      endWith('解除成功', () => ''),
    );
    onTap(this.closeBtn, () => this.onClickClose());
  }

  override async initForm(): Promise<void> {
    // The send and bind buttons stay hidden until the server has said whether a code is
    // outstanding.
    hide(this.sendBtn, this.bindBtn, this.unbindBtn);
    this.titleLabel.text = '绑定手机';
    this.descLabel.text = PHONE_REASON;
    const bound = boundNumber();
    if (bound) {
      this.phoneEditBox.text = bound;
      // Locked, because onClickSendVerifyCode reads the number from this box for a removal too.
      this.phoneEditBox.enabled = false;
      this.unbindBtn.node.active = true;
      this.titleLabel.text = '解除绑定';
    }
    const isOutstanding = await isCodeOutstanding();
    // Without an answer the buttons stay as they are, and a form closed during the wait isn't
    // touched.
    if (isOutstanding === undefined || !this.isValid) return;
    this.ruleLabel.text = isOutstanding ? CODE_OUTSTANDING : ONCE_PER_DEVICE;
    this.sendBtn.node.active = !isOutstanding;
    // With no number and a code outstanding, only the bind button shows; with a bound number and
    // no code, the send and unbind buttons show.
    this.bindBtn.node.active = isOutstanding && !bound;
  }

  onClickSendVerifyCode() {
    const phoneNumber = ungrouped(this.phoneEditBox);
    if (!phoneNumber) return slideTips.addTips('手机号码不能为空');
    if (!MathUtil.isValidChinesePhoneNumber(phoneNumber)) return slideTips.addTips('手机号码不正确');
    this.phoneNumber = phoneNumber;
    return logicClient.ApiRequestSendSmsVerifyCode(phoneNumber);
  }

  private showCodeSent(): void {
    this.sendBtn.node.active = false;
    this.bindBtn.node.active = true;
    this.ruleLabel.text = '2.验证码已发送, 在1小时内通用';
  }

  onClickBindPhone() {
    if (!this.verifyCode) return missCode();
    // When the form opens with a code already outstanding, nothing was sent from here and
    // phoneNumber is null, so the number comes from the box. A number set by sending is kept.
    this.phoneNumber ||= ungrouped(this.phoneEditBox);
    if (!this.phoneNumber) return slideTips.addTips('手机号码不能为空');
    return logicClient.ApiRequestBindPhoneNumber(
      this.phoneNumber,
      this.verifyCode,
      host.getDeviceID(),
      PHONE_BINDING.BIND,
    );
  }

  onClickUnbindPhone() {
    if (!this.verifyCode) return missCode();
    return logicClient.ApiRequestBindPhoneNumber(
      boundNumber(),
      this.verifyCode,
      host.getDeviceID(),
      PHONE_BINDING.UNBIND,
    );
  }

  private get verifyCode(): string {
    return ungrouped(this.verifyCodeEditBox);
  }

  onClickClose(): void {
    this.close();
  }
}
register('BindPhoneForm', BindPhoneForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BIND_PHONE_FROM]: BindPhoneForm;
  }
}
