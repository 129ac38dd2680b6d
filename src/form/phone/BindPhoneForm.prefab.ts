/*
 * Lays out the dialog for binding or removing a phone number: two input fields, the rules and a
 * row of three buttons. It holds the buttons for both uses, and the form decides which of them
 * show.
 */
import { button, POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { accountPanel, field, SMS_CODE } from '../login/look';
import { BindPhoneForm } from './BindPhoneForm';
import { BUTTON, BUTTON_ROW, rules } from './look';

export default prefab(BindPhoneForm, POPUP, (ui) =>
  accountPanel(ui, { guard: 'operator', titleName: 'titleLabel', close: 'closeBtn', at: [0, 0] }, [
    field(ui, 'phoneEditBox', { caption: '手机号:', placeholder: '请输入手机号', inputMode: 'tel', y: 112 }),
    field(ui, 'verifyCodeEditBox', { ...SMS_CODE, y: 56 }),
    rules(ui, 'descLabel', 'ruleLabel'),
    ui.plain(BUTTON_ROW, [
      button(ui, 'unbindBtn', { text: '解除绑定', kind: 'secondary', ...BUTTON }),
      button(ui, 'sendBtn', { text: '发送验证', ...BUTTON }),
      button(ui, 'bindBtn', { text: '绑定手机', ...BUTTON }),
    ]),
  ]),
);
