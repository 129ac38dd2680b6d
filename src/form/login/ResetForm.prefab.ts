import { button, POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { codeField, field } from './common';
import { ResetForm } from './ResetForm';

export default prefab(ResetForm, POPUP, (ui) =>
  panel(ui, { size: [620, 460], titleName: 'formTitleLabel' }, [
    field(ui, 'accountNameEditBox', { caption: '账号:', placeholder: '请输入账号', autocomplete: 'username', y: 126 }),
    ui.node('oldPasswordNode', { at: [0, 60] }, [
      field(ui, 'oldPasswordEditBox', {
        caption: '旧密码:',
        placeholder: '请输入旧密码',
        password: true,
        autocomplete: 'current-password',
        y: 0,
      }),
    ]),
    ui.node('verifyCodeNode', { at: [0, 60] }, codeField(ui, 'verifyCodeEditBox', 'sendBtn', 'sendVerifyCodeLabel')),
    field(ui, 'newPasswordEditBox', {
      caption: '新密码:',
      placeholder: '请输入新密码',
      password: true,
      autocomplete: 'new-password',
      y: -6,
    }),
    button(ui, 'verifyCodeBtn', {
      text: '验证码修改',
      textName: 'verifyDescLabel',
      look: 's',
      kind: 'secondary',
      width: 126,
      at: [134, -62],
    }),
    button(ui, 'closeBtn', { text: '取消', kind: 'secondary', at: [-100, -142] }),
    button(ui, 'resetBtn', { text: '重置密码', at: [100, -142] }),
  ]),
);
