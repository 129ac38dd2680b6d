import { COLOR, LEFT, label, NOTE, POPUP, panel, picture, scrollBar, section } from '../../components/kit';
import { sideTabs } from '../../components/menu/looks';
import { prefab } from '../../engine';
import { BENCH, benchPicture } from '../base/workbench';
import { ComposeForm } from './ComposeForm';

export default prefab(ComposeForm, POPUP, (ui) => [
  ...panel(ui, { ...BENCH.panel, title: '合成屋', close: 'closeBtn' }, [
    ui.node('roleLeftNode', { at: BENCH.scene }),
    section(ui, { size: [524, 540], at: BENCH.list }, [
      ui.scrollList('cardScrollViewNode', { size: [504, 484], at: [0, 19], bar: scrollBar(254) }),
      label(ui, 'emptyLabel', { ...NOTE, fontSize: 20, lineHeight: 34, at: [0, 19] }),
      ui.node('upgradeTypeNode', { size: [260, 44], at: [0, -247] }, [
        ui.plain({ sprite: picture('divider'), size: [516, 2], at: [0, 23] }),
        ui.plain({ sprite: benchPicture('peek'), at: [-78, 1] }),
        label(ui, 'upgradeTypeLabel', { ...LEFT, bold: true, color: COLOR.rim, at: [-42, 0] }),
      ]),
    ]),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: BENCH.panel.size, at: BENCH.panel.at }),
]);
