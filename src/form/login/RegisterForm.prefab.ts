import { button, POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { codeField, field } from './common';
import { RegisterForm } from './RegisterForm';

export default prefab(RegisterForm, POPUP, (ui) =>
  panel(ui, { size: [620, 400], titleName: 'formTitleLabel' }, [
    field(ui, 'accountNameEditBox', { caption: '账号:', placeholder: '请输入账号', autocomplete: 'username', y: 72 }),
    ui.node('passwordNode', {}, [
      field(ui, 'passwordEditBox', {
        caption: '密码:',
        placeholder: '请输入密码',
        password: true,
        autocomplete: 'new-password',
        y: 4,
      }),
    ]),
    ui.node('verifyCodeNode', { at: [0, -56] }, codeField(ui, 'verifyCodeEditBox', 'sendBtn', 'sendVerifyCodeLabel')),
    button(ui, 'closeBtn', { text: '取消', kind: 'secondary', at: [-100, -116] }),
    button(ui, 'registerBtn', { text: '完成注册', at: [100, -116] }),
  ]),
);
