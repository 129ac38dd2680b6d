/*
 * Builds the popup shared by the screens that extend `RolePicker`: a picture on the left, tabs and
 * a list of players on the right.
 */
import { POPUP, panel, section, stage } from '../../components/kit';
import { quiet } from '../../components/list';
import { tabs } from '../../components/menu/look';
import { type ComponentClass, prefab } from '../../engine';
import { chatPicture } from './look';
import { RolePicker } from './RolePicker';

/** Looks like the screen of friends, but has tabs above the list. */
export const rolePickerPrefab = <C extends RolePicker>(type: ComponentClass<C>, title: string) =>
  prefab(type, POPUP, (own) => {
    // The parts are built for `RolePicker` itself, so the names below must be fields that its
    // subclasses inherit.
    const ui = own.for<RolePicker>(RolePicker);
    // The stage ends at x -280 and the section starts at -270, which leaves a gap of 10.
    return panel(ui, { size: [1180, 640], at: [0, -26], title, close: 'closeBtn' }, [
      stage(ui, { size: [280, 568], color: '#C9664F', focus: [0, 0], at: [-420, -8] }, [
        ui.plain({ sprite: chatPicture('tea_time') }),
      ]),
      tabs(ui, 'baseMenuNode', [-268, 250]),
      section(ui, { size: [832, 510], at: [146, -37], light: true }, [
        ui.scrollList('friendScrollViewNode', { size: [824, 500], with: [quiet('table', '')] }),
      ]),
    ]);
  });
