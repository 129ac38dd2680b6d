import { button } from '../../components/kit';
import { prefab } from '../../engine';
import { GiftTips } from './GiftTips';
import { attrSlots, body, captioned, chapter, EDGE_X, head, sentences, showcase, TIP, WIDTH } from './look';

const CONTENTS = [332, 236] as const;
const LEFT_X = CONTENTS[0] / 2 - EDGE_X;
const RIGHT_WIDTH = 178;
const RIGHT_X = EDGE_X - RIGHT_WIDTH / 2;

export default prefab(GiftTips, TIP, (ui) => [
  ...head(ui),
  body(ui, [
    captioned(ui, '开启条件：', 'propOpenLabel', [-EDGE_X, 0], 420),
    chapter(ui, '描述', [sentences(ui, 'giftDescLabel')]),
    chapter(
      ui,
      '获取以下物品',
      [
        ui.plain({ size: [WIDTH, CONTENTS[1]] }, [
          ui.scrollList('giftScrollViewNode', { size: CONTENTS, at: [LEFT_X - 6, 0] }),
          ui.node('cardEquipViewNode', { at: [LEFT_X, 0] }, [
            showcase(ui, { size: [CONTENTS[0], CONTENTS[1] - 8] }, [
              ui.node('cardViewNode', { at: [0, -70], scale: 1.7 }),
              ui.node('equipViewNode', { at: [0, -94], scale: 2 }),
            ]),
          ]),
          ui.plain({ at: [RIGHT_X, 42] }, [
            chapter(
              ui,
              '装备技能',
              [ui.plain({ size: [RIGHT_WIDTH, 110] }, [attrSlots(ui, 'equipAttrGridNode', 5, { columns: 3 })])],
              {
                width: RIGHT_WIDTH,
                bind: 'equipAttrNode',
              },
            ),
          ]),
        ]),
      ],
      { bind: 'openDetailNode' },
    ),
  ]),
  button(ui, 'useBtn', { text: '使用', width: RIGHT_WIDTH - 4, at: [RIGHT_X, -216] }),
]);
