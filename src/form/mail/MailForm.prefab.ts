/*
 * Lays out the mail popup: a scrolling list at the left, an empty panelNode that MailForm fills
 * with the open mail or the composer, and a notice for an empty box. MailForm decides which of
 * them is shown.
 */
import { COLOR, FONT, HEADING, POPUP, panel, section, text } from '../../components/kit';
import { quiet } from '../../components/list';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { MailForm } from './MailForm';

const SIZE = [1180, 596] as const;
/**
 * Goes to the panel and the side tabs alike, so both move together.
 */
const AT = [40, -34] as const;

export default prefab(MailForm, POPUP, (ui) => [
  ...panel(ui, { size: SIZE, at: AT, title: '邮件', close: 'closeBtn' }, [
    ui.scrollList('mailListNode', {
      size: [444, 524],
      at: [-340, -6],
      with: [quiet('ledger', '', '就这几封，慢慢读')],
    }),
    ui.node('panelNode', { at: [0, -8] }),
    ui.node('noMailNode', { at: [0, -8] }, [
      section(ui, { size: [1120, 520] }),
      ui.plain({ sprite: 'image/form/mail/empty', at: [0, 44] }),
      text(ui, '信箱空空的，邮差都睡着了', { ...HEADING, fontSize: FONT.name, color: COLOR.muted, at: [0, -170] }),
    ]),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: SIZE, at: AT }),
]);
