import { BaseForm, judgeReply, onTap } from '../../components/base';
import { MathUtil } from '../../core/mathUtil';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Button, type EditBox, type Label, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { succeeded } from '../../net/success';
import { host } from '../../startup/hosts';
import { slideTips } from '../tips/slideTips';
import { boundNumber, CODE_OUTSTANDING, ONCE_PER_DEVICE, PHONE_REASON } from './common';

const STATUS = { BIND: 1, UNBIND: 2 };

/** Binds a phone number to the account, or frees it of the one that is bound. */
export class BindPhoneForm extends BaseForm {
  static override prefabPath = FormPath.BIND_PHONE_FROM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  titleLabel: Label | null = null;
  descLabel: Label | null = null;
  ruleLabel: Label | null = null;
  phoneEditBox: EditBox | null = null;
  verifyCodeEditBox: EditBox | null = null;
  sendBtn: Button | null = null;
  bindBtn: Button | null = null;
  unbindBtn: Button | null = null;
  closeBtn: Button | null = null;

  /** The number that a code was sent to: it counts, whatever the box says since. */
  phoneNumber: string | null = null;

  override loadForm(): void {
    onTap(this.sendBtn, () => this.onClickSendVerifyCode());
    onTap(this.bindBtn, () => this.onClickBindPhone());
    onTap(this.unbindBtn, () => this.onClickUnbindPhone());
    onTap(this.closeBtn, () => this.onClickClose());
  }

  override async initForm(): Promise<void> {
    for (const button of [this.sendBtn, this.bindBtn, this.unbindBtn]) button!.node.active = false;
    this.titleLabel!.text = '绑定手机';
    this.descLabel!.text = PHONE_REASON;
    const reply = await logicClient.ApiGetPhoneVerifyCode();
    if (!this.isValid) return;
    const bound = boundNumber();
    if (bound) {
      this.phoneEditBox!.text = bound;
      this.phoneEditBox!.enabled = false;
      this.unbindBtn!.node.active = true;
      this.titleLabel!.text = '解除绑定';
    }
    if (!succeeded(reply)) return;
    const isOutstanding = Boolean(reply.res.verifyCode);
    this.ruleLabel!.text = isOutstanding ? CODE_OUTSTANDING : ONCE_PER_DEVICE;
    this.sendBtn!.node.active = !isOutstanding;
    this.bindBtn!.node.active = isOutstanding && !bound;
  }

  async onClickSendVerifyCode(): Promise<void> {
    const phoneNumber = this.phoneEditBox!.text.trim();
    if (!phoneNumber) return slideTips.addTips('手机号码不能为空');
    if (!MathUtil.isValidChinesePhoneNumber(phoneNumber)) return slideTips.addTips('手机号码不正确');
    this.phoneNumber = phoneNumber;
    if (!judgeReply(await logicClient.ApiRequestSendSmsVerifyCode(phoneNumber)) || !this.isValid) return;
    this.sendBtn!.node.active = false;
    this.bindBtn!.node.active = true;
    this.ruleLabel!.text = '2.验证码已发送, 在1小时内通用';
  }

  async onClickBindPhone(): Promise<void> {
    if (!this.verifyCode) return slideTips.addTips('验证码不能为空');
    this.phoneNumber ||= this.phoneEditBox!.text.trim();
    if (!this.phoneNumber) return slideTips.addTips('手机号码不能为空');
    await this.request(this.phoneNumber, STATUS.BIND, '绑定成功');
  }

  async onClickUnbindPhone(): Promise<void> {
    if (!this.verifyCode) return slideTips.addTips('验证码不能为空');
    await this.request(boundNumber(), STATUS.UNBIND, '解除成功');
  }

  private get verifyCode(): string {
    return this.verifyCodeEditBox!.text.trim();
  }

  private async request(phoneNumber: string, status: number, done: string): Promise<void> {
    const { verifyCode } = this;
    const reply = await logicClient.ApiRequestBindPhoneNumber(phoneNumber, verifyCode, host.getDeviceID(), status);
    if (!judgeReply(reply)) return;
    slideTips.addTips(done);
    this.close();
  }

  onClickClose(): void {
    this.close();
  }
}
register('BindPhoneForm', BindPhoneForm);
