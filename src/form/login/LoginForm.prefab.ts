import { button, POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { field } from './common';
import { LoginForm } from './LoginForm';

export default prefab(LoginForm, POPUP, (ui) =>
  panel(ui, { size: [620, 400], title: '登录', close: 'closeBtn' }, [
    field(ui, 'accountNameEditBox', {
      caption: '账号:',
      placeholder: '请输入账号',
      autocomplete: 'username',
      y: 90,
    }),
    field(ui, 'passwordEditBox', {
      caption: '密码:',
      placeholder: '请输入密码',
      password: true,
      autocomplete: 'current-password',
      y: 22,
    }),
    button(ui, 'loginBtn', { text: '登录游戏', look: 'l', width: 240, at: [0, -62] }),
    button(ui, 'registerBtn', { text: '手机注册', look: 's', kind: 'secondary', width: 130, at: [-80, -140] }),
    button(ui, 'resetBtn', { text: '修改密码', look: 's', kind: 'secondary', width: 130, at: [80, -140] }),
  ]),
);
