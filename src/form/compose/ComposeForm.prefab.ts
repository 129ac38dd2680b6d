/*
 * Lays out the compose house: an empty node for the panel of the chosen job, the card list with a
 * line below it that leads to the mice, and the tabs at the side.
 */
import { COLOR, LEFT, label, POPUP, panel, picture, scrollBar, section } from '../../components/kit';
import { quiet } from '../../components/list';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { BENCH, benchPicture } from '../base/workbench';
import { ComposeForm } from './ComposeForm';

/**
 * The list's top edge lies at 19 + 484 / 2 = 261, which is `LIST.top` in ComposeForm.ts. That
 * class sets the height and the vertical place again with each tab, so change the numbers
 * together.
 */
export default prefab(ComposeForm, POPUP, (ui) => [
  ...panel(ui, { ...BENCH.panel, title: '合成屋', close: 'closeBtn' }, [
    ui.node('roleLeftNode', { at: BENCH.scene }),
    section(ui, { size: [524, 540], at: BENCH.list }, [
      ui.scrollList('cardScrollViewNode', {
        size: [504, 484],
        at: [0, 19],
        bar: scrollBar(254),
        with: [quiet('search', '')],
      }),
      ui.node('upgradeTypeNode', { size: [260, 44], at: [0, -247] }, [
        ui.plain({ sprite: picture('divider'), size: [516, 2], at: [0, 23] }),
        ui.plain({ sprite: benchPicture('peek'), at: [-78, 1] }),
        label(ui, 'upgradeTypeLabel', { ...LEFT, bold: true, color: COLOR.rim, at: [-42, 0] }),
      ]),
    ]),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: BENCH.panel.size, at: BENCH.panel.at }),
]);
