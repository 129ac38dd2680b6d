import { COLOR, LEFT, POPUP, panel, picture, scrollBar, stage, text } from '../../components/kit';
import { MoreBelow } from '../../components/list/MoreBelow';
import { type NodeOptions, prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { EquipAttrForm } from './EquipAttrForm';
import { ATTR_WIDTH } from './EquipAttrListItem';
import { art } from './look';

const WIDTH = 2 * ATTR_WIDTH + 12;
const GRID: NodeOptions = {
  size: [WIDTH, 0],
  anchor: [0, 0.5],
  at: [-WIDTH / 2, 0],
  layout: { kind: 'grid', columns: 2, spacingX: 12, spacingY: 6, resize: 'container' },
};

export default prefab(EquipAttrForm, POPUP, (ui) =>
  panel(ui, { size: [1124, 596], at: [0, -24], title: '装备属性', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    stage(ui, { size: [296, 524], at: [-386, -8], color: '#8763B5', focus: [0, 60] }, [
      ui.plain({ sprite: art('platter'), at: [0, 34], scale: 0.94 }),
      ui.node('figureNode', { at: [0, 23], scale: 1.15 }),
      itemPlaces(ui, 'wornNode', 4, { at: [0, -214], scale: 0.88 }),
    ]),
    ui.scrollView(
      'attrScrollViewNode',
      {
        content: { layout: { kind: 'vertical', resize: 'container', spacingY: 10 } },
        size: [WIDTH, 520],
        at: [150, -8],
        bar: scrollBar(WIDTH / 2 + 9),
        with: [MoreBelow],
      },
      [
        ui.node('unlockedNode', GRID),
        ui.node('lockedHeadNode', { size: [WIDTH, 26] }, [
          text(ui, '未有装备解锁属性', { ...LEFT, bold: true, color: COLOR.muted, at: [-WIDTH / 2, 0] }),
          ui.plain({ sprite: picture('divider'), size: [WIDTH - 188, 2], at: [94, 0] }),
        ]),
        ui.node('lockedNode', GRID),
      ],
    ),
  ]),
);
