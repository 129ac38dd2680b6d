import { button, POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { field } from '../login/common';
import { BindPhoneForm } from './BindPhoneForm';
import { BUTTON_ROW, rules } from './look';

export default prefab(BindPhoneForm, POPUP, (ui) =>
  panel(ui, { size: [620, 430], titleName: 'titleLabel', close: 'closeBtn' }, [
    field(ui, 'phoneEditBox', { caption: '手机号:', placeholder: '请输入手机号', y: 126 }),
    field(ui, 'verifyCodeEditBox', { caption: '验证码:', placeholder: '请输入验证码', y: 56 }),
    rules(ui, 'descLabel', 'ruleLabel'),
    ui.plain(BUTTON_ROW, [
      button(ui, 'unbindBtn', { text: '解除绑定', kind: 'secondary' }),
      button(ui, 'sendBtn', { text: '发送验证' }),
      button(ui, 'bindBtn', { text: '绑定手机' }),
    ]),
  ]),
);
