/*
 * Lays out the letter in which a mail is read: subject and sender, the text, the attachments, a
 * note with a lock, and the buttons. The buttons for taking and for recovering an attachment share
 * one place, which works because MailDetail shows just one of them.
 */
import { button, COLOR, FONT, HEADING, heading, LEFT, label, picture, row } from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { MailDetail } from './MailDetail';

const WIDTH = 604;
/**
 * This is -302. Subject, sender, text and attachments all start here, 30 inside the edge of the
 * 664 wide letter.
 */
const LEFT_EDGE = -WIDTH / 2;

/**
 * The text's container grows with its label, so a long mail scrolls within a window 160 high. The
 * label hangs from its top left corner and therefore grows downwards.
 */
export default prefab(MailDetail, { sprite: 'image/form/mail/letter', size: [664, 520], at: [228, 0] }, (ui) => [
  label(ui, 'subjectLabel', { ...HEADING, ...LEFT, fontSize: FONT.value, maxWidth: 470, at: [LEFT_EDGE, 204] }),
  label(ui, 'senderLabel', { ...LEFT, color: COLOR.muted, maxWidth: 470, at: [LEFT_EDGE, 168] }),
  ui.plain({ sprite: picture('divider'), size: [WIDTH, 2], at: [0, 144] }),
  ui.plain({ sprite: 'image/form/mail/postman', at: [246, 186], scale: 0.8 }),
  ui.scrollView(
    'textScrollView',
    { size: [WIDTH, 160], at: [0, 52], content: { layout: { kind: 'vertical', resize: 'container' } } },
    [
      label(ui, 'textLabel', {
        fontSize: FONT.body,
        align: 'left',
        lineHeight: 32,
        wrapWidth: WIDTH,
        anchor: [0, 1],
        at: [LEFT_EDGE, 0],
      }),
    ],
  ),
  ui.node('affixHeadNode', { at: [0, -48] }, [heading(ui, '附件', { width: WIDTH })]),
  itemPlaces(ui, 'affixNode', 6, { anchor: [0, 0.5], at: [LEFT_EDGE, -106] }),
  row(ui, { gap: 4, anchor: [1, 0.5], at: [WIDTH / 2, -158] }, [
    ui.node('payNode', { sprite: 'image/icon/lock', size: [26, 26] }),
    label(ui, 'mailDescLabel', { bold: true, color: COLOR.chilliDark, maxWidth: 560 }),
  ]),
  button(ui, 'deleteBtn', { text: '删除邮件', kind: 'danger', at: [-227, -204] }),
  button(ui, 'getAffixBtn', { text: '提取邮件', width: 180, at: [212, -204] }),
  button(ui, 'recoverAffixBtn', { text: '取回邮件', width: 180, at: [212, -204] }),
]);
