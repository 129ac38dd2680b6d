/*
 * Lays out the dialog that verifies a device: the account's number, which can't be edited here, a
 * field for the code, the rules, and the buttons to send and to confirm, which the form shows in
 * turn.
 */
import { button, POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { accountPanel, field, known, SMS_CODE } from '../login/look';
import { BUTTON, BUTTON_ROW, rules } from './look';
import { VerifyCodeForm } from './VerifyCodeForm';

export default prefab(VerifyCodeForm, POPUP, (ui) =>
  accountPanel(ui, { guard: 'operator', titleName: 'titleLabel', close: 'closeBtn', at: [0, 0] }, [
    known(ui, 'phoneLabel', '手机号:', 112),
    field(ui, 'verifyCodeEditBox', { ...SMS_CODE, y: 56 }),
    rules(ui, 'descLabel', 'ruleLabel'),
    ui.plain(BUTTON_ROW, [
      button(ui, 'sendBtn', { text: '发送验证', ...BUTTON }),
      button(ui, 'verifyBtn', { text: '确定', ...BUTTON }),
    ]),
  ]),
);
