/*
 * Builds the popup for the bulletin, with a banner on the left and the edit box, the cost of
 * sending and two buttons on the right.
 */
import { button, FONT, heading, onPicture, POPUP, panel, RIGHT, text } from '../../../components/kit';
import { prefab } from '../../../engine';
import { bulletinBox, guildBanner } from '../look';
import { GuildBulletinForm } from './GuildBulletinForm';

/**
 * The middle of the right column, from which its parts are placed. The buttons lie 112 to either
 * side, at 22 and 246.
 */
const RIGHT_X = 134;

export default prefab(GuildBulletinForm, POPUP, (ui) =>
  panel(ui, { size: [860, 450], title: '招募成员', close: 'closeBtn' }, [
    guildBanner(ui, { size: [256, 376], at: [-270, -6] }, [
      text(ui, '向全城喊一声', { ...onPicture(FONT.value), at: [0, 128] }),
      text(ui, '灶边还有空位', { ...onPicture(FONT.body), at: [0, 88] }),
    ]),
    heading(ui, '公会宣言', { width: 520, at: [RIGHT_X, 158] }),
    bulletinBox(ui, 'bulletinEditBox', [524, 156], [RIGHT_X, 58]),
    text(ui, '发布消耗x1：', { ...RIGHT, at: [RIGHT_X + 20, -66] }),
    ui.node('propNode', { at: [RIGHT_X + 62, -66] }),
    button(ui, 'updateBulletinBtn', { text: '更新公告', kind: 'secondary', width: 200, at: [RIGHT_X - 112, -158] }),
    button(ui, 'recruitBtn', { text: '发布', width: 200, at: [RIGHT_X + 112, -158] }),
  ]),
);
