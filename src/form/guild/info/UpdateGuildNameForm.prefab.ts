/*
 * Lays out the popup for renaming the guild, with a banner at the left and the name box, the price
 * and the button at the right.
 */
import { button, editBox, FONT, heading, onPicture, POPUP, panel, RIGHT, text } from '../../../components/kit';
import { prefab } from '../../../engine';
import { guildBanner, NAME_BOX } from '../look';
import { UpdateGuildNameForm } from './UpdateGuildNameForm';

/**
 * The middle of the right column. The name box, 424 wide, runs from -78 to 346, clear of the
 * banner, which ends at -110.
 */
const RIGHT_X = 134;

export default prefab(UpdateGuildNameForm, POPUP, (ui) =>
  panel(ui, { size: [760, 400], title: '修改公会名', close: 'closeBtn' }, [
    guildBanner(ui, { size: [240, 326], at: [-230, -6] }, [
      text(ui, '换块新招牌', { ...onPicture(FONT.value), at: [0, 106] }),
    ]),
    heading(ui, '公会名称', { width: 420, at: [RIGHT_X, 122] }),
    editBox(ui, 'nameEditBox', { ...NAME_BOX, width: 424, at: [RIGHT_X, 72] }),
    text(ui, '修改公会名消耗', { ...RIGHT, at: [RIGHT_X + 20, -26] }),
    ui.node('propNode', { at: [RIGHT_X + 70, -26] }),
    button(ui, 'updateGuildNameBtn', { text: '确定', width: 260, at: [RIGHT_X, -134] }),
  ]),
);
