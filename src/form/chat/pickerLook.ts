import { NOTE, POPUP, panel, section, text } from '../../components/kit';
import { tabs } from '../../components/menu/looks';
import { type ComponentClass, prefab } from '../../engine';
import { RolePicker } from './RolePicker';

export const rolePickerPrefab = <C extends RolePicker>(type: ComponentClass<C>, title: string) =>
  prefab(type, POPUP, (own) => {
    const ui = own.for<RolePicker>(RolePicker);
    return panel(ui, { size: [900, 560], title, close: 'closeBtn' }, [
      tabs(ui, 'baseMenuNode', [-420, 208]),
      section(ui, { size: [844, 430], at: [0, -36], light: true }, [
        ui.scrollList('friendScrollViewNode', { size: [836, 420] }),
        ui.node('nobodyNode', { active: false }, [
          ui.plain({ sprite: 'image/icon/friend', scale: 1.6, at: [0, 30] }),
          text(ui, '这里还没有人', { ...NOTE, fontSize: 20, at: [0, -36] }),
        ]),
      ]),
    ]);
  });
