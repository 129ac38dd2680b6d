/*
 * Lays out the screen that follows a registration. The section stands first among the children, so
 * that the name and the password are drawn over it, with the two buttons below.
 */
import { section } from '../../components/kit';
import { prefab } from '../../engine';
import { accountPanel, FORM, known, lastRow, TITLE_POPUP } from './look';
import { PasswordForm } from './PasswordForm';

export default prefab(PasswordForm, TITLE_POPUP, (ui) =>
  accountPanel(ui, { guard: 'watch', titleName: 'formTitleLabel' }, [
    section(ui, { size: [FORM.width, 132], at: [0, 54] }),
    known(ui, 'accountNameLabel', '账号:', 80),
    known(ui, 'passwordLabel', '密码:', 28),
    ...lastRow(ui, -82, { name: 'resetBtn', text: '修改密码' }, { name: 'enterGameBtn', text: '进入游戏' }),
  ]),
);
