/*
 * Lays out the registration popup: a hint, the name, the password and a closing row of two
 * buttons. The password and the verification code are wrapped in nodes of their own, so that
 * `RegisterForm` can show the one and hide the other together with its caption.
 */
import { LEFT, NOTE, text } from '../../components/kit';
import { prefab } from '../../engine';
import { accountPanel, codeField, FORM, field, lastRow, TITLE_POPUP } from './look';
import { RegisterForm } from './RegisterForm';

export default prefab(RegisterForm, TITLE_POPUP, (ui) =>
  accountPanel(ui, { guard: 'watch', titleName: 'formTitleLabel' }, [
    text(ui, '随手起的账号，点一下就能改成自己的', { ...NOTE, ...LEFT, at: [FORM.box, 124] }),
    field(ui, 'accountNameEditBox', { caption: '账号:', placeholder: '请输入账号', autocomplete: 'username', y: 82 }),
    ui.node('passwordNode', {}, [
      field(ui, 'passwordEditBox', {
        caption: '密码:',
        placeholder: '请输入密码',
        password: true,
        autocomplete: 'new-password',
        y: 20,
      }),
    ]),
    ui.node('verifyCodeNode', { at: [0, 20] }, codeField(ui, 'verifyCodeEditBox', 'sendBtn', 'sendVerifyCodeLabel')),
    ...lastRow(ui, -82, { name: 'closeBtn', text: '取消' }, { name: 'registerBtn', text: '完成注册' }),
  ]),
);
