/*
 * Takes a name and a password, refuses empty ones and logs in, closing only when the login is
 * granted. `initForm` fills in both fields beforehand, so that a returning player can often just
 * tap the button. Registering and resetting happen on screens of their own, and this one gives way
 * to them once they are open.
 */
import { BaseForm, onTap } from '../../components/base';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { FormPath, SERVER_NOTIFY_CLIENT_FROM } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { type Button, type EditBox, register } from '../../engine';
import { DEFAULT_LOGIN_PASSWORD, DEVELOPER_LOGIN_PASSWORD, DEVELOPER_LOGIN_UIN } from '../../env';
import { host } from '../../hosts';
import { http } from '../../net/HttpUtil';
import { trimmed } from '../base/typed';
import { accountIn, HALL_LOST, leadByEnter, logIn, rememberedAccount } from './accounts';

/** Logs in with a name and a password. */
export class LoginForm extends BaseForm {
  static override prefabPath = FormPath.LOGIN_FORM;

  accountNameEditBox!: EditBox;
  passwordEditBox!: EditBox;
  loginBtn!: Button;
  registerBtn!: Button;
  resetBtn!: Button;
  closeBtn!: Button;

  override loadForm(): void {
    onTap(this.loginBtn, () => this.onClickLoginEvent());
    onTap(this.registerBtn, () => this.onClickRegisterEvent());
    onTap(this.resetBtn, () => this.onClickRestPassWordEvent());
    onTap(this.closeBtn, () => this.onClickClose());
    leadByEnter([this.accountNameEditBox, this.passwordEditBox], this.loginBtn);
  }

  override initForm(accountName?: string, password?: string): void {
    // A host that doesn't say whether it has accounts counts as having none, and the button is
    // hidden.
    this.registerBtn.node.active = host.hasAccounts ?? false;
    // The arguments count only as a pair; if either is missing or empty, the remembered account is
    // used instead.
    const account = accountName && password ? { accountName, password } : rememberedAccount();
    this.accountNameEditBox.text = DEVELOPER_LOGIN_PASSWORD ? DEVELOPER_LOGIN_UIN : account?.accountName;
    // `||` passes over an empty developers' password, while `??` keeps a remembered password even
    // if it is empty and falls back to the default only when there is none. The brackets are
    // required: the language doesn't allow the two operators to be mixed without them.
    this.passwordEditBox.text = DEVELOPER_LOGIN_PASSWORD || (account?.password ?? DEFAULT_LOGIN_PASSWORD);
  }

  async onClickLoginEvent(): Promise<void> {
    const accountName = accountIn(this.accountNameEditBox);
    const password = trimmed(this.passwordEditBox);
    // The first fault ends the attempt, so a player who left both fields empty is told about the
    // name alone.
    if (!accountName) void baseTips.openView('账号不能为空');
    else if (!password) void baseTips.openView('密码不能为空!');
    else if (await this.logInAs(accountName, password)) this.close();
  }

  /** With the developers' password, the name is taken as a player's id. */
  private logInAs(name: string, password: string): Promise<object | null> {
    // `onClickLoginEvent` has already refused an empty password, so an empty developers' password
    // can't match here.
    if (password !== DEVELOPER_LOGIN_PASSWORD) return logIn(this.loginBtn, name, password);
    // Both texts are sent as numbers: a name typed as "1024" goes out as 1024.
    return request(this.loginBtn, () => http.ApiUinLoginAuth(Number(name), Number(password)), {
      lost: HALL_LOST,
      // The login is announced as an event, and whoever listens takes it from there; `ResetForm`,
      // for one, closes itself on it.
      granted: ({ token, accountId }) => EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.LOGIN_SUCCESS, token, accountId),
    });
  }

  async onClickRegisterEvent(): Promise<void> {
    // Closes only if the other screen did open, so that a failed opening doesn't leave the player
    // without a form.
    if (await formMgr.openFormPath(FormPath.REGISTER_FORM)) this.close();
  }

  async onClickRestPassWordEvent(): Promise<void> {
    if (await formMgr.openFormPath(FormPath.RESET_FORM)) this.close();
  }

  onClickClose(): void {
    this.close();
  }
}
register('LoginForm', LoginForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.LOGIN_FORM]: LoginForm;
  }
}
