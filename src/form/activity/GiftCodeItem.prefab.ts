/*
 * Lays out the gift-code panel: a picture on the left, and on the right the input box, the redeem
 * button and the numbered notes. The box and the button are named after the fields in
 * `GiftCodeItem`.
 */
import { button, COLOR, editBox, FONT, HEADING, LEFT, section, stage, text } from '../../components/kit';
import { prefab } from '../../engine';
import { GiftCodeItem } from './GiftCodeItem';
import { HUB_PANEL } from './look';

/**
 * The numbers in front of the notes come from their order here, so don't write them into the
 * texts.
 */
const NOTES = ['礼包码区分大小写', '每个礼包码只能兑换一次', '平台礼包会寄到你的邮箱'];
/**
 * Puts the notes 34 units apart, at y -132, -166 and -200; a fourth would be at -234.
 */
const noteAt = (i: number) => ({ ...LEFT, at: [-210, -132 - 34 * i] }) as const;

export default prefab(GiftCodeItem, HUB_PANEL, (ui) => [
  stage(ui, { size: [368, 568], color: COLOR.chilli, at: [-260, 0] }, [
    ui.plain({ sprite: 'image/form/activity/parcel' }),
  ]),
  section(ui, { size: [508, 572], at: [192, 0] }, [
    text(ui, '兑换/游戏礼包', { ...HEADING, fontSize: FONT.page, at: [0, 200] }),
    editBox(ui, 'cdkEditBox', { width: 420, placeholder: '请输入兑换码/游戏礼包', at: [0, 116] }),
    button(ui, 'receiveCdkAwardBtn', { text: '兑换', look: 'l', at: [0, 24] }),
    text(ui, '注意：', { ...HEADING, ...LEFT, color: COLOR.chilliDark, at: [-210, -92] }),
    ...NOTES.map((note, i) => text(ui, `${i + 1}. ${note}`, noteAt(i))),
  ]),
]);
