/*
 * Lays out the bag pop-up for BagForm, which finds the nodes by the names given here. Both scroll
 * lists share one place and size in the left section, because BagForm shows just one of them at a
 * time. The right section holds the empty sign and the node that the tips go into.
 */
import { FONT, NOTE, POPUP, panel, scrollBar, section, text } from '../../components/kit';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { BagForm } from './BagForm';
import { TIP_SIZE } from './tipMeasures';

/**
 * Size and place are used twice, for the panel and for the side tabs, so that the tabs move along
 * with the panel.
 */
const PANEL = { size: [1180, 596], at: [40, -26] } as const;
const SHELF = { size: [528, 508], bar: scrollBar(261) } as const;

export default prefab(BagForm, POPUP, (ui) => [
  ...panel(ui, { ...PANEL, title: '背包', close: 'closeBtn' }, [
    section(ui, { size: [540, 520], at: [-290, -10] }, [
      ui.scrollList('cardScrollViewNode', SHELF),
      ui.scrollList('propsScrollViewNode', SHELF),
    ]),
    section(ui, { size: TIP_SIZE, at: [278, -10] }, [
      ui.node('emptyNode', {}, [
        ui.plain({ sprite: 'image/icon/bag', scale: 2, at: [0, 40], opacity: 150 }),
        text(ui, '这里还空着', { ...NOTE, fontSize: FONT.body, at: [0, -36] }),
      ]),
      ui.node('tipsNode'),
    ]),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: PANEL.size, at: PANEL.at }),
]);
