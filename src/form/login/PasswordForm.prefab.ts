import { button, HEADING, POPUP, panel, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { PasswordForm } from './PasswordForm';

export default prefab(PasswordForm, POPUP, (ui) =>
  panel(ui, { size: [560, 340], titleName: 'formTitleLabel' }, [
    section(ui, { size: [440, 120], at: [0, 36] }, [
      text(ui, '账号:', { anchor: [1, 0.5], at: [-110, 24] }),
      ui.label('accountNameLabel', { ...HEADING, anchor: [0, 0.5], at: [-90, 24] }),
      text(ui, '密码:', { anchor: [1, 0.5], at: [-110, -24] }),
      ui.label('passwordLabel', { ...HEADING, anchor: [0, 0.5], at: [-90, -24] }),
    ]),
    button(ui, 'resetBtn', { text: '修改密码', kind: 'secondary', at: [-100, -90] }),
    button(ui, 'enterGameBtn', { text: '进入游戏', at: [100, -90] }),
  ]),
);
