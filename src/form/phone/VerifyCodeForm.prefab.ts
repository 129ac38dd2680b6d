import { button, HEADING, label, POPUP, panel, text } from '../../components/kit';
import { prefab } from '../../engine';
import { field } from '../login/common';
import { BUTTON_ROW, rules } from './look';
import { VerifyCodeForm } from './VerifyCodeForm';

export default prefab(VerifyCodeForm, POPUP, (ui) =>
  panel(ui, { size: [620, 430], titleName: 'titleLabel', close: 'closeBtn' }, [
    text(ui, '手机号:', { ...HEADING, anchor: [1, 0.5], at: [-140, 126] }),
    label(ui, 'phoneLabel', { ...HEADING, anchor: [0, 0.5], at: [-110, 126] }),
    field(ui, 'verifyCodeEditBox', { caption: '验证码:', placeholder: '请输入验证码', y: 56 }),
    rules(ui, 'descLabel', 'ruleLabel'),
    ui.plain(BUTTON_ROW, [button(ui, 'sendBtn', { text: '发送验证' }), button(ui, 'verifyBtn', { text: '确定' })]),
  ]),
);
