/*
 * Sets a figure with four places for worn items on the left of a popup, and a scrolling grid of
 * attributes in two columns on the right. The grid takes its width from `ATTR_WIDTH`, so it
 * follows a change to the rows.
 */
import { POPUP, panel, scrollBar, stage } from '../../components/kit';
import { MoreBelow } from '../../components/list/MoreBelow';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { EquipAttrForm } from './EquipAttrForm';
import { ATTR_WIDTH } from './EquipAttrListItem';
import { art } from './look';

/**
 * Two columns and the gap between them: 2 * 366 + 12 = 744. The 12 must equal `spacingX` below.
 */
const WIDTH = 2 * ATTR_WIDTH + 12;

export default prefab(EquipAttrForm, POPUP, (ui) =>
  panel(ui, { size: [1124, 596], at: [0, -24], title: '装备属性', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    stage(ui, { size: [296, 524], at: [-386, -8], color: '#8763B5', focus: [0, 60] }, [
      ui.plain({ sprite: art('platter'), at: [0, 34], scale: 0.94 }),
      ui.node('figureNode', { at: [0, 23], scale: 1.15 }),
      itemPlaces(ui, 'wornNode', 4, { at: [0, -214], scale: 0.88 }),
    ]),
    ui.scrollView('attrScrollViewNode', {
      content: { layout: { kind: 'grid', columns: 2, spacingX: 12, spacingY: 6, resize: 'container' } },
      size: [WIDTH, 520],
      at: [150, -8],
      bar: scrollBar(WIDTH / 2 + 9),
      with: [MoreBelow],
    }),
  ]),
);
