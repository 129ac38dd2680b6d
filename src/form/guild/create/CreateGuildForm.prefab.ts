/*
 * Lays out the popup for founding a guild: a banner on the left, and on the right the name, the
 * declaration, the entry condition with its check box, the cost and the two buttons. The node
 * names match the fields of CreateGuildForm, which also writes the cost.
 */
import {
  button,
  COLOR,
  checkBox,
  editBox,
  FONT,
  heading,
  LEFT,
  label,
  NOTE,
  onPicture,
  POPUP,
  panel,
  text,
} from '../../../components/kit';
import { prefab } from '../../../engine';
import { bulletinBox, guildBanner, NAME_BOX } from '../look';
import { CreateGuildForm } from './CreateGuildForm';

/**
 * The condition beside the check box names level 40 and VIP 1 as plain text. CreateGuildForm holds
 * the same numbers in OPEN_DOOR, so the two have to change together.
 */
export default prefab(CreateGuildForm, POPUP, (ui) =>
  panel(ui, { size: [940, 520], title: '创建公会' }, [
    guildBanner(ui, { size: [320, 444], at: [-280, -8] }, [
      text(ui, '支起一口自己的锅', { ...onPicture(FONT.title), at: [0, 160] }),
      text(ui, '公会最高人数60人', { ...onPicture(FONT.body), at: [0, 116] }),
    ]),
    heading(ui, '公会名称', { width: 540, at: [170, 198] }),
    editBox(ui, 'nameEditBox', { ...NAME_BOX, width: 540, at: [170, 154] }),
    heading(ui, '公会宣言', { width: 540, at: [170, 102] }),
    bulletinBox(ui, 'bulletinEditBox', [544, 132], [170, 16]),
    text(ui, '玩家达到40级，vip1申请加入，自动审批，无需批准', { ...LEFT, maxWidth: 440, at: [-100, -84] }),
    checkBox(ui, 'limitToggle', { text: '同意', at: [376, -84] }),
    label(ui, 'costNoteLabel', { ...NOTE, color: COLOR.chilliDark, at: [170, -146] }),
    button(ui, 'cancelBtn', { text: '取消', kind: 'secondary', width: 180, at: [66, -202] }),
    button(ui, 'createBtn', { text: '创建', width: 180, at: [274, -202] }),
  ]),
);
