/*
 * Plays the login, registration and password forms from a logged-out session on the headless
 * engine. Forms are opened through formMgr, filled and tapped by node name or visible text, and
 * the results are read from the screens, toasts and recorded calls of the session. Replies can be
 * dropped through me.line, and a drop has to be set up before the tap that makes the call. What
 * follows a server call is awaited with until, since the tap may end before the screen has
 * changed.
 */
import { expect, it, vi } from 'vitest';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { FormPath, SERVER_NOTIFY_CLIENT_FROM } from '../../../src/define/client';
import { Button, EditBox } from '../../../src/engine';
import { device } from '../../../src/engine/headless';
import { RegisterForm } from '../../../src/form/login/RegisterForm';
import { openLoggedOut, type Session } from '../../play/openAs';

const PHONE = '13800001111';

/**
 * The keys are node names without their ending, so password writes to passwordEditBox. The text is
 * set directly, without the editing steps that the last test goes through.
 */
function fill(me: Session, boxes: Record<string, string>): void {
  for (const [box, text] of Object.entries(boxes)) me.find(`${box}EditBox`).getComponent(EditBox)!.text = text;
}

it('registers once for a double tap, resets the password by a code, and logs in with the new one only', async () => {
  const me = await openLoggedOut();
  const loggedIn = vi.fn();
  EventListener.on(SERVER_NOTIFY_CLIENT_FROM.LOGIN_SUCCESS, loggedIn);
  await me.finish(formMgr.openFormPath(FormPath.REGISTER_FORM));
  fill(me, { accountName: PHONE, password: 'first' });
  // Both taps start before either is awaited, so the second can arrive while the first
  // registration is still under way.
  await Promise.all([me.tap('registerBtn'), me.tap('registerBtn')]);
  await me.until(() => me.screens().join() === 'PasswordForm');
  expect(me.line.calls('hall/auth/AccountRegister')).toHaveLength(1);
  await me.tap('enterGameBtn');
  await me.until(() => loggedIn.mock.calls.length === 1);

  await me.finish(formMgr.openFormPath(FormPath.RESET_FORM));
  await me.tap('verifyCodeBtn');
  await me.tap('sendBtn');
  await me.tap('sureBtn');
  expect(me.find('sendBtn').getComponent(Button)!.interactable).toBe(false);
  fill(me, { verifyCode: '1234', newPassword: 'second' });
  await me.tap('resetBtn');
  await me.until(() => me.toasts.includes('重置密码成功'));
  expect(me.screens()).toEqual([]);

  await me.finish(formMgr.openFormPath(FormPath.LOGIN_FORM, PHONE, 'first'));
  await me.tap('loginBtn');
  await me.until(() => me.screens().includes('BaseTips'));
  await me.tap('sureBtn');
  fill(me, { password: 'second' });
  await me.tap('loginBtn');
  await me.until(() => !me.screens().length);
  // One success came from enterGameBtn after the registration and one from the second password.
  // The refused login with the first password adds none.
  expect(loggedIn).toHaveBeenCalledTimes(2);
  expect(me.faults()).toEqual([]);
});

it('says so when the hall does not answer, and lets the player try again', async () => {
  const me = await openLoggedOut();
  await me.finish(formMgr.openFormPath(FormPath.LOGIN_FORM, 'demo', 'demo'));
  // The lost call is recorded too, which is why the retry brings the count to two.
  me.line.lose('hall/auth/AccountLogin');
  await me.tap('loginBtn');
  await me.until(() => me.texts().includes('连接服务器失败'));
  await me.tap('sureBtn');
  await me.tap('loginBtn');
  await me.until(() => !me.screens().length);
  expect(me.line.calls('hall/auth/AccountLogin')).toHaveLength(2);
});

it('stays where the player is when the screen that he wants does not come', async () => {
  const me = await openLoggedOut();
  // The rejection is used up by one load, so the second tap opens the real form.
  vi.spyOn(RegisterForm.prototype, 'loadForm').mockRejectedValueOnce(new Error('odd data'));
  await me.finish(formMgr.openFormPath(FormPath.LOGIN_FORM, PHONE, ''));
  await me.tap('手机注册');
  expect(me.screens()).toEqual(['LoginForm']);
  await me.tap('手机注册');
  expect(me.screens()).toEqual(['RegisterForm']);
});

it('goes on after a registration and after a new password, though the replies were lost', async () => {
  const me = await openLoggedOut();
  await me.finish(formMgr.openFormPath(FormPath.REGISTER_FORM));
  fill(me, { accountName: PHONE, password: 'first' });
  me.line.lose('hall/auth/AccountRegister');
  await me.tap('registerBtn');
  await me.until(() => me.screens().join() === 'PasswordForm');
  expect(me.texts()).toEqual(expect.arrayContaining([PHONE, 'first']));

  await me.tap('resetBtn');
  fill(me, { newPassword: 'second' });
  me.line.lose('hall/auth/AccountResetPassword');
  await me.tap('resetBtn');
  await me.until(() => me.toasts.includes('重置密码成功'));
  expect(me.screens()).toEqual([]);
});

it('a name that the player types takes the place of the suggested one, but what he has typed himself stays', async () => {
  const me = await openLoggedOut();
  await me.finish(formMgr.openFormPath(FormPath.REGISTER_FORM));
  const box = me.find('accountNameEditBox').getComponent(EditBox)!;
  // The first round replaces the suggested name with lao. The second keeps it and appends li.
  for (const typed of ['lao', 'li']) {
    box.edit();
    device().textEntry!.type(typed);
    box.finish();
  }
  expect(box.text).toBe('laoli');
});
