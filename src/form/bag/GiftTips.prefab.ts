/*
 * Lays out the tip of a gift or a chest. The contents section holds both a scroll list and a
 * figure area, and GiftTips shows the one that suits the prop. In the figure area, the card and
 * the equipment share a stage on the left, and the attributes stand on the right.
 */
import { button, scrollBar } from '../../components/kit';
import { prefab } from '../../engine';
import { GiftTips, MOST_CONTENTS } from './GiftTips';
import { attrSlots, body, captioned, EDGE_X, head, sentences, showcase, TIP, titled, WIDTH } from './look';
import { ACTIONS_Y } from './tipMeasures';

const STAGE = [332, 216] as const;
const RIGHT_WIDTH = 178;
/**
 * The centre of the right column. Half of its width of 178 is 89, so its right edge falls on
 * `EDGE_X`. The use button stands in the same column.
 */
const RIGHT_X = EDGE_X - RIGHT_WIDTH / 2;

export default prefab(GiftTips, TIP, (ui) => [
  ...head(ui),
  body(ui, [
    captioned(ui, '开启条件：', 'propOpenLabel', [-EDGE_X, 0], 420),
    titled(ui, '描述', [sentences(ui, 'giftDescLabel')]),
    titled(
      ui,
      '获取以下物品',
      [
        ui.scrollList('giftScrollViewNode', { size: [WIDTH, MOST_CONTENTS], bar: scrollBar(EDGE_X + 10) }),
        ui.node('figureNode', { size: [WIDTH, STAGE[1]] }, [
          ui.node('cardEquipViewNode', { at: [STAGE[0] / 2 - EDGE_X, 0] }, [
            showcase(ui, { size: STAGE }, [
              ui.node('cardViewNode', { at: [0, -70], scale: 1.7 }),
              ui.node('equipViewNode', { at: [0, -94], scale: 2 }),
            ]),
          ]),
          ui.plain({ at: [RIGHT_X, 36] }, [
            titled(
              ui,
              '装备技能',
              [ui.plain({ size: [RIGHT_WIDTH, 110] }, [attrSlots(ui, 'equipAttrGridNode', 5, { columns: 3 })])],
              { width: RIGHT_WIDTH, bind: 'equipAttrNode' },
            ),
          ]),
        ]),
      ],
      { bind: 'openDetailNode' },
    ),
  ]),
  button(ui, 'useBtn', { text: '使用', width: RIGHT_WIDTH - 4, at: [RIGHT_X, ACTIONS_Y] }),
]);
