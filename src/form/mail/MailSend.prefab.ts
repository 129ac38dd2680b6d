/*
 * Lays out the composer: the letter at the left, from receiver down to price and send button, and
 * the props that can be mailed at the right. MailSend's fields bear the same names as the nodes,
 * so a node renamed here must be renamed there too.
 */
import {
  button,
  COLOR,
  checkBox,
  editBox,
  FONT,
  HEADING,
  heading,
  LEFT,
  label,
  picture,
  section,
  text,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab } from '../../engine';
import { MailSend } from './MailSend';

/**
 * Counted from the middle of the sheet, which is 776 wide: captions start 30 inside its left edge
 * at -388.
 */
const CAPTION_X = -358;
/**
 * Spans -270 to 358, so the boxes end as far from the middle as the captions begin.
 */
const FIELD = { x: 44, width: 628 };
const STEP = { kind: 'secondary', look: 's', width: 48 } as const;
/**
 * Shared by the coin and money boxes; MailSend empties whichever box has its currency unticked.
 */
const AMOUNT = { width: 130, inputMode: 'numeric', placeholder: '价钱' } as const;

export default prefab(MailSend, { size: [1120, 520] }, (ui) => {
  // The x is given only for the stamp caption, which shares its row with the attachment.
  const caption = (words: string, y: number, x = CAPTION_X) => text(ui, words, { ...HEADING, ...LEFT, at: [x, y] });
  // The plate is 4 wider than FIELD.width. Around the mail's text it measures 632 by 132 and the
  // edit box 600 by 112, which leaves 16 at each side and 10 above and below.
  const field = (height: number, y: number) =>
    ({ sprite: picture('edit_box'), size: [FIELD.width + 4, height], at: [FIELD.x, y] }) as const;
  // The two parts fill the width of 1120: the sheet runs from -560 to 216 and the prop section
  // from 228 to 560, with a gap of 12. Widening one means moving the other.
  return [
    ui.plain({ sprite: 'image/form/mail/draft', size: [776, 520], at: [-172, 0] }, [
      caption('收件人', 202),
      ui.button('receiveBtn', field(48, 202), [
        label(ui, 'receiveNameLabel', { ...LEFT, color: COLOR.ink, maxWidth: 540, at: [-300, 0] }),
        ui.node('receiveHintNode', {}, [
          text(ui, '点这里选一位收件人', { ...LEFT, color: COLOR.muted, at: [-300, 0] }),
        ]),
        ui.plain({ sprite: 'image/icon/friend', size: [34, 34], at: [288, 0] }),
      ]),
      caption('标题', 148),
      editBox(ui, 'mailSubjectEditBox', { width: FIELD.width, placeholder: '请输入邮件标题', at: [FIELD.x, 148] }),
      caption('主题', 94),
      ui.plain(field(132, 52), [
        ui.editBox('mailTextEditBox', {
          size: [FIELD.width - 28, 112],
          fontSize: FONT.note,
          color: COLOR.ink,
          placeholderColor: COLOR.muted,
          placeholder: '请输入邮件主题',
          multiline: true,
        }),
      ]),
      caption('附件', -62),
      ui.node('affixNode', { sprite: picture('cell'), at: [-235, -62] }),
      button(ui, 'decreaseBtn', { ...STEP, text: '－', at: [-156, -62] }),
      editBox(ui, 'propCountEditBox', { width: 120, inputMode: 'numeric', placeholder: '道具数量', at: [-62, -62] }),
      button(ui, 'increaseBtn', { ...STEP, text: '＋', at: [32, -62] }),
      caption('邮票', -62, 232),
      ui.node('stampNode', { sprite: picture('cell'), at: [323, -62] }),
      ui.plain({ sprite: picture('divider'), size: [716, 2], at: [0, -114] }),
      label(ui, 'payMailText', { ...HEADING, ...LEFT, text: '付费邮件选择', at: [CAPTION_X, -142] }),
      checkBox(ui, 'coinToggle', { text: '金币', at: [-342, -196] }),
      editBox(ui, 'costCoinEditBox', { ...AMOUNT, at: [-196, -196] }),
      checkBox(ui, 'moneyToggle', { text: '元宝', at: [-92, -196] }),
      editBox(ui, 'costMoneyEditBox', { ...AMOUNT, at: [54, -196] }),
      button(ui, 'sendBtn', { text: '发送', look: 'l', width: 180, at: [268, -186] }),
    ]),
    section(ui, { size: [332, 520], at: [394, 0] }, [
      heading(ui, '可以邮寄的道具', { width: 300, at: [0, 230] }),
      ui.scrollList('propsListNode', {
        size: [320, 462],
        at: [0, -22],
        with: [quiet('shelf', '背包里没有能寄的道具', '能寄的都在这里了')],
      }),
    ]),
  ];
});
