/*
 * Lays out the login popup: the two fields, a wide login button and below it a pair of smaller
 * buttons for registering and for changing the password. The names are those of the fields in
 * `LoginForm`, which fills in the texts and wires up the buttons.
 */
import { button } from '../../components/kit';
import { prefab } from '../../engine';
import { LoginForm } from './LoginForm';
import { accountPanel, FORM, field, TITLE_POPUP } from './look';

export default prefab(LoginForm, TITLE_POPUP, (ui) =>
  accountPanel(ui, { guard: 'watch', title: '登录', close: 'closeBtn' }, [
    field(ui, 'accountNameEditBox', { caption: '账号:', placeholder: '请输入账号', autocomplete: 'username', y: 100 }),
    field(ui, 'passwordEditBox', {
      caption: '密码:',
      placeholder: '请输入密码',
      password: true,
      autocomplete: 'current-password',
      y: 40,
    }),
    button(ui, 'loginBtn', { text: '登录游戏', look: 'l', width: FORM.width, at: [0, -40] }),
    button(ui, 'registerBtn', { text: '手机注册', look: 's', kind: 'secondary', width: 209, at: [-110, -117] }),
    button(ui, 'resetBtn', { text: '修改密码', look: 's', kind: 'secondary', width: 209, at: [110, -117] }),
  ]),
);
