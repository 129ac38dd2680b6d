/*
 * Lays out the tip of a piece of equipment: the head, a left column of attributes, gems and
 * description, a right column with the figure, and the buttons. EquipTips hides the sections that
 * do not apply.
 */
import { button, cells, column, LEFT, label, NOTE, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { EquipTips } from './EquipTips';
import { actions, attrSlots, body, EDGE_X, head, sentences, showcase, TIP, titled } from './look';
import { BODY_TOP } from './tipMeasures';

/**
 * Each column is centred half its width in from its own edge: the left one begins at -EDGE_X, the
 * right one ends at EDGE_X.
 */
const [LEFT_WIDTH, RIGHT_WIDTH] = [304, 204];

/**
 * The gem cells and the locks are two layers of three in one place, so that one index finds both
 * for a socket.
 */
export default prefab(EquipTips, TIP, (ui) => [
  ...head(ui),
  body(
    ui,
    [
      titled(ui, '装备技能', [ui.plain({ size: [LEFT_WIDTH, 52] }, [attrSlots(ui, 'equipAttrGridNode', 5)])], {
        width: LEFT_WIDTH,
        bind: 'equipAttrNode',
      }),
      label(ui, 'equipAttrDescLabel', { ...NOTE, ...LEFT, text: '未有装备技能属性', at: [-LEFT_WIDTH / 2, 0] }),
      titled(
        ui,
        '宝石',
        [
          ui.plain({ size: [LEFT_WIDTH, 72], at: [-36, 0] }, [
            cells(ui, 'gemGridNode', 3),
            ui.slots('gemLockGridNode', 3, { size: [40, 40], stepX: 80, sprite: picture('lock') }),
          ]),
        ],
        { width: LEFT_WIDTH, bind: 'equipGemNode' },
      ),
      titled(ui, '装备描述', [sentences(ui, 'equipDescLabel', LEFT_WIDTH)], {
        width: LEFT_WIDTH,
        bind: 'equipDescNode',
      }),
    ],
    LEFT_WIDTH / 2 - EDGE_X,
  ),
  column(ui, { at: [EDGE_X - RIGHT_WIDTH / 2, BODY_TOP], anchor: [0.5, 1] }, [
    titled(
      ui,
      '装备预览',
      [showcase(ui, { size: [RIGHT_WIDTH, 274] }, [ui.node('equipViewNode', { at: [-8, -100], scale: 2 })])],
      {
        width: RIGHT_WIDTH,
        bind: 'equipShowNode',
      },
    ),
  ]),
  actions(ui, [
    button(ui, 'equipOriginBtn', { text: '来源详情', kind: 'secondary', width: 160 }),
    button(ui, 'exchangePropBtn', { text: '兑换', width: 160 }),
  ]),
]);
