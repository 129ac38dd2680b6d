/*
 * Registers an account under a suggested name or one that the player types. `initForm` fills in a
 * random name and the default password, and keeps the suggestion so that `letReplace` can
 * recognise it later. `onClickRegister` checks the texts, sends them and, once the account is
 * made, opens `PasswordForm` before closing.
 */
import { BaseForm, onTap } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { getRandomItemFromArray } from '../../core/mathUtil';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { type Button, type EditBox, type Label, type Node, register } from '../../engine';
import { ACCOUNT_REGISTER_TYPE, DEFAULT_LOGIN_PASSWORD } from '../../env';
import { http } from '../../net/HttpUtil';
import { trimmed } from '../base/typed';
import { accountIn, HALL_LOST, hasPassword, leadByEnter, sendVerifyCode } from './accounts';

/**
 * Three digits each: with the eight that `mobileNum` adds, a name has eleven.
 */
const PHONE_PREFIXES = ['130', '131', '132', '133', '135', '137', '138', '170', '187', '189'];
/**
 * Says what the code is wanted for; `ResetForm` passes 2 in its place.
 */
const CODE_FOR_REGISTRATION = 1;

/** Makes a new account. */
export class RegisterForm extends BaseForm {
  static override prefabPath = FormPath.REGISTER_FORM;

  formTitleLabel!: Label;
  accountNameEditBox!: EditBox;
  passwordNode!: Node;
  passwordEditBox!: EditBox;
  verifyCodeNode!: Node;
  verifyCodeEditBox!: EditBox;
  sendBtn!: Button;
  sendVerifyCodeLabel!: Label;
  registerBtn!: Button;
  closeBtn!: Button;

  /**
   * The name that `initForm` put into the field, unchanged by what the player types.
   */
  private suggested = '';

  override loadForm(): void {
    onTap(this.registerBtn, () => this.onClickRegister());
    onTap(this.sendBtn, () => this.onClickSend());
    onTap(this.closeBtn, () => this.onClickClose());
    leadByEnter([this.accountNameEditBox, this.passwordEditBox], this.registerBtn);
    this.accountNameEditBox.node.on('edit-began', () => this.letReplace());
  }

  override initForm(): void {
    this.formTitleLabel.text = '注册账号';
    // `onClickRegister` sends no code, so the password field is the one to show.
    this.verifyCodeNode.active = false;
    this.passwordNode.active = true;
    this.suggested = this.mobileNum();
    this.accountNameEditBox.text = this.suggested;
    this.passwordEditBox.text = DEFAULT_LOGIN_PASSWORD;
  }

  /** Suggests an account name that looks like a phone number. */
  mobileNum(): string {
    // `toFixed(8)` keeps trailing zeros, so there are eight digits to cut off even for a round
    // number: 0.5 becomes "0.50000000", then "50000000", and with the prefix 138 the name is
    // "13850000000".
    return this.random(PHONE_PREFIXES) + Math.random().toFixed(8).slice(-8);
  }

  /** Who wants a name of his own types it in place of the suggested one, not behind it. */
  private letReplace(): void {
    // A name that the player has already changed is not selected, or the next key would wipe it
    // out.
    if (this.accountNameEditBox.text === this.suggested) this.accountNameEditBox.selectAll();
  }

  random<T>(list: readonly T[]): T | null {
    // An empty list gives null. `mobileNum` joins the result to a text, where null would turn into
    // the word "null", so its list of prefixes must not be empty.
    return getRandomItemFromArray(list) ?? null;
  }

  onClickSend(): Promise<unknown> {
    const accountName = accountIn(this.accountNameEditBox);
    return sendVerifyCode(accountName, CODE_FOR_REGISTRATION, this.sendBtn, this.sendVerifyCodeLabel);
  }

  async onClickRegister(): Promise<void> {
    const accountName = accountIn(this.accountNameEditBox);
    const password = trimmed(this.passwordEditBox);
    // Only prepared here: the call goes out when `request` runs it, after both checks have passed.
    const send = () => http.ApiAccountRegister(accountName, ACCOUNT_REGISTER_TYPE, password);
    if (!accountName) void baseTips.openView('账号不能为空');
    else if (!password) void baseTips.openView('密码不能为空!');
    else if (
      await request(this.registerBtn, send, { lost: HALL_LOST, lookAgain: () => hasPassword(accountName, password) })
    ) {
      // The next screen is awaited first, so that it is up before this one goes. Its result isn't
      // checked, as the account exists by now.
      await formMgr.openFormPath(FormPath.PASSWORD_FORM);
      this.close();
    }
  }

  onClickClose(): void {
    this.close();
  }
}
register('RegisterForm', RegisterForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.REGISTER_FORM]: RegisterForm;
  }
}
