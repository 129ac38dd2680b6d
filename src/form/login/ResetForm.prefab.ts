/*
 * Lays out the reset popup: the name, a proof of ownership, the new password, a button that
 * switches the kind of proof and the closing row. Both proofs are built here, and `ResetForm`
 * shows one at a time. The switch button's text has a name of its own because the form rewrites
 * it.
 */
import { button } from '../../components/kit';
import { prefab } from '../../engine';
import { accountPanel, codeField, field, lastRow, TITLE_POPUP } from './look';
import { ResetForm } from './ResetForm';

/**
 * Shared by both proofs, so that switching swaps them in place. It is midway between the name at
 * 112 and the new password at 4.
 */
const PROOF = { at: [0, 58] } as const;

export default prefab(ResetForm, TITLE_POPUP, (ui) =>
  accountPanel(ui, { guard: 'watch', titleName: 'formTitleLabel' }, [
    field(ui, 'accountNameEditBox', { caption: '账号:', placeholder: '请输入账号', autocomplete: 'username', y: 112 }),
    ui.node('oldPasswordNode', PROOF, [
      field(ui, 'oldPasswordEditBox', {
        caption: '旧密码:',
        placeholder: '请输入旧密码',
        password: true,
        autocomplete: 'current-password',
        y: 0,
      }),
    ]),
    ui.node('verifyCodeNode', PROOF, codeField(ui, 'verifyCodeEditBox', 'sendBtn', 'sendVerifyCodeLabel')),
    field(ui, 'newPasswordEditBox', {
      caption: '新密码:',
      placeholder: '请输入新密码',
      password: true,
      autocomplete: 'new-password',
      y: 4,
    }),
    button(ui, 'verifyCodeBtn', {
      text: '验证码修改',
      textName: 'verifyDescLabel',
      look: 's',
      kind: 'secondary',
      width: 126,
      at: [152, -48],
    }),
    ...lastRow(ui, -118, { name: 'closeBtn', text: '取消' }, { name: 'resetBtn', text: '重置密码' }),
  ]),
);
