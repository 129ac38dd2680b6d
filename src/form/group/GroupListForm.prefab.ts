import { NOTE, POPUP, panel, picture, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { GroupListForm } from './GroupListForm';

const LAMPS = [
  ['grey', '维护'],
  ['green', '流畅'],
  ['yellow', '拥挤'],
  ['red', '爆满'],
] as const;

export default prefab(GroupListForm, POPUP, (ui) =>
  panel(ui, { size: [900, 560], title: '服务器列表', close: 'closeBtn' }, [
    section(ui, { size: [204, 444], at: [-314, -16] }),
    ui.scrollList('areaScrollViewNode', { size: [188, 428], at: [-314, -16] }),
    ui.scrollList('groupScrollViewNode', { size: [610, 428], at: [108, -16] }),
    ...LAMPS.flatMap(([colour, name], i) => [
      ui.plain({ sprite: picture(`lamp_${colour}`), at: [124 + i * 76, 226] }),
      text(ui, name, { ...NOTE, anchor: [0, 0.5], at: [138 + i * 76, 226] }),
    ]),
  ]),
);
