/*
 * Changes the password of an account, on the strength of either the old password or a code.
 * `resetPasswordType` holds the chosen way: the switch button flips it, `updateResetPasswordType`
 * brings the screen into line with it, and `onClickReset` goes by it when checking and sending.
 * The reset button is wired through `onRequest`, which gets the call from `onClickReset` along
 * with what to do about the outcome. A login announced while the form is enabled closes it too.
 */
import { BaseForm, listen, onTap } from '../../components/base';
import { FormPath, SERVER_NOTIFY_CLIENT_FROM } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { onRequest } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, type Label, type Node, register } from '../../engine';
import { http } from '../../net/HttpUtil';
import { trimmed, ungrouped } from '../base/typed';
import { accountIn, HALL_LOST, hasPassword, leadByEnter, rememberedAccount, sendVerifyCode } from './accounts';

/** How the player proves that the account is his. */
const BY = { OLD_PASSWORD: 0, VERIFY_CODE: 1 };
/**
 * Sets this code apart from one for registration, for which `RegisterForm` passes 1.
 */
const CODE_FOR_RESET = 2;

/** Gives an account a new password. */
export class ResetForm extends BaseForm {
  static override prefabPath = FormPath.RESET_FORM;

  formTitleLabel!: Label;
  accountNameEditBox!: EditBox;
  oldPasswordNode!: Node;
  oldPasswordEditBox!: EditBox;
  verifyCodeNode!: Node;
  verifyCodeEditBox!: EditBox;
  sendBtn!: Button;
  sendVerifyCodeLabel!: Label;
  newPasswordEditBox!: EditBox;
  verifyCodeBtn!: Button;
  verifyDescLabel!: Label;
  resetBtn!: Button;
  closeBtn!: Button;

  /**
   * Sent to the server as it is, so the numbers in `BY` are part of the request and can't be
   * changed on this side alone.
   */
  resetPasswordType = BY.OLD_PASSWORD;

  override loadForm(): void {
    onTap(this.closeBtn, () => this.onClickClose());
    onRequest(this.resetBtn, () => this.onClickReset(), {
      lost: HALL_LOST,
      // The fields are read when this runs, not when the button is wired up, so it goes by what is
      // typed at that time.
      lookAgain: () => hasPassword(accountIn(this.accountNameEditBox), trimmed(this.newPasswordEditBox)),
      granted: () => slideTips.addTips('重置密码成功'),
      done: () => this.close(),
    });
    onTap(this.verifyCodeBtn, () => this.onClickShowVerifyCode());
    onTap(this.sendBtn, () => this.onClickSend());
    const { accountNameEditBox, oldPasswordEditBox, verifyCodeEditBox, newPasswordEditBox } = this;
    leadByEnter([accountNameEditBox, oldPasswordEditBox, verifyCodeEditBox, newPasswordEditBox], this.resetBtn);
  }

  override initForm(): void {
    const account = rememberedAccount();
    this.formTitleLabel.text = '重置密码';
    // Without a remembered account the name field is left as it stands.
    if (account) this.accountNameEditBox.text = account.accountName;
    this.oldPasswordEditBox.text = account?.password;
    this.newPasswordEditBox.text = '';
    // The prefab puts both proofs in the same place, so one has to be hidden before the player
    // sees them.
    this.updateResetPasswordType();
  }

  override onEnable(): void {
    listen(this, { [SERVER_NOTIFY_CLIENT_FROM.LOGIN_SUCCESS]: this.loginSuccess });
  }

  loginSuccess(token?: string): void {
    // `LoginForm` sends the token as the event's first value; an event without one leaves the form
    // open.
    if (token) this.close();
  }

  updateResetPasswordType(): void {
    const isByCode = this.resetPasswordType === BY.VERIFY_CODE;
    this.verifyCodeNode.active = isByCode;
    this.oldPasswordNode.active = !isByCode;
    // The button names the way that a tap leads to, not the one in use.
    this.verifyDescLabel.text = isByCode ? '密码修改' : '验证码修改';
  }

  onClickShowVerifyCode(): void {
    this.resetPasswordType = this.resetPasswordType === BY.VERIFY_CODE ? BY.OLD_PASSWORD : BY.VERIFY_CODE;
    this.updateResetPasswordType();
  }

  onClickSend(): Promise<unknown> {
    const accountName = accountIn(this.accountNameEditBox);
    return sendVerifyCode(accountName, CODE_FOR_RESET, this.sendBtn, this.sendVerifyCodeLabel);
  }

  onClickReset() {
    const accountName = accountIn(this.accountNameEditBox);
    const oldPassword = trimmed(this.oldPasswordEditBox);
    const newPassword = trimmed(this.newPasswordEditBox);
    const isByCode = this.resetPasswordType === BY.VERIFY_CODE;
    // Without a code, "0" stands in: as a text it isn't empty, so it passes the check in
    // `faultOf`, and it is sent as the number 0.
    const code = isByCode ? ungrouped(this.verifyCodeEditBox) : '0';
    // Null turns off both checks of the old password, since it equals neither an empty text nor
    // the new password.
    const fault = faultOf(newPassword, isByCode ? null : oldPassword, code);
    // Gives undefined in place of a promise, so `onRequest` gets no call to wait for.
    if (fault) return void baseTips.openView(fault);
    return http.ApiAccountResetPassword(accountName, this.resetPasswordType, oldPassword, newPassword, Number(code));
  }

  onClickClose(): void {
    this.close();
  }
}
register('ResetForm', ResetForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.RESET_FORM]: ResetForm;
  }
}

/** Why the typed texts can't be sent, or null. The old password is null when the player uses a code instead. */
function faultOf(newPassword: string, oldPassword: string | null, code: string): string | null {
  // The order decides which complaint is shown, as the first fault wins. Empty texts are ruled out
  // before the comparison, so two empty passwords are reported as a missing new one and not as
  // being the same.
  if (!newPassword) return '新密码不能为空!';
  if (oldPassword === '') return '旧密码不能为空';
  if (oldPassword === newPassword) return '新旧密码一致!';
  return code ? null : '验证码不能为空';
}
