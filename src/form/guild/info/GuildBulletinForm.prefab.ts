import { button, heading, POPUP, panel, RIGHT, text } from '../../../components/kit';
import { prefab } from '../../../engine';
import { bulletinBox } from '../looks';
import { GuildBulletinForm } from './GuildBulletinForm';

export default prefab(GuildBulletinForm, POPUP, (ui) =>
  panel(ui, { size: [620, 430], title: '招募成员', close: 'closeBtn' }, [
    heading(ui, '公会宣言', { width: 552, at: [0, 152] }),
    bulletinBox(ui, 'bulletinEditBox', [556, 156], [0, 52]),
    text(ui, '发布消耗x1：', { ...RIGHT, at: [20, -72] }),
    ui.node('propNode', { at: [62, -72] }),
    button(ui, 'updateBulletinBtn', { text: '更新公告', kind: 'secondary', width: 180, at: [-104, -152] }),
    button(ui, 'recruitBtn', { text: '发布', width: 180, at: [104, -152] }),
  ]),
);
