/*
 * Shows the remembered account and lets the player enter the game with it or change its password.
 * `RegisterForm` opens this screen without arguments, so `rememberedAccount` is the one source of
 * the name and the password. Either button closes the form only when its step has succeeded.
 */
import { BaseForm, onTap } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import { type Button, type Label, register } from '../../engine';
import { logIn, rememberedAccount } from './accounts';

/** Shows the name and password of a new account, and logs in with them. */
export class PasswordForm extends BaseForm {
  static override prefabPath = FormPath.PASSWORD_FORM;

  formTitleLabel!: Label;
  accountNameLabel!: Label;
  passwordLabel!: Label;
  resetBtn!: Button;
  enterGameBtn!: Button;

  override loadForm(): void {
    this.formTitleLabel.text = '注册完成';
    onTap(this.enterGameBtn, () => this.onClickEnterGame());
    onTap(this.resetBtn, () => this.onClickResetPassword());
  }

  override initForm(): void {
    const account = rememberedAccount();
    this.accountNameLabel.text = account?.accountName;
    this.passwordLabel.text = account?.password;
  }

  async onClickResetPassword(): Promise<void> {
    if (await formMgr.openFormPath(FormPath.RESET_FORM)) this.close();
  }

  async onClickEnterGame(): Promise<void> {
    // Read again at the tap and not taken from the labels. The defaults are there because `logIn`
    // needs texts even if no account is remembered.
    const { accountName = '', password = '' } = rememberedAccount() ?? {};
    if (await logIn(this.enterGameBtn, accountName, password)) this.close();
  }
}
register('PasswordForm', PasswordForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.PASSWORD_FORM]: PasswordForm;
  }
}
